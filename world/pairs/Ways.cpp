/*
 * Checks that the chosen ways of moving on, such as jumps, window buttons and invitations, lead
 * from each starting place to where they lead from the city. WalkWays gives every start a process;
 * the city goes first and writes one goal file per way, which the other starts then read. Inside a
 * process a Journey logs in, enters the start, takes a way, waits for rest, judges the View and
 * goes back with Escape. If she ends neither at the start nor in the bare city, that Journey is
 * over and a new one takes the ways still on the list.
 */
#include "world/pairs/Ways.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>

#include "client/core/DirectorBase.h"
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/core/app/GameApp.h"
#include "client/jumps/CommonFunJump.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/RoomTrace.h"
#include "client/room/scene/RoomBase.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/meeting/MeetingJumps.h"
#include "client/ui/windows/UIManager.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/scene/Shutdown.h"
#include "world/pairs/Tables.h"
#include "world/pairs/Visit.h"
#include "world/tour/harness/Downloads.h"
#include "world/tour/harness/LogWatch.h"
#include "world/tour/harness/MaskWatch.h"
#include "world/tour/harness/Processes.h"
#include "world/tour/places/Town.h"

namespace World {

namespace {

using Modules::UI::UIManager;

// Decides whether Judge writes goal files or reads them, so the city's entry in Starts has to
// carry this very name.
constexpr std::string_view kCity = "city";
// The box with this button counts as a question and sets m_isAsked; the one with kOnlyOk is a mere
// notice and sets m_isTold.
constexpr const char* kOk = "UI_MessageBox/m_BtnOK";
constexpr const char* kOnlyOk = "UI_MessageBox/m_BtnOnlyOK";

// The name serves the filter and is the goal file's name too, so two ways must not share one. m_go
// may throw NotPossible, which skips the way without a failure.
struct Way {
    std::string m_name;
    std::function<void(Visit&)> m_go;
    bool m_isChosen = false; // She has agreed to go to somebody, so nobody has to ask her again.
};

// ---- The places

void Reach(Visit& visit, const char* button, UIFlag window)
{
    visit.GetFinger().Touch(button);
    visit.GetFinger().UntilShown(window);
}

void TakeNotice(Visit& visit)
{
    Reach(visit, "ui_world/m_btnIdol", UIFlag::ui_idol_combination);
    Reach(visit, "ui_idol_combination/annunciateBtn", UIFlag::ui_idol_annunciate);
    visit.GetFinger().Wait(1);
    Reach(visit, "ui_idol_annunciate/btnBear", UIFlag::ui_waite_room);
}

// Sends the lobby and room messages itself instead of touching windows. The lobby comes first,
// with a few frames between, and the waiting room's window shows that she is in.
void BeGuest(Visit& visit)
{
    ClientRoom::Singleton().SendMsgEnterLobby(ERoomType::Normal);
    visit.GetFinger().Frames(5);
    ClientRoom::Singleton().SendMsgEnterRoom(visit.OtherRoom(ERoomType::Normal).m_id, {});
    visit.GetFinger().UntilShown(UIFlag::ui_waite_room);
}

// A Journey keeps a reference to its Place, so the returned vector must outlive all journeys and
// must not grow meanwhile.
std::vector<Place> Starts()
{
    using enum UIFlag;
    std::vector<Place> starts{
        {kCity, {}, [](Visit&) {}, nullptr}, // The first, because the others compare themselves with it.
        {"online", {}, [](Visit& visit) { EnterOnlineCity(visit.GetFinger()); }, nullptr},
        {"map", {}, [](Visit& visit) { OpenMap(visit.GetTour()); }, nullptr},
        {"lobby", {}, [](Visit& visit) { Reach(visit, "ui_world/m_btnDancingHall", ui_select_room); }, nullptr},
        {"quests", {}, [](Visit& visit) { Reach(visit, "ui_world/m_btnMission", ui_task); }, nullptr},
        {"idols", {}, [](Visit& visit) { Reach(visit, "ui_world/m_btnIdol", ui_idol_combination); }, nullptr},
        {"notice", {}, TakeNotice, nullptr},
        {"guest", {}, BeGuest, nullptr},
    };
    starts.insert(starts.end(), Places().begin(), Places().end());
    return starts;
}

// ---- The ways

void AcceptParty(Visit& visit)
{
    constexpr u32 kParty = 201, kFarOff = 2'000'000'000;
    GameMsg_S2C_Party_NotifyInviteRole invitation;
    invitation.m_inviteInfo = {kParty, visit.Girl().Id(), 0, 0, kFarOff, static_cast<u8>(ERoomType::Birthday), "Luna"};
    // Arrives at the client as a server message, so nobody has to send the invitation.
    visit.GetTour().Push(invitation);
    visit.GetFinger().Wait(1);
    visit.Touch("ui_yacht_invitation/m_EnterRoomBtn");
}

void JoinPartner(Visit& visit)
{
    // The partner has to be in the garden before she follows. Already there, nothing is moved;
    // otherwise the old room is left before the new one is joined.
    GameRoom& garden = visit.OtherRoom(ERoomType::MarryRoom);
    Player& partner = visit.GetTour().Resident(1);
    if (!garden.Find(partner.Id())) {
        Rooms& rooms = visit.GetTour().GetWorld().Get<Rooms>();
        rooms.Leave(partner);
        rooms.Join(garden, partner);
    }
    // Set before the window opens, so that the room is known by the time its OK button is touched.
    ClientCouple::Singleton().LoversCreateRoomID = garden.m_id;
    UIManager::Open(UIFlag::ui_marry_create_tips);
    visit.GetFinger().Wait(1);
    visit.Touch("ui_marry_create_tips/btnOK");
}

void FollowFriend(Visit& visit)
{
    // Relies on the room having a member, since front() of an empty list is undefined.
    RoomTrace::Singleton().TraceRoomRole(visit.OtherRoom(ERoomType::Normal).m_members.front().m_player->Id());
}

/// Opens a window as its "go" button does, and touches a control that leads on.
void GoOn(Visit& visit, UIFlag window, const char* control)
{
    UIManager::Open(window);
    visit.GetFinger().UntilShown(window);
    visit.GetFinger().Wait(1);
    visit.Touch(control);
}

std::vector<Way> Ways()
{
    using enum UIFlag;
    std::vector<Way> ways;
    // Every entry of the enum's table except None becomes a way, so a new jump goal is tested
    // without a change here. The lambda copies the jump because the loop variable is gone when it
    // runs.
    for (const EnumTable::Entry& goal : TableOf<QVFuncJumpType>().Entries())
        if (const auto jump = static_cast<QVFuncJumpType>(goal.m_value); jump != QVFuncJumpType::None)
            ways.push_back({std::string(goal.m_name), [jump](Visit&) { QVFuncJumpHelper::Jump(jump); }});
    ways.push_back({"rings", [](Visit&) { CommonFunJump::OpenMarrayLobby(none, none); }});
    ways.push_back({"meeting", [](Visit&) { MeetingJumps::EnterMeetRoom(); }});
    ways.push_back({"album", [](Visit& visit) { GoOn(visit, ui_starlight_theatre, "m_albumsWidget/m_grid/#1"); }});
    ways.push_back({"boss", [](Visit& visit) { GoOn(visit, ui_constellation, "ui_constellation/m_btnChallengeBoss"); }});
    ways.push_back({"ranked", [](Visit& visit) { GoOn(visit, ui_bulim_gather, "ui_bulim_gather/mainItemArray2"); }});
    ways.push_back({"invitation", [](Visit& visit) { visit.AcceptInvitation(ERoomType::Normal); }, true});
    ways.push_back({"wedding", [](Visit& visit) { visit.AcceptInvitation(ERoomType::MarryRoom); }, true});
    ways.push_back({"partner", JoinPartner, true});
    ways.push_back({"party", AcceptParty, true});
    ways.push_back({"friend", FollowFriend, true});
    return ways;
}

// ---- What the player sees

/// The windows that belong to a scene and cover nothing, and the note of a finished quest, which comes and goes by itself.
bool IsHud(UIFlag window)
{
    using enum UIFlag;
    // Look leaves these out. A window that comes and goes by itself belongs here, or it would
    // disturb Rest's quiet looks and make the same place seem a different one.
    constexpr UIFlag kHud[] = {ui_world, ui_world_up_button, ui_world_chat_ctrl, ui_chat_bubble, ui_joy_stick, ui_room_common,
        ui_japan, ui_yacht_partybuttlescreen, ui_tasktipwnd};
    return std::ranges::count(kHud, window) > 0;
}

// Two views are equal only if scene, windows, room and room type all agree. Room 0 means that the
// server has her in none.
struct View {
    std::string m_scene;
    std::vector<std::string> m_windows; // Without those of the scene itself.
    u32 m_room = 0; // The server's.
    ERoomType m_type{};

