/*
 * Visits the home as its owner and checks that names, levels and spirits on the screen agree with
 * what the server keeps. The tests work through the touched windows and compare the result with
 * the player's HomeInfo on the server or with the objects in the yard. Changes made directly to
 * HomeInfo reach the screen when the home is entered or its rooms are changed.
 */
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/room/HomeMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/home/CourtyardRooms.h"
#include "client/social/couples/ClientCouple.h"
#include "engine/navigation/NavMeshAgent.h"
#include "tests/InGame.h"

TEST_CASE("the home is renamed only when the server agrees, and keeps its name")
{
    InGame game("rich");
    // Needs the rename window open already. The second's wait lets the server's answer arrive
    // before the shown name is read.
    const auto rename = [&](const std::string& name) {
        game.Type("ui_courtyard_renamed/InputName", name);
        game.Touch("ui_courtyard_renamed/btnOK");
        game.Wait(1);
    };
    const auto shownName = [] { return InGame::TextOf("ui_courtyard_external_main/Name"); };
    ClientCouple::Singleton().ringManager.InitRingDic(1, 0, 0, {1});
    Room::CourtyardRoom::Visit();
    game.Touch("ui_courtyard_external_main/Renamed");
    CHECK(game.Sees("lbl_Name/ring_sparkle")); // She wears her ring at home, too.
    CHECK(shownName() == "Sunroom");
    CHECK(InGame::TextOf("ui_courtyard_external_main/Level") == "2");
    // These are 13 characters with the space, one over the limit, so the client refuses without
    // asking the server.
    rename("Thirteen long");
    game.Read("up to 12 characters");
    CHECK(game.Sent<GameMsg_C2S_ChangeHomeBuildingName>().empty());

    // This refusal holds for one request, so the rename after it goes through.
    game.RefuseNext<GameMsg_C2S_ChangeHomeBuildingName>(7404);
    rename("Refused");
    game.ReadKey("7404");
    CHECK(shownName() == "Sunroom");
    game.Touch("ui_courtyard_external_main/Renamed");
    rename("[ff0000]Nest");
    // The colour code has to appear as plain text instead of tinting the name. The start of the
    // text is left open, since something may stand before the code.
    CHECK(shownName().ends_with("ff0000]Nest"));

    // The server's level changes without a message, so the player goes inside and out again to see
    // it.
    game.Me().State<HomeInfo>().m_nLevel = 3;
    game.Touch("ui_courtyard_external_main/m_Room");
    game.Touch("ui_courtyard_internal_main/m_BtnHome");
    game.Find("ui_courtyard_external_main/Renamed");
    CHECK(shownName().ends_with("Nest"));
    CHECK(InGame::TextOf("ui_courtyard_external_main/Level") == "MAX");
    CHECK_FALSE(InGame::Sees("ui_courtyard_external_main/LevelUp"));

    game.Touch("ui_courtyard_external_main/m_btnLeave");
    game.Until("the city", InGame::IsInCity, 10);
    CHECK_FALSE(ClientRoom::Singleton().CurrRoomInfo().meInfo);
}

TEST_CASE("each of the player's spirits is listed once under each of its skills, and is placed and taken away")
{
    InGame game("rich");
    GameMsg_S2C_Sprite_SyncSelfSprites owned;
    // Blaze and Twin share the kind 103, so one entry stands for both.
    owned.m_vectSprites = {
        {"a", 101, 1, "Ember", 1}, {"b", 103, 1, "Blaze", 1}, {"c", 103, 1, "Twin", 1}, {"d", 201, 1, "Hopper", 1}};
    game.Push(owned);
    Room::CourtyardRoom::Visit();
    game.Find("ui_courtyard_external_main/Pet");
    game.Touch("ui_courtyard_external_main/Pet");
    game.Read("Ember");
    game.Touch("ui_courtyard_pet/Tab2");
    game.Read("Blaze");
    CHECK_FALSE(InGame::Reads("Twin"));

    game.Touch("ui_courtyard_pet/m_positions1");
    game.Touch("ui_courtyard_pet/m_grid/#1/Cur");
    game.ReadKey("取消");
    CHECK(*game.Me().State<HomeInfo>().m_mapShowSpriteType.Find(1) == 103);
    // Position 0 is selected now, yet the same card takes its spirit away from position 1, whose
    // entry falls back to 0, for empty.
    game.Touch("ui_courtyard_pet/m_positions0");
    game.Touch("ui_courtyard_pet/m_grid/#1/Cur");
    game.ReadKey("放置");
    CHECK(*game.Me().State<HomeInfo>().m_mapShowSpriteType.Find(1) == 0);
}

TEST_CASE("the spirits that are shown at home wander in the yard, each kind once, and end with it")
{
    InGame game("rich", [](World::Player& me) {
        auto& shown = me.State<HomeInfo>().m_mapShowSpriteType;
        // Of the five places two spirits remain: 102 counts once, 0 is empty, 99999 is logged as
        // missing, and 201 is added.
        for (const auto& [position, spirit] : {std::pair(0, 102), {1, 102}, {2, 0}, {3, 99999}, {4, 201}})
            shown.Set(static_cast<u8>(position), spirit);
    });
    game.Touch("ui_world/m_btnHome");
    game.Find("ui_courtyard_external_main/Renamed");
    const auto agents = Room::CourtyardExternalRoom::Current()->StageObject()->Child("InitPos")->AllBelow<NavMeshAgent>();
    REQUIRE(agents.size() == 2);
    CHECK(game.Logged("lacks the spirit 99999"));
    // The Ref does not keep the object alive, which is how the last check sees that the spirit
    // ended with the yard.
    const Ref<SceneObject> spirit = &agents.front()->Object();
    const Vec3 start = spirit->Position();
    const auto areApart = [&] { return glm::distance(agents.front()->Destination(), agents.back()->Destination()) > 1; };
    CHECK(areApart());
    game.Until("a walk", [&] { return glm::distance(spirit->Position(), start) > 2; });
    CHECK(areApart());

    game.Touch("ui_courtyard_external_main/m_Room");
    game.Find("ui_courtyard_internal_main/m_BtnHome");
    CHECK_FALSE(spirit);
}
