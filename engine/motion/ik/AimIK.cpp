/*
 * Undoes its last result, then turns the chain in several passes towards a goal that is fixed
 * beforehand.
 */
#include "engine/motion/ik/AimIK.h"

#include <algorithm>

#include <glm/gtx/quaternion.hpp>

namespace engine {

COMPONENT(AimIK)

void AimIK::Solve()
{
    constexpr int kPasses = 4; // turning a bone also moves the aimed node
    m_pose.Undo();
    if (!m_aimed || !m_target || !(m_weight > 0) || m_axis == Vec3(0))
        return;
    const auto aim = [&] { return glm::normalize(m_aimed->Rotation() * m_axis); };
    const Vec3 toTarget = m_target->Position() - m_aimed->Position();
    if (!(glm::length(toTarget) > 0))
        return;
    // A partial weight moves the goal, not the turns: it lies at the target's distance, part of
    // the way round.
    const Quat share = glm::slerp(Quat(1, 0, 0, 0), glm::rotation(aim(), glm::normalize(toTarget)), std::min(m_weight, 1.0f));
    const Vec3 goal = m_aimed->Position() + share * aim() * glm::length(toTarget);
    // Three bones take 1/3, 1/2 and 1 of what remains, so about a third each.
    for (int pass = 0; pass < kPasses; ++pass)
        for (std::size_t i = 0; i < m_chain.size(); ++i)
            if (m_chain[i])
                m_pose.Turn(*m_chain[i], aim(), goal - m_aimed->Position(), 1 / static_cast<float>(m_chain.size() - i));
}

} // namespace engine
