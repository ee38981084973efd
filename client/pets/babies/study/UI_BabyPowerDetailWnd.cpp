/*
 * Lists the levels of one ability that bring something new, with the reached ones marked. Create
 * passes a Content through UIManager, and OnShowWnd takes it back out, words the headings by
 * ability and fills one row for each level that is left after filtering.
 */
#include "client/pets/babies/study/UI_BabyPowerDetailWnd.h"

#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(BabyPowerRow)
WINDOW(UI_BabyPowerDetailWnd, ui_baby_power_detail, ui_baby_house)

void BabyPowerRow::Show(const BabyAbilityLevel& level, bool isReached)
{
    const Color color = isReached ? Color{1, 1, 1, 1} : Color{0.6f, 0.6f, 0.65f, 1};
    m_levelText->SetText(Format(Localization::Get("{0}级"), level.m_level));
    m_unlockText->SetText(level.m_unlocks);
    m_levelText->SetColor(color);
    m_unlockText->SetColor(color);
    m_reachedMark->SetActive(isReached);
}

/* static */ void UI_BabyPowerDetailWnd::Create(const Content& content)
{
    UIManager::Open(UIFlag::ui_baby_power_detail, {.data = content});
}

void UI_BabyPowerDetailWnd::InitWndOnAwake()
{
    BabyDialog::InitWndOnAwake();
    m_levels.Make(*m_grid, *m_objTemplate);
}

void UI_BabyPowerDetailWnd::OnShowWnd(const UIWndData& wndData)
{
    using enum EBabyAbilityType;
    BabyDialog::OnShowWnd(wndData);
    const Content* content = wndData.Get<Content>();
    if (!content)
        return Close();
    const bool isLanguage = content->m_type == EBabyAbilityType_Language, isMotion = content->m_type == EBabyAbilityType_Motion;
    m_labelLevel->SetKey(isLanguage ? "语言等级" : isMotion ? "运动等级" : "动手等级");
    m_labelAction->SetKey(isLanguage ? "解锁语言" : isMotion ? "解锁动作" : "解锁时装配方");
    std::vector<BabyAbilityLevel> levels = BabyAbilities::LevelsOf(content->m_type, content->m_sex);
    // This has to come before the rows are shown, because both the row count and the index i refer
    // to the filtered list.
    std::erase_if(levels, [](const BabyAbilityLevel& level) { return level.m_unlocks.empty(); });
    // Compares the level's own number, not i: for a baby at level 3, rows for levels 1 and 3 are
    // bright and one for level 5 is grey.
    m_levels.Show(levels.size(), [&](BabyPowerRow& row, int i) { row.Show(levels[i], levels[i].m_level <= content->m_level); });
}

} // namespace Modules::UI
