/*
 * Takes a room from loading through its frames to its end. Start runs one coroutine on m_life that
 * loads the stage, further assets, the characters and the windows in that order, while the loading
 * screen counts up to 100. Event handlers are registered midway; most find the participant
 * concerned and leave the work to RoomPlayer. In each frame the participants are stepped before
 * the Activities. Dispose ends both lifetimes before it takes down the players and the stage.
 */
#include "client/room/scene/RoomBase.h"

#include "client/app/role/StageFailure.h"
#include "client/assets/EffectNameDefine.h"
#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/events/QVGameEvent.h"
#include "client/core/helpers/OrElse.h"
#include "client/core/scene/CameraLayer.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/protocol/room/RoomActionMessages.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/others/Relation.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/camera/QVCameraController.h"
#include "client/room/directors/WayOut.h"
#include "client/room/hud/JoyStick.h"
#include "client/room/parts/RoomBabies.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"

namespace Room {

using Modules::UI::JoyStick;
using Modules::UI::UIManager;
using Modules::UI::UIMessageMgr;
using Quovella::QVDanceRoot;

RoomBase::RoomBase(eRoomModel model) : EModel(model), m_activities(New<Activities>(*this)) {}
RoomBase::~RoomBase() = default;

SceneObject& RoomBase::RoomRoot() const { return QVDanceRoot::Singleton().Object(); }
Camera& RoomBase::CurrentCamera() const { return QVDanceRoot::Singleton().MainCamera(); }
RoomBabyControl& RoomBase::BabyControl() const { return Doings().Part<RoomBabies>().Carried(); }
// Null when the scene table names no ramp for this stage, so callers must allow for that.
Shared<const Texture> RoomBase::RampTexture() const { return m_assetRamp ? m_assetRamp->TexObject() : nullptr; }

bool RoomBase::CanRun() const
{
    return EModel != eRoomModel::Waite && EModel != eRoomModel::MarryRoom && EModel != eRoomModel::IdolRoadWaitRoom;
}

void RoomBase::Start(const RoomParam& param)
{
    constexpr float kAvatarsSeenUpTo = 25, kFarPlane = 1500;
    m_RoomParam = param;
    ClientData::Relation::Singleton().isEnterMeetRoomFromOtherStage = false;
    AppInterface::GetGUIModule().BillboardUI().HideSpiritBubble();
    // The row is found by the stage's resource name. Without a row, or with an empty ramp name, no
    // ramp is loaded and the room still opens.
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().FirstRow(&Item_t_scene::f_Resources, Cell(param.m_StageName));
    if (scene && !scene->f_RampTexture.empty()) {
        m_assetRamp = New<ImageAssetItem>(ImageAssetHelp::Subfolder_Ramp, scene->f_RampTexture);
        m_assetRamp->Load();
    }
    // Limits from an earlier scene are cleared first. Then avatars are drawn up to 25 units away,
    // while the camera itself sees as far as 1500.
    CurrentCamera().m_cullDistances = {};
    CurrentCamera().m_cullDistances[static_cast<int>(CameraLayer::Character)] = kAvatarsSeenUpTo;
    CurrentCamera().m_far = kFarPlane;

    // Run on m_life, the loading stops when Dispose ends that lifetime. If it fails, the player is
    // taken out of the stage instead of being left behind the loading screen.
    m_life.Run(OrElse("the room", AsyncLoadRoom(), [] { LeaveFailedStage("the room"); }));
}

// ---- Loading

Task<> RoomBase::AsyncLoadRoom()
{
    UIManager::CleanAllWnd();
    UIMessageMgr::ShowLoadingWnd(0, true);
    co_await LoadStage();
    UIMessageMgr::ShowLoadingWnd(70, true);
    co_await LoadOthers();
    UIMessageMgr::ShowLoadingWnd(80, true);
    // Registered before the characters load, so that a change of clothes that arrives meanwhile is
    // noted on the loading player and not lost.
    RegisterMessage();
    co_await LoadCharacter();
    // The player may have been put out of the room during the wait. CheckIsInRoom has then already
    // begun to quit, so nothing further may be set up. The same holds after the windows have
    // loaded.
    if (!CheckIsInRoom())
        co_return;
    UIMessageMgr::ShowLoadingWnd(90, true);
    co_await LoadUI();
    if (!CheckIsInRoom())
        co_return;
    UIMessageMgr::ShowLoadingWnd(100, true);
    // The stick is connected only now, when the avatars and windows it works with have been
    // loaded.
    JoyStick::Ev_JsCont().Add({this, &RoomBase::ControlModel});
    InitCharacterRoomStatus();
    BeginEnterRoom();
}

Task<> RoomBase::LoadStage()
{
    const StageAssetItem& stage = m_loads.Add(New<StageAssetItem>(StageFolder(), m_RoomParam.m_StageName));
    m_loads.Start();
    while (!m_loads.IsDone()) {
        // The stage has the first 70 points of the bar to itself: at a progress of 0.5 it shows
        // 35. The later steps set 70, 80, 90 and 100 outright.
        UIMessageMgr::ShowLoadingWnd(stage.Progress() * 70, true);
        co_await NextFrame();
    }
    if (!stage.Prefab()) { // The room opens all the same, so that the player can leave it.
        Modules::UI::TellKey("Stage_LoadFailed", Modules::UI::Tell::Tip);
        co_return;
    }
    m_stage = &Instantiate(*stage.Prefab(), &RoomRoot());
    m_stage->SetName(m_RoomParam.m_StageName);
    // The activities get the stage before it is shown and before LoadStageComplete. None of this
    // happens when the prefab is missing, and m_stage then stays empty.
    Doings().OnStage(*m_stage);
    QVDanceRoot::Singleton().ShowStage(*m_stage);
    LoadStageComplete();
}

Task<> RoomBase::LoadOthers()
{
    // Shown and hidden at once, so that the indicator is already set up under the room's root when
    // it is first needed.
    m_indicatorObject.Show(EffectAssetHelp::Subfolder_Scene, "Click_indicator", RoomRoot());
    m_indicatorObject.Hide();
    LoadOther(m_loads);
    // The same list has already loaded the stage, so it must be started again for what LoadOther
    // has added.
    m_loads.Start();
    co_await m_loads.Ended();
    LoadOtherComplete();
}

Task<> RoomBase::LoadUI()
{
    const std::vector<Window> windows = Windows();
    // The windows open one after another in the order of the list. Each gets its own data, and the
    // next waits until this one is open.
    for (const Window& window : windows) {
        const Modules::UI::OpenOptions options{.data = window.m_data};
        co_await UIManager::OpenAsync(window.m_id, options);
        LeaveRoomWithout(window.m_id);
    }
    LoadUIComplete();
}

void RoomBase::LoadUIComplete() { Messenger::Broadcast(MessengerEventDef::CheckIsGoeNewAchievement); }

// More than a question: when the player is no longer in the room, it also tells him so and quits.
// Callers must stop on false.
bool RoomBase::CheckIsInRoom()
{
    if (ClientRoom::Singleton().CurrRoomInfo().isInRoom)
        return true;
    UIMessageMgr::ShowMessageBoxOnlyOK(Localization::Get("ERoomQuitType_HostKick"));
    AppInterface::GetRoomModule().QuitRoom();
    return false;
}

// ---- Steps

void RoomBase::Update()
{
    // Newcomers wait until the first characters have loaded; from then on they are placed before
    // the participants are stepped.
    if (m_isLoadCharacterComplete)
        PlaceNewcomer();
    for (const Ref<RoomPlayer>& participant : Participants())
        if (participant)
            participant->Update();
    m_activities->Update();
    // While the stick is idle, a rise or descent must still be driven in each frame, here without
    // any push from the stick.
    if (!JoyStick::isUsingJoyStick() && m_playerVerticalMoveType != eVerticalMoveType::None)
        ControlModelMove(0, false);
}

void RoomBase::LateUpdate()
{
    for (const Ref<RoomPlayer>& participant : Participants())
        if (participant)
            participant->LateUpdate();
    m_activities->LateUpdate();
}

void RoomBase::Dispose()
{
    // Both lifetimes end before anything is taken down, so that no handler or coroutine they hold
    // can reach a player or stage that is going.
    m_life.End();
    m_activities->GetLife().End();
    // Loading was broken off, so its last step will not come and the window must be closed here.
    if (!m_isAllLoadComplete)
        UIMessageMgr::HideLoadingWnd();
    // The flag is shared and outlives the room; left set, it would make the next room believe that
    // the stick is held.
    JoyStick::isUsingJoyStick() = false;
    m_indicatorObject.Clear();
    for (std::vector<Own<RoomPlayer>>* players : {&m_placed, &m_loadingPlayers}) {
        // The list is emptied before its players are disposed of, so that whatever Dispose sets
        // off no longer finds them there. Retire then takes over ownership.
        for (Own<RoomPlayer>& player : std::exchange(*players, {})) {
            player->Dispose();
            Retire(std::move(player));
        }
    }
    Destroy(m_stage.Get());
    QVDanceRoot::Singleton().HideStage();
    m_loads.Clear();
    AppInterface::GetGUIModule().BillboardUI().HideSpiritBubble();
}

// ---- Events

void RoomBase::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    // Makes a handler that acts on the participant of a role, if there is one.
    const auto on = [this]<class... A>(const Event<u32, A...>& event, auto act) {
        // The role is looked up when the event arrives, not when the handler is registered, so
        // later arrivals are covered too. An event for role 7 reaches act only if GetRoomPlayer(7)
        // finds someone.
        Messenger::AddListener(event, m_life([this, act](u32 roleId, Passed<A>... more) {
            if (RoomPlayer* participant = GetRoomPlayer(roleId))
                act(*participant, more...);
        }));
    };
    const auto onLocal = [this]<class... A>(const Event<A...>& event, auto act) {
        Messenger::AddListener(event, m_life([this, act](Passed<A>... arguments) {
            if (m_local)
                act(*m_local, arguments...);
        }));
    };

