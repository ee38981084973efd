/*
 * Shows the dance button while the player is inside the dancing area and lets it either end the
 * dance or open the stage's settings. Both the label and the click ask IsDancingOnStage, so what
 * the button says and what it does come from the same record.
 */
#include "client/room/world/StageRoomWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/role/record/ClientPlayer.h"
#include "client/room/activity/Choices.h"
#include "client/room/hud/RoomHud.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/world/DanceStage.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

namespace {

/// The record knows it before the stage does.
bool IsDancingOnStage()
{
    const u32 self = ClientPlayer::Singleton().RoleID();
    // Each entry pairs a place with the role that dances there, so the role is the second member.
    return std::ranges::any_of(
        ClientWorld::Singleton().GetDancerPos(), [self](const auto& dancer) { return dancer.second == self; });
}

} // namespace

void StageRoomWnd::InitWndOnAwake()
{
    WorldRoomWnd::InitWndOnAwake();
    btnDancing->OnClick({this, &StageRoomWnd::OnClickBtnDancing});
}

void StageRoomWnd::RegisterMessage()
{
    WorldRoomWnd::RegisterMessage();
    Messenger::AddListener(MessengerEventDef::str_ChangeDancingAreaState, m_shown([this](bool isInside) {
        btnDancing->Object().SetActive(isInside);
        // The label is set anew on every change of area, before the player can read an old one.
        RefreshDanceButton();
    }));
    Messenger::AddListener(ClientWorld::Str_BeginTaikoDance, {m_shown, this, &StageRoomWnd::RefreshDanceButton});
    Messenger::AddListener(ClientWorld::Str_EndTaikoDance, {m_shown, this, &StageRoomWnd::RefreshDanceButton});
}

void StageRoomWnd::SetActiveByRoot(bool state)
{
    WorldRoomWnd::SetActiveByRoot(state);
    ShowRoomHud(state);
}

void StageRoomWnd::RefreshDanceButton() { lblDancing->SetKey(IsDancingOnStage() ? "Take a break|休息" : "Dance|跳舞"); }

void StageRoomWnd::OnClickBtnDancing()
{
    // Ending comes first, so a dancer can stop without passing the checks for beginning something
    // new.
    if (IsDancingOnStage())
        return ClientWorld::Singleton().SendMsgEndTaikoDance();
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    if (!room || !Room::MayBeginNow(*room, Room::Activity::Dance))
        return;
    // Nothing is sent yet at this point; the click only opens the settings.
    UIManager::Open(UIFlag::ui_stage_setting);
}

} // namespace Modules::UI
