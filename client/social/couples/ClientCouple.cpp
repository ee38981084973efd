/*
 * Keeps the local player's couple state in step with the server: the partner record, diary, rings,
 * action cards, love letters and matched meetings. RegisterMessage and its three helpers bind
 * server messages to handlers, which store what arrived and tell listeners by broadcast, so that
 * these can read the new state from here. The partner record itself lives in Relation. Apart from
 * the plain reset in ClearData, it is replaced through SetCoupleInfo, which works out whether the
 * partner really changed. Update runs down the clock of a meeting.
 */
#include "client/social/couples/ClientCouple.h"

#include "client/config/OtherSex.h"
#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/room/MeetMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/Friends.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/RoomEvents.h"
#include "client/social/couples/CoupleEvents.h"
#include "client/social/couples/letters/RelationWindows.h"
#include "client/social/friends/Invitations.h"
#include "client/social/wedding/WeddingEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientCouple)

namespace {

// Gives the partner as seen by the local player, and 0 when there is no record. SetCoupleInfo
// compares two records with it.
u32 PartnerIn(const Shared<CCoupleInfo>& couple)
{
    u32 partner = 0;
    if (couple)
        couple->TryGetCoupleId(ClientPlayer::Singleton().RoleID(), partner);
    return partner;
}

// OnCardsSync and OnCardsRemoved call this once, after the whole message is applied, so listeners
// don't see a half-updated list.
void AnnounceCards()
{
    Messenger::Broadcast(MessengerEventDef::RefreshSelectCoupleCardsWnd);
    Messenger::Broadcast(MessengerEventDef::RefreshCoupleCards);
}

} // namespace

void ClientCouple::RegisterMessage()
{
    // The message is merged by item id: a ring already known is replaced, and rings it leaves out
    // stay in the dictionary.
    const auto usedRings = [this](const GameMsg_S2C_SyncUsedRing& msg) {
        for (const CoupleUsedRing& ring : msg.m_listRing)
            m_held.m_UsedRingDic.Set(ring.m_nItemID, MakeShared<CoupleUsedRing>(ring));
    };
    const auto diary = [this](const GameMsg_S2C_CoupleDiary_SynInfo& msg) {
        m_held.m_PublishCount = msg.m_nPublishCount;
        m_held.m_CoupleDiary = MakeShared<CoupleDiary>(msg.m_coupleDairy);
        Messenger::Broadcast(str_DiaryChanged);
    };
    // The event carries no data, so the room id and password must be stored before it is raised.
    // They stay until ForgetRole.
    const auto weddingRoom = [this](const GameMsg_S2C_NotifyCreateWeddingRoom& msg) {
        LoversCreateRoomID = msg.m_nRoomID;
        LoversCreateRoomPwd = msg.m_strPassword;
        Messenger::Broadcast(str_LoverCreateWeedingRoom);
    };
    auto client = AppInterface::Requests<CoupleRequests>();
    client.RegMsg_Couple_PushUsedRing(m_life(usedRings));
    client.RegMsgCoupleDiarySynInfo(m_life(diary));
    client.RegMsg_NotifyCreateWeddingRoom(m_life(weddingRoom));
    client.RegMsg_Couple_ReceiveCoupleRequest({this, &ClientCouple::OnLoveLetter});
    client.RegMsg_SyncCoupleAction({this, &ClientCouple::OnCardsSync});
    client.RegMsg_RemoveCoupleAction({this, &ClientCouple::OnCardsRemoved});
    client.RegMsg_NotifyDivorced({this, &ClientCouple::OnDivorced});
    client.RegMsg_Couple_LoveLetterReply({this, &ClientCouple::OnLoveLetterReply});
    client.RegMsg_NotifyCoupleDiary_CheckIn({this, &ClientCouple::OnCheckIn});
    RegisterRecordChanges();
    RegisterRings();
    RegisterMeeting();
}

