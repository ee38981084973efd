/*
 * Checks what happens when a map in a message names the same key twice. For some records that is
 * an error that throws WireReader::RepeatedKey; for others the later entry replaces the earlier.
 * Each input is zero bytes up to the map, a count of two, and two entries with one key. The number
 * of zeros must match the fields before the map exactly, or the count would be read from the wrong
 * place.
 */
#include "tests/Game.h"
#include "tests/client/protocol/MessageBytes.h"

#include "client/protocol/idol/IdolBattleMessages.h"
#include "client/protocol/idol/IdolCareerMessages.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/progress/BlindBoxMessages.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/protocol/room/HomeMessages.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/protocol/room/RoomSyncMessages.h"

namespace {

template <class Record>
void CheckBreaksLink(std::string_view hex)
{
    Record record;
    CHECK_THROWS_AS(FromBytes(FromHex(hex), record), WireReader::RepeatedKey);
}

template <class Record>
Record ReadRecord(std::string_view hex)
{
    Record record;
    CHECK(FromBytes(FromHex(hex), record));
    return record;
}

// Two hex digits make a byte, hence twice as many zeros as bytes.
std::string Zeros(std::size_t bytes) { return std::string(2 * bytes, '0'); }

} // namespace

TEST_CASE("a key that comes twice breaks the link where the server never repeats one")
{
    Game game;
    // The member needs its full length, because the second key 7 is found only after the whole
    // first member has been read.
    const std::string member = kNobody + Zeros(2 + 6 * 4 + 1 + 4 + 4 + 1);
    CheckBreaksLink<IdolGroupInfo>("00000000 0000 00 0200 07000000" + member + "07000000" + member);
    CheckBreaksLink<IdolBattleGroupInfo>("00000000 0000 00 00000000 00000000 0200 01000000 00000000 01000000 00000000");
    CheckBreaksLink<GameMsg_S2C_Idol_BattleInfoRes>(Zeros(7 + 2) + "0200 01" + Zeros(17) + "01" + Zeros(17));
    // The values differ, 1 and then 2, and it is still the key alone that decides.
    CheckBreaksLink<GameMsg_S2C_Idol_ChampionInfoRes>(Zeros(5 + 10) + "0200 07000000 01000000 07000000 02000000");
    CheckBreaksLink<IdolRoleDaily>(Zeros(16) + "0200 01000000 0000 01000000 0000");
    CheckBreaksLink<HomeInfo>("00 00 0200 01 0000 01 0000 0000");
    // The same record again, now with its first map empty so that the repeat falls in the second.
    CheckBreaksLink<HomeInfo>("00 00 0000 0200 01 00000000 01 00000000");
    CheckBreaksLink<GameMsg_S2C_GetBabyHandbookRes>("0200 01000000 00 01000000 01");
    CheckBreaksLink<GameMsg_S2C_UpdateBabyHandbook>("0200 01000000 00 01000000 01");
    const std::string wornTwice = "0200 05000000 0000 05000000 0000";
    CheckBreaksLink<CRankPlayerInfo>(kNobody + "00" + wornTwice);
    // 25 bytes of single fields and 12 for the three floats of the position come before the
    // clothes.
    CheckBreaksLink<RoomPlayerInfo>(kNobody + Zeros(25 + 12) + wornTwice);
    // The three two-byte counts stand for empty lists ahead of the seat states.
    CheckBreaksLink<RoomInfo>(Zeros(21 + 3 * 2) + "0200 01 07000000 01 08000000");
}

TEST_CASE("of a key that comes twice elsewhere the later value counts")
{
    Game game;
    CHECK(ReadRecord<IdolExchangeInfo>("00000000 00 0200 05 01 05 02 0000").m_mapDay.At(5) == 2);
    CHECK(ReadRecord<GameMsg_S2C_SyncSpriteRefreshPoint>("0200 0100 02000000 00 00 0100 03000000 00 00")
              .m_mapPoints.At(1u)
              .m_nSpriteID == 3);
    CHECK(ReadRecord<GameMsg_S2C_RefreshItemForOther>("01000000 0200 05000000 0000 05000000 0000").m_listItems.size() == 1);
    CHECK(ReadRecord<WorldTourPayScene>("0200 01000000 02000000 00000000 0000 01000000 03000000 00000000 0000")
              .m_mapPay.At(1u)
              .m_nEnterTime == 3);
    // Key 1 comes first with an empty list, then with one that holds 7.
    CHECK(ReadRecord<BlindboxInfo>("0000 0000 0200 0100 0000 0100 0100 0700").m_mapBlindBoxSeries.At(1) == std::vector<u16>{7});
}
