/*
 * Shows a stack of cells of which the top one can be dragged or thrown aside to uncover the
 * previous or next. Init selects cell 0; Press, Drag and LetGo then move the top cell, bring up a
 * neighbour below it and choose where it slides. Update carries the slide out, and Arrive either
 * makes the neighbour the new top or hides it again. A positive distance, to the right or down,
 * leads to the previous item, a negative one to the next. In dynamic mode a few cells serve many
 * items, and SyncCell must give their number before anything can switch.
 */
#include "client/ui/widgets/lists/UIOverlappedGrid.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Clock.h"
#include "engine/ui/UITouch.h"

COMPONENT(UIOverlappedGrid)

namespace {

constexpr float kNothing = 1e-4f;

/// Where a touch meets the plane through a point.
std::optional<Vec3> HitOnPlane(const Camera& camera, const Vec2& screenPosition, const Vec3& point, const Vec3& normal)
{
    const Ray ray = camera.ScreenToRay(screenPosition);
    const float towards = glm::dot(ray.m_direction, normal);
    // A ray almost parallel to the plane would meet it nowhere or extremely far away.
    if (std::abs(towards) < 1e-6f)
        return std::nullopt;
    return ray.m_origin + ray.m_direction * (glm::dot(point - ray.m_origin, normal) / towards);
}

void SetDepth(UIWidget& widget, int depth) { widget.SetDepth(depth); }
void SetDepth(UIPanel& panel, int depth) { panel.m_depth = depth; }

/// The lowest comes to lie right above where the highest was.
template <class T>
void Lift(const std::vector<T*>& all, std::vector<std::pair<Ref<T>, int>>& before)
{
    if (all.empty())
        return;
    // Depths 3, 5 and 8 rise by 8 - 3 + 1 = 6 to 9, 11 and 14: the order stays, and the lowest
    // clears the old highest. The old depths are kept for PutBack.
    const auto [lowest, highest] = std::ranges::minmax(all, {}, &T::m_depth);
    const int step = highest->m_depth - lowest->m_depth + 1;
    for (T* one : all) {
        before.emplace_back(one, one->m_depth);
        SetDepth(*one, one->m_depth + step);
    }
}

template <class T>
void PutBack(std::vector<std::pair<Ref<T>, int>>& before)
{
    // The list is emptied as it is taken, so a second call changes nothing. Objects that are gone
    // by now are skipped.
    for (const auto& [one, depth] : std::exchange(before, {}))
        if (one)
            SetDepth(*one, depth);
}

} // namespace

UIOverlappedGrid::SwitchDirection UIOverlappedGrid::SideOf(float distance)
{
    return distance > kNothing    ? SwitchDirection::Positive
           : distance < -kNothing ? SwitchDirection::Negative
                                  : SwitchDirection::None;
}

Vec3 UIOverlappedGrid::PlaceOf(float distance) const
{
    // Local y points up, so a positive vertical distance has to be negated to go down.
    const Vec3 way = m_DragMode == DragMode::Horizontal ? Vec3(distance, 0, 0) : Vec3(0, -distance, 0);
    return m_OverlapCenter + Vec3(0, 0, m_ExtraDepth) + way;
}

// ---- Cells

SceneObject* UIOverlappedGrid::CellAt(int cell) const
{
    // An index of -1 stands for no cell, so callers can pass m_top and m_neighbour untested.
    return cell >= 0 && cell < std::ssize(m_cells) ? m_cells[static_cast<std::size_t>(cell)].Get() : nullptr;
}
UIOverlappedCell* UIOverlappedGrid::Told(int cell) const
{
    const SceneObject* object = CellAt(cell);
    return object ? object->Get<UIOverlappedCell>() : nullptr;
}

void UIOverlappedGrid::ShowCell(int cell, int index) const
{
    if (SceneObject* object = CellAt(cell))
        object->SetActive(true);
    if (UIOverlappedCell* told = Told(cell))
        told->OnCellShow(index);
}

