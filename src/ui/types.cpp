#include "engine/content/types.h"

#include "ui/clip_panel.h"
#include "ui/cursor_visibility.h"
#include "ui/graphic_fader.h"
#include "ui/message_popup.h"
#include "ui/save_indicator.h"
#include "ui/screen_fader.h"

namespace game {

static const engine::TypeList ui([] {
    engine::Types::Add<ClipPanel>();
    engine::Types::Add<CursorVisibility>();
    engine::Types::Add<GraphicFader>();
    engine::Types::Add<MessagePopup>();
    engine::Types::Add<SaveIndicator>();
    engine::Types::Add<ScreenFader>();
});

}  // namespace game
