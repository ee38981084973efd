/*
 * Works the line editor and the curve tool through their buttons, handles and methods, and
 * compares the resulting points in sheet coordinates. A curve keeps four control points per
 * section: its start at 0, its end at 2, and their controls at 1 and 3. Most tests begin with a
 * cleared first round, so the line added first has index 0.
 */
#include <nlohmann/json.hpp>

#include "client/dance/tools/lines/CurveLineCtrl.h"
#include "client/dance/tools/lines/TrackLineManager.h"
#include "engine/base/Json.h"
#include "engine/io/Files.h"
#include "tests/client/dance/tools/InTool.h"

namespace {

using namespace Dance::MusicTool::Editor;

bool IsNear(const Vec2& one, const Vec2& other, float within = 0.01f) { return glm::distance(one, other) <= within; }

/// The line editor, with an empty first round.
struct InLineEditor : InTool {
    // The text of round 1 shows that the tool has loaded; a touch on Clear before that would find
    // no round to empty.
    InLineEditor() : InTool("track", "neon_tide")
    {
        Read("round 1 of");
        Touch("track_tool/Clear");
    }
    static TrackLineManager& Editor() { return *Ref(Ref(Seek("track_tool/m_editor"))->Get<TrackLineManager>()); }
    // Refers to the live points of the line, so a caller that wants to compare them later has to
    // copy them.
    static const std::vector<Vec2>& PointsOf(i32 index) { return Ref(Editor().LineAt(index))->line->m_points; }
};

} // namespace

TEST_CASE("line editor: a curve grows by sections, and a dragged anchor takes its controls along")
{
    InLineEditor game;
    game.Touch("track_tool/AddCurve");
    game.Touch("track_tool/Extend");
    const LineGroup& curve = *Ref(game.Editor().LineAt(0));
    const std::vector<Vec2> before = curve.ctrl->m_points;
    CHECK(before ==
          std::vector<Vec2>{{320, 180}, {160, 360}, {960, 540}, {1120, 360}, {960, 540}, {800, 720}, {1120, 630}, {1280, 450}});
    // The end of the first section and the start of the second are the same place and share a
    // handle: 8 points, 7 handles.
    CHECK(curve.allCtrlObjs.size() == 7);

    // Begins a rotation before the drag, so a start shape is already remembered when the anchor
    // moves.
    game.Editor().LineRotate(0, 0);
    game.Drag("track_tool/Handle_2", {-70, 0});
    game.Editor().LineRotate(0, 0); // It leaves the anchor where it has been dragged to.
    // The drag of 70 on the screen is 100 on the sheet. Points 2 and 4 are the shared anchor, 3
    // and 5 its controls; these four move and the others stay.
    for (std::size_t index = 0; index < before.size(); ++index)
        CHECK(IsNear(curve.ctrl->m_points[index], before[index] - Vec2(index >= 2 && index <= 5 ? 100 : 0, 0), 1));
    // Two sections of 41 points each, so index 41 is the first point of the second section and
    // lies on the moved anchor.
    REQUIRE(game.PointsOf(0).size() == 82);
    CHECK(IsNear(game.PointsOf(0)[41], {860, 540}, 1));
}

TEST_CASE("line editor: rotations and scales count from their start, for each line anew")
{
    InLineEditor game;
    TrackLineManager& editor = game.Editor();
    editor.AddTrack(eLineType::Line);
    editor.AddTrack(eLineType::Line);
    editor.LineRotate(0, 30);
    // The angle replaces the 30 from before: the line is turned by 90 in total, not by 120.
    editor.LineRotate(0, 90);
    editor.LineRotate(1, 180);
    CHECK(IsNear(game.PointsOf(0).back(), {640, 460}));
    editor.LineScale(1, 0.5f);
    // The same factor again changes nothing: the line has half its length, not a quarter.
    editor.LineScale(1, 0.5f);
    CHECK(IsNear(game.PointsOf(1).back(), {440, 360}));
    editor.XAxleMirror(1);
    // Moves the second line so that it starts at the end of the first.
    editor.AlignLine(true);
    CHECK(IsNear(game.PointsOf(1).back(), {1040, 560}));

    editor.AddCurvePoint(0);
    const Dance::MusicTool::TrackRoundLine line{.Points = {{0, 0}, {9, 9}}},
        stump{.CtrlPoints = {{0, 0}}, .LType = eLineType::Curve};
    // The stump is a curve with a single control point, which makes no section. It is dropped, so
    // four lines go in and three remain.
    editor.InitNewLineGroup({line, line, stump, line});
    CHECK(editor.LineCount() == 3);
    CHECK(game.PointsOf(0).size() == 2);
}

