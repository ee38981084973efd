#pragma once
#include "engine/motion/AnimationClip.h"

namespace engine {

class AssetSource;

/// What happens when in a scripted sequence. Which objects it happens to is the player's matter. A ".timeline" file:
///
///   { "wrap": "Once", "tracks": [
///       { "name": "view", "kind": "Camera", "clips": [
///           { "name": "wide", "start": 0, "length": 3 }, { "name": "close", "start": 2, "length": 3 } ] },
///       { "name": "confetti", "kind": "Activation", "path": "stage/confetti", "clips": [ { "start": 4, "length": 1 } ] },
///       { "name": "bride", "kind": "Animation", "clips": [
///           { "start": 0, "length": 2, "file": "walk.clip" }, { "start": 2, "length": 3, "clip": { "tracks": [ … ] } } ] } ] }
///
/// Where two clips of a track overlap, the one fades into the other.
class Timeline {
public:
    CLASS_ENUM(TrackKind, u8, Animation, Activation, Camera)

    struct Clip {
        std::string name; // of a shot: what its virtual camera is bound by
        float start = 0, length = 0; // seconds
        ClipText clip; // on an animation track: this, or else
        std::string file; // one in the timeline's folder
        FIELDS(name, start, length, clip, file)

        Shared<const AnimationClip> m_animation;
        float End() const { return start + length; }
    };

    struct Track {
        std::string name;
        TrackKind kind = TrackKind::Animation;
        std::string path; // its object, from the player's: "." is that one; empty: none
        std::vector<Clip> clips; // by their time
        FIELDS(name, kind, path, clips)

        /// A clip's share at a time: 0 outside it, less than 1 where it overlaps a neighbour.
        float Weight(std::size_t clip, float time) const;
    };

    float length = 0; // seconds; 0 in the file: up to the end of the last clip
    WrapMode wrap = WrapMode::Once;
    std::vector<Track> tracks;
    FIELDS(length, wrap, tracks)

    static Shared<const Timeline> Decode(const AssetSource& source); // the error names the clip that is wrong
};

} // namespace engine
