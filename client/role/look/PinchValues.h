#pragma once
#include <optional>

#include "client/core/Core.h"

namespace Quovella {

/// How far each detail of an avatar's face and body is pushed, from 0 to 100. It is also known as QVPinchFace::Data.
struct PinchValues {
    using Details = OrderedMap<u32, u32>;

    Details PinchData; // The body details. Records of other players keep their face details here too.
    std::optional<OrderedMap<u32, Details>> FaceData; // The local player's face details, by face item.

    static constexpr bool IsFaceDetail(u32 detail) { return detail <= 21; }
};

} // namespace Quovella
