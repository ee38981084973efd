#include <doctest/doctest.h>

#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/social/couples/ClientCouple.h"
#include "tests/InGame.h"

TEST_CASE("stars open the next ring and the couple's effects, and a partner's loss closes effects again")
{
    InGame game;
    RingManager& rings = ClientCouple::Singleton().ringManager;
    CHECK(rings.GetUsedRingIndex() == 0);
    GameMsg_S2C_Ring_SyncInfo sync;
    sync.m_ringInfo = {.m_nEquipRingID = 13, .m_nEquipEffectID = 2, .m_nCoupleRingStar = 2, .m_setRingID = {4, 13}};
    game.Push(sync); // Three stars of the first ring and two of the second.
    CHECK(rings.ringStarSum() == 7);
    CHECK(rings.GetUsedRingIndex() == 13);
    CHECK_FALSE(rings.ringDic().At(24003u)->isOpen);
    CHECK_FALSE(rings.effectDic().At(3u)->isOpen);

    rings.StarLevelUp(24002);
    CHECK(rings.GetUsedRingIndex() == 14);
    CHECK(rings.ringDic().At(24003u)->isOpen);
    CHECK(rings.effectDic().At(3u)->isOpen);
    rings.StarLevelUp(24002); // It is at its top star.
    CHECK(rings.mineRingStar() == 6);

    GameMsg_S2C_Ring_NotifyStarChange lost;
    game.Push(lost);
    CHECK_FALSE(rings.effectDic().At(3u)->isOpen);
    CHECK(rings.effectDic().At(2u)->isUse);
    rings.Reset();
    CHECK_FALSE(rings.isUsedRing());
    CHECK(rings.ringDic().At(24001u)->isOpen);
    CHECK_FALSE(rings.ringDic().At(24002u)->isOpen);
}
