/*
 * Keeps the player in a waiting room until she goes back to the city, through the rounds danced
 * from there. The constructors settle the scene's model and parameters, Enter opens the room scene
 * with them, and messages from ClientRoom start rounds through StartUnheardRound and
 * EnterDanceRoom. A round closes the room scene but leaves this director current, so Update
 * measures how long neither is open. A quit confirmed by the server passes through QuitRoomSuc and
 * QuitWaitRoom to the main city, unless another director is already due.
 */
#include "client/room/directors/Director_WaitRoom.h"

#include "client/config/dance/MusicTables.h"
#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/DanceParameter.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/net/GameLink.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/role/room/CoupleTeam.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/room/city/hud/UI_QVWorldWnd.h"
#include "client/room/scene/RoomModule.h"
#include "client/social/wedding/WeddingSiteModule.h"
#include "client/sound/AudioManager.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Clock.h"

namespace Quovella {

using Modules::UI::UI_WorldWnd;
using Room::eRoomModel;

namespace {

// Maps a plain mode to its idol counterpart, so Bubble gives IdolBubble. A mode without a
// counterpart comes back unchanged, and so does one that is already an idol mode.
eDanceGameMode IdolModeOf(eDanceGameMode mode)
{
    using enum eDanceGameMode;
    for (const auto& [plain, idol] :
        {std::pair(Bubble, IdolBubble), {Audition, IdolAudition}, {Dynamic, IdolDynamic}, {Track, IdolTrack}})
        if (mode == plain)
            return idol;
    return mode;
}

// The idol room types are tested first and win over a boss id. In other rooms the boss id decides:
// 0 gives Common, and 7, say, gives StarBoss.
eDanceGameType GameTypeOf(const ClientRoomInfo& room)
{
    if (room.roomType == CreateRoomType::IdolNoticeRoom)
        return eDanceGameType::IdolNotice;
    if (room.roomType == CreateRoomType::IdolPlayoffRoom)
        return eDanceGameType::IdolPlayoff;
    if (room.roomType == CreateRoomType::IdolRoadWaitRoom)
        return eDanceGameType::IdolRoadDance;
    return room.bossId != 0 ? eDanceGameType::StarBoss : eDanceGameType::Common;
}

} // namespace

Director_WaitRoom::Director_WaitRoom(const GameMsg_S2C_CreateRoomSuc& msg) { DecodeCreateRoomSucMsg(msg); }
Director_WaitRoom::Director_WaitRoom(eRoomModel model, Room::RoomParam param) : m_roomModel(model), m_roomParam(std::move(param))
{}

/* static */ Ref<Director_WaitRoom> Director_WaitRoom::Current()
{
    return dynamic_cast<Director_WaitRoom*>(Director_Room::Current().Get());
}

// ClientRoom must hold the new room before this runs, because the room type and the song are read
// from there and only the scene id comes from the message.
void Director_WaitRoom::DecodeCreateRoomSucMsg(const GameMsg_S2C_CreateRoomSuc& msg)
{
    using enum GMClient::ERoomType;
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // A song that is not in the table leaves the music name empty instead of failing.
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfig(room.chooseSongId);
    const std::string music = song ? std::string(song->f_Resources) : std::string();
    switch (room.roomType) {
    case MarryRoom:
        m_roomModel = eRoomModel::MarryRoom;
        m_roomParam = {.m_StageName = "HunLi_Waiting", .m_MusicName = music};
        break;
    // The idol cases set the stage name alone, so the chosen song is not passed on to their scene.
    case IdolRoadWaitRoom:
        m_roomModel = eRoomModel::IdolRoadWaitRoom;
        m_roomParam.m_StageName = "IdoDance_Waiting";
        break;
    case IdolPlayoffRoom:
    case IdolNoticeRoom:
        m_roomModel = room.roomType == IdolNoticeRoom ? eRoomModel::IdolNoticeRoom : eRoomModel::IdolPlayoffRoom;
        m_roomParam.m_StageName = "IdoDance_Waiting";
        break;
    case Meet:
    case Normal:
    case StarSignRoom: {
        const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(msg.m_RoomInfo.m_nScene);
        m_roomModel = eRoomModel::Waite;
        // An unknown scene id falls back to a fixed stage, so the room can still be shown.
        m_roomParam = {.m_StageName = scene ? std::string(scene->f_Resources) : "TuShuGuan_New", .m_MusicName = music};
        break;
    }
    case Birthday:
    case WeddingDay: Log::Info("Not implement"); break;
    default: break;
    }
}

void Director_WaitRoom::Enter()
{
    Director_Room::Enter();
    Messenger::AddListener(ClientIdol::msg_idolBeRemovedGroup, {m_current, this, &Director_WaitRoom::IdolDissMissOrRemoved});
    // A successful start request begins the round at once, except in a star sign room. There the
    // round waits for the separate boss message below, and starting on both would enter it twice.
    Messenger::AddListener(ClientRoom::str_CallbackRequestToStartRes, m_current([this](ERequestToStartRes result) {
        const bool hasBoss = ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::StarSignRoom);
        if (result == ERequestToStartRes::ERequestToStartRes_Success && !hasBoss)
            StartUnheardRound();
    }));
    Messenger::AddListener(ClientRoom::str_StarSignBossDanceBegin, {m_current, this, &Director_WaitRoom::StartUnheardRound});
    AppInterface::GetRoomModule().EnterRoom(m_roomModel, m_roomParam);
}

