#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

namespace ClientData {

class ClientItemData;

/// The player's outfits; they come here.
class ClientClothGroups : public CSingleton<ClientClothGroups> {
public:
    /// What he wears now, one entry for each place, none for an empty one.
    std::vector<Shared<ClientItemData>> GetCurrentEquipedCloth() const { return {}; }
    void SelectClothGroup(u8 /*groupID*/) {} // TODO(items): it asks the server for that outfit.
};

} // namespace ClientData
