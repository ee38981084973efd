#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// What the two windows of the quiz contest share. Scripts run the contest; the client only opens and closes its windows.
class AnswerCompeteWnd : public QVFullScreenWnd {
    WIDGET(UIButton, m_backBtn);
    WIDGET(UITexture, m_bg);
    WIDGET(UITexture, m_hintImage);
    WIDGET(UILabel, m_hintLabel);
    WIDGET(UILabel, m_remainLabel);
    WIDGET(UIButton, m_matchingBtn);
    WIDGET(UIButton, m_rewardBtn);

public:
    void OnShowWnd(const UIWndData& wndData) override;
};

/// The preparation for the contest.
class UI_AnswerCompetePrepareWnd : public AnswerCompeteWnd {
public:
    static void Create();
};

/// The contest itself.
class UI_AnswerCompeteWnd : public AnswerCompeteWnd {
public:
    static void Create();
};

} // namespace Modules::UI
