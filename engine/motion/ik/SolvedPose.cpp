/*
 * Applies moves and turns to bones at once and logs the local value before and after each, so that
 * a solver can take them back before it solves again.
 */
#include "engine/motion/ik/SolvedPose.h"

#include <glm/gtx/quaternion.hpp>

namespace engine {

void SolvedPose::Move(SceneObject& bone, const Vec3& way)
{
    const Vec3 before = bone.LocalPosition();
    bone.SetPosition(bone.Position() + way);
    // Read back rather than computed, because Undo compares for exact equality.
    m_moves.push_back({&bone, before, bone.LocalPosition()});
}

void SolvedPose::Turn(SceneObject& bone, const Vec3& from, const Vec3& to, float weight)
{
    constexpr float kShortest = 1e-5f;
    if (!(glm::length(from) > kShortest && glm::length(to) > kShortest))
        return;
    const Quat turn = glm::rotation(glm::normalize(from), glm::normalize(to));
    // The turn is in world space, hence on the left of the bone's rotation.
    SetRotation(bone, glm::slerp(Quat(1, 0, 0, 0), turn, weight) * bone.Rotation());
}

void SolvedPose::SetRotation(SceneObject& bone, const Quat& rotation)
{
    const Quat before = bone.LocalRotation();
    bone.SetRotation(glm::normalize(rotation));
    m_turns.push_back({&bone, before, bone.LocalRotation()});
}

// Newest first: a bone turned from A to B to C matches C, goes back to B, then matches B and goes
// back to A. A value set by a clip matches nothing and stays.
void SolvedPose::Undo()
{
    for (; !m_moves.empty(); m_moves.pop_back())
        if (const auto& move = m_moves.back(); move.m_bone && move.m_bone->LocalPosition() == move.m_after)
            move.m_bone->SetLocalPosition(move.m_before);
    for (; !m_turns.empty(); m_turns.pop_back())
        if (const auto& turn = m_turns.back(); turn.m_bone && turn.m_bone->LocalRotation() == turn.m_after)
            turn.m_bone->SetLocalRotation(turn.m_before);
}

} // namespace engine
