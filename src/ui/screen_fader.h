#pragma once

#include <array>

#include "core/singleton.h"
#include "data/localized_text.h"

namespace game {

class ClipPanel;
class GraphicFader;
class MessagePopup;

/// What lies over all screens for as long as the game runs: the darkness between two of them, short
/// messages, and signs that something is going on. While there is none, nothing happens.
class ScreenFader : public PersistentSingleton<ScreenFader> {
public:
    engine::Ref<GraphicFader> fader;
    /// Shows the first message, and its copies others at the same time.
    engine::Ref<MessagePopup> popupTemplate;
    std::array<engine::Ref<MessagePopup>, 3> popupCopies;
    engine::Ref<engine::GameObject> indicator;
    /// Over everything else here.
    engine::Ref<engine::GameObject> topIndicator;
    /// Comes and goes when the player asks for it by `ToggleUi`. There may be none.
    engine::Ref<engine::GameObject> togglePanel;
    engine::Ref<ClipPanel> loadingPanel;

    /// The screen becomes dark, or shows again, in so many seconds. It stays dark until there is
    /// all to see, and has the loading panel tell so if that takes long.
    static void FadeOut(float seconds);
    static void FadeIn(float seconds);
    /// False while there is no fader.
    static bool IsFadeDone();
    static float FadeDuration();

    /// Until the screen shows again, and there is all to see.
    static void ShowLoadingPanel();

    /// For so many seconds.
    static void ShowMessage(const LocalizedText& text, float hold);
    static void ShowMessage(int textId, float hold) { ShowMessage(LocalizedText(textId), hold); }
    /// Beside the other one.
    static void ShowSecondMessage(const LocalizedText& text, float hold);

    static void ShowIndicator();
    static void HideIndicator();
    static void ShowTopIndicator();
    static void HideTopIndicator();

    static void Describe(engine::Type<ScreenFader>& type);

private:
    void Initialize() override;
    void Update();
    void FollowPicture();

    float darkTime_ = 0.0f;
};

}  // namespace game
