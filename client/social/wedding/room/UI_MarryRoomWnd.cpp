/*
 * Shows who sits where in a wedding room and lets its host promote a guest to attendant, invite
 * friends and start the wedding. Seats, host flag and the state of the wedding are read afresh
 * from ClientRoom's current room at each redraw, so a notification only has to trigger
 * InitPlayerListUI or ChangeBtnState. Clicks send requests through ClientRoom and do not touch the
 * seats themselves; these change on screen when a notification follows.
 */
#include "client/social/wedding/room/UI_MarryRoomWnd.h"

#include "client/config/items/ItemTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/scene/Named.h"
#include "client/protocol/room/RoomLobbyMessages.h"
#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/role/bag/ClothSlot.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/Director_WaitRoom.h"
#include "client/room/hud/QuickEnterDots.h"
#include "client/room/hud/RoomHud.h"
#include "client/room/waiting/Cell_PlayerListItem.h"
#include "client/social/chat/ChatRecords.h"
#include "client/social/couples/MarryCommonDef.h"
#include "client/sound/AudioManager.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_MarryPlayerList)
COMPONENT(UI_MarryPromotePosCtrl)
WINDOW(UI_MarryRoomWnd, ui_marry_room, ui_waite_room)

namespace {

// Positions 0 and 1 belong to the couple, those from 2 up to kFirstGuest to the attendants, and
// the rest below kSeats to the guests.
constexpr i32 kFirstGuest = RoomCommonDef::MARRYROOM_AUDIENCE_BEGINPOS, kSeats = RoomCommonDef::MAX_MARRYROOM_PLAYER;
constexpr Color kButtonOn{1, 1, 1, 1}, kButtonOff{0.45f, 0.45f, 0.5f, 1};

const ClientRoomInfo& TheRoom() { return ClientRoom::Singleton().CurrRoomInfo(); }
// A bossId other than 0 marks a wedding that has already been held.
bool IsOver() { return TheRoom().bossId != 0; }
// While the player's own record is missing, this is false and the host's actions stay refused.
bool HostsWedding() { return TheRoom().meInfo && TheRoom().meInfo->isHost; }

bool IsRingItem(u32 itemId)
{
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(itemId);
    // An id without a table row counts as no ring.
    return item && item->f_Type2 == static_cast<u32>(ItemCloth_3rdType::Ring);
}

} // namespace

// ---- Seats

void UI_Cell_MarryPlayerList::Show(i32 pos, const Shared<RoomPlayerData>& player, UI_MarryRoomWnd& wnd)
{
    Object().SetActive(true);
    infoObj->SetActive(static_cast<bool>(player));
    // Not every cell needs this button, hence the test; where it exists, it shows only on an empty
    // seat.
    if (btnAddPos) {
        btnAddPos->SetActive(!player);
        OnClick(*btnAddPos, {&wnd, &UI_MarryRoomWnd::ClickAddPos});
    }
    // The labels of an empty seat may keep old text, as infoObj above them is already hidden.
    if (!player)
        return;
    const bool isBoy = player->sextype == Sex_Type::Boy;
    if (lblPosition && pos < kFirstGuest) {
        // The position decides between couple and attendant, the sex between the two words: a boy
        // is 新郎 at position 1 just as at position 0, and a girl at position 2 is 伴娘.
        lblPosition->SetKey(pos < 2 ? (isBoy ? "新郎" : "新娘") : (isBoy ? "伴郎" : "伴娘"));
        if (pos >= 2)
            lblPosition->SetColor(isBoy ? MarryCommonDef::PosColor_Boy : MarryCommonDef::PosColor_Girl);
    }
    lblName->SetText(PlainText(player->roleName));
    lblName->SetColor(isBoy ? MarryCommonDef::NameColor_Boy : MarryCommonDef::NameColor_Girl);
    m_person->Show(PersonInRoom(*player));
    // The click keeps the role id, not the record, so ClickPlayerIcon looks the player up again
    // and does nothing if they have left.
    OnClick(*infoObj, m_life([id = player->roleId] { UI_MarryRoomWnd::ClickPlayerIcon(id); }));
}

// ---- The choice of an attendant

void UI_MarryPromotePosCtrl::Awake()
{
    m_players.Make(*listGrid, *m_pattern);
    OnClick(*btnClose, {this, &UI_MarryPromotePosCtrl::Hide});
    OnClick(*colliderObj, {this, &UI_MarryPromotePosCtrl::Hide});
    OnClick(*btnOK, {this, &UI_MarryPromotePosCtrl::Promote});
}

void UI_MarryPromotePosCtrl::Show()
{
    // Activation comes first, because Refresh returns at once on an inactive panel.
    Object().SetActive(true);
    tpPromotePos->ResetToBeginning();
    tpPromotePos->PlayForward();
    m_chooseRoleID = 0;
    Refresh();
}

void UI_MarryPromotePosCtrl::Hide() { Object().SetActive(false); }

