/*
 * Gives scripts static helpers for prefix tests, 32-bit bit operations, opening an activity, the
 * clipboard and AES text encryption. The table ties each function to the name that scripts call it
 * by, and the functions keep no state between calls. Encrypted text travels as Base64, so
 * AesDecrypt undoes the two steps of AesEncrypt in reverse order.
 */
#include "client/app/script/LuaHelper.h"

#include "client/app/script/ScriptManager.h"
#include "client/platform/VoskSDKManager.h"
#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "engine/script/Show.h"

namespace {

using engine::script::Show;

SHOW_TO_SCRIPTS = {
    Show<&LuaHelper::StringStartWith>("LuaHelper.StringStartWith"),
    Show<&LuaHelper::BitLeft>("LuaHelper.BitLeft"),
    Show<&LuaHelper::BitRight>("LuaHelper.BitRight"),
    Show<&LuaHelper::BitOr>("LuaHelper.BitOr"),
    Show<&LuaHelper::BitAnd>("LuaHelper.BitAnd"),
    Show<&LuaHelper::ExclusiveOr>("LuaHelper.ExclusiveOr"),
    Show<&LuaHelper::OpenActivity>("LuaHelper.OpenActivity"),
    Show<&LuaHelper::CopyString>("LuaHelper.CopyString"),
    Show<&LuaHelper::AesEncrypt>("LuaHelper.AesEncrypt"),
    Show<&LuaHelper::AesDecrypt>("LuaHelper.AesDecrypt"),
};

// Strips whole copies of the piece, so a no-break space of two bytes is not cut in half. The piece
// must not be empty: every text starts with an empty one, and the loop would not end.
std::string_view WithoutEnds(std::string_view text, std::string_view piece)
{
    while (text.starts_with(piece))
        text.remove_prefix(piece.size());
    while (text.ends_with(piece))
        text.remove_suffix(piece.size());
    return text;
}

} // namespace

bool LuaHelper::StringStartWith(std::string_view source, std::string_view startString, bool removeSpaces)
{
    if (removeSpaces) {
        source = WithoutEnds(source, " ");
        startString = WithoutEnds(startString, "\u00A0");
    }
    // An empty start gives false here, although starts_with alone would say true. The test comes
    // after the stripping, so a source of spaces only fails too.
    return !source.empty() && !startString.empty() && source.starts_with(startString);
}

// The mask keeps the step within 0 to 31, as a shift by 32 or more is undefined: 33 shifts by 1,
// and -1 by 31.
i32 LuaHelper::BitLeft(i32 num, i32 step) { return static_cast<i32>(static_cast<u32>(num) << (step & 31)); }
// The sign is kept: -8 shifted by 1 gives -4.
i32 LuaHelper::BitRight(i32 num, i32 step) { return num >> (step & 31); }
i32 LuaHelper::BitOr(i32 a, i32 b) { return a | b; }
i32 LuaHelper::BitAnd(i32 a, i32 b) { return a & b; }
i32 LuaHelper::ExclusiveOr(i32 a, i32 b) { return a ^ b; }

void LuaHelper::OpenActivity(i32 id)
{
    ScriptValue open;
    try {
        if (const ScriptValue window = ScriptManager::Singleton().GetLuaTable("UI_ActivityWnd"))
            open = window.Get("OpenActivityById");
    } catch (const ScriptError&) { // no module of that name
    }
    // A missing table, a missing function and a ScriptError during the lookup all leave this null.
    // The call stands outside the try, so an error from the window's own script is not swallowed
    // as a missing module.
    if (open)
        open.Call(id);
    else
        Log::Error("No func: UI_ActivityWnd.OpenActivityById()");
}

void LuaHelper::CopyString(std::string_view text) { VoskSDKManager::Singleton().CopyToClipBoard(text); }

std::string LuaHelper::AesEncrypt(std::string_view str, std::string_view key)
{
    return str.empty() ? std::string() : Base64(AesEcbEncrypt(str, key));
}

std::string LuaHelper::AesDecrypt(std::string_view str, std::string_view key)
{
    if (str.empty())
        return {};
    const std::optional<std::string> cipher = FromBase64(str);
    if (!cipher)
        throw std::invalid_argument("the text to decrypt is no Base64");
    return ValidUtf8(AesEcbDecrypt(*cipher, key));
}
