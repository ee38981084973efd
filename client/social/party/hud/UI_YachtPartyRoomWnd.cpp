/*
 * Runs the main window on board the yacht: the hosts, the guest list, the buttons of the owner and
 * the blessing game. OnShowWnd fills it from ClientParty and ClientRoom, and the listeners from
 * RegisterMessage then refresh single parts of it. OnPartyGameStart and OnPartyGameEnd switch
 * between the row of buttons and the controls of the game. Some state is kept in the controls
 * themselves: whether m_StandUpBtn is active tells if the player sits on a ride, and
 * playerPanelCollider tells if the guest panel is open.
 */
#include "client/social/party/hud/UI_YachtPartyRoomWnd.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/figures/plates/BillboardUIManager.h"
#include "client/figures/states/StateEvents.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomBase.h"
#include "client/room/world/RoomListCells.h"
#include "client/social/chat/ChatRecords.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/bullets/BulletScreenExtend.h"
#include "client/social/party/room/SendWishCtrl.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(PartyGameEndWnd)
WINDOW(UI_YachtPartyRoomWnd, ui_yacht_partyroom, ui_select_room)

namespace {

// Seconds between two wishes. The click check and the shade over the button both use it, so they
// run out together.
constexpr double kWishPause = 0.8;

i64 ServerTime() { return ServerClock::SavedServerTime(); }
bool IsInGame() { return ClientParty::Singleton().CurrentPartyGame.IsInGame(ServerTime()); }
// Degrees around the vertical axis, from the ground directions alone: 0 along z, 90 along x.
// Height plays no part.
float HeadingOf(const Vec3& way) { return glm::degrees(std::atan2(way.x, way.z)); }
std::size_t GuestCount() { return ClientRoom::Singleton().CurrRoomInfo().AllPlayer().size(); }

} // namespace

// ---- The end of a game

void PartyGameEndWnd::Show(const ClientPartyGame& lastGame)
{
    constexpr float kSeconds = 2;
    // The winner is looked up among the players now in the room, so one who has left is shown as
    // no winner.
    const Shared<RoomPlayerData> winner = ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(lastGame.maxScoreID);
    Object().SetActive(true);
    QVWnd::FixDepth(Object(), UIFlag::none); // The controls around this window belong to others.
    noWinnerTips->SetActive(!winner);
    hasWinner->SetActive(static_cast<bool>(winner));
    if (winner)
        lblName->SetText(Format(Localization::Get("恭喜{0}获得"), PlainText(winner->roleName)));
    for (const auto& [label, reward] :
        {std::pair(lblGemReward.Get(), lastGame.rewardGem), {lblGoldReward.Get(), lastGame.rewardGold}}) {
        label->Object().Parent()->SetActive(reward != 0);
        label->SetText(std::to_string(reward));
    }
    // The same callback is cancelled before it is set again. Otherwise the timer of an earlier
    // game could hide this result before its two seconds are over.
    const Callback<> hide{this, &PartyGameEndWnd::Hide};
    Cancel(hide);
    After(kSeconds, hide);
}

void PartyGameEndWnd::Hide() { Object().SetActive(false); }

// ---- The window

