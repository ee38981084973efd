#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

/// Changes bones for a solver and remembers how they were. Where no clip poses a bone anew, the next solve would
/// otherwise start from the last one's result.
class SolvedPose {
public:
    void Move(SceneObject& bone, const Vec3& way);
    /// Turns the bone, by so much of the way, until one direction of the world points along the other.
    void Turn(SceneObject& bone, const Vec3& from, const Vec3& to, float weight = 1);
    void SetRotation(SceneObject& bone, const Quat& rotation);

    /// Takes back the changes that nobody has overwritten since.
    void Undo();

private:
    template <class T>
    struct Change {
        Ref<SceneObject> m_bone;
        T m_before, m_after;
    };
    std::vector<Change<Vec3>> m_moves;
    std::vector<Change<Quat>> m_turns;
};

} // namespace engine
