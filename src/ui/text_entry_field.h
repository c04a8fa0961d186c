#pragma once

#include <functional>
#include <string>

#include "core/engine_utilities.h"
#include "engine/object/behaviour.h"

namespace engine {
class InputField;
class RichTextBase;
}  // namespace engine

namespace game {

/// A name that the player can type, or that is only shown. It has no letters that its font lacks,
/// and no more than ten. An empty one gives way to the name before it.
class TextEntryField : public engine::Behaviour {
public:
    static constexpr int maxLength = 10;

    /// Makes a field of the `InputField` at the path, or one that only shows a name of a text
    /// there; null when there is neither.
    static engine::Ref<TextEntryField> Create(const engine::Ref<engine::Transform>& parent,
                                              std::string_view path);

    const std::string& GetText() const;
    void SetText(const std::string& text);
    /// The name is entered.
    std::function<void(const std::string& text)> onChanged;

    // For a field that can be typed into.

    bool IsEditable() const { return static_cast<bool>(inputField_); }
    /// Typing begins, and ends.
    void Activate();
    void ClearSelection();
    std::function<void()> onFocus;
    /// `clicked`: the player has pressed the left button elsewhere.
    std::function<void(bool clicked)> onBlur;

    bool Focused() const { return focused_; }
    /// They tell of this frame alone.
    bool focusGained = false;
    bool focusLost = false;

    static void Describe(engine::Type<TextEntryField>& type);

private:
    void Update();
    void Commit(const std::string& text);
    std::string Filter(const std::string& text) const;

    engine::Ref<engine::RichTextBase> text_;
    engine::Ref<engine::InputField> inputField_;
    std::string value_;
    bool focused_ = false;
};

}  // namespace game
