#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_C2S_Sprite_Catch;
struct GameMsg_C2S_Sprite_ChallengeWitch;
struct GameMsg_C2S_Sprite_ChallengeWitchResult;
struct GameMsg_C2S_Sprite_ChangeCarried;
struct GameMsg_C2S_Sprite_ChangeName;
struct GameMsg_C2S_Sprite_DestinyOpenBox;
struct GameMsg_C2S_Sprite_DestinyRandom;
struct GameMsg_C2S_Sprite_DoSlotMachine;
struct GameMsg_C2S_Sprite_DoSportsMeeting;
struct GameMsg_C2S_Sprite_DoTest;
struct GameMsg_C2S_Sprite_EndCatching;
struct GameMsg_C2S_Sprite_Evolve;
struct GameMsg_C2S_Sprite_Exchange;
struct GameMsg_C2S_Sprite_ExchangeRefresh;
struct GameMsg_C2S_Sprite_ExchangeUnlock;
struct GameMsg_C2S_Sprite_Feeding;
struct GameMsg_C2S_Sprite_GetCarrySkillReward;
struct GameMsg_C2S_Sprite_GetExchangeList;
struct GameMsg_C2S_Sprite_GetMagicArrayList;
struct GameMsg_C2S_Sprite_Hatch;
struct GameMsg_C2S_Sprite_LevelUp;
struct GameMsg_C2S_Sprite_MagicArrayReceive;
struct GameMsg_C2S_Sprite_MagicArrayReplace;
struct GameMsg_C2S_Sprite_MagicArraySpeedUp;
struct GameMsg_C2S_Sprite_MagicArrayUnlock;
struct GameMsg_C2S_Sprite_SportsBetting;
struct GameMsg_C2S_Sprite_Summon;
struct GameMsg_C2S_Sprite_UseStarSkill;
struct GameMsg_S2C_GetQVSlotMachineInfoRes;
struct GameMsg_S2C_Sprite_CarrySkillTrigger;
struct GameMsg_S2C_Sprite_CatchRes;
struct GameMsg_S2C_Sprite_ChallengeWitchRes;
struct GameMsg_S2C_Sprite_ChangeCarriedRes;
struct GameMsg_S2C_Sprite_ChangeNameRes;
struct GameMsg_S2C_Sprite_DestinyOpenBoxRes;
struct GameMsg_S2C_Sprite_DestinyRandomRes;
struct GameMsg_S2C_Sprite_DoSlotMachineRes;
struct GameMsg_S2C_Sprite_DoSportsMeetingRes;
struct GameMsg_S2C_Sprite_DoTestRes;
struct GameMsg_S2C_Sprite_EvolveRes;
struct GameMsg_S2C_Sprite_ExchangeRefreshRes;
struct GameMsg_S2C_Sprite_ExchangeRes;
struct GameMsg_S2C_Sprite_ExchangeUnlockRes;
struct GameMsg_S2C_Sprite_FeedingRes;
struct GameMsg_S2C_Sprite_GetCarrySkillRewardRes;
struct GameMsg_S2C_Sprite_GetExchangeListRes;
struct GameMsg_S2C_Sprite_GetMagicArrayListRes;
struct GameMsg_S2C_Sprite_HatchRes;
struct GameMsg_S2C_Sprite_LevelUpRes;
struct GameMsg_S2C_Sprite_MagicArrayReceiveRes;
struct GameMsg_S2C_Sprite_MagicArrayReplaceRes;
struct GameMsg_S2C_Sprite_MagicArraySpeedUpRes;
struct GameMsg_S2C_Sprite_MagicArrayUnlockRes;
struct GameMsg_S2C_Sprite_ShootSpiritRes;
struct GameMsg_S2C_Sprite_SportsBettingRes;
struct GameMsg_S2C_Sprite_SummonRes;
struct GameMsg_S2C_Sprite_SyncSelfSprites;
struct GameMsg_S2C_Sprite_UseStarSkillRes;

