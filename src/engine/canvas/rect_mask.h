#pragma once

#include "engine/canvas/clip.h"
#include "engine/object/behaviour.h"

namespace engine {

/// Clips the graphics of its object and of all objects below it to its rectangle. The pointer
/// ignores the clipped parts. Inner canvases that draw their graphics themselves
/// (`Canvas::DrawsItself`) aren't clipped.
class RectMask : public Behaviour {
public:
    static void Describe(Type<RectMask>& type);

private:
    friend class CanvasPicture;

    /// Clip region for the graphics. `version_` gets a new value whenever the region changes.
    Clip clip_;
    uint32_t version_ = 0;
};

}  // namespace engine
