#pragma once
#include "client/progress/tasks/ClientQuestData.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITweens.h"

namespace Modules::UI {

/// A note that slides in when a daily quest is complete, and leaves by itself after some seconds.
class UI_TaskTipWnd : public QVNormalWnd {
    WIDGET(UILabel, m_Label_Task);
    WIDGET(UISprite, m_Sprite_Task);
    WIDGET(UIButton, m_Btn_Sure);
    WIDGET(UIButton, m_Btn_Close);
    WIDGET(TweenPosition, m_slide);

public:
    /// Shows nothing during a dance or a wedding, in a lesson, or while the task window or another note is open.
    static void CreateTaskTipWnd(const Shared<ClientQuestData>& quest);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void SlideOut();

    Shared<ClientQuestData> m_quest;
    bool m_isClick = false;
};

} // namespace Modules::UI
