#pragma once
#include <span>

#include "client/core/Core.h"
#include "client/core/Singleton.h"

/// CLIENT_DATA(ClientMail), in the module's .cpp file and namespace: the registry drives it, in its own order.
#define CLIENT_DATA(Class)                                                                                                       \
    static constinit const ClientData::ClientDataKind kClientData##Class __attribute__((section("clientdata"), used)) = {        \
        #Class, []() -> ClientData::IClentDataProcesser& { return Class::Singleton(); }};

namespace ClientData {

/// What a feature knows of the server's data: class ClientMail : public CSingleton<ClientMail>, public IClentDataProcesser.
class IClentDataProcesser : public Owner {
public:
    virtual void RegisterMessage() {} // subscribe here, with {m_registered, this, &X::Operation}
    virtual void RemoveMessage() {} // what hangs on m_registered needs nothing here
    virtual void ClearData() {} // back to the state before the login
    virtual void Update() {}

    /// Ends the registration: first what hangs on it, then RemoveMessage.
    void Unregister()
    {
        m_registered.End();
        RemoveMessage();
    }

protected:
    Lifetime m_registered; // from RegisterMessage to RemoveMessage
};

struct alignas(16) ClientDataKind {
    const char* m_name;
    IClentDataProcesser& (*m_module)();

    static std::span<const ClientDataKind> All();
};

} // namespace ClientData
