/*
 * Measures the network layer: the encoding and decoding of messages beside bare copies, the
 * handing out of a large backlog, and the memory of a connection. ByHand holds one field list for
 * each message and uses it for both directions; WriteByHand and ReadByHand put the frame's header
 * around it. Measure runs these in turns with the messages' own code and first checks that both
 * write the same bytes. The last two test cases work on the message queue and on real local
 * connections instead.
 */
#include "bench/Bench.h"

#include <malloc.h>

#include "tests/client/net/ClientOf.h"
#include "tests/client/net/ServerLink.h"

#include "client/net/TCPConnect.h"
#include "client/net/dispatch/MsgQueue.h"
#include "client/net/requests/app/LoginRequests.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/wire/NetReadBuffer.h"
#include "client/protocol/wire/NetWriteBuffer.h"

namespace {

/// The same bytes copied by hand, and nothing else: no look at the room that is left, none at the texts. Nothing here is
/// virtual, and every message has its own code.
template <bool kWrites>
struct ByHand {
    // The next byte to write or read. Each One moves it on by exactly what it has copied, so the
    // order of the calls is the layout of the message.
    u8* m_at;

    // Copies with memcpy because fields follow each other without padding, and a value may lie at
    // any address.
    template <Scalar T>
    void One(T& value)
    {
        if constexpr (kWrites)
            std::memcpy(m_at, &value, sizeof value);
        else
            std::memcpy(&value, m_at, sizeof value);
        m_at += sizeof value;
    }
    // Works in both directions: writing stores the given size and returns it, while reading
    // overwrites it with the stored count. Callers can therefore pass the current size either way.
    // The count has two bytes, so sizes go up to 65,535.
    u16 Count(std::size_t size)
    {
        u16 count = static_cast<u16>(size);
        One(count);
        return count;
    }
    // "Night Dancers" takes 15 bytes: two for the count and 13 for the text, with no zero at the
    // end.
    void One(std::string& value)
    {
        const u16 count = Count(value.size());
        if constexpr (kWrites)
            std::memcpy(m_at, value.data(), count);
        else
            value.assign(reinterpret_cast<const char*>(m_at), count);
        m_at += count;
    }
    template <class T>
    void One(std::vector<T>& values)
    {
        // When writing, this sets the size that the vector already has. When reading, it makes
        // room for the elements that the loop then fills.
        values.resize(Count(values.size()));
        for (T& value : values)
            One(value);
    }
    template <class K, class V, OnRepeat Policy>
    void One(OrderedMap<K, V, Policy>& map)
    {
        u16 count = Count(map.size());
        if constexpr (kWrites) {
            for (auto& [key, value] : map.Entries())
                All(key, value);
        } else {
            map.Reserve(count);
            while (count-- > 0) {
                // The key has to be read first, since it stands before the value and map[key]
                // needs it to make the place that the value is read into.
                K key;
                One(key);
                One(map[key]);
            }
        }
    }
    // A fold over the comma runs from left to right, so the fields are copied in the order in
    // which they are listed.
    template <class... T>
    void All(T&... fields)
    {
        (One(fields), ...);
    }

