#include "engine/graphics/picture.h"

#include <bit>

#include "engine/app/screen.h"
#include "engine/base/state.h"
#include "engine/base/time.h"
#include "engine/content/resources.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/frustum.h"
#include "engine/graphics/graphics_backend.h"
#include "engine/graphics/lod_group.h"
#include "engine/graphics/overlay.h"
#include "engine/graphics/passes/image_hooks.h"
#include "engine/graphics/passes/pipeline_asset.h"
#include "engine/graphics/projector.h"
#include "engine/graphics/volume/volume.h"

namespace engine {

namespace {

const PropertyName colorName = "color";
const PropertyName timeName = "time";
const PropertyName cameraColorName = "cameraColor";

/// What lies behind it always shows: drawn over a part, it adds to that. Others would hide it.
bool LiesOver(const Material& material) {
    const Shader::Blend blend = material.shader()->blend();
    return blend == Shader::Blend::Alpha || blend == Shader::Blend::Add;
}

/// Without a renderer, only the material's own color counts.
bool IsTransparent(const Material& material, const Renderer* renderer = nullptr, int slot = 0) {
    const Shader& shader = *material.shader();
    if (shader.blend() != Shader::Blend::Fade) return shader.blend() != Shader::Blend::None;
    const PropertyValue* color = nullptr;
    if (renderer) {
        const auto& slotBlock = renderer->block(static_cast<size_t>(slot));
        if (slotBlock) color = slotBlock->Find(colorName);
        if (!color && renderer->block()) color = renderer->block()->Find(colorName);
    }
    if (!color) color = material.Find(colorName);
    const auto* value = color ? std::get_if<Vector4>(color) : nullptr;
    return value && value->w < 1.0f;
}

constexpr uint64_t transparentBit = uint64_t{1} << 63;

/// The bits of positive numbers are in order, as the numbers are. What has no end, and so no
/// middle, counts as nearest.
uint32_t BitsOf(float distance) { return std::bit_cast<uint32_t>(std::max(0.0f, distance)); }

/// First comes what hides others, alike things together.
uint64_t OrderOf(const Material& material, const Mesh& mesh) {
    return uint64_t{material.handle().index & 0x7fffffff} << 32 | mesh.handle().index;
}

/// Then what one can see through, from the lowest sorting order to the highest, the farthest first.
uint64_t OrderOf(int sortingOrder, float distance) {
    const auto sorting = static_cast<uint64_t>(Mathf::Clamp(sortingOrder, -32768, 32767) + 32768);
    return transparentBit | sorting << 32 | ~BitsOf(distance);
}

/// How far the farthest corner of the box lies ahead.
float ReachOf(const Bounds& box, const Camera& camera) {
    const Vector3 ahead = camera.transform()->forward();
    return camera.DistanceTo(box.center) +
           (std::abs(ahead.x) * box.size.x + std::abs(ahead.y) * box.size.y +
            std::abs(ahead.z) * box.size.z) /
               2.0f;
}

/// How much smaller than the screen the world is drawn.
float ScreenScale() {
    const int rows = QualitySettings::renderHeight();
    if (rows <= 0 || rows >= Screen::height()) return 1.0f;
    return static_cast<float>(rows) / static_cast<float>(Screen::height());
}

/// False for beams without an end and the like: no shadow map can hold them.
bool IsBounded(const Bounds& box) {
    return std::isfinite(box.center.sqrMagnitude() + box.size.sqrMagnitude());
}

}  // namespace

const PropertyValue* MeshDraw::Find(PropertyName name) const {
    for (const Renderer::Block& block : {slotBlock, rendererBlock}) {
        const PropertyValue* value = block ? block->Find(name) : nullptr;
        if (value) return value;
    }
    if (const PropertyValue* value = material->Find(name)) return value;
    if (const PropertyValue* value = Shader::globals().Find(name)) return value;
    return shader()->defaults().Find(name);
}

const Shader* MeshDraw::shader() const {
    if (replacement) return replacement.Get();
    return material ? material->shader().Get() : nullptr;
}

bool MeshDraw::LooksLike(const MeshDraw& other) const {
    return mesh == other.mesh && subMesh == other.subMesh && material == other.material &&
           texture == other.texture && slotBlock == other.slotBlock &&
           rendererBlock == other.rendererBlock;
}

MeshDraw CameraPicture::Part::Draw() const {
    const auto index = static_cast<size_t>(slot);
    if (drawn) return {Place(), drawn->material, nullptr, nullptr, nullptr};
    if (renderer) {
        return {Place(), renderer->sharedMaterials()[index], renderer->texture(),
                renderer->block(index), renderer->block()};
    }
    const auto& [material, texture] = overlay->batches()[index].paint;
    return {{Matrix4x4::identity, mesh, slot},
            material ? material : Resources::Load<Material>("sprite"),
            texture,
            nullptr,
            nullptr};
}

void CameraPicture::Take(const Camera& camera) {
    target = camera.targetTexture;
    pixels = camera.pixelRect();
    background = std::nullopt;
    if (camera.clearFlags == CameraClearFlags::SolidColor) background = camera.backgroundColor;
    smoothing = !camera.antialiasing              ? EdgeSmoothing::None
                : QualitySettings::antiAliasing() ? EdgeSmoothing::Samples
                                                  : EdgeSmoothing::Afterwards;
    const float scale = target ? 1.0f : ScreenScale();
    lightSize = {std::max(static_cast<int>(std::round(pixels.width * scale)), 1),
                 std::max(static_cast<int>(std::round(pixels.height * scale)), 1)};
    effects = std::nullopt;
    if (camera.renderPostProcessing) effects = PictureEffects::Of(camera);

    if (colorTexture || camera.requiresColorTexture) TakeColorTexture(camera);

    cameraPosition = camera.transform()->position();
    worldToCamera = camera.worldToCameraMatrix();
    projection = camera.projectionMatrix();

    replacement_ = camera.replacementShader();

    shadowResolution = QualitySettings::shadowResolution();
    environment = RenderSettings::current();
    TakeLights(camera);
    FollowSettings();
    FindParts(camera);
    TakeShadows();
    next_ = 0;
    TakeParts();
    if (Running<Projector>().empty()) return;
    const auto isSolid = [](const Part& part) { return part.order < transparentBit; };
    TakeProjections(static_cast<size_t>(std::ranges::count_if(seen_, isSolid)));
}

void CameraPicture::TakeColorTexture(const Camera& camera) {
    RenderTexture::ReleaseTemporary(colorTexture);
    colorTexture = nullptr;
    if (camera.requiresColorTexture) {
        colorTexture = RenderTexture::GetTemporary(lightSize.x, lightSize.y);
    }
    Shader::globals().SetTexture(cameraColorName, colorTexture);
}

void CameraPicture::FollowSettings() {
    const PictureDetail& detail = QualitySettings::detail();
    if (!detail.smoothEdges) smoothing = EdgeSmoothing::None;
    if (!detail.fog) environment.fog = false;
    if (!detail.effects) effects = std::nullopt;
    if (effects && !detail.glow) effects->bloomIntensity = 0.0f;
    if (effects && !(detail.blur && QualitySettings::hasFocus())) effects->blurRadius = 0.0f;
    if (const float brightness = QualitySettings::brightness(); brightness != 0.0f) {
        if (!effects) effects.emplace();
        effects->gain = effects->gain * (1.0f + brightness);
    }
    if (detail.shadows) return;
    for (PictureLight& light : lights) light.shadowStrength = 0.0f;
}

void CameraPicture::TakePasses(const Camera& camera) {
    passes.Clear();
    half = Half::Both;
    // What leaves its light in a texture is on its way to an effect itself.
    const bool isRaw = target && target->format() == RenderTextureFormat::Light;
    const auto pipeline = isRaw ? nullptr : GraphicsSettings::defaultRenderPipeline();
    const bool hasHooks = ImageHooks::Has(camera);
    if (!pipeline && !hasHooks) return;
    if (draws.empty() && !background && !hasHooks) return;
    light = RenderTexture::GetTemporary(lightSize.x, lightSize.y);
    if (pipeline) {
        if (!camera.renderPostProcessing) VolumeManager::Update(camera);
        pipeline->Render(passes, {camera, light});
    }
    if (passes.isEmpty() && !hasHooks) ReleaseLight();
}

void CameraPicture::TakeMore() {
    background = std::nullopt;
    passes.Clear();
    ReleaseLight();
    TakeParts();
}

void CameraPicture::ReleaseLight() {
    RenderTexture::ReleaseTemporary(std::exchange(light, nullptr));
}

void CameraPicture::TakeParts() {
    draws.clear();
    overlays.clear();
    const auto isFlat = [](const Part& part) { return !part.mesh; };
    for (; hasMore() && !isFlat(seen_[next_]); ++next_) {
        draws.push_back(seen_[next_].Draw());
        draws.back().replacement = replacement_;
    }
    for (; hasMore() && isFlat(seen_[next_]); ++next_) overlays.push_back(seen_[next_].overlay);
}

void CameraPicture::FindParts(const Camera& camera) {
    const Frustum frustum(projection * worldToCamera);
    const bool hasShadows = std::any_of(lights.begin(), lights.end(),
                                        [](auto& light) { return light.shadowStrength > 0.0f; });
    seen_.clear();
    casters_.clear();
    seenBox_ = casterBox_ = {};
    LODGroup::ChooseFor(camera);
    for (const Renderer* renderer : Renderer::all()) {
        if (renderer->isLeftOut || !camera.Shows(renderer->gameObject()->layer)) continue;
        renderer->TurnTo(camera);
        Mesh* mesh = renderer->shownMesh();
        if (!mesh) continue;
        const Bounds& box = renderer->bounds();
        const bool isSeen = frustum.Touches(box);
        const bool casts = hasShadows && renderer->shadowCastingMode == ShadowCastingMode::On;
        if (!isSeen && !casts) continue;

        const auto& materials = renderer->sharedMaterials();
        const int parts = mesh->subMeshCount();
        const int count = parts > 0 ? static_cast<int>(materials.size()) : 0;
        for (int i = 0; i < count; ++i) {
            const Material* material = materials[static_cast<size_t>(i)].Get();
            if (!material || !material->shader() || !camera.Shows(*material->shader())) continue;
            if (i >= parts && !LiesOver(*material)) continue;
            // Pieces share their list of materials, and few use them all.
            if (mesh->GetTriangles(std::min(i, parts - 1)).empty()) continue;
            const bool isTransparent = IsTransparent(*material, renderer, i);
            const Part part{.order = isTransparent ? OrderOf(renderer->sortingOrder,
                                                             camera.DistanceTo(box.center))
                                                   : OrderOf(*material, *mesh),
                            .serial = renderer->serial(),
                            .slot = i,
                            .renderer = renderer,
                            .mesh = mesh,
                            .bounds = &box};
            if (isSeen) {
                seen_.push_back(part);
                if (IsBounded(box)) seenBox_.Add(box);
            }
            if (casts && !isTransparent && IsBounded(box)) {
                casters_.push_back(part);
                casterBox_.Add(box);
            }
        }
    }
    FindDrawnMeshes(camera, frustum);
    if (!replacement_) FindOverlays(camera, frustum);
    std::sort(seen_.begin(), seen_.end());
    std::sort(casters_.begin(), casters_.end());
    HideFarParts(camera);
}

void CameraPicture::HideFarParts(const Camera& camera) {
    const auto end = std::find_if(seen_.begin(), seen_.end(),
                                  [](const Part& part) { return part.order >= transparentBit; });
    for (auto first = seen_.begin(), next = first; first != end; first = next) {
        const uint64_t order = first->order;
        float reach = 0.0f;
        for (; next != end && next->order == order; ++next) {
            reach = std::max(reach, ReachOf(*next->bounds, camera));
        }
        std::for_each(first, next, [&](Part& part) { part.order = BitsOf(reach); });
    }
    std::stable_sort(seen_.begin(), end,
                     [](const Part& a, const Part& b) { return a.order < b.order; });
}

void CameraPicture::FindDrawnMeshes(const Camera& camera, const Frustum& frustum) {
    for (const Graphics::DrawnMesh& drawn : Graphics::drawnMeshes()) {
        if (!drawn.mesh || !drawn.material || !drawn.material->shader()) continue;
        if (!camera.Shows(drawn.layer) || !camera.Shows(*drawn.material->shader())) continue;
        if (!frustum.Touches(drawn.bounds)) continue;
        const uint64_t order = IsTransparent(*drawn.material)
                                   ? OrderOf(0, camera.DistanceTo(drawn.bounds.center))
                                   : OrderOf(*drawn.material, *drawn.mesh);
        for (int i = 0; i < drawn.mesh->subMeshCount(); ++i) {
            seen_.push_back({.order = order,
                             .serial = 0,
                             .slot = i,
                             .mesh = drawn.mesh.Get(),
                             .bounds = &drawn.bounds,
                             .drawn = &drawn});
        }
        if (IsBounded(drawn.bounds)) seenBox_.Add(drawn.bounds);
    }
}

void CameraPicture::FindOverlays(const Camera& camera, const Frustum& frustum) {
    // They come after renderers in the very same place.
    uint32_t serial = 1U << 31;
    for (const auto& [list, order, place, mesh] :
         Overlay::DrawAll(Ref<Camera>(const_cast<Camera*>(&camera)))) {
        if (list->batches().empty()) continue;
        ++serial;
        if (!place) {
            seen_.push_back({.order = OrderOf(order, 0.0f), .serial = serial, .overlay = list});
            continue;
        }
        if (!frustum.Touches(mesh->bounds())) continue;
        const uint64_t turn = OrderOf(order, camera.DistanceTo(*place));
        for (int i = 0; i < mesh->subMeshCount(); ++i) {
            seen_.push_back({.order = turn,
                             .serial = serial,
                             .slot = i,
                             .mesh = mesh,
                             .bounds = &mesh->bounds(),
                             .overlay = list});
        }
    }
}

void CameraPicture::TakeLights(const Camera& camera) {
    lights.clear();
    for (const Light* light : Running<Light>()) {
        if (light->lightType == LightType::Area || light->intensity <= 0.0f) continue;
        Color color = light->color.linear() * light->intensity;
        lights.push_back({light->lightType, light->transform()->position(),
                          light->transform()->forward(), color, light->range, light->spotAngle,
                          light->shadows == LightShadows::None ? 0.0f : light->shadowStrength,
                          light->shadows == LightShadows::Soft, -1});
    }
    // Those that matter most come first, in case that there are too many.
    const auto weight = [&](const PictureLight& light) {
        if (light.type == LightType::Directional) return Mathf::Infinity;
        const Vector3 way = light.position - camera.transform()->position();
        return light.range * light.range / std::max(way.sqrMagnitude(), 1e-6f);
    };
    std::stable_sort(lights.begin(), lights.end(),
                     [&](auto& a, auto& b) { return weight(a) > weight(b); });
    if (lights.size() > maxLights) lights.resize(maxLights);
}

namespace {

/// Pictures on the way: who changes one may have other cameras draw meanwhile.
struct Pictures {
    std::vector<std::unique_ptr<CameraPicture>> all;
    size_t used = 0;
};

class NextPicture {
public:
    NextPicture() {
        if (pictures_.used == pictures_.all.size()) {
            pictures_.all.push_back(std::make_unique<CameraPicture>());
        }
        picture = pictures_.all[pictures_.used++].get();
    }
    NextPicture(const NextPicture&) = delete;
    ~NextPicture() {
        picture->ReleaseLight();
        --pictures_.used;
    }

