/*
 * Keeps one dance clip, and the prop that dances along, in step with the background music.
 * BeginClip fixes a cue on the sound device's clock, StepClip puts both back on the beat and asks
 * the controller for another clip once this one is over, and EndClip lets go of clip, prop and
 * config. AnimationConfig must be set before BeginClip, which reads it as soon as there is a clip.
 */
#include "client/figures/clips/DanceClip.h"

#include "client/figures/clips/DanceAnimData.h"
#include "client/sound/AudioManager.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Clock.h"
#include "engine/sound/Sound.h"

namespace Dance::Behavior {

void DanceClip::BeginClip(Ref<AnimationState> clip, bool isBaby)
{
    m_danced = std::move(clip);
    // The cue is the device time at which the music reaches DanceTime. With the device at 100, the
    // music at 12 and DanceTime 14 it is 102, so Elapsed starts at -2.
    m_cue = SoundDevice::Time() - AudioManager::GetAudioTime(eAudioChannel::BGM) + DanceTime;
    if (!m_danced)
        return;
    m_sync.Begin(*AnimationConfig, MusicBPM, Elapsed());

    const std::string& name = AnimationConfig->AnimName;
    Animation* prop = AnimCtrl ? AnimCtrl->GetItemAnimation(name, isBaby) : nullptr;
    if (prop && prop->State(name)) {
        m_itemAnim = prop;
        prop->Object().SetActive(true);
        prop->CrossFade(name, kDanceFade);
        m_itemAnimState = prop->State(name);
    }
    KeepOnBeat();
}

float DanceClip::Elapsed() const { return static_cast<float>(SoundDevice::Time() - m_cue); }

void DanceClip::KeepOnBeat()
{
    m_sync.Place(*m_danced, Elapsed() - Clock::Delta()); // The motion phase moves the clip on by this frame.
    if (m_itemAnimState) {
        m_itemAnimState->m_time = m_danced->m_time;
        m_itemAnimState->m_speed = m_danced->m_speed;
    }
}

bool DanceClip::IsOver() const
{
    // Eight beats at 120 BPM are over after 4 seconds.
    if (!m_danced) // a missing clip takes its beats all the same
        return Elapsed() * MusicBPM / 60 >= static_cast<float>(AnimationConfig->BeatCount);
    return m_danced->m_time >= m_danced->Length() - kDanceFade || !m_danced->IsPlaying(); // a long frame may pass the end
}

void DanceClip::StepClip()
{
    if (m_danced)
        KeepOnBeat();
    if (!AnimCtrl || !IsOver())
        return;
    if (AnimCtrl->IsPlayingShowTimeAnim())
        AnimCtrl->ReturnToDanceAnim();
    else
        AnimCtrl->ChangeNextAnim();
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
