/*
 * Runs the main city from entry to exit: it picks the offline or the server form, loads it in a
 * coroutine, and switches between menu and walking. The form's EnterRoom does the loading, and the
 * greeting of the player waits until that returns true. The menu state is one flag, pushed to a
 * fixed list of windows when it changes and to a listed window that is shown later; both paths end
 * in ApplyMenuState.
 */
#include "client/room/city/Director_QVMainCity.h"

#include "client/app/login/Director_Login.h"
#include "client/app/role/StageFailure.h"
#include "client/app/statistics/UserDataAnalyze.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/OrElse.h"
#include "client/guide/novice/NoviceGuide.h"
#include "client/idol/rooms/Director_Idol.h"
#include "client/progress/travel/UI_Cell_WorldEntry.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/room/city/CityForms.h"
#include "client/room/city/QVMainCityCameraEffect.h"
#include "client/room/city/hud/UI_QVWorldWnd.h"
#include "client/room/city/hud/UI_WorldUpButtonWnd.h"
#include "client/room/directors/GameLogic.h"
#include "client/room/world/UI_JapanWnd.h"
#include "client/social/chat/windows/UI_WorldChat_Ctrl.h"
#include "client/social/groups/ClientDanceRegiment.h"
#include "client/ui/helpers/QVGameHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"

namespace Quovella {

using Modules::UI::UIManager;

namespace {

// The choice is kept outside the directors because it must be known before one is made.
struct CityForm {
    bool m_isOffline = true;
};

// A window listed here also needs a branch in ApplyMenuState, or must be a QVWnd; otherwise the
// state leaves it untouched.
constexpr UIFlag kFollowMenuState[] = {UIFlag::ui_world, UIFlag::ui_japan, UIFlag::ui_joy_stick, UIFlag::ui_room_common,
    UIFlag::ui_world_up_button, UIFlag::ui_world_chat_ctrl};

bool IsFirstVisit() { return !NoviceGuide::IsRunning() && ClientPlayer::Singleton().IsFirstEnterWorldMap; }

} // namespace

/* static */ bool& Director_QVMainCity::IsOffline() { return Single<CityForm>().m_isOffline; }

/* static */ Own<Director_QVMainCity> Director_QVMainCity::CreateMainCity()
{
    const auto isTown = [](const Item_t_scene_pay& row) {
        return Modules::UI::UI_Cell_WorldEntry::GetRoomBySceneID(row.f_SceneID) == Room::eRoomModel::Japan;
    };
    const Rows<Item_t_scene_pay> towns = Config_t_scene_pay::Singleton().RowsWhere(isTown);
    Own<Director_QVMainCity> city;
    // A table without a town row gives the offline city even when the online one was chosen, so
    // front() below never meets an empty list.
    if (IsOffline() || towns.empty())
        city = New<Director_MainCityOffline>();
    else
        city = New<Director_MainCityJapan>(towns.front()->f_SceneID);
    // The return action of the room being left does not run here but at the end of the new city's
    // load.
    if (const Ref<Director_Room> left = Director_Room::Current())
        city->OnLoadedEvent.Add(left->m_onReturn);
    return city;
}

/* static */ Ref<Director_QVMainCity> Director_QVMainCity::Current()
{
    return dynamic_cast<Director_QVMainCity*>(Director_Room::Current().Get());
}

// Constructor and destructor are defined here because the header only forward-declares the camera
// effect, and the unique_ptr needs the full type to delete it.
Director_QVMainCity::Director_QVMainCity() = default;
Director_QVMainCity::~Director_QVMainCity() = default;

void Director_QVMainCity::Enter()
{
    Director_Room::Enter();
    SetIsWorldWndOpening(true); // It lowers all wait masks, so it comes before the load raises one.
    m_current.Run(OrElse("the main city", EtorLoad(), [] { LeaveFailedStage("the main city"); }));
}

void Director_QVMainCity::Exit()
{
    Director_Room::Exit();
    AppInterface::GetGUIModule().DestroyWorldMap();
    if (m_cameraEffect)
        m_cameraEffect->SetIsBlur(false);
}

// ---- Loading

Task<> Director_QVMainCity::EtorLoad()
{
    using enum UserDataAnalyze::ActionType;
    UserDataAnalyze::TryMark(LoadMainCityStage_Start);
    UIManager::CleanAllWnd();
    const bool isMeetingWanted = Relation::Singleton().isEnterMeetRoomFromOtherStage;
    const bool isThere = co_await EnterRoom();
    // The form has already dealt with its failure: the offline one has called LeaveFailedStage,
    // and the online one has queued an offline city and handed it OnLoadedEvent.
    if (!isThere)
        co_return;
    UserDataAnalyze::TryMark(LoadMainCityStage_Finished);
    Relation::Singleton().isEnterMeetRoomFromOtherStage = isMeetingWanted; // The town's own start has cleared it.
    // If the player goes straight on to a meeting room, OnLoadFinished is skipped, so IsLoaded
    // stays false and OnLoadedEvent does not run.
    const bool isLeaving = co_await GameLogic::CheckEntryMeetRoom();
    if (!isLeaving)
        OnLoadFinished();
    UserDataAnalyze::TryMark(EnterMainCity);
}

void Director_QVMainCity::OnLoadFinished()
{
    const ClientPlayer& self = ClientPlayer::Singleton();
    m_isLoaded = true;
    Messenger::Broadcast(MessengerEventDef::IsOpenMarqueeUI, true);
    Messenger::Broadcast(MessengerEventDef::LoadWorldUIComplete);
    ClientDanceRegiment::Singleton().ShowKickedOutTips();
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, self.OriginLevel, self.NowLevel);
    GameLogic::GreetPlayer();
    // This must come before OnLoadedEvent: a city made by ToWalk has a handler there that closes
    // the menu, and the later call wins.
    SetIsWorldWndOpening(true);
    if (Director_Login::IsDirectEnterGameOnSDKLogined())
        Director_Login::OpenNoticeWnd();
    ReturnToIdols();
    // The member is emptied before the handlers run, so they run once, and one that adds a handler
    // does not change the signal being run.
    std::exchange(OnLoadedEvent, {})();
}

