#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/net/dispatch/MsgMap.h"
#include "client/net/requests/app/AntiIndulgenceRequests.h"
#include "client/net/requests/dance/StarlightTheatreRequests.h"
#include "client/net/requests/idol/IdolRequests.h"
#include "client/net/requests/items/DiscolorRequests.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/net/requests/items/MallRequests.h"
#include "client/net/requests/pets/BabyRequests.h"
#include "client/net/requests/pets/FishRequests.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/net/requests/player/PlayerRequests.h"
#include "client/net/requests/player/QVNewFuncRequests.h"
#include "client/net/requests/progress/AchievementRequests.h"
#include "client/net/requests/progress/ActivityRequests.h"
#include "client/net/requests/progress/BlindBoxRequests.h"
#include "client/net/requests/progress/CheckInRequests.h"
#include "client/net/requests/progress/QuestRequests.h"
#include "client/net/requests/progress/RankRequests.h"
#include "client/net/requests/progress/StarSignRequests.h"
#include "client/net/requests/progress/VIPRequests.h"
#include "client/net/requests/progress/WorldTourRequests.h"
#include "client/net/requests/room/HomeRequests.h"
#include "client/net/requests/room/PartyRequests.h"
#include "client/net/requests/room/RoomRequests.h"
#include "client/net/requests/room/RoomSyncRequests.h"
#include "client/net/requests/social/ChatRequests.h"
#include "client/net/requests/social/CoupleRequests.h"
#include "client/net/requests/social/DanceGroupRequests.h"
#include "client/net/requests/social/DancePartyRequests.h"
#include "client/net/requests/social/FamilyRequests.h"
#include "client/net/requests/social/FriendRequests.h"
#include "client/net/requests/social/MailRequests.h"
#include "client/protocol/wire/CTrace.h"
#include "client/protocol/wire/NetReadBuffer.h"

namespace {

/// How many messages of its family a processor lets in. Each must read some number of zeros to the last one.
template <class Processer>
int CountMessages(u8 family)
{
    constexpr u16 kLongest = 128;
    MsgMap map;
    Processer().RegMsgConstruct(map);
    int count = 0;
    for (int id = family << 8; id < (family + 1) << 8; ++id)
        for (u16 size = kFrameHeader; size < kLongest; ++size) {
            Bytes frame(size);
            frame[0] = static_cast<u8>(size);
            frame[2] = static_cast<u8>(id);
            frame[3] = family;
            NetReadBuffer buffer = NetReadBuffer::Filled(std::move(frame));
            std::unique_ptr<GameMsgBase> msg;
            map.deCodeMsg(buffer, msg);
            if (msg) {
                CHECK(msg->MsgId() == id);
                ++count;
                break;
            }
        }
    return count;
}

} // namespace

TEST_CASE("every message that the server may send is let in and can be read")
{
    Game game;
    CTrace::Singleton().SetLevel(ETracerLevel::MAX);
    CHECK(CountMessages<ChatMsgProcesser>(3) == 6);
    CHECK(CountMessages<PlayerMsgProcesser>(5) == 40);
    CHECK(CountMessages<QuestMsgProgresser>(6) == 9);
    CHECK(CountMessages<ItemMsgProgresser>(7) == 21);
    CHECK(CountMessages<FriendMsgProcesser>(9) == 25);
    CHECK(CountMessages<MailMsgProcesser>(18) == 6);
    CHECK(CountMessages<MallMsgProcesser>(19) == 3);
    CHECK(CountMessages<RoomMsgProcesser>(20) == 87);
    CHECK(CountMessages<CoupleMsgProcesser>(21) == 43);
    CHECK(CountMessages<RankMsgProgresser>(22) == 2);
    CHECK(CountMessages<VIPMsgProgresser>(24) == 4);
    CHECK(CountMessages<CheckInMsgProcesser>(25) == 4);
    CHECK(CountMessages<ActivityMsgProgresser>(26) == 89);
    CHECK(CountMessages<DanceGroupMsgProcesser>(27) == 62);
    CHECK(CountMessages<StarlightTheatreMsgProgresser>(28) == 5);
    CHECK(CountMessages<WorldMsgProgresser>(29) == 19);
    CHECK(CountMessages<PartyProcesser>(31) == 12);
    CHECK(CountMessages<SpriteMsgProgresser>(36) == 29);
    CHECK(CountMessages<IdolMsgProgresser>(37) == 47);
    CHECK(CountMessages<SyncMsgProgresser>(43) == 22);
    CHECK(CountMessages<StarSignMsgProcesser>(45) == 4);
    CHECK(CountMessages<DancePartyMsgProcesser>(46) == 8);
    CHECK(CountMessages<AchievementProgresser>(47) == 5);
    CHECK(CountMessages<BabyMsgProgresser>(49) == 30);
    CHECK(CountMessages<BlindBoxMsgProgresser>(50) == 10);
    CHECK(CountMessages<AntiIndulgenceProgresser>(51) == 1);
    CHECK(CountMessages<FamilyMsgProcesser>(52) == 11);
    CHECK(CountMessages<FishProcesser>(53) == 16);
    CHECK(CountMessages<DiscolorProgresser>(54) == 2);
    CHECK(CountMessages<HomeMsgProcesser>(55) == 3);
    CHECK(CountMessages<QVNewFuncProgresser>(223) == 3);
}
