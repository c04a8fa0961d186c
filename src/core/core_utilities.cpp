#include "core/core_utilities.h"

#include "engine/math/random.h"

namespace game {

using engine::Random;
using engine::Vector3;

Vector3 CoreUtilities::RandomVector3(const Vector3& min, const Vector3& max) {
    const float x = Random::Range(min.x, max.x);
    const float y = Random::Range(min.y, max.y);
    const float z = Random::Range(min.z, max.z);
    return {x, y, z};
}

}  // namespace game
