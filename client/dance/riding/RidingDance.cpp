/*
 * Runs a riding race from loading to disposal. Start remembers the camera's field of view and
 * settles the boss's sex and the mount, which the loading of the riders then uses. InitCamera has
 * to come before LoadOther, because the tracks and the stage are built on the follow camera. The
 * opening show borrows that camera while its controller is disabled; OnStartDancing ends the show,
 * gives the camera back and starts the tracks. Update drives them from then on and reports their
 * end once.
 */
#include "client/dance/riding/RidingDance.h"

#include "client/config/TableText.h"
#include "client/config/app/GameConfigTables.h"
#include "client/config/room/SceneTables.h"
#include "client/dance/dancers/DancerController.h"
#include "client/dance/hud/UI_Dress_Select.h"
#include "client/dance/riding/QVPlayerCamera.h"
#include "client/dance/riding/RidingEvents.h"
#include "client/dance/riding/RidingOpeningShowController.h"
#include "client/dance/riding/riders/RidingPlayerKinds.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackStage.h"
#include "client/dance/riding/track/RidingTracksController.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/track/TrackEvents.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/minigame/QVPlayerStateMachine.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"

namespace Quovella {

using Modules::UI::UIManager;

namespace {

constexpr u32 kRaceSceneType = 100;
constexpr float kRaceFieldOfView = 45;

void SetRaceWindowShown(UIFlag flag, bool isShown)
{
    // A window that is not there is passed over, so callers need not ask whether they serve a
    // spectator, for whom the ride window is not opened.
    if (Modules::UI::UIWndBase* window = UIManager::GetUIWnd(flag))
        window->SetActiveByRoot(isShown);
}

bool IsSongPanelShown()
{
    const auto* window = UIManager::GetUIWnd<Modules::UI::UI_Dress_Select>(UIFlag::ui_dress_select);
    // A missing window counts as not shown, so the wait in StartAfterPanel also ends when the
    // window goes away.
    return window && window->IsSongShown();
}

} // namespace

DANCE_ROUND(RidingDance, Ride)

RidingDance::RidingDance() = default;
RidingDance::~RidingDance() = default;

RidingPlayer* RidingDance::LocalRider() const { return LocalPlayer(); }
RidingPlayer* RidingDance::Boss() const { return m_boss.Get(); }

std::vector<Ref<RidingPlayer>> RidingDance::Riders() const { return AllPlayers(); }

const Dance::Dancers& RidingDance::DancersCtrl() const
{
    // The method returns a reference, so the empty list is static to outlive the call.
    static const Dance::Dancers kNone;
    return kNone;
}

// The number is a place in the room, not a point: the rider whose room record holds it is looked
// up and projected to the screen. Riders without a record are skipped, and an unknown place logs
// an error and gives the zero vector.
Vec3 RidingDance::GetPlayerPosByScreenPoint(i32 pos) const
{
    for (const Ref<RidingPlayer>& player : AllPlayers())
        if (const Shared<RoomPlayerData> record = player->GetRoomPlayerData(); record && record->rolePos == pos)
            return DanceCamera().WorldToScreen(player->Object().Position());
    Log::Error("Cann't find player by pos: {0}", pos);
    return Vec3(0);
}

Vec3 RidingDance::GetTeamCenterPos(ERoomTeamColor team) const
{
    Log::Info("[qv] GetTeamCenterPos {0}", NameOf(team));
    return Vec3(0);
}

// ---- Loading

void RidingDance::Start(const Dance::DanceParameter& param)
{
    // It has to be read before InitCamera sets the race's own value; Dispose writes it back.
    m_earlierFieldOfView = DanceCamera().m_fieldOfView;
    // The sex is drawn once and kept, because the mount chosen here and the boss created in
    // LoadPlayers must agree on it.
    m_bossSex = RidingPlayer_StarBoss::RandomSex();
    m_vehicleID = RidingPlayer_StarBoss::GetVehicleID(param.BossId, m_bossSex);
    // A mount of 0 is normal without a boss, so only a race with one logs it. The race still goes
    // on.
    if (m_vehicleID == 0 && param.BossId != 0)
        Log::Error("No vehicle, boss id: {0}, sex: {1}", param.BossId, static_cast<i32>(m_bossSex));
    Messenger::AddListener(QVGameEvent::Event_OnRideDanceSwitchCamera, {this, &RidingDance::SwitchCameraParams});
    QVDance::Start(param);
}

Row<Item_t_scene> RidingDance::ConfigScene() const
{
    return Config_t_scene::Singleton().FirstRow(&Item_t_scene::f_SceneType, kRaceSceneType);
}

std::vector<Vec3> RidingDance::StartPoints() const
{
    std::vector<Vec3> points = TableText::ParseVector3Array(ConfigScene()->f_Coordinates);
    // PrepareVote takes front() unchecked, so an empty table entry must still give one point.
    if (points.empty())
        points.emplace_back(0);
    return points;
}

Own<RiderLoad> RidingDance::CreatePlayer(const Shared<RoomPlayerData>& data)
{
    return data->roleId == ClientPlayer::Singleton().RoleID() ? RidingPlayer_Local::Create(*this, data, m_vehicleID)
                                                              : RidingPlayer_Remote::Create(*this, data, m_vehicleID);
}

Task<bool> RidingDance::LoadPlayers()
{
    if (m_param.DancePlayerDataList.empty())
        co_return false;
    // The loads are all created before the one wait, so they can run side by side and the slowest
    // one sets the time.
    std::vector<Own<RiderLoad>> loads;
    for (const Shared<RoomPlayerData>& data : m_param.DancePlayerDataList)
        loads.push_back(CreatePlayer(data));
    if (m_param.BossId != 0)
        loads.push_back(RidingPlayer_StarBoss::Create(*this, m_param.BossId, m_bossSex));
    co_await Until([&] { return std::ranges::all_of(loads, &RiderLoad::IsDone); });
    for (const Own<RiderLoad>& load : loads) {
        RidingPlayer* rider = load->Finish();
        // One failed rider fails the whole loading.
        if (!rider)
            co_return false;
        if (rider->IsStarBoss())
            m_boss = rider;
    }
    // A rider who came without a mount has begun to load the default one.
    const auto isDressed = [](const Ref<RidingPlayer>& player) { return player->Model->IsDone(); };
    co_await Until([&] { return std::ranges::all_of(AllPlayers(), isDressed); });
    co_return true;
}

Task<bool> RidingDance::LoadOther()
{
    m_tracksController = New<Dance::MusicTool::RidingTracksController>(*this, *m_cameraCtrl);
    const bool hasTracks = co_await m_tracksController->LoadAsset(Riders());
    if (!hasTracks)
        co_return false;
    // Each note counts as a round, so a track with 120 notes at this difficulty gives a total of
    // 120.
    TotalDanceRound = static_cast<i32>(RidingTrack::GetNotes(*musicData(), Difficulty()).size());
    m_stage = &TransScene()->Add<RidingTrackStage>();
    m_stage->Init(m_cameraCtrl->Object());

    if (!IsAudience())
        co_await UIManager::OpenAsync(UIFlag::ui_qv_dance_ride);
    const Modules::UI::OpenOptions options{.data = Type(), .hides = UIFlag::ui_dress_select};
    co_await UIManager::OpenAsync(UIFlag::ui_dance, options);
    // The ride window is opened only for riders, so its absence is a failure for them but not for
    // a spectator.
    co_return IsAudience() || UIManager::GetUIWnd(UIFlag::ui_qv_dance_ride);
}

void RidingDance::OnLoadComplete()
{
    Messenger::Broadcast(MessengerEventDef::OnChangeTrackUIRootActive, true);
    // Alone, the show runs first and its end sends the message. With others the message goes out
    // at once, and the show waits for OnEnterDancingScene.
    if (IsSinglePlayer())
        BeginVote(m_life([this] { SendMsgWaitToStart(); }));
    else
        SendMsgWaitToStart();
}

// ---- The camera

/* static */ std::vector<RidingDance::CameraParam> RidingDance::DecodeCameraParams(std::string_view text)
{
    std::vector<CameraParam> views;
    // The entry "11,0,1,0,180,50,0,2,0" gives distance 11, offset (0, 1, 0), yaw 180, pitch 50 and
    // a judge text offset of (0, 2, 0). Empty pieces are dropped, so a closing bar adds no view,
    // while a number left out between two commas shortens its entry. Numbers after the ninth are
    // ignored.
    for (const std::string_view entry : Split(text, "|", Empty::Drop)) {
        std::vector<float> n;
        for (const std::string_view number : Split(entry, ",", Empty::Drop))
            n.push_back(ParseOrZero<float>(number));
        if (n.size() >= 9)
            views.push_back({n[0], {n[1], n[2], n[3]}, n[4], n[5], {n[6], n[7], n[8]}});
        else
            Log::Warning("The camera view '{0}' has fewer than nine numbers, so it is left out", entry);
    }
    // CurrentCameraParam reads the list with at(), which throws on an empty one, so there must be
    // at least one view.
    if (views.empty())
        views.push_back({QVPlayerCamera::DefaultDistance, Vec3(0), QVPlayerCamera::DefaultMouseX, QVPlayerCamera::DefaultMouseY});
    return views;
}

void RidingDance::InitCamera(Camera& main)
{
    m_cameraCtrl = &main.Object().Need<QVPlayerCamera>();
    FollowRider();
    main.m_cullDistances = {};
    main.m_fieldOfView = kRaceFieldOfView;
    m_cameraParams = DecodeCameraParams(Config_t_game_config::Singleton().RidingDanceCameraParam);
    // This has to follow the decoding, because it reads the first view at once.
    ResetCameraParams(0);
}

// A spectator follows the first rider who is still there.
void RidingDance::FollowRider()
{
    // Once nobody is left, the target is not set anew, since front() needs a rider.
    if (!AllPlayers().empty())
        m_cameraCtrl->SetTarget((LocalRider() ? LocalRider() : Riders().front().Get())->CircleObj.Get());
}

void RidingDance::ResetCameraParams(std::size_t index)
{
    // With three views, the step from index 2 asks for 3, which is out of range and becomes 0, so
    // the camera button goes round. Distance and offset jump to the new view, while the camera
    // eases yaw and pitch.
    m_cameraParamsIndex = index < m_cameraParams.size() ? index : 0;
    const CameraParam& view = CurrentCameraParam();
    m_cameraCtrl->SetDistance(view.Distance);
    m_cameraCtrl->Offset = view.Offset;
    m_cameraCtrl->MouseX = view.MouseX;
    m_cameraCtrl->MouseY = view.MouseY;
}

void RidingDance::SwitchCameraParams()
{
    // The listener is added in Start, before InitCamera has set the controller, so an earlier
    // switch is ignored.
    if (m_cameraCtrl)
        ResetCameraParams(m_cameraParamsIndex + 1);
}

// ---- The opening show

void RidingDance::OnEnterDancingScene()
{
    // A lone rider's show has already begun in OnLoadComplete.
    if (IsSinglePlayer())
        return;
    AwaitAnswer(); // The server starts the race when the show has had its time.
    BeginVote({});
}

void RidingDance::BeginVote(Callback<> onFinished)
{
    // The camera and the riders must stand in place before the show starts, because its camera
    // path is worked out from their positions.
    PrepareVote();
    m_openingShow = New<RidingOpeningShowController>(DanceCamera().Object(), Riders());
    m_openingShow->Begin(m_isOpenVote, m_life([onFinished] {
        SetRaceWindowShown(UIFlag::ui_dance, true);
        onFinished();
    }));
}

void RidingDance::PrepareVote()
{
    // While enabled, the controller would overwrite the fixed position and angles below in its
    // next late update.
    m_cameraCtrl->SetEnabled(false);
    m_cameraCtrl->Object().SetLocalPosition(PrepareCamPos);
    m_cameraCtrl->Object().SetLocalAngles(PrepareCamRot);
    SetRaceControlsShown(false);
    SetRaceWindowShown(UIFlag::ui_dance, false); // It would cover the riders and the vote.

    // The places alternate outwards from the middle. The first one, in front of the camera, is the local rider's.
    const Vec3 anchor = StartPoints().front();
    // With a local rider, place 0 is kept for them and the others count from 1. For a spectator
    // the count begins at 0, so the middle is not left empty.
    for (i32 next = LocalRider() ? 1 : 0; const Ref<RidingPlayer>& rider : Riders()) {
        // The boss is skipped before the count goes up, so no gap is left in the row.
        if (rider->IsStarBoss())
            continue;
        const i32 place = rider->IsSelf() ? 0 : next++;
        // Places 0, 1, 2 and 3 get x 0.75, -0.75, 2.25 and -2.25, so neighbours stand 1.5 apart.
        // The integer division puts two places into each pair.
        const float x =
            (static_cast<float>(place / 2) + 0.5f) * (place % 2 == 0 ? PreparePlayerInterval : -PreparePlayerInterval);
        rider->SetBornPos(TransScene()->ToWorld(anchor + Vec3(x, 0, 0)), -RidingTrackStage::TrackDirection);
    }
}

void RidingDance::SetRaceControlsShown(bool isShown)
{
    if (LocalRider())
        LocalRider()->CircleObj->SetActive(isShown);
    SetRaceWindowShown(UIFlag::ui_qv_dance_ride, isShown);
}

// ---- The race

/// On a slow link the show lags behind the server. The drum roll of the song's panel still leads into the song.
Task<> RidingDance::StartAfterPanel()
{
    co_await Until([] { return !IsSongPanelShown(); });
    OnStartDancing();
}

void RidingDance::OnStartDancing()
{
    // StartAfterPanel calls this method again when the panel has gone, and that second pass takes
    // the lower part.
    if (IsSongPanelShown()) {
        m_life.Run(StartAfterPanel());
        return;
    }
    QVDance::OnStartDancing();
    // The dance may be over by now, and then the tracks must not start.
    if (IsDanceEnd())
        return;
    // The show goes before the controller is enabled, because its destructor removes the tween
    // that would still be moving the same camera.
    m_openingShow.reset();
    UIManager::HideUIWnd(UIFlag::ui_dress_select);
    // A show that is cut short does not run its callback, so the window it hid is shown again
    // here.
    SetRaceWindowShown(UIFlag::ui_dance, true);
    SetRaceControlsShown(true);
    ResetCameraParams(0);
    m_cameraCtrl->SetEnabled(true);
    m_tracksController->PrepareForDance();
    m_tracksController->StartRun();
    m_stage->IsPlay = true;
}

void RidingDance::Update()
{
    if (!IsBeginDancing())
        return;
    m_tracksController->Update();
    // The exchange stands last, so the flag is set only when the tracks have really ended, and
    // later frames find it set and send nothing.
    if (m_stage->IsPlay && m_tracksController->IsEnd() && !std::exchange(m_isSendEndRoom, true)) {
        SendMsgWaitToEnd();
        SetRaceControlsShown(false);
    }
}

void RidingDance::RemovePlayer(RidingPlayer& rider)
{
    m_tracksController->Remove(rider);
    // The rider who left may be the one a spectator was following.
    FollowRider();
}

bool RidingDance::IsWin() const
{
    // An equal distance is no win against the boss. Without a boss or a local rider the base class
    // decides.
    return LocalRider() && m_boss ? LocalRider()->DistanceFromBornPos() > m_boss->DistanceFromBornPos() : QVDance::IsWin();
}

void RidingDance::PlayEndAnim()
{
    for (const Ref<RidingPlayer>& player : AllPlayers())
        player->StateMachine->RidingDance_ResetToIdle();
    // From here on Update can no longer send the end message.
    m_stage->IsPlay = false;
    SetRaceControlsShown(false);
}

void RidingDance::Dispose()
{
    m_openingShow.reset();
    UIManager::HideUIWnd({UIFlag::ui_qv_dance_ride, UIFlag::ui_dress_select});
    // Loading can fail before LoadOther has created the controller.
    if (m_tracksController)
        m_tracksController->Release();
    // The follow component is destroyed, while the camera itself stays and gets its earlier field
    // of view back.
    Destroy(m_cameraCtrl.Get());
    DanceCamera().m_fieldOfView = m_earlierFieldOfView;
    QVDance::Dispose();
}

} // namespace Quovella
