#pragma once

#include "effects/weapons/guns/model_assembler.h"

namespace game {

/// Assembles `model` with the `ModelAssembler` on the same object. The model's gun then aims at
/// `target`.
class ModelShowcase : public engine::Behaviour {
public:
    ModelConfiguration model;
    engine::Ref<engine::Transform> target;

    static void Describe(engine::Type<ModelShowcase>& type);

private:
    void Start();
};

}  // namespace game
