/*
 * Holds the parts of the star sign window: a row of sign cells, three tab pages and the boss
 * preview, which follow one current sign. The window keeps no copy of that sign or of the sign
 * list; its methods read both from ClientStarSign whenever they draw.
 */
#pragma once
#include "client/figures/preview/PreviewHolder.h"
#include "client/items/currencies/UI_CommonCurrency.h"
#include "client/progress/stars/StarSignWidgets.h"
#include "client/progress/stars/UI_ConstellationClothUpgrade.h"
#include "client/progress/stars/UI_ConstellationStarPlateWidget.h"
#include "client/ui/bricks/TabPages.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// The star signs: the list of them, the chart of the current one, its star plate, its suits and its boss. The window data
/// may be a SubWindow.
class UI_ConstellationWnd : public QVFullScreenWnd {
    WIDGET(SceneObject, m_BtnGoBack);
    WIDGET(SceneObject, m_btnHelp);
    WIDGET(UI_CommonCurrency, m_currencies);
    WIDGET(UIScrollView, m_signView);
    WIDGET(SceneObject, m_signGrid);
    WIDGET(SceneObject, m_signPattern);
    WIDGET(UI_TagManager, m_Tags);
    WIDGET(UI_ConstellationLightStarWidget, m_lightStar);
    WIDGET(UI_ConstellationStarPlateWidget, m_starPlate);
    WIDGET(UI_ConstellationClothUpgrade, m_clothUpgrade);
    WIDGET(UILabel, m_bossName);
    WIDGET(UILabel, m_bossCharacter);
    WIDGET(PreviewHolder, m_character);
    WIDGET(SceneObject, m_btnBossInfo);

public:
    // Names the page to open. The order of these values is not that of the tabs, which kTabs in
    // the source file sets.
    CLASS_ENUM(SubWindow, i32, None, StarPlate, ClothUpgrade, LightStar)

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;
    void RegisterMessage() override;

private:
    void ShowSigns();
    void MarkCurrentSign();
    // The index counts in ClientStarSign's list of signs, and one past its end is ignored.
    void SelectStarSign(int index);
    void ShowBoss();
    void OnClickClose();
    void OnChangeCurrStarSignRes(u32 code);
    void OnInjectStarSandFull(u32 starID);

    // Cell i stands for sign i of ClientStarSign's list.
    CellList<UI_ConstellationStarSignWidget> m_starSigns;
    TabPages m_pages;
    // Held from the request for another sign until its answer comes or the window hides.
    std::shared_ptr<Endable> m_switching; // The wait mask.
};

} // namespace Modules::UI
