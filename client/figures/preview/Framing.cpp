/*
 * Trims a look before it is loaded, and adjusts the view of an avatar that already stands. The
 * first two functions work on their own copy of the look, so the caller's list of clothes is not
 * shortened.
 */
#include "client/figures/preview/Framing.h"

#include <algorithm>

#include "client/figures/preview/PreviewHolder.h"
#include "client/figures/preview/UICharacterTextureCtrl.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/spirits/ClientSpiritData.h"

namespace {

bool IsOnFace(const Shared<ClientItemData>& item)
{
    using enum ItemCloth_3rdType;
    return item && item->IsInSlots({Face, Eyebrow, Eyelash, CosmeticContactLenses, Lip, MakeUp, Earrings});
}

} // namespace

NewPlayer::UIPlayerLook WithoutMount(NewPlayer::UIPlayerLook look)
{
    // Empty entries are dropped along with vehicles.
    std::erase_if(look.costumes, [](const Shared<ClientItemData>& item) { return !item || item->IsVehicle(); });
    // The spirit itself stays in the look; just its use as a mount is switched off.
    if (look.leadingSpirit && look.leadingSpirit->IsUseSkillByType(eSpiritSkillType::SpiritMount))
        look.isUseSpiritSkill = false;
    return look;
}

NewPlayer::UIPlayerLook Alone(NewPlayer::UIPlayerLook look)
{
    look.leadingSpirit = nullptr;
    look.isUseSpiritSkill = false;
    return WithoutMount(std::move(look));
}

void SetDown(PreviewHolder& preview)
{
    if (NewPlayer::UIPlayer* avatar = preview.Preview()) {
        avatar->Land();
        // The field of view depends on whether the avatar flies, so it is checked after landing.
        avatar->CheckCameraFOVValue();
    }
}

void ViewWorn(PreviewHolder& preview, const std::vector<Shared<ClientItemData>>& items)
{
    const auto* view = preview.Object().Get<UICharacterTextureCtrl>();
    // all_of is true for an empty list, which would bring the face near for no item.
    if (!items.empty() && std::ranges::all_of(items, IsOnFace))
        preview.FrameFace();
    else if (view && view->Weight().z == view->m_faceDistance)
        preview.FrameBody();
}
