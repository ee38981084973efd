/*
 * Runs the scene behind the group's windows and the ways into and out of the idols' waiting rooms.
 * Entering starts a coroutine that sets up the stage, waits for its models and opens the group's
 * window; from then on Update watches whether a window of the scene is left, and otherwise loads
 * again or leaves for the city. A successor in m_nextDirector marks the scene as ending and stops
 * further decisions. The waiting room picks its way back by its room model, while a return from a
 * dance goes by the flags that ClientIdol keeps.
 */
#include "client/idol/rooms/Director_Idol.h"

#include "client/core/app/AppInterface.h"
#include "client/core/helpers/OrElse.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/home/UI_IdolCombinationWnd.h"
#include "client/idol/stage/IdolStageController.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/room/city/Director_QVMainCity.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Clock.h"

namespace Quovella {

using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;

namespace {

/// The windows that stand in the idols' scene by themselves.
constexpr UIFlag kOwnWindows[] = {UIFlag::ui_idol_combination, UIFlag::ui_idol_annunciate, UIFlag::ui_idol_throne,
    UIFlag::ui_idol_road, UIFlag::ui_idol_compete, UIFlag::ui_idol_playoff, UIFlag::ui_bulim_gather};

bool HasOwnWindow()
{
    // A window that is caching counts like one that is showing. Without that, Update would count
    // the scene as empty in the meantime.
    return std::ranges::any_of(kOwnWindows, [](UIFlag id) { return UIManager::IsUIShowing(id) || UIManager::IsUICaching(id); });
}

void GoToNotices() { UIManager::Open(UIFlag::ui_idol_annunciate); }

template <UIFlag window>
void GoToElection()
{
    ClientIdol::Singleton().SetDanceEnd();
    // The gathering window is opened first because the election's window names it as its previous
    // one, which in turn leads back to the world.
    UIManager::Open(UIFlag::ui_bulim_gather, {.previous = UIFlag::ui_world});
    UIManager::Open(window, {.previous = UIFlag::ui_bulim_gather});
}

} // namespace

FUNC_JUMP(WndIdolAnnunciate, GoToNotices)
FUNC_JUMP(WndIdolCompete, GoToElection<UIFlag::ui_idol_compete>)
FUNC_JUMP(WndIdolPlayoff, GoToElection<UIFlag::ui_idol_playoff>)

/* static */ Ref<Director_Idol> Director_Idol::Current() { return dynamic_cast<Director_Idol*>(Director_Room::Current().Get()); }

void Director_Idol::Enter()
{
    Director_OfflineRoom::Enter();
    // m_isLoaded is also false while Update loads the scene again, so the handler covers that load
    // as well as the first.
    Messenger::AddListener(ClientIdol::msg_idolBeRemovedGroup, m_current([this] {
        if (!m_isLoaded) // Its window sees to it afterwards.
            OnClose();
    }));
    Load();
}

void Director_Idol::Load() { m_current.Run(OrElse("the idols' scene", LoadEtor(), {m_current, this, &Director_Idol::OnClose})); }

Task<> Director_Idol::LoadEtor()
{
    UIMessageMgr::ShowLoadingWnd(0, true);
    UIManager::CleanAllWnd();
    Modules::UI::GUIModule& gui = AppInterface::GetGUIModule();
    gui.IdolStageCtrlStart({IdolStageType::IdolCombination, IdolStageNameDefinition::IdolWaitRoomStage});
    const auto isReady = [&gui] {
        const IdolStageController* const stage = gui.GetIdolStageCtrl();
        if (stage && !stage->IsLoadAllModelFinished())
            UIMessageMgr::ShowLoadingWnd(stage->PercentStageComplete() * 99, true); // At 100 it would close.
        // A missing stage controller counts as ready, so the coroutine goes on and does not wait
        // forever.
        return !stage || stage->IsLoadAllModelFinished();
    };
    co_await Until(isReady);
    co_await UIManager::OpenAsync(UIFlag::ui_idol_combination);
    UIMessageMgr::ShowLoadingWnd(100, true);
    if (!UIManager::IsUIShowing(UIFlag::ui_idol_combination)) // Another try would fail as well.
        co_return OnClose();
    // Update starts to watch the windows from here on. If it were set before the group's window is
    // open, the scene would look empty and load again.
    m_isLoaded = true;
    // The handlers are taken out before they run, so a later load by Update does not call them a
    // second time.
    std::exchange(OnLoadedEvent, {})();
}

/// The group's window closes when the player leaves the group, and the throne's window opens in its place.
Own<DirectorBase> Director_Idol::Update()
{
    constexpr float kLongestEmpty = 0.4f;
    // A window that shows up in time sets the count back to zero, so a short gap between two
    // windows does not end the scene. The unscaled time keeps the limit independent of the game's
    // time scale.
    m_secondsEmpty = m_isLoaded && !HasOwnWindow() ? m_secondsEmpty + Clock::UnscaledDelta() : 0;
    if (m_secondsEmpty > kLongestEmpty && !m_nextDirector) {
        // This stops the watch until the new load is through, and it sets m_secondsEmpty back to
        // zero on the next update.
        m_isLoaded = false;
        if (ClientIdol::Singleton().IsHadGroup())
            Load();
        else
            OnClose();
    }
    return Director_OfflineRoom::Update();
}

void Director_Idol::Exit()
{
    Director_OfflineRoom::Exit();
    // This is the counterpart of IdolStageCtrlStart in LoadEtor.
    AppInterface::GetGUIModule().DestroyIdolStageCtrl();
}

void Director_Idol::OnClose()
{
    // A broken-up group, a failed opening and an empty scene can all lead here, and the first
    // successor stays.
    if (!m_nextDirector)
        m_nextDirector = Director_QVMainCity::CreateMainCity();
}

void ReturnToIdols()
{
    ClientIdol& idol = ClientIdol::Singleton();
    idol.ForgetEndedGroup();
    // The flags are read before SetWayBack clears them. They are cleared even if the group is
    // gone, so that a later return to the city does not open the window.
    const bool isExpected = idol.isOtherSceneToIdolScene || idol.isOtherSceneToIdolRoad;
    const UIFlag window = idol.isOtherSceneToIdolScene ? UIFlag::ui_idol_combination : UIFlag::ui_idol_road;
    idol.SetWayBack(UIFlag::none);
    if (isExpected && idol.IsHadGroup())
        UIManager::Open(window, {.data = Modules::UI::ExtendIdolCombinationWnd{UIFlag::ui_world}, .previous = UIFlag::ui_world});
}

Director_IdolWaitRoom::Director_IdolWaitRoom(Room::eRoomModel model, Room::RoomParam param)
    : Director_WaitRoom(model, std::move(param)), m_model(model)
{}

void Director_IdolWaitRoom::QuitWaitRoom()
{
    if (m_onReturn || !ClientIdol::Singleton().IsHadGroup()) // The other places belong to a group.
        return QuitDirector(Director_QVMainCity::CreateMainCity());
    if (m_model == Room::eRoomModel::IdolPlayoffRoom)
        return ReturnToElection();
    Own<Director_Idol> scene = New<Director_Idol>();
    // The handlers are added before the scene is entered, and they run once the group's window is
    // open, so the road or the notices open after it.
    if (m_model == Room::eRoomModel::IdolRoadWaitRoom)
        scene->OnLoadedEvent.Add([] { UIManager::Open(UIFlag::ui_idol_road); });
    else
        scene->OnLoadedEvent.Add([] { QVFuncJumpHelper::Jump(QVFuncJumpType::WndIdolAnnunciate); });
    QuitDirector(std::move(scene));
}

// Without a current room director nothing happens and the parameters are dropped. What is passed
// as extend ends up as the data of the waiting room's window.
void EnterIdolRoom(Room::eRoomModel model, std::any extend)
{
    Room::RoomParam param{.m_StageName = std::string(IdolStageNameDefinition::IdolWaitRoomStage), .extend = std::move(extend)};
    if (const Ref<Director_Room> director = Director_Room::Current())
        director->QuitDirector(New<Director_IdolWaitRoom>(model, std::move(param)));
}

void ReturnToElection()
{
    if (const Ref<Director_Room> director = Director_Room::Current())
        director->InCity([] {
            // The stage of the election is read once the city is there and not at the call. The
            // comparison relies on the order of IdolCompeteType: values from Playoff upwards lead
            // to the playoffs.
            const bool isPlayoff = ClientIdol::Singleton().m_competeType >= IdolCompeteType::Playoff;
            QVFuncJumpHelper::Jump(isPlayoff ? QVFuncJumpType::WndIdolPlayoff : QVFuncJumpType::WndIdolCompete);
        });
}

} // namespace Quovella
