#pragma once

#include "screens/party_shop/shared/candidate_grid.h"
#include "ui/window.h"

namespace game {

class Loadout;
class TextEntryField;

/// Gives a member of the party another look, and another name: that is typed below the looks.
class AppearanceSubPanel {
public:
    explicit AppearanceSubPanel(Loadout& loadout) : loadout_(loadout) {}

    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    void Close();
    /// Once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible(); }

    /// While a name is typed, and until the press that ended it is over, nobody else has the
    /// player's input.
    bool IsNameEntryBusy() const { return busyFrames_ > 0; }

private:
    void Confirm();
    void BeginNameEntry();
    void FollowNameEntry();

    Loadout& loadout_;
    Window window_;
    CandidateGrid grid_;
    engine::Ref<TextEntryField> name_;
    int busyFrames_ = 0;
};

}  // namespace game
