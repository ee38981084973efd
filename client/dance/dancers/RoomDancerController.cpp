/*
 * Runs a shared dance in a room: BeginDance starts the load, Load gives the dancers their clips
 * and reports, PlayDancingMusic starts the sound, and Update notices its end and moves the dancers
 * on. m_isReadyAllRes says that the song can be used, m_isDancing that its end is still awaited.
 * Dancers and song have separate lives, so a dancer may join or leave before, during or after a
 * song.
 */
#include "client/dance/dancers/RoomDancerController.h"

#include "client/core/app/AppInterface.h"
#include "client/dance/dancers/DanceAnimController.h"
#include "client/dance/songs/BGMModule.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/figures/babies/Baby.h"
#include "client/pets/babies/BabyDancer.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/sound/Sound.h"

namespace Dance {

RoomDancer::RoomDancer(u32 roleId, Room::RoomPlayer& player, Baby* baby)
    : RoleID(roleId), m_dancerPlayer(&player), m_baby(baby), m_dancer(baby ? AsDancer(*baby) : AsDancer(*player.player))
{
    if (baby)
        baby->ChangeRideState(false);
}
RoomDancer::~RoomDancer() = default;

Room::RoomPlayer* RoomDancer::GetRoomPlayer() const { return m_dancerPlayer.Get(); }
SceneObject* RoomDancer::BipHead() const
{
    // The baby's head wins while a baby dances; otherwise the result is null once the participant
    // has left.
    return m_baby ? m_baby->GetHeadTopBone() : m_dancerPlayer ? m_dancerPlayer->player->BipHead() : nullptr;
}

void RoomDancer::InitDanceAnim(const DanceSong& song)
{
    m_danceCtrl = New<DanceAnimController>();
    m_danceCtrl->InitController(*m_dancer, song);
}

void RoomDancer::Update()
{
    // The controller exists only between InitDanceAnim and Dispose, so a dancer without a loaded
    // song is skipped.
    if (m_danceCtrl)
        m_danceCtrl->UpdateState();
}

void RoomDancer::Dispose()
{
    m_dancer->PlayDanceIdleAnim();
    m_danceCtrl.reset();
}

void RoomDancer::Leave() const
{
    if (!m_dancerPlayer)
        return;
    if (m_baby) {
        m_baby->ChangeRideState(true);
        m_baby->UsingBabyView(*m_dancerPlayer->player, true);
    } else if (m_dancerPlayer->roomPlayer->moveType == RoomRoleMoveType::Fly) {
        m_dancerPlayer->player->Fly();
    } else {
        m_dancerPlayer->player->PlayIdleAnim();
    }
}

// ---- The song

RoomDancerController::RoomDancerController() = default;
RoomDancerController::~RoomDancerController() = default;

void RoomDancerController::BeginDance(u32 musicID, Callback<> completeCallback, Callback<> loadedCallback)
{
    AppInterface::GetBGMModule().GetBGM().SetActive(false);
    // The previous load and song must go before new ones take their members. The callback of a
    // song cut off here is replaced without being called.
    ClearMusicAsset();
    m_bgmCompleteCallback = std::move(completeCallback);
    m_nowMusicID = musicID;
    m_song = New<DanceSong>();
    m_loading.Run(Load(std::move(loadedCallback)));
}

Task<> RoomDancerController::Load(Callback<> loadedCallback)
{
    const std::vector<DanceBody> bodies{DanceBody::Male, DanceBody::Female, DanceBody::Baby};
    const bool isLoaded = co_await m_song->LoadSolo(m_nowMusicID, bodies);
    if (!isLoaded) {
        // The reason is read from the song, so it must be shown before EndDance releases it.
        Modules::UI::UIMessageMgr::ShowMessageTips(m_song->WhyFailed());
        EndDance();
        // The member is emptied before the call, so a callback that begins another song can store
        // its own there.
        std::exchange(m_bgmCompleteCallback, {})();
        co_return;
    }
    // The flag is set before loadedCallback runs, which may therefore call PlayDancingMusic at
    // once.
    m_isReadyAllRes = true;
    for (const Own<RoomDancer>& dancer : m_listDancers)
        dancer->InitDanceAnim(*m_song);
    loadedCallback();
}

void RoomDancerController::PlayDancingMusic()
{
    if (!m_isReadyAllRes)
        return;
    m_song->Play();
    m_isDancing = true;
}

void RoomDancerController::Update()
{
    if (m_isDancing && !AudioManager::GetAudioSource(eAudioChannel::BGM)->IsPlaying()) {
        // Cleared before the callback, so that one end of the music is reported once.
        m_isDancing = false;
        const Callback<> complete = m_bgmCompleteCallback; // It may begin the next song, which replaces it.
        complete();
    }
    for (const Own<RoomDancer>& dancer : m_listDancers)
        dancer->Update();
}

void RoomDancerController::EndDance()
{
    ClearMusicAsset();
    AppInterface::GetBGMModule().GetBGM().SetActive(true);
    ClientMusicPlayer::Singleton().RandomSongAndPlay({}, true);
}

void RoomDancerController::ClearMusicAsset()
{
    // The load is ended first, because it works on the song that is released below. The dancers
    // give up their clips before that song goes.
    m_loading.End();
    for (const Own<RoomDancer>& dancer : m_listDancers)
        dancer->Dispose();
    m_isReadyAllRes = m_isDancing = false;
    m_song.reset();
}

void RoomDancerController::CleanData()
{
    // EndDance adds what Destroy leaves out, the return of the background music. The second
    // clearing, inside Destroy, finds no song left.
    EndDance();
    Destroy();
}

void RoomDancerController::Destroy()
{
    ClearMusicAsset();
    RemoveAllDancer();
    m_bgmCompleteCallback = {};
}

// ---- The dancers

RoomDancer* RoomDancerController::GetDancer(u32 roleId) const
{
    const auto found = std::ranges::find(m_listDancers, roleId, &RoomDancer::RoleID);
    return found == m_listDancers.end() ? nullptr : found->get();
}

void RoomDancerController::AddDancer(u32 roleId, Room::RoomPlayer& player, Baby* baby)
{
    if (GetDancer(roleId))
        return;
    RoomDancer& dancer = *m_listDancers.emplace_back(New<RoomDancer>(roleId, player, baby));
    dancer.Figure().PlayDanceIdleAnim();
    // For a dancer who joins before the song is ready, Load does this later.
    if (m_isReadyAllRes)
        dancer.InitDanceAnim(*m_song);
}

void RoomDancerController::RemoveOneDancer(u32 roleId)
{
    RoomDancer* dancer = GetDancer(roleId);
    if (!dancer)
        return;
    // Both calls need the dancer alive, and the erasure below destroys it.
    dancer->Dispose();
    dancer->Leave();
    std::erase_if(m_listDancers, [&](const Own<RoomDancer>& other) { return other.get() == dancer; });
}

void RoomDancerController::RemoveAllDancer()
{
    // RemoveOneDancer erases from the list, so the loop takes the front anew instead of iterating.
    while (!m_listDancers.empty())
        RemoveOneDancer(m_listDancers.front()->RoleID);
}

void RoomDancerController::AllDancerPlayIdle()
{
    for (const Own<RoomDancer>& dancer : m_listDancers)
        dancer->Figure().PlayDanceIdleAnim();
}

} // namespace Dance
