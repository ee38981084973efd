/*
 * Lets the player plan a yacht party or change the one already booked. OnShowWnd decides which of
 * the two it is and fills the controls through ShowNewParty or ShowMyParty. After that the boxes,
 * pickers and input fields write the player's choices into members such as m_chooseTime, m_length
 * and m_roomPowerList. A change of kind or host ends in ShowHeads, which asks for profiles that
 * arrive later, and a wedding party whose host turns out to be unmarried falls back to
 * ShowDefaults.
 */
#include "client/social/party/create/UI_YachtCreateRoomWnd.h"

#include "client/core/events/Messenger.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/time/Spans.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/Relation.h"
#include "client/social/friends/FriendCommonDef.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

namespace {

constexpr i32 kMinutesAhead = 3; // A party can open so soon.
// The index is that of the box in roomPowerArray. The table is read both ways, from box to access
// on a tick and from access to box in ShowMyParty, so its order and length must match the three
// boxes.
constexpr EPartyAccessType kAccessOfBox[] = {
    EPartyAccessType::EPartyAccessType_None, EPartyAccessType::EPartyAccessType_Group, EPartyAccessType::EPartyAccessType_Friend};

/// Boxes tell only who is ticked; the one that loses its tick says nothing.
void OnTick(BoundList<UIToggle>& boxes, Lifetime& life, const std::function<void(int)>& handler)
{
    // Index and handler are captured by copy, because the loop variable and the temporary function
    // made at the call are both gone by the time a box is touched.
    for (int index = 0; index < boxes.size(); ++index)
        boxes[index].m_onChange.Add(life([handler, index](UIToggle* box) {
            if (box->Value())
                handler(index);
        }));
}

// The collider decides whether touches reach the box, and the alpha only shows it to the player.
void SetTouchable(SceneObject& box, bool isTouchable)
{
    Ref(box.Get<BoxCollider>())->SetEnabled(isTouchable);
    Ref(box.Get<UIWidget>())->SetAlpha(isTouchable ? 1 : 0.5f);
}

// Whole units only, as the division drops the rest: 7200 seconds give 2 hours, 86400 give 1 day,
// and 90000 would give 1 day as well.
std::string LengthText(u32 seconds)
{
    return seconds >= kDay ? Format("{0}{1}", seconds / kDay, Localization::Get("天"))
                           : Format("{0}{1}", seconds / kHour, Localization::Get("小时"));
}

} // namespace

WINDOW(UI_YachtCreateRoomWnd, ui_yacht_createroom, ui_select_room)

