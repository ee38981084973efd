/*
 * Fills the card of a waiting room seat from a participant's record. ShowInfo stores the record
 * and sets what depends on who it is; RefreshUI then redraws what can change while the record
 * stays the same, such as level, ready state and team. RefreshUI and its helpers dereference the
 * stored record, so ShowInfo must have supplied one first. Taps open the quick action window for
 * that record, and the team button sends its request through ClientRoom.
 */
#include "client/room/waiting/Cell_PlayerListItem.h"

#include "client/core/app/AppInterface.h"
#include "client/figures/plates/RoomStateStyle.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/scene/RoomModule.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

namespace {

// One look of the state label: the key is localized, put into the format and drawn with the
// outline colour.
struct SeatStyle {
    RoleRoomState m_state;
    std::string_view m_key, m_format;
    Color m_outline;
};
constexpr SeatStyle kDancerStyles[] = {
    {RoleRoomState::Ready, "WaitRoom_Ready", RoomStateStyle::LblColorFormatReady, RoomStateStyle::LblEffectReady},
    {RoleRoomState::Busy, "WaitRoom_Busy", RoomStateStyle::LblColorFormatBusy, RoomStateStyle::LblEffectBusy},
    {RoleRoomState::Wait, "WaitRoom_UnReady", RoomStateStyle::LblColorFormatUnReady, RoomStateStyle::LblEffectUnReady},
};
// The state stays at its default and is not read, because ShowState picks this style by the
// participant's room type.
constexpr SeatStyle kAudienceStyle{{}, "旁观", RoomStateStyle::LblColorFormatAudience, RoomStateStyle::LblEffectAudience};

void ShowSeatStyle(UILabel& label, const SeatStyle& style)
{
    label.m_effectColor = style.m_outline;
    label.SetText(Format(style.m_format, Localization::Get(style.m_key)));
}

} // namespace

COMPONENT(Cell_PlayerListItem)
COMPONENT(Room_PlayerPosition)

Person PersonInRoom(const RoomPlayerData& player)
{
    // A hidden VIP level becomes 0, which RefreshUI relies on to hide the icon and shift the name.
    return {player.roleId, player.sextype, player.roleName, player.roleLevel, player.isHideVip ? u16(0) : player.vipLevel,
        player.FrameID};
}

void Cell_PlayerListItem::Awake()
{
    for (SceneObject* tapped : {&Object(), &m_HeadIcon->Object()})
        OnClick(*tapped, {this, &Cell_PlayerListItem::OnClickHeadIcon});
    if (changeTeamBtn)
        OnClick(*changeTeamBtn, [] { ClientRoom::Singleton().SendMsgChangeRoomTeamColor(); });
}

void Cell_PlayerListItem::ShowInfo(Shared<RoomPlayerData> data, bool isCoupleRoom)
{
    m_isTeamType = isCoupleRoom;
    // The exchange stores the new record and yields the old one. The same record with altered
    // fields does not count as new, so only RefreshUI picks up its changes. An empty seat stores
    // null, so whoever comes next is new again.
    const bool isNewPlayer = std::exchange(m_CurRoomPlayerData, data) != data;
    Object().SetActive(static_cast<bool>(data));
    if (!data)
        return;
    if (isNewPlayer) {
        sexTypeSpr->SetSprite(data->sextype == Sex_Type::Girl ? "new/female" : "new/male");
        m_HeadIcon->Show(PersonInRoom(*data));
        ShowIdolLevel();
    }
    RefreshUI();
}

void Cell_PlayerListItem::ShowIdolLevel()
{
    const bool isRoad = ClientRoom::Singleton().CheckIsInRoomByRoomType(CreateRoomType::IdolRoadWaitRoom);
    const Shared<ClientIdolGroupInfo>& group = ClientIdol::Singleton().m_groupInfo;
    // The lookup needs both the idol road room and a loaded group; otherwise the member is null
    // and the level text is left alone.
    const Shared<ClientIdolMemberInfo> member = isRoad && group ? group->Member(m_CurRoomPlayerData->roleId) : nullptr;
    IdolLevel->Object().SetActive(isRoad);
    IdolLevelIcon->SetActive(isRoad);
    if (member)
        IdolLevel->SetText(Format(Localization::Get("{0}级"), member->idolLevel));
}

void Cell_PlayerListItem::RefreshUI()
{
    const RoomPlayerData& player = *m_CurRoomPlayerData;
    const ClientPlayer& self = ClientPlayer::Singleton();
    const u16 vipLevel = PersonInRoom(player).m_vipLevel;
    m_flagOldPlayer->SetActive(player.isOldPlayer);
    m_RoleName->SetText(PlainText(player.roleName));
    // With a VIP level the name starts at x -20; with level 0 it moves 46 units left, to -66.
    m_RoleName->Object().SetLocalPosition({vipLevel != 0 ? -20 : -66, 3, 0});
    m_vipIcon->Object().SetActive(vipLevel != 0);
    m_vipIcon->SetVipLevel(vipLevel);
    // The local player's level comes from the player's own role info, everyone else's from the
    // room record.
    m_LvLbl->SetText(Format("LV.{0}", player.roleId == self.RoleID() ? self.RoleInfo()->Level() : player.roleLevel));
    AppInterface::GetRoomModule().SetPlayerReadyEffectState(player.roleState, player);
    ShowState();
    ShowTeam();
}

void Cell_PlayerListItem::ShowState()
{
    const RoomPlayerData& player = *m_CurRoomPlayerData;
    const bool isDancer = player.roleRoomType == RoleRoomType::Dancer;
    m_HostFlag->SetActive(isDancer && player.isHost);
    // Only a dancing host goes without the label, since the host flag takes its place.
    readyLbl->Object().SetActive(!isDancer || !player.isHost);
    if (!isDancer)
        return ShowSeatStyle(*readyLbl, kAudienceStyle);
    for (const SeatStyle& style : kDancerStyles)
        if (style.m_state == player.roleState)
            ShowSeatStyle(*readyLbl, style);
}

void Cell_PlayerListItem::ShowTeam()
{
    const RoomPlayerData& player = *m_CurRoomPlayerData;
    const bool isInTeam = m_isTeamType && player.roleRoomType == RoleRoomType::Dancer;
    if (spTeamBG) {
        spTeamBG->Object().SetActive(isInTeam);
        // Every colour other than blue gets the team_1 sprite.
        spTeamBG->SetSprite(player.TeamColor == ERoomTeamColor::ERoomTeamColor_Blue ? "Couple/team_2" : "Couple/team_1");
    }
    if (changeTeamBtn)
        changeTeamBtn->SetActive(isInTeam && player.roleId == ClientPlayer::Singleton().RoleID());
}

void Cell_PlayerListItem::OnClickHeadIcon()
{
    if (m_CurRoomPlayerData)
        UIManager::Open(UIFlag::ui_quick_action, {.data = m_CurRoomPlayerData});
}

} // namespace Modules::UI
