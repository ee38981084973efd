#include "client/role/spirits/CarriedSpirit.h"

#include "client/core/app/AppInterface.h"
#include "client/net/requests/pets/SpriteRequests.h"
#include "client/protocol/pets/SpriteMessages.h"

namespace ClientData {

/* static */ void CarriedSpirit::SendMsgGetCarrySkillReward()
{
    if (Singleton().m_hasReward)
        AppInterface::Requests<SpriteRequests>().SendMsgSpriteGetCarrySkillReward({});
}

} // namespace ClientData
