/*
 * These cases check the player's own record and the profiles of others: attributes, payments,
 * profile changes, decorations and cached profiles. Most log in to the demo world, send requests
 * through the client's singletons and compare the client's data once the answers are in. Some push
 * server messages themselves, or silence or slow the world, to control which answer comes when.
 * The pure calculations run on plain tables of cases.
 */
#include <doctest/doctest.h>

#include "client/config/player/ProfileTables.h"
#include "client/core/app/GameApp.h"
#include "client/items/shops/ClientPurchases.h"
#include "client/progress/growth/ClientGrowthLine.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/others/ProfileRequest.h"
#include "client/role/record/ClientBeautify.h"
#include "client/role/record/ClientDressup.h"
#include "client/role/record/ClientFlight.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/role/record/GemPayment.h"
#include "client/role/record/Purse.h"
#include "engine/ui/Localization.h"
#include "tests/InGame.h"

TEST_CASE("attribute changes reach the own role only, and quick level changes read as one")
{
    InGame game;
    ClientPlayer& player = ClientPlayer::Singleton();
    const auto change = [&](u32 roleID, u16 level) {
        GameMsg_S2C_RefreshAttrChange msg;
        msg.roleID = roleID;
        msg.level = level;
        // Gold follows the level, so it shows which message was applied.
        msg.gold = 7u * level;
        game.Push(msg);
    };
    change(0, 2);
    change(player.RoleID(), 3);
    // This comes last and would leave level 9 and 63 gold if it reached the own role. Instead
    // level 3 and 7 × 3 = 21 gold remain.
    change(player.RoleID() + 1, 9);
    CHECK(player.RoleInfo()->Level() == 3);
    CHECK(player.RoleInfo()->GoldCount() == 21);
    CHECK(player.OldLevel() == 1);
    CHECK(player.NewLevel() == 3);
    // Reading the old and the new level uses them up: the checks above got 1 and 3, and a second
    // read gives 0 for both. Another read before those checks would break them.
    CHECK(player.OldLevel() + player.NewLevel() == 0);
    CHECK(ClientGrowthLine::Singleton().GrowthLineRedPoints() == std::vector<u32>{1, 3, 5, 7});
}

TEST_CASE("gems pay for missing pt, rounded down, but nothing is free")
{
    // For a price of 250 with 100 held, 150 are missing; at 100 per gem that is 1.5, rounded down
    // to 1. A lack of 4 at 10 per gem costs no gem. With nothing held, a price of 60 still costs 1
    // gem instead of none, and a price of 0 costs nothing. The last row needs more than 32 bits.
    const struct {
        u64 m_price, m_held, m_perGem, m_own, m_gems;
    } payments[] = {{250, 100, 100, 100, 1}, {105, 101, 10, 101, 0}, {80, 200, 100, 80, 0}, {60, 0, 100, 0, 1}, {0, 0, 100, 0, 0},
        {u64{1} << 40, 0, 1, 0, u64{1} << 40}};
    for (const auto& [price, held, perGem, own, gems] : payments) {
        CAPTURE(price);
        const GemPayment payment = GemPayment::Of(price, held, perGem);
        CHECK(std::pair(payment.m_own, payment.m_gems) == std::pair(own, gems));
    }

    Game game;
    ClientPlayer& player = ClientPlayer::Singleton();
    // No login fills the role here, so the test makes the record that the purse reads.
    player.m_RoleInfo = MakeShared<RoleInfoData>();
    player.m_RoleInfo->m_nPt = 100;
    // When the player can't pay, the purse reports the whole need of 250 as pt and no gems, rather
    // than the split of 100 pt and 1 gem that it gives when 5 gems are there.
    const struct {
        u32 m_gems, m_need;
        bool m_isEnough;
        u32 m_pt, m_costGems;
    } cases[] = {{0, 80, true, 80, 0}, {5, 250, true, 100, 1}, {0, 250, false, 250, 0}};
    for (const auto& [gems, need, isEnough, pt, costGems] : cases) {
        player.m_RoleInfo->m_nGem = gems;
        u32 paidPt = 0, paidGems = 0;
        CHECK(Purse::CheckPtAndGemIsEnough(need, paidPt, paidGems) == isEnough);
        CHECK(std::pair(paidPt, paidGems) == std::pair(pt, costGems));
    }
}

