/*
 * Numbers the messages exchanged about sprites, in one u16 range that starts at 9216. The names
 * carry the direction, C2S for a request from the client and S2C for what the server sends, and a
 * reply usually stands right after its request. Nothing here describes what a message contains;
 * this is only the set of ids.
 */
#pragma once
#include "client/core/Core.h"

namespace GMClient {

// Only the first value is written out and the rest count up from it: Summon is 9218, SummonRes
// 9219, and the last entry 9274. Inserting or removing an entry in the middle renumbers everything
// after it, so both ends must agree on the order. Odd or even says nothing of direction, since
// SyncSelfSprites and CarrySkillTrigger have no partner and shift the pairs.
ENUM(SpriteMsgType, u16, MSG_SPRITE_BEGIN = 9216, MSG_S2C_Sprite_SyncSelfSprites, MSG_C2S_Sprite_Summon, MSG_S2C_Sprite_SummonRes,
    MSG_C2S_Sprite_ChangeCarried, MSG_S2C_Sprite_ChangeCarriedRes, MSG_C2S_Sprite_ChangeName, MSG_S2C_Sprite_ChangeNameRes,
    MSG_S2C_Sprite_CarrySkillTrigger, MSG_C2S_Sprite_GetCarrySkillReward, MSG_S2C_Sprite_GetCarrySkillRewardRes,
    MSG_C2S_Sprite_Feeding, MSG_S2C_Sprite_FeedingRes, MSG_C2S_Sprite_LevelUp, MSG_S2C_Sprite_LevelUpRes, MSG_C2S_Sprite_Evolve,
    MSG_S2C_Sprite_EvolveRes, MSG_C2S_Sprite_Hatch, MSG_S2C_Sprite_HatchRes, MSG_C2S_Sprite_GetExchangeList,
    MSG_S2C_Sprite_GetExchangeListRes, MSG_C2S_Sprite_ExchangeRefresh, MSG_S2C_Sprite_ExchangeRefreshRes,
    MSG_C2S_Sprite_ExchangeUnlock, MSG_S2C_Sprite_ExchangeUnlockRes, MSG_C2S_Sprite_Exchange, MSG_S2C_Sprite_ExchangeRes,
    MSG_C2S_Sprite_GetMagicArrayList, MSG_S2C_Sprite_GetMagicArrayListRes, MSG_C2S_Sprite_MagicArrayUnlock,
    MSG_S2C_Sprite_MagicArrayUnlockRes, MSG_C2S_Sprite_MagicArrayReplace, MSG_S2C_Sprite_MagicArrayReplaceRes,
    MSG_C2S_Sprite_MagicArraySpeedUp, MSG_S2C_Sprite_MagicArraySpeedUpRes, MSG_C2S_Sprite_MagicArrayReceive,
    MSG_S2C_Sprite_MagicArrayReceiveRes, MSG_C2S_Sprite_Catch, MSG_S2C_Sprite_CatchRes, MSG_C2S_Sprite_DoSlotMachine,
    MSG_S2C_Sprite_DoSlotMachineRes, MSG_C2S_Sprite_DoSportsMeeting, MSG_S2C_Sprite_DoSportsMeetingRes, MSG_C2S_Sprite_DoTest,
    MSG_S2C_Sprite_DoTestRes, MSG_C2S_Sprite_DestinyRandom, MSG_S2C_Sprite_DestinyRandomRes, MSG_C2S_Sprite_DestinyOpenBox,
    MSG_S2C_Sprite_DestinyOpenBoxRes, MSG_C2S_Sprite_ChallengeWitch, MSG_S2C_Sprite_ChallengeWitchRes,
    MSG_C2S_Sprite_ChallengeWitchResult, MSG_C2S_Sprite_EndCatching, MSG_C2S_Sprite_UseStarSkill, MSG_S2S_Sprite_UseStarSkillRes,
    MSG_C2S_Sprite_SportsBetting, MSG_S2c_Sprite_SportsBettingRes, MSG_C2S_Sprite_ShootSpirit, MSG_S2C_Sprite_ShootSpirit)

} // namespace GMClient
