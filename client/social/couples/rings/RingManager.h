#pragma once
#include "client/config/social/CoupleTables.h"

namespace ClientData {

/// One of the wedding rings, owned or not. Its row changes with its star.
struct Ring {
    bool isOpen = false;
    bool isUse = false;
    Row<Item_t_marry_ring> data;
    u32 maxStar = 0;

    std::string ToSting() const;
};

/// An effect that shows around the couple in rooms. The stars of both partners' rings open it.
struct RingEffect {
    bool isOpen = false;
    bool isUse = false;
    Row<Item_t_marry_ring_effect> data;

    std::string ToSting() const;
};

/// The local player's rings. A ring is known by its id, and a ring at one star by its index, which is the key of a table row.
/// Windows change the model only after the server has agreed. Nothing is known before the first sync.
class RingManager {
public:
    const OrderedMap<u32, Shared<Ring>>& ringDic() const { return m_ringDic; } // By ring id, the owned ones first.
    const OrderedMap<u32, Shared<RingEffect>>& effectDic() const { return m_effectDic; }
    u32 currentUsedLevel() const { return m_currentUsedLevel; } // The worn ring's id; 0 for none.
    bool isUsedRing() const { return m_currentUsedLevel != 0; }
    u32 currentUsedEffectId() const { return m_currentUsedEffectId; }
    bool isUsedRingEffect() const { return m_currentUsedEffectId != 0; }
    u32 coupleRingStar() const { return m_coupleRingStar; } // The partner's stars.
    u32 mineRingStar() const { return m_mineRingStar; }
    u32 ringStarSum() const { return m_coupleRingStar + m_mineRingStar; }
    u32 keepGemNum() const { return m_keepGemNum; } // The price of keeping the stars after a divorce.
    Shared<Ring> usedRing() const;
    u16 GetUsedRingIndex() const;
    Shared<RingEffect> GetUsedRingEffect() const;

    void InitRingDic(u16 ringIndex, u8 effectId, u16 coupleStar, const std::vector<u16>& owned);
    void StarLevelUp(u32 ringId);
    void UseRing(u32 ringId); // 0 takes the ring off.
    void UseEffect(u32 id);
    void SetCoupleRingStar(u32 star);
    void Clean(); // Nothing is worn any more.
    void Reset(); // Only the first ring is left, at its first star.

private:
    void AddMissingRings();
    void BuildEffects();

    OrderedMap<u32, Shared<Ring>> m_ringDic;
    OrderedMap<u32, Shared<RingEffect>> m_effectDic;
    u32 m_currentUsedLevel = 0;
    u32 m_currentUsedEffectId = 0;
    u32 m_coupleRingStar = 0;
    u32 m_mineRingStar = 0;
    u32 m_keepGemNum = 0;
};

} // namespace ClientData
