/*
 * Plays one clip at a time through a voice that the device's mixer reads. A voice is not paused or
 * moved: it is ended, and Begin() makes a new one from m_position, the second of the clip where a
 * voice starts. Position() adds what has been heard since. Sounds from PlayOnce() are not kept, so
 * Stop() and SetVolume() do not reach them.
 */
#include <algorithm>
#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/base/Singleton.h"
#include "engine/sound/Device.h"

namespace engine {

COMPONENT(AudioSource)
COMPONENT(AudioListener)

AudioSource::AudioSource() = default;
AudioSource::~AudioSource() { EndVoice(m_fadeOut); }

void AudioSource::EndVoice(float fadeOut)
{
    // The fade is set before the flag, because the mixer reads the flag first and then the fade.
    // The mixer holds its own share of the voice, so the fade goes on after ours is dropped.
    if (m_voice && !m_voice->m_isStopped) {
        m_voice->m_fadeOut = static_cast<int>(fadeOut * Mixer::kRate);
        m_voice->m_isStopped = true;
    }
    m_voice = nullptr;
}

void AudioSource::SetClip(Shared<const SoundClip> clip)
{
    if (clip == m_clip)
        return;
    Stop();
    m_clip = std::move(clip);
}

void AudioSource::Begin(double deviceTime)
{
    if (!m_clip || !IsActive())
        return;
    EndVoice();
    m_isPaused = false;
    const i64 beginsAt = deviceTime < 0 ? Voice::kAtOnce : std::llround(deviceTime * Mixer::kRate);
    m_voice = Single<Device>().Play(*m_clip, m_position, beginsAt, Loudness(), m_loops, m_speed);
}

void AudioSource::Play()
{
    // Pause() leaves no voice, so Play() goes on from the kept position.
    if (m_voice) // playing or played to its end: from the start again
        m_position = 0;
    Begin(-1);
}

void AudioSource::PlayAt(double deviceTime)
{
    if (m_voice)
        m_position = 0;
    Begin(std::max(deviceTime, 0.0));
}

void AudioSource::PlayOnce(const Shared<const SoundClip>& clip, float volume)
{
    if (clip && IsActive())
        Single<Device>().Play(*clip, 0, Voice::kAtOnce, volume * Loudness(), false);
}

void AudioSource::Pause()
{
    if (!IsPlaying())
        return;
    // Asked before EndVoice(), since without a voice Position() gives only the old start.
    m_position = Position();
    EndVoice();
    m_isPaused = true;
}

void AudioSource::Resume()
{
    if (m_isPaused)
        Begin(-1);
}

void AudioSource::Stop()
{
    EndVoice(m_fadeOut);
    m_position = 0;
    m_isPaused = false;
}

bool AudioSource::IsPlaying() const
{
    if (!m_voice)
        return false;
    Single<Device>().GetMixer(); // A mixer that follows the frames catches up here.
    return !m_voice->IsDone();
}

double AudioSource::Position() const
{
    if (!m_clip || !m_voice)
        return m_position;
    if (!IsPlaying())
        return 0;
    const i64 begin = m_voice->Begin();
    const double played =
        begin == Voice::kAtOnce ? 0 : (Single<Device>().GetMixer().Now() - static_cast<double>(begin)) / Mixer::kRate;
    // Blocks are mixed ahead of what is heard, so the difference can be negative. Starting at 2 s,
    // 3 s heard at speed 2 give 8 s: in a 5 s clip that is 3 s if it loops, else 5 s.
    const double position = m_position + std::max(played, 0.0) * m_speed;
    return m_loops ? std::fmod(position, m_clip->Length()) : std::min(position, m_clip->Length());
}

void AudioSource::SetPosition(double seconds)
{
    const bool wasPlaying = IsPlaying();
    EndVoice();
    m_position = m_clip ? std::clamp(seconds, 0.0, m_clip->Length()) : 0;
    if (wasPlaying)
        Begin(-1);
}

void AudioSource::SetVolume(float volume)
{
    m_volume = std::clamp(volume, 0.0f, 1.0f);
    if (m_voice)
        m_voice->m_volume = Loudness();
}

void AudioSource::SetMuted(bool muted)
{
    m_isMuted = muted;
    if (m_voice)
        m_voice->m_volume = Loudness();
}

void AudioSource::SetLoops(bool loops)
{
    m_loops = loops;
    if (m_voice)
        m_voice->m_loops = loops;
}

void AudioSource::OnSettings()
{
    SetVolume(m_volume);
    SetLoops(m_loops);
    if (m_clipName.empty())
        return;
    Assets::Begin<SoundClip>(m_clipName)->OnDone(m_life([this](const Shared<const SoundClip>& clip) {
        SetClip(clip);
        // OnEnable() may have come before the clip, when Begin() does nothing.
        if (m_playsOnAwake)
            Play();
    }));
}

void AudioSource::OnEnable()
{
    if (m_playsOnAwake)
        Play();
}

void AudioSource::OnDisable() { Stop(); }

} // namespace engine
