/*
 * Declares the window for the notice's words and first picture, and the event that makes it take
 * the picture again. Create opens it, OnShowWnd fills it from ClientNotice, and OnHideWnd empties
 * its background slots.
 */
#pragma once
#include "client/core/events/Messenger.h"
#include "client/ui/animation/ActionRunner.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// The operators' notice: its words and its first picture.
class UI_NoticeWnd : public QVNormalWnd {
    WIDGET(UILabel, m_LabelTitleUp);
    WIDGET(UILabel, m_LabelTitleMiddle);
    WIDGET(UILabel, m_LabelTitleDown);
    WIDGET(UILabel, m_LabelConten);
    WIDGET(UITexture, m_TextureNotice);
    WIDGET(UIButton, m_ButtonClose);
    OPTIONAL_WIDGET(UIAnimation::Actions::ActionRunner, m_ActionRunner);
    WIDGET(UITexture, noticeBgTex);
    WIDGET(UITexture, noticeTitleBgTex);

public:
    static void Create(); // over the login window only

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnReadShow() override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void CloseClick();
    void ShowPicture();
    void ShowBG();

    // ShowBG fills both slots at each show if they are empty, and OnHideWnd clears them.
    ImageSlot m_bg;
    ImageSlot m_titleBg;
};

} // namespace Modules::UI

namespace MessengerEventDef {

// It carries no data: a listener reads the pictures from ClientNotice itself.
inline constexpr Event<> OnNoticeImageOK{"OnNoticeImageOK"};

} // namespace MessengerEventDef
