/*
 * Shows the log of the own aquarium as one list in which dates and events are separate lines.
 * OnShowWnd turns the records into lines, newest first, and the list fills its rows from them by
 * index. Visitors' names are kept apart from the lines, because a profile may arrive long after
 * the window has opened: NameVisitors takes the known ones and asks for the others, and the
 * listener adds each as it comes and refreshes the rows.
 */
#include <set>

#include "client/config/items/ItemTables.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/pets/fishing/FishNames.h"
#include "client/role/others/ClientProfiles.h"
#include "client/role/others/OtherPlayerInfo.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/widgets/lists/RowList.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

/// A line of the log: a date, or what happened on it.
class UI_Aquarium_DataItem : public Component {
    WIDGET(SceneObject, m_dateRow);
    WIDGET(UILabel, m_Label_Head);
    WIDGET(SceneObject, m_eventRow);
    WIDGET(UISprite, m_action);
    WIDGET(UILabel, m_Label_Event);

public:
    // Both kinds of line use the same row, so each of the two fills switches its own half on and
    // the other off.
    void InitData(const FishDayData& day);
    /// Without a visitor's name, it only says what happened.
    void InitEvent(const FishDayData& day, std::string_view visitor);

private:
    static std::string TextOf(const FishDayData& day);
};
COMPONENT(UI_Aquarium_DataItem)

void UI_Aquarium_DataItem::InitData(const FishDayData& day)
{
    m_dateRow->SetActive(true);
    m_eventRow->SetActive(false);
    m_Label_Head->SetText(Format("{0}-{1}-{2}", day.year, day.month, day.day));
}

/* static */ std::string UI_Aquarium_DataItem::TextOf(const FishDayData& day)
{
    // An item that has no row in the table gives an empty name, and a collected one is then
    // written in white.
    const Row<Item_t_item> item = Config_t_item::Singleton().GetConfig(day.itemid);
    const std::string name = item ? item->f_Name() : "";
    switch (day.action) {
    case EFishDailyAction::EFishDailyAction_Dead: return Format(Localization::Get("{0}饿死了{1}条"), name, day.itemnum);
    case EFishDailyAction::EFishDailyAction_Feed: return Format(Localization::Get("拜访了我的水族馆,共投食{0}次"), day.itemnum);
    case EFishDailyAction::EFishDailyAction_Collect:
        return Format(
            Localization::Get("拜访了我的水族馆,共收集[{0}]{1}[-]X{2}"), item ? FishColor(*item) : "FFFFFF", name, day.itemnum);
    default: return {};
    }
}

void UI_Aquarium_DataItem::InitEvent(const FishDayData& day, std::string_view visitor)
{
    // Indexed by the number of the action. A number above 3, or a negative one, which the cast
    // makes huge, takes the last icon.
    static constexpr std::string_view kIcons[] = {"icon:info", "icon:redeem", "icon:restaurant", "icon:heart_broken"};
    const std::string text = TextOf(day);
    m_dateRow->SetActive(false);
    m_eventRow->SetActive(true);
    m_action->SetSprite(kIcons[std::min<std::size_t>(static_cast<std::size_t>(day.action), 3)]);
    m_Label_Event->SetText(visitor.empty() ? text : Format("[4fe3ff]{0}[-]  {1}", PlainText(visitor), text));
}

/// What happened in the own aquarium, day by day, the newest first.
class UI_Aquarium_Data : public QVNormalWnd {
    WIDGET(SceneObject, m_Btn_Close);
    WIDGET(UIWrapContentHelper, m_Obj_Content);
    WIDGET(SceneObject, m_Pattern);
    WIDGET(SceneObject, m_empty);

public:
    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void NameVisitors(); // A visitor whose profile does not come stays without a name.

    // A line for a date carries the first record met of that day, of which only the date is shown.
    struct Line {
        FishDayData m_day;
        bool m_isDate;
    };
    std::vector<Line> m_lines;
    std::map<u32, std::string> m_names; // Of the visitors whose profiles have come.
    RowList<UI_Aquarium_DataItem> m_rows;
};
WINDOW(UI_Aquarium_Data, ui_aquarium_data, ui_aquarium)

void UI_Aquarium_Data::InitWndOnAwake()
{
    engine::OnClick(*m_Btn_Close, {this, &UI_Aquarium_Data::Close});
    m_rows.Make(*m_Obj_Content, Template::Of(*m_Pattern), m_life([this](UI_Aquarium_DataItem& row, int item) {
        const Line& line = m_lines.at(static_cast<std::size_t>(item));
        // The name is looked up each time a row is filled, so a refresh is enough once a profile
        // has come.
        const auto name = m_names.find(line.m_day.oldroleid);
        if (line.m_isDate)
            row.InitData(line.m_day);
        else
            row.InitEvent(line.m_day, name != m_names.end() ? name->second : "");
    }));
}

void UI_Aquarium_Data::RegisterMessage()
{
    Messenger::AddListener(
        ClientProfiles::Str_OnGetOtherPlayerInfoHandle, m_shown([this](const Shared<OtherPlayerInfo>& visitor) {
            // A profile that belongs to nobody in the log does no harm here, as names are looked
            // up by the roles of the lines.
            m_names[visitor->RoleID()] = visitor->Name();
            m_rows.Refresh();
        }));
}

void UI_Aquarium_Data::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    m_lines.clear();
    const auto* days = wndData.Get<std::vector<FishDayData>>();
    const FishDayData* last = nullptr;
    // It walks backwards, so the records have to come oldest first. One record of 4 May followed
    // by two of 5 May gives five lines: the 5th, its two events, the 4th, its one event. Without
    // any data the count is 0 and the empty notice appears.
    for (std::size_t i = days ? days->size() : 0; i-- > 0; last = &days->at(i)) {
        const FishDayData& day = days->at(i);
        // Day, month and year all count, or 5 April and 5 May would fall under one date when they
        // follow each other.
        if (!last || last->day != day.day || last->month != day.month || last->year != day.year)
            m_lines.push_back({day, true});
        m_lines.push_back({day, false});
    }
    m_empty->SetActive(m_lines.empty());
    m_rows.Show(m_lines.size());
    // The names of the last showing have to go before NameVisitors collects new ones; its refresh
    // then redraws the rows filled just above.
    m_names.clear();
    NameVisitors();
}

void UI_Aquarium_Data::NameVisitors()
{
    ClientProfiles& profiles = ClientProfiles::Singleton();
    // Role 0 and the player count as asked already, so no profile is looked up for them here.
    std::set<u32> asked{0, ClientPlayer::Singleton().RoleID()};
    for (const Line& line : m_lines) {
        const u32 role = line.m_day.oldroleid;
        // Of the roles 0, 7, 7 and 9, only 7 and 9 get past this, once each.
        if (!asked.insert(role).second)
            continue;
        if (const Shared<OtherPlayerInfo> known = profiles.GetOtherPlayerInfo(role))
            m_names[role] = known->Name();
        else
            profiles.GetOtherPlayerInfoInBackground(role);
    }
    // Brings in the names that were known already; the others follow through the listener.
    m_rows.Refresh();
}

} // namespace Modules::UI
