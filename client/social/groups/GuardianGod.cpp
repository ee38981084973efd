/*
 * Keeps the client's picture of the guardian god: its growth, the rite with its attempts and
 * rankings, and the prayers. Requests go out through DanceGroupRequests; the replies and server
 * pushes overwrite the fields here first and then broadcast an event, so listeners can read the
 * new state from this object. The god's level, experience and id live in the regiment's
 * danceGroupInfo instead, and pushes for them are dropped while there is no group. The red dot
 * tests depend on the rite and prayer replies having arrived.
 */
#include "client/social/groups/GuardianGod.h"

#include "client/config/social/DanceGroupTables.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/NewDay.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/Purse.h"
#include "client/social/groups/GroupEvents.h"
#include "client/social/groups/GroupRequests.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

namespace ClientData {

CLIENT_DATA(GuardianGod)

namespace events = MessengerEventDef;

namespace {

// Keys of the rows in t_god_pray that the two affordability tests look up.
constexpr u32 kPrayerForGold = 1, kPrayerForPoints = 2;

}

bool GodFeteStart::CheckIsCurrGodLastStage() const
{
    const Row<Item_t_god> god = Config_t_god::Singleton().GetConfig(godId);
    // The order matters: the row may be missing and its stage list empty, and back() needs at
    // least one element. Either case counts as not the last stage. With stages 1, 2, 3 only a
    // stageId of 3 gives true.
    return god && !god->SacrificeStages().empty() && god->SacrificeStages().back() == stageId;
}

// Returns the fields to their state before any reply. Rewards that still wait to be shown survive
// this; ForgetRole drops those.
void GuardianGod::ClearData()
{
    CurrGodSacrificeInfo = nullptr;
    tmpGodFetaSettlement = nullptr;
    FeteStartTmpData = nullptr;
    GodSacrificeBuyCount = GodSacrificeLeftCount = 0;
    StageRankList.clear();
    hadFetaCurrStage = false;
    CurrSacrificeRankList.clear();
    mySelfRank = 0;
    CurrFetaRankPage = TotalFetaRankCount = 0;
    CurrPrayRoleIdList.clear();
    NowCanPay = false;
}

void GuardianGod::RegisterMessage()
{
    const auto grown = [](const GameMsg_S2C_God_SyncLevel& msg) {
        if (!Regiment().danceGroupInfo)
            return;
        // The group's record is changed before the broadcast, which also carries the god's id
        // because the message itself has only level and experience.
        Regiment().danceGroupInfo->BaseInfo.m_nGodExp = msg.m_nExp;
        Regiment().danceGroupInfo->BaseInfo.m_nGodLv = msg.m_nLevel;
        Messenger::Broadcast(
            events::Str_NotifyRefresnGodExpAndLevel, Regiment().danceGroupInfo->BaseInfo.m_nGodId, msg.m_nExp, msg.m_nLevel);
    };
    const auto evolved = [](const GameMsg_S2C_God_SyncID& msg) {
        if (!Regiment().danceGroupInfo)
            return;
        Regiment().danceGroupInfo->BaseInfo.m_nGodId = msg.m_nNewGodId;
        Messenger::Broadcast(events::Str_PushNotifySyncNewGod);
    };
    const auto progressed = [this](const GameMsg_S2C_God_SyncSacrificeInfo& msg) {
        RefrenSacrificeInfo(msg.info);
        // Exists only after CreateTmpGodFetaSettlement, so progress outside such a dance changes
        // just the general rite info.
        if (tmpGodFetaSettlement)
            tmpGodFetaSettlement->Update(msg.info.m_nStageID, msg.info.m_nScore, msg.info.m_nTarget);
        Messenger::Broadcast(events::Str_God_SyncSacrificeInfo, msg);
    };
    const auto rewarded = [this](const GameMsg_S2C_God_SendStageReward& msg) {
        // Appended, not assigned: several stages may be completed before the player sees a window,
        // and their rewards then appear together. While a dance is running they stay here until
        // someone calls ShowStageReward.
        m_stageReward.insert(m_stageReward.end(), msg.rewardList.begin(), msg.rewardList.end());
        if (AppInterface::GetDanceModule().IsDanceEnd())
            ShowStageReward();
    };
    auto client = AppInterface::Requests<DanceGroupRequests>();
    client.PushNotifySyncGodExpAndLevel(m_life(grown));
    client.PushNotifySyncNewGod(m_life(evolved));
    client.PushNotifySyncSacrificeInfo(m_life(progressed));
    client.PushStageReward(m_life(rewarded));
    // A new day asks for the attempts and the right to pray again, so the red dots don't go on
    // showing yesterday's state.
    Messenger::AddListener(OnNewDay, {this, &GuardianGod::GetGodRedPointDatal});
}

i32 GuardianGod::TimeLimit() const { return static_cast<i32>(Config_t_god_constant::Singleton().GetGodFunLimitTime()); }

void GuardianGod::GetGodRedPointDatal()
{
    // Without the system unlocked or without a group nothing is requested, and the fields keep
    // what they have.
    if (!FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_God) || !Regiment().danceGroupInfo)
        return;
    SendMsgGetSacrificeInfo();
    SendMsgGetPrayInfo();
}

