/*
 * Lets the player narrow a place down through three lists, each loaded with the areas that belong
 * to the entry chosen in the list above. A choice by hand refills the lower lists through Fill,
 * while a known position is turned into names by ChooseAreaOf and looked up level by level. Both
 * run in m_filling, which is ended before each new run, so that two runs do not write to the lists
 * in turn. ShowPlace has to come before anything else, because it sets the map that the searches
 * and the centring use.
 */
#include "client/social/nearby/DistrictPicker.h"

#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_LBSDistrictWidget)
COMPONENT(UI_LBSDistrictPicker)

// ---- One list

void UI_LBSDistrictWidget::Awake()
{
    m_menu->m_onChange.Add(m_life([this](int) { m_onChange(); }));
}

void UI_LBSDistrictWidget::Reset(Districts districts, int chosen)
{
    m_districts = std::move(districts);
    std::vector<std::string> names;
    for (const LBSWebService::DistrictItem& district : m_districts)
        names.push_back(district.Name);
    // The inner max matters for an empty list, where the upper bound would be -1 and std::clamp
    // must not get a bound below the lower one. With three entries, a chosen 7 becomes 2.
    m_menu->SetChoices(std::move(names), std::clamp(chosen, 0, std::max(static_cast<int>(m_districts.size()) - 1, 0)));
}

const LBSWebService::DistrictItem* UI_LBSDistrictWidget::CurrentDistrict() const
{
    const int chosen = m_menu->Chosen();
    // The pointer leads into m_districts, so it is good only until the next Reset.
    return chosen >= 0 && chosen < std::ssize(m_districts) ? &m_districts[chosen] : nullptr;
}

// ---- All three

void UI_LBSDistrictPicker::Awake()
{
    // The district list takes part too: its Fill starts at Levels, loads nothing and only moves
    // the map.
    for (int level = Province; level < Levels; ++level)
        m_lists[level].m_onChange.Add(m_life([this, level] {
            m_filling.End();
            m_filling.Run(Fill(static_cast<Level>(level + 1)));
        }));
}

void UI_LBSDistrictPicker::ShowPlace(LBSMap& map, std::optional<Vec2> lnglat)
{
    m_map = &map;
    m_filling.End();
    m_filling.Run(lnglat ? ChooseAreaOf(*lnglat) : Fill(Province));
}

/// An empty answer for the whole country is asked for again the next time.
Task<UI_LBSDistrictWidget::Districts> UI_LBSDistrictPicker::SearchDistrict(std::string keywords)
{
    if (const auto known = m_known.find(keywords); known != m_known.end())
        co_return known->second;
    const LBSWebService::SearchDistrictResult found = co_await m_map->WebService().SearchDistrict(keywords);
    if (!found.Districts.empty() || keywords != Localization::Get("中国"))
        m_known[keywords] = found.Districts;
    co_return found.Districts;
}

/// Fills the lists from this level on with their first entries, and centres the map on the last area that there is.
Task<> UI_LBSDistrictPicker::Fill(Level level)
{
    for (int next = level; next < Levels; ++next) {
        // The list above was refilled in the round before, so each level follows from the first
        // entry of its parent. With no parent entry the name stays empty, and the list is emptied
        // without a request.
        const LBSWebService::DistrictItem* const above = next == Province ? nullptr : m_lists[next - 1].CurrentDistrict();
        const std::string keywords = next == Province ? Localization::Get("中国") : above ? above->Name : std::string();
        UI_LBSDistrictWidget::Districts districts;
        if (!keywords.empty())
            districts = co_await SearchDistrict(keywords);
        m_lists[next].Reset(std::move(districts));
    }
    for (int last = District; last >= Province; --last)
        if (const LBSWebService::DistrictItem* area = m_lists[last].CurrentDistrict()) {
            m_map->SetCenter(area->CenterLnglat);
            break;
        }
}

// Without a match the list keeps what it had, and the caller decides what that means.
bool UI_LBSDistrictPicker::Choose(Level level, const UI_LBSDistrictWidget::Districts& districts,
    const std::function<bool(const LBSWebService::DistrictItem&)>& isWanted)
{
    const auto found = std::ranges::find_if(districts, isWanted);
    if (found != districts.end())
        m_lists[level].Reset(districts, static_cast<int>(found - districts.begin()));
    return found != districts.end();
}

Task<> UI_LBSDistrictPicker::ChooseAreaOf(Vec2 lnglat)
{
    const std::string country = Localization::Get("中国");
    const UI_LBSDistrictWidget::Districts provinces = co_await SearchDistrict(country);
    const LBSWebService::SearchDistrictByLnglatResult place = co_await m_map->WebService().SearchDistrict(lnglat);
    if (!Choose(Province, provinces, [&](const auto& item) { return item.Name == place.Province; }))
        co_return;
    // Emptied before the next wait, or the old cities would stand under the new province until the
    // answer comes.
    m_lists[City].Clear();
    m_lists[District].Clear();
    const UI_LBSDistrictWidget::Districts cities = co_await SearchDistrict(place.Province);
    if (!Choose(City, cities, [&](const auto& item) { return item.CityCode == place.CityCode; }))
        co_return;
    // Choose has just filled this list with a match, so there is an entry to read.
    const std::string city = m_lists[City].CurrentDistrict()->Name;
    if (city.empty())
        co_return;
    const UI_LBSDistrictWidget::Districts districts = co_await SearchDistrict(city);
    // An unmatched district still leaves the whole list to choose from, with its first entry
    // shown. Unlike Fill, this path does not move the map.
    if (!Choose(District, districts, [&](const auto& item) { return item.Name == place.District; }))
        m_lists[District].Reset(districts);
}

} // namespace Modules::UI
