/*
 * Runs the city's HUD from one table, which ties a function's key to its button, its way of
 * showing a lock and the action that opens it. A click carries only the key, and the lock is
 * tested at that moment, so the drawn locks are mere display. They are drawn again from the lock
 * configuration whenever the window is reset, the level is refreshed or the language changes.
 * Whether the panels are in or out follows from the city director and the world map, and ResetWnd
 * must run after either changes.
 */
#include "client/room/city/hud/UI_QVWorldWnd.h"

#include "client/app/login/line/UI_ChangeLineWnd.h"
#include "client/config/player/LevelTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/scene/Named.h"
#include "client/idol/groups/ElectionRules.h"
#include "client/jumps/CommonFunJump.h"
#include "client/player/pinch/UI_PinchFaceWnd.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/room/home/CourtyardRooms.h"
#include "client/room/map/WorldMapController.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/animation/SlidingPanel.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "client/unlock/MenuLocks.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIKeyTouch.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_QVWorldWnd, ui_world)

using Quovella::Director_QVMainCity;

struct UI_QVWorldWnd::Function {
    // Sprite replaces the button's picture with a lock, and Tile blackens the picture and hangs a
    // padlock on the button. NotDrawn shows nothing, but a click is still checked by TryOpenFunc.
    enum class Lock { Sprite, Tile, NotDrawn };

    eFuncOpenKey m_key;
    // A pointer to member names the button without a window, so one static table can serve
    // whichever window is open.
    Bound<SceneObject> UI_QVWorldWnd::*m_button;
    Lock m_lock;
    // The picture to put back when the function is unlocked. Only Lock::Sprite reads it, so the
    // other rows leave it empty.
    std::string_view m_sprite;
    void (*m_open)();
};

namespace {

// The windows are template arguments so that each instance is a plain function without parameters,
// as m_open requires.
template <UIFlag window, UIFlag previous = UIFlag::none>
void OpenFromHud()
{
    UIManager::Open(window, {.previous = previous});
}

template <void (Director_QVMainCity::*operation)()>
void AskCity()
{
    // Without a current city director the click does nothing.
    if (const Ref<Director_QVMainCity> city = Director_QVMainCity::Current())
        (city.Get()->*operation)();
}

void OpenRank()
{
    // The HUD is named as the window to return to only when no room window is current.
    UIManager::Open(UIFlag::ui_rank, {.previous = CommonFunJump::GetCurrentRoomUIWnd() ? UIFlag::none : UIFlag::ui_world});
}

UISprite& IconOf(const SceneObject& button) { return Named<UISprite>(button, "Icon"); }

/// Returns whether a row of the lock table belongs to something that is not on the HUD.
bool IsLockedElsewhere(eFuncOpenKey key)
{
    using enum eFuncOpenKey;
    // ResetLockStatus passes over these keys in silence. A new row of the lock table needs an
    // entry here, in Functions() or in MenuLocks, or each redraw logs an error.
    return std::ranges::count(std::array{None, Activity, Mall, WishingWell, Recharge, Constellation, Arena, IdolStudent,
                                  IdolTrone, Baby, Illustration, eFuncOpenKey{ElectionRules::kLevelLock}, BuildGroup, Max},
               key) > 0;
}

} // namespace

/* static */ std::span<const UI_QVWorldWnd::Function> UI_QVWorldWnd::Functions()
{
    using enum eFuncOpenKey;
    using enum UIFlag;
    using enum Function::Lock;
    using W = UI_QVWorldWnd;
    constexpr i32 kTaskTab = 2;
    // Keys must be unique, since both lookups take the first match. The order of the rows does not
    // matter. The array is static because the returned span only points to it.
    static const Function kFunctions[] = {
        {GuideGrowth, &W::m_btnGuider, Sprite, "help", OpenFromHud<ui_guide_growth>},
        {CheckIn, &W::m_btnCheckin, Sprite, "sign", OpenFromHud<ui_checkin>},
        {Rank, &W::m_btnRank, Sprite, "rank", OpenRank},
        {StarlightThreatre, &W::m_btnPerformance, Tile, {}, OpenFromHud<ui_starlight_theatre>},
        {Spirit, &W::m_btnElfCity, Tile, {},
            [] {
                if (const auto city = Director_QVMainCity::Current())
                    city->EnterSpiritCity();
            }},
        {DanceGroup, &W::m_btnRace, Tile, {},
            [] {
                if (const auto city = Director_QVMainCity::Current())
                    city->TryEnterDanceGroupRoom();
            }},
        {Idol, &W::m_btnIdol, Tile, {},
            [] {
                if (const auto city = Director_QVMainCity::Current())
                    city->GoIdol();
            }},
        {Bag, &W::m_btnBag, Sprite, "bag", OpenFromHud<ui_bag, ui_world>},
        {Task, &W::m_btnMission, Sprite, "task", [] { UIManager::Open(ui_task, {.data = i32{kTaskTab}}); }},
        {Society, &W::m_btnSocity, Sprite, "social", OpenFromHud<ui_society, ui_world>},
        {Honor, &W::m_btnAchievement, NotDrawn, {}, OpenFromHud<ui_honor, ui_world>},
        {Marray, &W::m_btnLove, Tile, {}, OpenFromHud<ui_marry_lobby, ui_world>},
        {PinchFace, &W::m_btnPinchFace, Sprite, "beautiful", UI_PinchFaceWnd::Create},
        {ClothCombine, &W::m_btnCombine, Sprite, "composite", OpenFromHud<ui_magic_shop, ui_bag>},
        {ClothDrawColor, &W::m_btnDrawColor, Sprite, "DIY",
            [] { UIManager::Open(ui_magic_shop, {.data = true, .previous = ui_bag}); }},
    };
    return kFunctions;
}

