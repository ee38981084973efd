/*
 * Draws editable lines on a sheet and keeps a curve, its control points and their handles in
 * agreement. The control points are the source of a curve: dragging a handle or adding a section
 * changes them, and FillCurve then computes the drawn points and has Draw put the handles in
 * place. Scaling and rotating go another way, mapping a snapshot of drawn and control points
 * alike, so a new snapshot is needed after any other change of shape. Neighbouring sections store
 * their common anchor twice, and both copies must stay equal.
 */
#include "client/dance/tools/lines/LineGroup.h"

#include "client/ui/windows/QVUIRoot.h"
#include "engine/scene/Template.h"

namespace Dance::MusicTool::Editor {

namespace {

constexpr std::size_t kMostLinePoints = 16'384;

} // namespace

COMPONENT(TrackPrefabMain)
COMPONENT(TrackCurveLineCtrl)

Vec2 RotatePoint(const Vec2& v, const Vec2& o, float angle)
{
    const float cos = std::cos(glm::radians(angle)), sin = std::sin(glm::radians(angle));
    const Vec2 arm = v - o;
    return o + Vec2(arm.x * cos - arm.y * sin, arm.x * sin + arm.y * cos);
}

Vec2 ScalePoint(const Vec2& v, const Vec2& o, float s) { return o + (v - o) * s; }

Vec2 CalculateCenterPoint(const std::vector<Vec2>& points)
{
    // This is not the mean of the points: for x values of 0, 1 and 10 the middle is 5. No points
    // give (0, 0).
    Vec2 low = points.empty() ? Vec2(0) : points.front(), high = low;
    for (const Vec2& point : points) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    return (low + high) / 2.0f;
}

std::vector<Vec2> EvenPoints(const LinePointData& line, float spacing)
{
    std::vector<Vec2> points;
    // The added 1 brings in the step that reaches the end: a length of 12 at a spacing of 5 takes
    // the steps 0 to 3, the last at distance 15. An empty line gives no points.
    for (float step = 0; line.PointCount() > 0 && step < line.GetLength() / spacing + 1; ++step)
        points.push_back(line.GetPoint(step * spacing));
    return points;
}

ScreenLine& TrackPrefabMain::NewLine(std::string name, std::vector<Vec2> points, SceneObject* parent) const
{
    ScreenLine& line =
        ScreenLine::Create(std::move(name), parent ? *parent : *canvasTransform, std::move(points), nullptr, lineWidth);
    line.m_sortingOrder = -1; // The widgets cover it.
    line.Draw();
    return line;
}

Vec2 TrackPrefabMain::ToSheet(const Vec2& screenPos) const
{
    return canvasTransform->ToLocal(Ref(Quovella::QVUIRoot::Singleton().UICamera())->ScreenToWorld(Vec3(screenPos, 0)));
}

// ---- LineGroup

LineGroup::LineGroup(const TrackPrefabMain& sheet, const TrackRoundLine& record, i32 number)
    : LineType(record.LType), segments(record.Segments), Ratio(record.Ratio), m_sheet(sheet)
{
    const char* kind = LineType == eLineType::Curve ? "Curve" : LineType == eLineType::Circle ? "Circle" : "Line";
    line = &sheet.NewLine(Format("{0}_{1}", kind, number), record.Points);
    if (LineType != eLineType::Curve)
        return;
    ctrl = &sheet.NewLine(Format("Ctrl_{0}", number), record.CtrlPoints);
    // Only whole sections are kept, so 10 control points become 8. The loops over the sections
    // count on this.
    ctrl->m_points.resize(record.CtrlPoints.size() / 4 * 4);
    ctrl->m_kind = LineKind::Pairs;
    ctrl->SetColor(Color{0, 0.75f, 0.1f, 0.6f});
    FillCurve();
    // A record has no mark for a reversed curve, so its points tell. The second one also does if the curve is closed.
    const std::vector<Vec2>& drawn = line->m_points;
    // The points are compared only if their counts agree. A record from NewCurve has no drawn
    // points, so it skips the comparison and stays unreversed.
    if (record.Points.size() == drawn.size() &&
        glm::distance(record.Points[1], drawn[drawn.size() - 2]) < glm::distance(record.Points[1], drawn[1]))
        Reverse();
}

LineGroup::~LineGroup()
{
    for (const Ref<ScreenLine>& drawn : {line, ctrl})
        if (drawn)
            Destroy(&drawn->Object());
    // The handles lie below the canvas and not below the line, so they do not go with it.
    for (const Ref<SceneObject>& handle : allCtrlObjs)
        Destroy(handle.Get());
}

TrackRoundLine LineGroup::NewCurve(i32 segments)
{
    return {
        .CtrlPoints = {kSheetSize * 0.25f, kSheetSize * Vec2(0.125f, 0.5f), kSheetSize * 0.75f, kSheetSize * Vec2(0.875f, 0.5f)},
        .LType = eLineType::Curve,
        .Segments = segments};
}

TrackRoundLine LineGroup::Record() const
{
    return {0, line->m_points, ctrl ? ctrl->m_points : std::vector<Vec2>(), LineType, segments, Ratio};
}

void LineGroup::SetActive(bool isActive)
{
    line->Object().SetActive(isActive);
    if (ctrl)
        ctrl->Object().SetActive(isActive);
    for (const Ref<SceneObject>& handle : allCtrlObjs)
        handle->SetActive(isActive);
}

void LineGroup::AddSection(bool staysOnSheet)
{
    if (!ctrl || static_cast<std::size_t>(segments) + line->m_points.size() + ctrl->m_points.size() + 4 >= kMostLinePoints)
        return;
    std::vector<Vec2>& points = ctrl->m_points;
    const Vec2 start = points[points.size() - 4], joint = points[points.size() - 2], control = points.back();
    // The new section is a quarter as long as the last one from anchor to anchor. If its end would
    // leave the sheet, it goes back the opposite way.
    Vec2 step = (joint - start) * 0.25f;
    if (staysOnSheet && glm::clamp(joint + step, Vec2(0), kSheetSize) != joint + step)
        step = -step;
    // The new start control mirrors the old end control, so the curve passes the joint without a
    // bend. After NewCurve the joint (960, 540) and the control (1120, 360) give (800, 720), and
    // the step (160, 90) puts the new end at (1120, 630).
    points.insert(points.end(), {joint, 2.0f * joint - control, joint + step, control + step});
    FillCurve();
}

void LineGroup::FillCurve()
{
    const std::vector<Vec2>& points = ctrl->m_points;
    line->m_points.clear();
    // Each section is written from the present end of the list, so the sections follow one
    // another.
    for (std::size_t first = 0; first < points.size(); first += 4)
        line->MakeCurve(points[first], points[first + 1], points[first + 2], points[first + 3], segments,
            static_cast<int>(line->m_points.size()));
    // The control points keep their order, so the reversal has to be repeated after each
    // computation.
    if (m_isReversed)
        std::ranges::reverse(line->m_points);
    Draw();
}

void LineGroup::Reverse()
{
    m_isReversed = !m_isReversed;
    std::ranges::reverse(line->m_points);
    line->Draw();
}

void LineGroup::UpdateLineGroup(i32 objectNumber, Vec2 pos)
{
    std::vector<Vec2>& points = ctrl->m_points;
    const auto index = static_cast<std::size_t>(objectNumber);
    // The exchange stores the new place and yields the old one, so the shift is how far the point
    // has moved.
    const Vec2 shift = pos - std::exchange(points.at(index), pos);
    // Anchors have even indices, and the control of each follows it. A control that is dragged
    // moves alone.
    if (index % 2 == 0)
        points[index + 1] += shift;
    // An end anchor also starts the next section, whose copy has no handle of its own. In a curve
    // of 8 points, dragging point 2 therefore moves 3, 4 and 5 too.
    if (index % 4 == 2 && index + 2 < points.size()) {
        points[index + 2] = pos;
        points[index + 3] += shift;
    }
    FillCurve();
}

void LineGroup::TakeSnapshot()
{
    m_orginLinePos = line->m_points;
    if (ctrl)
        m_originCtrlPos = ctrl->m_points;
}

void LineGroup::Place(const Mapping& mapping)
{
    const auto place = [&](ScreenLine& drawn, const std::vector<Vec2>& snapshot) {
        // The line takes the size of the snapshot, so points that were added after it would be
        // lost.
        drawn.m_points.resize(snapshot.size());
        std::ranges::transform(snapshot, drawn.m_points.begin(), mapping);
    };
    place(*line, m_orginLinePos);
    if (ctrl)
        place(*ctrl, m_originCtrlPos);
    Draw();
}

void LineGroup::Transform(const Mapping& mapping)
{
    TakeSnapshot();
    Place(mapping);
}

void LineGroup::Draw()
{
    line->Draw();
    if (!ctrl)
        return;
    ctrl->Draw();
    std::size_t place = 0;
    for (std::size_t index = 0; index < ctrl->m_points.size(); ++index) {
        if (index > 0 && index % 4 == 0) // The anchor that ends the section before stands for this one.
            continue;
        // Handles are made when first needed and then reused. Two sections have 8 control points
        // but 7 handles, so the place among the handles runs apart from the index.
        if (place == allCtrlObjs.size()) {
            SceneObject& pattern = index % 2 == 0 ? *m_sheet.anchorPoint : *m_sheet.controlPoint;
            SceneObject& made = Instantiate(*Template::Of(pattern), m_sheet.canvasTransform.Get());
            made.SetName(Format("Handle_{0}", index));
            // A handle that is added while the line is hidden has to start hidden too.
            made.SetActive(line->Object().ActiveSelf());
            auto& handle = made.Need<TrackCurveLineCtrl>();
            handle.objectNumber = static_cast<i32>(index);
            handle.Group = this;
            allCtrlObjs.emplace_back(&made);
        }
        allCtrlObjs[place++]->SetLocalPosition(Vec3(ctrl->m_points[index], 0));
    }
}

void TrackCurveLineCtrl::OnDrag(const Vec2&)
{
    const UITouch* touch = UITouches::Current();
    if (!touch || !Group)
        return;
    const TrackPrefabMain& sheet = *Ref(Object().GetAbove<TrackPrefabMain>());
    // The handle goes to the pointer's own position and not by the distance dragged, so errors do
    // not add up. The callback comes after the change, so that a listener copies the new shape.
    Group->UpdateLineGroup(objectNumber, sheet.ToSheet(touch->m_position));
    sheet.m_onHandleDragged();
}

} // namespace Dance::MusicTool::Editor
