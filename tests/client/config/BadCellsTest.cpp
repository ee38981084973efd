// A bad cell or a missing row may cost its own row, but no login, no window and no round, and no other row's place. When a case
// fails, the cure is the first of these that fits:
// - The row is useless without the cell: name the getter in the table's TABLE line. The row is then left out, with a line in the
//   log, so its readers must allow for a missing row.
// - Many things need the value: give it a usual one, and log the bad cell (ReadOr).
// - The row is found by counting, though its key tells which it is: look it up by its key. Where the order of the rows is what
//   counts, a bad one keeps its place.

#include <filesystem>
#include <regex>
#include <set>

#include "tests/InGame.h"

#include "client/config/TableRows.h"
#include "client/config/TableSource.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/protocol/progress/CheckInMessages.h"
#include "client/ui/windows/UIManager.h"
#include "engine/io/Files.h"
#include "engine/scene/Shutdown.h"
#include "tests/client/config/DemoContent.h"
#include "world/core/Tables.h"
#include "world/tour/dance/DanceFloor.h"
#include "world/tour/harness/Downloads.h"
#include "world/tour/harness/LogWatch.h"
#include "world/tour/places/GroupHall.h"
#include "world/tour/places/SpiritCity.h"
#include "world/tour/places/WaitingRoom.h"

namespace {

using Modules::UI::UIManager;

/// Every row of every table has one bad cell: the first row in one column, the next row in the next. A row whose key has its
/// turn is missing, unless it is the only one. So two or three sorts of damage reach most columns, while each window still
/// finds rows to show.
struct Damage {
    std::string_view m_cell; // It stands in place of the right one.
    std::size_t m_firstColumn;
};

struct Column {
    const config::KnownTable* m_table;
    std::size_t m_place;

