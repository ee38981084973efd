/*
 * Draws lines and reads single pixels just inside and outside their edges. ScreenLine takes its
 * points in pixels and is drawn by Draw, while LineRenderer and TrailRenderer take units of the
 * world and need no such call. LineStage makes both easy to compare, since its camera shows a unit
 * as 100 pixels.
 */
#include "tests/engine/draw/DrawnStage.h"

#include "engine/draw/lines/LineRenderer.h"
#include "engine/draw/lines/ScreenLine.h"

namespace {

/// A camera at which a unit of the plane z = 0 is 100 pixels.
struct LineStage : DrawnStage {
    Camera& m_camera = SceneObject::Create("camera").Add<Camera>();

    LineStage()
    {
        m_camera.Object().SetPosition({0, 0, -5});
        m_camera.m_isOrthographic = true;
        // Half the height in units: 3.6 for 360 pixels.
        m_camera.m_size = 3.6f;
        m_camera.m_order = 100;
    }
};

} // namespace

TEST_CASE("a screen line is drawn in pixels, within its range, with its colours, widths, welds and depth")
{
    LineStage stage;
    stage.m_camera.m_isOrthographic = false;
    LineCanvas& canvas = SceneObject::Create("canvas").Add<LineCanvas>();
    canvas.m_camera = &stage.m_camera;
    const auto at = [](float x, float y) { return Stage::Pixels({x, y}); };
    ScreenLine& line =
        ScreenLine::Create("line", canvas.Object(), {at(-200, 0), at(0, 0), at(100, 0), at(100, 100)}, nullptr, 40);
    line.SetSegmentColor(0, 0, kRed);
    line.SetSegmentWidth(0, 0, 10);
    // Beyond the three segments there are; the whole line is drawn nevertheless.
    line.m_drawEnd = 99;
    line.Draw();
    // The first segment is 10 wide, so it ends 5 from its middle; the others are 40 wide, so 17 is
    // inside and 23 outside. The place (117, -17) lies in the outer corner of the bend, which the
    // weld fills.
    CHECK(DrawnStage::Seen({{-100, 0}, {-100, 10}, {50, 17}, {50, 23}, {117, -17}, {100, 90}}) == "r.w.ww");

    line.m_maxWeldDistance = 9;
    line.m_drawStart = 1;
    line.Draw();
    // The first segment is now out of the range, and with the limit of 9 the corner is no longer
    // filled.
    CHECK(DrawnStage::Seen({{-100, 0}, {50, 0}, {117, -17}}) == ".w.");

    ScreenLine& ring = ScreenLine::Create("ring", canvas.Object(), {}, nullptr, 10);
    ring.MakeCircle(at(0, 0), 50, 32);
    // The circle starts at the top and runs clockwise: point 8 of 32 is a quarter round, and point
    // 32 closes it at the top.
    CHECK(glm::distance(ring.m_points.at(8), at(50, 0)) < 0.01f);
    CHECK(ring.m_points.at(32) == at(0, 50));
    ring.SetColor(kBlue);
    // At (50, 0) the ring crosses the white line: depth 1 puts it in front, -1 behind. At (-50, 0)
    // it is alone.
    for (const auto& [depth, seen] : {std::pair(1, "bb"), {-1, "wb"}}) {
        ring.m_depth = depth;
        ring.Draw();
        CHECK(DrawnStage::Seen({{50, 0}, {-50, 0}}) == seen);
    }
}

TEST_CASE("a line follows its points, and a trail stays behind its object until its time is over")
{
    LineStage stage;
    LineRenderer& line = SceneObject::Create("line").Add<LineRenderer>();
    line.Object().SetPosition({0, 2, 0});
    // Twenty points in one place have no length, so nothing is drawn.
    line.m_points.assign(20, Vec3(0));
    CHECK(DrawnStage::Seen({{0, 200}}) == ".");
    line.m_points.back() = {-2, 0, 0};
    // Points are relative to the object: the line runs at the height of 2 units, 200 pixels up.
    CHECK(DrawnStage::Seen({{-100, 200}, {-100, 210}}) == "w.");

    TrailRenderer& trail = SceneObject::Create("spark").Add<TrailRenderer>();
    trail.m_endColor = trail.m_startColor = kGreen;
    trail.m_startWidth = trail.m_endWidth = 0.2f;
    for (int i = 0; i < 30; ++i) {
        trail.Object().SetPosition({static_cast<float>(i) / 10, 0, 0});
        stage.Frames(1);
    }
    // The object was at x = 1 nineteen frames before its last place and at x = 2 nine frames
    // before; only the latter is still in the trail.
    CHECK(DrawnStage::Seen({{100, 0}, {200, 0}, {280, 0}, {300, 0}}) == ".gg.");
    stage.Frames(20);
    CHECK(!trail.HasTriangles());
}
