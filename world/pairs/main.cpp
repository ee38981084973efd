#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <random>

#include "client/jumps/QVFuncJumpHelper.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/scene/Shutdown.h"
#include "world/pairs/Record.h"
#include "world/pairs/Rounds.h"
#include "world/pairs/Tables.h"
#include "world/pairs/Visit.h"
#include "world/pairs/Ways.h"
#include "world/tour/harness/Downloads.h"
#include "world/tour/harness/LogWatch.h"
#include "world/tour/harness/MaskWatch.h"
#include "world/tour/harness/Processes.h"

// Lets everything that a player can do in a room meet everything else, and sees whether she can go on afterwards:
//
//   pairs CONTENT FOLDER [FILTER | @STEPS | SEED SECONDS [FILTER]]
//
// A pair is named place/activity/when/event, and a round by all that meets in it. FILTER has parts of names between stars. With a
// seed, the pairs come by chance, and none begins after so many seconds. The folder keeps the record of what stood on this build,
// and for each failure the steps, the log and a picture. STEPS is the file with such steps: what its session had played is played
// again in the same order. A filter that begins with "ways" chooses from the ways between the places (Ways.h) instead.

using namespace World;

namespace {

using Clock = std::chrono::steady_clock;
using Outcome = Record::Outcome;

constexpr std::size_t kPairsOfSession = 40;
constexpr unsigned kLongestSession = 1200; // Seconds.

struct Pair {
    const Place* m_place = nullptr; // A round has a place of its own.
    const Doing* m_activity = nullptr;
    std::string_view m_when, m_event;
    std::function<void(Visit&)> m_happen;
    std::optional<RoundCase> m_round;

    std::string Name() const
    {
        return m_round ? m_round->Name() : Format("{0}/{1}/{2}/{3}", m_place->m_name, m_activity->m_name, m_when, m_event);
    }
};

constexpr std::string_view kMoments[] = {"early", "during", "after"};

/// In each place a "go" button leads once to each of its goals, from one activity after the other.
void AddJumps(std::vector<Pair>& pairs)
{
    std::size_t turn = 0;
    for (const Place& place : Places()) {
        for (const EnumTable::Entry& goal : TableOf<QVFuncJumpType>().Entries()) {
            const auto jump = static_cast<QVFuncJumpType>(goal.m_value);
            while (!Doings()[turn % Doings().size()].IsIn(place))
                ++turn;
            if (jump != QVFuncJumpType::None)
                pairs.push_back({&place, &Doings()[turn % Doings().size()], kMoments[turn % std::size(kMoments)], goal.m_name,
                    [jump](Visit&) { QVFuncJumpHelper::Jump(jump); }});
            ++turn;
        }
    }
}

std::vector<Pair> AllPairs(const std::vector<RoundCase>& rounds)
{
    std::vector<Pair> pairs;
    AddJumps(pairs);
    for (const RoundCase& round : rounds)
        pairs.push_back({.m_round = round});
    for (const Place& place : Places())
        for (const Doing& activity : Doings()) {
            if (!activity.IsIn(place))
                continue;
            for (const Incident& trouble : Troubles())
                pairs.push_back({&place, &activity, "before", trouble.m_name, trouble.m_happen});
            for (const std::string_view when : kMoments) {
                for (const Incident& incident : Incidents())
                    pairs.push_back({&place, &activity, when, incident.m_name, incident.m_happen});
                for (const Doing& second : Doings())
                    if (second.IsIn(place))
                        pairs.push_back({&place, &activity, when, second.m_name, second.m_begin});
            }
        }
    return pairs;
}

/// The pairs that a file names, in its order.
std::vector<Pair> PairsIn(const std::string& file)
{
    std::vector<Pair> found;
    const std::vector<Pair> all = AllPairs(AllRounds());
    const std::string text = Replace(Files::Read(file).value_or(""), ":", "\n");
    for (const std::string_view line : Split(text, "\n", Empty::Drop))
        if (const auto pair = std::ranges::find(all, line.substr(line.rfind(' ') + 1), &Pair::Name); pair != all.end())
            found.push_back(*pair);
    return found;
}

/// Whoever adds an activity to the game adds a row for it, too.
void ExpectAllActivities()
{
    for (const EnumTable::Entry& entry : TableOf<Room::Activity>().Entries())
        if (std::ranges::none_of(Doings(), [&](const Doing& doing) {
                return doing.m_activity && static_cast<long long>(*doing.m_activity) == entry.m_value;
            }))
            throw std::runtime_error(Format("no row of the pairs begins {0}", entry.m_name));
}

/// Returns why the step could not be taken, or an empty text.
std::string Take(Visit& visit, const std::function<void(Visit&)>& step)
{
    try {
        step(visit);
        return {};
    } catch (const std::exception& error) { // Whatever has really gone wrong shows when all has come to rest.
        visit.Note(error.what());
        return error.what();
    }
}

/// Begins the activity and lets the event happen. Returns why that was not possible, or an empty text.
std::string Meet(Visit& visit, const Pair& pair)
{
    if (pair.m_when == "before") {
        pair.m_happen(visit);
        Take(visit, pair.m_activity->m_begin); // The trouble may keep it from beginning.
        visit.GetTour().Wait(2);
        EndTroubles(visit);
        return {};
    }
    if (const std::string reason = Take(visit, pair.m_activity->m_begin); !reason.empty())
        return reason;
    visit.GetTour().Wait(pair.m_when == "early" ? 0.2 : 2);
    if (pair.m_when == "after") {
        if (!visit.StepBack())
            return "there is nothing to end";
        visit.GetTour().Wait(0.3);
    }
    visit.Note(Format("now {0}", pair.m_event));
    return Take(visit, pair.m_happen);
}

/// One client, which plays pairs of a place until a promise is broken.
class Stretch {
public:
    Stretch(const std::string& content, const std::string& folder, const std::string& shared)
        : m_folder(folder), m_log(folder + "/log.txt"), m_results(folder + "/results.txt")
    {
        ShareDownloads(folder + "/data", shared);
        m_tour = std::make_unique<Tour>(content, folder + "/data");
    }

