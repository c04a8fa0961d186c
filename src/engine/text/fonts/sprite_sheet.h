#pragma once

#include "engine/math/rect.h"
#include "engine/object/asset.h"

namespace engine {

class Material;
class Texture2D;

/// Small pictures that stand in texts as letters do: `<sprite=number>`. They lie in the cells of
/// one texture, counted row by row from the upper left one.
class SpriteSheet : public ScriptableObject {
public:
    Ref<Texture2D> texture;
    int columns = 1;
    int rows = 1;

    /// The part of the texture that shows this sprite; without size when there is none.
    Rect FindSprite(int number) const;
    /// What shows the sprites in the world.
    Ref<Material> material();

    static void Describe(Type<SpriteSheet>& type);

private:
    Ref<Material> material_;
};

}  // namespace engine
