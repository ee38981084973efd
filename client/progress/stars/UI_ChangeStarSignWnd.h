/*
 * Declares the window for choosing a room's star sign and the cell it repeats for each sign. The
 * window owns the choice and passes it to every cell, which only compares it with its own sign.
 */
#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace ClientData {
class ClientStarSignData;
}

namespace Modules::UI {

/// A sign whose boss can be chosen for the room.
class UI_Cell_ChangeStarSignBoss : public Component {
    WIDGET(UITexture, m_signIcon);
    WIDGET(UILabel, m_signName);
    WIDGET(SceneObject, m_signLock);
    WIDGET(SceneObject, m_signChosen);

public:
    // The second argument is the ID of the chosen sign, not a position in the list.
    void Show(const ClientStarSignData& sign, u32 chosen);

private:
    // Filled at the first Show and kept after that.
    ImageSlot m_icon;
};

/// The host of a star-sign room chooses another sign, whose boss the room will dance against.
class UI_ChangeStarSignWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_btnClose);
    WIDGET(UIButton, m_btnOk);
    WIDGET(UITexture, m_background);
    WIDGET(UILabel, m_roomNumber);
    WIDGET(UILabel, m_roomName);
    WIDGET(UISprite, m_roomLock);
    WIDGET(SceneObject, m_btnRoomName);
    WIDGET(SceneObject, m_signGrid);
    WIDGET(SceneObject, m_signPattern);
    WIDGET(UILabel, m_bossName);
    WIDGET(PreviewHolder, m_character);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void SetRoomProperty();
    void ShowCells();
    void ShowBoss();
    void ChangeBoss(u32 signID);
    void OnClickOk();

    // The ID of the sign chosen here, which may differ from the room's until OK is tapped.
    // OnShowWnd replaces the starting value.
    u32 m_currBossID = 1;
    // Must be made in InitWndOnAwake before ShowCells uses it.
    CellList<UI_Cell_ChangeStarSignBoss> m_cellList;
    ImageSlot m_backgroundImage;
};

} // namespace Modules::UI
