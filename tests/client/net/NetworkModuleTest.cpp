/*
 * Starts the network module by hand and checks that LateUpdate empties the network log, passing
 * its lines to the game's log only when IsShowNetworkLog is set.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"
#include "tests/client/protocol/wire/TraceLines.h"

#include "client/config/app/StartupTables.h"
#include "client/net/CClientCore.h"
#include "client/net/NetworkModule.h"

TEST_CASE("the network log is shown when the package says so, and emptied in any case")
{
    Game game;
    Modules::Network::NetworkModule module;
    CHECK_FALSE(module.IsConnectGate());
    module.Start();
    CHECK(CClientCore::Singleton() == &module.Client());
    // False goes first, so that its pass cannot find the line that a shown pass has logged.
    for (const bool isShown : {false, true}) {
        Config_t_qv_game_config::Singleton().IsShowNetworkLog = isShown;
        CTrace::Singleton().warn("a line of {0}", ETracerLevel::WARN);
        module.LateUpdate();
        CHECK(TraceLines().empty());
        CHECK(game.Logged("][WARN]a line of WARN[NetworkModuleTest.cpp(") == isShown);
    }
}
