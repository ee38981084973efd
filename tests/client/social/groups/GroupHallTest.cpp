/*
 * Plays scenes in and around a dance group's hall: entering it, changing its line, bathing, the
 * god's ceremony, drawing lots, building, and a god's evolution. A scene logs in through InGame,
 * acts by touching windows by their path or by pushing server messages, then waits for the result
 * and reads it back from the client. Some requests are also put to the simulated world directly,
 * as a player's Ask, whose answer tells whether the server side accepted them. The two helpers at
 * the top serve the scenes that need other members beside the player. Clock and purse belong to
 * the scene's own world, so steps within a scene build on one another and their order matters.
 */
#include "world/tour/places/GroupHall.h"

#include "client/config/items/ItemTables.h"
#include "client/core/events/Messenger.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/protocol/progress/VIPMessages.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/social/DanceGroupGodMessages.h"
#include "client/protocol/social/DanceGroupHallMessages.h"
#include "client/protocol/social/DanceGroupManageMessages.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/hall/GodBlessController.h"
#include "client/social/groups/hall/GodEvolutionController.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Texture.h"
#include "engine/ui/UIKeyTouch.h"
#include "tests/InGame.h"
#include "world/areas/room/model/Rooms.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

/// Brings a member of the player's group into the hall in which the player is.
World::Player& BringToHall(InGame& game, std::string_view name)
{
    // The member leaves her present room before she joins the one that holds the player. The wait
    // at the end lasts until the client's hall knows her too, so a caller may use her on both
    // sides at once. The player must already be in the hall, and the name must belong to somebody
    // in the world.
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::Player& member = *game.GetWorld().FindPlayer(name);
    rooms.Leave(member);
    rooms.Join(*rooms.Of(game.Me()), member);
    game.Until("the member", [&] { return World::TheHall(game).GetRoomPlayer(member.Id()); });
    return member;
}

// The number goes into the request unchecked, so that a scene can also ask for a place that the
// server has to refuse, such as 10.
GameMsg_C2S_GodBless_Join Place(u8 number)
{
    GameMsg_C2S_GodBless_Join request;
    request.m_nBlessPos = number;
    return request;
}

} // namespace

