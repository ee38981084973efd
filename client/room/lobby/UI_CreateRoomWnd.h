#pragma once
#include "client/protocol/room/RoomRecords.h"
#include "client/room/lobby/StarSignButtons.h"
#include "client/room/waiting/settings/RoomPickers.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

class UI_CreateRoomItem : public PickerIcon {
public:
    void InitInfo(Row<Item_t_scene> scene);
};

/// The scenes in which a new room can lie. A tap on another one, or on an arrow, broadcasts RefreshCreateRoomSceneName.
class CreateRoomContentGrid : public Component {
    WIDGET(SceneObject, m_ItemGo);
    WIDGET(SceneObject, m_Grid);
    WIDGET(UIButton, m_btnPrevious);
    WIDGET(UIButton, m_btnNext);

public:
    /// Chooses the first scene, and tells nobody.
    void InitAllItems(std::vector<Row<Item_t_scene>> scenes);
    u32 CurrSceneId() const { return m_CurrSceneId; } // It is 0 if there are no scenes.
    void SetCurrSceneId(u32 sceneId);
    int totalSceneCount() const { return m_ListGos.Count(); }

private:
    void CheckRoomInfo(u32 sceneId);
    int CurrIndex() const;
    void Step(int step);

    std::vector<Row<Item_t_scene>> m_scenes;
    CellList<UI_CreateRoomItem> m_ListGos;
    u32 m_CurrSceneId = 0;
};

/// Collects what a new dance room needs, and hands it to the room's director. It is opened with the room's type.
class UI_CreateRoomWnd : public QVNormalWnd {
    WIDGET(UIInput, m_RoomName);
    WIDGET(UIInput, m_Password);
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, roomNameLal);
    WIDGET(CreateRoomContentGrid, m_CreateRoomContentGrid);
    WIDGET(SceneObject, commonRoot);
    WIDGET(StarSignButtons, starRoot);
    WIDGET(UIToggle, toggleCoupleMode);
    WIDGET(UI_TagManager, m_MusicTagManager);
    WIDGET(SceneObject, m_MakeSureBtn);
    WIDGET(SceneObject, m_CancelBtn);
    WIDGET(SceneObject, closeBtn);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;

private:
    void OfferStarSigns();
    void OnChangeChooseStarSign(Row<Item_t_star_sign> sign);
    void SetRoomName();
    void CreateRoom();

    CreateRoomType m_currRoomType = CreateRoomType::Normal;
    u32 m_currentStarSginId = 0;
};

} // namespace Modules::UI