    bool operator==(const View&) const = default;
    /// The open world lets people come and go.
    bool HasCompany() const { return m_room != 0 && !RoomCommonDef::IsOpenWorld(m_type); }
    std::string Text() const { return Format("{0} with {1}", m_scene, m_windows.empty() ? "nothing" : Join(m_windows, ", ")); }
};

View Look(Visit& visit)
{
    const std::string director = Quovella::GameApp::Singleton().CurDirector()->Name();
    // Keeps what follows the last underscore: "A_B" gives "B". Without an underscore rfind returns
    // npos, and npos + 1 wraps to 0, so the whole name stays.
    View view{director.substr(director.rfind('_') + 1)};
    if (const GameRoom* room = visit.ServerRoom())
        std::tie(view.m_room, view.m_type) = std::tuple(room->m_id, room->m_type);
    // Inside a room its model replaces the director's name as the scene.
    if (const Room::RoomBase* room = AppInterface::GetRoomModule().GetRoom())
        view.m_scene = TextOf(room->EModel);
    for (const auto& [window, wnd] : UIManager::SingleUIMgr().AllUIWnd())
        if (wnd && wnd->Object().IsActive() && !IsHud(window))
            view.m_windows.emplace_back(TextOf(window));
    // Sorted, because the comparison of views goes by position and must not depend on the order of
    // the windows in the manager.
    std::ranges::sort(view.m_windows);
    return view;
}

/// One client, which takes ways from one place.
class Journey {
public:
    Journey(const std::string& content, const std::string& folder, const Place& start)
        : m_goals(folder + "/goals/"), m_start(start), m_log(Format("{0}/{1}.log", folder, start.m_name))
    {
        const std::string data = Format("{0}/{1}", folder, start.m_name);
        // Done before the Tour exists, so that no client inherits data from an earlier one at this
        // start. The log lies beside this folder, not in it, and survives.
        std::filesystem::remove_all(data);
        ShareDownloads(data, folder + "/downloads");
        m_tour = std::make_unique<Tour>(content, data);
    }

