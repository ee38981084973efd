/*
 * Lets Lua scripts define, send and receive messages through the real client and a server in the
 * same process. The first two cases run kScripts, which claims the ids from 1024 to 1279 except
 * 1030 and registers constructors for 1026, 1027 and 1030; the C++ structs are the server's side
 * of the same layouts. The third case calls the client's own requests from Lua. What a script
 * heard is read back from its global variables.
 */
#include <doctest/doctest.h>

#include "tests/client/net/ServerLink.h"
#include "tests/client/protocol/wire/TraceLines.h"

#include "client/app/script/ScriptManager.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"
#include "client/protocol/progress/ActivityWishMessages.h"

namespace {

/// Family 4 belongs to the scripts: 1025 is answered by 1026, whose number they note.
constexpr const char* kScripts = R"lua(
heard = ''
local function read(message)
    return function(buffer)
        message.number = buffer:GetUShort()
        message.text = buffer:GetUTF8String()
        return message.number ~= 13
    end
end
ScriptMsgProgresser = {
    ContainsMsgProcesser = function(id) return id >> 8 == 4 and id ~= 1030 end,
    RegMsgConstruct = function()
        for _, id in ipairs {1026, 1030} do
            GMClient.CGameClient.Singleton():msgMap():AddMsgContructerById(id, function()
                local message = {}
                return GMClient.ScriptGameMsg(message, id, nil, read(message))
            end)
        end
        GMClient.CGameClient.Singleton():msgMap():AddMsgContructerById(1027, function() error('no such thing') end)
    end,
    DispatchMsg = function(msg)
        local message = msg:SelfTable()
        heard = heard .. msg:MsgId() .. message.text .. message.number .. ' '
    end,
}
function ask(number)
    local message = GMClient.ScriptGameMsg({}, 1025, function(buffer)
        buffer:PutUShort(number)
        return true
    end, nil)
    local net = GMClient.CGameClient.Singleton():net()
    net:SendMessage(message)
    net:SendMessage(GMClient.ScriptGameMsg({}, 1028, nil, nil))
end
)lua";

// The server's view of what ask sends: PutUShort in Lua fills m_number here, so the two must keep
// the same layout.
struct ScriptQuestion : ClientMsg<GameMsgType{1025}> {
    u16 m_number{};
    FIELDS(m_number)
};
struct ScriptSignal : ClientMsg<GameMsgType{1028}> {
    NO_FIELDS
};

// Number first, then text, because read in kScripts calls GetUShort and then GetUTF8String; with
// the fields swapped the answers would no longer decode.
template <u16 Id>
struct Answer : ServerMsg<GameMsgType{Id}> {
    u16 m_number{};
    std::string m_text = "no";
    FIELDS(m_number, m_text)
};

template <u16 Id>
Bytes AnswerOf(u16 number)
{
    Answer<Id> answer;
    answer.m_number = number;
    return answer.ToFrame();
}

} // namespace

