/*
 * Lets a player pay an item to get a winged or ridden thing cleared for flight. CreateUI passes
 * the activation ID as window data, and OnShowWnd turns it into a cost row and the item to be
 * consumed. While the window is shown, the count in the bag decides whether the button works. The
 * button only sends the request; the panels change when ClientFlight reports success.
 */
#include "client/room/hud/UI_ActivateFlight.h"

#include "client/assets/AssetItems.h"
#include "client/config/items/CostumeTables.h"
#include "client/config/items/ItemTables.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientFlight.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_ActivateFlight, ui_activate_flight, ui_room_common)

/* static */ void UI_ActivateFlight::CreateUI(u32 activateID)
{
    UIManager::Open(UIFlag::ui_activate_flight, {.data = activateID});
}

void UI_ActivateFlight::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    btnActivate->OnClick({this, &UI_ActivateFlight::OnClickBtnActivate});
    OnClick(*btnCloseActivatedPanel1, {this, &UI_ActivateFlight::CloseWnd});
}

void UI_ActivateFlight::RegisterMessage()
{
    Messenger::AddListener(ClientFlight::Str_OnActivatedFlightItemSuc, {m_shown, this, &UI_ActivateFlight::OnActivateItemSuc});
}

void UI_ActivateFlight::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    // Off until the bag has been counted, and it stays off when either config row is missing.
    btnActivate->SetOn(false);
    m_activateItemID = wndData.Number<u32>().value_or(0);
    const Row<Item_t_activateflying> cost = Config_t_activateflying::Singleton().GetConfig(m_activateItemID);
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(cost ? cost->f_Consume : 0);
    if (!cost || !item)
        return;
    m_iconAsset.Show(*txItemIcon, ItemPicture(item));
    lblName->SetText(item->f_Name());
    FollowBag(m_shown([this, cost] {
        const u32 held = ClientItem::Singleton().GetItemAllCount(cost->f_Consume);
        // Holding 3 of 5 gives a red 3 and a dead button; holding 5 gives a green 5 and a live
        // one.
        const bool isEnought = held >= cost->f_ConsumeNumber;
        lblNeedCount->SetText(
            Format(isEnought ? "[00ff00]{0}[-][323232]/{1}" : "[ff0000]{0}[-][323232]/{1}", held, cost->f_ConsumeNumber));
        btnActivate->SetOn(isEnought);
    }));
}

void UI_ActivateFlight::OnClickBtnActivate() { ClientFlight::Singleton().SendMsgActivateFlightItem(m_activateItemID); }

void UI_ActivateFlight::OnActivateItemSuc()
{
    activatePanel->SetActive(false);
    activatedSuc->SetActive(true);
    // The activation ID is also an item ID, that of the thing cleared to fly; the item paid is
    // f_Consume.
    if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(m_activateItemID))
        lblActivatedTips->SetText(Format(Localization::Get("您已获准{0}的飞行资格，尽情自由翱翔吧！"), item->f_Name()));
}

} // namespace Modules::UI
