/*
 * Holds the list of panels and brings the interface up to date in two phases of the loop.
 * DeliverInput runs the waiting events; Layout settles language, new components and anchors, then
 * lets the panels follow their widgets, rebuilds the changed ones and numbers the draw calls. Both
 * phases renew m_view, through which ToWorld turns screen places into world ones. The list of draw
 * calls points into the panels' own vectors, so it is made anew after the rebuilding and cleaned
 * when a panel leaves.
 */
#include "engine/ui/UISystem.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Localization.h"
#include "engine/ui/TouchDelivery.h"
#include "engine/ui/UIHug.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UITouch.h"
#include "engine/ui/UITweens.h"
#include "engine/ui/UIWidget.h"

namespace engine {

UISystem::UISystem() : m_textVersion(Localization::Version())
{
    Single<Loop>().Join(Phase::Input, {this, &UISystem::DeliverInput});
    Single<Loop>().Join(Phase::Layout, {this, &UISystem::Layout});
}

void UISystem::Join(UIPanel& panel)
{
    panel.m_joined = ++m_joins;
    m_panels.push_back(&panel);
    for (const UIPanel* other : m_panels)
        other->m_above.m_parents = 0; // it may be above some of them
}

void UISystem::Leave(UIPanel& panel)
{
    std::erase(m_panels, &panel);
    for (const DrawCall& call : panel.m_drawCalls) // A picture may be drawn before the next layout.
        std::erase(m_drawCalls, &call);
}

const std::vector<UIPanel*>& UISystem::Panels()
{
    // Sorts the member itself, so Layout can walk m_panels in the right order once it has called
    // this.
    const auto isBelow = [](const UIPanel* one, const UIPanel* other) { return other->IsAbove(*one); };
    if (!std::ranges::is_sorted(m_panels, isBelow))
        std::ranges::sort(m_panels, isBelow);
    return m_panels;
}

// ---- Screen and world

Camera* UISystem::InterfaceCamera() const
{
    // The camera found last is kept while it is active. Otherwise the first enabled orthographic
    // one below the root that has no target of its own is taken.
    if (m_camera && m_camera->IsActive())
        return m_camera.Get();
    m_camera = nullptr;
    if (const UIRoot* root = UIRoot::Current())
        for (Camera* camera : root->Object().AllBelow<Camera>())
            if (camera->m_isOrthographic && !camera->Target() && camera->IsEnabled()) {
                m_camera = camera;
                break;
            }
    return m_camera.Get();
}

UISystem::View UISystem::FindView() const
{
    const UIRoot* root = UIRoot::Current();
    if (!root)
        return {};
    const Camera* camera = InterfaceCamera();
    if (!camera)
        return {Vec2(root->Object().Position()), root->ActiveHeight() / 2};
    // The camera's size is half the height it sees. An active height of 720 and a size of 1 give
    // 360 units per world unit, the same as without a camera.
    return {Vec2(camera->Object().Position()), root->ActiveHeight() / (2 * std::max(camera->m_size, 1e-4f))};
}

Vec3 UISystem::ToWorld(const Vec2& screenPosition) const
{
    const UIRoot* root = UIRoot::Current();
    const Vec2 screen = Screen::Size();
    // On a screen 1440 pixels high with 720 units, a pixel is half a unit. A touch 360 pixels
    // above the centre is 180 units up, and at 360 units per world unit that is 0.5 in the world.
    const float unitsPerPixel = root && screen.y > 0 ? root->ActiveHeight() / screen.y : 1;
    const View& view = m_view;
    return {view.m_center + (screenPosition - screen * 0.5f) * unitsPerPixel / view.m_unitsPerWorld, 0};
}

void UISystem::FollowView()
{
    const View view = FindView();
    if (std::exchange(m_view, view) != view)
        for (UIPanel* panel : m_panels)
            panel->MarkChanged();
}

// ---- Atlases

Shared<const SpriteAtlas> UISystem::FindAtlas(std::string_view name) const
{
    const auto found = m_atlases.find(name);
    // The table holds weak pointers and keeps no atlas alive; one that nobody uses any more gives
    // null, like an unknown name.
    return found == m_atlases.end() ? nullptr : found->second.lock();
}

void UISystem::KnowAtlas(std::string name, const Shared<const SpriteAtlas>& atlas)
{
    m_atlases.insert_or_assign(std::move(name), std::weak_ptr<const SpriteAtlas>(atlas));
}

// ---- The frame

void UISystem::DeliverInput()
{
    // Comes before the events, because they may ask ToWorld.
    FollowView();
    m_delivered.swap(m_events); // what comes meanwhile waits for the next frame
    for (const std::function<void()>& event : m_delivered)
        Loop::Guarded("an input event", event);
    m_delivered.clear();
    touch::PublishFrame();
    UITouches::FollowPointer();
}

void UISystem::FollowLanguage()
{
    if (std::exchange(m_textVersion, Localization::Version()) == Localization::Version())
        return;
    std::vector<Ref<UIWidget>> widgets; // their owners may open and close something
    for (const UIPanel* panel : m_panels)
        widgets.insert(widgets.end(), panel->Widgets().begin(), panel->Widgets().end());
    for (const Ref<UIWidget>& widget : widgets)
        if (widget)
            Loop::Guarded("a change of language", [&] { widget->OnLanguage(); });
}

/// What a task or a reply has shown is drawn before its components start. Without this a window would flash at its full size
/// in the frame before it grows, and plates would be as large as they can get before they fit their texts.
void UISystem::SettleNew()
{
    const std::vector<Ref<Component>>& components = Single<Scene>().NotStarted();
    for (std::size_t i = 0; i < components.size(); ++i) { // a start may add some
        Component* component = components[i].Get();
        if (!component || !component->IsActive())
            continue;
        if (auto* tween = dynamic_cast<UITweener*>(component))
            Loop::Guarded("the start of a tween", [&] { tween->Start(); });
        else if (auto* hug = dynamic_cast<UIHug*>(component))
            Loop::Guarded("a plate around its text", [&] { hug->Fit(); });
    }
}

void UISystem::Layout()
{
    FollowLanguage();
    SettleNew();

    // All marks are cleared before the first update, so a widget that gets its place early in the
    // pass is not worked out twice.
    for (UIWidget* widget : m_anchored)
        widget->m_isInPlace = false;
    for (std::size_t i = 0; i < m_anchored.size(); ++i)
        if (!m_anchored[i]->m_isInPlace)
            Loop::Guarded("an anchored widget", [&] { m_anchored[i]->UpdateAnchors(); });

    // The events or the anchors may have moved the camera or the root since the input phase.
    FollowView();
    const bool isResized = std::exchange(m_textScale, TextScale()) != TextScale();
    for (UIPanel* panel : Panels()) {
        panel->FollowWidgets();
        if (isResized) // letters are made for one size
            std::ranges::for_each(panel->m_widgets, &UIWidget::MarkChanged);
    }
    // A second loop, so that whatever following the widgets marks on a panel earlier in the list
    // still counts in this frame.
    for (UIPanel* panel : m_panels) {
        panel->FollowSurroundings();
        // Cleared before the rebuilding, so a mark set during it lasts until the next layout.
        if (std::exchange(panel->m_isChanged, false))
            panel->Rebuild();
    }
    NumberDrawCalls();
}

void UISystem::NumberDrawCalls()
{
    constexpr int kFirstQueue = 3000;
    m_drawCalls.clear();
    int next = kFirstQueue;
    for (UIPanel* panel : m_panels) {
        const int count = static_cast<int>(panel->m_drawCalls.size());
        const bool isAutomatic = panel->m_queueMode == QueueMode::Automatic;
        // For an automatic panel m_startQueue is a result and is overwritten in each layout; in
        // the other modes it is read as set.
        if (isAutomatic)
            panel->m_startQueue = next;
        int queue = panel->m_startQueue;
        for (DrawCall& call : panel->m_drawCalls) {
            call.m_queue = queue;
            // Explicit puts all of a panel's calls in one queue, the other modes count up.
            queue += panel->m_queueMode != QueueMode::Explicit;
            m_drawCalls.push_back(&call);
        }
        if (isAutomatic) {
            next += count;
            int reserved = 0;
            // The effects of a panel share their first queue, so the largest count is reserved,
            // not the sum. After 3 calls from 3000 they start at 3003, and if the largest needs 2,
            // the next panel begins at 3005.
            for (UIPanel::Effect* effect : panel->m_effects) {
                effect->SetQueue(next);
                reserved = std::max(reserved, effect->QueueCount());
            }
            next += reserved;
        } else if (count > 0) {
            // Four calls from 3100 move the next automatic panel to 3104 with StartAt and to 3101
            // with Explicit. A start below the current number never moves it back.
            next = std::max(next, panel->m_startQueue + (panel->m_queueMode == QueueMode::StartAt ? count : 1));
        }
    }
    // Panels with a start of their own can break the order. The sort must be stable, so that calls
    // in one queue keep the order of their panels.
    if (!std::ranges::is_sorted(m_drawCalls, {}, &DrawCall::m_queue))
        std::ranges::stable_sort(m_drawCalls, {}, &DrawCall::m_queue);
}

} // namespace engine
