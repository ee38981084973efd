/*
 * Plays chapters of stations, each chapter through Processes and in a folder of its own, and adds
 * up how many stations were reached. Play launches the client, and Visit takes one station and
 * turns its failure into text, so that the next can still be tried. The count travels back as the
 * result's code, while report.txt and windows.txt carry the details. After a run of all chapters,
 * main compares the windows.txt files with the known windows and lists those that nobody opened.
 */
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "client/core/UIFlag.h"
#include "client/settings/LanguageSetting.h"
#include "client/settings/Setting.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/scene/Component.h"
#include "engine/scene/Shutdown.h"
#include "engine/sound/SoundRecording.h"
#include "world/tour/Chapter.h"
#include "world/tour/Guest.h"
#include "world/tour/harness/LogWatch.h"
#include "world/tour/harness/Processes.h"
#include "world/tour/harness/Words.h"

// Plays the client in the demo world: tour CONTENT FOLDER [CHAPTER] [WIDTHxHEIGHT] [DELAY] [aloud]. Each chapter leaves its
// pictures and its log in a folder of its own, and with "aloud" its sound too. With a delay, such as 300-800ms, the world's
// answers come late. $QUOVELLA_TOUR_LANGUAGE may name a language, such as Chinese, where a few stations are missed.

using namespace World;

namespace {

constexpr unsigned kLongestChapter = 600; // Seconds.

/// Returns what went wrong, or an empty text when the station was reached.
std::string Visit(Tour& tour, const Station& station, LogWatch& log)
{
    std::string error;
    try {
        station.m_steps(tour);
    } catch (const std::exception& thrown) {
        // The exception ends only this station.
        error = thrown.what();
    }
    // The frames run after a failure as well, so that faults logged late are still counted against
    // the station that caused them.
    tour.Frames(station.m_framesToSettle);
    // A station whose steps succeed is missed all the same if the log has a fault. Only the first
    // fault is named.
    if (const std::vector<std::string> faults = log.TakeFaults(); !faults.empty())
        error += (error.empty() ? "" : "; ") + faults.front();
    return error;
}

struct Options {
    Vec2 m_screen = Finger::kScreen;
    SlowLink m_link;
    bool m_isAloud = false;
};

/// Returns the number of stations that were reached.
int Play(const Chapter& chapter, const std::string& content, const std::string& folder, const Options& options)
{
    // The log watch begins before the tour is made, so it is there for the launch.
    LogWatch log(folder + "/log.txt");
    std::optional<SoundRecording> recording;
    if (options.m_isAloud)
        recording.emplace(folder + "/sound");
    std::ofstream report(folder + "/report.txt");
    Tour tour(content, folder + "/data");
    tour.m_screen = options.m_screen;
    int reached = 0, number = 0;
    try {
        tour.SlowDown(options.m_link);
        tour.Launch(true);
        if (const char* language = std::getenv("QUOVELLA_TOUR_LANGUAGE")) {
            // If the variable's text names no Language, value() throws, and the catch below
            // reports the whole chapter as not reached.
            LanguageSetting::SetCurrentLanguage(FromName<Language>(language).value());
            Setting<std::string>(LanguageSetting::LanguageKey).Set(language); // It holds after a restart too.
            Words::Translate(content, language);
        }
        // A chapter without an account begins where the launch leaves it.
        if (!chapter.m_account.empty())
            tour.EnterGame(chapter.m_account);
        for (const Station& station : chapter.m_stations) {
            if (recording)
                recording->Note(Format("-- {0}: {1}", station.m_name, station.m_what));
            const std::string error = Visit(tour, station, log);
            // An empty error adds one.
            reached += error.empty();
            std::string name = Format("{0:D2}-{1}", ++number, station.m_name);
            Tour::SavePicture(Format("{0}/{1}.png", folder, name));
            // Pads short names to 24 characters so that the descriptions line up. Longer names are
            // not cut.
            name.resize(std::max<std::size_t>(name.size(), 24), ' ');
            report << "  " << name << " " << station.m_what << (error.empty() ? "" : ": NOT REACHED, " + error) << std::endl;
            // A tip that still shows could be taken for the next station's. An exception from here
            // leaves the loop and ends the chapter.
            tour.Until("the tip to go", [] { return Tour::TextOf(Tour::kTip).empty(); });
        }
    } catch (const std::exception& error) {
        report << "  NOT REACHED: the rest of the chapter, " << error.what() << std::endl;
    }
    // Written even if the chapter broke off, since ListUnreachedWindows counts whatever was opened
    // until then.
    std::ofstream windows(folder + "/windows.txt");
    for (const UIFlag window : tour.ReachedWindows())
        windows << NameOf(window) << "\n";
    // The client shuts down before its data folder is removed.
    Shutdown();
    std::filesystem::remove_all(folder + "/data");
    return reached;
}

/// The screen's size from a text such as "1024x768", and nothing from any other text.
std::optional<Vec2> SizeFrom(const std::string& text)
{
    int width = 0, height = 0, end = 0;
    // %n stores how many characters were read and is not counted in the result, hence the 2. For
    // "1024x768" end is 8, where the text's final null stands, while "1024x768a" has an 'a' there
    // and is refused. Five digits fail too, because after four of them an x must follow.
    if (std::sscanf(text.c_str(), "%4dx%4d%n", &width, &height, &end) != 2 || text[static_cast<std::size_t>(end)] != '\0' ||
        width < 1 || height < 1)
        return std::nullopt;
    return Vec2(width, height);
}

// An empty name selects every chapter. All names are gathered on the way, so that the error can
// list them.
std::vector<const Chapter*> ChaptersNamed(const std::string& wanted)
{
    std::vector<const Chapter*> chapters;
    std::vector<std::string> names;
    for (const Chapter* chapter : Chapter::All()) {
        names.push_back(chapter->m_name);
        if (wanted.empty() || chapter->m_name == wanted)
            chapters.push_back(chapter);
    }
    if (chapters.empty())
        throw std::runtime_error(Format("there is no chapter '{0}'; the chapters are {1}", wanted, Join(names, ", ")));
    // Chapters in real time go last and both groups keep their order, so the others can run side
    // by side before main has to wait.
    std::ranges::stable_partition(chapters, [](const Chapter* chapter) { return chapter->m_kind != Chapter::kInRealTime; });
    return chapters;
}

// Begins with every kind of window except id 0 and strikes out what the chapters reached. A
// chapter without a windows.txt strikes out nothing.
void ListUnreachedWindows(const std::string& folder)
{
    std::set<std::string> unreached;
    for (const Kind& kind : Kind::All())
        if (kind.m_id != 0)
            unreached.emplace(NameOf(static_cast<UIFlag>(kind.m_id)));
    for (const Chapter* chapter : Chapter::All()) {
        const std::string reached = Files::Read(Format("{0}/{1}/windows.txt", folder, chapter->m_name)).value_or("");
        for (const std::string_view window : Split(reached, "\n", Empty::Drop))
            unreached.erase(std::string(window));
    }
    std::printf("%zu windows were not opened the way a player opens them: %s\n", unreached.size(),
        Join(std::vector(unreached.begin(), unreached.end()), ", ").c_str());
}

} // namespace

