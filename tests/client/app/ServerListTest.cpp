/*
 * Checks how the client reads and uses two lists that reach it as JSON text: the servers in
 * ClientServer, from reading through the choice of one to the right to log in, and the switch
 * rules in ClientSystemLock. Each case makes a Game before it touches the singletons and hands its
 * text straight to UpdateData, so no download takes part.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/app/login/ClientServer.h"
#include "client/app/login/ClientSystemLock.h"
#include "client/app/login/ServerData.h"
#include "engine/io/Files.h"

namespace {

// Ids, ports and statuses come as numbers and as quoted numbers, and both have to be read. The
// first whitelist entry ends in a carriage return.
constexpr std::string_view kServers = R"([
    {"id": 1, "name": "one", "ip": "1.1.1.1", "port": "8001", "status": 10, "label": "", "whitelist": ["9.9.9.9\r"]},
    {"id": "2", "name": "two", "ip": "2.2.2.2", "port": 8002, "status": "2", "bserver": "bills:1", "blacklist": ["quovella.demo"]},
    {"id": 3, "name": "three", "ip": "3.3.3.3", "port": 8003, "status": 0, "label": "推荐"}])";

std::string NameOfChosen()
{
    const Shared<ServerData> server = ClientServer::Singleton().GetSelectServer();
    return server ? server->name : "none";
}

} // namespace

TEST_CASE("the server list is read whole, and a broken one changes nothing")
{
    Game game;
    ClientServer& servers = ClientServer::Singleton();
    CHECK(NameOfChosen() == "none");
    servers.UpdateData(kServers);
    REQUIRE(servers.GetServerData().size() == 3);
    CHECK(servers.GetServerData()[0]->bserver == "1.1.1.1:8001");
    CHECK(servers.GetServerData()[1]->bserver == "bills:1");
    CHECK(servers.GetServerData()[1]->serverStatus == ServerStatus::busy);

    for (const char* broken : {"[{", "{}", "7"}) {
        servers.UpdateData(broken);
        CHECK(servers.GetServerData().size() == 3);
    }
    // Three of the four entries are dropped one by one: an id that is no number, a 5 that is no
    // object, and a port above 65535. The good one still replaces the old list.
    servers.UpdateData(
        R"([{"id": "x", "port": 1, "status": 0}, 5, {"id": 1, "port": 70000, "status": 0}, {"id": 8, "port": 1, "status": 0}])");
    REQUIRE(servers.GetServerData().size() == 1);
    CHECK(servers.GetServerData()[0]->id == 8);
    // Three unreadable texts and three bad entries.
    CHECK(game.LogCount("server list cannot be read") == 6);
    servers.UpdateData("");
    CHECK(servers.GetServerData().empty());
    CHECK(NameOfChosen() == "none");
}

TEST_CASE("a server is chosen by the player's last pick, then by its label, and stays by its id")
{
    Game game;
    ClientServer& servers = ClientServer::Singleton();
    servers.UpdateData(kServers);
    CHECK(NameOfChosen() == "three");
    Messenger::Broadcast(ClientServer::Str_OnServerSelect, servers.GetServerData()[1]);
    CHECK(NameOfChosen() == "two");
    // The id outranks the name: server 7 is now called "two", but the chosen one had id 2.
    servers.UpdateData(R"([{"id": 7, "name": "two", "port": 1, "status": 0}, {"id": 2, "name": "2", "port": 1, "status": 0}])");
    CHECK(NameOfChosen() == "2");
    servers.UpdateData(
        R"([{"id": 7, "name": "seven", "port": 1, "status": 0}, {"id": 8, "name": "two", "port": 1, "status": 0}])");
    CHECK(NameOfChosen() == "two"); // remembered by name
    // The saved name has to go too, or it would take part in the next choice.
    servers.ClearData();
    Preferences::Remove("SelectServerName");
    servers.UpdateData(R"([{"id": 7, "name": "seven", "port": 1, "status": 0}])");
    CHECK(NameOfChosen() == "seven");
}

TEST_CASE("who may log in where")
{
    Game game;
    ClientServer& servers = ClientServer::Singleton();
    servers.UpdateData(kServers);
    const auto can = [&](std::size_t index) { return servers.CanLogin(servers.GetServerData()[index]); };
    CHECK_FALSE(can(0)); // under maintenance
    // The address and the whitelist entry differ in their line ends, which must not count.
    servers.UpdataInsideIP("9.9.9.9\r\n");
    CHECK(can(0));
    CHECK_FALSE(can(1)); // closed for this package
    CHECK(can(2));
    CHECK_FALSE(servers.CanLogin(nullptr));
}

TEST_CASE("the first switch rule that applies decides")
{
    Game game;
    ClientSystemLock& locks = ClientSystemLock::Singleton();
    CHECK(locks.IsSystemOpen(1, "photo"));
    locks.UpdateData(R"([{"serverid": 0, "name": "photo", "isopen": "False", "platform": ""},
                         {"serverid": "7", "name": "photo", "isopen": "true"},
                         {"serverid": 0, "name": "charge", "isopen": "false", "platform": "android"},
                         {"serverid": 0, "name": "share", "isopen": "maybe"},
                         {"serverid": 7, "name": "facebook", "isopen": "false", "platform": "pc"}])");
    // The rule for server 0 covers server 7 as well and stands first, so the later "true" is not
    // reached.
    CHECK_FALSE(locks.IsSystemOpen(7, "photo"));
    CHECK(locks.IsSystemOpen(7, "Photo"));
    CHECK(locks.IsSystemOpen(7, "charge"));
    CHECK(locks.IsSystemOpen(7, "share"));
    CHECK_FALSE(locks.IsSystemOpen(7, "facebook"));
    CHECK(locks.IsSystemOpen(8, "facebook"));
}
