#pragma once
#include "client/core/Core.h"
#include "engine/ui/UILists.h"

namespace Common {
class WidgetAssetItem;
}

namespace Modules::UI {

class UI_Cell_ServerRow;

/// The login window's list of servers.
class UI_SelectServerCtrl : public Component {
    WIDGET(UIWrapContent, m_UIWrapContentHelper);              // its rows come from a template of their own
    WIDGET(UIButton, m_ButtonClose);

public:
    int m_rows = 7;                                            // as many as can be seen, and one
    SETTINGS(m_rows)

    UI_SelectServerCtrl();
    ~UI_SelectServerCtrl() override;

    void ShowCurrentTypeItem(bool isResetPanel);               // true: from the top
    void CloseClick();

    void Awake() override;
    void OnEnable() override;

private:
    void OnRowLoaded();
    void OnInitItem(SceneObject* row, int place, int realIndex);

    Own<WidgetAssetItem> m_asset;
    std::vector<Ref<UI_Cell_ServerRow>> m_PhotoRowList;
    int m_maxServerItemCount = 0;
};

} // namespace Modules::UI
