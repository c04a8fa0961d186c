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

/// A text from the table of texts. Names of actions in it, such as `{Confirm}`, are replaced by
/// pictures of the keys or buttons that are bound to the actions on the device in use.
class GlyphText : public LocalizedText {
public:
    explicit GlyphText(int textId) : LocalizedText(textId, ReplaceTokensByLinks) {}

    /// Replaces the names of actions by tags for the pictures.
    static std::string ReplaceTokens(const std::string& text);
    /// Like `ReplaceTokens`, but adds links for keys (not for gamepad buttons), so that the player
    /// can click on a key's picture instead of pressing the key. Only names of single actions get
    /// links, not `{ConfirmKey}`. A link begins with the picture, and ends at the next link.
    static std::string ReplaceTokensByLinks(const std::string& text);
    /// Returns the tag that shows the picture of a key or button; empty if there is no picture.
    /// `code` is a number of `DeviceCode`.
    static std::string TagForCode(int code);
    /// Returns the index of the picture of a key or button, or -1 if there is none.
    static int SpriteIndexForCode(int code);
};

/// Returns a text in which pictures replace the names of actions, as in a `GlyphText` but without
/// links. The two numbers replace `{first}` and `{second}`.
LocalizedText GlyphValueText(int textId, int first, int second);

/// Returns the hints for a grid of items. The hint for `{GridTransfer}`, which moves a stack
/// between the bag and the loot, is only included while `isLootShown` returns true.
LocalizedText GridHintGlyphText(std::function<bool()> isLootShown);

/// Functions that show hints in the labels of prefabs.
class GlyphLabel {
public:
    // These find a label, show a `GlyphText` in it, and return the label, which must exist. `path`
    // is the path of its parent. The label is named `Label`, `LeftLabel` or `RightLabel`.

    static engine::Ref<TextLabel> Find(const engine::Ref<engine::Transform>& parent,
                                       std::string_view path, int textId);
    static engine::Ref<TextLabel> FindInLeftLabel(const engine::Ref<engine::Transform>& parent,
                                                  std::string_view path, int textId);
    static engine::Ref<TextLabel> FindInRightLabel(const engine::Ref<engine::Transform>& parent,
                                                   std::string_view path, int textId);
    /// Uses the label `Keys` below the component's game object.
    static engine::Ref<TextLabel> FindOnComponent(const engine::Component& component, int textId);

    /// Creates a label with a `GridHintGlyphText`. Returns null if its prefab is missing.
    static engine::Ref<engine::GameObject> CreateGridHint(
        const engine::Ref<engine::Transform>& parent, std::function<bool()> isLootShown);
};

}  // namespace game