void UIOverlappedGrid::SelectCell(int cell, int index)
{
    // This centres m_top and not the given cell, so m_top must be set before the call.
    MoveTop(0);
    if (UIOverlappedCell* told = Told(cell))
        told->OnCellSelect(index);
}

void UIOverlappedGrid::HideCell(int cell) const
{
    SceneObject* object = CellAt(cell);
    if (!object)
        return;
    // Back in the middle, the cell is in place when it is next shown as a neighbour. It is told
    // while still active.
    object->SetLocalPosition(m_OverlapCenter);
    if (UIOverlappedCell* told = Told(cell))
        told->OnCellHide();
    object->SetActive(false);
}

void UIOverlappedGrid::AddCell()
{
    if (!m_CellPrefab)
        return;
    SceneObject& object = AddChild(Object(), *m_CellPrefab);
    object.SetLocalScale(m_CellPrefab->LocalScale());
    object.SetActive(true);
    object.SetLocalPosition(m_OverlapCenter);
    UIOverlappedCell* cell = object.Get<UIOverlappedCell>();
    // A prefab without the cell component leaves nothing behind and is not counted.
    if (!cell) {
        Destroy(&object);
        return;
    }
    // The number is taken before the cell is appended, so it equals its index in m_cells.
    cell->OnCellCreate(*this, static_cast<int>(m_cells.size()));
    m_cells.emplace_back(&object);
    ++m_itemCount;
    object.SetActive(false);
}

// ---- Beginning

void UIOverlappedGrid::InitGrid(int nCellCount)
{
    if (m_isReady)
        ClearGrid(true);
    Init(nCellCount, true);
}

void UIOverlappedGrid::ReInitGrid()
{
    // The existing cells are kept and the grid returns to item 0; a dynamic one needs SyncCell
    // again.
    if (!m_isReady)
        return;
    ClearGrid(false);
    Init(0, false);
}

void UIOverlappedGrid::Init(int nCellCount, bool needInit)
{
    const bool isDynamic = m_CellMode == CellMode::Dynamic;
    m_isReady = true;
    m_needSync = isDynamic;
    // A dynamic grid asked for fewer than two cells gets none, and the warning below follows.
    if (needInit && (!isDynamic || nCellCount >= 2)) // the top cell and a neighbour
        for (int i = 0; i < nCellCount; ++i)
            AddCell();
    if (m_cells.empty()) {
        Log::Warning("UIOverlappedGrid {0} error.CellList can not be empty", isDynamic ? "DynamicInit" : "StaticInit");
        return;
    }
    m_currentIndex = 0;
    m_top = 0;
    ShowCell(0, 0);
    SelectCell(0, 0);
}

void UIOverlappedGrid::ClearGrid(bool needClear)
{
    m_isReady = m_isSliding = false;
    m_needSync = true;
    m_top = m_neighbour = -1;
    m_currentIndex = m_neighbourIndex = m_touches = 0;
    m_slideTo = m_distance = 0;
    for (int i = static_cast<int>(m_cells.size()) - 1; i >= 0; --i)
        needClear ? Destroy(CellAt(i)) : HideCell(i);
    if (needClear) {
        m_cells.clear();
        m_itemCount = 0;
    }
    // Cells that survive get their own alpha, scale and depths back, even if a drag was cut short.
    RestoreLooks();
}

void UIOverlappedGrid::SyncCell(int nCellIndex, int nCellCount)
{
    if (m_CellMode != CellMode::Dynamic)
        return;
    // Just the numbers change here. The visible cell hears of them through RefreshCell or
    // ShowGrid.
    m_currentIndex = nCellIndex;
    m_itemCount = nCellCount;
    m_needSync = false;
}

void UIOverlappedGrid::ShowGrid()
{
    for (int i = 0; m_isReady && i < std::ssize(m_cells); ++i)
        i == m_top ? ShowCell(i, m_currentIndex) : HideCell(i);
}

