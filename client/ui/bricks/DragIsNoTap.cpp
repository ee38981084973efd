/*
 * Switches the current touch, if there is one, to ClickNotification::BasedOnDelta as soon as the
 * object is dragged.
 */
#include "client/ui/bricks/DragIsNoTap.h"

#include "client/core/Core.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

void DragIsNoTap(SceneObject& object)
{
    UIEventListener::Get(object).m_onDragStart.Add([] {
        if (UITouch* touch = UITouches::Current())
            touch->m_clicks = ClickNotification::BasedOnDelta;
    });
}

} // namespace Modules::UI
