#include "client/app/login/ClientSystemLock.h"

#include "client/app/login/ClientServer.h"
#include "client/app/login/JsonFields.h"
#include "client/app/login/ServerData.h"
#include "engine/script/Show.h"

namespace ClientData {

namespace {

SHOW_TO_SCRIPTS = {
    script::Show<[](std::string_view text) { ClientSystemLock::Singleton().UpdateData(text); }>("ClientSystemLock.UpdateData"),
    script::Show<[](std::string_view name) { return ClientSystemLock::Singleton().IsSystemOpen(name); }>(
        "ClientSystemLock.IsSystemOpen"),
};

constexpr std::string_view kPlatform = "pc";
constexpr bool kDefault = true;

SystemLock ReadLock(const Json& element)
{
    const std::string isOpen =
        ToLower(element.at("isopen").is_boolean() ? element.at("isopen").dump() : JsonText(element, "isopen"));
    if (isOpen != "true" && isOpen != "false")
        throw std::runtime_error(Format("\"isopen\" is neither true nor false but \"{0}\"", isOpen));
    return {JsonField<u32>(element, "serverid"), JsonText(element, "name"), isOpen == "true", JsonText(element, "platform")};
}

} // namespace

void ClientSystemLock::UpdateData(std::string_view text)
{
    if (std::optional<std::vector<SystemLock>> locks = ReadJsonList("list of function switches", text, &ReadLock))
        m_data = std::move(*locks);
}

bool ClientSystemLock::IsSystemOpen(std::string_view name) const
{
    const Shared<ServerData> server = ClientServer::Singleton().GetSelectServer();
    return IsSystemOpen(server ? server->id : 0, name);
}

bool ClientSystemLock::IsSystemOpen(u32 serverid, std::string_view name) const
{
    for (const SystemLock& lock : m_data)
        if ((lock.serverid == 0 || lock.serverid == serverid) && lock.name == name &&
            (lock.platform == kPlatform || lock.platform.empty()))
            return lock.isopen;
    return kDefault;
}

} // namespace ClientData
