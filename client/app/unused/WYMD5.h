#pragma once
#include "client/core/Core.h"

namespace GMClient::Network::Utility {

/// The MD5 digests that the protocol asks for.
class WYMD5 {
public:
    static std::array<u8, 16> getMd5Hash(std::string_view input);
    static std::string GetByteMd5String(const Bytes& srcArr); // lower-case hexadecimal
    static std::string GetFileMd5String(const std::string& filePath); // empty without a file
};

} // namespace GMClient::Network::Utility
