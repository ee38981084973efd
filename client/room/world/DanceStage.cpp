/*
 * Runs the dance floor of a room: it puts dancers on their places and plays song after song for
 * the local player. Begin adds those who are dancing already, and GoToRoomDancePos leads to a
 * request for a place. The begin event then reaches OnBeginRoomDance, which starts idle dancing or
 * drumming, and OnDanceMusicComplete starts the next song until the dance ends or a song fails to
 * load. m_opening holds the running sequence of windows, m_drumsStand what must be undone after
 * drumming, and m_life the callbacks that must not run after Dispose.
 */
#include "client/room/world/DanceStage.h"

#include "client/config/dance/MusicTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/Occupied.h"
#include "client/dance/dancers/RoomDancerController.h"
#include "client/dance/drums/UI_DanceTaiko.h"
#include "client/dance/idle/UI_Japan_DanceSettingWnd.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/states/machine/Mover.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/Aside.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/ui/UIPanel.h"

namespace Room {

using Modules::UI::UIManager;

namespace {

constexpr float kDrumCameraDistance = 13;

Task<> TurnTo(Ref<SceneObject> body, Quat rotation)
{
    constexpr float kDegreesPerSecond = 360;
    // Turns a little each frame until Turn reports 1. At 360 degrees per second a half turn takes
    // about half a second.
    while (Dance::Behavior::Mover::Turn(*body, rotation, kDegreesPerSecond) < 1)
        co_await NextFrame();
}

} // namespace

DanceStage::DanceStage(RoomBase& room, const Traits& traits)
    : m_room(room), m_traits(traits), m_dancerCtrl(New<Dance::RoomDancerController>())
{}
DanceStage::~DanceStage() = default;

// The traits hold a pointer to a member function of Config_t_music, so they decide how this stage
// draws its songs.
u32 DanceStage::RandomSong() const { return (Config_t_music::Singleton().*m_traits.m_randomSong)(); }

void DanceStage::Begin(const SceneObject& stage)
{
    m_dancePosRoot = stage.Child("DancePos");
    // Half the scale is the reach from the centre: a scale of 10 covers 5 to each side. Without a
    // DancingArea, Update makes no area checks.
    if (const SceneObject* area = stage.Child("DancingArea"))
        m_danceArea = Bounds::Around(area->Position(), area->LocalScale() / 2.0f);
    Messenger::AddListener(MessengerEventDef::str_MoveToStagePos, {this, &DanceStage::GoToRoomDancePos});
    Messenger::AddListener(ClientWorld::Str_BeginTaikoDance, {this, &DanceStage::OnBeginRoomDance});
    Messenger::AddListener(ClientWorld::Str_EndTaikoDance, {this, &DanceStage::OnEndRoomDance});
    Messenger::AddListener(ClientRoom::str_ChangeCarriedBabyView, {this, &DanceStage::OnChangeBabyView});
    // Needs m_dancePosRoot from above, or PositionAt finds no place and the dancers stay where
    // they stand. A role that is not in the room yet is skipped here and added by Admit when it
    // enters.
    for (const auto& [pos, roleId] : ClientWorld::Singleton().GetDancerPos())
        DancerCtrlAddPlayer(roleId, pos);
}

void DanceStage::Admit(const RoomPlayer& newcomer)
{
    // Before Begin there are no places to use, and Begin goes through the whole list itself.
    if (!m_dancePosRoot)
        return;
    for (const auto& [pos, roleId] : ClientWorld::Singleton().GetDancerPos())
        if (roleId == newcomer.roleId)
            return DancerCtrlAddPlayer(roleId, pos);
}

/// When the baby's view ends, its carrier dances on in its place.
void DanceStage::OnChangeBabyView(u32 roleId, bool isBabyView)
{
    RoomPlayer* dancer = m_room.GetRoomPlayer(roleId);
    if (isBabyView || !dancer || !IsDancer(roleId))
        return;
    // Only the controller's entry is renewed, this time without a baby. The Dance activity goes
    // on, so its release callback does not run and the server is not told of an end.
    m_dancerCtrl->RemoveOneDancer(roleId);
    m_dancerCtrl->AddDancer(roleId, *dancer);
}

void DanceStage::Update()
{
    constexpr int kFramesBetweenChecks = 20;
    m_dancerCtrl->Update();
    // The counter advances only if there is an area, and every 20th frame passes, about three
    // times a second at 60 frames. The broadcast below goes out only when the player has crossed
    // the border since the last check.
    if (!m_danceArea || ++m_checkTimer < kFramesBetweenChecks)
        return;
    m_checkTimer = 0;
    if (const bool isInside = m_danceArea->Contains(m_room.LocalPlayer()->Body().Position());
        std::exchange(m_isInDancingArea, isInside) != isInside)
        Messenger::Broadcast(MessengerEventDef::str_ChangeDancingAreaState, isInside);
}

void DanceStage::Dispose()
{
    // Ends first, so that the release callbacks from DancerCtrlAddPlayer no longer act while the
    // rest is taken down.
    m_life.End();
    PutDrumsAway();
    m_isOnHook ? m_dancerCtrl->CleanData() : m_dancerCtrl->Destroy();
}

bool DanceStage::IsDancer(u32 roleId) const { return m_dancerCtrl->GetDancer(roleId); }
void DanceStage::RemoveDancer(u32 roleId) { m_dancerCtrl->RemoveOneDancer(roleId); }
SceneObject* DanceStage::PositionAt(u8 pos) const
{
    // Places count from 0: with four of them, 3 is the last valid one and 4 gives null.
    return m_dancePosRoot && pos < m_dancePosRoot->ChildCount() ? &m_dancePosRoot->ChildAt(pos) : nullptr;
}

void DanceStage::GoToRoomDancePos(u8 pos)
{
    constexpr i32 kOnHookLevel = 4;
    // Everything below waits for the arrival. A stage with drums opens the settings window for
    // this place; another one asks the server at once, with a random song. The dance itself starts
    // later, in OnBeginRoomDance.
    if (const SceneObject* place = PositionAt(pos); place && m_room.LocalPlayer())
        m_room.LocalPlayer()->MoveTo(place->Position(), m_life([this, pos] {
            UIManager::HideUIWnd(UIFlag::ui_stage_setting);
            if (m_traits.m_hasDrums)
                return Modules::UI::UI_Japan_DanceSettingWnd::CreateUI(pos);
            ClientWorld::Singleton().SendMsgBeginTaikoDance(true, RandomSong(), kOnHookLevel, pos);
        }));
}

void DanceStage::DancerCtrlAddPlayer(u32 roleId, u8 pos)
{
    RoomPlayer* dancer = m_room.GetRoomPlayer(roleId);
    if (!dancer)
        return;
    // A role that is dancing already keeps its activity, so a repeated call does not register a
    // second release.
    if (m_room.Doings().Of(*dancer) != Activity::Dance) {
        const Callback<> release = m_life([this, roleId] { // The server does not know that something else has ended the dance.
            RemoveDancer(roleId);
            const auto& dancers = ClientWorld::Singleton().GetDancerPos();
            // This runs however the activity ends, also from OnEndRoomDance. A message goes out
            // only while the list still holds the role, and only for the local player, so that
            // clients do not end each other's dances.
            const bool isListed = std::ranges::any_of(dancers, [&](const auto& listed) { return listed.second == roleId; });
            if (isListed && m_room.LocalPlayer() && m_room.LocalPlayer()->roleId == roleId)
                ClientWorld::Singleton().SendMsgEndTaikoDance();
        });
        m_room.Doings().Begin(Activity::Dance, *dancer, nullptr, pos).GetLife().AtEnd([release] { release(); });
    }
    dancer->player->StopMove();
    const RoomBabyInfo* baby = dancer->roomPlayer->IsBabyView() ? m_room.BabyControl().GetRoomBabyInfo(roleId) : nullptr;
    m_dancerCtrl->AddDancer(roleId, *dancer, baby && baby->IsUsingBabyView ? baby->baby.get() : nullptr);
    if (const SceneObject* place = PositionAt(pos)) {
        // An enabled NavMeshAgent steers the body itself and would work against the position that
        // is set here.
        if (dancer->agent)
            dancer->agent->SetEnabled(false);
        dancer->Body().SetPosition(place->Position());
        // The turn belongs to the dance's lifetime, so it stops if the dance ends first.
        m_room.Doings().OccupationOf(*dancer)->GetLife().Run(TurnTo(&dancer->Body(), place->Rotation()));
    }
}

void DanceStage::OnBeginRoomDance(u8 pos, bool isByItself)
{
    const u32 roleId = ClientWorld::Singleton().GetDancePosRoleID(pos);
    DancerCtrlAddPlayer(roleId, pos);
    if (!m_room.LocalPlayer() || roleId != m_room.LocalPlayer()->roleId)
        return;
    // Set before the branches because OnDanceMusicComplete, OnEndRoomDance and Dispose choose
    // their path by it. If the dance is neither on-hook nor on a stage with drums, no song starts
    // here.
    m_isOnHook = isByItself;
    if (m_isOnHook)
        SelfBeginOnHook();
    else if (m_traits.m_hasDrums)
        m_opening.Run(SelfBeginTaikoDance());
}

// ---- Idle dancing

/// The on-hook window covers the room's, and stays as it is when the next song begins.
void DanceStage::SelfBeginOnHook()
{
    const Callback<> onLoaded = m_life([this] {
        if (!UIManager::IsUIShowing(UIFlag::ui_dance_onhook))
            m_opening.Run(UIManager::OpenAsync(UIFlag::ui_dance_onhook, {.data = m_dancePosRoot}));
        m_dancerCtrl->PlayDancingMusic();
    });
    // The end of the song leads back here through OnDanceMusicComplete, so a new random song
    // follows each one until LeaveOnHook ends the dance.
    m_dancerCtrl->BeginDance(RandomSong(), {this, &DanceStage::OnDanceMusicComplete}, onLoaded);
}

void DanceStage::LeaveOnHook()
{
    // The opening ends first; otherwise one still under way could show the window after it was
    // hidden.
    m_opening.End();
    UIManager::HideUIWnd(UIFlag::ui_dance_onhook);
    m_dancerCtrl->EndDance();
}

// ---- Drumming

/// The plates over the heads stay.
void DanceStage::MakeWayForDrums()
{
    // Each song passes here, but only the first makes way; the flag stays set until m_drumsStand
    // ends.
    if (std::exchange(m_isDrumming, true))
        return;
    const std::vector<UIPanel*> panels =
        UIPanel::Below(Ref(UIManager::GetUIWnd(UIFlag::ui_dance_taiko))->Object(), Inactive::Include);
    // The lowest depth becomes the base for later windows: panels at 40, 42 and 45 give 40.
    // Inactive panels count too.
    m_drumsDepth = panels.empty() ? 0 : std::ranges::min(panels, {}, &UIPanel::m_depth)->m_depth;
    const auto show = [this](bool isShown) {
        AppInterface::GetGUIModule().BillboardUI().SetParentRootActive(true);
        Messenger::Broadcast(MessengerEventDef::OnChangeUIDisplayState, isShown);
        Messenger::Broadcast(
            MessengerEventDef::ChangeRoomCameraState, !isShown, isShown ? nullptr : m_dancePosRoot.Get(), kDrumCameraDistance);
    };
    // PutDrumsAway triggers this undoing. Clearing the flag lets the next dance make way again.
    m_drumsStand.AtEnd([this, show] {
        m_isDrumming = false;
        show(true);
    });
    Modules::UI::Aside::During(m_drumsStand, m_traits.m_window);
    show(false);
}

/// Each song opens its windows anew. They come up where the first drums did, below the chat and whatever else the player has
/// opened since.
void DanceStage::KeepBelowOthers(UIFlag window)
{
    // During the first song m_isDrumming is still false and no depth is recorded, so the windows
    // keep the depth at which they opened.
    if (Modules::UI::UIWndBase* opened = UIManager::GetUIWnd(window); opened && m_isDrumming)
        Modules::UI::QVWnd::SetUIDepth(opened->Object(), m_drumsDepth);
}

void DanceStage::PutDrumsAway()
{
    // The sequence ends first so that it cannot open another window after the hiding. The room's
    // own interface returns last, when the drums are gone.
    m_opening.End();
    UIManager::HideUIWnd({UIFlag::ui_dress_select, UIFlag::ui_dance_taiko});
    m_drumsStand.End();
}

/// Loads one song, opens the drums and shows the song's name. Without drums the player is back in the room, and gives up the
/// position.
Task<> DanceStage::SelfBeginTaikoDance()
{
    using namespace MessengerEventDef;
    // Both objects live in the coroutine, so the mask and the occupied state end with it, whether
    // it finishes or is stopped early.
    const Modules::UI::EmptyMask mask;
    const Occupied loadingSong;
    co_await NextFrame();
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // The callbacks write to local variables by reference. This lifetime ends with the coroutine,
    // so a late callback cannot touch variables that are gone.
    Lifetime loading;
    bool isSongLoaded = false, isNameShown = false;
    const Callback<> onLoaded = loading([&] { isSongLoaded = true; });
    m_dancerCtrl->BeginDance(room.chooseSongId, {this, &DanceStage::OnDanceMusicComplete}, onLoaded);
    co_await UIManager::OpenAsync(UIFlag::ui_dress_select);
    KeepBelowOthers(UIFlag::ui_dress_select);
    co_await Until([&] { return isSongLoaded; });
    Modules::UI::OpenOptions drums;
    drums.data = Modules::UI::UI_DanceTaiko::TaikoDanceParam{room.chooseSongId, static_cast<i32>(room.chooseGameLevel)};
    co_await UIManager::OpenAsync(UIFlag::ui_dance_taiko, drums);
    if (!UIManager::IsUIShowing(UIFlag::ui_dance_taiko)) {
        m_dancerCtrl->EndDance();
        ClientWorld::Singleton().SendMsgEndTaikoDance();
        co_return PutDrumsAway();
    }
    // On the first song this call does nothing and the next one records the depth; on later songs
    // this call applies that depth and the next does nothing.
    KeepBelowOthers(UIFlag::ui_dance_taiko);
    MakeWayForDrums();
    if (UIManager::GetUIWnd(UIFlag::ui_dress_select)) { // Only that window could show the name.
        // The listener must be in place before the broadcast, or an immediate answer would be
        // missed and the wait below would not end.
        Messenger::AddListener(DanceInfoPanelAnimOver, loading([&] { isNameShown = true; }));
        Messenger::Broadcast(ShowSongInfoPanel);
        co_await Until([&] { return isNameShown; });
        UIManager::HideUIWnd(UIFlag::ui_dress_select);
    }
    m_dancerCtrl->PlayDancingMusic();
    // The window is looked up again because it may have closed during the waits.
    if (Modules::UI::UIWndBase* drums = UIManager::GetUIWnd(UIFlag::ui_dance_taiko))
        drums->SetActiveByRoot(true);
}

// ---- The end of a song, and of the dance

void DanceStage::OnDanceMusicComplete()
{
    if (!m_dancerCtrl->IsReady()) { // The song could not be loaded, and the next might fail too.
        PutDrumsAway();
        return ClientWorld::Singleton().SendMsgEndTaikoDance();
    }
    if (m_isOnHook)
        return SelfBeginOnHook();
    Messenger::Broadcast(Modules::UI::UI_DanceTaiko::SendMsgUpdateSoul);
    UIManager::HideUIWnd(UIFlag::ui_dance_taiko);
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    // SelfBeginTaikoDance reads the song from the room's data, so the next one is stored there
    // first. Level and mode stay the same.
    ClientRoom::Singleton().SetDance(RandomSong(), room.chooseGameLevel, room.chooseGameMode);
    // Only the sequence is replaced. m_drumsStand goes on, so the room's interface does not come
    // back between two songs.
    m_opening.End();
    m_opening.Run(SelfBeginTaikoDance());
}

void DanceStage::OnEndRoomDance(u32 roleId, u8)
{
    if (const RoomPlayer* dancer = m_room.GetRoomPlayer(roleId))
        m_room.Doings().End(*dancer, Activity::Dance);
    // Ending the activity may already have removed the dancer through release. This call also
    // covers a role that has left the room or had no Dance activity.
    m_dancerCtrl->RemoveOneDancer(roleId);
    if (!m_room.LocalPlayer() || roleId != m_room.LocalPlayer()->roleId)
        return;
    // Reads and clears the flag in one step, so the right cleanup runs and the next dance starts
    // without the old state.
    if (std::exchange(m_isOnHook, false)) {
        LeaveOnHook();
    } else if (m_traits.m_hasDrums) {
        PutDrumsAway();
        m_dancerCtrl->EndDance();
    }
    m_dancerCtrl->AllDancerPlayIdle();
}

} // namespace Room