void ClientCouple::RegisterRecordChanges()
{
    // A message without a couple becomes a null record. RefreshPlayerInfo is raised here as well
    // because SetCoupleInfo stays silent when the partner is the same, though other fields of the
    // record may be new.
    const auto record = [this](const GameMSG_S2C_PushCoupleInfo& msg) {
        SetCoupleInfo(msg.m_haveCouple ? MakeShared<CCoupleInfo>(msg.m_coupleInfo) : nullptr);
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    };
    // The text comes from the message, so unlike OnDivorced this needs no partner record and tells
    // the news even when none is held.
    const auto separated = [this](const GameMsg_S2C_NotifydHasBeenSeparated& msg) {
        Messenger::Broadcast(MessengerEventDef::Baby_IsCanCarryInRoom, false);
        Invitations::Singleton().TellNews(Format(Localization::Get("你被{0}分手了"), PlainText(msg.m_strSeparatedBy)));
        ClearCouple();
    };
    const auto intimacy = [this](const GameMSG_S2C_UpdateCoupleIntimacy& msg) {
        if (CoupleInfo())
            CoupleInfo()->m_nIntimacy = static_cast<i32>(msg.m_nIntimacy);
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    };
    // The message names no role: the new name is the partner's, and the partner's side of the
    // record decides which field takes it. The cached profile is dropped too, as it would still
    // hold the old name.
    const auto partnerRenamed = [this](const GameMSG_S2C_UpdateCoupleName& msg) {
        if (const Shared<CCoupleInfo>& couple = CoupleInfo())
            (couple->IsMale(CoupleId()) ? couple->m_strMaleName : couple->m_strFemaleName) = msg.m_strNewName;
        ClientProfiles::Singleton().ClearOtherPlayerInfoCache(CoupleId());
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    };
    // Either of the two may have changed their words, so the role id picks the side. An id that
    // matches neither changes nothing, but the refresh is still raised.
    const auto declared = [this](const GameMSG_S2C_NotifyChangeLoveDeclaration& msg) {
        const Shared<CCoupleInfo>& couple = CoupleInfo();
        if (couple && msg.m_nRoleID == couple->m_nMaleID)
            couple->m_strMaleDeclaration = msg.m_strLoveDeclaration;
        else if (couple && msg.m_nRoleID == couple->m_nFemaleID)
            couple->m_strFemaleDeclaration = msg.m_strLoveDeclaration;
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    };
    auto client = AppInterface::Requests<CoupleRequests>();
    client.RegMsg_Couple_PushCoupleInfo(m_life(record));
    client.RegMsg_Couple_NotifySeparated(m_life(separated));
    client.RegMsg_Couple_UpdateCoupleIntimacy(m_life(intimacy));
    client.RegMsg_Couple_UpdateCoupleName(m_life(partnerRenamed));
    client.RegMsg_Couple_NotifyChangeLoveDeclaration(m_life(declared));
}

void ClientCouple::RegisterRings()
{
    // Replaces the ring state as a whole. These values sit outside m_held, which is why ClearData
    // resets each of them by name.
    const auto sync = [this](const GameMsg_S2C_Ring_SyncInfo& msg) {
        const RingBaseInfo& info = msg.m_ringInfo;
        coupleName = info.m_strCoupleName;
        divorceTime = info.m_nDivorceTime;
        requestDivorce = info.m_bRequestDivorce;
        ringManager.InitRingDic(info.m_nEquipRingID, info.m_nEquipEffectID, info.m_nCoupleRingStar, info.m_setRingID);
    };
    // Effect 0 means that the partner took the effect off, and picks the second tip. Any other id
    // counts as a newly chosen effect.
    const auto partnerChoseEffect = [this](const GameMsg_S2C_Ring_NotifyEquipEffect& msg) {
        ringManager.UseEffect(msg.m_nEffectID);
        Messenger::Broadcast(RoomEvents::str_RingNotifyEquipEffect, msg.m_nEffectID);
        Modules::UI::UIMessageMgr::ShowMessageTipsById(msg.m_nEffectID != 0 ? "您的伴侣启用了新的特效" : "您的伴侣卸下了原特效");
    };
    const auto partnerStars = [this](const GameMsg_S2C_Ring_NotifyStarChange& msg) {
        ringManager.SetCoupleRingStar(msg.m_nCoupleRingStar);
        Messenger::Broadcast(str_UpdateCoupleStar);
    };
    auto client = AppInterface::Requests<CoupleRequests>();
    client.RegistRingSyncInfo(m_life(sync));
    client.RegistRingNotifyEquipEffect(m_life(partnerChoseEffect));
    client.RegistRingNotifyStarChange(m_life(partnerStars));
}

