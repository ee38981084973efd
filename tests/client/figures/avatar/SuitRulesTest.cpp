/*
 * Checks two sets of rules about worn clothes: which garments give way to a new one, and which
 * worn item supplies a movement clip. The first test runs SuitRules::Wear over a list of cases;
 * the second gives CostumeAnims small tables of its own and puts items on and off.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/client/config/TableFixture.h"

#include "client/figures/avatar/CostumeAnims.h"
#include "client/role/look/SuitRules.h"

TEST_CASE("a garment takes off what covers its slots, and the defaults return to the slots that this bares")
{
    using enum ItemCloth_3rdType;
    // In the first case AllBody covers hair, coat, pants and shoes. Shoes push it out, so the
    // three other slots are bared, while Wing stays on.
    const struct {
        SuitRules::Slots m_worn;
        ItemCloth_3rdType m_putOn;
        SuitRules::Slots m_takenOff, m_bared;
    } cases[] = {
        {{AllBody, Wing}, Shoes, {AllBody}, {Hair, Coat, Pants}},
        {{Hair, Coat, Pants, Shoes}, All, {Coat, Pants}, {}},
        {{UpBody, Pants}, All, {UpBody, Pants}, {Hair}},
        {{Hair, All}, UpBody, {Hair, All}, {Pants}},
        {{AllBody, Wing}, Wing, {Wing}, {}},
    };
    for (const auto& [worn, putOn, takenOff, bared] : cases) {
        const SuitRules::Change change = SuitRules::Wear(worn, putOn);
        CHECK(change.m_takenOff == takenOff);
        CHECK(change.m_bared == bared);
    }
}

TEST_CASE("of the worn items with a walk the best slot supplies it, and the next takes over when that comes off")
{
    using NewPlayer::eCostumesAnimType;
    Game game;
    GiveTable("t_item", "f_ItemID f_Type2", {"1 26", "2 1", "3 6", "4 10"}); // A hat, a coat, a suit and wings.
    GiveTable("t_equip", "f_ItemID f_CanAction", {"1 1", "2 1", "3 1", "4 1"});
    NewPlayer::CostumeAnims anims;
    const auto walker = [&] { return anims.Used(eCostumesAnimType::CostumeAnim_Move)->CostumeID; };
    CHECK(anims.Change(4, true).empty());
    anims.Change(2, true);
    CHECK(anims.Change(1, true).empty());
    anims.Change(3, true);
    CHECK(walker() == 3);
    CHECK(anims.Change(3, false) == std::vector{eCostumesAnimType::CostumeAnim_Move});
    // The coat takes over, ahead of the hat and the wings, which are worn as well.
    CHECK(walker() == 2);
    CHECK_FALSE(anims.Used(eCostumesAnimType::CostumeAnim_Idle));
}
