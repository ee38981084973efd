#pragma once
#include "client/room/scene/RoomParam.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

struct Item_t_scene_pay;

namespace Modules::UI {

/// A scene's card in the travel window. It lights up in the middle of the row, where a tap on its picture enters the scene.
class UI_Cell_WorldEntry : public Component {
    WIDGET(SceneObject, Icon); // It holds the two pictures and takes the tap.
    WIDGET(UITexture, texture);
    WIDGET(UITexture, textureDark);
    WIDGET(UILabel, m_labelName);
    WIDGET(SceneObject, m_objDeveloping);
    WIDGET(SceneObject, m_freePanel);
    WIDGET(SceneObject, m_ChargePanel);
    WIDGET(UILabel, m_labelAccess);
    WIDGET(UIButton, BtnBuyTicket);
    WIDGET(SceneObject, BtnHelp);
    WIDGET(BackAndForthWindow, m_accessMark); // It shows while the player may enter a paid scene.
    WIDGET(SceneObject, m_banner);
    WIDGET(UILabel, m_Tip);

public:
    static constexpr float CenterWeight = 0.685f;

    static Room::eRoomModel GetRoomBySceneID(u32 sceneID);
    /// Returns whether access that ends at this second of the server's clock still runs, and tells how long in the text.
    static bool TicketNotTimeOut(i64 end, std::string& text);

    void Reset(Row<Item_t_scene_pay> config);

    void Awake() override;
    void LateUpdate() override;

private:
    void ShowBanner();
    void RefreshAccess();
    void OnClickIcon();
    void Enter() const;

    Row<Item_t_scene_pay> m_config;
    Lifetime m_counting;
    ImageSlot m_iconAsset, m_iconAssetDark;
    bool m_enterNotTimeOut = true, m_inviteNotTimeout = true; // Without a record the server decides.
    bool m_isShow = false;
};

} // namespace Modules::UI
