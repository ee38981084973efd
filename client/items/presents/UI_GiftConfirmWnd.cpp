/*
 * Holds the common course of confirming a present. OnShowWnd checks and stores the Content, fills
 * in the texts and starts to follow the bag, and ShowHeld then keeps the count's limit in step
 * with what is held. A confirmation passes the checks in OnClickConfirm and reaches the derived
 * class through OnConfirm, which can call PresentGift to send the request. The window closes only
 * after the server has accepted.
 */
#include "client/items/presents/UI_GiftConfirmWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/items/bag/BagEvents.h"
#include "client/items/presents/UIGiftCtrl.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/others/ClientProfiles.h"
#include "client/ui/requests/Ask.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

void UI_GiftConfirmWnd::InitWndOnAwake()
{
    UI_VagueBackgroundWnd::InitWndOnAwake();
    m_count.Bind({.m_minus = m_btnReduceCount.Get(), .m_plus = m_btnAddCount.Get(), .m_input = m_inputCount.Get()});
    m_count.m_onChange.Add({this, &UI_GiftConfirmWnd::OnCountChanged});
    OnClick(*m_btnConfirm, {this, &UI_GiftConfirmWnd::OnClickConfirm});
    OnClick(*m_btnCancel, {this, &UI_GiftConfirmWnd::CloseWindow});
}

void UI_GiftConfirmWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_VagueBackgroundWnd::OnShowWnd(wndData);
    const Content* content = wndData.Get<Content>();
    // A Content with a null Data is turned away as well, since the code below and ShowHeld
    // dereference it.
    if (!content || !content->Data) {
        Log::Error("the confirmation was opened without a present, so it closes again");
        return Close();
    }
    m_content = *content;
    const Item_t_present& present = *m_content.Data;
    m_image.Show(*m_icon, ItemPicture(present.f_Icon));
    m_name->SetText(UI_CellGiftItem::GetGiftName(m_content.Data));
    constexpr std::string_view kRanges[] = {"双方可见特效", "单服可见特效", "全区可见特效"};
    // The range is an index into the three labels: 2 picks the last one, while 3 is logged and
    // falls back to the first.
    const bool isKnownRange = present.f_EffectRange < std::size(kRanges);
    if (!isKnownRange)
        Log::Error("Unknown effect range: {0}", present.f_EffectRange);
    m_type->SetKey(std::string(kRanges[isKnownRange ? present.f_EffectRange : 0]));
    if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(present.f_ItemID))
        m_description->SetText(item->f_Description());
    // The count starts again from 1, so nothing is carried over from an earlier showing. ShowHeld
    // sets the real limit.
    m_count.Set(1, 1, 1);
    // This comes after m_content is stored, because ShowHeld reads the present from it.
    FollowBag({m_shown, this, &UI_GiftConfirmWnd::ShowHeld});
}

void UI_GiftConfirmWnd::ShowHeld()
{
    const u32 held = ClientItem::Singleton().GetItemAllCount(m_content.Data->f_ItemID);
    m_ownCount->SetText(Format(Localization::Get("拥有数量：{0}"), held));
    // The present value is passed back in, so a change in the bag moves the limit without starting
    // the player's count again.
    m_count.Set(1, MaxCount(), m_count.Value());
    OnCountChanged();
}

void UI_GiftConfirmWnd::OnClickConfirm()
{
    const std::optional<u32> receiver = ReceiverId();
    // The receiver is dereferenced only after an empty one has been refused. MaxCount is asked
    // again here, as the bag may have changed since the window opened.
    if (!Refused({{!receiver, "Custom.8", Tell::Box}, {MaxCount() < 1, "You have none left.|该礼物已用完。"}}))
        OnConfirm(m_content.Data, *receiver, Count());
}

void UI_GiftConfirmWnd::PresentGift(u32 presentId, u32 receiverId, u32 count)
{
    GameMSG_C2S_SendPresent msg;
    msg.ReceiverID = receiverId;
    msg.PresentID = presentId;
    msg.Count = count;
    // The receiver and count are captured as they were sent, so a later change in the picker does
    // not alter what is reported.
    const auto answered = [this, receiverId, count](const GameMSG_S2C_SendPresentResult& result) {
        // The callback runs for failures too, and before the window reacts to the result.
        m_content.OnPresent(result.ErrorCode, count);
        // On an error the window stays open, so the player can try again.
        if (result.ErrorCode != 0)
            return TellCode(static_cast<u32>(result.ErrorCode), Tell::Box);
        ClientProfiles::Singleton().ClearOtherPlayerInfoCache(receiverId); // He is more popular now.
        Close();
        Messenger::Broadcast(MessengerEventDef::Str_OnPresentGiftClose);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgSendPresent(msg, Masked(m_shown, answered));
}

} // namespace Modules::UI
