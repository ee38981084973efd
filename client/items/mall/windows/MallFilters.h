#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UIDropDown.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// Asks for a name, and has the mall that opened it show the goods of that name. Its data is the room's country, as a u8.
class UI_MallFiltrateWnd : public QVNormalWnd {
    WIDGET(SceneObject, btnClose);
    WIDGET(SceneObject, btnFiltrate);
    WIDGET(UIInput, input);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void CutText();
    void OnClickFiltrate();

    u8 m_mallType = 0;
};

/// Chooses the order of the mall's lists. It sits on a drop-down whose choices follow eMallGoodsSortType.
class UI_Popup_MallFiltrate : public Component {
public:
    Callback<> m_onSorted;

    void Start() override;

private:
    void OnChoose();
};

} // namespace Modules::UI