TEST_CASE("the profile changes when the server agrees, and stays when it refuses")
{
    InGame game("rich");
    ClientPlayer& player = ClientPlayer::Singleton();
    // This reference is read after the answers, so it relies on the client changing the role data
    // in place instead of replacing the object.
    const RoleInfoData& role = *player.RoleInfo();
    const u32 gems = role.GemCount();
    const std::string birthday = role.Birthday();
    Lifetime life;
    // An empty value means that no answer came, which the check against false below tells apart
    // from a refusal.
    std::optional<bool> isBirthdayTaken;
    GameMsg_C2S_ChangeBirthday impossible;
    impossible.m_szYear = "2001";
    impossible.m_szMonth = "13";
    impossible.m_szDay = "40";

    // Five requests go out without a frame between them, the one to be refused first. Its refusal
    // must not spoil the answers to the others.
    player.SendMsgChangeBirthday(impossible, life([&](bool isTaken) { isBirthdayTaken = isTaken; }));
    ClientDressup::Singleton().SendMsgChangeHeadFrame(37001);
    ClientDressup::Singleton().SendMsgChangeTheme(38001);
    player.SendMsgChangeMood(2);
    player.SendMsgChangeNickName("Starling", false);
    game.ReadKey("CHANGEROLENAME_SUCCESS");
    CHECK(role.RoleName() == "Starling");
    // The requests together cost 200 gems.
    CHECK(role.GemCount() == gems - 200);
    CHECK(role.Mood() == 2);
    CHECK(ClientDressup::Singleton().GetCurrDressedUp().m_nTheme == 38001);
    CHECK(isBirthdayTaken == false);
    CHECK(role.Birthday() == birthday);

    // The server refuses this unknown frame, so the frame accepted above must stay and the wait
    // mask must go.
    ClientDressup::Singleton().SendMsgChangeHeadFrame(424242);
    game.ReadKey("204");
    CHECK(role.HeadFrame() == 37001);
    CHECK_FALSE(game.Sees(InGame::kWaitMask));
}

TEST_CASE("frames and backgrounds list the defaults first, then what is owned")
{
    // Items are separated by a bar, each with its count after a comma.
    InGame game("new", [](World::Player& me) { me.Give("37002,1|38003,1"); });
    const std::vector<HeadFramData> frames = ClientDressup::AllHeadFrame();
    // The order is the default, then the owned frame, then one of which the player has none.
    CHECK(frames.at(0).isDefault);
    CHECK(frames.at(1).m_HeadframeConfig->f_HeadframeID == 37002);
    CHECK(frames.at(2).m_Have == 0);
    CHECK(ClientDressup::GetDressUpGoods().at(2).m_ItemID == 38003);
}

TEST_CASE("purchases, flights and the growth line go through the world")
{
    InGame game("rich", [](World::Player& me) { me.Give(21001); });
    ClientPurchases::Singleton().SendMsgPurchaseShopInfo(2);
    ClientFlight::Singleton().SendMsgActivateFlightItem(21001);
    ClientGrowthLine::Singleton().SendMsgGetGrowthLineInfo();
    game.Frames(2);
    CHECK(ClientPurchases::Singleton().GetPurchaseShopBuyCount(2) == 1);
    CHECK(ClientFlight::Singleton().isActivatedFlyItem(21001));

    REQUIRE(ClientGrowthLine::Singleton().HasAllRedPointGrowthLine());
    // The loop runs over a copy, since taking a reward changes the growth line's state on the
    // client.
    for (const u32 function : std::vector(ClientGrowthLine::Singleton().GrowthLineRedPoints())) {
        ClientGrowthLine::Singleton().SendMsgGetGrowthLineReward(function);
        game.Frames(2);
        CHECK_FALSE(ClientGrowthLine::Singleton().HasGrowthLine(function));
    }
    CHECK(ClientGrowthLine::Singleton().GrowthLineGetAll());
}

TEST_CASE("a profile is cached for a minute, and only the newest request is answered")
{
    InGame game;
    const Own<ProfileRequest> request = New<ProfileRequest>();
    std::vector<Shared<OtherPlayerInfo>> arrived;
    Lifetime life;
    const auto ask = [&](u32 roleID) {
        return request->Ask(roleID, life([&](const Shared<OtherPlayerInfo>& profile) { arrived.push_back(profile); }));
    };
    World::Player& resident = game.Resident(1);

    // Role 0 is turned down at once, without a request to wait for.
    CHECK_FALSE(ask(0));
    ask(game.Resident(0).Id());
    // The second question replaces the first before either is answered, so one profile arrives,
    // and it is that of resident 1.
    ask(resident.Id());
    game.Frames(2);
    REQUIRE(arrived.size() == 1);
    CHECK(arrived[0]->Name() == resident.Name());
    CHECK(arrived[0]->Equip().size() == resident.Worn().size());

    // At an age of exactly 60 seconds the profile still comes from the cache, within the call and
    // without a frame. At 61 it is no longer given out.
    ServerClock::SetSavedServerTime(arrived[0]->InitTime + 60);
    ask(resident.Id());
    CHECK(arrived.size() == 2);
    ServerClock::SetSavedServerTime(arrived[0]->InitTime + 61);
    CHECK_FALSE(ClientProfiles::Singleton().GetOtherPlayerInfo(resident.Id()));
}

