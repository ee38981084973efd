/*
 * Fills the map of one country, the list of countries and the list of a country's rewards from
 * table rows and from the finished events that ClientIdol knows. The country list hands its choice
 * to the map by a broadcast; the map redraws, keeps the row in m_config and stores its id in the
 * preferences. That same row is passed on to the rewards window when it opens. What is open is
 * worked out in one pass along a sorted list, where each entry decides about the next. Reward rows
 * send a claim and redraw when the message of its success comes back.
 */
#include "client/idol/road/UI_IdolRoad.h"

#include "client/idol/groups/ClientIdol.h"
#include "client/idol/groups/IdolTables.h"
#include "client/idol/road/RoadPictures.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"
#include "client/role/record/OwnSex.h"
#include "client/role/record/RoleInfoData.h"
#include "client/settings/Setting.h"
#include "client/ui/requests/Refusals.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

WINDOW(UI_IdolRoad, ui_idol_road, ui_idol)
WINDOW(UI_IdolRoad_SelectCountry, ui_idol_selectcountry, ui_idol)
WINDOW(UI_IdolRoad_RewardPrevious, ui_idol_rewardprevious, ui_idol)
COMPONENT(CityItem)
COMPONENT(CountryItem)
COMPONENT(ExchargeItem)

namespace {

// CityItem has the same number of footprints in its footList, so the two have to change together.
constexpr u32 kEventsOfCity = 3;
/// The way runs to the right along the lower row, back along the middle one, and to the right again along the upper one.
constexpr Vec3 kCityPlaces[] = {{-173, -216, 0}, {47, -216, 0}, {271, -216, 0}, {474, -124, 0}, {268, -16, 0}, {46, -16, 0},
    {-172, -16, 0}, {-378, 71, 0}, {-172, 180, 0}, {45, 180, 0}, {268, 180, 0}, {486, 180, 0}};

// The count cannot exceed the length of the row's event list, so a city with fewer than
// kEventsOfCity events would never count as finished and would keep the next one dark.
u32 FinishedIn(const Item_t_idolroad_level& level)
{
    const std::vector<u32>& events = level.EventIDList();
    return static_cast<u32>(std::ranges::count_if(events, [](u32 id) { return ClientIdol::Singleton().HasDoneEvent(id); }));
}

/// Whether all events of all its cities are done, so that the next country opens.
bool IsCleared(const Item_t_idolroad_chapter& country)
{
    // A country without cities passes, since all_of is true for an empty list.
    return std::ranges::all_of(country.SortedLevelList(), [](const auto& city) { return FinishedIn(*city) >= kEventsOfCity; });
}

constexpr Setting<u32> kChapter("{0}_IdolRoad_ChapterID", 1, SettingScope::Role);

} // namespace

// ---- Cities

void CityItem::InitItem(const Item_t_idolroad_level& config, u32 finished, bool open)
{
    ShowDarkMode(!open);
    CityName->SetText(config.f_LevelName());
    RefreshFinishdEventCount(finished);
    m_picture.Show(*CityTexture, RoadPicture(config.f_Level_Res));
    // The open state is copied into the handler when the item is filled. A city that opens later
    // therefore answers a click only after refreshIdolRoad has filled it again. A click on a dark
    // city does nothing.
    OnClick(Object(), m_life([row = Row<Item_t_idolroad_level>(&config), open] {
        if (open)
            UIManager::Open(UIFlag::ui_idol_cityevent, {.data = row, .previous = UIFlag::ui_idol_road});
    }));
}

// IsDarkMode reads the state back from the texture's shader name, so the shader has to change here
// together with the colour.
void CityItem::ShowDarkMode(bool showDark)
{
    CityTexture->SetShader(showDark ? GreyShader : "");
    CityTexture->SetColor(showDark ? Color(0.55f, 0.55f, 0.65f) : Color(1, 1, 1));
    m_feet->SetActive(!showDark);
}

