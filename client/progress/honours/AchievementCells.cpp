/*
 * Fills the cells that show achievements: a chain with its completed steps, a single achievement,
 * a celebration card and a profile's strip of groups. ShowUI draws the data it is given; the
 * chain's cell also asks ClientHonor for the rest of its chain and registers a red dot. The strip
 * gathers its points in one way for the player and in another for other roles, and both ways end
 * in ResetAchievement, which makes the cells and adds up the total.
 */
#include "client/progress/honours/AchievementCells.h"

#include <numeric>

#include "client/assets/AssetItems.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/progress/honours/ClientHonor.h"
#include "client/reddots/LittleRedPoint.h"
#include "client/settings/ClientSetting.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_Cell_AchievementItem)
COMPONENT(UI_AchievementEventItem)
COMPONENT(UI_AchievementAchieveItem)
COMPONENT(UI_Cell_Achievement)
COMPONENT(UIInfoCtrl_Achievement)

namespace {

// Makes a new asset item on each call and gives it to the caller, which passes it on to an
// ImageSlot.
Own<ImageAssetItem> IconOf(std::string_view name) { return New<ImageAssetItem>(TextureFolders::Str_AchievementIcon, name); }

// Month and day are padded to two digits, so the fifth of March ends in 03-05.
std::string DateText(u32 seconds)
{
    const DateTime date = CommonFunc::ConvertIntDateTime(seconds);
    return Format("{0}-{1:D2}-{2:D2}", date.Year(), date.Month(), date.Day());
}

// A goal of 0 counts as full, which avoids a division by zero. The casts keep the fraction: 30 of
// 120 gives 0.25, where whole numbers would give 0. Progress beyond the goal gives more than 1, as
// nothing is capped here.
float ShareOf(const AchievementItemInfo& data)
{
    return data.config->f_Value == 0 ? 1 : static_cast<float>(data.info.m_nProcess) / static_cast<float>(data.config->f_Value);
}

// A title is optional. Without a row for its ID the node is hidden and the label keeps its old
// text. The row's colour serves as the format string, so it needs a place for the name.
void ShowTitleOf(const AchievementItemInfo& data, SceneObject& node, UILabel& label)
{
    const Row<Item_t_title> title = Config_t_title::Singleton().GetConfig(data.config->f_TitleID);
    node.SetActive(bool(title));
    if (title)
        label.SetText(Format(title->f_TitleColor, title->f_TitleName()));
}

} // namespace

// ---- A chain

void UI_Cell_AchievementItem::Awake() { OnClick(*itemBtn, {this, &UI_Cell_AchievementItem::OpenChain}); }

void UI_Cell_AchievementItem::ShowUI(const AchievementItemInfo& data)
{
    // Stored first, because the red dot's check and the tap read it later, long after data may be
    // gone.
    m_currConfig = data.config;
    const ClientHonor& honours = ClientHonor::Singleton();
    const ClientHonor::AchievementList chain = honours.GetAchievementItemInfoListByEvent(m_currConfig->f_AchieveEvent);
    const Shared<AchievementItemInfo> step = honours.GetNeedShowAchItemInfoByType(m_currConfig->f_AchieveEvent);
    const auto done = std::ranges::count_if(chain, [](const auto& entry) { return entry->IsCompleted(); });
    // There may be no step to show for the chain; the name then comes from the row that was passed
    // in.
    nameLbl->SetText(step ? step->config->f_AchieveName() : m_currConfig->f_AchieveName());
    stepLbl->SetText(Format("{0}/{1}", done, chain.size()));
    // 3 done of 12 fill a quarter of the bar. An empty chain gives 0 and isn't divided by.
    progressBar->Set(chain.empty() ? 0 : static_cast<float>(done) / static_cast<float>(chain.size()));
    m_icon.Show(*iconTex, IconOf(m_currConfig->f_EventRes));
    Object().SetActive(true);
    // exchange returns the old value, so only the first ShowUI registers the cell. Later calls may
    // bring another chain without registering again.
    if (!std::exchange(m_hasRedDot, true))
        LittleRedPointManager::Singleton().Register(this);
}

std::vector<ILittleRedPoint*> UI_Cell_AchievementItem::GetLittleRedPoint()
{
    // Reads m_currConfig when the check runs and not when the dot is made, so one dot follows the
    // cell from chain to chain.
    const auto isNew = [this] {
        return m_currConfig && ClientSetting::Singleton().CheckIsNewAchievement(m_currConfig->f_AchieveEvent);
    };
    return {LittleRedPoint::Create(eFuncOpenKey::Honor, *Object().Get<UIWidget>(), isNew)};
}

