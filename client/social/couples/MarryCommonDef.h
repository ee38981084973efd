/*
 * Holds the name colours of the two sexes, as Color values for labels and as tags for use inside a
 * text, and picks one by a sex number in which 0 is the boy and other values the girl.
 */
#pragma once
#include "client/config/SexType.h"
#include "client/core/Core.h"

/// The colours of lovers' names in the windows of couples and weddings.
struct MarryCommonDef {
    static constexpr Color LoversNameColor_Boy{33 / 255.0f, 158 / 255.0f, 239 / 255.0f, 1};
    static constexpr Color LoversNameColor_Girl{1, 36 / 255.0f, 156 / 255.0f, 1};
    static constexpr Color NameColor_Boy{113 / 255.0f, 229 / 255.0f, 249 / 255.0f, 1};
    static constexpr Color NameColor_Girl{247 / 255.0f, 105 / 255.0f, 132 / 255.0f, 1};
    static constexpr Color PosColor_Boy = LoversNameColor_Boy, PosColor_Girl = LoversNameColor_Girl;
    // The tags repeat LoversNameColor_Boy and LoversNameColor_Girl in hexadecimal and must change
    // with them: 21, 9e, ef are 33, 158, 239, and ff, 24, 9c are 255, 36, 156.
    static constexpr std::string_view StrFormatColor_Boy = "[219eef]{0}[-]", StrFormatColor_Girl = "[ff249c]{0}[-]";

    static constexpr Color GetLoversNameColor(u8 sexType) { return sexType != 0 ? LoversNameColor_Girl : LoversNameColor_Boy; }
    static std::string GetLoverColorName(std::string_view name, u8 sexType)
    {
        return Format(sexType != 0 ? StrFormatColor_Girl : StrFormatColor_Boy, name);
    }
};
