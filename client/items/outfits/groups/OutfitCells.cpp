/*
 * Fills the cells that present saved outfits as rows of item icons. The outfit entry and the panel
 * of lost items both pass item ids to one shared icon row. Taps go back to the owner through the
 * callbacks given to OnShow, while a rename goes straight to ClientClothGroups.
 */
#include "client/items/outfits/groups/OutfitCells.h"

#include "client/role/record/ClientPlayer.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(OutfitIcons)
COMPONENT(UI_Cell_ClothGroup)
COMPONENT(UI_Cell_ClothOverdueGroup)

void OutfitIcons::Show(const std::vector<u32>& itemIds)
{
    if (!m_clothList.IsMade())
        m_clothList.Make(*clothItemRoot, *m_iconPattern);
    // With m_most at 4, six ids fill four cells and three ids fill three.
    m_clothList.Show(m_most > 0 ? std::min<std::size_t>(itemIds.size(), m_most) : itemIds.size(),
        [&](UI_Cell_ClothItem& cell, int i) { cell.OnShow(itemIds[i]); });
}

void OutfitIcons::Show(const ClientClothGroupData& group)
{
    std::vector<u32> itemIds;
    for (const auto& [slot, item] : group.dicCloths())
        itemIds.push_back(item->m_nItemID);
    Show(itemIds);
}

void UI_Cell_ClothGroup::OnShow(const ClientClothGroupData& group, int index, Callback<> onSelect)
{
    m_groupID = group.groupID;
    const bool isOpen = ClientPlayer::Singleton().RoleInfo()->VipLevel() >= group.openVipLevel;
    openRoot->SetActive(isOpen);
    m_lockedRoot->SetActive(!isOpen);
    lbl_Unlock->SetText(Format(Localization::Get("ClothGroup_VIPDeblocking"), group.openVipLevel));
    // The VIP check is captured by value, so a cell must be shown again before a new level changes
    // what its tap does.
    OnClick(Object(), m_life([isOpen, onSelect] {
        if (isOpen)
            onSelect();
    }));
    if (!isOpen)
        return;
    input_Name->Show(group.groupName.empty() ? Format(Localization::Get("ClothGroup_DefaultName"), index + 1) : group.groupName);
    input_Name->m_onRename =
        m_life([this](const std::string& name) { ClientClothGroups::Singleton().UpDateClothGroupName(name, m_groupID); });
    m_wornMark->SetActive(m_groupID == ClientClothGroups::Singleton().CurGroupID());
    m_icons->Show(group);
}

void UI_Cell_ClothOverdueGroup::OnShow(const std::vector<u32>& ids, Callback<> action)
{
    m_Callback = std::move(action);
    Object().SetActive(true);
    OnClick(*m_CloseBtn, {this, &UI_Cell_ClothOverdueGroup::OnHide});
    OnClick(*m_ConfimBtn, {this, &UI_Cell_ClothOverdueGroup::OnHide});
    m_lostIcons->Show(ids);
}

void UI_Cell_ClothOverdueGroup::OnHide()
{
    Object().SetActive(false);
    // The member is emptied before the action runs, so an action that shows the panel again keeps
    // its new callback.
    std::exchange(m_Callback, {})();
}

} // namespace Modules::UI
