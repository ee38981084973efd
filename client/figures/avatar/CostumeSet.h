#pragma once
#include "client/figures/avatar/PlayerCostumeBase.h"
#include "engine/base/Signal.h"

namespace Common {
class Loads;
}

namespace NewPlayer {

/// What a figure wears. The logical outfit changes at once with a request; the shown parts follow when all that is loading
/// has ended, as one batch. Default parts live as long as the set and return wherever a slot is bared.
class CostumeSet : public Owner, public Quovella::IProgressBar {
public:
    using Slot = ItemCloth_3rdType;
    using Requests = std::vector<DiscolorCustomData>;

    Signal<u32, bool> m_onOutfitChanged; // An item has entered (true) or left the logical outfit.

    CostumeSet(ICharacterCostumeFun& wearer, u8 sex) : m_wearer(wearer), m_sex(sex) {}
    ~CostumeSet() override { Clear(); }

    /// Adds a default part, which the loads bring. An item without a row is left out.
    void AddDefault(u32 itemId, Loads& loads);
    /// Shows the default parts, once the wearer has its body.
    void PutOnDefaults();

    void PutOn(const Requests& requests);
    void PutOff(Slot slot);
    void PutOffAll();
    /// Changes to exactly these items. Parts that stay are not loaded again; they take the requests' dyes if asked to.
    void ChangeAll(Requests target, bool redye);
    /// Takes off and destroys every part.
    void Clear();

    const OrderedMap<Slot, u32>& Outfit() const { return m_originCostumeDic; }
    const OrderedMap<Slot, PlayerCostumeBase*>& Shown() const { return m_currentCostumeDic; }
    PlayerCostumeBase* ShownOrDefault(Slot slot) const;
    /// Returns the part of the logical outfit's item in a slot, which may still be loading.
    PlayerCostumeBase* Requested(Slot slot) const;

    float Progress() const override;
    bool IsDone() const override { return m_loadCostumeList.empty(); }

private:
    PlayerCostumeBase* DefaultOf(Slot slot) const;
    bool IsDefaultCloth(Slot slot, u32 itemId) const;
    void ChangeCostumeData(Slot slot, u32 itemId);
    void Record(Slot slot, std::optional<u32> itemId);
    void RecordDefault(Slot slot);

    void OnLoadOneCostumeComplete();
    void PutOnOneCostume(PlayerCostumeBase& part);
    void Show(PlayerCostumeBase* part);
    void Unshow(Slot slot);
    void Drop(PlayerCostumeBase& part);
    void RefreshSkinAndDecals();

    ICharacterCostumeFun& m_wearer;
    const u8 m_sex;
    std::vector<Own<PlayerCostumeBase>> m_parts; // The maps and the list below point at these.
    OrderedMap<Slot, PlayerCostumeBase*> m_defaultClothDic;
    OrderedMap<Slot, PlayerCostumeBase*> m_currentCostumeDic;
    OrderedMap<Slot, u32> m_originCostumeDic;
    std::vector<PlayerCostumeBase*> m_loadCostumeList;
};

} // namespace NewPlayer
