#pragma once
#include "client/core/Core.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// A wheel of the saved accounts. While it can be seen, the one in its middle is the one that logs in.
class UIWrapContentAccount : public Component {
    WIDGET(UIWrapContent, m_WrapContent);
    WIDGET(UICenterOnChild, m_CenterOnChild);
    WIDGET(UIInput, m_InputAccount);
    WIDGET(UIInput, m_InputPassword);
    WIDGET(UIButton, m_HideBtn);
    WIDGET(SceneObject, m_CityNode);

public:
    void Start() override;
    void Update() override;

private:
    void OnInitializeItem(SceneObject* row, int place, int realIndex);
    void OnClickRow(SceneObject* row);
    void ApplyCentered();
    void Hide();
};

} // namespace Modules::UI
