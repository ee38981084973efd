/*
 * Shows an invitation to a yacht party with the heads of its hosts, and lets the player page
 * through the others, turn them down or go on board. ShowMsgInfo starts each page by clearing the
 * last one and asking for the profiles, and ShowContent writes the text once those it needs have
 * come. Board sends the request and holds a wait mask, which OnJoined releases when the reply
 * arrives.
 */
#include "client/assets/AssetItems.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/RoomCommonDef.h"
#include "client/social/friends/Invitations.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/person/PersonCell.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

namespace {

// The numbers are padded before they go into the translated pattern, so a translation only has to
// place them. 5 March 2024, 9:07 gives 2024, 03, 05, 09 and 07.
std::string InvitedTime(u32 seconds)
{
    const DateTime time = CommonFunc::ConvertIntDateTime(seconds);
    return Format(Localization::Get("{0} 年 {1} 月 {2} 日 {3} 时 {4} 分"), Format("{0:D4}", time.Year()),
        Format("{0:D2}", time.Month()), Format("{0:D2}", time.Day()), Format("{0:D2}", time.Hour()),
        Format("{0:D2}", time.Minute()));
}

} // namespace

/// Shows the player's invitations to yacht parties one by one. It is opened with one of them.
class UI_Yacht_InviteWnd : public QVNormalWnd {
    WIDGET(UIButton, m_CloseBtn);
    WIDGET(UIButton, m_EnterRoomBtn);
    WIDGET(UIButton, m_LeftArrow);
    WIDGET(UIButton, m_RightArrow);
    WIDGET(UITexture, m_TxtureBG);
    WIDGET(SceneObject, m_BirthInfo);
    WIDGET(PersonCell, m_BirthPlayerHead);
    WIDGET(SceneObject, m_MerryInfo);
    WIDGET(PersonCell, m_PlayerHead_1);
    WIDGET(PersonCell, m_PlayerHead_2);
    WIDGET(UILabel, m_TitleLabel);
    WIDGET(UILabel, m_ContentLabel);

public:
    void InitWndOnAwake() override
    {
        // Only this button turns invitations down. OnJoined closes the window without doing so.
        m_CloseBtn->OnClick(m_life([this] {
            Invitations::Singleton().TurnDownShown();
            Close();
        }));
        m_EnterRoomBtn->OnClick({this, &UI_Yacht_InviteWnd::Board});
        m_LeftArrow->OnClick(m_life([this] { Turn(-1); }));
        m_RightArrow->OnClick(m_life([this] { Turn(1); }));
    }

    void RegisterMessage() override
    {
        Messenger::AddListener(ClientParty::str_CallBackJoinParty, {m_shown, this, &UI_Yacht_InviteWnd::OnJoined});
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        m_bgAsset.Show(*m_TxtureBG, New<ImageAssetItem>(TextureFolders::Str_PartyRoom, "BG_YachtRoom_Invitation"));
        if (const PartyInviteInfo* invitation = wndData.Get<PartyInviteInfo>())
            m_info = *invitation;
        ShowMsgInfo();
    }

    /// Further invitations may arrive while the window is open.
    void Update() override
    {
        // The list can grow or shrink at any time, so the arrows are worked out anew in each
        // frame. With three invitations the right one disappears at index 2.
        m_LeftArrow->Object().SetActive(m_curIndex > 0);
        m_RightArrow->Object().SetActive(m_curIndex + 1 < std::ssize(Invitations()));
    }

private:
    static const std::vector<PartyInviteInfo>& Invitations() { return ClientParty::Singleton().myPartyInviteList; }

    void Turn(i64 step)
    {
        // An empty list would give the clamp below an upper limit of -1, under its lower one,
        // which std::clamp does not allow.
        if (Invitations().empty())
            return;
        // The clamp also catches a list that has become shorter: at index 4 with two invitations
        // left, a step to the right lands on 1.
        m_curIndex = std::clamp<i64>(m_curIndex + step, 0, std::ssize(Invitations()) - 1);
        m_info = Invitations()[static_cast<std::size_t>(m_curIndex)];
        ShowMsgInfo();
    }

