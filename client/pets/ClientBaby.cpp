/*
 * Finds the first baby that the player carries, or returns an empty pointer.
 */
#include "client/pets/ClientBaby.h"

#include "client/protocol/BabyRecords.h"

Shared<BabyInfo> ClientData::ClientBaby::GetCarriedBaby() const
{
    for (const Shared<BabyInfo>& baby : Babies)
        if (baby->CarriedBySelf())
            return baby;
    return {};
}
