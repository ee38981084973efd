/*
 * Turns the texts of tables into rows of structs. ConfigText finds a text, CountRows tells how
 * much room its rows need, and FillRows writes each cell into the field at the same place in
 * Columns; FillRecord does so for a table with one value per line. A bad number becomes 0 and is
 * told only to a listening TableSource, a bad row is left out and logged, and a missing header or
 * record line throws BrokenTable.
 */
#include "client/config/ConfigTable.h"

#include "client/config/ConfigAssetItem.h"
#include "client/config/TableRows.h"
#include "client/config/TableSource.h"
#include "engine/base/Random.h"
#include "engine/ui/Localization.h"

// The linker supplies these two names for a section called tables: its begin and the place just
// past its end. They depend on that section name.
extern "C" const config::KnownTable __start_tables[];
extern "C" const config::KnownTable __stop_tables[];

std::string Localise(Cell key) { return Localization::Get(key, true); }

// One per thread: a source set up on one thread is not seen by the others.
static thread_local const config::TableSource* s_tableSource = nullptr;

// Puts itself in front and remembers the source before it. Sources must therefore end in reverse
// order, on the thread that made them, or the destructor would bring back a wrong one.
config::TableSource::TableSource(Find find, Hear hear)
    : m_find(std::move(find)), m_hear(std::move(hear)), m_outer(std::exchange(s_tableSource, this))
{}
config::TableSource::~TableSource() { s_tableSource = m_outer; }

Shared<const TextAsset> ConfigText(std::string_view name)
{
    // A source that finds nothing is final; ConfigAssetItem is not asked in its place.
    if (Shared<const TextAsset> text = s_tableSource ? s_tableSource->m_find(name) : ConfigAssetItem::Singleton().GetConfig(name))
        return text;
    throw std::runtime_error(Format("the table {0} cannot be used: there is no text for it", name));
}

namespace config {

namespace {

/// The non-empty lines of a text, whatever their ends.
class Lines {
public:
    // Both positions are kept between calls, so a text without any '\r' is searched for one only
    // once and not again for each line.
    explicit Lines(std::string_view text) : m_text(text), m_feed(text.find('\n')), m_return(text.find('\r')) {}

