/*
 * Holds the states of an avatar on the dance floor: dancing a clip to the music, standing idle,
 * idling with a clip at intervals, and showing a miss. They fade on entering and watch for the end
 * in Update. The dancing and miss states then ask the dance controller for what follows, while the
 * interval state starts its own round again.
 */
#include "client/player/states/kinds/DanceStates.h"

#include "client/dance/clips/DanceAnimData.h"
#include "client/guide/audio/AudioManager.h"
#include "client/player/avatar/Player.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Dance::Behavior {

namespace {

constexpr float kDanceFade = 0.15f, kDanceIdleFade = 0.1f;

float MusicTime() { return AudioManager::GetAudioTime(eAudioChannel::BGM); }

} // namespace

void DanceAnimState::Enter()
{
    CharacterState::Enter();
    const std::string& name = AnimationConfig->AnimName;
    CrossFade(name, kDanceFade);
    if (!m_clip)
        return;
    m_sync.Begin(*AnimationConfig, MusicBPM, MusicTime() - DanceTime, *m_clip);

    Animation* prop = AnimCtrl ? AnimCtrl->GetItemAnimation(name, false) : nullptr;
    if (!prop || !prop->State(name))
        return;
    itemAnim = prop;
    prop->Object().SetActive(true);
    prop->CrossFade(name, kDanceFade);
    itemAnimState = prop->State(name);
    // The prop joins at the avatar's place in the clip, so this has to follow m_sync.Begin, which
    // sets that place.
    itemAnimState->m_time = m_clip->m_time;
    itemAnimState->m_speed = m_clip->m_speed;
}

bool DanceAnimState::IsOver() const
{
    if (!m_clip) // a missing clip takes its beats all the same
        return (MusicTime() - DanceTime) * MusicBPM / 60 >= static_cast<float>(AnimationConfig->BeatCount);
    return m_clip->m_time >= m_clip->Length() - kDanceFade || !m_clip->IsPlaying(); // a long frame may pass the end
}

void DanceAnimState::Update()
{
    if (IsOver()) {
        if (AnimCtrl && AnimCtrl->IsPlayingShowTimeAnim())
            AnimCtrl->ReturnToDanceAnim();
        else if (AnimCtrl)
            AnimCtrl->ChangeNextAnim();
    } else if (m_clip) {
        m_sync.Step(*m_clip);
        if (itemAnimState)
            itemAnimState->m_speed = m_clip->m_speed;
    }
}

void DanceAnimState::Exit()
{
    CharacterState::Exit();
    if (const Ref<Animation> prop = std::exchange(itemAnim, nullptr)) {
        prop->Stop();
        prop->Object().SetActive(false);
    }
    itemAnimState = nullptr;
    AnimationConfig = nullptr;
}

void DanceIdleState::Enter()
{
    CharacterState::Enter();
    CrossFade(AnimationDefine::idle, kDanceIdleFade);
}

void DanceOnceAnimState::Finish() { PlayerCtrl->PlayDanceIdleAnim(); }

void DanceIntervalAnimState::Enter()
{
    CharacterState::Enter();
    CrossFade(AnimationDefine::idle, kDanceIdleFade);
    // Entered at 100 with an interval of 10 and a clip of 3 seconds that is loaded, the clip
    // starts at 110, ends at 113 and starts again at 123.
    timePoint = Clock::Time() + IntervalTime;
}

void DanceIntervalAnimState::Update()
{
    if (IsClipOver()) {
        Enter();
    } else if (timePoint && Clock::Time() >= *timePoint) {
        // While the clip loads, neither condition of Update holds, so it is not started twice.
        timePoint.reset();
        // Every round uses the same clip, so a loaded one is rewound.
        if (AnimationState* clip = PlayerCtrl->ClipState(OnceAnimName))
            clip->m_time = 0;
        PrepareAndFade(OnceAnimName);
    }
}

void DanceMissState::Enter()
{
    CharacterState::Enter();
    missEnd = false;
    CrossFade(AnimationDefine::xiuxian_02);
    TimeClip(0);
}

void DanceMissState::Update()
{
    // IsClipOver stays true, so the flag limits the call to one per entry. A missing clip is over
    // at the first Update.
    if (IsClipOver() && !std::exchange(missEnd, true) && AnimController)
        AnimController->ReturnToDanceAnim();
}

} // namespace Dance::Behavior