void UI_YachtCreateRoomWnd::InitWndOnAwake()
{
    m_CloseBtn->OnClick({this, &UI_YachtCreateRoomWnd::Close});
    m_CreateBtn->OnClick({this, &UI_YachtCreateRoomWnd::OpenBill});
    m_CancelBtn->OnClick({this, &UI_YachtCreateRoomWnd::AskToCancel});
    m_ClosePayBtn->OnClick(m_life([this] { m_PayCostPanel->SetActive(false); }));
    m_PayBtn->OnClick({this, &UI_YachtCreateRoomWnd::PayPartyCost});
    m_BuyRoomBtn->OnClick([] {
        if (!Refused({{ClientParty::Singleton().isBuy, "您已经购买过游艇"}}))
            UIManager::Open(UIFlag::ui_yacht_buyyacht);
    });

    OnTick(roomModeArray, m_life, [this](int box) { SetKind(box == 0); });
    OnTick(hostNameArray, m_life, [this](int box) { SetHost(box == 0); });
    // The day must be stored first, since TakeTypedTime builds the opening time from m_openDay and
    // the two fields.
    OnTick(openTimeArray, m_life, [this](int box) {
        m_openDay = box;
        TakeTypedTime();
    });
    OnTick(roomPowerArray, m_life, [this](int box) { m_ePartyPower = kAccessOfBox[box]; });
    // A box without a price row leaves the length as it was.
    OnTick(partyCostArray, m_life, [this](int box) {
        if (const Row<PartyRoomRate> rate = PartyPrice(static_cast<std::size_t>(box)))
            m_length = *rate;
    });

    // The current host is ticked again when the list opens. Without one the set holds 0, which
    // PickHost matches to a friend only if a friend has that id.
    m_HostNameBtn->OnClick(m_life([this] {
        const u32 host = m_hostFriendInfo ? m_hostFriendInfo->m_RoleID : 0;
        m_HostPopPanel->Open(m_friendList, {host});
    }));
    m_ChooseFriendPowerBtn->OnClick(m_life([this] { m_FriendPopPanel->Open(m_friendList, m_roomPowerList); }));
    m_HostPopPanel->m_onPicked.Add({this, &UI_YachtCreateRoomWnd::PickHost});
    m_FriendPopPanel->m_onPicked.Add({this, &UI_YachtCreateRoomWnd::PickGuests});

    // A field is read when the player submits it and when it loses the focus.
    for (UIInput* input : {timeInput_H.Get(), timeInput_M.Get()}) {
        input->m_onSubmit.Add({this, &UI_YachtCreateRoomWnd::TakeTypedTime});
        UIEventListener::Get(input->Object()).m_onSelect.Add({this, &UI_YachtCreateRoomWnd::TakeTypedTime});
    }
    partyNoticeInput->m_onSubmit.Add({this, &UI_YachtCreateRoomWnd::TakeNotice});
    UIEventListener::Get(partyNoticeInput->Object()).m_onSelect.Add({this, &UI_YachtCreateRoomWnd::TakeNotice});
    m_goldCount.Bind({.m_plus = m_AddGold.Get(), .m_input = goldInput.Get()});
    m_gemCount.Bind({.m_plus = m_AddGem.Get(), .m_input = gemInput.Get()});
    // Counter and box follow each other: a new gem count sets the box through OnGemReward, and a
    // touch on the box sets the count through SwitchGemReward.
    m_gemCount.m_onChange.Add({this, &UI_YachtCreateRoomWnd::OnGemReward});
    gameRewardArray->m_onChange.Add({this, &UI_YachtCreateRoomWnd::SwitchGemReward});
}

void UI_YachtCreateRoomWnd::RegisterMessage()
{
    Messenger::AddListener(ClientParty::str_CallBackCreateParty, {m_shown, this, &UI_YachtCreateRoomWnd::OnCreated});
    Messenger::AddListener(ClientParty::str_CallBackReSetParty, {m_shown, this, &UI_YachtCreateRoomWnd::OnChanged});
    Messenger::AddListener(ClientParty::str_CallBackBuyYacht, {m_shown, this, &UI_YachtCreateRoomWnd::OnYachtBought});
}

void UI_YachtCreateRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const bool* isNew = wndData.Get<bool>();
    m_myParty = ClientParty::Singleton().myPartyInfo;
    // A new party is the default. Only an explicit false together with an existing party leads to
    // a change, so false with a party id of 0 still plans a new one.
    m_isCreate = !isNew || *isNew || m_myParty.m_nPartyID == 0;
    m_friendList = Friends::ListFriend();
    // Both pickers get this list, and PickGuests joins the names in its order, so it is sorted
    // before either is filled.
    FriendCommonDef::Sort(m_friendList);
    _title->SetKey(m_isCreate ? "创建房间" : "修改房间");
    m_SureBtnLabel->SetKey(m_isCreate ? "创建房间" : "修改房间");
    m_CancelBtn->Object().SetActive(!m_isCreate);
    gameTips->SetActive(!m_isCreate);
    m_PayCostPanel->SetActive(false);

    // The day is fixed when the window opens. The labels and TakeTypedTime both count from it, so
    // box 1 keeps meaning the date on its label even if midnight passes meanwhile.
    m_today = ServerClock::CurDtServerTime().Date();
    for (int day = 0; day < m_dayLabels.size(); ++day) {
        const DateTime date = m_today + day * kDay;
        m_dayLabels[day].SetText(Format("{0:D2}/{1:D2}", date.Month(), date.Day()));
    }
    ShowPrices();
    if (m_isCreate)
        ShowNewParty();
    else
        ShowMyParty();
}

