/*
 * Follows the weekly idol election: polls the server for its stage, turns the reply into the
 * client's state and decides whether the player's group may dance. Update or EnterElection sends
 * the request; OnGetCompeteMessageResultHandle passes the reply to TakeElection, which rebuilds
 * the state step by step, and then broadcasts success or failure. Queries such as
 * IsShowCompeteRedPoint and CanDancePlayoff read that state and ask nothing of the server, so they
 * are only as fresh as the last reply.
 */
#include "client/config/player/LevelTables.h"
#include "client/core/app/AppInterface.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/ElectionRules.h"
#include "client/idol/groups/IdolTables.h"
#include "client/net/requests/idol/IdolRequests.h"
#include "client/protocol/idol/IdolBattleMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Ask.h"
#include "engine/ui/Localization.h"

namespace ElectionRules {

bool CanDancePlayoff()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    // Counts of 0, 1 and 2 pass and 3 does not. GetPlayoffCount looks at the current stage only,
    // so dances in an earlier stage are not held against the group.
    return idol.m_isCanCompete && idol.GetPlayoffCount() < kMostPlayoffDances;
}

bool IsLevelEnough()
{
    const Row<Item_t_levellock> lock = Config_t_levellock::Singleton().GetConfig(kLevelLock);
    // Without a row for the lock nobody is held back, and reaching f_UnlockLevel exactly is
    // enough. The role info must already be loaded here.
    if (!lock || ClientPlayer::Singleton().RoleInfo()->Level() >= lock->f_UnlockLevel)
        return true;
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(
        Format(Localization::Get("{0}级才能参加偶像大选（完成活跃任务，可快速提升等级）"), lock->f_UnlockLevel));
    return false;
}

} // namespace ElectionRules

namespace ClientData {

using Modules::UI::Masked;

namespace {

using enum GMClient::EIdolBattleStage;

/// The stages of the playoffs, with what the client calls each one and the pause after it.
struct Playoff {
    EIdolBattleStage m_stage;
    IdolCompeteType m_dancing, m_ended;
    std::string_view m_outHint; // Why a group that got no further cannot dance in the stages below this one.
};
// The order matters: ReasonNotToCompete walks from the first row up to the current one to find
// where a group dropped out. The client's names are one step further on, so stage Sixteen is
// danced as Playoff_8 and followed by PlayoffEnd_8.
constexpr Playoff kPlayoffs[] = {
    {EIdolBattleStage_Sixteen, IdolCompeteType::Playoff_8, IdolCompeteType::PlayoffEnd_8, "IdolNot16"},
    {EIdolBattleStage_Eight, IdolCompeteType::Playoff_4, IdolCompeteType::PlayoffEnd_4, "IdolNot8"},
    {EIdolBattleStage_Four, IdolCompeteType::Playoff_2, IdolCompeteType::PlayoffEnd_2, "IdolNot4"},
    {EIdolBattleStage_Two, IdolCompeteType::Playoff_1, IdolCompeteType::PlayoffEnd_1, ""},
};

// Matches only the dancing phases, so pauses, sign-up and Compete give null. The pointer leads
// into kPlayoffs, which lets ReasonNotToCompete use it as the end of its walk.
const Playoff* PlayoffOf(IdolCompeteType type)
{
    const auto* found = std::ranges::find(kPlayoffs, type, &Playoff::m_dancing);
    return found == std::end(kPlayoffs) ? nullptr : found;
}

/// Returns the row for a group's win streak, or null if it is too short for any. The table is sorted by streaks.
Row<Item_t_teambattle_debuff> DebuffOf(const IdolBattleDebuff& debuff, u32 groupId)
{
    // The match is overwritten as the loop goes on, so the last row not above the streak wins:
    // with rows for 2, 3 and 5, a streak of 4 gets the row for 3. A groupId of 0 is refused even
    // if the debuff's id is 0 too.
    Row<Item_t_teambattle_debuff> found;
    if (groupId != 0 && debuff.m_nGroupID == groupId)
        for (const Item_t_teambattle_debuff& row : Config_t_teambattle_debuff::Singleton().Array)
            if (row.f_ChampionNum <= debuff.m_nWinStreak)
                found = &row;
    return found;
}

} // namespace

void ClientIdol::Update()
{
    // Counted in calls of Update. While a reply is held, its end time is looked at on every 10th
    // call; without one the server is asked on every 1001st, which keeps the requests rare.
    constexpr u32 kFramesToLook = 10, kFramesToAsk = 1001;
    if (!ClientPlayer::Singleton().m_RoleInfo || ++m_refreshCount < (m_isGetCompeteMessage ? kFramesToLook : kFramesToAsk))
        return;
    m_refreshCount = 0;
    if (m_isGetCompeteMessage && remainTime() > 0)
        return;
    // Clearing the flag switches to the long wait, so the request is not repeated after 10 calls
    // while its reply is on its way.
    m_isGetCompeteMessage = false;
    SendMsgGetCompeteMessage();
}

// ---- Requests

void ClientIdol::SendMsgGetCompeteMessage()
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_GetCompeteMessage(
        {}, {this, &ClientIdol::OnGetCompeteMessageResultHandle});
}

