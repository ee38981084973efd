/*
 * Scrolls, centres and arranges lists of widgets, and reuses their rows. A scroll view moves its
 * own object and shifts its panel's clip offset the opposite way, so the window stays in place
 * while the content passes through it. Touches come in through UIDragScrollView; the distance
 * dragged becomes momentum, and LateUpdate then glides or springs until the view rests.
 * UICenterOnChild acts when a press ends and steers that spring to a child. Grid and table place
 * their children once per Reposition, while UIWrapContent moves its rows along whenever the clip
 * moves.
 */
#include "engine/ui/UILists.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/scene/Clock.h"
#include "engine/ui/UISystem.h"
#include "engine/ui/UITweens.h"

namespace engine {

COMPONENT(UIScrollView)
COMPONENT(UIDragScrollView)
COMPONENT(UICenterOnChild)
COMPONENT(UIGrid)
COMPONENT(UITable)
COMPONENT(UIWrapContent)

// ---- WidgetBounds

void WidgetBounds::Add(const Vec2& point)
{
    // The first point sets both ends; otherwise the bounds would also take in the origin.
    m_min = m_isEmpty ? point : glm::min(m_min, point);
    m_max = m_isEmpty ? point : glm::max(m_max, point);
    m_isEmpty = false;
}

namespace {

Vec2 ViewCenter(const UIPanel& panel) { return panel.m_clipCenter + panel.m_clipOffset; }

void AddCorners(WidgetBounds& bounds, const SceneObject& object, const Vec2& min, const Vec2& max, const glm::mat4& toSeer)
{
    const glm::mat4 place = toSeer * object.WorldMatrix();
    // Four corners are needed, because under a rotation any of them may become the outermost.
    for (const Vec2& corner : {min, Vec2(min.x, max.y), max, Vec2(max.x, min.y)})
        bounds.Add(Vec2(place * Vec4(corner, 0, 1)));
}

} // namespace

// The result is in the coordinates of seenFrom. It stays empty if there is no widget, so callers
// have to check m_isEmpty before they use its ends.
WidgetBounds BoundsOf(const SceneObject& object, const SceneObject& seenFrom, Inactive inactive)
{
    WidgetBounds bounds;
    const glm::mat4 toSeer = glm::inverse(seenFrom.WorldMatrix());
    for (const UIWidget* widget : object.AllBelow<UIWidget>(inactive))
        AddCorners(bounds, widget->Object(), widget->LocalMin(), widget->LocalMax(), toSeer);
    return bounds;
}

// ---- UIScrollView: content and view

UIPanel& UIScrollView::Panel() const
{
    // The panel has to be on this very object, since MoveBy balances the object's position against
    // that panel's clip offset.
    if (UIPanel* panel = Object().Get<UIPanel>())
        return *panel;
    throw std::logic_error(Format("the scroll view '{0}' has no panel to move", Object().Path()));
}

const WidgetBounds& UIScrollView::Content() const
{
    // Measures at most once a frame unless InvalidateBounds is called. Scrolling does not make the
    // result stale, because the bounds are in the view's own space and the content moves along
    // with it. Moving or resizing widgets inside the view does.
    if (std::exchange(m_contentFrame, Clock::Frame()) == Clock::Frame())
        return m_content;
    m_content = {};
    const glm::mat4 toPanel = glm::inverse(Object().WorldMatrix());
    for (const UIPanel* panel : Single<UISystem>().Panels()) {
        const SceneObject& place = panel->Object();
        if (!place.IsBelow(Object()))
            continue;
        if (&place != &Object() && panel->m_clipping != Clipping::None) { // a list in the list counts as large as it is seen
            const Vec2 half = panel->m_clipSize * 0.5f;
            AddCorners(m_content, place, ViewCenter(*panel) - half, ViewCenter(*panel) + half, toPanel);
            continue;
        }
        for (const UIWidget* widget : panel->Widgets())
            AddCorners(m_content, widget->Object(), widget->LocalMin(), widget->LocalMax(), toPanel);
    }
    return m_content;
}

// Needed when the content changed after it was measured in the same frame.
void UIScrollView::InvalidateBounds() { m_contentFrame = -1; }
Vec2 UIScrollView::ContentMin() const { return Content().m_min; }
Vec2 UIScrollView::ContentMax() const { return Content().m_max; }

namespace {

/// Half of the region in which nothing fades.
Vec2 ClearHalf(const UIPanel& panel)
{
    const Vec2 softness = panel.m_clipping == Clipping::Soft ? panel.m_clipSoftness : Vec2(0);
    // A view 200 wide with a softness of 20 has a clear half of 80. The lower limit keeps soft
    // edges wider than the view from turning it inside out.
    return glm::max(panel.ViewSize() * 0.5f - softness, Vec2(0));
}

} // namespace

Vec2 UIScrollView::ViewMin() const { return ViewCenter(Panel()) - ClearHalf(Panel()); }
Vec2 UIScrollView::ViewMax() const { return ViewCenter(Panel()) + ClearHalf(Panel()); }

// Drops the axis along which the view does not scroll, and z too.
Vec3 UIScrollView::AlongMovement(const Vec3& units) const
{
    return {m_movement == ScrollMovement::Vertical ? 0 : units.x, m_movement == ScrollMovement::Horizontal ? 0 : units.y, 0};
}

// The way the content would have to go to lie properly in the view, or zero if it does. With a
// view from 0 to 100, content from -30 to 50 fits and has to go 30 to the right to its start;
// content from -250 to 50 is larger and has to go 50, until its right end meets the view's.
Vec2 UIScrollView::Overshoot() const
{
    if (Content().m_isEmpty)
        return Vec2(0);
    const Vec2 viewMin = ViewMin(), viewMax = ViewMax(), min = ContentMin(), max = ContentMax();
    Vec2 way(0);
    // A content that fits lies at the start: left and top.
    if (max.x - min.x <= viewMax.x - viewMin.x || min.x > viewMin.x)
        way.x = viewMin.x - min.x;
    else if (max.x < viewMax.x)
        way.x = viewMax.x - max.x;
    // y grows upwards, so the start is the upper end here and the tests are mirrored against those
    // for x.
    if (max.y - min.y <= viewMax.y - viewMin.y || max.y < viewMax.y)
        way.y = viewMax.y - max.y;
    else if (min.y > viewMin.y)
        way.y = viewMin.y - min.y;
    return Vec2(AlongMovement(Vec3(way, 0)));
}

bool UIScrollView::MayMove() const
{
    if (!m_onlyWhenLarger || Content().m_isEmpty)
        return true;
    // Half a unit of excess is put down to rounding and does not make the view scroll.
    const Vec2 larger = Content().Size() - (ViewMax() - ViewMin());
    return (m_movement != ScrollMovement::Vertical && larger.x > 0.5f) ||
           (m_movement != ScrollMovement::Horizontal && larger.y > 0.5f);
}

// ---- UIScrollView: movement

void UIScrollView::MoveBy(const Vec3& units)
{
    if (units == Vec3(0))
        return;
    Object().SetLocalPosition(Object().LocalPosition() + units);
    // Both have to change together: if the content goes up by 10, the clip offset goes down by 10,
    // and the window keeps its place.
    Panel().SetClipOffset(Panel().m_clipOffset - Vec2(units));
}

// Takes parts from 0 to 1, where (0, 0) is left and top and (1, 1) is right and bottom. Content
// that fits goes to the start, since its room is 0.
void UIScrollView::SetPosition(const Vec2& part)
{
    StopSpring();
    m_momentum = Vec3(0);
    // Items may have been added or moved earlier in this frame.
    InvalidateBounds();
    if (Content().m_isEmpty)
        return;
    // Content 300 wide in a view of 100 has a room of 200; a part of 0.5 puts its left end 100 to
    // the left of the view's.
    const Vec2 room = glm::max(Content().Size() - (ViewMax() - ViewMin()), Vec2(0)) * glm::clamp(part, Vec2(0), Vec2(1));
    const Vec2 way(ViewMin().x - ContentMin().x - room.x, ViewMax().y - ContentMax().y + room.y);
    MoveBy(AlongMovement(Vec3(way, 0)));
}

// The reverse of SetPosition. An axis without room gives 0, which also avoids a division by zero.
Vec2 UIScrollView::Position() const
{
    const Vec2 room = Content().Size() - (ViewMax() - ViewMin());
    const Vec2 gone(ViewMin().x - ContentMin().x, ContentMax().y - ViewMax().y);
    return {room.x > 0 ? std::clamp(gone.x / room.x, 0.0f, 1.0f) : 0, room.y > 0 ? std::clamp(gone.y / room.y, 0.0f, 1.0f) : 0};
}

void UIScrollView::ResetPosition() { SetPosition(Vec2(0)); }

// Brings content back that has left its bounds, at once or by a spring, and tells whether it had
// to. Less than half a unit counts as inside. The momentum ends here, or it would push the content
// out again.
bool UIScrollView::RestrictWithinBounds(bool instant)
{
    InvalidateBounds();
    const Vec2 way = Overshoot();
    if (glm::length(way) < 0.5f)
        return false;
    m_momentum = Vec3(0);
    if (instant)
        MoveBy(Vec3(way, 0));
    else
        SpringTo(Object().LocalPosition() + Vec3(way, 0), 13);
    return true;
}

// Just notes the target, in the parent's space; LateUpdate does the moving. The strength has to be
// above 0, because 0 means that there is no spring.
void UIScrollView::SpringTo(const Vec3& localPosition, float strength)
{
    m_momentum = Vec3(0);
    m_springTarget = localPosition;
    m_springStrength = strength;
    m_isMoving = true;
}

// m_isMoving stays as it is, so LateUpdate still gets to report that the view has stopped.
void UIScrollView::StopSpring() { m_springStrength = 0; }

namespace {

/// Where a list lies in a list, the inner one leaves the finger to the outer one unless it can move itself.
UIScrollView* Around(const UIScrollView& view)
{
    const SceneObject* parent = view.Object().Parent();
    return parent ? parent->GetAbove<UIScrollView>() : nullptr;
}

} // namespace

void UIScrollView::Press(bool isDown)
{
    // A release goes to the view that took the press. Asking MayMove again would part the two if
    // the content changed its size in between.
    if (UIScrollView* outer = Around(*this); outer && !(isDown ? MayMove() : m_isPressed))
        return outer->Press(isDown);
    if (!IsActive() || m_isPressed == isDown)
        return;
    m_isPressed = isDown;
    if (isDown) {
        StopSpring();
        m_momentum = Vec3(0);
        InvalidateBounds();
        return;
    }
    // Movement since the last LateUpdate has not been measured yet and still counts for the throw.
    if (m_moved != Vec3(0))
        MeasureThrow();
    m_isDragged = false;
    // Comes before m_onPressEnded, so that a listener which calls SpringTo, as UICenterOnChild
    // does, replaces this spring.
    if (m_keepsInside && MayMove())
        RestrictWithinBounds(false);
    m_onPressEnded();
}

void UIScrollView::Drag(const Vec2& pixels)
{
    if (UIScrollView* outer = Around(*this); outer && !m_isPressed)
        return outer->Drag(pixels);
    if (!IsActive() || !m_isPressed || !MayMove())
        return;
    if (!std::exchange(m_isDragged, true)) {
        // Without this LateUpdate would not let the view glide after the release.
        m_isMoving = true;
        m_onDragStarted();
    }
    const UISystem& system = Single<UISystem>();
    // The difference of two points turns a distance in pixels into one in the world.
    const Vec3 world = system.ToWorld(pixels) - system.ToWorld(Vec2(0));
    const SceneObject* parent = Object().Parent();
    // ToLocal takes a point, so the parent's position is added to cancel out its own. The result
    // is in the parent's space, as LocalPosition is.
    Vec3 way = AlongMovement(parent ? parent->ToLocal(parent->Position() + world) : world);
    if (m_keepsInside) { // beyond the content it moves with resistance
        const Vec2 beyond = Overshoot();
        // The signs differ when the finger pulls farther out: with 30 to go back, a drag of -10
        // moves the content by -5, while one of 10 counts in full.
        way.x *= beyond.x * way.x < 0 ? 0.5f : 1.0f;
        way.y *= beyond.y * way.y < 0 ? 0.5f : 1.0f;
    }
    MoveBy(way);
    m_moved += way;
}

void UIScrollView::MeasureThrow()
{
    // Several movements may come in one frame, and a finger that rests throws nothing.
    const float seconds = std::max(Clock::UnscaledDelta(), 1e-3f);
    // A third of the old speed stays and the new one is blended in: 12 units in 0.02 seconds are
    // 600 per second, which adds 402 at a momentum amount of 35. Taking m_moved to zero makes the
    // speed of a resting finger die down within a few frames.
    m_momentum = m_momentum * 0.33f + std::exchange(m_moved, Vec3(0)) / seconds * (0.67f * m_momentumAmount / 35);
}

void UIScrollView::Wheel(float delta)
{
    if (UIScrollView* outer = Around(*this); outer && !MayMove())
        return outer->Wheel(delta);
    if (!IsActive() || !MayMove())
        return;
    StopSpring();
    m_isMoving = true;
    // Glide covers about momentum / dampening in total, so the factor cancels out: a step of 50
    // with a dampening of 9 starts at 450 and ends some 50 units on. Further turns add to it.
    const float speed = -delta * m_wheelStep * m_dampening; // it glides one step far
    m_momentum += m_movement == ScrollMovement::Horizontal ? Vec3(-speed, 0, 0) : Vec3(0, speed, 0);
}

void UIScrollView::OnEnable() { InvalidateBounds(); }

// No release reaches the view for a press that it drops here, so the state is cleared without
// telling the listeners.
void UIScrollView::OnDisable()
{
    m_isPressed = m_isDragged = m_isMoving = false;
    m_momentum = m_moved = Vec3(0);
    StopSpring();
}

void UIScrollView::LateUpdate()
{
    // Measured in every frame of the press, even without movement, so that a finger which stops
    // before it lifts throws nothing.
    if (m_isPressed)
        return MeasureThrow();
    if (!m_isMoving)
        return;
    const float seconds = Clock::UnscaledDelta();
    if (m_springStrength > 0) {
        const Vec3 way = m_springTarget - Object().LocalPosition();
        const bool isThere = glm::length(way) < 0.5f;
        // The spring covers a part of what is left and would only creep up to the target, so the
        // last half unit is taken in one go.
        MoveBy(isThere ? way : way * SpringPart(m_springStrength, seconds));
        if (isThere)
            StopSpring();
    } else {
        Glide(seconds);
    }
    m_onMomentumMove();
    // Asked after the move, because Glide may have started a spring at the edge and a listener may
    // have started one too.
    if (m_springStrength > 0 || m_momentum != Vec3(0))
        return;
    m_isMoving = false;
    m_onStoppedMoving();
}

void UIScrollView::Glide(float seconds)
{
    constexpr float kSlowest = 5; // units per second
    const float part = SpringPart(m_dampening, seconds);
    // The distance covered while the speed decays during this frame, not speed times time, so that
    // the glide depends little on the frame rate. Without dampening the division has to be
    // avoided.
    MoveBy(m_dampening > 0 ? m_momentum * (part / m_dampening) : m_momentum * seconds);
    m_momentum *= 1 - part;
    // The decay alone would not reach zero, and the view would not come to report its stop.
    if (glm::length(m_momentum) < kSlowest)
        m_momentum = Vec3(0);
    // Once the content has passed its edge, this ends the momentum and springs back.
    if (m_keepsInside)
        RestrictWithinBounds(false);
}

// ---- UIDragScrollView

void UIDragScrollView::OnEnable()
{
    if (!m_scrollView)
        m_scrollView = Object().GetAbove<UIScrollView>();
    UIEventListener::Get(Object());
}

void UIDragScrollView::OnDisable()
{
    // The view would otherwise remain pressed, as this object is disabled in the middle of a
    // touch. The flag keeps it from ending a press that came from elsewhere.
    if (m_scrollView && std::exchange(m_isDown, false))
        m_scrollView->Press(false);
}

void UIDragScrollView::OnPress(bool isDown)
{
    if (!m_scrollView)
        return;
    m_isDown = isDown;
    if (UITouch* touch = UITouches::Current(); touch && isDown)
        touch->m_clicks = ClickNotification::BasedOnDelta; // A drag does not end in a click.
    m_scrollView->Press(isDown);
}

void UIDragScrollView::OnDrag(const Vec2& pixels)
{
    if (m_scrollView)
        m_scrollView->Drag(pixels);
}

void UIDragScrollView::OnScroll(float delta)
{
    if (m_scrollView)
        m_scrollView->Wheel(delta);
}

// ---- UICenterOnChild

void UICenterOnChild::OnEnable()
{
    m_scrollView = Object().GetAbove<UIScrollView>();
    if (m_scrollView)
        m_scrollView->m_onPressEnded.Add({ActiveLife(), this, &UICenterOnChild::Recenter});
    m_isNew = true;
}

namespace {

/// Where the middle of the view lies for the children of an object.
Vec2 ViewCenterIn(const SceneObject& object, const UIScrollView& view)
{
    // The clip's centre is in the view's space, so it goes through the world into that of the
    // object.
    return Vec2(object.ToLocal(view.Object().ToWorld(Vec3(ViewCenter(view.Panel()), 0))));
}

} // namespace

void UICenterOnChild::Recenter()
{
    if (!m_scrollView)
        return;
    // A throw counts: it comes to rest so much farther.
    const UIScrollView& view = *m_scrollView;
    // This is how far the glide would still go: a momentum of 450 with a dampening of 9 gives 50.
    // The limit of 1 avoids a division by zero.
    const Vec2 thrown = Vec2(view.m_momentum) / std::max(view.m_dampening, 1.0f);
    // The content would move on by that way, so the child to look for lies as far short of the
    // middle now.
    const Vec2 middle = ViewCenterIn(Object(), view) - thrown;
    SceneObject* nearest = nullptr;
    float least = INFINITY;
    for (SceneObject* child : Object().Children()) {
        const float distance = glm::distance(Vec2(child->LocalPosition()), middle);
        if (child->ActiveSelf() && distance < least) {
            least = distance;
            nearest = child;
        }
    }
    // If no child is active this passes null, and CenterOn leaves the view as it is.
    CenterOn(nearest);
}

void UICenterOnChild::CenterOn(SceneObject* child)
{
    if (!m_scrollView)
        m_scrollView = Object().GetAbove<UIScrollView>();
    if (!child || !m_scrollView)
        return;
    // A child chosen before the first Update keeps its place; Recenter would otherwise choose
    // another.
    m_isNew = false;
    const bool isNew = m_centered != child;
    m_centered = child;
    UIScrollView& view = *m_scrollView;
    const SceneObject& panel = view.Object();
    const Vec2 way = ViewCenter(view.Panel()) - Vec2(panel.ToLocal(child->Position()));
    const bool isVertical = view.m_movement != ScrollMovement::Horizontal,
               isHorizontal = view.m_movement != ScrollMovement::Vertical;
    // The way is in the view's own units, and its scale turns it into those of the parent, in
    // which the spring's target is given.
    view.SpringTo(
        panel.LocalPosition() + panel.LocalScale() * Vec3(isHorizontal ? way.x : 0, isVertical ? way.y : 0, 0), m_strength);
    m_isOnTheWay = true;
    // Centring the same child again starts the spring anew but is not reported as a change.
    if (isNew)
        m_onCenter(child);
}

void UICenterOnChild::Update()
{
    if (std::exchange(m_isNew, false))
        Recenter(); // by now the children stand in their places
    // Waits until the view rests, then reports the end once for this journey.
    if (!m_isOnTheWay || !m_scrollView || m_scrollView->IsMoving())
        return;
    m_isOnTheWay = false;
    m_onFinished();
}

// ---- UIGrid

namespace {

/// Pads each run of digits to one length, so that "2" sorts before "10".
std::string SortKey(std::string_view name)
{
    constexpr std::size_t kDigits = 20;
    std::string key;
    while (!name.empty()) {
        // A name that ends in digits finds no other character, so the size stands in for that.
        // "item2" becomes "item", 19 zeros and "2"; "item10" gets 18 zeros before its "10". Longer
        // runs than 20 digits are not padded.
        const std::size_t digits = std::min(name.find_first_not_of("0123456789"), name.size());
        if (digits > 0)
            key.append(kDigits - std::min(digits, kDigits), '0');
        // Without a digit one character is copied, so the loop advances in each round.
        key += name.substr(0, std::max<std::size_t>(digits, 1));
        name.remove_prefix(std::max<std::size_t>(digits, 1));
    }
    return key;
}

} // namespace

// "1" and "01" get the same key, so neither comes before the other.
bool UIGrid::IsNameBefore(const SceneObject* one, const SceneObject* other)
{
    return SortKey(one->Name()) < SortKey(other->Name());
}

std::vector<SceneObject*> UIGrid::GetChildList() const
{
    std::vector<SceneObject*> children = Object().Children();
    if (m_hidesInactive)
        std::erase_if(children, [](const SceneObject* child) { return !child->ActiveSelf(); });
    return children;
}

void UIGrid::Reposition()
{
    ResetPosition(GetChildList());
    m_onReposition();
}

void UIGrid::MoveChild(SceneObject& child, const Vec3& position) const
{
    if (m_movesSmoothly && child.IsActive() && glm::distance(child.LocalPosition(), position) > 0.01f) {
        SpringPosition::Begin(child, position, 15);
        return;
    }
    // A spring still under way would carry the child off to its former target.
    if (SpringPosition* spring = child.Get<SpringPosition>())
        spring->SetEnabled(false);
    child.SetLocalPosition(position);
}

void UIGrid::ResetPosition(const std::vector<SceneObject*>& children)
{
    const Vec2 cell(m_cellWidth, m_cellHeight);
    if (m_arrangement == GridArrangement::CellSnap) {
        for (SceneObject* child : children) {
            Vec3 place = child->LocalPosition();
            // With cells of 100, an x of 140 goes to 100 and one of 160 to 200. A size of 0 leaves
            // that axis alone.
            place.x = cell.x > 0 ? std::nearbyint(place.x / cell.x) * cell.x : place.x;
            place.y = cell.y > 0 ? std::nearbyint(place.y / cell.y) * cell.y : place.y;
            MoveChild(*child, place);
        }
        return;
    }
    const int count = static_cast<int>(children.size());
    // Without a limit there is a single line; the 1 keeps an empty grid from dividing by zero.
    const int perLine = m_maxPerLine > 0 ? m_maxPerLine : std::max(count, 1);
    // Both are the numbers of the last place, counted from 0: 7 children at 3 per line give 2 and
    // 2.
    const int longest = std::min(count, perLine) - 1, lines = (count + perLine - 1) / perLine - 1;
    const bool isHorizontal = m_arrangement == GridArrangement::Horizontal;
    const Vec2 last = Vec2(isHorizontal ? longest : lines, isHorizontal ? lines : longest) * cell;
    const Vec2 pivot = PivotOffsetOf(m_pivot);
    for (int i = 0; i < count; ++i) {
        const int line = i / perLine, place = i % perLine;
        const Vec2 at = Vec2(isHorizontal ? place : line, isHorizontal ? line : place) * cell;
        SceneObject& child = *children[static_cast<std::size_t>(i)];
        // The pivot shifts the whole block: three cells of 100 with a pivot of 0.5 stand at -100,
        // 0 and 100. Lines go downwards, hence the reversed y. The child's z is kept.
        MoveChild(child, {at.x - last.x * pivot.x, last.y * (1 - pivot.y) - at.y, child.LocalPosition().z});
    }
}

// ---- UITable

void UITable::Reposition()
{
    std::vector<std::pair<SceneObject*, WidgetBounds>> cells;
    for (SceneObject* child : Object().Children())
        if (child->ActiveSelf()) {
            cells.emplace_back(child, BoundsOf(*child, Object()));
            // A child without widgets counts as a point, so it still takes up a cell.
            if (cells.back().second.m_isEmpty)
                cells.back().second.Add(Vec2(child->LocalPosition()));
        }
    const std::size_t perRow = m_columns > 0 ? static_cast<std::size_t>(m_columns) : std::max<std::size_t>(cells.size(), 1);
    // The extra row holds a last line that is not full: 7 cells in 3 columns need 7 / 3 + 1 = 3
    // heights.
    std::vector<float> widths(perRow, 0), heights(cells.size() / perRow + 1, 0);
    for (std::size_t i = 0; i < cells.size(); ++i) {
        widths[i % perRow] = std::max(widths[i % perRow], cells[i].second.Size().x);
        heights[i / perRow] = std::max(heights[i / perRow], cells[i].second.Size().y);
    }
    Vec2 corner(0); // the next cell's top left one
    for (std::size_t i = 0; i < cells.size(); ++i) {
        auto& [child, bounds] = cells[i];
        // It is the visible top left corner that is aligned, wherever the child's own origin lies
        // within its bounds.
        const Vec2 way = corner - Vec2(bounds.m_min.x, bounds.m_max.y);
        child->SetLocalPosition(child->LocalPosition() + Vec3(way, 0));
        corner.x += widths[i % perRow] + m_padding.x;
        if (i % perRow == perRow - 1)
            corner = {0, corner.y - heights[i / perRow] - m_padding.y};
    }
    m_onReposition();
}

// ---- UIWrapContent

bool UIWrapContent::FindScrollView()
{
    // Once both are found this returns early, so OnClipMove is connected a single time.
    if (m_scrollView && m_panel)
        return true;
    m_panel = Object().GetAbove<UIPanel>();
    m_scrollView = m_panel ? m_panel->Object().Get<UIScrollView>() : nullptr;
    if (!m_scrollView)
        return false;
    m_isHorizontal = m_scrollView->m_movement == ScrollMovement::Horizontal;
    m_panel->m_onClipMove.Add({this, &UIWrapContent::OnClipMove});
    return true;
}

void UIWrapContent::OnClipMove()
{
    if (IsActive())
        WrapContent();
}

void UIWrapContent::Start()
{
    // The sorting fills m_rows, which the next call lays out.
    SortBasedOnScrollMovement();
    ResetChildPositions();
}

void UIWrapContent::SortBasedOnScrollMovement()
{
    if (!FindScrollView())
        return;
    std::vector<SceneObject*> children = Object().Children();
    // The order starts at the left, or at the top, where y is greatest. Rows at the same place
    // keep their order as children.
    if (m_isHorizontal)
        std::ranges::stable_sort(children, {}, [](const SceneObject* row) { return row->LocalPosition().x; });
    else
        std::ranges::stable_sort(children, std::ranges::greater(), [](const SceneObject* row) { return row->LocalPosition().y; });
    m_rows.assign(children.begin(), children.end());
}

void UIWrapContent::ResetChildPositions()
{
    const float step = static_cast<float>(m_itemSize);
    for (std::size_t i = 0; i < m_rows.size(); ++i)
        if (SceneObject* row = m_rows[i].Get()) {
            const float place = static_cast<float>(i) * step;
            row->SetLocalPosition(m_isHorizontal ? Vec3(place, 0, 0) : Vec3(0, -place, 0));
        }
    RefreshAll();
}

void UIWrapContent::RefreshAll()
{
    for (std::size_t i = 0; i < m_rows.size(); ++i)
        if (SceneObject* row = m_rows[i].Get())
            UpdateItem(*row, static_cast<int>(i));
}

// The item a row shows follows from its place. Vertical lists run downwards, so their numbers
// fall: with an item size of 80, a y of -160 is item -2. Bounds for such a list have to be given
// accordingly.
int UIWrapContent::RealIndex(const SceneObject& row) const
{
    const Vec3& place = row.LocalPosition();
    return m_itemSize == 0 ? 0
                           : static_cast<int>(std::lround((m_isHorizontal ? place.x : place.y) / static_cast<float>(m_itemSize)));
}

void UIWrapContent::UpdateItem(SceneObject& row, int place)
{
    const int index = RealIndex(row);
    if (IsBounded() && IsEnabled()) {
        // The row is switched on before the listener fills it; one outside the bounds is hidden
        // and not filled.
        row.SetActive(IsInBounds(index));
        if (!IsInBounds(index))
            return;
    }
    m_onInitializeItem(&row, place, index);
}

void UIWrapContent::WrapContent()
{
    const int count = static_cast<int>(m_rows.size());
    if (count == 0 || m_itemSize <= 0 || !FindScrollView())
        return;
    const Vec2 center = ViewCenterIn(Object(), *m_scrollView);
    // The middle of the view, counted in items.
    const float middle = (m_isHorizontal ? center.x : center.y) / static_cast<float>(m_itemSize);
    for (int i = 0; i < count; ++i) {
        SceneObject* row = m_rows[static_cast<std::size_t>(i)].Get();
        if (!row)
            continue;
        // Each row shows every count-th item: the one of them that is nearest to the middle of the view.
        const int index = RealIndex(*row);
        // The step is a multiple of the row count, so rows that show different items do not end up
        // on the same one. With 5 rows and the middle at 3.2, the row of item 0 goes to 5, as 3.2
        // / 5 rounds to 1.
        int next =
            index + count * static_cast<int>(std::lround((middle - static_cast<float>(index)) / static_cast<float>(count)));
        // Goes back inside by as few whole rounds as will do: with a least index of 0 and 5 rows,
        // -3 becomes 2.
        if (IsBounded() && next < m_minIndex)
            next += (m_minIndex - next + count - 1) / count * count;
        else if (IsBounded() && next > m_maxIndex)
            next -= (next - m_maxIndex + count - 1) / count * count;
        // If the range is shorter than the number of rows, a row may find no item in it and stays
        // where it is.
        if (next == index || !IsInBounds(next))
            continue;
        Vec3 place = row->LocalPosition();
        (m_isHorizontal ? place.x : place.y) = static_cast<float>(next * m_itemSize);
        row->SetLocalPosition(place);
        // The listener hears just of rows that changed their item, not of each movement.
        UpdateItem(*row, i);
    }
}

} // namespace engine