    void Play(const std::vector<Pair>& pairs, Clock::time_point end)
    {
        try {
            LogIn();
            for (const Pair& pair : pairs) {
                if (Clock::now() > end)
                    break;
                if (pair.m_place && (!m_visit || !m_visit->IsHere()))
                    Enter(*pair.m_place);
                if (!PlayOne(pair) || IsAtLogin())
                    return Shutdown();
                if (m_visit && m_visit->IsHere() && m_visit->TheRoom().Doings().Of(m_visit->Self()) == Room::Activity::Pool) {
                    m_visit->TryExit(); // Nobody is put out of a pool without its steps.
                    m_visit.reset();
                }
            }
            if (m_visit && m_visit->IsHere())
                if (const std::string reason = m_visit->TryExit(); !reason.empty())
                    Fail(reason);
        } catch (const std::exception& error) {
            Fail(error.what());
        }
        Shutdown();
    }

private:
    static bool IsAtLogin() { return Tour::Sees("ui_login"); }

    void LogIn()
    {
        m_tour->GetWorld().SetResidentsActive(false);
        m_tour->Launch(false);
        Visit::Equip(m_tour->Prepare("rich"));
        m_tour->EnterGame("rich");
        m_tour->m_afterFrame = [this] { m_masks.AfterFrame(); };
    }

    void Enter(const Place& place)
    {
        const Visit::Company residents{m_tour->Resident(0).Id(), m_tour->Resident(1).Id()};
        m_visit = std::make_unique<Visit>(*m_tour, place, residents);
        m_visit->CarryBaby();
        m_visit->Enter();
        if (const std::vector<std::string> broken = m_visit->ComeToRest(); !broken.empty())
            throw std::runtime_error("on arrival: " + Join(broken, " | "));
        m_visit->Arrive(); // Some windows belong to the place only now.
    }

