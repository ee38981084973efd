/*
 * Ties a thumb on a track to a scroll view in both directions. Set stores a value and Drive moves
 * the view there at once; LateUpdate then reads the view back, so that scrolling by other means
 * moves the thumb too. Both directions rest on Measure, and Show places the thumb by the resulting
 * value and size. Presses and drags become a part of the track in TouchedPart and end in Set.
 */
#include "engine/ui/UIScrollBar.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/UISystem.h"

namespace engine {

COMPONENT(UIScrollBar)

namespace {

constexpr float kShortestThumb = 32; // units

/// How much of a recycled list lies before its first row and after its last one.
std::pair<float, float> RowsNotMade(const UIScrollView& view, bool isVertical)
{
    // Only active rows count as made. With indexes -99 to 0, rows of 50 units and -12 to -3 made,
    // 87 rows or 4350 units are missing below and 3 rows or 150 units above. A vertical bar starts
    // at the top, so there the higher indexes come first.
    const UIWrapContent* list = view.Object().GetBelow<UIWrapContent>();
    if (!list || (!list->m_isBounded && list->m_minIndex == list->m_maxIndex))
        return {};
    int lowest = list->m_maxIndex, highest = list->m_minIndex;
    for (const Ref<SceneObject>& row : list->Rows())
        if (row && row->ActiveSelf()) {
            lowest = std::min(lowest, list->RealIndex(*row));
            highest = std::max(highest, list->RealIndex(*row));
        }
    if (lowest > highest)
        return {};
    const float below = static_cast<float>(std::max(lowest - list->m_minIndex, 0) * list->m_itemSize);
    const float above = static_cast<float>(std::max(list->m_maxIndex - highest, 0) * list->m_itemSize);
    return isVertical ? std::pair(above, below) : std::pair(below, above);
}

} // namespace

void UIScrollBar::Awake() { UIEventListener::Get(Object()); }

UIScrollBar::Extent UIScrollBar::Measure() const
{
    // Callers must have checked that there is a view.
    const UIScrollView& view = *m_scrollView;
    const UIPanel& panel = view.Panel();
    const int axis = m_isVertical ? 1 : 0;
    const float softness = panel.m_clipping == Clipping::Soft ? panel.m_clipSoftness[axis] : 0;
    const float half = std::max(panel.ViewSize()[axis] * 0.5f - softness, 0.0f);
    const float middle = (panel.m_clipCenter + panel.m_clipOffset)[axis];
    const float min = view.ContentMin()[axis], max = view.ContentMax()[axis];
    const auto [before, after] = RowsNotMade(view, m_isVertical);
    // A view of 400 on content of 1000 has room for 600. If the content's top lies 150 above the
    // view's top edge, 150 is scrolled and the value is 0.25.
    return {2 * half, std::max(max - min + before + after - 2 * half, 0.0f),
        before + (m_isVertical ? max - (middle + half) : middle - half - min)};
}

void UIScrollBar::Set(float value, bool notify)
{
    // clamp would let a NaN through, so whatever is not finite becomes 0.
    const float before = std::exchange(m_value, std::isfinite(value) ? std::clamp(value, 0.0f, 1.0f) : 0);
    m_isSet = true;
    Drive();
    Show();
    if (notify && m_value != before)
        m_onChange(this);
}

void UIScrollBar::Drive()
{
    if (!m_scrollView || !m_scrollView->IsActive())
        return;
    // A spring or momentum still running would carry the view away from the place set here.
    m_scrollView->StopSpring();
    m_scrollView->m_momentum = Vec3(0);
    m_scrollView->InvalidateBounds();
    if (m_scrollView->ContentMin() == m_scrollView->ContentMax())
        return;
    const Extent extent = Measure();
    // With room for 600, 150 scrolled and a value of 0.5, the way is 150. Content goes up to show
    // what is below, but left to show what is on the right, hence the signs.
    const float way = m_value * extent.m_room - extent.m_scrolled;
    m_scrollView->MoveBy(m_isVertical ? Vec3(0, way, 0) : Vec3(-way, 0, 0));
    m_scrollView->InvalidateBounds(); // recycled rows may have moved
}

void UIScrollBar::LateUpdate()
{
    if (!m_scrollView || !m_scrollView->IsActive())
        return Show();
    if (std::exchange(m_isSet, false))
        Drive();
    m_scrollView->InvalidateBounds();
    const Extent extent = Measure();
    // Less than half a unit of room counts as fitting, which also keeps the division by the room
    // off zero.
    const bool fits = extent.m_room < 0.5f;
    m_size = fits ? 1 : extent.m_view / (extent.m_view + extent.m_room);
    const float value = fits ? 0 : std::clamp(extent.m_scrolled / extent.m_room, 0.0f, 1.0f);
    const bool hasMoved = std::abs(value - m_value) > 1e-4f;
    if (hasMoved)
        m_value = value;
    Show();
    if (hasMoved)
        m_onChange(this);
}

float UIScrollBar::ThumbPart() const
{
    const UIWidget* track = Object().Get<UIWidget>();
    const int length = !track ? 0 : m_isVertical ? track->m_height : track->m_width;
    return std::min(std::max(m_scrollView ? m_size : 0, kShortestThumb / static_cast<float>(std::max(length, 1))), 1.0f);
}

void UIScrollBar::Show()
{
    UIWidget* track = Object().Get<UIWidget>();
    if (!track)
        return;
    const bool isHidden = m_hidesWhenFitting && m_scrollView && m_size >= 1;
    // The alpha is saved only on the change to hidden; saving it again later would store the 0.
    if (isHidden && !m_trackAlpha) {
        m_trackAlpha = track->m_color.a;
        track->SetAlpha(0);
    } else if (!isHidden && m_trackAlpha) {
        track->SetAlpha(*std::exchange(m_trackAlpha, std::nullopt));
    }
    if (!m_thumb)
        return;

    const int axis = m_isVertical ? 1 : 0;
    const float length = (track->LocalMax() - track->LocalMin())[axis];
    const float thumb = std::round(length * ThumbPart());
    if (m_isVertical)
        m_thumb->SetHeight(static_cast<int>(thumb));
    else
        m_thumb->SetWidth(static_cast<int>(thumb));
    // Value 0 is at the top of a vertical track, so the place counts from the other end. On a
    // track from -100 to 100 a thumb of 80 at value 0.25 begins at -10 and ends at 70, 30 below
    // the top.
    const float low = track->LocalMin()[axis] + (length - thumb) * (m_isVertical ? 1 - m_value : m_value);
    Vec3 place = Object().ToLocal(m_thumb->Object().Position());
    const float wanted = low + thumb * m_thumb->PivotOffset()[axis];
    if (std::abs(std::exchange(place[axis], wanted) - wanted) > 0.05f)
        m_thumb->Object().SetPosition(Object().ToWorld(place));
}

float UIScrollBar::TouchedPart() const
{
    const UIWidget* track = Object().Get<UIWidget>();
    const UITouch* touch = UITouches::Current();
    if (!track || !touch)
        return 0;
    const Vec2 place(Object().ToLocal(Single<UISystem>().ToWorld(touch->m_position)));
    // Not cut to 0 to 1: a finger beyond the track gives a part outside, and Set clamps the value.
    const Vec2 part = (place - track->LocalMin()) / glm::max(track->LocalMax() - track->LocalMin(), Vec2(1));
    return m_isVertical ? 1 - part.y : part.x;
}

void UIScrollBar::OnPress(bool isDown)
{
    if (!isDown)
        return;
    // The thumb starts at the value times the free part. With value 0.5 and a thumb of 0.4 it
    // starts at 0.3, so a press at 0.45 has a grip of 0.15 and moves nothing yet.
    m_grip = TouchedPart() - m_value * (1 - ThumbPart());
    if (m_grip >= 0 && m_grip <= ThumbPart())
        return;
    m_grip = ThumbPart() / 2; // a press beside the thumb brings its middle there
    OnDrag(Vec2(0));
}

void UIScrollBar::OnDrag(const Vec2&)
{
    // A thumb as long as its track has no way to go, and the division would be by zero.
    if (ThumbPart() < 1)
        Set((TouchedPart() - m_grip) / (1 - ThumbPart()));
}

} // namespace engine
