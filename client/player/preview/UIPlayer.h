#pragma once
#include "client/core/Core.h"
#include "engine/scene/SceneObject.h"

namespace ClientData {
class ClientItemData;
class ClientSpiritData;
} // namespace ClientData

namespace NewPlayer {

/// How an avatar in a window shall look.
struct UIPlayerLook {
    u32 modelID = 0;
    std::vector<Shared<ClientItemData>> costumes;
    OrderedMap<u32, u32> dataPinchFace; // empty: the model's own
    Shared<ClientSpiritData> leadingSpirit;
    bool isUseSpiritSkill = false;
    bool isPlayCostumsAnim = false;
    float offsetY = 0;
    u32 roleId = 0;
};

/// An avatar that is shown in a window. Its model and its camera come here.
class UIPlayer : public Owner {
public:
    u32 number = 0;
    Ref<SceneObject> playerCamer; // none until it is made
    Ref<SceneObject> allRoot; // what the avatar stands on

    void CreateRoleCamera(bool /*is3DGroundBG*/) {}
    virtual void Land() {} // from its wings
    virtual void RideDownVehicle() {}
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
