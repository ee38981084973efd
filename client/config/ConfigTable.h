#pragma once
#include <variant>

#include "client/core/Core.h"
#include "client/core/Singleton.h"
#include "engine/base/Text.h"

namespace engine {
struct TextAsset;
}

// A design table is a row type, a key and a name:
//
//   struct Item_t_noteskin {
//       u32 f_NoteSkinID{};
//       Cell f_NoteSkinName_old;
//       Cell f_ExchangeNeed;
//       std::string f_NoteSkinName() const { return Localise(f_NoteSkinName_old); }
//       FIELDS(f_NoteSkinID, f_NoteSkinName_old, f_ExchangeNeed)
//   };
//   struct Config_t_noteskin : ConfigTable<Config_t_noteskin, &Item_t_noteskin::f_NoteSkinID> {
//       static constexpr std::string_view kName = "t_noteskin";
//   };
//
// and in a .cpp file, with client/config/TableRows.h:
//
//   TABLE(Config_t_noteskin)
//
// The order in FIELDS is the order of the columns; the header line is never read. A cell that is no number of its
// column's type counts as 0. What a row derives from its cells sits in a Cached<T> member.

/// The text of a cell, unparsed. It points into the table's text, which the table keeps.
using Cell = std::string_view;

/// Width<u16>(f_Gender), in FIELDS, reads an enumeration at its column's width, so a cell outside that range counts as 0.
/// The member starts as 0 and numbers are little-endian, so filling its first bytes is enough.
template <class Number, class Enumeration>
Number& Width(Enumeration& member)
{
    static_assert(std::is_unsigned_v<Number> && sizeof(Number) <= sizeof(Enumeration));
    return reinterpret_cast<Number&>(member);
}

/// The text of a key in the current language; the key itself when there is none. Looked up at every call.
std::string Localise(Cell key);

/// The text of a table; an error when there is none or the tables have not arrived yet.
Shared<const TextAsset> ConfigText(std::string_view name);

template <class Item>
using Rows = std::vector<Row<Item>>;

namespace config {

/// A table's text that cannot be used. The log has already said where.
struct BrokenTable : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Parses the rows, whose cells point into the text. TABLE defines it, so each row type is parsed in one file only.
template <class Item>
std::vector<Item> ReadRows(std::string_view name, std::string_view text);

/// What TABLE compiles once for all who use a table: very many files do.
template <class Table>
struct TableCode {
    static Table& Instance();
    static std::shared_ptr<const void> Make(); // One more of the table, from the text that there is now.
    static const Rows<typename Table::ItemType>& AllRows(const Table& table);
    static const Rows<typename Table::ItemType>& KeyedRows(const Table& table);
    static const typename Table::RowMap& Map(const Table& table);
};

std::string_view TextOf(const Shared<const TextAsset>& asset);

void ReportRepeatedKey(std::string_view name, std::string_view key);

/// Returns a uniformly random index among so many rows; it raises an error if there are no rows.
std::size_t RandomPlace(std::string_view name, std::size_t count);

template <auto Column>
struct KeyOf;
template <class Row, class T, T Row::*Column>
struct KeyOf<Column> {
    using Item = Row;
    using Type = std::conditional_t<std::is_same_v<T, Cell>, std::string, T>;
};

/// Whole numbers are compared by value, whatever their types; a key that is too large for its column is in no row.
template <class A, class B>
bool IsSame(const A& a, const B& b)
{
    if constexpr (std::is_integral_v<A> && std::is_integral_v<B>)
        return std::cmp_equal(a, b);
    else
        return a == b;
}

} // namespace config

/// When a parsed value counts as known.
enum class Kept { Always, WhileNotZero, WhileNotEmpty };

/// A value that is parsed on first use and published only when complete: an error leaves it unparsed.
template <class T, Kept Rule = Kept::Always>
class Cached {
public:
    Cached() = default;
    Cached(const Cached&) {} // A copy parses for itself.
    Cached& operator=(const Cached&)
    {
        delete std::exchange(m_value, nullptr);
        return *this;
    }
    ~Cached() { delete m_value; }

    template <class Parse>
    const T& Get(const Parse& parse) const
    {
        if (!m_value)
            m_value = new T(parse());
        else if (IsMissing())
            *m_value = parse();
        return *m_value;
    }

private:
    bool IsMissing() const
    {
        if constexpr (Rule == Kept::WhileNotZero)
            return *m_value == T{};
        else if constexpr (Rule == Kept::WhileNotEmpty)
            return m_value->empty();
        else
            return false;
    }

    mutable T* m_value = nullptr; // An optional of each such type costs every file that sees the tables.
};

