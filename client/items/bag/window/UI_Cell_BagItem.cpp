/*
 * Draws one bag item with its tags, time limit and action buttons, and turns clicks into messages
 * that UI_BagWnd handles. ShowUI redraws everything for the given item, because a cell is reused
 * for different ones. CheckLimitGift works out whether a gift pack is still locked and keeps the
 * reason in m_limitTips; OnClickUse reads it to refuse the click or pass it on. When a countdown
 * ends, OnLimitOver unlocks the cell without a redraw.
 */
#include "client/items/bag/window/UI_Cell_BagItem.h"

#include "client/config/items/ItemTables.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/items/bag/BagEvents.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientFlight.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/hud/UI_ActivateFlight.h"
#include "client/social/couples/ClientCouple.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_BagItem)

void UI_Cell_BagItem::Awake()
{
    using namespace MessengerEventDef;
    // Handlers that may need the cell for a later tap or lookup get the cell itself, and the
    // others get only the item.
    OnClick(Object(), m_life([this] { Messenger::Broadcast(BagWndOnClickItem, this); }));
    OnClick(*m_BtnTip, m_life([this] { Messenger::Broadcast(BagWndOnClickTip, m_ItemData); }));
    OnClick(*m_BtnRenew, m_life([this] { Messenger::Broadcast(BagWndOnClickRenew, m_ItemData); }));
    OnClick(m_BtnResolve->Object(), m_life([this] { Messenger::Broadcast(BagWndOnClickResolve, this); }));
    OnClick(*m_BtnPresent, m_life([this] { Messenger::Broadcast(BagWndOnClickPresent, this); }));
    OnClick(*m_BtnUse, {this, &UI_Cell_BagItem::OnClickUse});
    OnClick(*btnActivateFlight, m_life([this] { UI_ActivateFlight::CreateUI(m_ItemData->ItemID()); }));
    limitCD->onFinished = {this, &UI_Cell_BagItem::OnLimitOver};
}

void UI_Cell_BagItem::ShowUI(const Shared<ClientItemData>& item, bool isWorn, bool isSelected)
{
    item->SetIsShowCount(false);
    // Must run before the steps below: it sets m_ItemData and m_IsOverdue, which they read, and it
    // writes the count text that ShowRingOrCount may replace.
    ShowItem(item);
    ShowRingOrCount();
    const bool canFly = GoodsItemCtrl::IsFlightItem(item->ItemID());
    tagFlight->SetActive(canFly);
    // An item that is both flyable and dyeable shows only the flight tag.
    tagDiscolorTag->SetActive(item->canDiscolor() && !canFly);
    btnActivateFlight->SetActive(canFly && !ClientFlight::Singleton().isActivatedFlyItem(item->ItemID()));
    m_LabelUse->SetKey(item->canDiscolor() ? "Dye|染色" : "Use|使用");
    CheckClothEquiped(isWorn);
    RefreshCellItemStyle(isSelected);
    CheckLimitGift();
}

void UI_Cell_BagItem::CheckClothEquiped(bool isWorn) { m_IsEquipped->SetActive(isWorn); }

void UI_Cell_BagItem::RefreshCellItemStyle(bool isSelected)
{
    m_IsSelected = isSelected;
    const bool isUsable = m_ItemData->CanUse() || m_ItemData->canDiscolor();
    m_selectedFrame->SetActive(isSelected);
    m_BtnUse->SetActive(isSelected && isUsable);
    // Use and present never show together; an item that can be used or dyed does not offer to be
    // given away.
    m_BtnPresent->SetActive(isSelected && !isUsable && m_ItemData->IsPresent());
    m_BtnRenew->SetActive(isSelected && m_IsOverdue);
    // The button stays visible for items that cannot be resolved and is only tinted black. The
    // bag's handler ignores the click.
    m_BtnResolve->Object().SetActive(isSelected);
    m_BtnResolve->SetColor(m_ItemData->CanResolve() ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1});
}

void UI_Cell_BagItem::ShowRingOrCount()
{
    constexpr float kGrey = 63 / 255.0f;
    const bool isSingleRing = m_ItemData->Count() < 2 && m_ItemData->IsCloth3rdType_ByType(ItemCloth_3rdType::Ring);
    const bool isEngraved = isSingleRing && ClientCouple::Singleton().HasUsedRing(m_ItemData->SingleID());
    // A single ring has no number to show, so the plate tells whether it is engraved. For anything
    // else the text from ShowItem stands.
    if (isSingleRing)
        ShowCount(Localization::Get(isEngraved ? "已刻名" : "未刻名"));
    // Set for every item, or a reused cell would keep the red of an engraved ring.
    m_LabelCount->SetColor(isEngraved ? Color{1, 0, 0, 1} : Color{kGrey, kGrey, kGrey, 1});
}

