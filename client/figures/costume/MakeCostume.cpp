/*
 * Chooses the class that wears an item, and sets up the parts of a player that costumes lean on.
 * MakeCostume goes by the slot in the item's row and by whether the item is for babies.
 * InitDynamicBoneCollider fills the collider list that Garment hands to each spring it builds, so
 * a spring built earlier is not given these colliders.
 */
#include "client/config/TableText.h"
#include "client/config/app/GameConfigTables.h"
#include "client/config/items/ItemTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/babies/costume/BabyParts.h"
#include "client/figures/costume/PaintedParts.h"
#include "client/figures/costume/PlayerCloth.h"
#include "client/figures/costume/PlayerEquip.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/role/bag/ItemKinds.h"
#include "engine/base/Text.h"
#include "engine/motion/SpringBone.h"

namespace NewPlayer {

// The order of the tests matters. Cloth and decal slots are settled before the question of babies,
// so a baby's socks become a PlayerTattoo like anyone's. The item must have a row, as it is read
// unchecked.
Own<PlayerCostumeBase> MakeCostume(const DiscolorCustomData& request)
{
    using enum ItemCloth_3rdType;
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(request.itemId);
    const auto slot = static_cast<ItemCloth_3rdType>(item->f_Type2);
    const bool isForBabies = item->f_Type1 == static_cast<u16>(ClientData::Item_1stType::BabyEquip);
    // The comparison leans on the order of the enumerators: a slot placed before AllBody becomes a
    // cloth.
    if (slot <= AllBody || slot == Face || slot == Necklace || slot == Gloves)
        return New<PlayerCloth>(request);
    if (slot == Socks || (slot >= MakeUp && slot <= TattooLeg))
        return New<PlayerTattoo>(request);
    // A baby's skin goes on to the switch and gets the common PlayerSkin.
    if (isForBabies && slot != Skin)
        return slot == Vehicle ? Own<PlayerCostumeBase>(New<BabyVehicle>(request)) : New<BabyEquip>(request);
    switch (slot) {
    case Skin: return New<PlayerSkin>(request);
    case Vehicle: return New<PlayerVehicle>(request);
    case Eyelash: return New<PlayerEyelash>(request);
    default: return New<PlayerEquip>(request);
    }
}

// Null if no vehicle is requested or if the part is not a PlayerVehicle.
PlayerVehicle* Player::CurrentVehicle() const
{
    return dynamic_cast<PlayerVehicle*>(m_costumes.Requested(ItemCloth_3rdType::Vehicle));
}

void Player::InitDynamicBoneCollider()
{
    const Config_t_game_config& config = Config_t_game_config::Singleton();
    if (config.DynamicBoneCollider_Centers.empty() || config.DynamicBoneCollider_Radius.empty())
        return;
    const std::vector<std::string_view> bones = Split(config.DynamicBoneCollider_Bones, ",", Empty::Drop);
    std::vector<Vec3> centers = TableText::ParseVector3Array(config.DynamicBoneCollider_Centers); // In hundredths.
    std::vector<float> radii = TableText::ParseFloatArray(config.DynamicBoneCollider_Radius);
    // The bones set the count. With three bones and two centres the third centre is 0, a missing
    // radius is 0.01, and surplus values are cut off.
    centers.resize(bones.size(), Vec3(0));
    radii.resize(bones.size(), 0.01f);
    // A bone that the player lacks is skipped with its values, so the others keep theirs.
    for (std::size_t i = 0; i < bones.size(); ++i)
        if (SceneObject* bone = GetBone(bones[i])) {
            SpringCollider& collider = bone->Add<SpringCollider>();
            // A centre of 5 becomes 0.05, while the radius is used as written.
            collider.m_center = centers[i] / 100.0f;
            collider.m_radius = radii[i];
            BoneColliderList.emplace_back(&collider);
        }
}

} // namespace NewPlayer