void UI_QVWorldWnd::InitWndOnAwake()
{
    const auto onClick = [](SceneObject& button, Callback<SceneObject*> handler) {
        UIEventListener::Get(button).m_onClick.Set(std::move(handler));
    };
    // The handler keeps the key and not the row. TryOpenFunc finds the row again after it has
    // checked the lock.
    for (const Function& function : Functions())
        onClick(*(this->*function.m_button), m_life([this, key = function.m_key] { TryOpenFunc(key); }));
    // The buttons from here on are not in the table, so they act at once, with no lock check in
    // this window.
    onClick(*m_btnDancingHall, [] { OpenFromHud<UIFlag::ui_select_room, UIFlag::ui_world>(); });
    onClick(*m_btnFacebook, [] { OpenFromHud<UIFlag::ui_facebook>(); });
    onClick(*m_btnCustomer, [] { OpenFromHud<UIFlag::ui_service>(); });
    onClick(*m_btnLine, [] { UI_ChangeLineWnd::Create(); });
    onClick(*m_btnMap, [] { AppInterface::GetGUIModule().WorldMapCtrl().LoadModel(); });
    onClick(*m_btnHome, [] { Room::CourtyardRoom::Visit(); });
    onClick(*m_btnMoreFunc, m_life([this] { SetIsMoreFuncShowing(!IsMoreFuncShowing()); }));
    // The city holds the menu state and this window only reads it, so the button asks the director
    // to switch.
    onClick(*m_btnToggleRightButtons, [] { AskCity<&Director_QVMainCity::ToggleWorldWnd>(); });
}

void UI_QVWorldWnd::RegisterMessage()
{
    // A new level can unlock functions, so the locks are drawn again.
    Messenger::AddListener(ClientPlayer::Str_OnRefreshLevelHandle, {m_shown, this, &UI_QVWorldWnd::ResetLockStatus});
}

void UI_QVWorldWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    ResetWnd();
}

void UI_QVWorldWnd::ResetWnd()
{
    const Ref<Director_QVMainCity> city = Director_QVMainCity::Current();
    // With no city director there is no walking state to follow, and the HUD shows its menu.
    const bool isMenu = !city || city->IsWorldWndOpening();
    const bool isOverMap = UIManager::IsUIShowing(UIFlag::ui_world_map);
    SlidePanel(*m_animMain, isMenu && !isOverMap);
    // The world map always turns the area off. Without the map it is on in the menu, and in the
    // walking state only outside a room.
    m_cameraArea->SetActive(
        !isOverMap && (isMenu || !AppInterface::GetRoomModule().IsInRoom())); // A room's joystick brings its own.
    m_btnToggleRightButtons->SetActive(!isOverMap);
    // The face shown is the state that the switch leads to: the walking face during the menu, the
    // menu face during walking.
    m_objWalk->SetActive(isMenu);
    m_objMenu->SetActive(!isMenu);
    Ref(m_btnToggleRightButtons->Get<UIKeyTouch>())->SetEnabled(!isMenu); // Escape leads back, not away.
    SetIsMoreFuncShowing(false);
    ResetLockStatus();
}

void UI_QVWorldWnd::SetIsMoreFuncShowing(bool isShowing)
{
    m_isMoreFuncShowing = isShowing;
    SlidePanel(*m_animMoreFunc, isShowing);
    Ref(m_btnMoreFunc->Get<UIKeyTouch>())->SetEnabled(isShowing); // Escape closes it, and opens nothing.
}

// ---- Locks

void UI_QVWorldWnd::TryOpenFunc(eFuncOpenKey key)
{
    // The search cannot miss, because InitWndOnAwake takes the keys it passes from the same table.
    if (FuncOpenManager::IsEnabled(key))
        std::ranges::find(Functions(), key, &Function::m_key)->m_open();
    else if (FuncOpenManager::IsComingSoon(key))
        FuncOpenManager::PopLockTips(key);
    else
        UIMessageMgr::ShowMessageTips(
            Format(Localization::Get("达到[ff6ca0]{0}[-]级后可解锁该功能"), FuncOpenManager::GetOpenLevel(key)));
}

