#pragma once
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/windows/UI_VagueBackgroundWnd.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "engine/ui/UIInput.h"

enum class eConsumeItemType : int;

namespace Modules::UI {

/// Buys an event's coins, through the goods that t_purchase_channel names for them.
class UI_BuyCoinWnd : public UI_VagueBackgroundWnd {
    WIDGET(UILabel, m_labelPrice);
    WIDGET(UISprite, m_spritePrice);
    WIDGET(GoodsItemCtrl, m_iconItem);
    WIDGET(UILabel, m_description);
    WIDGET(UIInput, m_inputCount);
    WIDGET(SceneObject, m_btnAddCount);
    WIDGET(SceneObject, m_btnReduceCount);
    WIDGET(SceneObject, m_btnConfirm);
    WIDGET(SceneObject, m_btnCancel);

public:
    static void CreateUI(eConsumeItemType itemType);
    /// Opens it with as many coins as the player needs.
    static void Offer(eConsumeItemType itemType, u32 count);

    void InitWndOnAwake() override;
    void OnShowWnd(const UIWndData& wndData) override;

private:
    u64 TotalPrice() const { return u64{m_price} * static_cast<u64>(m_count.Value()); }
    void ShowPrice();
    void OnClickConfirm();
    void Buy();
    void OnBought(u32 count, std::vector<RewardItemElem> rewards);

    eConsumeItemType m_type{};
    u32 m_channelId = 0;
    u32 m_price = 0;
    CountPicker m_count;
};

} // namespace Modules::UI
