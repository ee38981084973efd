#include "client/social/couples/ClientCouple.h"

#include "client/config/items/ItemTables.h"
#include "client/config/social/CoupleTables.h"
#include "client/core/AppInterface.h"
#include "client/core/CommonFunc.h"
#include "client/core/MessengerEventDef.h"
#include "client/items/bag/ClientItem.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/player/record/ClientPlayer.h"
#include "client/progress/tasks/ClientTask.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientCouple)

namespace {

constexpr u32 kUsualLoveTreeDrop = 25;

u32 PartnerIn(const Shared<CCoupleInfo>& couple)
{
    u32 partner = 0;
    if (couple)
        couple->TryGetCoupleId(ClientPlayer::Singleton().RoleID(), partner);
    return partner;
}

void AnnounceCards()
{
    Messenger::Broadcast(MessengerEventDef::RefreshSelectCoupleCardsWnd);
    Messenger::Broadcast(MessengerEventDef::RefreshCoupleCards);
}

} // namespace

void ClientCouple::RegisterMessage()
{
    const auto usedRings = [this](const GameMsg_S2C_SyncUsedRing& msg) {
        for (const CoupleUsedRing& ring : msg.m_listRing)
            m_held.m_UsedRingDic.Set(ring.m_nItemID, MakeShared<CoupleUsedRing>(ring));
    };
    const auto diary = [this](const GameMsg_S2C_CoupleDiary_SynInfo& msg) {
        m_held.m_PublishCount = msg.m_nPublishCount;
        m_held.m_CoupleDiary = MakeShared<CoupleDiary>(msg.m_coupleDairy);
    };
    const auto weddingRoom = [this](const GameMsg_S2C_NotifyCreateWeddingRoom& msg) {
        LoversCreateRoomID = msg.m_nRoomID;
        LoversCreateRoomPwd = msg.m_strPassword;
        Messenger::Broadcast(str_LoverCreateWeedingRoom);
    };
    auto client = AppInterface::Requests<CoupleRequests>();
    client.RegMsg_Couple_PushUsedRing({m_life, usedRings});
    client.RegMsgCoupleDiarySynInfo({m_life, diary});
    client.RegMsg_NotifyCreateWeddingRoom({m_life, weddingRoom});
    client.RegMsg_Couple_ReceiveCoupleRequest({this, &ClientCouple::OnLoveLetter});
    client.RegMsg_SyncCoupleAction({this, &ClientCouple::OnCardsSync});
    client.RegMsg_RemoveCoupleAction({this, &ClientCouple::OnCardsRemoved});
    client.RegMsg_Meet_Sync({this, &ClientCouple::OnMeetSync});
    client.RegMsg_NotifyDivorced({this, &ClientCouple::OnDivorced});
    RegisterRecordChanges();
}

void ClientCouple::RegisterRecordChanges()
{
    const auto record = [this](const GameMSG_S2C_PushCoupleInfo& msg) {
        SetCoupleInfo(msg.m_haveCouple ? MakeShared<CCoupleInfo>(msg.m_coupleInfo) : nullptr);
    };
    const auto separated = [this](const GameMsg_S2C_NotifydHasBeenSeparated& msg) {
        Messenger::Broadcast(MessengerEventDef::Baby_IsCanCarryInRoom, false);
        Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(
            Format(Localization::Get("你被{0}分手了"), PlainText(msg.m_strSeparatedBy)));
        ClearCouple();
    };
    const auto intimacy = [this](const GameMSG_S2C_UpdateCoupleIntimacy& msg) {
        if (m_coupleInfo)
            m_coupleInfo->m_nIntimacy = static_cast<i32>(msg.m_nIntimacy);
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    };
    const auto partnerRenamed = [this](const GameMSG_S2C_UpdateCoupleName& msg) {
        if (m_coupleInfo)
            (m_coupleInfo->IsMale(CoupleId()) ? m_coupleInfo->m_strMaleName : m_coupleInfo->m_strFemaleName) = msg.m_strNewName;
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    };
    const auto declared = [this](const GameMSG_S2C_NotifyChangeLoveDeclaration& msg) {
        if (m_coupleInfo && msg.m_nRoleID == m_coupleInfo->m_nMaleID)
            m_coupleInfo->m_strMaleDeclaration = msg.m_strLoveDeclaration;
        else if (m_coupleInfo && msg.m_nRoleID == m_coupleInfo->m_nFemaleID)
            m_coupleInfo->m_strFemaleDeclaration = msg.m_strLoveDeclaration;
        Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    };
    auto client = AppInterface::Requests<CoupleRequests>();
    client.RegMsg_Couple_PushCoupleInfo({m_life, record});
    client.RegMsg_Couple_NotifySeparated({m_life, separated});
    client.RegMsg_Couple_UpdateCoupleIntimacy({m_life, intimacy});
    client.RegMsg_Couple_UpdateCoupleName({m_life, partnerRenamed});
    client.RegMsg_Couple_NotifyChangeLoveDeclaration({m_life, declared});
}

