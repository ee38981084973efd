/*
 * Declares the typed constants under which room changes travel through the Messenger: each pairs a
 * name with the types of its payload, so a sender and a listener share one declared signature.
 * Server pushes enter ClientRoom, which changes the room model, and then one of these constants
 * carries a short hint to the views. The payload is often just a role id or a seat, and a listener
 * looks up the rest in the model. The constants of RoomEvents belong to the room itself, while
 * those of MessengerEventDef concern the scene around it, such as movement, the camera, chairs and
 * animation cards.
 */
#pragma once
#include "client/core/events/Messenger.h"

// These enums and messages are only declared, which suffices to name them in a signature and keeps
// the protocol headers out. The underlying type must equal that of the real definition, or a file
// that sees both does not compile. Code that reads a message has to include its header.
enum class ERoomTeamColor : int;
enum class RoomRoleMoveType : int;

namespace ClientData {
enum class eSpiritSkillType : int;
}

namespace GMClient {
struct DancingResult;
struct GameMsg_S2C_CreateRoomSuc;
struct GameMsg_S2C_GetRoomListRes;
struct GameMsg_S2C_OnPlayerChangeBeautyInfo;
struct GameMsg_S2C_QuitRoomSuc;
enum class EActionInviteeResponseRes : u8;
enum class EChangeDanceInfoRes : u8;
enum class EChangeRoomHostRes : u8;
enum class EChangeRoomInfoRes : u8;
enum class EChangeRoomRoleStateRes : u8;
enum class EChangeRoomRoleTypeRes : u8;
enum class ECreateRoomRes : u8;
enum class EEnterRoomRes : u8;
enum class EExecuteActionRes : u8;
enum class EKickPlayerRes : u8;
enum class EQuickEnterRoomRes : u8;
enum class EQuitRoomRes : u8;
enum class ERequestToStartRes : u8;
} // namespace GMClient

namespace ClientData {

class RoomPlayerData;

/// The events of rooms, which ClientRoom inherits. Each is broadcast after the room model has been updated.
struct RoomEvents {
    // Tells a view how much of a baby to rebuild. eRest means that none is carried now, eCarried
    // that there was none before, and eChangeModel that another baby or another model has taken
    // the place of the old one.
    CLASS_ENUM(eBabyUpdateState, i32, eNone, eRest, eCarried, eChangeModel, eChangeName, eChangeCloth)

