#include "client/pets/babies/ClientBaby.h"

#include "client/protocol/pets/BabyRecords.h"

Shared<BabyInfo> ClientData::ClientBaby::GetCarriedBaby() const
{
    for (const Shared<BabyInfo>& baby : Babies)
        if (baby->CarriedBySelf())
            return baby;
    return {};
}