void UIOverlappedGrid::RefreshCell()
{
    m_touches = 0;
    if (UIOverlappedCell* cell = m_isReady && !m_isSliding ? Told(m_top) : nullptr)
        cell->OnCellRefresh(m_currentIndex);
}

// ---- The neighbour

bool UIOverlappedGrid::CanSwitch(SwitchDirection direction) const
{
    switch (direction) {
    // Of five items, index 0 has no previous and index 4 no next one, as 4 + 1 is not below 5.
    case SwitchDirection::Positive: return !m_needSync && m_currentIndex >= 1;
    case SwitchDirection::Negative: return !m_needSync && m_currentIndex >= 0 && m_currentIndex + 1 < m_itemCount;
    case SwitchDirection::None: break;
    }
    return true;
}

bool UIOverlappedGrid::ShowNeighbour(SwitchDirection direction)
{
    // The old neighbour goes first, so there is at most one below the top. With None this is all
    // that happens.
    HideCell(std::exchange(m_neighbour, -1));
    m_neighbourIndex = -1;
    if (direction == SwitchDirection::None || m_top < 0 || !CanSwitch(direction))
        return false;
    const int step = direction == SwitchDirection::Positive ? -1 : 1, count = static_cast<int>(m_cells.size());
    int cell = m_top + step;
    if (m_CellMode == CellMode::Dynamic)
        cell = (cell + count) % count;
    if (cell < 0 || cell >= count)
        return false;
    m_neighbour = cell;
    m_neighbourIndex = m_currentIndex + step;
    ShowCell(m_neighbour, m_neighbourIndex);
    LiftTop();
    return true;
}

/// Cells are copies with the same depths, and only those say what covers what.
void UIOverlappedGrid::LiftTop()
{
    const SceneObject* top = CellAt(m_top);
    // Depths already kept mean the top is lifted; a second lift would keep the raised depths as
    // the original ones.
    if (!top || !m_widgetDepths.empty())
        return;
    Lift(top->AllBelow<UIWidget>(Inactive::Include), m_widgetDepths);
    Lift(top->AllBelow<UIPanel>(Inactive::Include), m_panelDepths);
}

void UIOverlappedGrid::DragNext() { ShowNeighbour(SwitchDirection::Negative); }
void UIOverlappedGrid::DragPrevious() { ShowNeighbour(SwitchDirection::Positive); }

/// The farther the top cell is away, the larger and clearer it is.
void UIOverlappedGrid::UpdateNeighbour()
{
    SceneObject* neighbour = CellAt(m_neighbour);
    // The distance is divided by m_BoundsDis below.
    if (!neighbour || m_BoundsDis < kNothing)
        return;
    const float part = std::abs(m_distance) / m_BoundsDis;
    if (m_Zoom) {
        // The scale is kept on the first change alone; later calls would find one that is already
        // altered.
        if (std::ranges::find(m_scales, neighbour, [](const auto& kept) { return kept.first.Get(); }) == m_scales.end())
            m_scales.emplace_back(neighbour, neighbour->LocalScale());
        // From 0.8, halfway out gives 0.8 + 0.2 * 0.5 = 0.9, and the bound gives 1.
        const float scale = m_ZoomOnShow + (1 - m_ZoomOnShow) * part;
        neighbour->SetLocalScale({scale, scale, 1});
    }
    if (!m_Alpha)
        return;
    for (UIWidget* widget : neighbour->AllBelow<UIWidget>(Inactive::Include)) {
        if (std::ranges::find(m_alphas, widget, [](const auto& kept) { return kept.first.Get(); }) == m_alphas.end())
            m_alphas.emplace_back(widget, widget->m_color.a);
        // All widgets of the cell get the same alpha for now, whatever their own was; RestoreLooks
        // returns it.
        widget->SetAlpha(m_AlphaOnShow + (1 - m_AlphaOnShow) * part);
    }
}

void UIOverlappedGrid::RestoreLooks()
{
    for (const auto& [widget, alpha] : std::exchange(m_alphas, {}))
        if (widget)
            widget->SetAlpha(alpha);
    for (const auto& [cell, scale] : std::exchange(m_scales, {}))
        if (cell)
            cell->SetLocalScale(scale);
    PutBack(m_widgetDepths);
    PutBack(m_panelDepths);
}

