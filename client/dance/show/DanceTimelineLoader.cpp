/*
 * Loads the camera timeline of a song with the rigs for its shots, and keeps it in step with the
 * music. Initial waits for the timeline, creates a player for it beside the camera, then waits for
 * the rigs and binds them. Begin starts the playback and has FollowSong set the time from the song
 * in the update phase. Without a timeline there is no player, and Begin does nothing.
 */
#include "client/dance/show/DanceTimelineLoader.h"

#include "client/room/camera/CameraAids.h"
#include "client/sound/AudioManager.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"

DanceTimelineLoader::~DanceTimelineLoader()
{
    if (m_playableDirector)
        Destroy(&m_playableDirector->Object()); // A rig that is gone is no longer solo either.
}

Task<> DanceTimelineLoader::Initial(std::string name, Ref<SceneObject> followed)
{
    m_playableAssetItem = New<PlayableAssetItem>(name);
    m_playableAssetItem->Load();
    co_await m_playableAssetItem->Ended();
    const Shared<const Timeline> timeline = m_playableAssetItem->playableAsset();
    if (!timeline)
        co_return;

    m_playableDirector = &SceneObject::Create("CameraTimeline", m_camera->Parent()).Add<TimelinePlayer>();
    m_playableDirector->SetTimeline(timeline);
    OrderedMap<std::string, const CameraRigAssetItem*> cameraDic;
    for (const Timeline::Track& track : timeline->tracks) {
        if (track.kind != Timeline::TrackKind::Camera)
            continue;
        m_playableDirector->Bind(track.name, m_camera.Get());
        // Clips with the same name share one rig, so three clips of one shot cause a single load.
        for (const Timeline::Clip& shot : track.clips)
            if (!cameraDic.Find(shot.name))
                cameraDic.Set(shot.name, &m_rigLoads.Add(New<CameraRigAssetItem>(m_playableAssetItem->Name(), shot.name)));
    }
    m_rigLoads.Start();
    co_await m_rigLoads.Ended();

    for (const auto& [shot, item] : cameraDic) {
        // A shot without a prefab stays unbound, and the others carry on.
        if (!item->prefab())
            continue;
        // The rigs hang below the player's object, so destroying that object in the destructor
        // removes them as well.
        m_rigs.emplace_back(&Instantiate(*item->prefab(), &m_playableDirector->Object()).Need<VirtualCamera>());
        m_playableDirector->BindShot(shot, m_rigs.back().Get());
    }
    // This has to wait until the rigs exist, because it goes through m_rigs.
    ChangeTarget(followed.Get());
}

void DanceTimelineLoader::Begin()
{
    if (!m_playableDirector)
        return;
    m_playableDirector->Play();
    Single<Loop>().Join(Phase::Update, {this, &DanceTimelineLoader::FollowSong});
}

/// The shots change with the song's bars, also after a stall or when a lesson has begun the song anew.
void DanceTimelineLoader::FollowSong()
{
    const Ref<AudioSource> music = AudioManager::GetAudioSource(eAudioChannel::BGM);
    // At 10 s into the song with a frame of 0.02 s, the time is set to 9.98 plus the lead-in, and
    // the motion phase adds the missing 0.02.
    if (m_playableDirector && music && music->IsPlaying()) // The motion phase moves the timeline on by this frame.
        m_playableDirector->SetTime(AudioManager::GetAudioTime(eAudioChannel::BGM) + AudioManager::kLeadIn - Clock::Delta());
}

void DanceTimelineLoader::EnableCameraMove(bool enable)
{
    // To hold still, the first rig becomes solo; enabling the movement lifts that again. Without
    // rigs there is nothing to hold.
    CameraBrain::SetSolo(enable || m_rigs.empty() ? nullptr : m_rigs.front().Get());
}

void DanceTimelineLoader::ChangeTarget(SceneObject* followed)
{
    for (const Ref<VirtualCamera>& rig : m_rigs) {
        rig->m_follow = followed;
        const VirtualCameraData* data = rig->Object().Get<VirtualCameraData>();
        // A rig without data, or a target without the named child, keeps its former look-at point,
        // while m_follow changes in any case.
        if (SceneObject* aim = data && followed ? followed->Child(data->lookatTarget) : nullptr)
            rig->m_lookAt = aim;
    }
}