void ClientCouple::ClearData()
{
    m_coupleInfo = nullptr;
    m_held = {};
    LoversCreateRoomID = 0;
    LoversCreateRoomPwd = {};
    isEnterMeetRoomFromOtherStage = false;
    totalTime = 0;
}

void ClientCouple::SetCoupleInfo(Shared<CCoupleInfo> couple)
{
    const Shared<CCoupleInfo> before = std::exchange(m_coupleInfo, couple);
    if (bool(before) == bool(couple))
        return;
    ClientPlayer::Singleton().ClearOtherPlayerInfoCache(PartnerIn(couple ? couple : before));
    Messenger::Broadcast(MessengerEventDef::BecomeOrBreakCouple);
}

void ClientCouple::ClearCouple()
{
    SetCoupleInfo(nullptr);
    m_held.m_CoupleDiary = nullptr;
    Messenger::Broadcast(MessengerEventDef::RefreshPlayerInfo);
    m_held.meetInfo.m_bAuto = true;
    Messenger::Broadcast(MessengerEventDef::MeetChangeStateRes, 0);
}

void ClientCouple::OnDivorced()
{
    if (Single())
        return;
    Modules::UI::UIMessageMgr::ShowMessageTips(
        Format(Localization::Get("{0}解除了与您的伴侣关系，别太伤心，失去一棵树前面还有一片森林。"), PlainText(CoupleName())));
    ClearCouple();
    Messenger::Broadcast(MessengerEventDef::RefreshChurchMapData);
    Messenger::Broadcast(MessengerEventDef::RefreshRoomRing);
    ClientTask::Singleton().ClearCoupleQuestDatas();
    Messenger::Broadcast(MessengerEventDef::RefreshTaskWndTagStatus);
}

u32 ClientCouple::CoupleId() const { return PartnerIn(m_coupleInfo); }

std::string ClientCouple::CoupleName() const
{
    std::string name;
    TryGetCoupleName(ClientPlayer::Singleton().RoleID(), m_coupleInfo, name);
    return name;
}

bool ClientCouple::TryGetCoupleName(u32 ownerID, const Shared<CCoupleInfo>& coupleInfo, std::string& coupleName)
{
    coupleName.clear();
    u32 partner = 0;
    return coupleInfo && coupleInfo->TryGetCoupleId(ownerID, partner) && coupleInfo->TryGetName(partner, coupleName);
}

Sex_Type ClientCouple::GetLoverSexType() const
{
    if (Single())
        return Sex_Type::Boy;
    const Sex_Type own = ClientPlayer::Singleton().RoleInfo()->RoleSex();
    return m_coupleInfo->m_nCoupleSex != 0 ? own : own == Sex_Type::Boy ? Sex_Type::Girl : Sex_Type::Boy;
}

std::string ClientCouple::WeddingDay() const
{
    if (!IsMarried())
        return {};
    const DateTime day = CommonFunc::ConvertIntDateTime(m_coupleInfo->m_nMarriageDate);
    return Format(Localization::Get("{0} 年 {1} 月 {2} 日"), day.Year(), Format("{0:D2}", day.Month()),
                  Format("{0:D2}", day.Day()));
}

void ClientCouple::SetWeddingDay(u32 date)
{
    if (m_coupleInfo)
        m_coupleInfo->m_nMarriageDate = date;
}

