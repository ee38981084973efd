/*
 * Checks the songs made by the build against their own sound, their tables and the game's scoring.
 * The tables are loaded first, since the list of songs and the scoring values are read from them;
 * then each song's charts and sound are decoded straight from the demo content. The moments of its
 * presses are gathered in quarter beats and compared with onsets found in the sound. Other checks
 * model a hand's way between bubbles, reckon the best scores again from the notes and compare
 * stars with pace.
 */
#include <doctest/doctest.h>

#include <filesystem>
#include <set>

#include "client/config/SystemConfigTable.h"
#include "client/config/dance/MusicTables.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/charts/DanceConfigData.h"
#include "client/dance/charts/ModeDefs.h"
#include "client/dance/charts/TotalScores.h"
#include "client/dance/riding/track/RidingTrack.h"
#include "client/dance/riding/track/RidingTrackCircle.h"
#include "engine/io/Files.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundStream.h"
#include "tests/Game.h"
#include "tests/client/config/DemoContent.h"

namespace Dance::MusicTool {

namespace {

// The file is read directly from the demo content, past the asset catalog. A missing one ends the
// test case here, with its place in the message.
template <class T>
Shared<const T> MadeAsset(const std::string& place)
{
    const std::optional<std::string> bytes = Files::Read(DemoContent::Folder() + "/" + place);
    REQUIRE_MESSAGE(bytes, place);
    return DecodeAsset<T>({place, *bytes});
}

/// The songs that the build makes. Recorded ones may have charts for a few modes only, and their sounds begin less sharply.
Rows<Item_t_music> MadeSongs()
{
    // A song counts as recorded when the source tree holds an .ogg named after its f_Resources;
    // all other rows are taken as made.
    return Config_t_music::Singleton().RowsWhere([](const Item_t_music& row) {
        return !std::filesystem::exists(Format("{0}/world/content/audio_music/{1}.ogg", SOURCE_FOLDER, row.f_Resources));
    });
}

/// The sound and the charts of a song that the build makes.
struct MadeSong {
    // The three charts share one name, drawn from f_NodeFile, and differ only in folder and
    // ending. If one of them is missing, the test case ends.
    explicit MadeSong(const Item_t_music& row)
        : m_chart(MadeAsset<MusicData>(Format("music_data/{0}.chart", ChartName(row.f_NodeFile)))),
          m_track(MadeAsset<TrackDanceEditorData>(Format("track_data/{0}.chart", ChartName(row.f_NodeFile)))),
          m_lanes(MadeAsset<VOSMusicData>(Format("assetdata/vosdata/{0}_vos_asset.chart", ChartName(row.f_NodeFile))))
    {}

    /// Every moment at which some mode wants a press, in quarter beats.
    std::set<i32> Presses() const
    {
        // A set, because modes and levels share many moments and each needs to be looked up in the
        // sound only once.
        std::set<i32> quarters;
        for (const i32 difficulty : {1, 2, 3}) {
            for (const BubbleNote& note : m_chart->BubbleNotes(difficulty))
                if (note.Type != eNoteType::Showtime)
                    quarters.insert(QuarterOf(note.Beat, note.NoteIndex));
            for (const TrackNote& note : m_chart->TrackNotes(difficulty))
                quarters.insert(QuarterOf(note.Beat, note.NoteIndex));
            // The comparison leans on the order of eVOSLongType: what comes after Start is left
            // out, so a long note counts where it is first pressed.
            for (const VOSNote& note : m_lanes->GetScoreNotes(difficulty))
                if (note.Channel != eVOSChannel::Type && note.longNoteType <= eVOSLongType::Start)
                    quarters.insert(QuarterOf(note.Beat, note.Note));
        }
        // The way back from seconds to quarter beats, counted from the start of beat 1. A quarter
        // beat lasts 15 / BPM seconds, so at 120 BPM a time 2 s after that start gives 2 * 120 /
        // 15 = 16. Rounding takes away the small errors of the float times.
        const auto quarterAt = [&](float time) {
            return static_cast<i32>(std::lround((time - m_chart->TimeOf(1, 0)) * m_chart->BPM / 15));
        };
        for (const AuditionGroup& group : AuditionDef::GetAuditionRoundData(*m_chart, 1, false))
            quarters.insert(quarterAt(group.displayTime) + 16); // The beat key comes four beats after the group appears.
        return quarters;
    }

