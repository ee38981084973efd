/*
 * Expands each slot into the basic slots it covers; two garments clash when these share one. Wear
 * checks the worn slots this way and lists what comes off and what is left uncovered.
 */
#include "client/role/look/SuitRules.h"

#include <algorithm>

SuitRules::Slots SuitRules::Covered(ItemCloth_3rdType slot)
{
    using enum ItemCloth_3rdType;
    switch (slot) {
    case All: return {Coat, Pants};
    case UpBody: return {Hair, Coat};
    case AllBody: return {Hair, Coat, Pants, Shoes};
    default: return {slot};
    }
}

bool SuitRules::Displaces(ItemCloth_3rdType putOn, ItemCloth_3rdType worn)
{
    const Slots needed = Covered(putOn);
    return std::ranges::find_first_of(needed, Covered(worn)) != needed.end();
}

SuitRules::Change SuitRules::Wear(const Slots& worn, ItemCloth_3rdType putOn)
{
    Change change;
    for (const ItemCloth_3rdType slot : worn) {
        if (!Displaces(putOn, slot))
            continue;
        change.m_takenOff.push_back(slot);
        // Pants put on over a worn AllBody take it off and bare hair, coat and shoes, but not the
        // pants slot, which they fill themselves.
        for (const ItemCloth_3rdType freed : Covered(slot))
            if (!Displaces(putOn, freed))
                change.m_bared.push_back(freed);
    }
    return change;
}
