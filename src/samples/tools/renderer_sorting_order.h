#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Gives the renderer beside it a place among things that one can see through.
class RendererSortingOrder : public engine::Behaviour {
public:
    int sortingOrder = 0;

    static void Describe(engine::Type<RendererSortingOrder>& type);

private:
    void Start();
};

}  // namespace game
