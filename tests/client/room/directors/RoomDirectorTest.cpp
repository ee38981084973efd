/*
 * Puts the player into rooms, weddings, dance groups and rounds through the room director, and
 * checks how the client reacts when the server refuses, stays silent or moves her. A case starts
 * an InGame, sets the client's singletons or the server's rooms, and makes one call or broadcast.
 * Frames then have to pass, because the answers arrive as messages. The outcome is read from three
 * sides: the messages sent, the windows and texts on the screen, and the server's own list of
 * rooms.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/DanceModule.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/protocol/idol/IdolGroupMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/beach/RoomHawaii.h"
#include "client/room/directors/Director_WaitRoom.h"
#include "client/room/directors/RoomTrace.h"
#include "client/social/couples/ClientCouple.h"
#include "client/sound/AudioManager.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/sound/Sound.h"
#include "tests/InGame.h"
#include "tests/client/dance/LoseFiles.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/places/RoomModel.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

// Current() is asked anew at each call and dereferenced unchecked, so an InGame has to be running
// before this is used.
Quovella::Director_Room& RoomDirector() { return *Quovella::Director_Room::Current(); }

} // namespace

TEST_CASE("room director: a wedding room waits for the partner's own level, and is asked for once")
{
    InGame game; // A newcomer is single, so no partner's profile has arrived yet.
    const World::Player &partner = game.Resident(1), &stranger = game.Resident(2);
    ClientCouple::Singleton().SetCoupleInfo(
        MakeShared<CCoupleInfo>(CCoupleInfo{.m_nDBIndexID = 1, .m_nMaleID = partner.Id(), .m_nFemaleID = game.Me().Id()}));
    // The stranger's profile arrives first, so with equal levels the case could not tell whether
    // the director had judged by the wrong profile.
    REQUIRE(stranger.Level() != partner.Level());
    bool isOldEnough = false;
    SUBCASE("The partner is one level short") {}
    SUBCASE("The partner has just the level") { isOldEnough = true; }
    // The bool counts as 0 or 1: for a partner of level 20 the limit is 21 when he is one level
    // short, and 20 when he has just the level.
    const u32 needed = partner.Level() + !isOldEnough;
    // The table hands its entries out as const, so the cast writes the limit into the very entry
    // that is looked up. It has to be there before the profile arrives.
    const_cast<Item_t_levellock&>(*Config_t_levellock::Singleton().GetConfig(306)).f_UnlockLevel = needed;

    ClientProfiles::Singleton().GetOtherPlayerInfoAsync(stranger.Id()); // This profile comes first.
    // No frame passes between the two calls, so the second meets a first that is still waiting for
    // the profile. One request may result, and it carries the later name.
    RoomDirector().CreateMarryRoom("First try", {}, 501);
    RoomDirector().CreateMarryRoom("Our day", {}, 501);
    game.Frames(10);
    const auto requests = game.Sent<GameMsg_C2S_CreateRoom>();
    // The bool compares as a number here: exactly one request if he has the level, none if he is
    // short of it.
    REQUIRE(requests.size() == isOldEnough);
    if (isOldEnough)
        CHECK(requests[0].m_info.m_strName == "Our day");
    else
        game.Read(Format("need to be level {0}", needed));
}

TEST_CASE("room director: a wedding room is given up when the partner's profile does not come")
{
    InGame game;
    World::Player& partner = game.Resident(1);
    ClientCouple::Singleton().SetCoupleInfo(
        MakeShared<CCoupleInfo>(CCoupleInfo{.m_nDBIndexID = 1, .m_nMaleID = partner.Id(), .m_nFemaleID = game.Me().Id()}));
    // With a limit of 1 the level cannot be what stops the room, which leaves the missing profile
    // as the cause.
    const_cast<Item_t_levellock&>(*Config_t_levellock::Singleton().GetConfig(306)).f_UnlockLevel = 1;
    game.GetWorld().Ignore<GameMsg_C2S_GetPlayerInfo>();
    RoomDirector().CreateMarryRoom("Our day", {}, 501);
    // The wait has to outlast the director's patience, so that the profile below comes after the
    // attempt was given up.
    game.Wait(10.2);
    ClientProfiles::Singleton().GetOtherPlayerInfoInBackground(partner.Id()); // She looks at his profile later.
    GameMsg_S2C_GetPlayerInfoRes profile;
    profile.m_Info = partner.PublicProfile();
    // The server ignores requests for profiles in this case, so the answer is pushed by hand. A
    // late profile must not bring the abandoned room back to life.
    game.Push(profile);
    CHECK(game.Sent<GameMsg_C2S_CreateRoom>().empty());
}

TEST_CASE("room director: a wedding room of the partner's that has closed costs nobody her own")
{
    InGame game("rich");
    // She has a room of her own first, because the danger here is that she gives it up for one
    // that no longer exists.
    World::HostRoom(game);
    ClientCouple::Singleton().LoversCreateRoomID = 999;
    ClientCouple::Singleton().LoversCreateRoomPwd = std::string("rings");
    RoomDirector().GoCoupleRoom();
    game.ReadKey("1004");
    CHECK(game.GetWorld().Get<World::Rooms>().Of(game.Me()));

    RoomDirector().QuitRoom();
    // Leaving takes a while. The second attempt must start from the city, or it would repeat the
    // first one from inside a room.
    game.Until("the main city", game.IsInCity);
    RoomDirector().GoCoupleRoom();
    // From the city the client does ask to enter, and the partner's password has to travel with
    // the request.
    CHECK(game.Sent<GameMsg_C2S_EnterRoom>().back().m_strRoomPwd.Reveal() == "rings");
    game.Frames(3);
    game.ReadKey("EEnterRoomRes_NoRoom");
    // A refused entry must clean up after itself: neither the mask that blocks input nor the mark
    // of a wedding room may remain.
    CHECK_FALSE(game.Sees(game.kWaitMask));
    CHECK_FALSE(ClientRoom::Singleton().IsEnterMarryRoom);
}

TEST_CASE("room director: a dance group needs its price and a name without emoji")
{
    SUBCASE("A poor player sends nothing")
    {
        InGame game("new");
        // The price is kept as text. 4000000000 lies above 2147483647, the largest signed 32-bit
        // number, but still fits an unsigned one, so a signed comparison would take it for a
        // negative price.
        const_cast<Item_t_sundry&>(*Config_t_sundry::Singleton().GetConfig(7)).f_Value = "4000000000";
        RoomDirector().CreateDanceGroup("Night owls");
        CHECK(game.Sent<GameMsg_C2S_DanceGroup_Create>().empty());
    }
    SUBCASE("A rich one hears what is wrong")
    {
        InGame game("rich");
        // Nothing is left of this name without its emoji, so it is refused before anything is
        // sent. The count of one request further down covers this call as well.
        RoomDirector().CreateDanceGroup("🎉");
        game.ReadKey("DanceGroup_CreateName");
        RoomDirector().CreateDanceGroup("Night🎉 owls");
        game.ReadKey("24002"); // Aurelia is in a group already.
        REQUIRE(game.Sent<GameMsg_C2S_DanceGroup_Create>().size() == 1);
        CHECK(game.Sent<GameMsg_C2S_DanceGroup_Create>()[0].m_strName == "Night owls");
        CHECK_FALSE(game.Sees(game.kWaitMask));
    }
}

TEST_CASE("room director: losing the idol group ends only the wait in an idols' room")
{
    InGame game("rich");
    World::HostRoom(game);
    // In an ordinary room the loss of the group is no reason to leave, so no request to quit may
    // follow.
    Messenger::Broadcast(ClientIdol::msg_idolBeRemovedGroup);
    CHECK(game.Sent<GameMsg_C2S_QuitRoom>().empty());
    // The type is written straight into the client's model, which turns the same room into an
    // idols' room. Now the same loss, this time told by the server, has to take her out.
    World::RoomModel().roomType = CreateRoomType::IdolRoadWaitRoom;
    GameMsg_S2C_Idol_NotifyMemberOut removed;
    removed.roleId = game.Me().Id();
    game.Me().Send(removed);
    game.Until("the main city", game.IsInCity);
    game.Touch("UI_MessageBox/m_BtnOnlyOK"); // She is told there.
    CHECK_FALSE(ClientIdol::Singleton().IsHadGroup());
}

TEST_CASE("room director: a challenge opens the lobby of the star signs")
{
    InGame game("rich");
    RoomDirector().ChallengeBoss();
    game.Read("Tame the lion");
}

TEST_CASE("room director: a window of the city opens there if the player agrees to leave her room for it")
{
    InGame game("rich");
    World::HostRoom(game);
    // From inside a room the window does not open at once: the question whether she wants to leave
    // comes first.
    Modules::UI::UIManager::Open(UIFlag::ui_marry_lobby);
    game.ReadKey("is_QuitCurrStage");
    SUBCASE("She stays")
    {
        game.Touch("UI_MessageBox/m_BtnCancel");
        // A request to quit that was sent late in spite of her answer would show up within this
        // second.
        game.Wait(1);
        CHECK(game.Sees("ui_waite_room"));
        CHECK(game.Sent<GameMsg_C2S_QuitRoom>().empty());
    }
    SUBCASE("She goes")
    {
        game.Touch("UI_MessageBox/m_BtnOK");
        game.UntilShown(UIFlag::ui_marry_lobby);
        // The wanted window is up already. The extra second gives the room's lobby time to appear
        // wrongly on top of it.
        game.Wait(1);
        CHECK(game.IsInCity());
        CHECK_FALSE(game.Sees("ui_select_room")); // The room's own lobby does not follow.
    }
}

TEST_CASE("room director: a player who is sent out hears why, and is back in the lobby")
{
    ERoomQuitType reason = ERoomQuitType::ERoomQuitType_HostKick;
    SUBCASE("The host removes her") {}
    // 99 is cast into the enum without being one of the reasons that the client has a text of its
    // own for.
    SUBCASE("The server has a reason that the client does not know") { reason = ERoomQuitType{99}; }
    InGame game("rich");
    World::HostRoom(game, 1);
    game.GetWorld().Get<World::Rooms>().Leave(game.Me(), reason, game.Resident(0).Id());
    game.UntilShown(UIFlag::ui_select_room);
    // The expected words are built from the reason by the client's own functions, so one line
    // serves both the known and the unknown reason.
    game.Read(Modules::UI::RefusalText(TextOf(reason)));
}

TEST_CASE("room director: an unknown stage starts no round, and the player is told")
{
    InGame game("rich");
    World::HostRoom(game);
    ClientRoomInfo& room = World::RoomModel();
    // The scene is changed in the client's model after the room was opened, so the start meets a
    // scene that cannot be used.
    room.chooseSceneId = 29999;
    Quovella::Director_WaitRoom::EnterDanceRoom();
    game.ReadKey("EChangeDanceInfoRes_WrongScene");
    // The mark has to be down again after the refusal, or the client would go on as if a round had
    // begun.
    CHECK_FALSE(room.isEnterDance);
    CHECK(game.Sees("ui_waite_room"));
}

TEST_CASE("room director: a refused idol group is told, and the player stays in the room")
{
    InGame game("rich");
    World::HostRoom(game);
    Messenger::Broadcast(ClientIdol::msg_idolCreateGroupFinish, u32{World::kNotPossible});
    // The key of the text is the error number itself, written out.
    game.ReadKey(ToText(u32{World::kNotPossible}));
    CHECK(game.Sent<GameMsg_C2S_QuitRoom>().empty());
}

TEST_CASE("room director: whoever may not leave a room is not taken elsewhere when it ends later")
{
    InGame game("rich");
    World::HostRoom(game);
    bool isElsewhere = false;
    game.Answer<GameMsg_C2S_QuitRoom>(GameMsg_S2C_QuitRoomFail{});
    // The callback stands for whatever the player wanted to do after leaving. The refusal has to
    // drop it, and not just put it off.
    RoomDirector().QuitRoom(ClientRoom::Singleton().GetLife()([&] { isElsewhere = true; }));
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // Now the room does end, by the server's will. A callback kept from the refused attempt would
    // run at this point.
    game.GetWorld().Get<World::Rooms>().Leave(game.Me(), ERoomQuitType::ERoomQuitType_HostKick, game.Resident(0).Id());
    game.UntilShown(UIFlag::ui_select_room);
    CHECK_FALSE(isElsewhere);
}

TEST_CASE("room director: a room whose window is missing lets the player go again")
{
    InGame game("rich");
    SUBCASE("The waiting room")
    {
        // The file has to be gone before the room is entered, so that loading its window fails.
        LoseFiles({"ui_waite_room"});
        World::EnterNewRoom(game);
    }
    SUBCASE("The beach")
    {
        LoseFiles({"ui_hawaii"});
        Room::RoomHawaii::Visit(90001);
    }
    // Without this wait the city that she starts from could satisfy the next line before the entry
    // has got anywhere.
    game.Wait(2);
    game.Until("the main city", game.IsInCity);
    CHECK_FALSE(game.GetWorld().Get<World::Rooms>().Of(game.Me()));
}

TEST_CASE("room director: whoever leaves just as the host starts is in the new scene, and not in the old round")
{
    InGame game("rich");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::HostRoom(game);
    World::StartRound(game, eDanceGameMode::Bubble);
    // The round's logic must exist by now, or the later check that it is gone would prove nothing.
    REQUIRE(AppInterface::GetDanceModule().DanceLogic());
    // Moves the friend on the server first and traces him afterwards, so that the trace finds him
    // in the new room and not in the one they share.
    const auto follow = [&](ERoomType type, i32 scene) {
        rooms.Leave(game.Resident(0));
        rooms.Join(rooms.Open(type, scene), game.Resident(0));
        RoomTrace::Singleton().TraceRoomRole(game.Resident(0).Id());
    };
    const char* window = "ui_waite_room";
    SUBCASE("She follows a friend into her waiting room") { follow(ERoomType::Normal, 10001); }
    SUBCASE("She follows a friend to the beach")
    {
        // The beach is entered on a ticket, so the server has to accept it for scene 90001 before
        // she follows him there.
        REQUIRE(game.Me().Ask(GameMsg_C2S_WorldTour_UseTicket(90001, 32001)));
        follow(ERoomType::Hawaii, 90001);
        window = "ui_hawaii";
    }
    SUBCASE("The server has closed the room already")
    {
        GameMsg_S2C_QuitRoomFail refusal;
        // This refusal means that she is out already, so the client has to finish leaving and show
        // the lobby instead of staying in the round.
        refusal.m_nError = EQuitRoomRes::EQuitRoomRes_NotInRoom;
        game.Answer<GameMsg_C2S_QuitRoom>(refusal);
        RoomDirector().QuitRoom();
        window = "ui_select_room";
    }
    game.AwaitAnswer();
    game.Frames(2);
    // Checked two frames after the answer, before the wait for the new scene: the old round must
    // end at once and not run on behind the loading.
    CHECK_FALSE(AppInterface::GetDanceModule().DanceLogic());
    game.Until(
        "the new scene", [&] { return game.Sees(window) && !game.Sees(game.kLoadingScreen); }, 10);
    // Ending the round must not leave the background channel silent in the new scene.
    game.Until(
        "music", [] { return AudioManager::GetAudioSource(eAudioChannel::BGM)->IsPlaying(); }, 10);
}
