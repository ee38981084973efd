/*
 * Draws a round's line as a window that slides over evenly spaced points, with held notes on top
 * as slices of the same points. CreateRound prepares the points, the slices and the camera paths.
 * In each step FollowCircle sets m_rootOffset first, then Draw turns fractions of the line into
 * point indices and applies that offset. Held notes move from m_longLineQueue to
 * m_showLongLineList, and their ScreenLine goes back to a pool when they leave.
 */
#include "client/dance/track/TrackLineView.h"

#include "client/dance/track/TrackEvents.h"
#include "client/dance/track/TrackLineAssets.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/assets/Assets.h"
#include "engine/draw/lines/ScreenLine.h"
#include "engine/scene/Template.h"

namespace Dance::MusicTool {

namespace {

constexpr Vec2 kTrackCenterPos{640, 360};
constexpr float kRoundLineWeld = 9.1651516f, kLongLineWeld = 10.9544516f;

} // namespace

TrackLineView::TrackLineView(const TrackLineAssets& assets)
    : m_assets(assets), m_uiLineRoot(&Instantiate(*Assets::Builtin<Template>("Prefabs/TrackLineRoot"))),
      m_vectorCanvas(m_uiLineRoot->Child("Canvas")), m_lineCamera(m_uiLineRoot->GetBelow<Camera>())
{}

TrackLineView::~TrackLineView() { Destroy(m_uiLineRoot.Get()); }

void TrackLineView::CreateRound(TrackRound& round, i32 comboLevel)
{
    ClearLine();
    m_round = &round;
    LinePointData& points = round.PointData = round.JoinedLines();
    points.ResetPoint(PointSpacingDistance);
    const float length = points.GetLength();

    // The line reaches AheadMoveTime ahead of the judge circle and as far behind it, hence the
    // factor 2. With AheadMoveTime 8, Duration 64 and a length of 3200, a quarter is seen, which
    // takes 3200 * 0.25 / 8 + 1 = 101 points.
    const float seen = std::clamp(2 * static_cast<float>(round.AheadMoveTime) / static_cast<float>(round.Duration), 0.0f, 1.0f);
    const i32 curLineMaxPoint = std::min(static_cast<i32>(length * seen / PointSpacingDistance) + 1, points.PointCount());
    m_curLine = &ScreenLine::Create("DisplayLine", *m_vectorCanvas, std::vector<Vec2>(static_cast<std::size_t>(curLineMaxPoint)),
        m_assets.LineTexture(comboLevel), LineWidth);
    m_curLine->m_depth = 1;
    m_curLine->m_maxWeldDistance = kRoundLineWeld;
    m_curLineFadeIndex = points.SegmentAt(EndFadeDistance);
    DrawRoundLine();

    CreateLongLines();
    for (const TrackRoundLine& line : round.CameraLineList) {
        CameraLineData& path = m_caLineQueue.emplace_back(LinePointData(line.Points), line.Ratio);
        path.LineData.ResetPoint(PointSpacingDistance);
        // The path covers its own length as a share of the round's line. With a length of 4000,
        // Ratio 0.5 and a path of 1000, it ends at 0.75.
        path.EndRatio = (length * path.Ratio + path.LineData.GetLength()) / length;
    }
}

void TrackLineView::CreateLongLines()
{
    const LinePointData& points = m_round->PointData;
    const float quarterLength = points.GetLength() / static_cast<float>(m_round->Duration);
    for (const TrackNote* note : m_round->NoteList) {
        if (!note->IsLong())
            continue;
        // Counted from the start of the round. At 100 units a quarter, a note 8 quarters in with
        // Duration 4 covers the line from 800 to 1200.
        const i32 quarter = QuarterOf(note->Beat, note->NoteIndex) - QuarterOf(m_round->Beat, m_round->NoteIndex);
        const i32 begin = points.SegmentAt(quarterLength * static_cast<float>(quarter));
        const i32 end = points.SegmentAt(quarterLength * static_cast<float>(quarter + note->Duration));
        m_longLineQueue.push_back({.Tex = m_assets.GetLongLineTexture(note->Channel, note->Direction),
            .PosList = {points.PointList.begin() + begin, points.PointList.begin() + end},
            .BeginIndex = begin,
            .EndIndex = end});
    }
}

void TrackLineView::ClearLine()
{
    m_round = nullptr;
    m_rootOffset = {};
    m_startIndex = m_endIndex = 0;
    if (const Ref<ScreenLine> line = std::exchange(m_curLine, nullptr))
        Destroy(&line->Object());
    for (LongNoteLine& longLine : m_showLongLineList)
        RecycleLongLine(longLine);
    m_showLongLineList.clear();
    m_longLineQueue.clear();
    m_caLineQueue.clear();
}

void TrackLineView::FollowCircle(float beginRatio)
{
    if (const std::optional<Vec2> followed = FollowCameraPath(m_caLineQueue, beginRatio))
        MoveUIRoot(*followed);
}

void TrackLineView::MoveUIRoot(const Vec2& pos)
{
    // A followed point at (800, 300) gives an offset of (-160, 60), which puts it in the center.
    m_rootOffset = kTrackCenterPos - pos;
    Messenger::Broadcast(MessengerEventDef::OnRefreshCameraLinePos, Vec3(m_rootOffset, 0));
}

i32 TrackLineView::IndexAt(float ratio) const
{
    // A ratio of 1 gives the point count, one past the last index. Tail and end both arrive there,
    // which is how IsUsedUp sees a wiped line.
    return static_cast<i32>(static_cast<float>(m_round->PointData.PointCount()) * ratio);
}

void TrackLineView::Draw(float tailRatio, float beginRatio, float endRatio)
{
    m_lineCamera->m_size = Quovella::QVUIRoot::Singleton().WidgetSize().y / 2; // A line unit is a unit of the interface.
    m_startIndex = IndexAt(tailRatio);
    m_endIndex = IndexAt(endRatio);
    DrawRoundLine();
    DrawLongLines(IndexAt(beginRatio));
}

void TrackLineView::DrawRoundLine()
{
    const auto capacity = static_cast<i32>(m_curLine->m_points.size());
    m_curLine->m_drawEnd = m_endIndex;
    // Once the end passes the capacity, the buffer holds just the last points before m_endIndex,
    // so the start must be shifted along. With capacity 101, end 150 and start 60, drawing begins
    // at 60 + 101 - 150 = 11.
    m_curLine->m_drawStart = m_endIndex <= capacity ? m_startIndex : std::max(0, m_startIndex + capacity - m_endIndex);
    m_round->PointData.SetPoints(m_curLine->m_points, m_endIndex, m_rootOffset);
    const i32 fadeStart = m_curLine->m_drawStart > 1 ? m_curLine->m_drawStart : 0;
    for (i32 i = 0; i < m_curLineFadeIndex; ++i)
        m_curLine->SetPointColor(fadeStart + i, Color{1, 1, 1, static_cast<float>(i) / static_cast<float>(m_curLineFadeIndex)});
    m_curLine->Draw();
}

void TrackLineView::DrawLongLines(i32 circleIndex)
{
    // Just the front is tested, so the queue must be in the order of the line.
    for (; !m_longLineQueue.empty() && m_endIndex >= m_longLineQueue.front().BeginIndex; m_longLineQueue.pop_front())
        CreateLongNoteLine(m_showLongLineList.emplace_back(std::move(m_longLineQueue.front())));
    for (LongNoteLine& longLine : m_showLongLineList) {
        if (!longLine.IsInRange(circleIndex, m_endIndex)) {
            RecycleLongLine(longLine);
            continue;
        }
        // The copied points carry no offset, so the object is moved instead. The round line has
        // the offset written into its points.
        longLine.Line->Object().SetLocalPosition(Vec3(m_rootOffset, 0));
        // The part that the circle has passed is left out. A note that begins at 100 is drawn from
        // its point 30 when the circle is at 130.
        longLine.Line->m_drawStart = std::max(0, circleIndex - longLine.BeginIndex);
        longLine.Line->m_drawEnd = m_endIndex - longLine.BeginIndex;
        longLine.Line->Draw();
    }
    // Removal waits until here because erasing inside the loop would upset its iterators.
    std::erase_if(m_showLongLineList, [](const LongNoteLine& longLine) { return !longLine.Active; });
}

void TrackLineView::CreateLongNoteLine(LongNoteLine& longLine)
{
    if (m_longLinePoolsQueue.empty())
        m_longLinePoolsQueue.emplace_back(&ScreenLine::Create("LoneLine", *m_vectorCanvas, {}, nullptr, LongLineWidth));
    ScreenLine& line = *(longLine.Line = m_longLinePoolsQueue.back());
    m_longLinePoolsQueue.pop_back();
    line.m_points = longLine.PosList;
    line.SetTexture(longLine.Tex);
    // A line from the pool may still be grey from SetCurrentLongLineGrey.
    line.SetColor(Color{1, 1, 1, 1});
    line.m_depth = 2;
    line.m_texturing = LineTexturing::Repeated;
    line.m_maxWeldDistance = kLongLineWeld;
    line.Object().SetActive(longLine.Active = true);
}

void TrackLineView::RecycleLongLine(LongNoteLine& longLine)
{
    longLine.Active = false;
    if (!longLine.Line)
        return;
    longLine.Line->Object().SetActive(false);
    // Clearing the reference makes a second call return early, so one line cannot enter the pool
    // twice.
    m_longLinePoolsQueue.push_back(std::exchange(longLine.Line, nullptr));
}

Vec3 TrackLineView::ScreenPointAt(float ratio) const
{
    return m_lineCamera->WorldToScreen(m_vectorCanvas->ToWorld(Vec3(m_round->PointData.GetPoint01(ratio) + m_rootOffset, 0)));
}

void TrackLineView::SetComboLevel(i32 level)
{
    if (!m_curLine)
        return;
    m_curLine->SetTexture(m_assets.LineTexture(level));
    m_curLine->Draw();
}

void TrackLineView::SetCurrentLongLineGrey()
{
    // Notes are shown in queue order, so the front one is the oldest still on the line.
    if (m_showLongLineList.empty())
        return;
    m_showLongLineList.front().Line->SetColor(Color{0.5f, 0.5f, 0.5f, 1});
    m_showLongLineList.front().Line->Draw();
}

} // namespace Dance::MusicTool
