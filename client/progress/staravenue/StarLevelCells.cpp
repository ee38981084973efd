/*
 * Fills the cells of the star avenue's two reward tracks and sends the claims. Both tracks share
 * the code of StarLevelCell, and the subclasses differ only in what GetTrack returns: sprite size,
 * VIP flag and number of items. A cell either stands for a level that can be claimed or previews
 * an important one, and m_Config holds the row that both the display and a later tap work with.
 */
#include "client/progress/staravenue/StarLevelCells.h"

#include "client/config/RowParts.h"
#include "client/config/progress/ActivityTables.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/staravenue/StarLevels.h"
#include "client/role/record/RoleInfoData.h"
#include "client/ui/requests/Refusals.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_CellCommAwardItem)
COMPONENT(UI_CellVipAwardItem)

StarLevelCell::Track UI_CellCommAwardItem::GetTrack() const { return {.m_size = "small"}; }
StarLevelCell::Track UI_CellVipAwardItem::GetTrack() const { return {.m_size = "big", .m_isVip = true, .m_items = 2}; }

void StarLevelCell::InitData(const Row<Item_t_activity_starlight_level>& level)
{
    const ClientActivity& avenue = ClientActivity::Singleton();
    const Track track = GetTrack();
    m_Config = level;
    const bool isClaimed = std::ranges::count(track.m_isVip ? avenue.RedRecord() : avenue.NormalRecord(), level->f_Level) != 0;
    // A VIP reward needs both the level and a non-zero Light. At avenue level 15 without it, the
    // common reward of level 12 is open and the VIP one is locked. A claimed reward counts as open
    // whatever the other values say.
    const bool isOpen = isClaimed || (avenue.Level() >= level->f_Level && (!track.m_isVip || avenue.Light() != 0));
    // Some levels may have no VIP reward. Such a cell shows the lock, even if it is recorded as
    // claimed, and gets no claim callback.
    const bool paysNothing = track.m_isVip && StarLevels::RewardsOf(*level, true).empty();
    m_SpriteState->SetActive(isClaimed && !paysNothing);
    m_SpriteLock->SetActive(!isOpen || paysNothing);
    m_GetButton->SetActive(isOpen && !isClaimed && !paysNothing);
    m_SpriteLevel->SetSprite(isOpen ? "star_level" : "star_level_gray");
    m_SpriteAwardBottom->SetSprite(Format("{0}get_bottom_{1}", isOpen ? "" : "dot_", track.m_size));
    ShowAward(false);
    Callback<SceneObject*> claim;
    if (!paysNothing)
        claim = {this, &StarLevelCell::ClickGetAward};
    // The button is hidden on a locked level, but the bottom sprite still takes the tap, so that
    // ClickGetAward can answer with the reason.
    for (SceneObject* target : {m_GetButton.Get(), &m_SpriteAwardBottom->Object()})
        OnClick(*target, claim);
}

// The level table must not be empty, because ShowAward dereferences the row found here. The road's
// Fill returns before this call if there are no levels.
void StarLevelCell::ShowPreview()
{
    m_Config = StarLevels::NextImportant();
    for (SceneObject* part : {m_SpriteState.Get(), m_SpriteLock.Get(), m_GetButton.Get()})
        part->SetActive(false);
    m_SpriteLevel->SetSprite("star_level");
    m_SpriteAwardBottom->SetSprite(Format("preview_award_bottom_{0}", GetTrack().m_size));
    ShowAward(true);
}

void StarLevelCell::ShowAward(bool isPreview)
{
    std::vector<RewardItemElem> rewards = StarLevels::RewardsOf(*m_Config, GetTrack().m_isVip);
    // The minimum keeps resize from adding blank items: in a VIP cell three rewards are cut to
    // two, while a single one stays single.
    rewards.resize(std::min(rewards.size(), GetTrack().m_items));
    m_AwardRoot->Show(rewards);
    m_LabelLevel->SetText(
        isPreview ? Format(Localization::Get("{0}级奖励预览"), m_Config->f_Level) : std::to_string(m_Config->f_Level));
}

void StarLevelCell::ClickGetAward()
{
    ClientActivity& avenue = ClientActivity::Singleton();
    const bool isVip = GetTrack().m_isVip;
    // The conditions are checked afresh at the tap, since level, privilege and record can have
    // changed after the cell was filled.
    if (Refused(
            {{isVip && avenue.Light() == 0, "您还没有购买贵宾特权"}, {avenue.Level() < m_Config->f_Level, "您的等级不足无法领取"},
                {std::ranges::count(isVip ? avenue.RedRecord() : avenue.NormalRecord(), m_Config->f_Level) != 0,
                    "这个奖励已经领取过了"}}))
        return;
    avenue.GetStarAvenueRewardInfo(m_Config->f_Level, isVip);
}

} // namespace Modules::UI
