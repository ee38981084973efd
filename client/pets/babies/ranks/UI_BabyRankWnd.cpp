/*
 * Fills the ranking window for couples and their babies. Choosing a tag or turning the page leads
 * to GetCurrRankData, whose reply arrives in GetRankDataRes; that rebuilds the data list, the
 * pager and the rows. m_currShowRoleId ties the model to the rows: ShowModel sets it to the couple
 * on display, HideModel clears it, and ShowRows marks the matching row. Hence the model must be
 * changed before the rows are drawn.
 */
#include "client/pets/babies/ranks/UI_BabyRankWnd.h"

#include "client/figures/preview/RankedLook.h"
#include "client/pets/babies/BabyEvents.h"
#include "client/pets/babies/ClientBaby.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/progress/ranks/RankEvents.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/postures/AnimationCouple.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

COMPONENT(BabyRankRow)
WINDOW(UI_BabyRankWnd, ui_baby_rank, ui_rank)

void BabyRankRow::Show(const Shared<RankBabyItemData>& couple)
{
    m_couple = couple;
    // The base row is filled from a RankItemData, so the couple's values are put into one;
    // m_couple keeps the source, whose baby list Select needs.
    const Shared<RankItemData> row = MakeShared<RankItemData>();
    row->rowInfo.m_nRank = couple->rowInfo.rank;
    row->rowInfo.m_nValue = couple->rowInfo.value;
    row->rowInfo.m_listPlayersInfo = couple->rowInfo.coupleList;
    row->isSelected = couple->isSelected;
    InitInfo(row, "Ability:|能力值：");
}

void UI_BabyRankWnd::InitWndOnAwake()
{
    goBackBtn->OnClick({this, &UI_BabyRankWnd::Close});
    m_rankItemList.Make(*m_rankGrid, *m_rankPattern);
    m_pager.Bind({.m_previous = m_rankPrevious.Get(), .m_next = m_rankNext.Get(), .m_pulledList = contentSV.Get()});
    m_pager.m_onPage.Set({this, &UI_BabyRankWnd::GetCurrRankData});
    tagManager->onChooseHandle.Add({this, &UI_BabyRankWnd::OnChooseTagRank});
}

void UI_BabyRankWnd::RegisterMessage()
{
    Messenger::AddListener(
        MessengerEventDef::RefreshRankItemSelectState, m_shown([this](const Shared<RankItemData>&, RankItem* row) {
            // The message names a plain RankItem, so a row that is no BabyRankRow is left alone.
            if (auto* parents = dynamic_cast<BabyRankRow*>(row))
                Select(*parents);
        }));
}

void UI_BabyRankWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // Tag indexes equal the values of EBabyAbilityType, which OnChooseTagRank relies on when it
    // casts the index back.
    if (!FunctionSwitches::isSystemOpen(EFunctionSwitch::EFunctionSWitch_BabyTravel))
        tagManager->SetTagStatus(static_cast<int>(EBabyAbilityType::EBabyAbilityType_DIY), false);
    OnChooseTagRank(0);
}

void UI_BabyRankWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    HideModel();
}

void UI_BabyRankWnd::OnChooseTagRank(int index)
{
    m_currSelectRankType = static_cast<EBabyAbilityType>(index);
    m_showsFirst = true;
    rankTitleLbl->SetKey(Format("BabyRank_Title_{0}", index));
    // The pager starts over with one page until the reply brings the true count.
    m_pager.SetPages(1, 0);
    GetCurrRankData(0);
}

void UI_BabyRankWnd::GetCurrRankData(int page)
{
    ClientBaby::Singleton().GetBabyRank(
        m_currSelectRankType, static_cast<u32>(page), kRows, {m_shown, this, &UI_BabyRankWnd::GetRankDataRes});
}

void UI_BabyRankWnd::GetRankDataRes(const GameMsg_S2C_GetBabyRankRes& reply)
{
    constexpr int kLastRanked = 200;
    const bool isRanked = reply.myRank >= 1 && reply.myRank <= kLastRanked;
    myselfRankLbl->SetText(isRanked ? std::to_string(reply.myRank) : Localization::Get("NotBeRanking"));
    // Rounds up: 41 couples at 20 a page give 60 / 20 = 3 pages, 40 give 2 and none give 0.
    m_pager.SetPages((reply.allCount + kRows - 1) / kRows, reply.page);
    m_rankItemDataList.clear();
    for (const auto& [place, couple] : reply.rankDic) {
        m_rankItemDataList.push_back(MakeShared<RankBabyItemData>(RankBabyItemData{couple}));
        m_rankItemDataList.back()->rowInfo.rank = place;
    }
    m_nobody->SetActive(m_rankItemDataList.empty());
    contentSV->ResetPosition();
    // The first couple is shown after a change of tag, while turning the page keeps the couple on
    // view. An empty page leaves m_showsFirst set for the next page that has couples.
    if (m_rankItemDataList.empty())
        HideModel();
    else if (std::exchange(m_showsFirst, false))
        ShowModel(m_rankItemDataList.front()->rowInfo);
    ShowRows();
    Messenger::Broadcast(MessengerEventDef::GetBabyRankDataRes);
}

/* static */ u32 UI_BabyRankWnd::KeyOf(const CBabyRankClientInfo& couple)
{
    return couple.coupleList.empty() ? 0 : couple.coupleList.front().m_Info.m_nRoleID;
}

void UI_BabyRankWnd::Select(BabyRankRow& row)
{
    // Holds its own share, because ShowRows hands the rows their couples anew.
    const Shared<RankBabyItemData> couple = row.Couple();
    ShowModel(couple->rowInfo);
    ShowRows();
    Messenger::Broadcast(MessengerEventDef::RefreshBabyRankItemSelectState, couple, &row);
}

void UI_BabyRankWnd::ShowRows()
{
    m_rankItemList.Show(m_rankItemDataList.size(), [&](BabyRankRow& row, int i) {
        const Shared<RankBabyItemData>& couple = m_rankItemDataList[i];
        couple->isSelected = KeyOf(couple->rowInfo) == m_currShowRoleId;
        row.Show(couple);
    });
}

void UI_BabyRankWnd::ShowModel(const CBabyRankClientInfo& couple)
{
    HideModel();
    // Without both parents nothing is shown, and the key stays 0 from HideModel.
    if (couple.coupleList.size() < 2)
        return;
    m_currShowRoleId = KeyOf(couple);
    AnimationCouple& family = characterTexCtrl->Object().Need<AnimationCouple>();
    family.Reset(*characterTexCtrl, LookOf(couple.coupleList[0]).OnFoot(), LookOf(couple.coupleList[1]).OnFoot(),
        ClientCouple::Singleton().UsedCoupleActions());
    std::string names;
    std::vector<BabyLook> babies;
    // Shows two babies at most, their names parted by two spaces.
    for (std::size_t i = 0; i < std::min<std::size_t>(couple.babyList.size(), 2); ++i) {
        const BabyInfo& baby = couple.babyList[i];
        babies.push_back({baby.modelId(), UI_BabyTexture::ClothesOnFoot(baby)});
        names += (names.empty() ? "" : "  ") + baby.ColoredName();
    }
    family.ShowBabies(babies);
    m_babyNames->SetText(names);
}

void UI_BabyRankWnd::HideModel()
{
    m_currShowRoleId = 0;
    // Get, unlike Need in ShowModel, may find nothing, as when no couple has been shown yet.
    if (AnimationCouple* shown = characterTexCtrl->Object().Get<AnimationCouple>())
        shown->Dispose();
    m_babyNames->SetText("");
}

} // namespace Modules::UI
