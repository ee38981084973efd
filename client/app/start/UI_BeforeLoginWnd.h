#pragma once
#include "client/core/Core.h"
#include "client/ui/message/UI_ProgressBar.h"

namespace Modules::UI {

/// The bar of the start: it follows the asset catalog until the login window is there.
class UI_BeforeLoginWnd : public Component {
public:
    static void Create();
    static void Destroy();

    void UpdateBar();

    void Awake() override;
    void Start() override;

private:
    WIDGET(UI_ProgressBar, m_bar);
};

} // namespace Modules::UI
