/*
 * Shows the gifts of the magic array as icons, then reveals the lucky mark and the button in timed
 * steps. Closing empties the list and then tells the caller.
 */
#include "client/pets/spirits/workshop/UI_MagicArrayReward.h"

#include "client/pets/spirits/workshop/SpiritGifts.h"

namespace Modules::UI {

COMPONENT(UI_MagicArrayReward)

void UI_MagicArrayReward::Show(const std::vector<u16>& magicIDs, Callback<> onClosed)
{
    Rows<Item_t_spirit_magic> gifts;
    // Ids without a table row are dropped here, and the lucky mark goes by what is left: two ids
    // with one unknown count as a single gift.
    for (const u16 id : magicIDs)
        if (const Row<Item_t_spirit_magic> gift = Config_t_spirit_magic::Singleton().GetConfig(id))
            gifts.push_back(gift);
    root->SetActive(true);
    if (!m_rewards.IsMade())
        m_rewards.Make(*m_rewardGrid, *m_rewardPattern);
    m_rewards.Show(gifts.size(), [&](GoodsItemCtrl& icon, int i) { ShowGift(icon, *gifts[i]); });
    // The panel is hidden before the callback, so the callback may show it again.
    btnOK->OnClick(m_life([this, onClosed] {
        Hide();
        onClosed();
    }));
    ActiveLife().Run(Reveal(gifts.size() > 1));
}

// The button appears after 0.35 seconds, or after 0.7 with the lucky mark, which keeps the player
// from closing the panel too early.
Task<> UI_MagicArrayReward::Reveal(bool isCrit)
{
    constexpr float kArrival = 0.35f;
    tsCrit->Object().SetActive(false);
    btnRoot->SetActive(false);
    co_await Seconds(kArrival);
    if (isCrit) {
        tsCrit->Object().SetActive(true);
        tsCrit->SetFactor(0);
        tsCrit->PlayForward();
        co_await Seconds(kArrival);
    }
    btnRoot->SetActive(true);
}

void UI_MagicArrayReward::Hide()
{
    root->SetActive(false);
    if (m_rewards.IsMade())
        m_rewards.Show(0, [](GoodsItemCtrl&, int) {});
}

} // namespace Modules::UI
