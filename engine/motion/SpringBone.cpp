/*
 * Swings a chain of bones as points that are tied to their parents. Each LateUpdate puts the bones
 * back into their rest pose, notes where that places them in the world, moves the points on in
 * fixed steps, and lets TurnBones aim the bones at the points. The links are stored with parents
 * before children, and both Step and TurnBones need that order. The first link follows its rest
 * position and is not simulated.
 */
#include "engine/motion/SpringBone.h"

#include <algorithm>

#include <glm/gtx/quaternion.hpp>

#include "engine/scene/Clock.h"

namespace engine {

COMPONENT(SpringCollider)
COMPONENT(SpringBone)

namespace {

constexpr float kSpringStep = 1.0f / 60;
constexpr int kMostSpringSteps = 4;
constexpr float kJump = 2; // metres in one frame: the wearer was put somewhere else
constexpr float kShortest = 1e-6f;

/// The point that lies so far from the centre, towards the other point.
Vec3 AtDistance(const Vec3& centre, const Vec3& point, float distance)
{
    const float length = glm::distance(centre, point);
    return length > kShortest ? centre + (point - centre) * (distance / length) : point;
}

} // namespace

void SpringBone::Awake()
{
    if (!m_rootBone.empty())
        SetRootBone(Object().FindBelow(m_rootBone));
}

void SpringBone::SetRootBone(SceneObject* bone)
{
    // Comes before the links are cleared, as they alone hold the rest rotations. Without it,
    // setting the same bone again would record its swung pose as the rest pose.
    TakeRestPose();
    m_root = bone;
    m_links.clear();
    m_isSwinging = false;
    if (bone)
        AddLinks(*bone, -1, false);
}

void SpringBone::AddLinks(SceneObject& bone, int parent, bool leads)
{
    const int index = static_cast<int>(m_links.size());
    m_links.push_back({&bone, parent, leads, bone.LocalRotation()});
    // A bone with several children cannot point at all of them, so only a single child leads its
    // parent.
    for (int i = 0; i < bone.ChildCount(); ++i)
        AddLinks(bone.ChildAt(i), index, bone.ChildCount() == 1);
}

void SpringBone::TakeRestPose()
{
    for (const Link& link : m_links)
        if (link.m_bone)
            link.m_bone->SetLocalRotation(link.m_restRotation);
}

void SpringBone::OnDisable()
{
    TakeRestPose();
    m_isSwinging = false;
}

void SpringBone::LateUpdate()
{
    if (!std::ranges::all_of(m_links, [](const Link& link) { return static_cast<bool>(link.m_bone); }))
        SetRootBone(RootBone());
    if (m_links.empty())
        return;
    TakeRestPose();
    for (Link& link : m_links)
        link.m_rest = link.m_bone->Position();

    const float scale = std::abs(Object().Scale().x);
    const Vec3 position = Object().Position(), moved = position - m_wearerPosition;
    // On the first frame, and after a jump, the points start at rest without speed. The negated
    // comparison also catches a distance that is not a number.
    if (!std::exchange(m_isSwinging, true) || !(glm::length(moved) < kJump * scale)) {
        for (Link& link : m_links)
            link.m_position = link.m_last = link.m_rest;
        m_wearerPosition = position;
        return;
    }

    m_balls.clear();
    for (const Ref<SpringCollider>& collider : m_colliders)
        if (collider && collider->IsEnabled())
            m_balls.emplace_back(collider->Object().ToWorld(collider->m_center), (collider->m_radius + m_radius) * scale);

    m_timeLeft = std::min(m_timeLeft + Clock::Delta(), kMostSpringSteps * kSpringStep);
    // Rounds to the nearest step, so the time left may fall below zero: 0.03 seconds make 2 steps
    // and leave about -0.0033, which the next frame pays back.
    const int steps = static_cast<int>(m_timeLeft / kSpringStep + 0.5f);
    m_timeLeft -= static_cast<float>(steps) * kSpringStep;
    if (steps > 0) {
        // Only moved on when a step is taken, so the way made in frames without one adds up in
        // `moved`.
        m_wearerPosition = position;
        const Vec3 from = m_links[0].m_position, to = m_links[0].m_rest;
        for (int step = 1; step <= steps; ++step) {
            m_links[0].m_position = glm::mix(from, to, static_cast<float>(step) / static_cast<float>(steps));
            Step(moved * (m_inertia / static_cast<float>(steps)));
        }
    }
    TurnBones();
}

void SpringBone::Step(const Vec3& carried)
{
    for (std::size_t i = 1; i < m_links.size(); ++i) {
        Link& link = m_links[i];
        const Link& parent = m_links[static_cast<std::size_t>(link.m_parent)];
        const Vec3 speed = link.m_position - link.m_last;
        // The carried way goes into the last position as well as the new one, so it shifts the
        // point without counting as speed.
        link.m_last = link.m_position + carried;
        Vec3 position = link.m_last + speed * (1 - std::clamp(m_damping, 0.0f, 1.0f));

        const Vec3 offset = link.m_rest - parent.m_rest, rest = parent.m_position + offset;
        // With stiffness 0 this is twice the length, which reaches every point around the parent;
        // with 1 it is 0. A length of 0.2 and a stiffness of 0.1 allow 0.36.
        const float length = glm::length(offset), leeway = length * 2 * (1 - std::clamp(m_stiffness, 0.0f, 1.0f));
        position = glm::mix(position, rest, std::clamp(m_elasticity, 0.0f, 1.0f));
        if (glm::distance(position, rest) > leeway)
            position = AtDistance(rest, position, leeway);
        for (const Vec4& ball : m_balls)
            if (glm::distance(position, Vec3(ball)) < ball.w)
                position = AtDistance(ball, position, ball.w);
        link.m_position = AtDistance(parent.m_position, position, length);
    }
}

void SpringBone::TurnBones()
{
    for (const Link& link : m_links) {
        if (!link.m_leads)
            continue;
        const Link& parent = m_links[static_cast<std::size_t>(link.m_parent)];
        SceneObject& bone = *parent.m_bone;
        // The bone still has its rest rotation here, while those above it have been turned
        // already. So the wanted direction comes out in the same frame as the child's local
        // position.
        const Quat rotation = bone.Rotation();
        const Vec3 now = link.m_bone->LocalPosition(), wanted = glm::conjugate(rotation) * (link.m_position - parent.m_position);
        if (glm::length(now) > kShortest && glm::length(wanted) > kShortest)
            bone.SetLocalRotation(
                glm::normalize(parent.m_restRotation * glm::rotation(glm::normalize(now), glm::normalize(wanted))));
    }
}

} // namespace engine
