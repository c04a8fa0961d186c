#include "engine/content/types.h"

#include "engine/text/rich_text_3d.h"
#include "engine/text/text.h"
#include "engine/text/text_mesh.h"

namespace engine {

static const TypeList textTypes([] {
    Types::Add<RichText>();
    Types::Add<RichText3D>();
    Types::Add<Text>();
    Types::Add<TextContainer>();
    Types::Add<TextMesh>();
});

}  // namespace engine
