/*
 * Puts two game clients through the same session and reports where their screens disagree. The
 * main function turns the arguments into sessions, and Twins runs each through Processes with a
 * folder of its own. There, a Meeting holds the world and her client, while his client is a guest
 * process that gets its acts as text. Lines from a list or from the dice pass through Do, which
 * plays, waits, gathers or compares. The session leaves its results in report.txt, and Collect
 * reads that file afterwards to add up the totals. The two must be in one room before a comparison
 * means anything, so Gather usually comes first.
 */
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "client/protocol/room/RoomSettingsMessages.h"
#include "client/protocol/social/DanceGroupJoinMessages.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/scene/Shutdown.h"
#include "world/areas/social/couples/Couples.h"
#include "world/monkey/Dice.h"
#include "world/pairs/RoundChecks.h"
#include "world/pairs/Tables.h"
#include "world/pairs/Visit.h"
#include "world/tour/Guest.h"
#include "world/tour/harness/Downloads.h"
#include "world/tour/harness/LogWatch.h"
#include "world/tour/harness/Processes.h"
#include "world/twins/Acts.h"
#include "world/twins/View.h"

// Two real clients meet in one world, and what both show has to agree:
//
//   twins CONTENT FOLDER [ACTS | @FILE | SEED SECONDS [PLACE]]
//
// With a seed, chance chooses what they do, and no comparison begins after so many seconds. ACTS is a list of it, which begins
// with the place ("beach; she hover; he walk 3 & she asker; compare"). A file has such a list in lines. The folder keeps for each
// session with a difference its acts, what differs, both views and a picture of each screen.

using namespace World;

namespace {

using Clock = std::chrono::steady_clock;

constexpr unsigned kLongestSession = 1800; // Seconds.
// Limits the steps of a chance session, where a whole round of dancing counts as one step. Without
// an end time this is what stops the loop.
constexpr int kActsOfSession = 60;

const Place& PlaceNamed(std::string_view name)
{
    const auto place = std::ranges::find(Places(), name, &Place::m_name);
    // A private place is refused just like an unknown name. The reference returned points into
    // Places(), and a Meeting keeps it for its whole session.
    if (place == Places().end() || place->m_isPrivate)
        throw std::runtime_error(Format("the two cannot meet in '{0}'", name));
    return *place;
}

/// Plays an act in the process of the client that does it: "beach 1004 hover 3", with the other one's role.
void Play(Finger& finger, const std::string& words)
{
    // The first act creates the visit and later ones reuse it. The place and the other's role
    // therefore matter in the first words only, though each line carries them.
    static std::unique_ptr<Visit> visit; // Each process has one player.
    std::istringstream stream(words);
    std::string place, act;
    u32 other = 0;
    int choice = 0;
    // An act without a number, such as "beach 1004 stop", leaves choice at 0.
    stream >> place >> other >> act >> choice;
    if (!visit)
        visit = std::make_unique<Visit>(finger, PlaceNamed(place), Visit::Company{other, other});
    Perform(*visit, act, choice);
}

/// Two clients in one place.
class Meeting {
public:
    Meeting(const std::string& content, const std::string& folder, const Place& place)
        : m_folder(std::filesystem::absolute(folder)), m_place(place), m_log(m_folder + "/log.txt"),
          m_report(m_folder + "/report.txt"), m_acts(m_folder + "/acts.txt"), m_tour(content, m_folder + "/data")
    {
        // The place comes first and Do adds each line after it, so acts.txt has the form that
        // @FILE takes and can be played again.
        m_acts << place.m_name << std::endl;
    }

    // Both accounts get their outfit and she joins his group before either client enters the game.
    // She plays in this process, and he is invited as the guest. An exception here ends the
    // session, and PlaySession reports it.
    void Begin()
    {
        constexpr u32 kClothes[] = {58012, 58003, 18002, 58001, 18001};
        m_tour.GetWorld().SetResidentsActive(false);
        m_tour.Launch(false);
        for (const char* account : {"rich", "richboy"}) {
            Player& player = m_tour.Prepare(account);
            Visit::Equip(player);
            for (const u32 item : kClothes)
                player.Give(item, 9);
        }
        // Has to come before JoinHisGroup, which uses both pointers.
        m_she = &m_tour.Prepare("rich");
        m_he = &m_tour.Prepare("richboy");
        JoinHisGroup();
        m_tour.EnterGame("rich");
        m_tour.Invite("richboy");
        Gather();
    }

