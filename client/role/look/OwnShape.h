#pragma once
#include "client/role/look/PinchValues.h"

/// The record of a player who shapes herself. Her own client and the demo world keep it by the same rules, so what is saved
/// and what others see comes from one face.
namespace Quovella::OwnShape {

/// Returns the details of the face, or those of the body. An outfit carries only the body's.
PinchValues::Details SideOf(const PinchValues::Details& details, bool isFace);

/// Stores what has changed. Details of the face belong to the face item that is worn.
void Store(PinchValues& shape, const PinchValues::Details& changes, std::optional<u32> wornFace);

/// Returns what others get: the body and the face that is worn, in one map.
PinchValues::Details ForOthers(const PinchValues& shape, std::optional<u32> wornFace);

} // namespace Quovella::OwnShape
