#pragma once

#include "engine/canvas/graphic.h"
#include "ui/countdown_timer.h"

namespace game {

/// Covers what lies behind it with a color, and shows it again. Its object is active for as long as
/// there is something to see of it.
class GraphicFader : public engine::Behaviour {
public:
    engine::Ref<engine::Graphic> target;
    engine::Color fadeColor = engine::Color::black;
    engine::Color flashColor = engine::Color::white;
    /// It stays as it is meanwhile.
    bool paused = false;

    // In so many seconds; at once when there are none.

    /// From what shows now, which may be the other color.
    void FadeOut(float seconds) { Cover(fadeColor, seconds); }
    void FadeOutFlash(float seconds) { Cover(flashColor, seconds); }
    /// From the color, whatever shows now.
    void FadeIn(float seconds) { Uncover(fadeColor, seconds); }
    void FadeInFlash(float seconds) { Uncover(flashColor, seconds); }
    void Hide() { gameObject()->SetActive(false); }

    bool IsDone() const { return timer_.IsDone(); }
    float Duration() const { return timer_.Duration(); }
    float GetAlpha() const { return target->color().a; }

    static void Describe(engine::Type<GraphicFader>& type);

private:
    void Cover(const engine::Color& color, float seconds);
    void Uncover(const engine::Color& color, float seconds);
    void Start(const engine::Color& from, const engine::Color& to, float seconds);
    void Update();
    void Show();

    engine::Color from_;
    engine::Color to_;
    CountdownTimer timer_;
};

}  // namespace game
