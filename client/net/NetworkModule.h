#pragma once
#include "client/core/IModule.h"

namespace GMClient {

class CClientCore;

/// Drives the network client: in the late step it hands out what came in and sends what was queued.
class NetworkModule : public IModule {
public:
    NetworkModule();
    ~NetworkModule() override;

    CClientCore& Client();                                     // made and installed on first use
    bool IsConnectGate() const;

    void Start() override;
    void LateUpdate() override;

private:
    std::unique_ptr<CClientCore> m_clientHandle;
};

} // namespace GMClient
