/*
 * Pins the byte layout of item, mall and dye messages, then tries repeated gift keys and the
 * outfit listener. CheckBytes compares what a filled message sends with the hex text, reads an
 * empty message from that text and sends it again, so writing and reading must agree. Numbers go
 * low byte first, and lists and texts start with a two-byte count.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"

#include "client/net/CGameClient.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/protocol/items/DiscolorMessages.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/items/MallMessages.h"
#include "client/ui/message/UIMessageMgr.h"

TEST_CASE("items, goods and dyes travel as these bytes")
{
    Game game;
    CheckBytes<GameMsg_S2C_Item_Update>(
        [](auto& msg) {
            msg.m_setUpdate = {{-2, 1001, 3, 4, true}};
        },
        "0000 0100 feffffffffffffff e9030000 03000000 04000000 01");
    CheckBytes<GameMsg_C2S_Item_UpdateClothGroup>([](auto& msg) { msg.m_nGroupID = 5; }, "05 0000 0000");
    // Clothes are sorted by slot, so 2 goes before 9, while the face entries keep the order they
    // were put in, 20 (0x14) before 7.
    CheckBytes<GameMsg_C2S_Item_UpdateClothGroup>(
        [](auto& msg) {
            msg.m_mapClothes = {{9, 1}, {2, 3}}; // go out by slot
            msg.m_dicPinchFace = {{20, 1}, {7, 2}};
        },
        "00 0200 02 0300000000000000 09 0100000000000000 0200 14000000 01000000 07000000 02000000");
    CheckBytes<GameMsg_C2S_Item_Decompose>(
        [](auto& msg) {
            msg.m_mapItems = {{7, 2}};
            msg.m_strCode = std::string("pw");
        },
        "0100 0700000000000000 02 0200 7077");
    // The synthesize id goes out before the message code, so the two differ here: with equal
    // values a swap would pass unseen.
    CheckBytes<GameMsg_S2C_Item_SynthesizeRes>(
        [](auto& msg) {
            msg.m_nMsgCode = 1;
            msg.m_synthesizeID = 2;
        },
        "02000000 01000000 00000000 00000000 00000000");
    CheckBytes<GameMsg_S2C_Mall_Sync>(
        [](auto& msg) {
            msg.m_bEnd = true;
            MallData goods;
            goods.m_nItemType = 7;
            goods.m_nDiscount = 80;
            goods.m_bCanSend = true;
            goods.m_nCurrency = MallCurrencyType::MallCurrencyType_Gold;
            // 300 is 0x12c, sent as 2c010000 behind two zero prices; a value in just one price
            // shows which place is the third.
            goods.m_nPrice3 = 300;
            goods.m_nShowIdx = 5;
            goods.m_nSellTime1 = 6;
            msg.m_listData = {goods};
        },
        "01 0100 07000000 50 00 00 01 00 00 00 03 00000000 00000000 2c010000 0500 00 00000000 06000000");
    CheckBytes<GameMsg_C2S_Mall_Buy>(
        [](auto& msg) {
            msg.m_nBuyType = 3;
            msg.m_listItems = {{7, 2, MallCurrencyType::MallCurrencyType_Pt, ePriceType(1), 100}};
        },
        "03 0100 07000000 0200 02 01 64000000");
    CheckBytes<GameMsg_C2S_Item_UpdateDiscolor>(
        [](auto& msg) {
            msg = GameMsg_C2S_Item_UpdateDiscolor({{9, {}}, {2, {{{1, {2, 3, 4, 5}}}}}});
        },
        "0200 0200000000000000 0100 01 02000000 03000000 04000000 05000000 0900000000000000 0000");
}

TEST_CASE("of a gift that is named twice the later limit counts")
{
    Game game;
    const std::string key = "0700000000000000";
    // Both entries have the key 7. The first gives an online time of 2, the second 3, and one
    // entry with 3 must remain.
    const auto msg =
        Read<GameMsg_S2C_Item_SyncGiftOpenLimit>("0200" + key + key + "01000000 02000000" + key + key + "01000000 03000000");
    REQUIRE(msg.m_mapGiftOpenLimit.size() == 1);
    CHECK(msg.m_mapGiftOpenLimit.At(7u).m_nOnlineTime == 3);
}

TEST_CASE("a saved outfit is told to who listens for outfits")
{
    Game game;
    ClientOf<ItemRequests> client;
    Lifetime life;
    std::string heard;
    client.RegPushMsg_Item_ClothGroupUpdate(life([&] { heard += "outfit "; }));
    client.RegMsg_OnNotifyFirstLogin(life([&] { heard += "first "; }));
    // The request brings no handler of its own, so "outfit" can only come from the push listener
    // registered above.
    client.SendMsg_Item_UpdateClothGroup({});
    CGameClient::Singleton().Receive(GameMsg_S2C_Item_UpdateClothGroupRes().ToFrame());
    CGameClient::Singleton().Receive(GameMsg_S2C_NotifyFirstLogin().ToFrame());
    CGameClient::Singleton().Update();
    CHECK(heard == "outfit first ");
}
