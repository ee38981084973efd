/*
 * Turns a server's result key or code into a sentence for the player and shows it in the way the
 * caller asks for.
 */
#include "client/ui/requests/Ask.h"

#include "client/ui/message/Tellings.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

std::string RefusalText(std::string_view key)
{
    if (key.empty())
        return Localization::Get("The server rejected this.|服务器拒绝了此操作。");
    // The cast is needed because std::isalnum is undefined for negative values, which a plain char
    // can have from byte 0x80 on.
    const auto isOfName = [](char byte) {
        return std::isalnum(static_cast<unsigned char>(byte)) || byte == '_' || byte == '.' || byte == '-';
    };
    // One space or comma is enough to make an unknown key count as a sentence instead of a name.
    if (Localization::Has(key) || !std::ranges::all_of(key, isOfName))
        return Localization::Get(key);
    return Format(Localization::Get("The server rejected this ({0}).|服务器拒绝了此操作（{0}）。"), key);
}

std::string RefusalText(u32 code) { return RefusalText(std::to_string(code)); }

void TellResult(std::string_view key, Tell tell) { TellText(RefusalText(key), tell); }

void TellCode(u32 code, Tell tell)
{
    // TellText() does nothing for Silent, so this branch calls Tellings::Add() itself and builds
    // no text.
    if (tell == Tell::Silent)
        Tellings::Add();
    else
        TellText(RefusalText(code), tell);
}

} // namespace Modules::UI
