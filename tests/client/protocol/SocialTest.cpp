/*
 * Pins the wire form of friend, party, world tour, blind box, star sign and room messages, then
 * checks which callbacks outlive which clean-up. The byte tests show three habits that a reader of
 * the data depends on: some answers stop after a nonzero code, numbers have the width of their
 * field, and defaults are written out. The later tests set callbacks, push a row of empty messages
 * and compare the words heard, so both the choice of callbacks and their order are checked.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"
#include "tests/client/protocol/Pushes.h"

#include "client/net/requests/progress/StarSignRequests.h"
#include "client/net/requests/room/PartyRequests.h"
#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/net/requests/social/FriendRequests.h"
#include "client/protocol/progress/BlindBoxMessages.h"
#include "client/protocol/progress/StarSignMessages.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "client/protocol/social/FriendMessages.h"

TEST_CASE("friends and parties travel as these bytes")
{
    Game game;
    // The empty braces are a player at its defaults, which is what kNobody spells out. The -1
    // behind it has four bytes, and the 3 only one.
    CheckBytes<GameMsg_S2C_FriendList>(
        [](auto& msg) {
            msg.m_ListFriend = {{{}, -1, 2, 3, true, 4, "c"}};
        },
        "0100" + kNobody + "ffffffff 02000000 03 01 04000000 0100 63");
    CheckBytes<GameMsg_C2S_FindPlayer>(
        [](auto& msg) {
            msg.m_FindPlayerCondition = {eFindFriendType::eFindFriendType_RoleName, 2, "n", 1};
        },
        "01 02000000 0100 6e 01");
    // Nothing is filled in, yet the first byte is 02: this message does not start out as all
    // zeros.
    CheckBytes<GameMsg_C2S_GetRecommendFriends>([](auto&) {}, "02 0000 0000 00 0000");
    // A refusal is the code alone. With code 0, in the next check, the player follows even when
    // nothing in it was set.
    CheckBytes<GameMsg_S2C_AddBlacklistRes>([](auto& msg) { msg.m_nMsgCode = 5; }, "05000000");
    CheckBytes<GameMsg_S2C_AddBlacklistRes>([](auto&) {}, "00000000" + kNobody);
    CheckBytes<GameMsg_C2S_Party_Set>(
        [](auto& msg) {
            msg.m_bCancel = true;
            // The setting has no count or mark of its own on the wire; its fields simply follow
            // the cancel flag.
            PartySetting& setting = msg.m_setting;
            setting.m_nType = 1;
            setting.m_nAccess = EPartyAccessType::EPartyAccessType_Group;
            setting.m_nStartTime = 3;
            setting.m_nEndTime = 4;
            setting.m_strDeclaration = "d";
            setting.m_nOwnerID = 5;
            setting.m_nGold = 6;
            setting.m_nGem = 7;
            setting.m_setFriend = {8};
        },
        "01 01 02 03000000 04000000 0100 64 05000000 06000000 07000000 0100 08000000");
    // Type, access, start, end and declaration of a party at their defaults, twelve bytes. Both
    // the full and the brief party below begin with them.
    const std::string base = "00 00 00000000 00000000 0000";
    CheckBytes<GameMsg_S2C_Party_InfoRes>(
        [](auto& msg) {
            msg.m_nMsgCode = 5;
            msg.m_bBuy = true;
            // In the full party the four groups of zeros behind the base are owner, gold, gem and
            // the empty friend list, and only then comes the party's id 9. The last two counters,
            // 14 and 15, have one byte each.
            msg.m_party.m_nPartyID = 9;
            msg.m_party.m_nChangeTime = 10;
            msg.m_party.m_strSenderName = "s";
            msg.m_party.m_nSenderID = 11;
            msg.m_party.m_nOhterID = 12;
            msg.m_nCurrRefreshTime = 13;
            msg.m_nCashGiftTimes = 14;
            msg.m_nGameTimes = 15;
        },
        "05000000 01" + base +
            "00000000 00000000 00000000 0000 09000000 0a000000 0100 73 0b000000 0c000000"
            "0d000000 0e 0f");
    CheckBytes<GameMsg_S2C_Party_ListRes>(
        [](auto& msg) {
            // The brief party goes from the base straight to its id 3, without owner, gold, gem or
            // friends. A reader that took it for the full form would misread everything after the
            // declaration.
            PartyBriefInfo party;
            party.m_nPartyID = 3;
            party.m_listPlayerSex = {1};
            msg.m_listInfo = {party};
        },
        "0000 00000000 0100" + base + "03000000 0000 0100 01 0000");
}

TEST_CASE("world tour, blind boxes and star signs travel as these bytes")
{
    Game game;
    CheckBytes<GameMsg_C2S_WorldTour_Exchange>(
        [](auto& msg) { msg = GameMsg_C2S_WorldTour_Exchange(EWorldTourExchangeType::EWorldTourExchangeType_Rainbow, 5); },
        "02 05000000");
    // The 0000 between the number and the reward is a field that was not set; the reward itself
    // has no count, just its three numbers.
    CheckBytes<GameMsg_S2C_WorldTour_JigsawExchangeRes>(
        [](auto& msg) {
            msg.m_nNum = 1;
            msg.m_reward = {2, 3, 4};
        },
        "00000000 01 0000 02000000 03000000 04000000");
    CheckBytes<GameMsg_S2C_WorldTour_GetScenePayRes>(
        [](auto& msg) {
            msg.m_payScene.m_mapPay = {{5, {1, 2, {3}}}};
        },
        "00000000 0100 05000000 01000000 02000000 0100 03000000");
    // Three containers stand one behind the other, each with its own count. Key widths differ: the
    // first map's key 1 has four bytes, while 5 and 7 in the last have two. Key 7 holds nothing
    // and is closed by the count 0000.
    CheckBytes<GameMsg_S2C_Blindbox_SyncInfo>(
        [](auto& msg) {
            msg.m_blindbox = {{{1, {2, EBlindboxStatus::EBlindboxStatus_Destroy, 3}}}, {4}, {{5, {6}}, {7, {}}}};
        },
        "0100 01000000 0200 02 03000000 0100 04 0200 0500 0100 0600 0700 0000");
    // The id 258 is on the wire twice, once as the key of the entry and once inside the record,
    // although it is given only once here.
    CheckBytes<GameMsg_S2C_StarSign_SyncInfo>(
        [](auto& msg) {
            msg.m_nCurrStarSign = 1;
            msg.m_mapStarSignInfo = {{258, 3, true}};
        },
        "01 0100 0201 0201 0300 01");
    // With a key of 9 and an id of 258 in the record, the record's own id is the one that is kept.
    CHECK(Read<GameMsg_S2C_StarSign_SyncInfo>("01 0100 0900 0201 0300 01").m_mapStarSignInfo.at(0).nStarID == 258);
    // With code 5 the message ends after the code; with code 0 the record and two more bytes
    // follow.
    CheckBytes<GameMsg_S2C_StarSign_InjectSandRes>([](auto& msg) { msg.m_nMsgCode = 5; }, "05000000");
    CheckBytes<GameMsg_S2C_StarSign_InjectSandRes>([](auto& msg) { msg.m_record = {1, 2, true}; }, "00000000 0100 0200 01 0000");
    // Here the two bytes behind the code are written even on a refusal, so this answer must not be
    // cut short as the one above is.
    CheckBytes<GameMsg_S2C_StarSign_OpenChartRes>([](auto& msg) { msg.m_nMsgCode = 5; }, "05000000 0000");
}

TEST_CASE("what changes in a room travels as these bytes")
{
    Game game;
    // The order of the items is kept, 70000 before 5, and an item without dyes still carries its
    // count of zero.
    CheckBytes<GameMsg_S2C_RefreshItemForOther>(
        [](auto& msg) {
            msg.m_nRoleID = 1;
            msg.m_listItems = {{70000, {}}, {5, {{{3, {1, 2, 3, 4}}}}}};
        },
        "01000000 0200 70110100 0000 05000000 0100 03 01000000 02000000 03000000 04000000");
    // The key has two bytes and the point's first number four; the mode is one byte, 03.
    CheckBytes<GameMsg_S2C_SyncSpriteRefreshPoint>(
        [](auto& msg) {
            msg.m_mapPoints = {{1, {2, ESpriteCatchMode::ESpriteCatchMode_Destiny, true}}};
        },
        "0100 0100 02000000 03 01");
    // Id and level differ in width: the id 1 is one byte, the level 2 is two.
    CheckBytes<GameMsg_S2C_GodBless_SyncInfo>(
        [](auto& msg) {
            msg.m_nBlessGodId = 1;
            msg.m_nBlessGodLv = 2;
            msg.blessPosDataList = {{3, 4}};
        },
        "01 0200 0100 03000000 04");
    CheckBytes<GameMsg_S2C_UpdateCarriedBaby>(
        [](auto& msg) {
            msg.m_nRoleID = 1;
            msg.m_baby = {2, 3, "B", {4}, true};
        },
        "01000000 02000000 03 0100 42 0100 04000000 01");
}

TEST_CASE("who joins a party hears of the party and of its room")
{
    Game game;
    ClientOf<PartyRequests> client;
    Lifetime life;
    std::string heard;
    // One request sets two callbacks that wait for different messages: the first for the answer to
    // the join, the second for the news that the room is there.
    client.SendJoinParty({}, life([&] { heard += "joined "; }), life([&] { heard += "entered "; }));
    Push<GameMsg_S2C_Party_JoinRes, GameMsg_S2C_CreateRoomSuc>();
    CHECK(heard == "joined entered ");
}

TEST_CASE("cleaning up after friends and stars forgets the pushes that their modules take")
{
    Game game;
    ClientOf<FriendRequests, StarSignRequests> client;
    Lifetime life;
    std::string heard;
    client.RegPushMsgFriendList(life([&] { heard += "friends "; }));
    client.RegPushMsgNotifyAddBlackList(life([&] { heard += "blacklisted "; }));
    // This one is set like the other pushes, but the friend clean-up does not remove it: "refused"
    // is still heard below.
    client.RegPushMsgBeFriendRefuseApply(life([&] { heard += "refused "; }));
    client.SendMsgAddBlackList({}, life([&] { heard += "added "; }));
    client.RegPushMsgGetStarSignInfo(life([&] { heard += "stars "; }));
    client.SendMsgChartCall({}, life([&] { heard += "drawn "; }));
    client.RemoveAllFriendRegisterMsg();
    client.RemoveAllStarSignRegisterMsg();
    Push<GameMsg_S2C_FriendList, GameMsg_S2C_NotifyAddBlacklist, GameMSG_S2C_BeRefuseApplication, GameMsg_S2C_AddBlacklistRes,
        GameMsg_S2C_StarSign_SyncInfo, GameMsg_S2C_StarSign_OpenChartRes>();
    // The lists, the blacklist notice and the star news are gone. The two answers are kept, since
    // clean-ups leave requests under way alone.
    CHECK(heard == "refused added drawn ");
}

TEST_CASE("each clean-up of what the room tells forgets its own part")
{
    Game game;
    ClientOf<RoomSyncRequests> client;
    Lifetime life;
    std::string heard;
    client.RegisterUpdateRoomRoleName(life([&] { heard += "name "; }));
    client.SyncEquipedTitle(life([&] { heard += "title "; }));
    client.RegisterRoleVipInfoChangedNewHandle(life([&] { heard += "vip "; }));
    client.RegisterNotifySpriteRefreshPoint(life([&] { heard += "spirit "; }));
    // The same four messages are sent after each clean-up, so a difference in what is heard comes
    // from the clean-up alone.
    const auto push = [] {
        Push<GameMsg_S2C_UpdateRoleName, GameMsg_S2C_NotifyEquipedTitle, GameMsg_S2C_NotifyRoleVIPInfoChanged,
            GameMsg_S2C_SyncSpriteRefreshPoint>();
    };
    // Drops name and title only. The VIP and spirit listeners were set through the same client but
    // are not part of this clean-up.
    client.RemoveAllRoomSyncPushRegisterMsg();
    push();
    CHECK(heard == "vip spirit ");
    // Without this the words of the first round would be counted in the second.
    heard.clear();
    client.RemoveAllSpriteSyncRegisterMsg();
    push();
    // The VIP listener outlives both clean-ups.
    CHECK(heard == "vip ");
}