TEST_CASE("only members get into a hall, and whoever is removed from the group is led out of it and its windows")
{
    InGame game("rich");
    World::EnterHall(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    const World::GameRoom& hall = *rooms.Of(game.Me());
    // Orion and Luna differ in membership, so the pair shows that Admits looks at the visitor and
    // not just at the hall.
    CHECK(rooms.Admits(hall, *game.GetWorld().FindPlayer("Orion")));
    CHECK_FALSE(rooms.Admits(hall, *game.GetWorld().FindPlayer("Luna")));

    // A window of the hall is opened beforehand; without it the later check that it is gone would
    // hold trivially.
    game.Open(UIFlag::ui_guardian_angle);
    GameMsg_S2C_DanceGroup_NotifyMemberOut out;
    out.m_nRoleID = game.Me().Id();
    out.m_nKickerRoleID = game.GetWorld().FindPlayer("Saffron")->Id();
    game.Push(out);
    // Being led out takes a while, so the window and the notice are looked at once the city is
    // reached.
    game.Until("the city", InGame::IsInCity);
    CHECK_FALSE(Modules::UI::UIManager::IsUIShowing(UIFlag::ui_guardian_angle));
    game.ReadKey("DanceGroup_Kickedout");
}

TEST_CASE("the hall moves to another line, and stays the hall")
{
    InGame game("rich");
    World::EnterHall(game);
    const std::string before = InGame::TextOf("ui_dance_regiment/lblRoomID");
    game.Touch("ui_dance_regiment/btnChangeRoom");
    game.Find("ui_change_room/m_WrapContentHelp/#2");
    // The row whose text contains the present room's ID is the line on which the player already
    // is. If that is the second row the first is touched, otherwise the second, so the move really
    // changes the line and the ID read at the end can differ.
    const bool isInSecond = InGame::TextOf("ui_change_room/m_WrapContentHelp/#2").find(before) != std::string::npos;
    game.Touch(isInSecond ? "ui_change_room/m_WrapContentHelp/#1" : "ui_change_room/m_WrapContentHelp/#2");
    game.Touch("ui_change_room/btnOK");
    game.Wait(1);
    // The ID alone would also change in some other kind of room; the stage shows that she is still
    // in a group hall.
    CHECK(World::TheHall(game).GetRoomParam().m_StageID == ClientDanceRegiment::DanceGroupSceneID);
    CHECK(InGame::TextOf("ui_dance_regiment/lblRoomID") != before);
    World::LeaveHall(game);
}

TEST_CASE("the stick leads into the hall's hot spring and out of it")
{
    InGame game("rich");
    const NewPlayer::Player& avatar = *World::EnterHall(game).LocalPlayer()->player;
    // She stands at the edge and faces along negative z, so that "Up" pushes her into the water
    // and "Down" brings her back out.
    World::PutAvatar(game, {14, 0, 6});
    World::LookAlong(game, {0, 0, -1}, 6);
    for (const std::string key : {"Up", "Down"}) {
        UIKeyTouch::Press(key);
        // The key is still held while the question is answered. She goes on moving for a second
        // after that, which must not raise the same question again.
        game.Touch("UI_MessageBox/m_BtnOK");
        game.Wait(1);
        UIKeyTouch::Release(key);
        // One check serves both rounds: after "Up" she has to be in the spring, after "Down" out
        // of it.
        CHECK(avatar.IsInHotSpring == (key == "Up"));
        CHECK_FALSE(InGame::Sees("UI_MessageBox/m_BtnOK")); // Though she was pushed on.
    }
}

TEST_CASE("a bath that lasts into the next day counts anew")
{
    // Fifteen hours after the start lie beyond the turn of the day. The clock is first set 90
    // seconds short of this and then onto it, so the same bath is read on either side.
    constexpr i64 kMorning = InGame::kStartTime + 15 * 3600;
    InGame game("rich");
    World::EnterHall(game);
    World::CrossPoolEdge(game);
    const auto gained = [] { return std::stoi(InGame::TextOf("ui_dance_regiment/hotSpringExpLbl")); };
    game.GetWorld().SetTime(kMorning - 90);
    // The jump of many hours counts as time in the water, so the gain soon passes 100. This high
    // figure is what makes the small one after the turn of the day meaningful.
    game.Until("the evening's gain", [&] { return gained() > 100; });
    game.GetWorld().SetTime(kMorning);
    game.Wait(1);
    // A minute pays 15, so a count that began at nothing can have reached that much at most, while
    // one carried over would still be above 100.
    CHECK(gained() <= 15); // A minute may have passed since.
}

TEST_CASE("a bath pays up to the day's limit, and hides what does not belong there")
{
    InGame game("rich");
    World::EnterHall(game);
    World::CrossPoolEdge(game);
    CHECK_FALSE(InGame::Sees("ui_dance_regiment/baseBtn"));
    const std::string before = InGame::TextOf("ui_dance_regiment/hotSpringExpLbl");
    // Two seconds more than a minute: enough for one payment, which takes the label from 0 to 15,
    // and far too little for a second.
    game.Wait(62);
    CHECK(before == "0");
    CHECK(InGame::TextOf("ui_dance_regiment/hotSpringExpLbl") == "15");

    // A refused throw leaves the window open; nobody else has left a soap.
    game.Touch("ui_dance_regiment/btnPickUpSoap");
    game.ReadKey("24012");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // The count is remembered as text and merely compared for a difference, so the scene doesn't
    // depend on how many throws a day allows.
    const std::string throws = InGame::TextOf("ui_dance_regiment/throwCountLbl");
    game.Touch("ui_dance_regiment/btnThrowSoap");
    game.Touch("ui_throw_soap/itemArray0/btnUse");
    game.UntilGone("ui_throw_soap");
    CHECK(InGame::TextOf("ui_dance_regiment/throwCountLbl") != throws);

    // Orion's soap is thrown through the server, without a window. Now there is something to pick
    // up, and the same button that was refused before opens the window.
    GameMsg_C2S_DanceGroup_ThrowSoap soap;
    soap.m_nSoapLv = 2;
    BringToHall(game, "Orion").Ask(soap);
    game.Touch("ui_dance_regiment/btnPickUpSoap");
    game.UntilShown(UIFlag::ui_pickup_soap);
    game.Read("from Orion");
    Modules::UI::UIManager::HideUIWnd({UIFlag::ui_item_reward, UIFlag::ui_pickup_soap});
    // The same helper that led her in leads her out, after which the button hidden during the bath
    // has to be back.
    World::CrossPoolEdge(game);
    CHECK(InGame::Sees("ui_dance_regiment/baseBtn"));
}

TEST_CASE("the god is there while somebody dances, and its ball of light sinks onto each dancer")
{
    InGame game("rich");
    Room::DanceGroupRoom& hall = World::EnterHall(game);
    World::Player& orion = BringToHall(game, "Orion");
    CHECK_FALSE(orion.Ask(Place(0))); // It is afternoon.
    // 20.5 is half past eight in the evening. From here a refusal can no longer be due to the
    // hour, so the one for place 10 is due to the place.
    World::SetHour(game, 20.5);
    CHECK_FALSE(orion.Ask(Place(10)));
    REQUIRE(orion.Ask(Place(3)));
    // The god exists before its model has loaded, so the pointer is tested first and the loading
    // after it.
    game.Until("the god", [&] { return hall.Blessing().CurrBlessGod() && hall.Blessing().CurrBlessGod()->IsLoadComplete(); });
    CHECK(hall.IsRoomDancer(orion.Id()));
    CHECK_FALSE(game.GetWorld().FindPlayer("Saffron")->Ask(Place(4))); // She is not in the hall.

    game.Touch("ui_dance_regiment/goBlessBtn");
    game.Touch("ui_dance_stage_setting/stageParent/3"); // It is taken, so the window stays.
    game.Touch("ui_dance_stage_setting/stageParent/2");
    game.Until("the player's place", [&] { return hall.SelfIsInBless(); });
    game.Until(
        "a ball of light",
        [&] {
            // The ball is sought below the player's own body, which proves that it has come to her
            // and not just to Orion.
            const SceneObject* ball = hall.LocalPlayer()->Body().FindBelow("clothfx_50323_qiu");
            return ball && ball->ActiveSelf();
        },
        20);
    game.Picture("hall-blessing");

    GameMsg_S2C_God_SyncBlessRewardID bags;
    bags.m_listRewardId = {1};
    game.Push(bags);
    GameMsg_S2C_God_SyncBlessPoint points;
    points.m_nGodBlessPoint = 100;
    game.Push(points);
    CHECK(InGame::Sees("ui_dance_regiment/blessBagArray0/btnCommon"));
    CHECK(InGame::Sees("ui_dance_regiment/blessBagArray1/btnGray"));
    game.Read("You got a blessing bag with 100!");
    // Sends a new total, gives the reward 2.5 seconds to appear and then hides it, so that the
    // next call doesn't see the window left by the one before.
    const auto isRewardSeen = [&](u32 total) {
        points.m_nGodBlessPoint = total;
        game.Push(points);
        game.Wait(2.5);
        const bool isSeen = InGame::Sees("ui_item_reward");
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);
        return isSeen;
    };
    // The order counts: going from 100 to 1500 brings the reward, and the step to 1510 must not
    // bring it again.
    CHECK(isRewardSeen(1500));
    CHECK_FALSE(isRewardSeen(1510)); // It is given once.

    game.Touch("ui_dance_regiment/overBlessBtn");
    game.Until("the end of her dance", [&] { return !hall.SelfIsInBless() && !hall.IsRoomDancer(game.Me().Id()); });
    // Orion is still dancing, so the god has to outlast the player's own departure.
    CHECK(hall.Blessing().CurrBlessGod());
    // 22.1 is six minutes past ten. Orion hasn't left his place, so it is the hour that ends the
    // ceremony here.
    World::SetHour(game, 22.1);
    game.Until("the end of the ceremony", [&] { return !hall.Blessing().CurrBlessGod(); });
    CHECK_FALSE(InGame::Sees("ui_dance_regiment/timeCounterNode"));
}

