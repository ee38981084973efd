/*
 * Sets the label's font size when the component awakes and again at each switch of language, from
 * the entry for the current language or else the label's usual size.
 */
#include "client/settings/UILabelFontSizeSetter.h"

#include <algorithm>

#include "engine/ui/UILabel.h"

COMPONENT(UILabelFontSizeSetter)

void UILabelFontSizeSetter::Awake() { OnLanguageSwitched(); }

void UILabelFontSizeSetter::OnLanguageSwitched()
{
    UILabel* label = Object().Get<UILabel>();
    if (!label)
        return;
    // Kept before the first change; read later, it could be the size of another language.
    if (!m_usualSize)
        m_usualSize = label->m_fontSize;
    const auto entry = std::ranges::find(m_fontSizes, LanguageSetting::CurrentLanguage(), &FontSize::Language);
    label->SetFontSize(entry == m_fontSizes.end() ? *m_usualSize : entry->Size);
}
