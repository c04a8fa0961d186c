#include "engine/graphics/particles/min_max.h"

#include "engine/content/read.h"
#include "engine/math/vector.h"

namespace engine {

void ReadValue(MinMaxCurve& value, const ContentNode& node, ContentReader& reader) {
    if (node.IsList()) {
        Vector2 ends;
        ReadValue(ends, node, reader);
        value = {ends.x, ends.y};
    } else {
        float constant;
        ReadValue(constant, node, reader);
        value = constant;
    }
}

void ReadValue(MinMaxGradient& value, const ContentNode& node, ContentReader& reader) {
    if (node.IsList() && !node.List().empty() && node.List().front().IsList()) {
        Gradient gradient;
        ReadValue(gradient, node, reader);
        value = MinMaxGradient(std::move(gradient));
    } else {
        Color color;
        ReadValue(color, node, reader);
        value = color;
    }
}

}  // namespace engine
