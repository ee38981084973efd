#include "client/social/party/room/SendWishCtrl.h"

#include "client/core/CameraLayer.h"
#include "engine/base/Rotation.h"
#include "engine/base/Text.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Clock.h"

namespace Room {

void SendWishCtrl::Init(SceneObject& effect, SceneObject& player)
{
    sendTrans = &effect;
    sendPlayer = &player;
}

void SendWishCtrl::SendWish()
{
    constexpr Vec3 kHand{0, 1.3f, 0};
    if (!sendTrans || !sendPlayer)
        return;
    target = sendPlayer->Forward();
    beginPos = sendPlayer->Position() + kHand;
    sendTrans->SetPosition(beginPos);
    sendTrans->SetRotation(LookRotation(target));
    sendTrans->SetActive(false); // Its trail begins anew.
    sendTrans->SetActive(true);
    isSend = true;
}

void SendWishCtrl::LateUpdate()
{
    constexpr float kSpeed = 15, kReach = 0.5f;
    if (!isSend)
        return;
    if (!sendTrans)
        return FlyOver();
    const Vec3 here = sendTrans->Position() + target * kSpeed * Clock::Delta();
    sendTrans->SetPosition(here);
    const std::optional<RaycastHit> hit = Physics::Raycast({here, target}, kReach, LayerMask({CameraLayer::Character}));
    if (hit && hit->m_object != sendPlayer.Get())
        HitPlayer(*hit->m_object, hit->m_point);
    else if (glm::distance(here, beginPos) > sendDistance)
        FlyOver();
}

void SendWishCtrl::HitPlayer(const SceneObject& hit, const Vec3& point)
{
    FlyOver();
    if (const std::optional<u32> roleId = Parse<u32>(hit.Name()))
        Messenger::Broadcast(str_WishHitCharacter, *roleId, point);
}

void SendWishCtrl::FlyOver()
{
    isSend = false;
    if (sendTrans)
        sendTrans->SetActive(false);
}

} // namespace Room