/* static */ void Director_QVMainCity::ShowRankPushUI()
{
    if (FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_StarRank) && IsFirstVisit() &&
        FuncOpenManager::IsEnabled(eFuncOpenKey::Rank))
        UIManager::Open(UIFlag::ui_rank_push);
}

// ---- The menu state

void Director_QVMainCity::SetIsWorldWndOpening(bool isOpening)
{
    ChangeMenuState(isOpening);
    QVGameHelper::Wnd_ClearUnforceMsgWait();
    Modules::UI::UIMessageMgr::HideMsgWaitImmediate();
}

void Director_QVMainCity::ChangeMenuState(bool isOpening)
{
    // The flag is set before the loop because ApplyMenuState reads it. Windows that do not exist
    // yet are skipped here and get the state through OnWndShow.
    m_isWorldWndOpening = isOpening;
    for (const UIFlag id : kFollowMenuState)
        if (UIWndBase* wnd = UIManager::GetUIWnd(id))
            ApplyMenuState(*wnd);
    if (!m_cameraEffect)
        m_cameraEffect = std::make_unique<QVMainCityCameraEffect>();
    m_cameraEffect->SetIsBlur(isOpening);
}

void Director_QVMainCity::ApplyMenuState(UIWndBase& wnd) const
{
    // The test for QVWnd comes last because it is the general one, and would hide any window above
    // that derives from it. With the menu open, for example, the bar gets true and true, the chat
    // strip false, and the remaining controls are hidden.
    if (auto* hud = dynamic_cast<Modules::UI::UI_QVWorldWnd*>(&wnd)) {
        hud->ResetWnd();
    } else if (auto* town = dynamic_cast<Modules::UI::UI_JapanWnd*>(&wnd)) {
        town->ResetMainCityShowingState(!m_isWorldWndOpening);
    } else if (auto* bar = dynamic_cast<Modules::UI::UI_WorldUpButtonWnd*>(&wnd)) {
        bar->SetIsOpenMenu(m_isWorldWndOpening);
        bar->SetIsShowFoldButton(m_isWorldWndOpening);
    } else if (auto* strip = dynamic_cast<Modules::UI::UI_WorldChat_Ctrl*>(&wnd)) {
        strip->SetIsCloseToBottom(!m_isWorldWndOpening);
    } else if (auto* controls = dynamic_cast<Modules::UI::QVWnd*>(&wnd)) {
        controls->SetIsShow(!m_isWorldWndOpening);
    }
}

void Director_QVMainCity::OnWndShow(UIWndBase* wnd)
{
    Director_Room::OnWndShow(wnd);
    // The map is not in kFollowMenuState, so it has to be handled before the early return below.
    if (wnd->UIID() == UIFlag::ui_world_map)
        OnMapShown(true);
    if (std::ranges::count(kFollowMenuState, wnd->UIID()) == 0)
        return;
    // The manager activates a window after this call, so the state is applied when that has happened.
    m_current.Run([](Director_QVMainCity* self, Ref<UIWndBase> shown) -> Task<> {
        // The director and the window come in as parameters, since these live in the coroutine's
        // frame while a lambda's captures end with the lambda. The window may be gone after the
        // wait, hence the test of the Ref.
        co_await EndOfFrame();
        if (shown)
            self->ApplyMenuState(*shown);
    }(this, wnd));
}

void Director_QVMainCity::OnWndHide(UIWndBase* wnd)
{
    Director_Room::OnWndHide(wnd);
    if (wnd->UIID() == UIFlag::ui_world_map)
        OnMapShown(false);
}

void Director_QVMainCity::OnMapShown(bool isShown)
{
    OnFullScreenWndLoad(TextOf(UIFlag::ui_world_map), isShown);
    // The HUD is reset both when the map opens and when it closes, though the menu flag itself
    // does not change.
    if (UIWndBase* hud = UIManager::GetUIWnd(UIFlag::ui_world))
        ApplyMenuState(*hud);
}

// This class derives from DirectorBase directly, so none of the loading or menu handling above
// applies to it.
void Director_DanceClubMainCity::Enter()
{
    DirectorBase::Enter();
    GameLogic::LoadWorldUI(true);
}

} // namespace Quovella
