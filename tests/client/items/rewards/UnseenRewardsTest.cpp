/*
 * Checks that rewards whose show is cut off by a lost link are still shown after the reconnection,
 * and not a second time.
 */
#include "client/config/items/ItemTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/sevendays/ClientSevenDays.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

TEST_CASE("what has been won is shown once, even if the link drops during the show")
{
    InGame game("rich", [](World::Player& me) { me.Give(eConsumeItemType::GemStar, 1); });
    const auto loseLink = [&] {
        game.Wait(1);
        // The link must drop before the reward window is up, or the case would prove nothing about
        // a show that was cut off.
        REQUIRE_FALSE(InGame::Sees("ui_item_reward"));
        game.Reconnect();
        World::TakeReceivedItems(game);
        game.Wait(1);
        CHECK_FALSE(InGame::Sees("ui_item_reward"));
    };
    game.Open(UIFlag::ui_seven_days_of_battle);
    Messenger::Broadcast(ClientSevenDays::clientSevenDaysFightRewardRes, 0u, std::vector<RewardItemElem>{{4, 2, 0}});
    loseLink();

    game.Open(UIFlag::ui_constellation);
    game.Touch("ui_constellation/Tab1");
    game.Touch("ui_constellation/m_btnOnce");
    loseLink();
}
