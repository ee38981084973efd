/*
 * Measures translated texts and prepares labels and sprites for translation; a label's own Chinese
 * text serves as its key.
 */
#include "client/app/unused/UILocalizeHelper.h"

#include <algorithm>

#include "client/assets/LocalizedArt.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace {

constexpr std::string_view kNotToBeTranslated = "_@";

} // namespace

i32 LocalizationHelper::GetLblLength(std::string_view str, i32 v)
{
    const i32 perLetter = Localization::Language() == "Chinese" ? 10 : 5;
    // With v 20 and a translation of four letters this gives 60 in Chinese and 40 otherwise; a
    // letter that needs two UTF-16 units counts twice.
    return v + perLetter * static_cast<i32>(Utf16Length(Localization::Get(str)));
}

bool UILocalizeHelper::ContainChinese(std::string_view input)
{
    return std::ranges::any_of(ToCodePoints(input), [](char32_t letter) { return letter >= U'一' && letter <= U'龻'; });
}

void UILocalizeHelper::TryLoc(UILabel& label)
{
    // Done before SetKey, so the key holds line feeds and no carriage returns.
    label.SetText(Replace(label.Text(), "\r", "\n"));
    if (ContainChinese(label.Text()) && !label.Object().Name().starts_with(kNotToBeTranslated))
        label.SetKey(std::string(label.Text()));
}

void UILocalizeHelper::TryLoc(UISprite& sprite) { sprite.Object().Need<LocalizedAtlasLoader>(); }
