/*
 * Spreads the server list over the cells of one row, which it collects on waking.
 */
#include "client/app/login/server/UI_Cell_ServerRow.h"

#include "client/app/login/server/UI_Cell_Server.h"

namespace Modules::UI {

COMPONENT(UI_Cell_ServerRow)

void UI_Cell_ServerRow::Awake()
{
    for (UI_Cell_Server* cell : Object().AllBelow<UI_Cell_Server>(Inactive::Include))
        m_ArrayItem.emplace_back(cell);
}

int UI_Cell_ServerRow::Count() const { return static_cast<int>(m_ArrayItem.size()); }

void UI_Cell_ServerRow::InitData(int row, int servers)
{
    // Rows follow each other without gaps: with 4 cells to a row, row 2 begins at index 8.
    for (int index = row * Count(); const Ref<UI_Cell_Server>& cell : m_ArrayItem) {
        cell->Object().SetActive(index < servers);
        cell->InitUI(index++);
    }
}

} // namespace Modules::UI
