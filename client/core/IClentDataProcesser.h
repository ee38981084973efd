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
/// Its m_life ends at the logout, so listeners, replies, timers and tasks made with {this, &X::F} never reach the next account.
class IClentDataProcesser : public Owner {
public:
    virtual void RegisterMessage() {} // Subscribes, with {this, &X::Operation}.
    virtual void RemoveMessage() {} // What hangs on m_life needs nothing here.
    virtual void ClearData() {} // Drops what the server tells again, at the logout and at each reconnect.
    virtual void ForgetRole() {} // Drops what the same role keeps over a reconnect, at the logout or when another arrives.
    virtual void Update() {}

    void Register()
    {
        if (std::exchange(m_isRegistered, true))
            m_life.End(); // No listener may be there twice.
        RegisterMessage();
    }
    void Unregister()
    {
        m_isRegistered = false;
        m_life.End();
        RemoveMessage();
    }

private:
    bool m_isRegistered = false;
};

struct alignas(16) ClientDataKind {
    const char* m_name;
    IClentDataProcesser& (*m_module)();

    static std::span<const ClientDataKind> All();
};

} // namespace ClientData
