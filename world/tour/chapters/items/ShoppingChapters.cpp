/*
 * Plays two runs through the mall, one by a rich character who searches, buys, dyes and sends
 * goods, and one by a newcomer who runs short of gold and gems. Stations drive the windows by
 * touch, then compare the result with the client's bag, purse and cloth groups or with another
 * resident's belongings. Most of them continue from the windows left by the station before. Those
 * flagged true open what they need themselves, after closing leftovers where there can be some.
 */
#include "client/core/UIFlag.h"
#include "client/protocol/items/MallMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/look/ClientDiscolor.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/UIMessageMgr.h"
#include "world/tour/Chapter.h"
#include "world/tour/places/Beach.h"
#include "world/tour/windows/BagSteps.h"
#include "world/tour/windows/NewLogin.h"
#include "world/tour/windows/ShoppingSteps.h"

namespace World {

namespace {

constexpr u32 kKittenBob = 50006, kGalaSuit = 18001;

bool WearsDyedHair()
{
    // Both halves are needed: the hair style has to be in the current cloth group and also have a
    // dye equipped. The same test runs after saving and again after the new login, where it shows
    // that both facts came back with the role.
    return ClientClothGroups::Singleton().IsInCurrentClothGroup(kKittenBob) &&
           ClientDiscolor::Singleton().EquipedDiscolor(kKittenBob);
}

u64 GoldInPurse() { return Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Gold); }

const std::vector<Station> kShoppingStations = {
    {"search", "she searches the mall for a hair style",
        [](Tour& tour) {
            EnterMall(tour);
            tour.Touch("ui_mall/m_BtnFind");
            tour.Type("ui_mall_filtrate/input", "Snow Kitten Bob");
        },
        true},
    {"cart", "she tries it on and puts it into the cart",
        [](Tour& tour) {
            tour.Touch("ui_mall_filtrate/btnFiltrate");
            tour.Touch("ui_mall/m_TxIcon");
            tour.UntilPreviews();
            tour.Touch("ui_mall/m_BtnAddShoppingCar");
            tour.Touch("ui_mall/m_BtnOpenCar");
            tour.Touch("ui_shopping_cart/m_CheckBoxTimeliness2");
        }},
    {"refused", "a refused purchase leaves the cart and the purse as they were",
        [](Tour& tour) {
            // Points and ware are noted before the purchase is tried, as they are what the refused
            // state is compared with.
            const u64 points = tour.Me().Role().m_nPt;
            const std::string ware = Tour::TextOf("ui_shopping_cart/m_LabelName");
            // The refusal has to be set up before the button sends the request. It is meant for
            // the next purchase alone, so the same touches succeed in the following station.
            tour.RefuseNext<GameMsg_C2S_Mall_Buy>(kNotPossible);
            tour.Touch("ui_shopping_cart/m_BtnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Find("UI_MessageBox/m_BtnOnlyOK");
            // Nothing should change here, so this condition would hold even before the answer.
            // Finding the box with the single button first makes the comparison happen after the
            // refusal.
            tour.Until("the same cart and purse", [&] {
                return Tour::TextOf("ui_shopping_cart/m_LabelName") == ware &&
                       Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Pt) == points;
            });
        }},
    {"bought", "the second attempt buys it",
        [](Tour& tour) {
            tour.Touch("UI_MessageBox/m_BtnOnlyOK");
            tour.Touch("ui_shopping_cart/m_BtnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            // Exactly one, not at least one: with none in the bag before, this also shows that the
            // refused attempt delivered nothing.
            tour.Until("the hair style in the bag", [] { return ClientItem::Singleton().GetItemAllCount(kKittenBob) == 1; });
            tour.UntilGone("ui_shopping_cart");
        }},
    {"dye", "she keeps it on, and dyes it in the workshop",
        [](Tour& tour) {
            tour.Touch("ui_mall/m_BtnGoBack");
            // Leaving the mall with the hair style on raises a question first. The world's buttons
            // are touched once the mall has gone after the confirmation.
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.UntilGone("ui_mall");
            tour.Touch("ui_world/m_btnMoreFunc");
            tour.Touch("ui_world/m_btnDrawColor");
            tour.Touch("m_TagClothingManager/Kind1");
            tour.Drag("m_diyList/50004", {0, 300});
            // The entries are named by item id, so this path becomes m_diyList/50006. The list is
            // dragged by another entry beforehand.
            tour.Touch(Format("m_diyList/{0}", kKittenBob));
            tour.UntilPreviews();
            tour.Drag("m_RightRoot/m_Slider0", {90, 0});
            tour.Touch("m_RightRoot/m_SpriteSave");
            tour.Until("the dyed hair", WearsDyedHair);
        }},
    {"kept", "after a new login she still wears it, in its new colour",
        [](Tour& tour) {
            LogInAnew(tour, "rich");
            OpenBag(tour);
            tour.Until("the dyed hair", WearsDyedHair);
        }},
    {"present", "she picks a suit and the friend who gets it",
        [](Tour& tour) {
            // The bag is open if the login station has just run, and it has to go before the mall
            // is entered.
            if (Tour::Sees("ui_bag"))
                tour.Touch("ui_bag/m_BtnGoBack");
            EnterMall(tour);
            tour.Touch("ui_mall/m_BtnSex");
            PickGoods(tour, "Gala Suit");
            tour.Touch("ui_mall/m_BtnSendGoods");
            tour.Touch("ui_shopping_cart/m_BtnSend");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Touch("ui_shopping_cart/m_ContentHelper/#1/m_CheckBox");
        },
        true},
    {"sent", "the friend has it",
        [](Tour& tour) {
            // Counting the suits of both residents avoids having to know which of them the ticked
            // entry stands for. If they hold 0 and 2, before is 2 and the wait ends at 3, whoever
            // receives it. The lambda counts anew at each call, so it must not be replaced by a
            // stored number.
            const auto held = [&] { return tour.Resident(1).Count(kGalaSuit) + tour.Resident(3).Count(kGalaSuit); };
            const u64 before = held();
            tour.Touch("ui_shopping_cart/m_BtnSendFriend");
            tour.ReadKey("Mall_Send_Complete");
            tour.Until("the suit in the friend's bag", [&] { return held() == before + 1; });
        }},
    {"souvenirs", "on the beach the mall offers the country's packs",
        [](Tour& tour) {
            // The sent station leaves its message box above the mall. The box is confirmed first,
            // then the mall is left.
            if (Tour::Sees("ui_mall")) {
                tour.Touch("UI_MessageBox/m_BtnOnlyOK");
                tour.Touch("ui_mall/m_BtnGoBack");
                tour.UntilGone("ui_mall");
            }
            // The order matters: the mall has to be opened while she is on the beach for the
            // country's packs to be on offer.
            VisitBeach(tour);
            EnterMall(tour);
            tour.Touch("ui_mall/m_subTabs0/Tab1");
            tour.UntilShown(UIFlag::ui_mall_gift_bag);
            tour.UntilPreviews();
        },
        true},
    {"contents", "she looks into one",
        [](Tour& tour) {
            tour.Touch("ui_mall_gift_bag/m_BtnRewardPreview");
            tour.UntilShown(UIFlag::ui_mall_gift_preview);
        }},
};
const Chapter kShoppingChapter("shopping", "rich", kShoppingStations);

const std::vector<Station> kPurseStations = {
    {"short", "a newcomer has too little gold for ten roses",
        [](Tour& tour) {
            EnterMall(tour);
            PickGoods(tour, "Red Rose");
            tour.Touch("ui_mall/m_BtnAddShoppingCar");
            tour.Touch("ui_mall/m_BtnOpenCar");
            // Eleven typed, then one touch of m_BtnSub, gives the ten roses, so typing and
            // stepping are both used.
            tour.Type("ui_shopping_cart/m_InputBuyCount", "11");
            tour.Touch("ui_shopping_cart/m_BtnSub");
            tour.Touch("ui_shopping_cart/m_BtnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.ReadKey("All_GoldNotEnough");
        },
        true},
    {"exchange", "the box leads her to the exchange",
        [](Tour& tour) {
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Find("ui_buy_gold/btnOK");
        }},
    {"roses", "with the new gold she buys them",
        [](Tour& tour) {
            // The gold is noted before the exchange and serves for two waits. Starting with 300,
            // the exchange brings 5300, and ten roses at 500 bring it back to 300. Both waits ask
            // for equality, so a changed price or exchange amount needs new numbers here.
            const u64 gold = GoldInPurse();
            tour.Touch("ui_buy_gold/btnOK");
            tour.Until("more gold", [&] { return GoldInPurse() == gold + 5000; });
            // The exchange lies above the cart, which is still open with the ten roses in it, so
            // the purchase can simply be repeated.
            tour.Touch("ui_buy_gold/btnCannel");
            tour.Touch("ui_shopping_cart/m_BtnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Until("the price to be paid", [&] { return GoldInPurse() == gold; });
            tour.UntilGone("ui_shopping_cart");
        }},
    {"gems", "her gems are too few for a gown",
        [](Tour& tour) {
            PickGoods(tour, "Starlight Gown");
            tour.Touch("ui_mall/m_BtnBuyAll");
            tour.Touch("ui_shopping_cart/m_BtnBuy");
            tour.Touch("UI_MessageBox/m_BtnOK");
            tour.ReadKey("All_GemNotEnough");
        }},
    {"horn", "she has no horn, and the chat offers her one",
        [](Tour& tour) {
            // Message box, cart and mall are closed from the top down. The touch on m_BtnRefresh
            // comes before leaving, and unlike in the dye station no question is answered
            // afterwards.
            if (Tour::Sees("ui_mall")) {
                tour.Touch("UI_MessageBox/m_BtnCancel");
                tour.Touch("ui_shopping_cart/m_BtnClose");
                tour.Touch("ui_mall/m_BtnRefresh");
                tour.Touch("ui_mall/m_BtnGoBack");
            }
            tour.Touch("ui_world_chat_ctrl/m_BtnOpenChat");
            tour.Touch("ui_chat/m_tabs/Tab2");
            tour.Type("ui_chat/m_InputContent", "Hello, everybody!");
            tour.Touch("ui_chat/m_BtnSendContent");
            // The quick purchase may open at once or after a message box has been confirmed. The
            // wait accepts both, and the touch below follows just in the second case.
            tour.Until("the offer", [] { return Tour::Sees("ui_quick_buy") || Tour::Sees("UI_MessageBox/m_BtnOK"); });
            if (!Tour::Sees("ui_quick_buy"))
                tour.Touch("UI_MessageBox/m_BtnOK");
            tour.Find("ui_quick_buy/m_BtnOK");
        },
        true},
    {"mail", "a mail holds a welcome present",
        [](Tour& tour) {
            // The chat lies under the quick purchase, so it is closed second.
            if (Tour::Sees("ui_quick_buy")) {
                tour.Touch("ui_quick_buy/m_BtnClose");
                tour.Touch("ui_chat/m_BtnClose");
            }
            tour.Touch("ui_world_chat_ctrl/m_BtnNewMail");
            tour.Touch("ui_society/m_MailGrid/0");
            tour.Find("ui_society/m_DetailView/m_BtnGetGoods");
        },
        true},
    {"attachment", "she takes it",
        [](Tour& tour) {
            // Noted before the present is taken, since the wait looks for a gain of exactly 2000
            // and would otherwise have no starting point.
            const u64 gold = GoldInPurse();
            tour.Touch("ui_society/m_DetailView/m_BtnGetGoods");
            tour.Until("the mail's gold", [&] { return GoldInPurse() == gold + 2000; });
            tour.Find("ui_item_reward/Row0/2");
        }},
};
const Chapter kPurseChapter("purse", "new", kPurseStations);

} // namespace

} // namespace World
