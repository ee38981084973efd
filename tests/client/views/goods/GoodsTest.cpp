/*
 * Follows the window of received items from the first cell to the last touch, and checks how an
 * icon words its count and time. Rewards given to Create while others are shown are queued, and a
 * touch leads on to them once the cells have appeared. An item that the tables lack takes no place
 * in the rows, and it hides an icon.
 */
#include <doctest/doctest.h>

#include "tests/InGame.h"

#include "client/config/items/ItemTables.h"
#include "client/role/bag/ClientItem.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

using Modules::UI::UI_ItemRewardWnd;
using Modules::UI::UIManager;

TEST_CASE("received items appear one by one, and rewards that arrive meanwhile wait for their turn")
{
    InGame game;
    UI_ItemRewardWnd::Create(
        {{58005, 1}, {21003, 1, 7 * 86400}, {999'999, 1}, {3, 50}, {1, 2000}, {301, 3}, {35002, 1}, {20011, 1, 3600}});
    UI_ItemRewardWnd::Create({{7, 4}});
    game.Touch("ui_item_reward/m_btnFroGuide");
    CHECK(UIManager::IsUIShowing(UIFlag::ui_item_reward)); // Its cells are still appearing.
    game.Wait(1.5);
    game.Picture("goods_rewards");
    CHECK(game.TextOf("ui_item_reward/Row0/0/m_dayLabel") == Localization::Get("ItemBag_Forever"));
    CHECK(game.TextOf("ui_item_reward/Row0/1/m_dayLabel") == "7" + Localization::Get("ItemBag_Day"));
    CHECK(game.TextOf("ui_item_reward/Row0/2/m_countLabel") == "50"); // The unknown item is left out.
    CHECK_FALSE(game.Sees("ui_item_reward/Row0/2/m_dayLabel"));
    CHECK(game.Sees("ui_item_reward/Row0/0/m_goodBg"));
    // Eight items less the unknown one leave seven, so the last cell is 6; the numbers run on from
    // row to row.
    CHECK(game.Sees("ui_item_reward/Row1/6"));

    game.Touch("ui_item_reward/m_btnFroGuide");
    game.Read("Horn");
    // A single cell stands in the middle of its row.
    CHECK(game.Seek("ui_item_reward/Row0/0")->LocalPosition().x == 0);
    CHECK_FALSE(UI_ItemRewardWnd::IsClickMask());
    // The new cell needs time to appear before a touch counts.
    game.Wait(0.5);
    game.Touch("ui_item_reward/m_btnFroGuide");
    CHECK(UI_ItemRewardWnd::IsClickMask());
}

TEST_CASE("a third row of received items lifts the rows")
{
    InGame game;
    UI_ItemRewardWnd::Create(std::vector<RewardItemElem>(13, {301, 1}));
    // Read before the third row has come, as the starting point for the lift.
    const float before = game.Find("ui_item_reward/m_btnFroGuide").Parent()->FindBelow("m_Root")->LocalPosition().y;
    game.Until("the last cell", [&] { return game.Sees("ui_item_reward/Row2/12"); });
    CHECK(game.Seek("ui_item_reward/m_Root")->LocalPosition().y == before + 200);
}

TEST_CASE("an icon tells the time left of a stack in the bag, and hides for an unknown item")
{
    // The ten minutes above three days keep the stack from falling to two whole days while the
    // test runs.
    InGame game("new", [](World::Player& player) { player.Give(21001, 1, 3 * 86400 + 600); });
    UI_ItemRewardWnd::Create({{7, 1}});
    // Borrows the cell of an open reward window, only to have a live icon to fill.
    GoodsItemCtrl& icon = *game.Find("ui_item_reward/Row0/0").Get<GoodsItemCtrl>();
    icon.Show(ClientItem::Singleton().GetItemByItemID(21001), true, false, false);
    CHECK(game.TextOf("ui_item_reward/Row0/0/m_dayLabel") == "3" + Localization::Get("ItemBag_Day"));
    CHECK(icon.CountLabel().m_text.empty());
    CHECK(game.Sees("ui_item_reward/m_receivedSpirit"));
    icon.Show(RewardItemElem{999'999, 1});
    CHECK_FALSE(icon.Object().ActiveSelf());
}
