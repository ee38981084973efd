/*
 * Declares the notice window that shows pictures as turning pages. Its widgets include a page and
 * a dot that serve as patterns for the copies, and its state is the two lists of copies and the
 * index of the current page. Building the pages, centring and the timer all work on that state.
 */
#pragma once
#include "client/ui/animation/ActionRunner.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UICheckBox.h"
#include "client/ui/widgets/lists/UICenterGrid.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITexture.h"

namespace Modules::UI {

/// The notice's pictures as pages that turn by themselves, with a dot for each. Scripts open it.
class UI_NoticeWnd_New : public UIWndBase {
    WIDGET(UILabel, m_LabelTitleUp);
    WIDGET(UITexture, m_TextureTemplate);
    WIDGET(UIButton, m_ButtonClose);
    OPTIONAL_WIDGET(UIAnimation::Actions::ActionRunner, m_ActionRunner);
    OPTIONAL_WIDGET(UITexture, noticeBgTex);
    WIDGET(UICenterOnChild, m_UICenterOnChild); // the row of pages
    WIDGET(UICheckBox, m_PreCheckBox);
    WIDGET(UIScrollView, m_Scroll);
    WIDGET(UICenterGrid, pointGrid);

public:
    // It must not exceed ClientNotice::kPictures, because each page takes its picture with at(),
    // which throws beyond the end.
    static constexpr int maxCount = 3;
    // Counted anew from each centred page, so a page reached by hand also gets its full time.
    static constexpr float kPageTime = 3; // seconds

    static void Create(); // over the login window only

    void SetWndFlag() override;
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    Task<> WaitForPictures();
    void OnNoticeImageOK();
    void BeginTimer();
    void StopTimer();
    void OnAutoChangeTexture();
    void OnCenter(SceneObject* page);
    void OnViewDragStarted();
    void CloseClick();

    ImageSlot m_bg;
    // Entry i here and entry i of m_pointList belong to the same picture.
    std::vector<Ref<UITexture>> m_texList;
    std::vector<Ref<UICheckBox>> m_pointList;
    std::size_t m_nowIndex = 0;
};

} // namespace Modules::UI
