#include "client/app/login/ClientServer.h"

#include <nlohmann/json.hpp>

#include "client/app/login/JsonFields.h"
#include "client/app/login/ServerData.h"
#include "client/config/app/PackageConfig.h"
#include "client/settings/Setting.h"
#include "engine/base/Text.h"
#include "engine/ui/Localization.h"

namespace ClientData {

namespace {

constexpr Setting<std::string> kSelectedServer("SelectServerName", {}, SettingScope::Server);

std::vector<std::string> TextsOf(const Json& element, const char* key)
{
    return element.contains(key) ? element.at(key).get<std::vector<std::string>>() : std::vector<std::string>();
}

Shared<ServerData> ReadServer(const Json& element)
{
    const Shared<ServerData> server = MakeShared<ServerData>();
    server->id = JsonField<u32>(element, "id");
    server->name = JsonText(element, "name");
    server->ip = JsonText(element, "ip");
    server->port = JsonField<u16>(element, "port");
    server->serverStatus = static_cast<ServerStatus>(JsonField<i32>(element, "status"));
    server->label = JsonText(element, "label");
    const bool hasBills = element.contains("bserver");
    Log::Info("bservernull{0}", hasBills ? "not null" : "");
    server->bserver = hasBills ? JsonText(element, "bserver") : Format("{0}:{1}", server->ip, server->port);
    server->lbsWebServiceKey = JsonText(element, "lbsWebServiceKey");
    server->lbsTableID = JsonText(element, "lbsTableID");
    server->lbsTableUrl = JsonText(element, "lbsTableUrl");
    server->lbsMapUrl = JsonText(element, "lbsMapUrl");
    server->whitelist = TextsOf(element, "whitelist");
    server->blacklist = TextsOf(element, "blacklist");
    return server;
}

template <class Wanted>
Shared<ServerData> FindServer(const std::vector<Shared<ServerData>>& servers, const Wanted& isWanted)
{
    const auto found = std::ranges::find_if(servers, [&](const Shared<ServerData>& server) { return isWanted(*server); });
    return found == servers.end() ? nullptr : *found;
}

} // namespace

ClientServer::ClientServer() { Messenger::AddListener(Str_OnServerSelect, {this, &ClientServer::OnServerSelect}); }

void ClientServer::UpdateData(std::string_view text)
{
    if (std::optional<std::vector<Shared<ServerData>>> servers = ReadJsonList("server list", text, &ReadServer))
        m_data = std::move(*servers);
    if (m_SelectServer)
        m_SelectServer = FindServer(m_data, [id = m_SelectServer->id](const ServerData& server) { return server.id == id; });
}

Shared<ServerData> ClientServer::GetSelectServer()
{
    if (!m_SelectServer && kSelectedServer.IsSet())
        m_SelectServer =
            FindServer(m_data, [name = kSelectedServer.Get()](const ServerData& server) { return server.name == name; });
    if (!m_SelectServer)
        m_SelectServer = FindServer(m_data, [](const ServerData& server) {
            return server.label == Localization::Get("推荐") || server.label == Localization::Get("新区");
        });
    if (!m_SelectServer && !m_data.empty())
        m_SelectServer = m_data.front();
    return m_SelectServer;
}

void ClientServer::OnServerSelect(const Shared<ServerData>& data)
{
    if (!data)
        return;
    m_SelectServer = data;
    kSelectedServer.Set(data->name);
}

bool ClientServer::CanLogin(const Shared<ServerData>& data) const
{
    const auto contains = [](const std::vector<std::string>& list, const std::string& text) {
        return std::ranges::find(list, text) != list.end();
    };
    if (!data)
        return false;
    if (!m_InsideIP.empty() && contains(data->whitelist, m_InsideIP))
        return true;
    return data->serverStatus != ServerStatus::maintain && !contains(data->blacklist, PackageConfig::Config().f_packageName);
}

void ClientServer::UpdataInsideIP(std::string_view text) { m_InsideIP = Replace(text, "\n", ""); }

void ClientServer::ClearData()
{
    m_data.clear();
    m_SelectServer = nullptr;
}

} // namespace ClientData
