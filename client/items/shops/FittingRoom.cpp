#include "client/items/shops/FittingRoom.h"

#include "client/items/packs/RideSwitch.h"
#include "client/social/couples/postures/UI_LoversClothsShowWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

void FittingRoom::Bind(const Widgets& widgets, Callback<> onChanged)
{
    m_widgets.emplace(widgets);
    m_onChanged = std::move(onChanged);
    engine::OnClick(widgets.m_refreshModel, {this, &FittingRoom::OnClickBtnRefreshModel});
    engine::OnClick(widgets.m_ride.Object(), {this, &FittingRoom::OnClickBtnRideDown});
    engine::OnClick(widgets.m_lovers, {m_life, [this] { UI_LoversClothsShowWnd::CreateUI(loversShowIndex); }});
}

void FittingRoom::Open()
{
    m_FittingClothes.InitData();
    isRideOn = true;
    m_widgets->m_preview.ShowSelf();
    m_widgets->m_ride.Object().SetActive(m_FittingClothes.HasClothInOrigin(ItemCloth_3rdType::Vehicle));
    Refresh();
}

void FittingRoom::Close()
{
    if (!m_widgets)
        return; // Its page was never shown.
    m_widgets->m_preview.Clear();
    m_FittingClothes.CleanData();
}

void FittingRoom::TryOn(const Shared<ClientItemData>& item)
{
    if (!item || !item->IsEquip())
        return;
    m_FittingClothes.TryOnCloth(item, m_widgets->m_preview);
    Refresh();
}

void FittingRoom::OnClickBtnRefreshModel()
{
    m_FittingClothes.InitData();
    m_widgets->m_preview.Wear(ClientClothGroups::Singleton().GetCurrentEquipedCloth());
    Refresh();
}

void FittingRoom::OnClickBtnRideDown()
{
    if (!m_widgets->m_preview.Preview())
        return;
    isRideOn = !isRideOn;
    Refresh();
}

void FittingRoom::Refresh()
{
    RefreshRideOnState(m_widgets->m_preview, m_widgets->m_ride, isRideOn);
    loversShowIndex = 0;
    m_widgets->m_lovers.SetActive(m_FittingClothes.HasLoversCloths(loversShowIndex));
    m_onChanged();
}

} // namespace Modules::UI
