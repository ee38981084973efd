/*
 * Carries the catching of a spirit, from the first request at a point to its end, along with the
 * star skill. Catch opens it, and the point decides which game follows: slot machine, sports
 * meeting, test, destiny or witch. Each round of a game is one request whose answer tells the
 * result and the tries left; EndCatching closes the whole. The result enums include refusals for a
 * request outside a catch or for the wrong game, so the order of calls matters.
 */
#pragma once
#include "client/protocol/SharedRecords.h"
#include "client/protocol/pets/SpriteMsgType.h"

namespace GMClient {

// Success is 0 in all these enums, hence a fresh answer with m_nRes{} looks like a success until
// it has been read. The other numbers differ from enum to enum: 3 is NoCount for the sports
// meeting but NotEnoughMoney for its betting. Compare a result only with its own enum, and keep
// the order of the names, which fixes the values.
ENUM(ESpriteCatchRes, u8, ESpriteCatchRes_Success, ESpriteCatchRes_NotInSpriteRoom, ESpriteCatchRes_NoRefreshPoint,
    ESpriteCatchRes_InFighting, ESpriteCatchRes_InCatching, ESpriteCatchRes_NoItem)
ENUM(ESpriteDoSlotMachineRes, u8, ESpriteDoSlotMachineRes_Success, ESpriteDoSlotMachineRes_NotInCatching,
    ESpriteDoSlotMachineRes_WrongCatchMode, ESpriteDoSlotMachineRes_NoCount, ESpriteDoSlotMachineRes_NotEnoughMoney)
ENUM(ESpriteDoSportsMeetingRes, u8, ESpriteDoSportsMeetingRes_Success, ESpriteDoSportsMeetingRes_NotInCatching,
    ESpriteDoSportsMeetingRes_WrongCatchMode, ESpriteDoSportsMeetingRes_NoCount, ESpriteDoSportsMeetingRes_NotEnoughMoney)
ENUM(ESpriteSportsBettingRes, u8, ESpriteSportsBettingRes_Success, ESpriteSportsBettingRes_NoClick,
    ESpriteSportsBettingRes_NoCount, ESpriteSportsBettingRes_NotEnoughMoney)
ENUM(ESpriteDoTestRes, u8, ESpriteDoTestRes_Success, ESpriteDoTestRes_NotInCatching, ESpriteDoTestRes_WrongCatchMode,
    ESpriteDoTestRes_NoCount, ESpriteDoTestRes_NotEnoughMoney)
ENUM(ESpriteDestinyRandomRes, u8, ESpriteDestinyRandomRes_Success, ESpriteDestinyRandomRes_NotInCatching,
    ESpriteDestinyRandomRes_WrongCatchMode, ESpriteDestinyRandomRes_IsAlreadyAngel, ESpriteDestinyRandomRes_WrongState,
    ESpriteDestinyRandomRes_NoCount, ESpriteDestinyRandomRes_NotEnoughMoney)
ENUM(ESpriteDestinyOpenBoxRes, u8, ESpriteDestinyOpenBoxRes_Success, ESpriteDestinyOpenBoxRes_NotInCatching,
    ESpriteDestinyOpenBoxRes_WrongCatchMode, ESpriteDestinyOpenBoxRes_NotWin, ESpriteDestinyOpenBoxRes_NoCount,
    ESpriteDestinyOpenBoxRes_NotEnoughMoney)
ENUM(ESpriteChallengeWitchRes, u8, ESpriteChallengeWitchRes_Success, ESpriteChallengeWitchRes_NotInCatching,
    ESpriteChallengeWitchRes_WrongCatchMode, ESpriteChallengeWitchRes_IsWin, ESpriteChallengeWitchRes_NoCount,
    ESpriteChallengeWitchRes_NotEnoughMoney)
ENUM(ESpriteUseStarSkillRes, u8, ESpriteUseStarSkillRes_Success, ESpriteUseStarSkillRes_NotCarrySprite,
    ESpriteUseStarSkillRes_NotEnoughStarLevel, ESpriteUseStarSkillRes_IsUsing, ESpriteUseStarSkillRes_NotUsing,
    ESpriteUseStarSkillRes_NoStarSkill)

/// Begins to catch the spirit at a point. The game that decides it depends on the point.
struct GameMsg_C2S_Sprite_Catch : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_Catch> {
    u16 m_nPoint{};
    FIELDS(m_nPoint)
};
struct GameMsg_S2C_Sprite_CatchRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_CatchRes> {
    // Tells only whether the catch has begun. The game is not named, so the client must know it
    // from the point it sent.
    ESpriteCatchRes m_nRes{};
    FIELDS(m_nRes)
};

// Sends nothing but its type: the server knows the catch in progress, and the outcome is drawn
// there.
struct GameMsg_C2S_Sprite_DoSlotMachine : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_DoSlotMachine> {
    NO_FIELDS
};
struct GameMsg_S2C_Sprite_DoSlotMachineRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_DoSlotMachineRes> {
    ESpriteDoSlotMachineRes m_nRes{};
    u8 m_nRewardLv{};
    // What remains after this round, so assign it and do not count down locally as well.
    u8 m_nLeftCount{};
    std::vector<RewardItemElem> m_listItems;
    FIELDS(m_nRes, m_nRewardLv, m_nLeftCount, m_listItems)
};

struct GameMsg_C2S_Sprite_DoSportsMeeting : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_DoSportsMeeting> {
    NO_FIELDS
};
// Has the same layout as the slot machine's answer but its own result enum, so the two are not
// interchangeable.
struct GameMsg_S2C_Sprite_DoSportsMeetingRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_DoSportsMeetingRes> {
    ESpriteDoSportsMeetingRes m_nRes{};
    u8 m_nRewardLv{};
    u8 m_nLeftCount{};
    std::vector<RewardItemElem> m_listItems;
    FIELDS(m_nRes, m_nRewardLv, m_nLeftCount, m_listItems)
};

/// Asks for an ordeal: a dance with targets.
struct GameMsg_C2S_Sprite_DoTest : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_DoTest> {
    NO_FIELDS
};
// Brings the figures of the dance along with the result; the request itself reports no score.
struct GameMsg_S2C_Sprite_DoTestRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_DoTestRes> {
    ESpriteDoTestRes m_nRes{};
    u8 m_nLeftCount{};
    u16 m_nPerfect{};
    // Signed and 32 bits wide, while the perfect hits and the combo are u16.
    i32 m_nScore{};
    u16 m_nCombo{};
    FIELDS(m_nRes, m_nLeftCount, m_nPerfect, m_nScore, m_nCombo)
};

struct GameMsg_C2S_Sprite_DestinyRandom : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_DestinyRandom> {
    NO_FIELDS
};
// One draw between angel and demon. Once the angel has come, a further draw has its own refusal,
// IsAlreadyAngel.
struct GameMsg_S2C_Sprite_DestinyRandomRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_DestinyRandomRes> {
    ESpriteDestinyRandomRes m_nRes{};
    // False is also the initial value, so look at m_nRes before taking it for the demon.
    bool m_bAngel{}; // else the demon
    u8 m_nLeftCount{};
    FIELDS(m_nRes, m_bAngel, m_nLeftCount)
};

// Follows a won draw: the result enum has NotWin for a box that was not earned.
struct GameMsg_C2S_Sprite_DestinyOpenBox : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_DestinyOpenBox> {
    NO_FIELDS
};
struct GameMsg_S2C_Sprite_DestinyOpenBoxRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_DestinyOpenBoxRes> {
    ESpriteDestinyOpenBoxRes m_nRes{};
    u8 m_nLeftCount{};
    std::vector<RewardItemElem> m_listItems;
    FIELDS(m_nRes, m_nLeftCount, m_listItems)
};

struct GameMsg_C2S_Sprite_ChallengeWitch : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_ChallengeWitch> {
    NO_FIELDS
};
// Only admits the player to the fight. How it ended is told afterwards by ChallengeWitchResult,
// from the client's side.
struct GameMsg_S2C_Sprite_ChallengeWitchRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_ChallengeWitchRes> {
    ESpriteChallengeWitchRes m_nRes{};
    u8 m_nLeftCount{};
    FIELDS(m_nRes, m_nLeftCount)
};

/// Has no answer; nor has the next.
struct GameMsg_C2S_Sprite_ChallengeWitchResult : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_ChallengeWitchResult> {
    // Starts as false, so a message sent without setting it reports a defeat.
    bool m_bWin{};
    FIELDS(m_bWin)
};

// Names no point, because it ends the catch that is in progress.
struct GameMsg_C2S_Sprite_EndCatching : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_EndCatching> {
    NO_FIELDS
};

// One message switches the skill on and off: a number uses it, 0 stops it. The enum has a refusal
// for either case, IsUsing and NotUsing.
struct GameMsg_C2S_Sprite_UseStarSkill : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_UseStarSkill> {
    u8 m_nUsingStarSkill{}; // 0: none
    FIELDS(m_nUsingStarSkill)
};
// The type's name has S2S in it where the others have S2C; search for it in that spelling.
struct GameMsg_S2C_Sprite_UseStarSkillRes : ServerMsg<SpriteMsgType::MSG_S2S_Sprite_UseStarSkillRes> {
    ESpriteUseStarSkillRes m_nRes{};
    u8 m_nUsingStarSkill{};
    FIELDS(m_nRes, m_nUsingStarSkill)
};

struct GameMsg_C2S_Sprite_SportsBetting : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_SportsBetting> {
    u8 m_nBettingTimes{}; // how far the reward is raised
    FIELDS(m_nBettingTimes)
};
// Here the type is spelled with a small c, S2c.
struct GameMsg_S2C_Sprite_SportsBettingRes : ServerMsg<SpriteMsgType::MSG_S2c_Sprite_SportsBettingRes> {
    ESpriteSportsBettingRes m_nRes{};
    u8 m_nTimes{}; // as above
    FIELDS(m_nRes, m_nTimes)
};

struct GameMsg_C2S_Sprite_ShootSpirit : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_ShootSpirit> {
    u8 m_nScore;
    // The score goes out as one byte: 255 is the most it holds, and 256 would become 0.
    explicit GameMsg_C2S_Sprite_ShootSpirit(u32 score = 0) : m_nScore(static_cast<u8>(score)) {}
    FIELDS(m_nScore)
};
// Uses a general message code in place of an enum of its own, and its type carries no Res at the
// end.
struct GameMsg_S2C_Sprite_ShootSpiritRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_ShootSpirit> {
    u32 m_nMsgCode{};
    std::vector<RewardItemElem> m_listItems;
    // What the spirit has left after the shot, to be assigned and not subtracted.
    u8 m_nLeftHp{};
    FIELDS(m_nMsgCode, m_listItems, m_nLeftHp)
};

} // namespace GMClient
