/*
 * Finds where an object appears on the screen and casts a touch there to learn what a finger would
 * meet.
 */
#include "world/tour/harness/Reach.h"

#include "engine/draw/Screen.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UIWidget.h"

namespace World {

Vec2 PlaceOnScreen(const SceneObject& object)
{
    Vec3 middle = object.Position();
    if (const UIWidget* widget = object.Get<UIWidget>()) {
        const std::array<Vec3, 4> corners = widget->WorldCorners();
        // Opposite corners give the middle wherever the widget's own position lies.
        middle = (corners[0] + corners[2]) / 2.0f;
    }
    // Pixels for one interface unit: a screen 1440 high with an active height of 720 gives 2.
    const float pixels = Screen::Size().y / UIRoot::Current()->ActiveHeight();
    return Single<UISystem>().CurrentView()(middle) * pixels + Screen::Size() / 2.0f;
}

bool IsInReach(const SceneObject& object)
{
    const Vec2 place = PlaceOnScreen(object);
    if (!object.IsActive() || place != glm::clamp(place, Vec2(0), Screen::Size()))
        return false;
    const SceneObject* hit = UITouches::Raycast(place);
    // A part of the object counts as a hit, and so does something above it in the tree.
    return hit && (hit->IsBelow(object) || object.IsBelow(*hit));
}

} // namespace World
