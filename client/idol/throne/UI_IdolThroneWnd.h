#pragma once
#include "client/idol/groups/IdolGroups.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/base/Task.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace GMClient {
struct GameMsg_S2C_Idol_WorshipRes;
} // namespace GMClient

namespace Modules::UI {

/// Data with which the throne may be opened.
struct ExtendThroneWnd {
    UIFlag preWnd{}; // The window below. If it is ui_world, it is hidden until the throne closes.
};

/// The buttons below a seat of the throne.
class IdolThroneBtnsItemCtrl : public Component {
    WIDGET(UILabel, worshipNameLbl);
    WIDGET(UILabel, worshipTimesLbl);
    WIDGET(SceneObject, worshipBtn);
    WIDGET(SceneObject, invilidWorshipBtn);
    WIDGET(SceneObject, sendGiftBtn);

public:
    void Awake() override;
    void Show(const IdolThroneBtnsItem& item);
    void Hide() { Object().SetActive(false); }

private:
    void OnClickWorship();
    void OnClickSendGift();

    IdolThroneBtnsItem m_currData;
};

/// The champions of the week on their throne. Every player may worship one of them each week.
class UI_IdolThroneWnd : public QVFullScreenWnd {
    WIDGET(UIButton, closeBtn);
    WIDGET(UILabel, groupNameLbl);
    WIDGET(UILabel, throneTimeLbl);
    WIDGET(SceneObject, nodeThrone);
    WIDGET(UILabel, noThroneLbl);
    WIDGETS(IdolThroneBtnsItemCtrl, throneBtnsArray, 4);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    Task<> InitData();
    void ShowChampion(const IdolThroneInfo& throne);
    void PlaceButtons();
    void RefreshAllWorshipBtn();
    void WorshipRoleRes(const GameMsg_S2C_Idol_WorshipRes& reply);
    void SetPreWndStatus(bool active) const;
    void OnClickCloseBtn();

    ExtendThroneWnd m_currExtend;
};

} // namespace Modules::UI
