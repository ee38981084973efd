/*
 * Hands text, byte arrays and files to the engine's MD5 functions and returns the digest raw or as
 * hexadecimal text.
 */
#include "client/app/unused/WYMD5.h"

#include <fstream>

#include "engine/io/Digest.h"
#include "engine/io/Files.h"

namespace GMClient::Network::Utility {

std::array<u8, 16> WYMD5::getMd5Hash(std::string_view input) { return Md5(input); }

std::string WYMD5::GetByteMd5String(const Bytes& srcArr)
{
    return Md5Hex({reinterpret_cast<const char*>(srcArr.data()), srcArr.size()});
}

std::string WYMD5::GetFileMd5String(const std::string& filePath)
{
    // An empty result can't be mistaken for a digest, because 16 bytes give 32 hexadecimal digits.
    if (!Files::Exists(filePath))
        return {};
    std::ifstream file(filePath, std::ios::binary);
    const std::array<u8, 16> digest = Md5(file);
    return Hex(digest.data(), digest.size());
}

} // namespace GMClient::Network::Utility
