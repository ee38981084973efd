/*
 * Drives three panels that work on one box at a time: one opens a closed box, one shows an opened
 * style, and one asks about recovery. Show hands a panel its box or its table rows and switches it
 * on. The opening panel only sends a request on a click. The content appears when ClientBlindBox
 * broadcasts the success, which starts Reveal.
 */
#include "client/progress/blindboxes/BlindBoxPanels.h"

#include "client/assets/AssetItems.h"
#include "client/config/progress/BlindBoxTables.h"
#include "client/progress/blindboxes/ClientBlindBox.h"
#include "client/progress/blindboxes/StylePreview.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Masks.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/share/UI_CommonShareWnd.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_OpenBlindBoxCtrl)
COMPONENT(UI_BlindBoxShowCtrl)
COMPONENT(UI_RecoveryBlindBoxCtrl)

// ---- Opening

void UI_OpenBlindBoxCtrl::Awake()
{
    OnClick(*m_btnOpen, {this, &UI_OpenBlindBoxCtrl::ClickOpen});
    OnClick(*m_btnShowAnim, m_life([this] {
        bool& isShown = ClientBlindBox::Singleton().isShowAnim;
        isShown = !isShown;
        ShowToggle();
    }));
    OnClick(*m_btnCloseBefore, {this, &UI_OpenBlindBoxCtrl::Close});
    OnClick(*m_btnCloseAfter, {this, &UI_OpenBlindBoxCtrl::Close});
    // The event carries a result code but no box id, so the panel goes by its own state and
    // reveals only while its first part is active.
    Messenger::AddListener(ClientBlindBox::BlindBox_OpenBlindBox, m_life([this] {
        if (m_beforeOpening->IsActive())
            ActiveLife().Run(Reveal());
    }));
}

void UI_OpenBlindBoxCtrl::Show(u32 boxID, const Row<Item_t_blindbox_series>& series, const Row<Item_t_blindbox>& style)
{
    m_SingleID = boxID;
    m_BlindBoxSeriesConfig = series;
    m_BlindBoxConfig = style;
    Object().SetActive(true);
    // The panel is used again for the next box, so both parts go back to where they were before
    // Reveal swapped them.
    m_beforeOpening->SetActive(true);
    m_afterOpening->SetActive(false);
    m_labelSeries->SetText(series->f_BlindBoxSeriesName());
    ShowToggle();
    m_IconElem.Show(*m_TXIcon, New<ImageAssetItem>(TextureFolders::Str_ItemIconFolderName, series->f_IconID));
    m_waitingEffect.Show(EffectAssetHelp::Subfolder_UI_BlindBox, "uifx_manghe_hg_001", *m_btnOpen);
}

/// The mark stands for an effect that is switched off.
void UI_OpenBlindBoxCtrl::ShowToggle()
{
    m_spriteShowAnim->SetSprite(ClientBlindBox::Singleton().isShowAnim ? "point_grey" : "point_selected");
}

void UI_OpenBlindBoxCtrl::ClickOpen()
{
    // A box for the other sex is refused here with a tip, and no request is sent.
    if (!Refused({{!StylePreview::IsForPlayer(*m_BlindBoxSeriesConfig), "此盲盒与您性别不符，只能赠送不能开盒哟！"}}))
        ClientBlindBox::Singleton().SendMsg_OpenBlindBox(m_SingleID);
}

Task<> UI_OpenBlindBoxCtrl::Reveal()
{
    constexpr float kEffectSeconds = 3, kRegularStyleY = -90;
    // The mask is a local of the coroutine, so it lasts through the wait for the effect and goes
    // when the method ends.
    const EmptyMask mask;
    const bool isHidden = m_BlindBoxConfig->f_HideProbability != 0;
    // With the effect switched off there is no wait, and the style appears at once.
    if (ClientBlindBox::Singleton().isShowAnim) {
        m_revealEffect.Show(
            EffectAssetHelp::Subfolder_UI_BlindBox, isHidden ? "uifx_manghe_hg_003" : "uifx_manghe_hg_002", *m_revealPlace);
        co_await Seconds(kEffectSeconds);
    }
    m_beforeOpening->SetActive(false);
    m_afterOpening->SetActive(true);
    // A hidden style stands at y = 0 and a regular one at y = -90.
    m_styleRoot->SetLocalPosition({0, isHidden ? 0 : kRegularStyleY, 0});
    m_labelStyle->SetText(m_BlindBoxConfig->f_StyleName());
    StylePreview::Show(*m_character, *m_BlindBoxConfig, *m_BlindBoxSeriesConfig, m_BlindBoxSeriesConfig->f_Gender);
    if (isHidden)
        UI_CommonShareWnd::CreateUI(ActiveLife(), UIFlag::ui_blind_box);
}

void UI_OpenBlindBoxCtrl::Close()
{
    // Reveal opens the share window only after it has activated this part, so before that there is
    // none to hide.
    if (m_afterOpening->IsActive())
        UI_CommonShareWnd::HideUI();
    StylePreview::Clear(*m_character);
    m_waitingEffect.Clear();
    m_revealEffect.Clear();
    m_IconElem.Clear();
    Object().SetActive(false);
}

// ---- An opened box

void UI_BlindBoxShowCtrl::Awake()
{
    OnClick(*m_btnClose, m_life([this] {
        StylePreview::Clear(*m_character);
        Object().SetActive(false);
    }));
}

void UI_BlindBoxShowCtrl::Show(const Row<Item_t_blindbox>& style, const Row<Item_t_blindbox_series>& series)
{
    Object().SetActive(true);
    m_labelStyle->SetText(style->f_StyleName());
    StylePreview::Show(*m_character, *style, *series, series->f_Gender);
}

// ---- Recovery

void UI_RecoveryBlindBoxCtrl::Awake()
{
    OnClick(*m_btnClose, {this, &UI_RecoveryBlindBoxCtrl::Hide});
    OnClick(*m_btnCancel, {this, &UI_RecoveryBlindBoxCtrl::Hide});
    // The value true asks for the price back. The click itself leaves the panel open.
    OnClick(*m_btnOK, m_life([this] { ClientBlindBox::Singleton().SendMsg_DestroyBlindBox(m_nID, true); }));
}

// The currency and the price are only displayed; the request carries just the box id.
void UI_RecoveryBlindBoxCtrl::Show(u32 boxID, MallCurrencyType currency, u32 price)
{
    Object().SetActive(true);
    m_nID = boxID;
    m_spriteCurrency->SetSprite(CommonClass::GetCurrencySpriteName(currency));
    m_labelPrice->SetText(std::to_string(price));
}

} // namespace Modules::UI
