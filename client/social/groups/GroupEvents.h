/*
 * Declares the events by which the dance group code tells windows and other listeners that
 * something has changed. The type arguments fix what a broadcast carries and in which order. Many
 * events carry nothing: the sender stores the new state first, and the listener reads it from the
 * singleton that owns it. Others hand on the server's answer itself, so the listener sees its
 * message code. Each constant is inline, so all source files that include this header share one
 * object.
 */
#pragma once
#include "client/core/events/Messenger.h"

namespace ClientData {
class RedefineDanceGroupMember;
}

namespace GMClient {
// The events name these types only behind references, so declarations do here. Code that reads a
// field of a message or a record has to include the protocol header that defines it.
struct DanceGroupListInfo;
struct DanceGroupMember;
struct GameMsg_S2C_DanceGroup_AddTitleRes;
struct GameMsg_S2C_DanceGroup_AssignTitleRes;
struct GameMsg_S2C_DanceGroup_BatchReplyApplyRes;
struct GameMsg_S2C_DanceGroup_CancelApplyRes;
struct GameMsg_S2C_DanceGroup_ChangeLeaderRes;
struct GameMsg_S2C_DanceGroup_DismissRes;
struct GameMsg_S2C_DanceGroup_DrawLotsRes;
struct GameMsg_S2C_DanceGroup_GetApplySettingRes;
struct GameMsg_S2C_DanceGroup_KickMemberRes;
struct GameMsg_S2C_DanceGroup_PickUpSoapRes;
struct GameMsg_S2C_DanceGroup_QuitRes;
struct GameMsg_S2C_DanceGroup_RemoveTitleRes;
struct GameMsg_S2C_DanceGroup_RenameRes;
struct GameMsg_S2C_DanceGroup_ReplyApplyRes;
struct GameMsg_S2C_DanceGroup_SendMailRes;
struct GameMsg_S2C_DanceGroup_SignRes;
struct GameMsg_S2C_DanceGroup_UpdateAnnouncementRes;
struct GameMsg_S2C_DanceGroup_UpdateApplySettingRes;
struct GameMsg_S2C_DanceGroup_UpdateFacilityRes;
struct GameMsg_S2C_DanceGroup_UpdateTitleRes;
struct GameMsg_S2C_DanceGroup_VoteRes;
struct GameMsg_S2C_God_AddExpRes;
struct GameMsg_S2C_God_GetSacrificeInfoRes;
struct GameMsg_S2C_God_PrayRes;
struct GameMsg_S2C_God_SacrificeRes;
struct GameMsg_S2C_God_SyncSacrificeInfo;
struct GameMsg_S2C_God_UpgradeRes;
} // namespace GMClient

namespace Modules::UI {
class TitleIconCtrl;
}

