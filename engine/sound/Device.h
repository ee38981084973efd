#pragma once
#include <memory>
#include <vector>

#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"

struct _SDL_AudioStream;

namespace engine {

/// Gives a sound card its blocks at the card's own rate. The mixer keeps one rate, so that sounds outlast a change of the card.
class CardFeed {
public:
    CardFeed(Mixer& mixer, int cardRate);
    ~CardFeed();
    CardFeed(const CardFeed&) = delete;

    /// The card asks for so many frames, on its own thread.
    void Fill(float* out, int frames);

    /// It makes at most so many frames more than the card has asked for. The converter keeps more than a block to look ahead.
    static constexpr int kMostLeft = 3 * Mixer::kBlock;

private:
    Mixer& m_mixer;
    const double m_mixedPerFrame; // so many of the mixer's frames make one of the card's
    _SDL_AudioStream* const m_converter; // null when it cannot be made; the card stays silent then
    i64 m_made = 0, m_given = 0; // frames of the mixer and of the card
};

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

    std::shared_ptr<Voice> Play(const SoundClip& clip, double position, i64 beginsAt, float volume, bool loops, float speed = 1);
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
    int m_block = Mixer::kBlock; // of the mixer's frames, for which the device asks at once
    std::unique_ptr<CardFeed> m_feed;
    std::unique_ptr<Clockwork> m_clockwork;
    std::vector<std::shared_ptr<Voice>> m_quick; // the oldest first
    double m_nextLook = 0;
    Lifetime m_life;
};

} // namespace engine