void GuardianGod::SendMsgAddGodExp(u32 itemId, u8 count)
{
    GameMsg_C2S_God_AddExp msg;
    msg.itemId = itemId;
    msg.itemCount = count;
    AppInterface::Requests<DanceGroupRequests>().SendMsgAddGodExp(msg, Masked(m_life, Relay(events::Str_AddGodExpRes)));
}

void GuardianGod::SendMsgGodUpgrade()
{
    AppInterface::Requests<DanceGroupRequests>().SendMsgGodUpgrade({}, Masked(m_life, Relay(events::Str_SendMsgGodUpgradeRes)));
}

// ---- The rite

void GuardianGod::RefrenSacrificeInfo(const GodSacrificeInfo& info) { CurrGodSacrificeInfo = MakeShared<GodSacrificeInfo>(info); }

void GuardianGod::ShowStageReward()
{
    // The exchange empties the list before the window is created, so the same rewards can't be
    // shown twice, and a call with nothing waiting opens no window.
    if (!m_stageReward.empty())
        Modules::UI::UI_ItemRewardWnd::Create(std::exchange(m_stageReward, {}));
}

void GuardianGod::SendMsgGetSacrificeInfo()
{
    const auto onReply = [this](const GameMsg_S2C_God_GetSacrificeInfoRes& reply) {
        RefrenSacrificeInfo(reply.info);
        // Both counts are taken from the server, here and after buying or dancing, and are never
        // worked out on the client.
        GodSacrificeBuyCount = reply.m_nBuyCount;
        GodSacrificeLeftCount = reply.m_nCount;
        Messenger::Broadcast(events::Str_GetSacrificeInfoRes, reply);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgGetSacrificeInfo({}, m_life(onReply));
}

void GuardianGod::SendMsgGod_BuySacrificeCount()
{
    const auto onBought = [this](const GameMsg_S2C_God_BuySacrificeCountRes& reply) {
        GodSacrificeBuyCount = reply.m_nBuyCount;
        GodSacrificeLeftCount = reply.m_nCount;
        Messenger::Broadcast(events::Str_BuyFetaTimesRes);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgGod_BuySacrificeCount({}, Modules::UI::Ask(m_life, onBought));
}

void GuardianGod::SendMsgGod_Sacrifice(u16 stageId, bool isQuick)
{
    GameMsg_C2S_God_Sacrifice msg;
    msg.isQuick = isQuick;
    msg.m_nStageID = stageId;
    const auto onReply = [this](const GameMsg_S2C_God_SacrificeRes& reply) {
        // A refused rite leaves the counts alone, but the reply is broadcast in either case, so
        // listeners have to look at m_nMsgCode themselves.
        if (reply.m_nMsgCode == 0) {
            GodSacrificeBuyCount = reply.m_nBuyCount;
            GodSacrificeLeftCount = reply.m_nCount;
        }
        Messenger::Broadcast(events::Str_God_SacrificeRes, reply);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgGod_Sacrifice(msg, Masked(m_life, onReply));
}

void GuardianGod::SendMsg_GetStageRank(u16 stageId)
{
    GameMsg_C2S_God_GetStageInfo msg;
    msg.m_nStageID = stageId;
    const auto onReply = [this](const GameMsg_S2C_God_GetStageInfoRes& reply) {
        // Only one stage's ranking is held at a time; the reply for another stage replaces it
        // together with hadFetaCurrStage.
        StageRankList = reply.list;
        hadFetaCurrStage = reply.m_bIsFete;
        Messenger::Broadcast(events::Str_GetStageRankRes);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsg_GetStageInfo(msg, Masked(m_life, onReply));
}

void GuardianGod::SendMsg_GetSacrificeRank(u16 page)
{
    GameMsg_C2S_God_GetSacrificeRank msg;
    msg.m_nPage = page;
    // The page size sent here must be the one FetaRankTotakPages divides by, or the last page
    // would be computed wrongly.
    msg.m_nCount = FetaRankPerPageCount;
    CurrFetaRankPage = page; // Whoever asks again before the answer means this one.
    const auto onReply = [this](const GameMsg_S2C_God_GetSacrificeRankRes& reply) {
        mySelfRank = reply.m_nMyRank;
        // The ranking may arrive before any rite info has; its god id is then not kept.
        if (CurrGodSacrificeInfo)
            CurrGodSacrificeInfo->m_nGodID = reply.m_nGodId;
        TotalFetaRankCount = reply.m_nTotalCount;
        // The server has the last word on which page this is, even if it differs from the one set
        // when asking.
        CurrFetaRankPage = reply.m_nPage;
        CurrSacrificeRankList = reply.list;
        Messenger::Broadcast(events::Str_GetSacrificeRankRes);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsg_GetSacrificeRank(msg, Masked(m_life, onReply));
}

// Taking one off first keeps a full last page from counting as two: 40 rows give 39 / 20 = 1, so
// pages 0 and 1, while 41 rows give 2. The max keeps an empty ranking at page 0.
i32 GuardianGod::FetaRankTotakPages() const { return std::max(TotalFetaRankCount - 1, 0) / FetaRankPerPageCount; }

void GuardianGod::CreateTmpGodFetaSettlement()
{
    // Needs CurrGodSacrificeInfo, which is null until the first rite info arrives and again after
    // ClearData. The values copied here are the starting point that later progress pushes update.
    tmpGodFetaSettlement = MakeShared<GodFetaSettlement>(
        CurrGodSacrificeInfo->m_nTarget, CurrGodSacrificeInfo->m_nScore, CurrGodSacrificeInfo->m_nStageID);
}

// ---- Prayers

void GuardianGod::SendMsgGetPrayInfo()
{
    const auto onReply = [this](const GameMsg_S2C_God_GetPrayInfoRes& reply) {
        CurrPrayRoleIdList = reply.m_listRoleId;
        NowCanPay = reply.m_bCanPray;
        Messenger::Broadcast(events::Str_GetPrayInfoRes);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgGetPrayInfo({}, m_life(onReply));
}

void GuardianGod::SendMsgGodPray(u8 prayId)
{
    GameMsg_C2S_God_Pray msg;
    msg.m_nPrayID = prayId;
    const auto onReply = [this](const GameMsg_S2C_God_PrayRes& reply) {
        const u32 self = ClientPlayer::Singleton().RoleID();
        if (reply.m_nMsgCode == 0) {
            // Set at once on success, so the prayer's red dot goes out without another
            // SendMsgGetPrayInfo.
            NowCanPay = false;
            // The list may already hold the player, for instance from a GetPrayInfo reply that
            // came in between; each role should stand in it once.
            if (std::ranges::count(CurrPrayRoleIdList, self) == 0)
                CurrPrayRoleIdList.push_back(self);
        }
        Messenger::Broadcast(events::Str_GodPrayRes, reply);
    };
    AppInterface::Requests<DanceGroupRequests>().SendMsgGodPray(msg, Masked(m_life, onReply));
}

bool GuardianGod::CanPrayByGold()
{
    const auto prayer = Config_t_god_pray::Singleton().GetConfig(kPrayerForGold);
    // The row names both the currency and the price. A missing row means that this prayer can't be
    // paid for.
    return prayer && Purse::CheckCurrencyEnough(prayer->f_PrayType, prayer->f_PrayCost);
}

bool GuardianGod::CanPrayByPt()
{
    u32 points = 0, gems = 0;
    const auto prayer = Config_t_god_pray::Singleton().GetConfig(kPrayerForPoints);
    return prayer && Purse::CheckPtAndGemIsEnough(prayer->f_PrayCost, points, gems);
}

bool GuardianGod::CanPray() const
{
    // NowCanPay is false until the server has said otherwise, so no dot appears before the first
    // prayer info. One affordable kind of prayer is enough.
    return TimeLimit() < Regiment().GetSelfJoinDanceGroupDuration() && NowCanPay && (CanPrayByGold() || CanPrayByPt());
}

// Membership must exceed the limit, not just reach it, as for prayers.
bool GuardianGod::CanFeta() const { return TimeLimit() < Regiment().GetSelfJoinDanceGroupDuration() && HasGodFetaTimes(); }

bool GuardianGod::HasPearls()
{
    constexpr u32 kPearls[] = {106, 107, 108};
    // One pearl of any of the three kinds is enough.
    return std::ranges::any_of(kPearls, [](u32 pearl) { return ClientItem::Singleton().GetItemAllCount(pearl) != 0; });
}

} // namespace ClientData
