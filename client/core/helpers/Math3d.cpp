/*
 * Calculates with vectors, planes, lines and rotations, and places scene objects accordingly.
 * Larger tests are built from smaller ones: the segment test finds the closest points of two
 * lines, then asks whether each lies within its segment, and the rectangle tests use projections
 * and that segment test. No state is kept here; only the mouse distances depend on the main camera
 * and the last touch position.
 */
#include "client/core/helpers/Math3d.h"

#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/ui/UITouch.h"

namespace {

constexpr float kShortest = 0.00001f;

// A vector too short to have a usable direction gives 0 instead of a division by almost nothing.
Vec3 Unit(const Vec3& vector)
{
    const float length = glm::length(vector);
    return length > kShortest ? vector / length : Vec3(0);
}

Vec3 OnScreen(const Vec3& point)
{
    const Camera* camera = Camera::Main();
    if (!camera)
        throw Gone("a main camera was wanted, the scene has none");
    return camera->WorldToScreen(point);
}

} // namespace

// A negative size beyond the vector's length turns it round; a vector without direction gives 0.
Vec3 Math3d::AddVectorLength(const Vec3& vector, float size) { return Unit(vector) * (glm::length(vector) + size); }
Vec3 Math3d::SetVectorLength(const Vec3& vector, float size) { return Unit(vector) * size; }
// The turn C for which A * C is B.
Quat Math3d::SubtractRotation(const Quat& B, const Quat& A) { return glm::inverse(A) * B; }
Quat Math3d::QuaternionFromMatrix(const glm::mat4& m) { return LookRotation(Vec3(m[2]), Vec3(m[1])); }

float Math3d::SignedDotProduct(const Vec3& vectorA, const Vec3& vectorB, const Vec3& normal)
{
    // Positive when vectorB lies counterclockwise from vectorA, seen from the tip of the normal:
    // around z, x to y gives 1 and y to x gives -1.
    return glm::dot(glm::cross(normal, vectorA), vectorB);
}

float Math3d::SignedVectorAngle(const Vec3& referenceVector, const Vec3& otherVector, const Vec3& normal)
{
    const float lengths = glm::length(referenceVector) * glm::length(otherVector);
    if (lengths == 0)
        return 0;
    // Rounding can push the quotient just past 1, where acos has no result, hence the clamp.
    const float angle = glm::degrees(std::acos(std::clamp(glm::dot(referenceVector, otherVector) / lengths, -1.0f, 1.0f)));
    return SignedDotProduct(referenceVector, otherVector, normal) < 0 ? -angle : angle;
}

float Math3d::AngleVectorPlane(const Vec3& vector, const Vec3& normal)
{
    // A right angle less the angle to the normal: pi/2 along the normal, 0 within the plane,
    // negative behind it.
    return 1.5707964f - std::acos(glm::dot(vector, normal));
}
float Math3d::DotProductAngle(const Vec3& vec1, const Vec3& vec2)
{
    // Both vectors need length 1, since the product is not divided by their lengths.
    return std::acos(std::clamp(glm::dot(vec1, vec2), -1.0f, 1.0f));
}

float Math3d::SignedDistancePlanePoint(const Vec3& planeNormal, const Vec3& planePoint, const Vec3& point)
{
    // Positive on the side the normal points to. The normal needs length 1; one of length 2
    // doubles the result.
    return glm::dot(planeNormal, point - planePoint);
}

Vec3 Math3d::ProjectPointOnPlane(const Vec3& planeNormal, const Vec3& planePoint, const Vec3& point)
{
    return point - Unit(planeNormal) * SignedDistancePlanePoint(planeNormal, planePoint, point);
}

Vec3 Math3d::ProjectVectorOnPlane(const Vec3& planeNormal, const Vec3& vector)
{
    return vector - planeNormal * glm::dot(planeNormal, vector);
}

void Math3d::PlaneFrom3Points(Vec3& planeNormal, Vec3& planePoint, const Vec3& pointA, const Vec3& pointB, const Vec3& pointC)
{
    // Swapping pointB and pointC turns the normal round.
    planeNormal = Unit(glm::cross(pointB - pointA, pointC - pointA));
    const Vec3 middleAB = (pointA + pointB) * 0.5f, middleAC = (pointA + pointC) * 0.5f;
    Vec3 same;
    // The two medians meet at the centroid: (0,0,0), (3,0,0) and (0,3,0) give (1,1,0).
    ClosestPointsOnTwoLines(planePoint, same, middleAB, pointC - middleAB, middleAC, pointB - middleAC);
}

