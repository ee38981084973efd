/*
 * Shows the leaders of six rankings as a carousel of cards. Each request holds a wait mask until
 * GetRankDataRes drops it, sorts the answer into a fixed list of cards and fills the carousel from
 * that. The period on show changes with the answer, not with the tap on an arrow.
 */
#include "client/progress/ranks/UI_RankPushWnd.h"

#include "client/player/profile/other/UI_OtherPlayerInfoNewWnd.h"
#include "client/progress/ranks/ClientRank.h"
#include "client/progress/ranks/RankEvents.h"
#include "client/protocol/progress/RankMessages.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(RankPushItem)
COMPONENT(RankPushRow)
WINDOW(UI_RankPushWnd, ui_rank_push)

void RankPushItem::ShowUI(const CRankRowInfo& row, ERankDetailType period)
{
    const bool hasPlayer = !row.m_listPlayersInfo.empty();
    // Period 1 and type 2, for example, make the key RankTitle_1_2.
    typeNameLbl->SetKey(Format("RankTitle_{0}_{1}", static_cast<int>(period), static_cast<int>(row.m_nType)));
    m_NoPlayer->SetActive(!hasPlayer);
    m_player->Object().SetActive(hasPlayer);
    if (hasPlayer)
        m_player->Show(row.m_listPlayersInfo.front().m_Info);
    else
        m_player->Clear();
}

void RankPushRow::InitData(i32 first, [[maybe_unused]] i32 last, const std::vector<CRankRowInfo>& list, ERankDetailType period)
{
    // Hidden cards are included, or one that an earlier call switched off could not come back. The
    // number of cards in the layout sets the end: with first 4 and six rankings, three cards take
    // places 4, 5 and 6, and the third is hidden.
    for (RankPushItem* card : Object().AllBelow<RankPushItem>(Inactive::Include)) {
        const i32 place = first++;
        const bool isThere = place >= 0 && place < std::ssize(list);
        card->Object().SetActive(isThere);
        if (isThere)
            card->ShowUI(list[static_cast<std::size_t>(place)], period);
    }
}

// In an empty list no place is valid, so each card is hidden and the period isn't used.
void RankPushRow::HideAllItem() { InitData(0, 0, {}, ERankDetailType::ERankDetailType_Max); }

void UI_RankPushWnd::InitWndOnAwake()
{
    closeBtn->OnClick({this, &UI_RankPushWnd::Close});
    leftBtn->OnClick({this, &UI_RankPushWnd::ShowOtherPeriod});
    rightBtn->OnClick({this, &UI_RankPushWnd::ShowOtherPeriod});
    m_cards.Make(*m_cardGrid, *m_CellRank);
    // A new choice shades the cards afresh, so that only the chosen one is bright.
    m_cards.m_onChosen.Add(m_life([this](int) {
        for (int i = 0; i < m_cards.Cells().Count(); ++i)
            m_cards.Cells()[i].Get<RankPushItem>()->SetSelectState(i == m_cards.Chosen());
    }));
}

void UI_RankPushWnd::RegisterMessage()
{
    // UI_RankWnd listens to the same message, so an answer to one window reaches the other while
    // both are shown.
    Messenger::AddListener(MessengerEventDef::GetRankHallDataRes, {m_shown, this, &UI_RankPushWnd::GetRankDataRes});
}

void UI_RankPushWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    GetRankData(ERankDetailType::ERankDetailType_Global);
}

void UI_RankPushWnd::GetRankData(ERankDetailType period)
{
    m_asking = Hold<WaitMask>(m_shown);
    ClientRank::Singleton().SendMsgGetRankHallInfo(period);
}

void UI_RankPushWnd::GetRankDataRes(const GameMsg_S2C_GetRankHallResult& hall)
{
    m_asking.reset();
    // The list comes first, as SyncShowUI takes its size and its middle from it.
    InitDataList(hall.m_listRowInfo);
    SyncShowUI(hall.m_nDetailType);
}

// Makes six cards in this order, whatever the server sends. A ranking that is missing from the
// rows gets a card without players.
void UI_RankPushWnd::InitDataList(const std::vector<CRankRowInfo>& rows)
{
    using enum ERankType;
    m_pushItemDataList.clear();
    for (const ERankType type : {ERankDataType_Gem, ERankDataType_Exp, ERankDataType_Popularity, ERankDataType_Wealth,
             ERankDataType_BigHorn, ERankDataType_VIP}) {
        const auto first = std::ranges::find(rows, type, &CRankRowInfo::m_nType);
        CRankRowInfo& card = m_pushItemDataList.emplace_back();
        if (first != rows.end())
            card = *first;
        // A blank card needs its type too, since the title is built from it.
        card.m_nType = type;
    }
}

void UI_RankPushWnd::SyncShowUI(ERankDetailType period)
{
    m_currShowType = period;
    m_period->SetKey(period == ERankDetailType::ERankDetailType_CurrentWeek ? "s_week_rank" : "s_total_rank");
    // Six cards give 6 / 2 - 1 = 2, the third from the left.
    const int middle = static_cast<int>(m_pushItemDataList.size()) / 2 - 1;
    const auto fill = [&](SceneObject& cell, int index) {
        RankPushItem& card = *Ref(cell.Get<RankPushItem>());
        card.ShowUI(m_pushItemDataList.at(static_cast<std::size_t>(index)), period);
        card.SetSelectState(index == middle);
        OnClick(cell, m_life([this, index] { OnClickCard(index); }));
    };
    m_cards.Show(m_pushItemDataList.size(), fill, middle);
}

void UI_RankPushWnd::OnClickCard(int index)
{
    // A tap on a card at the side only brings it to the middle; another tap there opens the
    // profile, if the card has a player.
    if (index != m_cards.Chosen())
        return m_cards.Choose(index);
    const CRankRowInfo& row = m_pushItemDataList.at(static_cast<std::size_t>(index));
    if (!row.m_listPlayersInfo.empty())
        UI_OtherPlayerInfoNewWnd::Create(UIFlag::none, row.m_listPlayersInfo.front().m_Info.m_nRoleID);
}

void UI_RankPushWnd::ShowOtherPeriod()
{
    using enum ERankDetailType;
    // With two periods, both arrows lead to the other one. Before the first answer the period is
    // neither, and an arrow asks for the current week.
    GetRankData(m_currShowType == ERankDetailType_CurrentWeek ? ERankDetailType_Global : ERankDetailType_CurrentWeek);
}

} // namespace Modules::UI
