/*
 * Pins the byte layout of player messages, reads the packets that make up a role, and checks who
 * hears the player pushes. Layouts are compared in both directions by CheckBytes, while Read and
 * FromBytes cover input that would not be sent in that form. The listener cases share
 * CGameClient's singleton: they register, feed in frames and call Update before they look at what
 * was heard. A Lifetime stands for the owner of a handler, so ending one shows what happens once
 * that owner is gone.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"

#include "client/net/CGameClient.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"

TEST_CASE("players travel as these bytes")
{
    Game game;
    CheckBytes<GameMsg_S2C_GetPlayerInfoRes>(
        [](auto& msg) {
            COtherRoleInfo& info = msg.m_Info;
            info.m_ListEquip = {{5, {}}};
            info.m_nCoupleSex = 1;
            info.Presents = {{1, 2}};
            // Cards take two bytes each and badges one, so these lists read 0100 0100 and 0100 02.
            info.m_listBeautifyCard = {1};
            info.m_listBadge = {2};
            info.m_nTheme = 3;
            info.m_nBackground = 4;
            info.m_setPopularityRank = {{5, 6, 7}};
            info.m_nHorseCardID = 8;
            info.m_personPosInCardBg = {9};
        },
        kNobody + "00 00 00000000 00000000 00 0100 05000000 0000 00000000 00000000 00000000 01 0000 0000 00 0000 0000 00"
                  "00000000 00000000 00000000 0100 01000000 02000000 0000 0000 0100 0100 0100 02 03000000 04000000"
                  "0100 05000000 06000000 07000000 08000000 0100 0900");
    CheckBytes<GameMsg_S2C_SwitchLineRes>(
        [](auto& msg) {
            msg.m_enumResult = SwitchLineResult::ServerFull;
            msg.m_dstLine = -1;
        },
        "02 ffffffff");
    CheckBytes<GameMsg_C2S_ChangePinchFace>(
        [](auto& msg) {
            msg = GameMsg_C2S_ChangePinchFace({{20, 1}, {7, 2}});
        },
        "0200 14000000 01000000 07000000 02000000");
    // The setting is a one-byte key, 04 or 65 here. A decorated entry has one two-byte id, 300 as
    // 2c01, and an unlocked entry a counted list of them.
    CheckBytes<GameMSG_S2C_SyncBeautifyInfo>(
        [](auto& msg) {
            msg.info.m_decoratedDic = {{EBeautifySetting::ChatBubble, 300}};
            msg.info.m_unlockedDic = {{EBeautifySetting::WifiDownload, {1, 2}}};
            msg.m_nTheme = 3;
        },
        "0100 04 2c01 0100 65 0200 0100 0200 03000000 00000000 00000000");
    CheckBytes<GameMsg_S2C_WishingWellInfo>(
        [](auto& msg) {
            msg.m_ExchangeData = {1, {{9, 0}, {2, 1}}};
            // The 3 is both the map key and the first member of its record, yet it goes out once,
            // as a single byte. The exchange entries above keep their order, 9 before 2.
            msg.m_WishRecord = {{3, {3, 4, 5, 6, 7}}};
        },
        "01000000 0200 09000000 00000000 02000000 01000000 0100 03 04000000 05000000 06000000 07000000");
    CheckBytes<GameMSG_S2C_PushPresentInfo>(
        [](auto& msg) {
            msg.InfoRolePresent.MapPresent = {{7, {7, 2}}};
        },
        "0100 07000000 02000000");
    CheckBytes<GameMsg_S2C_WishingWellExchangeItem>([](auto& msg) { msg.m_nMsgCode = 5; }, "05000000");
    // The rest of this message is sent only with code 0: code 5 above ends after four bytes, while
    // 0 is followed by an empty count. The call below sends its count even with code 5.
    CheckBytes<GameMsg_S2C_WishingWellExchangeItem>([](auto&) {}, "00000000 0000");
    CheckBytes<GameMsg_S2C_WishingWellCall>([](auto& msg) { msg.m_nMsgCode = 5; }, "05000000 0000");
}

// The bytes of a packet come before its name, and an empty packet has no name. The leading number
// is one less than the number of packets: 1 stands before the two packets B and A, and 0 before
// the single empty packet of an unfilled message.
TEST_CASE("a role comes as packets under their names")
{
    Game game;
    CheckBytes<GameMsg_S2C_CreateRoleSuc>(
        [](auto& msg) {
            msg.m_RolePacketDatas = {{"B", {0xbb, 0xcc}}, {"A", {0xaa}}};
            msg.m_bSwitchLine = true;
        },
        "0100 0200 bbcc 0100 42 0100 aa 0100 41 0000 01");
    CheckBytes<GameMsg_S2C_CreateRoleSuc>([](auto&) {}, "0000 0000 0000 00");

    // The 2 in front means three packets: A, an empty one, and B. The empty one takes just its
    // zero length and must not shift the reading of B.
    const auto msg = Read<GameMsg_S2C_CreateRoleSuc>("0200 0100 aa 0100 41 0000 0100 bb 0100 42 0000 00");
    CHECK(msg.m_RolePacketDatas.size() == 2); // the packet between them is empty
    // Without this stop a missing packet would be dereferenced in the next check.
    REQUIRE(msg.GetPacketBuffer("B"));
    CHECK(*msg.GetPacketBuffer("B") == Bytes{0xbb});
    CHECK_FALSE(msg.GetPacketBuffer("C"));
}

TEST_CASE("the packets of a role can be read, and its clock runs beyond 2038")
{
    Game game;
    RoleAttribute role;
    REQUIRE(FromBytes(FromHex("000000f0 80700000 07000000 0100 4e 01 01000000 02000000 0300 04000000 05000000 06000000"
                              "0000 07 0000 0100 43 02 08000000 09000000 0a000000 ffffffff 01 0b000000 0c000000"
                              "0d000000 0e000000 0f000000 10 0200 14000000 01000000 14000000 02000000"),
        role));
    // 000000f0 is 0xf0000000, or 4026531840, which is above 2147483647, the last second a signed
    // 32-bit clock can hold. Read as signed, the time would be negative.
    CHECK(role.m_nServerTime == 4026531840);
    CHECK(role.m_nTimeZone == 28800);
    CHECK(role.m_nLev == 3);
    CHECK(role.m_strCity == "C");
    CHECK(role.m_nCurLineID == -1);
    CHECK(role.m_Mood == 16);
    // The face key 20 comes twice in the bytes, first with 1 and then with 2; one entry with the
    // later value stays.
    CHECK(role.m_dicPinchFace == OrderedMap<u32, u32>{{20, 2}});

    RoleProgress progress;
    REQUIRE(FromBytes(FromHex("0100 ff 01 02 03 0100 09000000 0200 04 05"), progress));
    REQUIRE(progress.m_listGuide.size() == 1);
    // A guide entry is four single bytes, ff 01 02 03, and the step is the last of them.
    CHECK(progress.m_listGuide[0].m_nStepId == 3);
    CHECK(progress.m_listSceneFly == std::vector<u32>{9});
    CHECK(progress.m_listNote == std::vector<u8>{4, 5});
}

TEST_CASE("of a role's attributes only the changed ones travel")
{
    Game game;
    // The first four bytes are a mask of the attributes that follow, in the order of the bits.
    // 18000400 is 0x00040018, so bits 3, 4 and 18 are set for sex, level and wealth, which take
    // one, two and four bytes.
    CheckBytes<GameMsg_S2C_RefreshAttrChange>(
        [](auto& msg) {
            msg.sex = 1;
            msg.level = 2;
            msg.wealth = 5;
        },
        "18000400 01 0200 05000000");
    // Bits 0 and 1 announce the id and the name. Gold has no bit here, so it must stay without a
    // value, which is not the same as zero.
    const auto name = Read<GameMsg_S2C_RefreshAttrChange>("03000000 07000000 0100 4e");
    CHECK(name.roleID == 7);
    CHECK(name.roleName == "N");
    CHECK_FALSE(name.gold);
    Read<GameMsg_S2C_RefreshAttrChange>("040008f0"); // bits without an attribute bring nothing
}

TEST_CASE("a beautify item is unlocked once")
{
    Game game;
    BeautifyInfo info;
    for (const u16 id : {300, 301, 300})
        info.AddUnlockItem(EBeautifySetting::CardUp, id);
    // The second 300 is dropped, and the ids stay in the order in which they were first added.
    CHECK(info.m_unlockedDic.At(EBeautifySetting::CardUp) == std::vector<u16>{300, 301});
}

TEST_CASE("presents are pushed to the listener again when the window that asked is gone")
{
    Game game;
    ClientOf<PlayerRequests> client;
    Lifetime module, window;
    std::string heard;
    const auto push = [] {
        CGameClient::Singleton().Receive(GameMSG_S2C_PushPresentInfo().ToFrame());
        CGameClient::Singleton().Update();
    };
    // The window's request takes the push over from the module while the window lives. So the
    // first push is heard by the window alone, the second by the module, and the third by nobody,
    // since the listener was removed.
    client.RegPushMsgPresentInfo(module([&] { heard += "module "; }));
    client.SendMsgRequirePresentInfo(window([&] { heard += "window "; }));
    push();
    window.End();
    push();
    client.RemoveMsgPushPresentInfo();
    push();
    CHECK(heard == "window module ");
}

TEST_CASE("a skipped guide step is told in the log")
{
    Game game;
    ClientOf<PlayerRequests> client;
    client.SendMsg_SkipGuide(1, 20, 3, {});
    CHECK(game.Logged("Send:\t1\t20\t3"));
}

TEST_CASE("cleaning up after the player leaves the other listeners alone")
{
    Game game;
    ClientOf<PlayerRequests> client;
    Lifetime life;
    std::string heard;
    client.RegPushMsgRefreshAttrChange(life([&] { heard += "attributes "; }));
    client.RegMsgChangePinchFaceRet(life([&] { heard += "face "; }));
    client.RegPushMsgPlayPresentShow(life([&] { heard += "show "; }));
    client.RegPushMsgWishingWellInfo(life([&] { heard += "well "; }));
    // The three cleanups run together, yet of these four listeners only the one for attributes may
    // go. Removing the presents push must not take the presents show with it.
    client.RemoveAllPlayerRegisterMsg();
    client.RemoveMsgPushPresentInfo();
    client.RemoveAllLockLevelRegisterMsg();
    for (const Bytes& frame : {GameMsg_S2C_RefreshAttrChange().ToFrame(), GameMsg_S2C_ChangePinchFaceRet().ToFrame(),
             GameMSG_S2C_MSG_S2C_PlayPresentShow().ToFrame(), GameMsg_S2C_WishingWellInfo().ToFrame()})
        CGameClient::Singleton().Receive(frame);
    CGameClient::Singleton().Update();
    CHECK(heard == "face show well ");
}
