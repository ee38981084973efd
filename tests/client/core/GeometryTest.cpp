/*
 * Checks the geometry helpers: intersections, projections, rotations, mouse distances in pixels,
 * curves, a ground circle test and the removal of markup tags. Many of them return a bool and
 * write their result through reference parameters, and the cases pin what those hold after a
 * failure. Several take vectors of the same type in an order that is easy to mix up, which the
 * compiler cannot catch, so the numbers are chosen to expose a swap. The mouse tests also need an
 * object tagged MainCamera with a Camera on it.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include <limits>

#include "client/core/helpers/Math3d.h"
#include "client/core/helpers/Mathematics.h"
#include "client/core/helpers/QVGameMath.h"
#include "engine/draw/Camera.h"
#include "engine/ui/UITouch.h"

using DravikUISystem::Mathematics;
using Quovella::QVGameMath;
using Quovella::QVMathHelper;

namespace {

const Vec3 kRight{1, 0, 0}, kUp{0, 1, 0}, kForward{0, 0, 1}, kZero{0, 0, 0};

bool Near(const Vec3& a, const Vec3& b) { return glm::distance(a, b) < 1e-4f; }

} // namespace

TEST_CASE("lines and planes meet where they should, and say when they do not")
{
    Game game;
    Vec3 point, direction, other;
    // The planes y = 2 and x = 3 meet in a line along z. Every z lies on it, so only x and y are
    // compared.
    CHECK(Math3d::PlanePlaneIntersection(point, direction, kUp, {0, 2, 0}, kRight, {3, 0, 0}));
    CHECK((point.x == doctest::Approx(3) && point.y == doctest::Approx(2)));
    // Normals about 0.6 degrees apart already count as parallel, and the point found before is
    // reset to zero.
    CHECK_FALSE(Math3d::PlanePlaneIntersection(point, direction, kUp, kZero, {0.01f, 1, 0}, kUp));
    CHECK(point == kZero);

    CHECK(Math3d::LinePlaneIntersection(point, {0, 5, 0}, -kUp, kUp, {7, 1, 7}));
    CHECK(Near(point, kUp));
    CHECK_FALSE(Math3d::LinePlaneIntersection(point, {0, 5, 0}, kRight, kUp, kZero));

    // The first direction also sets how far that line reaches: with length 2 it gets to the
    // crossing at x = 1, with 0.5 below it does not.
    CHECK(Math3d::LineLineIntersection(point, kZero, {2, 0, 0}, {1, -1, 0}, kUp));
    CHECK(Near(point, kRight));
    CHECK_FALSE(Math3d::LineLineIntersection(point, kZero, {0.5f, 0, 0}, {1, -1, 0}, kUp)); // beyond the first one's end
    CHECK_FALSE(Math3d::LineLineIntersection(point, kZero, kRight, kUp, kRight)); // parallel
    CHECK_FALSE(Math3d::LineLineIntersection(point, kZero, kRight, {0.5f, 0, 1}, kUp)); // skew

    // Both lines are endless here: x = 3 lies beyond the first direction's length, and the second
    // point is 4 below where its line starts.
    CHECK(Math3d::ClosestPointsOnTwoLines(point, other, kZero, kRight, {3, 4, 1}, kUp));
    CHECK((Near(point, {3, 0, 0}) && Near(other, {3, 0, 1})));
    CHECK_FALSE(Math3d::ClosestPointsOnTwoLines(point, other, kUp, kRight, kZero, kRight));
    CHECK((point == kZero && other == kZero));
}

TEST_CASE("points, segments and rectangles")
{
    Game game;
    const Vec3 end{2, 0, 0};
    struct Case {
        Vec3 point;
        int side;
        Vec3 projected;
    };
    // Side 1 is before the start, 2 is past the end and 0 is between. The ends differ: a point on
    // the start gives 1, one on the end gives 0. Outside points project onto the nearer end.
    for (const Case& c : {Case{kZero, 1, kZero}, Case{end, 0, end}, Case{{3, 1, 0}, 2, end}, Case{{-1, 1, 0}, 1, kZero},
             Case{{1, 0.5f, 0}, 0, kRight}}) {
        CAPTURE(c.point.x);
        CHECK(Math3d::PointOnWhichSideOfLineSegment(kZero, end, c.point) == c.side);
        CHECK(Near(Math3d::ProjectPointOnLineSegment(kZero, end, c.point), c.projected));
    }
    const Vec3 a{0, 0, 0}, b{4, 0, 0}, c{4, 0, 2}, d{0, 0, 2};
    // The corners go in as diagonal pairs, a with c and b with d, while IsLineInRectangle takes
    // them in order around the edge.
    CHECK(Math3d::IsPointInRectangle({2, 0, 1}, a, c, b, d));
    CHECK(Math3d::IsPointInRectangle({3.9f, 0, 1.9f}, a, c, b, d));
    CHECK_FALSE(Math3d::IsPointInRectangle({2, 0, 2.1f}, a, c, b, d));
    CHECK(Math3d::IsLineInRectangle({-1, 0, 1}, {5, 0, 1.1f}, a, b, c, d)); // right through, both ends outside
    CHECK_FALSE(Math3d::IsLineInRectangle({-1, 0, 3}, {5, 0, 3.1f}, a, b, c, d));

    Vec3 normal, centre;
    // The centre is the average of the corners, (3 + 0 + 0) / 3 = 1 in x and likewise in z. The
    // normal may point either way, hence the abs.
    Math3d::PlaneFrom3Points(normal, centre, {3, 0, 0}, {0, 0, 0}, {0, 0, 3});
    CHECK((Near(centre, {1, 0, 1}) && std::abs(normal.y) == doctest::Approx(1)));
    // The normal is expected to have length 1. The point is 8 above the plane and moves by 8 times
    // the normal, so a length of 5 moves it 40 down, to -31.
    CHECK(Math3d::ProjectPointOnPlane({0, 5, 0}, {0, 1, 0}, {2, 9, 0}).y == doctest::Approx(1 + 8 - 5 * 8));
    // A zero vector has no direction to stretch, and normalising it would divide by zero.
    CHECK(Math3d::SetVectorLength(kZero, 5) == kZero);
    CHECK(Near(Math3d::AddVectorLength({3, 0, 4}, 5), {6, 0, 8}));
}

TEST_CASE("rotations look where they are told, and objects are aligned by them")
{
    Game game;
    // Looking along kUp is the hard case, since the usual up vector is then parallel to the view
    // and gives no sideways axis. The last vector shows that the input need not be normalised.
    for (const Vec3& forward : {kRight, kUp, -kForward, Vec3(1, 2, 3)}) {
        const Quat look = Math3d::LookRotation(forward);
        CHECK(Near(Math3d::GetForwardVector(look), glm::normalize(forward)));
        CHECK(Near(glm::cross(Math3d::GetUpVector(look), Math3d::GetForwardVector(look)), Math3d::GetRightVector(look)));
    }
    CHECK(Math3d::SignedVectorAngle(kForward, kRight, kUp) == doctest::Approx(90));
    CHECK(Math3d::SignedVectorAngle(kRight, kForward, kUp) == doctest::Approx(-90));
    // Rounding can push a dot product just above 1, where acos gives NaN, so it has to be clamped
    // first.
    CHECK(Math3d::DotProductAngle(kUp, kUp * 1.000001f) == 0);

    SceneObject& object = SceneObject::Create("aligned");
    // The object's local forward is turned to kRight and its local point (0, 0, 2) is put at (5,
    // 5, 5), which leaves the object's own origin at (3, 5, 5).
    Math3d::PreciseAlign(object, kRight, kUp, {5, 5, 5}, kForward, kUp, {0, 0, 2});
    CHECK(Near(object.Forward(), kRight));
    CHECK(Near(object.ToWorld({0, 0, 2}), {5, 5, 5}));

    Quat rotation;
    Vec3 position;
    const Quat quarter = Math3d::LookRotation(kRight), none{1, 0, 0, 0};
    // The child starts 3 ahead of its parent. The parent's quarter turn makes that (3, 0, 0), and
    // its new position adds 10 in x.
    Math3d::TransformWithParent(rotation, position, quarter, {10, 0, 0}, none, kUp, none, {0, 1, 3});
    CHECK((Near(position, {13, 0, 0}) && Near(rotation * kForward, kRight)));
}

TEST_CASE("the mouse's distance to what the main camera shows is in pixels")
{
    Game game;
    CHECK_THROWS_AS(Math3d::MouseDistanceToCircle(kZero, 1), Gone);
    SceneObject& eye = SceneObject::Create("eye");
    eye.SetTag("MainCamera");
    const Camera& camera = eye.Add<Camera>();
    // Gives the world point, 5 in front of the camera, that appears x and y pixels away from the
    // mouse.
    const auto beside = [&](float x, float y) { return camera.ScreenToWorld(Vec3(UITouches::LastPosition() + Vec2(x, y), 5)); };
    // The centre is 50 pixels away (30, 40, 50), less the radius of 20.
    CHECK(Math3d::MouseDistanceToCircle(beside(30, 40), 20) == doctest::Approx(30).epsilon(0.001));
    CHECK(Math3d::MouseDistanceToLine(beside(-50, 40), beside(50, 40)) == doctest::Approx(40).epsilon(0.001));
    // This segment begins to the right of the mouse, so its near end counts, 50 away, and not the
    // 40 to the endless line.
    CHECK(Math3d::MouseDistanceToLine(beside(30, 40), beside(90, 40)) == doctest::Approx(50).epsilon(0.001));
}

TEST_CASE("curves overshoot unless they are clamped")
{
    Game game;
    CHECK(Mathematics::LerpFloat(0, 10, 1.5f) == 15);
    const Vec3 p2{2, 0, 0};
    // CalcBezier clamps 1.5 to 1 and stops at the end point, while BezierCurveTwo runs on past it.
    CHECK(QVGameMath::CalcBezier(kZero, kUp, p2, 1.5f) == p2);
    CHECK(QVMathHelper::BezierCurveTwo(kZero, kUp, p2, 1.5f) != p2);
    CHECK(Near(QVMathHelper::BezierCurveTwo(kZero, kUp, p2, 0.5f), {0.5f, 0.5f, 0}));
    // Both end points come first, then both control points: (3 * 1 + 3 * 1) / 8 = 0.75 in y. Read
    // in the order along the curve, the same arguments would give 0.5.
    CHECK(Near(Mathematics::CubicBezier3(kZero, p2, kUp, {2, 1, 0}, 0.5f), {1, 0.75f, 0}));
    using Ease = float (*)(float, float, float);
    for (Ease ease : {Ease(Mathematics::EaseInQuad), Ease(Mathematics::EaseOutQuad), Ease(Mathematics::EaseInCubic),
             Ease(Mathematics::EaseOutCubic), Ease(Mathematics::EaseInQuart), Ease(Mathematics::EaseOutQuart)}) {
        CHECK(ease(3, 7, 0) == doctest::Approx(3));
        // The second argument is the end value, not the change, or this would be 10.
        CHECK(ease(3, 7, 1) == doctest::Approx(7));
    }
    CHECK(Mathematics::EaseOutQuart(0, 1, 0.5f) == doctest::Approx(0.9375));
    // Frac subtracts the floor, -0.25 - (-1), so negative input gives a positive part too.
    CHECK(Mathematics::Frac(-0.25f) == 0.75f);
    CHECK(Mathematics::Frac(2) == 0);

    DravikUISystem::LayoutRect rect{{0.5f, 0.5f}, {10, 10}, {100, 40}};
    // The rectangle stays where it is, so its position moves by the pivot change times the size:
    // (-0.5 * 100, 0.5 * 40) added to (10, 10) gives (-40, 30).
    Mathematics::ChangePivot(rect, {0, 1});
    CHECK(rect.anchoredPosition == Vec2(-40, 30));
}

TEST_CASE("near on the ground, but not far above")
{
    Game game;
    float distance = 0;
    // Distance is measured flat, sqrt(9 + 9) = 4.24, and height is only compared with the radius:
    // 4.9 passes, 5 does not. A failed test sets the distance to the largest float, so it never
    // looks near.
    CHECK(QVGameMath::InCircle(kZero, 5, {3, 4.9f, 3}, distance));
    CHECK(distance == doctest::Approx(4.2426f));
    CHECK_FALSE(QVGameMath::InCircle(kZero, 5, {0.1f, 5, 0}, distance));
    CHECK(distance == std::numeric_limits<float>::max());
    CHECK_FALSE(QVGameMath::InCircle(kZero, 5, {4, 0, 4}));
    CHECK_FALSE(QVGameMath::InCircle(kZero, 0, kZero));
}

TEST_CASE("markup tags are taken out, quoted ends of tags with them")
{
    Game game;
    // A tag runs from a < to the first > outside quotes. In the sixth case the first < finds no
    // such end and stays as text, but the search goes on behind it and still takes out <e>. In
    // <<b>> the tag starts at the first <, which leaves one >.
    const std::pair<const char*, const char*> cases[] = {
        {"a<b>c</b>d", "acd"},
        {"a<i t=\"x>y\">b", "ab"},
        {"a<i t='\">'>b", "ab"},
        {"1 < 2", "1 < 2"},
        {"a<b \"c>d", "a<b \"c>d"}, // the quote never ends, so no tag does
        {"a<b \"c>d<e>f\"", "a<b \"c>df\""},
        {"<<b>>", ">"},
        {"", ""},
    };
    for (const auto& [text, left] : cases) {
        CAPTURE(text);
        CHECK(Mathematics::ExtractTags(text) == left);
    }
    // No < here is ever closed. Searching to the end from each one would take some 20 billion
    // steps, and one nested call per < could exhaust the stack.
    CHECK(Mathematics::ExtractTags(std::string(200'000, '<')).size() == 200'000);
}
