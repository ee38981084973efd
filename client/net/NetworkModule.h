#pragma once
#include "client/core/IModule.h"

namespace GMClient {
class CClientCore;
}

namespace Modules::Network {

using ClientHandle = GMClient::CClientCore;

/// Drives the network client: in the late step it hands out what came in and sends what was queued.
class NetworkModule : public IModule {
public:
    NetworkModule();
    ~NetworkModule() override;

    ClientHandle& Client(); // made and installed on first use
    bool IsConnectGate() const;

    void Start() override;
    void LateUpdate() override;

private:
    std::unique_ptr<ClientHandle> m_clientHandle;
};

} // namespace Modules::Network
