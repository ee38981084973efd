/*
 * Runs the bar of shortcut buttons: it binds each to its window, script or jump, shows or hides
 * the ones that depend on activities, folds the menu and builds the red dots. InitWndOnAwake sets
 * the click handlers, RegisterMessage follows later changes and hands buttons to the function
 * locks, and OnShowWnd reads the state that holds at that moment. The fold state in m_isOpenMenu
 * ties the parts together: SetIsOpenMenu writes it, and the arrow's dot reads it to tell whether
 * news is out of sight.
 */
#include "client/room/city/hud/UI_WorldUpButtonWnd.h"

#include "client/config/progress/ActivityTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/Named.h"
#include "client/idol/groups/IdolTables.h"
#include "client/items/shops/ClientMysticShop.h"
#include "client/items/shops/UI_ShopMysticWnd.h"
#include "client/jumps/CommonFunJump.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/jumps/ScriptCalls.h"
#include "client/progress/activities/ActivityEvents.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/designershop/UI_DesignerShopWnd.h"
#include "client/progress/vip/ClientVIP.h"
#include "client/progress/vip/VIPEvents.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/room/RoomEvents.h"
#include "client/room/map/WorldMapView.h"
#include "client/settings/Setting.h"
#include "client/social/couples/ClientCouple.h"
#include "client/ui/animation/SlidingPanel.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "client/unlock/MenuLocks.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_WorldUpButtonWnd, ui_world_up_button, ui_world)

namespace {

constexpr std::string_view kFirstChargeWnd = "UI_QVActivity_FirstChargeWnd";
// A page of ui_vip, passed as the window's data.
constexpr i32 kSpecialPackPage = 3;
constexpr i32 kSpecialGiftActivity = 23;

void OpenShop()
{
    // While ui_world is showing, the shop is entered as a building of the map; elsewhere its
    // window opens directly.
    if (UIManager::IsUIShowing(UIFlag::ui_world))
        WorldMapView::OpenBuilding(WorldMapView::BuildingType::Mall);
    else
        UIManager::Open(UIFlag::ui_mall);
}

/// Returns a script's red-dot condition, which is empty if the script lacks it.
LittleRedPoint::Condition ScriptCondition(eFuncOpenKey key, std::string_view table, std::string_view function)
{
    // The script is looked up once, when the dots are built. The empty result makes
    // GetLittleRedPoint leave out the row.
    if (!ScriptCalls::Has(table, function))
        return {};
    // The lambda copies the string views but not their characters, so callers must pass text that
    // outlives the dot, such as literals. The lock is tested first, and a locked function never
    // reaches the script.
    return [=] { return FuncOpenManager::IsEnabled(key) && ScriptCalls::Holds(table, function); };
}

} // namespace

void UI_WorldUpButtonWnd::InitWndOnAwake()
{
    using enum UIFlag;
    // Two handlers work on this window, the menu's and the idol activity's; the others use only
    // singletons and static calls.
    const std::pair<SceneObject*, Callback<SceneObject*>> clicks[] = {
        {m_btnRecharge.Get(), [] { ClientVIP::TryOpenFirstChargeWnd(); }},
        {m_BtnActivity.Get(), [] { ScriptCalls::Show("UI_QVActivityFullScreenWnd"); }},
        {m_BtnShop.Get(), [] { OpenShop(); }},
        {m_BtnWishingWell.Get(), [] { QVFuncJumpHelper::Jump(QVFuncJumpType::WndWishingWell); }},
        {m_btnOpenMenu.Get(), m_life([this] { SetIsOpenMenu(!IsOpenMenu()); })},
        {m_BtnSpecialGift.Get(), [] { UIManager::Open(ui_vip, {.data = kSpecialPackPage}); }},
        {m_BtnStarLight.Get(), [] { UIManager::Open(ui_star_light); }},
        {m_ComeAcrossBtn.Get(), [] { UIManager::Open(ui_come_across); }},
        {m_BtnBlindBox.Get(), [] { UI_DesignerShopWnd::Create(); }},
        {m_BtnNewFlash.Get(), [] { UIManager::Open(ui_newflash_billboard); }},
        {m_btnStarsign.Get(), [] { UIManager::Open(ui_constellation, {.previous = ui_world}); }},
        {m_BtnFishExchange.Get(), [] { ScriptCalls::Show("UI_Activity_FishExchangeWnd"); }},
        {m_BtnShowMystic.Get(), [] { UI_ShopMysticWnd::CreateUI(); }},
        {m_slotMachine.Get(), [] { UIManager::Open(ui_qv_ads_slot_machine, {.previous = ui_world}); }},
        {m_btnSevenLogin.Get(), [] { QVFuncJumpHelper::Jump(QVFuncJumpType::WndSevenDaysLogin); }},
        {m_BtnIdolActivity.Get(), {this, &UI_WorldUpButtonWnd::OnClickIdolActivity}},
    };
    for (const auto& [button, handler] : clicks)
        UIEventListener::Get(*button).m_onClick.Set(handler);
}

