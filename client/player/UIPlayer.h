#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace NewPlayer {

/// An avatar that is shown in a window. Its model and its camera come here.
class UIPlayer : public Owner {
public:
    u32 number = 0;
    Ref<SceneObject> playerCamer;                              // none until it is made

    void CreateRoleCamera(bool /*is3DGroundBG*/) {}
};

/// Base of the controls that show one.
class UIPlayerCtrl : public Component {
public:
    UIPlayer* TargetPlayer() const { return m_targetPlayer.Get(); }
    virtual void SetTargetPlayer(UIPlayer* value) { m_targetPlayer = value; }

private:
    Ref<UIPlayer> m_targetPlayer;
};

} // namespace NewPlayer
