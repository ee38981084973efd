#include "world/DemoWorld.h"

#include <ctime>

#include <nlohmann/json.hpp>
#include <openssl/evp.h>
#include <openssl/pem.h>

#include "client/net/WireArchive.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "world/data/ContentCatalog.h"

namespace World {

namespace {

constexpr std::string_view kVersionFolder = "v1";
constexpr std::string_view kCatalog = "catalog.json";
constexpr u32 kFirstRole = 1001;
constexpr int kLines = 3;
constexpr int kPlayersOnALine = 500;
constexpr double kHeartBeat = 10; // seconds

// Result codes; the client shows the text whose key is the number.
constexpr u32 kWrongPassword = 101;
constexpr u32 kNoSuchAccount = 102;
constexpr u32 kAccountExists = 103;
constexpr u32 kBadName = 104;

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

WebAnswer Text(std::string body, std::string type = "text/plain; charset=utf-8")
{
    return {.m_body = std::move(body), .m_type = std::move(type)};
}

} // namespace

/// Signs patch and catalog, so that the client can be strict with this world too.
struct DemoWorld::Signer {
    Signer() : m_key(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"), EVP_PKEY_free) {}

    std::string PublicKey() const
    {
        const std::unique_ptr<BIO, int (*)(BIO*)> out(BIO_new(BIO_s_mem()), BIO_free);
        PEM_write_bio_PUBKEY(out.get(), m_key.get());
        char* text = nullptr;
        const long size = BIO_get_mem_data(out.get(), &text);
        return {text, static_cast<std::size_t>(size)};
    }

    std::string Sign(std::string_view text) const
    {
        const std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
        std::string signature(64, '\0');
        std::size_t size = signature.size();
        if (EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, m_key.get()) != 1 ||
            EVP_DigestSign(context.get(), reinterpret_cast<u8*>(signature.data()), &size,
                           reinterpret_cast<const u8*>(text.data()), text.size()) != 1)
            throw std::runtime_error("the patch could not be signed");
        return Base64(signature);
    }

