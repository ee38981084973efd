/*
 * Plays the star avenue from the client's side: its two reward tracks, the ranking, the level shop
 * and the way from a weekly quest. The cases prepare a player or a reply, act through
 * ClientActivity or by touches, and compare the client's state, the windows and the world's own
 * player. Answer sets the reply to a coming request and Push delivers news unasked; frames must
 * pass before the result is read. Cases that edit the level table do so before the window opens.
 */
#include "client/config/ConfigAssetItem.h"
#include "client/config/items/ItemTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/progress/ActivityStarMessages.h"
#include "client/ui/widgets/lists/UIWrapContentHelper.h"
#include "engine/draw/TextLayout.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

TEST_CASE("the star avenue scrolls to the first unclaimed level and tells whether a reward waits")
{
    InGame game("new");
    const ClientActivity& avenue = ClientActivity::Singleton();
    CHECK(avenue.HasRewardsToReceive_StarLightRoad()); // Nothing is known yet, so the entrance invites.
    // The table hands out read-only rows, so the cast lets the test empty level 2 in place. Level
    // 2 then has nothing to give on the VIP track, which a search for the next reward must pass
    // over.
    auto& second = const_cast<Item_t_activity_starlight_level&>(*Config_t_activity_starlight_level::Singleton().GetConfig(2));
    second.f_StarlightRewardM = second.f_StarlightRewardF = {};

    // A start is the number of levels to pass over. With VIP level 1 claimed and level 2 empty it
    // is 2, so the track begins at level 3, whose reward still waits. With {1, 3} claimed it is 3
    // and nothing waits. Without a pass the VIP track counts for nothing, as the second row shows.
    // The last row lists its claims out of order on purpose.
    const struct {
        std::vector<u8> m_free, m_vip;
        u32 m_pass;
        bool m_waits;
        u8 m_freeStart, m_vipStart;
    } cases[] = {{{1, 2}, {}, 0, true, 2, 0}, {{1, 2, 3}, {}, 0, false, 3, 0}, {{1, 2, 3}, {1}, 2001, true, 3, 2},
        {{3, 1, 2}, {1, 3}, 2001, false, 3, 3}};
    for (const auto& row : cases) {
        GameMsg_S2C_ActivityGetStarAvenueRes reply;
        reply.m_starAvenue = {3, 50, row.m_pass, row.m_free, row.m_vip, 0};
        game.Answer<GameMsg_C2S_ActivityGetStarAvenue>(reply);
        ClientActivity::Singleton().GetStarAvenueInfo();
        game.Frames(3);
        CHECK(avenue.HasRewardsToReceive_StarLightRoad() == row.m_waits);
        CHECK(avenue.GetCommUnreceived() == row.m_freeStart);
        CHECK(avenue.GetVipUnreceived() == row.m_vipStart);
    }
    GameMsg_S2C_ActivityGetStarAvenueRes reply;
    reply.m_starAvenue = {3, 50, 2001, {}, {}, 0};
    game.Answer<GameMsg_C2S_ActivityGetStarAvenue>(reply);
    game.Open(UIFlag::ui_star_light);
    // Finding the first button proves that the track is filled. The missing button on level 2,
    // which is reached and unclaimed too, then means that it has no reward, not that it is yet to
    // be drawn.
    game.Find("ui_star_light/m_WrapContentVip/#1/m_GetButton");
    CHECK_FALSE(InGame::Sees("ui_star_light/m_WrapContentVip/#2/m_GetButton"));
}

TEST_CASE("whoever moves one track of the avenue moves the other along")
{
    InGame game("rich", [](World::Player& me) { me.State<ActivityStarAvenue>() = {}; });
    game.Touch("ui_world_up_button/m_BtnStarLight");
    game.UntilShown(UIFlag::ui_star_light);
    const auto scrolled = [](const std::string& track) {
        return InGame::Seek("ui_star_light/" + track)->Get<UIWrapContentHelper>()->WrapContent().Scrolled();
    };
    // Movement is measured on the common track whichever cell is dragged, so a drag on the VIP
    // cell passes only if the other track comes along. The second of waiting lets the scrolling
    // settle before the two are compared.
    const auto drag = [&](const std::string& cell, float way) {
        const float before = scrolled("m_WrapContentComm");
        game.Drag("ui_star_light/" + cell, {way, 0});
        game.Wait(1);
        CHECK(std::abs(scrolled("m_WrapContentComm") - before) > 50);
        CHECK(scrolled("m_WrapContentVip") == doctest::Approx(scrolled("m_WrapContentComm")));
    };
    drag("m_WrapContentVip/#4/m_SpriteAwardBottom", -300);
    drag("m_WrapContentComm/#4/m_GetButton", 150);

    // A new level must change the label but not pull the tracks away from where the player is
    // looking, hence the exact comparison below.
    const float looksAt = scrolled("m_WrapContentComm");
    GameMsg_S2C_ActivitySynStarAvenue news;
    news.m_nLevel = 2;
    game.Push(news);
    game.Frames(3);
    CHECK(game.TextOf("ui_star_light/m_LabelLevel") == "2");
    CHECK(scrolled("m_WrapContentComm") == looksAt);
}

