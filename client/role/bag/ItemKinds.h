/*
 * Defines the item kinds and a compact set type for testing an item against several slots or kinds
 * at once. A sub-tab carries one set of each sort, kept apart because slots and kinds reuse the
 * same numbers.
 */
#pragma once
#include "client/core/Core.h"
#include "client/role/bag/ClothSlot.h"

namespace ClientData {

// Table columns are compared with and cast to these numbers, so inserting a value in the middle
// would reclassify existing items.
ENUM(Item_1stType, u8, Equip, Expendable, BabyEquip, Max)
ENUM(ItemExpendable_2ndType, u8, Social, Packet, Material, Present, CurrencyCommon, CurrencyOther, ClothChip, SpiritChip,
    SpiritExp, SpiritFood, Other, BabyFood, BabyLucky, BabyTool, BabyGod, BabyNative, Hide, BabyGift, Max)

ENUM(EGeneID, i32, None, CoupleAction, DanceGroupBuildItem, Title, AddBeautify, SpiritId)
ENUM(EGene_2rdType, i32, None = -1, DanceGroup_City, DanceGroup_GodTree, DanceGroup_HotSpiring)
ENUM(UseItemLimit_Type, u8, None, PlayerLevel, TeamLevel, StylishLevel)
ENUM(ItemGift_Type, u8, Gift_Common, Gift_Random, Gift_Selectable, Max)

/// A set of the values of a small enumeration.
template <class Kind>
class KindSet {
public:
    constexpr KindSet() = default;
    constexpr KindSet(std::initializer_list<Kind> kinds)
    {
        for (const Kind kind : kinds)
            m_bits |= Bit(kind);
    }

    constexpr bool Has(Kind kind) const { return m_bits & Bit(kind); }
    constexpr KindSet operator|(KindSet other) const { return Of(m_bits | other.m_bits); }
    // With Coat as 1 and Pants as 2, {Coat, Pants} has the bits 6; taking away {Pants} leaves 2,
    // which is {Coat}.
    constexpr KindSet operator-(KindSet other) const { return Of(m_bits & ~other.m_bits); }
    constexpr bool operator==(const KindSet&) const = default;

private:
    // Shifting by 64 or more is undefined, so such values, and negative ones after the cast, get
    // no bit: adding them changes nothing and Has returns false.
    static constexpr u64 Bit(Kind kind) { return static_cast<u64>(kind) < 64 ? u64(1) << static_cast<u64>(kind) : 0; }
    static constexpr KindSet Of(u64 bits)
    {
        KindSet set;
        set.m_bits = bits;
        return set;
    }

    u64 m_bits = 0;
};

using SlotSet = KindSet<ItemCloth_3rdType>;
using ExpendableSet = KindSet<ItemExpendable_2ndType>;

/// The slots or kinds of item behind one sub-tab of a window's main tab.
template <class Main>
struct SubTabKinds {
    template <class Sub>
    constexpr SubTabKinds(Main tab, Sub subTab, SlotSet slots, ExpendableSet kinds = {})
        : m_tab(tab), m_subTab(static_cast<u8>(subTab)), m_slots(slots), m_kinds(kinds)
    {}
    Main m_tab;
    // The sub-tab's enumeration type is dropped here, so the number has a meaning only together
    // with m_tab.
    u8 m_subTab;
    SlotSet m_slots;
    ExpendableSet m_kinds;
};

} // namespace ClientData
