#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "services/saves/save_file_store.h"

namespace game {

/// Keeps the document of one player in a file of the game's data folder, encrypted, and sealed so
/// that any change shows. The file holds, one after the other:
///
///     4 bytes   the format, a whole number, lowest byte first: 2
///     32        salt
///     16        start value of the cipher
///     ...       the document, by AES-256-CBC
///     32        HMAC-SHA-256 of all before it
///
/// Files of format 1 have no seal, and are read as well.
class SaveCipher : public IStorage {
public:
    /// `correctId` is told who the player is by his games, and may refuse. Without it he is sure to
    /// be this one.
    SaveCipher(uint32_t application, uint64_t userId,
               std::function<bool(uint64_t)> correctId = nullptr);

    bool Exists() override { return file_.Exists(); }
    bool TakeOther(const std::function<bool(const std::string&)>& isWanted) override;
    bool HasLostOnes() override;
    std::string Load() override;
    bool Save(std::string_view document, bool keepsOld) override;
    bool CanSave() override { return !FindSecrets().empty() && file_.CanSave(); }
    bool Delete() override { return file_.Delete(); }
    std::unique_ptr<engine::FolderLock> Lock() override { return file_.Lock(); }

private:
    /// From a secret and a salt.
    std::string DeriveKey(const std::string& secret, std::string_view salt) const;
    std::optional<std::string> Decrypt(std::string_view file, const std::string& secret) const;
    /// As they lie on the disk now.
    std::vector<std::string> FindSecrets();

    uint32_t application_;
    /// Whose document it is, and of which game.
    std::string owner_;
    SaveFileStore file_;
    std::function<bool(uint64_t)> correctId_;
    std::vector<std::string> secrets_;
};

}  // namespace game
