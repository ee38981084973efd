/*
 * Runs the challenge hall as one window with six pages, of which ShowOnly shows one at a time and
 * remembers it in m_page. Cards and buttons choose the page, while data comes from ClientChallenge
 * and ClientIdol. Replies arrive as events, and the handlers read those two again instead of
 * patching the labels from the message. RefreshDanPartyMainInfo and ClickBack both branch on
 * m_page, so a page switched without ShowOnly would break refreshing and going back.
 */
#include "client/progress/challenge/UI_BulimGatherWnd.h"

#include "client/core/events/MessengerEventDef.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/progress/challenge/ChallengeEvents.h"
#include "client/progress/challenge/ChallengeGrade.h"
#include "client/protocol/social/DancePartyMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/FuncOpenManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_BulimGatherWnd, ui_bulim_gather)

void UI_BulimGatherWnd::InitWndOnAwake()
{
    goBackBtn->OnClick({this, &UI_BulimGatherWnd::ClickBack});
    bulimRuleBtn->OnClick([] {
        UIMessageMgr::ShowScrollMessageBox(Localization::Get("Challenge_RuleTitle"), Localization::Get("Challenge_Rules"));
    });
    previewRewardBtn->OnClick({this, &UI_BulimGatherWnd::ShowRewards});
    openDailyBoxBtn->OnClick({this, &UI_BulimGatherWnd::ShowTreasures});
    integrationBtn->OnClick({this, &UI_BulimGatherWnd::ShowExchange});
    rankIntegrationBtn->OnClick([] {
        UIManager::Open(UIFlag::ui_rank, {.data = true, .hides = UIFlag::ui_bulim_gather, .previous = UIFlag::ui_bulim_gather});
    });
    matchBtn->OnClick({this, &UI_BulimGatherWnd::StartMatch});
    // When a search stops, the player lands on the ranked page again, which also brings back the
    // upper bar and the back button.
    matchNode->m_onStopped = m_life([this] { ShowOnly(*bulimNode); });
    m_grades.Make(*rewardGrid, *rewardPattern);
    m_treasures.Make(*treasureGrid, *treasurePattern);
}

void UI_BulimGatherWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    ClientIdol::Singleton().NoteSignUpSeen();
    // The first page is set up before any other is asked for. If the wanted page is refused, or
    // leads to another window, the hall still has a valid m_page.
    ShowMainItem();
    const std::optional<eChangeType> page = wndData.Number<eChangeType>();
    // A missing page and None are treated alike, and only then does the previous window matter:
    // coming from ui_guide_growth leads straight to the ranked page.
    if (page.value_or(eChangeType::None) != eChangeType::None)
        ShowChallengeDetailInfo(*page);
    else if (PreUIID() == UIFlag::ui_guide_growth)
        ShowChallengeDetailInfo(eChangeType::DanceGather);
}

void UI_BulimGatherWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    // Hiding the window ends the search and closes the exchange, whichever page is open.
    matchNode->End();
    integrationInfoNode->Close();
}

void UI_BulimGatherWnd::RegisterMessage()
{
    using namespace MessengerEventDef;
    /// Tells a refusal. Otherwise it shows the page anew, and what was received.
    const auto tell = [this](const auto& reply, const std::vector<RewardItemElem>& received) {
        // A result of 0 is success. A refusal leaves the page as it is, because nothing has been
        // granted that would need drawing.
        if (reply.m_nResult != 0)
            return TellResult(reply.m_strResult, Tell::Tip);
        RefreshDanPartyMainInfo();
        if (!received.empty())
            UI_ItemRewardWnd::Create(received);
    };
    Messenger::AddListener(
        MessengerEventDef::ShowChallengeDetailInfo, {m_shown, this, &UI_BulimGatherWnd::ShowChallengeDetailInfo});
    Messenger::AddListener(
        MessengerEventDef::RefreshDanPartyMainInfo, {m_shown, this, &UI_BulimGatherWnd::RefreshDanPartyMainInfo});
    // Both outcomes go to OnElection, since the card's wait mask has to be released after a
    // failure as well.
    Messenger::AddListener(ClientIdol::msg_idolGetCompeteMessageFinish, m_shown([this] { OnElection(true); }));
    Messenger::AddListener(ClientIdol::msg_idolGetCompeteMessageFailed, m_shown([this] { OnElection(false); }));
    Messenger::AddListener(AutoMatchDanPartyPlayerSuc, m_shown([this] {
        if (matchNode->Meet())
            ShowOnly(matchNode->Object());
    }));
    Messenger::AddListener(GetDailyTreasureSuc,
        m_shown([tell](const GameMsg_S2C_OpenDancePartyTreasure& reply) { tell(reply, reply.m_listRewardItem); }));
    Messenger::AddListener(MessengerEventDef::ExchangeGoodRes,
        m_shown([tell](const GameMsg_S2C_ExchangeDancePartyExchangeID& reply) { tell(reply, reply.m_listItem); }));
    Messenger::AddListener(MessengerEventDef::UnlockGoodRes,
        m_shown([tell](const GameMsg_S2C_UnlockDancePartyExchangeID& reply) { tell(reply, {}); }));
    Messenger::AddListener(
        RefreshExchangeGoodList, m_shown([tell](const GameMsg_S2C_RefreshDancePartyExchangeList& reply) { tell(reply, {}); }));
    // The times for matches begin and end by the clock and not by an event, so the countdown and
    // the state of the match button are read again on a timer.
    Every(0, 1, m_shown([this] {
        countDowmTimeLbl->SetText(ClientChallenge::Singleton().GetStartTimeCountDownOrEndTimeCountDown());
        matchBtn->SetOn(ClientChallenge::Singleton().IsCanMatch());
    }));
}

