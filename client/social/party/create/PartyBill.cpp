// What the planned party costs, and the requests that create, change and cancel it.

#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/role/room/RoomCommonDef.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/create/UI_YachtCreateRoomWnd.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/NameCheck.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

constexpr MallCurrencyType kGem = MallCurrencyType::MallCurrencyType_Gem, kGold = MallCurrencyType::MallCurrencyType_Gold,
                           kPt = MallCurrencyType::MallCurrencyType_Pt;

using PartyBill = std::map<MallCurrencyType, u64>;

// Adds up what is due in each currency. The room may cost the same currency as a prize, so its
// price is added and does not replace the sum: 100 gems and 500 gold as prizes with a room for 300
// gems make 400 gems and 500 gold. The sums are u64, as two u32 amounts together can exceed u32.
PartyBill BillFor(const PartyPot& reward, MallCurrencyType roomCurrency, u32 roomCost)
{
    PartyBill bill{{kGem, reward.m_gem}, {kGold, reward.m_gold}, {kPt, 0}};
    bill[roomCurrency] += roomCost;
    return bill;
}

bool CanPay(const PartyBill& bill)
{
    // Every currency must be covered by itself. Sums of 0 are passed over without asking the
    // purse.
    return std::ranges::all_of(
        bill, [](const auto& sum) { return sum.second == 0 || Purse::CheckCurrencyEnough(sum.first, sum.second); });
}

void ListPartiesAnew()
{
    ClientParty::Singleton().SendMsgGetPartyInfo();
    ClientParty::Singleton().SendGetPartyRoomList(0);
}

} // namespace

// Owning the yacht frees only the player's own room. A room for a friend is still paid for.
bool UI_YachtCreateRoomWnd::IsRoomFree() const { return m_isSelfRoom && ClientParty::Singleton().isBuy; }

// A change never pays for the room again, whatever length is chosen.
u32 UI_YachtCreateRoomWnd::RoomCost() const { return m_isCreate && !IsRoomFree() ? m_length.count : 0; }

PartyPot UI_YachtCreateRoomWnd::Reward() const
{
    return {static_cast<u32>(m_gemCount.Value()), static_cast<u32>(m_goldCount.Value())};
}

/// A change costs only what it adds to the prizes.
PartyPot UI_YachtCreateRoomWnd::AddedReward() const
{
    const PartyPot reward = Reward(), paid = m_isCreate ? PartyPot() : PartyPot{m_myParty.m_nGem, m_myParty.m_nGold};
    // The amounts are unsigned, so the subtraction must not go below 0. With 100 paid, a prize of
    // 150 adds 50, and a prize of 80 adds 80 - 80 = 0. RefusedBill turns down such a cut by
    // itself.
    return {reward.m_gem - std::min(reward.m_gem, paid.m_gem), reward.m_gold - std::min(reward.m_gold, paid.m_gold)};
}

/// Returns 0 while the host is not known, or cannot give a party of this kind.
u32 UI_YachtCreateRoomWnd::HostId() const
{
    // An anniversary needs a partner, and a couple id of 0 means there is none. A birthday does
    // not ask for one. RefusedBill turns the resulting 0 into a message.
    if (m_isSelfRoom)
        return m_isBirth || Relation::CoupleId() != 0 ? ClientPlayer::Singleton().RoleID() : 0;
    return m_myFriend1 && (m_isBirth || m_myFriend1->CoupleID() != 0) ? m_myFriend1->RoleID() : 0;
}

// ---- The bill

