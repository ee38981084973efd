/*
 * Turns the text cells of the settings table into numbers and lists when a getter is first called.
 * Number, List and ComboList read through ReadSetting, which replaces a missing or bad text with
 * the usual one; Numbers gets the same treatment by going through Number. Level and PercentList
 * have no such replacement and give 0 or an empty list for a missing setting. The getters look
 * their rows up in the table's singleton, whichever object they belong to.
 */
#include "client/config/SystemConfigTable.h"

#include <set>

#include "client/config/RowParts.h"
#include "client/config/TableRows.h"

TABLE(Config_t_system_config)

namespace {

using Table = Config_t_system_config;

constexpr Cell kJudgeRange = "-0.5|-0.35|-0.22|-0.1|0.1|0.22|0.35|0.5", kNoteCombos = "10,110|20,120|50,135|100,150",
               kArrowCombos = "0,100|2,110|4,120|6,135|9,150";

/// What a setting counts as when the table lacks it, or when it cannot be read. Each that is a number or a list has a row.
constexpr std::pair<u32, Cell> kUsual[] = {{1, kJudgeRange}, {2, "100"}, {3, "150"}, {4, "200"}, {5, "100"}, {6, "80"}, {7, "50"},
    {8, "20"}, {9, kNoteCombos}, {10, "300"}, {11, "120"}, {12, "120"}, {15, "5"}, {18, "5"}, {24, "120"}, {25, "500"},
    {27, "1000|2000|3000|4000|5000|6000|7000|8000|9000|10000|11000"}, {28, "100"}, {29, "80"}, {30, "50"}, {31, "20"},
    {32, kArrowCombos}, {33, "150"}, {34, kJudgeRange}, {43, "180"}, {44, "0.6"}, {46, kJudgeRange}, {47, "95|85|75|40|0"},
    {48, "100"}, {49, "80"}, {50, "50"}, {51, "20"}, {52, "150"}, {53, "20"}, {54, "100"}, {55, "80"}, {56, "50"}, {57, "20"},
    {58, "0"}, {59, "1000"}, {60, "1500"}, {61, "2000"}, {62, "100"}, {63, "50"}, {69, "2"}, {83, "2.2"}, {84, "5.5"},
    {105, kJudgeRange}, {106, "100"}, {107, "150"}, {108, "200"}, {109, "100"}, {110, "80"}, {111, "50"}, {112, "20"},
    {113, kNoteCombos}, {114, "300"}, {115, "120"}, {116, "120"}, {120, "180"}, {123, "5"}, {124, "250"}, {128, "3"}, {129, "30"},
    {130, "60"}, {135, "1800"}, {136, "3600"}, {162, "4"}, {175, "500"}, {176, "750"}, {177, "1000"}, {178, "100"}, {179, "80"},
    {180, "50"}, {181, "20"}, {182, kArrowCombos}, {183, "150"}, {184, kJudgeRange}, {195, kJudgeRange}, {196, "100"},
    {197, "150"}, {198, "200"}, {199, "100"}, {200, "80"}, {201, "50"}, {202, "20"}, {203, kNoteCombos}, {204, "300"},
    {205, "120"}, {206, "120"}, {207, "180"}};

// Shared by all getters, so a setting with two of them is reported once: 113 serves both
// TrackComboRank and TaikoComboRank, and the first to fail writes the log line.
struct ToldSettings {
    std::set<u32> m_ids;
};

// A missing row and an empty cell look the same to the callers.
Cell Value(u32 id)
{
    const Row<Item_t_system_config> row = Table::Singleton().GetConfig(id);
    return row ? row->f_value : Cell();
}

/// Makes something of a setting's text. If that fails, the log says so once and the usual text counts.
template <class Read>
auto ReadSetting(u32 id, std::string_view complaint, const Read& read)
{
    const Cell text = Value(id);
    try {
        return read(text);
    } catch (const std::exception& error) {
        const auto usual = std::ranges::find(kUsual, id, &std::pair<u32, Cell>::first);
        // Without a usual text there is nothing to fall back on, so the caller gets the reader's
        // own error.
        if (usual == std::end(kUsual))
            throw;
        if (Single<ToldSettings>().m_ids.insert(id).second)
            Log::Write(LogLevel::Error, std::string(complaint).append(text).append(", exception:").append(error.what()));
        // The usual text goes through the same reader, so it must have the form that reader
        // expects. An error here is not caught again and reaches the caller.
        return read(usual->second);
    }
}

template <class Read>
auto ReadEntries(u32 id, std::string_view complaint, const Read& readEntry)
{
    return ReadSetting(id, complaint, [&](Cell text) {
        std::vector<std::invoke_result_t<const Read&, Cell>> values;
        // Empty entries are skipped, so "1||2" gives two values. One bad entry makes the whole
        // list fail: "0.1|x|0.3" yields the usual list, not the two good numbers.
        for (std::string_view entry : Split(text, "|", Empty::Drop))
            values.push_back(readEntry(entry));
        // Turns a missing setting into an error, so that ReadSetting takes the usual list instead
        // of returning an empty one.
        if (values.empty())
            throw std::invalid_argument("it is empty");
        return values;
    });
}

} // namespace

template <class T>
T Table::Number<T>::operator()() const
{
    return m_value.Get(
        [this] { return ReadSetting(m_id, Format("t_system_config has a bad setting {0}: ", m_id), &ParseStrict<T>); });
}
// The function body is visible only in this file, so each type that a getter uses needs a line
// here, or linking fails.
template class Table::Number<u8>;
template class Table::Number<u32>;
template class Table::Number<float>;

u32 Table::Level::operator()() const
{
    return m_value.Get([this] { return ParseOrZero<u32>(Value(m_id)); });
}

const std::vector<u32>& Table::Numbers::operator()() const
{
    return m_values.Get([this] {
        std::vector<u32> values;
        // The Number is temporary and its cache goes with it; only the finished list is kept.
        // Values stand in the order of the ids: 59, 60 and 61 give 1000, 1500, 2000 if all three
        // take their usual texts.
        for (u32 id : m_ids)
            values.push_back(Number<u32>(id)());
        return values;
    });
}

template <class T>
const std::vector<T>& Table::List<T>::operator()() const
{
    return m_values.Get([this] { return ReadEntries(m_id, m_complaint, &ParseStrict<T>); });
}
template class Table::List<u32>;
template class Table::List<float>;

const std::vector<Table::BubbleComboRatio>& Table::ComboList::operator()() const
{
    const auto readStep = [](Cell entry) {
        // "10,110" becomes combo 10 and ratio 110.
        const auto [combo, ratio] = StrictFields<u32, u32>(entry);
        return BubbleComboRatio{combo, ratio};
    };
    return m_values.Get([&] { return ReadEntries(m_id, m_complaint, readStep); });
}

const std::vector<float>& Table::PercentList::operator()() const
{
    return m_values.Get([this] {
        const Row<Item_t_system_config> row = Singleton().GetConfig(m_id);
        // The ids behind these lists have no usual text, so a missing one is logged and gives an
        // empty list.
        if (!row)
            Log::Error("t_system_config error! id: {0} not find", m_id);
        std::vector<float> values = ReadNumbers<float>(row ? row->f_value : Cell(), "|");
        for (float& value : values)
            value *= 0.01f;
        return values;
    });
}
