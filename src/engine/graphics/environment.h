#pragma once

#include "engine/math/color.h"
#include "engine/math/vector.h"
#include "engine/object/behaviour.h"

namespace engine {

/// Ambient light and fog.
struct RenderSettings {
    Color ambientLight{0.45f, 0.5f, 0.58f, 1.0f};
    float ambientIntensity = 1.0f;
    /// Factor for the ambient light that glossy surfaces reflect: 0 for none, 1 for the normal
    /// amount.
    float reflectionIntensity = 1.0f;

    bool fog = false;
    Color fogColor{0.5f, 0.5f, 0.5f, 1.0f};
    /// Distances from the camera, in world units. Fog begins at `fogStartDistance`, and is opaque
    /// from `fogEndDistance` on. It only affects objects whose shader calls `WithFog`.
    float fogStartDistance = 20.0f;
    float fogEndDistance = 200.0f;

    /// Returns the ambient light on a surface whose normal is `direction`, as a linear color.
    Color LightTowards(const Vector3& direction) const;

    /// Returns the settings in use, which apply to all cameras.
    static RenderSettings& current();
};

/// Copies its settings to `RenderSettings::current` when it is activated. When it is deactivated,
/// the settings of another active environment apply again, or the defaults if there is none.
class Environment : public Behaviour, public RenderSettings {
public:
    static void Describe(Type<Environment>& type);

private:
    void Show();
    void Hide();
};

}  // namespace engine
