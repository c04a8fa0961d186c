#pragma once

#include "engine/canvas/graphic.h"

namespace engine {

/// A rectangle that shows a whole texture, such as the one that a camera draws into.
class RawImage : public Graphic {
public:
    const Ref<Texture>& texture() const { return texture_; }
    void SetTexture(Ref<Texture> texture);

    void Fill(Quads& quads) const override;

    static void Describe(Type<RawImage>& type);

private:
    Ref<Texture> texture_;
};

}  // namespace engine
