#include "app/title_picture.h"

#include "audio/audio_manager.h"
#include "core/core_utilities.h"
#include "engine/object/describe.h"
#include "ui/screen_fader.h"
#include "ui/text_label.h"

namespace game {

void TitlePicture::Describe(engine::Type<TitlePicture>& type) {
    type.Base<Singleton<TitlePicture>>();
    type.Field("gameName", &TitlePicture::gameName);
    type.OnStart(&TitlePicture::Start);
}

void TitlePicture::EnsureLoaded() {
    CoreUtilities::LoadSceneIfAbsent("title_picture", engine::LoadSceneMode::Additive);
}

void TitlePicture::Initialize() {
    constexpr int nameOfTheGame = 2101;
    TextLabel::Find(transform(), "Name", TextLabel::titleFont)->SetTextId(nameOfTheGame);
    pressStart.Init(transform()->Find("PressStart"));
}

void TitlePicture::Start() {
    AudioManager::PlayMusicByKeyTracked("title", 0.5f, true);
    ScreenFader::FadeIn(0.5f);
}

}  // namespace game
