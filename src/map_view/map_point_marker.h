#pragma once

#include "core/countdown_timer.h"
#include "engine/math/vector.h"
#include "engine/object/behaviour.h"

namespace engine {
class Sprite;
class TextMesh;
}  // namespace engine

namespace game {

class MapCell;

/// Has an object grow out of a thin line, and vanish into one.
class PopAnimation {
public:
    /// An object of its own size. It shows or hides it at once.
    void Bind(const engine::Ref<engine::GameObject>& object, bool isShown);
    void SetShown(bool isShown);
    void Update(float seconds);

private:
    engine::Ref<engine::GameObject> object_;
    engine::Vector3 size_;
    bool isShown_ = false;
    CountdownTimer timer_;
};

/// Stands for a cell on the run map: a sign on a disc, or the darkness that lies on it.
class MapPointMarker : public engine::Behaviour {
public:
    // What content puts there.

    /// Tells what waits there.
    engine::Ref<engine::GameObject> sign;
    engine::Ref<engine::GameObject> darkness;
    /// The sign as a picture.
    engine::Ref<engine::Sprite> picture;
    /// Both for whoever waits at the end in place of another (`RunMap::BossPhase`), where somebody
    /// may.
    engine::Ref<engine::GameObject> secondSign;
    engine::Ref<engine::Sprite> secondPicture;
    /// Where the cursor's flame hangs above it.
    float cursorHeight = 2.1f;

    // Parts of the sign; a place may do without.

    /// Shown while it can be told how well the light lasts there.
    engine::Ref<engine::GameObject> level;
    engine::Ref<engine::TextMesh> levelText;
    /// Shown where there is more to get than elsewhere.
    engine::Ref<engine::GameObject> bonus;

    void Show(MapCell& cell);
    /// Null before `Show`.
    MapCell* Cell() const { return cell_; }
    /// Whether the card of the place tells how well the light lasts.
    bool TellsLevel() const;
    bool HasFlask() const;

    /// Once a frame. Where the party stands, the marker makes room.
    void Update(float seconds);

    static void Describe(engine::Type<MapPointMarker>& type);

private:
    bool IsTaken() const;
    void ChangeSign();
    void ShowHaste(int flames) const;

    MapCell* cell_ = nullptr;
    PopAnimation whole_;
    PopAnimation signPop_;
    PopAnimation darknessPop_;
};

}  // namespace game
