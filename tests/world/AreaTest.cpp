/*
 * Follows the calls that the world makes to an area, using an area that writes them down.
 * NotingArea keeps its notes in the state of each player, so the tests can read one player's
 * history as a single string in the order of the calls. The tests cause events through the world,
 * the client or an HTTP request, let frames or seconds pass, and compare the notes or the answer.
 */
#include <doctest/doctest.h>

#include "client/net/CGameClient.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "engine/base/Text.h"
#include "engine/io/Http.h"
#include "tests/InGame.h"
#include "world/data/DataServer.h"
#include "world/net/GameServer.h"

namespace World {

/// Notes the hooks that the world calls. It is a part of every test's world, so it changes nothing.
class NotingArea : public Area {
public:
    struct Notes {
        std::string m_calls;
        int m_drives = 0;
    };

    void Start() override
    {
        Hear<GameMsg_S2C_CheckChargeRes>(this);
        // The route takes any path below /noting/ and looks only at the id field. Text that is no
        // number becomes id 0. An id without a player, such as 5, is answered with status 500.
        Route("/noting/*",
            [this](const WebRequest& request) { return WebAnswer{RequirePlayer(ParseOrZero<u32>(request.Field("id"))).Name()}; });
    }
    void Prepare(Player& player, Preset preset) override { Note(player, preset == Preset::Rich ? "rich" : "plain"); }
    void OnEnter(Player& player) override { Note(player, "enter"); }
    void OnLeave(Player& player) override { Note(player, "leave"); }
    void OnNewDay(Player& player) override { Note(player, "day"); }
    void Drive(Player& resident) override { ++resident.State<Notes>().m_drives; }
    void On(Player& resident, const GameMsg_S2C_CheckChargeRes& push) { Note(resident, ToText(push.m_nChargeID)); }

private:
    static void Note(Player& player, const std::string& call) { player.State<Notes>().m_calls += call + " "; }
};
AREA(NotingArea)

} // namespace World

TEST_CASE("an area follows a player through a line switch, midnight and the loss of the link")
{
    InGame game("rich");
    World::DemoWorld& world = game.GetWorld();
    World::Player& me = game.Me();
    world.MoveToLine(me, 2);
    world.SetTime(world.Now() + 86400);
    game.Wait(3);
    world.Game().Sessions().at(0)->Close();
    game.Frames(2);
    // Preparing and login give the first two words, the line switch leaves and enters again, the
    // 86400 seconds bring a new day, and the closed session leaves. The player's state can still
    // be read afterwards.
    CHECK(me.State<World::NotingArea::Notes>().m_calls == "rich enter leave enter day leave ");
    CHECK(!me.IsOnline());
}

TEST_CASE("residents hear their pushes, and are driven once a second only while they are active")
{
    InGame game;
    const auto& notes = game.Resident(0).State<World::NotingArea::Notes>();
    GameMsg_S2C_CheckChargeRes push;
    push.m_nChargeID = 7;
    game.Resident(0).Send(push);
    game.Wait(2);
    CHECK(notes.m_calls == "plain enter 7 ");
    // Being sent a push does not depend on being active, but being driven does: two seconds pass
    // without a drive, then three seconds bring three.
    CHECK(notes.m_drives == 0);

    game.GetWorld().SetResidentsActive(true);
    game.Wait(3);
    CHECK(notes.m_drives == 3);
    CHECK(game.Me().State<World::NotingArea::Notes>().m_drives == 0);
}

TEST_CASE("an area answers its route on the data server")
{
    InGame game;
    const std::string url = game.GetWorld().Data().Url() + "/noting/name?id=";
    CHECK(Http::GetNow(url + ToText(game.Resident(1).Id())).m_body == "Kai");
    CHECK(Http::GetNow(url + "5").m_status == 500);
}

TEST_CASE("the world answers nobody who has not logged in")
{
    InGame game;
    World::Player& me = game.Me();
    CGameClient::Request(GameMsg_C2S_Logout());
    CGameClient::Request(GameMsg_C2S_SwitchLine(2));
    game.Frames(3);
    // Shows that the request did go out, so the line stays at 1 because the world did not act on
    // it.
    CHECK(game.Sent<GameMsg_C2S_SwitchLine>().size() == 1);
    CHECK(me.Role().m_nCurLineID == 1);
}
