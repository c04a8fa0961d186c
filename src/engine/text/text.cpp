#include "engine/text/text.h"

#include "engine/object/describe.h"

namespace engine {

void Text::Describe(Type<Text>& type) {
    type.Base<RichText>();
    type.Field("alignment", &Text::alignment_);
}

}  // namespace engine
