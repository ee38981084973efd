/*
 * Lists the sprite traffic: summoning, care, exchange, magic arrays, catching and the small games.
 * A request made with ASK brings the handler for its answer, while one made with SEND brings none.
 * Three reads are split that way: the exchange list, the magic array list and the carry skill
 * reward are requested with SEND, and their results come through the matching registrations at the
 * top. Register before requesting, and register again after RemoveAllSpriteRegisterMsg, because it
 * drops the family's push handlers at once.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

// A declaration is enough here, because SendMsgLuckyDraw uses the type only by reference and
// inside a callback signature. The header therefore needs no include of the slot machine messages,
// but code that builds or reads one does.
struct GameMsg_S2C_GetQVSlotMachineInfoRes;

struct SpriteRequests {
    // These five registrations are what RemoveAllSpriteRegisterMsg is there to undo. A screen that
    // removes them also cuts off any other listener relying on the same family's pushes.
    PUSH(RegPushMsgSpriteSelfSprites, GameMsg_S2C_Sprite_SyncSelfSprites)
    PUSH(RegPushMsgSpriteGetExchangeListRes, GameMsg_S2C_Sprite_GetExchangeListRes)
    PUSH(RegPushMsgSpriteGetMagicArrayListRes, GameMsg_S2C_Sprite_GetMagicArrayListRes)
    PUSH(RegPushMsgSpriteCarrySkillTriggers, GameMsg_S2C_Sprite_CarrySkillTrigger)
    PUSH(RegPushMsgSpriteGetCarrySkillRewardRes, GameMsg_S2C_Sprite_GetCarrySkillRewardRes)
    void RemoveAllSpriteRegisterMsg();
    // SendMsgSpriteChallengeWitch gets its answer through its handler, but
    // SendMsgSpriteChallengeWitchResult and SendMsgSpriteEndCatching take none, so a caller can't
    // wait on them for a confirmation. SendMsgShootSpirit takes a plain score, unlike its
    // neighbours, which take a whole message.
    ASK(SendMsgSpriteSummon, GameMsg_C2S_Sprite_Summon, GameMsg_S2C_Sprite_SummonRes)
    ASK(SendMsgSpriteChangeCarried, GameMsg_C2S_Sprite_ChangeCarried, GameMsg_S2C_Sprite_ChangeCarriedRes)
    ASK(SendMsgSpriteChangeName, GameMsg_C2S_Sprite_ChangeName, GameMsg_S2C_Sprite_ChangeNameRes)
    ASK(SendMsgSpriteFeeding, GameMsg_C2S_Sprite_Feeding, GameMsg_S2C_Sprite_FeedingRes)
    ASK(SendMsgSpriteLevelUp, GameMsg_C2S_Sprite_LevelUp, GameMsg_S2C_Sprite_LevelUpRes)
    ASK(SendMsgSpriteEvolve, GameMsg_C2S_Sprite_Evolve, GameMsg_S2C_Sprite_EvolveRes)
    ASK(SendMsgSpriteHatch, GameMsg_C2S_Sprite_Hatch, GameMsg_S2C_Sprite_HatchRes)
    SEND(SendMsgSpriteGetExchangeList, GameMsg_C2S_Sprite_GetExchangeList)
    ASK(SendMsgSpriteExchangeRefresh, GameMsg_C2S_Sprite_ExchangeRefresh, GameMsg_S2C_Sprite_ExchangeRefreshRes)
    ASK(SendMsgSpriteExchangeUnlock, GameMsg_C2S_Sprite_ExchangeUnlock, GameMsg_S2C_Sprite_ExchangeUnlockRes)
    ASK(SendMsgSpriteExchange, GameMsg_C2S_Sprite_Exchange, GameMsg_S2C_Sprite_ExchangeRes)
    SEND(SendMsgSpriteGetMagicArrayList, GameMsg_C2S_Sprite_GetMagicArrayList)
    ASK(SendMsgSpriteMagicArrayUnlock, GameMsg_C2S_Sprite_MagicArrayUnlock, GameMsg_S2C_Sprite_MagicArrayUnlockRes)
    ASK(SendMsgSpriteMagicArrayReplace, GameMsg_C2S_Sprite_MagicArrayReplace, GameMsg_S2C_Sprite_MagicArrayReplaceRes)
    ASK(SendMsgSpriteMagicArraySpeedUp, GameMsg_C2S_Sprite_MagicArraySpeedUp, GameMsg_S2C_Sprite_MagicArraySpeedUpRes)
    ASK(SendMsgSpriteMagicArrayReceive, GameMsg_C2S_Sprite_MagicArrayReceive, GameMsg_S2C_Sprite_MagicArrayReceiveRes)
    SEND(SendMsgSpriteGetCarrySkillReward, GameMsg_C2S_Sprite_GetCarrySkillReward)
    ASK(SendMsgSpriteCatch, GameMsg_C2S_Sprite_Catch, GameMsg_S2C_Sprite_CatchRes)
    ASK(SendMsgSpriteDoSlotMachine, GameMsg_C2S_Sprite_DoSlotMachine, GameMsg_S2C_Sprite_DoSlotMachineRes)
    ASK(SendMsgSpriteDoSportsMeeting, GameMsg_C2S_Sprite_DoSportsMeeting, GameMsg_S2C_Sprite_DoSportsMeetingRes)
    ASK(SendMsgSpriteSportsBetting, GameMsg_C2S_Sprite_SportsBetting, GameMsg_S2C_Sprite_SportsBettingRes)
    ASK(SendMsgSpriteDoTest, GameMsg_C2S_Sprite_DoTest, GameMsg_S2C_Sprite_DoTestRes)
    ASK(SendMsgSpriteDestinyRandom, GameMsg_C2S_Sprite_DestinyRandom, GameMsg_S2C_Sprite_DestinyRandomRes)
    ASK(SendMsgSpriteDestinyOpenBox, GameMsg_C2S_Sprite_DestinyOpenBox, GameMsg_S2C_Sprite_DestinyOpenBoxRes)
    ASK(SendMsgSpriteChallengeWitch, GameMsg_C2S_Sprite_ChallengeWitch, GameMsg_S2C_Sprite_ChallengeWitchRes)
    SEND(SendMsgSpriteChallengeWitchResult, GameMsg_C2S_Sprite_ChallengeWitchResult)
    SEND(SendMsgSpriteEndCatching, GameMsg_C2S_Sprite_EndCatching)
    ASK(SendMsgSpriteUseStarSkill, GameMsg_C2S_Sprite_UseStarSkill, GameMsg_S2C_Sprite_UseStarSkillRes)
    ASK(SendMsgShootSpirit, GameMsg_C2S_Sprite_ShootSpirit(u32 score), GameMsg_S2C_Sprite_ShootSpiritRes)

    /// Sends only the message's id. The handler is never called; the answer goes to the registered push handler.
    void SendMsgLuckyDraw(
        const GameMsg_S2C_GetQVSlotMachineInfoRes& msg, const Callback<const GameMsg_S2C_GetQVSlotMachineInfoRes&>& handler);
};

} // namespace GMClient
