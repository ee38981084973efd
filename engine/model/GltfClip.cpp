/*
 * Turns one glTF animation into an AnimationClip. The channels are walked in order: one that moves
 * position, rotation or scale gives a single track, and one that moves weights is split by
 * AddWeightTracks into a track for each blend shape. Each track finds its target by the path of
 * its node in the scene, and its values are changed to the engine's mirrored axes on the way.
 * Memory is charged to the GltfFile through Spend, and malformed data throws, so no partial clip
 * is returned.
 */
#include <glm/gtc/type_ptr.hpp>
#include <nlohmann/json.hpp>
#include <tiny_gltf.h>

#include "engine/model/GltfParts.h"
#include "engine/motion/AnimationClip.h"

namespace engine {

namespace {

using Samples = AnimationClip::Samples;

// Any other text, "LINEAR" included, gives Linear.
Samples::Between BetweenOf(const std::string& interpolation)
{
    return interpolation == "STEP"          ? Samples::Between::Step
           : interpolation == "CUBICSPLINE" ? Samples::Between::Cubic
                                            : Samples::Between::Linear;
}

/// One track for each blend shape. The file has the weights of all shapes side by side.
void AddWeightTracks(GltfFile& file, int output, AnimationClip::Track track, std::vector<AnimationClip::Track>& tracks)
{
    const std::vector<float> weights = file.Numbers(output, 1);
    // A cubic key holds an in-tangent, a value and an out-tangent, so 2 times make 6 values for
    // each shape.
    const std::size_t values = track.m_samples.m_times.size() * (track.m_samples.m_between == Samples::Between::Cubic ? 3 : 1);
    // Zero is tested first, because a remainder by zero is undefined.
    if (values == 0 || weights.size() % values != 0)
        throw std::runtime_error("the weights of an animation do not fit its times");
    const std::size_t shapes = weights.size() / values;
    file.Spend(weights.size() * (sizeof(Vec4) + sizeof(float)) + shapes * (sizeof track + track.m_path.size()));
    track.m_property = AnimatedProperty::Find("blendShape");
    for (std::size_t shape = 0; shape < shapes; ++shape) {
        AnimationClip::Track& own = tracks.emplace_back(track);
        own.m_index = static_cast<int>(shape);
        // With 3 shapes, shape 1 takes the weights 1, 4, 7 and so on. The factor turns a weight of
        // 0.5 into 50.
        for (std::size_t i = 0; i < values; ++i)
            own.m_samples.m_values.emplace_back(weights[i * shapes + shape] * 100, 0, 0, 0);
    }
}

} // namespace

Shared<const AnimationClip> ReadGltfClip(GltfFile& file, int index, std::string name)
{
    constexpr std::size_t kMostTracks = 4096;
    const tinygltf::Animation& animation = GltfFile::At(file.Model().animations, index, "animation");
    std::vector<AnimationClip::Track> tracks;
    for (const tinygltf::AnimationChannel& channel : animation.channels) {
        const GltfFile::Place* place = channel.target_node < 0 ? nullptr : file.PlaceOf(channel.target_node);
        // A channel without a node, or with one outside the scene, has no path to move.
        if (!place)
            continue;
        const tinygltf::AnimationSampler& sampler = GltfFile::At(animation.samplers, channel.sampler, "sampler");
        const std::string& what = channel.target_path;
        AnimationClip::Track track{
            place->m_path, nullptr, {}, 0, {BetweenOf(sampler.interpolation), file.Numbers(sampler.input, 1), {}}};
        file.Spend(track.m_path.size());
        if (what == "weights") {
            AddWeightTracks(file, sampler.output, std::move(track), tracks);
            continue;
        }
        if (what != "translation" && what != "rotation" && what != "scale")
            throw std::runtime_error(Format("an animation moves the unknown property '{0}'", what));
        track.m_property = AnimatedProperty::Find(what == "translation" ? "position" : what);
        // Three numbers are widened to four, so that the loop below can take steps of 4 for every
        // property.
        const std::vector<float> numbers = file.Numbers(sampler.output, 4, what == "rotation" ? 4 : 3);
        for (std::size_t i = 0; i < numbers.size(); i += 4) {
            const Vec4 value = glm::make_vec4(&numbers[i]);
            track.m_samples.m_values.push_back(what == "rotation" ? MirroredRotation(value)
                                               : what == "scale"  ? value
                                                                  : Vec4(Mirrored(value), 0));
        }
        tracks.push_back(std::move(track));
    }
    // Tracks are counted instead of channels, because one channel of weights can add many.
    if (tracks.size() > kMostTracks)
        throw std::runtime_error(Format("an animation has {0} tracks, and {1} are allowed", tracks.size(), kMostTracks));
    ClipText text;
    FromJson(file.Extras("animations", index), text);
    return MakeShared<const AnimationClip>(std::move(name), text, std::move(tracks));
}

} // namespace engine
