#pragma once
#include "client/core/Core.h"

namespace NewPlayer {
class Player;
}

namespace Quovella {

/// The look of the city's menu state: the camera faces the avatar from close by, and everything else is blurred.
class QVMainCityCameraEffect : public Owner {
public:
    static constexpr float CamDistance = 3.5f, CamMouseXOffset = 10, CamMouseY = 3.17f;
    static constexpr Vec2 CamOffset{0.15f, 1.1665f};

    /// Returns the local avatar while the current director is the main city's, else null.
    static NewPlayer::Player* SelfPlayer();
    static void PlayerStopMove();

    /// Repeated blurs keep the view from before the first, and the next revert restores it.
    void SetIsBlur(bool isBlur);

private:
    struct CameraParam {
        Vec2 m_offset;
        float m_mouseX, m_mouseY, m_distance;
    };

    void ToBlur();
    void RevertBlur();
    void KeepInView();
    void KeepSharp();

    std::optional<CameraParam> m_oldCameraParam;
    float m_extraHeight = 0;
    Ref<NewPlayer::Player> m_savedFor; // A new avatar brings a new view.
};

} // namespace Quovella
