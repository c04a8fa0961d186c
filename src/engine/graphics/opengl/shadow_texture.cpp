#include "engine/graphics/opengl/shadow_texture.h"

namespace engine::opengl {

ShadowTexture::ShadowTexture() : program_(Program::Own("include/shadow")) {
    constexpr Vector2Int size = CameraPicture::shadowTextureSize;
    glBindTexture(GL_TEXTURE_2D, texture_.id());
    glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, size.x, size.y, 0, GL_DEPTH_COMPONENT,
                 GL_UNSIGNED_INT, nullptr);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_.id());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture_.id(), 0);
    glDrawBuffer(GL_NONE);
    glReadBuffer(GL_NONE);
}

bool ShadowTexture::Kept::Overlaps(const Kept& other) const {
    return corner.x < other.corner.x + other.size && other.corner.x < corner.x + size &&
           corner.y < other.corner.y + other.size && other.corner.y < corner.y + size;
}

ShadowTexture::Kept ShadowTexture::Describe(const CameraPicture& picture, const ShadowMap& map) {
    Kept kept{map.corner, map.size, map.worldToMap, {}};
    for (size_t i = 0; i < map.casterCount; ++i) {
        const PlacedMesh& caster = picture.casters[map.firstCaster + i];
        kept.casters.push_back({caster, caster.mesh->version()});
    }
    return kept;
}

void ShadowTexture::Draw(const CameraPicture& picture, size_t firstPlace, Geometry& geometry,
                         PictureBlock& block) {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_.id());
    glDisable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    glEnable(GL_SCISSOR_TEST);
    // What stands before a map's view still throws its shadow into it.
    glEnable(GL_DEPTH_CLAMP);
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 2.0f);
    program_.Use();
    for (const ShadowMap& map : picture.shadowMaps) {
        Kept now = Describe(picture, map);
        if (std::find(kept_.begin(), kept_.end(), now) != kept_.end()) continue;
        std::erase_if(kept_, [&](const Kept& kept) { return kept.Overlaps(now); });
        kept_.push_back(std::move(now));
        glViewport(map.corner.x, map.corner.y, map.size, map.size);
        glScissor(map.corner.x, map.corner.y, map.size, map.size);
        glClear(GL_DEPTH_BUFFER_BIT);
        block.Set(map.worldToMap);
        const size_t end = map.firstCaster + map.casterCount;
        for (size_t first = map.firstCaster, next; first < end; first = next) {
            const PlacedMesh& caster = picture.casters[first];
            next = first + 1;
            while (next < end && picture.casters[next].mesh == caster.mesh &&
                   picture.casters[next].subMesh == caster.subMesh) {
                ++next;
            }
            geometry.Draw(*caster.mesh, caster.subMesh, firstPlace + first, next - first);
        }
    }
    glDisable(GL_DEPTH_CLAMP);
    glDisable(GL_POLYGON_OFFSET_FILL);
}

void ShadowTexture::Use() const {
    glActiveTexture(GL_TEXTURE0 + Program::shadowUnit);
    glBindTexture(GL_TEXTURE_2D, texture_.id());
}

}  // namespace engine::opengl