// ---- Touches

void UIOverlappedGrid::Press(bool pressed)
{
    if (!IsActive())
        return;
    m_isPressed = pressed;
    // Touches are counted, so lifting one of two fingers does not let go.
    m_touches += pressed ? 1 : -1;
    if (pressed) {
        // A new touch catches a sliding cell where it is: m_distance stays and the throw is lost.
        m_throw = 0;
        m_isSliding = false;
        m_slideTo = 0;
        m_lastHit = UITouches::LastHit();
    } else if (m_touches <= 0) {
        m_touches = 0;
        LetGo();
    }
}

void UIOverlappedGrid::Drag(const Vec2& /*delta*/)
{
    UITouch* touch = UITouches::Current();
    const Camera* camera = UITouches::CurrentCamera();
    if (!IsActive() || !touch || !camera)
        return;
    touch->m_clicks = ClickNotification::BasedOnDelta;
    // The plane runs through the last hit, so the cell keeps up with the finger.
    const std::optional<Vec3> hit = HitOnPlane(*camera, touch->m_position, m_lastHit, Object().Forward());
    if (!hit)
        return;
    // Subtracting two local points leaves the movement in the grid's own units.
    const Vec3 way = Object().ToLocal(*hit) - Object().ToLocal(std::exchange(m_lastHit, *hit));
    MoveBy(m_DragMode == DragMode::Horizontal ? way.x : -way.y);
}

void UIOverlappedGrid::MoveTop(float distance)
{
    m_distance = distance;
    if (SceneObject* top = CellAt(m_top))
        top->SetLocalPosition(PlaceOf(distance));
}

void UIOverlappedGrid::MoveBy(float way)
{
    if (std::abs(way) < kNothing || !CellAt(m_top))
        return;
    float distance = std::clamp(m_distance + way, -m_BoundsDis, m_BoundsDis);
    // Crossing the middle needs the neighbour of the other side. Back in the middle the side is
    // None, so ShowNeighbour hides the old one and returns false.
    if (const SwitchDirection side = SideOf(distance); side != SideOf(m_distance) && !ShowNeighbour(side))
        distance = 0; // it does not leave the middle for nobody
    // What counts is the movement after clamping, so pushing against the bound adds no throw.
    m_throw += (distance - m_distance) * m_Inertia;
    MoveTop(distance);
    UpdateNeighbour();
}

void UIOverlappedGrid::LetGo()
{
    // The place the throw would reach decides, not the present one. At 80 with a throw of 40 and a
    // switch distance of 100, the end is 120 and the cell goes out.
    const float end = std::clamp(m_distance + std::exchange(m_throw, 0.0f), -m_BoundsDis, m_BoundsDis);
    if (!CellAt(m_top))
        return;
    const SwitchDirection from = SideOf(m_distance), to = SideOf(end);
    const bool isFar = std::abs(end) >= m_SwitchDis && to != SwitchDirection::None;
    // A throw across the middle returns the cell, as the neighbour shown belongs to the other
    // side. From the middle itself none is shown yet, so ShowNeighbour both tests for one and
    // brings it up.
    const bool goesOut = isFar && (from == to || (from == SwitchDirection::None && ShowNeighbour(to)));
    m_slideTo = goesOut ? std::copysign(m_BoundsDis, end) : 0;
    m_isSliding = true;
}

void UIOverlappedGrid::Slide()
{
    const float rest = m_slideTo - m_distance;
    if (std::abs(rest) < kNothing)
        return Arrive();
    // m_Speed is a step per frame: a rest of 25 at speed 10 takes 10, 10 and 5. The last step
    // lands exactly, and the next call arrives.
    MoveTop(std::abs(rest) > m_Speed ? m_distance + std::copysign(m_Speed, rest) : m_slideTo);
    UpdateNeighbour();
}

