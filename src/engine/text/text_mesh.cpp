#include "engine/text/text_mesh.h"

#include "engine/object/describe.h"

namespace engine {

TextMesh::TextMesh() {
    SetRichText(false);
    SetEnableWordWrapping(false);
}

void TextMesh::Describe(Type<TextMesh>& type) {
    type.Base<TextRenderer>();
    type.Field("anchor", &TextMesh::anchor_);
}

}  // namespace engine
