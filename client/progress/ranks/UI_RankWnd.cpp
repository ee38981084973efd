/*
 * Runs the ranking window, which shows either the 3D hall or a paged list with a model of the
 * selected row. OnChooseTagRank is the hub: tabs, the week box and opening the window go through
 * it, and it clears the old page before it asks for the new one. Answers come back as messages, to
 * ShowHall for the podium and to RefreshPanel for a list, and each ignores them when the other
 * page is up. The RankController belongs to the podium: it is destroyed when a list is chosen or
 * the window hides.
 */
#include "client/progress/ranks/UI_RankWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/figures/preview/RankedLook.h"
#include "client/progress/challenge/ClientChallenge.h"
#include "client/progress/ranks/RankController.h"
#include "client/progress/ranks/RankEvents.h"
#include "client/protocol/progress/RankMessages.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/postures/AnimationCouple.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Camera.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

WINDOW(UI_RankWnd, ui_rank)

namespace {

void TurnHall(Vec2 delta, bool isAutoRotate)
{
    Messenger::Broadcast(MessengerEventDef::DragMakeRankPlatformRotate, delta, isAutoRotate);
}

} // namespace

void UI_RankWnd::InitWndOnAwake()
{
    goBackBtn->OnClick({this, &UI_RankWnd::ClickGoBackBtn});
    m_btnLeaders->OnClick([] { UIManager::Open(UIFlag::ui_rank_push); });
    UIEventListener& drags = UIEventListener::Get(*goDragBg);
    drags.m_onDrag.Add(m_life([](SceneObject*, Vec2 pixels) { TurnHall(pixels, false); }));
    // A zero delta moves nothing; the call only lets the ring turn by itself again.
    drags.m_onDragEnd.Add(m_life([] { TurnHall(Vec2(0), true); }));
    checkBoxWeek->m_onChange.Add(m_life([this] {
        using enum ERankDetailType;
        m_currDetaiType = checkBoxWeek->Value() ? ERankDetailType_CurrentWeek : ERankDetailType_Global;
        // Choosing the current tab once more starts it over with the new period.
        OnChooseTagRank(static_cast<int>(m_currSelectRankType));
    }));
    m_rankItemList.Make(*m_rankGrid, *m_rankPattern);
    m_pager.Bind({.m_previous = m_rankPrevious.Get(), .m_next = m_rankNext.Get(), .m_pulledList = contentSV.Get()});
    m_pager.m_onPage.Set({this, &UI_RankWnd::GetCurrRankData});
    tagManager->onChooseHandle.Add({this, &UI_RankWnd::OnChooseTagRank});
}

void UI_RankWnd::RegisterMessage()
{
    using namespace MessengerEventDef;
    Messenger::AddListener(GetRankHallDataRes, {m_shown, this, &UI_RankWnd::ShowHall});
    Messenger::AddListener(GetRankDataRes, {m_shown, this, &UI_RankWnd::RefreshPanel});
    Messenger::AddListener(RefreshRankItemSelectState,
        m_shown([this](const Shared<RankItemData>& row, RankItem*) { RefreshCurrSelectItemState(row); }));
}

void UI_RankWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    if (const bool* fromBulim = wndData.Get<bool>())
        m_isFromBulim = *fromBulim;
    SetReadyShow(false);
    OnChooseTagRank(0);
}

void UI_RankWnd::OnReadShow()
{
    QVFullScreenWnd::OnReadShow();
    Quovella::QVUIRoot::Singleton().HideBillboards(m_shown);
}

void UI_RankWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    HideModel();
    m_asking.reset();
    // UncoverHall keeps a reference to the controller, so it has to end before that is destroyed.
    m_hall.End();
    AppInterface::GetGUIModule().DestroyRankCtrl();
}

void UI_RankWnd::OnChooseTagRank(int index)
{
    m_currSelectRankType = static_cast<ERankType>(index);
    // RefreshPanel then selects the first row. Any selection clears the flag, so turning pages
    // doesn't replace the player on show.
    m_selectsFirst = true;
    ClientRank::Singleton().ResetPageData();
    m_pager.SetPages(1, 0);
    HideModel();
    goDragBg->SetActive(IsPodium());
    m_btnLeaders->Object().SetActive(IsPodium());
    for (SceneObject* part : {rankContentNode.Get(), m_myRank.Get()})
        part->SetActive(!IsPodium());
    // Covers the view while the hall loads; UncoverHall takes it away, and on a list page it
    // stays.
    texBg->SetActive(true);
    // Also stops the wait of an earlier podium, before a new one starts or the controller goes.
    m_hall.End();
    if (IsPodium()) {
        rankTitleLbl->SetKey("Rank_Title_0");
        AppInterface::GetGUIModule().RankCtrl().LoadModel();
        m_hall.Run(UncoverHall());
        // The request doesn't wait for the stage. If the answer is quicker, the controller keeps
        // its rows until the stage stands.
        return GetRankHallData();
    }
    AppInterface::GetGUIModule().DestroyRankCtrl();
    rankTitleLbl->SetKey(Format("Rank_Title_{0}", index));
    // Pages count from 0.
    GetCurrRankData(0);
}

