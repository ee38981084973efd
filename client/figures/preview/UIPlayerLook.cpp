/*
 * Gathers the model, clothes, face shape and spirit of an avatar from the local player, another
 * player's profile or the bare ids of a message. The factories build on one another: SelfAsSeen
 * starts from Self, while Dummy and the dyed version of Of start from the Of that takes plain ids.
 * A look is returned by value, but its costumes and spirit are shared pointers, so copying a look
 * does not copy the items in it.
 */
#include "client/figures/preview/UIPlayerLook.h"

#include "client/config/items/CostumeTables.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/spirits/CarriedSpirit.h"

namespace NewPlayer {

/* static */ UIPlayerLook UIPlayerLook::Self()
{
    UIPlayerLook look;
    // Without role info the model id stays 0 and the face shape unset, while clothes and spirit
    // are still filled in.
    if (const Shared<RoleInfoData> role = ClientPlayer::Singleton().m_RoleInfo) {
        look.modelID = role->ModelID();
        look.dataPinchFace = *role->DataPinchFace();
    }
    look.costumes = ClientClothGroups::Singleton().GetCurrentEquipedCloth();
    look.leadingSpirit = CarriedSpirit::Data();
    look.isPlayCostumsAnim = true;
    return look;
}

/* static */ UIPlayerLook UIPlayerLook::SelfAsSeen()
{
    UIPlayerLook look = Self();
    look.isUseSpiritSkill = true;
    return look;
}

/* static */ UIPlayerLook UIPlayerLook::Of(const OtherPlayerInfo& profile)
{
    // The values follow the order of the struct's fields, the last two being isUseSpiritSkill and
    // isPlayCostumsAnim. Swapping those two bools in the struct would still compile and change the
    // meaning here.
    return {profile.ModelID(), profile.Equip(), *profile.DataPinchFace(), profile.LeadingSpirit(), true, true};
}

/* static */ UIPlayerLook UIPlayerLook::Of(u32 modelID, const std::vector<u32>& itemIds, const OrderedMap<u32, u32>& pinch)
{
    UIPlayerLook look;
    look.modelID = modelID;
    look.costumes = Items(itemIds);
    if (!pinch.empty())
        look.dataPinchFace.emplace().PinchData = pinch;
    return look;
}

/* static */ UIPlayerLook UIPlayerLook::Of(
    u32 modelID, const OrderedMap<u32, ItemDiscolor>& dyedItems, const OrderedMap<u32, u32>& pinch)
{
    // The empty vector is spelled out to select the overload for plain ids, which sets model and
    // shape and leaves the clothes to the loop.
    UIPlayerLook look = Of(modelID, std::vector<u32>(), pinch);
    for (const auto& [itemId, dye] : dyedItems) {
        if (const Shared<ClientItemData> item = ClientItemData::CreateItem(itemId)) {
            // The dye is copied, so the look does not depend on the caller's map.
            item->itemDiscolor = MakeShared<ItemDiscolor>(dye);
            look.costumes.push_back(item);
        }
    }
    return look;
}

/* static */ UIPlayerLook UIPlayerLook::Dummy(Sex_Type sex, const std::vector<u32>& itemIds) { return Of(ModelOf(sex), itemIds); }

UIPlayerLook UIPlayerLook::OnFoot() const
{
    UIPlayerLook look = *this;
    // Only the copy's list shrinks. The null test must come first, since IsInSlots is called
    // through the pointer.
    std::erase_if(look.costumes, [](const Shared<ClientItemData>& item) {
        return !item || item->IsInSlots({ItemCloth_3rdType::Vehicle, ItemCloth_3rdType::Wing});
    });
    look.leadingSpirit = nullptr;
    look.isUseSpiritSkill = false;
    return look;
}

/* static */ u32 UIPlayerLook::ModelOf(Sex_Type sex)
{
    const Row<Item_t_default_fashion> row =
        Config_t_default_fashion::Singleton().FirstRow(&Item_t_default_fashion::f_Gender, sex);
    if (!row)
        throw std::logic_error(Format("Cann't find model id to sex: {0}", sex == Sex_Type::Boy    ? "Boy"
                                                                          : sex == Sex_Type::Girl ? "Girl"
                                                                                                  : "Both"));
    return row->f_IndexesId;
}

/* static */ std::vector<Shared<ClientItemData>> UIPlayerLook::Items(const std::vector<u32>& itemIds)
{
    // An unknown id leaves no gap: if the second of three ids is unknown, the third item lands at
    // index 1, so positions need not match the ids.
    ItemList items;
    for (const u32 itemId : itemIds)
        if (Shared<ClientItemData> item = ClientItemData::CreateItem(itemId))
            items.push_back(std::move(item));
    return items;
}

} // namespace NewPlayer
