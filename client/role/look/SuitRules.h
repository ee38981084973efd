#pragma once
#include <vector>

#include "client/role/bag/ClothSlot.h"

/// Decides what a garment displaces. A suit covers several of the four basic slots (hair, coat, pants and shoes); two
/// garments that cover the same slot cannot be worn together.
struct SuitRules {
    using Slots = std::vector<ItemCloth_3rdType>;

    struct Change {
        Slots m_takenOff;
        Slots m_bared; // These slots get their default garments back, where the wearer has one.
    };

    /// Whether putting on a garment of the first slot takes off one of the second.
    static bool Displaces(ItemCloth_3rdType putOn, ItemCloth_3rdType worn);
    /// Returns the basic slots of a suit, or the slot itself.
    static Slots Covered(ItemCloth_3rdType slot);
    static Change Wear(const Slots& worn, ItemCloth_3rdType putOn);

    /// Whether a slot is neither worn nor covered in a map whose keys are the worn slots, so that its default belongs there.
    template <class Outfit>
    static bool IsBare(const Outfit& outfit, ItemCloth_3rdType slot)
    {
        for (const auto& [worn, item] : outfit)
            if (worn == slot || Displaces(worn, slot))
                return false;
        return true;
    }

    /// The same for a map whose keys are the worn slots.
    template <class Outfit>
    static Change WearOver(const Outfit& outfit, ItemCloth_3rdType putOn)
    {
        Slots worn;
        for (const auto& [slot, item] : outfit)
            worn.push_back(static_cast<ItemCloth_3rdType>(slot));
        return Wear(worn, putOn);
    }
};
