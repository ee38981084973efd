/*
 * Lists the accessories of one category, with a tab for each. Both opening the window and choosing
 * a tab end in Show, which reads the entries from the table and fills the cells.
 */
#include "client/progress/handbook/UI_IllAccessory.h"

#include "client/config/items/ItemTables.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_IllAccessory_Item)
WINDOW(UI_IllAccessory, ui_illaccessory, ui_illustration)

void UI_IllAccessory_Item::ShowItem(const Row<Collection::Entry>& entry)
{
    const std::vector<u32>& pieces = Collection::PiecesOf(*entry, OwnSex());
    // The first piece for the player's sex lends its picture. Without pieces or a known item the
    // icon stays cleared, so a reused cell does not keep an old picture.
    const Row<Item_t_item> item = pieces.empty() ? nullptr : Config_t_item::Singleton().GetConfig(pieces.front());
    m_icon.Clear();
    if (item)
        m_icon.Show(*Icon, ItemPicture(item));
    Name->SetText(Collection::NameOf(*entry, OwnSex()));
    // Shown only while the entry is still to be collected: neither claimed nor ready to claim.
    UnGet->SetActive(!Collection::IsClaimed(*entry) && !Collection::CanClaim(*entry));
    m_claim->Show(entry);
}

void UI_IllAccessory::InitWndOnAwake()
{
    m_itemPrefabList.Make(*m_itemGrid, *ItemPrefab);
    m_categories->onChooseHandle.Set({this, &UI_IllAccessory::Show});
    OnClick(*BtnBack, m_life([this] {
        Close();
        UIManager::Open(UIFlag::ui_illustration);
    }));
}

void UI_IllAccessory::OnShowWnd(const UIWndData& wndData)
{
    // Show counts tabs from Ring, so the distance from Ring to Hand opens the tab for Hand.
    constexpr int kHand = static_cast<int>(HandBookType::Hand) - static_cast<int>(HandBookType::Ring);
    QVFullScreenWnd::OnShowWnd(wndData);
    Show(kHand);
}

/// The tabs follow the order of HandBookType, from the rings on.
void UI_IllAccessory::Show(int category)
{
    const auto type = static_cast<HandBookType>(static_cast<int>(HandBookType::Ring) + category);
    const Collection::Entries& entries = Config_t_Illustratedhandbook::Singleton().GetClothConfigsByType(type);
    // Set here and not only by a tap, so that the first tab after opening is marked too.
    m_categories->SetSelectedIndex(category);
    m_itemPrefabList.Show(
        entries.size(), [&](UI_IllAccessory_Item& item, int i) { item.ShowItem(entries[static_cast<std::size_t>(i)]); });
    m_noItems->SetActive(entries.empty());
    m_itemView->ResetPosition();
}

} // namespace Modules::UI
