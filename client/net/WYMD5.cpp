/*
 * Computes MD5 digests of bytes in memory and of whole files, as raw bytes or as hex text from one
 * shared helper. A missing file yields an empty string, while one that exists but cannot be read
 * throws, so a caller can tell them apart.
 */
#include "client/net/WYMD5.h"

#include "engine/io/Digest.h"
#include "engine/io/Files.h"

namespace GMClient::Network::Utility {

namespace {

std::string HexOf(std::string_view bytes)
{
    const std::array<u8, 16> digest = Md5(bytes);
    return Hex(digest.data(), digest.size());
}

} // namespace

std::array<u8, 16> WYMD5::getMd5Hash(std::string_view input) { return Md5(input); }

std::string WYMD5::GetByteMd5String(const Bytes& srcArr)
{
    return HexOf({reinterpret_cast<const char*>(srcArr.data()), srcArr.size()});
}

std::string WYMD5::GetFileMd5String(const std::string& filePath)
{
    if (!Files::Exists(filePath))
        return {};
    const std::optional<std::string> content = Files::Read(filePath);
    if (!content)
        throw std::runtime_error(Format("{0} cannot be read", filePath));
    return HexOf(*content);
}

} // namespace GMClient::Network::Utility
