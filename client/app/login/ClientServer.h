#pragma once
#include "client/core/Singleton.h"
#include "client/core/events/Messenger.h"

namespace ClientData {

struct ServerData;

/// The game servers, and the one that the player has chosen.
class ClientServer : public CSingleton<ClientServer>, public Owner {
public:
    static constexpr Event<const Shared<ServerData>&> Str_OnServerSelect{"OnServerSelect"};

    ClientServer();

    /// Takes in the list as the data server writes it. The choice stays when its server is still there.
    /// A broken text leaves the old list, a broken entry is left out; an empty text empties it.
    void UpdateData(std::string_view text);

    const std::vector<Shared<ServerData>>& GetServerData() const { return m_data; }
    Shared<ServerData> GetSelectServer(); // selects a server if none is selected; null only if the list is empty
    void OnServerSelect(const Shared<ServerData>& data); // the player's pick, remembered by its name
    bool CanLogin(const Shared<ServerData>& data) const;

    void UpdataInsideIP(std::string_view text); // this client's address, as servers see it
    const std::string& GetInsideIP() const { return m_InsideIP; }

    void ClearData();

private:
    std::vector<Shared<ServerData>> m_data;
    Shared<ServerData> m_SelectServer;
    std::string m_InsideIP;
};

} // namespace ClientData
