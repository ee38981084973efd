#pragma once
#include <LinearMath/btVector3.h>

#include "engine/base/Types.h"

// Only the sources of this folder include this header.
namespace engine {

inline btVector3 ToBullet(const Vec3& vector) { return {vector.x, vector.y, vector.z}; }
inline Vec3 FromBullet(const btVector3& vector) { return {vector.x(), vector.y(), vector.z()}; }

} // namespace engine