    // From here on each list has to name the fields in the order of the message's own encoding. A
    // wrong order makes the comparison with ToFrame in Measure fail, provided that the values
    // differ.
    void One(PlayerPostion& v) { All(v.m_fPosX, v.m_fPosY, v.m_fPosZ); }
    void One(ExecuteActionInfo& v) { All(v.m_nRoleID, v.m_nTargetRoleID, v.m_nActionID); }
    void One(DiscolorData& v) { All(v.m_nRed, v.m_nGreen, v.m_nBlue, v.m_nAlpha); }
    void One(ItemDiscolor& v) { All(v.m_mapPosColor); }
    void One(RoomBaby& v) { All(v.m_nBabyID, v.m_nModelID, v.m_strName, v.m_listCothType, v.m_bBabyView); }
    void One(BasePlayerInfo& v)
    {
        All(v.m_nRoleID, v.m_nSex, v.m_strName, v.m_nVipLev, v.m_bHideVIP, v.m_nLev, v.m_nDanceGroupId, v.m_strDanceGroupName,
            v.m_strBirthDay, v.m_nConstellation, v.m_strCity, v.m_nHeadFrame, v.m_nMood, v.m_dataPinchFace);
    }
    void One(RoomPlayerInfo& v)
    {
        // The team colour travels as one byte through this local. When writing, the assignment at
        // the end puts the same value back; when reading, it stores what came in.
        u8 team = static_cast<u8>(v.m_nTeamColor);
        All(v.playerInfo, v.m_nModelID, v.titleId, v.m_nRingID, v.m_nRingEffectID, v.m_nCouplePairID, v.m_nUsingStarSkill,
            v.m_nSpriteTypeID, v.m_strSpriteName, v.m_bHost, v.m_nRoomPos, v.m_nMoveType, v.m_bOldPlayer, v.m_nRoomRoleType, team,
            v.m_nRoomRoleState, v.m_position, v.m_listClothes, v.m_listVIPCards, v.m_babyInfo, v.m_nAnimCardIndexStand,
            v.m_nAnimCardIndexIdle, v.m_nAnimCardIndexWalk, v.m_nAnimCardIndexRun, v.m_nAnimCardIndexDanceStart,
            v.m_nAnimCardIndexEnterRoom);
        v.m_nTeamColor = static_cast<ERoomTeamColor>(team);
    }
    void One(DancingResult& v)
    {
        All(v.m_nRoleID, v.m_nPlace, v.m_nGrade, v.m_nLoveHeart, v.m_nMark, v.m_nExp, v.m_nGold, v.m_nPt, v.m_nPerfect,
            v.m_nGreat, v.m_nCool, v.m_nBad, v.m_nMiss, v.m_nMaxCombo, v.m_nDailyExp, v.m_nDailyGold, v.m_nDailyPt,
            v.m_nDailyIntimacy);
    }

