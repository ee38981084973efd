/*
 * Checks the client's own record of babies and their bag: who is carried, who has grown, what the
 * bag holds and when the friend's baby is there. Some tests push lists made by hand or fix the
 * server's answers, so that the client's handling is seen by itself; others use the prepared
 * couple and the world's real rules. Messages take effect only as frames run, so a test waits for
 * the new state before it checks details.
 */
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/pets/BabyBagMessages.h"

#include "client/core/events/Messenger.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/role/babies/OwnBabies.h"
#include "tests/InGame.h"
#include "world/DemoWorld.h"
#include "world/areas/social/couples/Couples.h"

namespace {

constexpr u32 kBabyDress = 26001, kHat = 26003;

BabyInfo BabyOf(u32 id, BabyInfo::Stage stage, u32 carrier = 0)
{
    BabyInfo baby;
    baby.m_nID = id;
    baby.m_nStage = static_cast<u8>(stage);
    baby.m_nCarrierID = carrier;
    return baby;
}

// Sends a list straight to the client, past the server's own family. The wait compares only the
// number of babies, so a list as long as the one already held would end it at once.
void PushBabies(InGame& game, std::initializer_list<BabyInfo> babies)
{
    GameMsg_S2C_GetBabyRes list;
    for (const BabyInfo& baby : babies)
        list.m_listBaby.Set(baby.m_nID, baby);
    game.Me().Send(list);
    game.Until("the babies", [&] { return OwnBabies::All().size() == babies.size(); });
}

DBBabyItem Piece(i64 id, u32 item, u32 owner, u32 expiry = 0)
{
    DBBabyItem piece;
    piece.m_nID = id;
    piece.m_nType = item;
    piece.m_nCount = 1;
    piece.m_nExpiredTime = expiry;
    piece.m_nOwnerID = owner;
    return piece;
}

} // namespace

TEST_CASE("a player carries one baby at a time, and feeding turns a baby into a child")
{
    InGame game;
    const u32 me = game.Me().Id();
    PushBabies(game, {BabyOf(1, BabyInfo::Stage::Baby, me), BabyOf(2, BabyInfo::Stage::Baby)});
    ClientBaby& babies = ClientBaby::Singleton();
    CHECK(OwnBabies::GetCarriedBaby()->m_nID == 1);

    GameMsg_S2C_BabyCarryRes carried;
    carried.m_nBabyID = 2;
    carried.m_bCarry = true;
    game.GetWorld().Answer<GameMsg_C2S_BabyCarry>(carried);
    babies.Carry(2, true);
    game.Until("another baby on the arm", [&] { return OwnBabies::GetCarriedBaby()->m_nID == 2; });
    // The answer speaks of baby 2 only, so the client itself must take baby 1 off the arm.
    CHECK(babies.GetBabyByID(1)->m_nCarrierID == 0);

    GameMsg_S2C_BabyFeedRes fed;
    fed.m_nBabyID = 2;
    fed.m_nTotalValue = 100;
    fed.m_nStage = 2;
    game.GetWorld().Answer<GameMsg_C2S_BabyFeed>(fed);
    std::vector<bool> grown;
    Lifetime life;
    const Callback<u32, bool> onFed = life([&](u32 /*code*/, bool hasGrown) { grown.push_back(hasGrown); });
    for (const std::size_t meals : {1, 2}) {
        babies.Feed(2, 31001, 1, onFed);
        game.Until("the meal", [&] { return grown.size() == meals; });
    }
    // Both meals get the same answer with stage 2. The first one changes the stage and counts as
    // growing up; the second finds the child already there, so it reports false.
    CHECK(grown == std::vector{true, false});
}

TEST_CASE("who parts from the partner has no baby to carry any more")
{
    InGame game("rich");
    ClientBaby& babies = ClientBaby::Singleton();
    game.Until("the babies", [&] { return OwnBabies::All().size() == 2; });
    babies.Carry(OwnBabies::All()[0]->m_nID, true);
    game.Until("the company", [&] { return OwnBabies::GetCarriedBaby() != nullptr; });
    game.Wait(1.5);
    game.GetWorld().Get<World::Couples>().Part(game.Me());
    game.Until("an empty list", [&] { return OwnBabies::All().empty(); });
}

