/*
 * Declares the ring window and the item that it repeats. The window gets its centre and its player
 * through Content, and a CellList built on m_ring and m_template shows the items, which share that
 * one OtherPlayerInfo.
 */
#pragma once
#include "client/role/room/RoomCommonDef.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace ClientData {
class OtherPlayerInfo;
}

namespace Modules::UI {

/// One action for a player on the map.
class UI_LBSMapQuickActionItem : public UI_BaseWidget {
    WIDGET(UISprite, m_Btn);
    WIDGET(UISprite, m_Icon);
    WIDGET(UILabel, actionText);

public:
    void InitInfo(const Shared<OtherPlayerInfo>& data, QuickActionType actionType, const Vec3& pos);

private:
    bool CanBePressed() const;
    void SetBtnState(bool isCanClick);
    void OnClickBtn();

    QuickActionType m_ActionType = QuickActionType::None;
    // CanBePressed and OnClickBtn dereference it, so InitInfo must come first and with a player
    // that is not null. ShowItems keeps to this by asking for no items when it has no player.
    Shared<OtherPlayerInfo> m_player;
};

/// A ring of actions around a player on the map.
class UI_LBSMapQuickActionWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_animWindow);
    WIDGET(SceneObject, m_bgBtn);
    WIDGET(SceneObject, m_template);
    WIDGET(SceneObject, m_root);
    WIDGET(SceneObject, m_ring);

public:
    struct Content {
        Vec3 WidgetPos{0}; // The ring's centre.
        Shared<OtherPlayerInfo> PlayerInfo; // Null until the profile has come.
    };

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void ShowItems(const Shared<OtherPlayerInfo>& player);

    CellList<UI_LBSMapQuickActionItem> m_listWidget;
    // Holds the effect from OnShowWnd until OnHideWnd clears it.
    EffectSlot m_effect;
};

} // namespace Modules::UI
