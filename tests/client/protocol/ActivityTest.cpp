/*
 * Fixes the byte layout of activity messages and the rules by which they are read. CheckBytes
 * pairs a filled message with its hex form, Read and FromBytes take hand-written bytes, and the
 * last test sends whole frames through CGameClient to the listeners of ActivityRequests. Numbers
 * are little-endian, and lists, maps and strings carry a two-byte count in front; spaces in the
 * hex only separate the fields for the reader.
 */
#include "tests/Game.h"
#include "tests/client/net/ClientOf.h"
#include "tests/client/protocol/MessageBytes.h"

#include "client/net/CGameClient.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/protocol/progress/ActivityChargeMessages.h"
#include "client/protocol/progress/ActivityLoginMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/protocol/progress/ActivityWishMessages.h"

TEST_CASE("activities travel as these bytes")
{
    Game game;
    // 300 is 0x012c, so in four bytes it travels as 2c 01 00 00. The next message sends the same
    // number in two.
    CheckBytes<GameMsg_C2S_Activity_GetActivityExchangeInfo>([](auto& msg) { msg.m_nActivityId = 300; }, "2c010000");
    CheckBytes<GameMsg_MSG_C2S_Activity_GetActivityExchangeReward>(
        [](auto& msg) { msg = GameMsg_MSG_C2S_Activity_GetActivityExchangeReward(300, 2, 3); }, "2c01 0200 03");
    CheckBytes<GameMSG_C2S_GetActivityCardReward>([](auto& msg) { msg.m_nRewardsID = {1, 2}; }, "0200 01 02");
    // The three rewards have no count in front, so their number is part of the layout. They are
    // signed: -1 travels as ffffffff.
    CheckBytes<GameMsg_S2C_GetDayLoginInfoRes>(
        [](auto& msg) {
            msg.m_nSelectIndex = 1;
            msg.m_todayReward = {2, 3, -1};
            msg.m_bGot = true;
        },
        "00000000 0000 01 02000000 03000000 ffffffff 01");
    CheckBytes<GameMsg_C2S_ActivityDivineSend>(
        [](auto& msg) {
            msg = GameMsg_C2S_ActivityDivineSend(1, {2, 3, 4});
        },
        "01000000 02000000 03000000 04000000");
    CheckBytes<GameMsg_S2C_GetActivityAmbassadorRes>(
        [](auto& msg) {
            msg.m_strInviterName = "A";
            msg.m_nInviterSex = 1;
            // The keys differ in width between the two maps: 300 takes two bytes here, while the 3
            // of m_mapVIPNum takes one.
            msg.m_mapLevelNum = {{300, 2}};
            msg.m_mapVIPNum = {{3, 4}};
        },
        "00000000 00 0100 41 01 0000 0100 2c01 02 0100 03 04");
    // Name and sex stand in the other order than in the message above: here the sex comes before
    // the name.
    CheckBytes<GameMsg_S2C_GetActivityAmbassadorInviteRes>(
        [](auto& msg) {
            msg.m_strInviterName = "A";
            msg.m_nInviterSex = 1;
        },
        "00000000 01 0100 41");
    CheckBytes<GameMsg_S2C_GetActivitySevenFightRes>([](auto& msg) { msg.m_sevenFight = {1, 2, true}; }, "00000000 01 02 01");
    CheckBytes<GameMsg_S2C_GetActivityMusicInfoRes>(
        [](auto& msg) {
            // Each ID is written twice, as the key of the entry and again inside it. The last
            // value, 500 (f4010000), does not travel with the song but in a second map after the
            // exchanges, again under the key 70.
            MusicSacrificePerMusic first{70, 0, 1, 2, 3, 4, 500}, second{80, 1, 0, 0, 0, 0, 0};
            msg.m_arrayMusic = {first, second};
            msg.m_setExchange = {6};
            msg.m_nDefalutCount = 9;
        },
        "00000000 0200 46000000 46000000 00 01 02 03 04 50000000 50000000 01 00 00 00 00"
        "0100 06000000 0200 46000000 f4010000 50000000 00000000 09");
}

TEST_CASE("the songs of the music activity stand where they belong")
{
    Game game;
    // Key, ID, place and four more single bytes. The ID is 7 for each song, so only key and place
    // tell them apart.
    const auto song = [](const char* key, const char* index) {
        return std::string(key) + "000000 07000000" + index + "00000000";
    };
    const std::string code = "00000000", nothing = "0000";
    // Keys 1, 2 and 3 ask for the places 2, 0 and 0. Three songs make three places: key 3 replaces
    // key 2 at place 0, and place 1 stays empty. The score 5 is found by the key 3, not by the
    // shared ID.
    const auto msg = Read<GameMsg_S2C_GetActivityMusicInfoRes>(
        code + "0300" + song("01", "02") + song("02", "00") + song("03", "00") + nothing + "0100 03000000 05000000 01");
    REQUIRE(msg.m_arrayMusic.size() == 3);
    CHECK(msg.m_arrayMusic[0]->m_nScore == 5); // the later of two for one place
    CHECK_FALSE(msg.m_arrayMusic[1]);
    CHECK(msg.m_arrayMusic[2]->m_nScore == 0);

    GameMsg_S2C_GetActivityMusicInfoRes broken;
    // With a single song the only place is 0, so place 1 is an error.
    CHECK_THROWS(FromBytes(FromHex(code + "0100" + song("01", "01") + nothing + nothing + "00"), broken));
    // A score for key 3 is an error when no such song was sent.
    CHECK_THROWS(FromBytes(FromHex(code + nothing + nothing + "0100 03000000 05000000" + "00"), broken));
}