void ClientCouple::OnLoveLetter(const GameMsg_S2C_ReceiveCoupleRequest& msg)
{
    if (msg.m_nConfessionType > 1)
        Log::Error("Unknown LoveLetterStyle: {0}", msg.m_nConfessionType);
    m_held.m_loveLetters.push_back(
        MakeShared<LoveLetter>(msg.m_nSenderID, static_cast<Sex_Type>(msg.m_nSex), msg.m_strSenderName, msg.m_strConfession,
                               msg.m_nConfessionType == 1 ? LoveLetterStyle::Special : LoveLetterStyle::Normal));
    Messenger::Broadcast(CheckLoveLetter);
}

void ClientCouple::ClearLoveLetter(const Shared<LoveLetter>& letter)
{
    std::erase(m_held.m_loveLetters, Shared<LoveLetter>(letter)); // The argument may be an element of the list.
    Messenger::Broadcast(CheckLoveLetter);
}

void ClientCouple::ClearAllLoveLetters()
{
    m_held.m_loveLetters.clear();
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

void ClientCouple::ListenCoupleActionDone(Callback<> done)
{
    CoupleAcionDone = std::move(done);
    CheckCoupleActionDone();
}

void ClientCouple::CheckCoupleActionDone() const
{
    if (const Callback<> done = CoupleAcionDone; m_held.coupleActionLoaded)
        done();
}

void ClientCouple::OnCardsSync(const GameMsg_S2C_CoupleAction_Sync& msg)
{
    for (const CoupleAction& card : msg.m_listActions) {
        if (const Shared<CoupleAction> held = GetCoupleAction(card.m_nID))
            *held = card;
        else
            m_held.m_coupleActions.push_back(MakeShared<CoupleAction>(card));
    }
    m_held.coupleActionLoaded = true;
    CheckCoupleActionDone();
    AnnounceCards();
}

void ClientCouple::OnCardsRemoved(const GameMsg_S2C_CoupleAction_Remove& msg)
{
    for (const u32 id : msg.m_setIDs)
        std::erase(m_held.m_coupleActions, GetCoupleAction(id));
    AnnounceCards();
}

Shared<CoupleUsedRing> ClientCouple::GetUsedRing(i64 itemId) const
{
    const Shared<CoupleUsedRing>* ring = m_held.m_UsedRingDic.Find(itemId);
    return ring ? *ring : nullptr;
}

bool ClientCouple::HasUsedRing(i64 itemId) const
{
    return GetUsedRing(itemId) && ClientItem::Singleton().GetItemBySingleID(itemId);
}
u32 ClientCouple::LoveTreeCoinCount() { return ClientItem::Singleton().GetItemNum(eConsumeItemType::LoveTreeCoin); }

u32 ClientCouple::GetLoveTreeRewardDropId()
{
    const auto& trees = Config_t_marry_tree::Singleton().Array;
    return trees.size() == 1 ? trees.front().f_DropID : kUsualLoveTreeDrop;
}

void ClientCouple::OnMeetSync(const GameMsg_S2C_Meet_Sync& msg)
{
    const bool gaveUpSearching =
        m_held.meetInfo.m_nState == EMeetState::EMeetState_Meeting && msg.meetInfo.m_nState == EMeetState::EMeetState_Init;
    m_held.meetInfo = msg.meetInfo;
    totalTime = static_cast<i32>(m_held.meetInfo.m_nCDTime - ClientPlayer::Singleton().SavedServerTime());
    if (!gaveUpSearching)
        Messenger::Broadcast(MessengerEventDef::SyncMeetInfo);
}

void ClientCouple::Update()
{
    if (totalTime < 1)
        return;
    MeetInfo& meeting = m_held.meetInfo;
    totalTime = static_cast<i32>(std::max<i64>(0, meeting.m_nCDTime - ClientPlayer::Singleton().SavedServerTime()));
    if (totalTime > 0)
        return;
    if (meeting.m_nState == EMeetState::EMeetState_InCD || meeting.m_nState == EMeetState::EMeetState_Meeting)
        meeting.m_nState = EMeetState::EMeetState_Init;
    meeting.m_bAuto = false;
}

} // namespace ClientData
