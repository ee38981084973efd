#pragma once
#include "client/progress/travel/jigsaw/FragmentCells.h"
#include "client/role/others/FriendInfo.h"
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// Gives jigsaw pieces to friends, one a day to each.
class UI_FragmentPresentWnd : public QVNormalWnd {
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(UIButton, m_btnClose);
    WIDGET(SceneObject, m_objFrag);
    WIDGET(SceneObject, m_gridFrags);
    WIDGET(SceneObject, m_objScroll);
    WIDGET(SceneObject, m_objNoFragTips);

public:
    /// Opens the window, or tells the player which level it needs.
    static void Create();

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void AnimHide();
    void OnClickPresent(const UI_Cell_PresentFrag& cell);
    void Present(u32 itemid, const FriendList& friends);

private:
    void ResetFrags();
    void OnPresented();

    CellList<UI_Cell_PresentFrag> m_frags;
};

} // namespace Modules::UI
