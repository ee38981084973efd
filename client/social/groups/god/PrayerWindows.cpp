/*
 * Fills two windows from the data their openers pass in: the question with its price before a
 * prayer, and the preview of prayer rewards in sections. Both prepare a list of cells from a
 * pattern once, on awake, and fill it from the data at each show. The question keeps a copy of its
 * data, because its callbacks are needed later, when a button is clicked; the preview keeps none.
 */
#include "client/social/groups/god/PrayerWindows.h"

namespace Modules::UI {

COMPONENT(GodPrayMoneyCtrl)
COMPONENT(PrayRewardPreviewItem)
WINDOW(UI_GodPrayMessageBoxWnd, ui_god_message_box, ui_guardian_angle)
WINDOW(UI_GodRewardPreviewWnd, ui_god_preview_reward, ui_guardian_angle)

// ---- The question before a prayer

void GodPrayMoneyCtrl::Show(const GodPrayMoneyExtend& data)
{
    moneySpr->SetSprite(CommonClass::GetCurrencySpriteName(data.currencyType));
    moneyCountLbl->SetText(std::to_string(data.count));
}

void UI_GodPrayMessageBoxWnd::InitWndOnAwake()
{
    m_prices.Make(*moneyGrid, *moneyPattern);
    closeBtn->OnClick({this, &UI_GodPrayMessageBoxWnd::Close});
    okBtn->OnClick(m_life([this] { Answer(&GodPrayMessageBoxExtend::okCallback); }));
    cancelBtn->OnClick(m_life([this] { Answer(&GodPrayMessageBoxExtend::cancelCallback); }));
}

void UI_GodPrayMessageBoxWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (const auto* extend = wndData.Get<GodPrayMessageBoxExtend>())
        m_currExtend = *extend;
    titleLbl->SetText(m_currExtend.title);
    contentLbl->SetText(m_currExtend.content);
    m_prices.Show(m_currExtend.currencyList.size(),
        [this](GodPrayMoneyCtrl& price, int i) { price.Show(m_currExtend.currencyList[static_cast<std::size_t>(i)]); });
}

void UI_GodPrayMessageBoxWnd::Answer(Callback<> GodPrayMessageBoxExtend::*answer)
{
    // Copied before Close, so the call depends on nothing that closing may change in m_currExtend.
    // The window closes first, so the callback can open another one without this one still
    // standing in front.
    const Callback<> call = m_currExtend.*answer;
    Close();
    call();
}

// ---- What the prayers may bring

void PrayRewardPreviewItem::Show(const GodPrayRewardPreviewItemExtend& extend)
{
    titleLbl->SetText(extend.title);
    goodsList->Show(extend.rewardList);
}

void UI_GodRewardPreviewWnd::InitWndOnAwake()
{
    m_sections.Make(*grid, *previewPattern);
    closeBtn->OnClick({this, &UI_GodRewardPreviewWnd::Close});
}

void UI_GodRewardPreviewWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const auto* extend = wndData.Get<GodRewardPreviewExtend>();
    // Without data the title and the sections stay as they were.
    if (!extend)
        return;
    titleLbl->SetText(extend->title);
    m_sections.Show(extend->itemList.size(),
        [extend](PrayRewardPreviewItem& section, int i) { section.Show(extend->itemList[static_cast<std::size_t>(i)]); });
}

} // namespace Modules::UI
