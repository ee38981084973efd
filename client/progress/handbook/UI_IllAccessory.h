#pragma once
#include "client/progress/handbook/HandbookClaim.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/widgets/UI_TagManager.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

/// One accessory with the coins that it pays.
class UI_IllAccessory_Item : public UI_BaseWidget {
    WIDGET(UITexture, Icon);
    WIDGET(UILabel, Name);
    WIDGET(SceneObject, UnGet);
    WIDGET(HandbookClaim, m_claim);

public:
    void ShowItem(const Row<Collection::Entry>& entry);

private:
    ImageSlot m_icon;
};

/// The handbook's page of accessories. Each tab is a place where they are worn.
class UI_IllAccessory : public QVFullScreenWnd {
    WIDGET(SceneObject, BtnBack);
    WIDGET(UI_TagManager, m_categories);
    WIDGET(SceneObject, m_itemGrid);
    WIDGET(SceneObject, ItemPrefab);
    WIDGET(UIScrollView, m_itemView);
    WIDGET(SceneObject, m_noItems);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void Show(int category);

    CellList<UI_IllAccessory_Item> m_itemPrefabList;
};

} // namespace Modules::UI