TEST_CASE("maps of activities: a later value counts, unless a repeated key is an error")
{
    Game game;
    // Key 1 comes twice, first with 2 and then with 5, and the later value stays.
    const auto msg = Read<GameMsg_S2C_GetActivityTimeLimitBuyRes>("00000000 0200 01 02 01 05");
    CHECK(msg.m_mapRecord == OrderedMap<u8, u8>{{1, 5}});
    GameMsg_S2C_Activity_GetActivityExchangeInfoRes exchange;
    CHECK_THROWS(FromBytes(FromHex("00000000 0100 0200 0100 02 0100 05"), exchange));
    GameMsg_S2C_GetActivityMysticRes mystic;
    // The repeated key is an error even though both values are the same.
    CHECK_THROWS(FromBytes(FromHex("0200 01 02000000 01 02000000"), mystic));
}

TEST_CASE("a ranking tells no VIP level of who hides it")
{
    Game game;
    // The first number is the rank 5, the byte 09 the VIP level, the next byte whether it is
    // hidden, and the last number the value 7.
    const auto player = [](const char* hides) {
        return std::string("0500 01000000 00 0000 09") + hides + "0000 00000000 0000 0000 00 0000 00000000 00 0000 07000000";
    };
    const auto treasure = Read<GameMsg_S2C_GetActivityTreasureRankRes>("0100 0000 0200" + player("00") + player("01"));
    REQUIRE(treasure.m_listRank.size() == 2);
    CHECK(treasure.m_listRank[0].m_nRank == 5);
    CHECK(treasure.m_listRank[0].m_nVipLev == 9);
    // The level 9 is in the bytes here too, but it is dropped on reading, so nothing later can
    // show it. Rank entries of the other message follow the same rule.
    CHECK(treasure.m_listRank[1].m_nVipLev == 0);
    CHECK(treasure.m_listRank[1].m_nValue == 7);
    CHECK(Read<GameMsg_S2C_ActivityStarAvenueRankRes>("0100 0000 0100" + player("01")).m_mapRank[0].m_nVipLev == 0);
}

TEST_CASE("the pictures of notices lead to the web or to plain files")
{
    Game game;
    // Web addresses and bare file names are kept as sent. Names that climb up, start at the root
    // or carry another scheme or a drive become empty, so the notice has no picture.
    const struct {
        const char* m_sent;
        const char* m_kept;
    } cases[] = {
        {"https://host/a.png", "https://host/a.png"},
        {"banner_1.png", "banner_1.png"},
        {"../save/role.json", ""},
        {"/etc/passwd", ""},
        {"..", ""},
        {"file:secret", ""},
        {"C:\\secret", ""},
    };
    for (const auto& [sent, kept] : cases) {
        CAPTURE(sent);
        GameMsg_S2C_GetActivityTextInfoRes notices;
        notices.m_listText.resize(1);
        // The title is text to show, not a path, so it keeps its dots and slash.
        notices.m_listText[0].m_strTitle = "../title";
        notices.m_listText[0].m_strBanner = sent;
        const auto read = Read<GameMsg_S2C_GetActivityTextInfoRes>(BodyOf(notices));
        CHECK(read.m_listText[0].m_strTitle == "../title");
        CHECK(read.m_listText[0].m_strBanner == kept);
    }
}

TEST_CASE("activity answers reach their slots, and only one listener is forgotten")
{
    Game game;
    ClientOf<ActivityRequests> client;
    Lifetime life;
    std::string heard;
    client.SendMsg_Activity_GetFacebookShareReward(life([&] { heard += "share "; }));
    client.GetFacebookShareRewardRes(life([&] { heard += "reward "; }));
    client.RegMsg_SynActivityMystic(life([&] { heard += "mystic "; }));
    client.SendMsg_GetActivityMystic(life([&] { heard += "shop "; }));
    // Removes the listener for pushed news of the shop; the one waiting for the answer about the
    // same shop must still hear it.
    client.RemoveMysticRegisterMsg();
    // The first frame is of the request's own type: the answer to sharing comes back under it,
    // while the reward has a type of its own.
    for (const Bytes& frame : {GameMsg_C2S_GetFacebookShareReward().ToFrame(), GameMsg_S2C_GetFacebookShareRewardRes().ToFrame(),
             GameMsg_S2C_SynActivityMystic().ToFrame(), GameMsg_S2C_GetActivityMysticRes().ToFrame()})
        CGameClient::Singleton().Receive(frame);
    // The listeners are called from Update, so the text is checked only after it.
    CGameClient::Singleton().Update();
    CHECK(heard == "share reward shop ");
}
