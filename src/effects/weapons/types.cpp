#include "engine/content/types.h"

#include "effects/weapons/model_assembler.h"
#include "effects/weapons/turret.h"

namespace game {

static const engine::TypeList weapons([] {
    engine::Types::Add<ModelAssembler>();
    engine::Types::Add<Turret>();
});

}  // namespace game
