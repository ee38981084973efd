/*
 * Reads and changes the shared couple record, and checks Single() before each access because the
 * pointer is null for a single player.
 */
#include "client/role/others/Relation.h"

#include "client/role/record/ClientPlayer.h"

namespace ClientData {

/* static */ void Relation::SetWeddingDay(u32 date)
{
    if (!Single())
        CoupleInfo()->m_nMarriageDate = date;
}

/* static */ u32 Relation::CoupleId()
{
    u32 partner = 0;
    // The lookup takes the local player's id and yields the other partner's.
    if (!Single())
        CoupleInfo()->TryGetCoupleId(ClientPlayer::Singleton().RoleID(), partner);
    return partner;
}

/* static */ std::string Relation::CoupleName()
{
    std::string name;
    if (!Single())
        CoupleInfo()->TryGetName(CoupleId(), name);
    return name;
}

} // namespace ClientData
