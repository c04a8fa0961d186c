#include "engine/store/offline_store_service.h"

#include <algorithm>

#include "engine/base/crypto.h"
#include "engine/base/file.h"
#include "engine/base/json.h"
#include "engine/base/utf8.h"

namespace engine {

namespace {

/// Empty when the host has no folder.
std::string PlayerFile() {
    auto& folder = Application::host().dataPath;
    return folder.empty() ? "" : folder + "/player.json";
}

}  // namespace

bool OfflineStoreService::Initialize() {
    if (refuses) return false;
    if (player_.userId == 0) Load();
    initialized_ = true;
    return true;
}

void OfflineStoreService::Load() {
    auto path = PlayerFile();
    try {
        auto text = File::Read(path);
        player_ = Json::FromText<Player>(text.value_or("")).value_or(Player());
    } catch (const Error& error) {
        warning.Invoke(Format("{0} can't be read: {1}", path, error.what()));
        File::MoveAside(path);
    }
    if (player_.userId != 0) return;
    player_.userId = *FromLittleEndian<uint64_t>(Crypto::RandomBytes(8));
    Save();
}

void OfflineStoreService::RunCallbacks() {
    if (initialized_ && delay > 0) --delay;
    if (std::exchange(isTyping_, false)) textInputClosed.Invoke();
}

bool OfflineStoreService::OpenTextInput(std::string_view, int maxLength) {
    if (!isReady() || !typedText) return false;
    enteredText_ = typedText->substr(0, ByteAfterUtf16(*typedText, maxLength));
    isTyping_ = true;
    return true;
}

std::optional<bool> OfflineStoreService::GetAchievement(const std::string& name) {
    if (!isReady()) return std::nullopt;
    return std::ranges::count(player_.achievements, name) > 0;
}

bool OfflineStoreService::SetAchievement(const std::string& name) {
    if (!ClearAchievement(name)) return false;
    player_.achievements.push_back(name);
    return true;
}

bool OfflineStoreService::ClearAchievement(const std::string& name) {
    if (!isReady()) return false;
    std::erase(player_.achievements, name);
    return true;
}

bool OfflineStoreService::Save() const {
    auto path = PlayerFile();
    return path.empty() || File::Write(path, Json::ToText(player_, true));
}

}  // namespace engine
