/*
 * Keeps a dance clip and its prop on the music's clock. The state sets the public fields first,
 * then calls BeginClip, StepClip once a frame, and EndClip. StepClip must not run after EndClip,
 * for IsOver and Seek read AnimationConfig, which is cleared there.
 */
#include "client/player/states/machine/DanceClip.h"

#include "client/dance/clips/DanceAnimData.h"
#include "client/sound/AudioManager.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"

namespace Dance::Behavior {

namespace {
float MusicTime() { return AudioManager::GetAudioTime(eAudioChannel::BGM); }
bool IsStall() { return Clock::UnscaledDelta() >= Clock::kLongestFrame; }
} // namespace

void DanceClip::Seek() { m_sync.Begin(*AnimationConfig, MusicBPM, MusicTime() - DanceTime, *m_danced); }

void DanceClip::BeginClip(Ref<AnimationState> clip, bool isBaby)
{
    m_danced = std::move(clip);
    // A clip begun during a long frame is placed anew at its first step.
    m_hasStalled = IsStall();
    if (!m_danced)
        return;
    // Seek comes before the prop is set up, because the prop copies the time and speed it gives.
    Seek();

    const std::string& name = AnimationConfig->AnimName;
    Animation* prop = AnimCtrl ? AnimCtrl->GetItemAnimation(name, isBaby) : nullptr;
    if (!prop || !prop->State(name))
        return;
    m_itemAnim = prop;
    prop->Object().SetActive(true);
    prop->CrossFade(name, kDanceFade);
    m_itemAnimState = prop->State(name);
    m_itemAnimState->m_time = m_danced->m_time;
    m_itemAnimState->m_speed = m_danced->m_speed;
}

bool DanceClip::IsOver() const
{
    // At 120 bpm, 8 beats last 4 seconds, so a missing clip begun at 10 is over at 14.
    if (!m_danced) // a missing clip takes its beats all the same
        return (MusicTime() - DanceTime) * MusicBPM / 60 >= static_cast<float>(AnimationConfig->BeatCount);
    // Ending 0.15 seconds of clip time early leaves the next clip room to fade in.
    return m_danced->m_time >= m_danced->Length() - kDanceFade || !m_danced->IsPlaying(); // a long frame may pass the end
}

void DanceClip::StepClip()
{
    // The music's clock reads 0 when the song is over.
    if (std::exchange(m_hasStalled, IsStall()) && m_danced && MusicTime() > DanceTime)
        Seek();
    if (IsOver()) {
        if (AnimCtrl && AnimCtrl->IsPlayingShowTimeAnim())
            AnimCtrl->ReturnToDanceAnim();
        else if (AnimCtrl)
            AnimCtrl->ChangeNextAnim();
    } else if (m_danced) {
        m_sync.Step(*m_danced);
        if (m_itemAnimState) {
            // Copying the time as well carries a new Seek over to the prop.
            m_itemAnimState->m_time = m_danced->m_time;
            m_itemAnimState->m_speed = m_danced->m_speed;
        }
    }
}

void DanceClip::EndClip()
{
    if (const Ref<Animation> prop = std::exchange(m_itemAnim, nullptr)) {
        prop->Stop();
        prop->Object().SetActive(false);
    }
    m_danced = nullptr;
    m_itemAnimState = nullptr;
    AnimationConfig = nullptr;
}

} // namespace Dance::Behavior
