#pragma once

#include <string>
#include <vector>

#include "engine/object/ref.h"

namespace engine {
class Image;
struct Color;
}  // namespace engine

namespace game {

struct ActionRow;
struct ArmourRow;
struct CharacterRow;
struct EncounterRow;
struct HelpTopicRow;
struct ItemRow;
struct MapTargetRow;
struct ModeRow;
struct PassiveRow;
struct WeaponRow;

/// What several rooms ask of the tables beyond a row by its key. What isn't there is null, or an
/// empty list.
class DataQueries {
public:
    // Icons of weapons, armour and items.

    /// Shows it in the color of its grade, darker when it can't be had. Without a row the image
    /// shows nothing.
    template <class Row>
    static void ApplyIcon(const Row* row, const engine::Ref<engine::Image>& image,
                          bool isDimmed = false) {
        if (row) {
            ApplyIcon(row->iconKey, row->grade, image, isDimmed);
        } else {
            ApplyIcon("", 0, image, isDimmed);
        }
    }
    static const engine::Color& GetGradeColor(int grade);

    /// The sub-kind of hand items that each of the 14 signs beside armour stands for, from 0. Any
    /// other sign stands for 0.
    static int CodeForSlot(int sign);

    // What the party can have.

    static std::vector<int> GetAllWeaponIds();
    static std::vector<int> GetAllArmourIds();
    /// `withEmptyHand` puts 0 before them.
    static std::vector<int> GetHandItemIds(bool withEmptyHand);
    /// Of hand items that its wearer may hold; if wanted, only of those that leave the other hand
    /// free.
    static std::vector<int> GetAllowedSubKinds(const ArmourRow& armour, bool isOneHanded = false);

    // On to the next row that may be taken, or back, round the whole table. 0 stands before its
    // first row. Null when there is none, or when nothing has the id from which to go on.

    static const WeaponRow* StepWeapon(int id, bool backwards, const std::vector<int>& allowedIds);
    static const ArmourRow* StepArmour(int id, bool backwards, const std::vector<int>& allowedIds);
    static const ItemRow* StepHandItem(int id, bool backwards, const std::vector<int>& allowedIds,
                                       const std::vector<int>& subKinds);
    /// Of those whose cooldown nothing shortens; the empty action is one of them if that is wanted.
    static const ActionRow* StepAction(int id, bool backwards, bool withEmpty);
    static const std::string& GetActionNameEnglish(int actionId);

    // Who the members of a party are at first. Several rows may have one name.

    /// The first one is 0.
    static const CharacterRow* FindCharacterByName(const std::string& name, int number);
    /// Another name; empty when nobody has this one.
    static std::string StepCharacterName(const std::string& name, bool backwards);

    // Who waits in fights. Ids come in blocks: of encounters 10000, of targets 100. Steps lead to
    // the next id, or to the nearest one of another block; 0 when there is no such id.

    /// Who stands in it, by their ids.
    static std::vector<int> GetUnitIds(const EncounterRow& encounter);
    /// -1 when there is none.
    static int IndexOfEncounter(int id);
    static int IndexOfMapTarget(int id);
    static int StepEncounter(int id, bool backwards);
    static int StepEncounterBlock(int id, bool backwards);
    static int StepMapTarget(int id, bool backwards);
    static int StepMapTargetBlock(int id, bool backwards);

    // Help.

    /// Those that the player can look up, in their order.
    static std::vector<const HelpTopicRow*> GetHelpTopics();
    /// By what the tutorial calls it.
    static const HelpTopicRow* FindHelpTopic(int topic);
    /// The key of its picture, for the player's language.
    static const std::string& SelectForLanguage(const HelpTopicRow& topic);

    // Stages, and what their run maps hold.

    /// The stage with this number, from 0 to 3, in a play mode.
    static const ModeRow* FindModeByPair(int number, int playMode);
    /// Its number; -1 when there is no such stage.
    static int GetModeKind(int stageId);
    /// Items, or events: the list of this `MapListKind`.
    static std::vector<int> GetMapList(int stageId, int kind);
    static std::vector<const MapTargetRow*> GetMapTargets(int stageId);

    // Effects of actions, armour and upgrades.

    /// The state that an effect brings.
    static const PassiveRow* FindPassiveOfEffect(int effectId);
    /// Nobody wants it: an immune one keeps it off, and a cure ends it.
    static bool IsHarmful(const PassiveRow& passive);
    /// By stat channel; what the state leaves alone is 1.
    static float GetPassiveFactor(const PassiveRow& passive, int channel);
    /// The mean of its factors for both powers, as they stand in the table.
    static float GetPassiveFactorMean(const PassiveRow& passive);
    /// Of the battle item that these two levels of upgrades make; the second may be 0.
    static const ActionRow* FindBattleItemAction(int firstLevelId, int secondLevelId);

private:
    static void ApplyIcon(const std::string& key, int grade,
                          const engine::Ref<engine::Image>& image, bool isDimmed);
};

}  // namespace game
