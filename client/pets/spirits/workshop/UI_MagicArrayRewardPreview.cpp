#include "client/pets/spirits/workshop/UI_MagicArrayRewardPreview.h"

#include "client/pets/spirits/workshop/SpiritGifts.h"
#include "engine/ui/UITouch.h"

namespace Modules::UI {

COMPONENT(UI_MagicArrayRewardPreview)

void UI_MagicArrayRewardPreview::Awake()
{
    for (SceneObject* object : {btnOpen.Get(), closeCollider.Get()})
        engine::OnClick(*object, {this, &UI_MagicArrayRewardPreview::OnClickBtnOpen});
}

void UI_MagicArrayRewardPreview::Show()
{
    const auto& gifts = Config_t_spirit_magic::Singleton().AllRows();
    if (!m_rewards.IsMade())
        m_rewards.Make(*m_rewardGrid, *m_rewardPattern);
    m_rewards.Show(gifts.size(), [&](GoodsItemCtrl& icon, int i) { ShowGift(icon, *gifts[static_cast<std::size_t>(i)]); });
    m_isShow = false;
    closeCollider->SetActive(false);
    tpRoot->SetEnabled(false);
    tpRoot->Sample(0, false);
    tpRoot->SetFactor(0);
}

void UI_MagicArrayRewardPreview::OnClickBtnOpen()
{
    m_isShow = !m_isShow;
    closeCollider->SetActive(m_isShow);
    tpRoot->Play(m_isShow);
}

} // namespace Modules::UI
