#pragma once
#include "client/core/events/Messenger.h"

// The events that features share, with the arguments that each carries. The text is the name on the bus; where it
// differs from the constant's name, scripts and stored data use the text.

enum class ERankType : int;
enum class ERoomTeamColor : int;
enum class LoginWndState : int;
enum class MallCurrencyType : int;
enum class MsgBoxType : int;
enum class RoomRoleMoveType : int;
enum class Sex_Type : int;
enum class StartFishType : int;
enum class UIFlag : int;
enum class eBoomEffectType : int;
enum class eChallengeWitchAttType : int;
enum class eChangeType : int;
enum class eNoteJudgeLevel : int;
enum class ePokedexType : int;
enum class eUISoundType : int;
enum class eVerticalMoveType : int;

namespace engine {
class Camera;
class Texture;
class UISprite;
class SceneObject;
} // namespace engine

namespace GMClient {
struct BabyInfo;
struct DanceGroupListInfo;
struct DanceGroupMember;
struct GameMSG_S2C_PushPresentInfo;
struct GameMsg_S2C_CollectMusic_ModifyRes;
struct GameMsg_S2C_Daily;
struct GameMsg_S2C_DanceGroup_AddTitleRes;
struct GameMsg_S2C_DanceGroup_ApplyRes;
struct GameMsg_S2C_DanceGroup_AssignTitleRes;
struct GameMsg_S2C_DanceGroup_BatchReplyApplyRes;
struct GameMsg_S2C_DanceGroup_CancelApplyRes;
struct GameMsg_S2C_DanceGroup_ChangeLeaderRes;
struct GameMsg_S2C_DanceGroup_CreateRes;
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
struct GameMsg_S2C_DeleteRandQuestRes;
struct GameMsg_S2C_EatRes;
struct GameMsg_S2C_EquipTitleRes;
struct GameMsg_S2C_ExchangeDancePartyExchangeID;
struct GameMsg_S2C_ExchangeRes;
struct GameMsg_S2C_GetAchievementRewardRes;
struct GameMsg_S2C_GetQuestRewardRes;
struct GameMsg_S2C_GetRankHallResult;
struct GameMsg_S2C_God_AddExpRes;
struct GameMsg_S2C_God_GetSacrificeInfoRes;
struct GameMsg_S2C_God_PrayRes;
struct GameMsg_S2C_God_SacrificeRes;
struct GameMsg_S2C_God_SyncSacrificeInfo;
struct GameMsg_S2C_God_UpgradeRes;
struct GameMsg_S2C_Meet_LikeRes;
struct GameMsg_S2C_Meet_NotifyMeetRes;
struct GameMsg_S2C_OpenDancePartyTreasure;
struct GameMsg_S2C_RandCoupleQuestRes;
struct GameMsg_S2C_RandQuestRes;
struct GameMsg_S2C_RefreshCoupleQuestRes;
struct GameMsg_S2C_RefreshDancePartyExchangeList;
struct GameMsg_S2C_SubmitQuestRes;
struct GameMsg_S2C_UnlockDancePartyExchangeID;
struct RewardItemElem;
} // namespace GMClient

namespace ClientData {
struct PlayerInviteEnterRoom;
class ClientItemData;
class PhotoItem;
class RankBabyItemData;
class RankItemData;
class RedefineDanceGroupMember;
} // namespace ClientData

namespace Modules::UI {
class BabyRankRow;
class KeyCtrl;
class LabelCtrl;
class RandomItemCtrl;
class RankItem;
class TitleIconCtrl;
class UI_Aquarium_ExchangeItem;
class UI_Cell_BagItem;
class UI_Cell_PhotoNew;
class UI_Cell_SongItem;
class UI_Cell_Transformation_Item;
class UI_PokedexItemInfoCtrl;
class UI_TitleItemCtrl;
} // namespace Modules::UI

namespace NewPlayer {
class Player;
} // namespace NewPlayer

struct AuditionGroup;
struct AuditionWitchGroup;
struct BurstAuGroup;
struct DynamicGroup;
struct Item_t_animation_card;
struct Item_t_newsflash;
struct Item_t_scene_interaction;
struct TrackNote;
class Cat;