void UI_WorldUpButtonWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    // The events report that something else needs the screen, so the flag is turned round: true
    // hides the bar and false brings it back.
    for (const Event<bool>& event : {Events::Str_IsShowGodBlessUI, Events::Str_IsShowFishUI, RoomEvents::str_ChangeFlightStateUI})
        Messenger::AddListener(event, m_shown([this](bool isBusy) { SetIsShow(!isBusy); }));
    Messenger::AddListener(
        Events::Activity_StarLightIsShow, m_shown([this](bool isOpen) { ShowButton(*m_BtnStarLight, isOpen); }));
    Messenger::AddListener(
        Events::Activity_IdolFestivalIsShow, m_shown([this](bool isOpen) { ShowButton(*m_BtnIdolActivity, isOpen); }));
    // OnShowWnd does not touch the special gift's button, so its state changes here, when the list
    // of opened activities arrives.
    Messenger::AddListener(Events::OnActivityGettedOpeningIDs, m_shown([this] {
        ShowButton(*m_BtnSpecialGift, ScriptCalls::Holds("ClientActivity", "IsActOpened", kSpecialGiftActivity));
    }));
    Messenger::AddListener(VIPEvents::OnRefreshCharge, {m_shown, this, &UI_WorldUpButtonWnd::RefreshChargeButton});
    // The buttons for star light, the idol activity and the special gift are not registered,
    // because ShowButton decides about them.
    FuncOpenManager& locks = FuncOpenManager::Singleton();
    locks.UIRegisterBtn(eFuncOpenKey::Activity, m_BtnActivity.Get());
    locks.UIRegisterBtn(eFuncOpenKey::Mall, m_BtnShop.Get());
    locks.UIRegisterBtn(eFuncOpenKey::WishingWell, m_BtnWishingWell.Get());
    locks.UIRegisterBtn(MenuLocks::kComeAcross, m_ComeAcrossBtn.Get());
    locks.UIRegisterBtn(MenuLocks::kDesignerShop, m_BtnBlindBox.Get());
    locks.UIRegisterBtn(MenuLocks::kSlotMachine, m_slotMachine.Get());
    locks.UIRegisterBtn(MenuLocks::kNewsFlash, m_BtnNewFlash.Get());
    locks.UIRegisterBtn(MenuLocks::kStarChart, m_btnStarsign.Get());
}

void UI_WorldUpButtonWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    CommonFunJump::Singleton().guideGrowthTagIndex = 0;
    // The events in RegisterMessage tell only of later changes, so the present state has to be
    // read on showing.
    ShowButton(*m_BtnStarLight, ClientActivity::Singleton().IsOpenStarLight());
    ShowButton(*m_BtnIdolActivity, ClientActivity::IdolRoad_ExchangeIsOpen());
    for (SceneObject* button : {m_BtnFishExchange.Get(), m_BtnShowMystic.Get()})
        ShowButton(*button, false);
    // Without a number in the data, the anchor keeps the offset it has. Data of 40 sets the offset
    // to 40.
    if (const std::optional<i32> top = wndData.Number<i32>())
        m_WidgetAnchor->m_top.m_offset = *top;
    RefreshChargeButton();
    // The activity's name comes from the first row of the table; with an empty table the label
    // stays as it is.
    if (const auto& rows = Config_t_activity_idolroad_constant::Singleton().Array; !rows.empty())
        m_IdolActivityName->SetKey(std::string(rows.front().f_Activity_Name_old));
    // Each showing starts unfolded. Where the figures need the space, Director_Room folds the bar
    // at the end of the frame, after this line has run.
    SetIsOpenMenu(true);
}

void UI_WorldUpButtonWnd::ClickWish() { UIManager::Open(UIFlag::ui_wishingwell, {.previous = UIFlag::ui_world}); }
void UI_WorldUpButtonWnd::OnClickBingoBtn() { ScriptCalls::Show("UI_Activity_BingoWnd"); }

void UI_WorldUpButtonWnd::OnClickIdolActivity()
{
    ClientActivity& activities = ClientActivity::Singleton();
    const auto open = [] { UIManager::Open(UIFlag::ui_idol_activity); };
    // The window is not opened directly but handed to the request as its callback. The request for
    // recycling carries no callback, so with only recycling open, this method opens no window.
    if (activities.IdolRoad_ExchangeIsOpen())
        activities.SendMsgGetActivityExchangeInfo(ClientActivity::kIdolRoadExchange, m_shown(open));
    if (activities.IdolRoad_RecycleIsOpen())
        activities.SendMsgGetRecycleInfo();
}

bool UI_WorldUpButtonWnd::CheckFestivalNeedShowRedLittlePoint() const
{
    const ClientActivity& activities = ClientActivity::Singleton();
    // An exchange counts when the bag holds enough of its material, its reminder is switched on
    // and its limit is not used up. The reminder is off by default, so an exchange that the player
    // never marked lights nothing. With a limit of 5, a count of 4 passes and 5 fails; a limit of
    // 0 means that there is none.
    const auto canBeMade = [&activities](const Row<Item_t_activity_exchange>& row) {
        const RewardItemElem material = row->Material();
        return ClientItem::Singleton().GetItemAllCount(material.m_nItemID) >= material.m_nCount &&
               Setting<bool>(row->PreferencesKey(), false, SettingScope::Server).Get() &&
               (row->f_LimitNum == 0 || activities.GetExchangeCount(row->f_Type, row->f_ID) < row->f_LimitNum);
    };
    return activities.IdolRoad_ExchangeIsOpen() &&
           std::ranges::any_of(
               Config_t_activity_exchange::Singleton().GetItemsByActivityType(ClientActivity::kIdolRoadExchange), canBeMade);
}

