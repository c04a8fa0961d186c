#pragma once

#include "screens/party_shop/shared/candidate_grid.h"
#include "ui/window.h"

namespace game {

class Loadout;
class TextEntryField;

/// Lets the player choose another appearance for a character from a list, or type another name in
/// the field below the list.
class AppearanceSubPanel {
public:
    explicit AppearanceSubPanel(Loadout& loadout) : loadout_(loadout) {}

    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    void Close();
    /// Call once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible(); }

    /// Returns true while the player types a name, and for two frames afterwards, because the press
    /// that ended the typing isn't meant for the hut's windows. During this time, they only react
    /// to clicks on the characters in `PartyWindow`.
    bool IsNameEntryBusy() const { return busyFrames_ > 0; }

private:
    void Confirm();
    void BeginNameEntry();
    void FollowNameEntry();

    Loadout& loadout_;
    Window window_;
    CandidateGrid grid_;
    engine::Ref<TextEntryField> name_;
    /// Frames until `IsNameEntryBusy` returns false. Doesn't decrease while the player is typing.
    int busyFrames_ = 0;
};

}  // namespace game
