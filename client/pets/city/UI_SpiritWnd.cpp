#include "client/config/app/HelpTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/core/app/AppInterface.h"
#include "client/pets/city/Director_SpiritCity.h"
#include "client/pets/city/SpiritCityRoom.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/clock/Deadline.h"
#include "client/room/hud/QuickEnterDots.h"
#include "client/room/world/StageRoomWnd.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/message/help/UI_Help.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The spirit city's own window. It leads to all that players do with spirits, and counts the time until new ones come.
class UI_SpiritWnd : public StageRoomWnd, public ILittleRedPointable {
    WIDGET(UIButton, btnFeed);
    WIDGET(UIButton, btnIncubate);
    WIDGET(UIButton, btnArrayDeployment);
    WIDGET(UIButton, m_btnExchange);
    WIDGET(UIButton, btnNPCexchange);
    WIDGET(UIButton, BtnHelp);
    WIDGET(UIButton, btnRightCtrl); // It folds the buttons on the right.
    WIDGET(SceneObject, m_rightButtons);
    WIDGET(UILabel, lblNextRfContent);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    std::string_view RoomNameKey() const override { return "精灵城{0}"; }
    void Leave() override;
    void RefreshRefreshTipsLabel() override;
    Task<> Introduce();
    void OnClickNPCExchange();
};
WINDOW(UI_SpiritWnd, ui_spirit)

void UI_SpiritWnd::InitWndOnAwake()
{
    using enum UIFlag;
    StageRoomWnd::InitWndOnAwake();
    btnInvite->SetActive(false);
    UIEventListener::Get(*btnClose).m_onClick.Set({this, &UI_SpiritWnd::Leave}); // Without the question of the other rooms.
    btnFeed->OnClick([] { UIManager::Open(ui_spirit_cultivate, {.previous = ui_spirit}); });
    btnIncubate->OnClick([] { UIManager::Open(ui_spirit_hatch_eggs, {.previous = ui_spirit}); });
    btnArrayDeployment->OnClick([] { UIManager::Open(ui_spirit_magic_array, {.previous = ui_spirit}); });
    m_btnExchange->OnClick([] { UIManager::Open(ui_spirit_exchange); });
    btnNPCexchange->OnClick({this, &UI_SpiritWnd::OnClickNPCExchange});
    BtnHelp->OnClick([] { UIManager::Open(ui_help, {.data = HelpType::ElvesCity}); });
    btnRightCtrl->OnClick(m_life([this] {
        const bool isFolded = m_rightButtons->ActiveSelf();
        m_rightButtons->SetActive(!isFolded);
        btnRightCtrl->Object().ChildAt(0).SetLocalAngles({0, 0, isFolded ? 180 : 0}); // The arrow
    }));
}

void UI_SpiritWnd::OnShowWnd(const UIWndData& wndData)
{
    StageRoomWnd::OnShowWnd(wndData);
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
    UIManager::Open(UIFlag::ui_spirit_tips, {.previous = UIFlag::ui_spirit});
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
        dot(btnRightCtrl->Object(), [] { return ClientSpirit::Singleton().ShowRedPoint_Spirit(); }),
        dot(*btnQuickEnterCtrl, QuickEnterDots::ShowRedPoint_QuickEnterButton_ExpectSpirit)};
}

} // namespace Modules::UI
