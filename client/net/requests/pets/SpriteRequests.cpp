#include "client/net/requests/pets/SpriteRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/pets/SpriteMessages.h"

namespace GMClient {

namespace {

/// Goes out under the id of an answer, without a body.
struct LuckyDraw : ClientMsg<GameMsgType::MSG_S2C_GetQVSlotMachineInfoRes> {
    NO_FIELDS
};

} // namespace

SpriteMsgProgresser::SpriteMsgProgresser()
    : FamilyProcesser("SpriteMsgProgresser", 36,
          {&onPushMsgSpriteSelfSprites, &onPushMsgSpriteCarrySkillTrigger, &onSpriteSummonResCallback,
              &onSpriteChangeCarriedResCallback, &onSpriteChangeNameResCallback, &onSpriteFeedingResCallback,
              &onSpriteLevelUpResCallback, &onSpriteEvolveResCallback, &onSpriteHatchResCallback,
              &onSpriteGetExchangeListResCallback, &onSpriteExchangeRefreshResCallback, &onSpriteExchangeUnlockResCallback,
              &onSpriteExchangeResCallback, &onSpriteGetMagicArrayListResCallback, &onSpriteMagicArrayUnlockResCallback,
              &onSpriteMagicArrayReplaceResCallback, &onSpriteMagicArraySpeedUpResCallback, &onSpriteMagicArrayReceiveResCallback,
              &onSpriteGetCarrySkillRewardResCallback, &onSpriteCatchResCallback, &onSpriteDoSlotMachineCallback,
              &onSpriteDoSportsMeetingCallback, &onSpriteSportsBettingCallback, &onSpriteDoTestCallback,
              &onSpriteDestinyRandomCallback, &onSpriteDestinyOpenBoxCallback, &onSpriteChallengeWithchResCallback,
              &onSpriteUseStarSkillCallback, &OnShootSpiritRes})
{}

void SpriteRequests::RegPushMsgSpriteSelfSprites(Callback<const GameMsg_S2C_Sprite_SyncSelfSprites&> handler)
{
    CGameClient::Listen(&SpriteMsgProgresser::onPushMsgSpriteSelfSprites, std::move(handler));
}

void SpriteRequests::RegPushMsgSpriteGetExchangeListRes(Callback<const GameMsg_S2C_Sprite_GetExchangeListRes&> handler)
{
    CGameClient::Listen(&SpriteMsgProgresser::onSpriteGetExchangeListResCallback, std::move(handler));
}

void SpriteRequests::RegPushMsgSpriteGetMagicArrayListRes(Callback<const GameMsg_S2C_Sprite_GetMagicArrayListRes&> handler)
{
    CGameClient::Listen(&SpriteMsgProgresser::onSpriteGetMagicArrayListResCallback, std::move(handler));
}

void SpriteRequests::RegPushMsgSpriteCarrySkillTriggers(Callback<const GameMsg_S2C_Sprite_CarrySkillTrigger&> handler)
{
    CGameClient::Listen(&SpriteMsgProgresser::onPushMsgSpriteCarrySkillTrigger, std::move(handler));
}

void SpriteRequests::RegPushMsgSpriteGetCarrySkillRewardRes(Callback<const GameMsg_S2C_Sprite_GetCarrySkillRewardRes&> handler)
{
    CGameClient::Listen(&SpriteMsgProgresser::onSpriteGetCarrySkillRewardResCallback, std::move(handler));
}

void SpriteRequests::RemoveAllSpriteRegisterMsg()
{
    CGameClient::Forget(&SpriteMsgProgresser::onPushMsgSpriteSelfSprites,
        &SpriteMsgProgresser::onSpriteGetExchangeListResCallback, &SpriteMsgProgresser::onSpriteGetMagicArrayListResCallback,
        &SpriteMsgProgresser::onPushMsgSpriteCarrySkillTrigger, &SpriteMsgProgresser::onSpriteGetCarrySkillRewardResCallback);
}

void SpriteRequests::SendMsgSpriteSummon(
    const GameMsg_C2S_Sprite_Summon& msg, Callback<const GameMsg_S2C_Sprite_SummonRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteSummonResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteChangeCarried(
    const GameMsg_C2S_Sprite_ChangeCarried& msg, Callback<const GameMsg_S2C_Sprite_ChangeCarriedRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteChangeCarriedResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteChangeName(
    const GameMsg_C2S_Sprite_ChangeName& msg, Callback<const GameMsg_S2C_Sprite_ChangeNameRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteChangeNameResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteFeeding(
    const GameMsg_C2S_Sprite_Feeding& msg, Callback<const GameMsg_S2C_Sprite_FeedingRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteFeedingResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteLevelUp(
    const GameMsg_C2S_Sprite_LevelUp& msg, Callback<const GameMsg_S2C_Sprite_LevelUpRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteLevelUpResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteEvolve(
    const GameMsg_C2S_Sprite_Evolve& msg, Callback<const GameMsg_S2C_Sprite_EvolveRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteEvolveResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteHatch(const GameMsg_C2S_Sprite_Hatch& msg, Callback<const GameMsg_S2C_Sprite_HatchRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteHatchResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteGetExchangeList(const GameMsg_C2S_Sprite_GetExchangeList& msg) { CGameClient::Request(msg); }

void SpriteRequests::SendMsgSpriteExchangeRefresh(
    const GameMsg_C2S_Sprite_ExchangeRefresh& msg, Callback<const GameMsg_S2C_Sprite_ExchangeRefreshRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteExchangeRefreshResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteExchangeUnlock(
    const GameMsg_C2S_Sprite_ExchangeUnlock& msg, Callback<const GameMsg_S2C_Sprite_ExchangeUnlockRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteExchangeUnlockResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteExchange(
    const GameMsg_C2S_Sprite_Exchange& msg, Callback<const GameMsg_S2C_Sprite_ExchangeRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteExchangeResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteGetMagicArrayList(const GameMsg_C2S_Sprite_GetMagicArrayList& msg)
{
    CGameClient::Request(msg);
}

void SpriteRequests::SendMsgSpriteMagicArrayUnlock(
    const GameMsg_C2S_Sprite_MagicArrayUnlock& msg, Callback<const GameMsg_S2C_Sprite_MagicArrayUnlockRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteMagicArrayUnlockResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteMagicArrayReplace(
    const GameMsg_C2S_Sprite_MagicArrayReplace& msg, Callback<const GameMsg_S2C_Sprite_MagicArrayReplaceRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteMagicArrayReplaceResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteMagicArraySpeedUp(
    const GameMsg_C2S_Sprite_MagicArraySpeedUp& msg, Callback<const GameMsg_S2C_Sprite_MagicArraySpeedUpRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteMagicArraySpeedUpResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteMagicArrayReceive(
    const GameMsg_C2S_Sprite_MagicArrayReceive& msg, Callback<const GameMsg_S2C_Sprite_MagicArrayReceiveRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteMagicArrayReceiveResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteGetCarrySkillReward(const GameMsg_C2S_Sprite_GetCarrySkillReward& msg)
{
    CGameClient::Request(msg);
}

void SpriteRequests::SendMsgSpriteCatch(const GameMsg_C2S_Sprite_Catch& msg, Callback<const GameMsg_S2C_Sprite_CatchRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteCatchResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteDoSlotMachine(
    const GameMsg_C2S_Sprite_DoSlotMachine& msg, Callback<const GameMsg_S2C_Sprite_DoSlotMachineRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteDoSlotMachineCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteDoSportsMeeting(
    const GameMsg_C2S_Sprite_DoSportsMeeting& msg, Callback<const GameMsg_S2C_Sprite_DoSportsMeetingRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteDoSportsMeetingCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteSportsBetting(
    const GameMsg_C2S_Sprite_SportsBetting& msg, Callback<const GameMsg_S2C_Sprite_SportsBettingRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteSportsBettingCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteDoTest(
    const GameMsg_C2S_Sprite_DoTest& msg, Callback<const GameMsg_S2C_Sprite_DoTestRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteDoTestCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteDestinyRandom(
    const GameMsg_C2S_Sprite_DestinyRandom& msg, Callback<const GameMsg_S2C_Sprite_DestinyRandomRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteDestinyRandomCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteDestinyOpenBox(
    const GameMsg_C2S_Sprite_DestinyOpenBox& msg, Callback<const GameMsg_S2C_Sprite_DestinyOpenBoxRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteDestinyOpenBoxCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteChallengeWitch(
    const GameMsg_C2S_Sprite_ChallengeWitch& msg, Callback<const GameMsg_S2C_Sprite_ChallengeWitchRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteChallengeWithchResCallback, std::move(handler));
}

void SpriteRequests::SendMsgSpriteChallengeWitchResult(const GameMsg_C2S_Sprite_ChallengeWitchResult& msg)
{
    CGameClient::Request(msg);
}

void SpriteRequests::SendMsgSpriteEndCatching(const GameMsg_C2S_Sprite_EndCatching& msg) { CGameClient::Request(msg); }

void SpriteRequests::SendMsgSpriteUseStarSkill(
    const GameMsg_C2S_Sprite_UseStarSkill& msg, Callback<const GameMsg_S2C_Sprite_UseStarSkillRes&> handler)
{
    CGameClient::Request(msg, &SpriteMsgProgresser::onSpriteUseStarSkillCallback, std::move(handler));
}

void SpriteRequests::SendMsgShootSpirit(u32 score, Callback<const GameMsg_S2C_Sprite_ShootSpiritRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_Sprite_ShootSpirit(score), &SpriteMsgProgresser::OnShootSpiritRes, std::move(handler));
}

void SpriteRequests::SendMsgLuckyDraw(
    const GameMsg_S2C_GetQVSlotMachineInfoRes&, const Callback<const GameMsg_S2C_GetQVSlotMachineInfoRes&>&)
{
    CGameClient::Request(LuckyDraw());
}

} // namespace GMClient
