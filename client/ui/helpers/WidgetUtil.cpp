/*
 * Sets a label's text, wrapped in bold tags on request.
 */
#include "client/ui/helpers/WidgetUtil.h"

#include "engine/ui/UILabel.h"

void WidgetUtil::SetLblText(UILabel* lbl, std::optional<std::string_view> text, bool isBold)
{
    if (lbl && text)
        lbl->SetText(isBold ? Format("[b]{0}[-]", *text) : std::string(*text));
}
