/*
 * Flies one wish at a time along a straight line. Init names the effect and the thrower, SendWish
 * puts the effect at his hand, and LateUpdate moves it until it meets another character or passes
 * sendDistance. m_isSend is true only during the flight.
 */
#include "client/social/party/room/SendWishCtrl.h"

#include "client/core/scene/CameraLayer.h"
#include "engine/base/Rotation.h"
#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Collider.h"

namespace Room {

void SendWishCtrl::Init(SceneObject& effect, SceneObject& player)
{
    m_sendTrans = &effect;
    m_sendPlayer = &player;
}

void SendWishCtrl::SendWish()
{
    constexpr Vec3 kHand{0, 1.3f, 0};
    if (!m_sendTrans || !m_sendPlayer)
        return;
    m_target = m_sendPlayer->Forward();
    m_beginPos = m_sendPlayer->Position() + kHand;
    m_sendTrans->SetPosition(m_beginPos);
    m_sendTrans->SetRotation(LookRotation(m_target));
    m_sendTrans->SetActive(false); // Its trail begins anew.
    m_sendTrans->SetActive(true);
    m_isSend = true;
}

void SendWishCtrl::LateUpdate()
{
    constexpr float kSpeed = 15, kReach = 0.5f;
    constexpr u32 kPlayers = LayerMask({CameraLayer::Character});
    if (!m_isSend)
        return;
    // The effect object is gone, so the flight ends without a hit.
    if (!m_sendTrans)
        return FlyOver();
    const Vec3 before = m_sendTrans->Position(), here = before + m_target * kSpeed * Clock::Delta();
    m_sendTrans->SetPosition(here);
    for (const Collider* near : Physics::OverlapSphere(before, 0, kPlayers)) // No ray finds what it begins in.
        if (&near->Object() != m_sendPlayer.Get())
            return HitPlayer(near->Object(), before);
    // The ray covers the whole step and kReach beyond it, so a long frame cannot jump over
    // anybody. With a delta of 0.02 the step is 15 * 0.02 = 0.3 and the ray 0.8 long.
    const std::optional<RaycastHit> hit = Physics::Raycast({before, m_target}, glm::distance(before, here) + kReach, kPlayers);
    if (hit && hit->m_object != m_sendPlayer.Get())
        HitPlayer(*hit->m_object, hit->m_point);
    else if (glm::distance(here, m_beginPos) > sendDistance)
        FlyOver();
}

void SendWishCtrl::HitPlayer(const SceneObject& hit, const Vec3& point)
{
    // The flight ends before the broadcast, so a listener may throw anew. An object whose name is
    // no role ID ends it silently.
    FlyOver();
    if (const std::optional<u32> roleId = Parse<u32>(hit.Name()))
        Messenger::Broadcast(str_WishHitCharacter, *roleId, point);
}

void SendWishCtrl::FlyOver()
{
    m_isSend = false;
    if (m_sendTrans)
        m_sendTrans->SetActive(false);
}

} // namespace Room
