/*
 * Slows the link, then asks for a page over HTTP and hands out eight single pieces of gold, timing
 * both by the scene clock. Neither may come early or much too late, and the gold seen in between
 * may not go down.
 */
#include "client/config/items/ItemTables.h"
#include "client/role/record/ClientPlayer.h"
#include "engine/io/Http.h"
#include "engine/scene/Clock.h"
#include "tests/InGame.h"
#include "world/data/DataServer.h"

TEST_CASE("on a slow link both servers are late by the game's time, and what was sent first comes first")
{
    InGame game("new");
    game.SlowDown({0.3, 0.8});
    const double begin = Clock::SinceStart();
    const auto seconds = [&] { return Clock::SinceStart() - begin; };
    double page = 0;
    Owner asker;
    Http::Get(game.GetWorld().Data().Url() + "/update.json",
        asker.GetLife()([&](const HttpResult& answer) { page = answer.Ok() ? seconds() : -1; }));
    std::vector<i32> amounts;
    const auto gold = [] { return static_cast<i32>(ClientPlayer::Singleton().RoleInfo()->m_nGold); };
    const i32 before = gold();
    for (int gift = 0; gift < 8; ++gift) {
        game.Me().Give(eConsumeItemType::Gold, 1);
        game.Frames(1);
        CHECK(gold() == before); // Nothing can have come yet.
    }
    // Gives up after 3 seconds, so gold that does not come fails the time check below instead of
    // hanging the test.
    while (gold() < before + 8 && seconds() < 3) {
        amounts.push_back(gold());
        game.Frames(1);
    }
    CHECK(std::ranges::is_sorted(amounts));
    CHECK(seconds() < 1.3);
    // A failed answer sets page to -1 and a missing one leaves it 0, so both fail here.
    CHECK(page >= 0.3);
    CHECK(page < 0.9);
}
