/*
 * Collects the chapters as they are constructed and hands out sorted copies of the list. The
 * registry holds plain pointers, so a chapter must outlive every use of it.
 */
#include "world/tour/Chapter.h"

namespace World {

namespace {

std::vector<const Chapter*>& KnownChapters()
{
    // Being local, the list is built at its first use, so chapters constructed before main find it
    // whatever the order of their files.
    static std::vector<const Chapter*> chapters;
    return chapters;
}

} // namespace

Chapter::Chapter(std::string name, std::string account, std::vector<Station> stations, Kind kind)
    : m_name(std::move(name)), m_account(std::move(account)), m_stations(std::move(stations)), m_kind(kind)
{
    KnownChapters().push_back(this);
}

std::vector<const Chapter*> Chapter::All()
{
    std::vector<const Chapter*> chapters = KnownChapters();
    // False sorts before true, which puts empty accounts first.
    std::ranges::sort(chapters, {}, [](const Chapter* one) { return std::pair(!one->m_account.empty(), one->m_name); });
    std::map<std::string, int> uses;
    for (const Chapter* chapter : chapters)
        if (++uses[chapter->m_name] > 1)
            throw std::logic_error(Format("two chapters are named '{0}'", chapter->m_name));
    return chapters;
}

std::vector<const Chapter*> Chapter::Plain()
{
    std::vector<const Chapter*> chapters = All();
    std::erase_if(chapters, [](const Chapter* chapter) { return chapter->m_kind != kPlain; });
    return chapters;
}

} // namespace World
