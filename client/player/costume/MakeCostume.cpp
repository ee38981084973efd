// TODO(player): the real costume parts, the mount and the colliders of spring chains replace this file.

#include "client/config/items/ItemTables.h"
#include "client/player/avatar/Player.h"
#include "engine/base/Text.h"

namespace NewPlayer {

namespace {

/// An item of the jointed figure is the pieces of its body that bear the item's number as their tag.
class TaggedPieces : public PlayerCostumeBase {
public:
    explicit TaggedPieces(const DiscolorCustomData& request) : PlayerCostumeBase(request, eCostumeType::Cloth) {}
    void PutOn(ICharacterCostumeFun& wearer) override
    {
        PlayerCostumeBase::PutOn(wearer);
        ShowPieces(true);
    }
    void PutOff() override
    {
        ShowPieces(false);
        PlayerCostumeBase::PutOff();
    }

private:
    float PercentComplete() const override { return 0; }
    void LoadAssets() override { OnLoaded(); }
    bool IsWorn(u32 itemId) const
    {
        const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(itemId);
        const PlayerCostumeBase* part = item ? owner->GetCurCloth(static_cast<ItemCloth_3rdType>(item->f_Type2)) : nullptr;
        return part && part->ItemID == itemId && part->IsPutOn();
    }
    void ShowPieces(bool isShown) const
    {
        if (owner->gameObject)
            owner->gameObject->Walk(Inactive::Include, [&](const SceneObject& piece) {
                if (const std::optional<u32> itemId = Parse<u32>(piece.Tag()))
                    const_cast<SceneObject&>(piece).SetActive(
                        *itemId == ItemID ? isShown : piece.ActiveSelf() && (!isShown || IsWorn(*itemId)));
                return true;
            });
    }
};

} // namespace

Own<PlayerCostumeBase> MakeCostume(const DiscolorCustomData& request) { return New<TaggedPieces>(request); }

PlayerVehicle* Player::CurrentVehicle() const { return nullptr; }
void Player::InitDynamicBoneCollider() {}

} // namespace NewPlayer