void UIOverlappedGrid::Arrive()
{
    // The neighbour must have its full look back before it becomes the top.
    RestoreLooks();
    m_isSliding = false;
    const bool wentOut = std::exchange(m_slideTo, 0.0f) != 0;
    if (!wentOut || m_neighbour < 0) {
        ShowNeighbour(SwitchDirection::None);
        return;
    }
    HideCell(m_top);
    // Both numbers move over before SelectCell, which centres m_top.
    m_top = std::exchange(m_neighbour, -1);
    m_currentIndex = std::exchange(m_neighbourIndex, -1);
    SelectCell(m_top, m_currentIndex);
}

void UIOverlappedGrid::Update()
{
    constexpr float kDamping = 0.79762f; // of a throw, in each frame
    if (m_isSliding && CellAt(m_top))
        Slide();
    UpdateScroll();
    // A finger that rests before letting go loses its throw: after ten frames about a tenth is
    // left.
    m_throw *= kDamping;
}

// ---- The thumb

void UIOverlappedGrid::Awake()
{
    if (!m_ScrollSprite)
        return;
    const bool isHorizontal = m_ScrollMode == ScrollMode::Horizontal;
    const Vec3 way = isHorizontal ? Vec3(m_ScrollLen, 0, 0) : Vec3(0, m_ScrollLen, 0);
    // The difference of two converted points keeps direction and length without the grid's
    // position.
    m_scrollWay = Object().ToWorld(way) - Object().ToWorld(Vec3(0));
    const SceneObject& thumb = m_ScrollSprite->Object();
    const SceneObject* parent = thumb.Parent();
    // The thumb's scale counts in its parent's units, so the length is converted again if that is
    // another object.
    const Vec3 seen = parent && parent != &Object() ? parent->ToLocal(m_scrollWay) - parent->ToLocal(Vec3(0)) : way;
    m_scrollScale = thumb.LocalScale();
    (isHorizontal ? m_scrollScale.x : m_scrollScale.y) = isHorizontal ? seen.x : seen.y;
}

void UIOverlappedGrid::Start()
{
    if (!m_ScrollSprite)
        return;
    PlaceThumb();
    m_ScrollSprite->SetAlpha(0);
}

void UIOverlappedGrid::PlaceThumb() const
{
    const bool isHorizontal = m_ScrollMode == ScrollMode::Horizontal;
    // Before there is any item this acts as one item at index 0, which also avoids a division by
    // zero.
    const int count = std::max(m_shownCount, 1), index = std::clamp(m_shownIndex, 0, count - 1);
    Vec3 scale = m_scrollScale;
    (isHorizontal ? scale.x : scale.y) /= static_cast<float>(count);
    SceneObject& thumb = m_ScrollSprite->Object();
    thumb.SetLocalScale(scale);
    // With five items the thumb is a fifth of the track long, and index 2 puts it two fifths
    // along, downwards if vertical.
    const float part = static_cast<float>(index) / static_cast<float>(count);
    if (m_ScrollPos)
        thumb.SetPosition(m_ScrollPos->Position() + m_scrollWay * (isHorizontal ? part : -part));
}

void UIOverlappedGrid::UpdateScroll()
{
    if (!m_ScrollSprite)
        return;
    const bool isWanted =
        m_ScrollShow == ScrollShow::Always || (m_ScrollShow == ScrollShow::Dragging && (m_isSliding || m_touches > 0));
    // The thumb moves while it is wanted; a change made in the meantime is caught up when it next
    // appears.
    if (isWanted && (m_shownIndex != m_currentIndex || m_shownCount != m_itemCount)) {
        m_shownIndex = m_currentIndex;
        m_shownCount = m_itemCount;
        PlaceThumb();
    }
    // At 2 per second a full fade takes half a second.
    const float alpha = std::clamp(m_ScrollSprite->m_color.a + (isWanted ? 2 : -2) * Clock::Delta(), 0.0f, 1.0f);
    m_ScrollSprite->SetAlpha(alpha);
}