void UI_YachtCreateRoomWnd::OpenBill()
{
    // A party can be changed only once: any m_nChangeTime other than 0 keeps the bill shut. A new
    // party is not bound by this.
    const bool isChangeUsed = !m_isCreate && ClientParty::Singleton().myPartyInfo.m_nChangeTime != 0;
    // A length of 0 would make a party that ends as it starts.
    if (Refused({{isChangeUsed, "无修改次数", Tell::Box}, {m_length.timeliness == 0, "Room_NotOpenYet"}}))
        return;
    m_PayCostPanel->SetActive(true);
    m_PayRoomType->SetKey(m_isBirth ? "生日派对" : "游艇派对");
    ShowHostNames();
    const u32 start = static_cast<u32>(CommonFunc::ConvertDateTimeInt(m_chooseTime));
    // The length is in seconds: a party from 18.00 with a timeliness of 7200 ends at 20.00.
    m_PayRoomTime->SetText(PartyTime(start) + "-" + PartyTime(start + m_length.timeliness));

    const PartyPot reward = AddedReward();
    // For a change the room costs 0, so the currency only chooses the sprite beside that 0 and
    // leaves the sums alone.
    const MallCurrencyType currency = m_isCreate ? m_length.currencyType : kGem;
    PartyBill bill = BillFor(reward, currency, RoomCost());
    m_RoomCost->SetText(Format("{0}", RoomCost()));
    m_RoomCostSprite->SetSprite(CommonClass::GetCurrencySpriteName(currency));
    m_RewardGemCost->SetText(Format("{0}", reward.m_gem));
    m_RewardGlodCost->SetText(Format("{0}", reward.m_gold));
    m_AllGemCost->SetText(Format("{0}", bill[kGem]));
    m_AllGoldCost->SetText(Format("{0}", bill[kGold]));
    m_AllPtCost->SetText(Format("{0}", bill[kPt]));
    m_AllPtObj->SetActive(bill[kPt] != 0);
}

void UI_YachtCreateRoomWnd::ShowHostNames()
{
    const std::string own = ClientPlayer::Singleton().RoleInfo()->RoleName();
    const std::string host = m_isSelfRoom ? own : m_myFriend1 ? m_myFriend1->Name() : "";
    const std::string partner = m_isSelfRoom ? Relation::CoupleName() : m_myFriend1 ? m_myFriend1->CoupleName() : "";
    // Both names appear only for an anniversary with a known partner. Otherwise the host stands
    // alone.
    m_PayRoomHoster->SetText(m_isBirth || partner.empty()
                                 ? PlainText(host)
                                 : Format(Localization::Get("{0}&&{1}"), PlainText(host), PlainText(partner)));
}

// Shows the reason in a box. With closesBill the bill disappears once the player confirms it,
// which leads back to the settings. Without it the bill stays open behind the box.
void UI_YachtCreateRoomWnd::Refuse(std::string_view key, bool closesBill)
{
    UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get(key), m_life([this, closesBill] {
        if (closesBill)
            m_PayCostPanel->SetActive(false);
    }));
}

/// Tells the player what is wrong with the bill, and returns whether something was.
bool UI_YachtCreateRoomWnd::RefusedBill()
{
    const PartyPot reward = Reward();
    // Each prize is compared by itself and in full, not by what it adds. After 100 gems and 500
    // gold, a change to 200 gems and 400 gold is refused because of the gold.
    const bool isLess = !m_isCreate && (reward.m_gem < m_myParty.m_nGem || reward.m_gold < m_myParty.m_nGold);
    // Only the first fault found is told, so a missing host comes before everything else and the
    // purse comes last. The start time is checked here because it may have passed while the bill
    // was open.
    if (HostId() == 0)
        Refuse("房主设置错误", true);
    else if (!m_isSelfRoom && m_ePartyPower != EPartyAccessType::EPartyAccessType_None)
        Refuse("给他人开设房间不能设置权限", true);
    else if (m_chooseTime < ServerClock::CurDtServerTime())
        Refuse("设置的开启时间超过当前时间！", false);
    else if (isLess)
        Refuse("不能少于创建时的费用，请重新设置！", true);
    else if (!CanPay(BillFor(AddedReward(), m_length.currencyType, RoomCost())))
        Refuse("货币不足，请重新设置！", m_isCreate);
    else
        return false;
    return true;
}

void UI_YachtCreateRoomWnd::PayPartyCost()
{
    if (!RefusedBill())
        SendParty();
}

// ---- The requests

PartySetting UI_YachtCreateRoomWnd::Setting() const
{
    PartySetting setting;
    const CreateRoomType kind = m_isBirth ? CreateRoomType::Birthday : CreateRoomType::WeddingDay;
    // A change keeps the kind and the owner of the existing party, whatever the window shows.
    // Start, length, prizes and notice come from the window in both cases.
    setting.m_nType = m_isCreate ? static_cast<u8>(kind) : m_myParty.m_nType;
    setting.m_nStartTime = static_cast<u32>(CommonFunc::ConvertDateTimeInt(m_chooseTime));
    setting.m_nEndTime = setting.m_nStartTime + m_length.timeliness;
    setting.m_nOwnerID = m_isCreate ? HostId() : m_myParty.m_nOwnerID;
    setting.m_nGem = Reward().m_gem;
    setting.m_nGold = Reward().m_gold;
    setting.m_strDeclaration = partyNoticeInput->Value();
    // An empty notice is never sent as such by choice: a new party gets the standard invitation,
    // and a change falls back on the notice it already has.
    if (setting.m_strDeclaration.empty())
        setting.m_strDeclaration =
            Localization::Get(m_isCreate ? "快来参加我的派对吧!" : std::string_view(m_myParty.m_strDeclaration));
    // Access and invited friends belong to the player's own room only. For a friend's room the
    // fields keep their defaults, in line with RefusedBill, which turns down restricted access
    // there.
    if (m_isSelfRoom) {
        setting.m_nAccess = m_ePartyPower;
        setting.m_setFriend.assign(m_roomPowerList.begin(), m_roomPowerList.end());
    }
    return setting;
}

