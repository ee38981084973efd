/*
 * Builds animation clips from written text or from sampled keys, and tells the value of a track at
 * a given time. Parse reads JSON into a ClipText; the constructor has FaultOf check each written
 * track before CurveOf splits its keys into one curve for each number, with slopes from
 * FindSlopes. The second constructor does the same and then adds tracks with samples.
 * Track::Evaluate reads the curves, or the samples where there are none. It does not fold the
 * time, which is the work of Wrapped: outside the keys it holds the nearest one.
 */
#include "engine/motion/AnimationClip.h"

#include <cmath>
#include <limits>

#include <nlohmann/json.hpp>

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Rotation.h"

namespace engine {

namespace {

using Between = ClipText::Between;

/// The harmonic mean of the slopes on both sides of a key: with it the curve stays between its keys.
float SmoothSlope(float before, float after) { return before * after > 0 ? 2 * before * after / (before + after) : 0; }

// Needs at least one key and strictly rising times, or size() - 1 wraps round and a slope divides
// by zero. FaultOf has refused such tracks before.
void FindSlopes(std::vector<Curve::Key>& keys, Between between, bool loops)
{
    const std::size_t last = keys.size() - 1;
    // A closed loop takes the missing slope at either end from the other end, so the seam has no
    // kink. Values 10, 30, 0, 10 at seconds 0 to 3 have the slopes 20, -30 and 10: the first and
    // the last key both get 10 before and 20 after, which Smooth makes 13.3.
    const bool isClosed = loops && last > 0 && keys.front().value == keys.back().value;
    const auto slope = [&](std::size_t from) {
        return (keys[from + 1].value - keys[from].value) / (keys[from + 1].time - keys[from].time);
    };
    for (std::size_t i = 0; i <= last; ++i) {
        Curve::Key& key = keys[i];
        key.inTangent = i > 0 ? slope(i - 1) : isClosed ? slope(last - 1) : 0;
        key.outTangent = i < last ? slope(i) : isClosed ? slope(0) : 0;
        // Smooth gives both sides of a key one slope, and an open end, whose outer slope is 0,
        // comes to rest. Step marks the hold with an infinite slope, which Curve::Evaluate looks
        // for.
        if (between == Between::Smooth)
            key.inTangent = key.outTangent = SmoothSlope(key.inTangent, key.outTangent);
        else if (between == Between::Step)
            key.outTangent = std::numeric_limits<float>::infinity();
    }
}

/// What is wrong with a track; empty when nothing is.
std::string FaultOf(const ClipText::Track& track, const AnimatedProperty* property)
{
    if (!property)
        return "there is no such property";
    if (track.keys.empty())
        return "it has no keys";
    const std::size_t plain = 1 + property->m_width, sloped = 1 + 3 * property->m_width;
    for (std::size_t i = 0; i < track.keys.size(); ++i) {
        const std::vector<float>& key = track.keys[i];
        if (key.size() != plain && key.size() != sloped)
            return Format("key {0} wants {1} numbers, or {2} with slopes, and has {3}", i, plain, sloped, key.size());
        if (!std::ranges::all_of(key, [](float number) { return std::isfinite(number); }))
            return Format("key {0} holds a number that is too large", i);
        if (i > 0 && key[0] <= track.keys[i - 1][0])
            return Format("key {0} is not later than the one before it", i);
    }
    return {};
}

// Picks one number of the value out of each key. With a width of 3, part 1 has its value at index
// 2 and, in a key of 10 numbers, its slopes at 5 and 8.
Curve CurveOf(const ClipText::Track& track, const AnimatedProperty& property, std::size_t part, bool loops)
{
    Curve curve;
    for (const std::vector<float>& key : track.keys)
        curve.keys.push_back({key[0], key[1 + part]});
    FindSlopes(curve.keys, property.m_kind == AnimatedProperty::Kind::Switch ? Between::Step : track.between, loops);
    for (std::size_t i = 0; i < track.keys.size(); ++i)
        if (const std::vector<float>& key = track.keys[i]; key.size() > 1 + property.m_width) {
            curve.keys[i].inTangent = key[1 + property.m_width + part];
            curve.keys[i].outTangent = key[1 + 2 * property.m_width + part];
        }
    return curve;
}

} // namespace

float Wrapped(float time, float length, WrapMode mode)
{
    if (length <= 0)
        return 0;
    // floor rounds down below zero as well, so a time of -0.25 in a period of 1 becomes 0.75.
    const auto within = [time](float period) { return time - std::floor(time / period) * period; };
    switch (mode) {
    case WrapMode::Loop: return within(length);
    // One period is the way there and back: with a length of 2, time 3 gives 1, on the way back.
    case WrapMode::PingPong: return length - std::abs(within(2 * length) - length);
    default: return std::clamp(time, 0.0f, length);
    }
}

Vec4 AnimationClip::Samples::Evaluate(float time, bool isRotation) const
{
    const auto value = [&](std::size_t key) { return m_values[m_between == Between::Cubic ? key * 3 + 1 : key]; };
    const auto next = static_cast<std::size_t>(std::ranges::upper_bound(m_times, time) - m_times.begin());
    if (next == 0)
        return value(0);
    if (next == m_times.size() || m_between == Between::Step)
        return value(next - 1);
    const float length = m_times[next] - m_times[next - 1], t = (time - m_times[next - 1]) / length;
    const Vec4 from = value(next - 1), to = value(next);
    if (m_between == Between::Cubic) {
        const float t2 = t * t, t3 = t2 * t;
        // Slopes are per second, so they are multiplied by the length of the stretch. For next =
        // 2, m_values[5] is the slope after key 1 and m_values[6] the slope before key 2.
        return (2 * t3 - 3 * t2 + 1) * from + (t3 - 2 * t2 + t) * length * m_values[next * 3 - 1] + (3 * t2 - 2 * t3) * to +
               (t3 - t2) * length * m_values[next * 3];
    }
    constexpr float kNear = 0.99f; // between rotations this close, a straight line is as good as an arc
    if (!isRotation || glm::dot(from, to) > kNear)
        return glm::mix(from, to, t);
    const Quat rotation = glm::slerp(Quat(from.w, Vec3(from)), Quat(to.w, Vec3(to)), t);
    return {rotation.x, rotation.y, rotation.z, rotation.w};
}

Vec4 AnimationClip::Track::Evaluate(float time) const
{
    if (m_curves.empty())
        return m_samples.Evaluate(time, m_property->m_kind == AnimatedProperty::Kind::Rotation);
    Vec4 value(0);
    for (std::size_t i = 0; i < m_curves.size(); ++i)
        value[static_cast<int>(i)] = m_curves[i].Evaluate(time);
    if (m_property->m_kind != AnimatedProperty::Kind::Rotation)
        return value;
    // The curves blend the angles themselves, so keys from 0 to 360 degrees turn all the way
    // round; only the result becomes a quaternion.
    const Quat rotation = RotationOf(value);
    return {rotation.x, rotation.y, rotation.z, rotation.w};
}

AnimationClip::AnimationClip(std::string name, const ClipText& text)
    : m_name(std::move(name)), m_length(std::max(text.length, 0.0f)), m_wrap(text.wrap), m_events(text.events)
{
    for (const ClipText::Track& written : text.tracks) {
        const AnimatedProperty* property = AnimatedProperty::Find(written.property);
        if (const std::string fault = FaultOf(written, property); !fault.empty())
            throw std::runtime_error(Format("clip '{0}', {1} of '{2}': {3}", m_name, written.property, written.path, fault));
        Track track{written.path == "." ? "" : written.path, property, {}, written.index, {}};
        for (std::size_t part = 0; part < property->m_width; ++part)
            track.m_curves.push_back(CurveOf(written, *property, part, m_wrap == WrapMode::Loop));
        m_tracks.push_back(std::move(track));
        if (text.length <= 0)
            m_length = std::max(m_length, written.keys.back()[0]);
    }
}

AnimationClip::AnimationClip(std::string name, const ClipText& text, std::vector<Track> tracks)
    : AnimationClip(std::move(name), text)
{
    for (Track& track : tracks) {
        const Samples& keys = track.m_samples;
        const std::size_t wanted = keys.m_times.size() * (keys.m_between == Samples::Between::Cubic ? 3 : 1);
        // Samples::Evaluate relies on this: without keys it would read a value that is not there,
        // and equal times would make it divide by zero.
        if (wanted == 0 || keys.m_values.size() != wanted ||
            std::ranges::adjacent_find(keys.m_times, std::greater_equal()) != keys.m_times.end())
            throw std::runtime_error(Format("clip '{0}', {1} of '{2}': its times do not rise, or do not fit its values", m_name,
                track.m_property->m_name, track.m_path));
        if (text.length <= 0)
            m_length = std::max(m_length, keys.m_times.back());
        m_tracks.push_back(std::move(track));
    }
}

Shared<const AnimationClip> AnimationClip::Parse(std::string name, std::string_view json)
{
    ClipText text;
    FromJson(ParseJson(json), text);
    return std::make_shared<const AnimationClip>(std::move(name), text);
}

} // namespace engine
