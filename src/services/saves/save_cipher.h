#pragma once

#include <cstdint>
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
    SaveCipher(uint32_t application, uint64_t userId);

    /// Whose saves lie in the data folder and can be opened: of several players, the one who saved
    /// last. 0 when there is none.
    static uint64_t FindPlayer(uint32_t application);

    bool Exists() override { return file_.Exists(); }
    bool HasLostOnes() override;
    std::string Load() override;
    bool Save(std::string_view document, bool keepsOld) override;
    bool Delete() override { return file_.Delete(); }
    std::unique_ptr<engine::FolderLock> Lock() override { return file_.Lock(); }

private:
    /// From a secret and a salt.
    std::string DeriveKey(const std::string& secret, std::string_view salt) const;
    std::optional<std::string> Decrypt(std::string_view file, const std::string& secret) const;
    const std::vector<std::string>& GetSecrets();

    uint32_t application_;
    /// Whose document it is, and of which game.
    std::string owner_;
    SaveFileStore file_;
    std::vector<std::string> secrets_;
};

}  // namespace game
