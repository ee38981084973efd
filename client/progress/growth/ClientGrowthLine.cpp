/*
 * Keeps which growth line rewards the player has claimed, can claim now or has yet to claim, and
 * which function to show next. The server supplies the claimed ids and the flag that all are
 * taken; RefreshGrowthLine derives the rest from these, the config table and the player's level.
 * It runs after each successful reply and on the level event, so the lists must not be edited
 * elsewhere.
 */
#include "client/progress/growth/ClientGrowthLine.h"

#include "client/config/player/LevelTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/requests/Ask.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

namespace ClientData {

CLIENT_DATA(ClientGrowthLine)

using Modules::UI::Ask;
using Modules::UI::Tell;

void ClientGrowthLine::RegisterMessage()
{
    Messenger::AddListener(ClientPlayer::Str_OnRefreshLevelHandle, {this, &ClientGrowthLine::RefreshGrowthLine});
}

bool ClientGrowthLine::HasGrowthLine(u32 funcId) const { return std::ranges::count(m_line.m_claimable, funcId) != 0; }

void ClientGrowthLine::RefreshGrowthLine()
{
    // With all rewards taken there is nothing to derive. The claimed ids and m_next keep their
    // values.
    if (GrowthLineGetAll()) {
        m_line.m_unclaimed.clear();
        m_line.m_claimable.clear();
        return;
    }
    const Config_t_growth_line& line = Config_t_growth_line::Singleton();
    const u16 level = ClientPlayer::Singleton().RoleInfo()->Level();
    m_line.m_unclaimed = line.GetUnGetRewardLineList(m_line.m_claimed);
    m_line.m_claimable = line.CanRewardFuncIds(level, m_line.m_claimed);
    // The table's choice for this level comes first, then the first unclaimed function. If neither
    // exists, m_next stays as it was.
    if (const Row<Item_t_growth_line> next = line.GetCurGrowthLineByLevel(level, m_line.m_claimed))
        m_line.m_next = next->f_FuncID;
    else if (!m_line.m_unclaimed.empty())
        m_line.m_next = m_line.m_unclaimed.front();
}

void ClientGrowthLine::SendMsgGetGrowthLineInfo(Callback<> act)
{
    const auto arrived = [this, act](const GameMsg_S2C_GetGrowthLineInfoRes& reply) {
        m_line.m_claimed.assign(reply.m_GetFuncId.begin(), reply.m_GetFuncId.end());
        // The flag and the claimed ids must both be stored before the refresh, which reads them.
        m_hasAll = reply.m_AllGetReward;
        RefreshGrowthLine();
        act();
    };
    // The last argument runs act after a refusal as well, so a caller that waits to open a window
    // isn't left hanging.
    AppInterface::Requests<PlayerRequests>().SendMsgGetGrowthLineInfo(Ask(m_life, arrived, Tell::Box, m_life([act] { act(); })));
}

void ClientGrowthLine::SendMsgGetGrowthLineReward(u32 funcId, Callback<u32> act)
{
    GameMsg_C2S_GetGrowthLineReward msg;
    msg.m_FuncId = funcId;
    const auto claimed = [this, act](const GameMsg_S2C_GetGrowthLineRewardRes& reply) {
        m_hasAll = reply.m_AllGetReward;
        Modules::UI::UI_ItemRewardWnd::Create(reply.m_RewardLsit);
        // The claimed id has to be added before the refresh, or the function would stay in the
        // claimable list and keep its red dot.
        m_line.m_claimed.push_back(reply.m_FuncId);
        RefreshGrowthLine();
        // The refresh above has just set m_next, so act gets the function that follows the claimed
        // one. After a refusal it gets funcId back instead.
        act(m_line.m_next);
        Messenger::Broadcast(MessengerEventDef::RefreshGrowthLine);
    };
    AppInterface::Requests<PlayerRequests>().SendMsgGetGrowthLineReward(
        msg, Ask(m_life, claimed, Tell::Box, m_life([act, funcId] { act(funcId); })));
}

} // namespace ClientData
