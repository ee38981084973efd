/*
 * Remembers a press by a mouse button and ends it on the scroll view as soon as the pointer has no
 * interface below it.
 */
#include "client/ui/widgets/CheckIsDragOverUI.h"

COMPONENT(CheckIsDragOverUI)

void CheckIsDragOverUI::Start()
{
    if (!dragSV)
        dragSV = Object().Get<UIDragScrollView>();
}

void CheckIsDragOverUI::OnPress(bool isDown)
{
    const UITouch* touch = UITouches::Current();
    m_isPressing = isDown && touch && touch->m_id < 0; // mouse buttons are below 0
}

void CheckIsDragOverUI::Update()
{
    if (!m_isPressing || !dragSV || !dragSV->m_scrollView || UITouches::Raycast(UITouches::LastPosition()))
        return;
    // Clearing the flag first makes the release go out once for each press, not in every frame
    // spent outside.
    m_isPressing = false;
    dragSV->m_scrollView->Press(false);
}
