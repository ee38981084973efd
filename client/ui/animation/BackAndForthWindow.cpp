/*
 * Show and Hide only note which runner is wanted and switch the panel's clicks on or off. Update
 * offers it to Run each frame until it accepts, and the runner's finished signal, connected in
 * Awake, leads to the caller's callback.
 */
#include "client/ui/animation/BackAndForthWindow.h"

#include "engine/ui/ClosingClicks.h"

COMPONENT(BackAndForthWindow)

void BackAndForthWindow::Awake()
{
    if (m_showAnim)
        m_showAnim->OnFinishedAllActionsEvent.Add({this, &BackAndForthWindow::OnShown});
    if (m_hideAnim)
        m_hideAnim->OnFinishedAllActionsEvent.Add({this, &BackAndForthWindow::OnHidden});
}

void BackAndForthWindow::OnEnable()
{
    if (m_showOnEnable)
        Show();
}

void BackAndForthWindow::Show()
{
    SetTakesClicks(Object(), true);
    m_animToPlay = m_showAnim;
}

void BackAndForthWindow::Hide()
{
    SetTakesClicks(Object(), false);
    m_animToPlay = m_hideAnim;
    // Stopping puts back what the show animation moved, so without a hide animation the panel
    // stays where it is.
    if (m_showAnim && m_hideAnim)
        m_showAnim->Stop();
}

void BackAndForthWindow::Update()
{
    if (m_animToPlay && m_animToPlay->Object().ActiveSelf() && m_animToPlay->Run())
        m_animToPlay = nullptr;
}

void BackAndForthWindow::OnDisable()
{
    for (UIAnimation::Actions::ActionRunner* runner : {m_showAnim.Get(), m_hideAnim.Get()})
        if (runner && m_stopOnDisable)
            runner->Stop();
}
