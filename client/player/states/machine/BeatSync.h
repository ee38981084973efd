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
    /// Sets the clip's time and speed for so many seconds after its cue. A clip that starts early plays slower.
    void Begin(const DanceAnim::DanceAnimData& timing, float bpm, float elapsed, AnimationState& clip);
    /// Changes the clip's speed when it has passed a key frame.
    void Step(AnimationState& clip);

private:
    /// The stretch up to a key frame. The last one runs to the clip's end.
    struct Stretch {
        float m_endTime; // of the clip
        float m_speed;
    };
    std::vector<Stretch> m_stretches;
    std::size_t m_current = 0;
};

} // namespace Dance::Behavior
