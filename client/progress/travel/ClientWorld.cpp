/*
 * Keeps the client's record of the world tour: paid scenes, exchanges, the taiko stage, fireworks
 * and boxes, deer, jigsaws and parachuting. Requests go out through WorldTourRequests and
 * RoomRequests. Their answers and the pushes of the server update the members, and then a
 * broadcast or the caller's callback tells the rest of the client. Dancers and firework points
 * belong to a room and go in ClearRoom(), while the daily values and collections belong to the
 * role and go in ForgetRole().
 */
#include "client/progress/travel/ClientWorld.h"

#include "client/config/progress/WorldTables.h"
#include "client/core/app/AppInterface.h"
#include "client/net/requests/progress/WorldTourRequests.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/room/RoomEvents.h"
#include "client/social/friends/Invitations.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/LateAnswer.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace ClientData {

CLIENT_DATA(ClientWorld)
RED_DOT_CONDITION(Jigsaw, ClientWorld, CanLightSomeCell)

namespace {

/// The world tour tells every refusal in a box.
template <class F>
auto AskTour(Lifetime& life, F onDone, Callback<u32> onRefused = {})
{
    return Modules::UI::Ask(life, std::move(onDone), Modules::UI::Tell::Box, std::move(onRefused));
}

} // namespace

// Serves each message that carries these three values, such as the soul push and the answer about
// the taiko stage. The values replace the old ones and are not added to them.
template <class Msg>
void ClientWorld::TakeDayValues(const Msg& msg)
{
    todaySoulValue = msg.m_nCurSoul;
    todaySakuraValue = msg.m_nCurSakura;
    todayRainBowValue = msg.m_nCurRainBow;
    Messenger::Broadcast(Str_RefreshSakuraCoin);
}

void ClientWorld::RegisterMessage()
{
    // Dancers and firework points describe one room, so they are dropped when a room has been
    // created.
    Messenger::AddListener(RoomEvents::m_StringCallBackCreateRoomSuc, {this, &ClientWorld::ClearRoom});
    auto client = AppInterface::Requests<RoomSyncRequests>();
    AppInterface::Requests<WorldTourRequests>().RegisterNotifyUpdateSoulHandle(
        m_life([this](const GameMsg_S2C_WorldTour_UpdateSoulRes& msg) {
            // This already broadcasts Str_RefreshSakuraCoin. The second broadcast below belongs to
            // the soul push alone, and the taiko answers do not send it.
            TakeDayValues(msg);
            Messenger::Broadcast(Str_RefreshTotalSoul);
        }));
    AppInterface::Requests<WorldTourRequests>().RegNotify_worldTour_NotifyInviteUser({this, &ClientWorld::OnNotifyInviteUser});
    client.RegNotifyTaikoInfo(m_life([this](const GameMsg_S2C_SyncTaikoInfo& msg) {
        // The message describes the whole stage, so the old entries go first. It maps roles to
        // places, while the member maps places to roles, because later lookups start from a place.
        m_dicTaikoDancer.Clear();
        for (const auto& [roleId, pos] : msg.m_mapRoleTaiko)
            m_dicTaikoDancer.Set(pos, roleId);
        Messenger::Broadcast(Str_SyncTaikoInfo);
    }));
    // These messages are about dancers on the stage in general, so they pass false for isSelf and
    // are checked against the known places.
    AppInterface::Requests<RoomRequests>().RegNotifyEnterTaikoDance(
        m_life([this](const GameMsg_S2C_NotifyEnterTaiko& msg) { UpdateDancer(msg.m_nRoleID, msg.m_nType, msg.m_nPos, false); }));
    client.RegSyncFireworkRefreshPoint(m_life([this](const GameMsg_S2C_SyncFireworkRefreshPoint& msg) {
        // The points are merged into the known ones, and a point that is already there gets its
        // new ID. The list holds just the points of this message, so listeners can tell them from
        // those shown before.
        std::vector<u16> points;
        for (const auto& [point, id] : msg.m_mapPoints)
            m_fireworkRefreshPt.Set(points.emplace_back(point), id);
        Messenger::Broadcast(Str_RefreshFireworkPoint, points);
    }));
    client.RegNotifyLightFirework(m_life([this](const GameMsg_S2C_NotifyLightFirework& msg) {
        const u8* known = m_fireworkRefreshPt.Find(msg.m_nPoint);
        if (!known)
            return Log::Warning("Not Find Firwork Point: {0}", msg.m_nPoint);
        // Copied before the removal, because known points into the entry that is about to go.
        const u8 id = *known;
        m_fireworkRefreshPt.Remove(msg.m_nPoint);
        Messenger::Broadcast(Str_NotifyLightFirework, msg.m_nPoint, id);
    }));
}