void ClientCouple::RegisterMeeting()
{
    const auto ended = [this](const GameMsg_S2C_Meet_NotifyEndMatch&) {
        EndMeet();
        Messenger::Broadcast(MessengerEventDef::EndCurrMeet);
    };
    // One finished quest only sets the flag. The meeting moves on to Selecting when the message
    // says that all are finished, and no event is raised from here.
    const auto questDone = [this](const GameMsg_S2C_Meet_NotifyQuestFinished& msg) {
        m_held.meetInfo.m_bFinished = true;
        if (msg.m_bAllFinish)
            m_held.meetInfo.m_nState = EMeetState::EMeetState_Selecting;
    };
    const auto newQuest = [this](const GameMsg_S2C_Meet_NotifyNewQuest& msg) {
        m_held.meetInfo.m_bFinished = false;
        m_held.meetInfo.RefreshQuestId(msg.m_nQuestId);
        Messenger::Broadcast(MessengerEventDef::RefreshMeetTaskInfo);
    };
    // The message doesn't say who liked the player; it can only be the current match. Without a
    // match there is no role to store, so it is ignored.
    const auto liked = [this](const GameMsg_S2C_Meet_NotifyBeLiked&) {
        if (!m_held.meetInfo.HadMatch())
            return;
        m_held.meetInfo.m_nLikedRole = m_held.meetInfo.m_nMatchRole;
        Messenger::Broadcast(MessengerEventDef::MeetNotifyBeLiked);
    };
    // The meeting is ended before the result is broadcast, so listeners already find it closed.
    // Two who became a couple also have a diary by then.
    const auto outcome = [this](const GameMsg_S2C_Meet_NotifyMeetRes& msg) {
        EndMeet();
        if (msg.m_nRes == EMeetRes::EMeetRes_BeCouple)
            MeetBecomeLoverInitDairyData();
        Messenger::Broadcast(MessengerEventDef::NotifyMeetRes, msg);
    };
    auto client = AppInterface::Requests<CoupleRequests>();
    client.RegMsg_Meet_Sync({this, &ClientCouple::OnMeetSync});
    client.RegMsg_Meet_NotifyEndMatch(m_life(ended));
    client.RegMsg_Meet_NotifyQuestFinished(m_life(questDone));
    client.RegMsg_Meet_NotifyNewQuest(m_life(newQuest));
    client.RegMsg_Meet_NotifyBeLiked(m_life(liked));
    client.RegMsg_Meet_NotifyMeetRes(m_life(outcome));
}

// Resets silently: the record is nulled directly rather than through SetCoupleInfo, so no break-up
// is announced and no quests are cleared. Love letters, pending refusals and the wedding room are
// left to ForgetRole.
void ClientCouple::ClearData()
{
    Relation::Singleton().m_couple = nullptr;
    Relation::Singleton().isEnterMeetRoomFromOtherStage = false;
    m_held = {};
    totalTime = 0;
    ringManager = {};
    coupleName.clear();
    divorceTime = 0;
    requestDivorce = false;
}

void ClientCouple::ForgetRole()
{
    LoversCreateRoomID = 0;
    LoversCreateRoomPwd = {};
    m_loveLetters.clear();
    m_refusers.clear();
}

// Stores the record in every case, but announces only a change of partner. From partner 7 to a
// newer record with partner 7, the fields are replaced and nothing is raised; from none to 7, or
// from 7 to 9, the rest runs.
void ClientCouple::SetCoupleInfo(Shared<CCoupleInfo> couple)
{
    const Shared<CCoupleInfo> before = std::exchange(Relation::Singleton().m_couple, couple);
    // Comparing partners alone isn't enough: no record reads as 0, and so could a record in which
    // the local player isn't found.
    if (bool(before) == bool(couple) && PartnerIn(before) == PartnerIn(couple))
        return;
    // Both sides are dropped, since the profiles of the former and the new partner may each still
    // show the old relation.
    for (const Shared<CCoupleInfo>& changed : {before, couple})
        ClientProfiles::Singleton().ClearOtherPlayerInfoCache(PartnerIn(changed));
    Messenger::Broadcast(MessengerEventDef::BecomeOrBreakCouple);
    // A new couple has no use for waiting letters. Without a partner, the couple quests go
    // instead, and the task tags are refreshed after that.
    if (couple)
        return ClearAllLoveLetters();
    ClientTask::Singleton().ClearCoupleQuestDatas();
    Messenger::Broadcast(MessengerEventDef::RefreshTaskWndTagStatus);
}