void UI_WorldUpButtonWnd::LoadEffect(UIWidget& parent, std::string_view effectName)
{
    // A deque keeps its elements in place when it grows at the end, so slots handed out earlier
    // stay valid. A vector could move them.
    ShowEffectOver(m_effects.emplace_back(), effectName, parent);
}

void UI_WorldUpButtonWnd::ShowButton(SceneObject& button, bool isShown)
{
    button.SetActive(isShown);
    // The grid does not follow SetActive by itself here; without this call a hidden button would
    // leave a gap and a new one could stand in the wrong place.
    m_UpBtnRootGrid->Reposition();
}

// The flag, the slide and the arrow change together, so other code should come through here and
// not move the panel itself. The arrow is turned by 180 degrees while the menu is open.
void UI_WorldUpButtonWnd::SetIsOpenMenu(bool isOpen)
{
    m_isOpenMenu = isOpen;
    SlidePanel(*m_anim, isOpen);
    m_btnOpenMenu->ChildAt(0).SetLocalAngles({0, 0, isOpen ? 180 : 0});
}

void UI_WorldUpButtonWnd::SetIsShowFoldButton(bool isShown) { m_btnOpenMenu->SetActive(isShown); }

// The text is a key and follows HasCharged: the first charge is advertised until one has been
// made, and plain recharging after that.
void UI_WorldUpButtonWnd::RefreshChargeButton() { m_labelRecharge->SetKey(ClientVIP::Singleton().HasCharged ? "充值" : "首充"); }

std::vector<ILittleRedPoint*> UI_WorldUpButtonWnd::GetLittleRedPoint()
{
    using enum eFuncOpenKey;
    using Dots = LittleRedPointHelper;
    const struct {
        SceneObject& m_button;
        eFuncOpenKey m_key;
        LittleRedPoint::Condition m_holds;
        // A row with false here still gets a dot on its button, but its condition is not added to
        // those that light the arrow.
        bool m_lightsArrow = true;
    } rows[] = {
        {*m_ComeAcrossBtn, None, [] { return ClientCouple::Singleton().ShowMeetRedPoint(); }},
        {*m_BtnStarLight, None, [] { return Dots::Holds(RedDotTopic::StarAvenue); }, false},
        {*m_BtnIdolActivity, None, [this] { return CheckFestivalNeedShowRedLittlePoint(); }},
        {*m_BtnActivity, Activity, ScriptCondition(Activity, "ActivityLittleRedPoint", "ShowRedPoint_Activity")},
        {*m_btnRecharge, Recharge, ScriptCondition(Recharge, kFirstChargeWnd, "IsShowRedPoint")},
        {*m_btnSevenLogin, None,
            [] {
                return Dots::Holds(RedDotTopic::SevenDays) ||
                       ScriptCalls::Holds("UI_USAActivity_SevenDaysLoginWnd", "IsShowRedPoint");
            }},
        {*m_BtnWishingWell, WishingWell, Dots::ShowRedPoint_WishingWell},
    };
    // Check-in and the mystic shop have no row above, so in this window only the arrow can
    // announce them.
    std::vector<LittleRedPoint::Condition> news{
        [] { return Dots::Holds(RedDotTopic::CheckIn) || ClientMysticShop::Singleton().isNeedShowRedPoint(); },
        [] { return Dots::Holds(RedDotTopic::SevenDays) && Dots::Holds(RedDotTopic::StarAvenue); }};
    std::vector<ILittleRedPoint*> dots;
    for (const auto& row : rows) {
        if (!row.m_holds)
            continue;
        // A higher depth is drawn in front, so the dot lies just over the button's picture: a
        // sprite at depth 10 gives a dot at 11.
        const int depth = Named<UIWidget>(row.m_button, "Sprite").m_depth + 1;
        LittleRedPoint* dot = LittleRedPoint::Create(row.m_key, row.m_button, row.m_holds, depth, {22, 22, 0});
        dots.push_back(dot);
        if (row.m_lightsArrow)
            news.push_back(row.m_holds);
    }
    // The conditions are copied because the local vector ends with this method while the dot goes
    // on asking. The copy must follow the loop, or the rows' conditions would be missing. An open
    // menu answers false at once, since its buttons show their own dots.
    const auto hasFoldedNews = [this, news] {
        return !IsOpenMenu() && std::ranges::any_of(news, [](const auto& holds) { return holds(); });
    };
    dots.push_back(LittleRedPoint::Create(None, *m_btnOpenMenu->Get<UIWidget>(), hasFoldedNews, Vec3(16, 16, 0)));
    return dots;
}

} // namespace Modules::UI
