/*
 * Measures a polyline and finds points on it by distance or by fraction. The distances from the
 * start are cached and rebuilt on demand when the number of points differs; lookups search this
 * cache for a segment and interpolate within it. FollowCameraPath uses the same lookup for the
 * camera.
 */
#include "client/dance/charts/LinePointData.h"

namespace Dance::MusicTool {

void LinePointData::SetDistances() const
{
    m_distances.assign(PointList.size(), 0);
    // The sum is kept in double so that rounding errors do not build up over a long line.
    double sum = 0;
    for (std::size_t i = 1; i < PointList.size(); ++i) {
        const Vec2 step = PointList[i] - PointList[i - 1];
        sum += std::sqrt(double{glm::dot(step, step)});
        m_distances[i] = static_cast<float>(sum);
    }
}

float LinePointData::GetLength() const
{
    if (m_distances.size() != PointList.size())
        SetDistances();
    return m_distances.empty() ? 0 : m_distances.back();
}

i32 LinePointData::SetDistanceIndex(float distance) const
{
    if (m_distances.size() != PointList.size())
        SetDistances();
    if (m_distances.size() < 2)
        return PointCount() - 1;
    // Leaving out the first and last points keeps the result between 1 and the last index, even
    // for a distance off the line. With distances 0, 3 and 7, a distance of 5 gives 2, hence
    // segment 1.
    return static_cast<i32>(std::lower_bound(m_distances.begin() + 1, m_distances.end() - 1, distance) - m_distances.begin());
}

Vec2 LinePointData::GetPoint(float distance, i32* index) const
{
    const auto first = static_cast<std::size_t>(SegmentAt(distance));
    if (index)
        *index = static_cast<i32>(first);
    // A single point is its own answer, and an empty line makes at() throw.
    if (PointList.size() < 2)
        return PointList.at(0);
    const float length = m_distances[first + 1] - m_distances[first];
    // Two equal points form a segment of length 0, which must not be divided by.
    const float part = length > 0 ? std::clamp((distance - m_distances[first]) / length, 0.0f, 1.0f) : 0;
    return PointList[first] + (PointList[first + 1] - PointList[first]) * part;
}

Vec2 LinePointData::GetPoint01(float ratio, i32* index) const
{
    return GetPoint(GetLength() * std::clamp(ratio, 0.0f, 1.0f), index);
}

void LinePointData::ResetPoint(i32 splitDistance)
{
    // A length of 10 split by 3 gives four points, at 0, 3, 6 and 9. The split must be positive.
    // The new points go to a separate list because GetPoint still reads the old one.
    std::vector<Vec2> points(static_cast<std::size_t>(GetLength() / static_cast<float>(splitDistance) + 1));
    for (i32 step = 0; Vec2 & point : points)
        point = GetPoint(static_cast<float>(step++ * splitDistance));
    PointList = std::move(points);
    SetDistances();
}

void LinePointData::SetPoints(std::vector<Vec2>& buffer, i32 endIndex, const Vec2& offset) const
{
    if (PointList.size() < buffer.size())
        return Log::Error("LinePointData.GetPointValue Error: ref List.count > PointList.count");
    // With ten points, a buffer of three and endIndex 5, the copy starts at 3 and takes points 3,
    // 4 and 5. The sum is done in 64 bits so that adding 1 cannot overflow.
    const i64 first = std::max<i64>(std::min<i64>(i64{endIndex} + 1, PointCount()) - std::ssize(buffer), 0);
    for (auto from = PointList.begin() + first; Vec2 & point : buffer)
        point = *from++ + offset;
}

std::optional<Vec2> FollowCameraPath(std::deque<CameraLineData>& path, float circleRatio)
{
    // Passed parts are gone for good, so the parts must be in order and the ratio should not run
    // backwards. After both checks the ratio lies within the front part, which makes the divisor
    // below positive.
    while (!path.empty() && circleRatio >= path.front().EndRatio)
        path.pop_front();
    if (path.empty() || circleRatio < path.front().Ratio)
        return std::nullopt;
    const CameraLineData& part = path.front();
    return part.LineData.GetPoint01((circleRatio - part.Ratio) / (part.EndRatio - part.Ratio));
}

} // namespace Dance::MusicTool
