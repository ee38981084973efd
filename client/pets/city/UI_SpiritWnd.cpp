#include "client/app/GUIModule.h"
#include "client/config/app/HelpTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/AppInterface.h"
#include "client/core/MessengerEventDef.h"
#include "client/guide/reddots/LittleRedPoint.h"
#include "client/guide/reddots/LittleRedPointHelper.h"
#include "client/guide/settings/ClientSetting.h"
#include "client/pets/city/Director_SpiritCity.h"
#include "client/pets/city/SpiritCityRoom.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/player/clock/Deadline.h"
#include "client/player/plates/BillboardUIManager.h"
#include "client/player/record/ClientPlayer.h"
#include "client/progress/travel/ClientWorld.h"
#include "client/room/world/WorldRoomWnd.h"
#include "client/ui/UIManager.h"
#include "client/ui/message/help/UI_Help.h"
#include "client/ui/requests/Refusals.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The spirit city's own window. It leads to all that players do with spirits, and counts the time until new ones come.
class UI_SpiritWnd : public WorldRoomWnd, public ILittleRedPointable {
    WIDGET(UIButton, btnFeed);
    WIDGET(UIButton, btnIncubate);
    WIDGET(UIButton, btnArrayDeployment);
    WIDGET(UIButton, m_btnExchange);
    WIDGET(UIButton, btnNPCexchange);
    WIDGET(UIButton, BtnHelp);
    WIDGET(UIButton, btnDancing);
    WIDGET(UILabel, lblDancing);
    WIDGET(UILabel, lblNextRfContent);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void SetActiveByRoot(bool state) override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    std::string_view RoomNameKey() const override { return "精灵城{0}"; }
    void Leave() override;
    void RefreshRefreshTipsLabel() override;
    Task<> Introduce();
    void OnClickNPCExchange();
    void OnClickBtnDancing();
    void RefreshDanceButton();
};
WINDOW(UI_SpiritWnd, ui_spirit)

namespace {

bool IsDancingOnStage()
{
    const auto* city = dynamic_cast<const Room::SpiritCityRoom*>(AppInterface::GetRoomModule().GetRoom());
    return city && city->IsRoomDancer(ClientPlayer::Singleton().RoleID());
}

void OpenOver(UIFlag window) { UIManager::ShowUISync(UIFlag::ui_spirit, window, UIFlag::ui_spirit, false, {}); }

} // namespace

void UI_SpiritWnd::InitWndOnAwake()
{
    using enum UIFlag;
    WorldRoomWnd::InitWndOnAwake();
    btnInvite->SetActive(false);
    btnFeed->OnClick([] { OpenOver(ui_spirit_cultivate); });
    btnIncubate->OnClick([] { OpenOver(ui_spirit_hatch_eggs); });
    btnArrayDeployment->OnClick([] { OpenOver(ui_spirit_magic_array); });
    m_btnExchange->OnClick([] { UIManager::ShowUISync(ui_spirit, ui_spirit_exchange, none, false, {}); });
    btnNPCexchange->OnClick({this, &UI_SpiritWnd::OnClickNPCExchange});
    BtnHelp->OnClick([] { UIManager::ShowUISync(ui_help, HelpType::ElvesCity); });
    btnDancing->OnClick({this, &UI_SpiritWnd::OnClickBtnDancing});
}

void UI_SpiritWnd::RegisterMessage()
{
    WorldRoomWnd::RegisterMessage();
    Messenger::AddListener(MessengerEventDef::str_ChangeDancingAreaState, {m_shown, [this](bool isInside) {
                                                                               btnDancing->Object().SetActive(isInside);
                                                                               RefreshDanceButton();
                                                                           }});
    Messenger::AddListener(ClientWorld::Str_BeginTaikoDance, {m_shown, this, &UI_SpiritWnd::RefreshDanceButton});
    Messenger::AddListener(ClientWorld::Str_EndTaikoDance, {m_shown, this, &UI_SpiritWnd::RefreshDanceButton});
}

void UI_SpiritWnd::OnShowWnd(const UIWndData& wndData)
{
    WorldRoomWnd::OnShowWnd(wndData);
    if (const bool* isFirstEntry = wndData.Get<bool>();
        isFirstEntry && *isFirstEntry && ClientSetting::Singleton().IsOpenSpiritTips())
        m_shown.Run(Introduce());
}

/// The introduction comes after the room's other windows, and so above them.
Task<> UI_SpiritWnd::Introduce()
{
    co_await Until([] {
        const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom();
        return room && room->IsAllLoadComplete();
    });
    OpenOver(UIFlag::ui_spirit_tips);
}

void UI_SpiritWnd::SetActiveByRoot(bool state)
{
    using enum UIFlag;
    WorldRoomWnd::SetActiveByRoot(state);
    for (const UIFlag id : {ui_world_up_button, ui_world_chat_ctrl, ui_joy_stick, ui_room_common})
        if (UIWndBase* companion = UIManager::GetUIWnd(id))
            companion->SetActiveByRoot(state);
    AppInterface::GetGUIModule().BillboardUI().SetParentRootActive(state);
}

void UI_SpiritWnd::Leave()
{
    const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current();
    if (auto* city = dynamic_cast<Quovella::Director_SpiritCity*>(director.Get()))
        city->GoHome();
}

void UI_SpiritWnd::RefreshRefreshTipsLabel()
{
    i32 left = 0;
    lblNextRfContent->SetKey(ClientSpirit::CheckRefreshTimePoint(left) ? "现在是精灵狂欢时间" : "后将迎来一大波精灵");
    lblNextRfTime->SetText(Deadline::Clock(left));
}

void UI_SpiritWnd::OnClickNPCExchange()
{
    Room::IWorldWideRoom* room = Room::IWorldWideRoom::Current();
    for (const Item_t_world_npc& npc : Config_t_world_npc::Singleton().Array)
        if (room && npc.f_SceneID == Room::SpiritCityRoom::kScene)
            return room->TrySpeakToNPC(&npc);
}

// ---- The stage

void UI_SpiritWnd::RefreshDanceButton()
{
    lblDancing->SetText(Localization::Get(IsDancingOnStage() ? "Take a break|休息" : "Dance|跳舞"));
}

void UI_SpiritWnd::OnClickBtnDancing()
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

// ---- Red dots

std::vector<ILittleRedPoint*> UI_SpiritWnd::GetLittleRedPoint()
{
    constexpr Vec3 kCorner{18, 18, 0};
    constexpr i32 kDepth = 200;
    const auto dot = [&](SceneObject& button, LittleRedPoint::Condition condition) {
        return LittleRedPoint::Create(eFuncOpenKey::Spirit, button, std::move(condition), kDepth, kCorner);
    };
    return {dot(btnArrayDeployment->Object(), [] { return ClientSpirit::Singleton().AnyArrayDeploymentCanStart(); }),
            dot(btnFeed->Object(),
                [] {
                    const ClientSpirit& spirits = ClientSpirit::Singleton();
                    return spirits.CanSummonAnySpirit() || spirits.CanEvolutionAnySpirit();
                }),
            dot(*btnQuickEnterCtrl, LittleRedPointHelper::ShowRedPoint_QuickEnterButton_ExpectSpirit)};
}

} // namespace Modules::UI
