/*
 * Adds the diver's breath to the window that rooms with a dance stage share. A message reports
 * each dive and each return to the surface, and Update moves the breath down or up every frame.
 * When it runs out, the window broadcasts an upward move for the player, and it cancels that move
 * at the surface. A player whose clothes count as Renyu loses breath too, but sees no bar and is
 * not sent up.
 */
#include "client/config/progress/WorldTables.h"
#include "client/core/app/AppInterface.h"
#include "client/role/bag/ItemCommonDef.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/beach/RoomHawaii.h"
#include "client/room/world/StageRoomWnd.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The beach's own window. It adds the diver's breath.
class UI_HawaiiWnd : public StageRoomWnd {
    WIDGET(SceneObject, widgetBreathe);
    WIDGET(UISlider, sliderBreathe);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void SetActiveByRoot(bool state) override;
    void Update() override;

private:
    static constexpr float maxBreatheValue = 10000;

    std::optional<WorldEvent> DailyEvent() const override { return WorldEvent::TreasureHunt; }
    void Leave() override { ClientRoom::Singleton().SendMsgQuitRoom(); }
    void OnChangeUnderwaterState(bool underwater);
    void StepBreath();

    float m_breatheSubValue = 1; // The breath that a second under water takes.
    // Starts at a hundredth of the maximum, so the bar first has to fill above water.
    float m_breatheValue = 100;
    bool m_isUnderwater = false;
    bool m_isRenYu = false;
};
WINDOW(UI_HawaiiWnd, ui_hawaii, ui_travel_world)

namespace {

// False also when there is no room or the role is not in it, so an invitation from someone who has
// left cannot be acted on.
bool IsOnFoot(u32 roleId)
{
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    const Room::RoomPlayer* participant = room ? room->GetRoomPlayer(roleId) : nullptr;
    return participant && !participant->IsSwimming() && !participant->player->IsInFlight;
}

} // namespace

void UI_HawaiiWnd::InitWndOnAwake()
{
    StageRoomWnd::InitWndOnAwake();
    // Both sides must be on foot: the one who invites and the player who answers.
    m_invitations.m_canAct = [](u32 inviter) { return IsOnFoot(inviter) && IsOnFoot(ClientPlayer::Singleton().RoleID()); };
    // The first row holds the rate. With an empty table the default of 1 a second stays.
    if (const auto& constants = Config_t_world_constant::Singleton().Array; !constants.empty())
        m_breatheSubValue = static_cast<float>(constants.front().f_BreathingConsumptionPS);
}

void UI_HawaiiWnd::RegisterMessage()
{
    StageRoomWnd::RegisterMessage();
    Messenger::AddListener(MessengerEventDef::ChangeUnderwaterState, {m_shown, this, &UI_HawaiiWnd::OnChangeUnderwaterState});
}

void UI_HawaiiWnd::SetActiveByRoot(bool state)
{
    StageRoomWnd::SetActiveByRoot(state);
    // The wishing well's window is hidden and shown along with this one while it is open.
    if (UIManager::IsUIShowing(UIFlag::ui_wishingwell))
        UIManager::GetUIWnd(UIFlag::ui_wishingwell)->SetActiveByRoot(state);
}

void UI_HawaiiWnd::Update() { StepBreath(); }

// ---- Breath

void UI_HawaiiWnd::OnChangeUnderwaterState(bool underwater)
{
    // A repeated report changes nothing, so the splash sounds once for each dive.
    if (std::exchange(m_isUnderwater, underwater) == underwater)
        return;
    if (!underwater)
        return Messenger::Broadcast(MessengerEventDef::ChangePlayerVerticalMoveType, eVerticalMoveType::None);
    // Checked anew at each dive, because the clothes may have changed since the last one.
    m_isRenYu = ItemCommonDef::CheckIsRenyu(
        ClientClothGroups::Singleton().GetCurrentEquipedClothByID(), ClientPlayer::Singleton().RoleInfo()->RoleSex());
    widgetBreathe->SetActive(!m_isRenYu);
    AudioManager::PlayAudio("splash", eAudioChannel::Sound_Effect);
}

void UI_HawaiiWnd::StepBreath()
{
    constexpr float kRecovery = 50; // Breath returns so many times faster than it goes.
    // At a rate of 100 a full breath of 10000 lasts 100 seconds under water and comes back in 2
    // seconds above it. The clamp returns its limits exactly, which is why the comparisons with 0
    // and the maximum below can use ==.
    m_breatheValue = std::clamp(
        m_breatheValue + Clock::Delta() * m_breatheSubValue * (m_isUnderwater ? -1 : kRecovery), 0.0f, maxBreatheValue);
    sliderBreathe->Set(m_breatheValue / maxBreatheValue);
    // Broadcast again every frame until the player is out of the water.
    if (m_isUnderwater && m_breatheValue == 0 && !m_isRenYu)
        Messenger::Broadcast(MessengerEventDef::ChangePlayerVerticalMoveType, eVerticalMoveType::Up);
    else if (!m_isUnderwater && m_breatheValue == maxBreatheValue)
        widgetBreathe->SetActive(false);
}

} // namespace Modules::UI
