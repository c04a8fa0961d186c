#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "data/localized_text.h"
#include "engine/object/ref.h"

namespace engine {
class Component;
class GameObject;
class Transform;
}  // namespace engine

namespace game {

class TextLabel;

/// A text that shows the keys or buttons of actions, as they are bound now and for the device in
/// use. The table's text says `{Confirm}`.
class GlyphText : public LocalizedText {
public:
    explicit GlyphText(int textId) : LocalizedText(textId, ReplaceTokensByLinks) {}

    static std::string ReplaceTokens(const std::string& text);
    /// What stands from one action to the next can be clicked in place of its key.
    static std::string ReplaceTokensByLinks(const std::string& text);
    /// What shows the picture of a `DeviceCode`; nothing for one that has none.
    static std::string TagForCode(int code);
    /// -1 for none.
    static int SpriteIndexForCode(int code);
};

/// Two numbers beside the keys or buttons of actions.
LocalizedText GlyphValueText(int textId, int first, int second);

/// What can be done in a grid of items. While no loot is shown beside it, the text goes without
/// what stands from `{GridTransfer}` to `{GridAlternative}`.
LocalizedText GridHintGlyphText(std::function<bool()> isLootShown);

/// Labels with such texts, below objects of which each has the same few.
class GlyphLabel {
public:
    // The object stands at the path. Its labels are `Label`, `LeftLabel` and `RightLabel`.

    static engine::Ref<TextLabel> Find(const engine::Ref<engine::Transform>& parent,
                                       std::string_view path, int textId);
    static engine::Ref<TextLabel> FindInLeftLabel(const engine::Ref<engine::Transform>& parent,
                                                  std::string_view path, int textId);
    static engine::Ref<TextLabel> FindInRightLabel(const engine::Ref<engine::Transform>& parent,
                                                   std::string_view path, int textId);
    /// The label `Keys` of the component's object.
    static engine::Ref<TextLabel> FindOnComponent(const engine::Component& component, int textId);

    /// A new line of hints with a `GridHintGlyphText`. Null when there is no prefab for it.
    static engine::Ref<engine::GameObject> CreateGridHint(
        const engine::Ref<engine::Transform>& parent, std::function<bool()> isLootShown);
};

}  // namespace game
