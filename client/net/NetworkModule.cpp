#include "client/net/NetworkModule.h"

#include "client/net/CClientCore.h"

namespace GMClient {

NetworkModule::NetworkModule() = default;

NetworkModule::~NetworkModule()
{
    if (m_clientHandle)
        CClientCore::SetSingleton(nullptr);
}

CClientCore& NetworkModule::Client()
{
    if (!m_clientHandle) {
        m_clientHandle = std::make_unique<CClientCore>();
        CClientCore::SetSingleton(m_clientHandle.get());
    }
    return *m_clientHandle;
}

bool NetworkModule::IsConnectGate() const { return m_clientHandle && m_clientHandle->IsConnected(); }
void NetworkModule::Start() { Client().Init(); }
void NetworkModule::LateUpdate() { Client().Update(); }

} // namespace GMClient
