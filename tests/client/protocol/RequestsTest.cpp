/*
 * Sends requests built from plain arguments over a server link and checks that each value lands in
 * the field it was meant for. The server's handlers write what they read into one text, so a
 * swapped pair of arguments or a lost request changes it. The handlers are set before the client
 * sends, and the test then waits for the last of them.
 */
#include <doctest/doctest.h>

#include "tests/client/net/ClientOf.h"
#include "tests/client/net/ServerLink.h"

#include "client/net/requests/pets/BabyRequests.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/net/requests/progress/BlindBoxRequests.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/protocol/progress/BlindBoxMessages.h"
#include "client/protocol/social/CoupleLifeMessages.h"

namespace {

/// Nothing but the id of the slot machine's answer: more than that and it would not be read.
struct BareDraw : ClientMsg<QVNewFuncMsgType::MSG_S2C_GetQVSlotMachineInfoRes> {
    NO_FIELDS
};

} // namespace

TEST_CASE("requests made from arguments reach the server as they were meant")
{
    ServerLink link;
    std::string heard;
    using World::Session;
    link.m_server.On<GameMsg_C2S_GetBabyRank>(link.GetLife()(
        [&](Session&, const GameMsg_C2S_GetBabyRank& msg) { heard += Format("page {0} with {1} rows; ", msg.page, msg.count); }));
    link.m_server.On<GameMsg_C2S_BabyStudySpeed>(link.GetLife()([&](Session&, const GameMsg_C2S_BabyStudySpeed& msg) {
        heard += Format("item {0} for baby {1}; ", msg.m_nItemID, msg.m_nBabyID);
    }));
    link.m_server.On<GameMsg_C2S_Blindbox_Send>(link.GetLife()([&](Session&, const GameMsg_C2S_Blindbox_Send& msg) {
        heard += Format("box {0} to friend {1}; ", msg.m_nID, msg.m_nFriendID);
    }));
    link.m_server.On<GameMsg_C2S_CoupleDiary_CheckIn>(link.GetLife()([&] { heard += "checked in; "; }));
    // The client sends a message of an answer's type as its request here, so the server listens
    // for that same id.
    link.m_server.On<BareDraw>(link.GetLife()([&] { heard += "drawn; "; }));

    link.Connected();
    ClientOf<BabyRequests, BlindBoxRequests, CoupleRequests, SpriteRequests> client;
    client.SendMsg_GetBabyRank(EBabyAbilityType::EBabyAbilityType_Motion, 3, 10, {});
    // The baby comes first and the item second, although the handler names the item first: 7 is
    // the baby, 8 the item.
    client.SendMsg_BabyStudySpeed(7, 8, EBabyAbilityType::EBabyAbilityType_Motion, {});
    client.SendMsg_SendBlindBox(1, 2, {});
    client.SendMsg_CoupleDiary_CheckIn();
    client.SendMsgLuckyDraw(GameMsg_S2C_GetQVSlotMachineInfoRes(), {});
    // Requests are expected in the order they were sent, so once "drawn" is there the four before
    // it must be too. The comparison below would show one that is missing or late.
    CHECK(link.m_game.Until([&] { return heard.ends_with("drawn; "); }));
    CHECK(heard == "page 3 with 10 rows; item 8 for baby 7; box 1 to friend 2; checked in; drawn; ");
}