struct SpriteMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Sprite_SyncSelfSprites> onPushMsgSpriteSelfSprites;
    MsgSlot<GameMsg_S2C_Sprite_CarrySkillTrigger> onPushMsgSpriteCarrySkillTrigger;
    MsgSlot<GameMsg_S2C_Sprite_SummonRes> onSpriteSummonResCallback;
    MsgSlot<GameMsg_S2C_Sprite_ChangeCarriedRes> onSpriteChangeCarriedResCallback;
    MsgSlot<GameMsg_S2C_Sprite_ChangeNameRes> onSpriteChangeNameResCallback;
    MsgSlot<GameMsg_S2C_Sprite_FeedingRes> onSpriteFeedingResCallback;
    MsgSlot<GameMsg_S2C_Sprite_LevelUpRes> onSpriteLevelUpResCallback;
    MsgSlot<GameMsg_S2C_Sprite_EvolveRes> onSpriteEvolveResCallback;
    MsgSlot<GameMsg_S2C_Sprite_HatchRes> onSpriteHatchResCallback;
    MsgSlot<GameMsg_S2C_Sprite_GetExchangeListRes> onSpriteGetExchangeListResCallback;
    MsgSlot<GameMsg_S2C_Sprite_ExchangeRefreshRes> onSpriteExchangeRefreshResCallback;
    MsgSlot<GameMsg_S2C_Sprite_ExchangeUnlockRes> onSpriteExchangeUnlockResCallback;
    MsgSlot<GameMsg_S2C_Sprite_ExchangeRes> onSpriteExchangeResCallback;
    MsgSlot<GameMsg_S2C_Sprite_GetMagicArrayListRes> onSpriteGetMagicArrayListResCallback;
    MsgSlot<GameMsg_S2C_Sprite_MagicArrayUnlockRes> onSpriteMagicArrayUnlockResCallback;
    MsgSlot<GameMsg_S2C_Sprite_MagicArrayReplaceRes> onSpriteMagicArrayReplaceResCallback;
    MsgSlot<GameMsg_S2C_Sprite_MagicArraySpeedUpRes> onSpriteMagicArraySpeedUpResCallback;
    MsgSlot<GameMsg_S2C_Sprite_MagicArrayReceiveRes> onSpriteMagicArrayReceiveResCallback;
    MsgSlot<GameMsg_S2C_Sprite_GetCarrySkillRewardRes> onSpriteGetCarrySkillRewardResCallback;
    MsgSlot<GameMsg_S2C_Sprite_CatchRes> onSpriteCatchResCallback;
    MsgSlot<GameMsg_S2C_Sprite_DoSlotMachineRes> onSpriteDoSlotMachineCallback;
    MsgSlot<GameMsg_S2C_Sprite_DoSportsMeetingRes> onSpriteDoSportsMeetingCallback;
    MsgSlot<GameMsg_S2C_Sprite_SportsBettingRes> onSpriteSportsBettingCallback;
    MsgSlot<GameMsg_S2C_Sprite_DoTestRes> onSpriteDoTestCallback;
    MsgSlot<GameMsg_S2C_Sprite_DestinyRandomRes> onSpriteDestinyRandomCallback;
    MsgSlot<GameMsg_S2C_Sprite_DestinyOpenBoxRes> onSpriteDestinyOpenBoxCallback;
    MsgSlot<GameMsg_S2C_Sprite_ChallengeWitchRes> onSpriteChallengeWithchResCallback;
    MsgSlot<GameMsg_S2C_Sprite_UseStarSkillRes> onSpriteUseStarSkillCallback;
    MsgSlot<GameMsg_S2C_Sprite_ShootSpiritRes> OnShootSpiritRes;

    SpriteMsgProgresser();
};

