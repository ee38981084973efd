/*
 * Shows the players who can be invited and sends invitations to those who are ticked. A chosen tab
 * asks RoomInvitations for its list, which comes back as an event and fills the cells. The window
 * holds the ticks, and the cells read them and the waiting time again on every Update, so nothing
 * has to notify them of a change. After a successful invitation another event turns the ticks into
 * waiting times.
 */
#include "client/room/hud/invite/UI_InviteFriendWnd.h"

#include "client/config/player/LevelTables.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/idol/groups/ElectionRules.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/hud/invite/RoomInvitations.h"
#include "client/ui/requests/Refusals.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILists.h"

namespace Modules::UI {

namespace {

constexpr double kSecondsBetweenInvitations = 15;

// The times are kept by role id outside the window, so neither closing it nor a new list resets
// them.
struct SentInvitations : CSingleton<SentInvitations> {
    std::map<u32, double> invitedPlayerTime;
};

bool InvitesIdolGroup() { return RoomCommonDef::IsIdolRoom(ClientRoom::Singleton().CurrRoomInfo().roomType); }

} // namespace

COMPONENT(UI_Cell_InviteFriendItem)
WINDOW(UI_InviteFriendWnd, ui_invite_friends, ui_waite_room)

void UI_Cell_InviteFriendItem::ShowUI(const PlayerInviteEnterRoom& data, UI_InviteFriendWnd& inviteWnd)
{
    // The window and the role id must be set before CheckColdDown, which reads both.
    m_wnd = &inviteWnd;
    m_roleId = data.roleId;
    // A hidden VIP level is shown as 0.
    m_person->Show(Person{data.roleId, data.sexType, data.name, static_cast<u16>(data.level),
        static_cast<u16>(data.isHideVIP ? 0 : data.vipLv), data.frameID});
    posNameLbl->SetText(PlainText(Localization::Get(data.posName.empty() ? "PersonInfoDefaultCity" : data.posName)));
    constellationSpi->SetSprite(Format("constellation/{0}", data.constellation));
    OnClick(Object(), {this, &UI_Cell_InviteFriendItem::CheckBoxChange});
    Object().Need<UIDragScrollView>();
    CheckColdDown();
}

void UI_Cell_InviteFriendItem::Update() { CheckColdDown(); }

void UI_Cell_InviteFriendItem::CheckColdDown()
{
    // Rounding up keeps the number in step with the exact test in CheckBoxChange: with 0.3 seconds
    // left it still shows 1, and the box returns only when the rest is 0 or less.
    const int seconds = static_cast<int>(std::ceil(UI_InviteFriendWnd::SecondsUntilNextInvitation(m_roleId)));
    timeCountDownLbl->SetText(seconds > 0 ? Format("{0}", seconds) : "");
    checkBox->SetActive(seconds <= 0);
    m_ticked->SetActive(m_wnd && m_wnd->IsTicked(m_roleId));
}

void UI_Cell_InviteFriendItem::CheckBoxChange()
{
    const Row<Item_t_levellock> lock = Config_t_levellock::Singleton().GetConfig(ElectionRules::kLevelLock);
    // The level only matters in a playoff room, since IsSatisfy accepts everyone elsewhere.
    // Without a row for the lock there is no limit.
    if (lock && !m_wnd->IsSatisfy(m_roleId, lock->f_UnlockLevel))
        return TellText(Format(Localization::Get("只能邀请等级≥{0}级的玩家"), lock->f_UnlockLevel), Tell::Tip);
    if (UI_InviteFriendWnd::SecondsUntilNextInvitation(m_roleId) <= 0)
        m_wnd->RefereshHadInvitedPlayerList(!m_wnd->IsTicked(m_roleId), m_roleId);
}

void UI_InviteFriendWnd::InitWndOnAwake()
{
    OnClick(*objBackBtn, {this, &UI_InviteFriendWnd::Close});
    OnClick(*inviteBtn, {this, &UI_InviteFriendWnd::ClickInviteBtn});
    m_tabs->onChooseHandle.Add({this, &UI_InviteFriendWnd::ShowCurrentTypeItem});
}

void UI_InviteFriendWnd::RegisterMessage()
{
    Messenger::AddListener(
        MessengerEventDef::RefreshInviteePlayerList, {m_shown, this, &UI_InviteFriendWnd::RefreshInviteePlayerList});
    Messenger::AddListener(
        MessengerEventDef::RefreshInvitePlayersTimeCountDown, {m_shown, this, &UI_InviteFriendWnd::RefreshItemTimeCountDown});
}

void UI_InviteFriendWnd::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    if (InvitesIdolGroup()) {
        // In an idol room a single tab remains. It still loads the FreePlayer list, under another
        // caption.
        for (UILabel* caption : m_tabs->TagArray().at(0).m_Cell->Object().AllBelow<UILabel>(Inactive::Include))
            caption->SetKey("IdolGroupMember");
        m_tabs->SetTagStatus(static_cast<int>(InvitePlayerType::MyFriends), false);
        m_tabs->SetTagStatus(static_cast<int>(InvitePlayerType::MyTeam), false);
    }
    ShowCurrentTypeItem(static_cast<int>(InvitePlayerType::FreePlayer));
}

