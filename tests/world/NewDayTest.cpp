/*
 * Checks what changes at five in the morning, when the game's day begins. CheckNewDay uses up
 * daily things at night, passes the hour with or without a link, and expects them to be unused
 * again; two tests hand it their lists. The others look at things that reach across the hour: a
 * jump, a limited offer and open windows. The time is set on the world, and the client has to
 * learn of it, so frames must pass before its state is looked at.
 */
#include "client/config/items/ItemTables.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/shops/ClientPurchases.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/progress/checkin/ClientCheckIn.h"
#include "client/progress/sevendays/ClientSevenDays.h"
#include "client/progress/wishing/ClientWishingWell.h"
#include "client/protocol/progress/WorldTourMessages.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/diary/LoverDiaryWindows.h"
#include "client/social/groups/GroupFacilities.h"
#include "client/social/groups/GuardianGod.h"
#include "client/social/party/ClientParty.h"
#include "tests/InGame.h"
#include "world/areas/social/party/Parties.h"
#include "world/net/GameServer.h"

namespace {

constexpr i64 kNight = InGame::kStartTime + 12 * 3600, kMorning = kNight + 3 * 3600; // Two and five o'clock.

// The test needs m_isUsed to be false before m_use, true after it, and false again on the new day.
struct DailyThing {
    const char* m_what;
    std::function<void()> m_use;
    std::function<bool()> m_isUsed;
};

/// Uses everything at night, and lets the new day begin while the player stays in the game, or has lost the link.
void CheckNewDay(InGame& game, const std::vector<DailyThing>& things)
{
    bool isLinkLost = false;
    // doctest runs the whole test case again for each subcase, so the second pass begins with a
    // new game and unused things.
    SUBCASE("Online") {}
    SUBCASE("While the link is lost") { isLinkLost = true; }
    game.GetWorld().SetTime(kNight);
    // The client needs these frames to take over the new time before its state is read.
    game.Frames(2);
    for (const DailyThing& thing : things) {
        CAPTURE(thing.m_what);
        CHECK_FALSE(thing.m_isUsed());
        thing.m_use();
        game.Until(thing.m_what, thing.m_isUsed, 5);
    }
    // One second before five everything must still be used. This catches things that come anew too
    // early, or merely because the clock was moved.
    game.GetWorld().SetTime(kMorning - 1);
    game.Frames(5);
    for (const DailyThing& thing : things)
        CHECK_MESSAGE(thing.m_isUsed(), thing.m_what);
    // The link breaks a second before five, so the hour strikes while the player is away. She must
    // learn of it when she comes back.
    if (isLinkLost)
        for (const Own<World::Session>& session : game.GetWorld().Game().Sessions())
            session->Close();
    game.Wait(2);
    // The client reports the lost link in a box, and has its role again some time after the touch.
    if (isLinkLost)
        game.Touch("UI_MessageBox/m_BtnOK");
    game.Until("the role", [] { return ClientPlayer::Singleton().RoleInfo() != nullptr; });
    // The role comes first; this leaves time for the state of the other things to follow.
    game.Wait(2);
    for (const DailyThing& thing : things)
        CHECK_MESSAGE(!thing.m_isUsed(), thing.m_what);
}

} // namespace

TEST_CASE("whoever is online at five in the morning has everything anew that counts by the day")
{
    InGame game("rich");
    constexpr u32 kGold = 2;
    // The free wishes of both pools count together, so a wish in either of them shows as a smaller
    // sum than at the start.
    const auto freeWishes = [] {
        u32 left = 0;
        for (const eWishingWellType pool : {eWishingWellType::Sprite, eWishingWellType::Angel})
            left += ClientWishingWell::Singleton().GetWishingWellRecord(pool)->m_LeftFreeCount;
        return left;
    };
    const u32 wishes = freeWishes();
    // The list must be fetched beforehand, because the exchange below picks an offer from it.
    ClientSpirit::Singleton().SendMsgGetExchangeList();
    game.Frames(2);
    const auto offers = []() -> const auto& { return ClientSpirit::Singleton().ExchangeInfo()->listItems; };
    // An offer counts as open here while bUnlock is false.
    const auto open = [](const ClientSpiritExchangeItem& item) { return !item.bUnlock; };
    CheckNewDay(game,
        {
            {"the check-in", [] { ClientCheckIn::Singleton().CheckIn(); }, [] { return ClientCheckIn::Singleton().IsCheckIn(); }},
            {"the babies' puzzle", [] { ClientBaby::Singleton().OnGameFinished(0, {}); },
                [] { return ClientBaby::Singleton().GameFinished(); }},
            {"the group's card", [] { GroupFacilities::Singleton().SengMsgDanceGroupSign(); },
                [] { return !GroupFacilities::Singleton().CanSign; }},
            {"the prayer", [] { GuardianGod::Singleton().SendMsgGodPray(1); },
                [] { return !GuardianGod::Singleton().NowCanPay; }},
            {"the free wishes", [] { ClientWishingWell::Singleton().WishingWellCall(1, eWishingWellCallType::One); },
                [=] { return freeWishes() < wishes; }},
            {"the spirits' exchange",
                [=] { ClientSpirit::Singleton().SendMsgExchange(std::ranges::find_if(offers(), open)->exchangeID); },
                [=] {
                    // ExchangeInfo can be null for a while, and offers() would then read through
                    // it, so it is asked first.
                    return ClientSpirit::Singleton().ExchangeInfo() &&
                           std::ranges::count(offers(), false, &ClientSpiritExchangeItem::bValid) > 0;
                }},
            {"idol energy", [] { ClientIdol::Singleton().SendMsgBuyIdolEnergy(1); },
                [] { return ClientIdol::Singleton().IdolRoadInfo.m_daily.m_nBuyNum > 0; }},
            {"the diary's entries", [] { ClientCouple::Singleton().SendMsgCouplePublish(); },
                [] { return ClientCouple::Singleton().PublishCount() > 0; }},
            {"the yacht's games",
                [&] {
                    // No game on the yacht is played. The count is set in the world, and the
                    // client merely fetches it.
                    game.Me().State<World::PartyDay>().m_games = 1;
                    ClientParty::Singleton().SendMsgGetPartyInfo();
                },
                [] { return ClientParty::Singleton().GameTimes > 0; }},
            {"gold for gems", [] { ClientPurchases::Singleton().SendMsgPurchaseShopInfo(kGold); },
                [] { return ClientPurchases::Singleton().GetPurchaseShopBuyCount(kGold) > 0; }},
            {"the challenge's offers", [] { ClientChallenge::Singleton().SendMsgRefreshGoodList(); },
                [] { return ClientChallenge::Singleton().exchangeRefreshTimes > 0; }},
        });
}

