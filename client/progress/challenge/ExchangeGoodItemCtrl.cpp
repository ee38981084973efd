/*
 * Shows one entry of the points exchange and sends the player's request for it. ShowUI keeps the
 * entry and its table row, and OnClickExchange reads both later. One button serves two steps: it
 * unlocks a locked entry after a question, and exchanges an open one at once.
 */
#include "client/progress/challenge/ExchangeGoodItemCtrl.h"

#include "client/config/RowParts.h"
#include "client/config/items/ItemTables.h"
#include "client/role/bag/ClientItemData.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(ExchangeGoodItemCtrl)

void ExchangeGoodItemCtrl::Awake()
{
    exchangeBtn->OnClick({this, &ExchangeGoodItemCtrl::OnClickExchange});
    OnClick(Object(), m_life([this] { m_onTapped(*this); }));
}

void ExchangeGoodItemCtrl::ShowUI(const DancePartyPointExchange& entry)
{
    m_entry = entry;
    m_row = Config_t_challenge_exchange::Singleton().GetConfig(entry.nExchangeID);
    // OnClickExchange reads m_row without a test, so a cell that has no row must stay hidden and
    // out of reach.
    Object().SetActive(bool(m_row));
    if (!m_row)
        return Log::Error("the exchange lacks the row {0}", entry.nExchangeID);
    const std::vector<RewardItemElem> reward = TableText::ParseRewardItems(ForOwnSex(m_row->f_RewardM, m_row->f_RewardF));
    // Only the first reward stands for the entry. An empty list gives a null item and, below, a
    // blank name.
    m_itemData =
        reward.empty() ? nullptr : ClientItemData::CreateItem(reward[0].m_nItemID, reward[0].m_nCount, reward[0].m_nMatune);
    exchangeItem->Show(m_itemData);
    exchangeNameLbl->SetText(m_itemData ? m_itemData->ConfigData()->f_Name() : "");
    costPriceLbl->SetText(std::to_string(m_row->f_Price));
    unlockPriceLbl->SetText(std::to_string(m_row->f_UnlockPrice));
    unlockNode->SetActive(entry.bIsLocked);
    exchangedFlag->SetActive(entry.bIsExchanged);
    exchangeBtn->Object().SetActive(!entry.bIsExchanged);
    exchangeLbl->SetKey(entry.bIsLocked ? "Challenge_Unlock" : "Challenge_Exchange");
}

void ExchangeGoodItemCtrl::ShowMarks(bool isChosen, bool isWorn)
{
    chosenMark->SetActive(isChosen);
    wornMark->SetActive(isWorn);
}

void ExchangeGoodItemCtrl::OnClickExchange()
{
    const u32 id = m_entry.nExchangeID;
    if (!m_entry.bIsLocked)
        return ClientChallenge::Singleton().SendMsgExchanegGood(id);
    // The id is captured by value, so OK unlocks the entry that the question was about, even if
    // the cell has been refilled meanwhile.
    UIMessageMgr::ShowMessageBoxOKCancel(
        Format(Localization::Get("Challenge_MakeSureUnlock"), m_row->f_Price, m_row->f_UnlockPrice),
        m_life([id] { ClientChallenge::Singleton().SendMsgUnLockGood(id); }));
}

} // namespace Modules::UI
