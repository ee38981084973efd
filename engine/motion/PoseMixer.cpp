/*
 * Gathers weighted track values in channels, one for each path, property and index, so that clips
 * which move the same thing meet in one sum. Connect ties the tracks of a clip to channels, Add
 * puts in their values at one time, and Apply fills up missing weight, writes the results and
 * clears the sums. All calls of Add between two calls of Apply thus make one pose.
 */
#include "engine/motion/PoseMixer.h"

namespace engine {

namespace {

constexpr float kWhole = 0.9999f; // the weights of a cross-fade come to 1 only nearly

} // namespace

PoseMixer::Input PoseMixer::Connect(Shared<const AnimationClip> clip, std::string_view below)
{
    Input input{std::move(clip), {}};
    for (const AnimationClip::Track& track : input.m_clip->Tracks()) {
        const std::string path = std::string(below) + (below.empty() || track.m_path.empty() ? "" : "/") + track.m_path;
        const auto known = std::ranges::find_if(m_channels, [&](const Channel& channel) {
            return channel.m_property == track.m_property && channel.m_index == track.m_index && channel.m_path == path;
        });
        // When nothing was found this is the size of the list, which is where push_back puts the
        // new channel. Channels are not removed, so the indexes in an Input stay valid.
        input.m_channels.push_back(static_cast<std::size_t>(known - m_channels.begin()));
        if (known == m_channels.end())
            m_channels.push_back({path, track.m_property, track.m_index});
    }
    return input;
}

void PoseMixer::Add(const Input& input, float time, float weight)
{
    for (std::size_t i = 0; weight > 0 && i < input.m_channels.size(); ++i)
        m_channels[input.m_channels[i]].Add(input.m_clip->Tracks()[i].Evaluate(time), weight);
}

void PoseMixer::Apply(SceneObject& root)
{
    for (std::size_t i = 0; i < m_channels.size(); ++i) { // an object that is switched on or off may connect more
        Channel& channel = m_channels[i];
        const std::optional<Vec4> value = channel.Mix(root);
        // Cleared before the write: if that connects more clips, m_channels may move and leave
        // this reference dangling.
        channel.m_sum = Vec4(0);
        channel.m_weight = 0;
        if (value)
            channel.m_property->m_write(*channel.m_object, channel.m_index, *value);
        else
            channel.m_rest.reset();
    }
}

void PoseMixer::ForgetObjects()
{
    for (Channel& channel : m_channels)
        channel.m_object = nullptr;
}

void PoseMixer::Channel::Add(const Vec4& value, float weight)
{
    // A quaternion and its negative are one rotation: the nearer of the two takes the short way round.
    const bool isFar = m_property->m_kind == AnimatedProperty::Kind::Rotation && glm::dot(m_sum, value) < 0;
    m_sum += value * (isFar ? -weight : weight);
    m_weight += weight;
}

std::optional<Vec4> PoseMixer::Channel::Mix(SceneObject& root)
{
    if (m_weight == 0)
        return std::nullopt;
    if (!m_object)
        m_object = m_path.empty() ? &root : root.Child(m_path);
    if (!m_object)
        return std::nullopt;
    if (m_weight >= kWhole)
        return m_rest = m_sum / m_weight;
    // Read once and kept while the weight stays between 0 and 1, or the next frame would take the
    // mixer's own output for the rest. A rest of 8 and a clip at 0 with weight 0.25 give 6.
    if (!m_rest)
        m_rest = m_property->m_read(*m_object, m_index);
    if (!m_rest)
        return std::nullopt;
    Add(*m_rest, 1 - m_weight);
    return m_sum;
}

} // namespace engine