std::vector<ILittleRedPoint*> UI_BulimGatherWnd::GetLittleRedPoint()
{
    constexpr i32 kDepth = 100;
    constexpr Vec3 kOnCard{162, 236, 0}, kOnButton{130, 26, 0};
    return {LittleRedPoint::Create(
                eFuncOpenKey::Arena, mainItemArray[0].Object(), [] { return ClientIdol::Singleton().IsShowCompeteRedPoint(); },
                kDepth, kOnCard),
        LittleRedPoint::Create(
            eFuncOpenKey::Arena, openDailyBoxBtn->Object(), [] { return ClientChallenge::Singleton().HasRewardToReceive(); },
            kDepth, kOnButton)};
}

void UI_BulimGatherWnd::SetWorldAvtive(bool state)
{
    if (UIWndBase* world = UIManager::GetUIWnd(UIFlag::ui_world))
        world->SetActiveByRoot(state);
}

void UI_BulimGatherWnd::ShowOnly(SceneObject& page)
{
    m_page = &page;
    // Each page of the window has to be in this list. One left out would stay visible behind the
    // others, or never appear.
    for (SceneObject* other : {mainNode.Get(), bulimNode.Get(), rewardNode.Get(), dailyBoxInfoNode.Get(),
             &integrationInfoNode->Object(), &matchNode->Object()})
        other->SetActive(other == &page);
    for (SceneObject* part : {upNode.Get(), &goBackBtn->Object()})
        part->SetActive(&page != &matchNode->Object()); // Only its own button ends a search.
}

void UI_BulimGatherWnd::ShowMainItem()
{
    ShowOnly(*mainNode);
    uiTitleLbl->SetKey("s_challenge");
    // The cards must stand in the order of eChangeType after None: card 0 is IdolCompete, card 1
    // DanceGather, card 2 DanceLobby. OnElection and the red dot rely on card 0 being the
    // election.
    for (int i = 0; i < mainItemArray.size(); ++i)
        mainItemArray[i].InitInfo(static_cast<eChangeType>(i + 1), true);
}

void UI_BulimGatherWnd::ShowChallengeDetailInfo(eChangeType type)
{
    if (type == eChangeType::DanceLobby)
        return UIManager::Open(UIFlag::ui_select_room, {.hides = UIID(), .previous = UIFlag::ui_world});
    // IdolCompete ends here without a page, because its card asks ClientIdol and OnElection opens
    // the window. The unlock is tested only for DanceGather, thanks to the order of the two
    // conditions.
    if (type != eChangeType::DanceGather || FuncOpenManager::Refuses(eFuncOpenKey::Arena))
        return;
    ShowOnly(*bulimNode);
    uiTitleLbl->SetKey(NameOf(type));
    m_CharacterCtrl->ShowSelf();
    RefreshDanPartyMainInfo();
    // News is told when the ranked page is entered and not in RefreshDanPartyMainInfo, which also
    // runs after replies.
    TellNews();
}

