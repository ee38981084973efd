#pragma once
#include "client/core/IModule.h"

namespace Dance {

/// Holds the running dance round; rounds come here.
class DanceModule : public IModule {
public:
    void FinishDance() { m_danceLogic = nullptr; }
    Owner* danceLogic() const { return m_danceLogic.Get(); } // the running round; none outside of rounds

private:
    Ref<Owner> m_danceLogic;
};

} // namespace Dance
