/*
 * Sorts the fish of the catch table into four tabs by water and fills all four lists once, while
 * the window awakes. Each table row is matched to a tab by its scene id, its fish are gathered in
 * that tab's vector, and each vector then fills one CellList. A cell makes an item from its fish
 * id and keeps it, so that a tap can open the info window on it. The festival state is read once
 * in the same pass, so the lists show the festival as it stood at that moment.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/pets/AquariumTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/pets/fishing/FishNames.h"
#include "client/pets/fishing/windows/UI_FishInfoWnd.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/bricks/CellList.h"
#include "client/views/goods/ItemPictures.h"

namespace Modules::UI {

/// A kind of fish, with its name in its colour. A tap shows it.
class UI_Cell_FishingCatch : public Component {
    WIDGET(UITexture, m_TxIcon);
    WIDGET(UILabel, m_LabName);
    WIDGET(SceneObject, m_SpriteTag); // It lives here only during the festival.

public:
    void Awake() override;
    void Show(u32 fishID, bool isActivity);

private:
    Shared<ClientItemData> m_Data;
    ImageSlot m_icon;
};
COMPONENT(UI_Cell_FishingCatch)

void UI_Cell_FishingCatch::Awake()
{
    // The tap reads m_Data when it happens, so Show may change the fish without binding the click
    // again.
    OnClick(Object(), m_life([this] { UI_FishInfoWnd::Create(m_Data); }));
}

void UI_Cell_FishingCatch::Show(u32 fishID, bool isActivity)
{
    m_Data = ClientItemData::CreateItem(fishID);
    const Row<Item_t_item> row = m_Data->ConfigData();
    m_icon.Show(*m_TxIcon, ItemPicture(row));
    m_LabName->SetText(FishName(*row));
    m_SpriteTag->SetActive(isActivity);
}

/// Tells which fish live in which water. Each water has a tab.
class UI_FishingCatchWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_Close);
    WIDGETS(SceneObject, m_Grid, 4);
    WIDGETS(SceneObject, m_Pattern, 4);

public:
    // The values serve as indexes into the gathered fish, and so into m_lists, m_Grid and
    // m_Pattern. They must stay within 0 to 3 and in the order of the widgets.
    CLASS_ENUM(TagType, i32, Spirit, Crew, Japan, Hawaii)

    void InitWndOnAwake() override;

private:
    CellList<UI_Cell_FishingCatch> m_lists[4];
};
WINDOW(UI_FishingCatchWnd, ui_fishing_catch, ui_fishing)

void UI_FishingCatchWnd::InitWndOnAwake()
{
    constexpr u32 kFestival = 54;
    static constexpr std::pair<u32, TagType> kTabs[] = {
        {40001, TagType::Spirit}, {60001, TagType::Crew}, {80001, TagType::Japan}, {90001, TagType::Hawaii}};
    OnClick(*m_Close, {this, &UI_FishingCatchWnd::Close});
    const Row<Item_t_activity> festival = Config_t_activity::Singleton().GetConfig(kFestival);
    // A missing activity row counts as no festival.
    const bool isFestival = festival && festival->IsOpen(ServerClock::CurDtServerTime());
    struct Fish {
        u32 m_id;
        bool m_isActivity;
    };
    std::array<std::vector<Fish>, 4> fish;
    const Config_t_fishing_catch& table = Config_t_fishing_catch::Singleton();
    for (const Row<Item_t_fishing_catch>& water : table.AllFishingCatch()) {
        const auto* tab = std::ranges::find(kTabs, water->f_SceneID, &std::pair<u32, TagType>::first);
        if (tab == std::end(kTabs))
            Log::Error("the water {0} has no tab, so its fish are shown with the town's", water->f_SceneID);
        // These ids only decide the tag on a cell. Which fish are listed depends on the isFestival
        // that goes into the table query.
        const std::vector<u32> extras = TableText::ParseUIntArray(water->f_Extra_Catch_Activity);
        // A fish without an item row stops here, because the cell reads the row of its item
        // without a test.
        for (const u32 id : table.GetFishingCatchBySceneID(water->f_SceneID, isFestival))
            if (const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(id);
                item && !(item->f_Type1 == 1 && item->f_Type2 == 1))
                fish[static_cast<std::size_t>(tab == std::end(kTabs) ? TagType::Japan : tab->second)].push_back(
                    {id, std::ranges::count(extras, id) > 0});
    }
    for (int i = 0; i < 4; ++i) {
        const std::vector<Fish>& own = fish.at(static_cast<std::size_t>(i));
        m_lists[i].Make(m_Grid[i], m_Pattern[i]);
        m_lists[i].Show(own.size(), [&](UI_Cell_FishingCatch& cell, int n) {
            cell.Show(own[static_cast<std::size_t>(n)].m_id, own[static_cast<std::size_t>(n)].m_isActivity);
        });
    }
}

} // namespace Modules::UI
