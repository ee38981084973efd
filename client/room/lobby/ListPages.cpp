/*
 * Maps the server's pages onto the window's smaller ones and finds where the current page starts
 * in an answer.
 */
#include "client/room/lobby/ListPages.h"

namespace Modules::UI {

std::size_t ListPages::Take(u16 serverPage, u32 total, std::size_t listed, std::size_t places)
{
    const auto room = static_cast<i64>(std::max<std::size_t>(places, 1)), here = static_cast<i64>(listed);
    const auto pagesFor = [room](i64 entries) { return (entries + room - 1) / room; };
    // This must precede the change of m_parts below, since m_page still counts in the old parts.
    const i64 part = std::clamp<i64>(m_page % m_parts, 0, std::max<i64>(pagesFor(here) - 1, 0));
    if (serverPage == 0) { // The first page is full, unless it holds the whole list.
        m_serverSize = here > 0 ? here : room;
        m_parts = pagesFor(m_serverSize);
    }
    // With 20 entries to a server page, 8 places and 45 in total, two full pages give 3 each and
    // the other 5 entries give 1, so 7.
    const i64 full = total / m_serverSize;
    m_count = full * m_parts + pagesFor(total % m_serverSize);
    m_page = std::min(serverPage * m_parts + part, std::max<i64>(m_count - 1, 0));
    return static_cast<std::size_t>(part * room);
}

} // namespace Modules::UI
