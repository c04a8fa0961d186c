#include "samples/text/letter_motion.h"

#include <cmath>

#include "engine/math/random.h"

namespace game {

engine::Vector2 LetterMotion::Turn(float degrees) {
    const float radians = degrees * engine::Mathf::Deg2Rad;
    return {std::cos(radians), std::sin(radians)};
}

engine::Color32 RandomLetterColor() {
    engine::Color32 color;
    for (uint8_t* channel : {&color.r, &color.g, &color.b}) {
        *channel = static_cast<uint8_t>(engine::Random::Range(0, 255));
    }
    return color;
}

}  // namespace game
