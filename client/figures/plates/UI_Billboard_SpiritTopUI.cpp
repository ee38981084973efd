/*
 * Writes a spirit's name in its quality colour, with a tag for wild ones and a catch marker on
 * demand.
 */
#include "client/figures/plates/UI_Billboard_SpiritTopUI.h"

#include "client/ui/widgets/UIFollow3DPosition.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_SpiritTopUI)

void UI_Billboard_SpiritTopUI::Show(const std::string& name, eSpiritQuality quality, bool isWild)
{
    FollowPos().QuickUpdate();
    SpiritCommonDef::SetSpiritNameColor(lbl_Name.Get(), quality);
    lbl_Name->SetText(PlainText(name));
    spTag->SetActive(isWild);
    // A plate used again starts without the marker, so ShowCatchEffect has to come after Show.
    m_catch.Hide();
    Object().SetActive(true);
}

void UI_Billboard_SpiritTopUI::ShowCatchEffect()
{
    m_catch.Show(EffectAssetHelp::Subfolder_Scene_Spirit, "UIFX_Spirit_Catch", *effectRoot);
}

} // namespace Modules::UI
