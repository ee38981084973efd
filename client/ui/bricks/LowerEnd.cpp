/*
 * Measures in the holder's space how far the unfolded widget reaches below the holder's lower
 * edge, and springs the list by that much.
 */
#include "client/ui/bricks/LowerEnd.h"

#include "client/core/Core.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UIWidget.h"

namespace Modules::UI {

void ScrollToLowerEnd(UIScrollView& list, const UIWidget& unfolded)
{
    SceneObject& holder = *list.Object().Parent();
    const Vec3 end = holder.ToLocal(unfolded.Object().ToWorld(Vec3(unfolded.LocalMin(), 0)));
    // With the edge at -300 and the end at -380, below is 80; an end at -250 gives -50, and the
    // list stays.
    const float below = holder.Need<UIWidget>().LocalMin().y - end.y;
    if (below > 0)
        list.SpringTo(list.Object().LocalPosition() + Vec3(0, below, 0));
}

} // namespace Modules::UI
