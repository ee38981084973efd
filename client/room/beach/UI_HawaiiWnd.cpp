#include "client/app/GUIModule.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/AppInterface.h"
#include "client/core/MessengerEventDef.h"
#include "client/items/bag/ItemCommonDef.h"
#include "client/items/outfits/ClientClothGroups.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/ClientSpiritData.h"
#include "client/player/plates/BillboardUIManager.h"
#include "client/player/record/ClientPlayer.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/room/beach/RoomHawaii.h"
#include "client/room/model/ClientRoom.h"
#include "client/room/world/WorldRoomWnd.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIMessageMgr.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The beach's own window. It adds the dance button and the diver's breath.
class UI_HawaiiWnd : public WorldRoomWnd {
    WIDGET(UIButton, btnDancing);
    WIDGET(UILabel, lblDancing);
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
    void OnClickBtnDancing();
    void RefreshDanceButton();
    void OnChangeUnderwaterState(bool underwater);
    void StepBreath();

    float breatheSubValue = 1; // The breath that a second under water takes.
    float breatheValue = 100;
    bool isUnderwater = false;
    bool isRenYu = false;
};
WINDOW(UI_HawaiiWnd, ui_hawaii)

namespace {

bool IsOnFoot(u32 roleId)
{
    const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
    const Room::RoomPlayer* participant = room ? room->GetRoomPlayer(roleId) : nullptr;
    return participant && !participant->IsSwimming && !participant->player->IsInFlight;
}

bool IsDancingOnStage()
{
    const auto* beach = dynamic_cast<const Room::RoomHawaii*>(AppInterface::GetRoomModule().GetRoom());
    return beach && beach->IsRoomDancer(ClientPlayer::Singleton().RoleID());
}

} // namespace

void UI_HawaiiWnd::InitWndOnAwake()
{
    WorldRoomWnd::InitWndOnAwake();
    btnDancing->OnClick({this, &UI_HawaiiWnd::OnClickBtnDancing});
    m_invitations.m_canAct = [](u32 inviter) { return IsOnFoot(inviter) && IsOnFoot(ClientPlayer::Singleton().RoleID()); };
    if (const auto& constants = Config_t_world_constant::Singleton().Array; !constants.empty())
        breatheSubValue = static_cast<float>(constants.front().f_BreathingConsumptionPS);
}

void UI_HawaiiWnd::RegisterMessage()
{
    WorldRoomWnd::RegisterMessage();
    Messenger::AddListener(MessengerEventDef::ChangeUnderwaterState, {m_shown, this, &UI_HawaiiWnd::OnChangeUnderwaterState});
    Messenger::AddListener(MessengerEventDef::str_ChangeDancingAreaState,
                           {m_shown, [this](bool isInside) { btnDancing->Object().SetActive(isInside); }});
}

void UI_HawaiiWnd::SetActiveByRoot(bool state)
{
    using enum UIFlag;
    WorldRoomWnd::SetActiveByRoot(state);
    for (const UIFlag id : {ui_world_up_button, ui_world_chat_ctrl, ui_joy_stick, ui_room_common, ui_wishingwell})
        if (UIWndBase* companion = UIManager::GetUIWnd(id))
            companion->SetActiveByRoot(state);
    AppInterface::GetGUIModule().BillboardUI().SetParentRootActive(state);
}

void UI_HawaiiWnd::Update()
{
    WorldRoomWnd::Update();
    StepBreath();
    RefreshDanceButton();
}

// ---- The stage

void UI_HawaiiWnd::RefreshDanceButton()
{
    if (btnDancing->Object().ActiveSelf())
        lblDancing->SetText(Localization::Get(IsDancingOnStage() ? "Take a break|休息" : "Dance|跳舞"));
}

void UI_HawaiiWnd::OnClickBtnDancing()
{
    const Room::RoomPlayer* self = AppInterface::GetRoomModule().GetRoomPlayer();
    if (IsDancingOnStage())
        return ClientWorld::Singleton().SendMsgEndTaikoDance();
    if (!self || Refused({
                     {self->roomPlayer->moveType == RoomRoleMoveType::DriveCar ||
                          ClientSpirit::Singleton().SpriteIsUseSkillByType(eSpiritSkillType::SpiritMount),
                      "请先解除坐骑状态再执行此操作。"},
                     {self->player->IsPlayingAnimCard(), "请先解除当前动作再执行此操作。"},
                     {self->player->IsSpiritAvatar(), "请先解除化身技能再执行此操作。"},
                     {self->IsSitDownIng(), "请先站立再执行此操作。"},
                 }))
        return;
    UIManager::ShowUISync(UIFlag::ui_travel_world, UIFlag::ui_stage_setting, UIFlag::none, false, {});
}

// ---- Breath

void UI_HawaiiWnd::OnChangeUnderwaterState(bool underwater)
{
    if (std::exchange(isUnderwater, underwater) == underwater)
        return;
    if (!underwater)
        return Messenger::Broadcast(MessengerEventDef::ChangePlayerVerticalMoveType, eVerticalMoveType::None);
    isRenYu = ItemCommonDef::CheckIsRenyu(ClientClothGroups::Singleton().GetCurrentEquipedClothByID(),
                                          ClientPlayer::Singleton().RoleInfo()->RoleSex());
    widgetBreathe->SetActive(!isRenYu);
}

void UI_HawaiiWnd::StepBreath()
{
    constexpr float kRecovery = 50; // Breath returns so many times faster than it goes.
    breatheValue =
        std::clamp(breatheValue + Clock::Delta() * breatheSubValue * (isUnderwater ? -1 : kRecovery), 0.0f, maxBreatheValue);
    sliderBreathe->Set(breatheValue / maxBreatheValue);
    if (isUnderwater && breatheValue == 0 && !isRenYu)
        Messenger::Broadcast(MessengerEventDef::ChangePlayerVerticalMoveType, eVerticalMoveType::Up);
    else if (!isUnderwater && breatheValue == maxBreatheValue)
        widgetBreathe->SetActive(false);
}

} // namespace Modules::UI
