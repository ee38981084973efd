#pragma once
#include <map>
#include <mutex>

#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "world/data/DataServer.h"
#include "world/net/GameServer.h"

namespace World {

/// The other side of the client, for development: a data server with the update information, a signed catalog and
/// first patch, and a game server with accounts, roles and items. It answers what the client asks for on its way, no more.
class DemoWorld : public Owner {
public:
    struct Options {
        std::string m_content; // the content folder
        std::string m_state; // keeps all accounts in this file; empty: in memory
        u16 m_gamePort = 0;
        u16 m_dataPort = 0;
    };
    explicit DemoWorld(Options options);
    ~DemoWorld() override;

    /// Works in the caller's thread; the data server has its own.
    void Step();

    /// Writes what a client needs to find this world: its package row and the key that signs patches.
    struct Package {
        std::string m_packages; // for QUOVELLA_PACKAGE
        std::string m_trust; // for QUOVELLA_PATCH_TRUST
    };
    Package WritePackage(const std::string& folder) const;

    GameServer& Game() { return m_game; }
    DataServer& Data() { return m_data; }

    bool HasAccount(const std::string& account) const { return m_accounts.contains(account); }
    std::vector<u32> ItemsOf(const std::string& account) const;

    void SetVersions(std::vector<std::string> versions); // that the data server accepts
    void SetPatch(std::string patch);
    void RefuseLogins(u32 code) { m_refusal = code; } // every login gets this result; 0 goes by the password again

private:
    struct Role {
        u32 m_id{};
        std::string m_name;
        u8 m_sex{};
        u8 m_model{};
        u32 m_created{};
        std::vector<u32> m_items; // none until the first gift was fetched
        FIELDS(m_id, m_name, m_sex, m_model, m_created, m_items)
    };
    struct Account {
        std::array<u8, 16> m_password{};
        Role m_role; // with id 0 until it is created
        FIELDS(m_password, m_role)
    };

    void OnLogin(Session& session, const GameMsg_C2S_Login& msg);
    void OnCreateAccount(Session& session, const GameMsg_C2S_CreateAccount& msg);
    void OnCreateRole(Session& session, const GameMsg_C2S_CreateRole& msg);
    void OnFirstGift(Session& session, const GameMsg_C2S_RequestGiveFirstLoginGift& msg);
    void OnGetLines(Session& session, const GameMsg_Account_C2S_GetGameServersInfo& msg);
    void OnSwitchLine(Session& session, const GameMsg_C2S_SwitchLine& msg);
    void OnLeave(Session& session);

    void EnterGame(Session& session, Account& account, bool isLineSwitch);
    Account* AccountOf(const Session& session);
    void Load();
    void Save() const;
    void ServeData();
    std::string UpdateInfo() const;
    std::string Patch() const;

    const Options m_options;
    mutable std::mutex m_lock; // for the next two: the data server has a thread of its own
    std::vector<std::string> m_versions{"1.0.0"};
    std::string m_patch;
    u32 m_refusal = 0;
    GameServer m_game;
    DataServer m_data;
    struct Signer;
    std::unique_ptr<Signer> m_signer; // a new pair of keys for each world
    std::map<std::string, Account> m_accounts;
    std::map<u32, std::string> m_players; // session to account
    std::map<u32, i32> m_lines; // session to line
    double m_nextHeartBeat = 0;
};

} // namespace World
