/*
 * Shows rewards as a grid of icons. The overloads form a chain: text is parsed into table rewards,
 * these become RewardItemElem, these become ClientItemData, and the overload for items does the
 * filtering and showing for all of them.
 */
#include "client/views/goods/RewardList.h"

#include "client/role/bag/ClientItemData.h"
#include "client/role/record/OwnSex.h"

COMPONENT(RewardList)

void RewardList::Show(const std::vector<Shared<ClientItemData>>& items, bool isReceived)
{
    // The filter works on a copy, as the caller's list is const. The icons are numbered by the
    // filtered list, so an item left out leaves no gap.
    ItemList known = items;
    if (const std::size_t missing = std::erase_if(known, [](const auto& item) { return !item || !item->m_ConfigData; }))
        Log::Warning("{0} of {1} rewards have no row in t_item: they are left out", missing, items.size());
    // The cells are set up from the pattern on the first Show, and later calls reuse that set-up.
    if (!m_icons.IsMade())
        m_icons.Make(*m_rewardGrid, *m_rewardPattern);
    m_icons.Show(known.size(), [&](GoodsItemCtrl& icon, int i) { icon.Show(known[i], isReceived, true); });
}

void RewardList::Show(const std::vector<RewardItemElem>& rewards, bool isReceived)
{
    ItemList items;
    for (const RewardItemElem& reward : rewards)
        items.push_back(ClientItemData::CreateItem(reward.m_nItemID, reward.m_nCount, reward.m_nMatune));
    Show(items, isReceived);
}

void RewardList::Show(const std::vector<TableText::RewardItem>& rewards, bool isReceived)
{
    // Negative counts become 0, and times are held between 0 and the largest i32 before they are
    // narrowed.
    std::vector<RewardItemElem> elements;
    for (const TableText::RewardItem& reward : rewards)
        elements.push_back({reward.ItemID, static_cast<u32>(std::max(reward.ItemCount, 0)),
            static_cast<i32>(std::clamp<i64>(reward.HoldTime, 0, std::numeric_limits<i32>::max()))});
    Show(elements, isReceived);
}

void RewardList::Show(std::string_view rewards, bool isReceived) { Show(TableText::ParseRewards(rewards), isReceived); }

void RewardList::ShowBySex(std::string_view forBoys, std::string_view forGirls, bool isReceived)
{
    Show(ForOwnSex(forBoys, forGirls), isReceived);
}

void RewardList::Clear() { Show(ItemList()); }
