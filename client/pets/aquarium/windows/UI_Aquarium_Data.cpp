#include "client/config/items/ItemTables.h"
#include "client/pets/fishing/ClientFish.h"
#include "client/pets/fishing/FishNames.h"
#include "client/player/record/ClientPlayer.h"
#include "client/player/record/OtherPlayerInfo.h"
#include "client/player/record/ProfileRequest.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/requests/TimedRequest.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/scene/Clock.h"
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
    void InitData(const FishDayData& day);
    void InitEvent(const FishDayData& day);
    void NameVisitor(u32 role, std::string_view name);

private:
    static std::string TextOf(const FishDayData& day);

    std::string m_event;
    u32 m_visitor = 0; // Their role, or 0 for what the owner or nobody has done.
};
COMPONENT(UI_Aquarium_DataItem)

void UI_Aquarium_DataItem::InitData(const FishDayData& day)
{
    m_visitor = 0;
    m_dateRow->SetActive(true);
    m_eventRow->SetActive(false);
    m_Label_Head->SetText(Format("{0}-{1}-{2}", day.year, day.month, day.day));
}

/* static */ std::string UI_Aquarium_DataItem::TextOf(const FishDayData& day)
{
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

void UI_Aquarium_DataItem::InitEvent(const FishDayData& day)
{
    static constexpr std::string_view kIcons[] = {"icon:info", "icon:redeem", "icon:restaurant", "icon:heart_broken"};
    m_event = TextOf(day);
    m_visitor = day.oldroleid != ClientPlayer::Singleton().RoleID() ? day.oldroleid : 0;
    m_dateRow->SetActive(false);
    m_eventRow->SetActive(true);
    m_action->SetSprite(kIcons[std::min<std::size_t>(static_cast<std::size_t>(day.action), 3)]);
    m_Label_Event->SetText(m_event);
}

void UI_Aquarium_DataItem::NameVisitor(u32 role, std::string_view name)
{
    if (role == m_visitor)
        m_Label_Event->SetText(Format("[4fe3ff]{0}[-]  {1}", PlainText(name), m_event));
}

/// What happened in the own aquarium, day by day, the newest first.
class UI_Aquarium_Data : public QVNormalWnd {
    WIDGET(SceneObject, m_Btn_Close);
    WIDGET(SceneObject, m_Obj_Content);
    WIDGET(SceneObject, m_Pattern);
    WIDGET(SceneObject, m_empty);

public:
    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    Task<> NameVisitors(std::vector<u32> roles);

    CellList<UI_Aquarium_DataItem> m_rows;
    ProfileRequest m_profile;
};
WINDOW(UI_Aquarium_Data, ui_aquarium_data, ui_aquarium)

void UI_Aquarium_Data::InitWndOnAwake()
{
    engine::OnClick(*m_Btn_Close, {this, &UI_Aquarium_Data::Close});
    m_rows.Make(*m_Obj_Content, *m_Pattern);
}

void UI_Aquarium_Data::OnShowWnd(const UIWndData& wndData)
{
    QVNormalWnd::OnShowWnd(wndData);
    struct Line {
        const FishDayData* m_day;
        bool m_isDate;
    };
    std::vector<Line> lines;
    const auto* days = wndData.Get<std::vector<FishDayData>>();
    const FishDayData* last = nullptr;
    for (std::size_t i = days ? days->size() : 0; i-- > 0; last = &days->at(i)) {
        const FishDayData& day = days->at(i);
        if (!last || last->day != day.day || last->month != day.month || last->year != day.year)
            lines.push_back({&day, true});
        lines.push_back({&day, false});
    }
    m_empty->SetActive(lines.empty());
    m_rows.Show(lines.size(), [&](UI_Aquarium_DataItem& row, int i) {
        const Line& line = lines[static_cast<std::size_t>(i)];
        line.m_isDate ? row.InitData(*line.m_day) : row.InitEvent(*line.m_day);
    });
    std::vector<u32> visitors;
    for (const Line& line : lines)
        if (const u32 role = line.m_day->oldroleid;
            role != 0 && role != ClientPlayer::Singleton().RoleID() && std::ranges::count(visitors, role) == 0)
            visitors.push_back(role);
    m_shown.Run(NameVisitors(std::move(visitors)));
}

/// Asks for one profile after the other. A visitor whose profile does not come stays without a name.
Task<> UI_Aquarium_Data::NameVisitors(std::vector<u32> roles)
{
    for (const u32 role : roles) {
        const double deadline = Clock::SinceStart() + TimedRequest::kPatience;
        bool hasCome = false;
        const auto show = [&](const Shared<OtherPlayerInfo>& visitor) {
            hasCome = true;
            m_rows.Each([&](UI_Aquarium_DataItem& row, int) { row.NameVisitor(visitor->RoleID(), visitor->Name()); });
        };
        m_profile.Ask(role, m_shown(show));
        co_await Until([&] { return hasCome || Clock::SinceStart() > deadline; });
        m_profile.Cancel();
    }
}

} // namespace Modules::UI
