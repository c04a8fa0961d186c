#include "engine/base/ordered_map.h"

#include <gtest/gtest.h>

#include <string>

namespace engine {
namespace {

std::string Walk(const OrderedMap<int, std::string>& map) {
    std::string text;
    for (auto& [key, value] : map) text += std::to_string(key) + value + " ";
    return text;
}

TEST(OrderedMap, IteratesInTheOrderOfAdding) {
    OrderedMap<int, std::string> map{{30, "a"}, {10, "b"}, {20, "c"}};
    map[10] = "B";
    map.erase(30);
    map[30] = "d";
    EXPECT_FALSE(map.try_emplace(20, "x").second);
    EXPECT_EQ(Walk(map), "10B 20c 30d ");

    for (auto entry = map.begin(); entry != map.end();) {
        entry = entry->first == 20 ? map.erase(entry) : std::next(entry);
    }
    EXPECT_EQ(Walk(map), "10B 30d ");
    EXPECT_FALSE(map.contains(20));
}

TEST(OrderedMap, ChangingACopyDoesNotChangeTheOriginal) {
    OrderedMap<int, std::string> map{{2, "a"}, {1, "b"}};
    auto copy = map;
    copy.at(2) = "changed";
    copy.erase(1);
    EXPECT_EQ(Walk(map), "2a 1b ");

    map = std::move(copy);
    map[3] = "c";
    EXPECT_EQ(Walk(map), "2changed 3c ");
    EXPECT_EQ(map.find(3)->second, "c");
}

}  // namespace
}  // namespace engine
