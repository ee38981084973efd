#pragma once
#include "client/core/events/Messenger.h"
#include "engine/scene/SceneObject.h"

namespace Room {

/// The wish that the local player throws in a blessing game. It flies straight ahead until it meets somebody.
class SendWishCtrl {
public:
    static constexpr float sendDistance = 12;
    static constexpr Event<> str_ClickSendWishBtn{"str_ClickSendWishBtn"};
    static constexpr Event<u32, Vec3> str_WishHitCharacter{"str_WishHitCharacter"}; // Who was hit, and where.

    void Init(SceneObject& effect, SceneObject& player);
    void SendWish();
    void LateUpdate();

private:
    void HitPlayer(const SceneObject& hit, const Vec3& point);
    void FlyOver();

    Ref<SceneObject> m_sendTrans, m_sendPlayer;
    Vec3 m_target{0}, m_beginPos{0}; // The direction of the flight, and where it began.
    bool m_isSend = false;
};

} // namespace Room
