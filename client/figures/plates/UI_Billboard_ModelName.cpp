/*
 * Shows a name over a model, either as given, put into a format, or by a language key.
 */
#include "client/figures/plates/UI_Billboard_ModelName.h"

#include "client/ui/widgets/UIFollow3DPosition.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_ModelName)

void UI_Billboard_ModelName::Show(std::string_view name, std::string_view formatStr)
{
    FollowPos().QuickUpdate();
    lbl_Name->SetText(formatStr.empty() ? std::string(name) : Format(formatStr, name));
    Object().SetActive(true);
}

void UI_Billboard_ModelName::ShowKey(std::string_view key)
{
    // Show places and activates the plate with an empty text. The key must follow, or that text
    // would replace it.
    Show({}, {});
    lbl_Name->SetKey(key);
}

} // namespace Modules::UI
