#pragma once
#include "engine/base/Singleton.h"

namespace GMClient::Network::Utility {

/// Base of the process-wide modules: class ClientMail : public CSingleton<ClientMail>. The instance is made on
/// first use, by whichever thread comes first. Modules that begin work or are referred to derive from Owner too.
template <class T>
class CSingleton {
public:
    static T& Singleton() { return engine::Single<T>(); }
};

/// A singleton that other code creates and installs; it is null until then.
template <class T>
class CSingletonBase {
public:
    static T* Singleton() { return Place().m_installed; }
    static void SetSingleton(T* instance) { Place().m_installed = instance; }

private:
    struct Installed {
        T* m_installed = nullptr;
    };
    static Installed& Place() { return engine::Single<Installed>(); }
};

} // namespace GMClient::Network::Utility
