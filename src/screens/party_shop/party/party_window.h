#pragma once

#include "screens/party_shop/party/loadout_hub.h"

namespace game {

/// The party: at the left its four members, beside them what the chosen one is and has. The player
/// chooses first whom, then what to change.
class PartyWindow {
public:
    /// The object `Party`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    /// With the member that was chosen last.
    void Open();
    void Close();
    /// Once a frame.
    void Update();
    bool IsOpen() const { return window_.IsOpen(); }
    bool IsVisible() const { return window_.IsVisible(); }
    /// Cancelling ends something here.
    bool CanGoBack() const { return hub_.IsFocused(); }
    /// For the gate of input: a name is typed.
    bool IsNameEntryBusy() const { return hub_.IsNameEntryBusy(); }

private:
    void FindMembers();
    void RefreshPortraits();
    void SelectMember();
    void FocusHub(bool focused);

    Window window_;
    bool isReady_ = false;
    MenuCursor members_;
    std::array<engine::Ref<engine::Image>, 4> portraits_;
    LoadoutHub hub_;
};

}  // namespace game
