#pragma once

#include <array>

#include "engine/object/ref.h"

namespace engine {
class GameObject;
class Transform;
}  // namespace engine

namespace game {

class ClipPanel;

/// The danger for a character on his current cell from all attacks that enemies are casting. Light
/// attacks count as a heavy one if together they would take at least 15% of his maximum hit points.
enum class Threat { None, LightHit, HeavyHit, Death };

/// Warns of attacks that would hit a character: his cell turns red, and a sign appears at his
/// head, where neither his action buttons nor a character nearer to the camera cover it.
class ThreatSign {
public:
    /// `piece` needs the children `Threatened` and `Danger`.
    void Init(const engine::Ref<engine::Transform>& piece);
    /// Shows the threat to a character. If he isn't selected, his cell keeps its color, and there
    /// is no sign for light attacks: the player should notice the heavy ones.
    void Show(Threat threat, bool isSelected);
    /// Updates the bar above the sign: it shows how many of the character's hit points the attacks
    /// would take. Both numbers are fractions of his maximum.
    void ShowLoss(float health, float loss);

private:
    engine::Ref<engine::GameObject> cell_;
    engine::Ref<engine::GameObject> heavyCell_;
    /// The signs for each `Threat` except `None`.
    std::array<engine::Ref<ClipPanel>, 3> signs_;
    Threat shown_ = Threat::None;
    /// The bar, and its two parts: the hit points that would remain, and those that would be lost.
    engine::Ref<engine::GameObject> bar_;
    engine::Ref<engine::Transform> rest_;
    engine::Ref<engine::Transform> loss_;
};

}  // namespace game
