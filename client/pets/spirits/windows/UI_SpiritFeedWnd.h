#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

class UI_SpiritFeedWnd;

/// A kind of food: to give while the player has some, else to buy.
class UI_Cell_FeedItem : public Component {
    WIDGET(UILabel, lblName);
    WIDGET(UILabel, lblCount);
    WIDGET(UILabel, lblExplain);
    WIDGET(UIButton, btnUse);
    WIDGET(UIButton, btnBuy);
    WIDGET(UITexture, txIcon);

public:
    void Show(u32 itemID, UI_SpiritFeedWnd& feedWnd);

private:
    ImageSlot m_icon;
};

/// Feeds the spirit that it is opened for.
class UI_SpiritFeedWnd : public UI_PopupWnd {
    WIDGETS(UI_Cell_FeedItem, items, 3);

public:
    struct SpiritFeedingExData {
        bool isFold = true; // The spirits' window shows its list.
        std::string spiritStrID;
    };

    void OnShowWnd(const UIWndData& wndData) override;
    void RegisterMessage() override;
    void UseFood(u32 itemID);
    void BuyFood(u32 itemID);

private:
    void InitData();

    SpiritFeedingExData m_exData;
};

} // namespace Modules::UI
