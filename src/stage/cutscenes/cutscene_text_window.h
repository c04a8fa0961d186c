#pragma once

#include "core/tweens.h"
#include "ui/window.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class GraphicFader;
class LocalizedText;
struct ScriptStepRow;

/// What one sees while a script is played: a picture on the whole screen, a card in front of it
/// with what is said, and words on black. The prefab `story/player` has its parts.
class CutsceneTextWindow {
public:
    void Init(const engine::Ref<engine::Transform>& root);
    /// Nothing is there any more, at once.
    void Reset();
    /// The picture and the card go.
    void Close();
    /// Once a frame.
    void Update();

    /// Over the picture and the card, but below the words on black.
    engine::Ref<GraphicFader> fader;

    // The picture.

    /// One that is there already stays as it is.
    void SetPortrait(const engine::Ref<engine::Sprite>& sprite);
    /// It appears as this clip of its panel shows, or as the clip ends.
    void ShowPortrait(const engine::Ref<engine::Sprite>& sprite, const std::string& clip,
                      bool toEnd);
    /// From the one that is there.
    void CrossfadePortrait(const engine::Ref<engine::Sprite>& sprite, float seconds);
    void ClosePortraitPanel() { Hide(picturePanel_); }
    bool IsPortraitPanelOpen() const { return picturePanel_.IsOpen(); }
    /// It shakes until `EndPortraitShake`, and the card goes meanwhile.
    void BeginPortraitShake();
    void EndPortraitShake();

    // The card.

    /// Another speaker brings a new one.
    void ShowSpeech(const ScriptStepRow& step);
    void OpenSubPanel() { speechPanel_.OpenAnew(); }
    void CloseSubPanel() { Hide(speechPanel_); }
    bool IsSubPanelOpen() const { return speechPanel_.IsOpen(); }

    // The words on black.

    void SetNarrationText(const LocalizedText& text);
    void SetNarrationAlpha(float alpha);

private:
    /// The story goes on, and no press is taken from who reads it.
    static void Hide(Window& window);
    /// By this clip, also when there is one already.
    void OpenPicture(const std::string& clip);
    void UpdatePortraitFade();
    /// The picture that still comes is there at once.
    void EndPortraitFade();

    Window picturePanel_;
    engine::Ref<engine::Image> picture_;
    LocalPositionTween shake_;
    /// Covers the picture while it comes.
    engine::Ref<engine::Image> nextPicture_;
    CountdownTimer crossfade_;

    Window speechPanel_;
    engine::Ref<TextLabel> words_;
    engine::Ref<TextLabel> speaker_;
    engine::Ref<engine::Image> icon_;
    engine::Ref<engine::GameObject> marker_;

    engine::Ref<TextLabel> narration_;
};

}  // namespace game