    bool PlayOne(const Pair& pair)
    {
        m_pair = pair.Name();
        m_results << "begins\t" << m_pair << std::endl;
        const Clock::time_point begin = Clock::now();
        std::vector<std::string> broken;
        std::string refusal;
        try {
            broken = pair.m_round ? DanceRoundOf(*pair.m_round, *m_tour, m_folder) : PlayMeeting(pair, refusal);
        } catch (const std::exception& error) {
            broken.emplace_back(error.what());
        }
        if (m_visit)
            EndTroubles(*m_visit);
        for (const std::string& fault : m_log.TakeFaults())
            broken.push_back(fault.substr(0, 300));
        if (!broken.empty())
            return Fail(Join(broken, " | ")), false;
        m_results << (refusal.empty() ? "stood" : "impossible") << "\t" << m_pair << "\t" << refusal << "\t"
                  << std::chrono::duration<double>(Clock::now() - begin).count() << std::endl;
        m_played.push_back(m_pair);
        return true;
    }

    std::vector<std::string> PlayMeeting(const Pair& pair, std::string& refusal)
    {
        m_visit->Renew();
        refusal = Meet(*m_visit, pair);
        m_tour->Wait(1);
        std::vector<std::string> broken = m_visit->ComeToRest();
        if (broken.empty() && m_visit->IsHere())
            broken = m_visit->TryControls();
        const bool lacksCity = pair.m_when == "before" && IsAtLogin(); // It could not be loaded.
        if (!m_visit->IsHere() && pair.m_place->m_exit && !lacksCity)
            if (const std::string reason = m_visit->TryExit(); !reason.empty())
                broken.push_back(reason);
        return broken;
    }

    void Fail(std::string reason)
    {
        std::ranges::replace(reason, '\n', ' ');
        std::ofstream notes(m_folder + "/steps.txt");
        notes << reason << "\n\nBefore it, this session played:\n";
        for (const std::string& pair : m_played)
            notes << "  " << pair << "\n";
        notes << "\nThe steps of " << m_pair << ":\n";
        if (m_visit)
            for (const std::string& step : m_visit->Steps())
                notes << "  " << step << "\n";
        notes << "\nOpen windows:" << ShownWindows() << "\n";
        Tour::SavePicture(m_folder + "/end.png");
        m_results << "failed\t" << m_pair << "\t" << reason << std::endl;
    }

    const std::string m_folder;
    LogWatch m_log;
    std::ofstream m_results;
    MaskWatch m_masks;
    std::unique_ptr<Tour> m_tour;
    std::unique_ptr<Visit> m_visit;
    std::string m_pair = "the login";
    std::vector<std::string> m_played;
};

/// Hands out the pairs to sessions, and collects how they end.
class Walk {
public:
    Walk(std::string content, std::string folder)
        : m_content(std::move(content)), m_folder(std::move(folder)), m_record(m_folder + "/record.txt")
    {}

    /// Leaves out what has already stood on this build, and puts first what failed before.
    std::vector<Pair> Choose(std::vector<Pair> pairs, u32 seed) const
    {
        const std::size_t all = pairs.size();
        if (seed != 0)
            std::printf("the seed is %u\n", seed);
        std::ranges::shuffle(pairs, std::mt19937(seed)); // First, so that a seed always gives the same order.
        std::erase_if(pairs, [&](const Pair& pair) { return m_record.Of(pair.Name()) > Outcome::Failed; });
        std::printf("%zu pairs, of which %zu have already been played on this build\n", all, all - pairs.size());
        if (seed == 0)
            std::ranges::stable_sort(pairs, {}, [&](const Pair& pair) { return m_record.Rank(pair.Name()); });
        return pairs;
    }

    void Run(std::vector<Pair> pairs, Clock::time_point end)
    {
        m_left = std::move(pairs);
        Processes processes(kLongestSession);
        while (Clock::now() < end) {
            if (m_left.empty())
                processes.AwaitAll(); // A session that fails gives back what it has not played.
            if (m_left.empty())
                break;
            const std::string folder = Format("{0}/{1}", m_folder, ++m_sessions);
            std::filesystem::remove_all(folder);
            const std::vector<Pair> part = TakePart();
            const auto play = [&] {
                Stretch(m_content, folder, m_folder + "/downloads").Play(part, end);
                return 0;
            };
            processes.Start(play, [this, part, folder](const Processes::Result& result) { Collect(part, folder, result); });
        }
        processes.AwaitAll();
    }

