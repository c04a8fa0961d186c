#pragma once

#include <vector>

#include "engine/app/quality_settings.h"
#include "engine/graphics/assets/mesh.h"
#include "engine/graphics/environment.h"
#include "engine/graphics/light.h"
#include "engine/graphics/passes/command_buffer.h"
#include "engine/graphics/picture/draw_list.h"
#include "engine/graphics/renderer.h"
#include "engine/graphics/volume/picture_effects.h"
#include "engine/math/bounds.h"
#include "engine/math/rect.h"

namespace engine {

/// A part of a mesh at its place.
struct PlacedMesh {
    Matrix4x4 localToWorld;
    Ref<Mesh> mesh;
    int subMesh = 0;

    bool operator==(const PlacedMesh&) const = default;
};

/// A placed part of a mesh, with all that says how it looks.
struct MeshDraw : PlacedMesh {
    Ref<Material> material;
    /// Comes before the material's main texture unless it is null.
    Ref<Texture> texture;
    /// Values for this material of the renderer, and for all of them; either may be null.
    Renderer::Block slotBlock;
    Renderer::Block rendererBlock;
    /// Draws in place of the material's own shader. Null for most cameras.
    Ref<Shader> replacement = nullptr;

    /// Null when there is none to draw with.
    const Shader* shader() const;
    /// The value that shows: the nearest that was set, else the shader's default. Null when the
    /// shader has no such property.
    const PropertyValue* Find(PropertyName name) const;

    /// Differs from the other in its place alone.
    bool LooksLike(const MeshDraw& other) const;
};

/// What a light sees: who is farther away than the nearest thing in its picture lies in shadow.
struct ShadowMap {
    /// From the world to (-1, -1, -1) .. (1, 1, 1).
    Matrix4x4 worldToMap;
    /// Its place among the shadow maps of the picture, in pixels.
    Vector2Int corner;
    int size = 0;
    /// How large one pixel is in the world; for a spot or point light, at a distance of 1.
    float pixelSize = 0.0f;
    /// Which of the picture's casters it shows.
    size_t firstCaster = 0;
    size_t casterCount = 0;
};

struct PictureLight {
    LightType type = LightType::Directional;
    Vector3 position;
    Vector3 direction;
    /// Linear, with its intensity.
    Color color;
    float range = 0.0f;
    float spotAngle = 0.0f;
    float shadowStrength = 0.0f;
    bool hasSoftShadows = false;
    /// Its first shadow map, or -1. A point light has six: towards right, left, up, down, forward
    /// and back.
    int shadowMap = -1;
};

/// How the edges of things are smoothed.
enum class EdgeSmoothing {
    None,
    /// In the finished picture.
    Afterwards,
    /// Each pixel is caught at four points. Without a graphics card that takes twice the time.
    Samples,
};

/// Everything that one camera shows, ready to be drawn.
struct CameraPicture {
    /// Null: the screen.
    Ref<RenderTexture> target;
    /// The part of the target that it fills, in pixels.
    Rect pixels;
    /// Without one, what the target shows already stays behind the things.
    std::optional<Color> background;
    EdgeSmoothing smoothing = EdgeSmoothing::Samples;
    /// How many pixels its light is caught in. What lies over it has all pixels in any case.
    Vector2Int lightSize;
    /// Gets the light of all that is drawn before the first thing whose shader asks for it. Null
    /// when none may.
    Ref<RenderTexture> colorTexture;
    /// Without them, light shows as it was caught.
    std::optional<PictureEffects> effects;

    Vector3 cameraPosition;
    Matrix4x4 worldToCamera;
    Matrix4x4 projection;

    RenderSettings environment;
    std::vector<PictureLight> lights;
    ShadowResolution shadowResolution = ShadowResolution::High;
    std::vector<ShadowMap> shadowMaps;
    std::vector<PlacedMesh> casters;
    /// In the order of drawing.
    std::vector<MeshDraw> draws;
    /// Changes the light of all these before it becomes colors.
    CommandBuffer passes;
    /// Where the passes find the light, and leave it. Null when nobody changes it.
    Ref<RenderTexture> light;
    /// Components that change the light come between two halves of the picture: the first ends when
    /// `light` is there, the second begins with what they have left there.
    enum class Half { Both, First, Second } half = Half::Both;
    /// Over all of these, in the order of drawing.
    std::vector<const DrawList*> overlays;

    /// All shadow maps lie in one texture of this size.
    static constexpr Vector2Int shadowTextureSize{4096, 2048};
    static constexpr size_t maxShadowMaps = 32;
    static constexpr size_t maxLights = 16;
};

}  // namespace engine
