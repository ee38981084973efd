/*
 * Feeds encoded frames straight into the client, without a connection, and checks that Update()
 * hands them to the slot registered with a request, until the Lifetime of that slot ends.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/net/CGameClient.h"
#include "client/net/requests/LoginRequests.h"
#include "client/protocol/ConnectionMessages.h"

TEST_CASE("frames reach the slot of their message")
{
    Game game;
    Lifetime life;
    std::string heard;
    LoginRequests requests;
    requests.SendMsgLoginSystemReqLogin({}, {life, [&](const GameMsg_S2C_LoginResult& msg) { heard += msg.m_strRecTag; }});

    GameMsg_S2C_LoginResult result;
    result.m_strRecTag = "tag";
    CGameClient& client = CGameClient::Singleton();
    client.Receive(result.ToFrame());
    client.Update();
    CHECK(heard == "tag");
    // The second frame must find no listener, so the text stays "tag" and does not become
    // "tagtag".
    life.End();
    client.Receive(result.ToFrame());
    client.Update();
    CHECK(heard == "tag");
}
