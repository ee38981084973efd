/*
 * Reads a timeline from JSON, refuses clips that are out of order or overlap too much, and tells
 * how strongly each clip counts at a time. Decode checks the clips of a track in order, then
 * builds the animations written in place and requests those kept in files. Weight relies on the
 * checked order, as it looks only at a clip's direct neighbours.
 */
#include "engine/motion/Timeline.h"

#include <nlohmann/json.hpp>

#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/io/Files.h"

namespace engine {

namespace {

constexpr float kSameTime = 0.0001f; // a start and a length add up to the next start only nearly

/// What is wrong with a clip of a track; empty when nothing is.
std::string_view FaultOf(const std::vector<Timeline::Clip>& clips, std::size_t index)
{
    const Timeline::Clip& clip = clips[index];
    // Written as a negation so that a start or length that is not a number fails too.
    if (!(clip.start >= 0 && clip.length > 0 && std::isfinite(clip.End())))
        return "wants a start from 0 on and a length above 0";
    if (index >= 1 && (clip.start <= clips[index - 1].start || clip.End() <= clips[index - 1].End()))
        return "does not begin and end later than the one before it";
    if (index >= 2 && clip.start < clips[index - 2].End() - kSameTime)
        return "overlaps two others";
    if (!clip.file.empty() && !Files::IsPlainName(clip.file))
        return "names no file of the timeline's folder";
    return {};
}

} // namespace

float Timeline::Track::Weight(std::size_t index, float time) const
{
    const Clip& clip = clips.at(index);
    const bool hasNext = index + 1 < clips.size();
    // Then the clip lasts until the next one starts, so a tiny gap shows no empty moment and a
    // tiny overlap no double weight.
    const bool isFollowedAtOnce = hasNext && std::abs(clips[index + 1].start - clip.End()) < kSameTime;
    if (time < clip.start || time >= (isFollowedAtOnce ? clips[index + 1].start : clip.End()))
        return 0;
    // Both clips use the same smoothstep over their overlap, so their weights add up to 1. If it
    // lasts from 2 to 3, at 2.25 the later clip has about 0.16 and the earlier one 0.84.
    if (index > 0 && time < clips[index - 1].End() && clip.start < clips[index - 1].End() - kSameTime)
        return glm::smoothstep(clip.start, clips[index - 1].End(), time);
    if (hasNext && time >= clips[index + 1].start)
        return 1 - glm::smoothstep(clips[index + 1].start, clip.End(), time);
    return 1;
}

Shared<const Timeline> Timeline::Decode(const AssetSource& source)
{
    const auto timeline = std::make_shared<Timeline>();
    FromJson(ParseJson(source.m_bytes), *timeline);
    float end = 0;
    for (Track& track : timeline->tracks)
        for (std::size_t i = 0; i < track.clips.size(); ++i) {
            if (const std::string_view fault = FaultOf(track.clips, i); !fault.empty())
                throw std::runtime_error(Format("clip {0} of track '{1}' {2}", i, track.name, fault));
            Clip& clip = track.clips[i];
            end = std::max(end, clip.End());
            if (track.kind != TrackKind::Animation)
                continue;
            // A clip from a file gets its animation in the callback, which holds the timeline so
            // that the reference to the clip stays valid. The clip lists must not grow or shrink
            // after this.
            if (clip.file.empty())
                clip.m_animation = MakeShared<const AnimationClip>(clip.name, std::exchange(clip.clip, {}));
            else
                source.Need<AnimationClip>(
                    clip.file, [timeline, &clip](Shared<const AnimationClip> loaded) { clip.m_animation = std::move(loaded); });
        }
    if (timeline->length <= 0)
        timeline->length = end;
    return timeline;
}

} // namespace engine