    Shared<const MusicData> m_chart;
    Shared<const TrackDanceEditorData> m_track;
    Shared<const VOSMusicData> m_lanes;
};

/// Finds where sounds begin: the treble gets louder there from one moment to the next.
class OnsetFinder {
public:
    // Reads the whole clip once and keeps a running sum of its treble energy, so that the energy
    // between two moments is later a mere subtraction.
    explicit OnsetFinder(const SoundClip& clip) : m_rate(clip.SampleRate())
    {
        const std::unique_ptr<SoundStream> stream = clip.Open();
        // Room for 1024 frames of two samples each. The loop reads both samples of a frame, so the
        // stream has to deliver stereo.
        std::array<float, 2048> block;
        float last = 0, lastSlope = 0;
        while (const int frames = stream->Read(block.data(), block.size() / 2)) {
            for (std::size_t i = 0; i < static_cast<std::size_t>(frames); ++i) {
                // The second difference serves as a simple treble filter: samples 1, 2, 3 bend by
                // 1, 0, 0, but 1, 0, 1 by 1, -2, 2. Both last values live outside the loops, so
                // the border between two blocks makes no false jump.
                const float sample = block[2 * i] + block[2 * i + 1], slope = sample - std::exchange(last, sample);
                const float bend = slope - std::exchange(lastSlope, slope);
                m_energy.push_back(m_energy.back() + bend * bend);
            }
        }
    }

    /// How far from the given time the sharpest onset within 35 ms lies, in milliseconds.
    int OffsetNear(double time) const
    {
        // Only a strictly greater rise moves the result away from 0. Together with the reach of
        // Rise, the search needs at least 51 ms of sound before the given time and 43 ms after it.
        int best = 0;
        for (int offset = -35; offset <= 35; ++offset)
            if (Rise(time + offset / 1000.0) > Rise(time + best / 1000.0))
                best = offset;
        return best;
    }

private:
    // The entry at index n sums the first n samples. A time past the end of the clip makes at()
    // throw.
    double Energy(double time) const { return m_energy.at(static_cast<std::size_t>(time * m_rate)); }
    double Rise(double time) const
    {
        // Compares the 8 ms after the moment with the 16 ms before it. Even noise gives about 0.5,
        // and a sudden sound gives far more. The small addend prevents a division by zero after
        // silence.
        return (Energy(time + 0.008) - Energy(time)) / (Energy(time) - Energy(time - 0.016) + 1e-6);
    }

