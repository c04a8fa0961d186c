#pragma once

#include "engine/graphics/line_renderer.h"

namespace game {

/// A beam ahead, to the first thing that is hit, where its impact glows. That stays until the
/// `LabelledPrefabCycler` shows something else.
class RayBeam : public engine::Behaviour {
public:
    engine::Ref<engine::Material> material;
    engine::Ref<engine::GameObject> impactPrefab;
    /// How long it is when it hits nothing; without an end, 1,000 units.
    float maxDistance = engine::Mathf::Infinity;
    float width = 1.5f;
    /// How fast the texture runs along it.
    float scrollSpeed = 1.0f;
    /// After so many seconds it gets thinner, a unit at most at first, and ends when nothing is
    /// left.
    float fadeStart = 0.0f;
    /// In units a second.
    float fadeSpeed = 0.0f;

    static void Describe(engine::Type<RayBeam>& type);

private:
    void Start();
    void Update();
    void SetWidth(float width);

    engine::Ref<engine::LineRenderer> line_;
    engine::Ref<engine::GameObject> impact_;
    float currentWidth_ = 0.0f;
    float timer_ = 0.0f;
};

}  // namespace game