void UI_YachtPartyRoomWnd::InitWndOnAwake()
{
    using enum UIFlag;
    const auto open = [this](SceneObject& button, UIFlag window) {
        OnClick(button, m_life([this, window] { UIManager::Open(window, {.previous = UIID()}); }));
    };
    open(*m_RewardBtn, ui_yacht_party_addreward);
    open(*m_InviteBtn, ui_yacht_partyinvite);
    open(*m_GiftBtn, ui_yacht_barrage);
    open(*m_LoveMoreBtn, ui_yacht_party_lovemore);
    OnClick(*m_CloseBtn, m_life([this] {
        UIMessageMgr::ShowMessageBoxOKCancel(
            Localization::Get("IsSureQuitRoom"), m_shown([] { ClientRoom::Singleton().SendMsgQuitRoom(); }));
    }));
    OnClick(*m_FunctionSelectObj, [] { UIManager::Open(ui_quick_enter, {.previous = ui_yacht_partyroom}); });
    // There may be no figure of the player in the room, and then the touch does nothing.
    OnClick(*m_StandUpBtn, [] {
        if (Room::RoomPlayer* self = AppInterface::GetRoomModule().GetRoomPlayer())
            self->SendMsgStandUp();
    });
    OnClick(*m_StartPartyBtn, {this, &UI_YachtPartyRoomWnd::OnStartPartyClick});
    OnClick(*m_SendWishBtn, {this, &UI_YachtPartyRoomWnd::OnClickSendWish});
    // Both the button and the area behind the panel switch it, so a touch beside the open panel
    // closes it.
    for (SceneObject* button : {btnOpenPlayerPanelSpr.Get(), playerPanelCollider.Get()})
        OnClick(*button, {this, &UI_YachtPartyRoomWnd::OnClickBtnOpenPlayerPanel});
    tp_PlayerPanel->Sample(0, false);
    // These appear only when a ride, a game or the open panel calls for them.
    for (SceneObject* hidden : {m_SendWishBtn.Get(), m_StandUpBtn.Get(), gameTimeRoot.Get(), playerPanelCollider.Get()})
        hidden->SetActive(false);
}

void UI_YachtPartyRoomWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    Messenger::AddListener(ClientRoom::QuitRoomFun, m_shown([] { ClientRoom::Singleton().SendMsgQuitRoom(); }));
    Messenger::AddListener(Events::Action_ReveciveDoAcion, {m_shown, &m_invitations, &ActionAskQueue::Add});
    Messenger::AddListener(ClientRoom::str_NotifyEnterPlayer, {m_shown, this, &UI_YachtPartyRoomWnd::RefreshPlayers});
    Messenger::AddListener(ClientRoom::str_NotifyQuitPlayerSuc, {m_shown, this, &UI_YachtPartyRoomWnd::RefreshPlayers});
    Messenger::AddListener(Events::RefreshOtherPlayerTopUI, {m_shown, this, &UI_YachtPartyRoomWnd::RefreshPlayers});
    // The message also carries an object, which the handler has no use for.
    Messenger::AddListener(
        Events::ChangeSkyWheelView, m_shown([this](bool isSitting, SceneObject*) { OnChangeSkyWheelView(isSitting); }));
    Messenger::AddListener(
        Events::ChangeFollowTargetBone, m_shown([this](bool isFollowing) { ChangeDownBtnRootActive(!isFollowing); }));
    Messenger::AddListener(ClientParty::str_NotifyPartyStart, {m_shown, this, &UI_YachtPartyRoomWnd::RefreshPartyBtn});
    Messenger::AddListener(ClientParty::str_NotifyPartyGameStart, {m_shown, this, &UI_YachtPartyRoomWnd::OnPartyGameStart});
    Messenger::AddListener(ClientParty::str_NotifyPartyGameEnd, {m_shown, this, &UI_YachtPartyRoomWnd::OnPartyGameEnd});
    Messenger::AddListener(
        ClientParty::str_NotifyPartyGameScore, {m_shown, this, &UI_YachtPartyRoomWnd::OnRefreshPartyGameScore});
    Messenger::AddListener(
        ClientParty::str_OnRefreshPartyGameReward, {m_shown, this, &UI_YachtPartyRoomWnd::RefreshPartyGameReward});
}

