/*
 * Plays parties aboard the yacht as one client sees them while other guests act through the
 * server. Residents act by asking the server directly, the player through widgets, broadcast
 * messages or ClientParty and ClientRoom. Apart from the case on invitations, the cases go aboard
 * with World::BoardYacht and then look at the avatars in the PartyRoom. The server's side of a
 * party lies in World::Rooms and World::Deck, and cases change it by hand to reach a situation
 * quickly. Rides, flights and games take their time, so the waits between the steps matter as much
 * as the steps.
 */
#include "client/config/player/ProfileTables.h"
#include "client/figures/costume/PlayerVehicle.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/room/PartyRoom.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Loop.h"
#include "tests/InGame.h"
#include "world/areas/room/model/Rooms.h"
#include "world/areas/social/party/Parties.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/places/Yacht.h"

namespace {

// Places in the list behind game.Resident, not role ids; an avatar is looked up with the Id of
// that resident.
constexpr std::size_t kXiaoyu = 4, kLuna = 0, kKai = 1, kDante = 3;

// Lets a resident take or leave a seat by asking the server, so the client hears of it as it would
// of any other guest. The wait at the end gives the news time to arrive and the avatar time to
// act.
void Sit(InGame& game, std::size_t resident, u8 index, bool isSitting = true)
{
    GameMsg_C2S_ObjectInterection request;
    request.m_nType = isSitting;
    request.index = index;
    game.Resident(resident).Ask(request);
    game.Wait(0.5);
}

} // namespace

TEST_CASE("a party: a refused join leaves her where she is, and leaving leads back to the city")
{
    InGame game("rich");
    World::BoardYacht(game);
    CHECK(InGame::TextOf("ui_yacht_partyroom/m_RoomNum") == "201");
    CHECK_FALSE(game.Reads("Not ready")); // Nobody gets ready for a dance here.
    // The refusal must not touch the party she is in: CurrentParty still has to name the open one
    // afterwards, and the yacht has to be there.
    ClientParty::Singleton().SendJoinParty(World::kOpenParty + 1); // It begins tomorrow.
    game.Frames(3);
    CHECK(ClientParty::Singleton().CurrentParty->m_nPartyID == World::kOpenParty);
    World::TheYacht(game); // She is still aboard.
    game.Touch("ui_yacht_partyroom/m_CloseBtn");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Until("the city", InGame::IsInCity);
    // The client being in the city is not enough; the server's room must have let go of her too.
    CHECK_FALSE(game.GetWorld().Get<World::Parties>().RoomOf(World::kOpenParty)->Find(game.Me().Id()));
}

