#include "client/dance/track/TrackLineView.h"

#include "client/core/MessengerEventDef.h"
#include "client/dance/track/TrackLineAssets.h"
#include "client/ui/QVUIRoot.h"
#include "engine/assets/Assets.h"
#include "engine/draw/lines/ScreenLine.h"
#include "engine/scene/Template.h"

namespace Dance::MusicTool {

namespace {

constexpr Vec2 kTrackCenterPos{640, 360};
constexpr float kRoundLineWeld = 9.1651516f, kLongLineWeld = 10.9544516f;

} // namespace

TrackLineView::TrackLineView(const TrackLineAssets& assets)
    : m_assets(assets), UILineRoot(&Instantiate(*Assets::Builtin<Template>("Prefabs/TrackLineRoot"))),
      vectorCanvas(UILineRoot->Child("Canvas")), lineCamera(UILineRoot->GetBelow<Camera>())
{}

TrackLineView::~TrackLineView() { Destroy(UILineRoot.Get()); }

void TrackLineView::CreateRound(TrackRound& round, i32 comboLevel)
{
    ClearLine();
    m_round = &round;
    LinePointData& points = round.PointData = round.JoinedLines();
    points.ResetPoint(PointSpacingDistance);
    const float length = points.GetLength();

    const float seen = std::clamp(2 * static_cast<float>(round.AheadMoveTime) / static_cast<float>(round.Duration), 0.0f, 1.0f);
    const i32 curLineMaxPoint = std::min(static_cast<i32>(length * seen / PointSpacingDistance) + 1, points.PointCount());
    curLine = &ScreenLine::Create("DisplayLine", *vectorCanvas, std::vector<Vec2>(static_cast<std::size_t>(curLineMaxPoint)),
        m_assets.LineTexture(comboLevel), LineWidth);
    curLine->m_depth = 1;
    curLine->m_maxWeldDistance = kRoundLineWeld;
    curLineFadeIndex = points.SegmentAt(EndFadeDistance);
    DrawRoundLine();

    CreateLongLines();
    for (const TrackRoundLine& line : round.CameraLineList) {
        CameraLineData& path = caLineQueue.emplace_back(LinePointData(line.Points), line.Ratio);
        path.LineData.ResetPoint(PointSpacingDistance);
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
        const i32 quarter = QuarterOf(note->Beat, note->NoteIndex) - QuarterOf(m_round->Beat, m_round->NoteIndex);
        const i32 begin = points.SegmentAt(quarterLength * static_cast<float>(quarter));
        const i32 end = points.SegmentAt(quarterLength * static_cast<float>(quarter + note->Duration));
        longLineQueue.push_back({.Tex = m_assets.GetLongLineTexture(note->Channel, note->Direction),
            .PosList = {points.PointList.begin() + begin, points.PointList.begin() + end},
            .BeginIndex = begin,
            .EndIndex = end});
    }
}

void TrackLineView::ClearLine()
{
    m_round = nullptr;
    rootOffset = {};
    startIndex = endIndex = 0;
    if (const Ref<ScreenLine> line = std::exchange(curLine, nullptr))
        Destroy(&line->Object());
    for (LongNoteLine& longLine : showLongLineList)
        RecycleLongLine(longLine);
    showLongLineList.clear();
    longLineQueue.clear();
    caLineQueue.clear();
}

void TrackLineView::FollowCircle(float beginRatio)
{
    if (const std::optional<Vec2> followed = FollowCameraPath(caLineQueue, beginRatio))
        MoveUIRoot(*followed);
}

void TrackLineView::MoveUIRoot(const Vec2& pos)
{
    rootOffset = kTrackCenterPos - pos;
    Messenger::Broadcast(MessengerEventDef::OnRefreshCameraLinePos, Vec3(rootOffset, 0));
}

i32 TrackLineView::IndexAt(float ratio) const
{
    return static_cast<i32>(static_cast<float>(m_round->PointData.PointCount()) * ratio);
}

void TrackLineView::Draw(float tailRatio, float beginRatio, float endRatio)
{
    lineCamera->m_size = Quovella::QVUIRoot::Singleton().WidgetSize().y / 2; // A line unit is a unit of the interface.
    startIndex = IndexAt(tailRatio);
    endIndex = IndexAt(endRatio);
    DrawRoundLine();
    DrawLongLines(IndexAt(beginRatio));
}

void TrackLineView::DrawRoundLine()
{
    const auto capacity = static_cast<i32>(curLine->m_points.size());
    curLine->m_drawEnd = endIndex;
    curLine->m_drawStart = endIndex <= capacity ? startIndex : std::max(0, startIndex + capacity - endIndex);
    m_round->PointData.SetPoints(curLine->m_points, endIndex, rootOffset);
    const i32 fadeStart = curLine->m_drawStart > 1 ? curLine->m_drawStart : 0;
    for (i32 i = 0; i < curLineFadeIndex; ++i)
        curLine->SetPointColor(fadeStart + i, Color{1, 1, 1, static_cast<float>(i) / static_cast<float>(curLineFadeIndex)});
    curLine->Draw();
}

void TrackLineView::DrawLongLines(i32 circleIndex)
{
    for (; !longLineQueue.empty() && endIndex >= longLineQueue.front().BeginIndex; longLineQueue.pop_front())
        CreateLongNoteLine(showLongLineList.emplace_back(std::move(longLineQueue.front())));
    for (LongNoteLine& longLine : showLongLineList) {
        if (!longLine.IsInRange(circleIndex, endIndex)) {
            RecycleLongLine(longLine);
            continue;
        }
        longLine.Line->Object().SetLocalPosition(Vec3(rootOffset, 0));
        longLine.Line->m_drawStart = std::max(0, circleIndex - longLine.BeginIndex);
        longLine.Line->m_drawEnd = endIndex - longLine.BeginIndex;
        longLine.Line->Draw();
    }
    std::erase_if(showLongLineList, [](const LongNoteLine& longLine) { return !longLine.Active; });
}

void TrackLineView::CreateLongNoteLine(LongNoteLine& longLine)
{
    if (longLinePoolsQueue.empty())
        longLinePoolsQueue.emplace_back(&ScreenLine::Create("LoneLine", *vectorCanvas, {}, nullptr, LongLineWidth));
    ScreenLine& line = *(longLine.Line = longLinePoolsQueue.back());
    longLinePoolsQueue.pop_back();
    line.m_points = longLine.PosList;
    line.SetTexture(longLine.Tex);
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
    longLinePoolsQueue.push_back(std::exchange(longLine.Line, nullptr));
}

Vec3 TrackLineView::ScreenPointAt(float ratio) const
{
    return lineCamera->WorldToScreen(vectorCanvas->ToWorld(Vec3(m_round->PointData.GetPoint01(ratio) + rootOffset, 0)));
}

void TrackLineView::SetComboLevel(i32 level)
{
    if (!curLine)
        return;
    curLine->SetTexture(m_assets.LineTexture(level));
    curLine->Draw();
}

void TrackLineView::SetCurrentLongLineGrey()
{
    if (showLongLineList.empty())
        return;
    showLongLineList.front().Line->SetColor(Color{0.5f, 0.5f, 0.5f, 1});
    showLongLineList.front().Line->Draw();
}

} // namespace Dance::MusicTool