    std::string Name() const { return Format("{0}.{1}", m_table->m_name, m_table->m_columns().Names().at(m_place)); }
};

/// Without these there is no town, no figure to walk in it and no song to dance to.
const std::set<std::string> kNeeded = {
    "t_scene.f_SceneID", "t_scene.f_Resources", "t_default_fashion.f_Model", "t_music.f_MusicId", "t_music.f_NodeFile"};

std::vector<Column> AllColumns()
{
    std::vector<Column> columns;
    for (const config::KnownTable& table : config::KnownTable::All())
        for (std::size_t place = 0; place < table.m_columns().List().size(); ++place)
            if (const Column column{&table, place}; !kNeeded.contains(column.Name()))
                columns.push_back(column);
    return columns;
}

/// Gives the text of a table as the player gets it.
using Change = std::function<std::string(std::string_view name, std::string_view text)>;

/// Damages a table, but only where one of the columns has its turn.
std::string Damaged(std::string_view name, std::string_view text, const Damage& damage, std::span<const Column> columns)
{
    const std::vector<std::string_view> lines = Split(text, "\r\n", Empty::Drop);
    std::string damaged(lines.at(0));
    for (std::size_t row = 1; row < lines.size(); ++row) {
        std::vector<std::string_view> cells = Split(lines[row], "\t");
        const std::size_t turn = (row + damage.m_firstColumn) % cells.size();
        const auto isChosen = [&](const Column& column) { return column.m_table->m_name == name && column.m_place == turn; };
        if (std::ranges::any_of(columns, isChosen)) {
            if (turn == 0 && lines.size() > 2)
                continue;
            cells[turn] = damage.m_cell;
        }
        for (std::size_t i = 0; i < cells.size(); ++i)
            damaged.append(i == 0 ? "\n" : "\t").append(cells[i]);
    }
    return damaged;
}

// ---- What the player does

struct Errand {
    std::string m_name;
    std::function<void(World::Tour&)> m_run;
};

/// These belong to a room, a round or the login, and are opened there.
const std::set<std::string_view> kElsewhere = {"common", "ui_login", "ui_world", "ui_world_map", "ui_create_role",
    "ui_qv_create_role", "ui_waite_room", "ui_marry_room", "ui_dance", "ui_dance_bubble", "ui_dance_audition",
    "ui_dance_audition_witch", "ui_dance_dynamic", "ui_dance_track", "ui_dance_vos", "ui_dance_burst_au", "ui_qv_dance_ride",
    "ui_room_common", "ui_joy_stick", "ui_quick_enter", "ui_message", "ui_settlement", "ui_starlight_theatre_settlement",
    "ui_starlight_theatre_dance", "ui_wedding", "ui_japan", "ui_hawaii", "ui_spirit", "ui_yacht_partyroom", "ui_notice",
    "ui_notice_new", "ui_fishing_common", "ui_fishing", "ui_idol", "ui_idol_throne", "ui_dance_taiko", "ui_dance_onhook",
    "ui_qv_shoot_spirit", "ui_qv_qte_shoot_spirit", "ui_hawaii_parachuting", "ui_entertainment_war", "ui_answer_compete",
    "ui_lianliankan"};

void Look(World::Tour& tour, UIFlag window)
{
    const std::vector<UIFlag> before = UIManager::GetAllShowingUI();
    UIManager::Open(window);
    tour.Frames(8);
    for (const UIFlag shown : UIManager::GetAllShowingUI())
        if (std::ranges::count(before, shown) == 0)
            UIManager::HideUIWnd(shown);
    tour.UntilGone(World::Tour::kWaitMask);
}

std::vector<Errand> Windows()
{
    constexpr int kLastId = 400;
    std::vector<Errand> errands;
    for (int id = 1; id < kLastId; ++id)
        if (const UIFlag window{id}; Kind::FindById(id))
            if (const std::string name(NameOf(window)); !kElsewhere.contains(name) && name.find("guide") == name.npos)
                errands.push_back({name, [window](World::Tour& tour) { Look(tour, window); }});
    return errands;
}

std::vector<Errand> PlacesAndRounds()
{
    std::vector<Errand> errands = {{"the spirit city", [](World::Tour& tour) { World::VisitSpiritCity(tour); }},
        {"the group's hall", [](World::Tour& tour) { World::EnterHall(tour); }}};
    for (const eDanceGameMode mode : {eDanceGameMode::Bubble, eDanceGameMode::Audition, eDanceGameMode::Dynamic,
             eDanceGameMode::Track, eDanceGameMode::BurstAu, eDanceGameMode::VOS})
        errands.push_back({Format("a round of {0}", mode), [mode](World::Tour& tour) {
                               World::HostRoom(tour);
                               World::StartRound(tour, mode);
                               World::UntilSongTime(tour, 2);
                           }});
    return errands;
}

// ---- The search

struct Fault {
    std::string m_place; // The errand's name.
    std::string m_error;
};

/// Makes a copy of the content with other layouts, apart from those of the login and the city.
std::string ContentWith(const Change& layouts, const std::string& folder)
{
    namespace fs = std::filesystem;
    fs::create_directory(folder);
    for (const fs::directory_entry& entry : fs::directory_iterator(DemoContent::Folder())) {
        const std::string name = entry.path().filename(), place = folder + "/" + name;
        if (!name.starts_with("ui_") || name == "ui_login" || name == "ui_message" || name == "ui_billboard") {
            fs::create_symlink(entry, place);
            continue;
        }
        fs::create_directory(place);
        for (const fs::directory_entry& file : fs::directory_iterator(entry))
            if (const std::string layout = file.path().stem(); file.path().extension() == ".xml" && layout != "ui_world")
                Files::Write(Format("{0}/{1}.xml", place, layout), layouts(layout, Files::Read(file.path()).value()));
            else
                fs::create_symlink(file, place + "/" + file.path().filename().string());
    }
    return folder;
}

/// Logs in with these tables and layouts, runs the errands and returns what went wrong.
std::vector<Fault> Play(const Change& change, std::span<const Errand> errands, const Change& layouts = {})
{
    const Game game;
    World::LogWatch log;
    const auto undamaged = World::TableTexts(DemoContent::Folder());
    const config::TableSource source([&](std::string_view name) {
        const Shared<const TextAsset> text = undamaged(name);
        return text ? MakeShared<const TextAsset>(std::string(name), change(name, text->m_text)) : text;
    });
    const std::string data = game.Folder() + "/data";
    World::ShareDownloads(data, std::filesystem::read_symlink("/proc/self/exe").parent_path() / "test-downloads");
    World::Tour tour(layouts ? ContentWith(layouts, game.Folder() + "/content") : DemoContent::Folder(), data);
    tour.GetWorld().SetResidentsActive(false);
    std::vector<Fault> found;
    const auto run = [&](const Errand& errand) {
        std::string error;
        try {
            errand.m_run(tour);
        } catch (const std::exception& thrown) {
            error = thrown.what();
        }
        if (const std::vector<std::string> faults = log.TakeFaults(); !faults.empty())
            error = faults.front();
        if (!error.empty())
            found.push_back({errand.m_name, error});
    };
    tour.Launch(false);
    run({"the login", [](World::Tour& client) { client.EnterGame("rich"); }});
    for (const Errand& errand : World::Tour::IsInCity() ? errands : std::span<const Errand>())
        run({errand.m_name, [&](World::Tour& client) {
                 if (!World::Tour::IsInCity()) // The last errand led to another place.
                     client.Restart("rich");
                 errand.m_run(client);
             }});
    Shutdown();
    return found;
}

/// Plays with damaged columns and names each that does more harm than it may: it halves the damage until one column is left.
void Expect(const Damage& damage, const std::vector<Errand>& errands)
{
    const auto play = [&](std::span<const Column> columns, std::span<const Errand> some) {
        return Play([&](std::string_view name, std::string_view text) { return Damaged(name, text, damage, columns); }, some);
    };
    const std::vector<Column> all = AllColumns();
    for (const Fault& fault : play(all, errands)) {
        const auto errand = std::ranges::find(errands, fault.m_place, &Errand::m_name);
        const std::span<const Errand> only(errand, errand == errands.end() ? 0 : 1);
        const auto spoils = [&](std::span<const Column> columns) {
            const std::vector<Fault> faults = play(columns, only);
            return std::ranges::count(faults, fault.m_place, &Fault::m_place) > 0;
        };
        std::span<const Column> columns = all;
        while (columns.size() > 1) {
            const std::size_t half = columns.size() / 2;
            columns = spoils(columns.first(half)) ? columns.first(half) : columns.subspan(half);
        }
        const std::string culprit = spoils(columns) ? columns.front().Name() : "several columns";
        FAIL_CHECK(Format("'{0}' in {1} spoils {2}: {3}", damage.m_cell, culprit, fault.m_place, fault.m_error));
    }
}

} // namespace

