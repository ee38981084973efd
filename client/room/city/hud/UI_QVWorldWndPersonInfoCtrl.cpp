/*
 * Writes the player's own record onto the HUD and opens the windows behind its buttons. Awake
 * subscribes Refresh to changes of name, VIP standing, experience and level, and OnEnable and a
 * switch of language run it too, so one method fills the texts, the VIP icon and the bar from the
 * current RoleInfo. The portrait is apart: OnEnable alone asks for it.
 */
#include "client/config/player/LevelTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "client/unlock/MenuLocks.h"
#include "client/views/person/UI_VIPIcon.h"
#include "client/views/photos/PhotoSlot.h"
#include "engine/ui/LanguageFollower.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The player's strip on the HUD: portrait, name, level, experience and VIP standing.
class UI_QVWorldWndPersonInfoCtrl : public UI_BaseWidget, public LanguageFollower {
    WIDGET(UIButton, m_BtnPersonalInfo);
    WIDGET(UIButton, m_BtnOpenVIP);
    WIDGET(UIButton, m_BtnOpenMonthCard);
    WIDGET(UILabel, m_Label_Name);
    WIDGET(UILabel, m_Label_Level);
    WIDGET(UISprite, m_Sp_Exp);
    WIDGET(UILabel, m_Label_Exp);
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UI_VIPIcon, vipIcon);

public:
    void Awake() override;
    void OnEnable() override;
    void OnLanguageSwitched() override;

private:
    void Refresh();
    void OnRefreshRoleExp(const RoleInfoData& role);
    static void OpenPersonalInfo();

    PhotoSlot m_photo;
    EffectSlot m_vipEffect, m_crownEffect;
};
COMPONENT(UI_QVWorldWndPersonInfoCtrl)

void UI_QVWorldWndPersonInfoCtrl::Awake()
{
    constexpr i32 kPrivilegePage = 1, kMonthCardPage = 2;
    for (const Event<>& event :
        {ClientPlayer::str_ChangeNickNameResHandle, MessengerEventDef::OnRefreshVIPInfo, ClientPlayer::Str_OnRefreshExpHandle})
        Messenger::AddListener(event, {this, &UI_QVWorldWndPersonInfoCtrl::Refresh});
    Messenger::AddListener(ClientPlayer::Str_OnRefreshLevelHandle, {this, &UI_QVWorldWndPersonInfoCtrl::Refresh});
    m_BtnPersonalInfo->OnClick([] { OpenPersonalInfo(); });
    // i32{...} reads the constant at once, so the lambda can use this local without capturing it.
    m_BtnOpenVIP->OnClick([] { UIManager::Open(UIFlag::ui_vip, {.data = i32{kPrivilegePage}}); });
    m_BtnOpenMonthCard->OnClick([] { UIManager::Open(UIFlag::ui_vip, {.data = i32{kMonthCardPage}}); });
    for (const UIButton* button : {m_BtnOpenVIP.Get(), m_BtnOpenMonthCard.Get()})
        FuncOpenManager::Singleton().UIRegisterBtn(MenuLocks::kVip, &button->Object());
    m_vipEffect.Show(EffectAssetHelp::Subfolder_UI, "UIFX_Vip", m_BtnOpenVIP->Object());
    m_crownEffect.Show(EffectAssetHelp::Subfolder_UI, "UIFX_HuangGuan", m_BtnOpenMonthCard->Object());
}

void UI_QVWorldWndPersonInfoCtrl::OnEnable()
{
    Refresh();
    // Refresh leaves the portrait out, so a gain of experience does not ask for the picture again.
    if (const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo())
        m_photo.ShowHead(*m_TxIcon, role->RoleID(), role->RoleSex());
}

void UI_QVWorldWndPersonInfoCtrl::OnLanguageSwitched() { Refresh(); }

void UI_QVWorldWndPersonInfoCtrl::Refresh()
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().RoleInfo();
    if (!role)
        return;
    m_Label_Name->SetText(PlainText(role->RoleName()));
    m_Label_Level->SetText(Format("LV.{0}", role->Level()));
    vipIcon->SetVipLevel(role->VipLevel());
    OnRefreshRoleExp(*role);
}

void UI_QVWorldWndPersonInfoCtrl::OnRefreshRoleExp(const RoleInfoData& role)
{
    const Row<Item_t_level> level = Config_t_level::Singleton().GetConfig(role.Level());
    const Row<Item_t_level> next = Config_t_level::Singleton().GetConfig(role.Level() + 1u);
    // Having no row for the next level marks the top of the table, so the bar is full and a text
    // replaces the numbers.
    if (!next) {
        m_Sp_Exp->SetFillAmount(1);
        return m_Label_Exp->SetText(Localization::Get("满级"));
    }
    // Experience is a running total, so the bar first takes off the total at which the present
    // level began. With rows of 100 and 300 and a total of 150 it fills (150 - 100) / 200 = 0.25,
    // while the label reads 150/300. A missing row for the present level counts as a start of 0,
    // and a span of 0 gives an empty bar instead of a division by zero.
    const double start = level ? level->f_RoleExp : 0, span = next->f_RoleExp - start;
    m_Sp_Exp->SetFillAmount(span > 0 ? static_cast<float>((role.Exp() - start) / span) : 0);
    m_Label_Exp->SetText(Format("{0}/{1}", role.Exp(), next->f_RoleExp));
}

/* static */ void UI_QVWorldWndPersonInfoCtrl::OpenPersonalInfo()
{
    using enum UIFlag;
    // The first match wins, and ui_world stands in when neither room window is showing.
    const UIFlag previous = UIManager::IsUIShowing(ui_select_room)  ? ui_select_room
                            : UIManager::IsUIShowing(ui_waite_room) ? ui_waite_room
                                                                    : ui_world;
    UIManager::Open(ui_personal_info_new, {.previous = previous});
}

} // namespace Modules::UI
