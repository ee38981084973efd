#pragma once
#include "client/pets/babies/bricks/BabyDialog.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// A stack to choose. Its detail button tells more about the item.
class UI_Baby_Item : public Component {
    WIDGET(UITexture, m_itemIcon);
    WIDGET(UILabel, m_nameLabel);
    WIDGET(UILabel, m_countLabel);
    WIDGET(SceneObject, m_DetailBtn);

public:
    void Show(const Shared<ClientItemData>& data, Callback<> callback);

private:
    ImageSlot m_imageAsset;
};

/// Lets the player choose one of some stacks. Baby_AddTravelTool tells the choice once, or null if there was none.
class UI_Baby_ShowItemWnd : public BabyDialog {
    WIDGET(UILabel, m_titleLabel);
    WIDGET(SceneObject, m_tabel);
    WIDGET(SceneObject, m_pattern);
    WIDGET(UILabel, m_nullHintLabel);
    WIDGET(UIButton, m_doBtn);

public:
    struct Content {
        ItemExpendable_2ndType m_type{};
        ItemList m_items;
    };

    static void Create(ItemExpendable_2ndType type, ItemList list);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnHideWnd() override;

private:
    void GoShopping();

    Content m_content;
    Shared<ClientItemData> m_choice;
    bool m_isOpen = false;
    CellList<UI_Baby_Item> m_uiItemList;
};

} // namespace Modules::UI
