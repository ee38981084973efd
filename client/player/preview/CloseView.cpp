/*
 * Resets the preview to a near view of the body if its avatar is flying or riding; otherwise, or
 * without an avatar, nothing changes.
 */
#include "client/player/preview/CloseView.h"

#include "client/player/avatar/Player.h"
#include "client/player/preview/PreviewHolder.h"
#include "client/player/preview/UICharacterTextureCtrl.h"

void ViewClosely(PreviewHolder& preview)
{
    constexpr Vec3 kNearBody{0.5f, 0.42f, 0.35f};
    const NewPlayer::Player* avatar = preview.Avatar();
    if (avatar && (avatar->IsFly() || avatar->IsRideVehicle()))
        preview.Object().Need<UICharacterTextureCtrl>().ForceReset(kNearBody);
}