Own<DirectorBase> Director_WaitRoom::Update()
{
    // A null result keeps this director current, and m_nextDirector stays set until the round is
    // gone.
    if (AppInterface::GetDanceModule().DanceLogic() && m_nextDirector && !ClientRoom::Singleton().CurrRoomInfo().isInRoom)
        return nullptr; // A finished round of idols shows its results first, also when the server has closed the room.
    constexpr float kLongestEmpty = 5;
    const bool isEmpty = !AppInterface::GetRoomModule().IsInRoom() && !AppInterface::GetDanceModule().DanceLogic() &&
                         !AppInterface::GetWeddingSiteModule().IsWedding();
    // One frame with a room, a round or a wedding sets the count back to zero, so short gaps
    // between scenes do not add up. Unscaled time keeps it running when the game's time is slowed
    // or halted.
    m_secondsEmpty = isEmpty ? m_secondsEmpty + Clock::UnscaledDelta() : 0;
    // The count goes on while the connection is away, but the return waits for it. If the link
    // comes back after eight empty seconds, the player goes to the city in that same frame.
    if (m_secondsEmpty < kLongestEmpty || m_nextDirector || !GameLink::IsThere())
        return Director_Room::Update();
    Log::Warning("neither the room nor a round is open, so the player returns to the city");
    // The server may still count her as a member, so it is told before the director changes.
    if (ClientRoom::Singleton().CurrRoomInfo().isInRoom)
        ClientRoom::Singleton().SendMsgQuitRoom();
    return Director_QVMainCity::CreateMainCity();
}

void Director_WaitRoom::StartUnheardRound()
{
    // The wedding room never starts a round this way. In the other rooms an open waiting room
    // window does it, and a second start from here would collide with that one.
    if (m_roomModel == eRoomModel::MarryRoom || Modules::UI::UIManager::IsUIShowing(UIFlag::ui_waite_room))
        return;
    Dance::DanceModule& dance = AppInterface::GetDanceModule();
    Dance::ICoreGame* const last = dance.DanceLogic(); // It lives until the end of the frame.
    // The old round is dropped first, so that the check below finds a round only if EnterDanceRoom
    // has started a new one. That function returns early without a player in the room, for a solo
    // mode or for an unknown scene.
    dance.DropDance();
    EnterDanceRoom();
    if (last && !dance.DanceLogic()) // The next round could not start.
        last->LeadOn();
}

