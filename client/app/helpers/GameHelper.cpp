/*
 * Gathers the small services that windows share: searching the object tree, icons and prices,
 * quick purchases, birthdays and star signs, widget coordinates, and the player's own figure in a
 * preview. Most functions keep no state and pass the work on to singletons of the mall, the role
 * or the interface. Purchases and figures finish later, in a callback; until then a wait mask is
 * up, tied to the life of whoever owns the request so that it cannot outlast it.
 */
#include "client/ui/helpers/GameHelper.h"

#include <cmath>

#include "client/assets/AssetItems.h"
#include "client/config/items/ItemTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/CameraLayer.h"
#include "client/core/time/GameDay.h"
#include "client/figures/preview/controls/UIPlayerCtrl.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/mall/ShoppingCartData.h"
#include "client/protocol/items/MallMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/Purse.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/Tellings.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/unlock/FuncOpenManager.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Localization.h"

namespace {

using Modules::UI::UIMessageMgr;
using NewPlayer::UIPlayer;
using NewPlayer::UIPlayerCtrl;

constexpr float kWidgetWidth = 1280, kWidgetHeight = 720;

/// Month and day a hundredth each; the first days of January count as those of a thirteenth month.
constexpr float kConstellationBegins[] = {
    1.20f, 2.20f, 3.21f, 4.21f, 5.21f, 6.22f, 7.23f, 8.23f, 9.23f, 10.23f, 11.21f, 12.22f, 13.20f};

// QuickBuyItem checks the totals in this order, and the first currency that falls short ends the
// purchase.
constexpr MallCurrencyType kCurrencies[] = {MallCurrencyType::MallCurrencyType_Gem, MallCurrencyType::MallCurrencyType_Pt,
    MallCurrencyType::MallCurrencyType_Gold, MallCurrencyType::MallCurrencyTYpe_Star};

std::string_view SpriteOfCurrency(MallCurrencyType currency)
{
    // The range is checked before the lookup, so a bad value from the configuration throws here.
    if (currency < MallCurrencyType::Min || currency > MallCurrencyType::Max)
        throw std::invalid_argument(Format("Unknown currencyType: {0}", currency));
    return currency == MallCurrencyType::MallCurrencyTYpe_Star ? "new/goldStar" : CommonClass::GetCurrencySpriteName(currency);
}

void ShowView(UIPlayerCtrl& characterCtrl, UIPlayer& view)
{
    // A figure shown before keeps the camera it has.
    if (!view.uiPlayerCa())
        view.CreateRoleCamera(false);
    characterCtrl.SetTargetPlayer(&view);
}

} // namespace

// Leaves target as it was if nothing matches. A match ends the descent on its own branch only;
// siblings are still searched, so of several matches the last in depth-first order remains.
void GameHelper::FindChildRecursive(SceneObject* node, std::string_view name, SceneObject*& target)
{
    if (!node || name.empty())
        return;
    if (node->Name() == name) {
        target = node;
        return;
    }
    for (SceneObject* child : node->Children())
        FindChildRecursive(child, name, target);
}

// Appends to list without clearing it, parents before their children. Unlike FindChildRecursive it
// also looks below a match.
void GameHelper::FindChildrenRecursive(SceneObject* node, const std::vector<std::string>& names, std::vector<SceneObject*>& list)
{
    if (!node)
        return;
    if (std::ranges::find(names, node->Name()) != names.end())
        list.push_back(node);
    for (SceneObject* child : node->Children())
        FindChildrenRecursive(child, names, list);
}

// A null object, an empty name or an unknown layer is logged and changes nothing; the overload
// with a number passes over null silently.
void GameHelper::SetLayerRecursive(SceneObject* go, std::string_view layerName)
{
    const std::optional<CameraLayer> layer = FromName<CameraLayer>(layerName);
    if (!go || layerName.empty())
        Log::Error("!trans || string.IsNullOrEmpty(layerName)");
    else if (!layer)
        Log::Error("there is no layer named '{0}'", layerName);
    else
        go->SetLayerOfTree(static_cast<int>(*layer));
}

void GameHelper::SetLayerRecursive(SceneObject* go, int layer)
{
    if (go)
        go->SetLayerOfTree(layer);
}

std::vector<Shared<ClientItemData>> GameHelper::ParseItemList(std::string_view arrayString)
{
    return ReadGroups(arrayString, [](FieldReader& fields) { return ClientItemData::CreateItem(fields.Next<u32>()); });
}

