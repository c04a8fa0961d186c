#pragma once

#include <vector>

#include "data/localized_text.h"
#include "ui/menu_cursor.h"
#include "ui/window.h"

namespace engine {
class ScrollRect;
class Slider;
}  // namespace engine

namespace game {

class TextEntryField;
class TextLabel;

/// A window that the showcase's menu opens.
class SampleWindow {
public:
    SampleWindow(const engine::Ref<engine::Transform>& parent, std::string_view path, int titleId);
    virtual ~SampleWindow() = default;
    SampleWindow(const SampleWindow&) = delete;
    SampleWindow& operator=(const SampleWindow&) = delete;

    void Open() { window_.Open(); }
    void Close() { window_.Close(); }
    /// Once a frame; `hasInput` says whether what the player does is meant for this window.
    void Update(bool hasInput);
    bool IsVisible() const { return window_.IsVisible(); }

protected:
    /// True when it has used what the player did; then the cursor doesn't follow him.
    virtual bool FollowInput() { return false; }

    Window window_;
};

/// Texts to choose from, in rows or in a grid. What doesn't fit scrolls.
class ChoiceWindow : public SampleWindow {
public:
    ChoiceWindow(const engine::Ref<engine::Transform>& parent, std::string_view path, int titleId,
                 int columnCount, const std::vector<LocalizedText>& texts,
                 std::function<void(int index)> onChoice);

private:
    void Reveal();

    GridCursor cursor_;
    engine::Ref<engine::ScrollRect> list_;
};

/// The names of the party, which can be typed.
class NamesWindow : public SampleWindow {
public:
    NamesWindow(const engine::Ref<engine::Transform>& parent, std::string_view path);

private:
    bool FollowInput() override;

    MenuCursor cursor_;
    std::vector<engine::Ref<TextEntryField>> fields_;
};

/// The language and the volumes.
class SettingsWindow : public SampleWindow {
public:
    SettingsWindow(const engine::Ref<engine::Transform>& parent, std::string_view path);

private:
    bool FollowInput() override;
    void StepLanguage(int way);
    void SetVolumes();

    MenuCursor cursor_;
    /// Below the row of the language.
    std::vector<engine::Ref<engine::Slider>> sliders_;
};

}  // namespace game
