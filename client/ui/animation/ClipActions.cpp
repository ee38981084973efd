/*
 * Plays clips in three ways. The single clip runs on the player's own clock and is over when the
 * player no longer plays it; the sequence keeps its own clock and cross-fades by it; the tween
 * holds its clip at speed 0 and sets each pose itself. The first two wait out their delay in
 * OnStep and then end through FinalizeAction, which reports them.
 */
#include "client/ui/animation/ClipActions.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"

namespace UIAnimation::Actions {

COMPONENT(LegacyAnimationAction)
COMPONENT(LegacyAnimationSequenceAction)

namespace {

/// The player of an object and its state of a clip; both none when one is missing.
struct Playing {
    Playing(const SceneObject& object, std::string_view clip)
        : m_player(object.Get<Animation>()), m_state(m_player ? m_player->State(clip) : nullptr)
    {}
    explicit operator bool() const { return m_state; }

    /// Plays it from a part of its length on, and shows that pose at once: its object may be on its way out.
    void ShowAt(float part) const
    {
        m_player->Play(m_state->Name());
        m_state->SetNormalizedTime(part);
        m_player->Sample();
    }

    // Must stay declared before m_state, whose initializer reads it.
    Animation* m_player;
    AnimationState* m_state;
};

} // namespace

// ---- LegacyAnimationAction

void LegacyAnimationAction::Awake()
{
    if (clip.empty())
        throw std::runtime_error("No LegacyAnimation is assigned for LegacyAnimationAction");
}

WrapMode LegacyAnimationAction::ClipWrapMode() const
{
    const Playing playing(Object(), clip);
    return playing ? playing.m_state->GetWrapMode() : WrapMode::Once;
}

void LegacyAnimationAction::SetClipWrapMode(WrapMode wrap)
{
    if (const Playing playing(Object(), clip); playing)
        playing.m_state->SetWrapMode(wrap);
}

void LegacyAnimationAction::ResetStatus()
{
    m_timeElapsedDuringDelay = 0;
    m_isDone = false;
    if (const Playing playing(Object(), clip); playing) {
        playing.m_state->m_speed = speed;
        // A clip played backwards has to begin at its end, part 1.
        playing.ShowAt(speed > 0 ? 0 : 1);
    }
}

void LegacyAnimationAction::OnStep(float deltaTime, bool shouldPause)
{
    if (m_timeElapsedDuringDelay < delaySeconds) { // runs down while paused, too
        m_timeElapsedDuringDelay += deltaTime;
        return;
    }
    const Playing playing(Object(), clip);
    // Pausing sets the speed to 0 instead of stopping the clip, so it still counts as playing and
    // the action is not taken for finished.
    if (playing)
        playing.m_state->m_speed = shouldPause ? 0 : speed;
    if (playing && playing.m_player->IsPlaying(clip))
        return;
    m_isDone = true;
    FinalizeAction(false);
}

void LegacyAnimationAction::FinalizeAction(bool /*isFastforward*/)
{
    if (const Playing playing(Object(), clip); playing && playing.m_state->IsPlaying())
        playing.ShowAt(1);
    OnActionDone();
}

// ---- LegacyAnimationSequenceAction

float LegacyAnimationSequenceAction::PlayFor(std::size_t member) const
{
    const LegacyAnimationSequenceMember& one = members.at(member);
    const bool isLast = member + 1 == members.size();
    // The last member runs its whole clip whatever its playFor says. With playFor 0.5, then -1 on
    // a clip of 2 seconds, then 0.3 on a clip of 1 second, the total is 0.5 + 2 + 1 = 3.5.
    if (one.playFor >= 0 && !isLast)
        return one.playFor;
    const Playing playing(Object(), one.clip);
    return playing ? playing.m_state->Length() : 0;
}

float LegacyAnimationSequenceAction::TotalLength() const
{
    float length = 0;
    for (std::size_t i = 0; i < members.size(); ++i)
        length += PlayFor(i);
    return length;
}

void LegacyAnimationSequenceAction::ResetStatus()
{
    // HandOver and FinalizeAction index the members without asking, and size() - 1 would wrap
    // around on none.
    if (members.empty())
        throw std::runtime_error("Memebers cannot be empty");
    m_timeElapsedDuringDelay = m_timeElapsedInSec = 0;
    m_currentPlayingIndex = 0;
    m_isPlayed = false;
    if (Animation* player = Object().Get<Animation>())
        player->Stop();
}

void LegacyAnimationSequenceAction::OnStep(float deltaTime, bool /*shouldPause*/)
{
    if (m_timeElapsedDuringDelay < delaySeconds) {
        m_timeElapsedDuringDelay += deltaTime;
        return;
    }
    Animation* player = Object().Get<Animation>();
    // The clock stands still until the player is loaded, so the beginning is not skipped.
    if (player && !player->IsLoaded())
        return;
    // Has to come before m_isPlayed is set, which is how HandOver knows the first step.
    if (player)
        HandOver(*player);
    m_isPlayed = true;
    m_timeElapsedInSec += deltaTime;
    if (IsDone()) // now: whoever is done is stepped no more
        FinalizeAction(false);
}

void LegacyAnimationSequenceAction::HandOver(Animation& player)
{
    if (!m_isPlayed) {
        player.Play(members.at(0).clip);
        m_nextAt = PlayFor(0);
    }
    // At most one change a step. m_nextAt adds up: for playFor 0.5 and then 2, the changes come at
    // 0.5 and 2.5 seconds.
    if (m_currentPlayingIndex + 1 == members.size() || m_timeElapsedInSec < m_nextAt)
        return;
    // The fade belongs to the outgoing clip, so it is read before the index moves on.
    const float fade = members[m_currentPlayingIndex].crossFadeLength;
    player.CrossFade(members[++m_currentPlayingIndex].clip, fade);
    m_nextAt += PlayFor(m_currentPlayingIndex);
}

void LegacyAnimationSequenceAction::FinalizeAction(bool /*isFastforward*/)
{
    if (const Playing playing(Object(), members.at(members.size() - 1).clip); playing)
        playing.ShowAt(1);
    OnActionDone();
}

} // namespace UIAnimation::Actions

namespace UIAnimation::Tween {

COMPONENT(TweenLegacyAnimation)

void TweenLegacyAnimation::ResetStatus()
{
    Prepare();
    const bool wasPrepared = m_isPrepared;
    Show(0);
    // Show has started the clip just to apply its first pose. Unless it was held before, it is
    // stopped again and the flag put back.
    if (Animation* player = Object().Get<Animation>(); player && !wasPrepared)
        player->Stop(clip);
    m_isPrepared = wasPrepared;
}

void TweenLegacyAnimation::Lerp(float normalizedTime)
{
    if (!Object().IsActive())
        throw std::runtime_error(Format("'{0}' must be active in the hierarchy while its clip is played", Object().Name()));
    Show(std::clamp(normalizedTime, 0.0f, 1.0f));
}

void TweenLegacyAnimation::OnActionIsDone()
{
    // Does not go through Lerp, whose check would throw for an inactive object. Show also sets the
    // flag, so that is cleared afterwards.
    Show(1);
    m_isPrepared = false;
    TweenActionBase::OnActionIsDone();
}

void TweenLegacyAnimation::Show(float part)
{
    const Actions::Playing playing(Object(), clip);
    if (!playing)
        return;
    m_isPrepared = true;
    playing.m_state->m_speed = 0;
    // With a negative speed, part 0.25 shows the clip at 0.75.
    playing.ShowAt(speed < 0 ? 1 - part : part);
}

} // namespace UIAnimation::Tween