TEST_CASE("an empty cell costs no window") { Expect({"", 0}, Windows()); }
TEST_CASE("a cell of letters costs no window") { Expect({"x", 1}, Windows()); }
TEST_CASE("a cell with a large number costs no window") { Expect({"65535", 2}, Windows()); }

TEST_CASE("a cell of letters costs no place and no round") { Expect({"x", 0}, PlacesAndRounds()); }

TEST_CASE("no cell at all costs a window" * doctest::skip()) // It takes about ten minutes: tests -ns -tc='no cell at all*'
{
    constexpr std::size_t kMostColumns = 36;
    for (std::size_t first = 0; first < kMostColumns; ++first)
        for (const char* cell : {"", "x"})
            Expect({cell, first}, Windows());
}

TEST_CASE("things whose rows are missing cost no window")
{
    for (const std::string_view table : {"t_item", "t_equip"}) {
        const auto withOneRow = [&](std::string_view name, std::string_view text) {
            const std::size_t secondRow = text.find('\n', text.find('\n') + 1);
            return std::string(name == table ? text.substr(0, secondRow) : text);
        };
        for (const Fault& fault : Play(withOneRow, Windows()))
            FAIL_CHECK(Format("with one row in {0}, {1} fails: {2}", table, fault.m_place, fault.m_error));
    }
}

TEST_CASE("a name that a layout lacks costs no more than its window")
{
    const auto withoutNames = [](std::string_view, std::string_view text) {
        return std::regex_replace(std::string(text), std::regex(R"( name="\w+")"), "");
    };
    const auto asBefore = [](std::string_view, std::string_view text) { return std::string(text); };
    for (const Fault& fault : Play(asBefore, Windows(), withoutNames))
        if (!fault.m_error.starts_with("unhandled: ")) // The log may say what is missing.
            FAIL_CHECK(Format("{0} fails: {1}", fault.m_place, fault.m_error));
}

