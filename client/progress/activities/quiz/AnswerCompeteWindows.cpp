/*
 * Opens the two quiz contest windows by their UI flags and wires the back button for both in the
 * shared base class, so that a click closes the window it belongs to.
 */
#include "client/progress/activities/quiz/AnswerCompeteWindows.h"

#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_AnswerCompetePrepareWnd, ui_answer_compete_prepare, ui_entertainment_war)
WINDOW(UI_AnswerCompeteWnd, ui_answer_compete, ui_entertainment_war)

void AnswerCompeteWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_backBtn->OnClick({this, &AnswerCompeteWnd::Close});
}

/* static */ void UI_AnswerCompetePrepareWnd::Create() { UIManager::Open(UIFlag::ui_answer_compete_prepare); }

/* static */ void UI_AnswerCompeteWnd::Create() { UIManager::Open(UIFlag::ui_answer_compete); }

} // namespace Modules::UI
