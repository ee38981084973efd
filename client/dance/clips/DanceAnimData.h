#pragma once
#include "client/core/Core.h"

namespace Dance::DanceAnim {

/// A frame of a clip that must show at the end of a beat.
struct KeyBeatFrame {
    i32 Beat = 0, Frame = 0;
    FIELDS(Beat, Frame)
};

/// The timing of one dance clip, at 30 frames a second.
/// TODO(dance): it is loaded as an asset, with its key beats sorted.
struct DanceAnimData {
    std::string AnimName;
    i32 BeatCount = 0, FrameCount = 0;
    std::vector<KeyBeatFrame> KeyBeatFrames; // by rising beat
    FIELDS(AnimName, BeatCount, FrameCount, KeyBeatFrames)
};

} // namespace Dance::DanceAnim