void UI_Cell_BagItem::CheckLimitGift()
{
    Row<Item_t_gift> gift;
    if (m_ItemData->IsExpendable2ndType_ByType(ItemExpendable_2ndType::Packet))
        gift = Config_t_gift::Singleton().GetConfig(m_ItemData->ItemID());
    // Items that are not gift packs, and packs without a row, count as unlimited.
    const Limit limit = gift ? static_cast<Limit>(gift->f_LimitType) : Limit::None;
    // The range test relies on Level being the first and Date the last of the limits in the enum.
    const bool isLimited = limit >= Limit::Level && limit <= Limit::Date;
    spLimit->Object().Parent()->SetActive(isLimited);
    matureRoot->SetActive(!isLimited);
    // Starts from the unlocked state, so the branches below only have to lock the cell, and
    // nothing stays from the item shown before.
    OnLimitOver();
    if (!isLimited)
        return;

    const ClientPlayer& player = ClientPlayer::Singleton();
    const i64 needed = gift->f_LimitValue;
    if (limit == Limit::Level || limit == Limit::VipLevel) {
        const bool isVip = limit == Limit::VipLevel;
        const u16 reached = isVip ? player.RoleInfo()->VipLevel() : player.RoleInfo()->Level();
        spLimit->SetSprite(isVip ? "limit_3" : "limit_2");
        // The required value is written first: a pack for level 10 held by a level 8 player reads
        // 10/8, and a VIP pack may read V3/V1. Once the level is reached, the cell keeps the
        // unlocked text.
        if (reached < needed) {
            m_limitTips = limit;
            lblLimitValue->SetText(Format(Localization::Get(isVip ? "V{0}/V{1}" : "{0}/{1}级"), needed, reached));
        }
        return;
    }

    const ClientItem& bag = ClientItem::Singleton();
    i64 seconds = 0;
    // Time left in seconds. By date, it is the opening time minus the server time. By age, a pack
    // that needs 3600, created at 1000, has 2600 left at time 2000. By online time, a need of 600
    // with LeftOnlineTime() at 200 and a stored 100 leaves 300. Without stored data it stays 0,
    // and the pack shows as usable.
    if (limit == Limit::Date)
        seconds = static_cast<i64>(CommonFunc::ConvertDateTimeInt(gift->LimitOpenTime())) - ServerClock::SavedServerTime();
    else if (const auto data = bag.GetLimitTimeGiftData(m_ItemData->SingleID()))
        seconds = limit == Limit::Age ? needed + data->createTime - ServerClock::SavedServerTime()
                                      : needed - bag.LeftOnlineTime() - data->onlineTime;
    spLimit->SetSprite("limit_1");
    // The countdown takes the place of the text label until OnLimitOver swaps them back.
    if (seconds > 0) {
        m_limitTips = limit;
        lblLimitValue->Object().SetActive(false);
        limitCD->Show("{0}:{1:D2}:{2:D2}", static_cast<float>(seconds), true, true);
    }
}

void UI_Cell_BagItem::OnLimitOver()
{
    m_limitTips = Limit::None;
    limitCD->Hide();
    lblLimitValue->Object().SetActive(true);
    lblLimitValue->SetText(Localization::Get("可使用"));
}

void UI_Cell_BagItem::OnClickUse()
{
    // Dyeing is not opening, so a limit does not hold back an item that can be dyed.
    if (m_limitTips == Limit::None || m_ItemData->canDiscolor())
        return Messenger::Broadcast(MessengerEventDef::BagWndOnClickUse, m_ItemData);
    if (Refused({{m_limitTips == Limit::Level, "等级礼包需要达到指定等级才可开启。"},
            {m_limitTips == Limit::VipLevel, "VIP等级礼包需要达到指定VIP等级才可开启。"},
            {m_limitTips == Limit::OnlineTime, "时间礼包需要达到指定的在线时长才可开启。"},
            {m_limitTips == Limit::Age, "时间礼包需要在获取指定时间后才可开启。"}}))
        return;
    // The other limits have been refused above, so this is the date limit. The row exists, since
    // m_limitTips is set only after CheckLimitGift has found it.
    const DateTime opens = Config_t_gift::Singleton().GetConfig(m_ItemData->ItemID())->LimitOpenTime();
    TellText(Format(Localization::Get("礼包需要在 {0} 之后才能开启。"), ToText(opens)), Tell::Tip);
}

} // namespace Modules::UI
