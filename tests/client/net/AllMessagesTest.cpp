/*
 * Runs every message that FilledMessages makes from the client's message map through encoding,
 * decoding and dispatch. Three cases work on frames in memory: unchanged, with line breaks added
 * to the texts, and cut short byte by byte. The last one sends all of them over a link to a server
 * session. Texts walks through the fields of a message and is used both to change its texts and to
 * inspect them.
 */
#include <doctest/doctest.h>

#include <set>

#include "tests/client/net/FilledMessages.h"
#include "tests/client/net/ServerLink.h"
#include "tests/client/protocol/wire/TraceLines.h"

#include "client/net/Catalogue.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/protocol/progress/ActivityTreasureMessages.h"

namespace GMClient {
// These types are only named further down, as arguments for PushLine, so declarations are enough.
// There is one for each of the 32 families.
struct GameMsg_S2C_FriendList;
struct GameMsg_S2C_GetAchievementListRes;
struct GameMsg_S2C_Facebook_SynInfo;
struct GameMsg_S2C_AntiIndulgence_GetInfoRes;
struct GameMsg_S2C_GetBabyRes;
struct GameMsg_S2C_Blindbox_SyncInfo;
struct GameMsg_S2C_Chat;
struct GameMsg_S2C_GetCheckInInfo;
struct GameMSG_S2C_SendCoupleRequestSuc;
struct GameMsg_S2C_DanceGroup_SyncInfo;
struct GameMsg_S2C_GetDancePartyInfo;
struct GameMsg_S2C_Item_UpdateDiscolorRes;
struct GameMsg_S2C_RecvFamilyApplication;
struct GameMsg_S2C_GetFishRes;
struct GameMsg_S2C_GetPlayerHomeInfoRes;
struct GameMsg_S2C_Idol_UpdateBaseInfo;
struct GameMsg_S2C_Item_Sync;
struct GameMsg_HeartBeatRequest;
struct GameMsg_S2C_Mail_Sync;
struct GameMsg_S2C_Mall_Sync;
struct GameMsg_S2C_Party_InfoRes;
struct GameMsg_S2C_RequireCreateRole;
struct GameMsg_S2C_InitQVPinchFaceNtf;
struct GameMsg_S2C_GetQuestListRes;
struct GameMsg_S2C_GetRankHallResult;
struct GameMsg_S2C_CreateRoomSuc;
struct GameMsg_S2C_UpdateRoleName;
struct GameMsg_S2C_Sprite_SyncSelfSprites;
struct GameMsg_S2C_StarSign_SyncInfo;
struct GameMsg_S2C_Perform_GetAlbumInfoRes;
struct GameMSG_S2C_UpdateVIPInfo;
struct GameMsg_S2C_WorldTour_UpdateSoulRes;
} // namespace GMClient

namespace {

/// Goes through the texts of a message, each with the name of its field.
class Texts final : public Archive {
public:
    using Each = std::function<void(std::string_view field, std::string& text)>;

    explicit Texts(Each each) : Archive(Mode::Visiting), m_each(std::move(each)) {}

    // The innermost record is the last one, and its front is the current field. A text outside any
    // record has no name.
    void Text(std::string& value) override { m_each(m_records.empty() ? "" : m_records.back().front(), value); }
    void Raw(u8*, std::size_t) override {}
    // The count is handed back unchanged, so a visit covers all the elements that the list has.
    std::size_t EnterList(std::size_t count) override { return count; }
    void EnterFields(const char* names) override
    {
        m_records.push_back(engine::FieldNames(names));
        // NextField is called before the first field too, so an empty name stands in front for it
        // to remove. Fields a and b are stored as "", a, b; after the first NextField the front is
        // a.
        m_records.back().insert(m_records.back().begin(), "");
    }
    void NextField() override { m_records.back().erase(m_records.back().begin()); }
    // With the inner record gone, the front of the outer one is again the field that contained it.
    void LeaveFields() override { m_records.pop_back(); }

private:
    const Each m_each;
    std::vector<std::vector<std::string_view>> m_records; // the fields from the current one on
};

} // namespace

TEST_CASE("a message full of values is read as it was written, whichever it is")
{
    Game game;
    const MsgMap& map = CGameClient::Singleton().GetMsgMap();
    for (const std::unique_ptr<GameMsgBase>& msg : FilledMessages(map)) {
        CAPTURE(msg->MsgId());
        const Bytes frame = msg->ToFrame();
        NetReadBuffer in = NetReadBuffer::Filled(frame);
        std::unique_ptr<GameMsgBase> received;
        CHECK(map.deCodeMsg(in, received));
        REQUIRE(received);
        // These two drop the level that a player hides.
        const bool hidesVip = msg->Type() == GameMsg_S2C_GetActivityTreasureRankRes::kType ||
                              msg->Type() == GameMsg_S2C_ActivityStarAvenueRankRes::kType;
        // For ordinary messages the two frames must be equal; for the two exceptions they must
        // differ. An exception that began to keep its level would therefore fail here as well.
        CHECK((received->ToFrame() == frame) != hidesVip);
    }
}