void UI_MarryPromotePosCtrl::Refresh()
{
    // InitPlayerListUI calls this at every change of seats; a closed panel skips the work and
    // catches up in Show.
    if (!Object().IsActive())
        return;
    m_guests.clear();
    // Only guest seats are gathered, since the couple and the attendants sit below kFirstGuest.
    for (i32 pos = kFirstGuest; pos < kSeats; ++pos)
        if (const Shared<RoomPlayerData> guest = TheRoom().GetPlayerByPos(pos))
            m_guests.push_back(guest->roleId);
    m_noGuests->SetActive(m_guests.empty());
    ChoosePlayer(std::ranges::count(m_guests, m_chooseRoleID) > 0 ? m_chooseRoleID : 0); // Others come and go meanwhile.
}

void UI_MarryPromotePosCtrl::ChoosePlayer(u32 roleID)
{
    m_chooseRoleID = roleID;
    // Every choice redraws all cells, which moves the mark. With guests 5, 7 and 9, a click on the
    // second cell calls ChoosePlayer(7), and only that cell's m_chosen stays active.
    m_players.Show(m_guests.size(), [this](SceneObject& cell, int i) {
        const u32 id = m_guests[static_cast<std::size_t>(i)];
        if (const Shared<RoomPlayerData> guest = TheRoom().GetPlayerById(id))
            cell.GetBelow<PersonCell>(Inactive::Include)->Show(PersonInRoom(*guest));
        Named(cell, "m_chosen").SetActive(id == m_chooseRoleID);
        // The id is captured instead of the index, because Refresh rebuilds m_guests and may shift
        // its entries.
        OnClick(cell, m_life([this, id] { ChoosePlayer(id); }));
    });
}

void UI_MarryPromotePosCtrl::Promote()
{
    // The request names a seat, not a player, so the position is read only now, in case the guest
    // has moved since being chosen. If nobody is found, the panel just closes.
    if (const Shared<RoomPlayerData> guest = TheRoom().GetPlayerById(m_chooseRoleID))
        ClientRoom::Singleton().SendMsgChangeRoomRolePosLevel(static_cast<i16>(guest->rolePos), true);
    Hide();
}

// ---- The window

void UI_MarryRoomWnd::InitWndOnAwake()
{
    OnClick(*btnClose, m_life([this] {
        UIMessageMgr::ShowMessageBoxOKCancel(Localization::Get("IsSureQuitRoom"), m_shown([] { QuitRoom(); }));
    }));
    OnClick(btnBegin->Object(), {this, &UI_MarryRoomWnd::OnClickBegin});
    OnClick(btnInvite->Object(), {this, &UI_MarryRoomWnd::OnClickInvite});
    OnClick(btnFunCtrl->Object(), [] { UIManager::Open(UIFlag::ui_quick_enter, {.previous = UIFlag::ui_marry_room}); });
    changeGuestsToggle->m_onChange.Add({this, &UI_MarryRoomWnd::ShowPage});
}

void UI_MarryRoomWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    UIManager::Open(UIFlag::ui_world_chat_ctrl, {.data = ChatCtrlExtend{true, true, true}, .previous = UIFlag::ui_world});
    ShowPage();
    InitPlayerListUI();
    ChangeBtnState();
}

void UI_MarryRoomWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    AudioManager::SetAudioVolume(eAudioChannel::BGM, AudioManager::GetAudioVolume(eAudioChannel::BGM));
}

void UI_MarryRoomWnd::RegisterMessage()
{
    namespace Events = MessengerEventDef;
    // The events carry different arguments, and the wrappers below drop them: the whole seat list
    // is read again anyway.
    const auto refresh = [this] { InitPlayerListUI(); };
    Messenger::AddListener(ClientRoom::str_NotifyEnterPlayer, m_shown([refresh](const Shared<RoomPlayerData>&) { refresh(); }));
    Messenger::AddListener(ClientRoom::str_NotifyQuitPlayerSuc, m_shown([refresh](u32) { refresh(); }));
    Messenger::AddListener(Events::RefreshOtherPlayerTopUI, m_shown([refresh](u32) { refresh(); }));
    Messenger::AddListener(ClientRoom::str_NotifyChangeRolePosLevelSuc, m_shown(refresh));
    Messenger::AddListener(ClientRoom::str_CallbackChangeRolePosLevelFail, m_shown([](u32 code) { TellCode(code, Tell::Tip); }));
    Messenger::AddListener(ClientRoom::str_NotifyChangeRoomHostSucHandle, m_shown([this] {
        ChangeBtnState();
        InitPlayerListUI();
    }));
    Messenger::AddListener(ClientRoom::m_PromoteHost, {m_shown, this, &UI_MarryRoomWnd::ChangeBtnState});
    Messenger::AddListener(
        ClientRoom::str_CallbackKickPlayerFail, m_shown([](EKickPlayerRes result) { TellResult(TextOf(result), Tell::Box); }));
    // This way out skips the question that btnClose asks.
    Messenger::AddListener(ClientRoom::QuitRoomFun, m_shown([] { QuitRoom(); }));
    Messenger::AddListener(Events::Action_ReveciveDoAcion, {m_shown, &m_invitations, &ActionAskQueue::Add});
}