void ClientIdol::EnterElection()
{
    // Stays set until the reply has been broadcast, so a listener can still read it then.
    isEnterCompeteWnd = true;
    SendMsgGetCompeteMessage();
}

void ClientIdol::SendMsgSignUpCompeteMessage()
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_SignUpCompete(
        {}, Masked(m_life, [this](const GameMsg_S2C_Idol_BattleJoinRes& reply) {
            // A refusal does not undo a sign-up that is already noted.
            m_isJoinCompete = m_isJoinCompete || reply.code == 0;
            Messenger::Broadcast(msg_idolSignUpCompeteFinish, reply.code);
        }));
}

void ClientIdol::SendMsgStartCompeteMessage(u32 musicId)
{
    GameMsg_C2S_Idol_BattleWeedOut msg;
    msg.musicId = musicId;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_StartCompete(
        msg, Masked(m_life, [](const GameMsg_S2C_Idol_BattleWeedOutRes& reply) {
            Messenger::Broadcast(msg_idolStartCompeteFinish, reply.code);
        }));
}

void ClientIdol::SendMsgStartPlayoffMessage()
{
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_StartPlayoff(
        {}, Masked(m_life, [](const GameMsg_S2C_Idol_BattleChampionRes& reply) {
            Messenger::Broadcast(msg_idolStartPlayoffFinish, reply.code);
        }));
}

void ClientIdol::SendMsgSearchBattleGroupMessage(const std::vector<u32>& battleGroupList, EIdolBattleStage stage)
{
    GameMsg_C2S_Idol_SearchBattleGroup msg;
    msg.battleGroupList = battleGroupList;
    msg.stage = stage;
    AppInterface::Requests<IdolRequests>().SendMsg_Idol_SearchBattleGroupMessage(
        msg, Masked(m_life, [](const GameMsg_S2C_Idol_SearchBattleGroupRes& reply) {
            Messenger::Broadcast(msg_idolSearchBattleGroupMessageFinish, reply.battleGroupList);
        }));
}

// ---- The state

/* static */ IdolCompeteType ClientIdol::BattleStage2CompeteType(EIdolBattleStage preStage, EIdolBattleStage currentStage)
{
    if (currentStage == EIdolBattleStage_Apply)
        return IdolCompeteType::SignUp;
    if (currentStage == EIdolBattleStage_WeedOut)
        return IdolCompeteType::Compete;
    // During a settlement the current stage says only that there is a pause, so the stage before
    // it decides which. Current Eight gives Playoff_4; Settlement after Sixteen gives
    // PlayoffEnd_8. What fits no case becomes PlayoffEnd.
    const bool isPause = currentStage == EIdolBattleStage_Settlement;
    if (isPause && preStage == EIdolBattleStage_WeedOut)
        return IdolCompeteType::CompeteEnd;
    for (const Playoff& playoff : kPlayoffs)
        if (playoff.m_stage == (isPause ? preStage : currentStage))
            return isPause ? playoff.m_ended : playoff.m_dancing;
    return IdolCompeteType::PlayoffEnd;
}

/* static */ EIdolBattleStage ClientIdol::CompeteType2BattleStage(IdolCompeteType type)
{
    // Only the dancing phases of the playoffs have a stage here; the rest, pauses included, give
    // EIdolBattleStage_Reset.
    const Playoff* const playoff = PlayoffOf(type);
    return playoff ? playoff->m_stage : EIdolBattleStage_Reset;
}