TEST_CASE("names that others have typed come in on one line, whichever message brings them")
{
    Game game;
    const MsgMap& map = CGameClient::Singleton().GetMsgMap();
    std::set<std::string> broken;
    for (const std::unique_ptr<GameMsgBase>& msg : FilledMessages(map)) {
        Texts breaking([](std::string_view, std::string& text) { text += "\nmore"; });
        msg->Fields(breaking);
        // The frame is made after the visit has changed the texts, so the line breaks reach the
        // decoder as if a server had sent them.
        NetReadBuffer in = NetReadBuffer::Filled(msg->ToFrame());
        std::unique_ptr<GameMsgBase> received;
        map.deCodeMsg(in, received);
        REQUIRE(received);
        Texts looking([&](std::string_view field, const std::string& text) {
            // Searching for "ame" finds both "Name" and "name" in a field. Other texts may keep
            // their line breaks.
            if (field.find("ame") != field.npos && text.find('\n') != text.npos)
                broken.insert(Format("{0}: {1}", NameOf(msg->Type()), field));
        });
        received->Fields(looking);
    }
    // These two names come from the operator and not from players, so they may span lines.
    for (const char* ofOperator : {"GetActivityTextInfoRes", "GetActivityCompensationInfoRes"})
        broken.erase(Format("MSG_S2C_{0}: m_strName", ofOperator));
    // FAIL_CHECK lets the loop go on, so one run lists all the fields concerned, each once, as
    // they come from a set.
    for (const std::string& name : broken)
        FAIL_CHECK(name);
}

TEST_CASE("a message that lacks its last bytes is dropped, whichever it is and wherever it ends")
{
    Game game;
    const MsgMap& map = CGameClient::Singleton().GetMsgMap();
    for (const std::unique_ptr<GameMsgBase>& msg : FilledMessages(map)) {
        Bytes frame = msg->ToFrame();
        std::size_t taken = 0;
        while (frame.size() > kFrameHeader) {
            frame.pop_back();
            // The length in the first two bytes, low byte first, is set to the shortened size: 300
            // bytes become 44 and 1. The frame thus looks complete, and the missing bytes can be
            // noticed only when the fields are read.
            frame[0] = static_cast<u8>(frame.size());
            frame[1] = static_cast<u8>(frame.size() >> 8);
            NetReadBuffer in = NetReadBuffer::Filled(frame);
            std::unique_ptr<GameMsgBase> received;
            map.deCodeMsg(in, received);
            taken += received != nullptr;
        }
        CAPTURE(msg->MsgId());
        CHECK(taken == 0);
    }
}

TEST_CASE("every message comes over a real link and is dispatched; a listener in each family hears its own")
{
    ServerLink link;
    link.Connected();
    std::vector<int> heard;
    const auto listen = [&]<class... Msgs>() {
        // The counters get their final size before any listener takes a pointer to one. Resizing
        // later could move them and leave those pointers dangling.
        heard.resize(sizeof...(Msgs));
        int* count = heard.data();
        (PushLine<Msgs>()(link.GetLife()([mine = count++] { ++*mine; })), ...);
    };
    listen.operator()<GameMsg_S2C_FriendList, GameMsg_S2C_GetAchievementListRes, GameMsg_S2C_Facebook_SynInfo,
        GameMsg_S2C_AntiIndulgence_GetInfoRes, GameMsg_S2C_GetBabyRes, GameMsg_S2C_Blindbox_SyncInfo, GameMsg_S2C_Chat,
        GameMsg_S2C_GetCheckInInfo, GameMSG_S2C_SendCoupleRequestSuc, GameMsg_S2C_DanceGroup_SyncInfo,
        GameMsg_S2C_GetDancePartyInfo, GameMsg_S2C_Item_UpdateDiscolorRes, GameMsg_S2C_RecvFamilyApplication,
        GameMsg_S2C_GetFishRes, GameMsg_S2C_GetPlayerHomeInfoRes, GameMsg_S2C_Idol_UpdateBaseInfo, GameMsg_S2C_Item_Sync,
        GameMsg_HeartBeatRequest, GameMsg_S2C_Mail_Sync, GameMsg_S2C_Mall_Sync, GameMsg_S2C_Party_InfoRes,
        GameMsg_S2C_RequireCreateRole, GameMsg_S2C_InitQVPinchFaceNtf, GameMsg_S2C_GetQuestListRes, GameMsg_S2C_GetRankHallResult,
        GameMsg_S2C_CreateRoomSuc, GameMsg_S2C_UpdateRoleName, GameMsg_S2C_Sprite_SyncSelfSprites, GameMsg_S2C_StarSign_SyncInfo,
        GameMsg_S2C_Perform_GetAlbumInfoRes, GameMSG_S2C_UpdateVIPInfo, GameMsg_S2C_WorldTour_UpdateSoulRes>();

    std::set<int> families;
    std::size_t sent = 0;
    for (const std::unique_ptr<GameMsgBase>& msg : FilledMessages(CGameClient::Singleton().GetMsgMap())) {
        link.Session().SendBytes(msg->ToFrame());
        // The family is the part of the id above its low eight bits, so 0x0305 and 0x0312 both
        // belong to family 3.
        families.insert(msg->MsgId() >> 8);
        ++sent;
    }
    // Earlier lines are taken out here, so that the count below covers the messages alone.
    TraceLines();
    // The session closes after the last frame, so once the client has noticed the end, all that
    // was sent before has been handled.
    link.Session().Close();
    REQUIRE(link.Until("+!"));
    CHECK(families.size() == 32); // all but that of the connection itself
    // A count of 1 each shows that no listener missed its message or heard another one. It also
    // requires as many listeners as there are families.
    CHECK(heard == std::vector<int>(families.size(), 1));
    const std::vector<std::string> lines = TraceLines();
    CHECK(lines.size() == sent);
    CHECK(std::ranges::all_of(lines, [](const std::string& line) { return line.starts_with("DEBUG Receive Message."); }));
}
