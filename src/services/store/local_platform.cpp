#include "services/store/local_platform.h"

#include <algorithm>

#include "core/localization.h"
#include "engine/app/application.h"
#include "engine/base/error.h"
#include "engine/base/file.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "services/saves/save_file_store.h"

namespace game {

using engine::File;

namespace {

std::string PathOf(const char* file) {
    return engine::Application::persistentDataPath() + "/" + file;
}

std::string AchievementFile() { return PathOf("achievements.json"); }

}  // namespace

LocalPlatform::LocalPlatform() {
    try {
        const std::string text = File::Read(AchievementFile()).value_or("");
        flags_ = engine::Json::FromText<Flags>(text).value_or(Flags());
    } catch (const engine::Error& error) {
        engine::Log::Warning("The achievements can't be read: {0}", error.what());
        File::MoveAside(AchievementFile());
    }
}

std::unique_ptr<IStorage> LocalPlatform::MakeStorage() const {
    return std::make_unique<SaveFileStore>(PathOf("saves.json"));
}

GameLanguage LocalPlatform::GetLanguage() const { return Localization::MapSystemLanguage(); }

bool LocalPlatform::IsUnlocked(AchievementId id) {
    const Flag* flag = Find(id);
    return flag && flag->value != 0;
}

void LocalPlatform::Unlock(AchievementId id) {
    if (IsUnlocked(id)) return;
    Set(id, 1);
    Save();
}

void LocalPlatform::ClearAll() {
    for (Flag& flag : flags_.entries) flag.value = 0;
    Save();
}

LocalPlatform::Flag* LocalPlatform::Find(AchievementId id) {
    auto flag = std::ranges::find(flags_.entries, static_cast<int>(id), &Flag::key);
    return flag == flags_.entries.end() ? nullptr : &*flag;
}

void LocalPlatform::Set(AchievementId id, int value) {
    if (Flag* flag = Find(id)) {
        flag->value = value;
    } else {
        flags_.entries.push_back({static_cast<int>(id), value});
    }
}

void LocalPlatform::Save() const { File::Write(AchievementFile(), engine::Json::ToText(flags_)); }

}  // namespace game
