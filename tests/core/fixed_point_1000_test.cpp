#include "core/fixed_point_1000.h"

#include <gtest/gtest.h>

namespace game {
namespace {

TEST(FixedPoint1000, CalculatesWithThreeDecimalPlaces) {
    const FixedPoint1000 a(1500), b(2.0f);
    struct Case {
        const char* name;
        FixedPoint1000 result;
        int64_t raw;
    };
    for (auto& [name, result, raw] :
         {Case{"from a float", FixedPoint1000(1.5f), 1500},
          Case{"cut off towards zero", FixedPoint1000(-0.0015f), -1},
          Case{"an integer counts thousandths", FixedPoint1000(2), 2}, Case{"sum", a + b, 3500},
          Case{"difference", a - 2.0f, -500}, Case{"product", a * b, 3000},
          Case{"product with a float", a * 0.5f, 750}, Case{"quotient", a / b, 750},
          Case{"quotient by a float", a / 4.0f, 375}}) {
        EXPECT_EQ(result.raw(), raw) << name;
    }
    EXPECT_FLOAT_EQ(FixedPoint1000(1239).ToHundredths(), 1.23f);
    EXPECT_EQ(FixedPoint1000(-1999).ToInteger(), -1);
}

}  // namespace
}  // namespace game