TEST_CASE("one lot is refused without the coins for it, and ten cost ten times as much")
{
    InGame game("rich");
    const u64 coins = game.Me().Count(eConsumeItemType::GroupCoin);
    const auto open = [&] { game.Open(UIFlag::ui_tree_asksign); };
    open();
    const u64 price = std::stoul(InGame::TextOf("ui_tree_asksign/m_costTenLabel"));
    game.Touch("ui_tree_asksign/askTenBtn");
    game.UntilShown(UIFlag::ui_item_reward);
    // The price is read from the window. With 1000 coins and a price of 100, up to 910 may be
    // left: the 900 that remain and 10 that the lots may return.
    CHECK(game.Me().Count(eConsumeItemType::GroupCoin) <= coins - price + 10); // A lot may bring some back.
    Modules::UI::UIManager::HideUIWnd({UIFlag::ui_item_reward, UIFlag::ui_tree_asksign});
    game.Me().Take(16, game.Me().Count(eConsumeItemType::GroupCoin));
    // The client needs a few frames to learn of the empty purse; the window is opened again after
    // that.
    game.Frames(3);
    open();
    // The draw of ten has already sent its request, so the count is taken afresh. That it doesn't
    // grow shows that the client itself refuses, without asking the server.
    const std::size_t sent = game.Sent<GameMsg_C2S_DanceGroup_DrawLots>().size();
    game.Touch("ui_tree_asksign/askOneBtn");
    game.ReadKey("DanceGroup_NoEnoughDGCoin");
    CHECK(game.Sent<GameMsg_C2S_DanceGroup_DrawLots>().size() == sent);
}