TEST_CASE("a party: whoever leaves is gone from the deck, the host and the guests who moved up included")
{
    InGame game("rich");
    Room::PartyRoom& yacht = World::BoardYacht(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // The residents are collected first, because each Leave changes the member list that this loop
    // walks through.
    std::vector<World::Player*> residents;
    for (const World::RoomMember& member : rooms.Of(game.Me())->m_members)
        if (member.m_player->IsResident())
            residents.push_back(member.m_player);
    // With at least three, the loop below covers the host as well as guests whose places have
    // changed since they came aboard.
    REQUIRE(residents.size() > 2);
    for (World::Player* resident : residents) { // The host came first.
        rooms.Leave(*resident);
        game.Frames(2);
        CHECK_FALSE(yacht.GetRoomPlayer(resident->Id()));
    }
    // Clearing out the others must not take her own avatar along.
    CHECK(yacht.LocalPlayer());
}

TEST_CASE("a party: the rides take one guest on each seat")
{
    InGame game("rich");
    Room::PartyRoom& yacht = World::BoardYacht(game);
    const auto avatar = [&](std::size_t resident) { return Ref(yacht.GetRoomPlayer(game.Resident(resident).Id())); };
    const auto isIn = [&](std::size_t resident, eCharState state) { return avatar(resident)->player->IsIn({state}); };

    // The seat number decides the ride: 60 and 61 belong to the wheel, 33 to the seesaw, 40 and 41
    // to the muwu.
    Sit(game, kKai, 60);
    Sit(game, kXiaoyu, 33);
    CHECK(isIn(kKai, eCharState::SitDownWheel));
    CHECK(isIn(kXiaoyu, eCharState::SitDownSeesaw));
    Vec3 place = avatar(kKai)->Body().Position();
    // Swaps the remembered place for the present one and measures between the two. Each call
    // therefore asks whether he has moved more than 1 since the call before, not since the start.
    const auto hasTurned = [&] {
        const Vec3 before = std::exchange(place, avatar(kKai)->Body().Position());
        return glm::distance(before, place) > 1;
    };
    game.Wait(5);
    CHECK(hasTurned());
    // One step of five seconds instead of many short frames. A wheel that advanced by a fixed
    // amount for each frame would hardly move here.
    Single<Loop>().Step(5); // The phone sleeps, and the wheel turns on for the others.
    game.Frames(2);
    CHECK(hasTurned());
    Messenger::Broadcast(Room::PartyRoom::PartyRoomSitDownSkyWheel);
    game.Wait(1);
    // The message names no seat. Kai holds 60, so the client has to pick the free 61 beside him.
    CHECK(game.Sent<GameMsg_C2S_ObjectInterection>().back().index == 61);
    CHECK(yacht.LocalPlayer()->player->IsIn({eCharState::SitDownWheel}));
    game.Touch("ui_yacht_partyroom/m_StandUpBtn");
    game.Wait(1.5);
    CHECK(yacht.LocalPlayer()->player->IsIn({eCharState::Idle}));

    // He gets up from the wheel before he is sent to the next ride.
    Sit(game, kKai, 60, false);
    Sit(game, kKai, 40);
    CHECK(isIn(kKai, eCharState::SitDownMuwu));
    ClientRoom::Singleton().SendMsgObjectInterection(41, true);
    game.Wait(1);
    CHECK(yacht.LocalPlayer()->player->IsIn({eCharState::SitDownMuwu}));
}

TEST_CASE("a party: a guest whom something takes off his seat on this screen only is put back")
{
    InGame game("rich");
    Room::PartyRoom& yacht = World::BoardYacht(game);
    const Room::RoomPlayer& guest = *yacht.GetRoomPlayer(game.Resident(kKai).Id());
    // Pairs of a seat and the state its guest must be in, so that the wheel, the seesaw and a
    // plain seat are all tried.
    for (const auto& [index, state] : {std::pair(u8{60}, eCharState::SitDownWheel), std::pair(u8{33}, eCharState::SitDownSeesaw),
             std::pair(u8{1}, eCharState::SitDownIng)}) {
        Sit(game, kKai, index);
        // Ends what he is doing on the client alone. The server still has him on the seat, and
        // that is the state he must return to.
        yacht.Doings().End(guest, yacht.Doings().Of(guest));
        CHECK_FALSE(guest.player->IsIn({state}));
        game.Wait(0.5);
        CHECK(guest.player->IsIn({state}));
        // Frees him for the next seat, and this time the server knows of it.
        Sit(game, kKai, index, false);
    }
}

TEST_CASE("a party: one helicopter, and a pause between two flights")
{
    InGame game("rich");
    Room::PartyRoom& yacht = World::BoardYacht(game);
    // Tries to board and returns how many flight requests have gone out so far. The number adds
    // up, so 0 and then 1 means that the first try was stopped on the client.
    const auto ask = [&] {
        Messenger::Broadcast(Room::PartyRoom::PartyRoomSitDownCopter);
        game.Wait(0.5);
        return game.Sent<GameMsg_C2S_PartyFly>().size();
    };
    game.Resident(kKai).Ask(GameMsg_C2S_PartyFly());
    game.Wait(25);
    CHECK(ask() == 0);
    // Only the first digit of the seconds left is compared, so a small shift in time does not
    // break the check.
    CHECK(InGame::Reads("takes off again in 3"));
    // The next try comes about 62 seconds after Kai's start (25 + 0.5 + 37), when the pause is
    // over.
    game.Wait(37);
    CHECK(ask() == 1);
    CHECK(yacht.LocalPlayer()->player->IsIn({eCharState::SitDownCopter}));
    game.Wait(30);
    CHECK(yacht.LocalPlayer()->Body().Position().y > 5);
    // Together with the waits before, a little over a minute since she boarded: by then the flight
    // must have ended and set her free.
    game.Wait(31);
    CHECK(yacht.LocalPlayer()->player->IsIn({eCharState::Idle}));
}

TEST_CASE("a party: a card with a guest in the helicopter brings him down to the deck, and nobody up to him")
{
    constexpr u32 kTandem = 3;
    InGame game("rich");
    Room::PartyRoom& yacht = World::BoardYacht(game);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    const Room::RoomPlayer& pilot = *yacht.GetRoomPlayer(game.Resident(kKai).Id());
    game.Resident(kKai).Ask(GameMsg_C2S_PartyFly());
    game.Wait(10);
    // He has to be up in the air first, or the checks of the height below would pass without the
    // card doing anything.
    REQUIRE(pilot.Body().Position().y > 5);
    // Played on the server directly, with the pilot as the one it is meant for. It must win over
    // his flight, and both have to end up near the height of the deck.
    rooms.PlayCard(*rooms.Of(game.Me()), game.Me(), *Config_t_animation_card::Singleton().GetConfig(kTandem), pilot.roleId);
    game.Wait(3);
    CHECK(pilot.Body().Position().y < 1);
    CHECK(yacht.LocalPlayer()->Body().Position().y < 1);
}

TEST_CASE("a party: whoever has left the helicopter early is on the deck for those who come later")
{
    constexpr u32 kWave = 11;
    InGame game("rich");
    World::BoardYacht(game);
    World::Player& pilot = game.Resident(kKai);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    World::GameRoom& server = *rooms.Of(pilot);
    pilot.Ask(GameMsg_C2S_PartyFly());
    game.Wait(5);
    // The card, which is aimed at nobody, takes him out of the helicopter only five seconds into
    // the flight.
    rooms.PlayCard(server, pilot, *Config_t_animation_card::Singleton().GetConfig(kWave), 0);
    bool isSitting = false;
    // The whole case runs once for each of these, from the top. In the first run isSitting stays
    // false, in the second he also takes seat 1.
    SUBCASE("he walks about") {}
    SUBCASE("he sits") { isSitting = true; }
    if (isSitting)
        Sit(game, kKai, 1);
    // She leaves and comes back, so that her client has to build the deck from what the server
    // tells a newcomer and not from what it saw happen.
    rooms.Leave(game.Me(), ERoomQuitType::ERoomQuitType_SwitchRoom);
    rooms.Join(server, game.Me());
    game.Wait(5);
    // The yacht is fetched again, as the room from before her leaving is not the one she stands in
    // now.
    const Room::RoomPlayer& guest = *World::TheYacht(game).GetRoomPlayer(pilot.Id());
    CHECK(guest.player->IsIn({eCharState::SitDownIng}) == isSitting);
    CHECK(guest.Body().Position().y < 1);
}

TEST_CASE("a blessing game counts the wishes that hit a host, and pays its pot once, or back if everybody leaves")
{
    InGame game("rich");
    Room::PartyRoom& yacht = World::BoardYacht(game);
    ClientParty& party = ClientParty::Singleton();
    CHECK(party.IsFirstGame());
    // The server's deck and the client's flag are both set by hand here, in place of the ceremony,
    // which has its own case below.
    game.GetWorld().Get<World::Parties>().RoomOf(World::kOpenParty)->State<World::Deck>().m_ceremony = 1;
    party.IsStartParty = true;
    // Starts a game as the host, waits out the countdown and sends two wishes, from 3 and from 0.7
    // away. The target is the host if aimed, otherwise Kai, who is only a guest.
    const auto play = [&](bool isAimed) {
        game.Resident(kXiaoyu).Ask(GameMsg_C2S_PartyGameStart());
        game.UntilShown(UIFlag::ui_yacht_partyreadytime);
        game.UntilGone("ui_yacht_partyreadytime");
        SceneObject& self = yacht.LocalPlayer()->Body();
        const std::size_t target = isAimed ? kXiaoyu : kKai;
        for (const float distance : {3.0f, 0.7f}) {
            // She stands straight behind the target along the z axis with her rotation at zero, so
            // the wish flies right at him.
            self.SetLocalPosition(
                yacht.GetRoomPlayer(game.Resident(target).Id())->Body().LocalPosition() + Vec3(0, 0, -distance));
            self.SetLocalAngles(Vec3(0));
            game.Touch("ui_yacht_partyroom/m_SendWishBtn");
            game.Wait(0.9);
        }
    };
    const u32 gold = ClientPlayer::Singleton().m_RoleInfo->m_nGold;

    play(false);
    // Both wishes reached a guest who is no host, so the client must not even report them.
    CHECK(game.Sent<GameMsg_C2S_PartyGameWish>().empty());
    game.ReadKey("22017"); // Nobody has won, so the pot stays for another start.
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    CHECK(party.CurrentPartyGame.rewardGold == 5000);

    play(true);
    CHECK(game.Sent<GameMsg_C2S_PartyGameWish>().size() == 2);
    CHECK(InGame::TextOf("ui_yacht_partyroom/lblHighScore") == "2");
    game.Until(
        "the end", [&] { return !yacht.IsGameStart(); }, 70);
    CHECK(InGame::Sees("ui_yacht_partyroom/hasWinner"));
    // The pot of 5000 lasted through the game without a winner and is paid now, once.
    CHECK(ClientPlayer::Singleton().m_RoleInfo->m_nGold == gold + 5000);
    CHECK_FALSE(party.IsFirstGame());
    CHECK_FALSE(party.CurrentPartyGame.HasGameReward());
    game.UntilGone("ui_yacht_partyroom/gameEndWnd");
    CHECK(InGame::Reaches("ui_yacht_partyroom/m_LoveMoreBtn"));

    GameMsg_C2S_PartyGameStart own;
    own.m_nGold = 2000;
    REQUIRE(game.Me().Ask(own));
    // Her own stake of 2000 is taken at once: gold + 5000 - 2000 leaves gold + 3000. When
    // everybody has gone it comes back, which makes gold + 5000 again.
    CHECK(game.Me().Role().m_nGold == gold + 3000);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // Walks over a copy, because Leave changes the member list of the room.
    for (const World::RoomMember& member : std::vector(rooms.Of(game.Me())->m_members))
        rooms.Leave(*member.m_player);
    game.Frames(3);
    CHECK(game.Me().Role().m_nGold == gold + 5000); // Nobody can win it any more.
}

TEST_CASE("the menu stays open during a blessing game, and what is claimed there comes at once")
{
    InGame game("rich");
    Room::PartyRoom& yacht = World::BoardYacht(game);
    // Tells the client alone that a game begins; no game runs on the server.
    Messenger::Broadcast(ClientParty::str_NotifyPartyGameStart);
    game.Touch("ui_yacht_partyroom/m_FunctionSelectObj");
    game.Touch("ui_quick_enter/Mission");
    game.UntilShown(UIFlag::ui_task);
    Modules::UI::UI_ItemRewardWnd::Create({{1, 100, 0}});
    game.UntilShown(UIFlag::ui_item_reward);
    // The game is still on, so the reward cannot have waited for its end.
    CHECK(yacht.IsGameStart());
}

TEST_CASE("a blessing game is won by the best of the guests who are still aboard")
{
    InGame game("rich");
    Room::PartyRoom& yacht = World::BoardYacht(game);
    game.GetWorld().Get<World::Parties>().RoomOf(World::kOpenParty)->State<World::Deck>().m_ceremony = 1;
    game.Resident(kXiaoyu).Ask(GameMsg_C2S_PartyGameStart());
    game.UntilShown(UIFlag::ui_yacht_partyreadytime);
    const u32 gold = game.Me().Role().m_nGold;
    GameMsg_C2S_PartyGameWish wish;
    wish.m_nTargetID = game.Resident(kXiaoyu).Id();
    // Kai gets two wishes, she and Luna one each. Once Kai has left, the other two are level, and
    // the pot goes to her, whose wish came before Luna's.
    for (World::Player* guest : {&game.Resident(kKai), &game.Resident(kKai), &game.Me(), &game.Resident(kLuna)})
        REQUIRE(guest->Ask(wish));
    game.GetWorld().Get<World::Rooms>().Leave(game.Resident(kKai));
    game.Until(
        "the end", [&] { return !yacht.IsGameStart(); }, 70);
    CHECK(InGame::Reads("Aurelia wins the pot"));
    CHECK(game.Me().Role().m_nGold == gold + 5000);
}

TEST_CASE("the ceremony gives everybody a place and ends with the room as it was")
{
    constexpr u32 kScooter = 22001;
    InGame game("rich", [](World::Player& me) { me.Wear({kScooter}); });
    Room::PartyRoom& yacht = World::BoardYacht(game);
    // Kept for the end, when the avatar and her scooter must both be back on it.
    const int layer = yacht.LocalPlayer()->Body().Layer();
    const NewPlayer::Player& rider = *yacht.LocalPlayer()->player;
    // The costume of the vehicle is loaded later than the avatar, and the reference below needs it
    // to be there.
    game.Until("the scooter", [&] { return rider.IsRideVehicle() && rider.CurrentVehicle()->CostumeObj; });
    const SceneObject& scooter = *rider.CurrentVehicle()->CostumeObj;
    World::PutAvatar(game, yacht.RoomRoot().ToLocal(yacht.StageObject()->Position() + Vec3(0.3f, 0.05f, 7))); // In full view.
    // She has been put elsewhere in one jump, so the scooter has to be brought after her.
    rider.CurrentVehicle()->ResetPos();
    game.Touch("ui_yacht_partyroom/m_GiftBtn");
    // A half-written line: its window must be out of sight during the film, and the text must
    // still be there afterwards.
    game.Type("ui_yacht_barrage/m_TextInput", "All the");
    game.Open(UIFlag::ui_quick_action, {.data = ClientRoom::Singleton().CurrRoomInfo().meInfo});
    game.Open(UIFlag::ui_mall);
    game.Resident(kXiaoyu).Ask(GameMsg_C2S_PartyStart());
    game.UntilGone("ui_mall"); // It would lie over the film,
    for (const char* window : {"ui_quick_action", "ui_yacht_barrage"})
        CHECK_FALSE(InGame::Sees(window)); // and so would these.
    CHECK_FALSE(InGame::Sees("ui_yacht_partyroom"));
    CHECK(yacht.LocalPlayer()->Body().Layer() != layer); // Her double acts in her place.
    // The scooter has to change layers along with its rider, or it would stand in the picture
    // without her.
    CHECK(scooter.Layer() == yacht.LocalPlayer()->Body().Layer());
    World::Player& latecomer = game.Resident(kDante);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // He leaves and joins again while the film runs, so his avatar is made after the others were
    // hidden and must be hidden by itself.
    rooms.Leave(latecomer);
    rooms.Join(*rooms.Of(game.Me()), latecomer);
    game.Wait(10);
    game.Picture("party_ceremony");
    const SceneObject& unseen = yacht.GetRoomPlayer(latecomer.Id())->Body();
    // The scooter is on the layer of the hidden at this moment, so its layer serves as the measure
    // for each active part of the latecomer.
    CHECK(
        unseen.Walk(Inactive::Skip, [&](const SceneObject& part) { return part.Layer() == scooter.Layer(); })); // His shadow too.
    game.Until(
        "its end", [] { return InGame::Sees("ui_yacht_partyroom"); }, 70);
    CHECK(InGame::TextOf("ui_yacht_barrage/m_TextInput") == "All the"); // She can finish her sentence.
    CHECK(yacht.LocalPlayer()->Body().Layer() == layer);
    CHECK(scooter.Layer() == layer);
    CHECK(ClientParty::Singleton().IsStartParty);
    CHECK(game.Sent<GameMsg_C2S_PartyGameStart>().empty()); // That is the host's part.
}

TEST_CASE("invitations: her own party is none, and one list a second is enough")
{
    InGame game("rich");
    ClientParty& party = ClientParty::Singleton();
    // Sets the server's answer, asks for the list and returns its size and whether something new
    // is in it. The wait comes first because a request within a second of the last one is turned
    // down, as the second call here shows.
    const auto receive = [&](std::vector<u32> ids) {
        GameMsg_S2C_Party_InviteListRes list;
        for (const u32 id : ids)
            list.m_listInvites.push_back({.m_nPartyID = id});
        game.Answer<GameMsg_C2S_Party_InviteList>(list);
        game.Wait(1.1);
        CHECK(party.SendSearchMyInvite());
        CHECK_FALSE(party.SendSearchMyInvite());
        game.Frames(2);
        return std::pair(party.myPartyInviteList.size(), party.isGetNewInvite);
    };
    party.myPartyInfo.m_nPartyID = 7;
    CHECK(receive({7}) == std::pair(std::size_t{0}, false));
    CHECK(receive({8}) == std::pair(std::size_t{1}, true));
    // Her own party 7 is left out and 8 is known already, so 9 alone is new and the list holds
    // two.
    CHECK(receive({7, 8, 9}) == std::pair(std::size_t{2}, true));
    // The same two again bring nothing new: the mark must be set afresh with each list and not
    // stay from the last one.
    CHECK(receive({8, 9}) == std::pair(std::size_t{2}, false));
}

TEST_CASE("whoever boards as a blessing game begins sees it with its own leader, and no game of another party")
{
    InGame game("rich");
    ClientParty& party = ClientParty::Singleton();
    // A leftover that must not survive boarding: the score shown at the end has to be Kai's 3, not
    // this 9.
    party.CurrentPartyGame.maxScore = 9; // Of the last party.
    party.SendGetPartyRoomList(0);
    game.Frames(2);
    World::Deck& deck = game.GetWorld().Get<World::Parties>().RoomOf(World::kOpenParty)->State<World::Deck>();
    const auto now = static_cast<u32>(game.GetWorld().Now());
    // Written straight into the server's deck, so she has not been told of the start and can learn
    // of the game only by boarding.
    deck.m_game = {
        .m_nPartyID = World::kOpenParty, .m_nGameStartTime = now + 60, .m_nGameEndTime = now + 90}; // Her clock is behind.
    deck.m_wishes[game.Resident(kKai).Id()] = 3;
    World::BoardYacht(game);
    CHECK(InGame::Sees("ui_yacht_partyroom/gameTimeRoot"));
    CHECK(InGame::TextOf("ui_yacht_partyroom/lblHighScore") == "3");

    GameMsg_S2C_NotifyPartyGameStart other;
    other.m_PartyGameInfo.m_nPartyID = World::kOpenParty + 1;
    // This game is running by its times, so the number of the party is the only reason to ignore
    // it.
    other.m_PartyGameInfo.m_nGameStartTime = now;
    other.m_PartyGameInfo.m_nGameEndTime = now + 1000;
    game.Push(other);
    CHECK(party.CurrentPartyGame.partyID == World::kOpenParty);
}
