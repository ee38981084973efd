// Scripts read the design tables by name: Tables.Row('t_item', 1001).f_Name, Tables.Rows('t_item').

#include "client/config/TableRows.h"
#include "engine/script/Show.h"

namespace {

using engine::script::Show;
using engine::script::Thing;

const config::KnownTable& TableNamed(std::string_view name)
{
    for (const config::KnownTable& table : config::KnownTable::All())
        if (table.m_name == name)
            return table;
    throw ScriptError(Format("there is no table {0}", name));
}

Thing RowOf(const config::KnownTable& table, const void* row) { return {const_cast<void*>(row), table.m_rowType, true}; }

std::vector<Thing> AllRows(std::string_view name)
{
    const config::KnownTable& table = TableNamed(name);
    const config::RowBytes bytes = table.m_rows();
    std::vector<Thing> rows;
    // The row type is known only at run time, so the loop steps by bytes: with rows of 48 bytes,
    // row 2 starts at byte 96.
    for (std::size_t i = 0; i < bytes.m_count; ++i)
        rows.push_back(RowOf(table, static_cast<const std::byte*>(bytes.m_rows) + i * bytes.m_size));
    return rows;
}

/// The row with this key, or nil.
Thing RowWithKey(std::string_view name, ScriptValue key)
{
    const config::KnownTable& table = TableNamed(name);
    // A table whose config has no KeyType leaves m_find null.
    if (!table.m_find)
        throw ScriptError(Format("the table {0} has no key", name));
    // m_find casts its argument to the table's key type, so the script's value must first be
    // converted to exactly that type. An unknown key gives a null row, which the script sees as
    // nil.
    return RowOf(table, table.m_find(key.Convert(*table.m_keyType).get()));
}

SHOW_TO_SCRIPTS = {
    Show<&AllRows>("Tables.Rows(name)"),
    Show<&RowWithKey>("Tables.Row(name, key)"),
};

} // namespace
