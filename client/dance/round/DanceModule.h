#pragma once
#include "client/core/IModule.h"
#include "client/dance/round/DanceParameter.h"

namespace Dance {

/// Holds the running dance round; rounds come here.
class DanceModule : public IModule {
public:
    // TODO(dance): start the round of that mode.
    void StartDance(eDanceGameMode, const DanceParameter&) {}
    void FinishDance() { m_danceLogic = nullptr; }
    Owner* danceLogic() const { return m_danceLogic.Get(); } // the running round; none outside of rounds

private:
    Ref<Owner> m_danceLogic;
};

} // namespace Dance