    // Draws acts until the steps or the time run out. The clock is looked at between steps, so a
    // step that has begun is played to its end.
    void PlayChance(u32 seed, Clock::time_point end)
    {
        Dice dice(seed);
        std::vector<std::string> names;
        // An act with an empty m_places fits everywhere. Otherwise the name of this place has to
        // occur within that text.
        for (const Act& act : Acts())
            if (act.m_places.empty() || act.m_places.find(m_place.m_name) != act.m_places.npos)
                names.emplace_back(act.m_name);
        std::erase(names, "start"); // Rounds have their own order.
        for (const Doing& doing : Doings())
            if (doing.IsIn(m_place))
                names.emplace_back(doing.m_name);
        // Makes a line such as "she stroll 17". The number is added whether or not the act has a
        // use for it, and the walks get a share of their own beside the names collected above.
        const auto choose = [&](std::string_view who) {
            constexpr const char* kWalks[] = {"steer", "stroll", "approach"};
            return Format("{0} {1} {2}", who, dice.OneIn(4) ? kWalks[dice.Below(3)] : dice.Pick(names), dice.Below(48));
        };
        for (int step = 0; step < kActsOfSession && Clock::now() < end; ++step) {
            if (m_place.m_model == Room::eRoomModel::Waite && dice.OneIn(8)) {
                PlayRound(dice);
                continue;
            }
            const std::string who = dice.OneIn(2) ? "she" : "he", other = who == "she" ? "he" : "she";
            if (!dice.OneIn(3))
                Do(who + " stop"); // Much is possible only for who stands.
            if (dice.OneIn(5))
                Do(choose("she") + " & " + choose("he"));
            else
                Do(choose(who));
            Do("wait 0.7");
            // The other one gets a chance to respond to what was just done. If that is impossible,
            // LetAct notes the reason and the session goes on.
            Do(Format("{0} answer {1}", other, dice.Below(48)));
            Do(Format("wait {0}", dice.Below(4)));
            Do("gather");
            if (!dice.OneIn(3))
                Do("compare");
        }
        // Comes however the loop ended, since the last steps may have gone without a comparison.
        Do("compare");
        constexpr const char* kGuests[] = {"wedding", "wait 15", "compare", "wait 30", "compare"};
        constexpr const char* kCouple[] = {"engagement", "she leave & he leave", "she propose", "he come", "compare", "she begin",
            "she vow & he vow", "wait 15", "compare", "wait 30", "compare"};
        // The span gives the two scripts, of 5 and 11 lines, a common type. The time is checked
        // before the script and not between its lines, so a wedding that has begun is played
        // through.
        if (m_place.m_model == Room::eRoomModel::MarryRoom && Clock::now() < end)
            for (const char* line : dice.OneIn(2) ? std::span<const char* const>(kGuests) : kCouple)
                Do(line);
    }

    void PlayList(const std::vector<std::string>& acts)
    {
        for (const std::string& act : acts)
            Do(act);
        // Acts after the last comparison would otherwise go unchecked. A list with nothing but a
        // place gets this one comparison, and the test for empty keeps back() from being called on
        // nothing.
        if (acts.empty() || acts.back() != "compare")
            Do("compare");
        SavePictures(m_folder + "/end");
    }