void UI_InviteFriendWnd::OnHideWnd()
{
    QVNormalWnd::OnHideWnd();
    // The next opening then gathers fresh lists instead of showing cached ones.
    RoomInvitations::Singleton().CleanInvitePlayerData();
}

void UI_InviteFriendWnd::ShowCurrentTypeItem(int tab)
{
    // Tab numbers are cast straight to InvitePlayerType, so the order of the tabs must match the
    // enum. The group tab leaves m_inviteeType as it was; OnShowWnd begins with the free players,
    // which sets it to the lobby type.
    const auto list = static_cast<InvitePlayerType>(tab);
    if (list != InvitePlayerType::MyTeam)
        m_inviteeType = list == InvitePlayerType::MyFriends ? ERoomInviteType::ERoomInviteType_Friend
                                                            : ERoomInviteType::ERoomInviteType_Lobby;
    RoomInvitations::Singleton().GetInvitePlayerListByType(list);
}

void UI_InviteFriendWnd::RefreshInviteePlayerList(const std::vector<PlayerInviteEnterRoom>& list)
{
    // Ticks don't carry over to another list, so players who are no longer shown can't be invited
    // by accident.
    m_inviteePlayerRoleIdList.clear();
    // The cells read this copy by index, so it must be replaced before they are shown.
    m_invitePlayerList = list;
    if (!m_listContentCell.IsMade())
        m_listContentCell.Make(*cellContent, Template::Of(*m_pattern),
            m_life([this](UI_Cell_InviteFriendItem& cell, int index) { cell.ShowUI(m_invitePlayerList.at(index), *this); }));
    m_listContentCell.Show(list.size());
    m_nobody->SetActive(list.empty());
}

bool UI_InviteFriendWnd::IsSatisfy(u32 roleID, u32 unlockLevel) const
{
    // In a playoff room a player who isn't in the current list fails. The comparison is made in
    // i64, so that the signed level isn't converted to unsigned.
    const auto player = std::ranges::find(m_invitePlayerList, roleID, &PlayerInviteEnterRoom::roleId);
    return !ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::IdolPlayoffRoom) ||
           (player != m_invitePlayerList.end() && player->level >= static_cast<i64>(unlockLevel));
}

/* static */ double UI_InviteFriendWnd::SecondsUntilNextInvitation(u32 roleID)
{
    const std::map<u32, double>& times = SentInvitations::Singleton().invitedPlayerTime;
    // A player invited at second 100 has 11 seconds left at 104 and -5 at 120. Callers must
    // therefore take anything up to 0 as free, which is also the value for players without an
    // entry.
    return times.contains(roleID) ? times.at(roleID) + kSecondsBetweenInvitations - Clock::SinceStart() : 0;
}

void UI_InviteFriendWnd::RefereshHadInvitedPlayerList(bool isAdd, u32 roleID)
{
    if (isAdd)
        m_inviteePlayerRoleIdList.insert(roleID);
    else
        m_inviteePlayerRoleIdList.erase(roleID);
}

void UI_InviteFriendWnd::ClickInviteBtn()
{
    if (!m_inviteePlayerRoleIdList.empty())
        SendInvitations({m_inviteePlayerRoleIdList.begin(), m_inviteePlayerRoleIdList.end()});
}

void UI_InviteFriendWnd::SendInvitations(const std::vector<u32>& roleIds)
{
    // Invitations from an idol room go out as global, whatever tab was chosen.
    RoomInvitations::Singleton().SendMsgInvitePlayers(
        roleIds, InvitesIdolGroup() ? ERoomInviteType::ERoomInviteType_Global : m_inviteeType);
}

void UI_InviteFriendWnd::RefreshItemTimeCountDown()
{
    // The exchange removes all ticks while their waiting time starts. It runs only after a
    // successful answer, so after a failed one the ticks remain and can be sent again.
    for (const u32 roleId : std::exchange(m_inviteePlayerRoleIdList, {}))
        SentInvitations::Singleton().invitedPlayerTime[roleId] = Clock::SinceStart();
}

} // namespace Modules::UI
