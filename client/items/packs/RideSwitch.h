#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/figures/preview/UIPlayer.h"
#include "engine/ui/UISprite.h"

/// Puts a preview's avatar on its mount or takes it down, and tints the button that switches between the two.
inline void RefreshRideOnState(PreviewHolder& holder, UISprite& button, bool isRideOn)
{
    button.SetColor(isRideOn ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1});
    NewPlayer::UIPlayer* preview = holder.Preview();
    if (!preview)
        return;
    if (isRideOn)
        return preview->RideOnVehicle();
    preview->RideDownVehicle();
    preview->CheckCanFly();
}
