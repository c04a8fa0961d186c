#pragma once

namespace game {

struct SaveSlot;

/// Sees what the player achieves, and has his platform keep it. What is in a save counts once it is
/// saved, and again with each later save: so nothing gets lost while a store can't be reached.
class AchievementFlagStore {
public:
    static void OnGameSaved(const SaveSlot& game);
    /// What one of the party dealt to an enemy.
    static void OnPlayerHit(int damage);
    /// By its `ScriptRow::levelKey`: the two endings count.
    static void OnStoryScriptLoaded(int levelKey, int playMode);
};

}  // namespace game
