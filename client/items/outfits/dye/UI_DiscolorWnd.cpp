/*
 * Shows the player on foot in his own clothes and lets a DyeEditor dye the payload's item on him.
 * The editor needs a standing avatar, so it starts in OnAvatar and not in OnShowWnd; a successful
 * save tells the opener and closes the window.
 */
#include "client/items/outfits/dye/UI_DiscolorWnd.h"

#include "client/role/bag/ClientItem.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"

namespace Modules::UI {

WINDOW(UI_DiscolorWnd, ui_discolor)

void UI_DiscolorWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    OnClick(*m_SpriteClose, {this, &UI_DiscolorWnd::Close});
}

void UI_DiscolorWnd::OnShowWnd(const UIWndData& wndData)
{
    m_TxBG->SetTexture(UI_VagueBackgroundWnd::GetVagueScreenShot()); // The windows below are still shown.
    QVFullScreenWnd::OnShowWnd(wndData);
    if (const Payload* payload = wndData.Get<Payload>())
        m_payload = *payload;
    if (m_payload.itemData)
        m_cloth->OnShow(m_payload.itemData->m_nItemID);
    PreviewHolder::Look look = PreviewHolder::Look::Self().OnFoot();
    // The exchange leaves look.costumes empty, so the call below fills it from the worn list
    // without doubling entries.
    const ItemList worn = std::exchange(look.costumes, {});
    ClientItem::IdolCombinationSplitClothList(worn, look.costumes);
    m_CharacterCtrl->Show(look, {this, &UI_DiscolorWnd::OnAvatar});
}

void UI_DiscolorWnd::OnAvatar()
{
    if (m_payload.itemData)
        m_editor->Edit(m_payload.itemData, *m_CharacterCtrl, {this, &UI_DiscolorWnd::OnSaved});
}

void UI_DiscolorWnd::OnSaved()
{
    m_payload.synDiscolor();
    Close();
}

} // namespace Modules::UI
