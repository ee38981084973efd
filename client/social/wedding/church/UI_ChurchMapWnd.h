#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"

/// The buildings of the church's map.
struct ChurchMapData {
    CLASS_ENUM(BuildingType, i32, Wedding, LoveTree, Ring, Task, Diary)
};

namespace Modules::UI {

/// The church: five doors to what lovers and married players can do. Behind the door of the rings, a player whose marriage
/// has ended first decides what becomes of them.
class UI_ChurchMapWnd : public QVFullScreenWnd {
    using BuildingType = ChurchMapData::BuildingType;
    static constexpr int kBuildings = 5;

    WIDGET(UITexture, m_TxBG);
    WIDGET(SceneObject, m_BtnClose);
    WIDGET(SceneObject, BtnHelp);
    WIDGET(UIButton, m_BtnWedding);
    WIDGET(UIButton, m_BtnLoveTree);
    WIDGET(UIButton, m_BtnRing);
    WIDGET(UIButton, m_BtnTask);
    WIDGET(UIButton, m_BtnDiary);
    // What shows while a building is open, and while it is locked, in the order of BuildingType.
    WIDGETS(SceneObject, m_open, 5);
    WIDGETS(SceneObject, m_locked, 5);

    WIDGET(SceneObject, m_RingMessageBox);
    WIDGET(UILabel, m_LblTip);
    WIDGET(UILabel, m_LblContent);
    WIDGET(UILabel, m_LblKeepLevelCost);
    WIDGET(SceneObject, m_BtnKeepLevel);
    WIDGET(SceneObject, m_BtnNoKeepLevel);
    WIDGET(SceneObject, m_BtnConsider);
    WIDGET(SceneObject, m_BtnMessageBoxClose);

    WIDGET(SceneObject, m_MapChurchMessageBox);
    WIDGET(UILabel, m_LblLoveTreeContent);
    WIDGET(SceneObject, m_BtnLookingLove);
    WIDGET(SceneObject, m_BtnToGetMarried);
    WIDGET(SceneObject, m_BtnLoveTreeMessageBoxClose);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void Init();
    void OpenLobby();
    void OpenBuilding(BuildingType type);
    void ShowLocked(BuildingType type);
    void EnterRings();
    void OpenRings();
    void KeepLevel(bool isKept);
    void KeepLevelCallback(u32 code);

    ImageSlot m_BGElem;
    bool m_isKeep = false;
};

} // namespace Modules::UI
