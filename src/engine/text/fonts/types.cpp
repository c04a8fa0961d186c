#include "engine/content/types.h"

#include "engine/text/fonts/font.h"
#include "engine/text/fonts/sprite_sheet.h"

namespace engine {

static const TypeList fontTypes([] {
    Types::Add<Font>();
    Types::Add<SpriteSheet>();
});

}  // namespace engine
