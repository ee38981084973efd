#include "client/pets/ClientBaby.h"

// The babies come with their messages.
std::vector<u32> ClientData::ClientBaby::LockedActionsOfCarriedBaby() const { return {}; }
