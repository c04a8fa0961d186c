#include <set>

#include "engine/graphics/opengl_world.h"
#include "engine/scene/scene_manager.h"

namespace engine {
namespace {

TEST(EngineScenes, ImagesAreNotBlank) {
    for (const char* scene : {"engine/particles", "engine/lit_objects", "engine/motion",
                              "engine/text_page", "engine/widgets"}) {
        OpenGlWorld world;
        Screen::display().picture = {320, 180, 60};
        SceneManager::LoadScene(scene);
        world.RunFrames(2);
        // Divide the centre of the image into nine parts. Each must have several shades.
        const Bitmap picture = GraphicsBackend::current().ReadScreen();
        for (int part = 0; part < 9; ++part) {
            std::set<int> shades;
            for (int i = 0; i < 60 * 40; ++i) {
                const int x = 70 + part % 3 * 60 + i % 60;
                const int y = 30 + part / 3 * 40 + i / 60;
                shades.insert(BrightnessOf(picture.pixels[y * picture.width + x]));
            }
            EXPECT_GT(shades.size(), 4u) << scene << " " << part;
        }
    }
}

}  // namespace
}  // namespace engine
