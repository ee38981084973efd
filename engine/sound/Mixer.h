#pragma once
#include <atomic>
#include <mutex>
#include <vector>

#include "engine/sound/SoundStream.h"

namespace engine {

/// One sound that plays. The main thread sets it up, hands it to the mixer and from then on only touches the marks.
class Voice {
public:
    static constexpr i64 kAtOnce = -1;

    /// The stream stands at its frame `from`. The voice begins at frame `beginsAt` of the mixer's clock, and fades in
    /// if it starts in the middle of the sound.
    Voice(std::unique_ptr<SoundStream> stream, i64 beginsAt, i64 from = 0)
        : m_stream(std::move(stream)), m_begin(beginsAt), m_from(from)
    {}

    std::atomic<float> m_volume{1};
    std::atomic<bool> m_loops{false};
    std::atomic<bool> m_isStopped{false}; // fades out and ends
    int m_fadeOut = 0; // frames that it takes over that, set before the mark; a few are the least

    bool IsDone() const { return m_isDone; }
    i64 Begin() const { return m_begin; } // kAtOnce until the mixer has taken it up

private:
    friend class Mixer;
    /// Adds its part of a block; false when it has ended.
    bool Mix(float* out, int frames, i64 now);
    bool Skip(i64 frames, i64 now);

    std::unique_ptr<SoundStream> m_stream;
    std::atomic<i64> m_begin;
    std::atomic<bool> m_isDone{false};
    float m_heard = 0; // the volume at the end of the last block
    i64 m_from;
    bool m_hasBegun = false;
};

/// Works out which frame is heard now from the moments at which a device asks for blocks. Times are in frames too.
class HeardClock {
public:
    /// The device that begins or goes on has so many frames waiting whenever it asks for more.
    void Begin(int framesAhead);
    /// The device asks for a block after so many frames, on its own thread.
    void OnAsked(double made, double now);
    void HearAll(); // until Begin
    double At(double now) const; // It may lie beyond what has been made.

private:
    static constexpr double kUnknown = -1e300;

    std::atomic<int> m_ahead{0};
    std::atomic<double> m_lead{kUnknown}; // the frames made when a block is asked for in time, less the time
    double m_latest = 0, m_earlier = 0; // the greatest leads of this stretch and of the one before
    double m_stretchEnd = 0;
};

/// Adds up all voices, block by block, on the sound device's own thread. It counts the frames it has made, and tells how
/// many of them have been heard: a device plays a block only after those that it has taken before.
class Mixer {
public:
    static constexpr int kRate = 44100;
    static constexpr int kBlock = 512; // 12 ms: what a sound that starts now waits at most

    void Add(std::shared_ptr<Voice> voice);
    void Mix(float* out, int frames);
    /// The device asks for a block, while so many of the frames made have not been passed on to it.
    void OnAsked(double left);
    /// Moves the clock on and ends the voices that run out, without decoding anything.
    void Skip(i64 frames);
    void SetVolume(float volume) { m_volume = volume; }
    void Begin(int framesAhead) { m_heardClock.Begin(framesAhead); }
    void HearAll() { m_heardClock.HearAll(); } // What has been made counts as heard, until Begin.

    i64 Mixed() const { return m_mixed; }
    /// The frame that is heard now. It moves on smoothly, and never back.
    double Now() const;

private:
    void TakeVoices();
    void Limit(float* out, int frames);

    std::mutex m_lock; // held for a moment, to pass voices on
    std::vector<std::shared_ptr<Voice>> m_added, m_ended;
    std::vector<std::shared_ptr<Voice>> m_voices; // the device's thread alone
    std::atomic<float> m_volume{1};
    float m_heard = 1;
    float m_gain = 1; // below 1 while the voices together are too loud
    std::atomic<i64> m_mixed{0};
    HeardClock m_heardClock;
    mutable double m_lastNow = 0; // the main thread's
};

} // namespace engine
