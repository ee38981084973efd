#pragma once
#include "client/config/ConfigTable.h"
#include "client/progress/gifts/UI_SpecialGiftWidget.h"
#include "client/ui/bricks/CellList.h"

namespace Modules::UI {

/// The page of the packs that are sold for real money.
class UI_VIPSpecialPackWnd : public UI_BaseWidget {
    WIDGET(SceneObject, m_ItemGrid);
    WIDGET(SceneObject, m_itemTemplate);

public:
    void Awake() override;
    void Reset();

private:
    void ShowItem();
    void Buy(const Item_t_activity_recharge_shopping& pack);

    CellList<UI_SpecialGiftWidget> m_item;
    Rows<Item_t_activity_recharge_shopping> m_packs; // Those that the cells show.
};

} // namespace Modules::UI
