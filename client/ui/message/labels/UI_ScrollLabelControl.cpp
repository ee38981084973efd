/*
 * Moves a long text to the left; once its x is below minus its width, it enters again from the
 * right. A text that fits rests at x 0.
 */
#include "client/ui/message/labels/UI_ScrollLabelControl.h"

#include "engine/scene/Clock.h"

COMPONENT(UI_ScrollLabelControl)

void UI_ScrollLabelControl::Update()
{
    const float width = static_cast<float>(m_label->m_width), room = m_panel->ViewSize().x;
    float x = 0;
    if (width > room) {
        x = m_label->Object().LocalPosition().x - Speed * Clock::Delta();
        if (x < -width)
            x = room;
    }
    m_label->Object().SetLocalPosition({x, 0, 0});
}