    std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> m_key;
};

DemoWorld::DemoWorld(Options options)
    : m_options(std::move(options)), m_game(m_options.m_gamePort), m_data(m_options.m_dataPort),
      m_signer(std::make_unique<Signer>())
{
    if (const std::optional<std::string> patch = Files::Read(m_options.m_content + "/patch/idol.lua"))
        m_patch = *patch;
    Load();
    ServeData();
    m_game.On<GameMsg_C2S_Login>({this, &DemoWorld::OnLogin});
    m_game.On<GameMsg_C2S_CreateAccount>({this, &DemoWorld::OnCreateAccount});
    m_game.On<GameMsg_C2S_CreateRole>({this, &DemoWorld::OnCreateRole});
    m_game.On<GameMsg_C2S_RequestGiveFirstLoginGift>({this, &DemoWorld::OnFirstGift});
    m_game.On<GameMsg_Account_C2S_GetGameServersInfo>({this, &DemoWorld::OnGetLines});
    m_game.On<GameMsg_C2S_SwitchLine>({this, &DemoWorld::OnSwitchLine});
    m_game.On<GameMsg_HeartBeatResponse>({});
    m_game.OnLeave.Add({this, &DemoWorld::OnLeave});
}

DemoWorld::~DemoWorld() = default;

void DemoWorld::Step()
{
    m_game.Step();
    if (Now() < m_nextHeartBeat)
        return;
    m_nextHeartBeat = Now() + kHeartBeat;
    GameMsg_HeartBeatRequest beat;
    beat.m_nServerTime = static_cast<u32>(std::time(nullptr));
    for (const Own<Session>& session : m_game.Sessions())
        if (AccountOf(*session))
            session->Send(beat);
}

// ---- Data server

void DemoWorld::ServeData()
{
    const std::string version = "/" + std::string(kVersionFolder);
    m_data.On("/update.json", [this](const WebRequest&) { return Text(UpdateInfo(), "application/json"); });
    m_data.On(version + "/data/idol.txt", [this](const WebRequest&) { return Text(Patch()); });
    m_data.On(version + "/data/idol.txt.sig", [this](const WebRequest&) { return Text(m_signer->Sign(Patch())); });
    m_data.On("/ip", [](const WebRequest&) { return Text("127.0.0.1"); });
    m_data.On("/stat/*", [](const WebRequest&) { return Text("ok"); });
    m_data.On("/notice/*", [](const WebRequest&) { return Text("none"); });
    m_data.On("/feedback/post", [](const WebRequest&) { return Text("ok"); });
    const std::string main = version + "/Android/Main";
    const std::string catalog = ContentCatalog(m_options.m_content);
    m_data.On(Format("{0}/{1}", main, kCatalog), [catalog](const WebRequest&) { return Text(catalog, "application/json"); });
    m_data.On(Format("{0}/{1}.sig", main, kCatalog),
              [signature = m_signer->Sign(catalog)](const WebRequest&) { return Text(signature); });
    m_data.Serve(main, m_options.m_content);
}

void DemoWorld::SetVersions(std::vector<std::string> versions)
{
    const std::scoped_lock lock(m_lock);
    m_versions = std::move(versions);
}

void DemoWorld::SetPatch(std::string patch)
{
    const std::scoped_lock lock(m_lock);
    m_patch = std::move(patch);
}

std::string DemoWorld::Patch() const
{
    const std::scoped_lock lock(m_lock);
    return m_patch;
}

std::string DemoWorld::UpdateInfo() const
{
    const std::scoped_lock lock(m_lock);
    const auto server = [&](int id, const char* name, const char* label, int status) {
        return Json{{"id", id},         {"name", name},   {"ip", "127.0.0.1"},          {"port", m_game.Port()},
                    {"status", status}, {"label", label}, {"whitelist", Json::array()}, {"blacklist", Json::array()}};
    };
    return Json{
        {"folder", kVersionFolder},
        {"server", {server(1, "Neon Plaza", "推荐", 0), server(2, "Moon Harbour", "新服", 0), server(3, "Old Town", "", 10)}},
        {"parallelversion", m_versions},
        {"catalogmain", kCatalog},
        {"androidurl", "https://example.com/quovella"}}
        .dump();
}

DemoWorld::Package DemoWorld::WritePackage(const std::string& folder) const
{
    const Package package{folder + "/packages.txt", folder + "/patch_trust.txt"};
    const std::string url = m_data.Url();
    Files::Write(package.m_packages,
                 "id\ttype\tpackageName\tassetPath\tftpServer\tphotoServer\tfacebookPage\tfacebookShareUrl\tfacebookShareImage"
                 "\tanalyticsKey\tstatServer\n" +
                     Format("1\tdemo_cn\tquovella.demo\t/update.json\t{0}\t{0}\t\t\t\t\t{0}/stat\n", url));
    Files::Write(package.m_trust, "rule signed\n" + m_signer->PublicKey());
    return package;
}

// ---- Accounts and roles

DemoWorld::Account* DemoWorld::AccountOf(const Session& session)
{
    const auto player = m_players.find(session.Number());
    const auto account = player == m_players.end() ? m_accounts.end() : m_accounts.find(player->second);
    return account == m_accounts.end() ? nullptr : &account->second;
}

void DemoWorld::OnLogin(Session& session, const GameMsg_C2S_Login& msg)
{
    const auto account = m_accounts.find(msg.m_strAccountName);
    GameMsg_S2C_LoginResult result;
    if (m_refusal != 0)
        result.m_nMsgCode = m_refusal;
    else if (account == m_accounts.end())
        result.m_nMsgCode = kNoSuchAccount;
    else if (account->second.m_password != msg.m_arPwd.Reveal())
        result.m_nMsgCode = kWrongPassword;
    session.Send(result);
    if (result.m_nMsgCode != 0)
        return;
    m_players[session.Number()] = account->first;
    m_lines[session.Number()] = 1;
    if (account->second.m_role.m_id == 0)
        session.Send(GameMsg_S2C_RequireCreateRole());
    else
        EnterGame(session, account->second, false);
}

void DemoWorld::OnCreateAccount(Session& session, const GameMsg_C2S_CreateAccount& msg)
{
    GameMsg_S2C_CreateAccountResult result;
    if (Trim(msg.m_strAccount).empty())
        result.m_nMsgCode = kBadName;
    else if (m_accounts.contains(msg.m_strAccount))
        result.m_nMsgCode = kAccountExists;
    else {
        m_accounts[msg.m_strAccount].m_password = msg.m_arPwd.Reveal();
        Save();
    }
    session.Send(result);
}

void DemoWorld::OnCreateRole(Session& session, const GameMsg_C2S_CreateRole& msg)
{
    Account* account = AccountOf(session);
    if (!account || account->m_role.m_id != 0)
        return;
    const bool isTaken =
        std::ranges::any_of(m_accounts, [&](const auto& one) { return one.second.m_role.m_name == msg.m_strName; });
    if (Trim(msg.m_strName).empty() || isTaken) {
        GameMsg_S2C_CreateRoleFail fail;
        fail.m_strError = isTaken ? "CreateRole_NameTaken" : "CreateRole_NameEmpty";
        session.Send(fail);
        return;
    }
    const auto roles = std::ranges::count_if(m_accounts, [](const auto& one) { return one.second.m_role.m_id != 0; });
    account->m_role = {kFirstRole + static_cast<u32>(roles), msg.m_strName, msg.m_nSex, static_cast<u8>(msg.m_ModelIndex),
                       static_cast<u32>(std::time(nullptr))};
    Save();
    EnterGame(session, *account, false);
}

void DemoWorld::EnterGame(Session& session, Account& account, bool isLineSwitch)
{
    RoleAttribute role;
    role.m_nServerTime = std::time(nullptr);
    role.m_nTimeZone = 8;
    role.m_RoleID = account.m_role.m_id;
    role.m_strRoleName = account.m_role.m_name;
    role.m_Sex = account.m_role.m_sex;
    role.m_nLev = 1;
    role.m_nGold = 1000;
    role.m_nGem = 50;
    role.m_nAPoint = 100;
    role.m_strBirthday = "20000101";
    role.m_nModelIndex = account.m_role.m_model;
    role.m_nCurLineID = m_lines[session.Number()];
    role.m_CreateTime = account.m_role.m_created;
    GameMsg_S2C_CreateRoleSuc msg;
    msg.m_RolePacketDatas[std::string(RoleAttribute::kPacket)] = ToBytes(role);
    msg.m_RolePacketDatas[std::string(RoleProgress::kPacket)] = ToBytes(RoleProgress());
    msg.m_RolePacketDatas[std::string(RoleSwitches::kPacket)] = ToBytes(RoleSwitches());
    msg.m_bSwitchLine = isLineSwitch;
    if (account.m_role.m_items.empty())
        session.Send(GameMsg_S2C_NotifyFirstLogin());
    session.Send(std::move(msg));
}

void DemoWorld::OnFirstGift(Session& session, const GameMsg_C2S_RequestGiveFirstLoginGift& msg)
{
    Account* account = AccountOf(session);
    if (!account || !account->m_role.m_items.empty())
        return;
    account->m_role.m_items = msg.m_itemIDs;
    Save();
    session.Send(GameMsg_S2C_GiveFirstLoginGiftRet());
}

std::vector<u32> DemoWorld::ItemsOf(const std::string& account) const
{
    const auto found = m_accounts.find(account);
    return found == m_accounts.end() ? std::vector<u32>() : found->second.m_role.m_items;
}

void DemoWorld::OnGetLines(Session& session, const GameMsg_Account_C2S_GetGameServersInfo&)
{
    GameMsg_Account_S2C_GetGameServersInfoRes lines;
    lines.m_currentLine = m_lines[session.Number()];
    for (i32 line = 1; line <= kLines; ++line) {
        const auto players = std::ranges::count(m_lines, line, [](const auto& one) { return one.second; });
        CGameServerInfo& info = lines.m_listGameServersInfo.emplace_back();
        info.m_nLine = line;
        info.m_nOnlinePlayersNum = static_cast<i32>(players);
        info.m_nLimitNum = kPlayersOnALine;
    }
    session.Send(std::move(lines));
}

void DemoWorld::OnSwitchLine(Session& session, const GameMsg_C2S_SwitchLine& msg)
{
    Account* account = AccountOf(session);
    if (!account)
        return;
    GameMsg_S2C_SwitchLineRes result;
    const bool exists = msg.m_line >= 1 && msg.m_line <= kLines;
    result.m_enumResult = exists ? SwitchLineResult::Success : SwitchLineResult::ServerNotExists;
    result.m_dstLine = msg.m_line;
    session.Send(result);
    if (!exists)
        return;
    m_lines[session.Number()] = msg.m_line;
    EnterGame(session, *account, true);
}

void DemoWorld::OnLeave(Session& session)
{
    m_players.erase(session.Number());
    m_lines.erase(session.Number());
}

void DemoWorld::Load()
{
    const std::optional<std::string> text = m_options.m_state.empty() ? std::nullopt : Files::Read(m_options.m_state);
    if (!text)
        return;
    const Json accounts = ParseJson(*text);
    for (const auto& [name, account] : accounts.items())
        FromJson(account, m_accounts[name]);
}

void DemoWorld::Save() const
{
    if (m_options.m_state.empty())
        return;
    Json accounts = Json::object();
    for (const auto& [name, account] : m_accounts) {
        JsonWriter writer(accounts[name]);
        Account copy = account;
        copy.Fields(writer);
    }
    Files::Write(m_options.m_state, accounts.dump(1));
}

} // namespace World
