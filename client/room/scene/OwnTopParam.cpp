/*
 * Fills the local player's plate afresh on each call from the role record, the dance group and the
 * current title.
 */
#include "client/room/scene/OwnTopParam.h"

#include "client/progress/honours/HonorTitles.h"
#include "client/role/record/ClientPlayer.h"
#include "client/social/groups/ClientDanceRegiment.h"

namespace Modules::UI {

/* static */ CharacterTopParam OwnTopParam::OfLocalPlayer()
{
    const RoleInfoData& role = *ClientPlayer::Singleton().m_RoleInfo;
    const ClientDanceRegiment& group = ClientDanceRegiment::Singleton();
    constexpr bool kHidesVip = false; // Whoever hides the badge hides it from others.
    // The values are matched by position, so their order must follow that of CharacterTopParam.
    return {role.m_RoleID, static_cast<u8>(role.m_Sex), role.m_strRoleName, role.m_nLev, static_cast<u8>(role.VipLevel()),
        kHidesVip, group.SelfDGID(), group.SelfDGName(), HonorTitles::Singleton().CurrTitleId(), role.RingID()};
}

} // namespace Modules::UI
