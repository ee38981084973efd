/*
 * Pushes two level changes at once and checks that their banners come one after the other, the
 * first closed by a tap and the second by time.
 */
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "tests/InGame.h"
#include "world/tour/places/WaitingRoom.h"

TEST_CASE("each new level gets its banner, which a tap or five seconds close and no later scene repeats")
{
    InGame game("new");
    for (const u16 level : {2, 3}) {
        GameMsg_S2C_RefreshAttrChange change;
        change.level = level;
        game.Push(change);
    }
    game.Until("level 2", [&] { return game.TextOf("ui_level_up/lblLevel") == "2"; });
    game.Touch("ui_level_up/m_fullScreenClick");
    game.Until(
        "level 3", [&] { return game.TextOf("ui_level_up/lblLevel") == "3"; }, 1);
    // The second banner must still be up after 4.5 seconds and be gone after 5.5, with the button
    // behind it within reach again.
    game.Wait(4.5);
    CHECK(game.Sees("ui_level_up"));
    game.Wait(1);
    CHECK(game.Reaches("ui_world/m_btnBag"));
    CHECK(!ClientPlayer::Singleton().IsShowingLevelUpTips);

    World::HostRoom(game);
    game.Wait(1);
    CHECK(!game.Sees("ui_level_up"));
}
