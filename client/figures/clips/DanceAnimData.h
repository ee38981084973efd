#pragma once
#include "client/core/Core.h"

namespace engine {
class AssetSource;
}

namespace Dance::DanceAnim {

/// A frame of a clip that must show at the end of a beat.
struct KeyBeatFrame {
    i32 Beat = 0, Frame = 0;
    FIELDS(Beat, Frame)
};

/// The timing of one dance clip, at 30 frames a second.
struct DanceAnimData {
    std::string AnimName;
    i32 BeatCount = 0, FrameCount = 0;
    std::vector<KeyBeatFrame> KeyBeatFrames; // by rising beat
    std::string AnimClipGUID; // It names the clip in the authoring tool.
    FIELDS(AnimName, BeatCount, FrameCount, KeyBeatFrames, AnimClipGUID)

    /// Reads a .chart file, which is JSON, and sorts its key beats. A senseless timing is refused with the reason.
    static Shared<const DanceAnimData> Decode(const AssetSource& source);

    DanceAnimData Clone() const; // The copy's key beats are sorted.
    /// Spreads one key frame for each beat evenly over the clip.
    void AutoKeyBeat();
    void Reset() { *this = {}; }
};

} // namespace Dance::DanceAnim
