/*
 * Hangs a rigid accessory on a bone of its wearer, at the position and rotation that a table row
 * gives for its slot and sex. PutOn stores the owner, makes the instance and lets Place read that
 * row and attach it. While the accessory is worn, a skin colour message recolours its skin
 * materials.
 */
#include "client/figures/costume/PlayerEquip.h"

#include "client/config/TableText.h"
#include "client/config/items/CostumeTables.h"
#include "client/figures/avatar/Player.h"
#include "client/figures/costume/Garment.h"
#include "engine/draw/SkinnedMeshRenderer.h"

namespace NewPlayer {

PlayerEquip::PlayerEquip(const DiscolorCustomData& request) : ModelPart(request, eCostumeType::Equip)
{
    Messenger::AddListener(MessengerEventDef::OnPlayerChangeSkinColor, {this, &PlayerEquip::OnPlayerChangeSkinColor});
}

Row<Item_t_america_equip_position> PlayerEquip::ConfigEquipPos() const
{
    return Config_t_america_equip_position::Singleton().FirstRow(
        &Item_t_america_equip_position::f_EquipType, static_cast<u16>(ItemType));
}

SceneObject* PlayerEquip::getItemRoot() const
{
    const Row<Item_t_america_equip_position> row = ConfigEquipPos();
    if (!row || !m_owner)
        return nullptr;
    const Cell bone = IsGirl() ? row->f_FemleBone : row->f_MaleBone;
    // "Foot" is not looked up as a bone but means the wearer's foot transform.
    return bone == "Foot" ? &m_owner->FootTrans() : m_owner->GetBone(bone);
}

Vec3 PlayerEquip::getItemLocalPos() const
{
    // The row is used unchecked here and in getItemLocalEuler, so it must exist. Place asks
    // getItemRoot first, which returns null without a row.
    return GetVectorFromString(IsGirl() ? ConfigEquipPos()->f_FemlePosition : ConfigEquipPos()->f_MalePosition);
}

Vec3 PlayerEquip::getItemLocalEuler() const
{
    return GetVectorFromString(IsGirl() ? ConfigEquipPos()->f_FemleRotation : ConfigEquipPos()->f_MaleRotation);
}

Vec3 PlayerEquip::GetVectorFromString(std::string_view str)
{
    FieldReader fields(str);
    // The braces make the three reads run from left to right. Parentheses would leave the order
    // open, and the axes could be swapped.
    return Vec3{fields.Next<float>(), fields.Next<float>(), fields.Next<float>()};
}

void PlayerEquip::PutOn(ICharacterCostumeFun& wearer)
{
    if (IsPutOn() || !wearer.gameObject)
        return;
    m_owner = &wearer;
    if (Instantiate())
        Place();
    SwitchOptimize();
}

void PlayerEquip::Place()
{
    const int layer = m_owner->gameObject->Layer();
    SceneObject* root = getItemRoot();
    if (!root) {
        // Without a bone the accessory keeps the parent it has, but still takes the wearer's
        // layer.
        CostumeObj->SetLayerOfTree(layer);
        return Log::Warning("can't find character equip root bone. id:{0}, type:{1}", ItemID, NameOf(ItemType));
    }
    HangBelow(*CostumeObj, *root, getItemLocalPos(), getItemLocalEuler(), layer);
    // The pose is set on the slot's bone first, and Keep::World preserves it while the parent
    // changes. Parenting to Bip002 first would apply the row's numbers to the wrong bone.
    if (SceneObject* followed = equipConfig->f_FollowingFody == 1 ? m_owner->GetBone("Bip002") : nullptr)
        CostumeObj->SetParent(followed, Keep::World);
}

void PlayerEquip::PutOff()
{
    engine::Destroy(std::exchange(CostumeObj, nullptr).Get());
    m_owner = nullptr;
}

void PlayerEquip::SwitchOptimize()
{
    if (m_owner && CostumeObj)
        CostumeObj->SetActive(!m_owner->IsOpenOptimize);
}

void PlayerEquip::OnPlayerChangeSkinColor(Player* player, Color color)
{
    // The message may concern another player, hence the test of the owner. Inactive objects are
    // searched too, because SwitchOptimize may have hidden the accessory.
    const SkinnedMeshRenderer* mesh =
        player == m_owner && CostumeObj ? CostumeObj->GetBelow<SkinnedMeshRenderer>(Inactive::Include) : nullptr;
    if (!mesh)
        return;
    for (const Shared<Material>& material : mesh->Materials())
        if (material && material->Name().find("skin") != std::string::npos)
            material->SetColor("_OverlyingColor", color);
}

} // namespace NewPlayer