void UI_YachtPartyRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    gameEndWnd->Hide();
    UIManager::Open(UIFlag::ui_world_up_button);
    UIManager::Open(UIFlag::ui_world_chat_ctrl, {.data = ChatCtrlExtend{true, true, true}});
    const Shared<PartyInfo> party = ClientParty::Singleton().CurrentParty;
    // Three digits at least: party 7 reads 007, and without a party it is 000.
    m_RoomNum->SetText(Format("{0:D3}", party ? party->m_nPartyID : 0));
    ShowHosts();
    RefreshPartyGameReward();
    RefreshPartyBtn();
    // The list has to know how to fill a cell before RefreshPlayers sets the number of cells. The
    // cells read m_listPlayer by index.
    m_ListCell.Make(*m_CellContent, Template::Of(*m_playerCell),
        m_life([this](UI_Cell_RoomPlayerInfo& cell, int index) { cell.Show(*m_listPlayer.at(index)); }));
    RefreshPlayers();
    // Whoever enters in the middle of a game has missed its start message, so the handler is
    // called directly. It comes after RefreshPartyBtn, which would hide the wish button again.
    if (IsInGame())
        OnPartyGameStart();
}

void UI_YachtPartyRoomWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    m_startPartyAsset.Clear();
    m_clock.Stop();
}

void UI_YachtPartyRoomWnd::Update()
{
    // Falls from 1 to 0 after a wish: 0.2 seconds later it is 1 - 0.2 / 0.8 = 0.75. Before the
    // first wish there is no shade.
    m_sendCD->SetFillAmount(
        m_sendTime ? static_cast<float>(std::max(0.0, 1 - (Clock::Time() - *m_sendTime) / kWishPause)) : 0.0f);
    // The button is shown only to those who throw wishes, so nobody else needs the arrow.
    if (m_SendWishBtn->ActiveSelf())
        PointToHost();
}

void UI_YachtPartyRoomWnd::SetActiveByRoot(bool state)
{
    using enum UIFlag;
    QVNormalWnd::SetActiveByRoot(state);
    if (!ReadyShow())
        return;
    // These windows are separate from this one and would stay on the screen if it were hidden
    // alone. Those that do not exist are skipped.
    for (const UIFlag id :
        {ui_world_chat_ctrl, ui_world_up_button, ui_joy_stick, ui_room_common, ui_chat_bubble, ui_yacht_partybuttlescreen})
        if (UIWndBase* window = UIManager::GetUIWnd(id))
            window->SetActiveByRoot(state);
    AppInterface::GetGUIModule().BillboardUI().SetParentRootActive(state);
}

// ---- The party

void UI_YachtPartyRoomWnd::ShowHosts()
{
    const bool isWedding = ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::WeddingDay);
    const Shared<PartyInfo> party = ClientParty::Singleton().CurrentParty;
    m_RoomTypeSprite->SetSprite(isWedding ? "y_sign_merryday" : "y_sign_brithdayparty");
    m_birthdayHost->Object().SetActive(!isWedding);
    for (int index = 0; index < m_weddingHosts.size(); ++index)
        m_weddingHosts[index].Object().SetActive(isWedding);
    if (!party)
        return;
    // The profile is captured by reference, which holds because the callers pass members of the
    // window and not locals.
    const auto ask = [this](PersonCell& cell, u32 roleId, Shared<OtherPlayerInfo>& profile) {
        cell.Ask(roleId, m_shown([this, &profile](const Shared<OtherPlayerInfo>& info) {
            profile = info;
            OnGetPlayerInfo();
        }));
    };
    ask(isWedding ? m_weddingHosts[0] : *m_birthdayHost, party->m_nOwnerID, m_player1);
    if (isWedding)
        ask(m_weddingHosts[1], party->m_nOhterID, m_player2);
}

/// The lines on the screen congratulate the hosts by name.
void UI_YachtPartyRoomWnd::OnGetPlayerInfo()
{
    const bool areKnown =
        m_player1 && (m_player2 || !ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::WeddingDay));
    // Each profile that arrives leads here, but the lines open only once. The flag is exchanged
    // only when all hosts are known, so a first answer at a wedding does not use it up.
    if (areKnown && !std::exchange(m_isShowBubbleScreen, true))
        UIManager::Open(UIFlag::ui_yacht_partybuttlescreen, {.data = BulletScreenExtend{m_player1, m_player2}});
}

