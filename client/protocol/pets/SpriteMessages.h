/*
 * Covers the care of the player's spirits: summoning, naming, feeding, levels, evolution and
 * hatching, then the exchange and the magic array. Requests name an owned spirit by its string id
 * and a kind by a number. Many answers hold just a result, while the changed spirits themselves
 * arrive through SyncSelfSprites, so a handler should take its data from there. Exchange and magic
 * array have list messages for their state, apart from the answers to single actions.
 */
#pragma once
#include "client/protocol/SharedRecords.h"
#include "client/protocol/pets/SpriteMsgType.h"

namespace GMClient {

// Once is 0 and Ten is 1, so the value is a choice and not the number of eggs. In the result enums
// below, Success is 0 and the order of the names fixes the other codes; 1, for instance, is
// NotFoundSprite for feeding but NoItem for a level-up.
ENUM(ESpriteHatchType, u8, ESpriteHatchType_Once, ESpriteHatchType_Ten)
ENUM(ESpriteSummonRes, u8, ESpriteSummonRes_Success, ESpriteSummonRes_NotFoundType, ESpriteSummonRes_NotEnoughItem)
ENUM(ESpriteChangeCarriedRes, u8, ESpriteChangeCarriedRes_Success, ESpriteChangeCarriedRes_NotFoundSprite)
ENUM(ESpriteChangeNameRes, u8, ESpriteChangeNameRes_Success, ESpriteChangeNameRes_EmptyName, ESpriteChangeNameRes_NotFoundSprite,
    ESpriteChangeNameRes_InCD)
ENUM(ESpriteFeedingRes, u8, ESpriteFeedingRes_Success, ESpriteFeedingRes_NotFoundSprite, ESpriteFeedingRes_InvalidItem,
    ESpriteFeedingRes_MaxSatiety, ESpriteFeedingRes_NotEnoughItem)
ENUM(ESpriteLevelUpRes, u8, ESpriteLevelUpRes_Success, ESpriteLevelUpRes_NoItem, ESpriteLevelUpRes_NotFoundSprite,
    ESpriteLevelUpRes_InvalidItem, ESpriteLevelUpRes_NotEnoughItem, ESpriteLevelUpRes_MaxLevel, ESpriteLevelUpRes_NotEnoughGold)
ENUM(ESpriteEvolveRes, u8, ESpriteEvolveRes_Success, ESpriteEvolveRes_NotFoundSprite, ESpriteEvolveRes_MaxStarLevel,
    ESpriteEvolveRes_NoEnoughLevel, ESpriteEvolveRes_NotEnoughMaterial, ESpriteEvolveRes_WrongMaterial,
    ESpriteEvolveRes_NotEnoughGold)
ENUM(ESpriteHatchRes, u8, ESpriteHatchRes_Success, ESpriteHatchRes_NotEnoughMoney)
ENUM(ESpriteExchangeRefreshRes, u8, ESpriteExchangeRefreshRes_Success, ESpriteExchangeRefreshRes_NoCount,
    ESpriteExchangeRefreshRes_NotEnoughMoney)
ENUM(ESpriteExchangeUnlockRes, u8, ESpriteExchangeUnlockRes_Success, ESpriteExchangeUnlockRes_NotFound,
    ESpriteExchangeUnlockRes_NotEnoughMoney)
ENUM(ESpriteExchangeRes, u8, ESpriteExchangeRes_Success, ESpriteExchangeRes_NotFound, ESpriteExchangeRes_Locked,
    ESpriteExchangeRes_NotEnoughItem)
ENUM(ESpriteMagicArrayUnlockRes, u8, ESpriteMagicArrayUnlockRes_Success, ESpriteMagicArrayUnlockRes_NotFoundPos,
    ESpriteMagicArrayUnlockRes_Unlocked, ESpriteMagicArrayUnlockRes_NotEnoughMoney)
ENUM(ESpriteMagicArrayReplaceRes, u8, ESpriteMagicArrayReplaceRes_Success, ESpriteMagicArrayReplaceRes_NotFoundPos,
    ESpriteMagicArrayReplaceRes_Locked, ESpriteMagicArrayReplaceRes_NotReceived, ESpriteMagicArrayReplaceRes_NotFoundSprite,
    ESpriteMagicArrayReplaceRes_NotEnoughStarLevel)
ENUM(ESpriteMagicArraySpeedUpRes, u8, ESpriteMagicArraySpeedUpRes_Success, ESpriteMagicArraySpeedUpRes_NotEnoughMoney)
ENUM(ESpriteMagicArrayReceiveRes, u8, ESpriteMagicArrayReceiveRes_Success, ESpriteMagicArrayReceiveRes_Invalid,
    ESpriteMagicArrayReceiveRes_InCD)

struct SpriteExchangeInfo {
    // The key for unlocking and for exchanging; both answers repeat it, so the matching row can be
    // updated without a new list.
    u16 m_nExchangeID{};
    bool m_bValid{}; // can still be taken
    // Independent of m_bValid: a row can still be on offer and yet need ExchangeUnlock first.
    bool m_bLocked{};
    FIELDS(m_nExchangeID, m_bValid, m_bLocked)
};

// One place of the array. Position and lock are separate from the occupant, so an open place may
// well be empty.
struct SpriteMagicArrayInfo {
    u8 m_nPos{};
    bool m_bLocked{};
    std::string m_strSpriteID; // empty: nobody
    FIELDS(m_nPos, m_bLocked, m_strSpriteID)
};

struct GameMsg_S2C_Sprite_SyncSelfSprites : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_SyncSelfSprites> {
    // Holds only differences, so merge by id: add or replace what is listed, remove what has state
    // 0, and leave the rest. Treating it as the full list would lose every spirit that did not
    // change.
    std::vector<SpriteBase> m_vectSprites; // new or changed ones; with state 0: gone
    FIELDS(m_vectSprites)
};

// Asks by kind, since the spirit has no id of its own before it exists.
struct GameMsg_C2S_Sprite_Summon : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_Summon> {
    u32 m_nTypeID{};
    FIELDS(m_nTypeID)
};
// Does not say which spirit was made; the new one comes as a record in SyncSelfSprites.
struct GameMsg_S2C_Sprite_SummonRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_SummonRes> {
    ESpriteSummonRes m_nRes{};
    FIELDS(m_nRes)
};

/// Another spirit follows the player.
struct GameMsg_C2S_Sprite_ChangeCarried : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_ChangeCarried> {
    // The spirit that is to follow from now on; the one it relieves is not named.
    std::string m_strReplaceID;
    FIELDS(m_strReplaceID)
};
struct GameMsg_S2C_Sprite_ChangeCarriedRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_ChangeCarriedRes> {
    ESpriteChangeCarriedRes m_nRes{};
    FIELDS(m_nRes)
};

struct GameMsg_C2S_Sprite_ChangeName : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_ChangeName> {
    std::string m_strSpriteID;
    std::string m_strName;
    FIELDS(m_strSpriteID, m_strName)
};
// Returns no name, unlike the answer for babies. Besides an unknown spirit, an empty name and one
// changed too soon are refused.
struct GameMsg_S2C_Sprite_ChangeNameRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_ChangeNameRes> {
    ESpriteChangeNameRes m_nRes{};
    FIELDS(m_nRes)
};

/// There is a reward to collect.
struct GameMsg_S2C_Sprite_CarrySkillTrigger : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_CarrySkillTrigger> {
    NO_FIELDS
};

struct GameMsg_C2S_Sprite_GetCarrySkillReward : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_GetCarrySkillReward> {
    NO_FIELDS
};
struct GameMsg_S2C_Sprite_GetCarrySkillRewardRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_GetCarrySkillRewardRes> {
    u32 m_nSpriteTypeID{};
    // Several triggers can be settled by one collection, hence a count.
    u16 m_nTirggerCount{};
    FIELDS(m_nSpriteTypeID, m_nTirggerCount)
};

struct GameMsg_C2S_Sprite_Feeding : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_Feeding> {
    std::string m_strSpriteID;
    // One kind of food per message, with no amount; a level-up, in contrast, takes a list of
    // items.
    u32 m_nItemType{};
    FIELDS(m_strSpriteID, m_nItemType)
};
struct GameMsg_S2C_Sprite_FeedingRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_FeedingRes> {
    ESpriteFeedingRes m_nRes{};
    FIELDS(m_nRes)
};

struct GameMsg_C2S_Sprite_LevelUp : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_LevelUp> {
    std::string m_strSpriteID;
    // Several kinds of items can go into one level-up. An empty list has its own refusal, NoItem,
    // distinct from NotEnoughItem.
    std::vector<RewardItemElem> m_listItem;
    FIELDS(m_strSpriteID, m_listItem)
};
struct GameMsg_S2C_Sprite_LevelUpRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_LevelUpRes> {
    ESpriteLevelUpRes m_nRes{};
    FIELDS(m_nRes)
};

struct GameMsg_C2S_Sprite_Evolve : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_Evolve> {
    std::string m_strSpriteID;
    // Ids of other spirits, which are lost if the evolution succeeds; the spirit that evolves goes
    // into m_strSpriteID and does not belong here.
    std::vector<std::string> m_listOtherSprites; // used up
    FIELDS(m_strSpriteID, m_listOtherSprites)
};
struct GameMsg_S2C_Sprite_EvolveRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_EvolveRes> {
    ESpriteEvolveRes m_nRes{};
    // Names the spirits that went, so the handler can remove them by id. Check m_nRes first.
    std::vector<std::string> m_listOtherSprites; // gone
    FIELDS(m_nRes, m_listOtherSprites)
};

struct GameMsg_C2S_Sprite_Hatch : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_Hatch> {
    ESpriteHatchType m_nHatchType{};
    // Picks the egg; how many are hatched is up to m_nHatchType.
    u8 m_nHatchEgg{};
    FIELDS(m_nHatchType, m_nHatchEgg)
};
struct GameMsg_S2C_Sprite_HatchRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_HatchRes> {
    ESpriteHatchRes m_nRes{};
    // Numbers of 16 bits, not the string ids by which the other messages name a spirit.
    std::vector<u16> m_listHatchID;
    FIELDS(m_nRes, m_listHatchID)
};

struct GameMsg_C2S_Sprite_GetExchangeList : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_GetExchangeList> {
    NO_FIELDS
};
struct GameMsg_S2C_Sprite_GetExchangeListRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_GetExchangeListRes> {
    u8 m_nFreeRefreshCount{};
    // Grows with each refresh, whereas the free count beside it tells how many cost nothing.
    u16 m_nRefreshCount{}; // made so far
    std::vector<SpriteExchangeInfo> m_listExchange;
    FIELDS(m_nFreeRefreshCount, m_nRefreshCount, m_listExchange)
};

struct GameMsg_C2S_Sprite_ExchangeRefresh : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_ExchangeRefresh> {
    NO_FIELDS
};
// Brings no rows: the new offers travel in GetExchangeListRes, so the client has to ask for the
// list after a success.
struct GameMsg_S2C_Sprite_ExchangeRefreshRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_ExchangeRefreshRes> {
    ESpriteExchangeRefreshRes m_nRes{};
    FIELDS(m_nRes)
};

// Opens a locked row but takes nothing from it; the exchange is a second request with the same id.
struct GameMsg_C2S_Sprite_ExchangeUnlock : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_ExchangeUnlock> {
    u16 m_nExchangeID{};
    FIELDS(m_nExchangeID)
};
struct GameMsg_S2C_Sprite_ExchangeUnlockRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_ExchangeUnlockRes> {
    ESpriteExchangeUnlockRes m_nRes{};
    u16 m_nExchangeID{};
    FIELDS(m_nRes, m_nExchangeID)
};

struct GameMsg_C2S_Sprite_Exchange : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_Exchange> {
    u16 m_nExchangeID{};
    FIELDS(m_nExchangeID)
};
// Locked is among the results, so unlocking has to come before the exchange.
struct GameMsg_S2C_Sprite_ExchangeRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_ExchangeRes> {
    ESpriteExchangeRes m_nRes{};
    u16 m_nExchangeID{};
    FIELDS(m_nRes, m_nExchangeID)
};

struct GameMsg_C2S_Sprite_GetMagicArrayList : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_GetMagicArrayList> {
    NO_FIELDS
};
struct GameMsg_S2C_Sprite_GetMagicArrayListRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_GetMagicArrayListRes> {
    // A span and not a clock time: it is right at arrival, and the client has to count it down
    // itself.
    i32 m_nCountDown{}; // seconds until the launch
    std::vector<SpriteMagicArrayInfo> m_listSprites;
    FIELDS(m_nCountDown, m_listSprites)
};

struct GameMsg_C2S_Sprite_MagicArrayUnlock : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_MagicArrayUnlock> {
    u8 m_nPos{};
    FIELDS(m_nPos)
};
// Does not repeat the position, so the handler must remember which place it asked for. A place
// that is open already gives Unlocked, which is a refusal and not the success.
struct GameMsg_S2C_Sprite_MagicArrayUnlockRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_MagicArrayUnlockRes> {
    ESpriteMagicArrayUnlockRes m_nRes{};
    FIELDS(m_nRes)
};

// Sets a spirit on a place. The place must be open and the spirit's star level high enough;
// NotReceived is a further ground for refusal.
struct GameMsg_C2S_Sprite_MagicArrayReplace : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_MagicArrayReplace> {
    u8 m_nPos{};
    std::string m_strReplaceID;
    FIELDS(m_nPos, m_strReplaceID)
};
struct GameMsg_S2C_Sprite_MagicArrayReplaceRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_MagicArrayReplaceRes> {
    ESpriteMagicArrayReplaceRes m_nRes{};
    FIELDS(m_nRes)
};

struct GameMsg_C2S_Sprite_MagicArraySpeedUp : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_MagicArraySpeedUp> {
    // Minutes, while the countdowns are in seconds: 30 here stands for 1800 there.
    i16 m_nReduceTime{}; // minutes
    FIELDS(m_nReduceTime)
};
struct GameMsg_S2C_Sprite_MagicArraySpeedUpRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_MagicArraySpeedUpRes> {
    ESpriteMagicArraySpeedUpRes m_nRes{};
    i16 m_nReduceTime{};
    i16 m_nCalcTime{};
    // The countdown after the cut, ready to be assigned; taking the minutes off once more would
    // count them twice.
    i32 m_nCountDown{}; // seconds until the launch
    FIELDS(m_nRes, m_nReduceTime, m_nCalcTime, m_nCountDown)
};

/// Launches the magic array.
struct GameMsg_C2S_Sprite_MagicArrayReceive : ClientMsg<SpriteMsgType::MSG_C2S_Sprite_MagicArrayReceive> {
    NO_FIELDS
};
// Holds the outcome of one launch and starts the wait for the next. InCD is the refusal for a
// launch that comes before the countdown has run out.
struct GameMsg_S2C_Sprite_MagicArrayReceiveRes : ServerMsg<SpriteMsgType::MSG_S2C_Sprite_MagicArrayReceiveRes> {
    ESpriteMagicArrayReceiveRes m_nRes{};
    i32 m_nCountDown{}; // seconds until the next launch
    std::vector<u16> m_listMagicID;
    FIELDS(m_nRes, m_nCountDown, m_listMagicID)
};

} // namespace GMClient
