/*
 * Runs the dance stage of the beach: it puts dancers on the places under "DancePos" and follows
 * the begin and end messages of ClientWorld. For the local player, GoToRoomDancePos walks him to a
 * place and sends the request; OnBeginRoomDance then starts a loop in which SelfBeginOnHook and
 * OnDanceMusicComplete follow each other, song after song. isOnHook holds whether that loop runs,
 * and OnEndRoomDance ends it.
 */
#include "client/room/beach/BeachStage.h"

#include "client/app/GUIModule.h"
#include "client/config/dance/MusicTables.h"
#include "client/core/AppInterface.h"
#include "client/core/MessengerEventDef.h"
#include "client/dance/dancers/RoomDancerController.h"
#include "client/dance/idle/UI_DanceOnHook.h"
#include "client/pets/babies/room/RoomBabyControl.h"
#include "client/player/plates/BillboardUIManager.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/room/scene/RoomBase.h"
#include "client/ui/UIManager.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Room {

using Modules::UI::UIManager;

namespace {

/// The on-hook window takes the place of the beach's. It stays as it is when the next song begins.
void ShowOnHookInstead(bool isOnHook, SceneObject* target)
{
    if (isOnHook && UIManager::IsUIShowing(UIFlag::ui_dance_onhook))
        return;
    if (Modules::UI::UIWndBase* beach = UIManager::GetUIWnd(UIFlag::ui_hawaii))
        beach->SetActiveByRoot(!isOnHook);
    AppInterface::GetGUIModule().BillboardUI().SetParentRootActive(true);
    if (isOnHook)
        Modules::UI::UI_DanceOnHook::CreateUI(target);
    else
        UIManager::HideUIWnd(UIFlag::ui_dance_onhook);
}

} // namespace

BeachStage::BeachStage(RoomBase& room) : m_room(room), dancerCtrl(New<Dance::RoomDancerController>()) {}
BeachStage::~BeachStage() = default;

void BeachStage::Begin(const SceneObject& stage)
{
    dancePosRoot = stage.Child("DancePos");
    // The marker's scale is the full size of the area, so half of it goes to each side: a width of
    // 10 reaches 5 either way.
    if (const SceneObject* area = stage.Child("DancingArea"))
        danceArea = Bounds::Around(area->Position(), area->LocalScale() / 2.0f);
    Messenger::AddListener(MessengerEventDef::str_MoveToStagePos, {this, &BeachStage::GoToRoomDancePos});
    Messenger::AddListener(ClientWorld::Str_BeginTaikoDance, {this, &BeachStage::OnBeginRoomDance});
    Messenger::AddListener(ClientWorld::Str_EndTaikoDance, {this, &BeachStage::OnEndRoomDance});
    // Comes after dancePosRoot is set, because adding a dancer looks up his place there.
    for (const auto& [pos, roleId] : ClientWorld::Singleton().GetDancerPos())
        DancerCtrlAddPlayer(roleId, pos);
}

void BeachStage::Update()
{
    constexpr int kFramesBetweenChecks = 20;
    dancerCtrl->Update();
    // The area is tested on every 20th frame only, and not at all if the stage has none.
    if (!danceArea || ++checkTimer < kFramesBetweenChecks)
        return;
    checkTimer = 0;
    // The exchange stores the new answer and compares it with the old one, so the message goes out
    // only when he crosses the border.
    if (const bool isInside = danceArea->Contains(m_room.LocalPlayer()->Body().Position());
        std::exchange(isInDancingArea, isInside) != isInside)
        Messenger::Broadcast(MessengerEventDef::str_ChangeDancingAreaState, isInside);
}

void BeachStage::Dispose()
{
    // Ends first, so that callbacks bound to it, such as the arrival at a place, cannot run during
    // or after the cleanup.
    m_life.End();
    isOnHook ? dancerCtrl->CleanData() : dancerCtrl->Destroy();
}

