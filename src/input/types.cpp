#include "engine/content/types.h"

#include "input/device_input.h"
#include "input/input_actions.h"

namespace game {

static const engine::TypeList input([] {
    engine::Types::Add<DeviceInput>();
    engine::Types::Add<InputActions>();
});

}  // namespace game
