/*
 * Walks through one purchase in the designer shop: find a style, buy it, be asked before buying it
 * twice, then look at it on the other sex. Taps drive the window, and gems and bag are compared
 * after the reward has been shown.
 */
#include "client/config/items/ItemTables.h"
#include "client/progress/designershop/UI_DesignerShopWnd.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

TEST_CASE("a style of the designer shop is paid at its discount, and worn by the other sex only on trial")
{
    InGame game("new", [](World::Player& me) { me.Give(eConsumeItemType::Gem, 1000); });
    Modules::UI::UI_DesignerShopWnd::Create();
    game.Touch("ui_designer_shop/m_btnSeries");
    game.Touch("ui_designer_shop/m_tag/Tab3");
    game.Touch("ui_designer_shop/m_ctrlMall/m_grid/0"); // Candy Parade
    game.Touch("ui_designer_shop/m_ctrlBuy/m_grid/2");
    CHECK(InGame::TextOf("ui_designer_shop/m_labelName") == "Honey Sunday");
    CHECK(InGame::TextOf("ui_designer_shop/m_labelCount") == "4");
    CHECK(InGame::TextOf("ui_designer_shop/m_labelPrice") == "144");
    // Read after the style is chosen and before buying, so the difference is just the 144 on the
    // label.
    const u64 gems = game.Me().Count(eConsumeItemType::Gem);
    game.Touch("ui_designer_shop/m_btnBuy");
    game.ReadKey("是否确定购买?");
    game.Touch("UI_MessageBox/m_BtnOK");
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK_FALSE(InGame::Sees("UI_MessageTips/m_BuyRoot")); // The stamp does not cover what was bought.
    CHECK(game.Me().Count(eConsumeItemType::Gem) == gems - 144);
    CHECK(game.Me().Count(50003) == 1);
    World::TakeReceivedItems(game);
    CHECK(InGame::Sees("ui_designer_shop/m_ctrlBuy/m_grid/2/m_bought"));
    game.Touch("ui_designer_shop/m_btnBuy");
    // The question is a different one now that the style is owned. Cancelling closes it without
    // paying and frees the button for the other sex.
    game.ReadKey("已经拥有，是否重复购买?");
    game.Touch("UI_MessageBox/m_BtnCancel");
    game.Touch("ui_designer_shop/m_btnSex");
    game.UntilPreviews();
    CHECK_FALSE(InGame::Sees("ui_designer_shop/m_btnBuy"));
}
