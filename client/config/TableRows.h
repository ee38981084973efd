#pragma once
#include <span>

#include "client/config/ConfigTable.h"
#include "engine/assets/Assets.h"
#include "engine/script/Record.h"

/// TABLE(Config_t_noteskin), in a .cpp file at the outermost level: makes the table's rows and puts it on the list.
///
/// TABLE(Config_t_activity, row.BeginTime(), row.EndTime()) names what the readers of a row depend on as well. A row for which
/// one of these calls raises an error is left out and logged once; the others stay.
#define TABLE(Config, ...)                                                                                                       \
    template std::vector<Config::ItemType> config::ReadRows(std::string_view, std::string_view);                                 \
    template struct config::TableCode<Config>;                                                                                   \
    static constinit const config::KnownTable kKnown##Config __attribute__((section("tables"), used)) =                          \
        config::KnownTable::Of<Config>(__VA_OPT__([](void* place) {                                                              \
            config::CheckRow(*static_cast<Config::ItemType*>(place), [](const Config::ItemType& row) { (__VA_ARGS__); });        \
        }));                                                                                                                     \
    static constinit const engine::script::Record kRecord##Config                                                                \
        __attribute__((section("records"), used)) = {&engine::script::TypeOf<Config::ItemType>::kType, nullptr, 0, nullptr};

namespace config {

/// Where the cells of one row go, in the order of the columns. Found once by looking at the fields of an empty row.
class Columns final : public Archive {
public:
    enum class Kind : u8 { Text, OwnText, Switch, U8, I8, U16, I16, U32, I32, U64, I64, F32, F64 };
    struct Column {
        u32 m_offset;
        Kind m_kind;
    };

    template <class Item>
    static Columns Of()
    {
        Item item;
        Columns columns(&item);
        item.Fields(columns);
        return columns;
    }

    const std::vector<Column>& List() const { return m_columns; }
    std::vector<std::string_view> Names() const { return FieldNames(m_names); }

    void Number(void* value, NumberKind kind) override;
    void View(std::string_view& value) override { Add(&value, Kind::Text); }
    void EnterFields(const char* names) override { m_names = names; }
    void Text(std::string& value) override { Add(&value, Kind::OwnText); }
    void Floats(float*, int) override { Refuse(); }
    void Raw(u8*, std::size_t) override { Refuse(); }
    std::size_t EnterList(std::size_t) override { Refuse(); }

private:
    explicit Columns(const void* row) : Archive(Mode::Visiting), m_row(static_cast<const std::byte*>(row)) {}
    void Add(const void* field, Kind kind);
    [[noreturn]] static void Refuse();

    const std::byte* m_row;
    std::vector<Column> m_columns;
    const char* m_names = "";
};

template <class Item>
const Columns& ColumnsOf()
{
    static const Columns columns = Columns::Of<Item>();
    return columns;
}

/// Raises an error when the row cannot be used, and leaves a blank one behind.
using RowCheck = void (*)(void* row);

template <class Item, class Check>
void CheckRow(Item& row, const Check& check)
{
    try {
        check(std::as_const(row));
    } catch (const std::exception&) {
        row = Item();
        throw;
    }
}

/// Rows of any type, which lie one after the other.
struct RowBytes {
    const void* m_rows;
    std::size_t m_count, m_size;
};

/// Describes a table by its name, for scripts and for code that goes through all tables.
struct alignas(64) KnownTable {
    std::string_view m_name;
    std::size_t (*m_read)(); // reads its text anew; the number of rows
    const Columns& (*m_columns)();
    RowCheck m_check = nullptr;

    // The rows that the game uses, and the look-up by key; null for a table without one.
    const engine::script::Type* m_rowType;
    RowBytes (*m_rows)();
    const engine::script::Type* m_keyType;
    const void* (*m_find)(const void* key);

    static std::span<const KnownTable> All();

    template <class Config>
    static constexpr KnownTable Of(RowCheck check = nullptr)
    {
        using Item = typename Config::ItemType;
        KnownTable table{Config::kName, [] { return Config().Array.size(); }, &ColumnsOf<Item>, check,
            &engine::script::TypeOf<Item>::kType,
            [] {
                const std::vector<Item>& rows = Config::Singleton().Array;
                return RowBytes{rows.data(), rows.size(), sizeof(Item)};
            }};
        if constexpr (requires { typename Config::KeyType; }) {
            using Key = typename Config::KeyType;
            table.m_keyType = &engine::script::TypeOf<Key>::kType;
            table.m_find = [](const void* key) -> const void* {
                const Row<Item>* const row = Config::Singleton().configDic().Find(*static_cast<const Key*>(key));
                return row ? row->Get() : nullptr;
            };
        }
        return table;
    }
};

/// The rows below the header line; an error when there is none.
std::size_t CountRows(std::string_view name, std::string_view text);

/// Sets the fields of the rows, which lie one after the other, from the text's lines, and returns how many there are. A line
/// that does not pass the table's check is left out and logged.
std::size_t FillRows(std::string_view name, std::string_view text, const Columns& columns, void* rows, std::size_t rowSize);

/// Sets the fields of one record from a text without a header, each from the second cell of its own line.
void FillRecord(std::string_view name, std::string_view text, const Columns& columns, void* record);

template <class Item>
std::vector<Item> ReadRows(std::string_view name, std::string_view text)
{
    std::vector<Item> rows(CountRows(name, text));
    rows.resize(FillRows(name, text, ColumnsOf<Item>(), rows.data(), sizeof(Item)));
    return rows;
}

template <class Table>
Table& TableCode<Table>::Instance()
{
    return engine::Single<Table>();
}

template <class Table>
std::shared_ptr<const void> TableCode<Table>::Make()
{
    return std::make_shared<Table>();
}

template <class Table>
const Rows<typename Table::ItemType>& TableCode<Table>::AllRows(const Table& table)
{
    return table.m_allRows.Get([&table] { return table.RowsWhere([](const auto&) { return true; }); });
}

template <class Table>
const Rows<typename Table::ItemType>& TableCode<Table>::KeyedRows(const Table& table)
{
    if constexpr (requires { table.KeyedRowsWhere([](const auto&) { return true; }); })
        return table.m_keyedRows.Get([&table] { return table.KeyedRowsWhere([](const auto&) { return true; }); });
    else
        return AllRows(table);
}

template <class Table>
const typename Table::RowMap& TableCode<Table>::Map(const Table& table)
{
    if constexpr (std::is_same_v<typename Table::RowMap, std::monostate>) {
        static constexpr std::monostate kNone;
        return kNone;
    } else {
        return table.m_configDic.Get([&table] {
            typename Table::RowMap map;
            map.Reserve(table.Array.size());
            for (const typename Table::ItemType& item : table.Array) {
                const auto& key = item.*Table::kKey;
                if (Table::kHolder == KeyHolder::FirstRow && map.Contains(key))
                    ReportRepeatedKey(Table::kName, ToText(key));
                else
                    map.Set(typename Table::KeyType(key), Row<typename Table::ItemType>(&item));
            }
            return map;
        });
    }
}

} // namespace config
