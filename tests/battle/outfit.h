#pragma once

#include <string>
#include <vector>

namespace game {

/// Has the party of a new game try something, to see what it changes: all four take a weapon, all
/// but the Seer wear armour, one of them holds a hand item. An upgrade is theirs up to this level.
/// Whoever takes what is made for magic holds magical things.
void TryOn(int id, int level);

/// The same party without it, in whose place nothing helps in a fight: the first weapons, the
/// traveller's cloak, an empty hand.
void TryWithout(int id);

/// In English.
const std::string& GetThingsName(int id);

/// The ids of all that it wears and holds, and of its upgrades.
std::vector<int> ListOutfit();

}  // namespace game