std::vector<Shared<ClientItemData>> GameHelper::GetSelfEquip()
{
    std::vector<Shared<ClientItemData>> worn = ClientClothGroups::Singleton().GetCurrentEquipedCloth();
    // Callers can use every entry without a null check.
    std::erase(worn, nullptr);
    return worn;
}

Own<ImageAssetItem> GameHelper::LoadItemIcon(const Row<Item_t_item>& item, Callback<Shared<const Texture>> onLoaded)
{
    Own<ImageAssetItem> icon = New<ImageAssetItem>(
        Modules::UI::TextureFolders::Str_ItemIconFolderName, item->f_IconName.empty() ? "0_default" : item->f_IconName);
    // The callback captures a bare pointer to the icon and is therefore bound to the icon's own
    // life. The caller has to keep the returned icon until the picture has arrived.
    icon->Load(icon->GetLife()([icon = icon.get(), onLoaded = std::move(onLoaded)] { onLoaded(icon->TexObject()); }));
    return icon;
}

// When the mall has no offer the result is false, with price 0 and an empty icon.
bool GameHelper::TryGetPrice(u32 itemId, u32& price, std::string_view& icon)
{
    price = 0;
    icon = {};
    const Shared<ClientGoodsData> goods = ClientMall::Singleton().GetOffer(itemId);
    if (!goods)
        return false;
    price = goods->FirstPrice().m_CurrentPrice;
    icon = SpriteOfCurrency(goods->m_CurrencyType);
    return true;
}

// False means that nothing was bought or that the request was not accepted. True says only that it
// is under way; the outcome comes through onBought.
bool GameHelper::QuickBuyItem(
    u32 itemId, u16 count, ePriceType priceType, bool use, Callback<u8, const std::vector<RewardItemElem>&> onBought)
{
    using namespace Modules::UI;
    ClientMall& mall = ClientMall::Singleton();
    const Shared<ClientGoodsData> goods = mall.GetOffer(itemId);
    if (!goods) {
        Log::Error("此道具未加到商城配置中，id:  {0}", itemId);
        UIMessageMgr::ShowMessageTips(Localization::Get("此道具不是商品"));
        return false;
    }

    const OpenShoppingCartType cart = use ? OpenShoppingCartType::QuickBuyAndUse : OpenShoppingCartType::QuickBuy;
    ShoppingCartData& carts = ShoppingCartData::Singleton();
    (use ? carts.AddQuickBuyAndUseData(goods, priceType) : carts.SetQuickBuyData(goods, priceType))->m_BuyCount = count;
    // The totals depend on the goods and the count just put into the cart, so they are calculated
    // after those and before the purse is asked.
    carts.CalculateAllPrice(cart);
    for (const MallCurrencyType currency : kCurrencies)
        if (!Purse::CheckCurrencyEnoughAndTurnBuy(currency, carts.GetTotalPriceByType(currency)))
            return false;

    // The mask is the mall's: the purchase is under way, whatever becomes of who asked for it.
    const auto mask = std::make_shared<WaitMask>();
    // The mall gets only a weak pointer, while the reply's callback owns the mask; either of them
    // can take it down.
    mall.GetLife().AtEnd(std::weak_ptr<Endable>(mask));
    const auto onReturn = [mask, onBought](const GameMsg_S2C_Mall_BuyRes& msg) {
        mask->End();
        // After a refusal the mask still comes down, but onBought is not called.
        if (msg.m_nMsgCode == 0)
            onBought(msg.m_nBuyType, msg.m_listGift);
    };
    return mall.MallBuyGoods(cart, mall.GetLife()(onReturn));
}

std::string_view GameHelper::GetConsumeSpriteName(int type)
{
    constexpr std::string_view kSprites[] = {"new/gold", "new/pt", "new/gem"};
    // Types count from 1, so 1 is "new/gold" and 3 is "new/gem"; anything else gives an empty
    // name.
    return type >= 1 && type <= 3 ? kSprites[type - 1] : std::string_view();
}

bool GameHelper::IsOpen(int key) { return FuncOpenManager::IsEnabled(static_cast<eFuncOpenKey>(key)); }

void GameHelper::ParseBirthday(std::string_view strBirthday, int& year, int& month, int& date)
{
    // 19991231 splits into 1999, 12 and 31. Text that is no number gives zero for all three.
    const i32 value = ParseOrZero<i32>(strBirthday);
    year = value / 10'000;
    month = value % 10'000 / 100;
    date = value % 100;
}