bool Math3d::PlanePlaneIntersection(Vec3& linePoint, Vec3& lineVec, const Vec3& plane1Normal, const Vec3& plane1Position,
    const Vec3& plane2Normal, const Vec3& plane2Position)
{
    linePoint = Vec3(0);
    lineVec = glm::cross(plane1Normal, plane2Normal);
    // This direction lies in plane 2 at right angles to the common line, so going along it from
    // plane2Position stays in plane 2 until plane 1 is met.
    const Vec3 towards = glm::cross(plane2Normal, lineVec);
    const float denominator = glm::dot(plane1Normal, towards);
    // For normals of length 1 the denominator is the squared sine of the angle between the planes,
    // so those within about 4.4 degrees are refused.
    if (!(std::abs(denominator) > 0.006f)) // they are all but parallel
        return false;
    linePoint = plane2Position + towards * (glm::dot(plane1Normal, plane1Position - plane2Position) / denominator);
    return true;
}

bool Math3d::LinePlaneIntersection(
    Vec3& intersection, const Vec3& linePoint, const Vec3& lineVec, const Vec3& planeNormal, const Vec3& planePoint)
{
    intersection = Vec3(0);
    const float denominator = glm::dot(lineVec, planeNormal);
    if (denominator == 0)
        return false;
    // The distance may be negative, as the line runs both ways. From (0,5,0) along (0,-1,0) to the
    // plane y = 0 it is -5 / -1 = 5.
    intersection = linePoint + SetVectorLength(lineVec, glm::dot(planePoint - linePoint, planeNormal) / denominator);
    return true;
}

Vec3 Math3d::ProjectPointOnLine(const Vec3& linePoint, const Vec3& lineVec, const Vec3& point)
{
    return linePoint + lineVec * glm::dot(point - linePoint, lineVec);
}

int Math3d::PointOnWhichSideOfLineSegment(const Vec3& linePoint1, const Vec3& linePoint2, const Vec3& point)
{
    // Expects a point on the segment's line. The start counts as before, the end as on it: on a
    // segment from 0 to 10, 0 gives 1, 10 gives 0 and 12 gives 2.
    const Vec3 segment = linePoint2 - linePoint1, toPoint = point - linePoint1;
    if (!(glm::dot(toPoint, segment) > 0))
        return 1;
    return glm::length(toPoint) <= glm::length(segment) ? 0 : 2;
}

Vec3 Math3d::ProjectPointOnLineSegment(const Vec3& linePoint1, const Vec3& linePoint2, const Vec3& point)
{
    // With equal ends the direction is 0, and linePoint1 comes back.
    const Vec3 projected = ProjectPointOnLine(linePoint1, Unit(linePoint2 - linePoint1), point);
    const int side = PointOnWhichSideOfLineSegment(linePoint1, linePoint2, projected);
    return side == 0 ? projected : side == 1 ? linePoint1 : linePoint2;
}

bool Math3d::ClosestPointsOnTwoLines(Vec3& closestPointLine1, Vec3& closestPointLine2, const Vec3& linePoint1,
    const Vec3& lineVec1, const Vec3& linePoint2, const Vec3& lineVec2)
{
    closestPointLine1 = closestPointLine2 = Vec3(0);
    const float a = glm::dot(lineVec1, lineVec1), b = glm::dot(lineVec1, lineVec2), e = glm::dot(lineVec2, lineVec2);
    // Also 0 when a direction is 0. The directions may have any length, as a and e account for it.
    const float d = a * e - b * b;
    if (d == 0) // parallel
        return false;
    const Vec3 r = linePoint1 - linePoint2;
    const float c = glm::dot(lineVec1, r), f = glm::dot(lineVec2, r);
    closestPointLine1 = linePoint1 + lineVec1 * ((b * f - c * e) / d);
    closestPointLine2 = linePoint2 + lineVec2 * ((a * f - c * b) / d);
    return true;
}

bool Math3d::LineLineIntersection(
    Vec3& intersection, const Vec3& linePoint1, const Vec3& lineVec1, const Vec3& linePoint2, const Vec3& lineVec2)
{
    intersection = Vec3(0);
    const Vec3 between = linePoint2 - linePoint1;
    const Vec3 normal = glm::cross(lineVec1, lineVec2);
    const float planar = glm::dot(between, normal);
    if (planar >= kShortest || planar <= -kShortest) // not in one plane
        return false;
    // How much of lineVec1 leads to the crossing: from the origin along (4,0,0), a line through
    // (1,-1,0) along y gives 4 / 16 = 0.25, hence (1,0,0).
    const float part = glm::dot(glm::cross(between, lineVec2), normal) / glm::dot(normal, normal);
    if (!(part >= 0 && part <= 1)) // outside, or no number for parallel lines
        return false;
    intersection = linePoint1 + lineVec1 * part;
    return true;
}

