#include "services/saves/save_cipher.h"

#include "engine/app/application.h"
#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "services/saves/save_secret.h"

namespace game {

using engine::Crypto;

namespace {

constexpr int32_t sealedFormat = 2;
constexpr size_t saltStart = 4;
constexpr size_t saltSize = 32;
constexpr size_t ivStart = saltStart + saltSize;
constexpr size_t cipherStart = ivStart + Crypto::ivSize;
constexpr size_t sealSize = 32;

std::string Seal(std::string_view text, const std::string& key) {
    // The cipher's own key is for the cipher alone.
    return Crypto::HmacSha256(Crypto::HmacSha256(key, "seal"), text);
}

}  // namespace

SaveCipher::SaveCipher(uint32_t application, uint64_t userId)
    : owner_(engine::ToLittleEndian(userId) + engine::ToText(application)),
      file_(engine::Format("{0}/save_{1}", engine::Application::persistentDataPath(), userId)) {}

std::string SaveCipher::Load() {
    const std::string file = file_.Load();
    for (const std::string& secret : GetSecrets()) {
        if (auto document = Decrypt(file, secret)) return std::move(*document);
    }
    return "";
}

bool SaveCipher::Save(std::string_view document, bool keepsOld) {
    if (GetSecrets().empty()) return false;
    const std::string salt = Crypto::RandomBytes(saltSize);
    const std::string key = DeriveKey(GetSecrets().front(), salt);
    const std::string iv = Crypto::RandomBytes(Crypto::ivSize);
    std::string file = engine::ToLittleEndian(sealedFormat) + salt + iv;
    file += Crypto::AesEncrypt(document, key, iv);
    file += Seal(file, key);
    return file_.Save(file, keepsOld);
}

std::string SaveCipher::DeriveKey(const std::string& secret, std::string_view salt) const {
    // The secret can't be guessed, so there is no need to make each try slow.
    constexpr int iterations = 100;
    return Crypto::DeriveKey(secret + owner_, salt, iterations);
}

std::optional<std::string> SaveCipher::Decrypt(std::string_view file,
                                               const std::string& secret) const {
    if (file.size() < cipherStart) return std::nullopt;
    const std::string key = DeriveKey(secret, file.substr(saltStart, saltSize));
    if (engine::FromLittleEndian<int32_t>(file) == sealedFormat) {
        if (file.size() < cipherStart + sealSize) return std::nullopt;
        const auto seal = file.substr(file.size() - sealSize);
        file.remove_suffix(sealSize);
        if (!Crypto::AreEqual(seal, Seal(file, key))) return std::nullopt;
    }
    return Crypto::AesDecrypt(file.substr(cipherStart), key, file.substr(ivStart, Crypto::ivSize));
}

const std::vector<std::string>& SaveCipher::GetSecrets() {
    // A disk that was full may have room by now.
    if (secrets_.empty()) secrets_ = FindSaveSecrets();
    return secrets_;
}

}  // namespace game
