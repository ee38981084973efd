/*
 * Gives the windows about the guardian god their shared behaviour: a close button that leads back
 * to a parent window, and a god's picture that loads behind a mask. Hiding the window ends a
 * pending load and clears the picture. Two free functions fit a page below the tabs.
 */
#include "client/social/groups/god/UI_GuardianAngleParentWnd.h"

#include "client/social/groups/god/GuardianTabs.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

namespace {

/// Where closing a window leads.
constexpr std::pair<UIFlag, UIFlag> kWaysBack[] = {{UIFlag::ui_sacrifice, UIFlag::ui_guardian_angle},
    {UIFlag::ui_feta, UIFlag::ui_guardian_angle}, {UIFlag::ui_pray, UIFlag::ui_guardian_angle},
    {UIFlag::ui_start_feta, UIFlag::ui_feta}, {UIFlag::ui_feta_rank, UIFlag::ui_feta}};

} // namespace

void UI_GuardianAngleParentWnd::InitWndOnAwake()
{
    QVFullScreenWnd::InitWndOnAwake();
    closeBtn->OnClick({this, &UI_GuardianAngleParentWnd::OnClickCloseBtn});
}

void UI_GuardianAngleParentWnd::OnClickCloseBtn()
{
    const auto way = std::ranges::find(kWaysBack, GetUIFlag(), &std::pair<UIFlag, UIFlag>::first);
    Close();
    // A page below the tabs finds its parent already showing, so closing it opens nothing.
    if (way != std::end(kWaysBack) && !UIManager::IsUIShowing(way->second))
        UIManager::Open(way->second, {.isReturn = true});
}

void UI_GuardianAngleParentWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_loadingBoss.End();
    if (bossTexCtrl)
        bossTexCtrl->Clear();
}

void UI_GuardianAngleParentWnd::ShowBossImage(u32 godId)
{
    if (!bossTexCtrl || godId == bossTexCtrl->GodId())
        return;
    // Drops the callback of an earlier god, so a late load cannot report for the new one.
    m_loadingBoss.End();
    const auto mask = Hold<EmptyMask>(m_loadingBoss);
    bossTexCtrl->ShowBoss(godId, m_loadingBoss([mask] { mask->End(); }));
}

bool IsBelowGuardianTabs() { return UIManager::IsUIShowing(UIFlag::ui_guardian_angle); }

void FitBelowGuardianTabs(SceneObject& frame, SceneObject& shade, float scale)
{
    constexpr float kHeightOfTabs = 84;
    if (!IsBelowGuardianTabs())
        return;
    shade.SetActive(false);
    if (scale != 1)
        frame.SetLocalScale(Vec3(scale));
    // At a scale of 0.9 a frame at y 100 moves to 90 - 42 = 48. It starts from the present
    // position, so a second call would shift the frame again.
    frame.SetLocalPosition(frame.LocalPosition() * scale - Vec3(0, kHeightOfTabs / 2, 0));
}

} // namespace Modules::UI
