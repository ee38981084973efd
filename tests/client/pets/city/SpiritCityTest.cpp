/*
 * Checks the spirit city from both sides, with the client's room and windows on one and the rooms
 * and players of the test's server on the other. Messages are pushed, refused or ignored there,
 * and the cases then wait until the client has followed. They cover the wild spirits and their
 * points, the catch and its end, the deer, the ways out of the city and the novice guide's own
 * version of it. A visit comes first in nearly all of them, as the room object exists only while
 * the player is there.
 */
#include "world/tour/places/SpiritCity.h"
#include "client/core/UIFlag.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/ui/windows/UIManager.h"
#include "tests/client/dance/LoseFiles.h"
#include "world/areas/pets/spirits/SpiritHunt.h"

#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/pets/city/Deer.h"
#include "client/pets/city/SpiritCityGuideRoom.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "tests/InGame.h"
#include "world/tour/places/Town.h"
#include "world/tour/places/WaitingRoom.h"
#include "world/tour/windows/BagSteps.h"
#include "world/tour/windows/GuideSteps.h"

TEST_CASE("wild spirits come and go with their points, and a point that changes while its spirit loads shows only the newest")
{
    InGame game("rich");
    const Room::SpiritCityRoom& city = World::VisitSpiritCity(game);
    // Spirits are kept under their point's number as text. 0 stands for an empty point.
    const auto shown = [&](u16 point) -> u32 {
        const Room::RoomSpirit* spirit = city.Spirits().Find(std::to_string(point));
        return spirit ? spirit->SpiritID : 0;
    };
    // The first spirits must have arrived, so that the points pushed below are changes to a city
    // already filled.
    game.Until(
        "the spirits", [&] { return city.Spirits().Count() >= 5; }, 30);
    const auto place = [&](u16 point, u32 type) {
        GameMsg_S2C_SyncSpriteRefreshPoint sync;
        sync.m_mapPoints.Set(point, {type, ESpriteCatchMode::ESpriteCatchMode_SlotMachine, false});
        game.Push(sync);
    };
    place(11, 101);
    // Sent with no frame in between, while 101 may still be loading. Whichever load ends last, 201
    // has to be the one that stays.
    place(11, 201);
    game.Until(
        "the second one", [&] { return shown(11) == 201; }, 10);
    GameMsg_S2C_SyncSpriteRefreshPointState gone;
    gone.m_nPoint = 11;
    gone.m_nState = ESpriteRefreshPointState::ESpriteRefreshPointState_Destroy;
    game.Push(gone);
    // Read straight after the push, so the spirit must go at once and not some frames later.
    CHECK(shown(11) == 0);
    place(500, 101); // No such place. Those behind it still come.
    place(11, 301);
    game.Until(
        "the third one", [&] { return shown(11) == 301; }, 10);
    CHECK(game.Logged("cannot stand at point 500"));
}

TEST_CASE("a catch costs a ball, and nobody else can catch that spirit meanwhile")
{
    InGame game("rich");
    World::VisitSpiritCity(game);
    const u64 balls = game.Me().Count(eConsumeItemType::SpriteBall);
    const u16 point = World::TapWildSpirit(game, eSpiritCatchType::SportsMeeting);
    CHECK(InGame::TextOf("ui_spirit_game_help/lblSpiritBallCount") == "1/" + std::to_string(balls));

    // The rival acts on the server alone, without a client. He has to be in the player's own room,
    // or he would be asking for a spirit of some other city.
    World::Player& rival = game.Resident(0);
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    rooms.Leave(rival);
    rooms.Join(*rooms.Of(game.Me()), rival);
    rival.Give(eConsumeItemType::SpriteBall, 1);
    GameMsg_C2S_Sprite_Catch request;
    request.m_nPoint = point;
    REQUIRE(rival.Ask(request));
    // He was given a single ball, so 0 shows that the catch was paid for when it was granted.
    CHECK(rival.Count(eConsumeItemType::SpriteBall) == 0);
    // A few frames let the player's client hear that the point is now being fought for.
    game.Frames(3);
    CHECK(ClientSpirit::Singleton().GetSpiritPoint(point)->IsFighting);
    game.Touch("ui_spirit_game_help/btnOK");
    game.ReadKey("ESpriteCatchRes_InFighting");
    game.UntilGone("ui_spirit_game_help");
    // The refused catch must not have cost the player a ball.
    CHECK(game.Me().Count(eConsumeItemType::SpriteBall) == balls);

    // The end of the rival's catch frees the point, and the spirit is gone for the player too.
    rival.Ask(GameMsg_C2S_Sprite_EndCatching());
    game.Until(
        "an empty point", [&] { return !ClientSpirit::Singleton().GetSpiritPoint(point); }, 2);
}