    bool Next(std::string_view& line)
    {
        while (m_at < m_text.size()) {
            if (m_feed < m_at)
                m_feed = m_text.find('\n', m_at);
            if (m_return < m_at)
                m_return = m_text.find('\r', m_at);
            // A kind that does not occur any more is npos, the largest value, so the smallest of
            // the three is still right.
            const std::size_t end = std::min({m_feed, m_return, m_text.size()});
            line = m_text.substr(m_at, end - m_at);
            m_at = end + 1;
            // This also deals with "\r\n": in "a\r\nb" the line "a" ends at '\r', the empty piece
            // before '\n' is passed over, and "b" comes next.
            if (!line.empty())
                return true;
        }
        return false;
    }

private:
    const std::string_view m_text;
    std::size_t m_at = 0;
    std::size_t m_feed; // the next end of either kind, from m_at on
    std::size_t m_return;
};

/// Says where, never what stands there: some cells are keys of services.
[[noreturn]] void Refuse(std::string_view name, std::string_view why)
{
    const std::string text = Format("the table {0} cannot be used: {1}", name, why);
    Log::Write(LogLevel::Error, text);
    throw BrokenTable(text);
}

void TellFault(std::string_view part, const std::string& why)
{
    if (s_tableSource && s_tableSource->m_hear)
        s_tableSource->m_hear(part, why);
}

/// Returns 0 for a cell that is no number of this type.
template <class T>
T NumberIn(std::string_view cell)
{
    const std::optional<T> number = Parse<T>(cell);
    // An empty cell is 0 without a word. The plus signs make int of the limits of u8 and i8, which
    // could otherwise print as characters.
    if (!number && !cell.empty())
        TellFault(cell, std::is_integral_v<T> ? Format("is no whole number from {0} to {1}", +std::numeric_limits<T>::min(),
                                                    +std::numeric_limits<T>::max())
                                              : "is no number");
    return number.value_or(T{});
}

/// The number of a line as an editor shows it.
int LineNumber(std::string_view text, std::string_view line)
{
    int number = 1;
    for (const char* at = text.data(); at != line.data(); ++at)
        number += *at == '\n' || (*at == '\r' && at[1] != '\n');
    return number;
}

/// What follows the cell that begins here; none at the end of the line.
const char* AfterCell(const char* at, const char* end)
{
    // A tab at the very end gives a pointer equal to end, which means one more, empty cell; null
    // means that no cell follows.
    const void* tab = std::memchr(at, '\t', static_cast<std::size_t>(end - at));
    return tab ? static_cast<const char*>(tab) + 1 : nullptr;
}

// The byte before next is the tab, which does not belong to the cell.
std::string_view CellAt(const char* at, const char* end, const char* next) { return {at, next ? next - 1 : end}; }

template <class T>
const char* SetNumber(void* field, const char* at, const char* end)
{
    // Nearly all cells are plain digits, or empty.
    constexpr std::ptrdiff_t kSafeDigits = 19;
    // Nineteen digits always fit into 64 bits, twenty may not. A longer run wraps here, but the
    // length check below then discards the result.
    u64 number = 0;
    const char* digit = at;
    // The cast turns characters below '0' into large values, so one comparison covers both sides:
    // a tab, 9 - 48, becomes 217.
    for (; digit != end && static_cast<u8>(*digit - '0') < 10; ++digit)
        number = number * 10 + static_cast<u8>(*digit - '0');
    // An empty cell passes with 0. Anything else goes the slow way from the start of the cell:
    // "-5" stops at its first character, and "300" is out of range for a u8.
    if ((digit == end || *digit == '\t') && digit - at <= kSafeDigits && std::in_range<T>(number)) {
        *static_cast<T*>(field) = static_cast<T>(number);
        return digit == end ? nullptr : digit + 1;
    }
    const char* const next = AfterCell(at, end);
    *static_cast<T*>(field) = NumberIn<T>(CellAt(at, end, next));
    return next;
}

template <class T>
const char* SetFraction(void* field, const char* at, const char* end)
{
    const char* const next = AfterCell(at, end);
    *static_cast<T*>(field) = NumberIn<T>(CellAt(at, end, next));
    return next;
}

// With Cell the field looks into the table's text and is valid only as long as that is; with
// std::string it gets a copy.
template <class T>
const char* SetText(void* field, const char* at, const char* end)
{
    const char* const next = AfterCell(at, end);
    *static_cast<T*>(field) = CellAt(at, end, next);
    return next;
}

const char* SetSwitch(void* field, const char* at, const char* end)
{
    const char* const next = AfterCell(at, end);
    const std::string_view cell = CellAt(at, end, next);
    *static_cast<bool*>(field) = cell == "1";
    // Only "1" is true, so a cell with "true" reads as false and is told as a fault.
    if (!cell.empty() && cell != "0" && cell != "1")
        TellFault(cell, "is neither 0 nor 1");
    return next;
}

/// Sets one field from the cell that begins here, and gives the next cell.
const char* SetField(void* field, Columns::Kind kind, const char* at, const char* end)
{
    // The kind decides which type is written through the bare pointer, so it has to match the
    // field exactly.
    switch (kind) {
    case Columns::Kind::Text: return SetText<Cell>(field, at, end);
    case Columns::Kind::OwnText: return SetText<std::string>(field, at, end);
    case Columns::Kind::Switch: return SetSwitch(field, at, end);
    case Columns::Kind::U8: return SetNumber<u8>(field, at, end);
    case Columns::Kind::I8: return SetNumber<i8>(field, at, end);
    case Columns::Kind::U16: return SetNumber<u16>(field, at, end);
    case Columns::Kind::I16: return SetNumber<i16>(field, at, end);
    case Columns::Kind::U32: return SetNumber<u32>(field, at, end);
    case Columns::Kind::I32: return SetNumber<i32>(field, at, end);
    case Columns::Kind::U64: return SetNumber<u64>(field, at, end);
    case Columns::Kind::I64: return SetNumber<i64>(field, at, end);
    case Columns::Kind::F32: return SetFraction<float>(field, at, end);
    case Columns::Kind::F64: return SetFraction<double>(field, at, end);
    }
    return nullptr;
}

} // namespace

std::span<const KnownTable> KnownTable::All() { return {__start_tables, __stop_tables}; }

std::string_view TextOf(const Shared<const TextAsset>& asset) { return asset->m_text; }

void ReportRepeatedKey(std::string_view name, std::string_view key)
{
    Log::Error("the table {0} has the key {1} twice; the first row counts", name, key);
}

std::size_t RandomPlace(std::string_view name, std::size_t count)
{
    // An empty table has no place that could be returned.
    if (count == 0)
        throw std::out_of_range(Format("the table {0} has no rows to choose from", name));
    return static_cast<std::size_t>(Random::Range(0, static_cast<i32>(count)));
}

void Columns::Number(void* value, NumberKind kind)
{
    switch (kind) {
    case NumberKind::Bool: return Add(value, Kind::Switch);
    case NumberKind::U8: return Add(value, Kind::U8);
    case NumberKind::I8: return Add(value, Kind::I8);
    case NumberKind::U16: return Add(value, Kind::U16);
    case NumberKind::I16: return Add(value, Kind::I16);
    case NumberKind::U32: return Add(value, Kind::U32);
    case NumberKind::I32: return Add(value, Kind::I32);
    case NumberKind::U64: return Add(value, Kind::U64);
    case NumberKind::I64: return Add(value, Kind::I64);
    case NumberKind::F32: return Add(value, Kind::F32);
    case NumberKind::F64: return Add(value, Kind::F64);
    }
}

void Columns::Add(const void* field, Kind kind)
{
    // Stored as the distance from the start of the sample row, which FillRow later adds to each
    // real row. The field must therefore lie inside that sample.
    m_columns.push_back({static_cast<u32>(static_cast<const std::byte*>(field) - m_row), kind});
}

void Columns::Refuse() { throw std::logic_error("a column is a number, a switch or a text"); }

// Counts the non-empty lines after the header. This is the most that FillRows can write, as both
// split with Lines; the rows it refuses make the real number smaller.
std::size_t CountRows(std::string_view name, std::string_view text)
{
    Lines lines(text);
    std::string_view line;
    if (!lines.Next(line))
        Refuse(name, "it has no header line");
    std::size_t count = 0;
    while (lines.Next(line))
        ++count;
    return count;
}

namespace {

/// Sets the fields of one row. Some editors strip the last tabs of a line, so what is missing there is empty. Only the tables
/// that ship with the program, whose rows own their texts, must be whole.
void FillRow(std::string_view line, const Columns& columns, std::byte* row)
{
    const char* at = line.data();
    const char* const end = at + line.size();
    // Every column is set, even when the line has ended. That matters because the memory may still
    // hold parts of a refused row.
    for (const Columns::Column& column : columns.List()) {
        if (!at && column.m_kind == Columns::Kind::OwnText) {
            const auto place = static_cast<std::size_t>(&column - columns.List().data());
            throw std::invalid_argument(Format("it ends before column {0} ({1})", place + 1, columns.Names().at(place)));
        }
        // Once at is null, end stands in for it: an empty cell, which sets 0, false or empty text
        // and returns null again.
        at = SetField(row + column.m_offset, column.m_kind, at ? at : end, end);
    }
}

} // namespace

std::size_t FillRows(std::string_view name, std::string_view text, const Columns& columns, void* rows, std::size_t rowSize)
{
    const std::span<const KnownTable> tables = KnownTable::All();
    const auto known = std::ranges::find(tables, name, &KnownTable::m_name);
    const RowCheck check = known == tables.end() ? nullptr : known->m_check;
    Lines lines(text);
    std::string_view line;
    // Skips the header; its names are not compared with the columns.
    lines.Next(line);
    std::size_t count = 0, leftOut = 0;
    std::string firstFault;
    while (lines.Next(line)) {
        // A refused row does not raise count, so the next line overwrites it. If the second of
        // three lines is bad, the first and third land in places 0 and 1, and 2 is returned.
        std::byte* const row = static_cast<std::byte*>(rows) + count * rowSize;
        try {
            FillRow(line, columns, row);
            if (check)
                check(row);
            // Must come after the check, which can still refuse the row by throwing.
            ++count;
        } catch (const std::exception& error) {
            TellFault(line, error.what());
            // Only the first fault is put into words, since LineNumber walks the text from its
            // start.
            if (leftOut++ == 0)
                firstFault = Format("line {0}: {1}", LineNumber(text, line), error.what());
        }
    }
    if (leftOut != 0)
        Log::Error("the table {0} is used without {1} of its rows. The first of them is {2}", name, leftOut, firstFault);
    return count;
}

void FillRecord(std::string_view name, std::string_view text, const Columns& columns, void* record)
{
    Lines lines(text);
    std::string_view line;
    // There is no header here: the first non-empty line belongs to the first column, the second to
    // the second. Lines beyond the last column are not read.
    for (std::size_t i = 0; i < columns.List().size(); ++i) {
        if (!lines.Next(line))
            Refuse(name, Format("it ends before the line of {0}", columns.Names().at(i)));
        const char* const end = line.data() + line.size();
        // The value is the second cell. In "x\t5\tnote" the 5 is read, while neither the name
        // before it nor the rest is looked at. A line without a tab gives an empty value.
        const char* const value = AfterCell(line.data(), end);
        const Columns::Column& column = columns.List()[i];
        SetField(static_cast<std::byte*>(record) + column.m_offset, column.m_kind, value ? value : end, end);
    }
}

} // namespace config
