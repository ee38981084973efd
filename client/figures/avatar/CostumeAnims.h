#pragma once
#include "client/core/Core.h"
#include "client/role/bag/ClothSlot.h"

namespace NewPlayer {

ENUM(eCostumesAnimType, i32, CostumeAnim_None, CostumeAnim_Move, CostumeAnim_Idle, CostumeAnim_Enter, CostumeAnim_Rest)

/// A worn item that brings animations of its own.
struct CostumesAnimData {
    u32 CostumeID = 0;
    ItemCloth_3rdType ItemType{};
    float MoveSpeed = 0;
    std::string EnterEffectName;
    std::vector<eCostumesAnimType> m_types;
};

/// Chooses, for each kind of animation, the worn item that supplies it: the best slot wins, and among equals the earliest.
class CostumeAnims {
public:
    /// Notes an item that enters or leaves the outfit, and returns the kinds whose supplier has changed.
    std::vector<eCostumesAnimType> Change(u32 itemID, bool isPuton);
    /// Returns the supplier, or null.
    const CostumesAnimData* Used(eCostumesAnimType type) const;

    /// Whether an item of the second slot takes over from one of the first.
    static bool CompareCostumesAnimType(ItemCloth_3rdType origin, ItemCloth_3rdType change);

private:
    std::vector<CostumesAnimData> m_putonCostumesAnim; // In the order of putting on.
};

} // namespace NewPlayer
