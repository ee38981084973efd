/*
 * Shows a god's name, level and progress to the next level. The form without arguments passes on
 * the values of the own group and does nothing without one. Each label and the bar may be absent.
 */
#include "client/social/groups/god/BossExpCtrl.h"

#include "client/config/social/DanceGroupTables.h"
#include "client/social/groups/ClientDanceRegiment.h"

COMPONENT(BossExpCtrl)

void BossExpCtrl::OnRefreshInfo()
{
    if (const Shared<DanceGroupInfo>& group = ClientDanceRegiment::Singleton().CurrDanceGroupInfo())
        OnRefreshInfo(group->BaseInfo.m_nGodId, group->BaseInfo.m_nGodExp, group->BaseInfo.m_nGodLv);
}

void BossExpCtrl::OnRefreshInfo(u32 godId, u32 exp, u16 level)
{
    const Row<Item_t_god> god = Config_t_god::Singleton().GetConfig(godId);
    if (!god)
        return;
    if (levelLbl)
        levelLbl->SetText(std::to_string(level));
    if (nameLbl)
        nameLbl->SetText(god->f_GodName);

    // At the top level it is the way through the last step.
    const Config_t_god_level& levels = Config_t_god_level::Singleton();
    // If the last row is level 10, a god at 10 takes the step from 9 to 10.
    const u32 from = levels.GetConfig(level + 1u) ? level : level - 1u;
    const Row<Item_t_god_level> begin = levels.GetConfig(from), end = levels.GetConfig(from + 1);
    if (!begin || !end)
        return;
    // f_GodExp is a running total: with 500 for this level and 800 for the next, 650 gives 150/300
    // and half a bar. The min keeps gained at 0 when exp lies below the start, where unsigned
    // subtraction would wrap.
    const u32 gained = exp - std::min(exp, begin->f_GodExp), step = end->f_GodExp - begin->f_GodExp;
    if (expLbl)
        expLbl->SetText(Format("{0}/{1}", gained, step));
    if (expBar)
        expBar->Set(step == 0 ? 0 : std::min(static_cast<float>(gained) / static_cast<float>(step), 1.0f));
}
