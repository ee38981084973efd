// The room selection window's list of yacht parties, with the player's own party, the invitations and the guide.

#include "client/assets/EffectNameDefine.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/role/room/RoomCommonDef.h"
#include "client/room/lobby/UI_SelectRoomWnd.h"
#include "client/settings/Setting.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/lobby/UI_YachtRoomItem.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

namespace {

// Reads "true" until the player first opens the guide, which stores "false".
constexpr Setting<std::string> kYachtIsNew("IsFristEnterYacht", "true");

} // namespace

bool UI_SelectRoomWnd::IsYachtTab() const { return !RoomCommonDef::IsWaitingRoom(m_curRoomType); }

void UI_SelectRoomWnd::InitYachtTab()
{
    OnClick(*m_MyRoomBtn, {this, &UI_SelectRoomWnd::OnClickMyRoom});
    OnClick(*m_MyInviteBtn, {this, &UI_SelectRoomWnd::OnClickMyInvite});
    OnClick(*YachtGrideBtn, {this, &UI_SelectRoomWnd::OnClickYachtGride});
    // This list records its start in the same m_tempY as the room list.
    m_YachtScrollView->m_onDragStarted.Add(m_life([this] { m_tempY = m_YachtScrollView->Object().LocalPosition().y; }));
    m_YachtScrollView->m_onPressEnded.Add({this, &UI_SelectRoomWnd::OnYachtDragFinished});
}

void UI_SelectRoomWnd::ShowYachtTab()
{
    // Runs for the other tabs too, which is how the yacht parts get hidden when the player leaves
    // this one.
    for (SceneObject* part : {m_YachtScrollObj.Get(), m_MyRoomBtn.Get(), m_MyInviteBtn.Get(), YachtGrideBtn.Get()})
        part->SetActive(IsYachtTab());
    if (!IsYachtTab())
        return;
    m_partyPages.Restart();
    // Clears the cards of an earlier visit, so they are not seen while the new list is on its way.
    ShowParties({});
    m_noParties->SetActive(false); // The list has yet to come.
    // The check for an empty slot keeps a running highlight from being started again at each
    // visit.
    if (m_guideHighlight.IsEmpty() && kYachtIsNew.Get() == "true")
        m_guideHighlight.Show(EffectAssetHelp::Subfolder_UI, EffectNameDefine::UI_YachtGuideFx, *fx_root);
}

// ---- The list

void UI_SelectRoomWnd::RequestPartyList()
{
    if (!IsInLobby())
        return;
    ClientParty& parties = ClientParty::Singleton();
    // The player's own party is fetched as a search by its id, so its answer comes to
    // RequestSearchPartyRes and not to RequestPartyListRes.
    if (m_showsOwnParty)
        parties.SendSearchParty(parties.myPartyInfo.m_nPartyID);
    else
        parties.SendGetPartyRoomList(m_partyPages.ServerPage());
}

void UI_SelectRoomWnd::RequestPartyListRes(const GameMsg_S2C_Party_ListRes& msg)
{
    // A page asked for before the player switched to the own party may arrive late, and must not
    // replace it.
    if (m_showsOwnParty)
        return;
    // Inactive places count as well. ShowParties switches the unused ones off, so after a short
    // page the count would otherwise shrink to what that page held.
    const std::size_t places = m_partyGrid->Object().AllBelow<UI_YachtRoomItemManager>(Inactive::Include).size();
    const std::span shown = m_partyPages.Show(msg.m_nCurPage, msg.m_nTotalCount, msg.m_listInfo, places);
    ShowParties({shown.begin(), shown.end()});
}

void UI_SelectRoomWnd::RequestSearchPartyRes(const GameMsg_S2C_Party_SearchRes& msg)
{
    // A found party is shown alone. A failure while the own party is wanted switches back to all
    // parties, which sends a new request; any other failure is told to the player.
    if (msg.m_nMsgCode == 0) {
        ShowParties({msg.m_party});
        m_YachtScrollView->ResetPosition();
    } else if (m_showsOwnParty) { // The player's party is over.
        SetMyRoom(false);
    } else {
        TellCode(msg.m_nMsgCode, Tell::Tip);
    }
}