    static constexpr Event<> str_RefreshSelfPlayerInfoInRoom{"RefreshSelfPlayerInfoInRoom"};
    static constexpr Event<const GameMsg_S2C_CreateRoomSuc&> m_StringCallBackCreateRoomSuc{"CallBackCreateRoomSuc"};
    static constexpr Event<ECreateRoomRes> str_CallbackCreateRoomFail{"CreateRoomFail"};
    static constexpr Event<EEnterRoomRes> str_CallbackEnterRoomFail{"EnterRoomFail"};
    // The record is the one the room keeps, not a copy, and its move type has already been fitted
    // to the mount or spirit.
    static constexpr Event<const Shared<RoomPlayerData>&> str_NotifyEnterPlayer{"EnterPlayerHandle"};
    static constexpr Event<EQuickEnterRoomRes> str_CallbackQuickEnterRoomFail{"QuickEnterRoomFail"};
    static constexpr Event<u32> str_CallbackSwitchRoomFail{"SwitchRoomFail"}; // message code
    static constexpr Event<const GameMsg_S2C_QuitRoomSuc&> str_NotifyQuitRoomSucHandle{"QuitRoomSucHandle"};
    static constexpr Event<EQuitRoomRes> str_CallbackQuitRoomFail{"CallBackQuitRoomFailed"};
    static constexpr Event<EKickPlayerRes> str_CallbackKickPlayerFail{"CallbackKickPlayerFail"};
    static constexpr Event<EChangeRoomInfoRes> str_CallbackChangeRoomInfoFail{"CallbackChangeRoomInfoFail"};
    // Two occasions lead here: the host has left and another takes over, or the host role was
    // handed on. It carries no role, so a listener asks the model who the host is now.
    static constexpr Event<> str_NotifyChangeRoomHostSucHandle{"ChangeRoomHostSucHandle"};
    static constexpr Event<EChangeRoomHostRes> str_CallbackChangeRoomHostFail{"CallbackChangeRoomHostFail"};
    static constexpr Event<> str_CallbackChangeDanceInfoSuc{"CallbackChangeRoomDanceInfoSuc"};
    static constexpr Event<EChangeDanceInfoRes> str_CallbackChangeDanceInfoFail{"CallbackChangeRoomDanceInfoFail"};
    // Success comes this way too, and for any participant's change. The bool lets a listener close
    // its own pending request without reacting to the moves of others.
    static constexpr Event<bool, EChangeRoomRoleTypeRes> str_CallbackChangeRoleTypeRes{
        "CallbackChangeRoleTypeFail"}; // bool (the change is the local player's), EChangeRoomRoleTypeRes
    // Stands for a new colour of one dancer as well as for a new team type of the whole room, so a
    // listener rereads all colours.
    static constexpr Event<> str_CallbackChangeTeamColorRes{"CallbackChangeTeamColorRes"};
    // The push for a state change sends Success here only if the local player had asked for it.
    // The changes of others show through str_RefreshRoomPosStatus.
    static constexpr Event<EChangeRoomRoleStateRes> str_CallbackChangeRoleStateRes{"CallbackChangeRoleStateRes"};
    static constexpr Event<ERequestToStartRes> str_CallbackRequestToStartRes{"CallbackRequestToStartRes"};
    static constexpr Event<bool> str_NotifyEnterDancingScene{"EnterDancingSceneHandle"}; // bool (voting open)
    static constexpr Event<> str_NotifyStartDancing{"StartDancingHandle"};
    // The count is the dancer's total in this round so far, not an increment: the third vote
    // arrives as 3.
    static constexpr Event<i32, i32> str_NotifyDancingVote{"DancingVoteHandle"}; // seat position, vote count
    static constexpr Event<u32, u8> str_NotifyDancingUpdateEffect{"DancingUpdateEffect"}; // role id, effect level
    static constexpr Event<const std::vector<DancingResult>&> str_NotifyEndDancing{"EndDancingHandle"};
    static constexpr Event<u32> str_NotifyQuitHalfwayPlayer{"NotifyQuitHalfwayPlayer"}; // role id
    static constexpr Event<> str_NotifyCheckScoreRank{"CheckScoreRank"};
    static constexpr Event<const std::vector<u32>&> str_NotifyDancingKickPlayer{"NotifyDancingKickPlayer"}; // list of role ids
    static constexpr Event<> str_NotifyDancingShowNpc{"NotifyDancingShowNpc"};
    static constexpr Event<> str_NotifyDancingHideNpc{"NotifyDancingHideNpc"};
    static constexpr Event<EActionInviteeResponseRes> str_CallbackActionInviteeResponseRes{"CallbackActionInviteeResponseRes"};
    static constexpr Event<EExecuteActionRes> str_CallbackExecuteActionRes{"str_CallbackExecuteActionRes"};
    static constexpr Event<u32, eSpiritSkillType, eSpiritSkillType> str_NotifyPlayerChangeSpriteUseSkill{
        "str_NotifyRoomSpriteChangeUseSkill"}; // role id, old eSpiritSkillType, new eSpiritSkillType
    // False means that the spirit is of the same type and has at most another name, so its model
    // can stay.
    static constexpr Event<u32, bool> str_NotifyPlayerChangeLeadingSprite{
        "str_NotifyRoomChangeLeadingSprite"}; // role id, bool (the spirit changed)
    static constexpr Event<const GameMsg_S2C_GetRoomListRes&> m_StringResponceQuestLobby{"ResponceQuestLobby"};
    static constexpr Event<u32> str_NotifyQuitPlayerSuc{"QuitPlayerSuc"}; // role id (0 when the seat was empty)
    static constexpr Event<> m_PromoteHost{"PromoteHost"};
    static constexpr Event<> str_RefreshRoomPosStatus{"RefreshRoomPosStatus"};
    static constexpr Event<> str_PushDancingBeatTheTarget{"DancingBeatTheTarget"};
    static constexpr Event<const std::vector<u32>&> str_UpdatePlayerPos{
        "str_UpdatePlayerPos"}; // array of unsigned (the HUD's ranking by role id)
    static constexpr Event<ERoomTeamColor> str_UpdateCouplePlayerPos{"str_UpdateCouplePlayerPos"};
    static constexpr Event<> QuitRoomFun{"QuitRoomFun"};
    static constexpr Event<u32> str_CallbackChangeRolePosLevelFail{"CallbackChangeRolePosLevelFail"}; // error
    static constexpr Event<> str_NotifyChangeRolePosLevelSuc{"NotifyChangeRolePosLevelSuc"};
    static constexpr Event<> str_NotifyStartWeddingSuc{"NotifyStartWeddingSuc"};
    static constexpr Event<u8> str_NotifyChangeStarSignBossSuc{"NotifyChangeStarSignBossSuc"}; // boss id
    // Goes out once the dance and the script of the same room have both arrived, whichever came
    // first.
    static constexpr Event<> str_StarSignBossDanceBegin{"BeginStarSignBoss"};
    /// These carry a role and its ring effect or ring; 0 is none.
    static constexpr Event<u32, u32> str_UpdateEquipedRingEffect{"UpdateEquipedRingEffect"};
    static constexpr Event<u32, u32> str_UpdateEquipedRing{"UpdateEquipedRing"};
    /// The partner has chosen this effect. ClientCouple tells it, and the room model follows.
    static constexpr Event<u32> str_RingNotifyEquipEffect{"RingNotifyEquipEffect"};
    // One push can raise this twice: a baby with a new name and new clothes gives eChangeName and
    // then eChangeCloth.
    static constexpr Event<u32, eBabyUpdateState> str_UpdateRoomBabyInfo{
        "UpdateRoomBabyInfo"}; // role id, ClientRoom.eBabyUpdateState
    // ClientRoom itself listens to this. It writes the model into the local player's carried baby
    // and passes the news on as str_UpdateRoomBabyInfo.
    static constexpr Event<i32> str_UpdateRoomMyBabyInfo{"UpdateRoomMyBabyInfo"}; // baby model id
    static constexpr Event<u32, std::string> str_ShowBabyWord{"str_ShowBabyWord"}; // owner role id, text
    static constexpr Event<bool, u32> str_EnterHotSpringRes{"str_EnterHotSpringRes"}; // bool (entered), daily experience
    static constexpr Event<u32, bool, Vec3> str_NotifyEnterHotSpring{"str_NotifyEnterHotSpring"}; // role id, bool, position
    // Comes from a switch of the view, and also with false when a baby that was in this view is
    // put down or replaced by one that is not.
    static constexpr Event<u32, bool> str_ChangeCarriedBabyView{"str_ChangeCarriedBabyView"}; // role id, bool (baby view)
    static constexpr Event<bool, Vec3> str_ChangeSelfFlightState{"str_ChangeSelfFlightState"}; // bool (flying), position
    static constexpr Event<bool> str_ChangeFlightStateUI{"str_ChangeFlightStateUI"};
    // Raised only when flying begins or ends, as from Walk to Flight. From Flight to SpriteFlight
    // the role keeps flying, and RoomRemotePlayerChangeMoveType may tell it instead.
    static constexpr Event<u32, bool, Vec3> str_ChangeOtherFlightState{
        "str_ChangeOtherFlightState"}; // role id, bool (flying now), position
    static constexpr Event<const GameMsg_S2C_OnPlayerChangeBeautyInfo&> str_NotifyChangePlayerBeautyInfo{
        "str_NotifyChangePlayerBeautyInfo"};
    static constexpr Event<> str_GoBackWaiRoom{"GoBackWaiRoom"}; // The round is over: the room's own scene opens again.
    static constexpr Event<> str_EndGuideDance_New{"str_EndGuideDance_New"};
    static constexpr Event<bool> str_StartGuideBGM{"str_StartGuideBGM"};
};

} // namespace ClientData