namespace MessengerEventDef {

using namespace Modules::UI;

// Windows and system displays
inline constexpr Event<bool> OnChangeUIDisplayState{"OnChangeUIDisplayState"};
inline constexpr Event<bool> OnChangeTopUIOpenState{"OnChangeTopUIOpenState"};
inline constexpr Event<bool> SwitchCharacterClothOptimize{"SwitchCharacterClothOptimize"};
inline constexpr Event<bool> IsOpenMarqueeUI{"IsOpenMarqueeUI"};
inline constexpr Event<> CleanMarqueeUI{"CleanMarqueeUI"};
inline constexpr Event<> RestartGame{"RestartGame"};
inline constexpr Event<eUISoundType> PlayUIButtonSound{"PlayUIButtonSound"};
inline constexpr Event<bool, Callback<>> ShowMsgEmptyMask{"ShowMsgEmptyMask"};
inline constexpr Event<bool> ShowMsgWait{"ShowMsgWait"};
inline constexpr Event<> HideMsgWaitImmediate{"HideMsgWaitImmediate"};
inline constexpr Event<std::string> ShowMsgTips{"ShowMsgTips"};
inline constexpr Event<std::string> ShowMsgTipsById{"ShowMsgTipsById"};
inline constexpr Event<> ShowMsgBuyComplete{"ShowMsgBuyComplete"};
inline constexpr Event<> HideMsgTips{"HideMsgTips"};
inline constexpr Event<UISprite*, std::string, std::string, Vec3> ShowLittleTips{"ShowLittleTips"};
inline constexpr Event<> HideLittleTips{"HideLittleTips"};
inline constexpr Event<MsgBoxType, std::string, std::string, Callback<>, Callback<>, SceneObject*> ShowMsgBox{"ShowMsgBox"};
inline constexpr Event<std::string, std::string, Callback<>, Callback<>, Callback<>> ShowMsgBoxAccept{"ShowMsgBoxAccept"};
inline constexpr Event<MsgBoxType, std::string, MallCurrencyType, Callback<>, Callback<>> ShowMsgBoxAndCurrency{
    "ShowMsgBoxAndCurrency"};
inline constexpr Event<> HideMsgBoxImmediate{"HideMsgBoxImmediate"};
inline constexpr Event<float, bool> ShowLoading{"ShowLoading"};
inline constexpr Event<> HideLoading{"HideLoading"};
inline constexpr Event<> FinishLoading{"FinishLoading"};
inline constexpr Event<> FullLoading{"FullLoading"};
inline constexpr Event<> LoadWorldUIComplete{"LoadWorldUIComplete"};

// Login and role selection
inline constexpr Event<LoginWndState> Str_OnLoginStateChange{"OnLoginStateChange"};
inline constexpr Event<> Str_OnLoginClick{"OnLoginClick"};
inline constexpr Event<bool> SelectRole_RefershCancelBtnState{"SelectRole_RefershCancelBtnState"};
inline constexpr Event<bool> OnVoskSDKLogined{"OnVoskSDKLogined"};

// Bag, items and rewards
inline constexpr Event<const Shared<ClientItemData>&> BagWndOnClickTip{"BagWndOnClickTip"};
inline constexpr Event<const Shared<ClientItemData>&> BagWndOnClickUse{"BagWndOnClickSell"};
inline constexpr Event<const Shared<ClientItemData>&> BagWndOnClickRenew{"BagWndOnClickRenew"};
inline constexpr Event<UI_Cell_BagItem*> BagWndOnClickResolve{"BagWndOnClickResolve"};
inline constexpr Event<UI_Cell_BagItem*> BagWndOnClickPresent{"BagWndOnClickPresent"};
inline constexpr Event<UI_Cell_BagItem*> BagWndOnClickItem{"BagWndOnClickItem"};
inline constexpr Event<UI_Cell_Transformation_Item*> MagicBagWndOnClickItem{"MagicBagWndOnClickItem"};
inline constexpr Event<> ItemInfoWndClose{"ItemInfoWndClose"};
inline constexpr Event<i32> GiftSelectableSelectedItem{"GiftSelectableSelectedItem"};
inline constexpr Event<const Shared<ClientItemData>&> GiftSelectableShowItemInfo{"GiftSelectableShowItemInfo"};
inline constexpr Event<const Shared<ClientItemData>&> ItemRewardOnClikItemTip{"ItemRewardOnClikItemTip"};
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
inline constexpr Event<eBoomEffectType, float, float> BubbleModeShowNoteBoom{"BubbleModeShowNoteBoom"};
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
inline constexpr Event<i32, i32> CollectAllCritBall{"CollectAllCritBall"};
inline constexpr Event<i32> ShowCritAddScores{"ShowCritAddScores"};

// Dance rounds: arrow modes and the star boss. The window writes the player's keys into the group that it is lent.
inline constexpr Event<AuditionGroup&, float> AuditionDisplayArrows{"AuditionDisplayArrows"};
inline constexpr Event<AuditionWitchGroup&, float> AuditionDisplayArrowsByWitch{"AuditionDisplayArrowsByWitch"};
inline constexpr Event<> AuditionHideArrows{"AuditionHideArrows"};
inline constexpr Event<float, float> AuditionDisplayUI{"AuditionDisplayUI"};
inline constexpr Event<> AuditionHideUI{"AuditionHideUI"};
inline constexpr Event<BurstAuGroup&, float> BurstAuDisplayArrows{"BurstAuDisplayArrows"};
inline constexpr Event<> AuditionHitMiss{"AuditionHitMiss"};
inline constexpr Event<eNoteJudgeLevel, u16> AuditionShowJudgeLevel{"AuditionShowJudgeLevel"};
inline constexpr Event<float> AuditionShowFinishMove{"AuditionShowFinishMove"};
inline constexpr Event<u32, float> BossReleasedSkill{"BossReleasedSkill"};
inline constexpr Event<i32> RefreshBossScore{"RefreshBossScore"};
inline constexpr Event<float> BurstReverseKeyWarning{"BurstReverseKeyWarning"};
inline constexpr Event<float> BurstDoubleKeyWarning{"BurstDoubleKeyWarning"};
inline constexpr Event<DynamicGroup&, float, bool> DynDisplayUI{"DynDisplayUI"};
inline constexpr Event<> DynOneGroupFinished{"DynOneGroupFinished"};
inline constexpr Event<eNoteJudgeLevel, u16, i32> DynShowJudgeLevel{"DynShowJudgeLevel"};
inline constexpr Event<> DynHideUI{"DynHideUI"};
inline constexpr Event<> DynShowUI{"DynShowUI"};

// Dance rounds: witch challenge and score sync
inline constexpr Event<i32, i32> ChallengeWitchRefreshSelfHp{"ChallengeWitchRefreshSelfHp"};
inline constexpr Event<i32, i32> ChallengeWitchRefreshWitchHp{"ChallengeWitchRefreshWitchHp"};
inline constexpr Event<bool> OnChallengeWitchResult{"OnChallengeWitchResult"};
inline constexpr Event<eChallengeWitchAttType, eChallengeWitchAttType> OnShowChallengeWitchAttackType{
    "OnShowChallengeWitchAttackType"};
inline constexpr Event<i32, bool> OnShowSelfChangeHp{"OnShowSelfChangeHp"};
inline constexpr Event<i32, bool> OnShowWitchChangeHp{"OnShowWitchChangeHp"};
inline constexpr Event<eChallengeWitchAttType> OnShowWitchNextSkillType{"OnShowWitchNextSkillType"};
inline constexpr Event<i32> OnDanceScoreSyncToServer{"OnDanceScoreSyncToServer"};

// Dance rounds: track mode. The window writes its judgement into the note that it is lent.
inline constexpr Event<TrackNote&, Vec3, float, bool, bool> OnCreateTrackNote{"OnCreateTrackNote"};
inline constexpr Event<Vec3> OnRefreshJudgeCirclePos{"OnRefreshJudgeCirclePos"};
inline constexpr Event<> OnCloseRefreshJudgeCirclePos{"OnCloseRefreshJudgeCirclePos"};
inline constexpr Event<Vec3> OnRefreshCameraLinePos{"OnRefreshCameraLinePos"};
inline constexpr Event<Vec3, float, bool> OnDisplaySecondLongNote{"OnDisplaySecondLongNote"};
inline constexpr Event<Vec3, bool> OnRefreshBeginPointPos{"OnRefreshBeginPointPos"};
inline constexpr Event<> OnCurrentLongNoteMiss{"OnCurrentLongNoteMiss"};
inline constexpr Event<i32> OnCalculeTrackNote{"OnCalculeTrackNote"};
inline constexpr Event<i32> OnCalculeTrackLongNoteHoldScore{"OnCalculeTrackLongNoteHoldScore"};
inline constexpr Event<> OnCloseTrackDanceCritEff{"OnCloseTrackDanceCritEff"};
inline constexpr Event<bool> OnDisplayCritJudgeCircle{"OnDisplayCritJudgeCircle"};
inline constexpr Event<bool> OnChangeTrackUIRootActive{"OnChangeTrackUIRootActive"};
inline constexpr Event<bool, float> OnShowTrackButton{"OnShowTrackButton"};
inline constexpr Event<eNoteJudgeLevel, Vec3> OnCreateTrackJudgeEff{"OnCreateTrackJudgeEff"};

// Dance rounds: couple love values
inline constexpr Event<> OnChangeCoupleComboLvl{"ChangeCoupleComboLvl"};
inline constexpr Event<u32, u32> RefreshSelfLoveValue{"RefreshSelfLoveValue"};
inline constexpr Event<u32, u16> SyncPlayerLoveValue{"SyncPlayersLoveValue"};
inline constexpr Event<u32, u32, u32> RefreshPlayerLoveValue{"RefreshPlayersLoveValue"};
inline constexpr Event<ERoomTeamColor, i32> ChangeCoupleLoveLevel{"ChangeCoupleLoveLevel"};
inline constexpr Event<bool> ChangeCoupleLoveState{"ChangeCoupleLoveState"};
inline constexpr Event<const std::vector<Vec3>&> OnShowLoveFlyAnim{"OnShowLoveFlyAnim"};

// Dance rounds: lane mode
inline constexpr Event<i32, i32> VOSOnRefreshScore{"VOSOnRefreshScore"};
inline constexpr Event<i32> VOSOnRefreshLevel{"VOSOnRefreshLevel"};
inline constexpr Event<> VOSOnComboStop{"VOSOnComboStop"};
inline constexpr Event<u32, float> VOSOnComboAdd{"VOSOnComboAdd"};
inline constexpr Event<i32> VOSOnRefreshPrefectCount{"VOSOnRefreshPrefectCount"};
inline constexpr Event<bool> VOSOnShowTimeState{"VOSOnShowTimeState"};

// Rooms: swimming, flight and landing
inline constexpr Event<bool> ChangeUnderwaterState{"ChangeUnderwaterState"};
inline constexpr Event<> RefreshSwimmingState{"RefreshSwimmingState"};
inline constexpr Event<> RefreshFlightState{"RefreshFlightState"};
inline constexpr Event<u32> OnPlayerLandingOver{"OnPlayerLandingOver"};
inline constexpr Event<u32> OnPlayCardAnimLandingOver{"OnPlayCardAnimLandingOver"};
inline constexpr Event<> RoomSelfPlayerStopMove{"RoomSelfPlayerStopMove"};

// Rooms: creating, setting up and waiting, invitations, count-downs
inline constexpr Event<> RefreshCreateRoomSceneName{"RefreshCreateRoomSceneName"};
inline constexpr Event<> RefreshSettingRoomDanceRoomScene{"RefreshSettingRoomDanceRoomScene"};
inline constexpr Event<bool> RefreshSettingRoomSongs{"RefreshSettingRoomSongs"};
inline constexpr Event<> RefreshWaiteRoomBaseInfo{"RefreshWaiteRoomBaseInfo"};
inline constexpr Event<> NotifyRoomNameAndPwd{"NotifyRoomNameAndPWd"};
inline constexpr Event<u32> RefreshRoomRoleEquip{"RefreshRoomRoleEquip"};
inline constexpr Event<UI_Cell_SongItem*> RefreshMusicPlayerSongInfo{"RefreshMusicPlayerSongInfos"};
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
inline constexpr Event<u8> Str_LocalPlayerGoToBless{"LocalPlayerGoToBless"};
inline constexpr Event<> Str_LocalPlayerCancelBless{"LocalPlayerCancelBless"};
inline constexpr Event<> Str_SyncAllBlessPlayer{"SyncAllBlessPlayer"};
inline constexpr Event<> Str_SyncBlessEnd{"SyncBlessEnd"};
inline constexpr Event<u32, u8> Str_SyncAddBlessPlayer{"SyncAddBlessPlayer"};
inline constexpr Event<u32> Str_SyncRemoveBlessPlayer{"SyncRemoveBlessPlayer"};
inline constexpr Event<u32, u8> Str_UISyncRemoveBlessPlayer{"UISyncRemoveBlessPlayer"};
inline constexpr Event<> Str_JoinBlessSuc{"JoinBlessSuc"};
inline constexpr Event<> Str_RefreshBlessPoint{"RefreshBlessPoint"};
inline constexpr Event<> Str_ShowBlessBagAnimation{"ShowBlessBagAnimation"};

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
inline constexpr Event<bool> OnSettlementToggle{"OnSettlementToggle"};
inline constexpr Event<> StartCountDown{"StartCountDown"};
inline constexpr Event<> ReplayMusicBG{"ReplayMusicBG"};
inline constexpr Event<> RecoverBGMState{"RecoverBGMState"};

// Player information, couples and server lines
inline constexpr Event<> OnEnterPlayerInfo{"EnterPlayerInfo"};
inline constexpr Event<> OnExitPlayerInfo{"ExitPlayerInfo"};
inline constexpr Event<> OnEnterOtherPlayerInfo{"EnterOtherPlayerInfo"};
inline constexpr Event<> OnExitOtherPlayerInfo{"ExitOtherPlayerInfo"};
inline constexpr Event<> RefreshPlayerInfo{"RefreshPlayerInfo"};
inline constexpr Event<> RefreshCoupleCards{"RefreshCoupleCards"};
inline constexpr Event<> RefreshSelectCoupleCardsWnd{"RefreshSelectCoupleCardsWnd"};
inline constexpr Event<> SwitchLineSuccess{"SwitchLineSuccess"};
inline constexpr Event<> OnGetServerLineInfo{"OnGetServerLineInfo"};
inline constexpr Event<> BecomeOrBreakCouple{"BecomeOrBreakCouple"};
inline constexpr Event<bool> OnCoupleDiaryTipsRes{"OnCoupleDiaryTipsRes"};
inline constexpr Event<> OnPostCoupleDiarySuc{"OnPostCoupleDiarySuc"};

// Constellations
inline constexpr Event<u32> InjectStarSandFull{"InjectStarSandFull"};

// Ranks
inline constexpr Event<const GameMsg_S2C_GetRankHallResult&> GetRankHallDataRes{"GetRankHallDataRes"};
inline constexpr Event<> GetRankDataRes{"GetRankDataRes"};
inline constexpr Event<> GetBabyRankDataRes{"GetBabyRankDataRes"};
inline constexpr Event<const Shared<RankItemData>&, RankItem*> RefreshRankItemSelectState{"RefreshRankItemSelectState"};
inline constexpr Event<const Shared<RankBabyItemData>&, BabyRankRow*> RefreshBabyRankItemSelectState{
    "RefreshBabyRankItemSelectState"};
inline constexpr Event<Vec2, bool> DragMakeRankPlatformRotate{"DragMakeRankPlatformRotate"};
inline constexpr Event<ERankType, SceneObject*> CreatePlatformFlag{"CreatePlatformFlag"};

// Dance-party challenge, action states and exchanges
inline constexpr Event<eChangeType> ShowChallengeDetailInfo{"ShowChallengeDetailInfo"};
inline constexpr Event<> RefreshPlayerActionState{"RefreshPlayerActionState"};
inline constexpr Event<Row<Item_t_animation_card>, u32> Action_ReveciveDoAcion{"Action_ReveciveDoAcion"};
inline constexpr Event<> RefreshDanPartyMainInfo{"RefreshDanPartyMainInfo"};
inline constexpr Event<> AutoMatchDanPartyPlayerSuc{"AutoMatchDanPartyPlayerSuc"};
inline constexpr Event<const GameMsg_S2C_OpenDancePartyTreasure&> GetDailyTreasureSuc{"GetDailyTreasureSuc"};
inline constexpr Event<const GameMsg_S2C_RefreshDancePartyExchangeList&> RefreshExchangeGoodList{"RefreshExchangeGoodList"};
inline constexpr Event<const GameMsg_S2C_UnlockDancePartyExchangeID&> UnlockGoodRes{"UnlockGoodRes"};
inline constexpr Event<const GameMsg_S2C_ExchangeDancePartyExchangeID&> ExchangeGoodRes{"ExchangeGoodRes"};
inline constexpr Event<i32> StartPlayRandomAni{"StartPlayRandomAni"};
inline constexpr Event<i32> BulimGatherRandomResult{"BulimGatherRandomResult"};
inline constexpr Event<> HideRandomQMark{"HideRandomQMark"};

// Photos and head icon
inline constexpr Event<UI_Cell_PhotoNew*> Str_OnPhotoCellClick{"OnPhotoCellClick"};
inline constexpr Event<Shared<const Texture>, u32> Str_OnPhotoEditOver{"OnPhotoEditOver"};
inline constexpr Event<const Shared<PhotoItem>&> Str_OnHeadIconChange{"OnHeadIconChange"};
inline constexpr Event<u32> Str_OnPhotoDelete{"OnPhotoDelete"};

// Outfit groups
inline constexpr Event<> OnEnterClothGroups{"EnterClothGroups"};
inline constexpr Event<> OnExitClothGroups{"ExitClothGroups"};
inline constexpr Event<> OnEnterChangeClothGroups{"EnterChangeClothGroups"};
inline constexpr Event<> OnExitChangeClothGroups{"ExitChangeClothGroups"};

// Dance groups
inline constexpr Event<const GameMsg_S2C_DanceGroup_CreateRes&> CreateDanceGroupRes{"CreateDanceGroupRes"};
inline constexpr Event<> RefreshDanceGroupBaseInfo{"RefreshDanceGroupBaseInfo"};
inline constexpr Event<const Shared<RedefineDanceGroupMember>&> RefreshSelectNewLeader{"RefreshSelectNewLeader"};
inline constexpr Event<> RefreshAnnounceContent{"RefreshAnnounceContent"};
inline constexpr Event<i32, Vec3> RefreshHotSpringScore{"RefreshHotSpringScore"};
inline constexpr Event<i32> RefreshTreeScore{"RefreshTreeScore"};
inline constexpr Event<LabelCtrl*> DisposeLabelGameNode{"DisposeLabelGameNode"};
inline constexpr Event<> ShakeSignBucket{"ShakeSignBucket"};
inline constexpr Event<> HideDanceGroupBtns{"HideDanceGroupBtns"};
inline constexpr Event<> ResetMemberWeekContributionVal{"ResetMemberWeekContributionVal"};
inline constexpr Event<> DanceGroupRefreshApplyList{"DanceGroupRefreshApplyList"};
inline constexpr Event<> NavMeshToHotSpring{"NavMeshToHotSpring"};
inline constexpr Event<> DanceGroupSyncInfo{"DanceGroupSyncInfo"};
inline constexpr Event<const std::vector<DanceGroupListInfo>&, i32, bool> SearchDanceGroupRes{"SearchDanceGroupRes"};
inline constexpr Event<const std::vector<DanceGroupListInfo>&, bool> RefreshDanceGroupList{"RefreshDanceGroupList"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_ApplyRes&, const DanceGroupListInfo&> ApplyDanceGroupRes{
    "ApplyDanceGroupRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_CancelApplyRes&, const DanceGroupListInfo&> CancelApplyDanceGroupRes{
    "CancelApplyDanceGroupRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_RenameRes&> DanceGroupRename{"DanceGroupRename"};
inline constexpr Event<std::string> PushMsgDanceGroupRenameHandle{"PushMsgDanceGroupRenameHandle"};
inline constexpr Event<> HideDanceRegimentList{"HideDanceRegimentList"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_UpdateAnnouncementRes&> DanceGroupUpdateAnnouncement{
    "DanceGroupUpdateAnnouncement"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_UpdateFacilityRes&> DanceGroupUpdateFacilityRes{
    "DanceGroupUpdateFacilityRes"};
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
inline constexpr Event<const GameMsg_S2C_DanceGroup_VoteRes&> SendMsgDanceGroupVoteRes{"SendMsgDanceGroupVoteRes"};
inline constexpr Event<const std::vector<DanceGroupMember>&, u32, u32> Str_DanceGroupRequestVote{"Str_DanceGroupRequestVote"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_GetApplySettingRes&> GetApplySettingRes{"GetApplySettingRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_UpdateApplySettingRes&> DanceGroupUpdateApplySettingRes{
    "DanceGroupUpdateApplySettingRes"};
inline constexpr Event<> GetEventListRes{"GetEventListRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_SignRes&> DanceGroupSignRes{"DanceGroupSignRes"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_DrawLotsRes&> SendMsgDrawLotsRes{"SendMsgDrawLotsRes"};
inline constexpr Event<TitleIconCtrl*> RefreshTitleIconStatus{"RefreshTitleIconStatus"};
inline constexpr Event<> Str_OnBadgeClick{"OnBadgeClick"};
inline constexpr Event<Shared<const Texture>> Str_OnBadgeEditOver{"OnBadgeEditOver"};
inline constexpr Event<> Str_SetDefaultBadge{"SetDefaultBadge"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_QuitRes&> Str_QuitDanceGroup{"QuitDanceGroup"};
inline constexpr Event<> Str_ThrowSoapSuc{"Str_ThrowSoapSuc"};
inline constexpr Event<const GameMsg_S2C_DanceGroup_PickUpSoapRes&> Str_PickUpSoapSuc{"Str_PickUpSoapSuc"};
inline constexpr Event<u32> Str_NotifyThrowSoap{"Str_NotifyThrowSoap"};
inline constexpr Event<const GameMsg_S2C_God_AddExpRes&> Str_AddGodExpRes{"AddGodExpRes"};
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
inline constexpr Event<UI_Aquarium_ExchangeItem*> str_OnExchangeClickItem{"str_OnExchangeClickItem"};
inline constexpr Event<> str_OnAquariumUpdateFishHourse{"str_OnAquariumUpdateFishHourse"};
inline constexpr Event<> str_OnAquariumGetFamilyInfo{"str_OnAquariumGetFamilyInfo"};
inline constexpr Event<const GameMsg_S2C_Daily&> str_OnS2CUpdateDailyInfo{"str_OnS2CUpdateDailyInfo"};
inline constexpr Event<> str_OnAquariumUpdateInfo{"str_OnAquariumUpdateInfo"};
inline constexpr Event<StartFishType> str_OnAquariumStartFishType{"str_OnAquariumStartFishType"};
inline constexpr Event<u32> str_OnAquariumEndFishRes{"str_OnAquariumEndFishRes"};
inline constexpr Event<> str_OnFishNoFood{"str_OnFishNoFood"};
inline constexpr Event<> str_OnFishHandBookRes{"str_OnFishHandBookRes"};

// Voice messages
inline constexpr Event<> StopRecordVoiceMsg{"StopRecordVoiceMsg"};

// Friends and the room cat
inline constexpr Event<> ShowFriendAppltTipWnd{"ShowFriendAppltTipWnd"};
inline constexpr Event<Cat*> OnClickRoomCat{"OnClickRoomCat"};

// Novice guide
inline constexpr Event<> NoviceGuide_BeginCountDown{"NoviceGuide_BeginCountDown"};
inline constexpr Event<> NoviceGuide_BeginDance{"NoviceGuide_BeginDance"};
inline constexpr Event<> NoviceGuide_EndDance{"NoviceGuide_EndDance"};

// VIP, collections, titles and achievements
inline constexpr Event<> OnRefreshVIPInfo{"OnRefreshVIPInfo"};
inline constexpr Event<bool, ePokedexType> RefreshPokedexDetailedInfoState{"RefreshPokedexDetailedInfoState"};
inline constexpr Event<UI_PokedexItemInfoCtrl*> RefreshPokedexDetailedBtnState{"RefreshPokedexDetailedBtnState"};
inline constexpr Event<UI_TitleItemCtrl*> ChangeCharacterTitle{"ChangeCharacterTitle"};
inline constexpr Event<const GameMsg_S2C_GetAchievementRewardRes&> GetAchievementRewardRes{"GetAchievementRewardRes"};
inline constexpr Event<> CheckIsGoeNewAchievement{"CheckIsGoeNewAchievement"};
inline constexpr Event<const GameMsg_S2C_EquipTitleRes&> EquipTitleRes{"EquipTitleRes"};
inline constexpr Event<> RefreshTitlePanel{"RefreshTitlePanel"};

// Room camera and the growth guide
inline constexpr Event<> RecardCamState{"RecardCamState"};
inline constexpr Event<> ResetCamState{"ResetCamState"};
inline constexpr Event<bool> ChangeFollowTargetBone{"ChangeFollowTargetBone"};
inline constexpr Event<u32> GuideGrowth_SelectTag{"GuideGrowth_SelectTag"};

// Wedding
inline constexpr Event<i32> OnShowWeddingBtnSaHua{"OnShowWeddingBtnSaHua"};
inline constexpr Event<Sex_Type, bool, Camera*, SceneObject*> OnShowWeddingBtnYesIDo{"OnShowWeddingBtnYesIDo"};
inline constexpr Event<> OnPlaySelfPlayerSaHua{"OnPlaySelfPlayerSaHua"};
inline constexpr Event<std::string, Sex_Type, bool, Camera*, SceneObject*> OnShowMushiAskDialog{"OnShowMushiAskDialog"};
inline constexpr Event<> OnShowMushiEndDialog{"OnShowMushiEndDialog"};
inline constexpr Event<Camera*> OnShowWeddingPhotoGraph{"OnShowWeddingPhotoGraph"};
inline constexpr Event<> RefreshChurchMapData{"RefreshChurchMapData"};
inline constexpr Event<> RefreshRoomRing{"RefreshRoomRing"};
inline constexpr Event<> OnWeddingEnd{"OnWeddingEnd"};
inline constexpr Event<> WeddingReturnToRoom{"WeddingReturnToRoom"};

// Presents and currency bars
inline constexpr Event<const GameMSG_S2C_PushPresentInfo&> OnRefreshPresentInfo{"OnRefreshPresentInfo"};
inline constexpr Event<bool> TopSideCurrency_PtStatus{"TopSideCurrency_PtStatus"};
inline constexpr Event<bool> TopSideCurrency_DanceGroypCoinStatus{"TopSideCurrency_DanceGroypCoinStatus"};

// Tasks
inline constexpr Event<> RefreshTaskInfo{"RefreshTaskInfo"};
inline constexpr Event<const GameMsg_S2C_SubmitQuestRes&> SubmitQuestRes{"SubmitQuestRes"};
inline constexpr Event<const GameMsg_S2C_GetQuestRewardRes&> GetActiveBoxRewardRes{"GetActiveBoxRewardRes"};
inline constexpr Event<const GameMsg_S2C_RandQuestRes&> RandQuestRes{"RandQuestRes"};
inline constexpr Event<const GameMsg_S2C_DeleteRandQuestRes&> DeleteRandomTaskRes{"DeleteRandomTaskRes"};
inline constexpr Event<const GameMsg_S2C_RandCoupleQuestRes&> RandomCoupleQuestRes{"RandomCoupleQuestRes"};
inline constexpr Event<const GameMsg_S2C_RefreshCoupleQuestRes&> RefreshCoupleQuestRes{"RefreshCoupleQuestRes"};
inline constexpr Event<KeyCtrl*, bool> RefreshMainTaskShow{"RefreshMainTaskShow"};
inline constexpr Event<RandomItemCtrl*, bool> RefreshRandomStatus{"RefreshRandomStatus"};
inline constexpr Event<> RefreshTaskWndTagStatus{"RefreshTasnkWndTagStatus"};

// Notices, collected music and news flashes
inline constexpr Event<> OnNoticeImageOK{"OnNoticeImageOK"};
inline constexpr Event<const GameMsg_S2C_CollectMusic_ModifyRes&> ModifyCollectMusicRes{"ModifyCollectMusicRes"};
inline constexpr Event<> RefreshMusicPanel{"RefreshMusicPanel"};
inline constexpr Event<Row<Item_t_newsflash>> RefrehNewFlashRightInfo{"RefrehNewFlashRightInfo"};

// Meeting
inline constexpr Event<> RefresMeetUIStatus{"RefresMeetUIStatus"};
inline constexpr Event<> SyncMeetInfo{"SyncMeetInfo"};
inline constexpr Event<u32> MeetChangeStateRes{"MeetChangeStateRes"};
inline constexpr Event<u32> MeetMatchRes{"MeetMatchRes"};
inline constexpr Event<u32> CacelMatchRes{"CacelMatchRes"};
inline constexpr Event<> RefreshMeetTaskInfo{"RefreshMeetTaskInfo"};
inline constexpr Event<> EndCurrMeet{"EndCurrMeet"};
inline constexpr Event<u32> MeetGiveUpRes{"MeetGiveUpRes"};
inline constexpr Event<u32> MeetChangeSexRes{"MeetChangeSexRes"};
inline constexpr Event<> EnterRoomJumpOverLobby{"EnterRoomJumpOverLobby"};
inline constexpr Event<const GameMsg_S2C_Meet_LikeRes&> MeetLikeRes{"MeetLikeRes"};
inline constexpr Event<> MeetNotifyBeLiked{"MeetNotifyBeLiked"};
inline constexpr Event<const GameMsg_S2C_Meet_NotifyMeetRes&> NotifyMeetRes{"NotifyMeetRes"};
inline constexpr Event<> ShowMeetSetEntry{"ShowMeetSetEntry"};

// Babies
inline constexpr Event<u32> Baby_OnClothesChangedRes{"Baby_OnClothesChangedRes"};
inline constexpr Event<> Baby_OnBagChangedRes{"Baby_OnBagChangedRes"};
inline constexpr Event<> Baby_OnBabyInfoChangedRes{"Baby_OnBabyInfoChangedRes"};
inline constexpr Event<u32, u32> Baby_OnExecuteActionRes{"Baby_OnExecuteActionRes"};
inline constexpr Event<> Baby_OnCarryRes{"Baby_OnCarryRes"};
inline constexpr Event<> Baby_OnTravelRes{"Baby_OnTravelRes"};
inline constexpr Event<> Baby_OnStudyRes{"Baby_OnStudyRes"};
inline constexpr Event<> Baby_OnStudySpeedRes{"Baby_OnStudySpeedRes"};
inline constexpr Event<> Baby_OnClickedBabyBed{"Baby_OnClickedBabyBed"};
inline constexpr Event<u32> Baby_OnClickedBabyModel{"Baby_OnClickedBabyModel"};
inline constexpr Event<> Baby_OnClickedFriendBabyModel{"Baby_OnClickedFriendBabyModel"};
inline constexpr Event<u32> Baby_OnGrowToChild{"Baby_OnGrowToChild"};
inline constexpr Event<const Shared<ClientItemData>&> Baby_AddTravelTool{"Baby_AddTravelTool"};
inline constexpr Event<> Baby_ShowFriend{"Baby_ShowFriend"};
inline constexpr Event<> Baby_HideFriend{"Baby_HideFriend"};
inline constexpr Event<const BabyInfo&> Baby_CoupleStartStudy{"Baby_CoupleStartStudy"};
inline constexpr Event<const BabyInfo&> Baby_CoupleSpeedStudy{"Baby_CoupleSpeedStudy"};
inline constexpr Event<> Baby_OnTravelSucRes{"Baby_OnTravelSucRes"};
inline constexpr Event<bool> Baby_IsCanCarryInRoom{"Baby_IsCanCarryInRoom"};

// Open-world rooms: dancing area, stage, deer, NPCs, party rite and wishes
inline constexpr Event<bool> str_ChangeDancingAreaState{"changeDancingAreaState"};
inline constexpr Event<u8> str_MoveToStagePos{"str_MoveToStagePos"};
inline constexpr Event<> JapanDeerInFeedDistance{"JapanDeerInFeedDistance"};
inline constexpr Event<> JapanDeerOutFeedDistance{"JapanDeerOutFeedDistance"};
inline constexpr Event<> JapanDeer_FinishedInteraction{"JapanDeer_FinishedInteraction"};
inline constexpr Event<SceneObject*> JapanDeerClicked{"JapanDeerClicked"};
inline constexpr Event<SceneObject*> OnSpeakToJapanNPC{"OnSpeakToJapanNPC"};
inline constexpr Event<> str_OnPartyRiteOver{"str_OnPartyRiteOver"};
inline constexpr Event<> str_ClickSendWishBtn{"str_ClickSendWishBtn"};
inline constexpr Event<u32, Vec3> str_WishHitCharacter{"str_WishHitCharacter"};

// Courtyard home, skin colour and activities
inline constexpr Event<> RefreshGrowthLine{"RefreshGrowthLine"};
inline constexpr Event<> CourtyardInitRes{"CourtyardInit"};
inline constexpr Event<u8, std::string> ChangeHomeBuildingName{"ChangeHomeBuildingName"};
inline constexpr Event<std::string> ChangeHomeBuildingNameRes{"ChangeHomeBuildingNameRes"};
inline constexpr Event<u8, u32> ChangeHomeSpriteShow{"ChangeHomeSpriteShow"};
inline constexpr Event<u8, u32> ChangeHomeSpriteShowRes{"ChangeHomeSpriteShowRes"};
inline constexpr Event<NewPlayer::Player*, Color> OnPlayerChangeSkinColor{"OnPlayerChangeSkinColor"};

// Only scripts raise these.
inline constexpr Event<Ray> RaySelectRoleUI{"RaySelectRoleUI"};
inline constexpr Event<> SelectRole_CameraGoback{"SelectzRole_CameraGoback"};
inline constexpr Event<> WorldCameraMoveBegin{"WorldCameraMoveBegin"};
inline constexpr Event<> WorldCameraMoveEnd{"WorldCameraMoveEnd"};
inline constexpr Event<> OnShowWorldUI{"OnShowWorldUI"};
inline constexpr Event<> AuditionPerfectComboEnd{"AuditionPerfectComboEnd"};
inline constexpr Event<i32> AuditionModelChangeComboLvl{"AuditionModelChangeComboLvl"};
inline constexpr Event<> BossCloseSkill{"BossCloseSkill"};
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
inline constexpr Event<> OpenAskTreeSignUI{"OpenAskTreeSignUI"};
inline constexpr Event<> PushMsgResetDanceGroupMemberBuildInfo{"PushMsgResetDanceGroupMemberBuildInfo"};
inline constexpr Event<> StartPlayVoiceMsg{"StartPlayVoiceMsg"};
inline constexpr Event<> StopPlayVoiceMsg{"StopPlayVoiceMsg"};
inline constexpr Event<> YunVa_OnRecordingVoiceMsg{"YunVa_OnRecordingVoiceMsg"};
inline constexpr Event<> YunVa_OnStopRecordingVoiceMsg{"YunVa_OnStopRecordingVoiceMsg"};
inline constexpr Event<> YunVa_StartPlayVoiceMsg{"YunVa_StartPlayVoiceMsg"};
inline constexpr Event<> YunVa_StopPlayVoiceMsg{"YunVa_StopPlayVoiceMsg"};
inline constexpr Event<> OnARHit{"OnARHit"};
inline constexpr Event<> NoviceGuide_BeginAuditionDance{"NoviceGuide_BeginAuditionDance"};
inline constexpr Event<> NoviceGuide_EndAuditionDance{"NoviceGuide_EndAuditionDance"};
inline constexpr Event<> RefreshPodexItemSchedule{"RefreshPodexItemSchedule"};
inline constexpr Event<> UnEquipTitleRes{"UnEquipTitleRes"};
inline constexpr Event<> NotifyChangeTitle{"NotifyChangeTitle"};
inline constexpr Event<u32> ShowComeAcrossTaskInfo{"ShowComeAcrossTaskInfo"};
inline constexpr Event<bool> RefreshComeAcrossOverTaskStatus{"RefreshComeAcrossOverTaskStatus"};
inline constexpr Event<> SelfBreatheZero{"SelfBreatheZero"};
inline constexpr Event<> OnActivityGettedOpeningIDs{"OnActivityGettedOpeningIDs"};

} // namespace MessengerEventDef
