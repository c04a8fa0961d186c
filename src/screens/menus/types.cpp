#include "engine/content/types.h"

#include "screens/menus/quit_question.h"

namespace game {

static const engine::TypeList menus([] { engine::Types::Add<QuitQuestion>(); });

}  // namespace game
