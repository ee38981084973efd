#pragma once
#include "client/progress/handbook/ModelCells.h"
#include "client/ui/animation/ToolkitTweens.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"

namespace Modules::UI {

/// A page of the handbook: models, and a bar of tabs that choose among them. Its back button returns to the handbook's first
/// window.
class HandbookPageWnd : public QVFullScreenWnd {
protected:
    WIDGET(SceneObject, BtnBack);
    WIDGET(UI_TagManager, m_filters);
    WIDGET(HandbookModels, m_models);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

protected:
    virtual int FirstFilter() const { return 0; }
    virtual Collection::Entries EntriesOf(int filter) const = 0;
    virtual void GoBack();
    void Filter(int filter);
};

class UI_IllCloth : public HandbookPageWnd {
private:
    Collection::Entries EntriesOf(int filter) const override;
};

class UI_IllRide : public HandbookPageWnd {
private:
    int FirstFilter() const override { return 1; }
    Collection::Entries EntriesOf(int filter) const override;
};

class UI_IllWing : public HandbookPageWnd {
private:
    int FirstFilter() const override { return 3; }
    Collection::Entries EntriesOf(int filter) const override;
};

class UI_IllSpilit : public HandbookPageWnd {
private:
    Collection::Entries EntriesOf(int filter) const override;
};

/// What babies wear. The clothes have a bar of tabs of their own, which takes the place of the other.
class UI_IllBaby : public HandbookPageWnd {
    WIDGET(UI_TagManager, m_clothFilters);
    WIDGET(TweenCircleMove, BabyMenuTween);
    WIDGET(TweenCircleMove, BabyClothMenuTween);

public:
    void InitWndOnAwake() override;

private:
    enum class ShowPanelType { Baby, BabyCloth };

    Collection::Entries EntriesOf(int filter) const override;
    void GoBack() override;
    void ShowMenu(ShowPanelType type);
    void FilterClothes(int filter);

    ShowPanelType m_panelType = ShowPanelType::Baby;
};

} // namespace Modules::UI
