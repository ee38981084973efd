#pragma once
#include "client/core/Core.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// The button of the dance windows that puts all dancers into plain clothes, which slow devices draw faster.
class ClothOptimizeButton : public Component {
    WIDGET(UISprite, m_BtnOptimize);

public:
    void Awake() override;
    void OnEnable() override;
    void OnClickBtnOptimize();
    void RefreshBtnOptimize();

private:
    std::optional<double> m_clickBtnOptimizeTime;
};

} // namespace Modules::UI
