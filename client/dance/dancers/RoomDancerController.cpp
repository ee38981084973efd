#include "client/dance/dancers/RoomDancerController.h"

#include "client/core/AppInterface.h"
#include "client/dance/dancers/DanceAnimController.h"
#include "client/dance/songs/ClientMusicPlayer.h"
#include "client/guide/audio/AudioManager.h"
#include "client/guide/audio/BGMModule.h"
#include "client/room/scene/RoomPlayer.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/sound/Sound.h"

namespace Dance {

RoomDancer::RoomDancer(u32 roleId, Room::RoomPlayer& player)
    : RoleID(roleId), dancerPlayer(&player), dancer(AsDancer(*player.player))
{}
RoomDancer::~RoomDancer() = default;

Room::RoomPlayer* RoomDancer::GetRoomPlayer() const { return dancerPlayer.Get(); }
SceneObject* RoomDancer::BipHead() const { return dancerPlayer ? dancerPlayer->player->BipHead() : nullptr; }

void RoomDancer::InitDanceAnim(const DanceSong& song)
{
    danceCtrl = New<DanceAnimController>();
    danceCtrl->InitController(*dancer, song);
}

void RoomDancer::Update()
{
    if (danceCtrl)
        danceCtrl->UpdateState();
}

void RoomDancer::Dispose()
{
    dancer->PlayDanceIdleAnim();
    danceCtrl.reset();
}

// ---- The song

RoomDancerController::RoomDancerController() = default;
RoomDancerController::~RoomDancerController() = default;

void RoomDancerController::BeginDance(u32 musicID, Callback<> completeCallback, Callback<> loadedCallback)
{
    AppInterface::GetBGMModule().GetBGM().SetActive(false);
    ClearMusicAsset();
    bgmCompleteCallback = std::move(completeCallback);
    nowMusicID = musicID;
    m_song = New<DanceSong>();
    m_loading.Run(Load(std::move(loadedCallback)));
}

Task<> RoomDancerController::Load(Callback<> loadedCallback)
{
    const std::vector<DanceBody> bodies{DanceBody::Male, DanceBody::Female}; // TODO(pets): the babies' clips load too.
    const bool isLoaded = co_await m_song->LoadSolo(nowMusicID, bodies);
    if (!isLoaded) {
        Modules::UI::UIMessageMgr::ShowMessageTipsById("DanceLoadFailed");
        EndDance();
        std::exchange(bgmCompleteCallback, {})();
        co_return;
    }
    isReadyAllRes = true;
    for (const Own<RoomDancer>& dancer : listDancers)
        dancer->InitDanceAnim(*m_song);
    loadedCallback();
}

void RoomDancerController::PlayDancingMusic()
{
    if (!isReadyAllRes)
        return;
    m_song->Play();
    m_isDancing = true;
}

void RoomDancerController::Update()
{
    if (m_isDancing && !AudioManager::GetAudioSource(eAudioChannel::BGM)->IsPlaying()) {
        m_isDancing = false;
        const Callback<> complete = bgmCompleteCallback; // It may begin the next song, which replaces it.
        complete();
    }
    for (const Own<RoomDancer>& dancer : listDancers)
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
    m_loading.End();
    for (const Own<RoomDancer>& dancer : listDancers)
        dancer->Dispose();
    isReadyAllRes = m_isDancing = false;
    m_song.reset();
}

void RoomDancerController::CleanData()
{
    EndDance();
    Destroy();
}

void RoomDancerController::Destroy()
{
    ClearMusicAsset();
    RemoveAllDancer();
    bgmCompleteCallback = {};
}

// ---- The dancers

RoomDancer* RoomDancerController::GetDancer(u32 roleId) const
{
    const auto found = std::ranges::find(listDancers, roleId, &RoomDancer::RoleID);
    return found == listDancers.end() ? nullptr : found->get();
}

void RoomDancerController::AddDancer(u32 roleId, Room::RoomPlayer& player)
{
    if (GetDancer(roleId))
        return;
    RoomDancer& dancer = *listDancers.emplace_back(New<RoomDancer>(roleId, player));
    dancer.Figure().PlayDanceIdleAnim();
    if (isReadyAllRes)
        dancer.InitDanceAnim(*m_song);
}

void RoomDancerController::RemoveOneDancer(u32 roleId)
{
    RoomDancer* dancer = GetDancer(roleId);
    if (!dancer)
        return;
    dancer->Dispose();
    if (const Room::RoomPlayer* owner = dancer->GetRoomPlayer())
        owner->roomPlayer->moveType == RoomRoleMoveType::Fly ? owner->player->Fly() : owner->player->PlayIdleAnim();
    std::erase_if(listDancers, [&](const Own<RoomDancer>& other) { return other.get() == dancer; });
}

void RoomDancerController::RemoveAllDancer()
{
    while (!listDancers.empty())
        RemoveOneDancer(listDancers.front()->RoleID);
}

void RoomDancerController::AllDancerPlayIdle()
{
    for (const Own<RoomDancer>& dancer : listDancers)
        dancer->Figure().PlayDanceIdleAnim();
}

} // namespace Dance