// Shared end of a separation and a divorce. The record goes first, so listeners to the later
// events find the player single. Rings and action cards are kept.
void ClientCouple::ClearCouple()
{
    SetCoupleInfo(nullptr);
    m_held.m_CoupleDiary = nullptr;
    Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    m_held.meetInfo.m_bAuto = true;
    Messenger::Broadcast(MessengerEventDef::MeetChangeStateRes, 0);
}

// With no record there is nothing left to end, so a repeated notice is ignored and the player
// isn't told twice.
void ClientCouple::OnDivorced()
{
    if (Single())
        return;
    // Must come before ClearCouple, which drops the record that the partner's name is taken from.
    Invitations::Singleton().TellNews(
        Format(Localization::Get("{0}解除了与您的伴侣关系，别太伤心，失去一棵树前面还有一片森林。"), PlainText(CoupleName())));
    ClearCouple();
    Messenger::Broadcast(MessengerEventDef::RefreshChurchMapData);
    Messenger::Broadcast(MessengerEventDef::RefreshRoomRing);
}

// Looks from the side of ownerID, not the local player, so it also serves other people's records.
// The output is emptied first so that an old name can't survive a failed lookup. The parameter
// hides the member of the same name, which stays untouched.
bool ClientCouple::TryGetCoupleName(u32 ownerID, const Shared<CCoupleInfo>& coupleInfo, std::string& coupleName)
{
    coupleName.clear();
    u32 partner = 0;
    return coupleInfo && coupleInfo->TryGetCoupleId(ownerID, partner) && coupleInfo->TryGetName(partner, coupleName);
}

// Boy is just a filler for a single player, so check Single first where it matters. A nonzero
// m_nCoupleSex marks a couple of the same sex.
Sex_Type ClientCouple::GetLoverSexType() const
{
    if (Single())
        return Sex_Type::Boy;
    const Sex_Type own = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    return CoupleInfo()->m_nCoupleSex != 0 ? own : OtherSex(own);
}

std::string ClientCouple::WeddingDay() const
{
    if (!IsMarried())
        return {};
    // Month and day are padded before they enter the translated text, so translations need only
    // plain slots: month 5 and day 3 come out as 05 and 03. Unmarried players get an empty string.
    const DateTime day = CommonFunc::ConvertIntDateTime(CoupleInfo()->m_nMarriageDate);
    return Format(
        Localization::Get("{0} 年 {1} 月 {2} 日"), day.Year(), Format("{0:D2}", day.Month()), Format("{0:D2}", day.Day()));
}

// Type 1 makes a Special letter and anything else a Normal one. A type of 2 is logged as an error,
// yet the letter is still kept.
void ClientCouple::OnLoveLetter(const GameMsg_S2C_ReceiveCoupleRequest& msg)
{
    if (msg.m_nConfessionType > 1)
        Log::Error("Unknown LoveLetterStyle: {0}", msg.m_nConfessionType);
    if (Friends::IsInBlackList(msg.m_nSenderID))
        return;
    // Sender and text together identify a letter. The same sender with other words adds a second
    // one.
    const auto known = std::ranges::find_if(m_loveLetters, [&](const Shared<LoveLetter>& letter) {
        return letter->SenderId == msg.m_nSenderID && letter->Content == msg.m_strConfession;
    });
    if (known != m_loveLetters.end()) // It comes again with a login, or when its writer has a new name.
        (*known)->SenderName = msg.m_strSenderName;
    else
        m_loveLetters.push_back(MakeShared<LoveLetter>(msg.m_nSenderID, static_cast<Sex_Type>(msg.m_nSex), msg.m_strSenderName,
            msg.m_strConfession, msg.m_nConfessionType == 1 ? LoveLetterStyle::Special : LoveLetterStyle::Normal));
    Messenger::Broadcast(CheckLoveLetter);
}

