#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"
#include "engine/base/Text.h"

// A design table is a row type, a key and a name:
//
//   struct Item_t_noteskin {
//       u32 f_NoteSkinID{};
//       Cell f_NoteSkinName_old;
//       Cell f_ExchangeNeed;
//       std::string f_NoteSkinName() const { return Localise(f_NoteSkinName_old); }
//       FIELDS(f_NoteSkinID, f_NoteSkinName_old, f_ExchangeNeed)
//   };
//   struct Config_t_noteskin : ConfigTable<Config_t_noteskin, Item_t_noteskin, &Item_t_noteskin::f_NoteSkinID> {
//       static constexpr std::string_view kName = "t_noteskin";
//   };
//
// The order in FIELDS is the order of the columns. The header line is never read.

/// A text cell as it is written. It lies in the table's text, which stays until the process ends.
using Cell = std::string_view;

/// The text of a key in the current language; the key itself when there is none. Looked up at every call.
std::string Localise(std::string_view key);

/// The text of a table asset; an error when it is missing or the tables have not arrived yet.
std::string_view ConfigText(std::string_view name);

/// Sets a row's fields from the cells of one line. Numbers are read leniently: what is none counts as 0.
class RowReader final : public Archive {
public:
    RowReader() : Archive(Mode::Reading) {}

    void Begin(std::string_view line);                         // a missing cell is an error that names its column

    void Number(void* value, NumberKind kind) override;
    void Text(std::string& value) override { value = Next(); }
    void View(std::string_view& value) override { value = Next(); }
    void Raw(u8*, std::size_t) override { Fail(); }
    std::size_t EnterList(std::size_t) override { return 0; }  // fields that no cell sets stay empty

private:
    std::string_view Next();

    std::string_view m_rest;
    int m_column = 0;
    bool m_isAtEnd = false;
};

/// The non-empty lines of a text, whatever their ends.
class Lines {
public:
    explicit Lines(std::string_view text) : m_rest(text) {}
    bool Next(std::string_view& line);

private:
    std::string_view m_rest;
};

namespace config {
template <class T>
struct MemberOf;
template <class Row, class T>
struct MemberOf<T Row::*> {
    using type = std::conditional_t<std::is_same_v<T, Cell>, std::string, T>;
};
[[noreturn]] void RefuseTable(std::string_view name, std::string_view why);
[[noreturn]] void RefuseRow(std::string_view name, int row, const std::exception& error);
} // namespace config

/// The rows of one table in file order. Made on first use after the tables have arrived; an error leaves nothing
/// behind, so that the next use tries again.
template <class Self, class Item>
class RowTable : public CSingleton<Self> {
public:
    std::vector<Item> Array;

    RowTable() : RowTable(ConfigText(Self::kName)) {}
    explicit RowTable(std::string_view text)
    {
        Lines lines(text);
        std::string_view line;
        if (!lines.Next(line))
            config::RefuseTable(Self::kName, "it has no header line");
        RowReader reader;
        while (lines.Next(line)) {
            Item item;
            try {
                reader.Begin(line);
                item.Fields(reader);
            } catch (const std::exception& error) {
                config::RefuseRow(Self::kName, static_cast<int>(Array.size()) + 1, error);
            }
            Array.push_back(std::move(item));
        }
        Array.shrink_to_fit();
    }
    RowTable(const RowTable&) = delete;
};

/// With a look-up by key. The map keeps the order in which keys first appear; a later row takes an earlier one's place.
template <class Self, class Item, auto Key>
class ConfigTable : public RowTable<Self, Item> {
public:
    using KeyType = typename config::MemberOf<decltype(Key)>::type;
    using RowMap = OrderedMap<KeyType, Row<Item>>;
    using RowTable<Self, Item>::RowTable;

    const RowMap& configDic()
    {
        if (m_configDic.empty() && !this->Array.empty()) {
            RowMap map;
            map.Reserve(this->Array.size());
            for (const Item& item : this->Array)
                map.Set(KeyType(item.*Key), Row<Item>(&item));
            m_configDic = std::move(map);
        }
        return m_configDic;
    }

    /// The row with this key, or none.
    template <class K>
    Row<Item> GetConfig(const K& key)
    {
        const Row<Item>* row = configDic().Find(key);
        return row ? *row : Row<Item>();
    }

private:
    RowMap m_configDic;
};

/// When a parsed value counts as known.
enum class Kept { Always, WhileNotZero, WhileNotEmpty };

/// A value that is parsed on first use and published only when complete: an error leaves it unparsed.
template <class T, Kept Rule = Kept::Always>
class Cached {
public:
    template <class Parse>
    const T& Get(const Parse& parse)
    {
        if (!m_value || IsMissing())
            m_value = parse();
        return *m_value;
    }
    void Reset() { m_value.reset(); }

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

    std::optional<T> m_value;
};
