#include "client/protocol/Names.h"

#include "engine/base/Text.h"

namespace GMClient {

[[gnu::flatten]] void PutOnOneLine(std::string& name)
{
    // In UTF-8 a control character begins with one of these bytes, and few names have any of them.
    const auto mayBeginOne = [](u8 byte) { return byte < ' ' || byte == 0x7f || byte == 0xc2 || byte == 0xe2; };
    if (std::ranges::none_of(name, mayBeginOne))
        return;
    const auto isControl = [](char32_t c) { return c < ' ' || (c >= 0x7f && c < 0xa0) || c == 0x2028 || c == 0x2029; };
    const std::u32string letters = ToCodePoints(name);
    if (std::ranges::none_of(letters, isControl))
        return;
    name.clear();
    for (const char32_t letter : letters)
        if (!isControl(letter))
            AppendUtf8(name, letter);
}

void PutOnOneLine(std::vector<std::string>& names)
{
    for (std::string& name : names)
        PutOnOneLine(name);
}

} // namespace GMClient
