#pragma once
#include "client/core/time/DateTime.h"
#include "world/Area.h"

namespace GMClient {
struct GameMsg_C2S_CreateAccount;
struct GameMsg_C2S_CreateRole;
struct GameMsg_C2S_Login;
} // namespace GMClient

namespace World {

class DataServer;
class GameServer;
class UpdateSite;
struct RolePreset;

/// The client's peer for development: a game server and a data server. This class keeps the accounts, the login and the
/// clock. The areas (world/areas) answer everything else.
class DemoWorld : public Owner {
public:
    struct Options {
        std::string m_content; // The content folder.
        std::string m_state; // The file that keeps the accounts. Without one they stay in memory.
        u16 m_gamePort = 0;
        u16 m_dataPort = 0;
        i64 m_time = 0; // The time at the start, which also seeds Roll. 0 means the real time.
        std::optional<i32> m_timeZone; // In hours east of UTC. Without one the world lives in its machine's.
    };
    explicit DemoWorld(Options options);
    ~DemoWorld() override;

    /// Answers what has come in and lets the areas work. The world's clock advances as Clock::SinceStart does, and catches up
    /// after a sleep of the computer.
    void Step();

    /// Writes what a client needs to find this world: its package row and the key that signs patches.
    struct Package {
        std::string m_packages; // For QUOVELLA_PACKAGE.
        std::string m_trust; // For QUOVELLA_PATCH_TRUST.
    };
    Package WritePackage(const std::string& folder) const;

    const std::string& ContentFolder() const { return m_options.m_content; }
    GameServer& Game();
    DataServer& Data();
    UpdateSite& Site();

    /// Makes a prepared account ("new", "rich" or "richboy") under that name.
    Player& Prepare(std::string_view preset, std::string_view password);
    Player* FindAccount(std::string_view account) const; // The three finders return null when there is no such player.
    Player* FindPlayer(u32 roleId) const;
    Player* FindPlayer(std::string_view roleName) const;
    std::vector<Player*> Players() const;
    std::vector<Player*> Residents() const;
    void SetResidentsActive(bool areActive); // Whether Area::Drive is called. They start active.
    /// Leaves the game and enters it again on another line.
    void MoveToLine(Player& player, i32 line);

    template <class T>
    T& Get()
    {
        return static_cast<T&>(FindArea(typeid(T)));
    }
    template <class T>
    T& State()
    {
        return m_records.Get<T>();
    }
    template <class Config>
    const Config& Table()
    {
        return m_tables.Get<Config>();
    }

    i64 Now() const { return static_cast<i64>(m_time); }
    double Time() const { return m_time; }

    i32 TimeZone() const { return m_timeZone; } // In hours east of UTC.
    DateTime DateOf(i64 time) const; // On the wall clock that the clients show.
    i64 TimeOf(const DateTime& date) const;
    DateTime DateNow() const { return DateOf(Now()); }
    bool IsToday(i64 time) const;
    // The game's day, and the first days of its week and season, in days since 1970. Records keep these, and no times: a date
    // is the same in every time zone.
    i64 Today() const;
    i64 ThisWeek() const;
    i64 ThisSeason() const;
    /// Offers that last for so many days follow each other. This is when the present one ends.
    i64 EndOfOffer(i64 days) const;

    /// Sets the clock and tells the clients. Calls that have become due run in the next step.
    void SetTime(i64 seconds);
    void Later(double seconds, std::function<void()> call);
    u32 Roll(u32 count);

    // Tests use the following to replace what the areas would answer a person.

    /// From now on the request gets this reply.
    template <class Request, class Reply>
    void Answer(Reply reply)
    {
        Handle<Request>([reply](Player&, const Request&) { return reply; });
    }
    /// From now on the request goes to this function, which has the form of a handler.
    template <class Request, class F>
    void Handle(F function)
    {
        SetHandler(RequestHandler::Of<Request>(std::move(function)));
    }
    /// From now on the request gets no reply, and that is no fault.
    template <class Request>
    void Ignore()
    {
        Handle<Request>([](Player&, const Request&) {});
    }
    /// The next such request gets an empty reply with this result code, and its handler does not run.
    template <class Request>
    void RefuseNext(u32 code)
    {
        RefuseNext(Request::kType, code);
    }
    void RefuseNext(GameMsgType type, u32 code);
    bool CanRefuse(GameMsgType type) const; // Whether its handler returns a reply.
    void RefuseLogins(u32 code); // Every login gets this result until it is set to 0.

private:
    friend class Area;
    friend class Player;
    struct Parts;

    void AddHandler(RequestHandler handler);
    void SetHandler(RequestHandler handler);
    void AddListener(RequestHandler listener);
    void Route(std::string path, std::function<WebAnswer(const WebRequest&)> handler);
    bool Dispatch(Player& player, const GameMsgBase& request);
    void TellResident(Player& resident, GameMsgBase& msg);
    Area& FindArea(const std::type_info& type) const;
    void EachArea(const std::function<void(Area&)>& call);

    void OnLogin(Session& session, const GameMsg_C2S_Login& msg);
    void OnCreateAccount(Session& session, const GameMsg_C2S_CreateAccount& msg);
    void OnCreateRole(Session& session, const GameMsg_C2S_CreateRole& msg);
    void OnClosed(Session& session);
    Player* PlayerOf(const Session& session) const;
    Player& AddAccount(std::string_view account);
    void MakeRole(Player& player, const RolePreset& preset);
    void Enter(Player& player, bool isLineSwitch);
    void Leave(Player& player);
    void CheckDate(Player& player);
    void CheckInfo(Player& player);
    void TellLoss(Player& player); // Part of what was saved cannot be read.
    void SendDay(Player& player);

    void ChooseTimeZone();
    void CatchUp();
    void RunDueCalls();
    void StepSecond();
    /// The heartbeat sets the clients' clocks, so it comes when a second begins: to all, or to those who have to confirm news.
    void SendTime(bool isForAll);
    void Load();
    void Save();
    void WriteState();

    const Options m_options;
    double m_time;
    i32 m_timeZone = 0;
    Tables m_tables;
    Records m_records;
    std::unique_ptr<Parts> m_parts;
};

} // namespace World