void UI_SelectRoomWnd::ShowParties(const std::vector<PartyBriefInfo>& parties)
{
    constexpr i32 kNothing = 0, kBirthday = 1, kWeddingDay = 2;
    std::size_t index = 0;
    // Goes through all places, not all parties, so leftovers of a longer page are cleared. With 2
    // parties and 6 places, the first two are filled and the other four are switched off.
    for (UI_YachtRoomItemManager* place : m_partyGrid->Object().AllBelow<UI_YachtRoomItemManager>(Inactive::Include)) {
        const bool isTaken = index < parties.size();
        const bool isBirthday = isTaken && parties[index].m_nType == static_cast<u8>(CreateRoomType::Birthday);
        // A taken place that is not a birthday counts as a wedding.
        place->SetItemState(!isTaken ? kNothing : isBirthday ? kBirthday : kWeddingDay);
        place->Object().SetActive(isTaken);
        // The index moves on only here, after the type was read from the same entry.
        if (isTaken)
            place->InitRoom(parties[index++], {this, &UI_SelectRoomWnd::EnterYachtRoom});
    }
    m_noParties->SetActive(parties.empty());
    m_partyGrid->Reposition();
    if (!m_YachtScrollView->IsDragging())
        m_YachtScrollView->RestrictWithinBounds(true);
    LateUpdate();
}

// A page is longer than its view, so only a drag that begins at one of its ends turns it.
void UI_SelectRoomWnd::OnYachtDragFinished()
{
    constexpr float kAtTop = 10, kAtBottom = 300, kForward = 100, kBackward = -120;
    const float y = m_YachtScrollView->Object().LocalPosition().y, start = std::exchange(m_tempY, {}).value_or(y);
    // A start at 350 that ends at 470 moved by 120 from near the bottom, and turns to the next
    // page. A start at 150 turns nothing, however far it goes.
    if (start > kAtBottom && y - start > kForward) {
        if (m_partyPages.IsLast())
            return;
        m_partyPages.Turn(1);
        RequestPartyList();
        // The new page is read from its top, and the next drag has to reach the bottom again
        // before it turns on.
        m_YachtScrollView->ResetPosition();
    } else if (start < kAtTop && y - start < kBackward) {
        // A start at 5 that ends at -130 moved by -135 and turns back.
        m_partyPages.Turn(-1);
        RequestPartyList();
    }
}

void UI_SelectRoomWnd::RequestQuickJoinPartyRes(const GameMsg_S2C_Party_QuickEnterRes& msg)
{
    // Lifts the mask that OnClickQuickJoin put up, on failure as well, or the player would stay
    // blocked.
    m_entering.reset();
    if (msg.m_nMsgCode == 0)
        EnterYachtRoom(msg.m_nPartyID);
    else
        TellCode(msg.m_nMsgCode, Tell::Box);
}

// ---- The buttons

void UI_SelectRoomWnd::OnClickMyRoom()
{
    const bool hasParty = ClientParty::Singleton().myPartyInfo.m_nPartyID != 0;
    // Owning a party matters only for switching to it. The way back to all parties is open even if
    // the party has ended meanwhile.
    if (!Refused({{!m_showsOwnParty && !hasParty, "您还没有房间，快去创建一个吧", Tell::Box}}))
        SetMyRoom(!m_showsOwnParty);
}

void UI_SelectRoomWnd::SetMyRoom(bool isOn)
{
    // RequestPartyList reads this flag to choose its request, so it is set first.
    m_showsOwnParty = isOn;
    m_myRoomLabel->SetKey(isOn ? "All parties|全部派对" : "My party|我的房间");
    RequestPartyList();
}

void UI_SelectRoomWnd::OnClickMyInvite()
{
    m_RedPoint->SetActive(false);
    // Set before the request, because GetPartyInviteRes looks at it whether it is called below or
    // by the answer's message.
    m_isClickMyInvite = true;
    if (!ClientParty::Singleton().SendSearchMyInvite()) // The list is less than a second old.
        GetPartyInviteRes();
}

void UI_SelectRoomWnd::GetPartyInviteRes()
{
    const ClientParty& parties = ClientParty::Singleton();
    // Without a tap, the answer only lights the red point, and a point already lit stays lit until
    // the player taps. After a tap, the first invitation is opened, or the player is told that
    // there is none.
    if (!std::exchange(m_isClickMyInvite, false))
        m_RedPoint->SetActive(m_RedPoint->ActiveSelf() || parties.isGetNewInvite);
    else if (!Refused({{parties.myPartyInviteList.empty(), "您还没有收到邀请哦", Tell::Box}}))
        UIManager::Open(UIFlag::ui_yacht_invitation, {.data = parties.myPartyInviteList.front()});
}

void UI_SelectRoomWnd::OnClickYachtGride()
{
    yachtGridePanel->SetActive(true);
    // The stored value keeps the highlight from later visits, and Clear removes the one now on
    // screen.
    kYachtIsNew.Set("false");
    m_guideHighlight.Clear();
}

} // namespace Modules::UI