    CameraPicture* picture;

private:
    Pictures& pictures_ = State<Pictures>();
};

void Draw(CameraPicture& picture, const Camera& camera) {
    auto& backend = GraphicsBackend::current();
    if (!picture.light || !ImageHooks::Has(camera)) return backend.Draw(picture);
    picture.half = CameraPicture::Half::First;
    backend.Draw(picture);
    ImageHooks::Run(camera, picture.light);
    picture.half = CameraPicture::Half::Second;
    backend.Draw(picture);
}

}  // namespace

void DrawCamera(const Camera& camera) {
    std::vector<const Camera*> stack{&camera};
    for (const Ref<Camera>& overlay : camera.cameraStack) {
        if (overlay && overlay->isActiveAndEnabled()) stack.push_back(overlay.Get());
    }
    const NextPicture next;
    CameraPicture& picture = *next.picture;
    PictureEffects flashes;
    for (const Camera* shown : stack) {
        picture.Take(*shown);
        if (shown != &camera) {
            picture.target = camera.targetTexture;
            picture.background = std::nullopt;
        }
        picture.TakePasses(*shown);
        // A flash covers all that the stack shows, and does so once, whichever cameras have it.
        if (picture.effects) picture.effects->MoveFlashesTo(flashes);
        for (; picture.hasMore(); picture.TakeMore()) Draw(picture, *shown);
        if (shown == stack.back() && flashes.HasFlash()) {
            if (!picture.effects) picture.effects.emplace();
            flashes.MoveFlashesTo(*picture.effects);
        }
        Draw(picture, *shown);
    }
}

void DrawFrame() {
    Shader::globals().SetFloat(timeName, Time::time());
    auto& backend = GraphicsBackend::current();
    backend.BeginScreen(Screen::width(), Screen::height());
    for (const Camera* camera : Camera::baseCameras()) DrawCamera(*camera);
    std::vector<const DrawList*> lists;
    for (const auto& overlay : Overlay::DrawAll(nullptr)) lists.push_back(overlay.list);
    backend.EndScreen(lists);
    Graphics::EndFrame();
}

}  // namespace engine
