#pragma once
#include <array>
#include <iosfwd>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Types.h"

namespace engine {

std::array<u8, 16> Md5(std::string_view bytes);
std::string Md5Hex(std::string_view bytes);
std::array<u8, 16> Md5(std::istream& stream); // piece by piece; an error when it cannot be read to its end
std::string Sha256Hex(std::string_view bytes);
std::string Hex(const u8* bytes, std::size_t count); // lower case

std::string Base64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

/// AES with the key's 16, 24 or 32 bytes, ECB, PKCS#7. An error on a bad key or broken text.
/// For scripts that already use it; nothing of our own does.
std::string AesEcbEncrypt(std::string_view plain, std::string_view key);
std::string AesEcbDecrypt(std::string_view cipher, std::string_view key);

/// Whether the signature (Ed25519, Base64) of the text was made with the private half of this key (PEM).
bool IsSignedBy(std::string_view publicKey, std::string_view text, std::string_view signature);

} // namespace engine