void UI_MarryRoomWnd::SetActiveByRoot(bool state)
{
    QVNormalWnd::SetActiveByRoot(state);
    if (!ReadyShow())
        return;
    ShowRoomHud(state);
}

std::vector<ILittleRedPoint*> UI_MarryRoomWnd::GetLittleRedPoint()
{
    return {LittleRedPoint::Create(eFuncOpenKey::Marray, *btnFunCtrl, QuickEnterDots::ShowRedPoint_QuickEnterButton)};
}

/* static */ void UI_MarryRoomWnd::QuitRoom()
{
    if (const Ref<Quovella::Director_WaitRoom> director = Quovella::Director_WaitRoom::Current())
        director->QuitWaitRoom();
}

void UI_MarryRoomWnd::ShowPage()
{
    const bool showsGuests = changeGuestsToggle->Value();
    masterGrid->Object().SetActive(!showsGuests);
    m_guestsPage->SetActive(showsGuests);
    // Only the first guest seat is tested, so the notice relies on guests being seated from
    // kFirstGuest on.
    m_noGuests->SetActive(showsGuests && !TheRoom().GetPlayerByPos(kFirstGuest));
}

void UI_MarryRoomWnd::InitPlayerListUI()
{
    promotePosCtrl->Refresh();
    for (i32 pos = 0; pos < kSeats; ++pos) {
        const Shared<RoomPlayerData> player = TheRoom().GetPlayerByPos(pos);
        // An empty attendant's seat stays visible before the wedding, because its button opens the
        // promotion panel. Empty guest seats are hidden at any time.
        if (pos < kFirstGuest && !player && IsOver())
            masterPlayers[pos].Hide(); // Nobody stands beside the couple any more.
        else if (pos < kFirstGuest)
            masterPlayers[pos].Show(pos, player, *this);
        else if (player)
            guests[pos - kFirstGuest].Show(pos, player, *this);
        else
            guests[pos - kFirstGuest].Hide();
    }
    // The grids are laid out after the loop, when it is settled which cells are visible.
    masterGrid->Reposition();
    guestsGrid->Reposition();
    // The first guest's arrival or departure also changes the m_noGuests notice.
    ShowPage();
}

void UI_MarryRoomWnd::ChangeBtnState()
{
    m_before->SetActive(!IsOver());
    m_after->SetActive(IsOver());
    btnBegin->Object().SetActive(!IsOver());
    // The colour is only a hint: a dimmed button still takes clicks, and the handlers check the
    // host themselves.
    btnBegin->SetColor(HostsWedding() && !IsOver() ? kButtonOn : kButtonOff);
    btnInvite->SetColor(HostsWedding() ? kButtonOn : kButtonOff);
}

void UI_MarryRoomWnd::ClickAddPos()
{
    // The clicked seat is not passed on; Promote sends only the guest's present position.
    if (!Refused({{!HostsWedding(), "UnHostCantOperate"}}))
        promotePosCtrl->Show();
}

/* static */ void UI_MarryRoomWnd::ClickPlayerIcon(u32 roleID)
{
    if (const Shared<RoomPlayerData> player = TheRoom().GetPlayerById(roleID))
        UIManager::Open(UIFlag::ui_quick_action, {.data = player});
}

void UI_MarryRoomWnd::OnClickInvite()
{
    if (!Refused({{!HostsWedding(), "UnHostCantOperate"}}))
        UIManager::Open(UIFlag::ui_invite_friends, {.previous = UIFlag::ui_marry_room});
}

void UI_MarryRoomWnd::OnClickBegin()
{
    // After the wedding the click is ignored silently, while a player who is not the host gets a
    // message.
    if (IsOver() || Refused({{!HostsWedding(), "UnHostCantOperate"}}))
        return;
    const Shared<RoomPlayerData> one = TheRoom().GetPlayerByPos(0), other = TheRoom().GetPlayerByPos(1);
    // The order matters: the presence test guards both dereferences, and the chain stops at the
    // first failure, so the player gets one message at a time.
    if (!Refused({{!one || !other, "您的情侣未在房间内。"}}) && CheckIsEquipRing(*one) && CheckIsEquipRing(*other))
        ClientRoom::Singleton().SendMsgStartWedding();
}

/* static */ bool UI_MarryRoomWnd::CheckIsEquipRing(const RoomPlayerData& player)
{
    const bool isSelf = player.roleId == ClientPlayer::Singleton().RoleID();
    // An empty equipIdList counts as wearing no ring. The text depends on whether the player
    // concerned is the one at this client or the partner.
    return !Refused({{std::ranges::none_of(player.equipIdList, IsRingItem), isSelf ? "您未佩戴钻戒" : "您的情侣未佩戴钻戒"}});
}

} // namespace Modules::UI