    /// Both dance, or one dances and the other looks on. Sometimes one of them leaves before the end.
    void PlayRound(Dice& dice)
    {
        Do("she stop & he stop"); // Whoever was about to leave may do so now.
        if (dice.OneIn(3)) {
            Do("she leave & he leave");
            Do(Format("she boss {0}", dice.Below(48)));
        }
        Do("gather");
        // Gather returns only when both are in the same room and throws otherwise, so neither the
        // room nor the member found below is tested for null. The reference is used again after
        // the start, so the acts in between must not end this room.
        GameRoom& room = *m_tour.GetWorld().Get<Rooms>().Of(*m_she);
        const bool isHers = room.IsHost(*m_she);
        const std::string host = isHers ? "she" : "he", guest = isHers ? "he" : "she";
        Do(Format("{0} song {1}", host, dice.Below(48)));
        if (dice.OneIn(4))
            Do(guest + " side");
        // Asks the world instead of assuming: after "side" the guest may not be a dancer, and a
        // dancer may be ready already.
        if (const RoomMember& member = *room.Find((isHers ? m_he : m_she)->Id());
            member.m_isDancer && member.m_state != ERoomRoleState::ERoomRoleState_Ready)
            Do(guest + " ready");
        Do(host + " start");
        Do("wait 3");
        // LetAct swallows a start that fails, so the room itself has to tell. The steps so far
        // stay in m_steps and appear with the next comparison.
        if (!room.m_isDancing)
            return;
        Do(Format("she dance {0} & he dance {1}", dice.Below(40), dice.Below(40)));
        Do("compare");
        // When one has left early, the two are no longer in the same situation. The comparison
        // then waits until both are back and gathered.
        const bool isLeft = dice.OneIn(3);
        if (isLeft)
            Do(Format("{0} {1}", dice.OneIn(2) ? "she" : "he", dice.OneIn(2) ? "back" : "cut"));
        Do("she dance 40 & he dance 41");
        if (!isLeft)
            Do("compare");
        Do("she back & he back");
        Do("gather");
        Do("compare");
    }

    /// Plays a line of a list, and notes it.
    void Do(const std::string& line)
    {
        // Written and flushed before the act, so after a crash the last line is the one that was
        // under way. What Gather does goes straight to LetAct and is missing here: a replay of
        // "gather" works it out anew.
        m_acts << line << std::endl;
        // These words have to match the whole line. Anything unknown ends up in LetAct, which
        // throws unless each part begins with "she " or "he ", so a misspelt word ends the
        // session.
        if (line == "compare")
            Compare();
        else if (line == "gather")
            Gather();
        else if (line == "wedding")
            BeginWedding();
        else if (line == "engagement")
            PrepareWedding();
        else if (line.starts_with("wait "))
            m_tour.Wait(std::stod(line.substr(5)));
        else
            LetAct(line);
    }

    void Fail(const std::string& what)
    {
        // Further lines of the text are indented so that none of them begins with "FAILED" or
        // "stood", because Collect counts lines by those beginnings. The number is raised here,
        // and Compare names its files by it afterwards.
        const std::string text =
            Format("FAILED {0} after {1}\n    {2}", ++m_failures, Join(m_steps, "; "), Replace(what, "\n", "\n    "));
        m_report << text << std::endl;
        std::printf("%s: %s\n", m_folder.substr(m_folder.rfind('/') + 1).c_str(), text.c_str());
        std::fflush(stdout);
    }

private:
    /// Only members get into the hall of a dance group.
    void JoinHisGroup()
    {
        GameMsg_C2S_DanceGroup_Apply application;
        application.m_nDanceGroupID = m_he->Info().m_nDanceGroupId;
        GameMsg_C2S_DanceGroup_ReplyApply answer;
        answer.m_nRoleID = m_she->Id();
        answer.m_bAllow = true;
        // The order matters: she quits her group, applies to his, and then he admits her. The
        // chain stops at the first request that fails.
        if (!m_she->Ask(GameMsg_C2S_DanceGroup_Quit()) || !m_she->Ask(application) || !m_he->Ask(answer))
            throw std::runtime_error("she does not get into his group");
    }

    /// The couple in the garden marries, and both look on.
    void BeginWedding()
    {
        RoomMember* host = m_tour.GetWorld().Get<Rooms>().Of(*m_she)->Host();
        if (!host->m_player->Ask(GameMsg_C2S_StartWedding()))
            throw std::runtime_error("nobody marries");
        // The request went to the world without LetAct, which otherwise notes the steps, so it is
        // noted here.
        m_steps.emplace_back("wedding");
    }

    /// The two have been married since their login. Now they still have that before them.
    void PrepareWedding()
    {
        constexpr u32 kRing = 24002;
        constexpr i32 kIntimacy = 300;
        Couples& couples = m_tour.GetWorld().Get<Couples>();
        Couple& couple = *couples.Of(*m_she);
        // Zero stands for a marriage still to come. The change is made directly in the world, so
        // Tell has to follow it, and the wait below gives the clients time to take it in.
        couple.m_info.m_nMarriageDate = 0;
        couples.Tell(couple);
        couples.AddIntimacy(*m_she, kIntimacy);
        for (Player* partner : {m_she, m_he})
            partner->Wear({kRing});
        m_tour.Wait(1);
        m_steps.emplace_back("engagement");
    }

