/*
 * Defines the messages by which the client breeds, names, carries, feeds and teaches babies, with
 * the server's answers. A request with values takes them through its constructor; an answer gets
 * its members through its field list. Answers usually open with a result code. Those about one
 * baby bring either its id, with any changed values, or a whole BabyInfo, so a handler patches its
 * record in one case and replaces it in the other.
 */
#pragma once
#include "client/protocol/Names.h"
#include "client/protocol/pets/BabyMsgType.h"
#include "client/protocol/pets/BabyRecords.h"

namespace GMClient {

struct GameMsg_C2S_GetBaby : ClientMsg<BabyMsgType::MSG_C2S_GetBaby> {
    NO_FIELDS
};
/// Comes unasked too.
struct GameMsg_S2C_GetBabyRes : ServerMsg<BabyMsgType::MSG_S2C_GetBabyRes> {
    // Keyed by baby id, which is how Fields finds the travelling ones.
    OrderedMap<u32, BabyInfo> m_listBaby;
    u32 m_nShareTime{}; // when the player last shared the album
    u32 m_nGameTime{}; // when he last played with a baby
    u8 m_nGameID{};
    // BabyInfo's own field list leaves isTravel out, so the mark reaches the babies through these
    // ids: with 7 in here, baby 7 gets isTravel once the message has been read.
    std::vector<u32> travelingBabyIdList;
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_BabyBreed : ClientMsg<BabyMsgType::MSG_C2S_BabyBreed> {
    NO_FIELDS
};
struct GameMsg_S2C_BabyBreedRes : ServerMsg<BabyMsgType::MSG_S2C_BabyBreedRes> {
    u32 m_nMsgCode{};
    BabyInfo m_baby;
    FIELDS(m_nMsgCode, m_baby)
};

/// Pays for an earlier birth.
struct GameMsg_C2S_BabyBreedSpeed : ClientMsg<BabyMsgType::MSG_C2S_BabyBreedSpeed> {
    u32 m_nBabyID;
    explicit GameMsg_C2S_BabyBreedSpeed(u32 babyId = 0) : m_nBabyID(babyId) {}
    FIELDS(m_nBabyID)
};
// Brings the new birth time alone, in 32 bits; BabyInfo::m_nTime keeps it in 64.
struct GameMsg_S2C_BabyBreedSpeedRes : ServerMsg<BabyMsgType::MSG_S2C_BabyBreedSpeedRes> {
    u32 m_nMsgCode{};
    u32 m_nBabyID{};
    u32 m_nTime{}; // of birth
    FIELDS(m_nMsgCode, m_nBabyID, m_nTime)
};

/// Items that make a boy likelier, or a girl.
struct GameMsg_C2S_BabyBreedSex : ClientMsg<BabyMsgType::MSG_C2S_BabyBreedSex> {
    u32 m_nBabyID;
    u32 m_nItemID;
    u8 m_nNum;
    // The amount travels in one byte, so num must not exceed 255: the cast keeps the low eight
    // bits, and 300 would become 44.
    explicit GameMsg_C2S_BabyBreedSex(u32 babyId = 0, u32 itemId = 0, u32 num = 0)
        : m_nBabyID(babyId), m_nItemID(itemId), m_nNum(static_cast<u8>(num))
    {}
    FIELDS(m_nBabyID, m_nItemID, m_nNum)
};
struct GameMsg_S2C_BabyBreedSexRes : ServerMsg<BabyMsgType::MSG_S2C_BabyBreedSexRes> {
    u32 m_nMsgCode{};
    u32 m_nBabyID{};
    // The same figure that an embryo keeps in BabyInfo::m_nSex; once the baby is born, that member
    // holds the sex itself.
    u8 m_nMaleRate{}; // percent
    FIELDS(m_nMsgCode, m_nBabyID, m_nMaleRate)
};

struct GameMsg_C2S_BabyBorn : ClientMsg<BabyMsgType::MSG_C2S_BabyBorn> {
    u32 m_nBabyID;
    explicit GameMsg_C2S_BabyBorn(u32 babyId = 0) : m_nBabyID(babyId) {}
    FIELDS(m_nBabyID)
};
struct GameMsg_S2C_BabyBornRes : ServerMsg<BabyMsgType::MSG_S2C_BabyBornRes> {
    u32 m_nMsgCode{};
    BabyInfo m_baby;
    FIELDS(m_nMsgCode, m_baby)
};

// No request pairs with this one, and it has no result code: the id is all that a handler gets for
// dropping the baby.
struct GameMsg_S2C_BabyDeleteRes : ServerMsg<BabyMsgType::MSG_S2C_BabyDeleteRes> {
    u32 m_nBabyID{};
    FIELDS(m_nBabyID)
};

// Replaces a whole record without being asked. isTravel is not among the fields of BabyInfo and
// arrives false, so a handler that overwrites its copy has to carry the old mark over.
struct GameMsg_S2C_UpdateBabyRes : ServerMsg<BabyMsgType::MSG_S2C_UpdateBabyRes> {
    BabyInfo m_baby;
    FIELDS(m_baby)
};

struct GameMsg_C2S_BabyChangeName : ClientMsg<BabyMsgType::MSG_C2S_BabyChangeName> {
    u32 m_nBabyID;
    std::string m_strName;
    explicit GameMsg_C2S_BabyChangeName(u32 babyId = 0, std::string name = {}) : m_nBabyID(babyId), m_strName(std::move(name)) {}
    FIELDS(m_nBabyID, m_strName)
};
// Repeats the name beside the id, so the handler need not remember what it asked for. The name is
// also listed apart from the other fields, as in BabyInfo.
struct GameMsg_S2C_BabyChangeNameRes : ServerMsg<BabyMsgType::MSG_S2C_BabyChangeNameRes> {
    u32 m_nMsgCode{};
    u32 m_nBabyID{};
    std::string m_strName;
    NAMES_AND_FIELDS((m_strName), m_nMsgCode, m_nBabyID, m_strName)
};

/// Begins to forget a baby, or stops it.
struct GameMsg_C2S_BabyForget : ClientMsg<BabyMsgType::MSG_C2S_BabyForget> {
    u32 m_nBabyID;
    bool m_bForget;
    // One message serves both directions: true starts the forgetting, false calls it off.
    explicit GameMsg_C2S_BabyForget(u32 babyId = 0, bool forget = false) : m_nBabyID(babyId), m_bForget(forget) {}
    FIELDS(m_nBabyID, m_bForget)
};
struct GameMsg_S2C_BabyForgetRes : ServerMsg<BabyMsgType::MSG_S2C_BabyForgetRes> {
    u32 m_nMsgCode{};
    u32 m_nBabyID{};
    u32 m_nForgetTime{}; // 0: not to be forgotten
    FIELDS(m_nMsgCode, m_nBabyID, m_nForgetTime)
};

// The flag goes before the id here, while the constructor takes the id first and the answer lists
// it first.
struct GameMsg_C2S_BabyCarry : ClientMsg<BabyMsgType::MSG_C2S_BabyCarry> {
    bool m_bCarry;
    u32 m_nBabyID;
    explicit GameMsg_C2S_BabyCarry(u32 babyId = 0, bool carry = false) : m_bCarry(carry), m_nBabyID(babyId) {}
    FIELDS(m_bCarry, m_nBabyID)
};
struct GameMsg_S2C_BabyCarryRes : ServerMsg<BabyMsgType::MSG_S2C_BabyCarryRes> {
    u32 m_nMsgCode{};
    u32 m_nBabyID{};
    bool m_bCarry{};
    FIELDS(m_nMsgCode, m_nBabyID, m_bCarry)
};

struct GameMsg_S2C_BabyIntimacyRes : ServerMsg<BabyMsgType::MSG_S2C_BabyIntimacyRes> {
    u32 m_nMsgCode{};
    // The keys are babies; in BabyInfo::m_mapIntimacy they are the parents.
    OrderedMap<u32, u32> m_mapIntimacy; // each baby's with the local player
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_BabyFeed : ClientMsg<BabyMsgType::MSG_C2S_BabyFeed> {
    u32 m_nBabyID;
    u32 m_nItemID;
    u8 m_nNum;
    // As with the items for the sex, num has to fit into a byte.
    explicit GameMsg_C2S_BabyFeed(u32 babyId = 0, u32 itemId = 0, u32 num = 0)
        : m_nBabyID(babyId), m_nItemID(itemId), m_nNum(static_cast<u8>(num))
    {}
    FIELDS(m_nBabyID, m_nItemID, m_nNum)
};
// Gives the totals after the meal and not what was added, so they are to be assigned. The stage
// comes along because growth can change it; it is the raw byte that BabyInfo::EnumStage checks.
struct GameMsg_S2C_BabyFeedRes : ServerMsg<BabyMsgType::MSG_S2C_BabyFeedRes> {
    u32 m_nMsgCode{};
    u32 m_nBabyID{};
    u16 m_nTotalValue{};
    u8 m_nStage{};
    FIELDS(m_nMsgCode, m_nBabyID, m_nTotalValue, m_nStage)
};

struct GameMsg_C2S_BabyGame : ClientMsg<BabyMsgType::MSG_C2S_BabyGame> {
    u8 m_nGameID;
    explicit GameMsg_C2S_BabyGame(u32 gameId = 0) : m_nGameID(static_cast<u8>(gameId)) {}
    FIELDS(m_nGameID)
};
// Time and game id are the pair that GameMsg_S2C_GetBabyRes also brings, so both messages can
// refresh the same state.
struct GameMsg_S2C_BabyGameRes : ServerMsg<BabyMsgType::MSG_S2C_BabyGameRes> {
    u32 m_nMsgCode{};
    u32 m_nGameTime{};
    u8 m_nGameID{};
    std::vector<RewardItemElem> m_listReward;
    FIELDS(m_nMsgCode, m_nGameTime, m_nGameID, m_listReward)
};

struct GameMsg_C2S_BabyStudy : ClientMsg<BabyMsgType::MSG_C2S_BabyStudy> {
    u32 m_nBabyID;
    EBabyAbilityType studyType;
    explicit GameMsg_C2S_BabyStudy(u32 babyId = 0, EBabyAbilityType type = {}) : m_nBabyID(babyId), studyType(type) {}
    FIELDS(m_nBabyID, studyType)
};
struct GameMsg_S2C_BabyStudyRes : ServerMsg<BabyMsgType::MSG_S2C_BabyStudyRes> {
    u32 m_nMsgCode{};
    u32 m_nBabyID{};
    u32 m_nFinishTime{};
    // Signed, unlike BabyInfo::m_nValue, which is a u16.
    i16 m_nValue{}; // left after paying for it
    EBabyAbilityType m_nType{};
    FIELDS(m_nMsgCode, m_nBabyID, m_nFinishTime, m_nValue, m_nType)
};

struct GameMsg_C2S_BabyStudySpeed : ClientMsg<BabyMsgType::MSG_C2S_BabyStudySpeed> {
    u32 m_nBabyID;
    u32 m_nItemID;
    EBabyAbilityType studyType;
    explicit GameMsg_C2S_BabyStudySpeed(u32 babyId = 0, u32 itemId = 0, EBabyAbilityType type = {})
        : m_nBabyID(babyId), m_nItemID(itemId), studyType(type)
    {}
    FIELDS(m_nBabyID, m_nItemID, studyType)
};
struct GameMsg_S2C_BabyStudySpeedRes : ServerMsg<BabyMsgType::MSG_S2C_BabyStudySpeedRes> {
    u32 m_nMsgCode{};
    u32 m_nBabyID{};
    EBabyAbilityType m_nType{};
    // The complete ability after the speed-up, with level, experience and finish time; a finish
    // time of 0 says that no study is running.
    BabyAbility m_ability;
    FIELDS(m_nMsgCode, m_nBabyID, m_nType, m_ability)
};

} // namespace GMClient
