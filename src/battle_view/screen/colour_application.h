#pragma once

#include <functional>
#include <vector>

#include "core/countdown_timer.h"
#include "engine/math/color.h"
#include "engine/object/ref.h"

namespace engine {
class Image;
class Renderer;
class RichTextBase;
class Transform;
}  // namespace engine

namespace game {

/// The light that the party has left, and the color of danger. That lies over the whole frame of a
/// battle for a moment when one of the party is hit, and comes and goes while most of them have few
/// hit points left.
class ColourApplication {
public:
    /// `light` has the gauge and the number of the place.
    void Init(const engine::Ref<engine::Transform>& light);

    /// Something that takes the color of danger: 0 is its own, 1 all of the other one.
    using Part = std::function<void(float share)>;
    void AddPart(Part part) { parts_.push_back(std::move(part)); }
    void AddRenderer(const engine::Ref<engine::Renderer>& renderer);

    /// Once a frame, with the battle's time.
    void Update(float seconds, bool isInDanger);
    /// Somebody lost hit points. Another hit begins it anew.
    void StartFlash();

private:
    void UpdateTexts();

    std::vector<Part> parts_;
    float shown_ = 0.0f;
    CountdownTimer flashTimer_;

    engine::Ref<engine::RichTextBase> gaugeText_;
    engine::Ref<engine::Image> gaugeFill_;
    // How well the light lasts here.
    engine::Ref<engine::RichTextBase> placeText_;
    engine::Color placeColor_;
};

}  // namespace game