    void One(GameMsg_HeartBeatRequest& v) { All(v.m_nServerTime); }
    // Has no fields, so its frame is nothing but the header.
    void One(GameMsg_HeartBeatResponse&) {}
    void One(GameMsg_C2S_PlayerMoveTo& v) { All(v.m_fPosX, v.m_fPosY, v.m_fPosZ); }
    void One(GameMsg_S2C_PlayerMoveTo& v) { All(v.m_nRoleID, v.m_fPosX, v.m_fPosY, v.m_fPosZ); }
    void One(GameMsg_S2C_ChangeRoomMoveType& v) { All(v.m_nRoleID, v.m_nMoveType, v.m_nPosX, v.m_nPosY, v.m_nPosZ); }
    void One(GameMsg_C2S_ExecuteAction& v) { All(v.m_nAniCardID, v.m_nTargetRoleID); }
    void One(GameMsg_S2C_ExecuteActionRes& v) { All(v.m_nRes); }
    void One(GameMsg_S2C_NotifyExecuteAction& v) { All(v.m_action); }
    void One(GameMsg_S2C_NotifyEndAction& v) { All(v.m_action); }
    void One(GameMsg_S2C_NotifyObjectInterection& v) { All(v.roleId, v.m_nType, v.index); }
    void One(GameMsg_S2C_NotifyDancingVote& v) { All(v.m_nUpdateRoleID); }
    void One(GameMsg_S2C_PreparingProgress& v) { All(v.m_nRoleID, v.m_nRate); }
    void One(GameMsg_S2C_SyncRoundMark& v)
    {
        All(v.m_nRoleID, v.m_nRound, v.m_nKeyRank, v.m_nCurCombo, v.m_nLoveHeart, v.m_nMark);
    }
    void One(GameMsg_C2S_UpdateEffect& v) { All(v.m_nEffectLv); }
    void One(GameMsg_S2C_UpdateEffect& v) { All(v.m_nRoleID, v.m_nEffectLv); }
    void One(GameMsg_S2C_EndDancing& v) { All(v.m_listResult); }
    void One(GameMsg_C2S_Chat& v)
    {
        All(v.m_nSenderRoleID, v.m_nReceiverRoleID, v.m_nChannel, v.m_strText, v.m_bIsVoice, v.m_nHornType, v.m_bIsAutoSpeech,
            v.m_idContainsKeyInSpeakerAct);
    }
    void One(GameMsg_S2C_Chat& v)
    {
        All(v.m_playerSender, v.m_nChannel, v.m_nChatBubbleID, v.m_strText, v.m_bIsVoice, v.m_nHornType);
    }
    void One(GameMsg_S2C_Chat_PrivateSelf& v) { All(v.m_playerSender, v.m_strTxt, v.m_bIsVoice, v.m_nHornType); }
    void One(GameMsg_S2C_NotifyEnterPlayer& v) { All(v.m_playerInfo); }
};

// The length is known only at the end, so the size is first written as 0 and then replaced. It
// counts the header too: a message without fields gives 4, two bytes for the size and two for the
// ID. The attributes inline everything within this function but keep the function itself a real
// call.
template <class Msg>
[[gnu::noinline, gnu::flatten]] std::size_t WriteByHand(Msg& msg, u8* to)
{
    ByHand<true> writer{to};
    u16 id = msg.MsgId(), size = 0;
    writer.All(size, id, msg);
    size = static_cast<u16>(writer.m_at - to);
    std::memcpy(to, &size, 2);
    return size;
}

template <class Msg>
[[gnu::noinline, gnu::flatten]] void ReadByHand(Msg& msg, u8* from)
{
    // Starts behind the header; the size and the ID in it are not looked at.
    ByHand<false>{from + kFrameHeader}.One(msg);
}

constexpr int kTimes = 1000;

// Keeps its own copy of the work, so a temporary lambda may be passed. What that lambda refers to
// still has to live while the result runs.
auto Repeated(auto work)
{
    return [work] {
        for (int i = 0; i < kTimes; ++i) {
            work();
            asm volatile("" : : : "memory"); // else the compiler sees that nobody wants the result
        }
    };
}

/// What it takes to write the message and to read it, kTimes each.
template <class Msg>
Times Measure(Msg msg)
{
    constexpr int kTurns = 300;
    GameMsgBase* sent = &msg; // as the connection knows it
    // The compiler has to assume that the pointer has changed here. So it cannot settle at compile
    // time which encodeMessage is called below.
    asm volatile("" : "+r"(sent));
    NetWriteBuffer out(4096);
    Bytes byHand(4096);
    std::size_t size = 0;
    const auto encode = [&] {
        // The same buffer serves every run; without going back to the start it would grow with
        // each message.
        out.setPostion(0);
        sent->encodeMessage(out);
    };
    Times times = InTurns(kTurns, Repeated([&] { size = WriteByHand(msg, byHand.data()); }), Repeated(encode));
    // Cut to the written length, the bytes can be compared with the real frame. That proves that
    // both ways do the same job, and the same bytes are then the input of the reading.
    byHand.resize(size);
    CHECK(byHand == msg.ToFrame());

    NetReadBuffer in = NetReadBuffer::Filled(byHand);
    const auto copy = [&] {
        // Both ways of reading begin with a new message, so its construction and destruction weigh
        // on both sides alike.
        Msg received;
        ReadByHand(received, byHand.data());
        // Takes the address of the message, so the compiler cannot drop the copies as unused.
        asm volatile("" : : "r"(&received) : "memory");
    };
    const auto decode = [&] {
        Msg received;
        in.setPostion(kFrameHeader);
        received.doDecode(in);
    };
    const Times read = InTurns(kTurns, Repeated(copy), Repeated(decode));
    // Turns the seconds of 1,000 runs into nanoseconds for one: 0.00005 s times 1,000,000 is 50
    // ns.
    constexpr double kEach = 1e9 / kTimes;
    std::printf("  %-36s written in %3.0f ns (by hand %3.0f), read in %3.0f ns (%3.0f)\n", Format("{0}", msg.Type()).c_str(),
        times.m_measured * kEach, times.m_plain * kEach, read.m_measured * kEach, read.m_plain * kEach);
    times += read;
    return times;
}

BasePlayerInfo Somebody()
{
    BasePlayerInfo player;
    player.m_nRoleID = 1234567;
    player.m_strName = "舞动的心";
    player.m_strDanceGroupName = "Night Dancers";
    player.m_strBirthDay = "1999-12-31";
    player.m_strCity = "上海";
    for (u32 i = 0; i < 12; ++i)
        player.m_dataPinchFace.Set(100 + i, 5000 + i);
    return player;
}

double ResidentBytes()
{
    malloc_trim(0); // else memory that was freed earlier is used again unseen
    return ResidentMegabytes() * (1 << 20);
}

} // namespace

