/*
 * Fills a drawer with possible gifts and slides it in and out. Fill makes the list on first use
 * and leaves the choice of rows to the virtual ShowRewards, so the egg drawer differs just in what
 * it lists. One click handler serves both the button and the collider that closes the drawer.
 */
#include "client/pets/spirits/workshop/UI_MagicArrayRewardPreview.h"

#include "client/pets/spirits/workshop/SpiritGifts.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_MagicArrayRewardPreview)
COMPONENT(UI_SpiritHatchRewardPreview)

void UI_MagicArrayRewardPreview::Awake()
{
    for (SceneObject* object : {btnOpen.Get(), closeCollider.Get()})
        engine::OnClick(*object, {this, &UI_MagicArrayRewardPreview::OnClickBtnOpen});
}

void UI_MagicArrayRewardPreview::ShowRewards(CellList<GoodsItemCtrl>& rewards)
{
    const auto& gifts = Config_t_spirit_magic::Singleton().AllRows();
    rewards.Show(gifts.size(), [&](GoodsItemCtrl& icon, int i) { ShowGift(icon, *gifts[static_cast<std::size_t>(i)]); });
}

void UI_MagicArrayRewardPreview::Fill()
{
    if (!m_rewards.IsMade())
        m_rewards.Make(*m_rewardGrid, *m_rewardPattern);
    ShowRewards(m_rewards);
}

void UI_MagicArrayRewardPreview::Show()
{
    Fill();
    // Puts the drawer back to closed at once: the tween is stopped and set to its start, so that
    // the next click plays it forward from there.
    m_isShow = false;
    closeCollider->SetActive(false);
    tpRoot->SetEnabled(false);
    tpRoot->Sample(0, false);
    tpRoot->SetFactor(0);
}

void UI_MagicArrayRewardPreview::OnClickBtnOpen()
{
    // Flag, collider and tween change together; the collider is active just while the drawer is
    // open.
    m_isShow = !m_isShow;
    closeCollider->SetActive(m_isShow);
    tpRoot->Play(m_isShow);
}

void UI_SpiritHatchRewardPreview::Awake()
{
    UI_MagicArrayRewardPreview::Awake();
    // The egg drawer fills itself here, through its own ShowRewards, for the egg in m_nowIndex.
    Show();
}

void UI_SpiritHatchRewardPreview::SetChooseEggIndex(i32 chooseIndex)
{
    m_nowIndex = chooseIndex;
    // Refills the list and leaves the drawer open or closed as it was.
    Fill();
}

void UI_SpiritHatchRewardPreview::ShowRewards(CellList<GoodsItemCtrl>& rewards)
{
    // cmp_equal compares by value whatever the signs of the two types, so a negative index matches
    // no unsigned egg number.
    const Rows<Item_t_spirit_hatch> gifts = Config_t_spirit_hatch::Singleton().RowsWhere(
        [this](const Item_t_spirit_hatch& row) { return std::cmp_equal(row.f_SpiritEgg, m_nowIndex); });
    rewards.Show(gifts.size(), [&](GoodsItemCtrl& icon, int i) { icon.Show(*gifts[i], false, true); });
}

} // namespace Modules::UI
