#include "client/config/SystemConfigTable.h"

#include "client/config/RowParts.h"
#include "client/config/TableRows.h"

TABLE(Config_t_system_config)

namespace {

using Table = Config_t_system_config;

Cell Value(u32 id)
{
    if (const Row<Item_t_system_config> row = Table::Singleton().GetConfig(id))
        return row->f_value;
    throw std::out_of_range(Format("the table {0} has no setting {1}", Table::kName, id));
}

/// Reads the entries one by one until the first bad one, which is reported with the whole text.
template <class Read>
void ReadEntries(Cell text, std::string_view complaint, const Read& read)
{
    FieldReader entries(text, "|");
    try {
        for (std::string_view entry; entries.NextText(entry);)
            read(entry);
    } catch (const std::exception& error) {
        Log::Write(LogLevel::Error, std::string(complaint).append(text).append(", exception:").append(error.what()));
    }
}

} // namespace

template <class T>
T Table::Number<T>::operator()() const
{
    return m_value.Get([this] { return ParseStrict<T>(Value(m_id)); });
}
template class Table::Number<u8>;
template class Table::Number<u32>;
template class Table::Number<float>;

u32 Table::Level::operator()() const
{
    return m_value.Get([this] {
        const Row<Item_t_system_config> row = Singleton().GetConfig(m_id);
        return row ? ParseOrZero<u32>(row->f_value) : 0;
    });
}

const std::vector<u32>& Table::Numbers::operator()() const
{
    return m_values.Get([this] {
        std::vector<u32> values;
        for (u32 id : m_ids)
            values.push_back(ParseStrict<u32>(Value(id)));
        return values;
    });
}

template <class T>
const std::vector<T>& Table::List<T>::operator()() const
{
    return m_values.Get([this] {
        const Cell text = Value(m_id);
        std::vector<T> values(Split(text, "|", Empty::Drop).size());
        std::size_t place = 0;
        ReadEntries(text, m_complaint, [&](std::string_view entry) { values[place++] = ParseStrict<T>(entry); });
        return values;
    });
}
template class Table::List<u32>;
template class Table::List<float>;

const std::vector<Table::BubbleComboRatio>& Table::ComboList::operator()() const
{
    return m_values.Get([this] {
        std::vector<BubbleComboRatio> steps;
        ReadEntries(Value(m_id), m_complaint, [&](std::string_view entry) {
            const auto [combo, ratio] = StrictFields<u32, u32>(entry);
            steps.push_back({combo, ratio});
        });
        return steps;
    });
}

const std::vector<float>& Table::PercentList::operator()() const
{
    return m_values.Get([this] {
        const Row<Item_t_system_config> row = Singleton().GetConfig(m_id);
        if (!row)
            Log::Error("t_system_config error! id: {0} not find", m_id);
        std::vector<float> values = ReadNumbers<float>(row ? row->f_value : Cell(), "|");
        for (float& value : values)
            value *= 0.01f;
        return values;
    });
}