// Subtracts in i64 because a time that has passed would wrap round as unsigned: an end of 100 at
// time 130 gives -30 and so 0, not a huge number.
u32 ClientIdol::remainTime() const { return static_cast<u32>(std::max<i64>(i64{m_endTime} - ServerClock::SavedServerTime(), 0)); }

bool ClientIdol::isEndTimeTrue() const { return i64{m_endTime} >= ServerClock::SavedServerTime(); }

void ClientIdol::OnGetCompeteMessageResultHandle(const GameMsg_S2C_Idol_BattleInfoRes& reply)
{
    isDanceEndToCompetePanel = false;
    Messenger::Broadcast(TakeElection(reply) ? msg_idolGetCompeteMessageFinish : msg_idolGetCompeteMessageFailed);
    isEnterCompeteWnd = false;
}

/// Returns false if the reply tells of a stage that is over.
bool ClientIdol::TakeElection(const GameMsg_S2C_Idol_BattleInfoRes& reply)
{
    battleDebuff = reply.m_debuff;
    m_competeStage = reply.currentStage;
    m_isCompeteNotFinish = false;
    // Must be set before isEndTimeTrue, which reads it. An end time in the past leaves
    // m_isGetCompeteMessage false, so Update asks again after its long wait.
    m_endTime = reply.endTime;
    if (!isEndTimeTrue()) {
        m_competeType = IdolCompeteType::Error;
        return m_isGetCompeteMessage = false;
    }
    // Past the sign-up stage an empty ranking counts as a cancelled competition. The reply is
    // still taken as good, so Update waits for its end time before asking again.
    if (m_competeStage != EIdolBattleStage_Apply && reply.groupRankDic.empty()) {
        m_competeType = IdolCompeteType::CompeteCancel;
        return m_isGetCompeteMessage = true;
    }
    // The order from here on matters: TakePlayoffGroups looks up names in m_competeGroupDic, and
    // ReasonNotToCompete needs the phase, the sign-up and the group's stage.
    m_competeType = BattleStage2CompeteType(reply.preStage, reply.currentStage);
    m_isJoinCompete = reply.isJoin;
    m_competeMusicList.clear();
    for (const IdolBattleMusic& song : reply.musicList)
        m_competeMusicList.emplace_back(song);
    m_competeGroupDic = reply.groupRankDic;
    for (const auto& [rank, group] : m_competeGroupDic) {
        if (!m_isJoinCompete || group.groupId != mineGroupId())
            continue;
        m_mineGroupCompeteRank = rank;
        // Only a group outside the playoffs gets its stage here. For the others TakePlayoffGroups
        // sets it from the bracket.
        if (rank == kNotInPlayoff)
            m_minebattleStage = EIdolBattleStage_WeedOut;
        break;
    }
    TakePlayoffGroups(reply.playoffGroupStage);

    const std::string_view reason = ReasonNotToCompete();
    const bool isPause =
        m_competeType == IdolCompeteType::PlayoffEnd || std::ranges::count(kPlayoffs, m_competeType, &Playoff::m_ended) > 0;
    // An empty reason is not enough, since ReasonNotToCompete does not look for pauses. During one
    // the hint can be empty although the group cannot dance.
    m_isCanCompete = reason.empty() && !isPause;
    cantCompeteHint = reason.empty() ? std::string() : Localization::Get(reason);
    m_isCompeteNotFinish =
        m_isCanCompete && std::ranges::any_of(m_competeMusicList, [](const auto& song) { return !song.isFinish(); });
    return m_isGetCompeteMessage = true;
}

void ClientIdol::SetCantCompete(std::string_view reason)
{
    m_isCompeteNotFinish = m_isCanCompete = false;
    cantCompeteHint = Localization::Get(reason);
}

void ClientIdol::TakePlayoffGroups(const std::vector<IdolBattleGroupStage>& bracket)
{
    m_playoffGroupList.clear();
    for (const IdolBattleGroupStage& place : bracket) {
        ClientIdolPlayoffGroupInfo& group = m_playoffGroupList.emplace_back();
        group.index = static_cast<i32>(m_playoffGroupList.size()) - 1;
        group.stage = place.stage;
        group.groupId = place.groupId;
        for (const auto& [rank, ranked] : m_competeGroupDic) {
            if (ranked.groupId != place.groupId)
                continue;
            group.groupName = ranked.groupName;
            group.isCustomLogo = ranked.isCustomLogo;
            break;
        }
        // If the own group has several places, the last one in the bracket counts.
        if (IsHadGroup() && place.groupId == mineGroupId())
            m_minebattleStage = place.stage;
    }
}

