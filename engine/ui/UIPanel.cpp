/*
 * Turns the widgets of a panel into draw calls in screen coordinates, sorted by depth, culled
 * against the clip region and batched by texture, blend and material. FollowWidgets and
 * FollowSurroundings note what changed; the latter also stores the clip and alpha that Rebuild
 * draws with, so it has to run first. Both values are inherited from the panel or widget above,
 * which WhatIsAbove finds. Enabling a panel draws widgets in from the panel above, and destroying
 * it alone makes them join again.
 */
#include "engine/ui/UIPanel.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Screen.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UIWidget.h"

namespace engine {

COMPONENT(UIPanel)

namespace {

constexpr float kVisibleAlpha = 1.0f / 512; // below that no byte of colour is left

/// The place of a widget on the screen, without its depth: the interface is flat.
struct Placement {
    Vec2 m_x, m_y, m_origin;

    Placement(const glm::mat4& world, const UISystem::View& view)
        : m_x(Vec2(world[0]) * view.m_unitsPerWorld), m_y(Vec2(world[1]) * view.m_unitsPerWorld), m_origin(view(Vec3(world[3])))
    {}
    Vec2 operator()(const Vec2& point) const { return m_origin + m_x * point.x + m_y * point.y; }

    void MoveOntoPixels()
    {
        // With a height of 1081 the middle is 540.5: at a text scale of 1 an origin of 10.2
        // becomes 550.7, rounds to 551 and ends at 10.5. Only the origin moves, the axes keep
        // their length.
        const Vec2 middle = Screen::Size() * 0.5f; // an odd size has its centre inside a pixel
        m_origin = (glm::round(m_origin * TextScale() + middle) - middle) / TextScale();
    }
};

// Only the top byte changes: 0x80 at alpha 0.5 gives 64.5, cut to 0x40. Alpha has to lie between 0
// and 1.
u32 Faded(u32 color, float alpha)
{
    return (color & 0x00FFFFFFu) | (static_cast<u32>(static_cast<float>(color >> 24) * alpha + 0.5f) << 24);
}

/// The part that both regions show. An empty one stays a region, since a size of 0 would mean that nothing is clipped.
ClipRegion Common(const ClipRegion& outer, const ClipRegion& inner)
{
    if (outer.m_halfSize == Vec2(0))
        return inner;
    const Vec2 min = glm::max(outer.m_center - outer.m_halfSize, inner.m_center - inner.m_halfSize);
    const Vec2 max = glm::min(outer.m_center + outer.m_halfSize, inner.m_center + inner.m_halfSize);
    // Regions from 0 to 10 and from 20 to 30 give a half size of -5, which is raised to 0.001. The
    // softness comes from the inner region alone.
    return {(min + max) * 0.5f, glm::max((max - min) * 0.5f, Vec2(1e-3f)), inner.m_softness};
}

} // namespace

// Boxes that only share an edge do not overlap, so widgets laid side by side do not block each
// other's batching in CallFor.
bool UIPanel::Box::Overlaps(const Box& other) const
{
    return m_min.x < other.m_max.x && other.m_min.x < m_max.x && m_min.y < other.m_max.y && other.m_min.y < m_max.y;
}

// ---- Finding panels

UIPanel* UIPanel::Of(const SceneObject& object) { return object.GetAbove<UIPanel>(); }
std::vector<UIPanel*> UIPanel::Below(const SceneObject& root, Inactive inactive) { return root.AllBelow<UIPanel>(inactive); }
std::vector<UIPanel*> UIPanel::All() { return Single<UISystem>().Panels(); }

bool UIPanel::IsAbove(const UIPanel& other) const
{
    return m_depth != other.m_depth ? m_depth > other.m_depth : m_joined > other.m_joined;
}

u64 UIPanel::MarkOfParents(const SceneObject& object)
{
    // The multiplication makes the order of the parents count, not just which they are, so a new
    // parent anywhere up the chain shows in the mark.
    u64 mark = 1;
    for (const SceneObject* at = object.Parent(); at; at = at->Parent())
        mark = mark * 0x9E3779B97F4A7C15u + reinterpret_cast<std::uintptr_t>(at);
    return mark;
}

const UIPanel::Above& UIPanel::WhatIsAbove() const
{
    if (const u64 parents = MarkOfParents(Object()); std::exchange(m_above.m_parents, parents) != parents) {
        m_above.m_panel = nullptr;
        m_above.m_widget = nullptr;
        for (const SceneObject* at = Object().Parent(); at && !m_above.m_panel; at = at->Parent()) {
            // The widget is looked for before the panel, so one on the object of the panel above
            // still counts, but none beyond it.
            if (!m_above.m_widget)
                m_above.m_widget = at->Get<UIWidget>();
            m_above.m_panel = at->Get<UIPanel>();
        }
    }
    return m_above;
}

// ---- Life

void UIPanel::OnEnable()
{
    Single<UISystem>().Join(*this);
    TakeWidgetsOver();
    MarkChanged();
}

void UIPanel::OnDisable()
{
    Single<UISystem>().Leave(*this);
    m_drawCalls.clear();
    if (!Object().IsActive()) // its widgets are switched off right after it
        m_widgets.clear();
}

void UIPanel::OnDestroy()
{
    if (Object().Being().Now() != Life::State::Alive)
        return;
    // The list is emptied first, so JoinPanel cannot alter the one being walked.
    for (UIWidget* widget : std::exchange(m_widgets, {})) // only the panel goes: its widgets move to the next one up
        widget->JoinPanel();
}

void UIPanel::TakeWidgetsOver()
{
    // Widgets that woke before their panel are found at the next panel above, or nowhere yet.
    std::vector<UIWidget*> widgets;
    if (const UIPanel* above = WhatIsAbove().m_panel.Get()) {
        for (UIWidget* widget : above->m_widgets)
            if (widget->Object().IsBelow(Object()))
                widgets.push_back(widget);
    } else {
        widgets = Object().AllBelow<UIWidget>();
    }
    for (UIWidget* widget : widgets)
        if (widget->IsActive())
            widget->JoinPanel();
}

void UIPanel::AddEffect(Effect& effect)
{
    // The panel keeps bare pointers and takes each effect once, so an effect has to be removed
    // before it is destroyed.
    if (std::ranges::find(m_effects, &effect) == m_effects.end())
        m_effects.push_back(&effect);
}
void UIPanel::RemoveEffect(Effect& effect) { std::erase(m_effects, &effect); }

// ---- What it shows

void UIPanel::SetClipOffset(const Vec2& offset)
{
    if (m_clipOffset == offset)
        return;
    m_clipOffset = offset;
    MarkChanged();
    m_onClipMove(this);
}

// Needs no MarkChanged, since FollowSurroundings compares the final alpha with the drawn one.
void UIPanel::SetAlpha(float alpha) { m_alpha = std::clamp(alpha, 0.0f, 1.0f); }

Vec2 UIPanel::ViewSize() const
{
    if (m_clipping != Clipping::None)
        return m_clipSize;
    const UIRoot* root = UIRoot::Current();
    return root ? root->Size() : Vec2(0);
}

ClipRegion UIPanel::WorldClip() const
{
    const UIPanel* above = WhatIsAbove().m_panel.Get();
    const ClipRegion outer = above ? above->WorldClip() : ClipRegion{};
    if (m_clipping == Clipping::None)
        return outer;
    const Placement place(Object().WorldMatrix(), Single<UISystem>().CurrentView());
    // The lengths of the axes drop any rotation, so the clip stays an upright rectangle. A width
    // of 200 at a scale of 0.5 gives a half size of 50.
    const Vec2 scale(glm::length(place.m_x), glm::length(place.m_y));
    const Vec2 softness = m_clipping == Clipping::Soft ? m_clipSoftness * scale : Vec2(0);
    return Common(outer, {place(m_clipCenter + m_clipOffset), glm::max(m_clipSize * 0.5f * scale, Vec2(1e-3f)), softness});
}

float UIPanel::FinalAlpha() const
{
    const Above& above = WhatIsAbove();
    if (above.m_widget)
        return m_alpha * above.m_widget->FinalAlpha();
    return above.m_panel ? m_alpha * above.m_panel->FinalAlpha() : m_alpha;
}

bool UIPanel::IsVisible(const UIWidget& widget) const
{
    if (!IsActive() || widget.FinalAlpha() < kVisibleAlpha)
        return false;
    // Uses the present clip, not the one stored for drawing. A turned widget is tested by its
    // upright box.
    const ClipRegion clip = WorldClip();
    if (clip.m_halfSize == Vec2(0))
        return true;
    const UISystem::View& view = Single<UISystem>().CurrentView();
    Box box{Vec2(INFINITY), Vec2(-INFINITY)};
    for (const Vec3& corner : widget.WorldCorners())
        box = {glm::min(box.m_min, view(corner)), glm::max(box.m_max, view(corner))};
    return box.Overlaps({clip.m_center - clip.m_halfSize, clip.m_center + clip.m_halfSize});
}

// ---- Layout

void UIPanel::FollowWidgets()
{
    for (std::size_t i = 0; i < m_widgets.size();) {
        UIWidget* widget = m_widgets[i];
        if (widget->FollowPlace() || widget->Being().Now() != Life::State::Alive)
            m_isChanged = true;
        // If B of A, B, C leaves at i = 1, C moves into slot 1; i stays, and C gets its turn.
        i += i < m_widgets.size() && m_widgets[i] == widget; // it may have gone to another panel
    }
}

void UIPanel::FollowSurroundings()
{
    const bool isThere = Being().Now() == Life::State::Alive;
    const ClipRegion clip = WorldClip();
    // A panel that is not Alive gets alpha 0, so Rebuild then leaves out all its widgets.
    const float alpha = isThere ? FinalAlpha() : 0;
    m_isChanged |= clip != m_drawnClip || alpha != m_drawnAlpha;
    m_drawnClip = clip;
    m_drawnAlpha = alpha;
}

void UIPanel::SortWidgets()
{
    std::ranges::stable_sort(m_widgets, {}, &UIWidget::m_depth);
    for (UIWidget* widget : m_widgets) {
        widget->m_above = nullptr;
        // The panel's object is compared before stepping up, so a widget on it can still be found,
        // but none higher. Widgets of other panels are passed over.
        for (const SceneObject* at = &widget->Object(); at != &Object() && (at = at->Parent()) && !widget->m_above;) {
            UIWidget* above = at->Get<UIWidget>();
            widget->m_above = above && above->m_panel == this ? above : nullptr;
        }
    }
}

void UIPanel::Rebuild()
{
    if (std::exchange(m_isUnsorted, false))
        SortWidgets();
    // Going backwards puts call 0 on top of the spares, so CallFor hands it out first, with the
    // vertex capacity it had.
    for (std::size_t i = m_drawCalls.size(); i-- > 0;) {
        m_drawCalls[i].m_vertices.clear();
        m_drawCalls[i].m_texture = nullptr;
        m_spareCalls.push_back(std::move(m_drawCalls[i]));
    }
    m_drawCalls.clear();
    m_callBoxes.clear();
    for (UIWidget* widget : m_widgets) {
        widget->m_drawCall = -1;
        float alpha = m_drawnAlpha;
        for (const UIWidget* above = widget->m_above; above; above = above->m_above)
            alpha *= above->m_color.a;
        // The widget's own alpha counts only for this test and is not part of what AddWidget gets.
        // A panel at 0.5 with a parent widget at 0.5 passes on 0.25.
        if (alpha * widget->m_color.a >= kVisibleAlpha && widget->Being().Now() == Life::State::Alive)
            AddWidget(*widget, alpha);
    }
}

void UIPanel::AddWidget(UIWidget& widget, float alpha)
{
    if (std::exchange(widget.m_isChanged, false))
        widget.Refill();
    if (widget.m_drawnMin == widget.m_drawnMax)
        return;
    Placement place(widget.Object().WorldMatrix(), Single<UISystem>().CurrentView());
    if (widget.m_isSharp)
        place.MoveOntoPixels();
    const Vec2 min = widget.m_drawnMin, max = widget.m_drawnMax;
    const std::array<Vec2, 4> corners{place(min), place({min.x, max.y}), place(max), place({max.x, min.y})};
    Box box{corners[0], corners[0]};
    for (const Vec2& corner : corners)
        box = {glm::min(box.m_min, corner), glm::max(box.m_max, corner)};
    const Vec2 clipped = m_drawnClip.m_halfSize;
    if (clipped != Vec2(0) && !box.Overlaps({m_drawnClip.m_center - clipped, m_drawnClip.m_center + clipped}))
        return;
    for (const UIWidget::Geometry& part : widget.m_geometry) {
        if (part.m_vertices.empty())
            continue;
        widget.m_drawCall = CallFor(part.m_texture, part.m_blend, part.m_material, box);
        // Taken after CallFor, which may add a call and so move the elements of the vector.
        std::vector<UIVertex>& out = m_drawCalls[static_cast<std::size_t>(widget.m_drawCall)].m_vertices;
        for (const UIVertex& vertex : part.m_vertices)
            out.push_back({place(vertex.m_position), vertex.m_uv, alpha < 1 ? Faded(vertex.m_color, alpha) : vertex.m_color});
    }
}

int UIPanel::CallFor(const Shared<const Texture>& texture, Blend blend, const Shared<const Material>& material, const Box& box)
{
    // A widget joins the earliest draw call that fits, as long as nothing drawn since lies under it.
    const int count = static_cast<int>(m_drawCalls.size());
    int found = -1;
    // Say calls 0 and 1 use textures A and B. A widget with A joins call 0 if its box is clear of
    // call 1; if it overlaps call 1, the search stops there and it becomes call 2.
    for (int i = count; i-- > 0;) {
        const auto at = static_cast<std::size_t>(i);
        if (m_drawCalls[at].m_texture.get() == texture.get() && m_drawCalls[at].m_blend == blend &&
            m_drawCalls[at].m_material == material)
            found = i;
        // The match is tested before this, since vertices appended to the overlapped call itself
        // still land on top of it.
        if (m_callBoxes[at].Overlaps(box))
            break;
    }
    if (found >= 0) {
        Box& covered = m_callBoxes[static_cast<std::size_t>(found)];
        // The union also covers gaps between the widgets, which can cost an extra draw call but
        // keeps the order right.
        covered = {glm::min(covered.m_min, box.m_min), glm::max(covered.m_max, box.m_max)};
        return found;
    }
    if (m_spareCalls.empty()) {
        m_drawCalls.emplace_back();
    } else {
        m_drawCalls.push_back(std::move(m_spareCalls.back()));
        m_spareCalls.pop_back();
    }
    m_drawCalls.back().m_texture = texture;
    m_drawCalls.back().m_blend = blend;
    m_drawCalls.back().m_material = material;
    m_drawCalls.back().m_clip = m_drawnClip;
    // The boxes run parallel to m_drawCalls, and count, taken before the new call was added, is
    // the index of both.
    m_callBoxes.push_back(box);
    return count;
}

} // namespace engine
