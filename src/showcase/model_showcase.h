#pragma once

#include "effects/weapons/guns/model_assembler.h"

namespace game {

/// Has the `ModelAssembler` beside it put a model together, whose gun then follows somebody.
class ModelShowcase : public engine::Behaviour {
public:
    ModelConfiguration model;
    engine::Ref<engine::Transform> target;

    static void Describe(engine::Type<ModelShowcase>& type);

private:
    void Start();
};

}  // namespace game
