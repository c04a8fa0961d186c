#pragma once

#include "app/press_start_panel.h"
#include "core/singleton.h"

namespace game {

/// What the title and its menu share, and what stays when one follows the other: the lantern and
/// those who will carry it, the music, and the words over them. It is a scene of its own.
class TitlePicture : public Singleton<TitlePicture> {
public:
    /// Whoever drives a scene with this picture asks for it when he wakes: it is there before he
    /// starts.
    static void EnsureLoaded();

    /// Its object is off.
    engine::Ref<engine::Animation> gameName;
    /// Hidden at first.
    PressStartPanel pressStart;

    static void Describe(engine::Type<TitlePicture>& type);

private:
    void Initialize() override;
    void Start();
};

}  // namespace game
