/*
 * Fetches the follower component that places a plate, switching its auto scaling on at each
 * access, and hides the plate by deactivating its object.
 */
#include "client/ui/UI_Billboard.h"

#include "client/ui/widgets/UIFollow3DPosition.h"

namespace Modules::UI {

UIFollow3DPosition& UI_Billboard::FollowPos()
{
    UIFollow3DPosition& follower = Object().Need<UIFollow3DPosition>();
    follower.isAutoScale = true;
    return follower;
}

void UI_Billboard::Hide() { Object().SetActive(false); }

} // namespace Modules::UI