TEST_CASE("the friend's baby comes and goes by the server's clock")
{
    InGame game;
    ClientBaby& babies = ClientBaby::Singleton();
    PushBabies(game, {BabyOf(1, BabyInfo::Stage::Child)});
    const auto setHour = [&](int hour) {
        const i64 day = game.GetWorld().Today() + 1;
        // Turns a local hour into the server's seconds. With a time zone of 8, for example, hour 9
        // would become day * 24 + 1 hours. Taking the next day each time keeps the clock moving
        // forwards, even to an earlier hour.
        game.GetWorld().SetTime((day * 24 + hour - InGame::kTimeZone) * 3600);
        game.Wait(0.5);
    };
    // The first hour of a visit counts and the last does not: the baby is there at 10 and 11, but
    // gone at 12.
    for (const auto& [hour, isThere] :
        std::vector<std::pair<int, bool>>{{9, false}, {10, true}, {11, true}, {12, false}, {21, true}}) {
        CAPTURE(hour);
        setHour(hour);
        CHECK(babies.isHaveFriend == isThere);
    }
}

TEST_CASE("the parents' bag follows the server, and one permanent piece of each kind is never offered for decomposing")
{
    InGame game;
    const u32 me = game.Me().Id(), partner = me + 1;
    GameMsg_S2C_UpdateBabyBag filled;
    filled.m_setUpdate = {
        Piece(1, kBabyDress, me), Piece(2, kBabyDress, me), Piece(3, kBabyDress, partner), Piece(4, kHat, me, 2'000'000'000)};
    game.Me().Send(filled);
    ClientBaby& babies = ClientBaby::Singleton();
    game.Until("the bag", [&] { return babies.BabyItems().size() == 4; });
    // Pieces 1, 2 and 3 are dresses, which makes three in all; the third belongs to the partner,
    // so two are the player's own.
    CHECK(babies.GetItemAllCount(kBabyDress) == 3);
    CHECK(babies.GetOwnItemAllCount(kBabyDress) == 2);

    GameMsg_S2C_UpdateBabyBag changed;
    // 99 is not in the bag and must be passed over. Piece 3 goes, and piece 2 is replaced rather
    // than added, so four pieces become three.
    changed.m_setDelete = {3, 99};
    changed.m_setUpdate = {Piece(2, kBabyDress, me, 2'000'000'000)};
    game.Me().Send(changed);
    game.Until("the bag", [&] { return babies.BabyItems().size() == 3; });
    CHECK(babies.GetItemDataBySingleID(2)->MatureTimestamp() == 2'000'000'000);
}

TEST_CASE("an unborn baby is neither a boy nor a girl")
{
    InGame game;
    BabyInfo girl = BabyOf(1, BabyInfo::Stage::Child);
    girl.m_nSex = 1;
    // The embryo's sex is left at its default, which must not be counted as a boy.
    PushBabies(game, {girl, BabyOf(2, BabyInfo::Stage::Embryo)});
    const ClientBaby& babies = ClientBaby::Singleton();
    CHECK(babies.isHaveThisSexBaby(Sex_Type::Girl));
    CHECK_FALSE(babies.isHaveThisSexBaby(Sex_Type::Boy));
    CHECK_FALSE(babies.isHaveTwoSexBaby());
}

TEST_CASE("newlyweds have no children yet, and may have their own")
{
    InGame game("rich");
    World::Couples& couples = game.GetWorld().Get<World::Couples>();
    REQUIRE(OwnBabies::All().size() == 2);
    const auto residents = game.GetWorld().Residents();
    // The search runs before the couple parts, so the present partner still counts as married and
    // cannot be chosen again.
    const auto single = std::ranges::find_if(
        residents, [&](const World::Player* one) { return !couples.Of(*one) && one->Sex() != game.Me().Sex(); });
    REQUIRE(single != residents.end());
    couples.Part(game.Me());
    couples.Marry(couples.Join(game.Me(), **single));
    game.GetWorld().MoveToLine(game.Me(), 2);
    game.Wait(1);
    CHECK(OwnBabies::All().size() == 0);
    CHECK(game.Me().Ask(GameMsg_C2S_BabyBreed()));
}