    /// One of them acts, or both at once.
    void LetAct(const std::string& line)
    {
        // In "she hover 3 & he stop" at the beach, hers becomes "beach", his id and "hover 3", and
        // his becomes "beach", her id and "stop". The whole line is taken apart before anything is
        // played, so a malformed part throws while both are still idle. A second part for the same
        // person replaces the first.
        std::string reasons, hers, his;
        for (const std::string_view part : Split(line, "&", Empty::Drop)) {
            const std::string_view act = Trim(part);
            if (act.starts_with("she "))
                hers = Format("{0} {1} {2}", m_place.m_name, m_he->Id(), act.substr(4));
            else if (act.starts_with("he "))
                his = Format("{0} {1} {2}", m_place.m_name, m_she->Id(), act.substr(3));
            else
                throw std::runtime_error(Format("nobody can do '{0}'", act));
        }
        const auto attempt = [&](const std::function<void()>& act) {
            try {
                act();
            } catch (const std::exception& error) { // Whatever has really gone wrong shows in the comparison.
                // An act that is refused is no failure in itself, and its reason merely joins the
                // step. Reasons with "unhandled" or "unanswered" are kept for Compare, which
                // counts them as faults, whichever of the two they came from.
                const std::string reason = error.what();
                reasons += Format(" ({0})", reason);
                if (reason.find("unhandled") != reason.npos || reason.find("unanswered") != reason.npos)
                    m_hisFaults.push_back(reason);
            }
        };
        // His act is started first and awaited last, so that hers runs meanwhile. Because attempt
        // catches what hers throws, his result is still collected.
        if (!his.empty())
            m_tour.GetGuest().Begin(Play, his);
        if (!hers.empty())
            attempt([&] { Play(m_tour, hers); });
        if (!his.empty())
            attempt([&] { m_tour.GetGuest().Await(); });
        m_steps.push_back(line + reasons);
    }

    /// Whoever is elsewhere follows the other, or comes by himself. He leaves a room that he has to himself.
    void Gather()
    {
        constexpr int kAttempts = 6;
        Rooms& rooms = m_tour.GetWorld().Get<Rooms>();
        // From two clients outside any room, the first attempt is "she enter" and the second "he
        // enter". If they land in different rooms, the third lets him leave and follow her. Even
        // attempts follow and odd ones enter, so one way that fails is not simply repeated.
        for (int attempt = 0; attempt < kAttempts; ++attempt) {
            const GameRoom *hers = rooms.Of(*m_she), *his = rooms.Of(*m_he);
            if (hers && hers == his)
                return;
            if (const GameRoom* left = hers ? hers : his; left && left->m_isDancing) { // Nobody gets in before the end.
                LetAct(hers ? "she dance 40" : "he dance 40");
                LetAct(hers ? "she back" : "he back");
            }
            if (hers && his)
                LetAct("he leave");
            // Both pointers still tell how things stood when the attempt began. After the acts
            // above they are only tested for null, as a room that was left may be gone.
            const bool isHerTurn = !hers;
            LetAct(Format("{0} {1}", isHerTurn ? "she" : "he", (hers || his) && attempt % 2 == 0 ? "follow" : "enter"));
        }
        throw std::runtime_error("they do not meet");
    }

    void SavePictures(const std::string& name)
    {
        Tour::SavePicture(name + "-hers.png");
        // The function runs in his process, so it captures nothing and gets the path as text. As
        // m_folder is absolute, the path means the same file in both processes.
        m_tour.GetGuest().Do([](Finger&, const std::string& file) { Finger::SavePicture(file); }, name + "-his.png");
    }

    View HisView()
    {
        // His view exists in the other process and comes over through this file, which each call
        // overwrites.
        const std::string file = m_folder + "/his.json";
        m_tour.GetGuest().Do([](Finger&, const std::string& target) { Save(ViewOfRoom(), target); }, file);
        return LoadView(file);
    }