    void ShowMsgInfo()
    {
        const bool isBirth = m_info.m_nType == static_cast<u8>(CreateRoomType::Birthday);
        m_TitleLabel->SetText(
            Format(Localization::Get("尊敬的{0}您好:"), PlainText(ClientPlayer::Singleton().RoleInfo()->RoleName())));
        m_ContentLabel->SetText("");
        m_BirthInfo->SetActive(isBirth);
        m_MerryInfo->SetActive(!isBirth);
        // Both must be empty before anything is asked, because each callback takes a profile that
        // is there as the sign that the other host of this invitation is known.
        m_hostInfo1 = m_hostInfo2 = nullptr;
        for (PersonCell* head : {m_BirthPlayerHead.Get(), m_PlayerHead_1.Get(), m_PlayerHead_2.Get()})
            head->Clear(); // A profile that the last invitation has asked for must not fill in this one.
        PersonCell& first = isBirth ? *m_BirthPlayerHead : *m_PlayerHead_1;
        // The two profiles of a couple may come in either order. Whichever is second finds the
        // other one set and writes the text, while a birthday needs just this one.
        first.Ask(m_info.m_nOwnerID, m_life([this, isBirth](const Shared<OtherPlayerInfo>& host) {
            m_hostInfo1 = host;
            if (isBirth)
                ShowContent("{0}将为{1}举办一次生日游艇派对，竭诚邀请您参加，派对时间为:{2}～{3}");
            else if (m_hostInfo2)
                ShowContent(kWeddingDay);
        }));
        if (isBirth)
            return;
        m_PlayerHead_2->Ask(m_info.m_nOtherID, m_life([this](const Shared<OtherPlayerInfo>& host) {
            m_hostInfo2 = host;
            if (m_hostInfo1)
                ShowContent(kWeddingDay);
        }));
    }

    // Needs m_hostInfo1, so it is called only once the first host's profile has come.
    void ShowContent(std::string_view key)
    {
        const std::string text = Localization::Get(key), buyer = PlainText(m_info.m_strBuyerName),
                          host = PlainText(m_hostInfo1->Name()), start = InvitedTime(m_info.m_nStartTime),
                          end = InvitedTime(m_info.m_nEndTime);
        const u32 self = ClientPlayer::Singleton().RoleID();
        if (self == m_info.m_nOwnerID || self == m_info.m_nOtherID) // Somebody else gives her the party.
            return m_ContentLabel->SetText(
                Format(Localization::Get("{0} has booked the yacht for you, from {1} to {2}. It's your party!|"
                                         "{0}为您预订了游艇派对，派对时间为:{1}～{2}"),
                    buyer, start, end));
        // A second host means the wedding text with five places, and none means the birthday text
        // with four. The arguments have to match, or the times would land where a name belongs.
        m_ContentLabel->SetText(m_hostInfo2 ? Format(text, buyer, host, PlainText(m_hostInfo2->Name()), start, end)
                                            : Format(text, buyer, host, start, end));
    }

    void Board()
    {
        if (m_info.m_nPartyID == 0)
            return;
        // Before the party starts no request is sent, and another window gets the party id
        // instead.
        if (ServerClock::SavedServerTime() < m_info.m_nStartTime)
            return UIManager::Open(UIFlag::ui_yacht_enterpartywarn, {.data = m_info.m_nPartyID});
        // The mask is held before the request goes out, and m_boarding also marks that this window
        // has asked.
        m_boarding = Hold<WaitMask>(m_shown);
        ClientParty::Singleton().SendJoinParty(m_info.m_nPartyID);
    }

    void OnJoined(const GameMsg_S2C_Party_JoinRes& reply)
    {
        // Taking the mask out releases it whatever the reply says, and tells whether the request
        // came from here. A failure is reported only in that case.
        const bool isMine = static_cast<bool>(std::exchange(m_boarding, nullptr));
        if (reply.m_nMsgCode == 0)
            Close();
        else if (isMine && !UIManager::IsUIShowing(UIFlag::ui_select_room)) // The lobby tells it too.
            TellCode(reply.m_nMsgCode, Tell::Tip);
    }

    static constexpr std::string_view kWeddingDay =
        "{0}将为{1}&{2}举办一次结婚纪念日游艇派对，竭诚邀请您参加，派对时间为:{3}～{4}";

    PartyInviteInfo m_info;
    i64 m_curIndex = 0;
    Shared<OtherPlayerInfo> m_hostInfo1, m_hostInfo2; // They are null until the profiles have come.
    std::shared_ptr<Endable> m_boarding; // The wait mask.
    ImageSlot m_bgAsset;
};
WINDOW(UI_Yacht_InviteWnd, ui_yacht_invitation, ui_select_room)

} // namespace Modules::UI
