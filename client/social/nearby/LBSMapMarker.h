#pragma once
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/views/photos/PhotoSlot.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

class LBSMap;
namespace ClientData {
class OtherPlayerInfo;
}

namespace Modules::UI {

/// A player on the map. It follows the object that the map has placed for this player, and hides when that is gone.
class LBSMapMarker : public UI_BaseWidget {
    WIDGET(UILabel, m_labelName);
    WIDGET(UITexture, m_icon);
    WIDGET(UISprite, m_spriteFrame);

public:
    Callback<LBSMapMarker*> RemoveMarker;

    void Initialize(LBSMap& map, u32 roleid, SceneObject* posInMap);
    void Reset(const Shared<OtherPlayerInfo>& playerInfo);
    void SetOrder(int order); // Higher ones lie above.

    u32 RoleId() const { return m_roleId; }
    const Shared<OtherPlayerInfo>& PlayerInfo() const { return m_playerInfo; } // Null until the profile has come.

    void Start() override;
    void LateUpdate() override;
    int LateOrder() const override { return 600; }

private:
    void OnClickMarker();

    u32 m_roleId = 0;
    Ref<SceneObject> m_posInMap;
    Ref<LBSMap> m_lbsMap;
    Shared<OtherPlayerInfo> m_playerInfo;
    PhotoSlot m_photo;
};

} // namespace Modules::UI