    /// Takes them until the client cannot go on, and removes those that it has taken. Returns how many have failed.
    int Take(std::vector<Way>& ways)
    {
        try {
            LogIn();
            while (!ways.empty() && Return()) {
                m_way = std::move(ways.front());
                // Off the list before it is tried: a way that throws is not repeated by the next
                // client, and the list shrinks with each one.
                ways.erase(ways.begin());
                TakeOne();
            }
        } catch (const std::exception& error) {
            // An error in Return is booked on the way before it, which m_way still holds.
            Fail(error.what());
            if (m_way.m_name.empty()) // Another client would not get there either.
                return static_cast<int>(std::exchange(ways, {}).size());
        }
        Shutdown();
        // Counts names, not faults: a way with three faults prints three lines and adds 1.
        return static_cast<int>(m_failed.size());
    }

private:
    void LogIn()
    {
        constexpr u32 kTicket = 32001;
        m_tour->GetWorld().SetResidentsActive(false);
        m_tour->Launch(false);
        m_tour->Prepare("rich").Give(kTicket, 9);
        m_tour->EnterGame("rich");
        // Looks after frames and not only at the end, because a tip can be gone by the time things
        // rest. It holds this, so the Journey must stay alive and in place while the tour runs.
        m_tour->m_afterFrame = [this] {
            m_masks.AfterFrame();
            m_isTold |= Tour::Sees(Tour::kTip) || Tour::Sees(kOnlyOk);
        };
        const Visit::Company residents{m_tour->Resident(0).Id(), m_tour->Resident(1).Id()};
        m_visit = std::make_unique<Visit>(*m_tour, m_start, residents);
        Reach(*m_visit, "ui_world/m_btnLove", UIFlag::ui_marry_lobby); // From now on the world has a wedding.
        m_tour->Wait(1);
        m_tour->HoldKey("Escape");
        // Return can enter the start only from the bare city as long as m_here is empty.
        m_tour->Until("the city", IsInBareCity);
    }

