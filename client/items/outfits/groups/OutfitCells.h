#pragma once
#include "client/items/outfits/UI_Cell_ClothItem.h"
#include "client/items/outfits/groups/OutfitNameInput.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/ui/bricks/CellList.h"

namespace Modules::UI {

/// A row of item icons.
class OutfitIcons : public Component {
    WIDGET(SceneObject, clothItemRoot);
    WIDGET(SceneObject, m_iconPattern);

public:
    int m_most = 0; // It shows no more than these; 0 shows all.
    SETTINGS(m_most)

    void Show(const std::vector<u32>& itemIds);
    void Show(const ClientClothGroupData& group);

private:
    CellList<UI_Cell_ClothItem> m_clothList;
};

/// One outfit in the list of outfits. One that needs a higher VIP level takes no touches.
class UI_Cell_ClothGroup : public Component {
    WIDGET(UISprite, sp_BG);
    WIDGET(SceneObject, openRoot);
    WIDGET(OutfitNameInput, input_Name);
    WIDGET(OutfitIcons, m_icons);
    WIDGET(SceneObject, m_wornMark);
    WIDGET(SceneObject, m_lockedRoot);
    WIDGET(UILabel, lbl_Unlock);

public:
    void OnShow(const ClientClothGroupData& group, int index, Callback<> onSelect);
    void UpdateSelectState(u8 id) { sp_BG->SetSprite(id == m_groupID ? "new/bg_square_4" : "new/bg_square_1"); }

private:
    u8 m_groupID = 0;
};

/// Lists the items of an outfit that have left the bag.
class UI_Cell_ClothOverdueGroup : public Component {
    WIDGET(OutfitIcons, m_lostIcons);
    WIDGET(SceneObject, m_CloseBtn);
    WIDGET(SceneObject, m_ConfimBtn);

public:
    /// The action runs when the player closes the panel, with either button.
    void OnShow(const std::vector<u32>& ids, Callback<> action);
    void OnHide();

private:
    Callback<> m_Callback;
};

} // namespace Modules::UI
