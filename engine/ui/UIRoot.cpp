/*
 * Works out how many units high the virtual screen is from the manual size and the screen's
 * aspect, and scales the root object so that this height spans two world units. Awake ends with
 * Update, so the scale is right before the first frame's own Update. Enabled roots stand in one
 * shared list, and the one enabled first is the current one.
 */
#include "engine/ui/UIRoot.h"

#include <algorithm>

#include "engine/base/Singleton.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UISystem.h"

namespace engine {

COMPONENT(UIRoot)

namespace {

struct Roots {
    std::vector<UIRoot*> m_active;
};

float ScreenAspect()
{
    const Vec2 screen = Screen::Size();
    return screen.y > 0 ? std::max(screen.x / screen.y, 0.01f) : 1;
}

} // namespace

UIRoot* UIRoot::Current()
{
    const std::vector<UIRoot*>& active = Single<Roots>().m_active;
    return active.empty() ? nullptr : active.front();
}

float UIRoot::ActiveHeight() const
{
    const float byHeight = static_cast<float>(std::max(m_manualHeight, 2));
    const float byWidth = static_cast<float>(std::max(m_manualWidth, 2)) / ScreenAspect();
    // On a 4:3 screen 1280 by 720 gives 960 by width and 720 by height. With both fitted the
    // larger, 960, lets the whole manual area be seen; with neither, the smaller fills the screen
    // and cuts some off.
    if (m_fitWidth == m_fitHeight)
        return m_fitWidth ? std::max(byWidth, byHeight) : std::min(byWidth, byHeight);
    return m_fitWidth ? byWidth : byHeight;
}

Vec2 UIRoot::Size() const { return {ActiveHeight() * ScreenAspect(), ActiveHeight()}; }

void UIRoot::Awake()
{
    Object().Need<UIPanel>();
    if (!Object().GetBelow<Camera>(Inactive::Include)) {
        SceneObject& place = SceneObject::Create("Camera", &Object());
        place.SetLayer(Object().Layer());
        Camera& camera = place.Add<Camera>();
        camera.m_isOrthographic = true;
        camera.m_near = -10;
        camera.m_far = 10;
        camera.m_clear = ClearMode::Depth;
        camera.m_layers = 1u << Object().Layer();
        camera.m_order = 10;
    }
    Update();
}

void UIRoot::OnEnable() { Single<Roots>().m_active.push_back(this); }
void UIRoot::OnDisable() { std::erase(Single<Roots>().m_active, this); }

void UIRoot::Update()
{
    SetTextScale(Screen::Size().y / ActiveHeight());
    const Vec3 scale(WorldUnit());
    if (Object().LocalScale() != scale)
        Object().SetLocalScale(scale);
}

} // namespace engine