    /// Goes to the place where the ways begin, unless she is there.
    bool Return()
    {
        if (m_here && *m_here == Look(*m_visit))
            return true;
        // False ends Take, and WalkWays lets another client go on with the rest of the list.
        if (!IsInBareCity())
            return false;
        m_visit->BeginAnew();
        m_start.m_enter(*m_visit);
        // m_here must be a view at rest, since Judge and GoBack measure later views against it.
        Settle();
        m_here = Look(*m_visit);
        return true;
    }

    // Needs 5 quiet looks in a row, 5 x 0.25 = 1.25 of waiting. Any change, mask or loading screen
    // sets the count back to 0. After 400 looks, 100 of waiting, it returns without an error even
    // if something still moves.
    void Rest()
    {
        constexpr int kQuietLooks = 5, kMostLooks = 400;
        for (int look = 0, quiet = 0; look < kMostLooks && quiet < kQuietLooks; ++look) {
            const View before = Look(*m_visit);
            m_tour->Wait(0.25);
            const bool isBusy = Tour::Sees(Tour::kWaitMask) || Tour::Sees(Tour::kLoadingScreen);
            quiet = isBusy || before != Look(*m_visit) ? 0 : quiet + 1;
        }
    }

    /// Says yes to all questions and notices.
    void Settle()
    {
        // Rests again after each box, because a yes may bring the next box or load another place.
        do
            Rest();
        while (CloseBox());
    }

    bool CloseBox()
    {
        // Noted before the touch, which may take the question away. Closes at most one box per
        // call; true tells Settle to go round again.
        m_isAsked |= Tour::Reaches(kOk);
        return m_visit->TouchIfInReach(kOk) || m_visit->TouchIfInReach(kOnlyOk);
    }

    void TakeOne()
    {
        m_visit->BeginAnew();
        // Cleared after Return, whose own boxes would otherwise count as this way's answers.
        m_isTold = m_isAsked = false;
        try {
            m_way.m_go(*m_visit);
        } catch (const NotPossible&) { // There is no such way here.
            // Not judged and not failed, so the final sum has it among those that stood. Taken
            // from the city, such a way writes no goal file.
            return;
        }
        Settle();
        // Must precede GoBack, which leaves the goal and may set m_isAsked by closing boxes
        // itself.
        Judge(Look(*m_visit));
        GoBack();
        // Read after the way back, so faults logged during the return count for this way too.
        for (const std::string& fault : m_log.TakeFaults())
            Fail(fault.substr(0, 300));
    }

    void Judge(const View& there)
    {
        if (m_start.m_name == kCity) {
            // The scene is the first line and each window has its own after it: scene S with
            // windows a and b gives S, a, b.
            std::ofstream(m_goals + m_way.m_name) << there.m_scene << "\n" << Join(there.m_windows, "\n");
            return;
        }
        // A missing file reads as empty, and an empty goal accepts any scene and any windows.
        const std::string text = Files::Read(m_goals + m_way.m_name).value_or("");
        const std::vector<std::string_view> goal = Split(text, "\n", Empty::Drop);
        const auto isShown = [&](std::string_view window) { return std::ranges::count(there.m_windows, window) > 0; };
        // If the way stays in the city there, the scene is not compared: elsewhere its window may
        // open over the place where she is.
        const bool isThere = goal.empty() || goal.front().starts_with("MainCity") || goal.front() == there.m_scene;
        // One window of the goal is enough: with S, a, b in the file, b alone passes. A goal with
        // a scene only asks for no window.
        const bool isOpen = goal.size() < 2 || std::ranges::any_of(goal, isShown); // Some windows come only the first time.
        // A miss is excused if a tip or notice appeared and she is still in her room. Moved from
        // room 7 to none, she fails in spite of the tip.
        if (!(isThere && isOpen) && (!m_isTold || there.m_room != m_here->m_room))
            Fail(Format("leads to {0} instead of {1}", there.Text(), Replace(text, "\n", " ")));
        if (m_here->HasCompany() && there.m_room != m_here->m_room && !m_isAsked && !m_way.m_isChosen)
            Fail("leaves the room without a question");
    }