void CityItem::RefreshFinishdEventCount(u32 count)
{
    // With a count of 2 the footprints 0 and 1 light up and footprint 2 goes out. A count above
    // the length of the list just lights them all.
    for (int i = 0; i < footList.size(); ++i)
        footList[i].SetActive(static_cast<u32>(i) < count);
}

// ---- The map

/* static */ u32 UI_IdolRoad::ChapterID() { return kChapter.Get(); }
/* static */ void UI_IdolRoad::SetChapterID(u32 id) { kChapter.Set(id); }

void UI_IdolRoad::InitWndOnAwake()
{
    m_background.Show(*BgTexture, Backdrop("idol_road_bg2"));
    m_decoration.Show(*BeautTexture, Backdrop("idol_road_beautiful"));
    m_path.Show(*PathTexture, Backdrop("idol_road_path"));
    OnClick(*BtnBack, {this, &UI_IdolRoad::Close});
    OnClick(*BtnSelectCountry, m_life([this] {
        RedPoint->SetActive(false);
        UIManager::Open(UIFlag::ui_idol_selectcountry, {.previous = UIFlag::ui_idol_road});
    }));
    // The handler captures the window and not the row, so it reads m_config at the click and the
    // rewards belong to the country on the map at that moment.
    OnClick(*BtnPrevious, m_life([this] {
        UIManager::Open(UIFlag::ui_idol_rewardprevious, {.data = m_config, .previous = UIFlag::ui_idol_road});
    }));
    m_cityItemList.Make(*m_cities, *CityItemPrefab);
}

void UI_IdolRoad::OnShowWnd(const UIWndData& wndData)
{
    QVFullScreenWnd::OnShowWnd(wndData);
    // The player has reached the map, so a way back that is still noted must not open a window
    // again on the next return to the city.
    ClientIdol::Singleton().SetWayBack(UIFlag::none);
    // This has to come before the red point is set, because it works out m_hasDoneAllEvent, which
    // isHaveDoneAll takes below.
    refreshIdolRoad(m_config);
    RedPoint->SetActive(ClientIdol::isHaveDoneAll(true, m_hasDoneAllEvent));
}

void UI_IdolRoad::RegisterMessage()
{
    Messenger::AddListener(ClientIdol::Str_RefreshIdolRoad, {m_shown, this, &UI_IdolRoad::refreshIdolRoad});
    // A reward that was fetched can go with a newly finished event, so the same country is drawn
    // again with fresh counts.
    Messenger::AddListener(ClientIdol::Str_GetIdolEventRewardSuccess, m_shown([this] { refreshIdolRoad(m_config); }));
    Messenger::AddListener(ClientIdol::msg_idolBeRemovedGroup, m_shown([] { // Only a group travels here.
        using enum UIFlag;
        UIManager::HideUIWnd({ui_idol_buyenergy, ui_idol_speedup, ui_idol_event_detail, ui_idol_cityevent, ui_idol_rewardprevious,
            ui_idol_selectcountry, ui_idol_road});
    }));
}

// The country is looked for in three steps: the row that was passed in, the id from the
// preferences, then the first row of the table. With an empty table the method returns early and
// leaves the window and m_config as they were.
void UI_IdolRoad::refreshIdolRoad(Row<Item_t_idolroad_chapter> config)
{
    const Config_t_idolroad_chapter& chapters = Config_t_idolroad_chapter::Singleton();
    if (!config)
        config = chapters.GetConfigById(ChapterID());
    if (!config && !chapters.Array.empty()) // The preferences name a country that no longer exists.
        config = &chapters.Array.front();
    if (!config)
        return;
    m_config = config;
    // This runs after the fallbacks, so an id that no longer exists is replaced in the preferences
    // by that of the country really shown.
    SetChapterID(config->f_ChapterID);
    m_hasDoneAllEvent = IsCleared(*config);

    const Rows<Item_t_idolroad_level>& cities = config->SortedLevelList();
    // The first city is open, and each later one depends on the count of the city before it, so
    // the cells must be filled in order. With counts of 3, 3, 1 and 0 the first three cities are
    // open and the fourth is dark.
    bool isOpen = true;
    // The smaller of the two sizes keeps the index inside kCityPlaces; cities beyond the twelve
    // places are not drawn.
    m_cityItemList.Show(std::min(cities.size(), std::size(kCityPlaces)), [&](CityItem& city, int i) {
        const Item_t_idolroad_level& row = *cities[static_cast<std::size_t>(i)];
        const u32 finished = FinishedIn(row);
        city.Object().SetLocalPosition(kCityPlaces[i]);
        city.InitItem(row, finished, isOpen);
        isOpen = finished == kEventsOfCity;
    });
    CountryName->SetText(config->f_ChapterName());
    m_country.Show(*CountryTexture, RoadPicture(config->f_Chapter_Res));
}

