#include "engine/graphics/opengl/opengl_backend.h"

#include "engine/base/error.h"
#include "engine/graphics/opengl/geometry.h"
#include "engine/graphics/opengl/layer.h"
#include "engine/graphics/opengl/picture_block.h"
#include "engine/graphics/opengl/program.h"
#include "engine/graphics/opengl/textures.h"

namespace engine {

using namespace opengl;

namespace {

const PropertyName kMainTexture = "mainTexture";

Ref<Shader> FindOwn(std::string_view name) {
    auto shader = Shader::Find(name);
    if (!shader) throw Error(Format("content/shaders lacks {0}", name));
    return shader;
}

/// Turned inside out by a scale below 0.
bool IsMirrored(const Matrix4x4& matrix) {
    const auto axis = [&](size_t i) {
        const Vector4& column = matrix.columns[i];
        return Vector3{column.x, column.y, column.z};
    };
    return Vector3::Dot(Vector3::Cross(axis(0), axis(1)), axis(2)) < 0.0f;
}

/// The light that `finish.glsl` turns into this color.
Color LightFor(const Color& color) {
    const auto channel = [](float light) {
        constexpr float kept = 0.6f;
        constexpr float white = 4.5f;
        if (light <= kept) return light;
        const float bent = std::min((light - kept) / (1.0f - kept), 1.0f);
        const float rest = 1.0f - bent;
        const float over =
            (std::sqrt(rest * rest + 4.0f * bent / (white * white)) - rest) * white * white / 2.0f;
        return kept + (1.0f - kept) * over;
    };
    const Color light = color.linear();
    return {channel(light.r), channel(light.g), channel(light.b), color.a};
}

}  // namespace

class OpenGlBackend::Device {
public:
    void BeginScreen(int width, int height) {
        screen_.SetWidth(width);
        screen_.SetHeight(height);
        Clear(FramebufferOf(nullptr),
              {0.0f, 0.0f, static_cast<float>(width), static_cast<float>(height)}, Color::black);
        Sweep();
    }

    void Draw(const CameraPicture& picture) {
        if (picture.pixels.width < 1.0f || picture.pixels.height < 1.0f) return;
        const GLuint target = FramebufferOf(picture.target.Get());
        if (!picture.draws.empty()) {
            SetPlaces(picture);
            DrawShadowMaps(picture);
            const GLuint light = DrawLight(picture);
            Finish(light, picture, target);
        } else if (picture.background) {
            Clear(target, picture.pixels, *picture.background);
        }
        for (const DrawList* list : picture.overlays) {
            DrawOver(*list, target, picture.pixels, picture.projection * picture.worldToCamera);
        }
    }

    void DrawOverScreen(const DrawList& list) {
        const auto width = static_cast<float>(screen_.width());
        const auto height = static_cast<float>(screen_.height());
        const Matrix4x4 pixelsToPicture = Matrix4x4::TRS({-1.0f, -1.0f, 0.0f}, Quaternion::identity,
                                                         {2.0f / width, 2.0f / height, 0.0f});
        DrawOver(list, FramebufferOf(nullptr), {0.0f, 0.0f, width, height}, pixelsToPicture);
    }

    Bitmap ReadScreen() {
        Bitmap bitmap{screen_.width(), screen_.height(), {}};
        bitmap.pixels.resize(static_cast<size_t>(bitmap.width) * bitmap.height);
        glBindFramebuffer(GL_FRAMEBUFFER, FramebufferOf(nullptr));
        glReadPixels(0, 0, bitmap.width, bitmap.height, GL_RGBA, GL_UNSIGNED_BYTE,
                     bitmap.pixels.data());
        for (Color32& pixel : bitmap.pixels) pixel.a = 255;
        return bitmap;
    }

