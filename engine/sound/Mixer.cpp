#include "engine/sound/Mixer.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>

namespace engine {

namespace {

constexpr int kLongestBlock = 1024;
constexpr int kFade = 441; // frames over which a volume changes, if the block is that long: a jump would click
constexpr int kStretch = 64; // frames for which the limiter looks at the loudest one
constexpr float kCeiling = 0.89f; // one decibel below what a device can play
constexpr float kRecovery = 0.02f; // the part of a reduction that is taken back within each stretch
constexpr double kLeadStretch = Mixer::kRate; // frames within which a device asks in time at least once

/// Real time in frames.
double RealFrames()
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count() * Mixer::kRate;
}

/// Goes from one volume to the other within the first of the block's frames.
float Faded(float from, float to, int frame, int frames)
{
    const int length = std::min(frames, kFade);
    return frame >= length ? to : from + (to - from) * static_cast<float>(frame) / static_cast<float>(length);
}

} // namespace

bool Voice::Mix(float* out, int frames, i64 now)
{
    if (m_begin == kAtOnce || (!m_hasBegun && m_begin < now))
        m_begin = now;
    const bool isStopped = m_isStopped;
    if (m_begin >= now + frames)
        return !isStopped;
    const int silent = static_cast<int>(std::max<i64>(m_begin - now, 0));
    const bool isFading = isStopped && m_fadeOut > frames;
    const float volume = isFading    ? m_heard * (1 - static_cast<float>(frames) / static_cast<float>(m_fadeOut))
                         : isStopped ? 0
                                     : m_volume.load();
    if (isFading)
        m_fadeOut -= frames;
    if (!std::exchange(m_hasBegun, true) && m_from == 0)
        m_heard = volume; // a beat is loud from its first sample
    std::array<float, kLongestBlock * 2> samples;
    for (int at = silent; at < frames;) {
        const int count = m_stream->Read(samples.data(), frames - at);
        for (int i = 0; i < count; ++i, ++at) {
            const float loudness = Faded(m_heard, volume, at - silent, frames - silent);
            out[at * 2] += samples[static_cast<std::size_t>(i) * 2] * loudness;
            out[at * 2 + 1] += samples[static_cast<std::size_t>(i) * 2 + 1] * loudness;
        }
        if (at == frames)
            break;
        if (!m_loops || m_stream->Length() <= 0)
            return false;
        m_stream->Seek(0);
        if (count == 0 && m_stream->Read(samples.data(), 1) == 0)
            return false; // nothing in it can be read
        if (count == 0)
            m_stream->Seek(0);
    }
    m_heard = volume;
    return !isStopped || isFading;
}

bool Voice::Skip(i64 frames, i64 now)
{
    if (m_begin == kAtOnce || (!m_hasBegun && m_begin < now))
        m_begin = now;
    if (m_isStopped)
        return false;
    if (m_begin >= now + frames)
        return true;
    m_hasBegun = true;
    const i64 length = m_stream->Length();
    const i64 before = m_from + std::max<i64>(now - m_begin, 0), after = m_from + now + frames - m_begin;
    return length > 0 && (m_loops || (m_from < length && before / length == after / length));
}

void HeardClock::Begin(int framesAhead)
{
    m_ahead = framesAhead;
    m_lead = kUnknown;
}

// A device may ask for a block late, but not early. So the greatest lead counts, unless nothing of it can be left to play.
// Only the last two stretches are asked, because a device that has run dry has lost time for good.
void HeardClock::OnAsked(double made, double now)
{
    const double lead = made - now;
    if (const bool isFirst = m_lead == kUnknown; isFirst || made >= m_stretchEnd) {
        m_earlier = isFirst ? lead : m_latest;
        m_latest = lead;
        m_stretchEnd = made + kLeadStretch;
    }
    m_latest = std::max(m_latest, lead);
    m_lead = std::min(std::max(m_earlier, m_latest), lead + m_ahead);
}

void HeardClock::HearAll() { m_lead = -kUnknown; }
double HeardClock::At(double now) const { return m_lead + now - m_ahead; }

void Mixer::Add(std::shared_ptr<Voice> voice)
{
    std::vector<std::shared_ptr<Voice>> ended; // freed here, not on the device's thread
    const std::scoped_lock lock(m_lock);
    m_added.push_back(std::move(voice));
    ended.swap(m_ended);
}

void Mixer::TakeVoices()
{
    const std::scoped_lock lock(m_lock);
    m_voices.insert(m_voices.end(), m_added.begin(), m_added.end());
    m_added.clear();
    const auto ended =
        std::partition(m_voices.begin(), m_voices.end(), [](const std::shared_ptr<Voice>& voice) { return !voice->IsDone(); });
    m_ended.insert(m_ended.end(), ended, m_voices.end());
    m_voices.erase(ended, m_voices.end());
}

void Mixer::Skip(i64 frames)
{
    TakeVoices();
    for (const std::shared_ptr<Voice>& voice : m_voices)
        if (!voice->Skip(frames, m_mixed))
            voice->m_isDone = true;
    HearAll();
    m_mixed += frames;
}

void Mixer::Mix(float* out, int frames)
{
    TakeVoices();
    std::fill_n(out, frames * 2, 0.0f);
    const float volume = m_volume;
    for (int first = 0; first < frames; first += kLongestBlock) {
        const int count = std::min(frames - first, kLongestBlock);
        float* part = out + first * 2;
        for (const std::shared_ptr<Voice>& voice : m_voices)
            if (!voice->IsDone() && !voice->Mix(part, count, m_mixed + first))
                voice->m_isDone = true;
        for (int i = 0; i < count; ++i)
            for (float* side = part + i * 2; side < part + i * 2 + 2; ++side)
                *side *= Faded(m_heard, volume, i, count);
        m_heard = volume;
        Limit(part, count);
    }
    m_mixed += frames;
}

void Mixer::OnAsked(double left) { m_heardClock.OnAsked(static_cast<double>(m_mixed) - left, RealFrames()); }

/// Turns everything down for a moment when many sounds meet, since cut peaks would crackle. Where a block begins too
/// loud, the gain falls at once: the sound that begins there covers the step.
void Mixer::Limit(float* out, int frames)
{
    const auto allowed = [&](int first) {
        float peak = kCeiling;
        for (int i = first * 2; i < std::min(first + kStretch, frames) * 2; ++i)
            peak = std::max(peak, std::abs(out[i]));
        return kCeiling / peak;
    };
    float here = allowed(0);
    m_gain = std::min(m_gain, here);
    for (int first = 0; first < frames; first += kStretch) {
        const float next = allowed(first + kStretch), gain = std::min({m_gain + (1 - m_gain) * kRecovery, here, next});
        const int count = std::min(kStretch, frames - first);
        for (int i = 0; i < count * 2; ++i)
            out[first * 2 + i] *= m_gain + (gain - m_gain) * static_cast<float>(i / 2) / static_cast<float>(count);
        m_gain = gain;
        here = next;
    }
}

double Mixer::Now() const
{
    m_lastNow = std::max(m_lastNow, std::min(m_heardClock.At(RealFrames()), static_cast<double>(m_mixed)));
    return m_lastNow;
}

} // namespace engine