bool GameHelper::GetMyBirthday(int& year, int& month, int& day)
{
    const std::string& birthday = ClientPlayer::Singleton().m_RoleInfo->m_strBirthday;
    // Without a birthday the outputs are still filled, with 1 January 2000, and only the result
    // tells the difference.
    ParseBirthday(birthday.empty() ? "20000101" : birthday, year, month, day);
    return !birthday.empty();
}

GameHelper::Constellation GameHelper::GetConstellation(int birthMonth, int birthDate)
{
    const float day = static_cast<float>(birthDate) / 100.0f;
    // 19 January becomes 13.19 and so falls into the twelfth range, which starts at 12.22 and ends
    // before 13.20. 20 January stays 1.20 and opens the first.
    const float date = day + static_cast<float>(birthMonth == 1 && birthDate < 20 ? 13 : birthMonth);
    for (int sign = 1; sign <= 12; ++sign)
        if (kConstellationBegins[sign - 1] <= date && date < kConstellationBegins[sign])
            return static_cast<Constellation>(sign);
    // Reached by dates outside the table, such as the month 0 that ParseBirthday gives for 0.
    return Constellation::Acrab;
}

std::string GameHelper::GetConstellationName(Constellation constellation)
{
    return Localization::Get(Format("Constellation_{0}", constellation));
}

// Measured by the server's clock, not the device's. There is no upper bound, so later times count
// too.
bool GameHelper::IsToday(const DateTime& time) { return time >= DayBegin(ServerClock::CurDtServerTime()); }

Vec2 GameHelper::GetWidgetSize()
{
    // A height of 0 is taken as 1 to avoid dividing by zero.
    const float aspect = static_cast<float>(Screen::Width()) / static_cast<float>(std::max(Screen::Height(), 1));
    // The size never falls below 1280 by 720 in either direction. A screen of 2400 by 1080 has the
    // aspect 2.22 and gives 1600 by 720; one of 1024 by 768 gives 1280 by 960.
    return aspect > 1.7777778f ? Vec2(aspect * kWidgetHeight, kWidgetHeight) : Vec2(kWidgetWidth, kWidgetWidth / aspect);
}

Vec3 GameHelper::TransformScreenPosToWidgetPos(const Vec3& screenPos)
{
    // Widget positions start from the middle: the centre of the screen becomes (0, 0), its far
    // edges half the widget size.
    return Vec3(GetWidgetSize() * (Vec2(screenPos) / Screen::Size() - 0.5f), 0);
}

void GameHelper::ShowSelfCharacter(UIPlayerCtrl& characterCtrl, Callback<> onFinished)
{
    // With a figure already there, onFinished runs inside this call; otherwise it runs after
    // loading.
    if (UIPlayer* shown = characterCtrl.TargetPlayer()) {
        ShowView(characterCtrl, *shown);
        onFinished();
        return;
    }
    const auto mask = std::make_shared<Modules::UI::WaitMask>();
    characterCtrl.GetLife().AtEnd(std::weak_ptr<Endable>(mask));
    // The control is captured by reference, which is valid only because the callback is bound to
    // the control's life.
    AppInterface::GetGUIModule().ShowSelfUIPlayer(characterCtrl.GetLife()([&characterCtrl, mask, onFinished](UIPlayer* view) {
        mask->End();
        if (!view)
            return; // it could not be loaded
        ShowView(characterCtrl, *view);
        onFinished();
    }));
}

void GameHelper::HideSelfCharacter(UIPlayerCtrl& characterCtrl)
{
    // The number is read from the figure, so it has to be destroyed before the control lets go of
    // it.
    if (const UIPlayer* shown = characterCtrl.TargetPlayer())
        AppInterface::GetGUIModule().DestroyUICharacter(shown->number);
    characterCtrl.SetTargetPlayer(nullptr);
}

void GameHelper::ShowMsgBoxWithCurrency(std::string_view content, MallCurrencyType currency, Callback<> ok, Callback<> cancel)
{
    Modules::UI::Tellings::Add();
    Messenger::Broadcast(
        MessengerEventDef::ShowMsgBoxAndCurrency, MsgBoxType::OKAndCancel, std::string(content), currency, ok, cancel);
}

void GameHelper::ShowErrorCodeWnd(u32 errorcode) { UIMessageMgr::ShowMessageBoxOnlyOK(Modules::UI::RefusalText(errorcode)); }
