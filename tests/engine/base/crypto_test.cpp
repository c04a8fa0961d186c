#include "engine/base/crypto.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"

namespace engine {
namespace {

std::string Hex(std::string_view bytes) {
    std::string text;
    for (unsigned char byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

std::string FromHex(std::string_view text) {
    std::string bytes;
    for (; !text.empty(); text.remove_prefix(2)) {
        bytes += char(std::stoi(std::string(text.substr(0, 2)), nullptr, 16));
    }
    return bytes;
}

TEST(Crypto, MatchesPublishedTestVectors) {
    EXPECT_EQ(Hex(Crypto::HmacSha256("Jefe", "what do ya want for nothing?")),
              "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
    EXPECT_EQ(Hex(Crypto::DeriveKey("passwd", "salt", 1)),
              "55ac046e56e3089fec1691c22544b605f94185216dde0465e68b9d57c20dacbc");

    auto cipher = Crypto::AesEncrypt(
        FromHex("6bc1bee22e409f96e93d7e117393172a"),
        FromHex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4"),
        FromHex("000102030405060708090a0b0c0d0e0f"));
    EXPECT_EQ(Hex(cipher.substr(0, 16)), "f58c4c04d6e5f1ba779eabfb5f7bfbd6");
    EXPECT_EQ(cipher.size(), 32u);
}

TEST(Crypto, DecryptsEncryptedTextsAndRejectsInvalidSizesOrPadding) {
    auto key = Crypto::DeriveKey("password", "salt", 100);
    std::string iv(Crypto::ivSize, 'i');
    for (std::string plain :
         {"", "fifteen letters", "sixteen letters!", "many more than sixteen"}) {
        auto cipher = Crypto::AesEncrypt(plain, key, iv);
        EXPECT_EQ(Crypto::AesDecrypt(cipher, key, iv), plain);

        EXPECT_EQ(Crypto::AesDecrypt(cipher, Crypto::DeriveKey("Password", "salt", 100), iv),
                  std::nullopt);
        EXPECT_EQ(Crypto::AesDecrypt(cipher.substr(1), key, iv), std::nullopt);
        cipher.back() ^= 1;
        EXPECT_EQ(Crypto::AesDecrypt(cipher, key, iv), std::nullopt);
    }
    EXPECT_EQ(Crypto::AesDecrypt("", key, iv), std::nullopt);
    EXPECT_THROW(Crypto::AesDecrypt("", "short", iv), ArgumentError);
    EXPECT_THROW(Crypto::AesEncrypt("", key, "short"), ArgumentError);
}

TEST(Crypto, RandomBytesDiffer) {
    EXPECT_EQ(Crypto::RandomBytes(32).size(), 32u);
    EXPECT_FALSE(Crypto::AreEqual(Crypto::RandomBytes(32), Crypto::RandomBytes(32)));
}

TEST(LittleEndian, PutsTheLowestByteFirst) {
    EXPECT_EQ(Hex(ToLittleEndian(int32_t(0x01020384))), "84030201");
    EXPECT_EQ(Hex(ToLittleEndian(int16_t(-2))), "feff");
    EXPECT_EQ(FromLittleEndian<int16_t>("\xFE\xFF and more"), -2);
    EXPECT_EQ(FromLittleEndian<uint64_t>(ToLittleEndian(~uint64_t(5))), ~uint64_t(5));
    EXPECT_EQ(FromLittleEndian<int32_t>("abc"), std::nullopt);
}

}  // namespace
}  // namespace engine
