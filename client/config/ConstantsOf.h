#pragma once
#include "client/config/ConfigTable.h"

/// Returns the row of a table of constants, which has the key 1. If no row has it, because its cell cannot be read, the first one
/// counts: no other can be meant.
template <class Table>
Row<typename Table::ItemType> ConstantsOf(const Table& table)
{
    const Row<typename Table::ItemType> constants = table.GetConfig(1);
    return constants ? constants : table.FirstRow();
}
