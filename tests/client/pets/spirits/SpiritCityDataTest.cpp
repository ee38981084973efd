/*
 * Tests the state that the ClientSpirit singleton keeps about hours, the magic array, the
 * exchange, eggs and the city's points. Apart from the first case, which calls a static function
 * on plain values, the cases start an InGame and drive the singleton through it. A request goes
 * out with a SendMsg method and a few frames are run before the result is read, while the city's
 * case pushes server messages directly. Messenger listeners write what they hear into local
 * strings and counters, and the Lifetime that wraps them is declared after those, so it is
 * destroyed first.
 */
#include <doctest/doctest.h>

#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "tests/InGame.h"

TEST_CASE("the spirits' hours tell how long they last, or when the next begin")
{
    constexpr i32 kHour = 3600;
    const std::vector<DayTimes> hours{{"10:00", "11:00"}, {"20:00", "21:00"}};
    // m_now is in seconds since midnight. m_seconds counts to the end of the running span if
    // m_isOn is true, and to the next start if not. A start belongs to its span and an end does
    // not: 10:00 is on with a full hour left, while 11:00 is off with nine hours to go until
    // 20:00. After the last span the count runs over midnight, so 22:00 gives 2 + 10 = 12 hours.
    static constexpr struct {
        i32 m_now;
        bool m_isOn;
        i32 m_seconds;
    } kCases[] = {{10 * kHour, true, kHour}, {10 * kHour + 1800, true, 1800}, {11 * kHour, false, 9 * kHour},
        {15 * kHour, false, 5 * kHour}, {22 * kHour, false, 12 * kHour}, {9 * kHour, false, kHour}};
    for (const auto& [now, isOn, seconds] : kCases) {
        CAPTURE(now);
        i32 left = 0;
        CHECK(ClientSpirit::CheckRefreshTimePoint(hours, now, left) == isOn);
        CHECK(left == seconds);
    }
    // Without any hours the answer is false and the out parameter is not written, so a caller must
    // not read it as a number of seconds. The 7 is there to show that.
    i32 untouched = 7;
    CHECK_FALSE(ClientSpirit::CheckRefreshTimePoint({}, 0, untouched));
    CHECK(untouched == 7);
}