TEST_CASE("scripts define messages of their own, also after the client was built anew")
{
    ServerLink link;
    Script& scripts = *ScriptManager::Singleton().LuaEnv();
    CHECK_THROWS(link.m_client.InitScriptProgresser()); // no scripts yet
    scripts.Run(kScripts, "test");
    link.m_client.InitScriptProgresser();
    // Init builds the client anew after the scripts are hooked in; their constructors and their
    // DispatchMsg must still work for the answer below.
    link.m_client.Init();
    link.Connected();
    int empty = 0;
    link.m_server.On<ScriptSignal>(link.GetLife()([&] { ++empty; }));
    link.m_server.On<ScriptQuestion>(link.GetLife()(
        [](World::Session& session, const ScriptQuestion& question) { session.SendBytes(AnswerOf<1026>(question.m_number)); }));
    scripts.Global("ask").Call(7);
    const auto heard = [&] { return scripts.Global("heard").As<std::string>(); };
    CHECK(link.m_game.Until([&] { return !heard().empty() && empty; }));
    CHECK(heard() == "1026no7 ");

    // Throws away the lines so far, so the four troubles counted below come from the five frames
    // alone.
    TraceLines();
    // Size 6, id 1026 (2 + 4 * 256), number 1 and nothing more: the text that read asks for is
    // missing.
    const Bytes isShort = {6, 0, 2, 4, 1, 0};
    // In turn: a constructor that raises an error, a decoder that returns false for 13, a frame
    // that ends too early, an id the scripts construct but do not process, and a good one. Frames
    // are handled in order, so once 8 is heard the others are done with.
    for (const Bytes& frame : {AnswerOf<1027>(1), AnswerOf<1026>(13), isShort, AnswerOf<1030>(1), AnswerOf<1026>(8)})
        link.Session().SendBytes(frame);
    CHECK(link.m_game.Until([&] { return heard() != "1026no7 "; }));
    CHECK(heard() == "1026no7 1026no8 ");
    const std::vector<std::string> troubles = TraceTroubles();
    REQUIRE(troubles.size() == 4);
    CHECK(troubles[0] == "ERROR Parse message type failed, Message Type = 1027");
    // Size 10 is two bytes each for size, id, number and text length, and two for "no".
    CHECK(troubles[1] == "ERROR Decode message failed, Message Type = 1026, size = 10");
    CHECK(troubles[2].starts_with("ERROR handleWYMsg position error"));
    CHECK(troubles[3] == "WARN can't find msg processer. msg type = 0, msg id = 1030");
    CHECK(link.m_client.IsConnected());
}

TEST_CASE("a script that misuses the buffers, or takes the id of a family, costs only its own message")
{
    ServerLink link;
    Script& scripts = *ScriptManager::Singleton().LuaEnv();
    scripts.Run(kScripts, "test");
    link.m_client.InitScriptProgresser();
    // The decoders for 1031 and 1032 move to impossible positions. The id 261 (5 + 1 * 256) lies
    // among the login ids such as 258 and 264, so there a script message takes a place that a C++
    // family handles.
    scripts.Run(R"lua(
        local client = GMClient.CGameClient.Singleton()
        local function reads(id, decode)
            client:msgMap():AddMsgContructerById(id, function() return GMClient.ScriptGameMsg({}, id, nil, decode) end)
        end
        reads(1031, function(buffer) buffer:setMaxDataPostion(-1) buffer:FixLenString(-1) return true end)
        reads(1032, function(buffer) buffer:setPostion(1 << 30) buffer:GetInt() return true end)
        reads(261, function(buffer) buffer:GetUShort() buffer:GetUTF8String() return true end)

        local function sends(encode) client:net():SendMessage(GMClient.ScriptGameMsg({}, 1025, encode, nil)) end
        sends(function(buffer) buffer:PutBytes({9, 1, 0, 9}, 1, 2) end)
        sends(function(buffer) buffer:AddCurPos(-7) return true end)
        sends(function(buffer) buffer:setPostion(1 << 30) return true end)
        sends(function(buffer) buffer:PutUShort(buffer:getMaxBufferLen() >> 15) return false end)
    )lua",
        "test");
    std::vector<u16> asked;
    link.m_server.On<ScriptQuestion>(
        link.GetLife()([&](World::Session&, const ScriptQuestion& msg) { asked.push_back(msg.m_number); }));
    link.Connected();
    CHECK(link.m_game.Until([&] { return asked.size() >= 2; }));
    // Two of the four messages arrive. PutBytes skips one byte of {9, 1, 0, 9} and takes the next
    // two, 1 and 0, which make 1 with the low byte first; the last message puts getMaxBufferLen()
    // >> 15, here 2. Neither encoder returns true, so the result does not hold a message back.
    CHECK(asked == std::vector<u16>{1, 2});

    bool isBeatHeard = false;
    link.m_client.RegPushMsgLoginHeartBeatRequest(link.GetLife()([&] { isBeatHeard = true; }));
    Bytes frames;
    for (const Bytes& frame : {AnswerOf<1031>(1), AnswerOf<1032>(1), AnswerOf<261>(1), AnswerOf<1026>(5)})
        frames.insert(frames.end(), frame.begin(), frame.end());
    CGameClient::Singleton().Receive(frames);
    link.m_client.Update();
    CHECK(scripts.Global("heard").As<std::string>() == "1026no5 ");
    // The heartbeat handler must not be handed a message object that a script made.
    CHECK_FALSE(isBeatHeard);
    CHECK(link.m_client.IsConnected());
}

