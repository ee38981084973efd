/*
 * Computes where dancers stand from their index and the number of dancers, before and during the
 * song.
 */
#include "client/dance/round/DancerPlaces.h"

namespace Dance {

// Neighbours stand 1.5 apart around the centre: three dancers get 0, -1.5 and 1.5, and four get
// 0.75, -0.75, 2.25 and -2.25.
Vec3 getDancerPos(i32 index, i32 count)
{
    const float side = index % 2 == 0 ? 0.75f : -0.75f;
    return {(count % 2 == 0 ? 0.75f : 0) + side * static_cast<float>(index + index % 2), 0, 0};
}

Vec3 getDueDancerPos(i32 index, i32 count)
{
    const float couple = count < 3 ? 0 : index < 2 ? 1.3f : -1.3f;
    return {couple + (index % 2 == 0 ? 0.543f : -0.566f), 0, 0};
}

Vec3 GetDancerPosByStarBoss(i32 index, i32 dancerCount)
{
    constexpr std::array kOfThree{0.5f, 2.0f, -1.0f};
    if (dancerCount <= 1)
        return {1.5f, 0, 0};
    // Apart from three dancers, the row of four is used, with higher indices sharing its last
    // place.
    const float x = dancerCount == 3 ? kOfThree[std::clamp(index, 0, 2)] : getDancerPos(std::min(index, 3), 4).x;
    return {x, 0, -1.5f};
}

Vec3 getDancerPos(i32 index)
{
    constexpr std::array kSeats{0.0f, 1.5f, -1.5f, 3.0f};
    return {index >= 0 && index < std::ssize(kSeats) ? kSeats[index] : 0, 0, 0};
}

Vec3 GetRankPos(i32 index, i32 count)
{
    if (index <= 0 || count <= 1)
        return Vec3(0);
    if (count <= 5 && index <= 2) {
        const Vec2 wings = count == 4 ? Vec2(2, -1.2f) : Vec2(1.7f, -1.7f);
        return {wings[index - 1], 0, -1};
    }
    // Beyond five dancers, ranks from 1 up share this one place.
    return {index == 3 && (count == 4 || count == 5) ? 0.8f : -0.8f, 0, -2};
}

} // namespace Dance
