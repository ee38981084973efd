/*
 * Ties the texts that serve as keys on the bus to fixed argument types. The constants hold no
 * state: Messenger finds the list by the text alone and then compares the signature, which is made
 * from the types alone. Two constants with the same text would therefore share one list if their
 * types agreed, and raise an exception if they did not. Scripts look up the same texts through
 * ScriptEvents.cpp, so changing a letter cuts them off without any error from the compiler.
 */
#pragma once
#include "client/core/events/Messenger.h"

// The events that features share, with the arguments that each carries. The text is the name on the bus; where it
// differs from the constant's name, scripts and stored data use the text.

enum class UIFlag : int;

namespace engine {
class Texture;
class SceneObject;
} // namespace engine

namespace GMClient {
// The events carry these structs only behind references, some of them inside a vector, so a
// declaration is enough here. A file that fills or reads one has to include its definition.
struct DanceGroupListInfo;
struct GameMsg_S2C_CollectMusic_ModifyRes;
struct GameMsg_S2C_DanceGroup_ApplyRes;
struct GameMsg_S2C_DanceGroup_CreateRes;
struct GameMsg_S2C_SubmitQuestRes;
struct RewardItemElem;
} // namespace GMClient

struct Item_t_animation_card;

namespace MessengerEventDef {

// Windows and system displays
inline constexpr Event<bool> OnChangeUIDisplayState{"OnChangeUIDisplayState"};
inline constexpr Event<bool> OnChangeTopUIOpenState{"OnChangeTopUIOpenState"};
inline constexpr Event<bool> SwitchCharacterClothOptimize{"SwitchCharacterClothOptimize"};
inline constexpr Event<bool> IsOpenMarqueeUI{"IsOpenMarqueeUI"};
inline constexpr Event<> CleanMarqueeUI{"CleanMarqueeUI"};
inline constexpr Event<std::string> ShowMsgTips{"ShowMsgTips"};
// It has the same signature as ShowMsgTips, so neither the compiler nor the bus notices when a
// text is sent to the one that expects an id. Only the name keeps the two lists apart.
inline constexpr Event<std::string> ShowMsgTipsById{"ShowMsgTipsById"};
inline constexpr Event<> ShowMsgBuyComplete{"ShowMsgBuyComplete"};
inline constexpr Event<> HideMsgTips{"HideMsgTips"};
// A script that raises this has to hand over five values, the two strings first and then the three
// callbacks. Broadcast in ScriptEvents.cpp compares the count and throws on any other.
inline constexpr Event<std::string, std::string, Callback<>, Callback<>, Callback<>> ShowMsgBoxAccept{"ShowMsgBoxAccept"};
// A float and a bool convert into each other silently, so swapped arguments still compile. Keep to
// the order given here.
inline constexpr Event<float, bool> ShowLoading{"ShowLoading"};
inline constexpr Event<> HideLoading{"HideLoading"};
inline constexpr Event<> FinishLoading{"FinishLoading"};
inline constexpr Event<> FullLoading{"FullLoading"};
inline constexpr Event<> LoadWorldUIComplete{"LoadWorldUIComplete"};

// Login and role selection
inline constexpr Event<bool> OnVoskSDKLogined{"OnVoskSDKLogined"};

// Bag, items and rewards
inline constexpr Event<> ItemInfoWndClose{"ItemInfoWndClose"};
inline constexpr Event<> ItemRewardWndClose{"ItemRewardWndClose"};
// The prefix Str_ belongs to the constant only. Scripts listen to "OnResolveClose".
inline constexpr Event<> Str_OnResolveClose{"OnResolveClose"};

// Windows recorded while in a room
inline constexpr Event<UIFlag, bool> RecordShowingUIInRoom{"RecordShowingUIInRoom"};

// Dance rounds
inline constexpr Event<i32> BubbleRefreshPrefectCount{"BubbleRefreshPrefectCount"};
inline constexpr Event<u32, float> BubbleModeComboAdd{"BubbleModeComboAdd"};
// Both values have the same type, so nothing but the order tells listeners which is which.
// Broadcaster and listeners have to change together if it changes.
inline constexpr Event<i32, i32> BubbleModeScoreChange{"BubbleModeScoreChange"};
inline constexpr Event<> DanceEndResult{"DanceEndResult"};
inline constexpr Event<> DanceShowLight{"DanceShowLight"};
inline constexpr Event<> HideAllToggleBtn{"HideAllToggleBtn"};
inline constexpr Event<u8, i32, i32> SyncRoomPlayerRoundScore{"SyncRoomPlayerRoundScore"};
inline constexpr Event<u32, i32> ShowOtherPlayerGrade{"ShowOtherPlayerGrade"};
// Listeners get a reference to the broadcaster's own vector. The broadcast calls them at once, so
// one that needs the rewards after its handler has returned must copy them.
inline constexpr Event<const std::vector<RewardItemElem>&> PushRoomReward{"PushRoomReward"};
inline constexpr Event<const std::vector<RewardItemElem>&> PushSpiritOrdealReward{"PushSpiritOrdealReward"};
inline constexpr Event<> ShowSongInfoPanel{"ShowSongInfoPanel"};
inline constexpr Event<u32, i32> ShowSongInfoPanelByWitch{"ShowSongInfoPanelByWitch"};
inline constexpr Event<> DanceInfoPanelAnimOver{"DanceInfoPanelAnimOver"};
inline constexpr Event<i32> OnDanceScoreSyncToServer{"OnDanceScoreSyncToServer"};
// The text says "Players" where the constant says "Player", and the text is what counts for
// scripts. The second value is a u16, and a larger number is cut without an error: 70000 would
// arrive as 4464.
inline constexpr Event<u32, u16> SyncPlayerLoveValue{"SyncPlayersLoveValue"};

// Rooms
inline constexpr Event<> RefreshFlightState{"RefreshFlightState"};
inline constexpr Event<> RoomSelfPlayerStopMove{"RoomSelfPlayerStopMove"};
inline constexpr Event<> RefreshCreateRoomSceneName{"RefreshCreateRoomSceneName"};
// The text ends in "PWd" with a capital W. Lookup distinguishes case, so a script that writes
// "Pwd" would get a separate event of its own.
inline constexpr Event<> NotifyRoomNameAndPwd{"NotifyRoomNameAndPWd"};
inline constexpr Event<> RefreshInvitePlayersTimeCountDown{"RefreshInvitePlayersTimeCountDown"};
inline constexpr Event<> RoomHideQuickOperationPanel{"RoomHideQuickOperationPanel"};
inline constexpr Event<u32, u8> Str_SyncAddBlessPlayer{"SyncAddBlessPlayer"};
inline constexpr Event<> Str_JoinBlessSuc{"JoinBlessSuc"};
inline constexpr Event<> RefreshLocalPlayerTopUI{"RefreshLocalPlayerTopUI"};
inline constexpr Event<u32> RefreshOtherPlayerTopUI{"RefreshOtherPlayerTopUI"};
inline constexpr Event<Owner*> RoomQuickBuyAndUseActionCard{"RoomQuickBuyAndUseActionCard"};
// The enum is declared with its underlying type, which makes it complete, so it can travel by
// value without its list of constants. As a scoped enum it takes no plain number from C++.
inline constexpr Event<UIFlag> QuitRoomNeedOpenModule{"QuitRoomNeedOpenModule"};
// The plain pointer does not keep the object alive. A listener that remembers it beyond the call
// has to find out by itself whether the object still exists.
inline constexpr Event<bool, SceneObject*, float> ChangeRoomCameraState{"ChangeRoomCameraState"};
inline constexpr Event<bool, SceneObject*> ChangeSkyWheelView{"ChangeSkyWheelView"};
inline constexpr Event<> ReplayMusicBG{"ReplayMusicBG"};
inline constexpr Event<> RecoverBGMState{"RecoverBGMState"};

// Player information and server lines
inline constexpr Event<> RefreshPlayerInfo{"RefreshPlayerInfo"};
inline constexpr Event<> SwitchLineSuccess{"SwitchLineSuccess"};

// Dance-party challenge, action states and exchanges
inline constexpr Event<> RefreshPlayerActionState{"RefreshPlayerActionState"};
// The constant and its text share this spelling, and scripts have to repeat it letter for letter.
inline constexpr Event<Row<Item_t_animation_card>, u32> Action_ReveciveDoAcion{"Action_ReveciveDoAcion"};
inline constexpr Event<> AutoMatchDanPartyPlayerSuc{"AutoMatchDanPartyPlayerSuc"};

// Dance groups
inline constexpr Event<const GameMsg_S2C_DanceGroup_CreateRes&> CreateDanceGroupRes{"CreateDanceGroupRes"};
inline constexpr Event<const std::vector<DanceGroupListInfo>&, i32, bool> SearchDanceGroupRes{"SearchDanceGroupRes"};
// It differs from SearchDanceGroupRes by the missing i32, which gives it another signature. A
// handler written for one does not fit the other, and scripts pass two values here but three
// there.
inline constexpr Event<const std::vector<DanceGroupListInfo>&, bool> RefreshDanceGroupList{"RefreshDanceGroupList"};
// Both arguments are references to the broadcaster's data, so the rule for the reward vectors
// holds here too: copy whatever has to outlast the handler.
inline constexpr Event<const GameMsg_S2C_DanceGroup_ApplyRes&, const DanceGroupListInfo&> ApplyDanceGroupRes{
    "ApplyDanceGroupRes"};
// The texture travels in a Shared and not as a reference, unlike the messages above, and the const
// keeps listeners from altering it through this handle.
inline constexpr Event<Shared<const Texture>> Str_OnBadgeEditOver{"OnBadgeEditOver"};
inline constexpr Event<bool> Str_IsShowGodBlessUI{"IsShowGodBlessUI"};

// Fishing and aquarium
inline constexpr Event<u8> Str_LocalPlayerGoToFish{"LocalPlayerGoToFish"};
inline constexpr Event<> Str_LocalPlayerCancelFish{"LocalPlayerCancelFish"};
inline constexpr Event<bool> Str_IsShowFishUI{"IsShowFishUI"};
// Here the prefix is part of the text as well, unlike its neighbours: scripts need
// "str_OnFishNoFood", but "IsShowFishUI" for the one before.
inline constexpr Event<> str_OnFishNoFood{"str_OnFishNoFood"};

// VIP, collections, titles and achievements
inline constexpr Event<> OnRefreshVIPInfo{"OnRefreshVIPInfo"};
inline constexpr Event<> CheckIsGoeNewAchievement{"CheckIsGoeNewAchievement"};

// Wedding
inline constexpr Event<> RefreshRoomRing{"RefreshRoomRing"};

// Presents and currency bars
inline constexpr Event<bool> TopSideCurrency_PtStatus{"TopSideCurrency_PtStatus"};
inline constexpr Event<bool> TopSideCurrency_DanceGroypCoinStatus{"TopSideCurrency_DanceGroypCoinStatus"};

// Tasks
inline constexpr Event<> RefreshTaskInfo{"RefreshTaskInfo"};
inline constexpr Event<const GameMsg_S2C_SubmitQuestRes&> SubmitQuestRes{"SubmitQuestRes"};
// The text has an extra "n" in "Tasnk", and scripts have to use it that way.
inline constexpr Event<> RefreshTaskWndTagStatus{"RefreshTasnkWndTagStatus"};

// Notices, collected music and news flashes
inline constexpr Event<const GameMsg_S2C_CollectMusic_ModifyRes&> ModifyCollectMusicRes{"ModifyCollectMusicRes"};
inline constexpr Event<> RefreshMusicPanel{"RefreshMusicPanel"};

// Meeting
inline constexpr Event<u32> MeetChangeStateRes{"MeetChangeStateRes"};

// Babies
inline constexpr Event<bool> Baby_IsCanCarryInRoom{"Baby_IsCanCarryInRoom"};

// Open-world rooms
inline constexpr Event<SceneObject*> OnSpeakToJapanNPC{"OnSpeakToJapanNPC"};

// Courtyard home, skin colour and activities
inline constexpr Event<> RefreshGrowthLine{"RefreshGrowthLine"};

// Only scripts raise these.
inline constexpr Event<> WorldCameraMoveBegin{"WorldCameraMoveBegin"};
inline constexpr Event<> WorldCameraMoveEnd{"WorldCameraMoveEnd"};
inline constexpr Event<> OnShowWorldUI{"OnShowWorldUI"};
inline constexpr Event<> AuditionPerfectComboEnd{"AuditionPerfectComboEnd"};
// The text repeats "VOS" before "Note", so the constant's name is of no use to a script here.
inline constexpr Event<> VOSOnCreateNote{"VOSOnCreateVOSNote"};
inline constexpr Event<> VOSOnRefreshNoteNum{"VOSOnRefreshNoteNum"};
inline constexpr Event<> RefreshRandomSong{"RefreshRandomSong"};
inline constexpr Event<> ChangeRoomPosStateSuc{"ChangeRoomPosStateSuc"};
// These events carry nothing, so a script that adds a value, as in
// Messenger.Broadcast("OnClickMusicPlayerItem", 3), gets the error that it carries 0 values, got
// 1.
inline constexpr Event<> OnClickMusicPlayerItem{"OnClickMusicPlayerItem"};
inline constexpr Event<> StarChartWndFold{"StarChartWndFold"};
inline constexpr Event<> StarChartWndUnfold{"StarChartWndUnfold"};
inline constexpr Event<> StarTweenIn{"StarTweenIn"};
inline constexpr Event<> StarTweenOut{"StarTweenOut"};
inline constexpr Event<> StarTweenOutOver{"StarTweenOutOver"};
inline constexpr Event<> IsShowGemStar{"IsShowGemStar"};
inline constexpr Event<> BulimGatherPlayStartGameAni{"BulimGatherPlayStartGameAni"};
inline constexpr Event<> PushDanceGroupInfoRes{"PushDanceGroupInfoRes"};
inline constexpr Event<> PushSendDanceGroupInfoRes{"PushSendDanceGroupInfoRes"};
inline constexpr Event<> GetDanceGroupListRes{"GetDanceGroupListRes"};
inline constexpr Event<> RequestEnterDanceGroupRes{"RequestEnterDanceGroupRes"};
inline constexpr Event<> CancelRequestEnterDanceGroupRes{"CancelRequestEnterDanceGroupRes"};
inline constexpr Event<> ReplyRequestEnterDanceGroupRes{"ReplyRequestEnterDanceGroupRes"};
inline constexpr Event<> PuskEnterDanceGroupSuccessRes{"PuskEnterDanceGroupSuccessRes"};
inline constexpr Event<> LeaveDanceGroupRoom{"LeaveDanceGroupRoom"};
inline constexpr Event<> RefreshDanceGroupApplyList{"RefreshDanceGroupApplyList"};
inline constexpr Event<> ChangeDanceGroupLeaderRes{"ChangeDanceGroupLeaderRes"};
inline constexpr Event<> KickOutDanceGroupMemberRes{"KickOutDanceGroupMemberRes"};
inline constexpr Event<> ChangeDanceGroupAnnouncementRes{"ChangeDanceGroupAnnouncementRes"};
inline constexpr Event<> DismissDanceGroupRes{"DismissDanceGroupRes"};
inline constexpr Event<> PushDanceGroupRemovedHandle{"PushDanceGroupRemovedHandle"};
inline constexpr Event<> PushMsgResetDanceGroupMemberBuildInfo{"PushMsgResetDanceGroupMemberBuildInfo"};
inline constexpr Event<> StartPlayVoiceMsg{"StartPlayVoiceMsg"};
inline constexpr Event<> StopPlayVoiceMsg{"StopPlayVoiceMsg"};
inline constexpr Event<> YunVa_OnRecordingVoiceMsg{"YunVa_OnRecordingVoiceMsg"};
inline constexpr Event<> YunVa_OnStopRecordingVoiceMsg{"YunVa_OnStopRecordingVoiceMsg"};
// This is a different event from StartPlayVoiceMsg, with a list of its own. Whoever wants both has
// to subscribe to both.
inline constexpr Event<> YunVa_StartPlayVoiceMsg{"YunVa_StartPlayVoiceMsg"};
inline constexpr Event<> YunVa_StopPlayVoiceMsg{"YunVa_StopPlayVoiceMsg"};
inline constexpr Event<> OnARHit{"OnARHit"};
inline constexpr Event<> NoviceGuide_EndAuditionDance{"NoviceGuide_EndAuditionDance"};
inline constexpr Event<> UnEquipTitleRes{"UnEquipTitleRes"};
inline constexpr Event<> NotifyChangeTitle{"NotifyChangeTitle"};
// A constant in this group matters even if C++ never names it, because it makes the text known to
// ScriptEvents.cpp. Without it scripts would still reach each other, but under a prefixed name and
// with no check of the values.
inline constexpr Event<> SelfBreatheZero{"SelfBreatheZero"};

} // namespace MessengerEventDef