TEST_CASE("scripts ask what the client can ask, and whoever listens last hears the answer")
{
    ServerLink link;
    // The scripts ask through CClientCore.Singleton(), so this client has to be the one it
    // returns.
    CClientCore::SetSingleton(&link.Connected().m_client);
    Script& scripts = *ScriptManager::Singleton().LuaEnv();
    scripts.Run("function tell(...) told = table.concat({...}, ' ') end", "test");
    // Question and Reply are deduced from the function pointer. Each lambda passed below therefore
    // has a + in front, which turns it into such a pointer; a bare closure would not match.
    const auto answer = [&]<class Question, class Reply>(void (*fill)(const Question&, Reply&)) {
        link.m_server.On<Question>(link.GetLife()([fill](World::Session& session, const Question& question) {
            Reply reply;
            fill(question, reply);
            session.Send(reply);
        }));
    };
    answer(+[](const GameMsg_C2S_GetActivityLuckyInfo&, GameMsg_S2C_GetActivityLuckyInfoRes& reply) { reply.m_nBuyCount = 4; });
    // This reply and those for the rank and the divine send give back what was asked, so the
    // expected values show that each script argument landed in the right field.
    answer(+[](const GameMsg_C2S_GetActivityHornReward& question, GameMsg_S2C_GetActivityHornRewardRes& reply) {
        reply.m_nMsgCode = question.m_nId;
    });
    answer(+[](const GameMsg_C2S_ActivityStarAvenueRank& question, GameMsg_S2C_ActivityStarAvenueRankRes& reply) {
        reply.m_nMyRank = question.m_nCount;
        reply.m_nPage = question.m_nPage;
    });
    answer(+[](const GameMsg_C2S_ActivityDivineSend& question, GameMsg_S2C_ActivityDivineSendRes& reply) {
        reply.m_nMsgCode = question.m_sendInfo.m_nCount;
    });

    answer(+[](const GameMsg_C2S_BabyDecompose& question, GameMsg_S2C_BabyDecomposeRes& reply) {
        reply.code = question.m_strCode.Reveal() == "1234";
    });

    // Clears told first, so that an old answer cannot end the wait; if none comes, the empty
    // string is returned and the comparison fails.
    const auto told = [&](const std::string& call) {
        scripts.Run("told = '' GMClient.CClientCore.Singleton():" + call, "test");
        link.m_game.Until([&] { return !scripts.Global("told").As<std::string>().empty(); });
        return scripts.Global("told").As<std::string>();
    };
    const std::string luck = "SendMsg_GetActLuckInfo(function(answer) tell(answer.m_nBuyCount) end)";
    const std::pair<std::string, std::string> kCalls[] = {
        {luck, "4"},
        {"SendMsg_GetActHornReward(3, function(answer) tell(answer.m_nMsgCode) end)", "3"},
        {"SendMsg_GetActivityStarAvenueRankRes({m_nCount = 5, m_nPage = 9}, function(answer) "
         "tell(answer.m_nMyRank, answer.m_nPage) end)",
            "5 9"},
        {"SendMsg_ActivityDivineSend(1, 2, 7, 0, function(answer) tell(answer.m_nMsgCode) end)", "7"},
        {"SendMsg_BabyDecompose({{77, 1}}, '1234', function(answer) tell(answer.code) end)", "1"},
    };
    for (const auto& [call, expected] : kCalls) {
        CAPTURE(call);
        CHECK(told(call) == expected);
    }
    // The number 300 is out of the argument's range, and the error leaves Run before an answer is
    // waited for.
    CHECK_THROWS_WITH_AS(
        told("SendMsg_GetActHornReward(300, tell)"), doctest::Contains("argument 1: wanted a number from 0 to 255"), ScriptError);

    int heard = 0;
    // The temporary is gone before the answer comes, so the callback must not depend on it. The
    // script then asks the same and takes over the answer, which leaves heard at 1.
    ActivityRequests().SendMsg_GetActLuckInfo(link.GetLife()([&] { ++heard; }));
    CHECK(link.m_game.Until([&] { return heard == 1; }));
    CHECK(told(luck) == "4");
    CHECK(heard == 1);
}
