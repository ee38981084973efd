#pragma once
#include "client/core/events/Messenger.h"

// The events that features share, with the arguments that each carries. The text is the name on the bus; where it
// differs from the constant's name, scripts and stored data use the text.

enum class ERoomTeamColor : int;
enum class MallCurrencyType : int;
enum class MsgBoxType : int;
enum class RoomRoleMoveType : int;
enum class UIFlag : int;
enum class eNoteJudgeLevel : int;
enum class eVerticalMoveType : int;

namespace engine {
class Texture;
class SceneObject;
} // namespace engine

namespace GMClient {
struct DanceGroupListInfo;
struct GameMsg_S2C_CollectMusic_ModifyRes;
struct GameMsg_S2C_DanceGroup_ApplyRes;
struct GameMsg_S2C_DanceGroup_CreateRes;
struct GameMsg_S2C_EatRes;
struct GameMsg_S2C_ExchangeRes;
struct GameMsg_S2C_SubmitQuestRes;
struct RewardItemElem;
} // namespace GMClient

namespace ClientData {
struct PlayerInviteEnterRoom;
class RankItemData;
} // namespace ClientData

namespace Modules::UI {
class LabelCtrl;
class RankItem;
} // namespace Modules::UI

namespace NewPlayer {
class Player;
} // namespace NewPlayer

struct Item_t_animation_card;
struct Item_t_scene_interaction;
class Cat;