// Three outcomes, checked in order: an error text is shown as a tip, a refusal is told by name,
// and an acceptance makes the couple.
void ClientCouple::OnLoveLetterReply(const GameMSG_S2C_LoveLetterReply& msg)
{
    const CLoveLetterReply& reply = msg.m_replyLoveLetter;
    if (!reply.m_strError.empty())
        return Modules::UI::TellResult(reply.m_strError, Modules::UI::Tell::Tip);
    if (!reply.m_bAccept)
        return TellRefusal(reply.m_nTargetID);
    SetCoupleInfo(MakeShared<CCoupleInfo>(reply.m_CoupleInfo));
    // A fresh diary replaces whatever was held, unlike after a meeting. It must be in place before
    // RefreshPlayerInfo, whose listeners may read it.
    m_held.m_CoupleDiary = MakeShared<CoupleDiary>();
    m_held.m_PublishCount = 0;
    Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    Invitations& queue = Invitations::Singleton();
    queue.Ask({Invitations::Kind::News, {}, queue.m_lasting([] { Modules::UI::UI_BecomeLoversWnd::Create(); })});
    ClientBaby::Singleton().GetBabies(); // The new partner's are the couple's.
}

/// A refusal carries only the role id, so the name comes from the profile.
void ClientCouple::TellRefusal(u32 roleId)
{
    // The request is kept in a member map, one entry for each role, so it outlives this call while
    // the profile is on its way.
    m_refusers[roleId].Ask(roleId, [](const Shared<OtherPlayerInfo>& profile) {
        Invitations::Singleton().TellNews(Format(Localization::Get("{0}拒绝与你结为情侣."), PlainText(profile->Name())));
    });
}

// The diary changes only on code 0 and with both a diary and a record, as the record tells whose
// check-in time to set. The result is broadcast in any case, so listeners must look at the code
// themselves.
void ClientCouple::OnCheckIn(const GameMsg_S2C_CoupleDiary_CheckInRes& msg)
{
    if (const Shared<CoupleDiary>& diary = m_held.m_CoupleDiary; msg.m_nMsgCode == 0 && diary && CoupleInfo()) {
        diary->m_nCheckInCount = msg.m_nCheckInCount;
        diary->m_nAccumIntimacy = msg.m_nAccumIntimacy;
        (CoupleInfo()->IsMale(msg.m_nRoleID) ? diary->m_nMaleCheckInTime : diary->m_nFemaleCheckInTime) = msg.m_bCheckInTime;
    }
    Messenger::Broadcast(str_CoupleCheckInRes, msg);
}

// A diary that is already held is kept, as the server's own may have arrived before the result of
// the meeting.
void ClientCouple::MeetBecomeLoverInitDairyData()
{
    if (m_held.m_CoupleDiary)
        return;
    m_held.m_PublishCount = 0;
    m_held.m_CoupleDiary = MakeShared<CoupleDiary>();
}

void ClientCouple::ClearLoveLetter(const Shared<LoveLetter>& letter)
{
    std::erase(m_loveLetters, Shared<LoveLetter>(letter)); // The argument may be an element of the list.
    Messenger::Broadcast(CheckLoveLetter);
}

void ClientCouple::ClearAllLoveLetters()
{
    m_loveLetters.clear();
    Messenger::Broadcast(CheckLoveLetter);
}

Shared<CoupleAction> ClientCouple::GetCoupleAction(u32 id) const
{
    const auto found = std::ranges::find(m_held.m_coupleActions, id, &CoupleAction::m_nID);
    return found == m_held.m_coupleActions.end() ? nullptr : *found;
}

std::vector<u32> ClientCouple::UsedCoupleActions() const
{
    std::vector<u32> used;
    for (const Shared<CoupleAction>& card : m_held.m_coupleActions)
        if (card->m_bUsed)
            used.push_back(card->m_nID);
    return used;
}

