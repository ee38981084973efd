#include "client/pets/babies/ClientBaby.h"

#include "client/protocol/pets/BabyRecords.h"

Shared<BabyInfo> ClientData::ClientBaby::GetCarriedBaby() const
{
    for (const Shared<BabyInfo>& baby : Babies)
        if (baby->CarriedBySelf())
            return baby;
    return {};
}

namespace ClientData {

CLIENT_DATA(ClientBaby)

void ClientBaby::ClearData() { Babies.clear(); }

} // namespace ClientData
