#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// The tips of loading screens.
class ClientTips : public CSingleton<ClientTips> {
public:
    /// One by chance, as often as its weight says; the first when none has any.
    std::string GetTips();

private:
    std::optional<u32> m_allweight; // of all tips together
};
