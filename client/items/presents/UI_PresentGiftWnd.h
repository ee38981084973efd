#pragma once
#include "client/ui/animation/BackAndForthWindow.h"
#include "client/ui/bricks/CellList.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

struct Item_t_present;

namespace Modules::UI {

/// One present to give: its price, how many the player holds, and a mark that says "give" or "buy".
class UI_GiftWidget : public Component {
    WIDGET(UITexture, m_icon);
    WIDGET(UILabel, m_name);
    WIDGET(UILabel, m_count);
    WIDGET(UILabel, m_popValue); // The price.
    WIDGET(UISprite, m_currency);
    WIDGET(SceneObject, m_btnPresent);
    WIDGET(SceneObject, m_btnBuy);

public:
    void ShowAndReset(Row<Item_t_present> present);
    void RefreshCount();
    Row<Item_t_present> Present() const { return m_data; }

private:
    Row<Item_t_present> m_data;
    ImageSlot m_imgAsset;
};

/// Lists all presents for one receiver.
class UI_PresentGiftWnd : public QVNormalWnd {
    WIDGET(SceneObject, closeUIBtn);
    WIDGET(BackAndForthWindow, m_anim);
    WIDGET(UILabel, m_labelReceiver);
    WIDGET(SceneObject, m_grid1); // Ordinary presents.
    WIDGET(SceneObject, m_grid2); // Love presents.
    WIDGET(SceneObject, m_giftTemplate);

public:
    struct Content {
        u32 ReceiverId = 0;
        std::string ReceiverName;
    };

    static void Create(u32 receiverId, std::string receiverName, UIFlag preID = UIFlag::none);

    void InitWndOnAwake() override;
    void RegisterMessage() override;
    void OnShowWnd(const UIWndData& wndData) override;
    void OnAskedAgain(const UIWndData& wndData) override;

private:
    void SetReceiver(const UIWndData& wndData);
    void OnClickGift(UI_GiftWidget& cell);

    Content m_content;
    CellList<UI_GiftWidget> m_ordinary, m_love;
};

} // namespace Modules::UI
