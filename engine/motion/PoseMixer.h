#pragma once
#include "engine/motion/AnimationClip.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// Mixes the poses of several clips by their weights and puts the result on the objects below one object.
/// Where the weights come to less than 1, the rest is the value that was there: so a clip can fade in from any pose.
class PoseMixer {
public:
    /// A clip, and for each of its tracks the channel that it feeds.
    struct Input {
        Shared<const AnimationClip> m_clip;
        std::vector<std::size_t> m_channels;
    };

    /// The clip's paths begin at the object with the path `below`.
    Input Connect(Shared<const AnimationClip> clip, std::string_view below = {});
    void Add(const Input& input, float time, float weight);
    /// Writes what was added since the last time. Objects that are missing are looked for again each time.
    void Apply(SceneObject& root);
    /// The tree may have changed: every path is followed anew.
    void ForgetObjects();

private:
    /// One property of one object.
    struct Channel {
        std::string m_path;
        const AnimatedProperty* m_property;
        int m_index;
        Ref<SceneObject> m_object;
        Vec4 m_sum{0};
        float m_weight = 0;
        std::optional<Vec4> m_rest; // empty while no clip moves it

        void Add(const Vec4& value, float weight);
        std::optional<Vec4> Mix(SceneObject& root);
    };

    std::vector<Channel> m_channels;
};

} // namespace engine