void UI_YachtCreateRoomWnd::ShowNewParty()
{
    openTimeArray[0].Set(true, false);
    // Midnight of today is never later than now, so SetOpenTime turns it into the earliest time
    // that is possible.
    SetOpenTime(m_today);
    roomPowerArray[0].Set(true, false);
    partyCostArray[0].Set(true, false);
    if (const Row<PartyRoomRate> rate = PartyPrice(0))
        m_length = *rate;
    ShowRewards(PartyPot::Least());
    ShowDefaults();
}

/// What the party is and who gives it cannot be changed any more, nor can its length.
void UI_YachtCreateRoomWnd::ShowMyParty()
{
    m_isBirth = m_myParty.m_nType == static_cast<u8>(CreateRoomType::Birthday);
    roomModeArray[m_isBirth ? 0 : 1].Set(true, false);
    hostNameArray[0].Set(true, false);
    // The length is taken from the booked times, and the box whose price row has the same length
    // gets the tick. If no row fits, none is ticked here.
    m_length.timeliness = m_myParty.m_nEndTime - m_myParty.m_nStartTime;
    for (int index = 0; index < partyCostArray.size(); ++index) {
        const Row<PartyRoomRate> rate = PartyPrice(static_cast<std::size_t>(index));
        if (rate && rate->timeliness == m_length.timeliness)
            partyCostArray[index].Set(true, false);
    }
    // The ticks stay visible, but these three groups no longer react to touches.
    for (BoundList<UIToggle>* fixed : {&roomModeArray, &hostNameArray, &partyCostArray})
        for (int index = 0; index < fixed->size(); ++index)
            SetTouchable((*fixed)[index].Object(), false);
    m_HostNameBtn->SetOn(false);

    const DateTime start = CommonFunc::ConvertIntDateTime(m_myParty.m_nStartTime);
    // The box is the number of days from today, kept within the three on offer. A start two days
    // ahead gives 2, and one that was yesterday gives -1, which becomes 0.
    m_openDay = std::clamp(static_cast<i32>((start.Date() - m_today) / kDay), 0, openTimeArray.size() - 1);
    openTimeArray[m_openDay].Set(true, false);
    SetOpenTime(start);

    const auto known = std::ranges::find(kAccessOfBox, m_myParty.m_nAccess);
    // An access that has no box of its own falls back to the first box, and m_ePartyPower is set
    // to match it.
    const int access = known == std::end(kAccessOfBox) ? 0 : static_cast<int>(known - kAccessOfBox);
    m_ePartyPower = kAccessOfBox[access];
    roomPowerArray[access].Set(true, false);
    // The picker is opened only to hand it the invited friends, then hidden at once. PickGuests
    // reads them back from it and fills the list and the label, just as after a choice by the
    // player.
    m_FriendPopPanel->Open(m_friendList, {m_myParty.m_setFriend.begin(), m_myParty.m_setFriend.end()});
    m_FriendPopPanel->Object().SetActive(false);
    PickGuests();
    partyNoticeInput->SetValue(m_myParty.m_strDeclaration);
    ShowRewards({m_myParty.m_nGem, m_myParty.m_nGold});
    ShowHeads();
}

// Columns without a price row are hidden. SetHost and ShowDefaults call this again, so that the
// line over the prices follows IsRoomFree.
void UI_YachtCreateRoomWnd::ShowPrices()
{
    for (int index = 0; index < partyCostArray.size(); ++index) {
        const Row<PartyRoomRate> rate = PartyPrice(static_cast<std::size_t>(index));
        partyCostArray[index].Object().SetActive(static_cast<bool>(rate));
        if (!rate)
            continue;
        m_roomKeepTimeLabel[index].SetText(LengthText(rate->timeliness));
        m_dayCosts[index].SetText(Format("{0}", rate->count));
        m_dayCurrencies[index].SetSprite(CommonClass::GetCurrencySpriteName(rate->currencyType));
        m_blackLine[index].SetActive(IsRoomFree());
    }
}

