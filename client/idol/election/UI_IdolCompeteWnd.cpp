/*
 * Runs the window in which a group signs up for the election and then competes with songs.
 * OnShowWnd chooses the panel by ClientIdol's m_competeType, and m_currentCompeteType remembers
 * which part is on screen. Taps send requests through ClientIdol, and the answers arrive at the
 * listeners set in RegisterMessage. When the election moves on, OnGetCompeteMessageFinish compares
 * the remembered part with the new one and switches the panel, takes away the start buttons or
 * closes the window.
 */
#include "client/idol/election/UI_IdolCompeteWnd.h"

#include "client/assets/AssetItems.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/ElectionRules.h"
#include "client/idol/rounds/Director_IdolCompete.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_IdolCompeteWnd, ui_idol_compete, ui_idol)

namespace {

/// Songs beyond the last cell are not shown.
template <class Cells>
void ShowSongs(const Cells& cells)
{
    const std::vector<ClientIdolMusicInfo>& songs = ClientIdol::Singleton().m_competeMusicList;
    for (int i = 0; i < cells.size(); ++i) {
        // The number of cells is fixed, so those without a song are hidden: two songs leave the
        // third cell dark.
        cells[i].Object().SetActive(i < std::ssize(songs));
        if (i < std::ssize(songs))
            cells[i].Init(songs[static_cast<std::size_t>(i)]);
    }
}

} // namespace

void UI_IdolCompeteWnd::InitWndOnAwake()
{
    m_btnBack->OnClick({this, &UI_IdolCompeteWnd::Close});
    OnClick(*m_btnSignUp, {this, &UI_IdolCompeteWnd::OnClickSignUp});
    OnClick(*m_btnReward, m_life([this] { m_rewardPanel->Open(IdolCompeteType::Compete); }));
    // The group's id is read at the tap, not here, since the player's group can change while the
    // window exists.
    OnClick(*m_mineGroup, [] {
        ClientIdol::Singleton().SendMsgSearchBattleGroupMessage(
            {ClientIdol::Singleton().mineGroupId()}, EIdolBattleStage::EIdolBattleStage_WeedOut);
    });
    m_ranks.Make(*m_rankGrid, *m_rankPattern);
}

void UI_IdolCompeteWnd::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    m_background.Show(*m_textureBg, New<ImageAssetItem>(UIManager::Str_BGTxFolderName, "BG_Common"));
    m_rewardPanel->Object().SetActive(false);
    // Everything but the sign-up goes to the weed-out panel, also a weed-out that has ended;
    // RefreshCompeteUI then takes the start buttons away.
    if (ClientIdol::Singleton().m_competeType == IdolCompeteType::SignUp)
        ShowSignUpPanel();
    else
        ShowCompetePanel();
}

void UI_IdolCompeteWnd::OnHideWnd()
{
    QVFullScreenWnd::OnHideWnd();
    m_background.Clear();
    // Lets go of the wait mask if the window is hidden before the answer has come.
    m_refreshing.reset();
    // One loop cleans both sets, which works because they have the same number of cells.
    for (int i = 0; i < m_signUpSongs.size(); ++i) {
        m_signUpSongs[i].Clean();
        m_competeSongs[i].Clean();
    }
}

void UI_IdolCompeteWnd::RegisterMessage()
{
    using Idol = ClientIdol;
    using Wnd = UI_IdolCompeteWnd;
    Messenger::AddListener(Idol::msg_idolSignUpCompeteFinish, {m_shown, this, &Wnd::OnSignUpCompeteFinish});
    // Only a failure is told here. The move to the dance hangs on the next listener,
    // OnStartDanceRes.
    Messenger::AddListener(Idol::msg_idolStartCompeteFinish, m_shown([](u32 code) {
        if (code != 0)
            TellCode(code, Tell::Tip);
    }));
    Messenger::AddListener(ClientRoom::str_CallbackRequestToStartRes, {m_shown, this, &Wnd::OnStartDanceRes});
    Messenger::AddListener(Idol::msg_idolGetCompeteMessageFinish, {m_shown, this, &Wnd::OnGetCompeteMessageFinish});
    Messenger::AddListener(Idol::msg_idolGetCompeteMessageFailed, {m_shown, this, &Wnd::OnGetCompeteMessageFailed});
    Messenger::AddListener(Idol::msg_idolBeRemovedGroup, {m_shown, this, &Wnd::MineBeRemovedGroup});
    // Leadership decides only which sign-up button shows, so the weed-out panel has nothing to
    // redraw.
    Messenger::AddListener(Idol::msg_idolBecomeNewLeader, m_shown([this] {
        if (m_currentCompeteType == IdolCompeteType::SignUp)
            RefreshSignUpBtnState(ClientIdol::Singleton().m_isJoinCompete);
    }));
    Messenger::AddListener(
        Idol::msg_idolSearchBattleGroupMessageFinish, m_shown([](const std::vector<IdolBattleHistory>& groups) {
            // An answer without groups opens no window.
            if (!groups.empty())
                ShowBattleHistory(groups, UIFlag::ui_idol_compete);
        }));
}

