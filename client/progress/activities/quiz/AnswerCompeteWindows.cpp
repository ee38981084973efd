#include "client/progress/activities/quiz/AnswerCompeteWindows.h"

#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_AnswerCompetePrepareWnd, ui_answer_compete_prepare)
WINDOW(UI_AnswerCompeteWnd, ui_answer_compete)

void AnswerCompeteWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_backBtn->OnClick({this, &AnswerCompeteWnd::Close});
}

/* static */ void UI_AnswerCompetePrepareWnd::Create()
{
    UIManager::ShowUISync(UIFlag::ui_entertainment_war, UIFlag::ui_answer_compete_prepare, UIFlag::none, false, {});
}

/* static */ void UI_AnswerCompeteWnd::Create()
{
    UIManager::ShowUISync(UIFlag::ui_entertainment_war, UIFlag::ui_answer_compete, UIFlag::none, false, {});
}

} // namespace Modules::UI
