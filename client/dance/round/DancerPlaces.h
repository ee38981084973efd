#pragma once
#include "client/core/Core.h"

// Places on the stage, in the space of the dance root: x runs across, and z towards the camera.

namespace Dance {

// These are the places before the song. The dancers stand in one row.
Vec3 getDancerPos(i32 index, i32 count);
Vec3 getDueDancerPos(i32 index, i32 count);
Vec3 GetDancerPosByStarBoss(i32 index, i32 dancerCount);
Vec3 getDancerPos(i32 index); // The witch's challenge uses these fixed seats.

/// Returns the place of a rank during the song. Rank 0 stands in front.
Vec3 GetRankPos(i32 index, i32 count);

} // namespace Dance
