#pragma once

#include <vector>

#include "progression/items/inventory.h"
#include "progression/items/inventory_storage.h"
#include "progression/items/wallet.h"
#include "progression/state/party.h"
#include "progression/state/unlock_flags.h"
#include "progression/state/upgrades.h"

namespace game {

struct AppearanceRow;
struct SaveSlot;
struct ViewSettings;

/// How far the player has come: who is in the party, what it owns, what was won. A save slot or a
/// new game fills it, and each save writes it back.
class GameState {
public:
    static Party& get_Party();
    static Inventory& get_Inventory();
    static Wallet& get_Wallet();
    static UpgradeCollection& get_Collection();
    static UnlockFlags& get_UnlockStore();
    static ViewSettings& get_ViewSettings();

    /// 0 by lantern, 1 by low light, 2 under no moon. A new game takes the one that is set.
    static int get_PlayMode();
    static void set_PlayMode(int mode);

    static bool get_IsLoaded();

    /// A slot below 0 is the one to continue. Does nothing when a game is there already, unless
    /// forced.
    static bool LoadSlot(bool force, int slot);
    static void NewGame(int slot);
    /// For a save.
    static SaveSlot Capture();

    /// What members of the party can look like, in the order of the table.
    static std::vector<const AppearanceRow*> GetAppearanceList();
    /// Their ids.
    static std::vector<int> GetAppearanceIds();
    static std::vector<int> get_AppearanceIds() { return GetAppearanceIds(); }

    /// For the party's bag.
    static InventoryStorage::Terms GetBagTerms();
};

}  // namespace game
