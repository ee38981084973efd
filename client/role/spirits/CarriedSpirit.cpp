/*
 * Answers questions about the spirit held in the singleton and sends the request for its reward;
 * with no spirit held, the skill reads as None and the check for a type as false.
 */
#include "client/role/spirits/CarriedSpirit.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/protocol/pets/SpriteMessages.h"

namespace ClientData {

/* static */ eSpiritSkillType CarriedSpirit::SpriteUseSkillType()
{
    return Data() ? Data()->GetUsedSkillType() : eSpiritSkillType::None;
}

/* static */ bool CarriedSpirit::SpriteIsUseSkillByType(eSpiritSkillType skillType)
{
    return Data() && Data()->IsUseSkillByType(skillType);
}

/* static */ void CarriedSpirit::SendMsgGetCarrySkillReward()
{
    if (Singleton().m_hasReward)
        AppInterface::Requests<SpriteRequests>().SendMsgSpriteGetCarrySkillReward({});
}

} // namespace ClientData
