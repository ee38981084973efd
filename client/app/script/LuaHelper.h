#pragma once
#include "client/core/Core.h"

/// What scripts find as LuaHelper.
class LuaHelper {
public:
    /// With removeSpaces, spaces around the source and no-break spaces around the start do not count.
    static bool StringStartWith(std::string_view source, std::string_view startString, bool removeSpaces);

    // On signed 32-bit numbers; steps count modulo 32.
    static i32 BitLeft(i32 num, i32 step);
    static i32 BitRight(i32 num, i32 step);
    static i32 BitOr(i32 a, i32 b);
    static i32 BitAnd(i32 a, i32 b);
    static i32 ExclusiveOr(i32 a, i32 b);

    static void OpenActivity(i32 id);
    static void CopyString(std::string_view text); // to the device's clipboard

    // AES in ECB mode, as scripts and their servers have it. An empty text stays empty.
    static std::string AesEncrypt(std::string_view str, std::string_view key);
    static std::string AesDecrypt(std::string_view str, std::string_view key);
};