    /// Waits until neither view has changed for some seconds, and reports what they newly disagree about.
    void Compare()
    {
        constexpr int kMostSeconds = 75, kQuietSeconds = 3, kMostQuietSeconds = 7; // A flight takes a minute.
        View hers = ViewOfRoom(), his = HisView();
        std::map<std::string, std::string> found = Differences(hers, his);
        // Views that agree need 3 quiet seconds, and views that differ get 7, so that a late
        // message can still settle the matter. A change in either view sets quiet back to 0, and
        // after 75 rounds the comparison is made regardless. Movement within the tolerance of
        // Differences counts as quiet.
        for (int second = 0, quiet = 0; second < kMostSeconds && quiet < (found.empty() ? kQuietSeconds : kMostQuietSeconds);
             ++second) {
            m_tour.Wait(1);
            const View lastHers = std::exchange(hers, ViewOfRoom()), lastHis = std::exchange(his, HisView());
            quiet = Differences(hers, lastHers).empty() && Differences(his, lastHis).empty() ? quiet + 1 : 0;
            found = Differences(hers, his);
        }
        std::vector<std::string> news = m_log.TakeFaults();
        if (GameRoom* room = m_tour.GetWorld().Get<Rooms>().Of(*m_she); room && room->m_isDancing && Finger::Sees("ui_dance"))
            std::ranges::move(
                WrongScores(*room), std::back_inserter(news)); // What both show is wrong, too, if the world counts else.
        std::ranges::move(std::exchange(m_hisFaults, {}), std::back_inserter(news));
        // A lasting difference is reported once. If a path differs in the first two comparisons,
        // agrees in the third and differs in the fourth, it is news in the first and the fourth. A
        // known path stays silent even when its values change.
        for (const auto& [path, what] : found)
            if (!m_known.contains(path))
                news.push_back(Format("{0}: {1}", path, what));
        m_known = std::move(found);
        if (news.empty()) {
            m_report << "stood: " << Join(m_steps, "; ") << std::endl;
        } else {
            // Has to come before the saving, as it raises m_failures: the second failure belongs
            // to "2-hers.json" and "2-his.json".
            Fail(Join(news, "\n"));
            Save(hers, Format("{0}/{1}-hers.json", m_folder, m_failures));
            Save(his, Format("{0}/{1}-his.json", m_folder, m_failures));
            SavePictures(Format("{0}/{1}", m_folder, m_failures));
        }
        m_steps.clear();
    }

    // Stays the first member, because the log, both files and the tour are initialised from it in
    // the order of declaration.
    const std::string m_folder;
    const Place& m_place;
    LogWatch m_log;
    std::ofstream m_report, m_acts;
    Tour m_tour;
    Player *m_she = nullptr, *m_he = nullptr;
    std::vector<std::string> m_steps; // Since the last comparison.
    std::map<std::string, std::string> m_known; // What differed then.
    std::vector<std::string> m_hisFaults;
    int m_failures = 0;
};

int PlaySession(
    const std::string& content, const std::string& folder, const Place& place, const std::function<void(Meeting&)>& steps)
{
    // Made outside the try block because the handler needs it to report. The result is 0 even
    // after a failure, since failures travel through report.txt.
    Meeting meeting(content, folder, place);
    try {
        meeting.Begin();
        steps(meeting);
    } catch (const std::exception& error) {
        meeting.Fail(error.what());
    }
    Shutdown();
    return 0;
}

/// Hands out sessions to processes, and counts how they end.
class Twins {
public:
    Twins(std::string content, std::string folder) : m_content(std::move(content)), m_folder(std::move(folder)) {}

    void PlayList(const std::string& text)
    {
        std::vector<std::string> acts;
        // Semicolons become line breaks, so a list from the command line and one from a file are
        // read alike. "beach; she hover" gives the place "beach" and one act.
        const std::string lines = Replace(text, ";", "\n");
        for (const std::string_view line : Split(lines, "\n", Empty::Drop))
            if (!Trim(line).empty())
                acts.emplace_back(Trim(line));
        if (acts.empty())
            throw std::runtime_error("the list is empty");
        const Place& place = PlaceNamed(acts.front());
        acts.erase(acts.begin());
        // Collect knows the name "list" and keeps its folder even when nothing failed.
        Start("list", place, [acts](Meeting& meeting) { meeting.PlayList(acts); });
        m_processes.AwaitAll();
    }