/// Returns a text key, or nothing if the group may dance.
std::string_view ClientIdol::ReasonNotToCompete() const
{
    if (!IsHadGroup())
        return "IdolCompeteNoGroup";
    if (!m_isJoinCompete)
        return "IdolCompeteNotSignUp";
    if (const Playoff* const current = PlayoffOf(m_competeType)) {
        if (m_minebattleStage == EIdolBattleStage_WeedOut)
            return "IdolNotPlayoff";
        // A group whose stage is in an earlier row dropped out there: in Playoff_4, a stage of
        // Sixteen gives IdolNot16. In Playoff_8 there is no earlier row to walk, and the walk
        // always stops before the last row's empty hint.
        for (const Playoff* earlier = kPlayoffs; earlier != current; ++earlier)
            if (earlier->m_stage == m_minebattleStage)
                return earlier->m_outHint;
    }
    i32 remainSecond = 0;
    return m_roleInfo && m_roleInfo->IsBan(remainSecond) ? "IdolPlayoffBan" : "";
}

// ---- Queries

u32 ClientIdol::GetPlayoffCount() const
{
    // A stage without a song in the list gives 0, as if it had not been danced yet.
    const auto song = std::ranges::find(m_competeMusicList, m_competeStage, &ClientIdolMusicInfo::stage);
    return song == m_competeMusicList.end() ? 0 : song->count;
}

i32 ClientIdol::GetPlayoffGroupCount(EIdolBattleStage stage) const
{
    return static_cast<i32>(std::ranges::count(m_playoffGroupList, stage, &ClientIdolPlayoffGroupInfo::stage));
}

/* static */ Rows<Item_t_teambattle_reward> ClientIdol::GetRewardPreviewList(IdolCompeteType type)
{
    // Only the general phases Compete and Playoff have rewards to show; Playoff_8 and the like
    // give kind 0 and so an empty list.
    const u32 kind = type == IdolCompeteType::Compete ? 1 : type == IdolCompeteType::Playoff ? 2 : 0;
    Rows<Item_t_teambattle_reward> rows = Config_t_teambattle_reward::Singleton().RowsWhere(
        [&](const Item_t_teambattle_reward& row) { return kind != 0 && row.f_BattleType == kind; });
    std::ranges::stable_sort(rows, {}, [](const Row<Item_t_teambattle_reward>& row) { return row->f_RewardID; });
    return rows;
}

bool ClientIdol::IsConsecutiveWin(u32 idolID, std::string& iconName) const
{
    const Row<Item_t_teambattle_debuff> row = DebuffOf(battleDebuff, idolID);
    // Empties the name when there is no row, so the caller's old icon does not linger.
    iconName = row ? row->f_Icon : std::string_view();
    return bool(row);
}

void ClientIdol::ShowDebuffTipsUI(u32 idolID) const
{
    const Row<Item_t_teambattle_debuff> row = DebuffOf(battleDebuff, idolID);
    // Stays silent for a discount of 0. The number is shown as the percentage that is left: a
    // streak of 3 with 80 in the row tells of 3 wins and only 80% of the calls.
    if (row && row->f_MarkDiscount != 0)
        Modules::UI::TellText(Format(Localization::Get("该组合已经{0}连冠了，本周的比赛，只能获得{1}%的总打Call数！"),
                                  battleDebuff.m_nWinStreak, row->f_MarkDiscount),
            Modules::UI::Tell::Box);
}

/* static */ std::string ClientIdol::GetPlayoffDanceStartAnimationName(i32 allCount, i32 index)
{
    // An allCount of 4 and an index of 2 give kaichang_4ren_02.
    return Format("kaichang_{0}ren_0{1}", allCount, index);
}

bool ClientIdol::IsShowCompeteRedPoint() const
{
    if (!IsHadGroup() || !m_isGetCompeteMessage)
        return false;
    // Two things light the point: a sign-up that is open, not done and not yet looked at, or a
    // song still to finish while dancing is on. A pause matches neither.
    if (m_competeType == IdolCompeteType::SignUp && !m_isJoinCompete && !isEnterSignUpWnd)
        return true;
    return m_isCompeteNotFinish && (m_competeType == IdolCompeteType::Compete || PlayoffOf(m_competeType));
}

} // namespace ClientData