// Drops what is tied to the present connection or room, including a taiko request still on its
// way. The daily values, jigsaws and paid scenes remain until ForgetRole().
void ClientWorld::ClearData()
{
    m_positionRequest.Cancel();
    ClearRoom();
    m_needSendMsg = false;
}

void ClientWorld::ForgetRole()
{
    todaySoulValue = todaySakuraValue = todayRainBowValue = 0;
    TodayParachutingCount = m_deerInteractCount = 0;
    // Reset to no value, which means not fetched yet. That differs from an empty map, which means
    // fetched with no cell open.
    m_dicPuzzleInfo.reset();
    m_lockPuzzleID = 0;
    m_friendsSendedFrag.clear();
    m_paySceneDic.Clear();
    m_mapExchangeItem.Clear();
    m_refreshCount = 0;
}

void ClientWorld::ClearRoom()
{
    m_dicTaikoDancer.Clear();
    m_fireworkRefreshPt.Clear();
}

/* static */ std::optional<DayTimes> ClientWorld::TimesOf(WorldEvent event)
{
    const auto& rows = Config_t_world_firework_refresh::Singleton().Array;
    // The number of the event is its position in the table, not a key. A number past the last row
    // gets default times.
    const auto place = static_cast<std::size_t>(event);
    const DayTimes times = place < rows.size() ? rows[place].Times() : DayTimes();
    // Times count only if the beginning lies before the end. Equal or reversed times give no
    // value.
    return times.m_begin < times.m_end ? std::optional(times) : std::nullopt;
}

// ---- Paid scenes

void ClientWorld::SendMsg_GetScenePay()
{
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_GetScenePay(
        Modules::UI::Ask(this, &ClientWorld::OnGetScenePayRes, Modules::UI::Tell::Box));
}

void ClientWorld::OnGetScenePayRes(const GameMsg_S2C_WorldTour_GetScenePayRes& reply)
{
    // Each scene of the table first gets a record without access, and the reply then fills in
    // those the player may enter. Scenes missing from the reply therefore stay listed, just
    // without times or invited roles.
    m_paySceneDic.Clear();
    for (const Item_t_scene_pay& row : Config_t_scene_pay::Singleton().Array)
        m_paySceneDic.Set(row.f_SceneID, {&row, row.f_SceneID});
    for (const auto& [sceneID, access] : reply.m_payScene.m_mapPay) {
        // A scene that the table lacks is logged and passed over, and the rest of the reply still
        // counts.
        if (ClientPaySceneData* record = m_paySceneDic.Find(sceneID))
            *record = {record->configData, sceneID, access.m_nEnterTime, access.m_nInvitedTime, access.m_setInviteRole};
        else
            Log::Error("scene_pay error id: {0}", sceneID);
    }
    Messenger::Broadcast(Str_GetScenePayRes);
    // The flag is set by SendMsg_InviteUser(). It is read and cleared in one step, so the
    // invitation is announced once, after the records have been renewed. Other fetches of the list
    // leave it unannounced.
    if (std::exchange(m_needSendMsg, false))
        Messenger::Broadcast(Str_TW_InviteUser);
}

