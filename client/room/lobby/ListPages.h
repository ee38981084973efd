#pragma once
#include <span>

#include "client/core/Core.h"

namespace Modules::UI {

/// The pages of a list as a window shows them. The server decides how many entries make a page of its own, and one of these may
/// fill several of the window's. All pages count from 0.
class ListPages {
public:
    i64 Page() const { return m_page; }
    i64 Count() const { return m_count; }
    bool IsLast() const { return m_page + 1 >= m_count; }
    void Turn(int step) { m_page = std::clamp<i64>(m_page + step, 0, std::max<i64>(m_count - 1, 0)); }
    void Restart() { m_page = 0; }

    u16 ServerPage() const { return static_cast<u16>(m_page / m_parts); } // The one to ask for.
    /// Takes the server's answer, and returns what stands on the current page. The window has room for so many entries.
    template <class Entry>
    std::span<const Entry> Show(u16 serverPage, u32 total, const std::vector<Entry>& entries, std::size_t places)
    {
        const std::size_t first = Take(serverPage, total, entries.size(), places);
        return std::span(entries).subspan(first, std::min(places, entries.size() - first));
    }

private:
    std::size_t Take(u16 serverPage, u32 total, std::size_t listed, std::size_t places);

    i64 m_page = 0, m_count = 0;
    i64 m_parts = 1; // So many of the window's pages show one of the server's.
    i64 m_serverSize = 1;
};

} // namespace Modules::UI
