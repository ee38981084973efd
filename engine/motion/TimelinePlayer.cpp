/*
 * Carries a timeline from its address to the scene. A load started by new settings ends in
 * SetTimeline, which prepares one mixing for each track at the track's own index. While playing,
 * the motion step advances the time, wraps it, finds the object of each track and poses it,
 * switches it on or off, or hands its CameraBrain the weighted shots. Time and playing state
 * outlast a change of timeline.
 */
#include "engine/motion/TimelinePlayer.h"

#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"

namespace engine {

COMPONENT(TimelinePlayer)

namespace {

bool IsInClip(const Timeline::Track& track, float time)
{
    for (std::size_t i = 0; i < track.clips.size(); ++i)
        if (track.Weight(i, time) > 0)
            return true;
    return false;
}

} // namespace

void TimelinePlayer::OnSettings()
{
    if (m_address.empty())
        return;
    const auto load = Assets::Begin<Timeline>(m_address);
    // Ending the old lifetime must come before the new Release is tied to it, or that would run at
    // once.
    m_loading.End();
    m_loading.AtEnd([load] { load->Release(); });
    // Set before OnDone, since an answer given at once clears it again.
    m_isLoading = true;
    load->OnDone({m_loading, this, &TimelinePlayer::SetTimeline});
}

void TimelinePlayer::SetTimeline(Shared<const Timeline> timeline)
{
    m_loading.End();
    m_isLoading = false;
    m_timeline = std::move(timeline);
    // A fresh vector, not a cleared one: a Step further up the stack may still be walking the old
    // one.
    m_mixings = MakeShared<std::vector<Mixing>>();
    if (!m_timeline)
        return;
    for (const Timeline::Track& track : m_timeline->tracks) {
        Mixing& mixing = m_mixings->emplace_back();
        // Tracks of other kinds get an empty mixing, so that indices stay those of the tracks.
        for (const Timeline::Clip& clip : track.clips)
            if (track.kind == Timeline::TrackKind::Animation)
                mixing.m_inputs.push_back(mixing.m_mixer.Connect(clip.m_animation));
    }
}

void TimelinePlayer::Stop()
{
    m_isPlaying = false;
    m_time = 0;
}

void TimelinePlayer::OnEnable()
{
    Single<Loop>().Join(Phase::Motion, {ActiveLife(), this, &TimelinePlayer::Step});
    if (m_playsAutomatically)
        Play();
}

void TimelinePlayer::OnDisable()
{
    if (!Object().IsActive())
        Stop();
}

// A binding wins even when it holds null, which is how a track is silenced despite its path.
SceneObject* TimelinePlayer::ObjectOf(const Timeline::Track& track) const
{
    if (const auto bound = m_bound.find(track.name); bound != m_bound.end())
        return bound->second.Get();
    if (!track.path.empty())
        return track.path == "." ? &Object() : Object().Child(track.path);
    const Camera* camera = track.kind == Timeline::TrackKind::Camera ? Camera::Main() : nullptr;
    return camera ? &camera->Object() : nullptr;
}

void TimelinePlayer::Animate(const Timeline::Track& track, float time, SceneObject& object, Mixing& mixing)
{
    if (std::exchange(mixing.m_object, &object) != &object)
        mixing.m_mixer.ForgetObjects();
    const bool isInGap = !IsInClip(track, time);
    for (std::size_t i = 0; i < track.clips.size() && track.clips[i].start <= time; ++i) {
        const Timeline::Clip& clip = track.clips[i];
        // Until the next clip comes one holds its last pose, on which no frame may have fallen.
        const bool isHeld = isInGap && (i + 1 == track.clips.size() || time < track.clips[i + 1].start);
        // Stopping just short of the length keeps a looping animation from wrapping to its first
        // pose. With clips at 0 to 2 and 3 to 5, time 2.5 holds the first one just before 2, at
        // weight 1.
        const float own = std::min(time - clip.start, std::nextafter(clip.length, 0.0f));
        mixing.m_mixer.Add(mixing.m_inputs[i], Wrapped(own, clip.m_animation->Length(), clip.m_animation->GetWrapMode()),
            isHeld ? 1 : track.Weight(i, time));
    }
    mixing.m_mixer.Apply(object);
}

void TimelinePlayer::ShowShots(const Timeline::Track& track, float time, const SceneObject& object) const
{
    std::vector<CameraBrain::Shot> shots;
    for (std::size_t i = 0; i < track.clips.size(); ++i)
        if (const float weight = track.Weight(i, time); weight > 0)
            if (const auto bound = m_shots.find(track.clips[i].name); bound != m_shots.end() && bound->second)
                shots.push_back({bound->second, weight});
    if (CameraBrain* brain = object.Get<CameraBrain>(); brain && !shots.empty())
        brain->Show(std::move(shots));
}

void TimelinePlayer::Step()
{
    if (!m_isPlaying || m_isLoading)
        return;
    // A load that brought nothing ends the playing here.
    if (!m_timeline)
        return Stop();
    // What a track switches on may give this player another timeline.
    const Shared<const Timeline> timeline = m_timeline;
    const Shared<std::vector<Mixing>> mixings = m_mixings;

    m_time += Clock::Delta();
    const float lastMoment = std::nextafter(timeline->length, 0.0f); // the clips that end with it still count there
    const float time = std::min(Wrapped(static_cast<float>(m_time), timeline->length, timeline->wrap), lastMoment);
    // The time to show is already taken, so the last moment still reaches the tracks. Stopping
    // after them would undo a Play called by something they switch on.
    if (timeline->wrap == WrapMode::Once && m_time >= timeline->length)
        Stop();
    for (std::size_t i = 0; i < timeline->tracks.size(); ++i) {
        const Timeline::Track& track = timeline->tracks[i];
        SceneObject* object = ObjectOf(track);
        if (!object)
            continue;
        switch (track.kind) {
        case Timeline::TrackKind::Animation: Animate(track, time, *object, mixings->at(i)); break;
        case Timeline::TrackKind::Activation: object->SetActive(IsInClip(track, time)); break;
        case Timeline::TrackKind::Camera: ShowShots(track, time, *object); break;
        }
    }
}

} // namespace engine