// ---- The sign-up

void UI_IdolCompeteWnd::ShowSignUpPanel()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    m_currentCompeteType = IdolCompeteType::SignUp;
    m_signUpPanel->SetActive(true);
    m_competePanel->SetActive(false);
    m_labelSignUpTimeTip->Show(Localization::Get("IdolSignUpTip"), static_cast<float>(idol.remainTime()), true, true);
    RefreshSignUpBtnState(idol.m_isJoinCompete);
    ShowSongs(m_signUpSongs);
    // Has to follow ShowSongs, whose Init would bring the buttons back for a group that has signed
    // up.
    for (int i = 0; i < m_signUpSongs.size(); ++i) // They can only be danced in the weed-out.
        m_signUpSongs[i].HideBtn();
}

// Exactly one of the three shows: the signed mark, the button for a leader who has not signed up,
// or the barred one for everybody else. The state is a parameter because some callers know it from
// a message.
void UI_IdolCompeteWnd::RefreshSignUpBtnState(bool isSignedUp)
{
    const bool isLeader = ClientIdol::Singleton().isLeader();
    m_btnSigned->SetActive(isSignedUp);
    m_btnSignUp->SetActive(!isSignedUp && isLeader);
    m_btnCantSignUp->SetActive(!isSignedUp && !isLeader);
}

void UI_IdolCompeteWnd::OnClickSignUp()
{
    if (ElectionRules::IsLevelEnough())
        ClientIdol::Singleton().SendMsgSignUpCompeteMessage();
}

void UI_IdolCompeteWnd::OnSignUpCompeteFinish(u32 code)
{
    if (code != 0)
        return TellCode(code, Tell::Tip);
    TellKey("IdolSignUpSuccess", Tell::Tip);
    RefreshSignUpBtnState(true);
}

// ---- The weed-out

void UI_IdolCompeteWnd::ShowCompetePanel()
{
    ClientIdol& idol = ClientIdol::Singleton();
    m_currentCompeteType = IdolCompeteType::Compete;
    m_signUpPanel->SetActive(false);
    m_competePanel->SetActive(true);
    ShowMyGroupRankMessage(idol.m_isJoinCompete);
    ShowSongs(m_competeSongs);
    // Ranks missing from the dictionary are skipped and the others keep their number: with 1 and 3
    // found there are two rows, marked 1 and 3. The pointers lead into the dictionary and are used
    // up before this method returns.
    std::vector<std::pair<u8, const IdolBattleGroupInfo*>> best;
    for (u8 rank = 1; rank <= ClientIdol::maxRankShowCount; ++rank)
        if (const IdolBattleGroupInfo* group = idol.m_competeGroupDic.Find(rank))
            best.emplace_back(rank, group);
    m_ranks.Show(best.size(), [&](UI_IdolRankItem& row, int i) {
        const auto& [rank, group] = best[static_cast<std::size_t>(i)];
        row.Init(rank, *group);
    });
    // Comes after ShowSongs, because Init sets the start buttons anew and would undo the hiding
    // after the end.
    RefreshCompeteUI();
    // The panel is drawn from the data at hand first. After a dance a new state is asked for, and
    // the mask stays until the answer, a failure or the hiding of the window.
    if (idol.isDanceEndToCompetePanel) {
        m_refreshing = Hold<WaitMask>(m_shown);
        idol.SendMsgGetCompeteMessage();
    }
}

