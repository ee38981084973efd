/*
 * Checks how RingManager derives open rings and effects from the stars of both partners, and how
 * these numbers follow messages, a divorce and a new marriage. The first case feeds the model by
 * hand with messages and direct calls. The other two change the couple in the world and then have
 * it tell the client, because the client knows nothing of such a change until Tell and TellRings
 * have sent it.
 */
#include <doctest/doctest.h>

#include "client/config/items/ItemTables.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/protocol/social/CoupleMessages.h"
#include "client/social/couples/ClientCouple.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "world/areas/social/couples/Couples.h"

TEST_CASE("stars open the next ring and the couple's effects, and a partner's loss closes effects again")
{
    InGame game;
    RingManager& rings = ClientCouple::Singleton().ringManager;
    CHECK(rings.GetUsedRingIndex() == 0);
    GameMsg_S2C_Ring_SyncInfo sync;
    sync.m_ringInfo = {.m_nEquipRingID = 13, .m_nEquipEffectID = 2, .m_nCoupleRingStar = 2, .m_setRingID = {4, 13}};
    game.Push(sync); // Three stars of the first ring and two of the second.
    // The player's own 3 + 2 stars and the partner's 2 make 7.
    CHECK(rings.ringStarSum() == 7);
    CHECK(rings.GetUsedRingIndex() == 13);
    CHECK_FALSE(rings.ringDic().At(24003u)->isOpen);
    CHECK_FALSE(rings.effectDic().At(3u)->isOpen);

    // One more star changes three things at once: the ring in use goes from 13 to 14, and the
    // third ring and the third effect, both closed at a sum of 7, are open at 5 + 1 + 2 = 8.
    rings.StarLevelUp(24002);
    CHECK(rings.GetUsedRingIndex() == 14);
    CHECK(rings.ringDic().At(24003u)->isOpen);
    CHECK(rings.effectDic().At(3u)->isOpen);
    // A further call must change nothing: both rings have three stars, so the count stays at 3 + 3
    // = 6.
    rings.StarLevelUp(24002); // It is at its top star.
    CHECK(rings.mineRingStar() == 6);

    // The message keeps its default values, which leave the partner without the stars that the
    // third effect needs. The effect in use is a lower one and stays in use.
    GameMsg_S2C_Ring_NotifyStarChange lost;
    game.Push(lost);
    CHECK_FALSE(rings.effectDic().At(3u)->isOpen);
    CHECK(rings.effectDic().At(2u)->isUse);
    // After a reset the first ring is open though none is in use, and the second is closed again.
    rings.Reset();
    CHECK_FALSE(rings.isUsedRing());
    CHECK(rings.ringDic().At(24001u)->isOpen);
    CHECK_FALSE(rings.ringDic().At(24002u)->isOpen);
}

TEST_CASE("after a divorce, the church of the next marriage asks what becomes of the rings")
{
    using Modules::UI::UIManager;
    InGame game("rich");
    const ClientCouple& couple = ClientCouple::Singleton();
    // Taken before the divorce, so that its price of 100 shows as a difference, whatever the
    // account owns.
    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    game.Open(UIFlag::ui_confirm_break_marriage);
    // The window wants its own code typed back, so the text is read from its label.
    game.Type("ui_confirm_break_marriage/m_input", game.TextOf("ui_confirm_break_marriage/m_labelCode"));
    game.Touch("ui_confirm_break_marriage/m_button");
    game.Until("the divorce", [&] { return couple.Single(); });
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems - 100);

    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    World::Couple& next = couples.Join(game.Me(), game.Resident(11));
    couples.Marry(next);
    // Join and Marry change only the world. The client learns of the marriage and of the rings
    // through these two calls.
    couples.Tell(next);
    couples.TellRings(game.Me());
    game.Until("the marriage", [&] { return couple.IsMarried(); });
    UIManager::Open(UIFlag::ui_church_map);
    game.Touch("ui_church_map/m_BtnRing");
    game.Read("Kai");
    game.Touch("ui_church_map/m_BtnNoKeepLevel");
    game.UntilShown(UIFlag::ui_church_ring);
    CHECK(couple.ringManager.mineRingStar() == 0);
    // The choice must hold on both sides: the client counts no stars, and the world has kept a
    // single ring for the player.
    CHECK(game.Me().State<World::RingBox>().m_owned.size() == 1);
}

TEST_CASE("a partner who lets the stars of his last marriage go closes the effects that need them")
{
    InGame game("rich");
    World::Player& he = game.GetWorld().Prepare("richboy", "secret1");
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    // He is her partner from the start and must be free before Join. The stars of that marriage
    // stay with him until he decides about them.
    REQUIRE(he.Ask(GameMsg_C2S_ApplyForDivorce()));
    couples.Marry(couples.Join(game.Me(), he));
    couples.Tell(*couples.Of(he));
    game.Frames(3);
    couples.TellRings(game.Me());
    game.Frames(3);
    const RingManager& rings = ClientCouple::Singleton().ringManager;
    // The client has to know his stars first; otherwise the last check would say nothing about an
    // update.
    REQUIRE(rings.coupleRingStar() == couples.StarsOf(he));
    // He sends the message with its default, which lets the level go. She asks for nothing
    // herself, so her client can learn the new number only from what the world sends her.
    REQUIRE(he.Ask(GameMsg_C2S_Ring_KeepLevel()));
    game.Frames(3);
    CHECK(rings.coupleRingStar() == couples.StarsOf(he));
}
