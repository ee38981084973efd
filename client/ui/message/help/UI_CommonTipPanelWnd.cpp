/*
 * Shows a tip window's title and text from the data it is opened with, and closes it on its
 * button.
 */
#include "client/ui/message/help/UI_CommonTipPanelWnd.h"

#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_CommonTipPanelWnd, ui_common_tip_panel, ui_guardian_angle)

void UI_CommonTipPanelWnd::InitWndOnAwake() { engine::OnClick(*closeBtn, {this, &UI_CommonTipPanelWnd::Close}); }

void UI_CommonTipPanelWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    const CommonTipPanelExtend* data = wndData.Get<CommonTipPanelExtend>();
    // Opened without this data, the window keeps the texts its labels already have.
    if (!data)
        return;
    titleLbl->SetText(data->title);
    contentLbl_01->SetText(Format("[565656]{0}[-]\n{1}", data->content_01, data->content_02));
}

} // namespace Modules::UI
