/*
 * Ties a plate to a target, a camera and an offset through the UIFollow3DPosition on its own
 * object, and takes it off the screen again.
 */
#include "client/ui/plates/UI_Billboard.h"

#include "client/ui/widgets/UIFollow3DPosition.h"
#include "client/ui/windows/QVUIRoot.h"

namespace Modules::UI {

UIFollow3DPosition& UI_Billboard::FollowPos()
{
    UIFollow3DPosition& follower = Object().Need<UIFollow3DPosition>();
    follower.isAutoScale = true;
    return follower;
}

void UI_Billboard::Follow(SceneObject* followTrans, Camera* ca, const Vec3& offset)
{
    // Going through FollowPos() also turns automatic scaling on, whatever the follower had before.
    UIFollow3DPosition& follower = FollowPos();
    follower.targetTrans = followTrans;
    follower.targetCa = ca;
    follower.offsetPos = offset;
}

void UI_Billboard::Hide()
{
    Object().SetActive(false);
    Quovella::QVUIRoot::Singleton().KeepHidden(Object());
}

} // namespace Modules::UI
