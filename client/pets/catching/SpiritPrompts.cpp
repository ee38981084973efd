/*
 * Runs two prompts of the catch games: a question about paying with gems, and an introduction
 * whose pictures appear in turn. Each has a tick box that silences it, and its state is stored
 * when the window hides. The question hands the player's choice back through one of two callbacks.
 */
#include "client/pets/catching/SpiritPrompts.h"

#include "client/role/record/GemPayment.h"
#include "client/role/record/Purse.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_SpiritConsumeTipsWnd, ui_spirit_consume_tips, ui_spirit)
WINDOW(UI_SpiritTipsWnd, ui_spirit_tips, ui_spirit)

// ---- Points that are missing

/* static */ bool UI_SpiritConsumeTipsWnd::CreateWnd(Callback<> okReturn, Callback<> cancelReturn, u32 needCount)
{
    // False means that neither callback has been taken over, so the caller has to act itself.
    if (!ClientSetting::Singleton().IsOpenSpiritPtToGemTips())
        return false;
    UIManager::Open(UIFlag::ui_spirit_consume_tips, {.data = TipsParam{std::move(okReturn), std::move(cancelReturn), needCount}});
    return true;
}

void UI_SpiritConsumeTipsWnd::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    if (const TipsParam* param = wndData.Get<TipsParam>())
        m_returnParam = *param;
    const u64 held = Purse::GetCurrencyCount(MallCurrencyType::MallCurrencyType_Pt);
    // For a price in points this is the same sum that PayWithGems makes after the player agrees.
    const u64 gems = GemPayment::Of(m_returnParam.needPrice, held, kFeaturePointsPerGem).m_gems;
    lblContent->SetText(Format(Localization::Get("　　当前点券余额不足，是否使用{0}钻石补足？"), gems));
}

void UI_SpiritConsumeTipsWnd::OnHideWnd()
{
    UI_PopupWnd::OnHideWnd();
    // The value is inverted: a ticked box means that the question is not to be asked again. It is
    // saved whichever button closed the window.
    ClientSetting::Singleton().SetOpenSpiritPtToGemTipsState(!checkBoxTips->Value());
}

void UI_SpiritConsumeTipsWnd::OnClickBtnOk() { Answer(&TipsParam::okReturn); }
void UI_SpiritConsumeTipsWnd::OnClickCannel() { Answer(&TipsParam::cancelReturn); }
void UI_SpiritConsumeTipsWnd::OnClickBtnTopClose() { Answer(&TipsParam::cancelReturn); }

void UI_SpiritConsumeTipsWnd::Answer(Callback<> TipsParam::*answer)
{
    // The window is told to close before the callback runs, so that a window opened by the
    // callback comes after it.
    CloseWnd();
    (m_returnParam.*answer)();
}

// ---- The introduction

void UI_SpiritTipsWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    engine::OnClick(*btnClose, {this, &UI_SpiritTipsWnd::Close});
    // A window that is shown again must start without the pictures of last time.
    for (int i = 0; i < m_panels.size(); ++i)
        m_panels[i].SetActive(false);
    m_shown.Run(ShowPanels());
}

Task<> UI_SpiritTipsWnd::ShowPanels()
{
    constexpr float kBetweenPanels = 0.35f;
    for (int i = 0; i < m_panels.size(); ++i) {
        // The wait comes before each picture, so the three appear after about 0.35, 0.7 and 1.05
        // seconds.
        co_await Seconds(kBetweenPanels);
        m_panels[i].SetActive(true);
    }
}

void UI_SpiritTipsWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    ClientSetting::Singleton().SetOpenSpiritTipsState(!checkBoxTips->Value());
}

} // namespace Modules::UI