TEST_CASE("the ranking shows the markup in a player's name as text")
{
    InGame game("rich");
    for (World::Player* resident : game.GetWorld().Residents())
        resident->Role().m_strRoleName = "[ff0000]" + resident->Name();
    game.Touch("ui_world_up_button/m_BtnStarLight");
    game.Touch("ui_star_light/TabRanking");
    game.Touch("ui_star_light/m_rankGrid/#2");
    // The search leaves out the opening bracket, so it doesn't depend on how the label keeps the
    // markup from taking effect.
    game.Until("the name", [] { return InGame::TextOf("ui_star_light/m_rankAvatarName").find("ff0000]") != std::string::npos; });

    // Coming back to the tab must select the first player again, not the one touched before. The
    // row keeps the raw name, so it goes through PlainText before it is compared with the label.
    game.Touch("ui_star_light/TabRoad");
    game.Touch("ui_star_light/TabRanking");
    const std::string first = ClientActivity::Singleton().currRowItemDataList.at(0).rowInfo.m_strName;
    game.Until("the first player", [&] { return InGame::TextOf("ui_star_light/m_rankAvatarName") == PlainText(first); });
}

TEST_CASE("an avenue without levels opens all the same")
{
    InGame game("rich");
    // A header alone gives a table without rows. The check that follows makes sure of it, since
    // with levels left this case would prove nothing.
    ConfigAssetItem::Singleton().SetConfig("t_activity_starlight_level", "header\n");
    REQUIRE(Config_t_activity_starlight_level::Singleton().Array.empty());
    game.Touch("ui_world_up_button/m_BtnStarLight");
    game.UntilShown(UIFlag::ui_star_light);
}

TEST_CASE("a player claims a level once, and buys only the levels that are left")
{
    InGame game("rich", [](World::Player& me) {
        // Paying out the whole stock leaves no star experience, and with levels 1 to 26 claimed
        // just level 27 waits.
        me.Pay(eConsumeItemType::StarExp, me.Count(eConsumeItemType::StarExp));
        ActivityStarAvenue& avenue = me.State<ActivityStarAvenue>();
        avenue.m_nLevel = 27;
        avenue.m_setNormalRecord.clear();
        for (u8 level = 1; level < 27; ++level)
            avenue.m_setNormalRecord.push_back(level);
    });
    game.Touch("ui_world_up_button/m_BtnStarLight");
    game.Touch("ui_star_light/m_WrapContentComm/m_GetButton");
    World::TakeReceivedItems(game);
    CHECK(game.Me().State<ActivityStarAvenue>().m_setNormalRecord.back() == 27);
    CHECK_FALSE(ClientActivity::Singleton().HasRewardsToReceive_StarLightRoad());

    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    game.Touch("ui_star_light/m_BtnBuyLevel");
    // This offer would go beyond the last level, so the player is asked whether to take what is
    // left: 27 + 3 = 30, for 230 gems.
    game.Touch("ui_level_buy/m_GridItemRoot/#2/m_BtnBuy");
    game.Read("only by 3");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.Read("Levels bought: 3/20");
    CHECK(ClientActivity::Singleton().Level() == 30);
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems - 230);
    // The earlier tip has to be gone before the refusal at level 30 is read.
    game.UntilGone(InGame::kTip);
    game.Touch("ui_level_buy/m_GridItemRoot/#1/m_BtnBuy");
    game.ReadKey("您的星光等级已达上限！");
}

TEST_CASE("a quest's way into the theatre stays shut for a beginner, and the avenue open")
{
    InGame game("new");
    game.Touch("ui_world_up_button/m_BtnStarLight");
    game.Touch("ui_star_light/TabTasks");
    game.Read("Perform 5 songs in the Starlight Theatre this week.");
    game.Touch("ui_star_light/m_weekGrid/#2/m_BtnGo");
    game.Read("Reach level 2 to unlock Starlight Theatre");
    // The second gives a wrongly opened window time to cover the quests.
    game.Wait(1);
    CHECK(InGame::Sees("ui_star_light/m_weekGrid"));
}
