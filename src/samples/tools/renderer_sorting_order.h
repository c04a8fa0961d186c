#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Sets the order in which the renderer on its object is drawn among transparent objects; higher
/// values are drawn later.
class RendererSortingOrder : public engine::Behaviour {
public:
    int sortingOrder = 0;

    static void Describe(engine::Type<RendererSortingOrder>& type);

private:
    void Start();
};

}  // namespace game
