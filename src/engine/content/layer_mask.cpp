#include "engine/content/layer_mask.h"

#include "engine/base/state.h"
#include "engine/base/text.h"
#include "engine/content/content.h"
#include "engine/content/node.h"

namespace engine {

namespace {

struct Layers {
    std::shared_ptr<const ContentNode> names =
        ContentNode::Load(Format("{0}/layers.yaml", Content::folder()));
};

}  // namespace

int LayerMask::NameToLayer(std::string_view name) {
    auto& names = State<Layers>().names;
    const ContentNode* layer = names ? names->Find(name) : nullptr;
    if (!layer) return -1;
    const int number = ParseNumber<int>(layer->Text()).value_or(-1);
    if (number < 0 || number > 31) layer->Fail("expected the number of a layer, from 0 to 31");
    return number;
}

}  // namespace engine