void UI_Cell_AchievementItem::OpenChain()
{
    // Uses the event as its key, the same one that the red dot's check asks for.
    ClientSetting::Singleton().DeleteAchievementStatus(m_currConfig->f_AchieveEvent);
    UIManager::Open(UIFlag::ui_achievement_event, {.data = m_currConfig});
}

// ---- An achievement

void UI_AchievementEventItem::ShowUI(const AchievementItemInfo& data)
{
    m_icon.Show(*iconTex, IconOf(data.config->f_EventRes));
    nameLbl->SetText(data.config->f_AchieveName());
    descLbl->SetText(data.config->f_AchieveDescribe());
    pointLbl->SetText(std::to_string(data.config->f_PointReward));
    ShowTitleOf(data, *titleNode, *titleLbl);
    // Bar and date exclude each other: the bar shows until completion, the date after it. Both are
    // filled below in either case.
    slider->Object().SetActive(!data.IsCompleted());
    timeLbl->Object().SetActive(data.IsCompleted());
    timeLbl->SetText(DateText(data.info.m_nCompleteTime));
    barLbl->SetText(Format("{0}/{1}", data.info.m_nProcess, data.config->f_Value));
    slider->Set(ShareOf(data));
    Object().SetActive(true);
}

void UI_AchievementAchieveItem::ShowUI(const AchievementItemInfo& data)
{
    m_icon.Show(*iconTex, IconOf(data.config->f_EventRes));
    nameLbl->SetText(data.config->f_AchieveName());
    descLbl->SetText(data.config->f_AchieveDescribe());
    pointLbl->SetText(std::to_string(data.config->f_PointReward));
    ShowTitleOf(data, *titleNode, *titleLbl);
    // The date is shown without a check, so this card expects an achievement that is already
    // completed.
    timeLbl->SetText(DateText(data.info.m_nCompleteTime));
    Object().SetActive(true);
}

// ---- A profile's strip

void UI_Cell_Achievement::ShowUI(const PernalShowAchievementItem& data, u32 points)
{
    m_icon.Show(*iconTex, IconOf(Format("achievement_p_{0}", data.typeIndex)));
    achNameLbl->SetText(data.name);
    valLbl->SetText(std::to_string(points));
    Object().SetActive(true);
}

void UIInfoCtrl_Achievement::ResetMine()
{
    ClientHonor& honours = ClientHonor::Singleton();
    // Runs before the loop, which reads per_AchievementItemList.
    honours.InitAchievementItemList();
    std::vector<u32> points;
    for (const PernalShowAchievementItem& group : honours.per_AchievementItemList)
        points.push_back(honours.CalAchievementPointByType(group.typeIndex));
    ResetAchievement(honours.per_AchievementItemList, points);
}

void UIInfoCtrl_Achievement::ResetOther(const std::vector<u32>& completedIds)
{
    std::vector<PernalShowAchievementItem> groups;
    u32 total = 0;
    ClientHonor::SetOtherRoleAchDataList(completedIds, groups, total);
    std::vector<u32> points;
    // These groups bring their own totals, whereas ResetMine has to ask ClientHonor for each one.
    for (const PernalShowAchievementItem& group : groups)
        points.push_back(group.totalPoint);
    ResetAchievement(groups, points);
}

void UIInfoCtrl_Achievement::ResetAchievement(
    const std::vector<PernalShowAchievementItem>& groups, const std::vector<u32>& points)
{
    // The cells are made on the first call and kept, so showing another profile fills the same
    // list again.
    if (!m_CellAchievementList.IsMade())
        m_CellAchievementList.Make(*m_grid, *m_template);
    // Both lists are read at the same index, so points needs an entry for each group. The two
    // callers keep this by adding one per group, in order.
    m_CellAchievementList.Show(groups.size(), [&](UI_Cell_Achievement& cell, int i) {
        cell.ShowUI(groups[static_cast<std::size_t>(i)], points[static_cast<std::size_t>(i)]);
    });
    // Groups with 40, 0 and 25 points give 65, and no groups give 0. The start value u32{0} also
    // sets the type of the sum.
    m_LabelAchievement->SetText(
        Format("{0}: {1}", Localization::Get("成就"), std::accumulate(points.begin(), points.end(), u32{0})));
}

} // namespace Modules::UI
