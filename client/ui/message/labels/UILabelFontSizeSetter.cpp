/*
 * Sets the label's font size once, on waking, from the first entry for the current language;
 * without such an entry the label keeps its size.
 */
#include "client/ui/message/labels/UILabelFontSizeSetter.h"

#include <algorithm>

#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"

COMPONENT(UILabelFontSizeSetter)

void UILabelFontSizeSetter::Awake()
{
    UILabel* label = Object().Get<UILabel>();
    const auto isCurrent = [](const FontSize& entry) { return NameOf(entry.Language) == Localization::Language(); };
    const auto size = std::ranges::find_if(m_fontSizes, isCurrent);
    if (label && size != m_fontSizes.end())
        label->SetFontSize(size->Size);
}
