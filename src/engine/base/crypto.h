#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Keys, messages and ciphers are bytes in a text, as `File` reads and writes them.
class Crypto {
public:
    static constexpr size_t keySize = 32;
    static constexpr size_t ivSize = 16;

    /// From the system's secure source.
    static std::string RandomBytes(size_t count);

    /// The 32 bytes that only who knows the key can tell of this message.
    static std::string HmacSha256(std::string_view key, std::string_view message);

    /// A key of `keySize` bytes, by PBKDF2 with HMAC-SHA-256.
    static std::string DeriveKey(std::string_view password, std::string_view salt, int iterations);

    /// AES-256-CBC, padded as PKCS#7. A key or start value of another size is an argument error.
    static std::string AesEncrypt(std::string_view plain, std::string_view key,
                                  std::string_view iv);

    /// Nothing when the padding shows that the key is another or the cipher was changed. It shows
    /// that mostly, not always: who has to be sure keeps an HMAC of the cipher beside it.
    static std::optional<std::string> AesDecrypt(std::string_view cipher, std::string_view key,
                                                 std::string_view iv);

    /// Takes as long for a near miss as for a wide one, so that nobody can guess byte by byte.
    static bool AreEqual(std::string_view a, std::string_view b);
};

/// The bytes of a whole number, lowest first.
template <std::integral Whole>
std::string ToLittleEndian(Whole value) {
    std::string bytes;
    for (size_t i = 0; i < sizeof(Whole); ++i) bytes += char(value >> (8 * i));
    return bytes;
}

/// The number that the first bytes hold; nothing when there are too few.
template <std::integral Whole>
std::optional<Whole> FromLittleEndian(std::string_view bytes) {
    if (bytes.size() < sizeof(Whole)) return std::nullopt;
    std::make_unsigned_t<Whole> value = 0;
    for (size_t i = sizeof(Whole); i-- > 0;) value = value << 8 | (unsigned char)(bytes[i]);
    return Whole(value);
}

}  // namespace engine