// The steps build on each other: an empty array cannot make anything, a filled one can, and only
// then is there a rest to shorten. The unlocking at the end needs just the gems and a last place
// that is still locked.
TEST_CASE("the magic array takes spirits in their final form, makes things and rests; gems shorten the rest")
{
    InGame game("rich");
    ClientSpirit& spirits = ClientSpirit::Singleton();
    std::vector<std::string> told;
    std::size_t made = 0;
    Lifetime listening;
    const auto note = [&](auto result) { told.emplace_back(NameOf(result)); };
    Messenger::AddListener(ClientSpirit::Str_OnMagicArrayReplacePosRes, listening(note));
    Messenger::AddListener(ClientSpirit::Str_OnMagicArrayUnlockRes, listening(note));
    Messenger::AddListener(ClientSpirit::Str_OnMagicArraySpeedUpRes, listening(note));
    Messenger::AddListener(ClientSpirit::Str_OnMagicArrayLaunchRes, listening([&](auto result, const std::vector<u16>& magic) {
        note(result);
        made += magic.size();
    }));
    // Gives the newest answer without its enum prefix and forgets the others, so that an old
    // answer cannot pass for a new one. If none came, find returns npos, npos + 1 wraps to 0, and
    // the result is an empty string that fails the comparison instead of throwing.
    const auto nextAnswer = [&] {
        game.Frames(3);
        const std::string answer = told.empty() ? "" : told.back();
        told.clear();
        return answer.substr(answer.find('_') + 1);
    };
    // Finds the first owned spirit that is, or is not, at Level3. An empty ID means that there is
    // none. The calls with true are expected to name the same spirit, as the array is asked about
    // it after it was put in.
    const auto spiritWith = [&](bool isFinal) {
        for (const Shared<ClientSpiritData>& spirit : spirits.GetAllOwnedSpiritList())
            if ((spirit->StarLevel() == eSpiritStarLevel::Level3) == isFinal)
                return spirit->SingleID();
        return std::string();
    };
    const std::size_t slots = spirits.MagicArrayData().size();
    // Keeps back() valid and slots - 1 from wrapping below.
    REQUIRE(slots > 2);
    CHECK(spirits.MagicArrayData().back().IsLocked);
    CHECK_FALSE(spirits.AnyArrayDeploymentCanStart());

    // The same request succeeds further down, once a spirit lies in the array.
    spirits.SendMsgMagicArrayReceive();
    CHECK(nextAnswer() == "Invalid");
    spirits.SendMsgMagicArrayReplace(0, spiritWith(false));
    CHECK(nextAnswer() == "NotEnoughStarLevel");
    spirits.SendMsgMagicArrayReplace(0, spiritWith(true));
    CHECK(nextAnswer() == "Success");
    CHECK(spirits.CheckSpiritPutMagicArray(spiritWith(true)));
    CHECK(spirits.ShowRedPoint_Spirit());

    spirits.SendMsgMagicArrayReceive();
    CHECK(nextAnswer() == "Success");
    CHECK(made > 0);
    const int rest = spirits.MagicArrayCD();
    CHECK(rest > 3000);
    CHECK_FALSE(spirits.AnyArrayDeploymentCanStart());
    // An amount of 30 takes 1800 seconds off, which is 60 for one. The rest goes on running while
    // the frames pass, hence the tolerance: for 1800 expected seconds it is about 18.
    spirits.SendMsgMagicArraySpeedUp(30);
    CHECK(nextAnswer() == "Success");
    CHECK(spirits.MagicArrayCD() == doctest::Approx(rest - 1800).epsilon(0.01));

    // The price must be read before the unlocking, since the next place costs more afterwards.
    const u32 price = spirits.GetMagicArrayUnlockPrices();
    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    spirits.SendMsgMagicArrayUnlock(static_cast<u8>(slots - 1));
    CHECK(nextAnswer() == "Success");
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems - price);
    CHECK(spirits.GetMagicArrayUnlockPrices() > price);
}

// In an offer, bUnlock is true as long as it still has to be unlocked, and bValid is true until it
// is taken. Both are easily read the other way round.
TEST_CASE("the exchange keeps its offer until a refresh, and what was taken is marked")
{
    InGame game("rich");
    ClientSpirit& spirits = ClientSpirit::Singleton();
    CHECK(spirits.IsNeedGetInfo());
    spirits.SendMsgGetExchangeList();
    game.Frames(3);
    REQUIRE(spirits.ExchangeInfo());
    // Looks the list up again on each call, so that it is the current one even if an answer has
    // replaced the exchange info. The info must exist, which the REQUIRE above makes sure of.
    const auto offers = [&]() -> const auto& { return spirits.ExchangeInfo()->listItems; };
    // Adds both counters, so the check at the end does not depend on which of them a refresh
    // raises.
    const auto refreshes = [&] { return spirits.ExchangeInfo()->alreadyRefreshCount + spirits.ExchangeInfo()->freeRefreshCount; };
    const auto refresh = [&] {
        spirits.SendMsgExchangeRefresh();
        game.Frames(3);
    };
    // The offers differ from draw to draw, so up to four refreshes look for a locked one. If none
    // turns up, the REQUIRE ends the case.
    for (int draw = 0; draw < 4 && std::ranges::none_of(offers(), &ClientSpiritExchangeItem::bUnlock); ++draw)
        refresh(); // Most offers have rare goods, which are locked.
    const auto rare = std::ranges::find_if(offers(), &ClientSpiritExchangeItem::bUnlock);
    REQUIRE(rare != offers().end());
    // The ID is copied because the iterator may not outlive the next answer. From here on the
    // offer is found by its ID.
    const u16 id = rare->exchangeID;
    const auto item = [&] { return *std::ranges::find(offers(), id, &ClientSpiritExchangeItem::exchangeID); };
    // An exchange of a locked offer must leave it untouched, so bValid stays true.
    spirits.SendMsgExchange(id);
    game.Frames(3);
    CHECK(item().bValid);
    // Both requests go out before any frame runs, so the exchange succeeds only if they are
    // handled in the order in which they were sent.
    spirits.SendMsgExchangeUnlock(id);
    spirits.SendMsgExchange(id);
    game.Frames(3);
    CHECK_FALSE(item().bUnlock);
    CHECK_FALSE(item().bValid);

    const int earlier = refreshes();
    refresh();
    CHECK(std::ranges::all_of(offers(), &ClientSpiritExchangeItem::bValid));
    CHECK(refreshes() == earlier + 1);
}