// Returns 0 if every station was reached, 1 if some were missed or the tour broke off, and 2 for a
// wrong call.
int main(int count, char** arguments)
{
    if (count < 3) {
        std::fprintf(stderr, "usage: %s CONTENT FOLDER [CHAPTER] [WIDTHxHEIGHT] [DELAY] [aloud]\n", arguments[0]);
        return 2;
    }
    // The last argument 0 keeps a driver that the caller has already set in the environment.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    try {
        // The same program also runs as a guest when its first argument says so, and then plays no
        // chapter.
        if (arguments[1] == Guest::kOption)
            return Guest::Serve(arguments[2]);
        std::string wanted;
        Options options;
        // The optional words may come in any order, as each is known by its form. What fits no
        // form is taken for the chapter's name, so a misspelt option ends in the error of
        // ChaptersNamed.
        for (const std::string word : std::span(arguments, count).subspan(3)) {
            if (const std::optional<Vec2> size = SizeFrom(word))
                options.m_screen = *size;
            else if (const std::optional<SlowLink> delay = SlowLink::From(word))
                options.m_link = *delay;
            else if (word == "aloud")
                options.m_isAloud = true;
            else
                wanted = word;
        }
        // A full run clears everything, or a windows.txt from an earlier run could be counted. A
        // run of one chapter leaves the others' folders alone.
        if (wanted.empty())
            std::filesystem::remove_all(arguments[2]);
        Processes processes(kLongestChapter);
        int reached = 0, all = 0;
        for (const Chapter* chapter : ChaptersNamed(wanted)) {
            const std::string folder = Format("{0}/{1}", arguments[2], chapter->m_name);
            std::filesystem::remove_all(folder);
            if (chapter->m_kind == Chapter::kInRealTime) // It needs a machine that does not stall.
                processes.AwaitAll();
            // Counted before the start, so the stations of a chapter that crashes appear as
            // missed.
            all += static_cast<int>(chapter->m_stations.size());
            processes.Start([&] { return Play(*chapter, arguments[1], folder, options); },
                [&reached, folder](const Processes::Result& result) {
                    reached += result.m_code;
                    std::printf("%s\n%s", folder.c_str(), Files::Read(folder + "/report.txt").value_or("").c_str());
                    if (!result.m_crash.empty())
                        std::printf("  NOT REACHED: the whole chapter, %s\n", result.m_crash.c_str());
                });
        }
        // The sum and the windows' files are complete only after this.
        processes.AwaitAll();
        if (wanted.empty())
            ListUnreachedWindows(arguments[2]);
        std::printf("%d stations reached, %d missed\n", reached, all - reached);
        return reached == all ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "the tour ends: %s\n", error.what());
        return 1;
    }
}