bool BeachStage::IsDancer(u32 roleId) const { return dancerCtrl->GetDancer(roleId); }
void BeachStage::RemoveDancer(u32 roleId) { dancerCtrl->RemoveOneDancer(roleId); }
SceneObject* BeachStage::PositionAt(u8 pos) const
{
    return dancePosRoot && pos < dancePosRoot->ChildCount() ? &dancePosRoot->ChildAt(pos) : nullptr;
}

// The request is sent only on arrival. A position that the stage lacks is ignored.
void BeachStage::GoToRoomDancePos(u8 pos)
{
    constexpr i32 kOnHookLevel = 4;
    if (const SceneObject* place = PositionAt(pos); place && m_room.LocalPlayer())
        m_room.LocalPlayer()->MoveTo(place->Position(), {m_life, [pos] {
                                                             UIManager::HideUIWnd(UIFlag::ui_stage_setting);
                                                             ClientWorld::Singleton().SendMsgBeginTaikoDance(
                                                                 true, Config_t_music::Singleton().RandomHawaiiMusic(),
                                                                 kOnHookLevel, pos);
                                                         }});
}

void BeachStage::DancerCtrlAddPlayer(u32 roleId, u8 pos)
{
    RoomPlayer* dancer = m_room.GetRoomPlayer(roleId);
    if (!dancer)
        return;
    // He has to stand still first, or his walk would go on from the stage.
    dancer->player->StopMove();
    const RoomBabyInfo* baby = dancer->roomPlayer->IsBabyView() ? m_room.Babies().GetRoomBabyInfo(roleId) : nullptr;
    dancerCtrl->AddDancer(roleId, *dancer, baby && baby->IsUsingBabyView ? baby->baby.get() : nullptr);
    // If the stage lacks the position, he is still a dancer but stays where he is.
    if (const SceneObject* place = PositionAt(pos)) {
        // A running agent moves the body itself, so it is switched off before the body is placed.
        if (dancer->agent)
            dancer->agent->SetEnabled(false);
        dancer->Body().SetPosition(place->Position());
        dancer->Body().SetRotation(place->Rotation());
    }
}

void BeachStage::OnBeginRoomDance(u8 pos, bool isByItself)
{
    const u32 roleId = ClientWorld::Singleton().GetDancePosRoleID(pos);
    DancerCtrlAddPlayer(roleId, pos);
    // The assignment at the end is intended. It is reached only for the local player, so the
    // dances of others leave isOnHook alone.
    if (m_room.LocalPlayer() && roleId == m_room.LocalPlayer()->roleId && (isOnHook = isByItself))
        SelfBeginOnHook();
}

void BeachStage::SelfBeginOnHook()
{
    // The window and the music wait until the song is loaded. The callback is bound to m_life, so
    // it does not outlive the stage.
    const Callback<> onLoaded{m_life, [this] {
                                  ShowOnHookInstead(true, dancePosRoot.Get());
                                  dancerCtrl->PlayDancingMusic();
                              }};
    dancerCtrl->BeginDance(Config_t_music::Singleton().RandomHawaiiMusic(), {this, &BeachStage::OnDanceMusicComplete}, onLoaded);
}

void BeachStage::OnDanceMusicComplete()
{
    // SelfBeginOnHook passes this method on again, which makes the loop endless until isOnHook is
    // cleared.
    if (isOnHook && dancerCtrl->IsReady())
        SelfBeginOnHook();
    else if (isOnHook) // The song could not be loaded, and the next might fail too.
        ClientWorld::Singleton().SendMsgEndTaikoDance();
}

void BeachStage::OnEndRoomDance(u32 roleId, u8)
{
    dancerCtrl->RemoveOneDancer(roleId);
    if (!m_room.LocalPlayer() || roleId != m_room.LocalPlayer()->roleId)
        return;
    // Clears the flag before the windows change and the dance ends, so a completion that comes in
    // meanwhile starts no new song.
    if (std::exchange(isOnHook, false)) {
        ShowOnHookInstead(false, nullptr);
        dancerCtrl->EndDance();
    }
    dancerCtrl->AllDancerPlayIdle();
}

} // namespace Room
