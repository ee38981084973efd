/*
 * Runs the game's own decoders over a content folder and gathers a line of text for what they
 * complain about or what does not fit together. Run reads the tables first, then checks the songs
 * and the action cards against the files that their rows lead to. The table texts stay in m_texts
 * throughout, because LineOf finds a fault's line from the address of the faulty part. Faults end
 * up in Tell, which keeps their order and drops repeats. The log sink is silent during the tables
 * and a source of faults afterwards.
 */
#include "world/check/ContentCheck.h"

#include <filesystem>
#include <map>

#include <nlohmann/json.hpp>

#include "client/config/TableRows.h"
#include "client/config/TableSource.h"
#include "client/config/TableText.h"
#include "client/config/app/GameConfigTables.h"
#include "client/config/dance/MusicTables.h"
#include "client/config/dance/eDanceGameMode.h"
#include "client/config/player/ProfileTables.h"
#include "client/config/progress/WorldTables.h"
#include "client/dance/charts/ChartAssetItems.h"
#include "client/dance/charts/ScoreSheet.h"
#include "client/figures/states/AnimationCard.h"
#include "engine/base/Json.h"
#include "engine/io/Files.h"
#include "engine/sound/Sound.h"
#include "world/core/Tables.h"

namespace World {

namespace {

using namespace Dance::MusicTool;

// Levels count from 1, so the empty entry lets a level index the array directly. The word also
// begins a field's name: level 2 with BubbleNotes gives NormalBubbleNotes.
constexpr std::string_view kLevels[] = {"", "Easy", "Normal", "Hard"};
constexpr Vec2 kBubbleRoom{640 - 68, 360 - 68}; // The screen cuts off a bubble that lies farther from its middle.
constexpr double kTolerance = 0.02; // seconds

/// A line of a table's text.
struct TableLine {
    std::string_view m_table;
    std::ptrdiff_t m_number;
    std::vector<std::string_view> m_titles, m_cells;
};

class ContentCheck {
public:
    explicit ContentCheck(const std::string& folder) : m_folder(folder) {}

    std::vector<std::string> Run()
    {
        const auto find = TableTexts(m_folder);
        const config::TableSource tables(
            [&](std::string_view name) {
                // A text that was found is kept and handed out again, so a part that a decoder
                // reports points into the very text that LineOf searches. A table that was not
                // found is looked up anew at the next request.
                Shared<const TextAsset>& text = m_texts[std::string(name)];
                return text ? text : text = find(name);
            },
            [this](std::string_view part, const std::string& why) { TellPart(part, why); });
        Log::SetSink([](LogLevel, const std::string&) {}); // It hears less than the function above.
        for (const config::KnownTable& table : config::KnownTable::All())
            table.m_read();
        Config_t_Slots::Decode(ConfigText(Config_t_Slots::kName));
        Config_t_game_config::Singleton();

        // From here on, what the game's code logs above the Info level becomes a fault. Some calls
        // below are made for these complaints alone and drop their result.
        Log::SetSink([this](LogLevel level, const std::string& text) {
            if (level != LogLevel::Info)
                Tell(text);
        });
        for (const Item_t_world_firework_refresh& event : Config_t_world_firework_refresh::Singleton().Array)
            event.Times();
        for (const Item_t_music& row : Config_t_music::Singleton().Array)
            CheckSong(row);
        for (const Item_t_animation_card& row : Config_t_animation_card::Singleton().Array)
            CheckCard(row);
        // The sink above holds this object, which is gone soon after Run returns, so it must not
        // stay set.
        Log::SetSink({});
        return m_faults;
    }

private:
    void Tell(const std::string& fault)
    {
        if (std::ranges::count(m_faults, fault) == 0)
            m_faults.push_back(fault);
    }

    // ---- Tables

