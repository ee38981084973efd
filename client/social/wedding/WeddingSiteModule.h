#pragma once
#include "client/core/IModule.h"
#include "client/role/room/RoomPlayerData.h"

namespace WeddingSite {

class WeddingSiteControl;

/// Owns the one ceremony that is running, and steps it. Every client plays it for itself; the server only starts it.
class WeddingSiteModule : public IModule {
public:
    WeddingSiteModule();
    ~WeddingSiteModule() override;

    bool IsWedding() const { return bool(m_control); }
    /// Does nothing while a ceremony is running.
    void BeginWeddingSite(std::vector<Shared<RoomPlayerData>> players);
    void EndWeddingSite();

    void Update() override;

private:
    Own<WeddingSiteControl> m_control;
};

} // namespace WeddingSite
