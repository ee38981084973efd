#pragma once
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/windows/UIWndBase.h"
#include "client/unlock/eFuncOpenKey.h"
#include "engine/ui/LanguageFollower.h"

namespace Modules::UI {

/// The main city's HUD: the function buttons with their locks and red dots, and the switch to the walking state.
/// Each function button shows its picture in a child called "Icon".
class UI_QVWorldWnd : public QVNormalWnd, public ILittleRedPointable, public LanguageFollower {
    WIDGET(SceneObject, m_btnSocity);
    WIDGET(SceneObject, m_btnMission);
    WIDGET(SceneObject, m_btnBag);
    WIDGET(SceneObject, m_btnPinchFace);
    WIDGET(SceneObject, m_btnDrawColor);
    WIDGET(SceneObject, m_btnCombine);
    WIDGET(SceneObject, m_btnAchievement);
    WIDGET(SceneObject, m_btnCheckin);
    WIDGET(SceneObject, m_btnRank);
    WIDGET(SceneObject, m_btnMoreFunc);
    WIDGET(SceneObject, m_btnCustomer);
    WIDGET(SceneObject, m_btnFacebook);
    WIDGET(SceneObject, m_btnLine);
    WIDGET(SceneObject, m_btnGuider);
    WIDGET(SceneObject, m_btnElfCity);
    WIDGET(SceneObject, m_btnDancingHall);
    WIDGET(SceneObject, m_btnRace);
    WIDGET(SceneObject, m_btnIdol);
    WIDGET(SceneObject, m_btnPerformance);
    WIDGET(SceneObject, m_btnLove);
    WIDGET(SceneObject, m_btnMap);
    WIDGET(SceneObject, m_btnHome);
    WIDGET(SceneObject, m_btnToggleRightButtons);
    WIDGET(SceneObject, m_objWalk); // The switch shows one of these two faces.
    WIDGET(SceneObject, m_objMenu);
    WIDGET(SceneObject, m_cameraArea);
    WIDGET(BackAndForthWindow, m_animMain);
    WIDGET(BackAndForthWindow, m_animMoreFunc);
    WIDGET(SceneObject, m_tempLockIcon);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnLanguageSwitched() override { ResetLockStatus(); }
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

    /// Follows the city's menu state, closes the panel of further functions and draws the locks again.
    void ResetWnd();
    bool IsMoreFuncShowing() const { return m_isMoreFuncShowing; }
    void SetIsMoreFuncShowing(bool isShowing);

private:
    struct Function;
    static std::span<const Function> Functions();

    void TryOpenFunc(eFuncOpenKey key);
    void ResetLockStatus();
    void DrawTileLock(SceneObject& button, eFuncOpenKey key);

    bool m_isMoreFuncShowing = false;
};

struct UI_WorldWnd {
    /// Names the window that opens when the player leaves the present scene for the city. None withdraws it.
    static void SetNeedOpenUI(UIFlag uiFlag);
};

} // namespace Modules::UI
