/*
 * Advances an angle by the game clock and places the object at that angle around the centre, in
 * its parent's space, leaving its z alone.
 */
#include "client/ui/widgets/motion/RoundAction.h"

#include <cmath>

#include "engine/scene/Clock.h"

namespace Modules::UI {

COMPONENT(RoundAction)

void RoundAction::Awake()
{
    if (isRoundCenter)
        centerPos = Object().LocalPosition();
}

void RoundAction::Update()
{
    tempAngle += angleSpeed * Clock::Delta();
    const Vec2 way = Vec2(std::cos(tempAngle), std::sin(tempAngle)) * radius;
    Object().SetLocalPosition({centerPos.x + way.x, centerPos.y + way.y, Object().LocalPosition().z});
}

} // namespace Modules::UI
