#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace ClientData {

/// The player's babies.
class ClientBaby : public CSingleton<ClientBaby> {
public:
    /// The action cards that the baby on the player's arm has still to learn; none while there is no baby on it.
    std::vector<u32> LockedActionsOfCarriedBaby() const;
};

} // namespace ClientData
