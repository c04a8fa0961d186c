#include "engine/base/date_time.h"

#include <gtest/gtest.h>

#include "environment.h"

namespace engine {
namespace {

TEST(DateTime, ConvertsToTextAndSecondsAndBack) {
    DateTime time{2024, 2, 29, 7, 5, 59};
    EXPECT_EQ(time.ToText(), "2024-02-29 07:05:59");
    EXPECT_EQ(DateTime::Parse(time.ToText()), time);
    EXPECT_EQ(time.ToSeconds(), 1709190359);
    EXPECT_EQ(DateTime::FromSeconds(time.ToSeconds()), time);
    EXPECT_EQ(DateTime::FromSeconds(-1), (DateTime{1969, 12, 31, 23, 59, 59}));
}

TEST(DateTime, ParseRejectsOtherFormatsAndInvalidDates) {
    for (auto text : {"", "2024-02-29", "2023-02-29 07:05:59", "2024-13-01 00:00:00",
                      "2024-01-01 24:00:00", "2024-01-01T00:00:00", "2024-01-01 00:00:00 ",
                      "2024- 1- 1 00:00:00", "yesterday, in the evening"}) {
        EXPECT_EQ(DateTime::Parse(text), std::nullopt) << text;
    }
}

TEST(DateTime, FormatsLocalTimeWithAGivenPattern) {
    const Variable zone("TZ", "JST-9");
    auto local = DateTime{2024, 12, 31, 20, 4, 0}.ToLocalTime();
    EXPECT_EQ(local.ToText("yyyy年M月d日 HH:mm"), "2025年1月1日 05:04");
}

}  // namespace
}  // namespace engine