    Messenger::AddListener(ClientRoom::str_NotifyEnterPlayer, {this, &RoomBase::OnEnterPlayer});
    Messenger::AddListener(ClientRoom::str_NotifyQuitPlayerSuc, {this, &RoomBase::OnQuitPlayer});

    Messenger::AddListener(Events::RoomPlayerMove, {this, &RoomBase::RemotePlayerMove});
    Messenger::AddListener(Events::RoomOnClickRay, {this, &RoomBase::OnClickRay});
    Messenger::AddListener(Events::RoomRemotePlayerChangeMoveType, {this, &RoomBase::ChangeRemotePlayerMoveType});
    Messenger::AddListener(Events::RoomSelfPlayerStopMove, {this, &RoomBase::OnSelfPlayerStopMove});
    Messenger::AddListener(Events::ChangePlayerVerticalMoveType, {this, &RoomBase::OnChangePlayerVerticalMoveType});
    onLocal(Events::RoomLocalPlayerChangeMoveType, [](RoomPlayer& self, RoomRoleMoveType type) { self.ChangeMoveType(type); });

    m_activities->Listen();

    onLocal(Events::RefreshLocalPlayerTopUI, [](RoomPlayer& self) { self.RefreshTopUI(); });
    Messenger::AddListener(Events::RefreshRoomRoleEquip, {this, &RoomBase::OnRefreshRoleEquip});
    // This event carries no role. Passing the own ID sends the local player through the same path
    // as the others, even while his avatar is still loading.
    Messenger::AddListener(ClientClothGroups::Str_OnLookChanged, m_life([this] {
        OnRefreshRoleEquip(ClientPlayer::Singleton().RoleID());
        if (m_local)
            m_local->ResetPinchFace();
    }));
    on(Events::RefreshOtherPlayerTopUI, [](RoomPlayer& other) { other.RefreshTopUI(); });
    on(QVGameEvent::Event_OnRoomPlayerChangePinchFace, [](RoomPlayer& player, const auto&) { player.ResetPinchFace(); });
    on(QVGameEvent::Event_OnRoomPlayerChangeDiscolor, [](RoomPlayer& player, const auto& dyes) { player.ResetDiscolor(dyes); });
    Messenger::AddListener(ClientRoom::str_NotifyChangePlayerBeautyInfo, {this, &RoomBase::OnChangePlayerBeautyInfo});
    Messenger::AddListener(Events::SwitchCharacterClothOptimize, m_life([this](bool isOpen) {
        // Only those already placed are switched; players who are still loading are not touched.
        for (const Own<RoomPlayer>& participant : m_placed)
            participant->SwitchOptimize(isOpen);
    }));
}

void RoomBase::OnRefreshRoleEquip(u32 roleID)
{
    // A loading avatar cannot change yet, so it is marked for later. The |= keeps an earlier mark:
    // if role 7 is marked and an event for role 9 follows, 7 stays marked.
    for (const Own<RoomPlayer>& loading : m_loadingPlayers)
        loading->IsNeedChangeCloth |= loading->roleId == roleID;
    if (RoomPlayer* participant = GetRoomPlayer(roleID))
        participant->RefreshClothAndEquip();
}

void RoomBase::OnChangePlayerBeautyInfo(const GameMsg_S2C_OnPlayerChangeBeautyInfo& msg)
{
    // Of the message only the role is used here; the participant renews his animation cards by
    // himself.
    if (RoomPlayer* participant = GetRoomPlayer(msg.RoleID))
        participant->ResetAnimCards();
}

} // namespace Room
