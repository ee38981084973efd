/*
 * Declares the full-screen window for one spirit, which is opened through Create with a handbook
 * entry. Each showing loads the stages anew, and Choose moves the page from one to another.
 */
#pragma once
#include "client/pets/spirits/preview/UISpirit.h"
#include "client/progress/handbook/HandbookClaim.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// A spirit with all of its stages.
class UI_IllSpilit_Detail : public QVFullScreenWnd {
    WIDGET(SceneObject, BtnBack);
    WIDGET(UI_TagManager, m_stages);
    WIDGET(UISpiritTextureCtrl, textureCtrl);
    WIDGET(UILabel, Name);
    WIDGET(SceneObject, TipTrans);
    WIDGET(UILabel, Tip);
    WIDGET(UILabel, Process);
    WIDGET(HandbookClaim, m_claim);
    WIDGET(HandbookAbilities, uiGrid);

public:
    static void Create(const Row<Collection::Entry>& entry);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void Choose(int stage);

    Collection::Stages m_rows;
    // The element of m_rows chosen last, kept so that the claim callback can read it later.
    Row<Collection::Entry> m_curConfig;
};

} // namespace Modules::UI
