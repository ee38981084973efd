/*
 * Runs a race from loading to release by driving one track for each rider. LoadAsset fetches the
 * chart and the art and then builds the tracks, whose order also decides the order of AllPlayers.
 * StartRun sets the clocks that Update measures from, so it has to come before the first Update.
 * Each Update turns the song's progress into one time step for all the tracks and then checks the
 * team's shared combo. Release empties the list of tracks and drops the show time controller.
 */
#include "client/dance/riding/track/RidingTracksController.h"

#include "client/config/dance/MusicTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/QVGameEvent.h"
#include "client/dance/riding/QVPlayerCamera.h"
#include "client/dance/riding/RidingDance.h"
#include "client/dance/riding/RidingEvents.h"
#include "client/dance/riding/riders/RidingPlayer.h"
#include "client/dance/riding/track/RidingCircleArt.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackStage.h"
#include "client/dance/show/ShowTimeController.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/sound/AudioDefine.h"
#include "client/sound/AudioManager.h"
#include "engine/scene/Clock.h"
#include "engine/sound/Sound.h"

namespace Dance::MusicTool {

using Quovella::RidingTrack;

RidingTracksController::RidingTracksController(Quovella::RidingDance& parent, Quovella::QVPlayerCamera& playerCamera)
    : m_parent(parent), m_playerCamera(&playerCamera)
{}

// The header only declares the owned classes, so the destructor stands here, where their
// definitions are known.
RidingTracksController::~RidingTracksController() = default;

Quovella::QVPlayerCamera& RidingTracksController::PlayerCamera() const { return *m_playerCamera; }
SceneObject* RidingTracksController::TransScene() const { return m_parent.TransScene(); }

// The riders are taken by value, so the list lives in the coroutine and outlasts its waits.
Task<bool> RidingTracksController::LoadAsset(std::vector<Ref<RidingPlayer>> players)
{
    AppInterface::Requests<RoomRequests>().RegMsg_UseBombGasRes({this, &RidingTracksController::OnUseBombGas});
    const Row<Item_t_music> song = Config_t_music::Singleton().GetConfigById(m_parent.DanceMusicID());
    const TrackLineAssetItem& trackLines = m_loads.Add(New<TrackLineAssetItem>(ChartName(song->f_NodeFile)));
    // The circle art gets the same load list as the chart, so the single wait for Ended below
    // covers both.
    m_circleArt = New<Quovella::RidingCircleArt>(m_loads);
    m_loads.Start();
    for (const std::string_view sound : {AudioDefine::Effect_SingleNote_Perfect, AudioDefine::Effect_SingleNote_Normal,
             AudioDefine::Effect_LongNote_Normal, AudioDefine::Effect_LongNote_NormalEnd})
        AudioManager::PreLoadAudio(AudioAssetHelp::SubFolder_Effect, sound);
    m_showTimeCtrl = New<ShowTimeController>(m_parent, *TransScene());
    co_await m_showTimeCtrl->Init();
    co_await m_loads.Ended();
    // A missing chart ends the loading before any track exists, and IsEnd then stays false.
    if (trackLines.IsFailed())
        co_return false;
    CreateTracks(std::move(players), trackLines.AssetData());
    // The listener is added after the tracks are built, because it compares each mark with their
    // riders.
    Messenger::AddListener(QVGameEvent::Event_RidingPlayerAI_OnSyncRound, {this, &RidingTracksController::ReportStrayMark});
    co_return true;
}

void RidingTracksController::CreateTracks(
    std::vector<Ref<RidingPlayer>> players, const Shared<const TrackDanceEditorData>& trackLines)
{
    // The keys 1 and 2 are kept for the local rider and the boss, and adding 3 puts even role id 0
    // behind them. A local rider, a boss and the ids 42 and 7 get the keys 1, 2, 45 and 10, so 7
    // comes before 42.
    std::ranges::stable_sort(players, {}, [](const Ref<RidingPlayer>& rider) {
        return rider->IsSelf() ? 1 : rider->IsStarBoss() ? 2 : u64{rider->RoleID()} + 3;
    });
    std::vector<Vec3> points = m_parent.StartPoints();
    if (points.size() < players.size())
        Log::Warning("The race has {0} riders and {1} start points, so the rest start beside the last point", players.size(),
            points.size());
    // With four riders and two points, the third rider stands one interval beside the second point
    // and the fourth stands two.
    while (points.size() < players.size())
        points.push_back(points.back() + Vec3(Quovella::RidingDance::PreparePlayerInterval, 0, 0));

    for (std::size_t i = 0; i < players.size(); ++i)
        m_tracks.push_back(New<RidingTrack>(*this, m_parent.musicData(), m_parent.Difficulty(), *players[i],
            TransScene()->ToWorld(points[i]), Quovella::RidingTrackStage::TrackDirection, trackLines));
}

std::vector<Quovella::RidingPlayer*> RidingTracksController::AllPlayers() const
{
    std::vector<RidingPlayer*> riders;
    for (const Own<RidingTrack>& track : m_tracks)
        riders.push_back(track->Player());
    return riders;
}

std::vector<Quovella::RidingPlayer*> RidingTracksController::SortDescendingByScore() const
{
    std::vector<RidingPlayer*> riders = AllPlayers();
    std::ranges::stable_sort(riders, std::greater(), &RidingPlayer::DistanceFromBornPos);
    return riders;
}

// The first track speaks for the whole race. That is the local rider's track as long as he takes
// part.
bool RidingTracksController::IsEnd() const { return !m_tracks.empty() && m_tracks.front()->IsEnd(); }

void RidingTracksController::PrepareForDance()
{
    for (const Own<RidingTrack>& track : m_tracks)
        track->PrepareForDance();
}

void RidingTracksController::StartRun()
{
    // Setting the time here keeps the wait before the start out of the first step.
    m_lastStep = Clock::SinceStart();
    // The song's time begins below zero by the lead-in, so the tracks already move before the
    // music's zero point.
    m_songTime = -AudioManager::kLeadIn;
    for (const Own<RidingTrack>& track : m_tracks)
        track->StartRun();
}

void RidingTracksController::Update()
{
    // The race keeps the song's time, and real time where there is no more music. The frame clock is capped after a stall.
    const double now = Clock::SinceStart(), passed = now - std::exchange(m_lastStep, now);
    const Ref<AudioSource> music = AudioManager::GetAudioSource(eAudioChannel::BGM);
    // When the music stops at 180 s and the next frame takes 0.016 s, the race goes on at 180.016
    // s without a jump.
    const double songTime = music && music->IsPlaying() ? AudioManager::GetAudioTime(eAudioChannel::BGM) : m_songTime + passed;
    // The difference is taken in double and only then narrowed, so steps stay exact late in a
    // song.
    const auto frameTime = static_cast<float>(songTime - std::exchange(m_songTime, songTime));
    for (const Own<RidingTrack>& track : m_tracks)
        track->Update(frameTime);
    // This comes after the tracks have moved, so it sees the combos of the current step.
    ProcessTeamBombGas();
}

void RidingTracksController::ProcessTeamBombGas()
{
    std::vector<RidingPlayer*> team = AllPlayers();
    // The boss neither adds to the shared sum nor receives a boost.
    std::erase_if(team, [](const RidingPlayer* rider) { return rider->IsStarBoss(); });
    i64 sum = 0;
    for (const RidingPlayer* rider : team)
        sum += rider->Combo4BombGas();
    if (sum < RidingPlayer::BombGasPerCombo)
        return;
    // Each rider gets one boost however far the sum exceeds the limit, and the surplus is lost. If
    // the limit were 10, combos of 4 and 7 would give both riders one boost and start again from
    // 0.
    for (RidingPlayer* rider : team) {
        rider->SetBombGasCount(rider->BombGasCount() + 1);
        rider->SetCombo4BombGas(0);
    }
}

void RidingTracksController::OnUseBombGas(const GameMsg_S2C_UseBombGasRes& message)
{
    Messenger::Broadcast(QVGameEvent::Event_RidingPlayer_OnUseBombGas, message);
}

void RidingTracksController::ReportStrayMark(const GameMsg_S2C_SyncRoundMark& message)
{
    // This only reports the mark and changes no rider or track.
    if (std::ranges::count(AllPlayers(), message.m_nRoleID, &RidingPlayer::RoleID) == 0)
        Log::Warning("A mark names the role {0}, who does not ride, so it is ignored", message.m_nRoleID);
}

void RidingTracksController::Remove(const RidingPlayer& rider)
{
    // The rider is matched by address, so it has to be the very object that the track holds. One
    // without a track is ignored.
    const auto track = std::ranges::find(m_tracks, &rider, &RidingTrack::Player);
    if (track == m_tracks.end())
        return;
    (*track)->Release();
    // The other tracks keep their order. If the first one goes, IsEnd follows the next.
    m_tracks.erase(track);
}

void RidingTracksController::Release()
{
    m_life.End();
    // The list is emptied before the first track is released, so AllPlayers returns no riders that
    // are being torn down. The tracks themselves live until the loop ends.
    for (const Own<RidingTrack>& track : std::exchange(m_tracks, {}))
        track->Release();
    m_showTimeCtrl.reset();
}

} // namespace Dance::MusicTool
