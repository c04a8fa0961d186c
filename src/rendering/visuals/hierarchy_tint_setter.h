#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Makes everything below its object red, as soon as it appears and whenever it is switched on,
/// with materials of its own.
class HierarchyTintSetter : public engine::Behaviour {
public:
    static void Describe(engine::Type<HierarchyTintSetter>& type);

private:
    void Tint();
};

}  // namespace game
