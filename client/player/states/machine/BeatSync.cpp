/*
 * Fits a dance clip to the music by giving each stretch between key frames a speed of its own.
 * Begin works out the stretches and the starting point, and Step moves on to the next speed as the
 * clip passes a key frame.
 */
#include "client/player/states/machine/BeatSync.h"

#include "client/dance/clips/DanceAnimData.h"
#include "engine/motion/Animation.h"

namespace Dance::Behavior {

void BeatSync::Begin(const DanceAnim::DanceAnimData& timing, float bpm, float elapsed, AnimationState& clip)
{
    constexpr float kFramesPerSecond = 30;
    const float beatSeconds = bpm > 0 ? 60 / bpm : 0;
    const std::size_t keys = timing.KeyBeatFrames.size();
    // A clip started before its cue shares the lead among its keys. One second early with one key
    // at second 2, the first stretch lasts 3 seconds.
    const float earlyShare = std::max(-elapsed, 0.0f) / static_cast<float>(std::max<std::size_t>(keys, 1));
    elapsed = std::max(elapsed, 0.0f);

    m_stretches.clear();
    std::optional<float> time;
    float fromSecond = 0, fromTime = 0;
    for (std::size_t i = 0; i <= keys; ++i) {
        const bool isTail = i == keys;
        const float toSecond = static_cast<float>(isTail ? timing.BeatCount : timing.KeyBeatFrames[i].Beat) * beatSeconds;
        const float toTime = static_cast<float>(isTail ? timing.FrameCount : timing.KeyBeatFrames[i].Frame) / kFramesPerSecond;
        // Keys that are no later than the one before are skipped, which also avoids a division by
        // zero. The tail is kept at speed 1, so a tempo of 0 plays the whole clip at normal speed
        // and a starting time is always found.
        const bool hasRate = toSecond > fromSecond && (!isTail || toTime > fromTime);
        if (!hasRate && !isTail)
            continue;
        const float seconds = toSecond - fromSecond + (isTail && keys > 0 ? 0 : earlyShare);
        // At 120 bpm a key at beat 4 and frame 45 lies at second 2 and clip time 1.5, so the speed
        // is 0.75. One second after the cue, the clip starts at 0.75.
        const float speed = hasRate ? (toTime - fromTime) / seconds : 1;
        if (!time && (isTail || elapsed <= toSecond)) {
            time = fromTime + (elapsed - fromSecond) * speed;
            m_current = m_stretches.size();
        }
        m_stretches.push_back({toTime, speed});
        fromSecond = toSecond;
        fromTime = toTime;
    }
    clip.m_time = std::max(*time, 0.0f);
    clip.m_speed = m_stretches[m_current].m_speed;
}

void BeatSync::Step(AnimationState& clip)
{
    // One long frame may pass several key frames, hence the loop. The last speed is kept to the
    // end.
    while (m_current + 1 < m_stretches.size() && clip.m_time >= m_stretches[m_current].m_endTime)
        clip.m_speed = m_stretches[++m_current].m_speed;
}

} // namespace Dance::Behavior