// ---- The host

void UI_YachtCreateRoomWnd::ShowDefaults()
{
    // Resets to a birthday party given by the player, which needs no partner. The boxes below are
    // set without their signal, hence the fields are written by hand here.
    m_isBirth = m_isSelfRoom = true;
    roomModeArray[0].Set(true, false);
    hostNameArray[0].Set(true, false);
    ShowPrices();
    ShowHeads();
}

void UI_YachtCreateRoomWnd::SetKind(bool isBirthday)
{
    m_isBirth = isBirthday;
    ShowHeads();
}

void UI_YachtCreateRoomWnd::SetHost(bool isSelf)
{
    m_isSelfRoom = isSelf;
    ShowPrices();
    ShowHeads();
}

void UI_YachtCreateRoomWnd::ShowHeads()
{
    // The old friend's profile must not stand for the new choice. TakeFriend sets it again when
    // the answer comes.
    m_myFriend1 = nullptr;
    for (PersonCell* head : {m_B_Head.Get(), m_M_Head1.Get(), m_M_Head2.Get()})
        head->Clear();
    m_B_Head->Object().SetActive(m_isBirth);
    m_couple->SetActive(!m_isBirth);
    if (m_isSelfRoom)
        ShowSelfHeadInfo();
    else
        ShowFriendHeadInfo();
}

void UI_YachtCreateRoomWnd::ShowSelfHeadInfo()
{
    if (m_isBirth)
        return m_B_Head->Show(Person::Self());
    // Only a wedding party gets here. ShowDefaults returns to a birthday, which leaves through the
    // branch above, so the message does not come up a second time.
    if (Relation::CoupleId() == 0 || !Relation::IsMarried())
        return UIMessageMgr::ShowMessageBoxOnlyOK(
            Localization::Get("您还没有结婚哦，快去结婚吧!"), {this, &UI_YachtCreateRoomWnd::ShowDefaults});
    m_M_Head1->Show(Person::Self());
    m_M_Head2->Ask(Relation::CoupleId());
}

void UI_YachtCreateRoomWnd::ShowFriendHeadInfo()
{
    // Until a friend is picked the heads stay empty, and PickHost comes back here through
    // ShowHeads.
    if (m_hostFriendInfo)
        (m_isBirth ? *m_B_Head : *m_M_Head1).Ask(m_hostFriendInfo->m_RoleID, {this, &UI_YachtCreateRoomWnd::TakeFriend});
}

void UI_YachtCreateRoomWnd::TakeFriend(const Shared<OtherPlayerInfo>& profile)
{
    m_myFriend1 = profile;
    if (m_isBirth)
        return;
    // Whether a friend is married is known only from the profile, so this check comes after the
    // head has been asked for. ShowDefaults then drops the profile through ShowHeads.
    if (profile->CoupleID() == 0 || profile->CoupleDayData() == 0)
        return UIMessageMgr::ShowMessageBoxOnlyOK(
            Localization::Get("您的好友还没有结婚！"), {this, &UI_YachtCreateRoomWnd::ShowDefaults});
    m_M_Head2->Ask(profile->CoupleID());
}

void UI_YachtCreateRoomWnd::PickHost()
{
    m_hostFriendInfo = nullptr;
    for (const Shared<FriendInfo>& one : m_friendList)
        if (m_HostPopPanel->Picked().contains(one->m_RoleID))
            m_hostFriendInfo = one;
    // Without a choice that is in the friend list the panel stays open.
    if (!m_hostFriendInfo)
        return;
    m_HostPopPanel->Object().SetActive(false);
    m_ChooseNameLabel->SetText(PlainText(m_hostFriendInfo->m_Name));
    // While the player is the host the friend is only remembered, and the heads change once the
    // other host box is ticked.
    if (!m_isSelfRoom)
        ShowHeads();
}

