/*
 * Checks when an open request to the server covers the screen. What the game asks by itself after
 * a push must leave the window usable, while what the player asks must block it. The simulated
 * world is told to ignore certain requests, so that they stay unanswered, and the tests then look
 * whether a control can be reached or the wait mask is seen.
 */
#include "client/core/UIFlag.h"
#include "client/items/shops/ClientMysticShop.h"
#include "client/protocol/items/DiscolorMessages.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/room/directors/Director_Room.h"
#include "client/social/couples/ClientCouple.h"
#include "tests/InGame.h"
#include "world/tour/places/Town.h"

TEST_CASE("a request that answers a push leaves the screen to the player, and one of hers covers it")
{
    InGame game("new");
    // An answer would lift a mask again, and the screen would then look free for the wrong reason.
    game.GetWorld().Ignore<GameMsg_C2S_GetActivityMystic>();
    game.GetWorld().Ignore<GameMsg_C2S_Item_GetDiscolorInfo>();
    game.GetWorld().Ignore<GameMsg_C2S_DanceGroup_GetSelfApplyList>();
    game.GetWorld().Ignore<GameMsg_C2S_DanceGroup_GetList>();
    game.Open(UIFlag::ui_create_dance_regiment);
    const auto isFree = [] { return InGame::Reaches("ui_create_dance_regiment/inPut"); };
    REQUIRE(isFree());

    GameMsg_S2C_SynActivityMystic sale;
    sale.isOpen = true;
    game.Push(sale);
    CHECK(game.Sent<GameMsg_C2S_GetActivityMystic>().size() == 2); // The first one belongs to the login.
    CHECK(isFree());
    game.Push(GameMsg_S2C_Item_SyncClothGroup());
    CHECK(isFree());
    // The same request as after the push, but asked on the player's behalf: the origin decides,
    // not the kind of message.
    ClientMysticShop::Singleton().SendGetActivityMystic();
    CHECK_FALSE(isFree());
}

TEST_CASE("what is asked after the answer to such a request leaves the screen free too")
{
    InGame game("rich");
    game.Open(UIFlag::ui_start_feta);
    const auto isFree = [] { return InGame::Reaches("ui_start_feta/fetaBtn"); };
    game.Until("the stage", isFree);
    // Counted before the push, because the same question may have been asked already. It is
    // ignored just from here on, so earlier ones could still be answered.
    const std::size_t before = game.Sent<GameMsg_C2S_God_GetStageInfo>().size();
    game.GetWorld().Ignore<GameMsg_C2S_God_GetStageInfo>();
    game.Push(GameMsg_S2C_DanceGroup_NotifyMemberOut());
    game.Until("the question", [&] { return game.Sent<GameMsg_C2S_God_GetStageInfo>().size() > before; });
    // Gives a mask time to appear before its absence is checked.
    game.Frames(2);
    CHECK(isFree());
}

TEST_CASE("whoever waits to hear in which room her partner is cannot tap twice")
{
    InGame game("rich");
    World::EnterOnlineCity(game);
    game.GetWorld().Ignore<GameMsg_C2S_GetPlayerInfo>();
    ClientCouple::Singleton().LoversCreateRoomID = 999;
    // The player info is ignored above, so the question put here stays open and the mask with it.
    Quovella::Director_Room::Current()->GoCoupleRoom();
    game.Frames(4);
    CHECK(InGame::Sees(InGame::kWaitMask));
}