    TableLine LineOf(std::string_view part) const
    {
        // A table that was not found gives a null view, in which no part lies. A part may sit at
        // the very end of a text, where an empty last cell has its address, but not at the very
        // start, where the step back below would leave the text.
        for (const auto& [name, asset] : m_texts) {
            const std::string_view text = asset ? std::string_view(asset->m_text) : std::string_view();
            if (part.data() <= text.data() || part.data() > text.data() + text.size())
                continue;
            // If the first line takes 8 characters with its line break, a part at offset 10
            // searches back from 9, finds the break at 7, and gets begin 8 and line number 2.
            // Within the first line the search fails, and npos + 1 wraps to 0.
            const std::size_t begin = text.rfind('\n', static_cast<std::size_t>(part.data() - text.data()) - 1) + 1;
            const auto cellsAt = [&](std::size_t start) {
                return Split(text.substr(start, text.find_first_of("\r\n", start) - start), "\t");
            };
            TableLine line{name, std::ranges::count(text.substr(0, begin), '\n') + 1, cellsAt(0), cellsAt(begin)};
            if (name == Config_t_game_config::kName) // It has no header, and begins each line with a name.
                line.m_titles.assign(line.m_cells.size(), line.m_cells[0]);
            return line;
        }
        throw std::logic_error("this part lies in no table's text");
    }

    void TellCell(const TableLine& line, std::size_t column, const std::string& why)
    {
        // A short row may lack the cell, which is then shown as empty. A column without a title
        // makes at() throw.
        Tell(Format("config/{0}.txt:{1}: {2} is '{3}', {4}", line.m_table, line.m_number, line.m_titles.at(column),
            column < line.m_cells.size() ? line.m_cells[column] : "", why));
    }

    void TellCell(const TableLine& line, std::string_view title, const std::string& why)
    {
        TellCell(line, static_cast<std::size_t>(std::ranges::find(line.m_titles, title) - line.m_titles.begin()), why);
    }

    /// Tells what is wrong with one cell or, if the part is a whole line, with the row.
    void TellPart(std::string_view part, const std::string& why)
    {
        const TableLine line = LineOf(part);
        // Cells are matched by address, since two cells of a row may read the same. A whole line
        // begins where its first cell does, so it finds cell 0 but differs from it in text: for a
        // row of 7 and x, the part holds both and the cell only the 7.
        const auto cell = std::ranges::find(line.m_cells, part.data(), [](std::string_view text) { return text.data(); });
        TellCell(line, static_cast<std::size_t>(cell - line.m_cells.begin()),
            part == *cell ? "which " + why : "and the game leaves its row out: " + why);
    }

    // ---- Songs

    bool Has(const std::string& place) const { return std::filesystem::exists(m_folder + "/" + place); }

    /// Reads a chart as the game does. It is null if the game could not use it.
    template <class Chart>
    Shared<const Chart> Read(const std::string& place)
    {
        // A file that cannot be read makes value() throw bad_optional_access. Its handler must
        // stand before the one for std::exception, which is its base and would catch it too. Both
        // lead to null, so a caller only skips what needs the chart.
        try {
            const AssetSource source(place, Files::Read(m_folder + "/" + place).value());
            const Shared<const Chart> chart = DecodeAsset<Chart>(source);
            // Writing the decoded chart out again yields the field names that its Fields method
            // lists, to hold against those in the file. Fields gets a copy, as the shared chart is
            // const.
            Json known;
            JsonWriter writer(known);
            Chart(*chart).Fields(writer);
            TellUnknownFields(place, ParseJson(source.m_bytes), known);
            return chart;
        } catch (const std::bad_optional_access&) {
            Tell(place + " is missing");
        } catch (const std::exception& error) {
            Tell(Format("{0}: {1}", place, error.what()));
        }
        return nullptr;
    }

    void TellUnknownFields(const std::string& place, const Json& written, const Json& known)
    {
        // The first known entry is the pattern for all written ones: if an entry in the file has
        // Beat and Foo and known[0] has only Beat, Foo is told. An empty known list offers no
        // pattern, so nothing is compared.
        if (written.is_array() && known.is_array() && !known.empty())
            for (const Json& entry : written)
                TellUnknownFields(place, entry, known[0]);
        if (!written.is_object() || !known.is_object())
            return;
        for (const auto& [name, value] : written.items())
            if (known.contains(name))
                TellUnknownFields(place, value, known[name]);
            else
                Tell(Format("{0}: the game knows no field '{1}'", place, name));
    }

