#include "world/torture/Plan.h"

#include <set>

#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "world/tour/Chapter.h"

namespace World {

namespace {

constexpr std::string_view kCopyRead = "read data/assets/";
constexpr std::string_view kCopyWrite = "write data/assets/";
constexpr int kLongestWholeSeries = 8;
constexpr int kHeadOfASeries = 3;
constexpr std::size_t kFewOfAKind = 12;
constexpr std::size_t kLargestSample = 240;

/// This order mixes the faults, and is the same in every run.
std::size_t RankOf(const Trial* trial) { return std::hash<std::string>()(trial->m_fault); }

std::string SeriesOf(const std::string& fault) { return fault.substr(0, fault.rfind(' ')); }
int OccurrenceOf(const std::string& fault) { return ParseOrZero<int>(fault.substr(fault.rfind(' ') + 1)); }

/// A request that is repeated often, such as a round's report, fails only on its first few occasions and on its last.
void ShortenSeries(std::vector<Trial>& trials)
{
    std::map<std::string, int> lengths;
    for (const Trial& trial : trials) {
        int& length = lengths[SeriesOf(trial.m_fault)];
        length = std::max(length, OccurrenceOf(trial.m_fault));
    }
    std::erase_if(trials, [&](const Trial& trial) {
        const int length = lengths.at(SeriesOf(trial.m_fault)), occurrence = OccurrenceOf(trial.m_fault);
        return length > kLongestWholeSeries && occurrence > kHeadOfASeries && occurrence < length;
    });
}

/// Keeps a few of the matching trials. The choice of one hardly depends on which others there are.
void KeepFew(std::vector<Trial>& trials, const std::function<bool(const std::string&)>& matches)
{
    std::set<std::size_t> ranks;
    for (const Trial& trial : trials)
        if (matches(trial.m_fault))
            ranks.insert(RankOf(&trial));
    if (ranks.size() <= kFewOfAKind)
        return;
    const std::size_t limit = *std::next(ranks.begin(), kFewOfAKind);
    std::erase_if(trials, [&](const Trial& trial) { return matches(trial.m_fault) && RankOf(&trial) >= limit; });
}

} // namespace

std::string Trial::Name() const { return m_chapter->m_name + ": " + m_fault; }

std::vector<Trial> PlanTrials(std::vector<ChapterSurvey> surveys)
{
    // A chapter without an account comes first, because only it goes through the login's screens.
    std::ranges::stable_sort(
        surveys, {}, [](const ChapterSurvey& one) { return std::pair(!one.m_chapter->m_account.empty(), one.m_frames); });
    std::vector<Trial> trials;
    std::set<std::string> known;
    for (ChapterSurvey& survey : surveys) {
        std::ranges::sort(survey.m_faults); // The order in which they came up depends on the threads.
        for (const std::string& fault : survey.m_faults)
            if (known.insert(fault).second)
                trials.push_back({survey.m_chapter, fault});
    }
    ShortenSeries(trials);
    const auto isRefusedAsset = [&](const std::string& fault) {
        return fault.starts_with("web-refused ") && known.contains(Replace(fault, "web-refused ", "load "));
    };
    // A file is fetched a second time only if its copy is not yet written, and that depends on the threads.
    std::erase_if(trials, [&](const Trial& trial) {
        const std::string& fault = trial.m_fault;
        return OccurrenceOf(fault) > 1 && (fault.starts_with("load ") || fault.starts_with(kCopyWrite) || isRefusedAsset(fault));
    });
    // The asset system deals with these alike for every file. Whoever asked for the file sees no difference between a
    // refused and a damaged one, and never hears of its copy on the disk.
    KeepFew(trials, isRefusedAsset);
    KeepFew(trials, [](const std::string& fault) { return fault.starts_with(kCopyRead); });
    KeepFew(trials, [](const std::string& fault) { return fault.starts_with(kCopyWrite); });
    return trials;
}

/// The files of one folder fail alike, so a few of each kind of fault are enough. The chapters then take turns, so that each
/// has its share of a sample that is cut short. Reads of copies are left out, because they vary from run to run.
std::vector<Trial> SampleOf(const std::vector<Trial>& trials)
{
    std::map<std::string, std::size_t> inFolder;
    std::map<const Chapter*, std::vector<const Trial*>> inChapter;
    std::vector<const Chapter*> chapters;
    for (const Trial& trial : trials)
        if (!trial.m_fault.starts_with(kCopyRead) &&
            ++inFolder[trial.m_fault.substr(0, trial.m_fault.rfind('/'))] <= kFewOfAKind) {
            if (!inChapter.contains(trial.m_chapter))
                chapters.push_back(trial.m_chapter);
            inChapter[trial.m_chapter].push_back(&trial);
        }
    std::multimap<std::size_t, const Trial*> byTurn;
    for (const Chapter* chapter : chapters) {
        std::vector<const Trial*>& own = inChapter.at(chapter);
        std::ranges::stable_sort(own, {}, RankOf);
        for (std::size_t turn = 0; turn < own.size(); ++turn)
            byTurn.emplace(turn, own[turn]);
    }
    std::vector<Trial> sample;
    for (auto at = byTurn.begin(); at != byTurn.end() && sample.size() < kLargestSample; ++at)
        sample.push_back(*at->second);
    return sample;
}

std::vector<Trial> ReadTrials(const std::string& file)
{
    const std::optional<std::string> list = Files::Read(file);
    if (!list)
        throw std::runtime_error(Format("the list '{0}' cannot be read", file));
    const std::vector<const Chapter*> chapters = Chapter::Plain();
    std::vector<Trial> trials;
    for (const std::string_view line : Split(*list, "\n", Empty::Drop)) {
        const std::size_t colon = line.find(':');
        const auto chapter = std::ranges::find(chapters, line.substr(0, colon), &Chapter::m_name);
        if (colon == line.npos || chapter == chapters.end())
            throw std::runtime_error(Format("'{0}' does not begin with a chapter's name and a colon", line));
        trials.push_back({*chapter, std::string(Trim(line.substr(colon + 1)))});
    }
    return trials;
}

} // namespace World
