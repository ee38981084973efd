/*
 * Connects three buttons with the windows they open and gives two of them red points. Awake does
 * the work that is needed once: the taps, the effects and the registration with
 * LittleRedPointManager. OnEnable decides at each enabling which buttons are seen, so a change of
 * the recharge switch shows the next time the widget is enabled.
 */
#include "client/progress/vip/ClientVIP.h"
#include "client/progress/vip/UI_VIPWnd.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// Three buttons for a window's layout: to the VIP privileges, to the month cards and to the music box. The kit part is
/// <charge-buttons>.
class UI_QVVipChargeMusicWnd : public UI_BaseWidget, public ILittleRedPointable {
    WIDGET(UIWidget, m_BtnOpenVIP);
    WIDGET(UIWidget, m_BtnOpenMonthCard);
    WIDGET(UIWidget, m_BtnOpenMusicBox);
    WIDGET(UIGrid, m_Grid);

public:
    void Awake() override;
    void OnEnable() override;
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override;

private:
    void ClickOpenVIP();
    void ClickOpenMonthCard();
    void ClickOpenMusicBox();

    // One slot for each button, filled in Awake.
    EffectSlot m_vipEffect, m_crownEffect, m_musciBoxEffect;
};
COMPONENT(UI_QVVipChargeMusicWnd)

void UI_QVVipChargeMusicWnd::Awake()
{
    OnClick(m_BtnOpenVIP->Object(), {this, &UI_QVVipChargeMusicWnd::ClickOpenVIP});
    OnClick(m_BtnOpenMonthCard->Object(), {this, &UI_QVVipChargeMusicWnd::ClickOpenMonthCard});
    OnClick(m_BtnOpenMusicBox->Object(), {this, &UI_QVVipChargeMusicWnd::ClickOpenMusicBox});
    ShowEffectOver(m_vipEffect, "UIFX_Vip", *m_BtnOpenVIP);
    ShowEffectOver(m_crownEffect, "UIFX_HuangGuan", *m_BtnOpenMonthCard);
    ShowEffectOver(m_musciBoxEffect, "UIFX_Yuefu", *m_BtnOpenMusicBox);
    // Makes this widget known as a source of red points, which GetLittleRedPoint hands over.
    LittleRedPointManager::Singleton().Register(this);
}

void UI_QVVipChargeMusicWnd::ClickOpenVIP() { UI_VIPWnd::Create(UI_VIPWnd::Widget::VipPrivilege); }
void UI_QVVipChargeMusicWnd::ClickOpenMonthCard() { UI_VIPWnd::Create(UI_VIPWnd::Widget::MonthCard); }
void UI_QVVipChargeMusicWnd::ClickOpenMusicBox() { UIManager::Open(UIFlag::ui_music_player); }

// Each point carries a condition and not a finished answer, so it can be asked again later. The
// month card condition is the one that UI_VIPWnd uses for its tab, which keeps the two in step.
// The music box has no point.
std::vector<ILittleRedPoint*> UI_QVVipChargeMusicWnd::GetLittleRedPoint()
{
    using enum eFuncOpenKey;
    return {LittleRedPoint::Create(None, *m_BtnOpenVIP, [] { return UI_VipPrivilegeWidget::CanGetReward(); }),
        LittleRedPoint::Create(None, *m_BtnOpenMonthCard, LittleRedPointHelper::ShowRedPoint_MonthCard)};
}

void UI_QVVipChargeMusicWnd::OnEnable()
{
    // Only the two buttons that lead to purchases depend on the switch; the music box stays in
    // either case.
    const bool isOpen = FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSwitch_Recharge);
    m_BtnOpenVIP->Object().SetActive(isOpen);
    m_BtnOpenMonthCard->Object().SetActive(isOpen);
    // Must come after the buttons are switched, so that the grid is laid out for those that
    // remain.
    m_Grid->Reposition();
}

} // namespace Modules::UI
