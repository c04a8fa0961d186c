#pragma once

#include <vector>

#include "data/localized_text.h"

namespace game {

class MapStage;
class RunMap;
class Traveller;
struct MapEventEffectRow;
struct RowText;

/// Something that happens to the party at a place of the run map, and lets it choose.
class MapEvent {
public:
    MapEvent(RunMap& map, const RowText& definition) : Definition(definition), map_(map) {}

    const RowText& Definition;

    /// Some of it is marked as harm.
    bool HasMarkedOption() const;

    // Options count from 0, as in the definition.

    /// What it is, what it costs and what it brings, in numbers as far as they are known.
    LocalizedText GetOptionText(int option) const;
    /// Somebody of the party must do it.
    bool OptionNeedsTarget(int option) const;
    /// Does it. `member` is the index of who was chosen, if anybody had to be. Gives the items that
    /// the party got.
    std::vector<int> ApplyOption(int option, int member, MapStage& stage) const;

    // Items at random, as many as the row says: out of the map's gifts, or out of what its chests
    // hold. They give those that the party got.

    std::vector<int> GiveRandomGifts(const MapEventEffectRow& effect, MapStage& stage) const;
    std::vector<int> GiveRandomTreasureItems(const MapEventEffectRow& effect,
                                             MapStage& stage) const;

private:
    static std::vector<Traveller*> GetTargets(const MapEventEffectRow& effect, int member,
                                              MapStage& stage);

    RunMap& map_;
};

}  // namespace game