    void CheckSong(const Item_t_music& row)
    {
        const std::string name = ToLower(ChartName(row.f_NodeFile)), place = Format("music_data/{0}.chart", name);
        const Shared<const MusicData> chart = Read<MusicData>(place);
        if (!chart)
            return;
        // The decoded chart does not tell a field that was left out from one written with its
        // default value, so the names are looked up in the file's own JSON.
        const Json written = ParseJson(Files::Read(m_folder + "/" + place).value());
        for (const char* field : {"Name", "Duration", "FirstBeatTime", "DanceAnimList"})
            if (!written.contains(field))
                Tell(Format("{0}: the field {1} is missing", place, field));
        CheckLength(row, *chart, place);
        for (const std::vector<DanceBeatAnim>* cues : {&chart->DanceAnimList, &chart->DueDanceAnimList})
            for (const DanceBeatAnim& cue : *cues)
                for (const std::string& dance : {cue.DanceAnim, cue.DueDanceAnim})
                    if (!dance.empty() && !Has(Format("dance_anim_data/{0}.chart", ToLower(dance))))
                        Tell(Format("{0}: there is no dance '{1}' for beat {2}", place, dance, cue.DanceBeat));
        CheckNotes(row, *chart, name);
    }

    void CheckLength(const Item_t_music& row, const MusicData& chart, const std::string& place)
    {
        const std::string sound = Format("audio_music/{0}.ogg", ToLower(chart.Name));
        if (!Has(sound))
            return Tell(Format("{0}: there is no sound {1} for the song's Name", place, sound));
        // The decoded sound is the measure for both the chart and the row. For a sound of 95.01
        // seconds a Duration of 95 passes; for one of 95.03 it is told.
        const double length = DecodeAsset<SoundClip>({sound, Files::Read(m_folder + "/" + sound).value()})->Length();
        if (std::abs(chart.Duration - length) > kTolerance)
            Tell(Format("{0}: the Duration is {1}, but the sound lasts {2:F3} seconds", place, chart.Duration, length));
        // This cell serves only as a way to the row's line: it still points into the table's text.
        const TableLine line = LineOf(row.f_Resources);
        if (std::abs(ParseOrZero<double>(row.f_Time) - length) > kTolerance)
            TellCell(line, "f_Time", Format("but the sound lasts {0:F2} seconds", length));
        if (static_cast<float>(row.f_BPM) != chart.BPM)
            TellCell(line, "f_BPM", Format("but the song's chart has {0}", chart.BPM));
    }

