#pragma once
#include "client/assets/IProgressBar.h"
#include "client/protocol/SharedRecords.h"
#include "client/role/bag/ClothSlot.h"
#include "engine/scene/SceneObject.h"

struct Item_t_equip;
struct Item_t_item;

namespace ClientData {
class ClientItemData;
}

namespace Modules::UI {
class Discolor;
}

namespace NewPlayer {

class ICharacterCostumeFun;

ENUM(eCostumeType, i32, Cloth, Equip, Vehicle)

/// A request to put on one item, with its dye if it has one.
struct DiscolorCustomData {
    u32 itemId = 0;
    i64 itemSingleId = 0; // The player's own copy of the item, or 0.
    u8 sexType = 0; // The wearer fills this in.
    std::optional<ItemDiscolor> discolor;
    Callback<Modules::UI::Discolor*> discolorScript; // It runs whenever the cloth has been dyed.

    // An item id does not tell whose cloth it is, so whoever dresses somebody says what colours his clothes have.

    /// Makes the requests for these items, each with its entry of the dyes if there is one.
    static std::vector<DiscolorCustomData> Of(const std::vector<u32>& itemIds, const OrderedMap<u32, ItemDiscolor>& dyes);
    /// A copy of the player's own has the dye of that copy, and any other item the one that it brings. Null entries are skipped.
    static std::vector<DiscolorCustomData> Of(const std::vector<Shared<ClientItemData>>& items);
};

/// One item in one clothing slot. It loads its assets, and can be put on and taken off any number of times.
class PlayerCostumeBase : public Owner, public Quovella::IProgressBar {
public:
    PlayerCostumeBase(const DiscolorCustomData& request, eCostumeType costumeType);

    const Row<Item_t_equip> equipConfig; // Either row may be null.
    const Row<Item_t_item> itemConfig;
    const u32 ItemID;
    const i64 SingleID;
    const ItemCloth_3rdType ItemType;
    const eCostumeType CostumeType;
    const u8 PlayerSexType;
    const bool CanDiscolor;
    bool IsLoadComplete = false; // It is set after a failed load too; such a part shows nothing.
    Ref<SceneObject> CostumeObj;

    float Progress() const override { return IsLoadComplete ? 1 : PercentComplete(); }
    bool IsDone() const override { return IsLoadComplete; }
    bool IsPutOn() const { return m_owner; }

    /// Starts the load. The callback runs when it has ended, at once if the part is loaded already.
    void BeginLoad(Callback<> callback = {});
    void Load(Callback<> callback = {}) { BeginLoad(std::move(callback)); }

    virtual void PutOn(ICharacterCostumeFun& wearer) { m_owner = &wearer; }
    virtual void PutOff() { m_owner = nullptr; }
    /// Takes the part off and releases the assets. A second call does nothing.
    virtual void Destroy() {}
    /// Shows or hides the optional pieces, as the wearer's flags ask.
    virtual void SwitchOptimize() {}
    /// Is called on every worn part after the cloths have changed: a decal is laid on again, a face restores its cosmetics.
    virtual void RefreshDecals() {}
    virtual void ResetDiscolor(const DiscolorCustomData&) {}
    /// Returns how far the part lifts the feet, if it does.
    virtual std::optional<float> GetFootOffset() const { return std::nullopt; }
    /// Hides the part's object if the wearer's model is hidden.
    void CheckObjActiveState();

protected:
    virtual float PercentComplete() const = 0;
    /// Begins the loads of the part's assets, and calls OnLoaded when all have ended, well or not.
    virtual void LoadAssets() = 0;
    void OnLoaded();
    bool IsBodyShown() const; // It is hidden while the wearer is seen as a baby or a spirit.

    ICharacterCostumeFun* m_owner = nullptr; // The wearer takes a part off before either of them ends.

private:
    Callback<> m_loadCallback;
};

/// Makes the part of the class that serves the item's slot. The item must have a row.
Own<PlayerCostumeBase> MakeCostume(const DiscolorCustomData& request);

} // namespace NewPlayer