void UI_YachtCreateRoomWnd::SendParty()
{
    const PartySetting setting = Setting();
    // The notice is checked after Setting has filled it in, so a fallback text is checked too.
    if (NameRefused(setting.m_strDeclaration, {{NameFault::Sensitive, "ContainSensitiveWords"}}))
        return;
    // The mask goes up only after the check, because it is the reply, in OnCreated or OnChanged,
    // that takes it down. A refused notice sends nothing and would get no reply.
    m_sending = Hold<WaitMask>(m_shown);
    if (m_isCreate) {
        GameMsg_C2S_Party_Create msg;
        msg.m_setting = setting;
        ClientParty::Singleton().SendCreateParty(msg);
    } else {
        GameMsg_C2S_Party_Set msg;
        msg.m_setting = setting;
        ClientParty::Singleton().SendReSetParty(msg);
    }
}

void UI_YachtCreateRoomWnd::AskToCancel()
{
    // Declining does not lead back to the settings but closes the whole window.
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("点击确认将取消房间，取消房间不退还房间费用"),
        {this, &UI_YachtCreateRoomWnd::CancelParty}, {this, &UI_YachtCreateRoomWnd::Close});
}

/// Whatever the party is, the server expects these settings with a cancellation.
void UI_YachtCreateRoomWnd::CancelParty()
{
    // A cancellation travels as a change with m_bCancel set, so its answer arrives in OnChanged.
    // Setting must run first, since the fields below overwrite parts of its result. Neither the
    // bill nor the notice is checked on this way.
    GameMsg_C2S_Party_Set msg;
    msg.m_bCancel = true;
    msg.m_setting = Setting();
    msg.m_setting.m_nType = static_cast<u8>(CreateRoomType::Birthday);
    msg.m_setting.m_nEndTime = msg.m_setting.m_nStartTime;
    msg.m_setting.m_strDeclaration = "wowowowo";
    msg.m_setting.m_nOwnerID = ClientPlayer::Singleton().RoleID();
    m_sending = Hold<WaitMask>(m_shown);
    ClientParty::Singleton().SendReSetParty(msg);
}

// The lists are requested again even after a refusal. The window then stays open for another try,
// while a success closes it once the box is confirmed.
void UI_YachtCreateRoomWnd::OnCreated(const GameMsg_S2C_Party_CreateRes& reply)
{
    m_sending.reset();
    ListPartiesAnew();
    if (reply.m_nMsgCode != 0)
        TellCode(reply.m_nMsgCode, Tell::Box);
    else
        UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("创建成功"), {this, &UI_YachtCreateRoomWnd::Close});
}

void UI_YachtCreateRoomWnd::OnChanged(const GameMsg_S2C_Party_SetRes& reply)
{
    m_sending.reset();
    // The outcome is copied because the player answers the box after this handler has returned.
    // The window closes after a failure too, but only a successful cancellation requests the lists
    // again.
    const auto close = [this, isCancelled = reply.m_nMsgCode == 0 && reply.m_bCancel] {
        if (isCancelled)
            ListPartiesAnew();
        Close();
    };
    const std::string text =
        reply.m_nMsgCode != 0 ? RefusalText(reply.m_nMsgCode) : Localization::Get(reply.m_bCancel ? "取消房间成功" : "修改成功");
    UIMessageMgr::ShowMessageBoxOnlyOK(text, m_life(close));
}

void UI_YachtCreateRoomWnd::OnYachtBought(const GameMsg_S2C_Party_BuyRes& reply)
{
    // Owning the yacht changes what IsRoomFree returns, so the prices are shown anew. A refused
    // purchase leaves them as they are.
    if (reply.m_nMsgCode == 0)
        ShowPrices();
}

} // namespace Modules::UI
