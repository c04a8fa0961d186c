#include "engine/graphics/opengl/opengl_backend.h"

#include <filesystem>

#include "engine/app/screen.h"
#include "engine/content/content.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/light.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/graphics/overlay.h"
#include "engine/platform/window.h"
#include "test_world.h"

namespace engine {
namespace {

/// A world that is drawn off screen, 64 pixels wide and high.
class OpenGlWorld : public TestWorld {
public:
    OpenGlWorld() {
        OpenOffScreenContext();
        Screen::display().picture = {64, 64, 60};
        GraphicsBackend::Set(std::make_unique<OpenGlBackend>());
    }
    ~OpenGlWorld() { EXPECT_EQ(glGetError(), static_cast<GLenum>(GL_NO_ERROR)); }

    /// Draws, and gives the color at this place.
    Color32 Look(int x, int y) {
        RunFrames(1);
        const Bitmap screen = GraphicsBackend::current().ReadScreen();
        return screen.pixels[static_cast<size_t>(y * screen.width + x)];
    }
};

bool IsNear(const Color& a, const Color& b) {
    return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) < 0.03f;
}

int BrightnessOf(Color32 color) { return color.r + color.g + color.b; }

TEST(OpenGl, DrawsThingsInLightAndShadow) {
    OpenGlWorld world;
    const Color sky{0.9f, 0.5f, 0.2f, 1.0f};
    auto camera = world.Add<Camera>();
    camera->backgroundColor = sky;
    camera->transform()->SetPosition({0.0f, 10.0f, 0.0f});
    camera->transform()->SetEulerAngles({90.0f, 0.0f, 0.0f});
    camera->orthographic = true;
    auto ground = GameObject::CreatePrimitive(PrimitiveType::Cube);
    ground->transform()->SetLocalScale({8.0f, 1.0f, 8.0f});
    auto roof = GameObject::CreatePrimitive(PrimitiveType::Cube);
    roof->transform()->SetPosition({-3.0f, 15.0f, 0.0f});  // higher than the camera
    roof->transform()->SetLocalScale({2.0f, 1.0f, 2.0f});
    auto sun = world.Add<Light>();
    sun->lightType = LightType::Directional;
    sun->transform()->SetEulerAngles({90.0f, 0.0f, 0.0f});

    const int lit = BrightnessOf(world.Look(32, 32));
    EXPECT_TRUE(IsNear(world.Look(2, 32), sky)) << "left of the ground";
    EXPECT_GT(lit, 100);
    EXPECT_EQ(BrightnessOf(world.Look(13, 32)), lit);
    sun->shadows = LightShadows::Soft;
    EXPECT_LT(BrightnessOf(world.Look(13, 32)), lit * 3 / 4) << "below the roof";
    EXPECT_EQ(BrightnessOf(world.Look(32, 32)), lit);
    sun->SetEnabled(false);
    EXPECT_LT(BrightnessOf(world.Look(32, 32)), lit * 3 / 4);
}

class Sheet : public Behaviour, public Overlay {
public:
    Ref<Camera> camera;
    DrawList list;

    Ref<Camera> overlayCamera() const override { return camera; }
    int overlayOrder() const override { return 0; }
    const DrawList& Draw() override { return list; }

    /// From pixel (16, 16) to (32, 48).
    void Paint(Color32 color, const DrawList::Paint& paint) {
        list.Clear();
        list.AddQuads(std::array{DrawVertex{{16, 16, 0}, color, {0, 0}, {}},
                                 DrawVertex{{16, 48, 0}, color, {0, 1}, {}},
                                 DrawVertex{{32, 48, 0}, color, {1, 1}, {}},
                                 DrawVertex{{32, 16, 0}, color, {1, 0}, {}}},
                      paint);
    }

    void Appear() { Show(*this); }
    void Vanish() { Hide(*this); }
    static void Describe(Type<Sheet>& type) {
        type.On<ShowCallback>(&Sheet::Appear);
        type.On<HideCallback>(&Sheet::Vanish);
    }
};

TEST(OpenGl, ShowsTheInterfaceInItsOwnColorsAndClipsIt) {
    OpenGlWorld world;
    auto sheet = world.Add<Sheet>();
    const Color32 color{200, 100, 50, 255};

    sheet->Paint(color, {});
    EXPECT_EQ(world.Look(17, 17), color);
    EXPECT_EQ(world.Look(31, 47), color);
    EXPECT_EQ(world.Look(32, 47), (Color32{0, 0, 0, 255}));
    sheet->Paint(color, {nullptr, nullptr, Rect{0, 0, 64, 20}});
    EXPECT_EQ(world.Look(17, 19), color);
    EXPECT_EQ(world.Look(17, 20), (Color32{0, 0, 0, 255}));
    sheet->Paint({200, 100, 50, 128}, {});
    EXPECT_TRUE(IsNear(world.Look(17, 17), (Color32{100, 50, 25, 255})));
}

TEST(OpenGl, ATextureShowsWhatWasAddedToIt) {
    OpenGlWorld world;
    auto sheet = world.Add<Sheet>();
    auto atlas = Asset::Create<Texture2D>(4, 4, TextureFormat::Alpha, false);
    atlas->filterMode = FilterMode::Point;
    sheet->Paint({255, 0, 0, 255}, {nullptr, atlas, {}});
    const Color32 red{255, 0, 0, 255};

    EXPECT_NE(world.Look(17, 17), red);
    atlas->SetPart(0, 0, 2, 1, std::array<uint8_t, 2>{255, 255});
    EXPECT_EQ(world.Look(17, 17), red) << "lower left";
    EXPECT_NE(world.Look(17, 47), red) << "upper left";
    atlas->SetPart(1, 3, 1, 1, std::array<uint8_t, 1>{255});
    EXPECT_EQ(world.Look(21, 47), red);
}

TEST(OpenGl, ACameraDrawsIntoATextureThatIsShown) {
    OpenGlWorld world;
    auto map = Asset::Create<RenderTexture>(32, 32);
    auto camera = world.Add<Camera>();
    camera->targetTexture = map;
    camera->backgroundColor = Color::green;
    camera->rect = {0.0f, 0.0f, 1.0f, 0.5f};
    auto sheet = world.Add<Sheet>();
    sheet->Paint({255, 255, 255, 255}, {nullptr, map, {}});

    EXPECT_EQ(world.Look(20, 20), (Color32{0, 255, 0, 255})) << "its lower half";
    EXPECT_EQ(world.Look(20, 40), (Color32{0, 0, 0, 255}));
    map->SetWidth(8);
    map->SetHeight(8);
    EXPECT_EQ(world.Look(20, 20), (Color32{0, 255, 0, 255}));
}

TEST(OpenGl, RunsEveryShaderOfTheGame) {
    OpenGlWorld world;
    world.Add<Camera>()->transform()->SetPosition({0.0f, 0.0f, -5.0f});
    const std::string folder = Content::folder() + "/shaders/";
    int count = 0;
    for (auto& file : std::filesystem::directory_iterator(folder)) {
        if (file.is_directory()) continue;
        SCOPED_TRACE(file.path().filename());
        auto shader = Shader::Find(file.path().stem().string());
        ASSERT_TRUE(shader);
        auto cube = GameObject::CreatePrimitive(PrimitiveType::Cube)->GetComponent<MeshRenderer>();
        cube->SetMaterial(Asset::Create<Material>(shader));
        world.RunFrames(1);
        EXPECT_EQ(Log::errorCount(), 0);
        ++count;
    }
    EXPECT_GT(count, 1);
}

}  // namespace
}  // namespace engine
