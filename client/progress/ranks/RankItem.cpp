/*
 * Fills one row of a ranking list and turns taps into selections. The row doesn't mark itself:
 * Select broadcasts the shared data, the window sets isSelected on the rows it holds, and then has
 * each cell redraw its background from that flag. Cell and window must therefore share the same
 * RankItemData.
 */
#include "client/progress/ranks/RankItem.h"

#include "client/player/profile/other/UI_Chat_PlayerBoardWnd.h"
#include "client/progress/ranks/RankEvents.h"
#include "client/social/chat/ChatCommonDef.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(RankItem)

void RankItem::Awake()
{
    OnClick(Object(), {this, &RankItem::Select});
    // The role is read at the tap and not here, so a cell that has since been filled with another
    // player opens the right one.
    for (const PersonCell* player : {singleNode.Get(), &m_lovers[0], &m_lovers[1]})
        OnClick(player->Object(), m_life([this, player] { OnClickPlayer(player->RoleID()); }));
}

void RankItem::InitInfo(const Shared<RankItemData>& row, std::string_view valueName)
{
    constexpr std::string_view kNameColors[] = {"[7196FF]", "[FF95FB]"};
    m_data = row;
    const CRankRowInfo& info = m_data->rowInfo;
    const auto& players = info.m_listPlayersInfo;
    // One player uses the single node, two or more use the double one, which shows the first two.
    // An empty list hides both.
    singleNode->Object().SetActive(players.size() == 1);
    doubleNode->SetActive(players.size() >= 2);
    if (players.size() == 1) {
        const Person player = Person::Of(players[0].m_Info);
        singleNode->Show(player);
        nickNameLbl1->SetText(ChatCommonDef::ColoredName(kNameColors, player.m_sex, player.m_name));
    } else if (players.size() >= 2) {
        for (int i = 0; i < m_lovers.size(); ++i) {
            const Person lover = Person::Of(players[static_cast<std::size_t>(i)].m_Info);
            m_lovers[i].Show(lover);
            m_loverNames[i].SetText(ChatCommonDef::ColoredName(ChatCommonDef::NameColor_Chat, lover.m_sex, lover.m_name));
        }
    }
    SetRankVal(info.m_nRank);
    valTypeLbl->SetText(valueName.empty() ? GetRankTypeName(info.m_nType) : Localization::Get(valueName));
    rankValueLbl->SetText(std::to_string(info.m_nValue));
    gemFlag->SetActive(info.m_nType == ERankType::ERankDataType_Gem);
    RefreshItemBG();
}

void RankItem::SetRankVal(u16 rank)
{
    constexpr int kFirstSize = 33, kCommonSize = 28;
    constexpr Color kFirst(1, 0.37f, 0.27f, 1), kSecond(0.97f, 0.38f, 1, 1), kThird(0.15f, 0.95f, 0.66f, 1),
        kCommon(0.42f, 0.52f, 0.84f, 1);
    crownObj->SetActive(rank == 1);
    rankLbl->SetFontSize(rank == 1 ? kFirstSize : kCommonSize);
    // The first three ranks have colours of their own; from the fourth on they share the common
    // one.
    rankLbl->SetColor(rank == 1 ? kFirst : rank == 2 ? kSecond : rank == 3 ? kThird : kCommon);
    rankLbl->SetText(std::to_string(rank));
}

void RankItem::RefreshItemBG()
{
    if (!m_data)
        return;
    valBgSpr->SetSprite(m_data->isSelected ? "point1" : "point2");
    // Selection goes before rank: a selected first place shows selectbg, and firstbg only when it
    // isn't selected.
    bgSpr->SetSprite(m_data->isSelected ? "selectbg" : m_data->rowInfo.m_nRank == 1 ? "firstbg" : "commonbg");
}

void RankItem::Select()
{
    // A row that is already selected stays silent, as the window would otherwise build its model
    // again.
    if (m_data && !m_data->isSelected)
        Messenger::Broadcast(MessengerEventDef::RefreshRankItemSelectState, m_data, this);
}

// The first tap on a player only selects the row; the next one opens the board.
void RankItem::OnClickPlayer(u32 roleID)
{
    if (m_data && m_data->isSelected)
        UI_Chat_PlayerBoardWnd::CreateUI(roleID, UIFlag::ui_rank);
    else
        Select();
}

/* static */ std::string RankItem::GetRankTypeName(ERankType type)
{
    // Exp and VIP share one text. A type without a case gives an empty string.
    switch (type) {
        using enum ERankType;
    case ERankDataType_Gem: return Localization::Get("WeeklyCost");
    case ERankDataType_Exp:
    case ERankDataType_VIP: return Localization::Get("GrowUpPonit");
    case ERankDataType_Popularity: return Localization::Get("PopularityValue");
    case ERankDataType_Wealth: return Localization::Get("WealthValue");
    case ERankDataType_BigHorn: return Localization::Get("BigHornCount");
    case ERankDataType_Lover: return Localization::Get("LoverPoint");
    default: return {};
    }
}

} // namespace Modules::UI
