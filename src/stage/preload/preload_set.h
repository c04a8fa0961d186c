#pragma once

#include <set>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

namespace game {

struct EnemyRow;

/// The assets that something will show and play, so that they can be loaded before it begins:
///
///     PreloadSet::ForStage(910100).StartLoads();
///     // in each frame: go on when AssetRegistry::IsLoadComplete()
///
/// It begins with a few rows of the tables, and follows whatever these name. Each key comes once.
class PreloadSet {
public:
    /// The party at home, with all that it owns, and the pages of help.
    static PreloadSet ForGameState();
    /// The way through a stage, with its fights.
    static PreloadSet ForStage(int stageId);
    /// A scene of the story.
    static PreloadSet ForScript(int scriptId);

    /// They go on while other things are done.
    void StartLoads() const;

    std::vector<std::string> sprites;
    std::vector<std::string> audioClips;
    std::vector<std::string> prefabs;

private:
    /// Adds what the row needs, and all rows that it leads to.
    template <class Row>
    void Follow(const Row* row);
    void FollowKey(std::type_index kind, int key);
    void AddAsset(std::string_view type, const std::string& key);

    void AddParty();
    /// At home all pages can be looked up; on the way only those matter that may still come.
    void AddHelp(bool isAtHome);
    /// What it looks and sounds like, beside what it does.
    void AddEnemy(const EnemyRow& row);

    std::set<std::pair<std::type_index, int>> seen_;
};

}  // namespace game
