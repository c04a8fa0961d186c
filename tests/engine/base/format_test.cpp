#include "engine/base/format.h"

#include <gtest/gtest.h>

#include <limits>

namespace engine {
namespace {

TEST(Format, ReplacesNumberedPlaceholdersByArguments) {
    struct Case {
        const char* format;
        const char* expected;
    };
    for (auto [format, expected] : {
             Case{"{0} of {1}", "one of 2"},
             Case{"{1}{0}{1}", "2one2"},
             Case{"{2}, {x}, {, {0", "{2}, {x}, {, {0"},
             Case{"{{0}}", "{one}"},
             Case{"{-1}{99999999999999999999999}", "{-1}{99999999999999999999999}"},
             Case{"", ""},
         }) {
        EXPECT_EQ(Format(format, "one", 2), expected) << format;
    }
    EXPECT_EQ(Format("{0}", "{0}"), "{0}");
}

TEST(Format, WritesNumbersWithoutNeedlessDigits) {
    EXPECT_EQ(ToText(0.1f), "0.1");
    EXPECT_EQ(ToText(0.1), "0.1");
    EXPECT_EQ(ToText(100000.0f), "100000");
    EXPECT_EQ(ToText(0.0001f), "0.0001");
    EXPECT_EQ(ToText(-2.50), "-2.5");
    EXPECT_EQ(ToText(1e20), "1e+20");
    EXPECT_EQ(ToText(std::numeric_limits<float>::denorm_min()), "1e-45");
    EXPECT_EQ(ToText(std::numeric_limits<int64_t>::min()), "-9223372036854775808");
    EXPECT_EQ(ToText(uint8_t(65)), "65");
    EXPECT_EQ(ToText(true), "true");
}

}  // namespace
}  // namespace engine
