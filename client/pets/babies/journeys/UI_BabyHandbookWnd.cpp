/*
 * Shows the souvenirs in ClientBaby's handbookDic as a list of cells, and lets the player claim
 * the reward of one that has been found. The window copies the entries when it is shown, fills one
 * cell for each and counts those that are past the Init state. From then on a cell keeps its own
 * state. A tap on a Finished cell sends the claim, and a good reply moves it to Rewarded, where a
 * tap opens the item's details instead.
 */
#include "client/pets/babies/journeys/UI_BabyHandbookWnd.h"

#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/pets/BabyTables.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/role/bag/ClientItemData.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/ItemPictures.h"
#include "client/views/goods/UI_ItemRewardWnd.h"

namespace Modules::UI {

COMPONENT(UI_Baby_HandbookItem)
WINDOW(UI_BabyHandbookWnd, ui_baby_handbook, ui_baby_house)

void UI_Baby_HandbookItem::Init(u32 itemId, EBabyHandbookState state)
{
    m_itemId = itemId;
    OnClick(Object(), {this, &UI_Baby_HandbookItem::OnClickSelf});
    Refresh(state);
}

void UI_Baby_HandbookItem::Refresh(EBabyHandbookState state)
{
    using enum EBabyHandbookState;
    m_state = state;
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(m_itemId);
    // The state alone is not enough, because the name and the picture need a row in the item
    // table. A Finished souvenir without a row loses its cover and gets the red point, but its
    // name stays "？？？".
    const bool isFound = state != EBabyHandbookState_Init && item;
    m_redPoint->SetActive(state == EBabyHandbookState_Finished);
    m_unlockImage->SetActive(state == EBabyHandbookState_Init);
    m_souvenirName->SetText(isFound ? item->f_Name() : "？？？");
    // The picture is loaded once. When a claim turns Finished into Rewarded, the slot is already
    // filled and is left alone.
    if (isFound && m_assetImage.IsEmpty())
        m_assetImage.Show(*m_handbookImage, ItemPicture(item));
}

// A cell in the Init state ignores the tap.
void UI_Baby_HandbookItem::OnClickSelf()
{
    using enum EBabyHandbookState;
    if (m_state == EBabyHandbookState_Rewarded)
        UIManager::Open(UIFlag::ui_item_info, {.data = ClientItemData::CreateItem(m_itemId)});
    else if (m_state == EBabyHandbookState_Finished)
        ClientBaby::Singleton().GetHandbookReward(m_itemId, {this, &UI_Baby_HandbookItem::OnGetRewardSuc});
}

void UI_Baby_HandbookItem::OnGetRewardSuc(const GameMsg_S2C_BabyHandbookRewardRes& reply)
{
    // A failed claim opens no reward window. The cell takes the state that ClientBaby holds now,
    // or keeps its own if the id is not in the dictionary.
    if (reply.code != 0) {
        TellCode(reply.code, Tell::Tip);
        if (const EBabyHandbookState* state = ClientBaby::Singleton().handbookDic().Find(m_itemId))
            Refresh(*state); // The partner may have claimed it.
        return;
    }
    // The reward on display is read from the handbook table, not from the reply. Without a row no
    // window opens, yet the cell still becomes Rewarded.
    if (const auto row = Config_t_baby_travel_handbook::Singleton().GetConfig(m_itemId))
        UI_ItemRewardWnd::Create(TableText::ParseRewardItems(row->f_RewardOfLight));
    Refresh(EBabyHandbookState::EBabyHandbookState_Rewarded);
}

/* static */ void UI_BabyHandbookWnd::Create() { UIManager::Open(UIFlag::ui_baby_handbook); }

void UI_BabyHandbookWnd::InitWndOnAwake()
{
    m_backBtn->OnClick({this, &UI_BabyHandbookWnd::Close});
    m_souvenirs.Make(*m_table, *m_pattern);
}

void UI_BabyHandbookWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_assetImage.Show(*m_bg, New<ImageAssetItem>("Baby", "albumBg", false));
    const OrderedMap<u32, EBabyHandbookState>& souvenirs = ClientBaby::Singleton().handbookDic();
    const std::vector<std::pair<u32, EBabyHandbookState>> entries(souvenirs.begin(), souvenirs.end());
    m_souvenirs.Show(entries.size(), [&](UI_Baby_HandbookItem& cell, int i) { cell.Init(entries[i].first, entries[i].second); });
    // Finished and Rewarded both count as found, so one souvenir in each of the three states gives
    // "2/3".
    const auto found = std::ranges::count_if(
        entries, [](const auto& entry) { return entry.second != EBabyHandbookState::EBabyHandbookState_Init; });
    m_foundCount->SetText(Format("{0}/{1}", found, entries.size()));
    // The hint depends on the dictionary being empty, not on the count. With entries but no finds
    // the label reads "0/n" and the hint stays hidden.
    m_noHint->SetActive(entries.empty());
}

} // namespace Modules::UI