void UI_YachtPartyRoomWnd::RefreshPartyGameReward()
{
    const ClientPartyGame& game = ClientParty::Singleton().CurrentPartyGame;
    m_potPanel->SetActive(game.HasGameReward());
    m_RewardGoldLabel->SetText(std::to_string(game.rewardGold));
    m_RewardGemLabel->SetText(std::to_string(game.rewardGem));
}

void UI_YachtPartyRoomWnd::RefreshPartyBtn()
{
    const ClientParty& party = ClientParty::Singleton();
    const bool isOwner = party.CurrentParty && party.CurrentParty->m_nOwnerID == ClientPlayer::Singleton().RoleID();
    const bool canStart = isOwner && !party.IsStartParty;
    // Only OnPartyGameStart shows this button, so each refresh outside a game takes it away.
    m_SendWishBtn->SetActive(false);
    m_InviteBtn->SetActive(isOwner);
    m_StartPartyBtn->SetActive(canStart);
    // This condition and the one for m_LoveMoreBtn are exact opposites apart from the ownership,
    // so the two buttons are never seen together.
    m_RewardBtn->SetActive(isOwner && (!party.IsStartParty || party.IsFirstGame()));
    m_LoveMoreBtn->SetActive(party.IsStartParty && !party.IsFirstGame());
    if (canStart && m_startPartyAsset.IsEmpty())
        m_startPartyAsset.Show(EffectAssetHelp::Subfolder_UI, "UIFX_kaishipaidui_001", *m_StartPartyBtn);
    // The grid is laid out last, after it is settled which buttons are visible.
    m_BtnGrid->Reposition();
}

void UI_YachtPartyRoomWnd::OnStartPartyClick()
{
    constexpr i32 kLeast = ClientParty::BeginPartyPlayerCount;
    const ClientParty& party = ClientParty::Singleton();
    const u32 partner = party.CurrentParty ? party.CurrentParty->m_nOhterID : 0;
    // Without party data the partner id is 0, and at a wedding the lookup then decides whether the
    // partner counts as missing.
    const bool isPartnerMissing = ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::WeddingDay) &&
                                  !ClientRoom::Singleton().CurrRoomInfo().GetPlayerById(partner);
    if (Refused({{isPartnerMissing, "您的伴侣不在房间，不能开启派对哟!", Tell::Box}}))
        return;
    // The count is unsigned and the limit signed, hence the comparison that minds the sign.
    if (std::cmp_less(GuestCount(), kLeast))
        return TellText(Format(Localization::Get("房间人数少于{0}人，不能开启派对哟!"), kLeast), Tell::Box);
    UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("宾客都到齐了吗？主人是要正式开始派对庆祝仪式了吗？"),
        m_shown([] { ClientParty::Singleton().SendMsgPartyStart(); }));
}

// ---- The guests

void UI_YachtPartyRoomWnd::RefreshPlayers()
{
    // The list is replaced before the cells are updated, since filling them reads it with at,
    // which throws for an index past its end.
    m_listPlayer = ClientRoom::Singleton().CurrRoomInfo().AllPlayer();
    m_ListCell.Update(m_listPlayer.size());
}

void UI_YachtPartyRoomWnd::OnClickBtnOpenPlayerPanel()
{
    // The state is read before it is changed, and the new one drives both the animation and the
    // touch area.
    const bool isOpening = !playerPanelCollider->ActiveSelf();
    tp_PlayerPanel->Play(isOpening);
    playerPanelCollider->SetActive(isOpening);
}

// ---- Rides

/// During a game the row stays away, whoever asks for it.
void UI_YachtPartyRoomWnd::ChangeDownBtnRootActive(bool active) { m_downRow->SetActive(active && !IsInGame()); }

