/*
 * Draws the star avenue's road: the level and experience bar, the two scrolling reward tracks, the
 * previews, and a model wearing the next featured reward. Fill does all of it from ClientActivity
 * and the sorted level table, and makes the lists on its first run with a non-empty table. The
 * tracks are tied so that they scroll together. m_CurrShowConfig remembers which reward the model
 * wears, which spares rebuilding it on each Fill and tells ShowChild what to dress the child in.
 */
#include "client/progress/staravenue/UI_StarLightRoadCtrl.h"

#include "client/config/OtherSex.h"
#include "client/figures/preview/Framing.h"
#include "client/pets/babies/views/UI_BabyTexture.h"
#include "client/progress/activities/ClientActivity.h"
#include "client/progress/staravenue/StarLevels.h"
#include "client/role/bag/ClientItemData.h"
#include "engine/ui/UIPanel.h"

namespace Modules::UI {

COMPONENT(UI_StarLightRoadCtrl)

namespace {

/// Whose outfit a level's reward is (f_AloneDisplay).
enum ShowType : u16 { None, CommPlayer, VipPlayer, CommBaby, VipBaby };

bool IsVip(const Item_t_activity_starlight_level& level)
{
    return level.f_AloneDisplay == VipPlayer || level.f_AloneDisplay == VipBaby;
}

/// Whoever moves one track sees the same levels of the other.
void TakeAlong(UIWrapContentEx& track, UIWrapContentEx& other)
{
    track.CachedPanel()->m_onClipMove.Add(track.GetLife()([&track, &other] {
        // The tie runs both ways, so the follower's clip moves as well. The check lets only a
        // track that is itself in motion pass its position on, which keeps the two from answering
        // each other.
        if (track.CachedView()->IsMoving())
            other.ScrollTo(track.Scrolled());
    }));
}

void ScrollTo(UIWrapContentHelper& track, u32 level)
{
    UIWrapContentEx& content = track.WrapContent();
    // The end is the furthest offset that still fills the view. With 50 levels of height 100 and a
    // view of 600 it is 4400, so level 10 scrolls to 1000 and level 48 to 4400. If all levels fit
    // into the view the value is negative, and it is raised to 0 because std::clamp needs an upper
    // bound no lower than the lower one.
    const auto end = static_cast<float>(StarLevels::All().size()) * static_cast<float>(track.cellHeight) - content.ViewLength();
    content.ScrollTo(std::clamp(static_cast<float>(level) * static_cast<float>(track.cellHeight), 0.0f, std::max(end, 0.0f)));
}

} // namespace

void UI_StarLightRoadCtrl::Awake()
{
    OnClick(*m_changeSex, m_life([this] { ShowChild(OtherSex(m_CurrBabySex)); }));
}

void UI_StarLightRoadCtrl::Show()
{
    Fill();
    // With an empty table Fill returns before it makes the lists, and there is nothing to scroll.
    if (m_ListCommItem.IsMade())
        ScrollToUnclaimed();
}

void UI_StarLightRoadCtrl::Fill()
{
    const ClientActivity& avenue = ClientActivity::Singleton();
    const Rows<Item_t_activity_starlight_level> levels = StarLevels::All();
    const auto next = std::ranges::find_if(levels, [&](const auto& row) { return row->f_Level > avenue.Level(); });
    // The target is the experience of the first level above the player's. At the top the last
    // level's figure stays, and the cap below keeps the text from running past it: 350 of 200
    // reads "200/200".
    const u32 needed = levels.empty() ? 0 : (next == levels.end() ? levels.back() : *next)->f_StarlightExp;
    const u32 exp = std::min(needed, avenue.Exp());
    m_LabelLevel->SetText(std::to_string(avenue.Level()));
    m_LabelExp->SetText(Format("{0}/{1}", exp, needed));
    // A target of 0 shows a full bar and avoids a division by zero.
    m_SliderLevel->Set(needed == 0 ? 1 : static_cast<float>(exp) / static_cast<float>(needed));
    if (levels.empty())
        return;
    m_PreviewCommAwardItem->ShowPreview();
    m_PreviewVipAwardItem->ShowPreview();

    const auto fill = [](StarLevelCell& cell, int level) {
        // The list counts from 0 in the sorted table, so cell 0 is the lowest level.
        cell.InitData(StarLevels::All().at(static_cast<std::size_t>(level)));
    };
    // Done once only, as a second pass would add the scroll listeners again. Later calls just
    // refresh the cells.
    if (!m_ListCommItem.IsMade()) {
        m_ListCommItem.Make(*m_WrapContentComm, Template::Of(*m_commPattern), m_life(fill));
        m_ListVipItem.Make(*m_WrapContentVip, Template::Of(*m_vipPattern), m_life(fill));
        TakeAlong(m_WrapContentComm->WrapContent(), m_WrapContentVip->WrapContent());
        TakeAlong(m_WrapContentVip->WrapContent(), m_WrapContentComm->WrapContent());
        m_ListCommItem.Show(levels.size());
        m_ListVipItem.Show(levels.size());
    }
    m_ListCommItem.Refresh();
    m_ListVipItem.Refresh();
    ShowModel();
}

void UI_StarLightRoadCtrl::ScrollToUnclaimed()
{
    ScrollTo(*m_WrapContentComm, ClientActivity::Singleton().GetCommUnreceived());
    ScrollTo(*m_WrapContentVip, ClientActivity::Singleton().GetVipUnreceived());
}

// Redraws the cells and moves to the unclaimed rewards, but leaves the experience bar, the
// previews and the model alone; those need Fill.
void UI_StarLightRoadCtrl::RefreshPanel()
{
    m_ListCommItem.Refresh();
    m_ListVipItem.Refresh();
    ScrollToUnclaimed();
}

/// Shows the reward of the next featured level on the player's avatar or on a child. Above the last one it keeps that one's.
void UI_StarLightRoadCtrl::ShowModel()
{
    Row<Item_t_activity_starlight_level> featured;
    for (const Row<Item_t_activity_starlight_level>& level : StarLevels::All())
        if (level->f_AloneDisplay != None)
            if (featured = level; level->f_Level > ClientActivity::Singleton().Level())
                break;
    // The model is left as it is while the featured level stays the same, so a refresh doesn't
    // switch a child back to the girl.
    if (!featured || featured == m_CurrShowConfig)
        return;
    // Must be set before ShowChild, which reads the reward from it.
    m_CurrShowConfig = featured;
    const bool isVip = IsVip(*featured);
    const bool isForBaby = featured->f_AloneDisplay == CommBaby || featured->f_AloneDisplay == VipBaby;
    m_SpriteCommArrows->SetActive(!isVip);
    m_SpriteVipArrows->SetActive(isVip);
    m_changeSex->SetActive(isForBaby);
    if (isForBaby)
        return ShowChild(Sex_Type::Girl);
    // The same holder may have shown a child before, so that preview is left before the player's
    // own figure appears.
    UI_BabyTexture::LeavePreview(*m_CharacterCtr);
    m_CharacterCtr->ShowSelf();
    PreviewHolder::Items pieces;
    // Rewards that aren't equipment can't be worn and are skipped. The pieces put on are
    // collected, because ViewWorn needs them as well as the figure.
    for (const RewardItemElem& reward : StarLevels::RewardsOf(*featured, isVip))
        if (const auto item = ClientItemData::CreateItem(reward.m_nItemID); item && item->IsEquip())
            m_CharacterCtr->TryOn(pieces.emplace_back(item));
    ViewWorn(*m_CharacterCtr, pieces);
}

// Also called by the button for the other sex, so it looks up the rewards again: they come from a
// different column for each sex. m_CurrShowConfig has to hold a row.
void UI_StarLightRoadCtrl::ShowChild(Sex_Type sex)
{
    std::vector<u32> clothes;
    for (const RewardItemElem& reward : StarLevels::RewardsOf(*m_CurrShowConfig, IsVip(*m_CurrShowConfig), sex))
        if (const auto item = ClientItemData::CreateItem(reward.m_nItemID); item && item->IsEquip())
            clothes.push_back(reward.m_nItemID);
    UI_BabyTexture::ShowChildIn(*m_CharacterCtr, sex, clothes);
    m_CurrBabySex = sex;
    m_SpriteChangeSex->SetSprite(sex == Sex_Type::Girl ? "babySex_Boy" : "babySex_Girl"); // It shows the other child.
}

void UI_StarLightRoadCtrl::Hide()
{
    m_CharacterCtr->Clear();
    UI_BabyTexture::LeavePreview(*m_CharacterCtr);
    m_changeSex->SetActive(false);
    // Forgetting the row makes the next ShowModel build the figure again, even for the same level,
    // since the holder has just been cleared.
    m_CurrShowConfig = {};
}

} // namespace Modules::UI