TEST_CASE("a newcomer who is online at five in the morning may meet somebody again, and has reached the second of the seven days")
{
    InGame game("new");
    CHECK(ClientSevenDays::Singleton().DayNum() == 1);
    const auto meetings = [] { return ClientCouple::Singleton().CurrMeetInfo().m_nCount; };
    // The count goes down with use. Its first value is taken when the list is built, before
    // CheckNewDay starts, so "used" means lower than that.
    CheckNewDay(game, {{"the meetings", [] { ClientCouple::Singleton().SendMsg_Meet_Match(); },
                          [=, before = meetings()] { return meetings() < before; }}});
    CHECK(ClientSevenDays::Singleton().DayNum() == 2);
}

TEST_CASE("a parachute jump over five in the morning brings its coins, and a limited offer ends on its day")
{
    constexpr u32 kLimited = 31021;
    InGame game("rich");
    const auto end = [] { return ClientMall::Singleton().GetGoodsByID(kLimited)->m_CloseSellTime; };
    const auto before = end();
    CHECK(before > kMorning);
    // The jump begins one second before five and ends about one second after it. Its finish must
    // still be accepted on the new day.
    game.GetWorld().SetTime(kMorning - 1);
    CHECK(game.Me().Ask(GameMsg_C2S_WorldTour_Parachuting(false)));
    game.Wait(2);
    CHECK(game.Me().Ask(GameMsg_C2S_WorldTour_ParachutingFinish(5)));
    game.GetWorld().MoveToLine(game.Me(), 2);
    game.Wait(1);
    // Neither the new day nor the move to another line may shift the end of the offer.
    CHECK(end() == before);
}

TEST_CASE("open windows follow the new day")
{
    InGame game("rich");
    // Opens a window 30 seconds before five on the given day and then sets the clock to five, so
    // the window has to renew itself while it is open.
    const auto passNight = [&](int days, const std::function<void()>& open) {
        const i64 morning = kMorning + days * i64{86'400};
        game.GetWorld().SetTime(morning - 30);
        game.Frames(2);
        open();
        game.GetWorld().SetTime(morning);
        game.Wait(1);
    };
    passNight(0, [&] {
        Modules::UI::UI_LoverDiaryWnd::CreateOwn();
        game.Touch("ui_lover_diary/m_btnCheckIn");
        game.UntilGone("ui_lover_diary/m_btnCheckIn");
    });
    // The button vanished with the check-in of the old day. Finding it again shows that the open
    // window offers the next one.
    game.Find("ui_lover_diary/m_btnCheckIn");
    game.Touch("ui_lover_diary/m_btnClose");

    const ClientActivity& activities = ClientActivity::Singleton();
    i64 left = 0;
    std::string text;
    passNight(1, [&] {
        game.Open(UIFlag::ui_special_gift);
        CHECK(activities.SpecialGiftNotEnded(left, text));
        // The window was opened 30 seconds before five, so less than a minute may be left if the
        // offers end with the game's day.
        CHECK(left < 60);
    });
    CHECK(activities.SpecialGiftNotEnded(left, text)); // The next week's offers have come.
    game.Touch("ui_special_gift/m_btnClose");

    // This night leads into the first of January. The calendar has changed at midnight, but the
    // title must say December until five o'clock, as the month follows the game's day.
    passNight(5, [&] {
        game.Open(UIFlag::ui_checkin);
        CHECK(InGame::TextOf("ui_checkin/m_LabelTitle") == "December Check-in");
    });
    CHECK(InGame::TextOf("ui_checkin/m_LabelTitle") == "January Check-in");
}
