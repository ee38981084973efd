/*
 * Walks through the mall as an ordered list of stations, touching widgets by path and waiting
 * until the client shows the result. A station normally works on the windows the one before it
 * left open, so the purchase needs the open cart, and the cart needs the look tried on earlier.
 * The two flagged true start by themselves: the first enters the mall, the mystic one closes the
 * gold exchange if it is still there.
 */
#include "client/items/shops/UI_ShopMysticWnd.h"
#include "client/role/look/ClientClothGroups.h"
#include "world/tour/Chapter.h"
#include "world/tour/windows/ShoppingSteps.h"

namespace World {

namespace {

const std::vector<Station> kMallStations = {
    {"featured", "a veteran enters the mall", EnterMall, true},
    {"packs", "the model wears the pack in the middle",
        [](Tour& tour) {
            tour.Touch("ui_mall/m_subTabs1/Tab1");
            tour.Read("Starlight Gown");
            tour.UntilPreviews();
        }},
    {"make-up", "the camera moves to the face",
        [](Tour& tour) {
            tour.Touch("ui_mall/Cosmetics");
            tour.TouchText("Party Stickers");
            tour.UntilPreviews();
        }},
    {"try-on", "she tries on a dress and a hair style",
        [](Tour& tour) {
            tour.Touch("ui_mall/m_BtnRefresh");
            tour.Touch("ui_mall/Clothing");
            tour.TouchText("Snow Kitten Bob");
            tour.TouchText("Starlight Gown");
            tour.UntilPreviews();
        }},
    {"cart", "the whole look lies in the cart",
        [](Tour& tour) {
            tour.Touch("ui_mall/m_BtnBuyAll");
            tour.Touch("ui_shopping_cart/m_CheckBoxTimeliness2");
        }},
    {"worn", "she has bought the look and wears it",
        [](Tour& tour) {
            tour.Touch("ui_shopping_cart/m_BtnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            // The purchase counts as done once item 58005 is in the current cloth group. Waiting
            // for the previews alone could end on the model as it looked before.
            tour.Until("the new outfit", [] { return ClientClothGroups::Singleton().IsInCurrentClothGroup(58005); });
            tour.UntilPreviews();
        }},
    {"for-him", "a boy's model shows what she could send",
        [](Tour& tour) {
            tour.Touch("ui_mall/m_BtnSex");
            tour.TouchText("White Tuxedo");
            tour.UntilPreviews();
        }},
    {"gold", "the bar's button exchanges gems for gold",
        [](Tour& tour) {
            tour.Touch("ui_mall/m_BtnBuyGold");
            tour.Touch("ui_buy_gold/btnOK");
        }},
    {"mystic", "the mystic shop sells packages for a limited time",
        [](Tour& tour) {
            // The gold station leaves the exchange open above the mall, so both have to be closed,
            // the upper one first. Without it there is nothing to close.
            if (Tour::Sees("ui_buy_gold")) {
                tour.Touch("ui_buy_gold/btnCannel");
                tour.Touch("ui_mall/m_BtnGoBack");
            }
            Modules::UI::UI_ShopMysticWnd::CreateUI(); // The top bar never shows its button.
            tour.Touch("ui_shop_mystic/tagRoot/#1");
        },
        true},
    {"received", "she receives a package",
        [](Tour& tour) {
            tour.Touch("ui_shop_mystic/btn_Buy");
            // Either window may come first. Waiting for the items alone would stall while the
            // warning still has to be confirmed.
            tour.Until("a warning or the items", [] { return Tour::Sees("ui_repeat_buy_tip") || Tour::Sees("ui_item_reward"); });
            if (Tour::Sees("ui_repeat_buy_tip"))
                tour.Touch("ui_repeat_buy_tip/btnOK");
            tour.Find("ui_item_reward/Row0/3");
        }},
};
const Chapter kMallChapter("mall", "rich", kMallStations);

} // namespace

} // namespace World
