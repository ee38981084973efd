/*
 * Converts the figure's place between camera weights and stored hundredths, and loads and uploads
 * the card background through the photo service, where it is a photo with a reserved index. Saving
 * a place changes only the pending settings; the caller has to apply them.
 */
#include "client/player/profile/album/CardBgLoadHelper.h"

#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/CommonPlayerInfo.h"
#include "engine/draw/Texture.h"

namespace {

// The order must stay X, Y, Z, since both loops use the axis number as the index.
constexpr EBeautifySetting kPlaceSettings[] = {
    EBeautifySetting::PersonPosXInCardBg, EBeautifySetting::PersonPosYInCardBg, EBeautifySetting::PersonPosZInCardBg};

} // namespace

Vec3 CardBgLoadHelper::EncodePersonPosInCardBg(const ClientBeautify::Decorations& settings)
{
    // Each axis keeps its default unless a setting exists: a stored 53 gives 0.53.
    Vec3 weight{0.4f, 0.4f, 0.7f};
    for (int axis = 0; axis < 3; ++axis)
        if (const u16* hundredths = settings.Find(kPlaceSettings[axis]))
            weight[axis] = *hundredths / 100.0f;
    return weight;
}

// The clamp keeps the value within u16 before the cast, so a negative weight is stored as 0.
void CardBgLoadHelper::SavePersonPos(const Vec3& weight)
{
    // Without the small addition, 0.53 would be stored as 52.
    for (int axis = 0; axis < 3; ++axis)
        ClientBeautify::Singleton().mineNewDecorateDic.Set(
            kPlaceSettings[axis], static_cast<u16>(std::clamp(weight[axis] * 100.0 + 0.001, 0.0, 65535.0)));
}

void CardBgLoadHelper::LoadCardBg(u32 roleID, Lifetime& life, PhotoLoadHelp::OnTexture onLoaded)
{
    const auto loaded = [onLoaded](const Shared<PhotoItem>& photo) { onLoaded(photo ? photo->texture : nullptr); };
    PhotoLoadHelp::instance().LoadPhotoItem(CommonPlayerInfo::SereverID(), roleID, CardBgIndex, false, false, life(loaded));
}

void CardBgLoadHelper::UploadCardBg(const Texture& image, Callback<bool> onDone)
{
    PhotoLoadHelp& photos = PhotoLoadHelp::instance();
    // Bound to the photo service's life, not to a panel's, so closing the panel does not drop the
    // answer.
    photos.UploadPhoto(CardBgIndex, EncodeJpeg(image), photos.GetLife()([onDone](bool isStored) {
        if (isStored)
            Log::Info("Save card bg.");
        onDone(isStored);
    }));
}
