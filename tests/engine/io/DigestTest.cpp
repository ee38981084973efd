#include <doctest/doctest.h>

#include "tests/Game.h"

#include "engine/io/Digest.h"

using namespace engine;

TEST_CASE("digests and Base64 give the published values")
{
    Game game;
    const std::array<u8, 16> digest = Md5("message digest");
    CHECK(Hex(digest.data(), digest.size()) == "f96b697d7cb7938d525a2f31aaf161d0");
    CHECK(Sha256Hex("abc") == "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    const std::pair<const char*, const char*> pairs[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}};
    for (const auto& [plain, encoded] : pairs) {
        CHECK(Base64(plain) == encoded);
        CHECK(FromBase64(encoded) == plain);
    }
    for (const char* broken : {"Zg", "Zg=", "Z===", "=Zg=", " Zm9v", "Zm9v\n", "Zm 9"}) {
        CAPTURE(broken);
        CHECK_FALSE(FromBase64(broken));
    }
}

TEST_CASE("AES in ECB mode agrees with other programs and refuses what it cannot read")
{
    Game game;
    // The first block is the standard's example, the second the padding of a full block.
    const std::string key("\x00\x01\x02\x03\x04\x05\x06\x07\x08\x09\x0a\x0b\x0c\x0d\x0e\x0f", 16);
    const std::string plain("\x00\x11\x22\x33\x44\x55\x66\x77\x88\x99\xaa\xbb\xcc\xdd\xee\xff", 16);
    const std::string cipher = AesEcbEncrypt(plain, key);
    CHECK(Hex(reinterpret_cast<const u8*>(cipher.data()), 16) == "69c4e0d86a7b0430d8cdb78070b4c55a");
    CHECK(cipher.size() == 32);
    CHECK(AesEcbDecrypt(cipher, key) == plain);
    CHECK(AesEcbDecrypt(AesEcbEncrypt("", key), key).empty());
    CHECK_THROWS(AesEcbEncrypt(plain, "short"));
    CHECK_THROWS(AesEcbDecrypt(cipher.substr(0, 20), key));
    CHECK_THROWS(AesEcbDecrypt(cipher, std::string(16, 'x')));
}

TEST_CASE("a signature holds for its text and key only")
{
    Game game;
    // Made with "openssl pkeyutl -sign -rawin".
    const std::string key =
        "-----BEGIN PUBLIC KEY-----\nMCowBQYDK2VwAyEAhBBvWgg02WNobKyQNkzJC2bV0gXBWw9SLJTa8XEiW9M=\n-----END PUBLIC KEY-----\n";
    const std::string signature = "4zRmOwwDOzMYGtYE2+d0YktXo/K7oJo9jDm3dAf0qKBbGWGCDo3HG3G3/0fZv9ucAev0If7BZ3EB05KcOZtHAA==";
    CHECK(IsSignedBy(key, "print('patch')", signature));
    CHECK_FALSE(IsSignedBy(key, "print('Patch')", signature));
    CHECK_FALSE(IsSignedBy(key, "print('patch')", "AAAA"));
    CHECK_FALSE(IsSignedBy(key, "print('patch')", "no Base64"));
    CHECK_FALSE(IsSignedBy("no key", "print('patch')", signature));
}
