#pragma once
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// What the tip panel is opened with.
struct CommonTipPanelExtend {
    std::string title;
    std::string content_01;
    std::string content_02; // on a line of its own, in the panel's colour
};

class UI_CommonTipPanelWnd : public QVNormalWnd {
    WIDGET(SceneObject, closeBtn);
    WIDGET(UILabel, titleLbl);
    WIDGET(UILabel, contentLbl_01);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
};

} // namespace Modules::UI