// ---- Countries

bool CountryItem::InitItem(const Item_t_idolroad_chapter& config, bool open)
{
    const bool isCleared = IsCleared(config);
    CountryTexture->SetShader(open ? "" : CityItem::GreyShader);
    m_lock->SetActive(!open);
    // The tag follows the country's own events while the lock follows the country before it, so
    // the two are set independently.
    ClearTag->SetActive(isCleared);
    CountryName->SetText(config.f_ChapterName());
    m_picture.Show(*CountryTexture, RoadPicture(config.f_Chapter_Res));
    return isCleared;
}

void UI_IdolRoad_SelectCountry::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    m_background.Show(*BgTexture, Backdrop("idol_road_popwnd"));
    m_countryList.Make(*Grid, *CountryPrefab);
}

void UI_IdolRoad_SelectCountry::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    const auto& chapters = Config_t_idolroad_chapter::Singleton().Array;
    // The window can be shown repeatedly and the callback below adds to the count, so it has to
    // start from zero.
    m_hasOpenChapterCount = 0;
    bool isOpen = true;
    m_countryList.Show(chapters.size(), [&](CountryItem& cell, int i) {
        const Item_t_idolroad_chapter& chapter = chapters[static_cast<std::size_t>(i)];
        m_hasOpenChapterCount += isOpen;
        // InitItem gets the old flag as its argument, and its result becomes the flag for the next
        // country, while opens keeps the old one. If the first country is cleared and the second
        // and third are not, opens is true, true, false and the count ends at 2.
        const bool opens = std::exchange(isOpen, cell.InitItem(chapter, isOpen));
        OnClick(cell.Object(), m_life([this, opens, row = Row<Item_t_idolroad_chapter>(&chapter)] {
            if (!opens)
                return;
            CloseWnd();
            Messenger::Broadcast(ClientIdol::Str_RefreshIdolRoad, row);
        }));
    });
    // The scrolling needs the finished count of open countries, so it comes after the list is
    // filled.
    TweenToTargetPos();
}

void UI_IdolRoad_SelectCountry::TweenToTargetPos()
{
    constexpr i32 kCountriesInRow = 3, kRowsInView = 2, kRowHeight = 250;
    // The division rounds up to whole rows. Seven open countries give (7 + 2) / 3 = 3 rows, one
    // more than fits, so the list moves by 250. Six give 2 rows and nothing moves.
    const i32 rows = (m_hasOpenChapterCount + kCountriesInRow - 1) / kCountriesInRow;
    const Vec3 way(0, static_cast<float>((rows - kRowsInView) * kRowHeight), 0);
    if (rows > kRowsInView)
        ScrollView->SpringTo(ScrollView->Object().LocalPosition() + way, 13);
}

// ---- A country's rewards

void ExchargeItem::Awake()
{
    // The handler reads the members at the click, so registering it once here serves whatever
    // ShowItem fills in later. With too few footprints the player is told so and no request goes
    // out.
    OnClick(*ChargeSprite, m_life([this] {
        if (!Refused({{m_haveFootCount < m_needFootCount, "足迹不足"}}))
            ClientIdol::Singleton().SendMsgIdolRoadReward(m_chapterID, m_needFootCount);
    }));
    Messenger::AddListener(ClientIdol::Str_GetIdolChapterSucess, {this, &ExchargeItem::OnClaimed});
}

