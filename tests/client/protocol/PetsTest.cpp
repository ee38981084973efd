/*
 * Pins the byte layout of spirit, fish and home messages, then checks which handlers survive a
 * cleanup or a second request, and what is logged for messages without a listener. The layout
 * cases go through CheckBytes in both directions. The others feed empty messages in with Push or
 * PushUnknown, which receive all frames first and then run a single Update.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"
#include "tests/client/protocol/Pushes.h"
#include "tests/client/protocol/wire/TraceLines.h"

#include "client/net/requests/pets/FishRequests.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/protocol/pets/FishMessages.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/room/HomeMessages.h"
#include "client/protocol/room/PartyMessages.h"

TEST_CASE("spirits, fish and homes travel as these bytes")
{
    Game game;
    CheckBytes<GameMsg_C2S_Sprite_LevelUp>([](auto& msg) { msg.m_strSpriteID = "s"; }, "0100 73 0000");
    CheckBytes<GameMsg_S2C_Sprite_EvolveRes>(
        [](auto& msg) {
            msg.m_nRes = ESpriteEvolveRes::ESpriteEvolveRes_NotFoundSprite;
            msg.m_listOtherSprites = {"a"};
        },
        "01 0100 0100 61");
    CheckBytes<GameMsg_S2C_Sprite_GetMagicArrayListRes>(
        [](auto& msg) {
            msg.m_nCountDown = -1;
            msg.m_listSprites = {{1, true, ""}};
        },
        "ffffffff 0100 01 01 0000");
    // The widths differ from field to field: the result and the tries left take one byte, perfect
    // and combo two, the score four.
    CheckBytes<GameMsg_S2C_Sprite_DoTestRes>(
        [](auto& msg) {
            msg.m_nRes = ESpriteDoTestRes::ESpriteDoTestRes_NotEnoughMoney;
            msg.m_nLeftCount = 1;
            msg.m_nPerfect = 2;
            msg.m_nScore = 3;
            msg.m_nCombo = 4;
        },
        "04 01 0200 03000000 0400");
    CheckBytes<GameMsg_S2C_Sprite_SportsBettingRes>(
        [](auto& msg) {
            msg.m_nRes = ESpriteSportsBettingRes::ESpriteSportsBettingRes_NotEnoughMoney;
            msg.m_nTimes = 2;
        },
        "03 02");
    // Only the low byte of the number travels: 300 is 0x12c, so 2c is sent.
    CheckBytes<GameMsg_C2S_Sprite_ShootSpirit>([](auto& msg) { msg = GameMsg_C2S_Sprite_ShootSpirit(300); }, "2c");
    CheckBytes<GameMsg_S2C_Sprite_ShootSpiritRes>([](auto& msg) { msg.m_nLeftHp = 9; }, "00000000 0000 09");
    // The -4 goes out twice in eight bytes, once as the map key and once as the first member of
    // its record. The -7 inside takes four bytes, f9ffffff.
    CheckBytes<GameMsg_S2C_GetFishRes>(
        [](auto& msg) {
            msg.m_nMsgCode = 5;
            msg.m_fish = {1, 2, {{3, true}}, {{-4, {-4, 5, 6, {-7}, {{8, 9}}}}}, {10}};
        },
        "05000000 01 02 0100 03000000 01 0100 fcffffffffffffff fcffffffffffffff 05000000 06 0100 f9ffffff"
        "0100 08000000 09000000 0100 0a000000");
    CheckBytes<GameMsg_S2C_Daily>(
        [](auto& msg) {
            msg.m_nRoleID = -1;
            msg.m_nTargetID = -2;
            msg.m_nItemType = 3;
            msg.m_nItemNum = -4;
            msg.m_nAction = EFishDailyAction::EFishDailyAction_Feed;
        },
        "ffffffff feffffff 03000000 fcffffff 02");
    CheckBytes<GameMsg_S2C_GetPlayerHomeInfoRes>(
        [](auto& msg) {
            msg.m_nMsgCode = 5;
            msg.m_nRoleID = 1;
            msg.m_HomeInfo = {2, true, {{3, ""}}, {{4, 5}}};
        },
        "05000000 01000000 02 01 0100 03 0000 0100 04 05000000");
    // The building's number is cut to one byte as well: 258 is 0x102 and leaves as 02.
    CheckBytes<GameMsg_C2S_ChangeHomeBuildingName>(
        [](auto& msg) { msg = GameMsg_C2S_ChangeHomeBuildingName(258, "A"); }, "02 0100 41");
}

TEST_CASE("cleaning up after spirits keeps who waits for an answer")
{
    Game game;
    ClientOf<SpriteRequests> client;
    Lifetime life;
    std::string heard;
    client.RegPushMsgSpriteSelfSprites(life([&] { heard += "spirits "; }));
    client.RegPushMsgSpriteGetExchangeListRes(life([&] { heard += "offers "; }));
    // This handler waits for the answer to a request, unlike the two push listeners above, and so
    // must outlast the cleanup.
    client.SendMsgSpriteSummon({}, life([&] { heard += "summoned "; }));
    client.RemoveAllSpriteRegisterMsg();
    Push<GameMsg_S2C_Sprite_SyncSelfSprites, GameMsg_S2C_Sprite_GetExchangeListRes, GameMsg_S2C_Sprite_SummonRes>();
    CHECK(heard == "summoned ");
}

// Both requests use one handler slot: the second replaces the first, and the slot is not emptied
// by an answer. Two answers therefore give "second" twice.
TEST_CASE("all visits share the last handler")
{
    Game game;
    ClientOf<FishRequests> client;
    Lifetime life;
    std::string heard;
    client.SendVisit({}, life([&] { heard += "first "; }));
    client.SendVisit({}, life([&] { heard += "second "; }));
    Push<GameMsg_S2C_VisitRes, GameMsg_S2C_VisitRes>();
    CHECK(heard == "second second ");
}

TEST_CASE("an unknown message of fish or parties is told of under a name of their own, one of homes not at all")
{
    Game game;
    // These are requests that a client sends, so PushUnknown has to register a constructor for
    // each before its frame can be taken in. The warnings come in the order of the pushes, and the
    // home message adds no line between or after them.
    PushUnknown<GameMsg_C2S_GetFish, GameMsg_C2S_Party_Buy, GameMsg_C2S_GetPlayerHomeInfo>();
    CHECK(TraceTroubles() ==
          std::vector<std::string>{"WARN FishMsgProcesser ingore msg, msg type = MSG_C2S_GetFish, msg id = 13569",
              "WARN PartyMsgProcesser ingore msg, msg type = MSG_C2S_Party_Buy, msg id = 7945"});
}
