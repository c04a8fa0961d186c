#include "data/data_queries.h"

#include <algorithm>
#include <array>

#include "assets/asset_registry.h"
#include "config/visual_config.h"
#include "core/core_utilities.h"
#include "data/data_tables.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "data/rows/run_map.h"
#include "data/rows/story.h"
#include "engine/canvas/image.h"

namespace game {

namespace {

template <class Row, class Predicate>
const Row* FindFirst(const std::vector<Row>& rows, Predicate isWanted) {
    auto found = std::find_if(rows.begin(), rows.end(), isWanted);
    return found == rows.end() ? nullptr : &*found;
}

template <class Row, class Predicate>
std::vector<const Row*> FindAll(const std::vector<Row>& rows, Predicate isWanted) {
    std::vector<const Row*> found;
    for (auto& row : rows) {
        if (isWanted(row)) found.push_back(&row);
    }
    return found;
}

}  // namespace

void DataQueries::ApplyIcon(const std::string& key, int grade,
                            const engine::Ref<engine::Image>& image, bool isDimmed) {
    if (!image) return;
    image->SetSprite(AssetRegistry::GetAsset(key));
    auto& color = GetGradeColor(grade);
    image->SetColor(isDimmed ? CoreUtilities::ScaleColor(color, 0.5f) : color);
}

const engine::Color& DataQueries::GetGradeColor(int grade) {
    auto& colors = VisualConfig::get_GradeColors();
    return colors.at(std::clamp(grade - 1, 0, static_cast<int>(colors.size()) - 1));
}

int DataQueries::CodeForSlot(int sign) {
    constexpr std::array<int, 14> subKinds{10, 10, 11, 11, 11, 20, 20, 21, 21, 21, 30, 31, 40, 41};
    const auto index = static_cast<size_t>(sign);
    return index < subKinds.size() ? subKinds[index] : 0;
}

std::vector<const HelpTopicRow*> DataQueries::GetHelpTopics() {
    auto topics = FindAll(DataTables::GetAllHelpTopics(),
                          [](auto& topic) { return topic.id && topic.isListed; });
    std::stable_sort(topics.begin(), topics.end(),
                     [](auto* a, auto* b) { return a->sortOrder < b->sortOrder; });
    return topics;
}

const HelpTopicRow* DataQueries::FindHelpTopic(int topic) {
    return FindFirst(DataTables::GetAllHelpTopics(),
                     [topic](auto& row) { return row.topic == topic; });
}

const std::string& DataQueries::SelectForLanguage(const HelpTopicRow& topic) {
    const auto column = static_cast<size_t>(Localization::Current()) - 1;
    const auto english = static_cast<size_t>(GameLanguage::English) - 1;
    return topic.pictureKeys[column < topic.pictureKeys.size() ? column : english];
}

const ModeRow* DataQueries::FindModeByPair(int number, int playMode) {
    return FindFirst(DataTables::GetAllModes(),
                     [&](auto& mode) { return mode.kind == number && mode.playMode == playMode; });
}

int DataQueries::GetModeKind(int modeId) {
    auto* mode = DataTables::FindMode(modeId);
    return mode ? mode->kind : -1;
}

std::vector<int> DataQueries::GetMapList(int modeId, int kind) {
    std::vector<int> ids;
    auto* list = FindFirst(DataTables::GetAllMapLists(),
                           [&](auto& row) { return row.modeId == modeId && row.kind == kind; });
    if (list) std::remove_copy(list->ids.begin(), list->ids.end(), std::back_inserter(ids), 0);
    return ids;
}

std::vector<const MapTargetRow*> DataQueries::GetMapTargets(int modeId) {
    return FindAll(DataTables::GetAllMapTargets(),
                   [modeId](auto& target) { return target.modeId == modeId; });
}

const PassiveRow* DataQueries::FindPassiveOfEffect(int effectId) {
    auto* effect = DataTables::FindEffect(effectId);
    return effect ? DataTables::FindPassive(effect->passiveId) : nullptr;
}

bool DataQueries::IsHarmful(const PassiveRow& passive) {
    return passive.category == 10 || passive.category == 40;
}

float DataQueries::GetPassiveFactor(const PassiveRow& passive, int channel) {
    const float factor = passive.factors.at(channel);
    return factor == 0.0f ? 1.0f : factor;
}

const ActionRow* DataQueries::FindBattleItemAction(int firstLevelId, int secondLevelId) {
    auto* item = FindFirst(DataTables::GetAllBattleItemActions(), [&](auto& row) {
        return row.firstLevelId == firstLevelId && row.secondLevelId == secondLevelId;
    });
    return item ? DataTables::FindAction(item->actionId) : nullptr;
}

}  // namespace game
