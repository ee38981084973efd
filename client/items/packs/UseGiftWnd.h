#pragma once
#include "client/core/events/Messenger.h"
#include "client/items/bag/window/ItemTile.h"
#include "client/ui/bricks/Carousel.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// The base of the windows that open gift packs: the pack, and how many of its stack to open.
/// The window data is the bag's Shared<ClientItemData>.
class UseGiftWnd : public UI_PopupWnd {
protected:
    WIDGET(UITexture, m_TxItemIcon);
    WIDGET(UILabel, m_LabelItemName);
    WIDGET(UILabel, m_LabelUseCount);
    WIDGET(UISlider, m_SliderCount);
    WIDGET(SceneObject, m_BtnMin);
    WIDGET(SceneObject, m_BtnMax);

public:
    /// Opens the window for the pack's kind. It does nothing for an item without a gift row or of an unknown kind.
    static void Open(const Shared<ClientItemData>& pack);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;

protected:
    virtual void ShowContents() = 0;
    virtual void Use() = 0;
    virtual void OnUseItemRes(bool isDone);

    u32 UseCount() const { return static_cast<u32>(m_count.Value()); }
    void SetUseCount(u32 count);
    void Send(u32 option = 0);

    Shared<ClientItemData> m_Item;

private:
    u32 MaxCount() const;
    void ShowUseCount();

    CountPicker m_count;
    ImageSlot m_IconElem;
};

/// Opens packs with fixed contents, and uses the items that grant a spirit or build up a dance group.
class UI_Bag_UseCommonGift : public UseGiftWnd {
    WIDGET(UILabel, m_LabelTitle);
    WIDGET(UILabel, m_LabelDescription);

public:
    static void CreateWnd(const Shared<ClientItemData>& item);

private:
    void ShowContents() override;
    void Use() override;
    void OnUseItemRes(bool isDone) override;
};

/// One of the things that a random or a selectable pack may give.
class UI_Cell_Gift_Item : public ItemTile {
    OPTIONAL_WIDGET(SceneObject, m_ChooseFrame);

public:
    void InitUI(const Shared<ClientItemData>& item, bool isCountShown);
    void SetSelected(bool isSelected) { m_ChooseFrame->SetActive(isSelected); }
};

/// Opens packs that give a draw from their drop lists.
class UI_Bag_UseRandomGift : public UseGiftWnd {
    WIDGET(SceneObject, centerGrid);
    WIDGET(SceneObject, m_cellPattern);
    WIDGET(SceneObject, m_middle); // It marks the middle of the scroll view.
    WIDGET(SceneObject, itemArrow);

public:
    static void CreateWnd(const Shared<ClientItemData>& item);
    /// Returns each item of the drop lists once for each holding time, the best first.
    static ItemList PossibleItems(const std::vector<u32>& dropIDs);

    void Update() override;

private:
    void ShowContents() override;
    void Use() override;
    void OnUseItemRes(bool isDone) override;

    Carousel m_cells;
};

/// Opens packs from which the player picks one reward.
class UI_Bag_UseOptionalGift : public UseGiftWnd {
    WIDGET(SceneObject, m_CellParent);
    WIDGET(SceneObject, m_cellPattern);

public:
    static void CreateWnd(const Shared<ClientItemData>& item);

    void RegisterMessage() override;

private:
    void ShowContents() override;
    void Use() override;
    void OnSelect(i32 index);

    CellList<UI_Cell_Gift_Item> m_ListItems;
    std::vector<i32> m_choices; // The position of each cell's reward in the table's list.
    i32 m_NowSelectIndex = 0;
};

} // namespace Modules::UI

namespace ClientData {
class ClientItemData;
}

namespace MessengerEventDef {

inline constexpr Event<i32> GiftSelectableSelectedItem{"GiftSelectableSelectedItem"};
inline constexpr Event<const Shared<ClientItemData>&> GiftSelectableShowItemInfo{"GiftSelectableShowItemInfo"};

} // namespace MessengerEventDef