TEST_CASE("a deer comes to be fed, leaves a present, and has had enough after five times")
{
    InGame game("rich");
    const Room::SpiritCityRoom& city = World::VisitSpiritCity(game);
    World::TapDeer(game, 2);
    game.Touch("ui_spirit/m_btnFeed");
    const Room::Deer* deer = city.StageObject()->Child("xiaolu3")->Get<Room::Deer>();
    game.Until(
        "a hungry deer", [&] { return deer->State() == Room::DeerFSMStateType::WeiShi; }, 2);
    World::TakeReceivedItems(game);
    CHECK(deer->State() == Room::DeerFSMStateType::Walk);
    // One feeding through the window and four direct calls make the five of the day, without
    // waiting for the deer each time.
    for (int i = 0; i < 4; ++i)
        ClientWorld::Singleton().InteractDeer({});
    game.Frames(5);
    CHECK(ClientWorld::Singleton().m_deerInteractCount == 5);
    // The count is taken after the fifth feeding. The sixth goes through the window again and must
    // not reach the server at all.
    const std::size_t sent = game.Sent<GameMsg_C2S_WorldTour_JigsawInteraction>().size();
    World::TapDeer(game, 2);
    game.Touch("ui_spirit/m_btnFeed");
    game.Frames(5);
    CHECK(game.Sent<GameMsg_C2S_WorldTour_JigsawInteraction>().size() == sent);
}

TEST_CASE("who finds no free spirit city, or is sent out of one, is back in the main city")
{
    InGame game("rich");
    // Must be set before the button is touched, because it applies to the next request to enter.
    game.RefuseNext<GameMsg_C2S_QuickEnterRoom>(static_cast<u32>(EQuickEnterRoomRes::EQuickEnterRoomRes_NoEmptyRoom));
    game.Touch("ui_world/m_btnElfCity");
    game.ReadKey("EQuickEnterRoomRes_NoEmptyRoom");
    game.Until("the city", InGame::IsInCity, 10);
    // The refusal's message is put away before the city's menu is used again.
    World::DismissRefusal(game);
    World::VisitSpiritCity(game);
    // Here the server puts the player out, so the client learns of it from the message alone.
    game.GetWorld().Get<World::Rooms>().Leave(game.Me(), ERoomQuitType::ERoomQuitType_HostKick);
    game.ReadKey("ERoomQuitType_HostKick");
    game.Until("the city", InGame::IsInCity, 10);
}

