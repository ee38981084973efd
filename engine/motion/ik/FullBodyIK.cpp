/*
 * Fits a posed skeleton to weighted goals in the world. Each solve takes back the previous one,
 * shifts the whole body by the mean pull of the trunk effectors, and then bends arms and legs one
 * by one. The limbs must come last, as the shift carries them along.
 */
#include "engine/motion/ik/FullBodyIK.h"

#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(FullBodyIK)

namespace {

// In the order of FullBodyEffector, whose values index this and the bone and effector arrays.
constexpr const char* kEffectorBones[] = {
    " Pelvis", " L UpperArm", " R UpperArm", " L Thigh", " R Thigh", " L Hand", " R Hand", " L Foot", " R Foot"};
constexpr auto kFirstHand = static_cast<std::size_t>(FullBodyEffector::LeftHand);
constexpr auto kFirstFoot = static_cast<std::size_t>(FullBodyEffector::LeftFoot);

} // namespace

// The search repeats until the root is found, and again once it is gone. Another bone that was
// missing then stays null, and its effector weighs nothing.
bool FullBodyIK::FindBones()
{
    if (m_root)
        return true;
    m_root = Object().FindBelow(m_rootBone);
    for (std::size_t i = 0; m_root && i < kEffectors; ++i)
        m_bones[i] = m_root->FindBelow(m_rootBone + kEffectorBones[i]);
    return static_cast<bool>(m_root);
}

float FullBodyIK::WeightOf(std::size_t effector) const
{
    const IKEffector& pull = m_effectors[effector];
    // The length is not finite if a coordinate is NaN or infinite; such a goal would spoil the
    // pose.
    const bool counts = m_bones[effector] && pull.m_positionWeight > 0 && std::isfinite(glm::length(pull.m_position));
    return counts ? std::min(pull.m_positionWeight, 1.0f) : 0;
}

void FullBodyIK::Solve()
{
    m_pose.Undo();
    if (!FindBones())
        return;
    ShiftBody();
    for (std::size_t i = kFirstHand; i < kEffectors; ++i)
        if (const float weight = WeightOf(i); weight > 0)
            Reach(*m_bones[i], glm::mix(m_bones[i]->Position(), m_effectors[i].m_position, weight),
                i < kFirstFoot ? -Object().Forward() : Object().Forward());
}

void FullBodyIK::ShiftBody()
{
    std::array<Vec3, kFirstHand> goals{};
    Vec3 shift(0);
    int pulling = 0;
    for (std::size_t i = 0; i < kFirstHand; ++i)
        if (const float weight = WeightOf(i); weight > 0) {
            goals[i] = glm::mix(m_bones[i]->Position(), m_effectors[i].m_position, weight);
            shift += goals[i] - m_bones[i]->Position();
            ++pulling;
        }
    if (pulling == 0)
        return;
    // The mean counts pulling effectors alone: pulls of 0.3 and 0.1 along one axis shift the body
    // by 0.2.
    m_pose.Move(*m_root, shift / static_cast<float>(pulling));

    // Where the effectors disagree, the collarbones make up what they can.
    for (const FullBodyEffector shoulder : {FullBodyEffector::LeftShoulder, FullBodyEffector::RightShoulder})
        if (const auto i = static_cast<std::size_t>(shoulder); WeightOf(i) > 0) {
            SceneObject* collarbone = m_bones[i]->Parent();
            if (collarbone && collarbone->Name().ends_with("Clavicle"))
                m_pose.Turn(*collarbone, m_bones[i]->Position() - collarbone->Position(), goals[i] - collarbone->Position());
        }
}

/// The elbow or knee stays on the side to which the clip bends it; a straight limb bends in the given direction.
void FullBodyIK::Reach(SceneObject& end, const Vec3& goal, const Vec3& bendsTo)
{
    constexpr float kTiny = 1e-4f;
    SceneObject* middle = end.Parent();
    SceneObject* upper = middle ? middle->Parent() : nullptr;
    if (!upper)
        return;
    const Vec3 start = upper->Position();
    const float first = glm::distance(start, middle->Position()), second = glm::distance(middle->Position(), end.Position());
    if (std::min({first, second, glm::distance(start, goal)}) < kTiny)
        return;
    const Quat endRotation = end.Rotation();
    // First the whole limb swings onto the line to the goal, as it is bent. What follows sets the
    // bend itself.
    m_pose.Turn(*upper, end.Position() - start, goal - start);

    const Vec3 line = glm::normalize(goal - start);
    const auto across = [&](const Vec3& direction) { return direction - line * glm::dot(direction, line); };
    Vec3 bend = across(middle->Position() - start);
    // Under a hundredth of the upper bone's length the bend has no reliable side. Should the given
    // direction run along the line too, down is tried.
    for (const Vec3& other : {bendsTo, -Object().Up()})
        if (glm::length(bend) < first / 100)
            bend = across(other) * first;

    // Keeps the three lengths a possible triangle: bones of 0.3 and 0.25 reach at most 0.55,
    // however far the goal is.
    const float length = std::clamp(glm::distance(start, goal), std::abs(first - second) + kTiny, first + second);
    // Law of cosines: for bones 3 and 4 and length 5 the joint lies 18 / 10 = 1.8 along the line
    // and 2.4 beside it.
    const float along = (first * first - second * second + length * length) / (2 * length);
    const Vec3 joint = start + line * along + glm::normalize(bend) * std::sqrt(std::max(first * first - along * along, 0.0f));
    m_pose.Turn(*upper, middle->Position() - start, joint - start);
    m_pose.Turn(*middle, end.Position() - middle->Position(), goal - middle->Position());
    // Turning the parents has turned the hand or foot along with them.
    m_pose.SetRotation(end, endRotation);
}

} // namespace engine
