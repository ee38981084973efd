#pragma once
#include <memory>
#include <vector>

#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"

namespace engine {

/// The sound card, or a clockwork that takes its place: the mixer is asked for its blocks either way.
class Device {
public:
    Device();
    ~Device();
    Device(const Device&) = delete;

    bool IsReal() const { return m_device != 0; }
    Mixer& GetMixer(); // caught up with the frames, if the device follows them
    void FollowFrames(bool follows);
    void SetPaused(bool paused);
    double BufferLength() const;
    void OnOutputsChanged(bool isAdded);

    Signal<bool> m_onChanged;

    std::shared_ptr<Voice> Play(const SoundClip& clip, double position, i64 beginsAt, float volume, bool loops);
    void PlayQuick(const SoundClip& clip, float volume);

private:
    struct Clockwork;

    int FramesAhead() const; // They wait to be played when the device asks for more.
    void Open();
    bool OpenCard();
    void LookForCard();
    void Close();

    bool m_followsFrames = false;
    i64 m_followed = 0; // the frames' time, in samples, that the mixer has caught up with
    bool m_hasDriver = false;
    bool m_isPaused = false;
    Mixer m_mixer;
    u32 m_device = 0;
    std::unique_ptr<Clockwork> m_clockwork;
    std::vector<std::shared_ptr<Voice>> m_quick; // the oldest first
    double m_nextLook = 0;
    Lifetime m_life;
};

} // namespace engine
