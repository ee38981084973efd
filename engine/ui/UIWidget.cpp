/*
 * Keeps a widget's size, colour, depth and pivot, and ties it to a panel, a collider and its
 * anchors. Setters store a value and mark the panel as changed; Refill then has Fill build the
 * quads anew and measures them. OnEnable joins the panel before it follows the anchors, and
 * OnDisable takes the widget out of both lists. Anchors run from UpdateAnchors through
 * AnchoredSides, AnchorObject and RectOf, and end in SetSize and a new local position.
 */
#include "engine/ui/UIWidget.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/BoxCollider.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Template.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/UISystem.h"

namespace engine {

COMPONENT(UIWidget)

Vec2 PivotOffsetOf(Pivot pivot)
{
    // Right is 5: column 2 and row 1 give (1, 0.5). BottomLeft is 6: column 0 and row 2 give (0,
    // 0).
    const int place = static_cast<int>(pivot); // three rows of three, from the top left
    return {static_cast<float>(place % 3) * 0.5f, 1 - static_cast<float>(place / 3) * 0.5f};
}

// ---- Look

void UIWidget::MarkChanged()
{
    m_isChanged = true;
    if (UIPanel* panel = m_panel.Get())
        panel->MarkChanged();
}

void UIWidget::SetSize(int width, int height)
{
    width = std::max(width, 0);
    height = std::max(height, 0);
    // Only this branch divides, so only it needs an aspect above 0: 300 wide at 1.5 becomes 200
    // high.
    if (m_aspectMode == AspectMode::FromWidth && m_aspect > 0)
        height = static_cast<int>(std::lround(static_cast<float>(width) / m_aspect));
    else if (m_aspectMode == AspectMode::FromHeight)
        width = static_cast<int>(std::lround(static_cast<float>(height) * m_aspect));
    // UpdateAnchors may call this again and again; an equal size costs no redraw and sends no
    // signal.
    if (width == m_width && height == m_height)
        return;
    m_width = width;
    m_height = height;
    MarkChanged();
    FitCollider();
    // Comes last, so that listeners find the new size and the fitted collider.
    m_onChange(this);
}

void UIWidget::SetDepth(int depth)
{
    // The depth changes the order in the panel but not the widget's own quads, so m_isChanged
    // stays as it is.
    if (std::exchange(m_depth, depth) == depth)
        return;
    if (UIPanel* panel = m_panel.Get()) {
        panel->m_isUnsorted = true;
        panel->MarkChanged();
    }
}

void UIWidget::SetColor(const Color& color)
{
    if (m_color == color)
        return;
    m_color = color;
    MarkChanged();
}

void UIWidget::SetAlpha(float alpha) { SetColor({m_color.r, m_color.g, m_color.b, std::clamp(alpha, 0.0f, 1.0f)}); }

void UIWidget::SetPivot(Pivot pivot)
{
    if (m_pivot == pivot)
        return;
    // Taken before m_pivot changes, because PivotOffset reads it. From Center to TopLeft at 100 x
    // 40 the shift is (-0.5, 0.5) * (100, 40) = (-50, 20).
    const Vec2 shift = (PivotOffsetOf(pivot) - PivotOffset()) * Vec2(m_width, m_height);
    m_pivot = pivot;
    SceneObject& object = Object();
    // The shift is in the widget's own units; scale and rotation turn it into the parent's, where
    // the local position counts.
    object.SetLocalPosition(object.LocalPosition() + object.LocalRotation() * (object.LocalScale() * Vec3(shift, 0)));
    MarkChanged();
    FitCollider();
}

// A widget of 100 x 40 with its pivot in the centre reaches from (-50, -20) to (50, 20).
Vec2 UIWidget::LocalMin() const { return -PivotOffset() * Vec2(m_width, m_height); }
Vec2 UIWidget::LocalMax() const { return LocalMin() + Vec2(m_width, m_height); }

std::array<Vec3, 4> UIWidget::WorldCorners() const
{
    const Vec2 min = LocalMin(), max = LocalMax();
    const SceneObject& object = Object();
    return {
        object.ToWorld({min, 0}), object.ToWorld({min.x, max.y, 0}), object.ToWorld({max, 0}), object.ToWorld({max.x, min.y, 0})};
}

float UIWidget::FinalAlpha() const
{
    const UIPanel* panel = UIPanel::Of(Object());
    float alpha = m_color.a;
    // The test comes before the step up, so a widget on the panel's own object still counts for
    // those below it. Own alpha 0.5, one widget above with 0.5 and a panel with 0.8 give 0.2.
    for (const SceneObject* at = &Object(); at && (!panel || at != &panel->Object());)
        if ((at = at->Parent()))
            if (const UIWidget* above = at->Get<UIWidget>())
                alpha *= above->m_color.a;
    return panel ? alpha * panel->FinalAlpha() : alpha;
}

bool UIWidget::IsVisible() const
{
    const UIPanel* panel = m_panel.Get();
    return IsActive() && panel && panel->IsVisible(*this);
}

int UIWidget::DrawQueue() const
{
    const UIPanel* panel = m_panel.Get();
    // m_drawCall is an index into the panel's list and is -1 after LeavePanel, so it is checked
    // against the list's present length.
    if (!panel || m_drawCall < 0 || m_drawCall >= static_cast<int>(panel->DrawCalls().size()))
        return -1;
    return panel->DrawCalls()[static_cast<std::size_t>(m_drawCall)].m_queue;
}

// ---- Quads

std::vector<UIVertex>& UIWidget::QuadsFor(std::vector<Geometry>& out, const Shared<const Texture>& texture, Blend blend)
{
    // An entry with the same texture and blend wins; otherwise the first one without quads is
    // taken over. Add the quads before asking for another place: until then the entry counts as
    // free, and a new entry in the list may move the one that the reference points into.
    Geometry* free = nullptr;
    for (Geometry& part : out) {
        if (part.m_texture.get() == texture.get() && part.m_blend == blend)
            return part.m_vertices;
        if (!free && part.m_vertices.empty())
            free = &part;
    }
    if (!free)
        free = &out.emplace_back();
    free->m_texture = texture;
    free->m_blend = blend;
    return free->m_vertices;
}

void UIWidget::AddQuad(std::vector<UIVertex>& quads, const Vec2& min, const Vec2& max, const Vec2& uvMin, const Vec2& uvMax,
    u32 bottomColor, u32 topColor)
{
    // Goes round from the bottom left over the top left, the same order as WorldCorners.
    quads.push_back({min, uvMin, bottomColor});
    quads.push_back({{min.x, max.y}, {uvMin.x, uvMax.y}, topColor});
    quads.push_back({max, uvMax, topColor});
    quads.push_back({{max.x, min.y}, {uvMax.x, uvMin.y}, bottomColor});
}

void UIWidget::Refill()
{
    // Clearing keeps the memory, and the textures stay until Fill is done, so that QuadsFor finds
    // the same entry for the same picture again.
    for (Geometry& part : m_geometry)
        part.m_vertices.clear();
    Loop::Guarded("the look of a widget", [&] { Fill(m_geometry); });
    // Starts inside out, so that the first vertex sets both corners. Without any vertex it stays
    // so, which the last check turns into an empty area at the origin.
    m_drawnMin = Vec2(INFINITY);
    m_drawnMax = Vec2(-INFINITY);
    for (Geometry& part : m_geometry) {
        // An entry kept only for its memory must not hold on to a picture that is no longer shown.
        if (part.m_vertices.empty())
            part.m_texture = nullptr;
        for (const UIVertex& vertex : part.m_vertices) {
            m_drawnMin = glm::min(m_drawnMin, vertex.m_position);
            m_drawnMax = glm::max(m_drawnMax, vertex.m_position);
        }
    }
    if (m_drawnMin.x > m_drawnMax.x)
        m_drawnMin = m_drawnMax = Vec2(0);
}

// ---- Its panel

void UIWidget::JoinPanel()
{
    UIPanel* panel = UIPanel::Of(Object());
    if (panel != m_panel.Get()) {
        // Must run while m_panel is still the old one, because it takes the widget out of that
        // panel's list.
        LeavePanel();
        m_panel = panel;
        if (panel)
            panel->m_widgets.push_back(this);
    }
    if (panel) {
        panel->m_isUnsorted = true; // also in the same panel the widget above may be another
        panel->MarkChanged();
    }
}

void UIWidget::LeavePanel()
{
    if (UIPanel* panel = m_panel.Get()) {
        // The panel's list holds plain pointers, so a widget has to leave it before it goes away.
        std::erase(panel->m_widgets, this);
        panel->m_isUnsorted = true;
        panel->MarkChanged();
    }
    m_panel = nullptr;
    // The index belonged to the old panel's draw calls and means nothing in another one.
    m_drawCall = -1;
}

bool UIWidget::FollowPlace()
{
    // Two steps keep this cheap: an unchanged version ends it at once, and the panel is looked for
    // again only if the mark of the parents differs too.
    const u64 version = Object().PlaceVersion();
    if (std::exchange(m_placeVersion, version) == version)
        return false;
    const u64 parents = UIPanel::MarkOfParents(Object());
    if (std::exchange(m_parents, parents) != parents)
        JoinPanel();
    return true;
}

void UIWidget::OnEnable()
{
    // Noted here so that FollowPlace does not join again for parents that are known already.
    m_parents = UIPanel::MarkOfParents(Object());
    JoinPanel();
    m_isChanged = true;
    // Set before FitCollider: a collider that already has the widget's size and centre then counts
    // as fitted, and one with other values is left alone.
    m_fittedSize = Vec2(m_width, m_height);
    m_fittedCenter = (LocalMin() + LocalMax()) * 0.5f;
    FitCollider();
    FollowAnchors(m_anchorUpdate == AnchorUpdate::OnUpdate && IsAnchored());
    if (m_anchorUpdate != AnchorUpdate::OnStart)
        UpdateAnchors();
}

void UIWidget::Start()
{
    if (m_anchorUpdate == AnchorUpdate::OnStart)
        UpdateAnchors();
}

void UIWidget::OnDisable()
{
    LeavePanel();
    FollowAnchors(false);
}

void UIWidget::OnSettings()
{
    // Does for all settings at once what the setters do one by one, but sends no m_onChange.
    if (UIPanel* panel = m_panel.Get())
        panel->m_isUnsorted = true;
    MarkChanged();
    FitCollider();
}

void UIWidget::FitCollider()
{
    BoxCollider* collider = m_resizesCollider ? Object().Get<BoxCollider>() : nullptr;
    if (!collider)
        return;
    // A size of 0 means that nobody has set one. If the last fit was 100 x 100 and somebody made
    // it 140 x 60, the collider keeps that through later calls of SetSize.
    const bool isOurs =
        collider->m_size == Vec3(0) || (Vec2(collider->m_size) == m_fittedSize && Vec2(collider->m_center) == m_fittedCenter);
    if (!isOurs)
        return;
    m_fittedSize = Vec2(m_width, m_height);
    m_fittedCenter = (LocalMin() + LocalMax()) * 0.5f;
    // The collider is at least 1 deep; a greater depth and the centre's z stay as they were.
    collider->m_size = Vec3(m_fittedSize, std::max(collider->m_size.z, 1.0f));
    collider->m_center = Vec3(m_fittedCenter, collider->m_center.z);
}

// ---- Copies

namespace {

SceneObject& Settle(SceneObject& copy, std::string name)
{
    copy.SetName(std::move(name));
    // The copy must already hang below its parent here.
    copy.SetLayerOfTree(copy.Parent()->Layer());
    copy.SetLocalPosition(Vec3(0));
    copy.SetLocalRotation(Quat(1, 0, 0, 0));
    copy.SetLocalScale(Vec3(1));
    return copy;
}

} // namespace

SceneObject& AddChild(SceneObject& parent, const SceneObject& original)
{
    return Settle(Instantiate(original, &parent), original.Name());
}
SceneObject& AddChild(SceneObject& parent, const Template& original)
{
    return Settle(Instantiate(original, &parent), original.Name());
}

// ---- Anchors

namespace {

struct Rect {
    Vec2 m_min, m_max;
};

/// What the sides of an anchored widget hold on to, in the target's own place.
Rect RectOf(const SceneObject& target)
{
    // The object's widget goes before its panel's clip region, and that before the screen, which
    // lies centred on the origin. Anything else is a single point, where only the anchor's offset
    // counts.
    if (const UIWidget* widget = target.Get<UIWidget>())
        return {widget->LocalMin(), widget->LocalMax()};
    const UIPanel* panel = target.Get<UIPanel>();
    if (panel && panel->m_clipping != Clipping::None) {
        const Vec2 center = panel->m_clipCenter + panel->m_clipOffset;
        return {center - panel->m_clipSize * 0.5f, center + panel->m_clipSize * 0.5f};
    }
    const UIRoot* root = UIRoot::Current();
    if (root && (panel || target.Get<UIRoot>()))
        return {-root->Size() * 0.5f, root->Size() * 0.5f};
    return {Vec2(0), Vec2(0)};
}

std::string PathTo(const SceneObject& from, const SceneObject& target)
{
    std::string path;
    const SceneObject* common = &from;
    // Climbs until the target lies below: from Button to its sibling Title the path is "../Title".
    // Objects without a common parent give an empty path, which IsAnchored takes as not tied.
    while (common && !target.IsBelow(*common)) {
        path += path.empty() ? ".." : "/..";
        common = common->Parent();
    }
    if (!common)
        return {};
    std::string down;
    for (const SceneObject* at = &target; at != common; at = at->Parent())
        down = down.empty() ? at->Name() : at->Name() + "/" + down;
    return path.empty() || down.empty() ? path + down : path + "/" + down;
}

} // namespace

bool UIWidget::IsAnchored() const
{
    return !m_left.m_target.empty() || !m_right.m_target.empty() || !m_bottom.m_target.empty() || !m_top.m_target.empty();
}

SceneObject* UIWidget::AnchorObject(UIAnchor& anchor) const
{
    // A found object is kept, while a path that led nowhere is tried again at the next call.
    if (anchor.m_object || anchor.m_target.empty())
        return anchor.m_object.Get();
    SceneObject* at = &Object();
    std::string_view path = anchor.m_target;
    while (at && path.starts_with("..")) {
        at = at->Parent();
        path.remove_prefix(path.starts_with("../") ? 3 : 2);
    }
    anchor.m_object = at && !path.empty() ? at->Child(path) : at;
    return anchor.m_object.Get();
}

void UIWidget::SetAnchor(SceneObject* target, int left, int bottom, int right, int top)
{
    const std::string path = target ? PathTo(Object(), *target) : std::string();
    // Left and bottom start from the target's low edge, right and top from its high one. An inset
    // of 10 on all sides is therefore 10, 10, -10, -10.
    m_left = {path, 0, left, target};
    m_bottom = {path, 0, bottom, target};
    m_right = {path, 1, right, target};
    m_top = {path, 1, top, target};
    // An inactive widget is not listed here; OnEnable does that later.
    FollowAnchors(IsAnchored() && IsActive() && m_anchorUpdate == AnchorUpdate::OnUpdate);
    UpdateAnchors();
}

void UIWidget::FollowAnchors(bool follow)
{
    // This flag keeps the widget from being listed twice.
    if (std::exchange(m_followsAnchors, follow) == follow)
        return;
    std::vector<UIWidget*>& followers = Single<UISystem>().m_anchored;
    if (follow)
        followers.push_back(this);
    else
        std::erase(followers, this);
}

UIWidget::Sides UIWidget::AnchoredSides()
{
    Sides sides;
    const SceneObject* parent = Object().Parent();
    const SceneObject* last = nullptr;
    Rect rect{};
    const auto find = [&](UIAnchor& anchor, int axis) -> std::optional<float> {
        const SceneObject* target = AnchorObject(anchor);
        if (!target)
            return std::nullopt;
        if (target != last) { // most widgets hold on to one target with all sides
            last = target;
            // A target that is anchored itself has to be placed first, or its old size and
            // position would be used.
            if (UIWidget* widget = target->Get<UIWidget>(); widget && !widget->m_isInPlace && widget->IsAnchored())
                widget->UpdateAnchors();
            rect = RectOf(*target);
            // The parent's rectangle is already in the space of the widget's position. Others go
            // through the world into it, and min and max put the corners in order again if a turn
            // or a mirroring swapped them.
            if (target != parent) {
                const Vec3 one = target->ToWorld({rect.m_min, 0}), other = target->ToWorld({rect.m_max, 0});
                const Vec2 a(parent ? parent->ToLocal(one) : one), b(parent ? parent->ToLocal(other) : other);
                rect = {glm::min(a, b), glm::max(a, b)};
            }
        }
        // From -100 to 100, a part of 1 with an offset of -10 gives 90.
        return rect.m_min[axis] + (rect.m_max[axis] - rect.m_min[axis]) * anchor.m_part + static_cast<float>(anchor.m_offset);
    };
    sides.m_left = find(m_left, 0);
    sides.m_right = find(m_right, 0);
    sides.m_bottom = find(m_bottom, 1);
    sides.m_top = find(m_top, 1);
    return sides;
}

void UIWidget::UpdateAnchors()
{
    // Set before the targets are asked, so that two widgets anchored to each other do not call
    // each other for ever.
    m_isInPlace = true;
    if (!IsAnchored())
        return;
    const Sides sides = AnchoredSides();
    SceneObject& object = Object();
    const Vec3 scale = object.LocalScale();
    // The room is in the parent's units and the size in the widget's: 300 at a scale of 0.5 makes
    // 600. With a side untied or a scale of 0 the present size stays.
    const auto length = [](const std::optional<float>& from, const std::optional<float>& to, float unit, int present) {
        return from && to && unit != 0 ? static_cast<int>(std::lround((*to - *from) / unit)) : present;
    };
    // Comes before the position, which needs the size as SetSize left it.
    SetSize(length(sides.m_left, sides.m_right, scale.x, m_width), length(sides.m_bottom, sides.m_top, scale.y, m_height));

    // The size may differ from the room between the sides, by rounding or by its aspect: then it is centred there.
    const auto place = [](const std::optional<float>& from, const std::optional<float>& to, float size, float pivot,
                           float present) {
        if (from && to)
            return (*from + *to - size) * 0.5f + size * pivot;
        // One tied side places the widget and leaves its size: 100 wide with a centred pivot, a
        // left side at 10 puts the pivot at 60, a right side at 200 puts it at 150.
        return from ? *from + size * pivot : to ? *to - size * (1 - pivot) : present;
    };
    const Vec2 pivot = PivotOffset();
    Vec3 position = object.LocalPosition();
    position.x = place(sides.m_left, sides.m_right, static_cast<float>(m_width) * scale.x, pivot.x, position.x);
    position.y = place(sides.m_bottom, sides.m_top, static_cast<float>(m_height) * scale.y, pivot.y, position.y);
    // Leaves out differences that come from rounding, so that a widget at rest is not moved in
    // each layout.
    if (glm::distance(Vec2(position), Vec2(object.LocalPosition())) > 1e-3f)
        object.SetLocalPosition(position);
}

} // namespace engine