void ClientWorld::SendMsg_UseTicket(u32 sceneID, u32 ticketID, Callback<> onUsed)
{
    // Runs only when the ticket was accepted. Listeners hear of it first, then the caller, and the
    // tip comes last.
    const auto onDone = [onUsed] {
        Messenger::Broadcast(Str_UseTicketRes);
        onUsed();
        Modules::UI::TellKey("激活成功", Modules::UI::Tell::Tip);
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_UseTicket(sceneID, ticketID, AskTour(m_life, onDone));
}

void ClientWorld::SendMsg_InviteUser(u32 sceneID, u32 otherID)
{
    const auto onDone = [this] {
        // Set before the list is requested, because OnGetScenePayRes() looks at it when the answer
        // comes.
        m_needSendMsg = true;
        SendMsg_GetScenePay();
        Modules::UI::TellKey("邀请成功!", Modules::UI::Tell::Tip);
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_InviteUser(sceneID, otherID, AskTour(m_life, onDone));
}

// The caller goes on in onAdmitted, which runs only if the server agrees. A refusal is told in a
// box.
void ClientWorld::SendMsg_CheckPayScene(u32 sceneID, Callback<> onAdmitted)
{
    AppInterface::Requests<WorldTourRequests>().SendMsg_worldTour_CheckPayScene(sceneID, AskTour(m_life, std::move(onAdmitted)));
}

void ClientWorld::OnNotifyInviteUser(const GameMsg_S2C_WorldTour_NotifyInviteUser& msg)
{
    const Row<Item_t_scene_pay> scene = Config_t_scene_pay::Singleton().GetConfig(msg.m_nSceneID);
    // The text needs the name of the scene, so an unknown scene is logged and no news is shown.
    if (!scene)
        return Log::Error("scene_pay error id: {0}", msg.m_nSceneID);
    const std::string text = Localization::Get("您受{0}玩家邀请，获得{1}小时的{2}场景体验资格，即刻生效。");
    // The time comes in seconds and is shown in whole hours: 7200 gives 2. A tap on the news opens
    // the travel window.
    Invitations::Singleton().TellNews(Format(text, PlainText(msg.m_nOtherName), msg.m_nInvitedTime / 3600, scene->f_SceneName()),
        [] { Modules::UI::UIManager::Open(UIFlag::ui_travel_world); }, {msg.m_nOtherID});
}

// ---- Exchanges

void ClientWorld::Send_WorldTour_GetExchangeList(EWorldTourExchangeType type, Callback<> onArrived)
{
    // This handler sees refusals as well. The code is broadcast in both cases so that listeners
    // can react, but a refusal leaves the old list and count in place, and onArrived is not
    // called.
    const auto onReply = [this, onArrived](const GameMsg_S2C_WorldTour_GetExchangeListRes& reply) {
        if (reply.m_nMsgCode == 0) {
            m_mapExchangeItem = reply.m_mapExchangeItem;
            m_refreshCount = reply.m_nRefreshCount;
        }
        Messenger::Broadcast(Str_WorldTourGetExchangeListRes, reply.m_nMsgCode);
        if (reply.m_nMsgCode == 0)
            onArrived();
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_GetExchangeList(type, Modules::UI::Masked(m_life, onReply));
}

void ClientWorld::SendMsg_WorldTour_ExchangeRefresh(EWorldTourExchangeType type)
{
    const auto onReply = [this](const GameMsg_S2C_WorldTour_ExchangeRefreshRes& reply) {
        if (reply.m_nMsgCode == 0) {
            // The reply holds only IDs. Each one starts at 0, and SendMsg_WorldTour_Exchange()
            // sets it to 1 once it has been exchanged. Clearing first removes the offers of the
            // previous list.
            m_mapExchangeItem.Clear();
            for (const u32 id : reply.m_setExchangeItem)
                m_mapExchangeItem.Set(id, 0);
            m_refreshCount = reply.m_nRefreshCount;
        }
        Messenger::Broadcast(Str_WorldTourExchangeRefreshRes, reply.m_nMsgCode);
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_ExchangeRefresh(type, Modules::UI::Masked(m_life, onReply));
}

void ClientWorld::SendMsg_WorldTour_Exchange(EWorldTourExchangeType type, u32 exchangeID)
{
    // The ID is taken from the request, so the handler marks the very offer that was asked for.
    // After a refusal the mark stays as it was, and the code is broadcast all the same.
    const auto onReply = [this, exchangeID](const GameMsg_S2C_WorldTour_ExchangeRes& reply) {
        if (reply.m_nMsgCode == 0)
            m_mapExchangeItem.Set(exchangeID, 1);
        Messenger::Broadcast(Str_WorldTourExchangeRes, static_cast<u32>(reply.m_nMsgCode));
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_Exchange(
        type, exchangeID, Modules::UI::Masked(m_life, onReply));
}

/* static */ u32 ClientWorld::MaxrefreshCount() { return Config_t_world_constant::Singleton().Array.at(0).f_RefreshTimes; }
/* static */ u32 ClientWorld::RefreshPrice() { return Config_t_world_constant::Singleton().Array.at(0).f_RefreshCost; }
/* static */ MallCurrencyType ClientWorld::RefreshCurrency() { return MallCurrencyType::MallCurrencyType_Gem; }

// ---- The stage

u32 ClientWorld::GetDancePosRoleID(u8 pos) const
{
    // 0 stands for a free place, and UpdateDancer() relies on that.
    const u32* roleId = m_dicTaikoDancer.Find(pos);
    return roleId ? *roleId : 0;
}

void ClientWorld::SendMsgBeginTaikoDance(bool isOnHook, u32 musicID, i32 diff, u8 pos)
{
    using enum EWorldTourTaikoType;
    // Song, level and mode are set before the request goes out, so they are in place when the
    // answer leads to Str_BeginTaikoDance.
    ClientRoom::Singleton().SetDance(musicID, static_cast<SongLevel>(diff), eDanceGameMode::RoomDanceTaiko);
    const Callback<const GameMsg_S2C_EnterTaikoRes&> onReply =
        Modules::UI::Checked(this, &ClientWorld::OnEnterTaikoRes, Modules::UI::Tell::Box);
    // Gives a granted place back to the server. SendMsgEndTaikoDance() finds the place by looking
    // for the player's own role in m_dicTaikoDancer, so the place has to be entered there first.
    // Without the entry it would send place 0.
    const auto giveBack = [this](const GameMsg_S2C_EnterTaikoRes& reply) {
        m_dicTaikoDancer.Set(reply.m_nPos, ClientPlayer::Singleton().RoleID());
        SendMsgEndTaikoDance();
    };
    AppInterface::Requests<RoomRequests>().SendMsgEnterTaikoDance(
        isOnHook ? EWorldTourTaikoType_AutoEnter : EWorldTourTaikoType_NormalEnter, pos,
        Modules::UI::OrGiveBack(m_life, m_positionRequest.Await(onReply), giveBack));
}

/// Only the answer ends the dance, so this waits for it until the connection counts as lost.
void ClientWorld::SendMsgEndTaikoDance()
{
    // The place is searched by role because the map runs from place to role. If the player is not
    // on the stage, 0 is sent.
    u8 own = 0;
    for (const auto& [pos, roleId] : m_dicTaikoDancer)
        if (roleId == ClientPlayer::Singleton().RoleID())
            own = pos;
    // Leaving uses the same request and the same handler as entering. The type in the reply tells
    // UpdateDancer() which of the two has happened.
    AppInterface::Requests<RoomRequests>().SendMsgEnterTaikoDance(EWorldTourTaikoType::EWorldTourTaikoType_Quit, own,
        Modules::UI::Ask(this, &ClientWorld::OnEnterTaikoRes, Modules::UI::Tell::Box));
}

void ClientWorld::OnEnterTaikoRes(const GameMsg_S2C_EnterTaikoRes& reply)
{
    TakeDayValues(reply);
    // The answer concerns the player, so isSelf is true and the known occupant of the place is not
    // compared.
    UpdateDancer(ClientPlayer::Singleton().RoleID(), reply.m_nType, reply.m_nPos, true);
}

void ClientWorld::SendMsgUpdateSoul(u32 addSoul)
{
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_UpdateSoul(addSoul);
}

// Applies one arrival or departure and broadcasts it. A message about the player's own dance is
// applied as it stands, while one from the push must fit the places known here. Types other than
// quitting and the two ways of entering change nothing.
void ClientWorld::UpdateDancer(u32 roleId, EWorldTourTaikoType type, u8 pos, bool isSelf)
{
    using enum EWorldTourTaikoType;
    if (type == EWorldTourTaikoType_Quit) {
        // If role 7 holds place 2, a message that role 9 leaves place 2 is logged and role 7
        // stays.
        if (!isSelf && GetDancePosRoleID(pos) != roleId)
            return Log::Error("退出TaikoDance的pos 或 RoleID错误!");
        m_dicTaikoDancer.Remove(pos);
        Messenger::Broadcast(Str_EndTaikoDance, roleId, pos);
    } else if ((type == EWorldTourTaikoType_NormalEnter || type == EWorldTourTaikoType_AutoEnter) &&
               (isSelf || GetDancePosRoleID(pos) == 0)) {
        // A push for a place that is already taken does not get here, so a dancer known from the
        // stage message is not announced a second time. The flag in the broadcast is true only
        // when the player entered in automatic mode.
        m_dicTaikoDancer.Set(pos, roleId);
        Messenger::Broadcast(Str_BeginTaikoDance, pos, isSelf && type == EWorldTourTaikoType_AutoEnter);
    }
}

// ---- Fireworks and boxes

std::vector<u16> ClientWorld::FireworkPosList() const
{
    std::vector<u16> points;
    for (const auto& [point, id] : m_fireworkRefreshPt)
        points.push_back(point);
    return points;
}

Row<Item_t_world_firework> ClientWorld::GetFirework(u16 point) const
{
    // The result is null for an unknown point and also for an ID without a row, so callers have to
    // test it.
    const u8* id = m_fireworkRefreshPt.Find(point);
    return id ? Config_t_world_firework::Singleton().GetConfig(*id) : nullptr;
}

void ClientWorld::SendMsgLightFirework(u16 point)
{
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_LightFirework(
        point, Modules::UI::Ask(this, &ClientWorld::OnLightFireworkRes, Modules::UI::Tell::Box));
}

// Handles the answer for both fireworks and boxes, since they share the map of points. The type of
// the present room decides which of the two it was.
void ClientWorld::OnLightFireworkRes(const GameMsg_S2C_WorldTour_LightFireworkRes& reply)
{
    const u8* known = m_fireworkRefreshPt.Find(reply.m_nPoint);
    if (!known)
        return Log::Warning("Not Find Firwork Point: {0}", reply.m_nPoint);
    // Copied because the entry may be removed below, while the broadcasts still need the ID.
    const u8 id = *known;
    const auto openers = static_cast<i32>(reply.m_setOpenRole.size());
    using enum GMClient::ERoomType;
    const CreateRoomType type = ClientRoom::Singleton().CurrRoomInfo().roomType;
    if (type == Japan || type == SpriteRoom || type == Birthday || type == WeddingDay) {
        // In these rooms a point is used up by a single lighting. It is removed before the
        // broadcast, so listeners that ask for the points no longer find it.
        m_fireworkRefreshPt.Remove(reply.m_nPoint);
        return Messenger::Broadcast(Str_LightFireworkRes, reply.m_nPoint, id);
    }
    // In other rooms the answer changes nothing and is not announced.
    if (type != Hawaii)
        return;
    // A small box is gone after one opening. A big box stays until the number of roles that have
    // opened it reaches kBigBoxOpeners. Before that the broadcast still goes out with the count so
    // far, so the progress can be shown.
    if (id == Config_t_world_firework::SmallBoxID || (id == Config_t_world_firework::BigBoxID && openers == kBigBoxOpeners))
        m_fireworkRefreshPt.Remove(reply.m_nPoint);
    Messenger::Broadcast(Str_OpenHawaiiBoxRes, reply.m_nPoint, id, openers);
}

// ---- Deer

void ClientWorld::InteractDeer(Callback<const std::vector<RewardItemElem>&> onDone)
{
    const auto onReply = [this, onDone](const GameMsg_S2C_WorldTour_JigsawInteractionRes& reply) {
        // The count is taken from the reply and not raised by one here, so it agrees with the
        // server even if an earlier answer was lost.
        m_deerInteractCount = reply.m_nInteraction;
        onDone(reply.m_listRewards);
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_JigsawInteraction(AskTour(m_life, onReply));
}

void ClientWorld::GetDeerAndFragSendInfo(Callback<> onRet)
{
    const auto onReply = [this, onRet](const GameMsg_S2C_WorldTour_GetJigsawDailyRes& reply) {
        // Both values are replaced as a whole. That also corrects the list to which
        // SendFriendFrag() adds friends one by one.
        m_deerInteractCount = reply.m_nInteraction;
        m_friendsSendedFrag = reply.m_setFriends;
        onRet();
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_GetJigsawDaily(Modules::UI::Masked(m_life, onReply));
}

// ---- Jigsaws

void ClientWorld::GetPuzzleInfo(Callback<> onRet)
{
    const auto onReply = [this, onRet](const GameMsg_S2C_WorldTour_JigsawRes& reply) {
        // This gives the member a value even if the map is empty, and CanLightSomeCell() can work
        // from then on.
        m_dicPuzzleInfo = reply.m_mapJigsaw;
        m_lockPuzzleID = reply.m_lockID;
        onRet();
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_Jigsaw(Modules::UI::Masked(m_life, onReply));
}

// Each jigsaw has one number whose bits stand for its cells. The number 5 is 101 in binary, so
// cells 0 and 2 are open and cell 1 is closed. The remainder keeps the shift below 32, since a
// wider one is undefined for a 32-bit number. A jigsaw without a record counts as closed
// throughout.
bool ClientWorld::IsOpen(u32 puzzleID, u32 cellIndex) const
{
    const u32* mask = m_dicPuzzleInfo ? m_dicPuzzleInfo->Find(static_cast<u8>(puzzleID)) : nullptr;
    return mask && (*mask >> cellIndex % 32 & 1) != 0;
}

bool ClientWorld::CanLightSomeCell() const
{
    // Before the jigsaws have arrived, IsOpen() would call every cell closed, and the red point
    // could light up for cells that were opened long ago.
    if (!m_dicPuzzleInfo)
        return false;
    const auto& pieces = Config_t_world_jigsaw_piece::Singleton().Array;
    const auto isClosed = [this](const Item_t_world_jigsaw_piece& row) { return !IsOpen(row.f_RelationJigsawID, row.f_PieceID); };
    const auto first = std::ranges::find_if(pieces, isClosed);
    return first != pieces.end() && ClientItem::Singleton().GetItemAllCount(first->f_RelationItemID) > 0;
}

void ClientWorld::LightPuzzleCell(u32 puzzleID, u32 cellIndex, Callback<const std::vector<RewardItemElem>&> onDone)
{
    const auto onReply = [this, onDone](const GameMsg_S2C_WorldTour_JigsawOpenRes& reply) {
        // A cell may be opened before GetPuzzleInfo() has been answered, so the map is created
        // here if needed.
        if (!m_dicPuzzleInfo)
            m_dicPuzzleInfo.emplace();
        // The reply carries the whole record of the jigsaw, with all its open cells, so it
        // replaces the old number. The caller is told afterwards and already finds the cell open.
        m_dicPuzzleInfo->Set(reply.m_nJigsaw, reply.m_nRecord);
        onDone(reply.m_listRewards);
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_JigsawOpen(
        static_cast<u8>(puzzleID), static_cast<u8>(cellIndex), AskTour(m_life, onReply));
}

void ClientWorld::LockPuzzle(u32 puzzleID, Callback<> onDone)
{
    const auto onReply = [this, onDone](const GameMsg_S2C_WorldTour_JigsawLockRes& reply) {
        // The lock is taken from the reply, so the member holds what the server has settled on and
        // not merely what was asked for.
        m_lockPuzzleID = reply.m_nLockID;
        onDone();
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_JigsawLock(static_cast<u8>(puzzleID), AskTour(m_life, onReply));
}

void ClientWorld::FragmentExchange(u32 count, const std::vector<u32>& itemIDs, Callback<const RewardItemElem&> onDone)
{
    // The exchange changes none of the members here, so the handler only passes the reward on to
    // the caller.
    const auto onReply = [onDone](const GameMsg_S2C_WorldTour_JigsawExchangeRes& reply) { onDone(reply.m_reward); };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_JigsawExchange(
        static_cast<u8>(count), itemIDs, AskTour(m_life, onReply));
}

void ClientWorld::SendFriendFrag(u32 itemID, u32 friendID, Callback<> onDone)
{
    const auto onReply = [this, onDone](const GameMsg_S2C_WorldTour_JigsawSendRes& reply) {
        // The friend is added only after the server has agreed, and before onDone runs, so the
        // caller already finds the friend in the list.
        m_friendsSendedFrag.push_back(reply.m_nFriendID);
        onDone();
    };
    AppInterface::Requests<WorldTourRequests>().SendMsg_WorldTour_JigsawSend(itemID, friendID, AskTour(m_life, onReply));
}

// ---- Parachuting

i32 ClientWorld::LeftParachutingCount() const
{
    // The limit becomes signed before the subtraction, and a negative result is cut to 0. A limit
    // of 3 with 5 jumps used gives 0 instead of a huge unsigned number.
    return std::max(
        static_cast<i32>(Config_t_world_constant::Singleton().Array.at(0).f_ParachutingTimes) - TodayParachutingCount, 0);
}

void ClientWorld::SendMsgGetParachutingCount()
{
    // The same request serves two ends: true asks for the count, and false, in
    // SendMsgBeginParachuting(), starts a jump.
    AppInterface::Requests<WorldTourRequests>().SendMsg_worldTour_Parachuting(
        true, AskTour(m_life, [this](const GameMsg_S2C_WorldTour_ParachutingRes& reply) {
            TodayParachutingCount = reply.m_nParachuting;
            Messenger::Broadcast(Str_GetParachutingCountRes);
        }));
}

void ClientWorld::SendMsgBeginParachuting()
{
    // The start leaves TodayParachutingCount as it is. The count is renewed by
    // SendMsgGetParachutingCount().
    AppInterface::Requests<WorldTourRequests>().SendMsg_worldTour_Parachuting(
        false, AskTour(m_life, [] { Messenger::Broadcast(Str_BeginParachutingRes); }));
}

void ClientWorld::SendMsgParachutingFinish(u64 count, Callback<u32> onRefused)
{
    // The result reaches listeners through the broadcast alone. Only a refusal goes back to the
    // caller, through onRefused.
    const auto onDone = [](const GameMsg_S2C_WorldTour_ParachutingFinishRes& reply) {
        Messenger::Broadcast(Str_ParachutingFinishRes, reply.m_nCurRainBow);
    };
    // The message has 16 bits for the count, so larger numbers are cut to 65535 first. A bare cast
    // would turn 70000 into 4464.
    AppInterface::Requests<WorldTourRequests>().SendMsg_worldTour_ParachutingFinish(
        static_cast<u16>(std::min<u64>(count, 0xFFFF)), AskTour(m_life, onDone, std::move(onRefused)));
}

} // namespace ClientData
