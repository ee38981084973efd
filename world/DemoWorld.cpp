/*
 * Runs a small game world for clients: it keeps the accounts, answers logins and role creation,
 * advances the clock and passes other requests to the handlers that areas have registered. The
 * constructor loads the saved state, starts the areas and brings in the residents; after that the
 * caller repeats Step, which serves the network, does the work of a new second and runs delayed
 * calls. A request goes from the game server through Dispatch to its handler, and refusals come
 * back as exceptions that become replies. One recursive lock keeps a step apart from the web
 * routes. Accounts, records and the last wall clock go to a state file, which is rewritten every
 * few seconds and after important changes.
 */
#include "world/DemoWorld.h"

#include <ctime>
#include <mutex>
#include <random>

#include <nlohmann/json.hpp>

#include "client/config/SexType.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/protocol/app/ConnectionMessages.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/social/ChatMessages.h"
#include "client/protocol/wire/WireArchive.h"
#include "client/role/record/FunctionSwitches.h"
#include "client/social/chat/ChatRecords.h"
#include "engine/base/Letters.h"
#include "engine/base/Text.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "world/core/Doings.h"
#include "world/core/Inventory.h"
#include "world/core/OrderOfLogin.h"
#include "world/core/Presets.h"
#include "world/core/RoleData.h"
#include "world/core/Sentence.h"
#include "world/core/StateLock.h"
#include "world/core/StateVersion.h"
#include "world/data/UpdateSite.h"
#include "world/net/GameServer.h"
#include "world/net/Limits.h"

namespace World {

namespace {

// Both this and kSaveSeconds are tested as a remainder of Now(): at 1010 there is a heartbeat for
// everybody and a save, at 1005 just a save.
constexpr i64 kHeartBeatSeconds = 10;
constexpr double kLongestSilence = 35; // A client answers each heartbeat, unless its machine stalls for a while.
constexpr std::size_t kMostUnanswered = 60; // There is one heartbeat a second at most, so whoever reaches this never answers.
constexpr i64 kSaveSeconds = 5;

// The result codes of the login.
constexpr u32 kWrongPassword = 101;
constexpr u32 kNoSuchAccount = 102;
constexpr u32 kAccountExists = 103;
constexpr u32 kBadName = 104;
constexpr u32 kUnreadable = 105;

// The login message carries a digest too, so the two are compared as they are. Prepare starts from
// a plain password and therefore has to apply Md5 itself.
struct Credentials {
    std::array<u8, 16> m_digest{};
    FIELDS(m_digest)
};

/// The day of Player::LastSeen, which stays the same when the world moves to another time zone.
struct LastSeen {
    // A day number as Today() gives it. 0 means that the player has not been seen yet, and
    // CheckDate then reports no new day.
    i64 m_day = 0;
    FIELDS(m_day)
};

/// What the world's wall clock showed when it was last saved, in seconds since 1970.
struct WallClock {
    i32 m_timeZone = 0;
    // This is local time, not UTC: in zone 2 a Now() of 1000000 is kept as 1007200. ChooseTimeZone
    // compares it with the local time of the next start.
    i64 m_seconds = 0;
    FIELDS(m_timeZone, m_seconds)
};

// The division drops the time of day: 259205 seconds, five seconds into a day, gives 3.
i64 DayNumber(const DateTime& date) { return static_cast<i64>(date.Seconds()) / kDay; }

i32 TimeZoneOfMachine()
{
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    // The division cuts towards zero, so an offset of 19800 seconds, five and a half hours,
    // becomes 5.
    return static_cast<i32>(local.tm_gmtoff / kHour); // The clients know whole hours only.
}

// Enter puts these into the role data before the areas add theirs, so an area finds the list
// filled and can still change it.
RoleSwitches DefaultSwitches()
{
    RoleSwitches switches;
    for (const EnumTable::Entry& function : TableOf<EFunctionSwitch>().Entries())
        if (function.m_value < static_cast<int>(EFunctionSwitch::EFunctionSWitch_Guide))
            switches.m_listFunction.push_back(static_cast<u8>(function.m_value));
    return switches;
}

} // namespace

// The order of the members matters: they are built from top to bottom and destroyed from bottom to
// top.
struct DemoWorld::Parts {
    // m_site asks m_game for its port while it is being built, so m_game has to stay declared
    // before it.
    Parts(const Options& options, u64 seed)
        : m_accounts(options.m_state), m_random(seed), m_game(options.m_gamePort),
          m_site(options.m_content, m_game.Port(), options.m_dataPort)
    {}

