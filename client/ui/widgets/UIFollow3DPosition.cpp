/*
 * Projects a target's position through its camera and back through the interface camera, on waking
 * and in each late update, so that the widget sits over it. While the target or either camera is
 * missing, the widget stays where it is.
 */
#include "client/ui/widgets/UIFollow3DPosition.h"

#include <algorithm>

#include "engine/ui/UISystem.h"

COMPONENT(UIFollow3DPosition)

namespace {

constexpr Vec3 kOffScreen{3000, 0, 0};

} // namespace

void UIFollow3DPosition::Awake() { QuickUpdate(); }
void UIFollow3DPosition::LateUpdate() { QuickUpdate(); }

void UIFollow3DPosition::QuickUpdate()
{
    const Camera* uiCa = Single<UISystem>().InterfaceCamera();
    if (!targetTrans || !targetCa || !uiCa)
        return;
    const Vec3 target = targetTrans->Position();
    const Vec3 screenPos = targetCa->WorldToScreen(is2DOffset ? target : target + offsetPos);
    if (screenPos.z < 0 || !targetCa->Object().IsActive()) { // behind the camera, or in a scene that is hidden
        Object().SetLocalPosition(kOffScreen);
    } else {
        const Vec3 place = uiCa->ScreenToWorld(screenPos);
        Object().SetPosition(Vec3(place.x, place.y, 0) + (is2DOffset ? offsetPos : Vec3(0)));
    }
    if (isAutoScale) {
        const float distance = glm::distance(target, targetCa->Object().Position());
        // At a distance of 23.25 the ratio is 16.75 / 33.5 = 0.5 and the scale 0.75.
        const float ratio = std::clamp((distance - NearDistance) / (FarDistance - NearDistance), 0.0f, 1.0f);
        Object().SetLocalScale(Vec3(1 + (MinScale - 1) * ratio));
    }
}
