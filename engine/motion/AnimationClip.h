#pragma once
#include "engine/base/Life.h"
#include "engine/motion/AnimatedProperty.h"
#include "engine/motion/Curve.h"

namespace engine {

/// What happens at the end: it stops, begins anew, turns back, or plays on with its last pose.
ENUM(WrapMode, u8, Once, Loop, PingPong, ClampForever)

/// The point within a length that a time stands for.
float Wrapped(float time, float length, WrapMode mode);

/// When a playing clip passes the time, the operation is sent to the object that plays it (SceneObject::Send).
struct ClipEvent {
    float time = 0; // seconds
    std::string operation;
    std::string text;
    FIELDS(time, operation, text)
};

/// A clip as it is written: in a ".clip" file, or inside a template or a timeline.
///
///   { "wrap": "Loop", "tracks": [
///       { "path": "arm/hand", "property": "rotation", "keys": [[0, 0, 0, 0], [0.5, 0, 0, 40], [1, 0, 0, 0]] },
///       { "property": "alpha", "between": "Linear", "keys": [[0, 0], [0.2, 1]] } ] }
///
/// A key is its time and its value. The slopes follow from "between", unless the key goes on with those before it
/// and those after it. Properties: position, rotation (degrees), scale (three numbers each, local), active,
/// fieldOfView (of a camera or a virtual one), alpha (of a panel, or else of a widget), blendShape (with its "index").
struct ClipText {
    /// Smooth never overshoots a key, and begins and ends at rest unless the track closes a loop.
    CLASS_ENUM(Between, u8, Smooth, Linear, Step)

    struct Track {
        std::string path; // from the object that plays it; empty: that one
        std::string property;
        Between between = Between::Smooth;
        std::vector<std::vector<float>> keys;
        int index = 0;
        FIELDS(path, property, between, keys, index)
    };

    float length = 0; // seconds; 0: up to the last key
    WrapMode wrap = WrapMode::Once;
    std::vector<Track> tracks;
    std::vector<ClipEvent> events;
    FIELDS(length, wrap, tracks, events)
};

/// How the objects below one object move over time. It knows no objects, so any number of them can play it.
class AnimationClip {
public:
    /// Keys of whole values, as models have them. A rotation is a quaternion.
    struct Samples {
        enum class Between : u8 { Step, Linear, Cubic };
        Between m_between = Between::Linear;
        std::vector<float> m_times; // rising
        std::vector<Vec4> m_values; // cubic: three for each key, which are the slope before it, its value and the slope after it

        Vec4 Evaluate(float time, bool isRotation) const;
    };

    struct Track {
        std::string m_path;
        const AnimatedProperty* m_property;
        std::vector<Curve> m_curves; // one for each number of the value
        int m_index = 0;
        Samples m_samples; // when there are no curves

        Vec4 Evaluate(float time) const; // as the property takes it
    };

    AnimationClip(std::string name, const ClipText& text); // the error names the track that is wrong
    /// Of tracks with samples. The text gives the wrap mode and the events.
    AnimationClip(std::string name, const ClipText& text, std::vector<Track> tracks);
    static Shared<const AnimationClip> Parse(std::string name, std::string_view json);

    const std::string& Name() const { return m_name; }
    float Length() const { return m_length; }
    WrapMode GetWrapMode() const { return m_wrap; }
    const std::vector<Track>& Tracks() const { return m_tracks; }
    const std::vector<ClipEvent>& Events() const { return m_events; }

private:
    std::string m_name;
    float m_length;
    WrapMode m_wrap;
    std::vector<Track> m_tracks;
    std::vector<ClipEvent> m_events;
};

} // namespace engine