TEST_CASE("ten eggs cost ten coins")
{
    InGame game("rich");
    std::size_t hatched = 0;
    Lifetime listening;
    // Adds up the rows over the answers, so ten spirits count as ten whether they come together or
    // in parts.
    Messenger::AddListener(ClientSpirit::Str_OnSpiritHatchRes,
        listening([&](ESpriteHatchRes, const std::vector<u16>& rows) { hatched += rows.size(); }));
    const u64 coins = game.Me().Count(eConsumeItemType::SpriteHatchCoin);
    ClientSpirit::Singleton().SendMsgHatch(ESpriteHatchType::ESpriteHatchType_Ten, 1);
    game.Frames(3);
    CHECK(hatched == 10);
    CHECK(game.Me().Count(eConsumeItemType::SpriteHatchCoin) == coins - 10);
}

TEST_CASE("the city's points follow the server, and each change makes a new record")
{
    InGame game;
    ClientSpirit& spirits = ClientSpirit::Singleton();
    std::string told;
    Lifetime listening;
    Messenger::AddListener(ClientSpirit::Str_OnRefreshSpriteNewPoint,
        listening([&](const std::vector<u16>& points) { told += "new" + std::to_string(points.size()) + " "; }));
    Messenger::AddListener(ClientSpirit::Str_OnChangeSpritePointState, listening([&](u16) { told += "fight "; }));
    Messenger::AddListener(ClientSpirit::Str_OnRemoveSpriteCityPoint, listening([&](u16) { told += "gone "; }));
    const auto state = [&](u16 point, ESpriteRefreshPointState change) {
        GameMsg_S2C_SyncSpriteRefreshPointState msg;
        msg.m_nPoint = point;
        msg.m_nState = change;
        game.Push(msg);
    };
    GameMsg_S2C_SyncSpriteRefreshPoint sync;
    game.Push(sync); // An empty one tells nobody.
    sync.m_mapPoints.Set(4, {101, ESpriteCatchMode::ESpriteCatchMode_Destiny, false});
    sync.m_mapPoints.Set(7, {201, ESpriteCatchMode::ESpriteCatchMode_SlotMachine, false});
    game.Push(sync);
    // Holding the old record keeps its memory in use. A new record therefore cannot get the same
    // address, and the comparison of pointers after the second sync proves that it is a new one,
    // although the contents are equal.
    const Shared<ClientSpiritRefreshPoint> before = spirits.GetSpiritPoint(4);
    REQUIRE(before);
    CHECK(before->CatchType == eSpiritCatchType::Destiny);
    game.Push(sync);
    CHECK(spirits.GetSpiritPoint(4) != before);
    state(4, ESpriteRefreshPointState::ESpriteRefreshPointState_Fighting);
    CHECK(spirits.GetSpiritPoint(4)->IsFighting);
    state(4, ESpriteRefreshPointState::ESpriteRefreshPointState_Destroy);
    CHECK_FALSE(spirits.GetSpiritPoint(4));
    CHECK(spirits.ListSpiritPoint().size() == 1);
    // The two full syncs report both points, even the second one, which changes nothing. The empty
    // sync leaves no word here.
    CHECK(told == "new2 new2 fight gone ");
}