TEST_CASE("the novice guide's spirit city shows only the player and one spirit, which it teaches to catch, and does so once")
{
    InGame game("rich");
    World::StartNoviceGuide({{0, 1, 255, 0}, {0, 2, 255, 0}}); // Only the lesson with the spirit is left.
    game.Until("the guide", NoviceGuide::ListeningSpirit);
    World::VisitSpiritCity(game);
    // The cast to a reference throws if the player was sent to the ordinary city, so it also
    // checks the kind of room.
    const auto& city = dynamic_cast<const Room::SpiritCityGuideRoom&>(World::TheSpiritCity(game));
    game.ReadKey("novice_3_1_1");
    World::Rooms& rooms = game.GetWorld().Get<World::Rooms>();
    // A resident joins on the server, and the two seconds below give him time to appear. One
    // participant afterwards means that he was kept out of sight.
    rooms.Leave(game.Resident(0));
    rooms.Join(*rooms.Of(game.Me()), game.Resident(0));
    game.Wait(2);
    game.Picture("guided_spirit_city");
    CHECK(city.Participants().size() == 1);
    REQUIRE(city.Spirits().Count() == 1);
    CHECK(glm::distance(city.Spirits().Find("0")->SpiritObject()->Position(), city.LocalPlayer()->Body().Position()) < 2);
    game.Touch("ui_novice_guide/m_buttonWorldMapBuilding");
    game.Until(
        "an empty meadow", [&] { return city.Spirits().Count() == 0; }, 2);
    // Leaving ends the lesson. The next visit must then lead to the ordinary city, which shows
    // that the lesson is not repeated.
    AppInterface::GetRoomModule().QuitRoom();
    game.Until("the guide's end", [] { return !NoviceGuide::ListeningSpirit(); });
    game.Until("the city", InGame::IsInCity, 20);
    CHECK(World::VisitSpiritCity(game).EModel == Room::eRoomModel::SpiritCity);
}

TEST_CASE("who leaves the novice guide's spirit city before the lesson begins has seen it all the same")
{
    InGame game("rich");
    World::StartNoviceGuide({{0, 1, 255, 0}, {0, 2, 255, 0}});
    game.Until("the guide", NoviceGuide::ListeningSpirit);
    World::VisitSpiritCity(game);
    // The guide is cleared before the player quits, so the lesson can no longer be ended by its
    // own steps. The check follows at once, without waiting for the server.
    NoviceGuide::Instance()->Clear();
    AppInterface::GetRoomModule().QuitRoom();
    CHECK_FALSE(NoviceGuide::ListeningSpirit());
}

TEST_CASE("however the player leaves a catch, the server hears of its end")
{
    InGame game("rich");
    World::VisitSpiritCity(game);
    // Reads the server's view of the catch, which stays on until the client reports the end.
    const auto isCatching = [&] { return game.Me().State<World::Catching>().m_isOn; };
    const auto begin = [&](eSpiritCatchType kind) {
        World::TapWildSpirit(game, kind);
        game.Touch("ui_spirit_game_help/btnOK");
    };
    // The test case runs once for each subcase, each time in a new game, and always ends with the
    // checks at the bottom.
    SUBCASE("The game's window cannot be loaded")
    {
        LoseFiles({"ui_spirit_lottery"});
        begin(eSpiritCatchType::SlotMachine);
        game.ReadKey("Window_LoadFailed");
    }
    SUBCASE("The player closes the rules while the ordeal is being prepared")
    {
        // The server never answers the ordeal's request, so the preparation lasts until the window
        // is closed.
        game.GetWorld().Ignore<GameMsg_C2S_Sprite_DoTest>();
        begin(eSpiritCatchType::Test);
        game.Until("the permission", isCatching, 5);
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_spirit_game_help);
    }
    SUBCASE("The player closes the rules before the permission comes")
    {
        World::TapWildSpirit(game, eSpiritCatchType::Destiny);
        // The silence keeps the permission back until the window is gone. The client then receives
        // a catch that nobody wants, and has to end it.
        game.m_framesOfSilence = 10;
        game.Touch("ui_spirit_game_help/btnOK");
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_spirit_game_help);
        game.Until("the permission", isCatching, 5);
    }
    game.Frames(5);
    CHECK_FALSE(isCatching());
    // Exactly one message: none would leave the catch open on the server, and two would report the
    // same end twice.
    CHECK(game.Sent<GameMsg_C2S_Sprite_EndCatching>().size() == 1);
}
