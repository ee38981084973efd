#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/progress/handbook/HandbookClaim.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// One entry on the player's own figure, with its source and, for wings and mounts, what they can do.
class UI_IllPrevious : public QVNormalWnd {
    WIDGET(SceneObject, BtnClose);
    WIDGET(SceneObject, TipTrans);
    WIDGET(UILabel, Tip);
    WIDGET(PreviewHolder, textureCtrl);
    WIDGET(HandbookAbilities, uiGrid);

public:
    static void Create(const Row<Collection::Entry>& entry);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
};

} // namespace Modules::UI
