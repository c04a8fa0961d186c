#include "services/saves/save_file_store.h"

#include "engine/base/error.h"
#include "engine/base/file.h"
#include "engine/base/log.h"

namespace game {

using engine::File;

bool SaveFileStore::Exists() { return File::Exists(path_); }

std::string SaveFileStore::Load() {
    try {
        constexpr size_t longest = 16 << 20;
        return File::Read(path_, longest).value_or("");
    } catch (const engine::Error& error) {
        engine::Log::Warning("{0}", error.what());
        return "";
    }
}

bool SaveFileStore::Save(std::string_view document, bool keepsOld) {
    return keepsOld ? File::WriteBesideOld(path_, document) : File::Write(path_, document);
}

bool SaveFileStore::CanSave() { return File::CanWrite(path_); }

bool SaveFileStore::Delete() { return File::Delete(path_); }

std::unique_ptr<engine::FolderLock> SaveFileStore::Lock() {
    const std::string folder = path_.substr(0, path_.rfind('/'));
    auto lock = std::make_unique<engine::FolderLock>(folder);
    if (lock->isHeld()) File::DeleteUnfinished(path_);
    return lock;
}

}  // namespace game