namespace MessengerEventDef {

using namespace Modules::UI;

// Windows and system displays
inline constexpr Event<bool> OnChangeUIDisplayState{"OnChangeUIDisplayState"};
inline constexpr Event<bool> OnChangeTopUIOpenState{"OnChangeTopUIOpenState"};
inline constexpr Event<bool> SwitchCharacterClothOptimize{"SwitchCharacterClothOptimize"};
inline constexpr Event<bool> IsOpenMarqueeUI{"IsOpenMarqueeUI"};
inline constexpr Event<> CleanMarqueeUI{"CleanMarqueeUI"};
inline constexpr Event<std::string> ShowMsgTips{"ShowMsgTips"};
inline constexpr Event<std::string> ShowMsgTipsById{"ShowMsgTipsById"};
inline constexpr Event<> ShowMsgBuyComplete{"ShowMsgBuyComplete"};
inline constexpr Event<> HideMsgTips{"HideMsgTips"};
inline constexpr Event<std::string, std::string, Callback<>, Callback<>, Callback<>> ShowMsgBoxAccept{"ShowMsgBoxAccept"};
inline constexpr Event<MsgBoxType, std::string, MallCurrencyType, Callback<>, Callback<>> ShowMsgBoxAndCurrency{
    "ShowMsgBoxAndCurrency"};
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
inline constexpr Event<> Str_OnResolveClose{"OnResolveClose"};
inline constexpr Event<> Str_OnPresentGiftClose{"OnPresentGiftClose"};

// Windows recorded while in a room
inline constexpr Event<bool> SetRecordShowingUIState{"SetRecordShowingUIState"};
inline constexpr Event<UIFlag, bool> RecordShowingUIInRoom{"RecordShowingUIInRoom"};

// Dance rounds: common, bubble mode, show time, critical balls, results
inline constexpr Event<> ShowUltimateChallengeEffect{"ShowDanceChallengeEffect"};
inline constexpr Event<i32> BubbleRefreshPrefectCount{"BubbleRefreshPrefectCount"};
inline constexpr Event<u32, float> BubbleModeComboAdd{"BubbleModeComboAdd"};
inline constexpr Event<> BubbleModeComboStop{"BubbleModeComboStop"};
inline constexpr Event<i32> BubbleModelChangeComboLvl{"BubbleModelChangeComboLvl"};
inline constexpr Event<i32, i32> BubbleModeScoreChange{"BubbleModeScoreChange"};
inline constexpr Event<i32> RefreshDanceProgressRatio{"RefreshDanceProgressRatio"};
inline constexpr Event<SceneObject*> DanceCameraShowtime{"DanceCameraShowtime"};
inline constexpr Event<> DanceCameraQuitShowtime{"DanceCameraQuitShowtime"};
inline constexpr Event<> DanceBeginShowTime{"DanceBeginShowTime"};
inline constexpr Event<> DanceEndResult{"DanceEndResult"};
inline constexpr Event<> DanceEndShowTime{"DanceEndShowTime"};
inline constexpr Event<> DanceShowNPCToggle{"DanceShowNPCToggle"};
inline constexpr Event<> DanceShowLight{"DanceShowLight"};
inline constexpr Event<> HideAllToggleBtn{"HideAllToggleBtn"};
inline constexpr Event<u8, i32, i32> SyncRoomPlayerRoundScore{"SyncRoomPlayerRoundScore"};
inline constexpr Event<u32, i32> ShowOtherPlayerGrade{"ShowOtherPlayerGrade"};
inline constexpr Event<const std::vector<RewardItemElem>&> PushRoomReward{"PushRoomReward"};
inline constexpr Event<const std::vector<RewardItemElem>&> PushSpiritOrdealReward{"PushSpiritOrdealReward"};
inline constexpr Event<const std::vector<i32>&> ShowDressSelectButton{"ShowDressSelectButton"};
inline constexpr Event<> ShowSongInfoPanel{"ShowSongInfoPanel"};
inline constexpr Event<u32, i32> ShowSongInfoPanelByWitch{"ShowSongInfoPanelByWitch"};
inline constexpr Event<> DanceInfoPanelAnimOver{"DanceInfoPanelAnimOver"};
inline constexpr Event<u32, u8, SceneObject*> ShowCharacterFootEff{"ShowCharacterFootEff"};
inline constexpr Event<u32> HideCharacterFootEff{"HideCharacterFootEff"};
inline constexpr Event<> AppearOneCritBall{"AppearOneCritBall"};
inline constexpr Event<i32> ShowCritAddScores{"ShowCritAddScores"};

// Dance rounds: arrow modes
inline constexpr Event<> AuditionHideArrows{"AuditionHideArrows"};
inline constexpr Event<float, float> AuditionDisplayUI{"AuditionDisplayUI"};
inline constexpr Event<> AuditionHideUI{"AuditionHideUI"};
inline constexpr Event<> AuditionHitMiss{"AuditionHitMiss"};
inline constexpr Event<eNoteJudgeLevel, u16> AuditionShowJudgeLevel{"AuditionShowJudgeLevel"};

// Dance rounds: witch challenge and score sync
inline constexpr Event<i32> OnDanceScoreSyncToServer{"OnDanceScoreSyncToServer"};

// Dance rounds: track mode
inline constexpr Event<Vec3> OnRefreshCameraLinePos{"OnRefreshCameraLinePos"};
inline constexpr Event<bool> OnChangeTrackUIRootActive{"OnChangeTrackUIRootActive"};

// Dance rounds: couple love values
inline constexpr Event<> OnChangeCoupleComboLvl{"ChangeCoupleComboLvl"};
inline constexpr Event<u32, u32> RefreshSelfLoveValue{"RefreshSelfLoveValue"};
inline constexpr Event<u32, u16> SyncPlayerLoveValue{"SyncPlayersLoveValue"};
inline constexpr Event<u32, u32, u32> RefreshPlayerLoveValue{"RefreshPlayersLoveValue"};
inline constexpr Event<ERoomTeamColor, i32> ChangeCoupleLoveLevel{"ChangeCoupleLoveLevel"};
inline constexpr Event<const std::vector<Vec3>&> OnShowLoveFlyAnim{"OnShowLoveFlyAnim"};

// Rooms: swimming, flight and landing
inline constexpr Event<bool> ChangeUnderwaterState{"ChangeUnderwaterState"};
inline constexpr Event<> RefreshSwimmingState{"RefreshSwimmingState"};
inline constexpr Event<> RefreshFlightState{"RefreshFlightState"};
inline constexpr Event<u32> OnPlayerLandingOver{"OnPlayerLandingOver"};
inline constexpr Event<u32> OnPlayCardAnimLandingOver{"OnPlayCardAnimLandingOver"};
inline constexpr Event<> RoomSelfPlayerStopMove{"RoomSelfPlayerStopMove"};

// Rooms: creating, setting up and waiting, invitations, count-downs
inline constexpr Event<> RefreshCreateRoomSceneName{"RefreshCreateRoomSceneName"};
inline constexpr Event<> RefreshWaiteRoomBaseInfo{"RefreshWaiteRoomBaseInfo"};
inline constexpr Event<> NotifyRoomNameAndPwd{"NotifyRoomNameAndPWd"};
inline constexpr Event<u32> RefreshRoomRoleEquip{"RefreshRoomRoleEquip"};
inline constexpr Event<const std::vector<PlayerInviteEnterRoom>&> RefreshInviteePlayerList{"RefreshInviteePlayerList"};
inline constexpr Event<> RefreshInvitePlayersTimeCountDown{"RefreshInvitePlayersTimeCountDown"};
inline constexpr Event<> ShowDanceTimeCountDownSingle{"ShowDanceTimeCountDownSingle"};
inline constexpr Event<> ShowDanceTimeCountDownVote{"ShowDanceTimeCountDownVote"};
inline constexpr Event<> DanceVoteTimeCountDownClose{"DanceVoteTimeCountDownClose"};

// Rooms: players, action cards, ride status, clicks and interactions
inline constexpr Event<u32, Vec3> RoomPlayerMove{"RoomPlayerMove"};
inline constexpr Event<u32, u32, u32> RoomPlayerUseAniCard{"RoomPlayerUseAniCard"};
inline constexpr Event<u32, u32> AniCardInvite{"AniCardInvite"};
inline constexpr Event<u32, u32, u32> AniCardStop{"AniCardStop"};
inline constexpr Event<u32, RoomRoleMoveType> RoomRemotePlayerChangeMoveType{"RoomRemotePlayerRideStatusChange"};
inline constexpr Event<RoomRoleMoveType> RoomLocalPlayerChangeMoveType{"RoomLocalPlayerRideStatusChange"};
inline constexpr Event<RoomRoleMoveType> OnChangeLocalBabyMoveType{"OnChangeLocalBabyMoveType"};
inline constexpr Event<> RoomHideQuickOperationPanel{"RoomHideQuickOperationPanel"};
inline constexpr Event<Ray> RoomOnClickRay{"RoomOnClickRay"};
inline constexpr Event<u32, u8> ResObjectInterection{"ResObjectInterection"};
inline constexpr Event<> ResetChairShader{"ResetChairShader"};
inline constexpr Event<u32, u8> RoomOnceInterection{"RoomOnceInterection"};

// Rooms: dance-group blessing
inline constexpr Event<u32, u8> Str_SyncAddBlessPlayer{"SyncAddBlessPlayer"};
inline constexpr Event<> Str_JoinBlessSuc{"JoinBlessSuc"};

// Rooms: swings, name plates, quick buy, society lists, cameras, settlement, music player and background music
inline constexpr Event<Row<Item_t_scene_interaction>> SwingStartSitted{"SwingStartSitted"};
inline constexpr Event<NewPlayer::Player*, Row<Item_t_scene_interaction>> SwingIdleSitted{"SwingIdleSitted"};
inline constexpr Event<Row<Item_t_scene_interaction>> SwingEndSitted{"SwingEndSitted"};
inline constexpr Event<> RefreshLocalPlayerTopUI{"RefreshLocalPlayerTopUI"};
inline constexpr Event<u32> RefreshOtherPlayerTopUI{"RefreshOtherPlayerTopUI"};
inline constexpr Event<Owner*> RoomQuickBuyAndUseActionCard{"RoomQuickBuyAndUseActionCard"};
inline constexpr Event<> RefreshSocietyDanceGroupList{"RefreshSocietyDanceGroupList"};
inline constexpr Event<> RefreshSocietyLoverList{"RefreshSocietyLoverList"};
inline constexpr Event<UIFlag> QuitRoomNeedOpenModule{"QuitRoomNeedOpenModule"};
inline constexpr Event<bool, SceneObject*, float> ChangeRoomCameraState{"ChangeRoomCameraState"};
inline constexpr Event<eVerticalMoveType> ChangePlayerVerticalMoveType{"ChangePlayerVerticalMoveType"};
inline constexpr Event<bool, SceneObject*> ChangeSkyWheelView{"ChangeSkyWheelView"};
inline constexpr Event<> ReplayMusicBG{"ReplayMusicBG"};
inline constexpr Event<> RecoverBGMState{"RecoverBGMState"};

// Player information, couples and server lines
inline constexpr Event<> OnEnterPlayerInfo{"EnterPlayerInfo"};
inline constexpr Event<> OnExitPlayerInfo{"ExitPlayerInfo"};
inline constexpr Event<> OnEnterOtherPlayerInfo{"EnterOtherPlayerInfo"};
inline constexpr Event<> OnExitOtherPlayerInfo{"ExitOtherPlayerInfo"};
inline constexpr Event<> RefreshPlayerInfo{"RefreshPlayerInfo"};
inline constexpr Event<> SwitchLineSuccess{"SwitchLineSuccess"};
inline constexpr Event<> BecomeOrBreakCouple{"BecomeOrBreakCouple"};

// Ranks
inline constexpr Event<const Shared<RankItemData>&, RankItem*> RefreshRankItemSelectState{"RefreshRankItemSelectState"};

// Dance-party challenge, action states and exchanges
inline constexpr Event<> RefreshPlayerActionState{"RefreshPlayerActionState"};
inline constexpr Event<Row<Item_t_animation_card>, u32> Action_ReveciveDoAcion{"Action_ReveciveDoAcion"};
inline constexpr Event<> AutoMatchDanPartyPlayerSuc{"AutoMatchDanPartyPlayerSuc"};

// Outfit groups
inline constexpr Event<> OnEnterClothGroups{"EnterClothGroups"};
inline constexpr Event<> OnExitClothGroups{"ExitClothGroups"};

// Dance groups
inline constexpr Event<const GameMsg_S2C_DanceGroup_CreateRes&> CreateDanceGroupRes{"CreateDanceGroupRes"};
inline constexpr Event<LabelCtrl*> DisposeLabelGameNode{"DisposeLabelGameNode"};
inline constexpr Event<const std::vector<DanceGroupListInfo>&, i32, bool> SearchDanceGroupRes{"SearchDanceGroupRes"};
inline constexpr Event<const std::vector<DanceGroupListInfo>&, bool> RefreshDanceGroupList{"RefreshDanceGroupList"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_ApplyRes&, const DanceGroupListInfo&> ApplyDanceGroupRes{
    "ApplyDanceGroupRes"};
inline constexpr Event<Shared<const Texture>> Str_OnBadgeEditOver{"OnBadgeEditOver"};
inline constexpr Event<bool> Str_IsShowGodBlessUI{"IsShowGodBlessUI"};

// Fishing and aquarium
inline constexpr Event<u8> Str_LocalPlayerGoToFish{"LocalPlayerGoToFish"};
inline constexpr Event<> Str_LocalPlayerGoToFishSuc{"LocalPlayerGoToFishSuc"};
inline constexpr Event<> Str_LocalPlayerCancelFish{"LocalPlayerCancelFish"};
inline constexpr Event<bool> Str_IsShowFishUI{"IsShowFishUI"};
inline constexpr Event<> str_OnAquariumCapChange{"str_OnAquariumCapChange"};
inline constexpr Event<i64> str_OnAquariumDelFish{"str_OnAquariumDelFish"};
inline constexpr Event<> str_OnAquariumEnWater{"str_OnAquariumEnWater"};
inline constexpr Event<> str_OnAquariumSendFish{"str_OnAquariumSendFish"};
inline constexpr Event<> str_OnAquariumRecycle{"str_OnAquariumRecycle"};
inline constexpr Event<const GameMsg_S2C_ExchangeRes&> str_OnAquariumExchange{"str_OnAquariumExchange"};
inline constexpr Event<u32> str_OnAquariumFeedFish{"str_OnAquariumFeedFish"};
inline constexpr Event<const GameMsg_S2C_EatRes&> str_OnAquariumFishEat{"str_OnAquariumFishEat"};
inline constexpr Event<> str_OnAquariumRewards{"str_OnAquariumRewards"};
inline constexpr Event<> str_OnAquariumVisit{"str_OnAquariumVisit"};
inline constexpr Event<> str_OnAquariumCollect{"str_OnAquariumCollect"};
inline constexpr Event<> str_OnAquariumGetFamilyInfo{"str_OnAquariumGetFamilyInfo"};
inline constexpr Event<> str_OnAquariumUpdateInfo{"str_OnAquariumUpdateInfo"};
inline constexpr Event<> str_OnFishNoFood{"str_OnFishNoFood"};

// Friends and the room cat
inline constexpr Event<> ShowFriendAppltTipWnd{"ShowFriendAppltTipWnd"};
inline constexpr Event<Cat*> OnClickRoomCat{"OnClickRoomCat"};

// VIP, collections, titles and achievements
inline constexpr Event<> OnRefreshVIPInfo{"OnRefreshVIPInfo"};
inline constexpr Event<> CheckIsGoeNewAchievement{"CheckIsGoeNewAchievement"};

// Room camera and the growth guide
inline constexpr Event<bool> ChangeFollowTargetBone{"ChangeFollowTargetBone"};

// Wedding
inline constexpr Event<> RefreshChurchMapData{"RefreshChurchMapData"};
inline constexpr Event<> RefreshRoomRing{"RefreshRoomRing"};

// Presents and currency bars
inline constexpr Event<bool> TopSideCurrency_PtStatus{"TopSideCurrency_PtStatus"};
inline constexpr Event<bool> TopSideCurrency_DanceGroypCoinStatus{"TopSideCurrency_DanceGroypCoinStatus"};

// Tasks
inline constexpr Event<> RefreshTaskInfo{"RefreshTaskInfo"};
inline constexpr Event<const GameMsg_S2C_SubmitQuestRes&> SubmitQuestRes{"SubmitQuestRes"};
inline constexpr Event<> RefreshTaskWndTagStatus{"RefreshTasnkWndTagStatus"};

// Notices, collected music and news flashes
inline constexpr Event<const GameMsg_S2C_CollectMusic_ModifyRes&> ModifyCollectMusicRes{"ModifyCollectMusicRes"};
inline constexpr Event<> RefreshMusicPanel{"RefreshMusicPanel"};

// Meeting
inline constexpr Event<u32> MeetChangeStateRes{"MeetChangeStateRes"};
inline constexpr Event<> EnterRoomJumpOverLobby{"EnterRoomJumpOverLobby"};

// Babies
inline constexpr Event<bool> Baby_IsCanCarryInRoom{"Baby_IsCanCarryInRoom"};

// Open-world rooms
inline constexpr Event<u8> str_MoveToStagePos{"str_MoveToStagePos"};
inline constexpr Event<SceneObject*> OnSpeakToJapanNPC{"OnSpeakToJapanNPC"};

// Courtyard home, skin colour and activities
inline constexpr Event<> RefreshGrowthLine{"RefreshGrowthLine"};

// Only scripts raise these.
inline constexpr Event<> WorldCameraMoveBegin{"WorldCameraMoveBegin"};
inline constexpr Event<> WorldCameraMoveEnd{"WorldCameraMoveEnd"};
inline constexpr Event<> OnShowWorldUI{"OnShowWorldUI"};
inline constexpr Event<> AuditionPerfectComboEnd{"AuditionPerfectComboEnd"};
inline constexpr Event<> VOSOnCreateNote{"VOSOnCreateVOSNote"};
inline constexpr Event<> VOSOnRefreshNoteNum{"VOSOnRefreshNoteNum"};
inline constexpr Event<> RefreshRandomSong{"RefreshRandomSong"};
inline constexpr Event<> ChangeRoomPosStateSuc{"ChangeRoomPosStateSuc"};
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
inline constexpr Event<> YunVa_StartPlayVoiceMsg{"YunVa_StartPlayVoiceMsg"};
inline constexpr Event<> YunVa_StopPlayVoiceMsg{"YunVa_StopPlayVoiceMsg"};
inline constexpr Event<> OnARHit{"OnARHit"};
inline constexpr Event<> NoviceGuide_EndAuditionDance{"NoviceGuide_EndAuditionDance"};
inline constexpr Event<> UnEquipTitleRes{"UnEquipTitleRes"};
inline constexpr Event<> NotifyChangeTitle{"NotifyChangeTitle"};
inline constexpr Event<> SelfBreatheZero{"SelfBreatheZero"};

} // namespace MessengerEventDef