/// The window appears with the hall, and the background of another page stays until the hall stands.
Task<> UI_RankWnd::UncoverHall()
{
    // Held across the wait, so m_hall must end before DestroyRankCtrl is called.
    const RankController& hall = AppInterface::GetGUIModule().RankCtrl();
    co_await Until([&] { return hall.StageCam() != nullptr; });
    texBg->SetActive(false);
    SetScene(&hall.StageCam()->Object());
    SetReadyShow(true);
}

void UI_RankWnd::GetRankHallData()
{
    m_asking = Hold<WaitMask>(m_shown);
    ClientRank::Singleton().SendMsgGetRankHallInfo(m_currDetaiType);
}

void UI_RankWnd::GetCurrRankData(int page)
{
    m_asking = Hold<WaitMask>(m_shown);
    ClientRank::Singleton().SendMsgGetRankDate(m_currDetaiType, m_currSelectRankType, page);
}

/// The window of the leaders asks for halls too, perhaps of the other period.
void UI_RankWnd::ShowHall(const GameMsg_S2C_GetRankHallResult& hall)
{
    // Returns before the mask is dropped: after an answer for the other period, this window's own
    // is still to come.
    if (!IsPodium() || hall.m_nDetailType != m_currDetaiType)
        return;
    m_asking.reset();
    AppInterface::GetGUIModule().RankCtrl().ShowPlatformModel(hall.m_listRowInfo);
}

void UI_RankWnd::RefreshPanel()
{
    if (IsPodium())
        return;
    m_asking.reset();
    const ClientRank& ranks = ClientRank::Singleton();
    // Copies the pointers, not the rows, so the flags set below are seen by ClientRank and the
    // cells as well.
    const std::vector<Shared<RankItemData>> rows = ranks.currRowItemDataList;
    myselfRankLbl->SetText(ranks.CurrMyRank());
    m_pager.SetPages(ranks.totlaPages(), ranks.currPage);
    m_nobody->SetActive(rows.empty());
    if (rows.empty())
        HideModel();
    // Keeps the player on show marked when a new page comes. Zero means that no model is shown and
    // must match no row.
    for (const Shared<RankItemData>& row : rows)
        row->isSelected = m_currShowRoleId != 0 && row->RoleID() == m_currShowRoleId;
    m_rankItemList.Show(rows.size(), [&](RankItem& cell, int i) { cell.InitInfo(rows[static_cast<std::size_t>(i)]); });
    contentSV->ResetPosition();
    // Comes after Show, because a cell without data ignores Select. The test for rank 1 limits
    // this to a list that starts at the top.
    if (m_selectsFirst && !rows.empty() && rows.front()->rowInfo.m_nRank == 1)
        m_rankItemList[0].Select();
}

void UI_RankWnd::RefreshCurrSelectItemState(const Shared<RankItemData>& row)
{
    m_selectsFirst = false;
    ShowModel(row->rowInfo);
    // Must follow ShowModel, which calls HideModel and so sets the role to 0.
    m_currShowRoleId = row->RoleID();
    for (const Shared<RankItemData>& other : ClientRank::Singleton().currRowItemDataList)
        other->isSelected = other->RoleID() == m_currShowRoleId;
    // The flags have changed in the shared rows; the cells have yet to redraw from them.
    m_rankItemList.Each([](RankItem& cell, int) { cell.RefreshItemBG(); });
}

void UI_RankWnd::ShowModel(const CRankRowInfo& row)
{
    HideModel();
    const auto& players = row.m_listPlayersInfo;
    // With any other number of players the view stays empty, as HideModel has just cleared it.
    if (players.size() == 1)
        characterTexCtrl->Show(LookOf(players[0]));
    else if (players.size() == 2)
        characterTexCtrl->Object().Need<AnimationCouple>().Reset(*characterTexCtrl, LookOf(players[0]).OnFoot(),
            LookOf(players[1]).OnFoot(), ClientCouple::Singleton().UsedCoupleActions());
}

void UI_RankWnd::HideModel()
{
    m_currShowRoleId = 0;
    // The view may have shown a single player, and then there is perhaps no couple to dispose of.
    if (AnimationCouple* couple = characterTexCtrl->Object().Get<AnimationCouple>())
        couple->Dispose();
    characterTexCtrl->Clear();
}

void UI_RankWnd::ClickGoBackBtn()
{
    // Read before Close, so that nothing after it depends on the window's own fields.
    const bool leadsToChallenge = m_isFromBulim;
    Close();
    if (leadsToChallenge)
        UIManager::Open(UIFlag::ui_bulim_gather, {.data = eChangeType::DanceGather});
}

} // namespace Modules::UI
