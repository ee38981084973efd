/*
 * Makes the network client on first use, installs it as the CClientCore singleton and drives it in
 * the late step. The trace log is emptied after the client's update, so lines written during it
 * can be shown in the same step.
 */
#include "client/net/NetworkModule.h"

#include "client/config/app/StartupTables.h"
#include "client/net/CClientCore.h"
#include "client/protocol/wire/CTrace.h"

namespace Modules::Network {

namespace {

void cbTraceUpdate(std::time_t a_dataTime, ETracerLevel a_level, const std::string& a_context, const char* a_file, i32 a_line)
{
    std::tm local{};
    localtime_r(&a_dataTime, &local);
    char time[32];
    std::strftime(time, sizeof time, "%Y-%m-%d %H:%M:%S", &local);
    const std::string_view path = a_file;
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole name stays;
    // "net/a.cpp" becomes "a.cpp".
    Log::Info("[{0}][{1}]{2}[{3}({4})]", time, a_level, a_context, path.substr(path.rfind('/') + 1), a_line);
}

} // namespace

NetworkModule::NetworkModule() = default;

NetworkModule::~NetworkModule()
{
    // Takes the pointer out before the member is destroyed. Without a handle this module has
    // installed nothing.
    if (m_clientHandle)
        CClientCore::SetSingleton(nullptr);
}

ClientHandle& NetworkModule::Client()
{
    if (!m_clientHandle) {
        m_clientHandle = std::make_unique<ClientHandle>();
        CClientCore::SetSingleton(m_clientHandle.get());
    }
    return *m_clientHandle;
}

// Asks the member and not Client(), so that a mere question does not create the client.
bool NetworkModule::IsConnectGate() const { return m_clientHandle && m_clientHandle->IsConnected(); }

void NetworkModule::Start() { Client().Init(); }

void NetworkModule::LateUpdate()
{
    Client().Update();
    // The log is emptied in any case, else it would grow for ever.
    const bool isShown = Config_t_qv_game_config::Singleton().IsShowNetworkLog;
    CTrace::Singleton().update(isShown ? TraceUpdateCallback(&cbTraceUpdate) : nullptr);
}

} // namespace Modules::Network
