#include "ui/graphic_fader.h"

#include "engine/base/time.h"
#include "engine/content/read.h"

namespace game {

using engine::Color;

namespace {

Color WithAlpha(const Color& color, float alpha) { return {color.r, color.g, color.b, alpha}; }

}  // namespace

void GraphicFader::Describe(engine::Type<GraphicFader>& type) {
    type.Base<Behaviour>();
    type.Field("target", &GraphicFader::target);
    type.Field("fadeColor", &GraphicFader::fadeColor);
    type.Field("flashColor", &GraphicFader::flashColor);
    type.OnUpdate(&GraphicFader::Update);
}

void GraphicFader::Cover(const Color& color, float seconds) {
    const bool shows = gameObject()->activeSelf() && GetAlpha() > 0.0f;
    Start(shows ? target->color() : WithAlpha(color, 0.0f), WithAlpha(color, 1.0f), seconds);
}

void GraphicFader::Uncover(const Color& color, float seconds) {
    Start(WithAlpha(color, 1.0f), WithAlpha(color, 0.0f), seconds);
}

void GraphicFader::Start(const Color& from, const Color& to, float seconds) {
    from_ = from;
    to_ = to;
    timer_.Start(std::max(seconds, 0.0f));
    gameObject()->SetActive(true);
    Show();
}

void GraphicFader::Update() {
    if (paused || IsDone()) return;
    timer_.Tick(engine::Time::deltaTime());
    Show();
}

void GraphicFader::Show() {
    target->SetColor(Color::Lerp(from_, to_, timer_.Progress()));
    if (IsDone() && to_.a == 0.0f) Hide();
}

}  // namespace game
