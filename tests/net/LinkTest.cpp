/*
 * Lets client and server talk over a connection: the login brings back a result and a heartbeat,
 * and the client answers the latter.
 */
#include <doctest/doctest.h>

#include "tests/net/ServerLink.h"

TEST_CASE("login, heartbeat and requests over a real link")
{
    ServerLink link;
    link.Connected();
    link.m_server.On<GameMsg_C2S_Login>({link.GetLife(), [](World::Session& session, const GameMsg_C2S_Login& msg) {
        GameMsg_S2C_LoginResult result;
        // The last byte of the password comes back behind the name, "ann" and 7, which shows that
        // both fields arrived whole.
        result.m_strRecTag = msg.m_strAccountName + std::to_string(msg.m_arPwd.Reveal()[15]);
        session.Send(result);
        GameMsg_HeartBeatRequest beat;
        // Above 2147483647, so a signed 32-bit step on the way would spoil it.
        beat.m_nServerTime = 3000000000;
        session.Send(beat);
    }});
    std::string tag;
    u32 time = 0;
    bool isAlive = false;
    link.m_server.On<GameMsg_HeartBeatResponse>({link.GetLife(), [&] { isAlive = true; }});
    link.m_client.RegPushMsgLoginHeartBeatRequest({link.GetLife(), [&](const GameMsg_HeartBeatRequest& msg) {
        time = msg.m_nServerTime;
        link.m_client.SendMsgLoginHeartBeatResponse({});
    }});
    GameMsg_C2S_Login login;
    login.m_strAccountName = "ann";
    login.m_arPwd = std::array<u8, 16>{0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 7};
    link.m_client.SendMsgLoginSystemReqLogin(login, {link.GetLife(), [&](const GameMsg_S2C_LoginResult& msg) { tag = msg.m_strRecTag; }});
    // The answer to the heartbeat is the last step, so tag and time are set by then.
    CHECK(link.m_game.Until([&] { return isAlive; }));
    CHECK(tag == "ann7");
    CHECK(time == 3000000000);
}