class SpriteRequests {
public:
    void RegPushMsgSpriteSelfSprites(Callback<const GameMsg_S2C_Sprite_SyncSelfSprites&> handler);
    void RegPushMsgSpriteGetExchangeListRes(Callback<const GameMsg_S2C_Sprite_GetExchangeListRes&> handler);
    void RegPushMsgSpriteGetMagicArrayListRes(Callback<const GameMsg_S2C_Sprite_GetMagicArrayListRes&> handler);
    void RegPushMsgSpriteCarrySkillTriggers(Callback<const GameMsg_S2C_Sprite_CarrySkillTrigger&> handler);
    void RegPushMsgSpriteGetCarrySkillRewardRes(Callback<const GameMsg_S2C_Sprite_GetCarrySkillRewardRes&> handler);
    void RemoveAllSpriteRegisterMsg();
    void SendMsgSpriteSummon(const GameMsg_C2S_Sprite_Summon& msg, Callback<const GameMsg_S2C_Sprite_SummonRes&> handler);
    void SendMsgSpriteChangeCarried(
        const GameMsg_C2S_Sprite_ChangeCarried& msg, Callback<const GameMsg_S2C_Sprite_ChangeCarriedRes&> handler);
    void SendMsgSpriteChangeName(
        const GameMsg_C2S_Sprite_ChangeName& msg, Callback<const GameMsg_S2C_Sprite_ChangeNameRes&> handler);
    void SendMsgSpriteFeeding(const GameMsg_C2S_Sprite_Feeding& msg, Callback<const GameMsg_S2C_Sprite_FeedingRes&> handler);
    void SendMsgSpriteLevelUp(const GameMsg_C2S_Sprite_LevelUp& msg, Callback<const GameMsg_S2C_Sprite_LevelUpRes&> handler);
    void SendMsgSpriteEvolve(const GameMsg_C2S_Sprite_Evolve& msg, Callback<const GameMsg_S2C_Sprite_EvolveRes&> handler);
    void SendMsgSpriteHatch(const GameMsg_C2S_Sprite_Hatch& msg, Callback<const GameMsg_S2C_Sprite_HatchRes&> handler);
    void SendMsgSpriteGetExchangeList(const GameMsg_C2S_Sprite_GetExchangeList& msg);
    void SendMsgSpriteExchangeRefresh(
        const GameMsg_C2S_Sprite_ExchangeRefresh& msg, Callback<const GameMsg_S2C_Sprite_ExchangeRefreshRes&> handler);
    void SendMsgSpriteExchangeUnlock(
        const GameMsg_C2S_Sprite_ExchangeUnlock& msg, Callback<const GameMsg_S2C_Sprite_ExchangeUnlockRes&> handler);
    void SendMsgSpriteExchange(const GameMsg_C2S_Sprite_Exchange& msg, Callback<const GameMsg_S2C_Sprite_ExchangeRes&> handler);
    void SendMsgSpriteGetMagicArrayList(const GameMsg_C2S_Sprite_GetMagicArrayList& msg);
    void SendMsgSpriteMagicArrayUnlock(
        const GameMsg_C2S_Sprite_MagicArrayUnlock& msg, Callback<const GameMsg_S2C_Sprite_MagicArrayUnlockRes&> handler);
    void SendMsgSpriteMagicArrayReplace(
        const GameMsg_C2S_Sprite_MagicArrayReplace& msg, Callback<const GameMsg_S2C_Sprite_MagicArrayReplaceRes&> handler);
    void SendMsgSpriteMagicArraySpeedUp(
        const GameMsg_C2S_Sprite_MagicArraySpeedUp& msg, Callback<const GameMsg_S2C_Sprite_MagicArraySpeedUpRes&> handler);
    void SendMsgSpriteMagicArrayReceive(
        const GameMsg_C2S_Sprite_MagicArrayReceive& msg, Callback<const GameMsg_S2C_Sprite_MagicArrayReceiveRes&> handler);
    void SendMsgSpriteGetCarrySkillReward(const GameMsg_C2S_Sprite_GetCarrySkillReward& msg);
    void SendMsgSpriteCatch(const GameMsg_C2S_Sprite_Catch& msg, Callback<const GameMsg_S2C_Sprite_CatchRes&> handler);
    void SendMsgSpriteDoSlotMachine(
        const GameMsg_C2S_Sprite_DoSlotMachine& msg, Callback<const GameMsg_S2C_Sprite_DoSlotMachineRes&> handler);
    void SendMsgSpriteDoSportsMeeting(
        const GameMsg_C2S_Sprite_DoSportsMeeting& msg, Callback<const GameMsg_S2C_Sprite_DoSportsMeetingRes&> handler);
    void SendMsgSpriteSportsBetting(
        const GameMsg_C2S_Sprite_SportsBetting& msg, Callback<const GameMsg_S2C_Sprite_SportsBettingRes&> handler);
    void SendMsgSpriteDoTest(const GameMsg_C2S_Sprite_DoTest& msg, Callback<const GameMsg_S2C_Sprite_DoTestRes&> handler);
    void SendMsgSpriteDestinyRandom(
        const GameMsg_C2S_Sprite_DestinyRandom& msg, Callback<const GameMsg_S2C_Sprite_DestinyRandomRes&> handler);
    void SendMsgSpriteDestinyOpenBox(
        const GameMsg_C2S_Sprite_DestinyOpenBox& msg, Callback<const GameMsg_S2C_Sprite_DestinyOpenBoxRes&> handler);
    void SendMsgSpriteChallengeWitch(
        const GameMsg_C2S_Sprite_ChallengeWitch& msg, Callback<const GameMsg_S2C_Sprite_ChallengeWitchRes&> handler);
    void SendMsgSpriteChallengeWitchResult(const GameMsg_C2S_Sprite_ChallengeWitchResult& msg);
    void SendMsgSpriteEndCatching(const GameMsg_C2S_Sprite_EndCatching& msg);
    void SendMsgSpriteUseStarSkill(
        const GameMsg_C2S_Sprite_UseStarSkill& msg, Callback<const GameMsg_S2C_Sprite_UseStarSkillRes&> handler);
    void SendMsgShootSpirit(u32 score, Callback<const GameMsg_S2C_Sprite_ShootSpiritRes&> handler);

    /// Sends only the message's id. The handler is never called; the answer goes to the registered push handler.
    void SendMsgLuckyDraw(
        const GameMsg_S2C_GetQVSlotMachineInfoRes& msg, const Callback<const GameMsg_S2C_GetQVSlotMachineInfoRes&>& handler);
};

} // namespace GMClient