TEST_CASE("a round begins against a boss whose row is missing, and the aquarium opens when no row has the key of its constants")
{
    const auto without = [](std::string_view name, std::string_view text) {
        return name == "t_star_sign_boss" || name == "t_aquarium_constant" ? Replace(text, "\n1\t", "\n999\t")
                                                                           : std::string(text);
    };
    const Errand errands[] = {{"the aquarium", [](World::Tour& tour) { tour.Open(UIFlag::ui_aquarium_extend); }},
        {"the round", [](World::Tour& tour) {
             World::HostRoom(tour);
             World::DanceAgainstBoss(tour, 1);
             World::StartRound(tour, eDanceGameMode::Bubble);
             World::UntilSongTime(tour, 2);
         }}};
    for (const Fault& fault : Play(without, errands))
        FAIL_CHECK(Format("{0} fails: {1}", fault.m_place, fault.m_error));
}

TEST_CASE("a row that is missing gives its place to no other")
{
    const struct {
        std::string_view m_table, m_key;
        UIFlag m_window;
        const char* m_text; // It comes from a later row.
    } cases[] = {
        {"t_activity_starlight_level", "1", UIFlag::ui_star_light, "190/400"},
        {"t_default_fashion", "3", UIFlag::ui_bag, ""}, // The player has this figure, and takes another girl's.
    };
    std::vector<Errand> errands;
    for (const auto& [table, key, window, text] : cases)
        errands.push_back({std::string(table), [&](World::Tour& tour) {
                               tour.Open(window);
                               tour.Read(text);
                               UIManager::HideUIWnd(window);
                           }});
    const auto withoutRows = [&](std::string_view name, std::string_view text) {
        std::string rest(text);
        for (const auto& [table, key, window, expected] : cases)
            if (const std::size_t row = rest.find(Format("\n{0}\t", key)); table == name)
                rest.erase(row, rest.find('\n', row + 1) - row);
        return rest;
    };
    for (const Fault& fault : Play(withoutRows, errands))
        FAIL_CHECK(Format("without a row of {0}: {1}", fault.m_place, fault.m_error));
}

TEST_CASE("rewards and events that are counted by their rows keep their order, whatever their keys, beside a bad row")
{
    const auto changed = [](std::string_view name, std::string_view text) {
        if (name == "t_cumulative_check_days")
            return Replace(Replace(text, "\n2\t", "\n13\t"), "\n3\t", "\n25\t");
        if (name == "t_world_firework_refresh")
            return Replace(Replace(text, "\n1\t0:00:00", "\n0\tx"), "\n2\t", "\n1\t");
        return std::string(text);
    };
    const Errand errands[] = {{"the events",
                                  [](World::Tour& tour) {
                                      tour.Open(UIFlag::ui_travel_world);
                                      tour.Read("The treasure hunt is on");
                                      UIManager::HideUIWnd(UIFlag::ui_travel_world);
                                  }},
        {"the rewards", [](World::Tour& tour) {
             tour.Me().Ask(GameMsg_C2S_CheckIn_Reward()); // She has had the first one already.
             tour.Open(UIFlag::ui_checkin);
             tour.Read("20/20");
         }}};
    for (const Fault& fault : Play(changed, errands))
        FAIL_CHECK(Format("{0}: {1}", fault.m_place, fault.m_error));
}

TEST_CASE("an editor that strips the last tabs of its lines takes no row away")
{
    const Game game;
    const auto undamaged = World::TableTexts(DemoContent::Folder());
    const config::TableSource source([&](std::string_view name) {
        const Shared<const TextAsset> whole = undamaged(name);
        std::string text;
        for (std::string_view line : Split(whole->m_text, "\r\n", Empty::Drop))
            text.append(line.substr(0, line.find_last_not_of('\t') + 1)) += '\n';
        return MakeShared<const TextAsset>(std::string(name), text);
    });
    for (const config::KnownTable& table : config::KnownTable::All())
        CHECK_MESSAGE(table.m_read() == DemoContent::Read(table.m_name).m_rows.size(), table.m_name);
}