    /// Each mode that the song's row names needs its notes at every level.
    void CheckNotes(const Item_t_music& row, const MusicData& chart, const std::string& name)
    {
        const std::string place = Format("music_data/{0}.chart", name), linesPlace = Format("track_data/{0}.chart", name),
                          lanesPlace = Format("assetdata/vosdata/{0}_vos_asset.chart", name);
        const std::vector<i32> modes = ReadNumbers<i32>(row.f_ModeLimit, "|");
        const auto allows = [&](eDanceGameMode mode) { return std::ranges::count(modes, static_cast<i32>(mode)) != 0; };
        const bool hasTrack = allows(eDanceGameMode::Track) || allows(eDanceGameMode::Ride);
        // Null has two causes: a mode that the row does not name, or a file that Read has already
        // complained about. Neither leads to further faults below.
        const auto lines = hasTrack ? Read<TrackDanceEditorData>(linesPlace) : nullptr;
        const auto lanes = allows(eDanceGameMode::VOS) ? Read<VOSMusicData>(lanesPlace) : nullptr;
        std::vector<std::string> trackScores;
        for (i32 level = 1; level < std::ssize(kLevels); ++level) {
            for (const i32 mode : modes)
                Config_t_music::GetMusicStar(mode, static_cast<u8>(level), &row); // It complains by itself.
            const auto need = [&](const std::string& file, std::string_view notes, bool areThere) {
                if (!areThere)
                    Tell(Format(
                        "{0}: there are no {1}{2}, which a mode in the song's f_ModeLimit needs", file, kLevels[level], notes));
            };
            // The last argument is true if no mode asks for the notes or if there are some, so a
            // fault takes both a mode that wants them and an empty list.
            need(place, "BubbleNotes", !allows(eDanceGameMode::Bubble) || !chart.BubbleNotes(level).empty());
            need(place, "TrackNotes", !hasTrack || !chart.TrackNotes(level).empty());
            need(lanesPlace, "VOSNotes", !lanes || !lanes->GetScoreNotes(level).empty());
            for (const BubbleNote& note : chart.BubbleNotes(level))
                if (note.Type == eNoteType::Normal || note.Type == eNoteType::Critical || note.Type == eNoteType::None)
                    CheckBubble(note, Format("{0}: the {1}BubbleNote", place, kLevels[level]));
            for (const TrackNote& note : chart.TrackNotes(level)) {
                const auto holds = [&](const TrackRound& round) { return round.Holds(note); };
                // One round that holds the note is enough.
                if (lines && std::ranges::none_of(lines->Rounds(level), holds))
                    Tell(Format("{0}: the {1}TrackNote at beat {2} lies on no line of {3}", place, kLevels[level], note.Beat,
                        linesPlace));
            }
            if (lines)
                trackScores.push_back(ToText(TrackSheet(chart, *lines, level, false).BestScore()));
        }
        // The scores were gathered from level 1 to level 3, so the message gives them in that
        // order. Without the lines there are none to offer.
        if (lines && chart.TotalScoreTrack.empty())
            Tell(Format("{0}: the field TotalScoreTrack is missing; it is [{1}]", place, Join(trackScores, ", ")));
    }

    void CheckBubble(const BubbleNote& note, const std::string& title)
    {
        const auto tell = [&](const std::string& why) { Tell(Format("{0} at beat {1} {2}", title, note.Beat, why)); };
        if (note.Type == eNoteType::None || note.Channel == eNoteChannel::None)
            tell("needs a Type and a Channel");
        // Both points are measured from the screen's middle, with a limit of 572 across and 292 up
        // or down: an x of -572 passes, 573 is told.
        for (const Vec2& at : {note.Position, note.Position_B})
            if (std::abs(at.x) > kBubbleRoom.x || std::abs(at.y) > kBubbleRoom.y)
                tell(Format("lies outside the screen, at [{0}, {1}]", at.x, at.y));
    }

    // ---- Action cards

    void CheckCard(const Item_t_animation_card& row)
    {
        const Own<Dance::AnimationCard> card = New<Dance::AnimationCard>(row.f_id);
        if (card->CardType() == eAnimationCardType::Couple) // Their windows name the clips in a way of their own.
            return;
        for (const bool isAsker : {true, false}) {
            const Dance::AnimationCard::Clips& clips = card->ClipsOf(isAsker);
            const Sex_Type sex = isAsker ? row.f_ask_gender : row.f_receive_gender;
            for (const std::string& clip : {clips.m_begin, clips.m_idle, clips.m_move, clips.m_end})
                for (const auto& [folder, other] : {std::pair("male", Sex_Type::Girl), std::pair("female", Sex_Type::Boy)})
                    if (const std::string place = Format("animation/{0}/{1}.glb", folder, ToLower(clip));
                        !clip.empty() && sex != other && !Has(place))
                        TellCell(LineOf(row.f_name_old), "f_animation", Format("but there is no {0}", place));
        }
    }

    const std::string m_folder;
    std::map<std::string, Shared<const TextAsset>> m_texts;
    std::vector<std::string> m_faults;
};

} // namespace

std::vector<std::string> FaultsOfContent(const std::string& folder) { return ContentCheck(folder).Run(); }

} // namespace World
