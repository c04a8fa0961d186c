#pragma once

#include "engine/canvas/clip.h"
#include "engine/object/behaviour.h"

namespace engine {

/// What lies below its object shows, and is found by the pointer, only within its rectangle.
class RectMask : public Behaviour {
public:
    static void Describe(Type<RectMask>& type);

private:
    friend class CanvasPicture;

    /// What may show below the object, and a number that changes with it.
    Clip clip_;
    uint32_t version_ = 0;
};

}  // namespace engine
