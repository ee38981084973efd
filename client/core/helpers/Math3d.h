#pragma once
#include "client/core/Core.h"
#include "engine/base/Rotation.h"
#include "engine/scene/SceneObject.h"

/// Geometry on vectors, planes (a normal and a point), lines (a point and a direction), segments and scene objects.
/// Angles are radians unless said otherwise. Results that are not found are 0. The game calls only the projections at present;
/// tests keep the rest working.
class Math3d {
public:
    // Vectors and rotations
    static Vec3 AddVectorLength(const Vec3& vector, float size);
    static Vec3 SetVectorLength(const Vec3& vector, float size);
    static Quat SubtractRotation(const Quat& B, const Quat& A);
    static Vec3 GetForwardVector(const Quat& q) { return q * Vec3(0, 0, 1); }
    static Vec3 GetUpVector(const Quat& q) { return q * Vec3(0, 1, 0); }
    static Vec3 GetRightVector(const Quat& q) { return q * Vec3(1, 0, 0); }
    static Quat LookRotation(const Vec3& forward, const Vec3& up = {0, 1, 0}) { return engine::LookRotation(forward, up); }
    static Quat QuaternionFromMatrix(const glm::mat4& m);
    static Vec3 PositionFromMatrix(const glm::mat4& m) { return Vec3(m[3]); }
    static float SignedDotProduct(const Vec3& vectorA, const Vec3& vectorB, const Vec3& normal);
    static float SignedVectorAngle(const Vec3& referenceVector, const Vec3& otherVector, const Vec3& normal); // degrees
    static float AngleVectorPlane(const Vec3& vector, const Vec3& normal); // both of length 1
    static float DotProductAngle(const Vec3& vec1, const Vec3& vec2);

    // Planes
    static float SignedDistancePlanePoint(const Vec3& planeNormal, const Vec3& planePoint, const Vec3& point);
    static Vec3 ProjectPointOnPlane(const Vec3& planeNormal, const Vec3& planePoint, const Vec3& point);
    static Vec3 ProjectVectorOnPlane(const Vec3& planeNormal, const Vec3& vector);
    static void PlaneFrom3Points(Vec3& planeNormal, Vec3& planePoint, const Vec3& pointA, const Vec3& pointB, const Vec3& pointC);
    static bool PlanePlaneIntersection(Vec3& linePoint, Vec3& lineVec, const Vec3& plane1Normal, const Vec3& plane1Position,
        const Vec3& plane2Normal, const Vec3& plane2Position);
    static bool LinePlaneIntersection(Vec3& intersection, const Vec3& linePoint, const Vec3& lineVec, const Vec3& planeNormal,
        const Vec3& planePoint); // lineVec of length 1

    // Lines and segments
    static Vec3 ProjectPointOnLine(const Vec3& linePoint, const Vec3& lineVec, const Vec3& point); // lineVec of length 1
    static int PointOnWhichSideOfLineSegment(const Vec3& linePoint1, const Vec3& linePoint2,
        const Vec3& point); // 0 on it, 1 before, 2 behind
    static Vec3 ProjectPointOnLineSegment(const Vec3& linePoint1, const Vec3& linePoint2, const Vec3& point);
    static bool ClosestPointsOnTwoLines(Vec3& closestPointLine1, Vec3& closestPointLine2, const Vec3& linePoint1,
        const Vec3& lineVec1, const Vec3& linePoint2, const Vec3& lineVec2);
    /// Only a crossing between linePoint1 and linePoint1 + lineVec1 counts.
    static bool LineLineIntersection(
        Vec3& intersection, const Vec3& linePoint1, const Vec3& lineVec1, const Vec3& linePoint2, const Vec3& lineVec2);
    /// Whether the lines come closest to each other within both segments, however far apart that is.
    static bool AreLineSegmentsCrossing(const Vec3& pointA1, const Vec3& pointA2, const Vec3& pointB1, const Vec3& pointB2);
    static bool IsPointInRectangle(const Vec3& point, const Vec3& rectA, const Vec3& rectC, const Vec3& rectB, const Vec3& rectD);
    static bool IsLineInRectangle(const Vec3& linePoint1, const Vec3& linePoint2, const Vec3& rectA, const Vec3& rectB,
        const Vec3& rectC, const Vec3& rectD);

    // Scene objects
    static void LookRotationExtended(SceneObject& objectInOut, const Vec3& alignWithVector, const Vec3& alignWithNormal,
        const Vec3& customForward, const Vec3& customUp);
    static void PreciseAlign(SceneObject& objectInOut, const Vec3& alignWithVector, const Vec3& alignWithNormal,
        const Vec3& alignWithPosition, const Vec3& triangleForward, const Vec3& triangleNormal, const Vec3& trianglePosition);
    static void VectorsToTransform(
        SceneObject& objectInOut, const Vec3& positionVector, const Vec3& directionVector, const Vec3& normalVector);
    /// Where a child is after its parent has moved from its start to another place.
    static void TransformWithParent(Quat& childRotation, Vec3& childPosition, const Quat& parentRotation,
        const Vec3& parentPosition, const Quat& startParentRotation, const Vec3& startParentPosition,
        const Quat& startChildRotation, const Vec3& startChildPosition);

    // The mouse on the main camera's screen, in pixels
    static float MouseDistanceToLine(const Vec3& linePoint1, const Vec3& linePoint2);
    static float MouseDistanceToCircle(const Vec3& point, float radius);
};
