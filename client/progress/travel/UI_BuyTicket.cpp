/*
 * Lists up to three kinds of ticket for one paid scene and lets the player use or buy each.
 * Opening the window hands the scene's id to InitTickets through FollowBag, and InitTickets fills
 * one row per ticket from the scene's config. Each row decides by the bag and the mall whether its
 * button asks to use a ticket or opens the quick-buy window. The close button and the event for a
 * used ticket both start the hiding of the panel, whose callback closes the window.
 */
#include "client/progress/travel/UI_BuyTicket.h"

#include "client/config/items/ItemTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/items/mall/ClientGoodsData.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/shops/UI_QuickBuyWnd.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/BagWndData_Def.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_TravelWorld_Ticket)
WINDOW(UI_BuyTicket, ui_buyticket, ui_travel_world)

namespace {

constexpr Color kWhite{1, 1, 1, 1}, kInkOnGold{0.35f, 0.16f, 0, 1};

} // namespace

void UI_TravelWorld_Ticket::Reset(const TableText::RewardItem& ticket, i32 index, u32 sceneID)
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(ticket.ItemID);
    if (!item) {
        Log::Error("The ticket {0} of scene {1} has no item row, so it is left out.", ticket.ItemID, sceneID);
        return Object().SetActive(false);
    }
    m_ticketName->SetText(item->f_Name());
    m_imageAsset.Show(*Icon, ItemPicture(item));
    // Owning a single ticket is enough for the use branch, even when the mall also sells it.
    const bool isOwned = ClientItem::Singleton().GetItemAllCount(ticket.ItemID) > 0;
    const Shared<ClientGoodsData> offer = ClientMall::Singleton().GetOffer(ticket.ItemID);
    BtnText->SetKey(isOwned ? "激活" : "购买");
    BtnText->SetColor(isOwned ? kInkOnGold : kWhite);
    BtnBuyOrActive->Object().Get<UISprite>()->SetSprite(isOwned ? "new/bg_btn_1" : "new/bg_btn_2");
    // With no ticket and no offer, only the name and the picture stay, and the last branch logs
    // the gap.
    for (SceneObject* part : {&BtnBuyOrActive->Object(), &Gem->Object(), &Price->Object()})
        part->SetActive(isOwned || offer);

    if (isOwned) {
        Gem->SetSprite(Format("ticket_{0}", index));
        Price->SetText(Format("x{0}", ticket.ItemCount));
        // The lambdas copy what they need, because they run on a click after Reset has returned.
        // No callback goes with the request, as the window listens for Str_UseTicketRes instead.
        const Callback<> use = m_life([=] { ClientWorld::Singleton().SendMsg_UseTicket(sceneID, item->f_ItemID, {}); });
        BtnBuyOrActive->OnClick(m_life([=] {
            const std::string question = Localization::Get("你确定要使用一张{0}进行激活吗？");
            UIMessageMgr::ShowMessageBoxOKCancel(Format(question, item->f_Name()), use);
        }));
    } else if (offer) {
        Gem->SetSprite(BagWndData_Def::GetUICurrencySpriteName(static_cast<u32>(offer->m_CurrencyType)));
        // front() needs at least one entry, so an offer must come with a price.
        Price->SetText(std::to_string(offer->m_ListPrices.front().m_CurrentPrice));
        BtnBuyOrActive->OnClick(m_life([=] { UI_QuickBuyWnd::CreateWnd(item->f_ItemID, 1); }));
    } else {
        Log::Error("Good data is NULL,Please Check: {0}", ticket.ItemID);
    }
}

/* static */ void UI_BuyTicket::Create(u32 sceneID) { UIManager::Open(UIFlag::ui_buyticket, {.data = sceneID}); }

void UI_BuyTicket::InitWndOnAwake()
{
    BtnClose->OnClick({m_anim.Get(), &BackAndForthWindow::Hide});
    m_anim->SetOnHide({this, &UI_BuyTicket::Close});
    m_tickets.Make(*Grid, *m_pattern);
}

void UI_BuyTicket::RegisterMessage()
{
    Messenger::AddListener(ClientWorld::Str_UseTicketRes, {m_shown, m_anim.Get(), &BackAndForthWindow::Hide});
}

void UI_BuyTicket::OnShowWnd(const UIWndData& wndData)
{
    m_anim->Object().SetLocalScale({0.1f, 0.1f, 1});
    QVNormalWnd::OnShowWnd(wndData);
    // Data without a scene id leaves the list unfilled.
    if (const std::optional<u32> sceneID = wndData.Number<u32>())
        FollowBag(m_shown([this, scene = *sceneID] { InitTickets(scene); }));
}

void UI_BuyTicket::InitTickets(u32 sceneID)
{
    constexpr std::size_t kMostKinds = 3;
    const Row<Item_t_scene_pay> scene = Config_t_scene_pay::Singleton().GetConfig(sceneID);
    if (!scene)
        return Log::Error("Config_t_scene_pay dot config id:{0}", sceneID);
    // Taking the smaller number keeps at() in range: five configured tickets give rows 0 to 2, two
    // give rows 0 and 1, and none gives no rows.
    m_tickets.Show(std::min(scene->TicketList().size(), kMostKinds),
        [&](UI_TravelWorld_Ticket& row, int index) { row.Reset(scene->TicketList().at(index), index, sceneID); });
}

} // namespace Modules::UI
