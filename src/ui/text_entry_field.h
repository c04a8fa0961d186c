#pragma once

#include <functional>
#include <string>

#include "engine/object/behaviour.h"
#include "ui/ui_handles.h"

namespace engine {
class InputField;
class RichTextBase;
}  // namespace engine

namespace game {

/// A name that the player can type, or that is only shown. It keeps the letters that its font has,
/// the first ten of them. An empty one gives way to the name before it. One that is only shown gets
/// smaller letters where it would leave its room.
class TextEntryField : public engine::Behaviour {
public:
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
    /// While it is off no press begins the typing. What has been typed by then is entered.
    void SetEditable(bool editable);
    /// Typing begins, and ends.
    void Activate();
    void ClearSelection();
    std::function<void()> onFocus;
    /// `clicked`: the player has pressed the left button elsewhere.
    std::function<void(bool clicked)> onBlur;

    void OnPointerEnter(UiHandle::Callback callback);
    void OnPointerExit(UiHandle::Callback callback);

    bool Focused() const { return focused_; }
    /// They tell of this frame alone.
    bool focusGained = false;
    bool focusLost = false;

    bool HasCharacter(char32_t character) const;
    /// What the field would make of the text.
    std::string Filter(const std::string& text) const;
    /// Takes less room than ten Latin letters, or five others.
    static bool IsShortEnough(std::string_view text);

    static void Describe(engine::Type<TextEntryField>& type);

private:
    void Update();
    void ShowName();
    void ApplyFilteredText(const std::string& text);
    void Commit(const std::string& text);

    engine::Ref<engine::RichTextBase> text_;
    engine::Ref<engine::InputField> inputField_;
    std::string value_;
    /// Of a name that has room enough.
    float fontSize_ = 0.0f;
    bool focused_ = false;
};

}  // namespace game
