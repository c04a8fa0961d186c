#pragma once

#include "engine/math/color.h"
#include "engine/math/vector.h"
#include "engine/object/behaviour.h"

namespace engine {

/// Light that comes from everywhere, and fog.
struct RenderSettings {
    Color ambientLight{0.45f, 0.5f, 0.58f, 1.0f};
    float ambientIntensity = 1.0f;
    /// How much of it things mirror.
    float reflectionIntensity = 1.0f;

    bool fog = false;
    Color fogColor{0.5f, 0.5f, 0.5f, 1.0f};
    /// Where it begins, and from where on nothing else shows.
    float fogStartDistance = 20.0f;
    float fogEndDistance = 200.0f;

    /// What falls on a surface that looks this way, from all around, in linear light.
    Color LightTowards(const Vector3& direction) const;

    /// What holds now, for all cameras.
    static RenderSettings& current();
};

/// Light and fog of a scene: they hold while it is shown, for all cameras. Of several, the latest
/// counts.
class Environment : public Behaviour, public RenderSettings {
public:
    static void Describe(Type<Environment>& type);

private:
    void Show();
    void Hide();
};

}  // namespace engine
