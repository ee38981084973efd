#pragma once
#include "client/items/presents/UI_GiftConfirmWnd.h"
#include "engine/ui/UISprite.h"

namespace Modules::UI {

/// Buys presents that the player lacks, and gives them as soon as the purchase has succeeded.
class UI_ConfirmBuyGiftwnd : public UI_GiftConfirmWnd {
    WIDGET(UILabel, m_labelPrice);
    WIDGET(UISprite, m_spritePrice);

private:
    int MaxCount() const override;
    void OnCountChanged() override;
    void OnConfirm(Row<Item_t_present> present, u32 receivedId, u32 count) override;
};

} // namespace Modules::UI
