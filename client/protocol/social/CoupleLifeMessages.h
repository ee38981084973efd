/*
 * Covers the daily life of a couple: shared actions, diary, love tree and rings. Requests name an
 * item or hold nothing at all, and the answers bring a message code, sometimes with the updated
 * values. Other server messages arrive without a matching request, such as the full ring state in
 * RingBaseInfo and later changes to its stars or effect. The client keeps that state and applies
 * the smaller updates to it.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/social/CoupleMsgType.h"
#include "client/protocol/social/CoupleRecords.h"

namespace GMClient {

struct RingBaseInfo {
    u16 m_nEquipRingID{};
    u8 m_nEquipEffectID{};
    u16 m_nCoupleRingStar{};
    bool m_bRequestDivorce{};
    // A time of 0 is reserved for no divorce, so test for it before treating the value as a
    // moment.
    u32 m_nDivorceTime{}; // of the pending divorce; 0: none
    std::string m_strCoupleName;
    // A vector in spite of its name, so the type itself doesn't keep duplicates out.
    std::vector<u16> m_setRingID;
    NAMES_AND_FIELDS((m_strCoupleName), m_nEquipRingID, m_nEquipEffectID, m_nCoupleRingStar, m_bRequestDivorce, m_nDivorceTime,
        m_strCoupleName, m_setRingID)
};

/// Actions that are new or have changed.
struct GameMsg_S2C_CoupleAction_Sync : ServerMsg<CoupleMsgType::GameMsg_S2C_CoupleAction_Sync> {
    // Holds only the differences, so entries that are not listed stay as they are. Removal has its
    // own message.
    std::vector<CoupleAction> m_listActions;
    FIELDS(m_listActions)
};

struct GameMsg_S2C_CoupleAction_Remove : ServerMsg<CoupleMsgType::GameMsg_S2C_CoupleAction_Remove> {
    // Only ids are needed to drop actions the client already has.
    std::vector<u32> m_setIDs;
    FIELDS(m_setIDs)
};

struct GameMsg_C2S_CoupleAction_ChangeState : ClientMsg<CoupleMsgType::GameMsg_C2S_CoupleAction_ChangeState> {
    u32 m_nActionID;
    bool m_bUse;
    // The default arguments let the type be built without values, as a receiver needs, and
    // explicit stops a plain number from turning into a message by accident. The members have no
    // initialisers because this constructor sets both.
    explicit GameMsg_C2S_CoupleAction_ChangeState(u32 actionId = 0, bool use = false) : m_nActionID(actionId), m_bUse(use) {}
    FIELDS(m_nActionID, m_bUse)
};
// Has no action id, so the client must remember which action it asked to change.
struct GameMsg_S2C_CoupleAction_ChangeStateRes : ResultMsg<CoupleMsgType::GameMsg_S2C_CoupleAction_ChangeStateRes> {};

struct GameMsg_C2S_CoupleDiary_CheckIn : ClientMsg<CoupleMsgType::MSG_C2S_CoupleDiary_CheckIn> {
    NO_FIELDS
};
// Names the role that checked in, because either partner may have done it. The count and the
// intimacy are running values that replace the old ones.
struct GameMsg_S2C_CoupleDiary_CheckInRes : ServerMsg<CoupleMsgType::MSG_S2C_CoupleDiary_CheckInRes> {
    u32 m_nMsgCode{};
    u32 m_nRoleID{}; // who checked in
    u32 m_bCheckInTime{}; // and when
    u32 m_nCheckInCount{};
    u32 m_nAccumIntimacy{};
    FIELDS(m_nMsgCode, m_nRoleID, m_bCheckInTime, m_nCheckInCount, m_nAccumIntimacy)
};

/// May the player publish an entry? Its text goes to the diary service.
struct GameMsg_C2S_CoupleDiary_Publish : ClientMsg<CoupleMsgType::MSG_C2S_CoupleDiary_Publish> {
    // Goes out before the text is sent to the service. The answer returns a code and the number of
    // entries published.
    NO_FIELDS
};
struct GameMsg_S2C_CoupleDiary_PublishRes : ServerMsg<CoupleMsgType::MSG_S2C_CoupleDiary_PublishRes> {
    u32 m_nMsgCode{};
    u8 m_nPublishCount{}; // today
    FIELDS(m_nMsgCode, m_nPublishCount)
};

// Brings the whole diary along with today's count, where GameMsg_S2C_CoupleDiary_PublishRes
// updates the count alone.
struct GameMsg_S2C_CoupleDiary_SynInfo : ServerMsg<CoupleMsgType::MSG_S2C_CoupleDiary_SynInfo> {
    u8 m_nPublishCount{}; // today
    CoupleDiary m_coupleDairy;
    FIELDS(m_nPublishCount, m_coupleDairy)
};

/// Waters the love tree.
struct GameMsg_C2S_WaterMarryTree : ClientMsg<CoupleMsgType::MSG_C2S_WaterMarryTree> {
    // How many times to water; as a u8 it can't go above 255 in one request, and the default is 0.
    u8 count{};
    FIELDS(count)
};
struct GameMsg_S2C_WaterMarryTreeRes : ServerMsg<CoupleMsgType::MSG_S2C_WaterMarryTreeRes> {
    u32 code{};
    // The reward comes in the same answer as the code, so check the code before showing the list.
    std::vector<RewardItemElem> rewardList;
    FIELDS(code, rewardList)
};

// Sends the full ring state at once. The star and effect messages below update single members of
// it.
struct GameMsg_S2C_Ring_SyncInfo : ServerMsg<CoupleMsgType::MSG_S2C_Ring_SyncInfo> {
    RingBaseInfo m_ringInfo;
    FIELDS(m_ringInfo)
};

struct GameMsg_C2S_Ring_Equip : ClientMsg<CoupleMsgType::MSG_C2S_Ring_Equip> {
    u16 m_nRingID{};
    FIELDS(m_nRingID)
};
struct GameMsg_S2C_Ring_EquipRes : ResultMsg<CoupleMsgType::MSG_S2C_Ring_EquipRes> {};

struct GameMsg_C2S_Ring_LevelUp : ClientMsg<CoupleMsgType::MSG_C2S_Ring_LevelUp> {
    u16 m_nRingID{};
    FIELDS(m_nRingID)
};
struct GameMsg_S2C_Ring_LevelUpRes : ResultMsg<CoupleMsgType::MSG_S2C_Ring_LevelUpRes> {};

struct GameMsg_S2C_Ring_NotifyStarChange : ServerMsg<CoupleMsgType::MSG_S2C_Ring_NotifyStarChange> {
    // The same value as m_nCoupleRingStar in RingBaseInfo. It is the new number of stars, not the
    // difference.
    u16 m_nCoupleRingStar{};
    FIELDS(m_nCoupleRingStar)
};

struct GameMsg_C2S_Ring_EquipEffect : ClientMsg<CoupleMsgType::MSG_C2S_Ring_EquipEffect> {
    u8 m_nEffectID{};
    FIELDS(m_nEffectID)
};
// Returns the effect id with the code, unlike the plain result for equipping a ring, so the client
// needn't recall its request.
struct GameMsg_S2C_Ring_EquipEffectRes : ServerMsg<CoupleMsgType::MSG_S2C_Ring_EquipEffectRes> {
    u32 m_nMsgCode{};
    u8 effectId{};
    FIELDS(m_nMsgCode, effectId)
};

// Tells of an equipped effect without a code, since it reports a change and doesn't answer a
// request.
struct GameMsg_S2C_Ring_NotifyEquipEffect : ServerMsg<CoupleMsgType::MSG_S2C_Ring_NotifyEquipEffect> {
    u8 m_nEffectID{};
    FIELDS(m_nEffectID)
};

struct GameMsg_C2S_Ring_KeepLevel : ClientMsg<CoupleMsgType::MSG_C2S_Ring_KeepLevel> {
    // Sends the wanted setting, not a toggle, so sending it twice asks for the same thing.
    bool m_bKeepLevel{};
    FIELDS(m_bKeepLevel)
};
struct GameMsg_S2C_Ring_KeepLevelRes : ResultMsg<CoupleMsgType::MSG_S2C_Ring_KeepLevelRes> {};

} // namespace GMClient
