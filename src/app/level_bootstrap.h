#pragma once

#include "core/countdown_timer.h"
#include "core/tweens.h"
#include "engine/object/behaviour.h"
#include "screens/menus/in_game_menu.h"
#include "stage/tutorial_topic_window.h"

namespace game {

/// Drives the hut, where the party gets ready between two journeys. Whoever comes there has his
/// game saved.
class LevelBootstrap : public engine::Behaviour {
public:
    /// With all windows.
    engine::Ref<engine::Transform> interface;
    engine::Ref<engine::Transform> camera;
    /// Where the camera stands while a large window is open.
    engine::Ref<engine::Transform> closerPlace;

    // Buttons of the scene may call these, too.

    /// What is set up already stays as it is.
    void SetupWithMusic();
    /// The player sets out for the last stage that was chosen, without waiting for the dark.
    void LeaveNow();

    static void Describe(engine::Type<LevelBootstrap>& type);

private:
    void Start();
    void Setup();
    void Update();
    void OnDestroy();

    /// The screen gets dark, and the scene follows.
    void FadeOutAndLoad(const char* scene);
    void MoveCamera();
    void UpdateTopics();

    bool isSetUp_ = false;
    InGameMenu menu_;
    TutorialTopicWindow topics_;
    /// Null while the player stays.
    const char* nextScene_ = nullptr;
    CountdownTimer leaveTimer_;

    engine::Vector3 farPosition_;
    Vector3Tween cameraWay_;
    bool isCloser_ = false;
};

}  // namespace game