/// One such value for each key that is asked for. Each stays where it is.
template <class K, class T>
class CachedBy {
public:
    template <class Parse>
    const T& Get(const K& key, const Parse& parse) const
    {
        return m_values[key].Get(parse);
    }

private:
    mutable std::map<K, Cached<T>> m_values;
};

/// The rows of one table in file order. Made on first use after the tables have arrived; an error leaves nothing
/// behind, so that the next use tries again.
template <class Self, class Item>
class RowTable : public CSingleton<Self> {
public:
    using ItemType = Item;
    using RowMap = std::monostate; // Only a ConfigTable has one.

    const std::vector<Item> Array;

    static Self& Singleton() { return config::TableCode<Self>::Instance(); }

    RowTable() : RowTable(ConfigText(Self::kName)) {}
    explicit RowTable(Shared<const TextAsset> text)
        : Array(config::ReadRows<Item>(Self::kName, config::TextOf(text))), m_text(std::move(text))
    {}
    RowTable(const RowTable&) = delete;

    Row<Item> FirstRow() const { return Array.empty() ? Row<Item>() : Row<Item>(&Array.front()); }
    const Item& RandomRow() const { return Array[config::RandomPlace(Self::kName, Array.size())]; }

    /// The first row with this value in the column, or null.
    template <class T, class V>
    Row<Item> FirstRow(T Item::*column, const V& value) const
    {
        for (const Item& item : Array)
            if (config::IsSame(item.*column, value))
                return &item;
        return {};
    }

    /// For a column that rises from row to row: the last row that the value has reached, or null.
    template <class T, class V>
    Row<Item> ReachedRow(T Item::*column, const V& value) const
    {
        Row<Item> reached;
        for (const Item& item : Array) {
            if (value < item.*column)
                break;
            reached = &item;
        }
        return reached;
    }

    /// The rows for which the test holds.
    template <class Test>
    Rows<Item> RowsWhere(const Test& test) const
    {
        Rows<Item> rows;
        for (const Item& item : Array)
            if (test(item))
                rows.push_back(&item);
        return rows;
    }

    const Rows<Item>& AllRows() const { return config::TableCode<Self>::AllRows(static_cast<const Self&>(*this)); }

    /// The rows of each value in the column.
    template <class T>
    OrderedMap<T, Rows<Item>> RowsBy(T Item::*column) const
    {
        OrderedMap<T, Rows<Item>> groups;
        for (const Item& item : Array)
            groups[item.*column].push_back(&item);
        return groups;
    }

private:
    friend struct config::TableCode<Self>;

    const Shared<const TextAsset> m_text;
    Cached<Rows<Item>> m_allRows;
};

/// Which row counts when several have one key.
enum class KeyHolder { LastRow, FirstRow };

/// With a look-up by key. The map keeps the order in which the keys first appear.
template <class Self, auto Key, KeyHolder Holder = KeyHolder::LastRow>
class ConfigTable : public RowTable<Self, typename config::KeyOf<Key>::Item> {
public:
    using Item = typename config::KeyOf<Key>::Item;
    using KeyType = typename config::KeyOf<Key>::Type;
    using RowMap = OrderedMap<KeyType, Row<Item>>;
    using RowTable<Self, Item>::RowTable;

    const RowMap& configDic() const { return config::TableCode<Self>::Map(static_cast<const Self&>(*this)); }

    /// The row with this key, or null.
    template <class K>
    Row<Item> GetConfig(const K& key) const
    {
        if constexpr (std::is_integral_v<K> && std::is_integral_v<KeyType>)
            return std::in_range<KeyType>(key) ? RowOf(static_cast<KeyType>(key)) : Row<Item>();
        else
            return RowOf(key);
    }

    /// The rows of the map, one for each key, for which the test holds.
    template <class Test>
    Rows<Item> KeyedRowsWhere(const Test& test) const
    {
        Rows<Item> rows;
        for (const auto& [key, row] : configDic())
            if (test(*row))
                rows.push_back(row);
        return rows;
    }
    const Rows<Item>& KeyedRows() const { return config::TableCode<Self>::KeyedRows(static_cast<const Self&>(*this)); }

private:
    friend struct config::TableCode<Self>;

    static constexpr auto kKey = Key;
    static constexpr KeyHolder kHolder = Holder;

    template <class K>
    Row<Item> RowOf(const K& key) const
    {
        const Row<Item>* const row = configDic().Find(key);
        return row ? *row : Row<Item>();
    }

    Cached<RowMap> m_configDic;
    Cached<Rows<Item>> m_keyedRows;
};