// Covers both orders of arrival: if the cards are already loaded, the callback runs at once,
// otherwise with the first sync. There is one slot, so a new listener replaces the last, and it
// stays set and runs again with each later sync.
void ClientCouple::ListenCoupleActionDone(Callback<> done)
{
    m_coupleAcionDone = std::move(done);
    CheckCoupleActionDone();
}

void ClientCouple::CheckCoupleActionDone() const
{
    // Runs a copy, because the callback may itself call ListenCoupleActionDone and replace the
    // member while it is running.
    if (const Callback<> done = m_coupleAcionDone; m_held.coupleActionLoaded)
        done();
}

void ClientCouple::OnCardsSync(const GameMsg_S2C_CoupleAction_Sync& msg)
{
    // Merges instead of replacing the list. With 3 and 5 held, a sync of 5 and 8 leaves 3, 5 and
    // 8. Card 5 is overwritten in place, so those who hold its pointer see the new values.
    for (const CoupleAction& card : msg.m_listActions) {
        if (const Shared<CoupleAction> held = GetCoupleAction(card.m_nID))
            *held = card;
        else
            m_held.m_coupleActions.push_back(MakeShared<CoupleAction>(card));
    }
    // Must be set before the check below, which does nothing until then. An empty sync counts as
    // loaded too.
    m_held.coupleActionLoaded = true;
    CheckCoupleActionDone();
    AnnounceCards();
}

void ClientCouple::OnCardsRemoved(const GameMsg_S2C_CoupleAction_Remove& msg)
{
    // An unknown id looks up as null, which matches no element, so it removes nothing.
    for (const u32 id : msg.m_setIDs)
        std::erase(m_held.m_coupleActions, GetCoupleAction(id));
    AnnounceCards();
}

Shared<CoupleUsedRing> ClientCouple::GetUsedRing(i64 itemId) const
{
    const Shared<CoupleUsedRing>* ring = m_held.m_UsedRingDic.Find(itemId);
    return ring ? *ring : nullptr;
}

// Being on record as used isn't enough: the item must still be found among the player's items.
bool ClientCouple::HasUsedRing(i64 itemId) const
{
    return GetUsedRing(itemId) && ClientItem::Singleton().GetItemBySingleID(itemId);
}
u32 ClientCouple::LoveTreeCoinCount() { return ClientItem::Singleton().GetItemNum(eConsumeItemType::LoveTreeCoin); }

u32 ClientCouple::GetLoveTreeRewardDropId() { return Config_t_marry_tree::Singleton().DropID(); }

void ClientCouple::OnMeetSync(const GameMsg_S2C_Meet_Sync& msg)
{
    // Has to be worked out before the old state is overwritten below. A step from Meeting back to
    // Init is taken over without raising SyncMeetInfo.
    const bool gaveUpSearching =
        m_held.meetInfo.m_nState == EMeetState::EMeetState_Meeting && msg.meetInfo.m_nState == EMeetState::EMeetState_Init;
    m_held.meetInfo = msg.meetInfo;
    StartMeetCountdown();
    if (!gaveUpSearching)
        Messenger::Broadcast(MessengerEventDef::SyncMeetInfo);
}

void ClientCouple::StartMeetCountdown()
{
    totalTime = static_cast<i32>(m_held.meetInfo.m_nCDTime - ServerClock::SavedServerTime());
}

// m_nCDTime is a moment in server time. At 1000, with the server at 970, totalTime is 30, and it
// reaches 0 once the server time gets to 1000. The guard above the sum then stops later calls, so
// the expiry below runs once for each countdown.
void ClientCouple::Update()
{
    if (totalTime < 1)
        return;
    MeetInfo& meeting = m_held.meetInfo;
    totalTime = static_cast<i32>(std::max<i64>(0, meeting.m_nCDTime - ServerClock::SavedServerTime()));
    if (totalTime > 0)
        return;
    // Only waiting and searching fall back to Init when time is up. Other states, such as
    // Selecting, stay as they are, while m_bAuto is switched off in all of them.
    if (meeting.m_nState == EMeetState::EMeetState_InCD || meeting.m_nState == EMeetState::EMeetState_Meeting)
        meeting.m_nState = EMeetState::EMeetState_Init;
    meeting.m_bAuto = false;
}

} // namespace ClientData