    int m_rate;
    // The leading 0 gives back() a value for the first sample to build on.
    std::vector<double> m_energy{0}; // summed from the start
};

// Collects the scoring values from the system config, which has to be loaded before. The checks
// below pass them to the functions that reckon total scores.
DanceConfigData ScoringOfTuning()
{
    const Config_t_system_config& tuning = Config_t_system_config::Singleton();
    const auto text = [&](u32 id) { return std::string(tuning.GetConfig(id)->f_value); };
    const auto number = [&](u32 id) { return ParseStrict<u32>(text(id)); };
    // Designated initializers have to follow the order in which DanceConfigData declares its
    // fields, not the order of the ids.
    return {.泡泡单键基础分 = number(2),
        .泡泡双键基础分 = number(3),
        .泡泡长键基础分 = number(4),
        .泡泡滑键基础分 = number(43),
        .泡泡Perfect系数 = number(5),
        .泡泡Combo系数 = text(9),
        .泡泡爆气得分奖励 = number(10),
        .泡泡爆气得分系数 = number(11),
        .泡泡爆气成功得分系数 = number(12),
        .Au_Level基础分 = text(27),
        .Au_Perfect系数 = number(28),
        .Au_连P系数 = text(32),
        .Au_ShowTime系数 = number(33),
        .动感note基础分 = number(45),
        .动感Perfect系数 = number(48),
        .动感CrazyTime系数 = number(52),
        .动感连P系数 = text(102),
        .Track单键基础分 = number(106),
        .Track双键基础分 = number(107),
        .Track长键基础分 = number(108),
        .Track双长键基础分 = number(124),
        .Track滑键基础分 = number(120),
        .TrackPerfect系数 = number(109),
        .TrackCombo系数 = text(113),
        .Track爆气得分奖励 = number(114),
        .Track爆气得分系数 = number(115),
        .Track爆气成功得分系数 = number(116)};
}

/// So many seconds before and after its beat a note of the race still counts. The two closest notes of the chart decide.
float RaceWindow(const MusicData& chart, i32 difficulty)
{
    // The judging size is a distance and the speed a distance per second, so their quotient is a
    // time: the faster the circles, the narrower the window.
    const float speed = Quovella::RidingTrack::CircleSpeedOf(chart.TrackNotes(difficulty), chart.BeatSeconds() / 4);
    return Quovella::RidingTrackCircle::CircleJudgeSize / speed;
}

/// How late a practised hand gets to its bubbles at worst, in seconds. It has one pointer, as with a mouse.
float WorstDelay(const MusicData& chart, i32 difficulty)
{
    // A way of 128 takes 0.03 + 0.1 * log2(2) = 0.13 s, one of 384 takes 0.03 + 0.1 * log2(4) =
    // 0.23 s, and staying in place takes 0.03 s.
    constexpr float kStart = 0.03f, kPerBit = 0.1f, kBubbleWidth = 128; // By Fitts's law.
    constexpr float kTap = 0.03f, kSlide = 0.1f, kSlideWay = 50;
    // free is the moment at which the hand is done with the last bubble. Lateness is carried on
    // through it, so a dense run of notes adds up.
    float worst = 0, free = 0;
    Vec2 hand(0);
    for (const BubbleNote& note : chart.BubbleNotes(difficulty)) {
        if (note.Type == eNoteType::Showtime || note.Channel == eNoteChannel::Double) // Keys of their own press both halves.
            continue;
        const float due = chart.TimeOf(note.Beat, note.NoteIndex);
        const float way = glm::distance(std::exchange(hand, note.Position), note.Position);
        // The hand waits for a note that is not yet due, but cannot press before it has arrived.
        const float press = std::max(due, free + kStart + kPerBit * std::log2(way / kBubbleWidth + 1));
        worst = std::max(worst, press - due);
        // A long bubble holds the hand until its end in the chart, however late it was pressed.
        // Other bubbles free it shortly after the press.
        free = note.Channel == eNoteChannel::Long ? chart.TimeOf(note.Beat, note.NoteIndex + note.Duration) + kTap : press + kTap;
        if (note.Channel == eNoteChannel::Slide) {
            // A slide leaves the hand away from the bubble, and the next way starts there: at 0
            // degrees it ends 50 further along y, at 90 degrees 50 back along x.
            const float angle = glm::radians(static_cast<float>(note.RotateAngle));
            hand += kSlideWay * Vec2(-std::sin(angle), std::cos(angle));
            free = press + kSlide;
        }
    }
    return worst;
}

} // namespace

TEST_CASE("every note of every chart falls within 10 ms of something that is heard")
{
    Game game;
    DemoContent::LoadTables();
    for (const Row<Item_t_music>& made : MadeSongs()) {
        const Item_t_music& row = *made;
        INFO(std::string(row.f_Resources));
        const MadeSong song(row);
        const Shared<const SoundClip> sound = MadeAsset<SoundClip>(Format("audio_music/{0}.ogg", song.m_chart->Name));
        CHECK(std::abs(sound->Length() - ParseStrict<double>(row.f_Time)) < 0.02);
        CHECK(song.m_chart->BPM == row.f_BPM);
        // LastBeatTime is in milliseconds, the sound's length in seconds.
        CHECK(song.m_chart->LastBeatTime < sound->Length() * 1000);

        const OnsetFinder onsets(*sound);
        const std::set<i32> presses = song.Presses();
        // A chart with hardly any notes would pass the search below without proving much.
        CHECK(presses.size() > 40);
        // Gathers all misses of a song in one text, so that a single failed check names each
        // quarter and its offset.
        std::string astray;
        for (const i32 quarter : presses)
            if (const int offset = onsets.OffsetNear(song.m_chart->TimeOf(1, quarter)); std::abs(offset) > 10)
                astray += Format("quarter {0}: {1} ms; ", quarter, offset);
        CHECK(astray == "");
    }
    // These tunes are checked for their length alone.
    for (const Item_t_bgm& row : Config_t_bgm::Singleton().Array)
        CHECK(std::abs(MadeAsset<SoundClip>(Format("audio_music/{0}.ogg", row.f_Resources))->Length() -
                       ParseStrict<double>(row.f_Time)) < 0.02);
}

TEST_CASE("the charts get harder by level, leave a hand time, keep their track notes on a line and know their best scores")
{
    Game game;
    DemoContent::LoadTables();
    const DanceConfigData scoring = ScoringOfTuning();
    for (const Row<Item_t_music>& made : MadeSongs()) {
        const Item_t_music& row = *made;
        const MadeSong song(row);
        const MusicData& chart = *song.m_chart;
        for (const i32 difficulty : {1, 2, 3}) {
            INFO(chart.Name, " at level ", difficulty);
            if (difficulty > 1)
                CHECK(chart.BubbleNotes(difficulty).size() > chart.BubbleNotes(difficulty - 1).size());
            CHECK(WorstDelay(chart, difficulty) < 0.08f);
            CHECK(RaceWindow(chart, difficulty) > (difficulty == 1 ? 0.1f : 0.05f));

            // A copy, because the note types are overwritten below before the score is reckoned.
            std::vector<TrackNote> notes = chart.TrackNotes(difficulty);
            CHECK(std::ranges::count(notes, eTrackChannelType::Slider, &TrackNote::Channel) > 0);
            for (TrackNote& note : notes) {
                const i32 start = QuarterOf(note.Beat, note.NoteIndex);
                // The whole note, from its start to the end of its duration, has to lie within
                // exactly one round.
                CHECK(1 == std::ranges::count_if(song.m_track->Rounds(difficulty), [&](const TrackRound& round) {
                    const i32 first = QuarterOf(round.Beat, round.NoteIndex);
                    return first <= start && start + note.Duration <= first + round.Duration;
                }));
                // A note within a link takes on the link's type, and the total score is reckoned
                // from these changed notes.
                for (const TrackRoundLink& link : song.m_track->Links(difficulty))
                    if (link.IsInLink(note.Beat, note.NoteIndex))
                        note.NoteType = link.RoundType;
            }
            const std::size_t level = static_cast<std::size_t>(difficulty - 1);
            CHECK(chart.TotalScoreTrack.at(level) == TrackDef::CalculateTotalScore(notes, scoring));
            CHECK(chart.TotalScoreBubble.at(level) == BubbleDef::CalculateTotalScore(chart.BubbleNotes(difficulty), scoring));
            CHECK(chart.TotalScoreAudition.at(level) ==
                  AuditionDef::CalculateTotalScore(AuditionDef::GetAuditionRoundData(chart, difficulty, false), scoring));
            CHECK(chart.TotalScoreDynamic.at(level) ==
                  DynamicDef::CalculateTotalScore(DynamicDef::GetDynamicRoundData(chart, difficulty, false), scoring));
        }
        // Without the stored totals, TotalScoresOf has to arrive at the same numbers as with them.
        MusicData bare = chart;
        bare.TotalScoreBubble = bare.TotalScoreAudition = bare.TotalScoreDynamic = {};
        for (const i32 mode : {1, 2, 3})
            CHECK(TotalScoresOf(bare, mode) == TotalScoresOf(chart, mode));
    }
    CHECK_FALSE(game.Logged("cannot be played"));
}

TEST_CASE("a song has at least the stars of those with fewer notes a second")
{
    Game game;
    DemoContent::LoadTables();
    // Counts from the beat of the first note to that of the last, leaving out their places within
    // the beat: 60 notes over 30 s give 2. The notes must not be empty or all share one beat.
    const auto pace = [](const auto& notes, const MusicData& chart) {
        const float seconds = chart.TimeOf(notes.back().Beat, 0) - chart.TimeOf(notes.front().Beat, 0);
        return static_cast<float>(notes.size()) / seconds;
    };
    for (const int mode : {1, 2, 3, 4, 5})
        for (const u8 level : {1, 2, 3}) {
            // The map sorts by quickness, so walking through it goes from the slowest song to the
            // quickest, and the stars may not drop on the way. Songs of equal quickness share an
            // entry, which keeps the last one's stars.
            std::map<float, u32> stars;
            for (const Row<Item_t_music>& row : MadeSongs()) {
                // Copied, since the MadeSong that holds the chart is gone at the end of this
                // statement.
                const MusicData chart = *MadeSong(*row).m_chart;
                const float quickness = mode == 1   ? pace(chart.BubbleNotes(level), chart)
                                        : mode == 4 ? pace(chart.TrackNotes(level), chart)
                                                    : chart.BPM; // Arrows follow the tempo.
                stars[quickness] = Config_t_music::GetMusicStar(mode, level, row);
            }
            INFO("mode ", mode, ", level ", static_cast<int>(level));
            CHECK(std::ranges::is_sorted(stars, {}, &std::pair<const float, u32>::second));
        }
}

} // namespace Dance::MusicTool
