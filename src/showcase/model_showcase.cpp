#include "showcase/model_showcase.h"

#include "effects/weapons/guns/turret.h"
#include "engine/object/describe.h"

namespace game {

void ModelShowcase::Start() {
    const auto assembler = GetComponent<ModelAssembler>();
    assembler->AssembleParts(model);
    assembler->SetupLodGroup();
    assembler->SetupAimer();
    GetComponent<Turret>()->targetTransform = target;
}

void ModelShowcase::Describe(engine::Type<ModelShowcase>& type) {
    type.Base<Behaviour>();
    type.Needs<ModelAssembler>();
    type.Field("model", &ModelShowcase::model);
    type.Field("target", &ModelShowcase::target);
    type.OnStart(&ModelShowcase::Start);
}

}  // namespace game
