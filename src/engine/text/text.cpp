#include "engine/text/text.h"

namespace engine {

void Text::Describe(Type<Text>& type) {
    type.Base<RichText>();
    type.Field("alignment", &Text::alignment_);
}

}  // namespace engine
