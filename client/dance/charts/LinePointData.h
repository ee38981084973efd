#pragma once
#include <deque>

#include "client/core/Core.h"

namespace Dance::MusicTool {

/// A polyline with the distance of each point from its start.
class LinePointData {
public:
    LinePointData() = default;
    explicit LinePointData(std::vector<Vec2> points) : PointList(std::move(points)) {}

    std::vector<Vec2> PointList; // Call SetDistances after moving points. A change of their number is noticed.

    i32 PointCount() const { return static_cast<i32>(PointList.size()); }
    float GetLength() const;
    void SetDistances() const;
    /// Returns the first point after the start that lies at or beyond the distance, or else the last point.
    i32 SetDistanceIndex(float distance) const;
    /// The distance is clamped to the line. The index receives the first point of the segment.
    Vec2 GetPoint(float distance, i32* index = nullptr) const;
    Vec2 GetPoint01(float ratio, i32* index = nullptr) const;
    i32 SegmentAt(float distance) const { return std::max(SetDistanceIndex(distance) - 1, 0); }

    /// Resamples the line at an even spacing. The last point may fall short of the old end.
    void ResetPoint(i32 splitDistance);
    /// Fills the whole buffer with the points up to endIndex, or with the first ones if those are too few.
    void SetPoints(std::vector<Vec2>& buffer, i32 endIndex, const Vec2& offset) const;

private:
    mutable std::vector<float> m_distances;
};

/// A part of a round's camera path. It steers between two fractions of the round's line.
struct CameraLineData {
    LinePointData LineData;
    float Ratio = 0, EndRatio = 0;
};

/// Drops the parts that the judge circle has passed, and returns the point that the camera follows, if a part steers.
std::optional<Vec2> FollowCameraPath(std::deque<CameraLineData>& path, float circleRatio);

} // namespace Dance::MusicTool
