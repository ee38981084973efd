/*
 * Cuts a clip into stretches of constant speed between its key frames, and sets the clip from the
 * stretch that the elapsed time falls in. Begin must come before Place, which needs at least one
 * stretch.
 */
#include "client/figures/clips/BeatSync.h"

#include "client/figures/clips/DanceAnimData.h"
#include "engine/motion/Animation.h"

namespace Dance::Behavior {

void BeatSync::Begin(const DanceAnim::DanceAnimData& timing, float bpm, float elapsed)
{
    constexpr float kFramesPerSecond = 30;
    const float early = std::min(elapsed, 0.0f);
    m_stretches = {{early, 0, 1}}; // Without beats or a tempo it plays at its own speed.
    if (bpm <= 0)
        return;
    const float beatSeconds = 60 / bpm;
    const auto reach = [&](i32 beat, i32 frame, float stillEarly) {
        Stretch& last = m_stretches.back();
        const float second = static_cast<float>(beat) * beatSeconds + stillEarly,
                    time = static_cast<float>(frame) / kFramesPerSecond;
        // Skips a key that isn't later than the last one, which also keeps the division below from
        // zero.
        if (second <= last.m_second)
            return;
        // At 120 bpm a key on beat 4 and frame 45 is due at 2 s and lies 1.5 s into the clip. From
        // zero that gives a speed of 0.75.
        last.m_speed = (time - last.m_time) / (second - last.m_second);
        m_stretches.push_back({second, time, last.m_speed});
    };
    const std::size_t keys = timing.KeyBeatFrames.size();
    // An early start is made up key by key: 1 s early with two keys moves the first by -0.5 s and
    // the last by 0.
    for (std::size_t i = 0; i < keys; ++i)
        reach(timing.KeyBeatFrames[i].Beat, timing.KeyBeatFrames[i].Frame,
            early * static_cast<float>(keys - 1 - i) / static_cast<float>(keys));
    if (timing.BeatCount != 0)
        reach(timing.BeatCount, timing.FrameCount, 0);
}

void BeatSync::Place(AnimationState& clip, float elapsed) const
{
    const auto isLater = [&](const Stretch& stretch) { return stretch.m_second > elapsed; };
    // The search skips the first stretch, so there is one to step back to. Past the last key the
    // last speed goes on.
    const Stretch& now = *std::prev(std::find_if(m_stretches.begin() + 1, m_stretches.end(), isLater));
    clip.m_time = now.m_time + (elapsed - now.m_second) * now.m_speed;
    clip.m_speed = now.m_speed;
}

} // namespace Dance::Behavior
