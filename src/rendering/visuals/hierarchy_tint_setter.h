#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Colors its object and the active descendants red, at the start and whenever the component is
/// enabled. Each renderer gets its own copy of its first material.
class HierarchyTintSetter : public engine::Behaviour {
public:
    static void Describe(engine::Type<HierarchyTintSetter>& type);

private:
    void Tint();
};

}  // namespace game