// The set is rebuilt from the friend list, so an invited player who is no longer a friend drops
// out, also when ShowMyParty loads a booked party.
void UI_YachtCreateRoomWnd::PickGuests()
{
    m_roomPowerList.clear();
    std::string names;
    for (const Shared<FriendInfo>& one : m_friendList)
        if (m_FriendPopPanel->Picked().contains(one->m_RoleID)) {
            m_roomPowerList.insert(one->m_RoleID);
            names += (names.empty() ? "" : ", ") + PlainText(one->m_Name);
        }
    m_ChoosePowerLabel->SetText(names.empty() ? Localization::Get("Party_ChooseFriends") : names);
}

// ---- The opening time

/// A time that is over becomes the next one that is possible, so the fields always show when the party opens.
void UI_YachtCreateRoomWnd::SetOpenTime(const DateTime& time)
{
    // At 14:30:20 a typed 14:30 is already over, so it becomes 14:33:20 and, without the seconds,
    // 14:33.
    const DateTime now = ServerClock::CurDtServerTime();
    const DateTime next = time > now ? time : now + kMinutesAhead * 60;
    m_chooseTime = next.Date() + (next.Hour() * kHour + next.Minute() * kMinute); // A party opens with its minute.
    timeInput_H->SetValue(Format("{0:D2}", m_chooseTime.Hour()));
    timeInput_M->SetValue(Format("{0:D2}", m_chooseTime.Minute()));
}

void UI_YachtCreateRoomWnd::TakeTypedTime()
{
    const DateTime now = ServerClock::CurDtServerTime();
    // Text that is no number counts as the current hour or minute, and numbers out of range go to
    // the nearest limit. With tomorrow ticked, 25 and 7 become 23:07 tomorrow.
    const i32 hour = std::clamp(Parse<i32>(timeInput_H->Value()).value_or(now.Hour()), 0, 23);
    const i32 minute = std::clamp(Parse<i32>(timeInput_M->Value()).value_or(now.Minute()), 0, 59);
    SetOpenTime(m_today + m_openDay * kDay + hour * kHour + minute * 60);
}

// ---- The invitation and the rewards

void UI_YachtCreateRoomWnd::TakeNotice()
{
    constexpr i32 kWidest = 40;
    // The text is copied before it is altered. Line breaks become spaces, and the shortened result
    // goes back into the field, so the player sees what is left of it.
    std::string notice(Trim(partyNoticeInput->Value()));
    std::ranges::replace(notice, '\n', ' ');
    partyNoticeInput->SetValue(CommonFunc::GetStringByLength(notice, kWidest));
}

void UI_YachtCreateRoomWnd::ShowRewards(const PartyPot& start)
{
    SetRewards(start);
    // The box follows the value the counter holds after SetRewards, not the one that was asked
    // for.
    gameRewardArray->Set(m_gemCount.Value() > 0, false);
    gameRewardArray->Object().SetActive(PartyPot::Least().m_gem == 0); // Else gems are a part of every party.
}

void UI_YachtCreateRoomWnd::SetRewards(const PartyPot& pot)
{
    const PartyPot least = PartyPot::Least(), most = PartyPot::Most();
    m_goldCount.Set(static_cast<int>(least.m_gold), static_cast<int>(most.m_gold), static_cast<int>(pot.m_gold));
    m_gemCount.Set(static_cast<int>(least.m_gem), static_cast<int>(most.m_gem), static_cast<int>(pot.m_gem));
}

void UI_YachtCreateRoomWnd::SwitchGemReward()
{
    // The remembered gems are read before the current ones replace them. With 50 gems, switching
    // off remembers 50 and sets the least the counter allows; switching on again brings the 50
    // back.
    const u32 gems = gameRewardArray->Value() ? m_tempgem : 0;
    m_tempgem = Reward().m_gem;
    SetRewards({gems, Reward().m_gold});
}

// The box is set without its signal, otherwise SwitchGemReward would answer and exchange the
// amounts.
void UI_YachtCreateRoomWnd::OnGemReward() { gameRewardArray->Set(m_gemCount.Value() > 0, false); }

} // namespace Modules::UI