TEST_CASE("a round of catching blossoms ends by itself, and the next one begins at nothing")
{
    InGame game("rich");
    Modules::UI::UIManager::Open(UIFlag::ui_tree_asksign);
    game.Touch("ui_tree_asksign/gameBtn");
    game.Drag("ui_tree_asksign/m_game/m_basket", {250, 0});
    // The score has to leave 0 in the first round, or the 0 at the start of the second would prove
    // nothing.
    game.Until(
        "a catch", [] { return InGame::TextOf("ui_tree_asksign/m_game/m_gameScore") != "0"; }, 30);
    game.UntilGone("ui_tree_asksign/m_game");
    game.Touch("ui_tree_asksign/gameBtn");
    CHECK(InGame::TextOf("ui_tree_asksign/m_game/m_gameScore") == "0");
}

TEST_CASE("building asks for the price first, and then for an attempt")
{
    InGame game("rich");
    Modules::UI::UIManager::Open(UIFlag::ui_dance_facility);
    game.Find("ui_build_dg_base/itemArray0/useBtn");
    // The highest level is pushed while the window is open, so the limit shown there has to follow
    // it.
    GameMSG_S2C_UpdateVIPInfo higher;
    higher.m_VIPInfo.m_nLevel = static_cast<u8>(ClientVIP::MaxVIPLevel());
    game.Push(higher);
    game.Read(Format("/{0}", GroupFacilities::BuildMaxCount())); // It may be more now.
    game.Touch("ui_dance_facility/fosterBtn");
    game.Read("Cared for the tree today");
    const i32 most = GroupFacilities::TreeGrowMaxCount();
    for (int count = 0; count < most; ++count) {
        game.Touch("ui_build_dg_base/itemArray0/useBtn");
        // The next touch waits until the server's count has risen. Touching faster could spend two
        // touches on one attempt, and the loop would end short of the limit.
        game.Until("the count", [&] { return GroupFacilities::Singleton().TreeGrowCount > count; });
    }
    game.Touch("ui_build_dg_base/itemArray0/useBtn");
    game.Read("A higher VIP level gives more.");
    game.Touch("UI_MessageBox/m_BtnCancel");
    // The attempts are still used up when the gold goes too. Both reasons to refuse now apply, and
    // the one about the price has to be the one that is told.
    game.Me().Pay(eConsumeItemType::Gold, game.Me().Count(eConsumeItemType::Gold));
    game.Frames(3);
    game.Touch("ui_build_dg_base/itemArray0/useBtn");
    game.Read("You don't have enough");
    game.Touch("ui_dance_facility/closeBtn");
    game.UntilGone("ui_build_dg_base");
}

TEST_CASE("a god evolves in front of a camera of its own")
{
    InGame game("rich");
    auto& show = GodEvolutionController::Create({0, -300, 0});
    bool isReady = false, isOver = false;
    // The callback is wrapped by the controller's life, which ties it to the controller. The flag
    // is awaited because the gods have to be loaded before the show.
    show.Init(1, 2, show.GetLife()([&] { isReady = true; }));
    game.Until("the show", [&] { return isReady; });
    CHECK(show.HasStage());
    const SceneObject& gods = *show.Object().Child("GodRoot");
    // The lambda captures nothing and takes pointers instead: a coroutine keeps its parameters in
    // its own frame, whereas captures would live in the closure, which is gone at the end of this
    // statement.
    show.GetLife().Run([](GodEvolutionController* controller, bool* end) -> Task<> {
        co_await controller->Show();
        *end = true;
    }(&show, &isOver));
    // The waits add up: after 1 second the old god is on stage, after 7 the new one has replaced
    // it, and after 9 the show is over.
    game.Wait(1);
    CHECK(gods.ChildAt(0).ActiveSelf());
    game.Wait(6);
    CHECK_FALSE(gods.ChildAt(0).ActiveSelf());
    CHECK(gods.ChildAt(1).ActiveSelf());
    game.Wait(2);
    CHECK(isOver);
    show.Hide();
    CHECK(gods.ChildCount() == 0);

    isReady = false;
    // No god has this ID. Init must report that it is ready all the same, or whoever waits for it
    // would wait for ever.
    constexpr u32 kUnknown = 999;
    show.Init(1, kUnknown, show.GetLife()([&] { isReady = true; }));
    game.Until("the show without the new god", [&] { return isReady; });
    engine::Destroy(&show.Object());
}
