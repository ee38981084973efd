#pragma once
#include "client/social/nearby/LBSMap.h"
#include "client/ui/widgets/UI_BaseWidget.h"
#include "engine/ui/UIDropDown.h"

namespace Modules::UI {

/// One of the lists: provinces, cities or districts.
class UI_LBSDistrictWidget : public UI_BaseWidget {
    WIDGET(UIDropDown, m_menu);

public:
    using Districts = std::vector<LBSWebService::DistrictItem>;

    Signal<> m_onChange; // Another entry was chosen.

    void Awake() override;
    /// Tells nobody. A place outside the list chooses the nearest one inside.
    void Reset(Districts districts, int chosen = 0);
    void Clear() { Reset({}); }
    const LBSWebService::DistrictItem* CurrentDistrict() const; // Null for an empty list.

private:
    Districts m_districts;
};

/// Lets the player look at another place than his own: a province, a city and a district. The choice of one fills the lists
/// below it, and the map goes to the smallest area chosen.
class UI_LBSDistrictPicker : public UI_BaseWidget {
    WIDGETS(UI_LBSDistrictWidget, m_lists, 3);

public:
    void Awake() override;
    /// Chooses the area of a position, or the first one without a position.
    void ShowPlace(LBSMap& map, std::optional<Vec2> lnglat);

private:
    enum Level { Province, City, District, Levels };

    Task<> ChooseAreaOf(Vec2 lnglat);
    Task<> Fill(Level level);
    Task<UI_LBSDistrictWidget::Districts> SearchDistrict(std::string keywords);
    bool Choose(Level level, const UI_LBSDistrictWidget::Districts& districts,
        const std::function<bool(const LBSWebService::DistrictItem&)>& isWanted);

    Ref<LBSMap> m_map;
    std::map<std::string, UI_LBSDistrictWidget::Districts> m_known; // By the name of the area that has them.
    Lifetime m_filling;
};

} // namespace Modules::UI