void UI_IdolCompeteWnd::RefreshCompeteUI()
{
    const ClientIdol& idol = ClientIdol::Singleton();
    const bool isOpen = idol.m_competeType == IdolCompeteType::Compete;
    m_labelCompeteTimeTip->Show(Localization::Get(isOpen ? "IdolCompeteTimeTip" : "IdolCompeteEndTimeTip"),
        static_cast<float>(idol.remainTime()), true, true);
    // This only takes buttons away; they come back through ShowSongs.
    if (!isOpen)
        HideStartButtons();
}

void UI_IdolCompeteWnd::HideStartButtons()
{
    for (int i = 0; i < m_competeSongs.size(); ++i)
        m_competeSongs[i].HideBtn();
}

void UI_IdolCompeteWnd::ShowMyGroupRankMessage(bool isSignedUp)
{
    const ClientIdol& idol = ClientIdol::Singleton();
    // Null in two cases: the group has not signed up, or there is no entry for it. Both show the
    // label instead of the group, and its text depends on whether the player has a group at all.
    const IdolBattleGroupInfo* const mine = isSignedUp ? idol.mineCompeteGroupMessage() : nullptr;
    m_mineGroup->SetActive(mine != nullptr);
    m_labelNotSignUp->Object().SetActive(!mine);
    if (!mine)
        return m_labelNotSignUp->SetKey(idol.IsHadGroup() ? "IdolCompeteNotSignUp" : "IdolCompeteNoGroup");
    m_logo.SetGroupLogo(*m_mineLogo, mine->isCustomLogo, mine->groupId, true);
    m_mineName->SetText(PlainText(mine->groupName));
    m_mineCharm->SetText(Format(Localization::Get("IdolAllCharmScore"), mine->totalCharm));
    m_mineCall->SetText(Format(Localization::Get("IdolAllCallScore"), mine->totalScore));
    m_mineRank->SetText(std::to_string(idol.m_mineGroupCompeteRank));
    m_btnMineDebuff->Show(mine->groupId);
}

void UI_IdolCompeteWnd::OnStartDanceRes(ERequestToStartRes result)
{
    const Ref<Quovella::Director_Room> director = Quovella::Director_Room::Current();
    // Without a current room director a successful answer changes nothing here.
    if (result == ERequestToStartRes::ERequestToStartRes_Success && director)
        director->QuitDirector(New<Quovella::Director_IdolCompete>());
}

void UI_IdolCompeteWnd::MineBeRemovedGroup()
{
    // Passes false outright instead of reading m_isJoinCompete, so the display does not depend on
    // whether ClientIdol has already noted the removal.
    if (m_currentCompeteType == IdolCompeteType::SignUp)
        return RefreshSignUpBtnState(false);
    ShowMyGroupRankMessage(false);
    HideStartButtons();
}

// ---- The election's state

void UI_IdolCompeteWnd::OnGetCompeteMessageFinish()
{
    using enum IdolCompeteType;
    ClientIdol& idol = ClientIdol::Singleton();
    const IdolCompeteType now = idol.m_competeType;
    // The member is emptied before the panel is redrawn, since ShowCompetePanel may put a new mask
    // there. An answer that was waited for redraws the whole panel, even when the part has not
    // changed, to show the new scores.
    if (std::exchange(m_refreshing, nullptr)) {
        if (now == Compete || now == CompeteEnd)
            return ShowCompetePanel();
    }
    if (m_currentCompeteType == SignUp && now == Compete) {
        ShowCompetePanel();
    } else if (m_currentCompeteType == Compete && now == CompeteEnd) {
        // Only the countdown and the buttons change at the end of the weed-out; the songs and the
        // ranking stay as drawn. The new part is noted, so the next answer does not come through
        // here again.
        m_currentCompeteType = CompeteEnd;
        RefreshCompeteUI();
    }
    // Any further state has no panel in this window, so it says so and closes, also when the
    // answer had been waited for.
    if (now != SignUp && now != Compete && now != CompeteEnd) {
        TellKey("IdolCompeteEndTip", Tell::Tip);
        Close();
    }
}

void UI_IdolCompeteWnd::OnGetCompeteMessageFailed()
{
    m_refreshing.reset();
    TellKey("IdolGetCompeteMessageFailed", Tell::Tip);
    Close();
}

} // namespace Modules::UI
