#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// The tips of loading screens.
class ClientTips : public CSingleton<ClientTips> {
public:
    /// Returns a random tip by weight, or the first tip if all weights are 0.
    std::string GetTips();

private:
    std::optional<u32> m_allweight; // of all tips together
};