namespace MessengerEventDef {

// Sent when a round starts preparing; its counterpart ResetCamState follows when the local player
// has quit the room.
inline constexpr Event<> RecardCamState{"RecardCamState"};
inline constexpr Event<> ResetCamState{"ResetCamState"};
inline constexpr Event<bool> SetRecordShowingUIState{"SetRecordShowingUIState"};
inline constexpr Event<bool> ChangeUnderwaterState{"ChangeUnderwaterState"};
inline constexpr Event<> RefreshSwimmingState{"RefreshSwimmingState"};
inline constexpr Event<> RefreshWaiteRoomBaseInfo{"RefreshWaiteRoomBaseInfo"};
inline constexpr Event<u32> RefreshRoomRoleEquip{"RefreshRoomRoleEquip"};
inline constexpr Event<u32, Vec3> RoomPlayerMove{"RoomPlayerMove"};
// The card, the role that plays it and the target role, which is 0 if nobody joins in. AniCardStop
// has the same order.
inline constexpr Event<u32, u32, u32> RoomPlayerUseAniCard{"RoomPlayerUseAniCard"};
inline constexpr Event<u32, u32> AniCardInvite{"AniCardInvite"};
inline constexpr Event<u32, u32, u32> AniCardStop{"AniCardStop"};
inline constexpr Event<u32, RoomRoleMoveType> RoomRemotePlayerChangeMoveType{"RoomRemotePlayerRideStatusChange"};
inline constexpr Event<RoomRoleMoveType> RoomLocalPlayerChangeMoveType{"RoomLocalPlayerRideStatusChange"};
inline constexpr Event<RoomRoleMoveType> OnChangeLocalBabyMoveType{"OnChangeLocalBabyMoveType"};
inline constexpr Event<Ray> RoomOnClickRay{"RoomOnClickRay"};
// A role and a chair index. It does not say whether the role sat down or got up.
// RoomOnceInterection is for a use that occupies nothing.
inline constexpr Event<u32, u8> ResObjectInterection{"ResObjectInterection"};
inline constexpr Event<u32, u8> RoomOnceInterection{"RoomOnceInterection"};
inline constexpr Event<> Str_LocalPlayerGoToFishSuc{"LocalPlayerGoToFishSuc"};
inline constexpr Event<u8> str_MoveToStagePos{"str_MoveToStagePos"};

} // namespace MessengerEventDef
