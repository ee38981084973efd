#pragma once
#include "client/core/Core.h"

namespace Common {

/// What a layer's number means; cameras, rays and the character controller pick objects by it.
ENUM(CameraLayer, i32, Default = 0, Widget = 8, Unlit = 9, UIModel = 10, Stage = 11, Floor = 12, Feedback = 14, Widget_2 = 15,
    Obstacles = 20, Ground = 21, Character = 22, Swim = 23, Special = 26, TempCast = 30, DisableShow = 31)

/// One bit for each of the layers.
constexpr u32 LayerMask(std::initializer_list<CameraLayer> layers)
{
    u32 mask = 0;
    for (const CameraLayer layer : layers)
        mask |= 1u << static_cast<int>(layer);
    return mask;
}

} // namespace Common
