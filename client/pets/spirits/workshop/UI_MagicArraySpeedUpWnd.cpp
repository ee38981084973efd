/*
 * Sells time off the rest of the magic array in whole units. The price and length of a unit are
 * read once, when the window is made; the largest useful number of units follows from the rest
 * that is left, and is worked out again on opening and on confirming. OnClickBtnOk checks the
 * purse and sends the minutes, and the answer event closes the window or tells why it failed. The
 * help window beside it adds nothing to its base class.
 */
#include "client/config/SystemConfigTable.h"
#include "client/config/items/ItemTables.h"
#include "client/core/events/Messenger.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/pets/spirits/windows/SpiritCard.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "client/role/record/Purse.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// Tells how the magic array works.
class UI_MagicArrayHelpWnd : public UI_PopupWnd {};
WINDOW(UI_MagicArrayHelpWnd, ui_spirit_magic_array_help, ui_spirit)

/// Gems shorten the rest of the magic array, by so many minutes for each unit.
class UI_MagicArraySpeedUpWnd : public UI_PopupWnd {
    WIDGET(UILabel, lblOnePrices);
    WIDGET(UILabel, lblUpTime);
    WIDGET(UILabel, lblTotalPrices);
    WIDGET(SceneObject, btnMin);
    WIDGET(SceneObject, btnMax);
    WIDGET(SceneObject, btnSubOne);
    WIDGET(SceneObject, btnAddOne);
    WIDGET(UILabel, lblTime);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void OnClickBtnOk() override;

private:
    int MostUnits() const; // More would be paid for nothing.
    void UpdatePrices();
    void OnSpeedUpRes(ESpriteMagicArraySpeedUpRes result);

    int m_oneNumbTime = 1, m_oneNumbPrices = 0; // The minutes and the gems of a unit.
    CountPicker m_units;
    bool m_isOverdraw = false; // The rest has got shorter than the player's choice.
};
WINDOW(UI_MagicArraySpeedUpWnd, ui_spirit_magic_array_speed_up, ui_spirit)

void UI_MagicArraySpeedUpWnd::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    const Row<Item_t_sundry> price = CommonFunc::GetSundryConfigByType(SundryType::MagicArraySpeedUpPrice);
    // At least 1, because MostUnits divides by it.
    m_oneNumbTime = static_cast<int>(std::max(Config_t_system_config::Level(SystemSetting::kMagicSpeedUpMinutes)(), 1u));
    // Without a price row, or with text that is no number, a unit costs 0.
    m_oneNumbPrices = price ? ParseOrZero<i32>(price->f_Value) : 0;
    m_units.Bind({.m_minus = btnSubOne.Get(), .m_plus = btnAddOne.Get(), .m_most = btnMax.Get(), .m_label = lblTime.Get()});
    m_units.m_onChange.Set({this, &UI_MagicArraySpeedUpWnd::UpdatePrices});
    // The button for the minimum is handled here, not by the picker, and takes the current limit
    // along.
    engine::OnClick(*btnMin, m_life([this] {
        m_units.Set(1, MostUnits(), 1);
        UpdatePrices();
    }));
}

void UI_MagicArraySpeedUpWnd::RegisterMessage()
{
    Messenger::AddListener(ClientSpirit::Str_OnMagicArraySpeedUpRes, {m_shown, this, &UI_MagicArraySpeedUpWnd::OnSpeedUpRes});
}

int UI_MagicArraySpeedUpWnd::MostUnits() const
{
    // Both divisions round up, so that the last part of a minute or unit can be bought too. With
    // 601 seconds left and units of 5 minutes: 11 minutes, then 3 units. A rest that is over gives
    // 0.
    const int minutes = (std::max(ClientSpirit::Singleton().MagicArrayCD(), 0) + 59) / 60;
    return (minutes + m_oneNumbTime - 1) / m_oneNumbTime;
}

void UI_MagicArraySpeedUpWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    m_units.Set(1, MostUnits(), 1);
    UpdatePrices();
}

// With 10 gems for 5 minutes and 3 units chosen, the labels show 10/5, 15 and 30.
void UI_MagicArraySpeedUpWnd::UpdatePrices()
{
    lblOnePrices->SetText(Format(Localization::Get("[ff4c7f]{0}/{1}[505050]分钟"), m_oneNumbPrices, m_oneNumbTime));
    lblUpTime->SetText(Format(Localization::Get("[ff4c7f]{0}[505050]分钟"), m_units.Value() * m_oneNumbTime));
    lblTotalPrices->SetText(std::to_string(m_units.Value() * m_oneNumbPrices));
}

void UI_MagicArraySpeedUpWnd::OnClickBtnOk()
{
    // The rest has run on since the window opened, so the limit is taken afresh. If 4 units were
    // chosen and 3 are now enough, the choice is noted as too high.
    const int most = MostUnits();
    if (most == 0) // The rest has ended meanwhile.
        return CloseWnd();
    // Must be noted before the picker gets its new range, since the chosen number is compared with
    // the limit here.
    m_isOverdraw = m_units.Value() > most;
    m_units.Set(1, most, m_units.Value());
    UpdatePrices();
    // Price and minutes are both taken from the picker after its range was renewed, so they belong
    // to the same number of units.
    if (Purse::CheckCurrencyEnoughAndTurnBuy(
            MallCurrencyType::MallCurrencyType_Gem, static_cast<u64>(m_units.Value() * m_oneNumbPrices)))
        ClientSpirit::Singleton().SendMsgMagicArraySpeedUp(static_cast<i16>(m_units.Value() * m_oneNumbTime));
}

void UI_MagicArraySpeedUpWnd::OnSpeedUpRes(ESpriteMagicArraySpeedUpRes result)
{
    // The default value of the result means success. After a failure the window stays open for
    // another try.
    if (result != ESpriteMagicArraySpeedUpRes())
        return TellResult(result);
    // The cut is told after the server has agreed, not when the button is pressed.
    if (m_isOverdraw)
        TellKey("您填写加速时间超出最大可加速时间，为避免给您造成多余损失，系统自动修正为最大可加速时间。", Tell::Tip);
    CloseWnd();
}

} // namespace Modules::UI
