/*
 * Holds the lines of a track round while they are edited, and draws the single path that they form
 * together. Moves, rotations, scales and reversals go through BeginChange, which keeps one
 * snapshot and pivot for as long as the same operation runs on the same line; ChooseLine ends such
 * a run. The combined path is a separate ScreenLine built from records, and apart from MoveAll no
 * edit of a line updates it. The note markers are placed by distance along that path, so it has to
 * exist before ViewRoundNote adds them.
 */
#include "client/dance/tools/lines/TrackLineManager.h"

#include "client/dance/track/UI_TrackNoteBase.h"
#include "engine/scene/Template.h"

namespace Dance::MusicTool::Editor {

namespace {

constexpr i32 kCurveSegments = 40, kCircleSegments = 100;
constexpr float kCombinedSpacing = 5, kPreviewSpacing = 10, kPreviewWidth = 10, kHeldStretchWidth = 10;
const Color kMarkedStretch{1, 0, 0, 1};

} // namespace

COMPONENT(TrackLineManager)
COMPONENT(TrackRoundViewManager)

void TrackLineManager::Awake()
{
    UIEventListener::Get(*LineDropObj).m_onDrag.Set({this, &TrackLineManager::OnTotalLineDrop});
    // Dragging a handle changes points outside the running rotation or scale, so the run ends here
    // and the next one starts from the dragged shape.
    Sheet().m_onHandleDragged = {this, &TrackLineManager::ChooseLine};
}

TrackPrefabMain& TrackLineManager::Sheet() const { return *Ref(Object().Get<TrackPrefabMain>()); }

// The methods that take an index rely on this one check. A negative index, such as the -1 that
// LineDelete leaves behind, gives null just as one past the end does. The pointer is good only
// until that line is deleted or the list is cleared.
LineGroup* TrackLineManager::LineAt(i32 index) const
{
    return index >= 0 && index < LineCount() ? m_allLines[static_cast<std::size_t>(index)].get() : nullptr;
}

eLineType TrackLineManager::GetLineType(i32 index) const { return LineAt(index) ? LineAt(index)->LineType : eLineType::None; }
float TrackLineManager::GetCameraLineRatio(i32 lineIndex) const { return LineAt(lineIndex) ? LineAt(lineIndex)->Ratio : 0; }
float TrackLineManager::CalculateLineLenght(const std::vector<Vec2>& points) { return LinePointData(points).GetLength(); }

float TrackLineManager::GetAllLineLength() const
{
    float length = 0;
    for (const Own<LineGroup>& group : m_allLines)
        length += CalculateLineLenght(group->line->m_points);
    return length;
}

// ---- The list

void TrackLineManager::AddTrack(eLineType lineType)
{
    const Vec2 middle = kSheetSize / 2.0f, half(100, 0);
    const auto add = [this](const TrackRoundLine& record) -> ScreenLine& {
        return *m_allLines.emplace_back(New<LineGroup>(Sheet(), record, LineCount()))->line;
    };
    if (lineType == eLineType::Line) {
        add({.Points = {middle - half, middle + half}, .LType = lineType, .Segments = kCurveSegments});
    } else if (lineType == eLineType::Curve) {
        add(LineGroup::NewCurve(kCurveSegments));
    } else if (lineType == eLineType::Circle) {
        // The record of a circle carries no points, so MakeCircle fills them in once the line
        // exists, and Draw has to follow it.
        ScreenLine& circle = add({.LType = lineType, .Segments = kCircleSegments});
        circle.MakeCircle(middle, kSheetSize.y / 4, kCircleSegments);
        circle.Draw();
    }
    ChooseLine(); // A running scale of all lines has no snapshot of the new one.
    OnChangeLine();
}

void TrackLineManager::AddCurvePoint(i32 index)
{
    // The snapshot of a running rotation or scale lacks the new section, so the run ends before
    // the curve grows.
    ChooseLine();
    if (LineGroup* group = LineAt(index))
        group->AddSection(false);
}

std::vector<TrackRoundLine> TrackLineManager::GetAllLineData() const
{
    std::vector<TrackRoundLine> records;
    for (const Own<LineGroup>& group : m_allLines)
        records.push_back(group->Record());
    return records;
}

void TrackLineManager::InitNewLineGroup(const std::vector<TrackRoundLine>& LineList)
{
    ChooseLine();
    // The lines already held count as the first records: with 2 lines and a list of 5, records 2,
    // 3 and 4 are imported. To replace the lines instead, call ClearAllLine first.
    for (std::size_t index = m_allLines.size(); index < LineList.size(); ++index) {
        const TrackRoundLine& record = LineList[index];
        // The conditional spans the whole test: a curve needs four control points and at least one
        // segment, any other type needs at least one stored point.
        if (record.LType == eLineType::Curve ? record.CtrlPoints.size() < 4 || record.Segments < 1 : record.Points.empty())
            Log::Warning("The line {0} has too few points, so it is not imported", index);
        else
            m_allLines.push_back(New<LineGroup>(Sheet(), record, LineCount()));
    }
}

void TrackLineManager::ClearAllLine()
{
    RemovePath();
    m_allLines.clear();
}

void TrackLineManager::LineMoveForward(i32& index)
{
    if (!LineAt(index) || index == 0)
        return;
    std::iter_swap(m_allLines.begin() + index, m_allLines.begin() + index - 1);
    --index;
}

void TrackLineManager::LineMoveBack(i32& index)
{
    if (!LineAt(index) || !LineAt(index + 1))
        return;
    std::iter_swap(m_allLines.begin() + index, m_allLines.begin() + index + 1);
    ++index;
}

void TrackLineManager::LineDelete(i32& index)
{
    // The exchange passes the old index to erase and leaves -1 with the caller, so the line that
    // slides into the gap isn't selected by accident.
    if (LineAt(index))
        m_allLines.erase(m_allLines.begin() + std::exchange(index, -1));
}

// ---- Changing lines

LineGroup* TrackLineManager::BeginChange(eMusicChangeType type, i32 index)
{
    LineGroup* group = LineAt(index);
    // While one operation continues on one line, its snapshot, pivot and factor stay as they are,
    // which gives LineRotate and LineScale a fixed start to count from. Renewing them at each step
    // would turn every angle into a further turn and restart the factor at 1.
    if (!group || (m_curType == type && m_changing == group))
        return group;
    m_curType = type;
    m_changing = group;
    m_scaleSize = 1;
    m_centerPoint = CalculateCenterPoint(group->line->m_points);
    group->TakeSnapshot();
    return group;
}

void TrackLineManager::BeginEndExchange(i32 index)
{
    if (LineGroup* group = BeginChange(eMusicChangeType::eEchange, index))
        group->Reverse();
}

void TrackLineManager::Mirror(i32 index, const Vec2& signs)
{
    LineGroup* group = LineAt(index);
    if (!group)
        return;
    // Mirroring doesn't pass through BeginChange, so it ends the run itself; otherwise the next
    // rotation step would still count from the unmirrored shape.
    ChooseLine();
    m_centerPoint = CalculateCenterPoint(group->line->m_points);
    // A sign of -1 flips its axis about the centre: with the centre at (100, 50) and signs of (-1,
    // 1), the point (120, 60) becomes (80, 60).
    group->Transform([&](const Vec2& point) { return m_centerPoint + (point - m_centerPoint) * signs; });
}

void TrackLineManager::LineMove(i32 index, const Vec2& offset)
{
    if (LineGroup* group = BeginChange(eMusicChangeType::eMove, index))
        group->Transform([&](const Vec2& point) { return point + offset; });
}

void TrackLineManager::LineRotate(i32 index, float angle)
{
    if (LineGroup* group = BeginChange(eMusicChangeType::eRotate, index))
        group->Place([&](const Vec2& point) { return RotatePoint(point, m_centerPoint, angle); });
}

void TrackLineManager::LineScale(i32 index, float size)
{
    if (LineGroup* group = BeginChange(eMusicChangeType::eScale, index)) {
        // Steps add up and don't multiply: two steps of 0.1 give a factor of 1.2, not 1.21, and a
        // step of -0.1 then leads back to 1.1.
        m_scaleSize += size;
        group->Place([this](const Vec2& point) { return ScalePoint(point, m_centerPoint, m_scaleSize); });
    }
}

void TrackLineManager::AllLineScale(float size)
{
    if (m_allLines.empty())
        return;
    // Only the first step of a run takes snapshots and sets the pivot. The pivot is the centre of
    // the lines' own centres, so a line counts once however many points it has.
    if (std::exchange(m_curType, eMusicChangeType::eAllScale) != eMusicChangeType::eAllScale) {
        std::vector<Vec2> centers;
        for (const Own<LineGroup>& group : m_allLines) {
            group->TakeSnapshot();
            centers.push_back(CalculateCenterPoint(group->line->m_points));
        }
        m_centerPoint = CalculateCenterPoint(centers);
        m_scaleSize = 1;
    }
    m_scaleSize += size;
    for (const Own<LineGroup>& group : m_allLines)
        group->Place([this](const Vec2& point) { return ScalePoint(point, m_centerPoint, m_scaleSize); });
}

void TrackLineManager::AlignLine(bool isSetOneCenter)
{
    for (i32 index = isSetOneCenter ? 0 : 1; index < LineCount(); ++index) {
        const Vec2 start = index == 0 ? kSheetSize / 2.0f : LineAt(index - 1)->line->m_points.back();
        LineMove(index, start - LineAt(index)->line->m_points.front());
    }
}

// ---- The combined path

void TrackLineManager::RemovePath()
{
    if (const Ref<ScreenLine> path = std::exchange(combineLine, nullptr))
        Destroy(&path->Object());
}

void TrackLineManager::ShowPath(const std::vector<Vec2>& points, float width)
{
    // Callers run RemovePath first: this assignment drops the reference to an older path, which
    // would then stay on the sheet.
    combineLine = &Sheet().NewLine("CombineLine", points);
    combineLine->SetWidth(width);
    combineLine->m_maxWeldDistance = std::sqrt(2 * width);
    combineLine->Draw();
}

void TrackLineManager::CombineLine(bool isShow)
{
    RemovePath();
    // The single lines and their combined path replace each other, so passing false also brings
    // the lines back.
    for (const Own<LineGroup>& group : m_allLines)
        group->SetActive(!isShow);
    if (isShow)
        ShowPath(EvenPoints(TrackRound{.LineList = GetAllLineData()}.JoinedLines(), kCombinedSpacing), Sheet().lineWidth);
}

void TrackLineManager::DisplayRoundLine(bool isShow, const TrackRound& round)
{
    if (!isShow)
        return CombineLine(false);
    RemovePath();
    // The path comes from the given round and not from the lines held here, so the round's own
    // path can be shown while its camera lines are being edited. The held lines stay visible.
    const LinePointData path = round.JoinedLines();
    Log::Info("Lenght: {0}", path.GetLength());
    ShowPath(EvenPoints(path, kPreviewSpacing), kPreviewWidth);
}

void TrackLineManager::SetCombineLineColor(float ratio, i32 lineIndex)
{
    LineGroup* group = LineAt(lineIndex);
    // The ratio is a fraction of the shown path, so it is stored only while that path exists and
    // is active.
    if (!group || !combineLine || !combineLine->Object().ActiveSelf())
        return;
    group->Ratio = ratio;
    const LinePointData path(combineLine->m_points);
    // On a path of length 1000, a ratio of 0.3 and a line of length 200 mark the stretch from 300
    // to 500.
    const float start = path.GetLength() * ratio;
    combineLine->SetColor(Color{0, 0, 0, 1});
    combineLine->SetSegmentColor(
        path.SegmentAt(start), path.SegmentAt(start + CalculateLineLenght(group->line->m_points)), kMarkedStretch);
    combineLine->Draw();
}

// ---- Dragging the whole track

void TrackLineManager::AllLineMove(bool isMove) { LineDropObj->SetActive(isMove); }

// The offset is a movement and not a position, so subtracting the converted origin cancels any
// shift that ToSheet adds.
void TrackLineManager::OnTotalLineDrop(SceneObject*, Vec2 offset) { MoveAll(Sheet().ToSheet(offset) - Sheet().ToSheet({})); }

void TrackLineManager::ResetTotalLineMove()
{
    // The squared length is compared, so totals shorter than 0.00001 count as no move. MoveAll
    // adds the negated total to itself, which brings it back to zero.
    if (glm::dot(m_totalMoveOffset, m_totalMoveOffset) >= 1e-10f)
        MoveAll(-m_totalMoveOffset);
}

void TrackLineManager::MoveAll(const Vec2& offset)
{
    m_totalMoveOffset += offset;
    // The lines, the path and the markers take the same offset, so the markers stay on the path
    // without a rebuild.
    for (i32 index = 0; index < LineCount(); ++index)
        LineMove(index, offset);
    if (combineLine) {
        for (Vec2& point : combineLine->m_points)
            point += offset;
        combineLine->Draw();
    }
    if (TrackRoundViewManager* preview = Object().Get<TrackRoundViewManager>())
        preview->NoteMove(offset);
}

// ---- TrackRoundViewManager

void TrackRoundViewManager::ViewRoundNote(bool isDisplay, const TrackRound& round, const std::vector<TrackNote>& noteList)
{
    isView = isDisplay;
    if (!isDisplay) {
        for (const Ref<SceneObject>& marker : std::exchange(displayNoteList, {}))
            Destroy(marker.Get());
        return;
    }
    const Ref<ScreenLine> line = Ref(Object().Get<TrackLineManager>())->combineLine;
    // Distances need a path to run along and a positive duration to divide by.
    if (!line || line->m_points.empty() || round.Duration <= 0)
        return;
    // A path of length 800 and a duration of 16 give 50 per step, so a note that begins at step 4
    // and lasts 2 reaches from 200 to 300.
    const float oneDistance = TrackLineManager::CalculateLineLenght(line->m_points) / static_cast<float>(round.Duration);
    // Both ends are included: a note exactly at the round's duration sits at the end of the path.
    for (const TrackNote& note : noteList)
        if (const i32 begin = QuarterOf(note.Beat, note.NoteIndex) - QuarterOf(round.Beat, round.NoteIndex);
            begin >= 0 && begin <= round.Duration)
            CreateTrackNote(
                note, *line, oneDistance * static_cast<float>(begin), oneDistance * static_cast<float>(begin + note.Duration));
    // The long notes have only set colours and widths on the path, so one redraw after the loop
    // shows them all.
    line->Draw();
}

SceneObject& TrackRoundViewManager::PatternOf(const TrackNote& note) const
{
    const bool isLeft = note.Direction == eTrackDirection::Left;
    switch (note.Channel) {
    case eTrackChannelType::Both: return *bothPrefab;
    case eTrackChannelType::LongSingle: return isLeft ? *leftLongPrefab : *rightLongPrefab;
    case eTrackChannelType::LongBoth: return *bothLongPrefab;
    case eTrackChannelType::Slider: return *sliderPrefab;
    default: return isLeft ? *leftPrefab : *rightPrefab;
    }
}

void TrackRoundViewManager::CreateTrackNote(const TrackNote& note, ScreenLine& line, float beginDistance, float endDistance)
{
    const LinePointData path(line.m_points);
    i32 first = 0, last = 0;
    const Vec2 head = path.GetPoint(beginDistance, &first);
    SceneObject& marker = Instantiate(*Template::Of(PatternOf(note)), NoteRoot.Get());
    marker.SetLocalPosition(Vec3(head, 0));
    marker.SetActive(true);
    displayNoteList.emplace_back(&marker);
    if (note.IsLong()) {
        // The child's position is relative to the marker, which already stands at the head, so the
        // head is subtracted from the end point.
        marker.ChildAt(0).SetLocalPosition(Vec3(path.GetPoint(endDistance, &last) - head, 0));
        line.m_hasSmoothColors = true;
        line.SetSegmentColor(first, last, kMarkedStretch);
        line.SetSegmentWidth(first, last, kHeldStretchWidth);
    }
    const std::optional<float> angle = Modules::UI::TrackArrowAngle(note.Direction);
    if (SceneObject* arrow = marker.Child("GameObject"); arrow && angle)
        arrow->SetLocalAngles({0, 0, *angle});
}

void TrackRoundViewManager::NoteMove(const Vec2& offset)
{
    for (const Ref<SceneObject>& marker : displayNoteList)
        marker->SetLocalPosition(marker->LocalPosition() + Vec3(offset, 0));
}

} // namespace Dance::MusicTool::Editor