// The limit holds for the sums over all messages, so those that take long weigh more than the
// short ones. The text messages and the entering player are filled with names, clothes and cards,
// because empty ones would hardly exercise strings, lists and maps.
TEST_CASE("the most frequent messages are written and read at no less than half the speed of bare copies")
{
    Game game;
    GameMsg_S2C_Chat chat;
    chat.m_playerSender = Somebody();
    chat.m_strText = "大家好, who dances the next song with me?";
    GameMsg_S2C_Chat_PrivateSelf whisper;
    whisper.m_playerSender = Somebody();
    whisper.m_strTxt = "see you there";
    GameMsg_C2S_Chat said;
    said.m_strText = chat.m_strText;
    GameMsg_S2C_EndDancing end;
    end.m_listResult.resize(6);
    GameMsg_S2C_NotifyEnterPlayer entered;
    entered.m_playerInfo.playerInfo = Somebody();
    entered.m_playerInfo.m_listVIPCards = {1, 2, 3};
    for (u32 i = 0; i < 8; ++i)
        entered.m_playerInfo.m_listClothes[20000 + i].m_mapPosColor.Set(1, {1, 2, 3, 4});

    Times all;
    // Measures one message after the other, in the order of the arguments, and adds up both times.
    const auto add = [&](const auto&... messages) { ((all += Measure(messages)), ...); };
    add(GameMsg_HeartBeatRequest(), GameMsg_HeartBeatResponse(), GameMsg_C2S_PlayerMoveTo(), GameMsg_S2C_PlayerMoveTo(),
        GameMsg_S2C_ChangeRoomMoveType(), GameMsg_C2S_ExecuteAction(), GameMsg_S2C_ExecuteActionRes(),
        GameMsg_S2C_NotifyExecuteAction(), GameMsg_S2C_NotifyEndAction(), GameMsg_S2C_NotifyObjectInterection(),
        GameMsg_S2C_NotifyDancingVote(), GameMsg_S2C_PreparingProgress(), GameMsg_S2C_SyncRoundMark(), GameMsg_C2S_UpdateEffect(),
        GameMsg_S2C_UpdateEffect(), end, said, chat, whisper, entered);
    Report("all twenty written and read 1,000 times", 2, all);
}

TEST_CASE("50,000 messages that came in at once are handed out without a pause")
{
    Game game;
    ClientOf<LoginRequests> client;
    std::size_t heard = 0;
    Lifetime life;
    client.RegPushMsgLoginHeartBeatRequest(life([&] { ++heard; }));
    GameMsg_S2C_PlayerMoveTo move;
    Bytes frames;
    // Puts 25,000 heartbeats and then 25,000 moves into one run of bytes, 50,000 frames in all.
    // Only the heartbeats have a listener here that counts them.
    for (const Bytes& frame : {GameMsg_HeartBeatRequest().ToFrame(), move.ToFrame()})
        for (int i = 0; i < 25000; ++i)
            frames.insert(frames.end(), frame.begin(), frame.end());
    CGameClient::Singleton().Receive(frames);
    // A single update has to hand out everything: if it left heartbeats for the next one, the
    // count below would fall short.
    const double pause = SecondsOf([&] { client.Update(); });
    CHECK(heard == 25000);
    Report("50,000 messages in one frame", 50, BesidePlainWork(pause));
}

TEST_CASE("a connection takes less than 300 KB")
{
    // The queue is declared first because the connection takes a reference to it. It is thus built
    // before the connection and destroyed after it.
    struct Connection {
        MsgQueue m_queue;
        TCPConnect m_net{m_queue};
    };
    constexpr std::size_t kCount = 20;
    ServerLink link;
    link.Connected(); // what is made once for all is there now
    // Pointers keep each connection at its address when the vector grows, so the queue's reference
    // stays valid.
    std::vector<std::unique_ptr<Connection>> connections;
    const double before = ResidentBytes();
    while (connections.size() < kCount) {
        TCPConnect& net = connections.emplace_back(std::make_unique<Connection>())->m_net;
        net.Connect("127.0.0.1", link.m_server.Port());
        // The link has a session of its own, so the server has one more than the vector: two after
        // the first round of the loop.
        REQUIRE(
            link.m_game.Until([&] { return net.IsConnected() && link.m_server.Sessions().size() == connections.size() + 1; }));
        link.Session().SendBytes(Bytes(60000, 1)); // makes use of the whole buffer
        net.SendMessage(std::make_unique<GameMsg_HeartBeatResponse>());
        net.TrySendMsg();
        link.m_game.Frames(3);
    }
    // All 20 connections are still open here, so the difference is what they hold together.
    const double each = (ResidentBytes() - before) / kCount;
    MESSAGE(Format("{0:N0} bytes, the server's side included", each));
    CHECK(each < 300000);
}
