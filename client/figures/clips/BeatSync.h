#pragma once
#include "client/core/Core.h"

namespace engine {
class AnimationState;
}
namespace Dance::DanceAnim {
struct DanceAnimData;
}

namespace Dance::Behavior {

/// Plays a dance clip so that its key frames fall on their beats, whatever the tempo.
class BeatSync {
public:
    /// The clip starts so many seconds after its cue. One that starts early plays slower.
    void Begin(const DanceAnim::DanceAnimData& timing, float bpm, float elapsed);
    /// Sets the clip's time and speed for so many seconds after its cue.
    void Place(AnimationState& clip, float elapsed) const;

private:
    /// From one key frame to the next, or on from the clip's last beat.
    struct Stretch {
        float m_second; // after the cue
        float m_time; // of the clip
        float m_speed;
    };
    std::vector<Stretch> m_stretches;
};

} // namespace Dance::Behavior
