#pragma once
#include "client/app/login/server/UI_Cell_Server.h"
#include "client/ui/widgets/lists/RowList.h"

namespace Common {
class WidgetAssetItem;
}

namespace Modules::UI {

/// The login window's list of servers.
class UI_SelectServerCtrl : public Component {
    WIDGET(UIWrapContentHelper, m_UIWrapContentHelper);
    WIDGET(UIButton, m_ButtonClose);

public:
    UI_SelectServerCtrl();
    ~UI_SelectServerCtrl() override;

    void CloseClick();

    void Awake() override;
    void OnEnable() override;

private:
    void OnRowLoaded();
    void FillCell(UI_Cell_Server& cell, int index);

    Own<WidgetAssetItem> m_asset; // a row of the list
    RowList<UI_Cell_Server> m_cells;
};

} // namespace Modules::UI
