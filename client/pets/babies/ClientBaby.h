#pragma once
#include "client/core/Core.h"
#include "client/core/IClentDataProcesser.h"

namespace GMClient {
struct BabyInfo;
}

namespace ClientData {

/// The player's babies.
class ClientBaby : public CSingleton<ClientBaby>, public IClentDataProcesser {
public:
    void ClearData() override;

    std::vector<Shared<BabyInfo>> Babies; // no message fills it yet

    /// The baby on the player's arm, or none.
    Shared<BabyInfo> GetCarriedBaby() const;
    u32 GetOwnItemAllCount(u32 /*itemID*/) const { return 0; } // TODO(pets): Count in the babies' bag.
};

} // namespace ClientData
