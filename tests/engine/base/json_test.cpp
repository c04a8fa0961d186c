#include "engine/base/json.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "error_of.h"

namespace engine {
namespace {

struct Item {
    int id = 7;
    int64_t time = 0;

    static void Describe(auto& record) {
        record.Field("id", &Item::id);
        record.Field("time", &Item::time);
    }
    bool operator==(const Item&) const = default;
};

struct Save {
    std::string name = "none";
    float volume = -1.0f;
    double playTime = 0.0;
    bool shake = true;
    uint64_t user = 0;
    Item first;
    std::array<int, 3> slots{1, 2, 3};
    std::vector<Item> items;

    static void Describe(auto& record) {
        record.Field("name", &Save::name);
        record.Field("volume", &Save::volume);
        record.Field("playTime", &Save::playTime);
        record.Field("shake", &Save::shake);
        record.Field("user", &Save::user);
        record.Field("first", &Save::first);
        record.Field("slots", &Save::slots);
        record.Field("items", &Save::items);
    }
    bool operator==(const Save&) const = default;
};

TEST(Json, ReadsBackARecordUnchanged) {
    Save save{
        .name = "Ä\"\\\n\x01名👩",
        .volume = 0.7f,
        .playTime = 35999940.123456789,
        .shake = false,
        .user = std::numeric_limits<uint64_t>::max(),
        .first = {-5, std::numeric_limits<int64_t>::min()},
        .slots = {4, 5, 6},
        .items = {{1, 2}, {3, 4}},
    };
    EXPECT_EQ(Json::FromText<Save>(Json::ToText(save)), save);
    EXPECT_EQ(Json::FromText<Save>(Json::ToText(save, true)), save);
}

TEST(Json, WritesFieldsInOrderAndNumbersWithoutExtraDigits) {
    Save save;
    save.name = "a\xFF";
    save.volume = 0.1f;
    save.playTime = std::nan("");
    save.items = {{1, 2}};
    EXPECT_EQ(Json::ToText(save),
              R"({"name":"a�","volume":0.1,"playTime":null,"shake":true,"user":0,)"
              R"("first":{"id":7,"time":0},"slots":[1,2,3],"items":[{"id":1,"time":2}]})");
    EXPECT_EQ(Json::ToText(Item{}, true), "{\n    \"id\": 7,\n    \"time\": 0\n}");
}

TEST(Json, FieldsMissingInTheTextKeepTheirDefaults) {
    Save expected;
    expected.slots = {9, 2, 3};
    expected.items = {{7, 4}};
    EXPECT_EQ(Json::FromText<Save>(
                  R"({"slots": [9], "items": [{"time": 4}], "volume": null, "unknown": [{}]})"),
              expected);
    EXPECT_EQ(Json::FromText<Save>(""), std::nullopt);
    EXPECT_EQ(Json::FromText<Save>(" \r\n"), std::nullopt);
}

TEST(Json, ErrorMessagesHelpToFindTheFault) {
    struct Case {
        std::string text;
        const char* expected;
    };
    for (auto& [text, expected] : {
             Case{"{\n\"name\": \"a\"\n\"shake\"", "line 3"},
             Case{"{\"name\": \"\xFF\"}", "line 1"},
             Case{"\n" + std::string(1000000, '['),
                  "line 2: arrays and objects are nested more than 100 levels deep"},
             Case{"[" + std::string(5 << 20, ' ') + "]",
                  "the JSON text is longer than 4194304 bytes"},
             Case{"[]", "expected an object, found a JSON array"},
             Case{R"({"playTime": 1e999})", "1e999"},
             Case{R"({"volume": 1e39})", "volume: expected a number, found 1e+39"},
             Case{R"({"shake": 1})", "shake: expected true or false, found 1"},
             Case{R"({"slots": [1, 2.5]})",
                  "slots: 1: expected a whole number of 32 bits, found 2.5"},
             Case{R"({"items": [{}, {"id": 3000000000}]})",
                  "items: 1: id: expected a whole number"},
             Case{R"({"user": -1})",
                  "user: expected a whole number of 64 bits that isn't negative"},
             Case{R"({"name": ["[[["]})", "name: expected a text"},
         }) {
        const std::string error = ErrorOf([&] { Json::FromText<Save>(text); });
        EXPECT_NE(error.find(expected), std::string::npos) << error;
    }
}

TEST(Json, FromDamagedTextSkipsValuesOfTheWrongType) {
    int faults = 0;
    Save expected;
    expected.name = "Ann";
    expected.slots = {1, 5, 3};
    expected.items = {{8, 4}, {7, 6}};
    EXPECT_EQ(Json::FromDamagedText<Save>(
                  R"({"name": "Ann", "volume": "loud", "first": [], "slots": [{}, 5],)"
                  R"("items": [{"id": 8, "time": 4}, 3, {"id": "", "time": 6}]})",
                  faults),
              expected);
    EXPECT_EQ(faults, 5);
    EXPECT_EQ(ErrorOf([&] { Json::FromDamagedText<Save>("[]", faults); }),
              "expected an object, found a JSON array");
    EXPECT_NE(ErrorOf([&] { Json::FromDamagedText<Save>("{\"name\": ", faults); }), "none");
}

struct Crate {
    static inline int made = 0;

    Crate() { ++made; }
    static void Describe(auto&) {}
};

struct Cargo {
    std::vector<Crate> crates;

    static void Describe(auto& record) { record.Field("crates", &Cargo::crates); }
};

TEST(Json, FromTextCreatesOnlyOneObjectForAMillionInvalidElements) {
    std::string text = "{\"crates\": [0";
    for (int i = 0; i < 1'000'000; ++i) text += ",0";
    Crate::made = 0;
    EXPECT_THROW(Json::FromText<Cargo>(text + "]}"), Error);
    EXPECT_EQ(Crate::made, 1);
}

TEST(Json, IgnoresBracketsInStringsWhenLimitingTheDepth) {
    std::string brackets = "\\\"" + std::string(1000, '[');
    EXPECT_EQ(Json::Parse("\"" + brackets + "\"").get<std::string>().size(), 1001u);
}

}  // namespace
}  // namespace engine
