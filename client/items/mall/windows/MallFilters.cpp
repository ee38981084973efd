/*
 * Steers a mall's goods list from two controls, a name search and a choice of order. The search
 * goes straight to the window that opened it, while the order is stored in ClientMall and
 * announced through a callback, so the listener sorts again.
 */
#include "client/items/mall/windows/MallFilters.h"

#include "client/core/helpers/CommonFunc.h"
#include "client/items/mall/windows/MallWnd.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

WINDOW(UI_MallFiltrateWnd, ui_mall_filtrate, ui_bag)
COMPONENT(UI_Popup_MallFiltrate)

void UI_MallFiltrateWnd::InitWndOnAwake()
{
    QVNormalWnd::InitWndOnAwake();
    engine::OnClick(*btnClose, {this, &UI_MallFiltrateWnd::Close});
    engine::OnClick(*btnFiltrate, {this, &UI_MallFiltrateWnd::OnClickFiltrate});
    input->m_onSubmit.Set({this, &UI_MallFiltrateWnd::CutText});
}

void UI_MallFiltrateWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_mallType = wndData.Number<u8>().value_or(0);
}

void UI_MallFiltrateWnd::CutText()
{
    constexpr int kMaxWidth = 12;
    input->SetValue(CommonFunc::GetStringByLength(input->Value(), kMaxWidth));
}

void UI_MallFiltrateWnd::OnClickFiltrate()
{
    // The click may come without a submit, so the text is cut here too.
    CutText();
    if (input->Value().empty())
        return;
    if (MallWnd* mall = UIManager::GetUIWnd<MallWnd>(PreUIID()))
        mall->CountryShowGoodsByName(input->Value(), m_mallType);
    Close();
}

void UI_Popup_MallFiltrate::Start()
{
    UIDropDown& choices = *Ref<UIDropDown>(Object().Get<UIDropDown>());
    // The stored order is chosen before the handler is attached, so this first choice does not
    // reach OnChoose.
    choices.Choose(static_cast<int>(ClientMall::Singleton().CurrentSortType));
    choices.m_onChange.Set({this, &UI_Popup_MallFiltrate::OnChoose});
}

void UI_Popup_MallFiltrate::OnChoose()
{
    const eMallGoodsSortType order{Object().Get<UIDropDown>()->Chosen()};
    // The new order is stored before the callback, since ShowGoodsBySort reads it from there.
    if (std::exchange(ClientMall::Singleton().CurrentSortType, order) != order)
        m_onSorted();
}

} // namespace Modules::UI
