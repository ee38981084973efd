#include <doctest/doctest.h>

#include <set>

#include "tests/client/net/FilledMessages.h"
#include "tests/client/net/ServerLink.h"
#include "tests/client/protocol/wire/TraceLines.h"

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
        const bool hidesVip = msg->Type() == GameMsgType::MSG_S2C_GetActivityTreasureRankRes ||
                              msg->Type() == GameMsgType::MSG_S2C_Activity_StarAvenueRankRes;
        CHECK((received->ToFrame() == frame) != hidesVip);
    }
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
    const auto listen = [&](auto... slots) {
        heard.resize(sizeof...(slots));
        int* count = heard.data();
        (CGameClient::Listen(slots, link.GetLife()([mine = count++] { ++*mine; })), ...);
    };
    listen(&AchievementProgresser::SyncAchievementListHandler, &ActivityMsgProgresser::FacebookSyncInfoHandler,
        &AntiIndulgenceProgresser::GetAntiIndulgenceInfoRes, &BabyMsgProgresser::GetBabyRes,
        &BlindBoxMsgProgresser::SyncBlindBoxInfo, &ChatMsgProcesser::onChatCallBack,
        &CheckInMsgProcesser::onPushMsgGetCheckInfoInfo, &CoupleMsgProcesser::OnSendCoupleRequestSuccess,
        &DanceGroupMsgProcesser::pushDanceGroup_SyncInfo, &DancePartyMsgProcesser::onPushMsgDancePartyInfo,
        &DiscolorProgresser::SyncDiscolorListHandler, &FamilyMsgProcesser::notifyRecvFamilyApplication,
        &FishProcesser::getMyAquariumInfoRes, &HomeMsgProcesser::GetPlayerHomeInfoRes,
        &IdolMsgProgresser::onIdolUpdateBaseInfoHandle, &ItemMsgProgresser::onPushMsgItemSyncHandle,
        &LoginMsgProcesser::pushMsgHeartBeatRequest, &MailMsgProcesser::onPushMsgMailSyncHandle,
        &MallMsgProcesser::onPushMsgMallSyncHandle, &PartyProcesser::getMyPartyInfoCallBack,
        &PlayerMsgProcesser::pushCreateRoleRequest, &QVNewFuncProgresser::InitQVPinchFaceNtf,
        &QuestMsgProgresser::pushMsgQuestList, &RankMsgProgresser::getRankHallHandle, &RoomMsgProcesser::createRoomSucCallback,
        &SyncMsgProgresser::updateRoomRoleName, &SpriteMsgProgresser::onPushMsgSpriteSelfSprites,
        &StarSignMsgProcesser::onPushMsgGetStarSignInfo, &StarlightTheatreMsgProgresser::GetAlbumInfoResHandler,
        &VIPMsgProgresser::UpdateVIPInfoHandle, &WorldMsgProgresser::updateSoulResHandler);

    std::set<int> families;
    std::size_t sent = 0;
    for (const std::unique_ptr<GameMsgBase>& msg : FilledMessages(CGameClient::Singleton().GetMsgMap())) {
        link.Session().SendBytes(msg->ToFrame());
        families.insert(msg->MsgId() >> 8);
        ++sent;
    }
    TraceLines();
    link.Session().Close();
    REQUIRE(link.Until("+!"));
    CHECK(families.size() == 32); // all but that of the connection itself
    CHECK(heard == std::vector<int>(families.size(), 1));
    const std::vector<std::string> lines = TraceLines();
    CHECK(lines.size() == sent);
    CHECK(std::ranges::all_of(lines, [](const std::string& line) { return line.starts_with("DEBUG Receive Message."); }));
}
