#pragma once
#include "engine/base/Life.h"
#include "engine/motion/AnimatedProperty.h"
#include "engine/motion/Curve.h"

namespace engine {

/// What happens at the end: it stops, begins anew, turns back, or plays on with its last pose.
ENUM(WrapMode, u8, Once, Loop, PingPong, ClampForever)

/// The point within a length that a time stands for.
float Wrapped(float time, float length, WrapMode mode);

/// A clip as it is written: in a ".clip" file, or inside a template or a timeline.
///
///   { "wrap": "Loop", "tracks": [
///       { "path": "arm/hand", "property": "rotation", "keys": [[0, 0, 0, 0], [0.5, 0, 0, 40], [1, 0, 0, 0]] },
///       { "property": "alpha", "between": "Linear", "keys": [[0, 0], [0.2, 1]] } ] }
///
/// A key is its time and its value. The slopes follow from "between", unless the key goes on with those before it
/// and those after it. Properties: position, rotation (degrees), scale (three numbers each, local), active,
/// fieldOfView (of a camera or a virtual one), alpha (of a panel, or else of a widget).
struct ClipText {
    /// Smooth never overshoots a key, and begins and ends at rest unless the track closes a loop.
    CLASS_ENUM(Between, u8, Smooth, Linear, Step)

    struct Track {
        std::string path; // from the object that plays it; empty: that one
        std::string property;
        Between between = Between::Smooth;
        std::vector<std::vector<float>> keys;
        FIELDS(path, property, between, keys)
    };

    float length = 0; // seconds; 0: up to the last key
    WrapMode wrap = WrapMode::Once;
    std::vector<Track> tracks;
    FIELDS(length, wrap, tracks)
};

/// How the objects below one object move over time. It knows no objects, so any number of them can play it.
class AnimationClip {
public:
    struct Track {
        std::string m_path;
        const AnimatedProperty* m_property;
        std::vector<Curve> m_curves; // one for each number of the value

        Vec4 Evaluate(float time) const; // as the property takes it
    };

    AnimationClip(std::string name, const ClipText& text); // the error names the track that is wrong
    static Shared<const AnimationClip> Parse(std::string name, std::string_view json);

    const std::string& Name() const { return m_name; }
    float Length() const { return m_length; }
    WrapMode GetWrapMode() const { return m_wrap; }
    const std::vector<Track>& Tracks() const { return m_tracks; }

private:
    std::string m_name;
    float m_length;
    WrapMode m_wrap;
    std::vector<Track> m_tracks;
};

} // namespace engine
