/*
 * Lists what a finger could touch at this moment by casting a touch at each collider of the
 * interface and keeping those that answer themselves. Three points near the screen's edge are cast
 * as well, for backdrops. The other functions help a tester choose among the targets by name or
 * path, and tell where he is.
 */
#include "world/tour/harness/Targets.h"

#include "client/ui/windows/UIManager.h"
#include "engine/draw/Screen.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UITouch.h"
#include "world/tour/Finger.h"

namespace World {

namespace {

constexpr const char* kWaysOut[] = {
    "close", "back", "return", "quit", "exit", "leave", "ok", "confirm", "sure", "skip", "mask", "outside"};

// Leaves out the topmost object, which has no parent: a button below ui_world below the root gives
// "ui_world/button".
std::string PathOf(const SceneObject& object)
{
    std::string path = object.Name();
    for (const SceneObject* above = object.Parent(); above && above->Parent(); above = above->Parent())
        path = above->Name() + "/" + path;
    return path;
}

} // namespace

std::vector<Target> TargetsInReach()
{
    std::vector<Target> targets;
    const UIRoot* root = UIRoot::Current();
    for (const BoxCollider* box : BoxCollider::All()) {
        SceneObject& object = box->Object();
        if (!root || !object.IsBelow(root->Object()))
            continue;
        const Vec2 place = Finger::PlaceOf(object);
        // The hit must be the collider's own object, which is stricter than IsInReach: a hit on a
        // child makes the child the target instead.
        if (place == glm::clamp(place, Vec2(0), Screen::Size()) && UITouches::Raycast(place) == &object)
            targets.push_back({Ref<SceneObject>(&object), place, PathOf(object)});
    }
    // The middle of a backdrop that closes a pop-up is often covered by that pop-up.
    for (const Vec2 corner : {Vec2(0.99f), Vec2(0.01f), Vec2(0.5f, 0.02f)}) {
        // Fractions of the screen: on 1000x500 the first point is (990, 495), near the top right.
        const Vec2 place = Screen::Size() * corner;
        SceneObject* backdrop = UITouches::Raycast(place);
        // Several points may meet the same backdrop, or one already found above, and each object
        // is listed once.
        if (backdrop && std::ranges::count(targets, backdrop, [](const Target& target) { return target.m_object.Get(); }) == 0)
            targets.push_back({Ref<SceneObject>(backdrop), place, PathOf(*backdrop)});
    }
    return targets;
}

bool LooksLikeWayOut(std::string name)
{
    // The characters pass through unsigned char because tolower must not get a negative value. The
    // words in kWaysOut are lower case, so "btnClose" matches "close".
    std::ranges::transform(name, name.begin(), [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return std::ranges::any_of(kWaysOut, [&](const char* word) { return name.find(word) != name.npos; });
}

bool IsInBareCity()
{
    const auto isCityButton = [](const Target& target) { return target.m_path.find("ui_world/") != std::string::npos; };
    return Finger::IsInCity() && std::ranges::any_of(TargetsInReach(), isCityButton);
}

std::string ShownWindows()
{
    std::string names;
    for (const UIFlag window : Modules::UI::UIManager::GetAllShowingUI())
        names += Format(" {0}", window);
    return names;
}

} // namespace World