void Director_WaitRoom::Exit()
{
    AppInterface::GetWeddingSiteModule().EndWeddingSite(); // The wedding is called off when its couple leaves.
    Director_Room::Exit();
    AudioManager::SetAudioVolume(eAudioChannel::BGM, AudioManager::GetAudioVolume(eAudioChannel::BGM));
}

void Director_WaitRoom::QuitRoomSuc(const GameMsg_S2C_QuitRoomSuc& msg)
{
    // The base goes first because it may run the waiting action or make the parked director the
    // next one. The check below relies on that result.
    Director_Room::QuitRoomSuc(msg);
    if (!m_nextDirector) // The player may have left for somewhere else.
        QuitWaitRoom();
}

void Director_WaitRoom::QuitWaitRoom()
{
    // An action waiting in m_onReturn takes the place of the lobby window. Idol rooms ask for no
    // window in either case.
    if (!m_onReturn && m_roomModel == eRoomModel::Waite)
        UI_WorldWnd::SetNeedOpenUI(UIFlag::ui_select_room);
    else if (!m_onReturn && m_roomModel == eRoomModel::MarryRoom)
        UI_WorldWnd::SetNeedOpenUI(UIFlag::ui_marry_lobby);
    QuitDirector(Director_QVMainCity::CreateMainCity());
}

void Director_WaitRoom::IdolDissMissOrRemoved()
{
    if (!RoomCommonDef::IsIdolRoom(ClientRoom::Singleton().CurrRoomInfo().roomType))
        return;
    // This clears a window requested earlier, so the city opens without a lobby.
    UI_WorldWnd::SetNeedOpenUI(UIFlag::none);
    QuitDirector(Director_QVMainCity::CreateMainCity());
}

/* static */ void Director_WaitRoom::EnterDanceRoom()
{
    ClientRoom& rooms = ClientRoom::Singleton();
    const ClientRoomInfo& room = rooms.CurrRoomInfo();
    if (!room.meInfo)
        return Log::Warning("a round is announced while the player is in no room, so none starts");
    if (Dance::DanceModule::IsOnlySolo(room.chooseGameMode))
        return Log::Warning("{0} is no mode of a waiting room, so no round starts", room.chooseGameMode);
    // The waiting states are reset before the dancers are cloned below, so the copies carry the
    // reset state into the round.
    room.ResetAllDancersWaiteState();
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(room.chooseSceneId);
    if (!scene) {
        Log::Error("_ts is null, scene id: {0}", room.chooseSceneId);
        return Modules::UI::TellKey("EChangeDanceInfoRes_WrongScene", Modules::UI::Tell::Box);
    }
    Dance::DanceParameter param = Dance::DanceParameter::ChosenIn(room, scene, GameTypeOf(room));
    param.reverseKey = room.reverseKeyCount;
    param.BossId = room.bossId;
    rooms.EnterDance(param.gameType);
    // Whoever is in the room without a dancer's place joins the same round as audience.
    if (room.meInfo->roleRoomType != RoleRoomType::Dancer)
        param.RoleType = RoleRoomType::Audience;
    // Modes for couples take the dancers in team order, the others in the room's own order. The
    // clones keep the round's list apart from later changes in the room.
    const bool isForCouples = Room::IsForCouples(room.teamType, room.chooseGameMode);
    for (const Shared<RoomPlayerData>& dancer : isForCouples ? room.GetListDancerSortByTeam() : room.GetListDancer())
        param.DancePlayerDataList.push_back(dancer->Clone());
    // A playoff records the idol form of the mode with ClientRoom, for example IdolTrack when the
    // room has chosen Track.
    if (param.gameType == eDanceGameType::IdolPlayoff)
        rooms.SetDance(room.chooseSongId, room.chooseGameLevel, IdolModeOf(room.chooseGameMode));

    // The checks that can refuse the round are all behind us here, so a refusal leaves the room's
    // music and scene as they were.
    AudioManager::Stop(eAudioChannel::BGM);
    AppInterface::GetRoomModule().QuitRoom();
    AppInterface::GetDanceModule().StartDance(room.chooseGameMode, param);
}

} // namespace Quovella