    void ShowInWindow(int width, int height) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, FramebufferOf(nullptr));
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        glDisable(GL_SCISSOR_TEST);
        const bool isSameSize = width == screen_.width() && height == screen_.height();
        glBlitFramebuffer(0, 0, screen_.width(), screen_.height(), 0, 0, width, height,
                          GL_COLOR_BUFFER_BIT, isSameSize ? GL_NEAREST : GL_LINEAR);
    }

private:
    GLuint FramebufferOf(const RenderTexture* target) {
        return textures_.GetFramebuffer(target ? *target : screen_);
    }

    const Program& ProgramOf(const Shader& shader) {
        std::optional<Program>& program = programs_[shader];
        if (!program) program.emplace(shader.name(), shader.source());
        return *program;
    }

    /// Draws go to this part of the target from here on.
    static void UseTarget(GLuint target, const Rect& pixels) {
        glBindFramebuffer(GL_FRAMEBUFFER, target);
        glViewport(static_cast<GLint>(pixels.x), static_cast<GLint>(pixels.y),
                   static_cast<GLsizei>(pixels.width), static_cast<GLsizei>(pixels.height));
        Clip(pixels);
    }

    static void Clip(const Rect& pixels) {
        const auto left = static_cast<GLint>(std::round(pixels.x));
        const auto bottom = static_cast<GLint>(std::round(pixels.y));
        const auto right = static_cast<GLint>(std::round(pixels.xMax()));
        const auto top = static_cast<GLint>(std::round(pixels.yMax()));
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, bottom, std::max(right - left, 0), std::max(top - bottom, 0));
    }

    static void Clear(GLuint target, const Rect& pixels, const Color& color) {
        UseTarget(target, pixels);
        glClearColor(color.r, color.g, color.b, color.a);
        glClear(GL_COLOR_BUFFER_BIT);
    }

    /// The places of all draws, then of all casters.
    void SetPlaces(const CameraPicture& picture) {
        places_.clear();
        for (const MeshDraw& draw : picture.draws) places_.push_back(draw.localToWorld);
        for (const PlacedMesh& caster : picture.casters) places_.push_back(caster.localToWorld);
        geometry_.SetPlaces(places_);
    }

    void DrawShadowMaps(const CameraPicture& picture) {
        if (picture.shadowMaps.empty()) return;
        if (!shadows_) shadows_.emplace();
        glBindFramebuffer(GL_FRAMEBUFFER, shadows_->framebuffer.id());
        glDisable(GL_CULL_FACE);
        glDisable(GL_BLEND);
        glEnable(GL_DEPTH_TEST);
        glDepthMask(GL_TRUE);
        // What stands before a map's view still throws its shadow into it.
        glEnable(GL_DEPTH_CLAMP);
        glEnable(GL_POLYGON_OFFSET_FILL);
        glPolygonOffset(1.5f, 2.0f);
        shadows_->program.Use();
        for (const ShadowMap& map : picture.shadowMaps) {
            const auto size = static_cast<float>(map.size);
            UseTarget(shadows_->framebuffer.id(), {static_cast<float>(map.corner.x),
                                                   static_cast<float>(map.corner.y), size, size});
            glClear(GL_DEPTH_BUFFER_BIT);
            block_.Set(map.worldToMap);
            const auto casters =
                std::span(picture.casters).subspan(map.firstCaster, map.casterCount);
            const size_t firstPlace = picture.draws.size() + map.firstCaster;
            ForEachRun(
                casters,
                [](const PlacedMesh& a, const PlacedMesh& b) {
                    return a.mesh == b.mesh && a.subMesh == b.subMesh;
                },
                [&](const PlacedMesh& first, size_t index, size_t count) {
                    if (!first.mesh) return;
                    geometry_.Draw(*first.mesh, first.subMesh, firstPlace + index, count);
                });
        }
        glDisable(GL_DEPTH_CLAMP);
        glDisable(GL_POLYGON_OFFSET_FILL);
    }

    /// Calls `draw` with the first, its index and their number for all that follow each other and
    /// are alike.
    template <class T, class IsAlike, class Draw>
    static void ForEachRun(std::span<const T> all, IsAlike isAlike, Draw draw) {
        for (size_t first = 0, next; first < all.size(); first = next) {
            next = first + 1;
            while (next < all.size() && isAlike(all[first], all[next])) ++next;
            draw(all[first], first, next - first);
        }
    }

    /// Gives the texture with the light that the camera has caught.
    GLuint DrawLight(const CameraPicture& picture) {
        const Layer& layer = LayerFor(picture);
        layer.Use();
        glViewport(0, 0, static_cast<GLsizei>(picture.pixels.width),
                   static_cast<GLsizei>(picture.pixels.height));
        glDisable(GL_SCISSOR_TEST);
        glDepthMask(GL_TRUE);
        const Color behind = picture.background ? LightFor(*picture.background) : Color::clear;
        glClearColor(behind.r * behind.a, behind.g * behind.a, behind.b * behind.a, behind.a);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);

        block_.Set(picture);
        if (shadows_) {
            glActiveTexture(GL_TEXTURE0 + Program::shadowUnit);
            glBindTexture(GL_TEXTURE_2D, shadows_->texture.id());
        }
        ForEachRun(
            std::span(picture.draws),
            [](const MeshDraw& a, const MeshDraw& b) {
                return a.LooksLike(b) && IsMirrored(a.localToWorld) == IsMirrored(b.localToWorld);
            },
            [&](const MeshDraw& first, size_t index, size_t count) {
                if (!first.mesh || !UseLook(first)) return;
                glFrontFace(IsMirrored(first.localToWorld) ? GL_CCW : GL_CW);
                geometry_.Draw(*first.mesh, first.subMesh, index, count);
            });
        return layer.Resolve();
    }

    /// Turns the light into colors, over what the target shows or in its place.
    void Finish(GLuint light, const CameraPicture& picture, GLuint target) {
        UseTarget(target, picture.pixels);
        glDisable(GL_DEPTH_TEST);
        glDisable(GL_CULL_FACE);
        SetBlend(picture.background ? Shader::Blend::None : Shader::Blend::Alpha);
        glActiveTexture(GL_TEXTURE1);
        glBindTexture(GL_TEXTURE_2D, light);
        finish_.Use();
        glUniform2f(finish_.Find("corner"), picture.pixels.x, picture.pixels.y);
        glBindVertexArray(noVertices_.id());
        glDrawArrays(GL_TRIANGLES, 0, 3);
    }

    void DrawOver(const DrawList& list, GLuint target, const Rect& pixels,
                  const Matrix4x4& worldToPicture) {
        if (list.batches().empty()) return;
        UseTarget(target, pixels);
        block_.Set(worldToPicture);
        geometry_.Use(list);
        MeshDraw look;
        for (const DrawList::Batch& batch : list.batches()) {
            look.material = batch.paint.material ? batch.paint.material : plain_;
            look.texture = batch.paint.texture;
            if (!UseLook(look)) continue;
            glDisable(GL_DEPTH_TEST);
            glDisable(GL_CULL_FACE);
            Rect clip = batch.paint.clip.value_or(Rect{0.0f, 0.0f, pixels.width, pixels.height});
            clip.x += pixels.x;
            clip.y += pixels.y;
            Clip(clip);
            geometry_.Draw(batch);
        }
    }

    /// Prepares for drawing with this material and these values. False when there is nothing to
    /// draw with.
    bool UseLook(const MeshDraw& draw) {
        if (!draw.material || !draw.material->shader()) return false;
        const Shader& shader = *draw.material->shader();
        const Program& program = ProgramOf(shader);
        if (!program) return false;
        program.Use();
        for (const Program::Uniform& uniform : program.uniforms()) {
            const PropertyValue* value = draw.Find(uniform.name);
            if (uniform.type == GL_SAMPLER_2D) {
                const auto* set = value ? std::get_if<Ref<Texture>>(value) : nullptr;
                const Texture* texture = set ? set->Get() : nullptr;
                if (draw.texture && uniform.name.id == kMainTexture.id)
                    texture = draw.texture.Get();
                glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(uniform.unit));
                glBindTexture(GL_TEXTURE_2D, textures_.Get(texture));
            } else if (value) {
                uniform.Set(*value);
            }
        }
        SetBlend(shader.blend());
        glEnable(GL_DEPTH_TEST);
        glDepthFunc(GL_LEQUAL);
        const bool hides =
            shader.blend() == Shader::Blend::None || shader.blend() == Shader::Blend::Fade;
        glDepthMask(hides);
        (shader.isTwoSided() ? glDisable : glEnable)(GL_CULL_FACE);
        return true;
    }

    static void SetBlend(Shader::Blend blend) {
        if (blend == Shader::Blend::None) {
            glDisable(GL_BLEND);
            return;
        }
        glEnable(GL_BLEND);
        if (blend == Shader::Blend::Add) {
            glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
        } else {
            glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                                GL_ONE_MINUS_SRC_ALPHA);
        }
    }

    Layer& LayerFor(const CameraPicture& picture) {
        const auto width = static_cast<int>(picture.pixels.width);
        const auto height = static_cast<int>(picture.pixels.height);
        auto found = std::find_if(layers_.begin(), layers_.end(), [&](const Layer& layer) {
            return layer.Fits(width, height, picture.isSmooth);
        });
        if (found == layers_.end()) {
            found = layers_.emplace(layers_.end(), width, height, picture.isSmooth);
        }
        found->idleFrames = 0;
        return *found;
    }

    /// Frees what nobody needs any more.
    void Sweep() {
        textures_.Sweep();
        geometry_.Sweep();
        programs_.Sweep();
        std::erase_if(layers_, [](Layer& layer) { return ++layer.idleFrames > 60; });
    }

    struct Shadows {
        Shadows() {
            constexpr Vector2Int size = CameraPicture::shadowTextureSize;
            glBindTexture(GL_TEXTURE_2D, texture.id());
            glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, size.x, size.y, 0,
                         GL_DEPTH_COMPONENT, GL_UNSIGNED_INT, nullptr);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
            glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
            glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.id());
            glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture.id(),
                                   0);
            glDrawBuffer(GL_NONE);
            glReadBuffer(GL_NONE);
        }

        TextureObject texture;
        Framebuffer framebuffer;
        Program program{"include/shadow", FindOwn("include/shadow")->source()};
    };

    RenderTexture screen_{1, 1};
    Textures textures_;
    Geometry geometry_;
    PictureBlock block_;
    AssetCache<std::optional<Program>> programs_;
    std::vector<Layer> layers_;
    /// Made with the first shadow.
    std::optional<Shadows> shadows_;
    Program finish_{"include/finish", FindOwn("include/finish")->source()};
    VertexArray noVertices_;
    Ref<Material> plain_ = Asset::Create<Material>(FindOwn("unlit"));
    std::vector<Matrix4x4> places_;
};

OpenGlBackend::OpenGlBackend() : device_(std::make_unique<Device>()) {}
OpenGlBackend::~OpenGlBackend() = default;

void OpenGlBackend::BeginScreen(int width, int height) {
    if (!isIdle) device_->BeginScreen(width, height);
}
void OpenGlBackend::Draw(const CameraPicture& picture) {
    if (!isIdle) device_->Draw(picture);
}
void OpenGlBackend::DrawOverScreen(const DrawList& list) {
    if (!isIdle) device_->DrawOverScreen(list);
}
Bitmap OpenGlBackend::ReadScreen() { return device_->ReadScreen(); }
void OpenGlBackend::ShowInWindow(int width, int height) { device_->ShowInWindow(width, height); }

}  // namespace engine
