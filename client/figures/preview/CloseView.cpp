/*
 * Moves the preview camera nearer to an avatar that flies or rides, and leaves others as they are.
 */
#include "client/figures/preview/CloseView.h"

#include "client/figures/avatar/Player.h"
#include "client/figures/preview/PreviewHolder.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"

void ViewClosely(PreviewHolder& preview)
{
    // The depth weight 0.35 puts the camera at 2 + 0.35 * 13 = 6.55, against 9.15 for the usual
    // body view.
    constexpr Vec3 kNearBody{0.5f, 0.42f, 0.35f};
    const NewPlayer::Player* avatar = preview.Avatar();
    if (avatar && (avatar->IsFly() || avatar->IsRideVehicle()))
        preview.Object().Need<UICharacterTextureCtrl>().ForceReset(kNearBody);
}
