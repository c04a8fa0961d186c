#include "engine/graphics/particles/particle_system_renderer.h"

#include "engine/graphics/camera.h"
#include "engine/graphics/particles/life_table.h"
#include "engine/graphics/particles/particle_system.h"
#include "engine/object/describe.h"

namespace engine {

namespace {

/// The parts of the texture, in their order.
std::vector<Rect> TilesOf(const ParticleTextureSheet& sheet) {
    const int columns = Mathf::Clamp(sheet.tiles.x, 1, ParticleTextureSheet::mostTiles);
    const int rows = Mathf::Clamp(sheet.tiles.y, 1, ParticleTextureSheet::mostTiles);
    const Vector2 size{1.0f / static_cast<float>(columns), 1.0f / static_cast<float>(rows)};
    std::vector<Rect> tiles;
    for (int row = rows - 1; row >= 0; --row) {
        for (int column = 0; column < columns; ++column) {
            tiles.emplace_back(static_cast<float>(column) * size.x,
                               static_cast<float>(row) * size.y, size.x, size.y);
        }
    }
    return tiles;
}

std::vector<int> QuadTriangles(size_t count) {
    std::vector<int> triangles;
    triangles.reserve(count * 6);
    for (int first = 0; triangles.size() < count * 6; first += 4) {
        for (int corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
    }
    return triangles;
}

/// From the middle of a particle to its right edge and to its upper one.
struct Extent {
    Vector3 right;
    Vector3 up;
};

Extent Turned(const Extent& extent, float degrees) {
    if (degrees == 0.0f) return extent;
    const float sine = std::sin(degrees * Mathf::Deg2Rad);
    const float cosine = std::cos(degrees * Mathf::Deg2Rad);
    return {extent.right * cosine + extent.up * sine, extent.up * cosine - extent.right * sine};
}

}  // namespace

Mesh* ParticleSystemRenderer::shownMesh() const {
    return mesh_.vertexCount() > 0 ? &mesh_ : nullptr;
}

void ParticleSystemRenderer::TurnTo(const Camera& camera) const {
    if (!system_) system_ = GetComponent<ParticleSystem>();
    if (!system_ || system_->particles().empty()) return mesh_.Clear();

    const ParticleSystem& system = *system_;
    const auto& particles = system.particles();
    const Matrix4x4 toWorld = system.spaceToWorld();
    const float scale = ParticleSystem::ScaleOf(toWorld);
    const Quaternion facing = Facing(camera);
    const Extent unit{facing * Vector3::right / 2.0f, facing * Vector3::up / 2.0f};
    const LifeTable<float> sizes(system.sizeOverLifetime);
    const Gradient* gradient = system.colorOverLifetime.shownGradient();
    const LifeTable<Color> colors(gradient ? *gradient : Gradient());
    const std::vector<Rect> tiles = TilesOf(system.textureSheet);
    const auto tileCount = static_cast<float>(tiles.size());
    const bool keepsTile = system.textureSheet.isRandom;

    std::vector<Vector3> vertices(particles.size() * 4);
    std::vector<Vector2> uvs(vertices.size());
    std::vector<Color32> tints(vertices.size());
    for (size_t i = 0; i < particles.size(); ++i) {
        const Particle& particle = particles[i];
        const float size = particle.size * scale * sizes.At(particle.age);
        Vector3 place = toWorld.MultiplyPoint3x4(particle.position);
        Extent extent = Turned({unit.right * size, unit.up * size}, particle.rotation);
        if (velocityScale > 0.0f) {
            const Vector3 trail = toWorld.MultiplyVector(particle.velocity) * velocityScale / 2.0f;
            const Vector3 way = trail.normalized();
            const Vector3 side = Vector3::Cross(way, facing * Vector3::forward).normalized();
            extent = {side * size / 2.0f, way * size / 2.0f + trail};
            place -= trail;
        }
        const Vector3 corners[] = {
            place - extent.right - extent.up, place - extent.right + extent.up,
            place + extent.right + extent.up, place + extent.right - extent.up};
        std::copy_n(corners, 4, &vertices[i * 4]);

        const Rect& tile = tiles[keepsTile ? particle.randomSeed % tiles.size()
                                           : static_cast<size_t>(particle.age * tileCount)];
        std::ranges::copy(tile.corners(), &uvs[i * 4]);

        Color32 tint = particle.startColor;
        if (gradient) tint = static_cast<Color32>(tint * colors.At(particle.age));
        std::fill_n(&tints[i * 4], 4, tint);
    }
    mesh_.SetVertices(std::move(vertices));
    mesh_.SetUv(std::move(uvs));
    mesh_.SetColors32(std::move(tints));
    if (mesh_.subMeshCount() == 0) mesh_.SetTriangles(QuadTriangles(particles.size()));
}

Quaternion ParticleSystemRenderer::Facing(const Camera& camera) const {
    switch (alignment) {
        case ParticleSystemRenderSpace::View: return camera.transform()->rotation();
        case ParticleSystemRenderSpace::World: break;
        case ParticleSystemRenderSpace::Local: return transform()->rotation();
    }
    return Quaternion::identity;
}

void ParticleSystemRenderer::Describe(Type<ParticleSystemRenderer>& type) {
    type.Base<Renderer>();
    type.Field("alignment", &ParticleSystemRenderer::alignment);
    type.Field("velocityScale", &ParticleSystemRenderer::velocityScale);
}

}  // namespace engine