void UI_YachtPartyRoomWnd::OnChangeSkyWheelView(bool isSitting)
{
    m_StandUpBtn->SetActive(isSitting);
    ChangeDownBtnRootActive(!isSitting);
}

// ---- The blessing game

void UI_YachtPartyRoomWnd::OnPartyGameStart()
{
    constexpr i64 kCountdown = 5;
    const ClientParty& party = ClientParty::Singleton();
    const ClientPartyGame& game = party.CurrentPartyGame;
    m_downRow->SetActive(false);
    RefreshPartyGameReward();
    // Those who are being blessed throw no wishes, and without the button Update does not work out
    // the arrow for them either.
    m_SendWishBtn->SetActive(!party.IsBeBlessed());
    gameTimeRoot->SetActive(true);
    OnRefreshPartyGameScore();
    m_clock.Show(
        lblLeftTime.Get(), game.gameEndTime, [](i64 seconds) { return Format("{0:D2}:{1:D2}", seconds / 60, seconds % 60); });
    // Whoever comes in five seconds or more after the start gets no countdown. The clock above it
    // shows 125 seconds as 02:05.
    if (ServerTime() - game.gameStartTime < kCountdown)
        UIManager::Open(UIFlag::ui_yacht_partyreadytime);
}

/// Shows the way to the nearer host, as the camera sees it.
void UI_YachtPartyRoomWnd::PointToHost()
{
    const Room::RoomModule& rooms = AppInterface::GetRoomModule();
    const auto bodyOf = [](const Room::RoomPlayer* guest) { return guest ? guest->player->ModelObj() : nullptr; };
    const SceneObject* const self = bodyOf(rooms.GetRoomPlayer());
    const ClientPartyGame& game = ClientParty::Singleton().CurrentPartyGame;
    std::optional<Vec3> way;
    // Either host may be absent and is then passed over. The first one found is kept unless the
    // second is nearer. If the player has no figure, no way is found and the arrow is hidden.
    for (const u32 blessed : {game.targetID, game.otherID})
        if (const SceneObject* host = self ? bodyOf(rooms.GetRoom()->GetRoomPlayer(blessed)) : nullptr)
            if (const Vec3 other = host->Position() - self->Position(); !way || glm::length(other) < glm::length(*way))
                way = other;
    m_toHost->SetActive(way.has_value());
    // The camera's heading is taken off, so the arrow turns with the view. With the camera looking
    // along z and the host along x the angle is 0 - 90 = -90.
    if (way)
        m_toHost->SetLocalAngles({0, 0, HeadingOf(rooms.RoomCamera()->Object().Forward()) - HeadingOf(*way)});
}

void UI_YachtPartyRoomWnd::OnRefreshPartyGameScore()
{
    lblHighScore->SetText(std::to_string(ClientParty::Singleton().CurrentPartyGame.maxScore));
}

void UI_YachtPartyRoomWnd::OnPartyGameEnd(const ClientPartyGame& lastGame)
{
    gameEndWnd->Show(lastGame);
    gameTimeRoot->SetActive(false);
    m_clock.Stop();
    RefreshPartyGameReward();
    RefreshPartyBtn();
    // A player who still sits on a ride keeps the row hidden until standing up. The call also asks
    // IsInGame, so CurrentPartyGame must already count as over for the row to return.
    ChangeDownBtnRootActive(!m_StandUpBtn->ActiveSelf());
}

void UI_YachtPartyRoomWnd::OnClickSendWish()
{
    // The first wish finds no time stored and goes through. Later ones within the pause are
    // dropped without moving the stored time, so quick tapping does not lengthen the wait.
    if (m_sendTime && Clock::Time() - *m_sendTime <= kWishPause)
        return;
    m_sendTime = Clock::Time();
    Messenger::Broadcast(Room::SendWishCtrl::str_ClickSendWishBtn);
}

} // namespace Modules::UI