void UI_BulimGatherWnd::RefreshDanPartyMainInfo()
{
    const ClientChallenge& challenge = ClientChallenge::Singleton();
    seasonTimeLbl->SetText(challenge.GetSeasonTime());
    gradeNameLbl->SetText(GradeTitle(challenge.CurrDanGrade()));
    m_emblem.Show(*iconTex, GradePicture(challenge.CurrDanGrade()));
    // With 2 lit stars, sprites 0 and 1 get "star" and sprite 2 gets "starbg".
    for (int i = 0; i < starSprArray.size(); ++i)
        starSprArray[i].SetSprite(i < challenge.CurrStarCount() ? "star" : "starbg");
    // The chests and the exchange are refilled only while they are open. Calling ShowTreasures on
    // any other page would switch the player over to the chests.
    if (m_page == dailyBoxInfoNode.Get())
        ShowTreasures();
    if (m_page == &integrationInfoNode->Object())
        integrationInfoNode->Refresh();
}

void UI_BulimGatherWnd::OnElection(bool isKnown)
{
    using enum IdolCompeteType;
    ClientIdol& idol = ClientIdol::Singleton();
    // This goes before the early returns below, because it also drops the wait mask that a tap on
    // the card has raised.
    mainItemArray[0].SetIdolCompeteTimeTip();
    // Without a wish to enter, the answer only updates the card and marks the sign-up as seen. No
    // window opens and no failure is told.
    if (!idol.isEnterCompeteWnd)
        return idol.NoteSignUpSeen();
    if (Refused({{!isKnown, "IdolGetCompeteMessageFailed"}, {idol.m_competeType == CompeteCancel, "IdolCompeteCancel"}}))
        return;
    // The comparison depends on the order of IdolCompeteType: values up to CompeteEnd open the
    // group stage window, and greater ones the playoff window.
    UIManager::Open(idol.m_competeType <= CompeteEnd ? UIFlag::ui_idol_compete : UIFlag::ui_idol_playoff,
        {.previous = UIFlag::ui_bulim_gather});
}

void UI_BulimGatherWnd::TellNews()
{
    ClientChallenge& challenge = ClientChallenge::Singleton();
    // The exchange empties the stored list as it hands the rewards over, so entering the page
    // again doesn't show them twice.
    if (!challenge.listUpgradeDanceGradeRewarad.empty())
        UI_ItemRewardWnd::Create(std::exchange(challenge.listUpgradeDanceGradeRewarad, {}));
    // The flag is cleared when the question is put, not when it is answered. Cancelling therefore
    // sends nothing, and the question doesn't return on the next visit unless the flag is set
    // again.
    if (std::exchange(challenge.isRetainDanceGrade, false))
        UIMessageMgr::ShowMessageBoxOKCancel(Format(Localization::Get("Challenge_IsSaveDanGrade"), "", challenge.RetainCost()),
            [] { ClientChallenge::Singleton().SendMsgRetainLastDanGrade(); });
}

void UI_BulimGatherWnd::ShowRewards()
{
    ShowOnly(*rewardNode);
    const auto& rows = Config_t_challenge_grade::Singleton().Array;
    m_grades.Show(rows.size(), [&](BulimRewardRowCellCtrl& cell, int i) { cell.Init(rows[i]); });
}

void UI_BulimGatherWnd::ShowTreasures()
{
    ShowOnly(*dailyBoxInfoNode);
    const std::vector<DancePartyDailyTreasure>& entries = ClientChallenge::Singleton().m_listDancePartyDailyTreasure;
    m_treasures.Show(entries.size(), [&](DailyTreasureItemCtrl& cell, int i) { cell.InitInfo(entries[i]); });
}

void UI_BulimGatherWnd::ShowExchange()
{
    ShowOnly(integrationInfoNode->Object());
    integrationInfoNode->Open();
}

void UI_BulimGatherWnd::StartMatch()
{
    // The button follows the timer and can lag behind the clock, so the time is tested again at
    // the tap.
    if (!ClientChallenge::Singleton().IsCanMatch())
        return;
    ShowOnly(matchNode->Object());
    matchNode->Search();
}

void UI_BulimGatherWnd::ClickBack()
{
    // Goes back one level at a time: from the chests, rewards or exchange to the ranked page, from
    // there to the cards, and from the cards out of the window. The ranked page is tested first,
    // or the second test would send it to itself.
    if (m_page == bulimNode.Get())
        return ShowMainItem();
    if (m_page != mainNode.Get())
        return ShowOnly(*bulimNode);
    if (PreUIID() == UIFlag::ui_guide_growth)
        UIManager::Open(UIFlag::ui_guide_growth, {.hides = UIID()});
    else
        Close();
}

} // namespace Modules::UI