TEST_CASE("line editor: a drawn line shows its notes, is exported, and plays")
{
    InLineEditor game;
    for (const char* button : {"AddCurve", "AddCircle", "Align", "m_showsNotes", "m_dragsAll"})
        game.Touch(Format("track_tool/{0}", button));
    const auto& markers = Ref(game.Editor().Object().Get<TrackRoundViewManager>())->displayNoteList;
    REQUIRE_FALSE(markers.empty());
    // A copy of the place, while markers refers to the live list. That makes the comparisons after
    // the drag and the undo possible.
    const Vec2 marker = markers.front()->LocalPosition();
    game.Drag("track_tool/LineDropObj", {0, -70});
    CHECK(markers.front()->LocalPosition().y < marker.y - 50);
    game.Touch("track_tool/UndoDrag");
    CHECK(IsNear(markers.front()->LocalPosition(), marker));

    game.Touch("track_tool/Export");
    Dance::MusicTool::TrackDanceEditorData exported;
    FromJson(ParseJson(Files::Read(Files::InData("track_data/neon_tide.chart")).value()), exported);
    const auto& lines = exported.EasyData.at(0).LineList;
    REQUIRE(lines.size() == 2);
    CHECK(lines[0].CtrlPoints.size() == 4);
    CHECK(IsNear(lines[1].Points.front(), lines[0].Points.back()));
    // The hard chart still has its own lines; clearing and drawing changed only the easy one.
    CHECK(exported.HardData.at(0).LineList.size() > 2);

    game.Touch("track_tool/m_isPlaying");
    game.UntilPosition(8.1); // The first note falls on 8.25 seconds, at the start of the line.
    const Ref<SceneObject> first = Ref(game.Seek("track_tool/noteRoot"))->FindBelow("sp_Note");
    CHECK(IsNear(game.Editor().Sheet().ToSheet(game.PlaceOf(*first)), lines[0].Points.front(), 1));
    game.UntilPosition(8.3);
    // The Ref turns false when its object is gone, so the note has left the scene just after its
    // beat.
    CHECK_FALSE(first);
}

TEST_CASE("line editor: a reversed curve stays so when it is changed or opened again")
{
    InLineEditor game;
    // The notes are switched on and off again, and the curve must still run backwards: it begins
    // at its former end.
    for (const char* button : {"AddCurve", "Reverse", "m_showsNotes", "m_showsNotes"})
        game.Touch(Format("track_tool/{0}", button));
    CHECK(IsNear(game.PointsOf(0).front(), {960, 540}));
    game.Touch("track_tool/Extend");
    // The new section joins at the front, so the last point is still the curve's original start.
    CHECK(IsNear(game.PointsOf(0).back(), {320, 180}));
}

TEST_CASE("curve tool: a section turns back at the edge, and the panel scales and rotates in turn")
{
    InTool game("curve", "");
    game.Read("60");
    CurveLineCtrl& tool = *Ref(Ref(game.Seek("curve_tool"))->Get<CurveLineCtrl>());
    // The section now runs 240 to the right. A new one goes on by a quarter of that, 60, but 1300
    // is over the edge, so it turns back to 1240 - 60 = 1180.
    tool.m_curve->UpdateLineGroup(0, {1000, 360});
    tool.m_curve->UpdateLineGroup(2, {1240, 360});
    game.Touch("curve_tool/m_btnAdd");
    CHECK(tool.m_curve->ctrl->m_points.at(6) == Vec2(1180, 360));
    game.Touch("curve_tool/m_btnFewer");
    const std::vector<Vec2>& points = tool.m_curve->line->m_points;
    // Each of the two sections has 56 points, that is 55 steps and both ends.
    CHECK(points.size() == 2 * 56);

    game.Touch("curve_tool/m_isTransforming");
    // The chord from 1000 to 1180 is 180 long. The first slider value doubles it to 360, and the
    // second, a quarter of the range, turns it by 90 degrees. The rotation starts from the scaled
    // shape, so the length stays 360.
    for (const auto& [section, value, chord] :
        {std::tuple("isOpenScale", 1.9f / 4.9f, Vec2(360, 0)), {"isOpenRotate", 0.25f, {0, 360}}}) {
        game.Touch(Format("curve_tool/{0}", section));
        Ref(Ref(game.Seek("curve_tool/m_amount"))->Get<UISlider>())->Set(value);
        CHECK(IsNear(points.back() - points.front(), chord));
        // Closes the section again, because both share the one slider.
        game.Touch(Format("curve_tool/{0}", section));
    }
    game.Touch("curve_tool/isOpenScale");
    UISlider& amount = *Ref(Ref(game.Seek("curve_tool/m_amount"))->Get<UISlider>());
    game.Drag("curve_tool/Handle_0", {0, -70});
    // Copied, since points refers to the live list.
    const Vec2 dragged = points.front();
    amount.Set(0.5f); // It does not bring back the shape from before the drag.
    CHECK(points.front() == dragged);
}
