/*
 * Lists the prizes for party points and lets a tap choose one and try it on. Refresh rebuilds the
 * cells from ClientChallenge, while ShowMarks redraws just the marks on the cells already there.
 */
#include "client/progress/challenge/ChallengeExchange.h"

#include "client/config/items/ItemTables.h"
#include "client/role/bag/BagChanged.h"
#include "client/role/bag/ClientItem.h"

namespace Modules::UI {

COMPONENT(ChallengeExchange)

void ChallengeExchange::Awake()
{
    m_goods.Make(*exchangeGrid, *exchangePattern);
    refreshGoodListBtn->OnClick([] { ClientChallenge::Singleton().SendMsgRefreshGoodList(); });
    m_fitting->m_onChanged.Set({this, &ChallengeExchange::ShowMarks});
}

void ChallengeExchange::OnEnable()
{
    // The points are counted from the bag, so a change there has to redraw the page.
    FollowBag({ActiveLife(), this, &ChallengeExchange::Refresh}); // A page may have covered the prizes.
}

void ChallengeExchange::Open()
{
    m_chosen = 0;
    m_fitting->Open();
}

void ChallengeExchange::Refresh()
{
    const ClientChallenge& challenge = ClientChallenge::Singleton();
    const u32 points = Config_t_consume::Singleton().GetConsumeItemID(eConsumeItemType::PartyPoints);
    pointsLbl->SetText(std::to_string(ClientItem::Singleton().GetItemAllCount(points)));
    needDiaCountLbl->SetText(std::to_string(challenge.RefreshCost()));
    const std::vector<DancePartyPointExchange>& entries = challenge.m_listDancePartyPointExchange;
    m_goods.Show(entries.size(), [&](ExchangeGoodItemCtrl& cell, int i) {
        cell.ShowUI(entries[i]);
        cell.m_onTapped = {this, &ChallengeExchange::Choose};
    });
    // Comes after the cells have their new entries, since the marks compare each cell's id.
    ShowMarks();
}

void ChallengeExchange::Choose(const ExchangeGoodItemCtrl& prize)
{
    // The id is kept, not the position, so the mark stays with its prize when the list is rebuilt.
    m_chosen = prize.ExchangeID();
    // A prize without item data can still be chosen, but there is nothing to put on the avatar.
    if (prize.ItemData())
        m_fitting->TryOn(prize.ItemData());
    ShowMarks();
}

void ChallengeExchange::ShowMarks()
{
    m_goods.Each([this](ExchangeGoodItemCtrl& cell, int) {
        cell.ShowMarks(cell.ExchangeID() == m_chosen, cell.ItemData() && m_fitting->IsTryOn(cell.ItemData()));
    });
}

} // namespace Modules::UI
