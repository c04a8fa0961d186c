#include "engine/graphics/debug.h"

#include "engine/graphics/line_renderer.h"

namespace engine {

void Debug::DrawLine(const Vector3& from, const Vector3& to, const Color& color, float seconds) {
    const auto line = GameObject::Create("Debug line")->AddComponent<LineRenderer>();
    line->SetPositions(std::array{from, to});
    line->startWidth = line->endWidth = 0.02f;
    line->startColor = line->endColor = color;
    line->sortingOrder = 1000;
    line->shadowCastingMode = ShadowCastingMode::Off;
    Object::Destroy(line->gameObject(), seconds);
}

}  // namespace engine