    /// The places take turns. Without an end, each is played once.
    void PlayChance(u32 seed, Clock::time_point end, std::string_view only = {})
    {
        std::vector<const Place*> places;
        // A given name is not checked for being private here, and one that matches nothing would
        // leave the list empty and the modulo below without a divisor. The main function therefore
        // resolves it with PlaceNamed first.
        for (const Place& place : Places())
            if (only.empty() ? !place.m_isPrivate : place.m_name == only)
                places.push_back(&place);
        for (std::size_t session = 0; end == Clock::time_point::max() ? session < places.size() : Clock::now() < end;
             ++session, ++seed) {
            // The seed picks the place, so with 5 places seed 7 plays the third, and the seeds
            // after it go on in turn.
            const Place& place = *places[seed % places.size()];
            Start(Format("{0}-{1}", place.m_name, seed), place, [=](Meeting& meeting) { meeting.PlayChance(seed, end); });
        }
        m_processes.AwaitAll();
    }

    int Stood() const { return m_stood; }
    int Failed() const { return m_failed; }

private:
    void Start(const std::string& name, const Place& place, std::function<void(Meeting&)> steps)
    {
        const std::string folder = Format("{0}/{1}", m_folder, name);
        // A report from an earlier run would otherwise be counted again.
        std::filesystem::remove_all(folder);
        for (const char* data : {"/data", "/data/guest"})
            ShareDownloads(folder + data, m_folder + "/downloads");
        // The name, folder and steps are copied because the process and its callback outlive this
        // call. The place is only referred to, as it belongs to the lasting table, and the callers
        // await all processes while this object exists.
        m_processes.Start([=, this, &place] { return PlaySession(m_content, folder, place, steps); },
            [this, name, folder](const Processes::Result& result) { Collect(name, folder, result); });
    }

    void Collect(const std::string& name, const std::string& folder, const Processes::Result& result)
    {
        // No report counts as an empty one. Each line is flushed when written, so a session that
        // crashed still contributes what it had compared, and the crash adds one more failure.
        const std::string report = Files::Read(folder + "/report.txt").value_or("");
        int failed = 0;
        for (const std::string_view line : Split(report, "\n", Empty::Drop)) {
            m_stood += line.starts_with("stood");
            failed += line.starts_with("FAILED");
        }
        if (!result.m_crash.empty()) {
            std::printf("%s: her process ends: %s\n", name.c_str(), result.m_crash.c_str());
            ++failed;
        }
        m_failed += failed;
        std::filesystem::remove_all(folder + "/data");
        if (failed == 0 && name != "list")
            std::filesystem::remove_all(folder);
    }

    const std::string m_content, m_folder;
    Processes m_processes{kLongestSession};
    int m_stood = 0, m_failed = 0;
};

} // namespace

int main(int count, char** arguments)
{
    // SDL reads these when it starts, so they are set before anything else, and also before the
    // branch in which this same program serves as the guest.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    if (count > 2 && arguments[1] == Guest::kOption)
        return Guest::Serve(arguments[2]);
    if (count < 3) {
        std::fprintf(stderr, "usage: %s CONTENT FOLDER [ACTS | @FILE | SEED SECONDS [PLACE]]\n", arguments[0]);
        return 2;
    }
    try {
        Twins twins(arguments[1], arguments[2]);
        // The number of arguments decides: one after the folder is a list, two or more are a seed
        // and seconds, and none plays each public place once, from seed 0.
        const std::string list = count == 4 ? arguments[3] : "";
        // A file that cannot be read makes value() throw, which ends the program with 1 below.
        if (!list.empty())
            twins.PlayList(list.starts_with('@') ? Files::Read(list.substr(1)).value() : list);
        else if (count > 4)
            twins.PlayChance(ParseOrZero<u32>(arguments[3]), Clock::now() + std::chrono::seconds(ParseOrZero<int>(arguments[4])),
                count > 5 ? PlaceNamed(arguments[5]).m_name : "");
        else
            twins.PlayChance(0, Clock::time_point::max());
        std::printf("%d comparisons stood, %d failed\n", twins.Stood(), twins.Failed());
        // 0 means that nothing failed, 1 a failed session or an exception, and 2 above a wrong
        // call.
        return twins.Failed() == 0 ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "the twins end: %s\n", error.what());
        return 1;
    }
}