    int Stood() const { return m_stood; }
    int Failed() const { return m_failed; }

private:
    /// The next pair, with others of its place.
    std::vector<Pair> TakePart()
    {
        std::vector<Pair> part;
        std::erase_if(m_left, [&, place = m_left.front().m_place](const Pair& pair) {
            const bool isTaken = pair.m_place == place && part.size() < kPairsOfSession;
            if (isTaken)
                part.push_back(pair);
            return isTaken;
        });
        return part;
    }

    void Collect(const std::vector<Pair>& part, const std::string& folder, const Processes::Result& result)
    {
        const std::string text = Files::Read(folder + "/results.txt").value_or("");
        std::string begun = "the login";
        std::set<std::string> played;
        for (const std::string_view line : Split(text, "\n", Empty::Drop)) {
            const std::vector<std::string_view> fields = Split(line, "\t");
            const std::string pair(fields[1]);
            if (fields[0] == "begins") {
                begun = pair;
                continue;
            }
            played.insert(pair);
            if (fields[0] == "failed") {
                Fail(pair, folder, std::string(fields[2]));
            } else {
                m_stood += fields[0] == "stood";
                m_record.Add(pair, fields[0] == "stood" ? Outcome::Stood : Outcome::NotPossible);
            }
        }
        if (!result.m_crash.empty() && played.insert(begun).second)
            Fail(begun, folder, "the process ends: " + result.m_crash);
        std::filesystem::remove_all(folder);
        for (const Pair& pair : part)
            if (!played.contains(pair.Name()) && !played.empty())
                m_left.push_back(pair);
    }

    void Fail(const std::string& pair, const std::string& folder, const std::string& reason)
    {
        const std::string kept = Format("{0}/failed/{1}", m_folder, Replace(pair, "/", "-"));
        std::filesystem::remove_all(kept);
        std::filesystem::remove_all(folder + "/data");
        std::filesystem::create_directories(m_folder + "/failed");
        std::filesystem::rename(folder, kept);
        std::printf("FAILED %s: %s\n", pair.c_str(), reason.substr(0, 400).c_str());
        std::fflush(stdout);
        m_record.Add(pair, Outcome::Failed);
        ++m_failed;
    }

    const std::string m_content, m_folder;
    Record m_record;
    std::vector<Pair> m_left;
    int m_sessions = 0, m_stood = 0, m_failed = 0;
};

} // namespace

int main(int count, char** arguments)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: %s CONTENT FOLDER [FILTER | @STEPS | SEED SECONDS [FILTER]]\n", arguments[0]);
        return 2;
    }
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    try {
        ExpectAllActivities();
        std::filesystem::create_directories(arguments[2]);
        const bool isByChance = count > 4;
        const u32 seed = isByChance ? ParseOrZero<u32>(arguments[3]) : 0;
        const std::string filter = count == 4 ? arguments[3] : count > 5 ? arguments[5] : "";
        if (filter.starts_with("ways"))
            return WalkWays(arguments[1], Format("{0}/ways", arguments[2]), filter) ? 0 : 1;
        Walk walk(arguments[1], arguments[2]);
        const bool isList = filter.starts_with('@');
        std::vector<Pair> pairs = isList ? PairsIn(filter.substr(1)) : AllPairs(RoundTable(seed));
        if (!isList)
            for (const std::string_view part : Split(filter, "*", Empty::Drop))
                std::erase_if(pairs, [&](const Pair& pair) { return pair.Name().find(part) == std::string::npos; });
        if (pairs.empty())
            throw std::runtime_error(Format("'{0}' names no pair", filter));
        if (!isList)
            pairs = walk.Choose(std::move(pairs), seed);
        walk.Run(std::move(pairs),
            isByChance ? Clock::now() + std::chrono::seconds(ParseOrZero<int>(arguments[4])) : Clock::time_point::max());
        std::printf("%d pairs stood, %d failed\n", walk.Stood(), walk.Failed());
        return walk.Failed() == 0 ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "the pairs end: %s\n", error.what());
        return 1;
    }
}
