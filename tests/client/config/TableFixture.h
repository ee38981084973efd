#pragma once
#include "client/config/ConfigTable.h"

/// Hands in a table that has only these columns; in all others its cells are empty. Spaces part the cells, and a cell
/// of "-" is empty:
///   GiveTable("t_level", "f_RoleLevel f_RoleExp", {"1 100", "2 -"});
void GiveTable(std::string_view name, std::string_view columns, std::initializer_list<std::string_view> rows);

template <class Item, class T>
std::vector<T> Ids(const Rows<Item>& rows, T Item::*id)
{
    std::vector<T> ids;
    for (const Row<Item>& row : rows)
        ids.push_back((*row).*id);
    return ids;
}