TEST_CASE("profiles that are fetched in the background do not disturb the one for which the player waits")
{
    InGame game("rich");
    // The world stays silent on profile requests, so the test decides when each answer comes.
    game.GetWorld().Ignore<GameMsg_C2S_GetPlayerInfo>();
    ClientProfiles& profiles = ClientProfiles::Singleton();
    World::Player &early = game.Resident(2), &awaited = game.Resident(3), &late = game.Resident(4);
    const auto answer = [&](World::Player& other) {
        GameMsg_S2C_GetPlayerInfoRes reply;
        reply.m_Info = other.PublicProfile();
        game.Push(reply);
        CHECK(profiles.GetOtherPlayerInfo(other.Id()));
    };
    // Background requests stand before and after the awaited one, so the client can't tell the
    // answers apart by order alone.
    profiles.GetOtherPlayerInfoInBackground(early.Id());
    profiles.SendMsgGetOtherPlayerInfo(awaited.Id());
    profiles.GetOtherPlayerInfoInBackground(late.Id());
    answer(early);
    CHECK(game.Sees(InGame::kWaitMask));
    bool isAnswered = false;
    // The case runs from the top once for each branch, so the second branch starts with a new
    // login and no answer.
    SUBCASE("It comes")
    {
        answer(awaited);
        CHECK_FALSE(game.Sees(InGame::kWaitMask));
        isAnswered = true;
    }
    SUBCASE("It does not come") {}
    // This passes the client's time limit. The mask is gone in both branches, but the message
    // about a missing answer shows only if the awaited profile did not come. The late background
    // request is open in both and must not cause it.
    game.Wait(10.2);
    CHECK_FALSE(game.Sees(InGame::kWaitMask));
    CHECK(InGame::Reads(Localization::Get("Request_NoAnswer")) != isAnswered);
    answer(late);
}

TEST_CASE("profiles that are fetched in the background may come late")
{
    InGame game("rich");
    // The answers take longer than the 10.2 seconds after which the case above finds an awaited
    // request given up.
    game.SlowDown({11, 11});
    ClientProfiles& profiles = ClientProfiles::Singleton();
    for (const int resident : {2, 3})
        profiles.GetOtherPlayerInfoInBackground(game.Resident(resident).Id());
    game.Wait(12);
    for (const int resident : {2, 3})
        CHECK(profiles.GetOtherPlayerInfo(game.Resident(resident).Id()));
}

TEST_CASE("the where-is text names rooms that can be followed")
{
    InGame game;
    // Being named and being followable are separate: the hall has a name but can't be followed.
    // The last row has a room type that can be followed, but the player is offline. The room
    // number 7 is padded to three digits.
    const struct {
        bool m_isOnline;
        u8 m_roomType;
        const char* m_ending;
        bool m_canTrace;
    } cases[] = {{true, 1, " - Room 007", true}, {true, 0, " - Hall", false}, {true, 56, " - Palm Beach", true},
        {true, 58, "Can't be followed", false}, {false, 1, "Can't be followed", false}};
    for (const auto& [isOnline, roomType, ending, expected] : cases) {
        bool canTrace = false;
        const std::string text =
            OtherPlayerInfo({.m_nCurLine = 1, .m_nRoomId = 7, .m_nRoomType = roomType, .m_bIsOnline = isOnline}, 0)
                .GetPositionString(canTrace);
        CHECK_MESSAGE(text.ends_with(ending), text);
        CHECK(canTrace == expected);
    }
}

TEST_CASE("only the card choices that were sent are confirmed, and none outlasts the logout")
{
    InGame game("rich");
    ClientBeautify::Singleton().BuyDecorate(EBeautifySetting::ChatBubble, 2);
    game.Frames(2);
    CHECK(ClientBeautify::Singleton().isUnlock(EBeautifySetting::ChatBubble, 2));

    ClientBeautify::Singleton().mineNewDecorateDic.Set(EBeautifySetting::ChatBubble, 2);
    ClientBeautify::Singleton().UseDecorate();
    // This choice is made after the request has left but before its answer. The answer must
    // confirm what was sent, not what is chosen by then.
    ClientBeautify::Singleton().mineNewDecorateDic.Set(EBeautifySetting::CardUp, 1);
    game.Frames(2);
    CHECK(ClientBeautify::Singleton().isUsed(EBeautifySetting::ChatBubble, 2));
    CHECK_FALSE(ClientBeautify::Singleton().isUsed(EBeautifySetting::CardUp, 1));

    Quovella::GameApp::Singleton().BackToLogin();
    game.Frames(2);
    CHECK(ClientBeautify::Singleton().mineNewDecorateDic.empty());
    CHECK(ClientBeautify::Singleton().unlockedList().empty());
    CHECK_FALSE(FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Photo));
    CHECK(ClientItem::Singleton().GetItemAllCount(37001) == 0);
}

TEST_CASE("role data without its attributes ends the link with a message")
{
    InGame game;
    game.Push(GameMsg_S2C_CreateRoleSuc());
    game.Find("UI_MessageBox/m_BtnOK");
}
