#include "samples/tools/screen_sized_render_texture.h"

#include "engine/app/screen.h"
#include "engine/object/describe.h"

namespace game {

void ScreenSizedRenderTexture::Resize() {
    if (!texture) return;
    if (matchScreen) size = {engine::Screen::width(), engine::Screen::height()};
    texture->SetWidth(size.x);
    texture->SetHeight(size.y);
}

void ScreenSizedRenderTexture::Update() {
    // Compare only the heights: a change of the screen's width alone is ignored.
    if (matchScreen && texture && texture->height() != engine::Screen::height()) Resize();
}

void ScreenSizedRenderTexture::Describe(engine::Type<ScreenSizedRenderTexture>& type) {
    type.Base<Behaviour>();
    type.Field("texture", &ScreenSizedRenderTexture::texture);
    type.Field("size", &ScreenSizedRenderTexture::size);
    type.Field("matchScreen", &ScreenSizedRenderTexture::matchScreen);
    type.OnStart(&ScreenSizedRenderTexture::Resize);
    type.OnUpdate(&ScreenSizedRenderTexture::Update);
}

}  // namespace game