bool Math3d::AreLineSegmentsCrossing(const Vec3& pointA1, const Vec3& pointA2, const Vec3& pointB1, const Vec3& pointB2)
{
    Vec3 onA, onB;
    // Parallel segments give false even where they overlap, because there is no single closest
    // pair.
    return ClosestPointsOnTwoLines(onA, onB, pointA1, Unit(pointA2 - pointA1), pointB1, Unit(pointB2 - pointB1)) &&
           PointOnWhichSideOfLineSegment(pointA1, pointA2, onA) == 0 && PointOnWhichSideOfLineSegment(pointB1, pointB2, onB) == 0;
}

bool Math3d::IsPointInRectangle(const Vec3& point, const Vec3& rectA, const Vec3& rectC, const Vec3& rectB, const Vec3& rectD)
{
    const Vec3 centre = rectA + AddVectorLength(rectC - rectA, -glm::length(rectC - rectA) * 0.5f);
    const auto distanceAlong = [&](const Vec3& side) {
        return glm::distance(point, ProjectPointOnLine(centre, Unit(side), point));
    };
    const Vec3 width = rectB - rectA, height = rectD - rectA;
    // The distance from the middle line along the width is held against half the height, and the
    // other way round; borders count as inside. Distances are taken in space, so height above the
    // rectangle's plane counts as well.
    return distanceAlong(width) <= glm::length(height) * 0.5f && distanceAlong(height) <= glm::length(width) * 0.5f;
}

bool Math3d::IsLineInRectangle(
    const Vec3& linePoint1, const Vec3& linePoint2, const Vec3& rectA, const Vec3& rectB, const Vec3& rectC, const Vec3& rectD)
{
    const auto crosses = [&](const Vec3& from, const Vec3& to) {
        return AreLineSegmentsCrossing(linePoint1, linePoint2, from, to);
    };
    // The ends are tested first, since a line wholly inside crosses no side. Mind the order of the
    // corners: IsPointInRectangle takes rectC before rectB.
    return IsPointInRectangle(linePoint1, rectA, rectC, rectB, rectD) ||
           IsPointInRectangle(linePoint2, rectA, rectC, rectB, rectD) || crosses(rectA, rectB) || crosses(rectB, rectC) ||
           crosses(rectC, rectD) || crosses(rectD, rectA);
}

void Math3d::LookRotationExtended(SceneObject& objectInOut, const Vec3& alignWithVector, const Vec3& alignWithNormal,
    const Vec3& customForward, const Vec3& customUp)
{
    // Works from right to left: the inverse brings the custom forward and up back to z and y, then
    // the other rotation takes those to the wanted directions.
    objectInOut.SetRotation(LookRotation(alignWithVector, alignWithNormal) * glm::inverse(LookRotation(customForward, customUp)));
}

void Math3d::PreciseAlign(SceneObject& objectInOut, const Vec3& alignWithVector, const Vec3& alignWithNormal,
    const Vec3& alignWithPosition, const Vec3& triangleForward, const Vec3& triangleNormal, const Vec3& trianglePosition)
{
    LookRotationExtended(objectInOut, alignWithVector, alignWithNormal, triangleForward, triangleNormal);
    // Must follow the turn, because ToWorld then tells where the local trianglePosition has ended
    // up; the difference moves that point onto alignWithPosition.
    objectInOut.SetPosition(objectInOut.Position() + alignWithPosition - objectInOut.ToWorld(trianglePosition));
}

void Math3d::VectorsToTransform(
    SceneObject& objectInOut, const Vec3& positionVector, const Vec3& directionVector, const Vec3& normalVector)
{
    objectInOut.SetPosition(positionVector);
    objectInOut.SetRotation(LookRotation(directionVector, normalVector));
}

void Math3d::TransformWithParent(Quat& childRotation, Vec3& childPosition, const Quat& parentRotation, const Vec3& parentPosition,
    const Quat& startParentRotation, const Vec3& startParentPosition, const Quat& startChildRotation,
    const Vec3& startChildPosition)
{
    const Quat turn = parentRotation * glm::inverse(startParentRotation);
    childRotation = turn * startChildRotation;
    // The child's offset at the start turns with the parent: a parent at the origin that turns 90
    // degrees around z takes a child from (1,0,0) to (0,1,0).
    childPosition = parentPosition + turn * (startChildPosition - startParentPosition);
}

float Math3d::MouseDistanceToLine(const Vec3& linePoint1, const Vec3& linePoint2)
{
    const Vec3 mouse(UITouches::LastPosition(), 0);
    const Vec3 nearest = ProjectPointOnLineSegment(OnScreen(linePoint1), OnScreen(linePoint2), mouse);
    return glm::distance(Vec2(nearest), Vec2(mouse));
}

float Math3d::MouseDistanceToCircle(const Vec3& point, float radius)
{
    // Negative while the mouse is inside the circle.
    return glm::distance(Vec2(OnScreen(point)), UITouches::LastPosition()) - radius;
}
