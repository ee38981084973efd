/*
 * Checks that the world's screens are rebuilt after a lesson, and that the loading reaches its end
 * even if a follow-up step is refused.
 */
#include "client/core/UIFlag.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/directors/GameLogic.h"
#include "tests/InGame.h"

TEST_CASE("the return from a lesson closes all windows, brings the city and its map, and tells of a level gained meanwhile")
{
    InGame game("rich");
    game.Open(UIFlag::ui_bag);
    // The step from 9 to 10 is what brings up the window for a new level.
    ClientPlayer::Singleton().OriginLevel = 9;
    ClientPlayer::Singleton().NowLevel = 10;
    Lifetime life;
    bool hadCityWhenLoaded = false;
    // The callback notes what is visible at the moment it runs, so a city that appears later would
    // fail the check.
    GameLogic::LoadWorldUIFromDance(true, life([&] { hadCityWhenLoaded = game.Sees("ui_world"); }));
    game.UntilShown(UIFlag::ui_level_up);
    CHECK(hadCityWhenLoaded);
    CHECK(game.Sees("ui_world_map"));
    CHECK(!game.Sees("ui_bag"));
    CHECK(!game.Sees(game.kLoadingScreen));
}

TEST_CASE("rebuilding the world's screens completes even when the meeting room turns the player away")
{
    InGame game("rich");
    Relation::Singleton().isEnterMeetRoomFromOtherStage = true;
    Lifetime life;
    bool isComplete = false;
    Messenger::AddListener(MessengerEventDef::LoadWorldUIComplete, life([&] { isComplete = true; }));
    life.Run(GameLogic::LoadWorldUIAsync(false));
    game.ReadKey("EQuickEnterRoomRes_NoEmptyRoom");
    game.Until("the end of the loading", [&] { return isComplete; });
    // The mark is used up by the refused attempt too, so the next return does not try again.
    CHECK(!Relation::Singleton().isEnterMeetRoomFromOtherStage);
    CHECK(game.Sees("ui_world"));
}
