#pragma once

#include <vector>

#include "core/tweens.h"
#include "engine/object/ref.h"

namespace engine {
class Animation;
class Transform;
}  // namespace engine

namespace game {

/// What falls cost: each time a number flies from who fell to the lantern's.
class LightLosses {
public:
    /// `numbers` is where they lie on the screen, `light` where they go.
    void Init(const engine::Ref<engine::Transform>& numbers,
              const engine::Ref<engine::Transform>& light);
    /// From a point of the board.
    void Add(const engine::Vector3& point, int amount);
    /// Once a frame, with the battle's time.
    void Update(float seconds);

private:
    struct Flight {
        engine::Ref<engine::Animation> number;
        Vector3Tween way;
    };

    engine::Ref<engine::Transform> numbers_;
    engine::Ref<engine::Transform> light_;
    std::vector<Flight> flights_;
};

}  // namespace game
