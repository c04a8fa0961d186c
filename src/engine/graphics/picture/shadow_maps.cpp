#include "engine/graphics/picture/shadow_maps.h"

#include "engine/graphics/picture/frustum.h"
#include "engine/graphics/picture/scene_parts.h"

namespace engine {

namespace {

/// Returns the width of the margin around each of a point light's six shadow maps, in pixels. Each
/// map covers 90 degrees plus this margin. Shaders read the margin for the soft edges of shadows,
/// and because they test a point slightly above the surface.
constexpr float MarginFor(ShadowResolution resolution) {
    return resolution == ShadowResolution::Low ? 11.0f : 18.0f;
}

/// The shadow maps that a light of this type needs: `sides` maps of `size` x `size` pixels. The
/// list begins with the largest maps, so that maps fill the texture without gaps. These sizes and
/// `cellSize` are for `ShadowResolution::High`; `Low` halves them.
struct Kind {
    LightType type;
    int size;
    int sides;
};
constexpr Kind kinds[] = {
    {LightType::Directional, 2048, 1}, {LightType::Spot, 1024, 1}, {LightType::Point, 512, 6}};
/// The texture with all shadow maps consists of cells of this width and height, in pixels.
constexpr int cellSize = 512;
constexpr int cellCount =
    CameraPicture::shadowTextureSize.x / cellSize * (CameraPicture::shadowTextureSize.y / cellSize);

/// Returns column and row of a cell of the texture. The numbers of the cells follow a Z-order
/// curve. So a map that needs 4 or 16 cells can use consecutive numbers, which form a square.
Vector2Int CornerOf(int cell) {
    Vector2Int corner;
    for (int bit = 0; bit < 8; ++bit) {
        corner.x |= (cell >> (2 * bit) & 1) << bit;
        corner.y |= (cell >> (2 * bit + 1) & 1) << bit;
    }
    return corner;
}

constexpr Vector3 directions[] = {Vector3::right, Vector3::left,    Vector3::up,
                                  Vector3::down,  Vector3::forward, Vector3::back};

/// Rounds a size up to a power of 2 ^ (1 / 8), so that small changes of the size usually don't
/// change the result.
float RoundUp(float size) { return std::exp2(std::ceil(std::log2(size) * 8.0f) / 8.0f); }

Box Transformed(const std::array<Vector3, 8>& corners, const Matrix4x4& matrix) {
    Box box;
    for (const Vector3& corner : corners) box.Add(matrix.MultiplyPoint3x4(corner));
    return box;
}

Matrix4x4 ViewFrom(const Vector3& position, const Vector3& forward) {
    const Vector3 up = std::abs(forward.y) > 0.99f ? Vector3::forward : Vector3::up;
    return Matrix4x4::TRS(position, Quaternion::LookRotation(forward, up), Vector3::one).Inverse();
}

/// Sets the area that the shadow map of a directional light covers: everything that can cast a
/// shadow on visible objects. `corners` are the corners of the space that contains all visible
/// objects.
void SetSunView(ShadowMap& map, const Vector3& direction, const std::vector<Vector3>& corners,
                const Box& casterBox) {
    const Matrix4x4 worldToLight = ViewFrom(Vector3::zero, direction);

    Box seen;
    for (const Vector3& corner : corners) seen.Add(worldToLight.MultiplyPoint3x4(corner));
    // Without corners, the map covers a small area at the origin. This happens if the camera sees
    // nothing, but `Frustum::Touches` has accepted an object just outside of its view.
    if (seen.isEmpty()) seen.Add(Vector3::zero);
    const Vector3 reach = seen.high - seen.low;

    // Keep the edges of shadows from flickering while the camera or objects move: change the size
    // of the covered area only in steps, and move the area only by whole pixels.
    const float size = RoundUp(std::max({reach.x, reach.y, 0.01f}) * 1.02f);
    map.pixelSize = size / static_cast<float>(map.size);
    const auto snap = [&](float at) { return std::round(at / map.pixelSize) * map.pixelSize; };
    const Vector3 center{snap(seen.low.x + reach.x / 2.0f), snap(seen.low.y + reach.y / 2.0f),
                         0.0f};

    // Begin the map's depth range at the object nearest to the light, even if the camera doesn't
    // see this object: its shadow may be visible.
    const float near = Transformed(casterBox.corners(), worldToLight).low.z - map.pixelSize;
    const float far = std::max(seen.high.z, near) + map.pixelSize;
    map.worldToMap = Orthographic(size / 2.0f, 1.0f, near, far) *
                     Matrix4x4::TRS(-center, Quaternion::identity, Vector3::one) * worldToLight;
}

void SetLampView(ShadowMap& map, const PictureLight& light, int side, float margin) {
    const auto size = static_cast<float>(map.size);
    const bool isPoint = light.type == LightType::Point;
    const float halfWidth =
        isPoint ? size / (size - 2.0f * margin) : std::tan(light.spotAngle / 2.0f * Mathf::Deg2Rad);
    const float degrees = std::atan(halfWidth) * 2.0f * Mathf::Rad2Deg;
    const Vector3 forward = isPoint ? directions[side] : light.direction;
    map.worldToMap = Perspective(degrees, 1.0f, light.range * 0.01f, light.range) *
                     ViewFrom(light.position, forward);
    map.pixelSize = 2.0f * halfWidth / size;
}

void TakeCasters(ShadowMap& map, const std::vector<ScenePart>& all,
                 std::vector<PlacedMesh>& casters) {
    const Frustum frustum(map.worldToMap);
    map.firstCaster = casters.size();
    for (const ScenePart& part : all) {
        if (frustum.Touches(*part.bounds)) casters.push_back(part.Place());
    }
    map.casterCount = casters.size() - map.firstCaster;
}

}  // namespace

void TakeShadowMaps(CameraPicture& picture, const SceneParts& parts) {
    auto& maps = picture.shadowMaps;
    maps.clear();
    picture.casters.clear();
    if (parts.seenBox().isEmpty() || parts.casters().empty()) return;
    const Frustum view(picture.projection * picture.worldToCamera);
    const int shrink = picture.shadowResolution == ShadowResolution::Low ? 2 : 1;
    int cell = 0;
    for (const auto& [type, size, sides] : kinds) {
        const int cells = size / cellSize * (size / cellSize);
        for (PictureLight& light : picture.lights) {
            if (light.type != type || light.shadowStrength <= 0.0f) continue;
            if (cell + cells * sides > cellCount) break;
            light.shadowMap = static_cast<int>(maps.size());
            for (int side = 0; side < sides; ++side, cell += cells) {
                ShadowMap& map = maps.emplace_back();
                map.corner = CornerOf(cell) * (cellSize / shrink);
                map.size = size / shrink;
                if (type == LightType::Directional) {
                    SetSunView(map, light.direction, view.Cut(parts.seenBox()), parts.casterBox());
                } else {
                    SetLampView(map, light, side, MarginFor(picture.shadowResolution));
                }
                TakeCasters(map, parts.casters(), picture.casters);
            }
        }
    }
}

}  // namespace engine
