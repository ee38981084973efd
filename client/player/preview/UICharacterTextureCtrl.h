#pragma once
#include "client/player/preview/UIPlayer.h"

/// Shows an avatar on a texture widget and moves its camera under the finger. The camera comes here.
class UICharacterTextureCtrl : public NewPlayer::UIPlayerCtrl {
public:
    void OffsetCamera(const Vec2& offset) { m_weight += Vec3(offset, 0); }
    const Vec3& Weight() const { return m_weight; } // across, up and near, each from 0 to 1

private:
    Vec3 m_weight{0.5f, 0.5f, 0.55f};
};
