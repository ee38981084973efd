/*
 * Runs the avatar on which a page's goods are tried. Open stores the look and starts the clothes
 * logic, TryOn changes one item, and the refresh button goes back to the stored look. Whatever
 * changes the avatar's clothes or mount ends in Refresh, which updates the buttons and then
 * signals m_onChanged.
 */
#include "client/items/shops/FittingRoom.h"

#include "client/figures/preview/Framing.h"
#include "client/items/packs/RideSwitch.h"
#include "client/social/couples/postures/UI_LoversClothsShowWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(FittingRoom)

void FittingRoom::Awake()
{
    engine::OnClick(*m_BtnRefreshModel, {this, &FittingRoom::OnClickBtnRefreshModel});
    engine::OnClick(m_BtnRideDown->Object(), {this, &FittingRoom::OnClickBtnRideDown});
    // Reads the index at the moment of the tap, as the latest Refresh left it.
    engine::OnClick(*btnLoversCloths, m_life([this] { UI_LoversClothsShowWnd::CreateUI(m_loversShowIndex); }));
}

void FittingRoom::Open(PreviewHolder::Look look)
{
    m_look = std::move(look);
    m_FittingClothes.InitData();
    m_isRideOn = true;
    m_CharacterCtrl->Show(m_look);
    ViewWorn(*m_CharacterCtrl, {});
    m_BtnRideDown->Object().SetActive(m_FittingClothes.HasClothInOrigin(ItemCloth_3rdType::Vehicle));
    Refresh();
}

void FittingRoom::Close()
{
    m_CharacterCtrl->Clear();
    m_FittingClothes.CleanData();
}

void FittingRoom::TryOn(const Shared<ClientItemData>& item)
{
    if (!item || !item->IsEquip())
        return;
    // The view moves only when an item is put on. Refresh follows in either case, as taking off is
    // a change too.
    if (m_FittingClothes.TryOnCloth(item, *m_CharacterCtrl) == TryClothType::TryOn)
        ViewWorn(*m_CharacterCtrl, {item});
    Refresh();
}

void FittingRoom::OnClickBtnRefreshModel()
{
    // The clothes logic and the figure are reset together so that they agree. Unlike Open, this
    // keeps m_isRideOn.
    m_FittingClothes.InitData();
    m_CharacterCtrl->Wear(m_look.costumes);
    ViewWorn(*m_CharacterCtrl, {});
    Refresh();
}

void FittingRoom::OnClickBtnRideDown()
{
    // Without a preview the flag must not flip, or it would change with no figure to show it.
    if (!m_CharacterCtrl->Preview())
        return;
    m_isRideOn = !m_isRideOn;
    Refresh();
}

void FittingRoom::Refresh()
{
    RefreshRideOnState(*m_CharacterCtrl, *m_BtnRideDown, m_isRideOn);
    m_loversShowIndex = 0;
    btnLoversCloths->SetActive(m_FittingClothes.HasLoversCloths(m_loversShowIndex));
    m_onChanged();
}

} // namespace Modules::UI
