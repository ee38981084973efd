#pragma once
#include "client/core/Singleton.h"
#include "client/protocol/pets/BabyRecords.h"

namespace ClientData {

/// The babies of the local player and her partner, as the server has told them. ClientBaby keeps them.
struct OwnBabies : CSingleton<OwnBabies>, Owner {
    static const std::vector<Shared<BabyInfo>>& All() { return Singleton().Babies; }
    static Shared<BabyInfo> GetCarriedBaby(); // The one that the local player carries, or none.

    std::vector<Shared<BabyInfo>> Babies; // At most two. A change of the server's replaces the record.
};

} // namespace ClientData