void ExchargeItem::ShowItem(
    u32 haveFoot, u32 needFoot, const TableText::RewardItem& from, const TableText::RewardItem& to, u32 chapter)
{
    // RefreshUI looks up the claim by m_chapterID and m_needFootCount, so these must be set before
    // it is called.
    m_chapterID = chapter;
    m_haveFootCount = haveFoot;
    m_needFootCount = needFoot;
    // The count turns red while it falls short: 2 of 5 gives "[ff0000]2/5[-]", and 5 of 5 is
    // black.
    Tip->SetText(Format("[{0}]{1}/{2}[-]", haveFoot < needFoot ? "ff0000" : "000000", haveFoot, needFoot));
    From->ShowItem(from, {.m_count = true});
    To->ShowItem(to, {.m_count = true});
    RefreshUI();
}

void ExchargeItem::RefreshUI()
{
    // The claims are kept by country as a list of the footprint steps already taken. No entry for
    // the country means that nothing has been claimed there.
    const std::vector<u32>* const claimed = ClientIdol::Singleton().IdolRoadInfo.m_daily.m_mapReard.Find(m_chapterID);
    const bool isClaimed = claimed && std::ranges::count(*claimed, m_needFootCount) > 0;
    CanChargeOrNotLabel->SetKey(isClaimed ? "已兑换" : "兑换");
    ChargeSprite->SetActive(!isClaimed);
}

// The message reaches the rows of all steps, so a row reacts only if both country and step are its
// own; otherwise the reward window would open once per row. RefreshUI reads ClientIdol's record,
// which must hold the claim before the message is sent.
void ExchargeItem::OnClaimed(u32 chapter, u32 footprints, const std::vector<RewardItemElem>& rewards)
{
    if (chapter != m_chapterID || footprints != m_needFootCount)
        return;
    RefreshUI();
    Messenger::Broadcast(ClientItem::Str_OnRefreshIdolCoin);
    if (!rewards.empty())
        UI_ItemRewardWnd::Create(rewards);
}

void UI_IdolRoad_RewardPrevious::InitWndOnAwake()
{
    UI_PopupWnd::InitWndOnAwake();
    m_background.Show(*BgTexture, Backdrop("idol_road_popwnd"));
    m_itemList.Make(*Grid, *ItemPrefab);
}

void UI_IdolRoad_RewardPrevious::OnShowWnd(const UIWndData& wndData)
{
    UI_PopupWnd::OnShowWnd(wndData);
    const auto* const data = wndData.Get<Row<Item_t_idolroad_chapter>>();
    // Both checks are needed: the window may be opened without a row, and the map passes a null
    // m_config if it has found no country. The list is then left unfilled.
    if (!data || !*data)
        return;
    const Item_t_idolroad_chapter& chapter = **data;
    // Steps, rewards and costs are parallel lists, joined by index, so all three must be picked
    // for the same sex.
    const std::vector<u32>& steps =
        OwnSex() == Sex_Type::Boy ? chapter.MaleGetRewardConditionList() : chapter.FemaleGetRewardConditionList();
    const auto& rewards = OwnSex() == Sex_Type::Boy ? chapter.MaleRewardList() : chapter.FemaleRewardList();
    const auto& costs = OwnSex() == Sex_Type::Boy ? chapter.MaleExchangeComsumeList() : chapter.FemaleExchangeComsumeList();
    const u32 footprints = ClientIdol::Singleton().GetFinishedEventCountByID(chapter.f_ChapterID);
    Title->SetText(chapter.f_ChapterName());
    // The shortest list sets the number of rows, which keeps the index valid in all three: sizes
    // of 4, 4 and 3 show three rows.
    m_itemList.Show(std::min({steps.size(), rewards.size(), costs.size()}), [&](ExchargeItem& row, int i) {
        const auto step = static_cast<std::size_t>(i);
        row.ShowItem(footprints, steps[step], costs[step], rewards[step], chapter.f_ChapterID);
    });
}

} // namespace Modules::UI