    void GoBack()
    {
        constexpr int kMostSteps = 10;
        // The bare city will do as well, because Return can enter the start again from there.
        const auto isBack = [this] { return Look(*m_visit) == *m_here || IsInBareCity(); };
        for (int step = 0; step < kMostSteps && !isBack(); ++step) {
            const View before = Look(*m_visit);
            m_tour->HoldKey("Escape");
            Settle();
            // Escape changed nothing, so pressing it again would not help either.
            if (before == Look(*m_visit))
                break;
        }
        const View end = Look(*m_visit);
        // At most one of these faults is reported, the first that applies.
        if (!isBack())
            Fail("leads to where the back key does nothing: " + end.Text());
        else if (Tour::Sees("ui_world/m_animMain") && !Tour::IsInCity())
            Fail("puts the city's menu over " + end.Text());
        else if (end.m_scene == TextOf(Room::eRoomModel::Japan) && end.m_room == 0)
            Fail("leaves her in a town without a room on the server");
    }

    void Fail(const std::string& reason)
    {
        std::printf("FAILED ways/%s/%s: %s\n", std::string(m_start.m_name).c_str(), m_way.m_name.c_str(), reason.c_str());
        // Flushed at once, since buffered lines would be lost if the process crashed.
        std::fflush(stdout);
        m_failed.insert(m_way.m_name);
    }

    const std::string m_goals; // The folder with a file for each way: where it leads from the city.
    const Place& m_start;
    LogWatch m_log;
    MaskWatch m_masks;
    // Declared before m_visit, which refers to it, and therefore destroyed after it.
    std::unique_ptr<Tour> m_tour;
    std::unique_ptr<Visit> m_visit;
    // The start's view at rest; empty until Return has first entered the place.
    std::optional<View> m_here;
    // An empty name means that no way has been taken yet, by which Take knows that login or
    // arrival failed.
    Way m_way;
    std::set<std::string> m_failed;
    bool m_isTold = false, m_isAsked = false;
};

} // namespace

bool WalkWays(const std::string& content, const std::string& folder, const std::string& filter)
{
    constexpr unsigned kLongestSession = 900; // Seconds.
    // A name must contain every part, in any order: "map*boss" finds ways/map/boss. An empty
    // filter has no parts and chooses everything.
    const std::vector<std::string_view> parts = Split(filter, "*", Empty::Drop);
    const auto isChosen = [&](const Place& place, const Way& way) {
        const std::string name = Format("ways/{0}/{1}", place.m_name, way.m_name);
        return std::ranges::all_of(parts, [&](std::string_view part) { return name.find(part) != std::string::npos; });
    };
    std::filesystem::create_directories(folder + "/goals");
    const std::vector<Place> starts = Starts();
    const std::vector<Way> all = Ways();
    int taken = 0, failed = 0;
    Processes processes(kLongestSession);
    for (const Place& start : starts) {
        const bool isCity = start.m_name == kCity;
        std::vector<Way> ways = all;
        // The city keeps a way that any start needs, because its goal file must exist first. With
        // the filter "ways/map/boss" both the city and the map take boss.
        std::erase_if(ways, [&](const Way& way) {
            return std::ranges::none_of(
                starts, [&](const Place& place) { return (isCity || &place == &start) && isChosen(place, way); });
        });
        if (ways.empty())
            continue;
        taken += static_cast<int>(ways.size());
        const auto walk = [&] {
            int count = 0;
            // Each round is a new client with the ways that the last one left.
            while (!ways.empty())
                count += Journey(content, folder, start).Take(ways);
            return count;
        };
        // The name is copied because the result may come after this round of the loop has ended.
        processes.Start(walk, [&failed, name = std::string(start.m_name)](const Processes::Result& result) {
            // A crash adds 1, however many ways were still to be taken.
            failed += result.m_crash.empty() ? result.m_code : 1;
            if (!result.m_crash.empty())
                std::printf("FAILED ways/%s: the process ends: %s\n", name.c_str(), result.m_crash.c_str());
        });
        if (isCity)
            processes.AwaitAll(); // The others compare themselves with it.
    }
    // Results add to failed until here, so the sum may be read only afterwards.
    processes.AwaitAll();
    // A filter that matches nothing must not pass for a success with 0 failures.
    if (taken == 0)
        throw std::runtime_error(Format("'{0}' names no way", filter));
    std::printf("%d ways stood, %d failed\n", taken - failed, failed);
    return failed == 0;
}

} // namespace World