    const StateLock m_accounts; // It holds until everything else has ended.
    // It is recursive because one thread can take it twice: Step holds it when CatchUp calls
    // SetTime, which locks again.
    std::recursive_mutex m_lock; // A step and a route of an area never run at the same time.
    // The players are held by pointer, so a Player& stays valid when the vector grows. Delayed
    // calls capture such references, so removing a player would need those calls to go first.
    std::vector<std::unique_ptr<Player>> m_players;
    std::vector<std::unique_ptr<Area>> m_areas;
    std::map<GameMsgType, RequestHandler> m_handlers;
    // TellResident keeps references to these entries until its delayed calls run. A multimap
    // leaves them in place when others are added.
    std::multimap<GameMsgType, RequestHandler> m_listeners;
    std::multimap<GameMsgType, u32> m_refusals;
    // The key is the world's time in seconds at which a call is due. Calls with equal keys keep
    // the order in which they were added.
    std::multimap<double, std::function<void()>> m_calls;
    std::mt19937_64 m_random;
    double m_lastStep = Clock::SinceStart();
    // Now() as the previous step left it. Step compares the two to notice that a new second has
    // begun.
    i64 m_lastSecond = 0;
    u32 m_loginRefusal = 0;
    bool m_areResidentsActive = true;
    GameServer m_game;
    UpdateSite m_site; // It is destroyed first, because its thread uses the members above.
};

// The seed of Roll is the starting time, so a world with a fixed m_time rolls the same numbers
// again. Parts is given Now(), which is why m_time has to be declared before m_parts.
DemoWorld::DemoWorld(Options options)
    : m_options(std::move(options)), m_time(static_cast<double>(m_options.m_time != 0 ? m_options.m_time : std::time(nullptr))),
      m_tables(m_options.m_content), m_records("the world"), m_parts(std::make_unique<Parts>(m_options, Now()))
{
    // Areas add web routes while they start. The lock makes a request to such a route wait until
    // the world is complete.
    const std::scoped_lock lock(m_parts->m_lock);
    m_parts->m_lastSecond = Now();
    // The state comes first: ChooseTimeZone needs the saved WallClock, and the residents below are
    // looked up among the loaded accounts.
    Load();
    ChooseTimeZone();
    Game().On<GameMsg_C2S_Login>({this, &DemoWorld::OnLogin});
    Game().On<GameMsg_C2S_CreateAccount>({this, &DemoWorld::OnCreateAccount});
    Game().On<GameMsg_C2S_CreateRole>({this, &DemoWorld::OnCreateRole});
    // A logout detaches the player but leaves the connection open, so the client can log in again
    // on it.
    Game().On<GameMsg_C2S_Logout>(m_life([this](Session& session, const GameMsg_C2S_Logout&) { OnClosed(session); }));
    Game().On<GameMsg_HeartBeatResponse>(
        m_life([](Session& session, const GameMsg_HeartBeatResponse&) { session.m_receipts.OnAnswer(); }));
    Game().OnLeave.Add({this, &DemoWorld::OnClosed});
    Game().m_keeps = [this](const Session& session) { return PlayerOf(session) != nullptr; };
    Game().OnUnanswered.Add([](u16 id) { Log::Error("unanswered: {0} ({1})", static_cast<GameMsgType>(id), id); });

    // The areas all exist and know their world before the first one starts, so a Start that looks
    // for another area through Get finds it.
    for (const auto& [name, make] : AreaKind::All())
        m_parts->m_areas.emplace_back(make())->m_world = this;
    for (const std::unique_ptr<Area>& area : m_parts->m_areas)
        area->Start();

    // All residents exist before the first is prepared, so that an area can relate them to each other.
    std::vector<Player*> newResidents;
    for (const RolePreset& preset : ResidentPresets()) {
        // Residents are saved like other accounts, but the presets decide who is one. A saved
        // resident keeps her role and records; a new one gets the role ID and the contents of her
        // preset.
        Player* saved = FindAccount(preset.m_account);
        Player& resident = saved ? *saved : AddAccount(preset.m_account);
        resident.m_isResident = true;
        if (!saved) {
            resident.Role().m_RoleID = preset.m_role;
            ApplyPreset(resident, preset);
            newResidents.push_back(&resident);
        } else {
            KeepForEverybody(resident.Role().m_strSignature, {&preset.m_signature, 1}); // Old accounts have one language.
        }
    }
    for (Player* resident : newResidents)
        EachArea([&](Area& area) { area.Prepare(*resident, Preset::Resident); });
    for (Player* resident : Residents()) // One whose records cannot be read stays away.
        Loop::Guarded("the arrival of a resident", [&] { Enter(*resident, false); });
}

DemoWorld::~DemoWorld()
{
    const std::scoped_lock lock(m_parts->m_lock);
    for (const Own<Session>& session : Game().Sessions())
        session->m_receipts.GiveUp();
    // The accounts live in m_parts, which is destroyed after this body, so this is the last moment
    // to save them.
    Save();
}

GameServer& DemoWorld::Game() { return m_parts->m_game; }
DataServer& DemoWorld::Data() { return m_parts->m_site.Server(); }
UpdateSite& DemoWorld::Site() { return m_parts->m_site; }

DemoWorld::Package DemoWorld::WritePackage(const std::string& folder) const
{
    const Package package{folder + "/packages.txt", folder + "/patch_trust.txt"};
    Files::Write(package.m_packages, m_parts->m_site.PackageTable());
    Files::Write(package.m_trust, m_parts->m_site.TrustRule());
    return package;
}

// ---- Time

void DemoWorld::Step()
{
    const std::scoped_lock lock(m_parts->m_lock);
    const double now = Clock::SinceStart();
    // With a last step at 50 and a clock that now shows 2, the difference of -48 counts as 0, and
    // the next step measures from 2.
    const double passed =
        std::max(now - std::exchange(m_parts->m_lastStep, now), 0.0); // A restarted client starts its clock again.
    m_time += passed;
    CatchUp();
    Data().Step(passed);
    Game().Step();
    // The work of a second is done once per step at most: a step that takes Now() from 100 to 103
    // does it once, not three times.
    if (std::exchange(m_parts->m_lastSecond, Now()) != Now())
        StepSecond();
    EachArea([](Area& area) { area.Step(); });
    // This comes after the areas, so what they put off with Later(0) still runs in this step and
    // its messages are there for Flush.
    RunDueCalls();
    Game().Flush();
}

/// While the computer sleeps, Clock::SinceStart stands still.
void DemoWorld::CatchUp()
{
    constexpr i64 kNap = 5;
    // A world with a chosen start time does not follow the machine. The others jump forwards only:
    // at Now() 1000 a machine time of 1005 is let pass, and 1006 sets the clock.
    if (const i64 time = std::time(nullptr); m_options.m_time == 0 && time > Now() + kNap)
        SetTime(time);
}

/// A world that has moved to another time zone lives there from its next start on. If the date would go back, it waits for a
/// later start, so that no day, week or season ends twice.
void DemoWorld::ChooseTimeZone()
{
    m_timeZone = m_options.m_timeZone ? *m_options.m_timeZone : TimeZoneOfMachine();
    const WallClock& last = State<WallClock>();
    // Say the world was saved in zone 2 at 1000000, which is 1007200 local. A start in zone 1 at
    // 1000600 would show 1004200, so the old zone stays. A zone from the options has to wait in
    // the same way.
    const bool goesBack = Now() + m_timeZone * kHour < last.m_seconds;
    // The old zone would have to bring the clock to within a day of the saved one. If it cannot,
    // the machine's clock itself was set back, and keeping the zone would not help.
    const bool isClockRight = Now() + last.m_timeZone * kHour + kDay > last.m_seconds; // Or has somebody set it back?
    if (goesBack && isClockRight)
        m_timeZone = last.m_timeZone;
}

void DemoWorld::StepSecond()
{
    // This goes through m_players and not Players(), because somebody who has logged in but has no
    // role yet can fall silent too.
    for (const std::unique_ptr<Player>& player : m_parts->m_players)
        if (Session* session = player->m_session;
            session && (session->Silence() > kLongestSilence || session->m_receipts.Unanswered() > kMostUnanswered)) {
            Log::Info("the account '{0}' no longer answers and leaves the game", player->Account()); // The others may be waiting.
            // OnClosed detaches the player before the connection closes. If the same session is
            // reported again, PlayerOf finds nobody and nothing is done twice.
            OnClosed(*session);
            session->Close();
        }
    for (Player* player : Players()) {
        // This stands before the test for being online, so that a change in the info of somebody
        // who has left is told as well.
        Loop::Guarded("what others see of a player", [&] { CheckInfo(*player); });
        if (!player->IsOnline())
            continue;
        CheckDate(*player);
        RemoveExpiredStacks(*player);
        if (player->m_records.TakeNews())
            TellLoss(*player);
        if (player->IsResident() && m_parts->m_areResidentsActive)
            EachArea([&](Area& area) { area.Drive(*player); });
    }
    SendTime(Now() % kHeartBeatSeconds == 0);
    if (Now() % kSaveSeconds == 0)
        Save();
}

void DemoWorld::TellLoss(Player& player)
{
    constexpr u32 kCannotBeRead = 21005;
    GameMsg_S2C_Chat notice;
    notice.m_nChannel = static_cast<u8>(eChatChannel::Admin);
    notice.m_strText = Sentence(kCannotBeRead);
    player.Send(notice);
}

// Enter calls this at the arrival and StepSecond while the player is online. The new day is stored
// before the comparison, so a change of date is reported once, and an absence of several days
// counts as one change.
void DemoWorld::CheckDate(Player& player)
{
    player.m_lastSeen = static_cast<u32>(Now());
    const i64 last = std::exchange(player.State<LastSeen>().m_day, Today());
    if (last == 0 || last == Today())
        return;
    EachArea([&](Area& area) { area.OnNewDay(player); });
    // When Enter calls this the player is not online yet. Enter sends the day itself, after the
    // role and the bag.
    if (player.IsOnline())
        SendDay(player);
}

// The info is compared in its serialized form, so code that changes it need not announce that. The
// new bytes are stored before the hooks run, so a hook that fails is not called again for the same
// change.
void DemoWorld::CheckInfo(Player& player)
{
    const Bytes info = ToBytes(player.Info());
    if (std::exchange(player.m_toldInfo, info) != info)
        EachArea([&](Area& area) { area.OnNewInfo(player); });
}

void DemoWorld::SendDay(Player& player)
{
    // The delay lets whoever is at work finish first: the day goes out with the next RunDueCalls,
    // which OnLogin and OnCreateRole do right after Enter.
    if (!player.IsResident())
        Later(0, [this, &player] { EachArea([&](Area& area) { area.SendDay(player); }); });
}

void DemoWorld::SendTime(bool isForAll)
{
    GameMsg_HeartBeatRequest beat;
    beat.m_nServerTime = static_cast<u32>(Now());
    // Sessions without a role get the time too, which is why this does not use Players().
    for (const std::unique_ptr<Player>& player : m_parts->m_players)
        if (Session* session = player->m_session; session && (isForAll || session->m_receipts.IsBeatDue())) {
            session->Send(beat);
            session->m_receipts.OnBeat();
        }
}

void DemoWorld::SetTime(i64 seconds)
{
    const std::scoped_lock lock(m_parts->m_lock);
    // Delayed calls keep their due times. A jump forwards makes them due in the next RunDueCalls;
    // a jump back makes them wait longer.
    m_time = static_cast<double>(seconds);
    SendTime(true);
}

// Times count in UTC and dates show local time, and TimeOf undoes DateOf. In zone 2 the time 0 is
// the date 02:00 on the first day of 1970, and that date gives 0 again.
DateTime DemoWorld::DateOf(i64 time) const { return DateTime::FromSeconds(static_cast<double>(time + m_timeZone * kHour)); }
i64 DemoWorld::TimeOf(const DateTime& date) const { return static_cast<i64>(date.Seconds()) - m_timeZone * kHour; }
bool DemoWorld::IsToday(i64 time) const { return DateOf(time) >= DayBegin(DateNow()); }
i64 DemoWorld::Today() const { return DayNumber(DayBegin(DateNow())); }
i64 DemoWorld::ThisWeek() const { return DayNumber(WeekBegin(DateNow())); }
i64 DemoWorld::ThisSeason() const { return DayNumber(SeasonBegin(DateNow())); }

i64 DemoWorld::EndOfOffer(i64 days) const
{
    // Periods are counted from day 0, so they do not depend on when the world started. With 7
    // days, day 20001 leaves a remainder of 2 and the offer ends 5 days after this day's begin; on
    // day 20006 the remainder is 0 and a full 7 days lie ahead. The length must not be 0.
    return TimeOf(DayBegin(DateNow()) + static_cast<double>((days - Today() % days) * kDay));
}

void DemoWorld::Later(double seconds, std::function<void()> call) { m_parts->m_calls.emplace(m_time + seconds, std::move(call)); }

/// Calls that these calls add wait for the next step, so two residents who answer each other cannot hold the world up.
void DemoWorld::RunDueCalls()
{
    auto& calls = m_parts->m_calls;
    std::vector<std::function<void()>> due;
    // A call leaves the map before it runs, so it does not run a second time if it fails or if it
    // leads back here.
    while (!calls.empty() && calls.begin()->first <= m_time)
        due.push_back(std::move(calls.extract(calls.begin()).mapped()));
    for (const std::function<void()>& call : due)
        Loop::Guarded("a delayed call of the world", call);
}

// Gives 0 to count - 1, so Roll(6) gives 0 to 5. A count of 0 gives 0 and draws no number, as the
// remainder would be undefined.
u32 DemoWorld::Roll(u32 count) { return count == 0 ? 0 : static_cast<u32>(m_parts->m_random() % count); }

// ---- Areas and their requests

Area& DemoWorld::FindArea(const std::type_info& type) const
{
    for (const std::unique_ptr<Area>& area : m_parts->m_areas)
        if (Area& one = *area; typeid(one) == type)
            return one;
    throw std::logic_error(Format("the area {0} has no AREA line", type.name()));
}

void DemoWorld::EachArea(const std::function<void(Area&)>& call)
{
    // Each area has its own guard, so one that fails does not keep the hook from the areas after
    // it.
    for (const std::unique_ptr<Area>& area : m_parts->m_areas)
        Loop::Guarded("a hook of an area", [&] { call(*area); });
}

// A fallback gives way to whatever is added later, and a fallback that comes after a real handler
// is dropped silently. Two real handlers for one type are a mistake in the program and throw.
void DemoWorld::AddHandler(RequestHandler handler)
{
    const auto earlier = m_parts->m_handlers.find(handler.m_type);
    if (earlier == m_parts->m_handlers.end() || earlier->second.m_isFallback)
        SetHandler(std::move(handler));
    else if (!handler.m_isFallback)
        throw std::logic_error(Format("two areas handle {0}", handler.m_type));
}

void DemoWorld::SetHandler(RequestHandler handler)
{
    Game().On(handler.m_type, handler.m_makeRequest, [this](Session& session, const GameMsgBase& request) {
        Player* player = PlayerOf(session);
        // A session may send requests before its login or before it has a role. No handler sees
        // those, so handlers can rely on a player who is online.
        if (!player || !player->IsOnline())
            return Log::Warning("the world drops {0}: its sender is not in the game", request.Type());
        Dispatch(*player, request);
        // What the handler put off with Later(0) follows here, before the next request is taken.
        RunDueCalls();
    });
    m_parts->m_handlers[handler.m_type] = std::move(handler);
}

void DemoWorld::AddListener(RequestHandler listener) { m_parts->m_listeners.emplace(listener.m_type, std::move(listener)); }

void DemoWorld::Route(std::string path, std::function<WebAnswer(const WebRequest&)> handler)
{
    // The plain pointer stays valid as long as the route can be called: the data server belongs to
    // Parts and is destroyed before the lock.
    Data().On(std::move(path), [parts = m_parts.get(), handler = std::move(handler)](const WebRequest& request) {
        WebRequest limited = request;
        // The check comes before the lock, so a request that is too long gets its 413 without
        // waiting for a step.
        if (!CutLongFields(limited))
            return WebAnswer{"false", 413};
        const std::scoped_lock lock(parts->m_lock);
        return handler(limited);
    });
}

bool DemoWorld::CanRefuse(GameMsgType type) const
{
    const auto handler = m_parts->m_handlers.find(type);
    return handler != m_parts->m_handlers.end() && handler->second.m_refuse;
}

void DemoWorld::RefuseNext(GameMsgType type, u32 code)
{
    if (!CanRefuse(type))
        throw std::logic_error(Format("{0} cannot be refused: it has no handler that returns a reply", type));
    m_parts->m_refusals.emplace(type, code);
}

// Returns true when the handler ran to its end. A refusal is answered and gives false; another
// exception is answered with kNotPossible and then passed on to the caller.
bool DemoWorld::Dispatch(Player& player, const GameMsgBase& request)
{
    const auto found = m_parts->m_handlers.find(request.Type());
    if (found == m_parts->m_handlers.end()) {
        Game().OnUnanswered(request.MsgId());
        return false;
    }
    const RequestHandler& handler = found->second;
    try {
        auto& refusals = m_parts->m_refusals;
        // Residents do not use up a refusal that is meant for a person. Several codes for one type
        // are taken in the order they were added, one per request.
        if (!player.IsResident() && refusals.contains(request.Type()))
            throw Refusal(refusals.extract(refusals.lower_bound(request.Type())).mapped());
        handler.Run(player, request);
    } catch (const Refusal& refusal) {
        Log::Info("the world refuses {0} of {1} with code {2}", request.Type(), player.Name(), refusal.m_code);
        if (handler.m_refuse)
            handler.m_refuse(player, refusal.m_code);
        return false;
    } catch (const std::exception&) { // Whoever asked is not left waiting.
        if (handler.m_refuse)
            handler.m_refuse(player, kNotPossible);
        throw;
    }
    // Listeners to doings hear of a request after it has succeeded, and one that fails does not
    // undo it or stop the others.
    for (const auto& hear : m_records.Get<Doings>().m_onDone)
        Loop::Guarded("what follows a request", [&] { hear(player, request); });
    return true;
}

// A resident has no client, so the message goes to the listeners for its type. It is kept as bytes
// because the original may be gone when the delayed call runs, and each listener reads a fresh
// copy from behind the frame header.
void DemoWorld::TellResident(Player& resident, GameMsgBase& msg)
{
    for (auto [at, end] = m_parts->m_listeners.equal_range(msg.Type()); at != end; ++at)
        Later(0, [&resident, &listener = at->second, frame = FrameOf(msg)] {
            const std::unique_ptr<GameMsgBase> copy = listener.m_makeRequest();
            FromBytes(std::span(frame).subspan(kFrameHeader), *copy);
            listener.Run(resident, *copy);
        });
}

// ---- Players

std::vector<Player*> DemoWorld::Players() const
{
    std::vector<Player*> players;
    // An ID of 0 marks an account that has no role yet.
    for (const std::unique_ptr<Player>& player : m_parts->m_players)
        if (player->Id() != 0)
            players.push_back(player.get());
    return players;
}

std::vector<Player*> DemoWorld::Residents() const
{
    std::vector<Player*> players = Players();
    std::erase_if(players, [](const Player* player) { return !player->IsResident(); });
    return players;
}

namespace {

template <class Test>
Player* FirstPlayer(const std::vector<std::unique_ptr<Player>>& players, const Test& test)
{
    const auto found = std::ranges::find_if(players, [&](const std::unique_ptr<Player>& player) { return test(*player); });
    return found == players.end() ? nullptr : found->get();
}

} // namespace

Player* DemoWorld::FindAccount(std::string_view account) const
{
    return FirstPlayer(m_parts->m_players, [&](const Player& player) { return player.Account() == account; });
}

Player* DemoWorld::FindPlayer(u32 roleId) const
{
    // Without the test for 0 this would return an account that has no role.
    return FirstPlayer(m_parts->m_players, [&](const Player& player) { return roleId != 0 && player.Id() == roleId; });
}

Player* DemoWorld::FindPlayer(std::string_view roleName) const
{
    return FirstPlayer(m_parts->m_players, [&](const Player& player) { return player.Id() != 0 && player.Name() == roleName; });
}

Player* DemoWorld::PlayerOf(const Session& session) const
{
    return FirstPlayer(m_parts->m_players, [&](const Player& player) { return player.m_session == &session; });
}

void DemoWorld::SetResidentsActive(bool areActive) { m_parts->m_areResidentsActive = areActive; }

// This does not look for an account of the same name. The callers do that first, or take the names
// from the keys of the state file.
Player& DemoWorld::AddAccount(std::string_view account)
{
    return *m_parts->m_players.emplace_back(std::make_unique<Player>(*this, std::string(account)));
}

void DemoWorld::MakeRole(Player& player, const RolePreset& preset)
{
    u32 last = kFirstRole - 1; // Their count would not do: accounts may have gone, and residents come and go with their rows.
    // The highest ID counts, not a gap: with 1001 and 1005 in use the next role gets 1006. The
    // player herself still has 0 and is not in this list.
    for (const Player* other : Players())
        last = std::max(last, other->Id());
    // The ID comes before the preset and the areas, so that FindPlayer already knows her while
    // they prepare her.
    player.Role().m_RoleID = last + 1;
    ApplyPreset(player, preset);
    EachArea([&](Area& area) { area.Prepare(player, preset.m_preset); });
}

Player& DemoWorld::Prepare(std::string_view preset, std::string_view password)
{
    const std::scoped_lock lock(m_parts->m_lock);
    const RolePreset& row = PreparedAccount(preset);
    if (FindAccount(preset))
        throw std::logic_error(Format("the account '{0}' exists already", preset));
    Player& player = AddAccount(preset);
    player.State<Credentials>().m_digest = Md5(password);
    MakeRole(player, row);
    return player;
}

// ---- The login

namespace {

/// Nobody can enter without the records that this reads. Whoever misses others is told in the game.
u32 ResultOfLogin(Player& player, const GameMsg_C2S_Login& msg)
{
    // The code stays like this when one of the reads below throws, because it is replaced in the
    // last line of the guarded part.
    u32 code = kUnreadable;
    Loop::Guarded("a login", [&] {
        const bool isRight = player.State<Credentials>().m_digest == msg.m_arPwd.Reveal();
        // The values are not needed here. Asking for them shows whether these records can be read.
        player.State<LastSeen>();
        player.State<Inventory>();
        code = isRight ? 0 : kWrongPassword;
    });
    return code;
}

} // namespace

void DemoWorld::RefuseLogins(u32 code) { m_parts->m_loginRefusal = code; }

void DemoWorld::OnLogin(Session& session, const GameMsg_C2S_Login& msg)
{
    Player* player = FindAccount(msg.m_strAccountName);
    GameMsg_S2C_LoginResult result;
    if (m_parts->m_loginRefusal != 0)
        result.m_nMsgCode = m_parts->m_loginRefusal;
    else if (!player || player->IsResident())
        result.m_nMsgCode = kNoSuchAccount;
    else
        result.m_nMsgCode = ResultOfLogin(*player, msg);
    session.Send(result);
    if (result.m_nMsgCode != 0)
        return;
    OnClosed(session); // Another account may have used this connection.
    // If she logs in again on the same connection, the line above has already cleared m_session,
    // so her own connection is not closed. What remains is another connection to this account,
    // which has to go.
    if (Session* earlier = player->m_session) {
        OnClosed(*earlier);
        earlier->Close();
    }
    player->m_session = &session;
    player->Role().m_nCurLineID = 1;
    // Without a role she is attached to the session but not online. OnCreateRole carries on from
    // there.
    if (player->Id() == 0)
        session.Send(GameMsg_S2C_RequireCreateRole());
    else
        Enter(*player, false);
    RunDueCalls(); // The rest of her records comes before whatever the others do next.
}

void DemoWorld::OnCreateAccount(Session& session, const GameMsg_C2S_CreateAccount& msg)
{
    GameMsg_S2C_CreateAccountResult result;
    if (!IsSeen(msg.m_strAccount))
        result.m_nMsgCode = kBadName;
    else if (FindAccount(msg.m_strAccount))
        result.m_nMsgCode = kAccountExists;
    else {
        // This does not log the player in; the client still has to send a login.
        AddAccount(msg.m_strAccount).State<Credentials>().m_digest = msg.m_arPwd.Reveal();
        Save(); // The player hears that it is done, so it has to last even if the world is killed.
    }
    session.Send(result);
}

void DemoWorld::OnCreateRole(Session& session, const GameMsg_C2S_CreateRole& msg)
{
    Player* player = PlayerOf(session);
    if (!player || player->Id() != 0)
        return;
    const bool isTaken = FindPlayer(msg.m_strName) != nullptr;
    if (!IsSeen(msg.m_strName) || isTaken) {
        GameMsg_S2C_CreateRoleFail fail;
        fail.m_strError = isTaken ? "CreateRole_NameTaken" : "CreateRole_NameEmpty";
        session.Send(fail);
        return;
    }
    // The row is copied, because the lines below change it for this player. The start of the
    // account name chooses it: 'rich7' gets the rich one.
    RolePreset preset = PreparedAccount(player->Account().starts_with("rich") ? "rich" : "new");
    preset.m_name = msg.m_strName;
    preset.m_sex = static_cast<Sex_Type>(msg.m_nSex);
    preset.m_model = static_cast<u8>(msg.m_ModelIndex);
    preset.m_look = kUndressed; // The client asks for the outfit that the player chose.
    MakeRole(*player, preset);
    Save();
    Enter(*player, false);
    RunDueCalls();
}

void DemoWorld::Enter(Player& player, bool isLineSwitch)
{
    // This has to come before the player is online, or a new day would be sent ahead of her role.
    CheckDate(player);
    RemoveExpiredStacks(player);
    player.m_isOnline = true;

    RoleData data{player.Role(), {}, DefaultSwitches(), {}};
    data.m_attribute.m_nServerTime = Now();
    data.m_attribute.m_nTimeZone = m_timeZone;
    EachArea([&](Area& area) { area.AddRoleData(player, data); });
    const bool isRoleLast = State<OrderOfLogin>().m_isRoleLast;
    // It runs once at most, before the bag or after the hooks, as it moves the blobs out of data.
    const auto sendRole = [&] {
        GameMsg_S2C_CreateRoleSuc msg;
        msg.m_RolePacketDatas = std::move(data.m_otherBlobs);
        // The three packets of the world are written after the blobs of the areas, so they win if
        // an area has used the same name.
        msg.m_RolePacketDatas[std::string(RoleAttribute::kPacket)] = ToBytes(data.m_attribute);
        msg.m_RolePacketDatas[std::string(RoleProgress::kPacket)] = ToBytes(data.m_progress);
        msg.m_RolePacketDatas[std::string(RoleSwitches::kPacket)] = ToBytes(data.m_switches);
        msg.m_bSwitchLine = isLineSwitch;
        player.SendMessage(msg);
    };
    if (!player.IsResident()) {
        if (!isRoleLast)
            sendRole();
        SendBag(player);
        SendOutfits(player);
    }
    EachArea([&](Area& area) { area.OnEnter(player); });
    SendDay(player); // After a line switch the client first empties its records.
    if (isRoleLast && !player.IsResident())
        sendRole();
}

void DemoWorld::Leave(Player& player)
{
    // Clearing the flag first makes a second Leave do nothing, and the hooks already see the
    // player as offline.
    if (std::exchange(player.m_isOnline, false))
        EachArea([&](Area& area) { area.OnLeave(player); });
}

void DemoWorld::MoveToLine(Player& player, i32 line)
{
    Leave(player);
    // The line changes between the two, so the hooks for leaving see the old one and the hooks for
    // entering the new one.
    player.Role().m_nCurLineID = line;
    Enter(player, true);
}

void DemoWorld::OnClosed(Session& session)
{
    if (Player* player = PlayerOf(session)) {
        // Cleared before the hooks run, so they no longer find a session to send to.
        player->m_session = nullptr;
        Leave(*player);
        session.m_receipts.GiveUp();
        Save();
    }
}

// ---- The state file

void DemoWorld::Load()
{
    if (m_options.m_state.empty())
        return;
    const std::optional<std::string> text = Files::Read(m_options.m_state);
    if (!text && !Files::Exists(m_options.m_state))
        return;
    if (!text) // To start without it would soon replace it.
        throw std::runtime_error(Format(
            "'{0}' holds the accounts and cannot be read. It stays as it is; see to its owner and rights", m_options.m_state));
    // Names what is being read, so that the error below can say which account is at fault.
    std::string part = "the file";
    try {
        Json state = ParseJson(*text);
        Convert(state);
        m_records.Load(state.at("world"));
        for (const auto& [account, saved] : state.at("accounts").items()) {
            part = Format("the account '{0}'", account);
            Player& player = AddAccount(account);
            player.m_lastSeen = static_cast<u32>(JsonNumber(saved, "lastSeen"));
            FromJson(saved.at("role"), player.Role());
            player.m_records.Load(saved.at("records"));
        }
    } catch (const std::exception& error) {
        // This leaves the constructor, so the destructor with its Save does not run and the file
        // keeps its contents.
        throw std::runtime_error(Format(
            "{0} cannot be read: {1}. '{2}', which holds the accounts, stays as it is; move it away to begin with new ones", part,
            error.what(), m_options.m_state));
    }
}

void DemoWorld::Save()
{
    // A save that fails does not stop the world; the next one tries again with the whole state.
    if (!m_options.m_state.empty())
        Loop::Guarded("saving the world", [this] { WriteState(); });
}

void DemoWorld::WriteState()
{
    // This has to be set before the records are written, since it is one of them.
    State<WallClock>() = {m_timeZone, Now() + m_timeZone * kHour};
    Json state{{"version", StateVersion()}, {"world", Json::object()}, {"accounts", Json::object()}};
    m_records.Save(state["world"]);
    for (const std::unique_ptr<Player>& player : m_parts->m_players) {
        Json& saved = state["accounts"][player->Account()];
        saved["lastSeen"] = player->m_lastSeen;
        player->m_records.Save(saved["records"]);
        JsonWriter writer(saved["role"]);
        player->Role().Fields(writer);
    }
    // A string with broken UTF-8 would make dump throw and stop the whole save. With this handler
    // the bad bytes become replacement characters.
    Files::WriteToDisk(m_options.m_state, state.dump(1, ' ', false, Json::error_handler_t::replace));
}

} // namespace World
