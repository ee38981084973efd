/*
 * Takes leavers out of a round, ends rounds that cannot go on, and leads from the last pose to the
 * settlement. QueueLeavers gathers role ids, and RemoveLeavers drains them through a callback, so
 * that it need not know how a round keeps its players. RoundResults turns the results into rows
 * for the settlement. OpenSettlementLater opens that window after a wait, and abandons the round
 * if it does not open.
 */
#include "client/dance/round/RoundEnd.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DanceParameter.h"
#include "client/dance/settlement/SettlementInfo.h"
#include "client/net/GameLink.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/PopWndQueue.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Dance {

void QueueLeavers(std::vector<u32>& queue, const std::vector<u32>& roleIds)
{
    // The queue grows during the loop, so an id given twice is also added once: 4 with 7, 7, 4
    // becomes 4, 7.
    for (const u32 roleId : roleIds)
        if (std::ranges::count(queue, roleId) == 0)
            queue.push_back(roleId);
}

void RemoveLeavers(std::vector<u32>& queue, const std::function<Shared<RoomPlayerData>(u32)>& remove)
{
    std::string names;
    // The queue is emptied before the first callback, so ids queued by a callback stay for the
    // next call and do not disturb this loop.
    for (const u32 roleId : std::exchange(queue, {})) {
        if (const Shared<RoomPlayerData> record = remove(roleId))
            names += (names.empty() ? "" : ", ") + PlainText(record->roleName);
        else
            Log::Error("DeleteQuitHalfwayPlayer Not Find RoleID:{0}", roleId);
    }
    if (!names.empty())
        Modules::UI::UIMessageMgr::ShowMessageTips(Format(Localization::Get("玩家 {0}退出房间！"), names));
}

bool EndIfDeserted(const ICoreGame& round, const std::vector<Shared<RoomPlayerData>>& participants, std::vector<u32>& leavers)
{
    const auto hasLeft = [&](const Shared<RoomPlayerData>& participant) { return round.HasLeft(participant->roleId); };
    // A player still in the round keeps this from ending it, and so does an empty seat in the
    // audience: only spectators' rounds end here. An empty participant list counts as deserted.
    if (!round.IsAudience() || !std::ranges::all_of(participants, hasLeft))
        return false;
    // The callback only looks up the records for the tip. Nobody needs to be taken off the stage,
    // because the whole round finishes next.
    RemoveLeavers(leavers, [&](u32 roleId) {
        const auto record = std::ranges::find(participants, roleId, &RoomPlayerData::roleId);
        return record != participants.end() ? *record : nullptr;
    });
    AppInterface::GetDanceModule().FinishDance();
    return true;
}

void AbandonRound(const std::string& reason)
{
    if (!GameLink::IsThere()) // The offer to connect again is up, and leads on from the round.
        return;
    AppInterface::GetDanceModule().FinishDance();
    Modules::UI::UIMessageMgr::ShowMessageBoxOnlyOK(reason);
}

void LimitWaitForServer(Lifetime& waiting)
{
    constexpr float kLongestWait = 135;
    // This drops a limit set earlier, so a repeated call starts the wait anew instead of adding a
    // second one.
    waiting.End();
    After(kLongestWait, waiting([] { AbandonRound(Localization::Get("Request_NoAnswer")); }));
}

std::vector<RewardItemElem> MergeRewards(const std::vector<RewardItemElem>& rewards)
{
    std::vector<RewardItemElem> merged;
    for (const RewardItemElem& reward : rewards) {
        // The first reward of an item is kept and later counts are added to it: 2 of item 5, 1 of
        // item 8 and 3 of item 5 become 5 and 1.
        const auto same = std::ranges::find(merged, reward.m_nItemID, &RewardItemElem::m_nItemID);
        if (same == merged.end())
            merged.push_back(reward);
        else
            same->m_nCount += reward.m_nCount;
    }
    return merged;
}

bool HasFailedAlone(const std::vector<DancingResult>& results, const DanceParameter& param)
{
    return param.gameType != eDanceGameType::DanceParty && results.size() == 1 &&
           results.front().m_nGrade == static_cast<int>(eSettlementLevel::D);
}

RoundResults::RoundResults(const std::vector<DancingResult>& results, const DanceParameter& param)
    : m_info(MakeShared<SettlementInfo>())
{
    const std::vector<Shared<RoomPlayerData>>& participants = param.DancePlayerDataList;
    DancingResult mine;
    for (const DancingResult& result : results) {
        // The own result is taken before the participants are searched, so it counts even if its
        // row is left out. For a spectator it keeps its defaults.
        if (result.m_nRoleID == ClientPlayer::Singleton().RoleID())
            mine = result;
        const auto record = std::ranges::find(participants, result.m_nRoleID, &RoomPlayerData::roleId);
        if (record == participants.end()) {
            Log::Warning("result not find roleID: {0}", result.m_nRoleID);
            continue;
        }
        m_info->listPlayer.emplace_back(result, (*record)->sextype, (*record)->roleName).playerData = *record;
        if (result.m_nPlace == 1)
            m_isBlueWin = (*record)->TeamColor == ERoomTeamColor::ERoomTeamColor_Blue;
    }
    m_isFirst = mine.m_nPlace == 1 && !HasFailedAlone(results, param);
    m_info->TakeOwnResult(mine);
}

Task<> UntilPosesAndPopupsSeen()
{
    constexpr float kPoses = 3;
    co_await Seconds(kPoses);
    // The popups are checked after the poses, so those that arrive during the poses are waited for
    // as well.
    co_await Until([] { return PopWndQueue::Singleton().IsDone(); });
}

Task<> OpenSettlementLater(std::any data)
{
    co_await UntilPosesAndPopupsSeen();
    const auto onOpened = [](const Modules::UI::UIWndBase* settlement) {
        if (!settlement) // The player has no other way out.
            AbandonRound(Localization::Get("Window_LoadFailed"));
    };
    const Modules::UI::OpenOptions options{.data = data, .hides = UIFlag::ui_dance, .onOpened = onOpened};
    co_await Modules::UI::UIManager::OpenAsync(UIFlag::ui_settlement, options);
}

} // namespace Dance