void UI_QVWorldWnd::ResetLockStatus()
{
    const std::span<const Function> functions = Functions();
    // The configuration leads here, not the table of functions. A function without a row in it
    // keeps the look it already has.
    for (const Item_t_levellock& row : Config_t_levellock::Singleton().Array) {
        const auto key = static_cast<eFuncOpenKey>(row.f_FuncID);
        const auto function = std::ranges::find(functions, key, &Function::m_key);
        if (function == functions.end()) {
            if (!IsLockedElsewhere(key) && !MenuLocks::Has(key))
                Log::Error("Unknown func: {0}", key);
            continue;
        }
        SceneObject& button = *(this->*function->m_button);
        // The lock takes the place of the picture itself, so an unlocked button must be given its
        // own sprite again.
        if (function->m_lock == Function::Lock::Sprite)
            IconOf(button).SetSprite(FuncOpenManager::IsEnabled(key) ? function->m_sprite : "lock2");
        else if (function->m_lock == Function::Lock::Tile)
            DrawTileLock(button, key);
    }
}

void UI_QVWorldWnd::DrawTileLock(SceneObject& button, eFuncOpenKey key)
{
    const bool isUnlocked = FuncOpenManager::IsEnabled(key);
    // The picture stays in place and only its colour changes, so unlocking needs no sprite name.
    IconOf(button).SetColor(isUnlocked ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1});
    SceneObject& place = Named(button, "LockPos");
    SceneObject* padlock = place.Child("LockIcon");
    // The padlock is made when it is first needed and found by its name on later redraws. If the
    // name set here differed from the one looked up above, each redraw while locked would add
    // another.
    if (!padlock && !isUnlocked) {
        padlock = &Instantiate(*m_tempLockIcon, &place);
        padlock->SetName("LockIcon");
        padlock->SetLocalPosition(Vec3(0));
    }
    // The function is unlocked and never had a padlock, so there is nothing to hide.
    if (!padlock)
        return;
    padlock->SetActive(!isUnlocked);
    // The caption is set on each redraw and not just at creation, so that a change of language
    // reaches padlocks that already exist.
    Named<UILabel>(*padlock, "_@Label").SetText(FuncOpenManager::LockCaption(key, "{0}级解锁"));
}

std::vector<ILittleRedPoint*> UI_QVWorldWnd::GetLittleRedPoint()
{
    using enum eFuncOpenKey;
    using Dots = LittleRedPointHelper;
    const Vec3 beyondLabel{110, 19, 0};
    // Stands for the buttons whose own dots may be out of sight in the closed panel. This dot is
    // created with the key None, which names no function, so the locks are checked here.
    const auto hasNewsInside = [] {
        return (FuncOpenManager::IsEnabled(ClothCombine) && Dots::ShowRedPoint_Combine()) ||
               (FuncOpenManager::IsEnabled(Honor) && Dots::ShowRedPoint_Honor());
    };
    // Most dots sit on a button's icon with an offset. Idol's hangs on the button's own widget,
    // measured from the right top corner.
    return {
        LittleRedPoint::Create(Society, IconOf(*m_btnSocity), Dots::ShowRedPoint_Social, beyondLabel),
        LittleRedPoint::Create(Task, IconOf(*m_btnMission), Dots::ShowRedPoint_Mission, beyondLabel),
        LittleRedPoint::Create(Bag, IconOf(*m_btnBag), Dots::ShowRedPoint_Bag, beyondLabel),
        LittleRedPoint::Create(ClothCombine, IconOf(*m_btnCombine), Dots::ShowRedPoint_Combine, beyondLabel),
        LittleRedPoint::Create(Honor, IconOf(*m_btnAchievement), Dots::ShowRedPoint_Honor, beyondLabel),
        LittleRedPoint::Create(
            CheckIn, IconOf(*m_btnCheckin), [] { return Dots::Holds(RedDotTopic::CheckIn); }, Vec3(23, 20, 0)),
        LittleRedPoint::Create(
            Idol, *m_btnIdol->Get<UIWidget>(), Dots::ShowRedPoint_Idol, LittleRedPoint::Location::RightTop, {-6, -6, 0}),
        LittleRedPoint::Create(None, IconOf(*m_btnMoreFunc), hasNewsInside, beyondLabel),
    };
}

/* static */ void UI_WorldWnd::SetNeedOpenUI(UIFlag uiFlag)
{
    const Ref<Quovella::Director_Room> scene = Quovella::Director_Room::Current();
    if (scene && uiFlag == UIFlag::none)
        scene->m_onReturn = {};
    else if (scene)
        scene->m_onReturn = UIManager::SingleUIMgr().GetLife()([uiFlag] { UIManager::Open(uiFlag); });
}

} // namespace Modules::UI