namespace MessengerEventDef {

// The strings follow no single pattern: this one drops the Str_ of its constant, while
// Str_ThrowSoapSuc keeps it. Copy a string from here instead of deriving it from the constant's
// name.
inline constexpr Event<u8> Str_LocalPlayerGoToBless{"LocalPlayerGoToBless"};
inline constexpr Event<> Str_LocalPlayerCancelBless{"LocalPlayerCancelBless"};
// GroupBlessing raises it once a full picture has replaced all places; listeners read them from
// CurrBlessData().
inline constexpr Event<> Str_SyncAllBlessPlayer{"SyncAllBlessPlayer"};
// Comes after the event that hides the blessing window, and the places are already cleared by
// then.
inline constexpr Event<> Str_SyncBlessEnd{"SyncBlessEnd"};
// Raised for each leave that the server reports, after the place is gone, even when the role had
// none. A listener that needs the place must use Str_UISyncRemoveBlessPlayer.
inline constexpr Event<u32> Str_SyncRemoveBlessPlayer{"SyncRemoveBlessPlayer"};
// Role id, then place. It comes before the removal, so the map still holds the role, and it is not
// raised for a role without a place.
inline constexpr Event<u32, u8> Str_UISyncRemoveBlessPlayer{"UISyncRemoveBlessPlayer"};
// The new points are already in currBlessPoint when this arrives.
inline constexpr Event<> Str_RefreshBlessPoint{"RefreshBlessPoint"};
// The bag list of GroupBlessing has been replaced by now, so CheckContainBlessBagIndex answers for
// the new reward.
inline constexpr Event<> Str_ShowBlessBagAnimation{"ShowBlessBagAnimation"};
inline constexpr Event<const Shared<RedefineDanceGroupMember>&> RefreshSelectNewLeader{"RefreshSelectNewLeader"};
inline constexpr Event<> RefreshAnnounceContent{"RefreshAnnounceContent"};
inline constexpr Event<i32, Vec3> RefreshHotSpringScore{"RefreshHotSpringScore"};
inline constexpr Event<i32> RefreshTreeScore{"RefreshTreeScore"};
inline constexpr Event<> ShakeSignBucket{"ShakeSignBucket"};
inline constexpr Event<> HideDanceGroupBtns{"HideDanceGroupBtns"};
inline constexpr Event<> ResetMemberWeekContributionVal{"ResetMemberWeekContributionVal"};
inline constexpr Event<> DanceGroupRefreshApplyList{"DanceGroupRefreshApplyList"};
inline constexpr Event<> NavMeshToHotSpring{"NavMeshToHotSpring"};
// The first of three events after a facility update. If the group's record is loaded, its level
// and experience are already the new ones.
inline constexpr Event<> DanceGroupSyncInfo{"DanceGroupSyncInfo"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_CancelApplyRes&, const DanceGroupListInfo&> CancelApplyDanceGroupRes{
    "CancelApplyDanceGroupRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_RenameRes&> DanceGroupRename{"DanceGroupRename"};
inline constexpr Event<std::string> PushMsgDanceGroupRenameHandle{"PushMsgDanceGroupRenameHandle"};
inline constexpr Event<> HideDanceRegimentList{"HideDanceRegimentList"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_UpdateAnnouncementRes&> DanceGroupUpdateAnnouncement{
    "DanceGroupUpdateAnnouncement"};
// The answer to the player's own request. It changes no level or count in GroupFacilities; those
// arrive with the server's update message, which raises DanceGroupSyncUpdateFacility.
inline constexpr Event<const GameMsg_S2C_DanceGroup_UpdateFacilityRes&> DanceGroupUpdateFacilityRes{
    "DanceGroupUpdateFacilityRes"};
// Carries the facility type from the server's message, cut to a byte. It is raised for work by
// other members as well as by the player.
inline constexpr Event<u8> DanceGroupSyncUpdateFacility{"DanceGroupSyncUpdateFacility"};
inline constexpr Event<u32> CurrClickRightItemId{"CurrClickRightItemId"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_AddTitleRes&> DanceGroupAddTitleRes{"DanceGroupAddTitleRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_UpdateTitleRes&> DanceGroupUpdateTitleRes{"DanceGroupUpdateTitleRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_RemoveTitleRes&> DanceGroupRemoveTitleRes{"DanceGroupRemoveTitleRes"};
inline constexpr Event<> PushMsgDanceGroupRefreshRightUI{"PushMsgDanceGroupRefreshRightUI"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_KickMemberRes&> DanceGroupKickMemberRes{"DanceGroupKickMemberRes"};
inline constexpr Event<> PushMsgDanceGroupeUpdateMemberInfo{"PushMsgDanceGroupeUpdateMemberInfo"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_AssignTitleRes&> DanceGroupAssignTitleRes{"DanceGroupAssignTitleRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_ChangeLeaderRes&> DanceGroupChangeLeadeRes{"DanceGroupChangeLeadeRes"};
// GroupFacilities raises it after the daily counts were set as a whole and again at the end of
// each facility update, so a listener should read the state afresh and not count the calls.
inline constexpr Event<> PushMsgDanceGroupBaseInfo{"PushMsgDanceGroupBaseInfo"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_DismissRes&> SendMsgDanceGroupDismissRes{"SendMsgDanceGroupDismissRes"};
inline constexpr Event<> PushMsgDanceGroupDismiss{"PushMsgDanceGroupDismiss"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_SendMailRes&> SendMsgDanceGroupSendMailRes{"SendMsgDanceGroupSendMailRes"};
inline constexpr Event<> SendMsgDanceGroupGetApplyListRes{"SendMsgDanceGroupGetApplyListRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_ReplyApplyRes&> SendMsgDanceGroupReplyApplyRes{
    "SendMsgDanceGroupReplyApplyRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_BatchReplyApplyRes&> SendMsgDanceGroupBatchReplyApplyRes{
    "SendMsgDanceGroupBatchReplyApplyRes"};
inline constexpr Event<> PushMsgDanceGroupeApplyNotAllow{"PushMsgDanceGroupeApplyNotAllow"};
// The answer to GroupElection::SendMsgVote, which leaves the kept vote list as it was. To get the
// new votes right away, a listener asks for them with DanceGroupRequestVote(true).
inline constexpr Event<const GameMsg_S2C_DanceGroup_VoteRes&> SendMsgDanceGroupVoteRes{"SendMsgDanceGroupVoteRes"};
// The members with their votes, then the role id that the player's vote is stored under, then the
// opening time. The last two share a type, so the compiler will not notice a swap. The list is
// GroupElection's own and the next answer rewrites it; copy it to keep it.
inline constexpr Event<const std::vector<DanceGroupMember>&, u32, u32> Str_DanceGroupRequestVote{"Str_DanceGroupRequestVote"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_GetApplySettingRes&> GetApplySettingRes{"GetApplySettingRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_UpdateApplySettingRes&> DanceGroupUpdateApplySettingRes{
    "DanceGroupUpdateApplySettingRes"};
// The records are in DanceGroupRecordList by now, newest first.
inline constexpr Event<> GetEventListRes{"GetEventListRes"};
// CanSign has already been set from the message code in this answer, so a listener may refresh its
// button directly.
inline constexpr Event<const GameMsg_S2C_DanceGroup_SignRes&> DanceGroupSignRes{"DanceGroupSignRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_DrawLotsRes&> SendMsgDrawLotsRes{"SendMsgDrawLotsRes"};
inline constexpr Event<Modules::UI::TitleIconCtrl*> RefreshTitleIconStatus{"RefreshTitleIconStatus"};
inline constexpr Event<> Str_OnBadgeClick{"OnBadgeClick"};
inline constexpr Event<> Str_SetDefaultBadge{"SetDefaultBadge"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_QuitRes&> Str_QuitDanceGroup{"QuitDanceGroup"};
// Tells of the player's own throw, after ThrowSoapCount went up by one. Throws reported by the
// room come through Str_NotifyThrowSoap.
inline constexpr Event<> Str_ThrowSoapSuc{"Str_ThrowSoapSuc"};
// PickUpSoapCount already includes this pick-up; the answer goes along for its details.
inline constexpr Event<const GameMsg_S2C_DanceGroup_PickUpSoapRes&> Str_PickUpSoapSuc{"Str_PickUpSoapSuc"};
// The role id of the thrower, as the room reported it. No count of the player changes with it.
inline constexpr Event<u32> Str_NotifyThrowSoap{"Str_NotifyThrowSoap"};
inline constexpr Event<const GameMsg_S2C_God_AddExpRes&> Str_AddGodExpRes{"AddGodExpRes"};
// The first two numbers share a type, so swapped arguments would still compile; sender and
// listener have to agree on their order.
inline constexpr Event<u32, u32, u16> Str_NotifyRefresnGodExpAndLevel{"NotifyRefresnGodExpAndLevel"};
inline constexpr Event<const GameMsg_S2C_God_UpgradeRes&> Str_SendMsgGodUpgradeRes{"SendMsgGodUpgradeRes"};
inline constexpr Event<> Str_PushNotifySyncNewGod{"PushNotifySyncNewGod"};
inline constexpr Event<const GameMsg_S2C_God_GetSacrificeInfoRes&> Str_GetSacrificeInfoRes{"GetSacrificeInfoRes"};
inline constexpr Event<const GameMsg_S2C_God_SyncSacrificeInfo&> Str_God_SyncSacrificeInfo{"God_SyncSacrificeInfo"};
inline constexpr Event<> Str_GetStageRankRes{"GetStageRankRes"};
inline constexpr Event<const GameMsg_S2C_God_SacrificeRes&> Str_God_SacrificeRes{"God_SacrificeRes"};
inline constexpr Event<> Str_GetSacrificeRankRes{"GetSacrificeRankRes"};
inline constexpr Event<> Str_GetPrayInfoRes{"GetPrayInfoRes"};
inline constexpr Event<const GameMsg_S2C_God_PrayRes&> Str_GodPrayRes{"GodPrayRes"};
inline constexpr Event<> Str_BuyFetaTimesRes{"BuyFetaTimesRes"};
inline constexpr Event<> OpenAskTreeSignUI{"OpenAskTreeSignUI"}; // Only scripts raise it.
inline constexpr Event<> RefreshDanceGroupBaseInfo{"RefreshDanceGroupBaseInfo"}; // Only scripts raise it.
inline constexpr Event<> RefreshSocietyDanceGroupList{"RefreshSocietyDanceGroupList"};

} // namespace MessengerEventDef
