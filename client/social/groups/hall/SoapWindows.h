#pragma once
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

namespace GMClient {
struct GameMsg_S2C_DanceGroup_PickUpSoapRes;
} // namespace GMClient

enum class MallCurrencyType : int;

namespace Modules::UI {

/// One kind of soap with its price and what throwing it brings.
class Cell_ThrowSoapItem : public Component {
    WIDGET(UILabel, titleLbl);
    WIDGET(UITexture, rewardIconTx);
    WIDGET(UILabel, rewardNameLbl);
    WIDGET(UISprite, currencySp);
    WIDGET(UILabel, costLbl);
    WIDGET(UIButton, btnUse);

public:
    int index = 1; // The soap's level.
    SETTINGS(index)

    /// The callback gets the level when the player throws this soap and can do so.
    void InitData(Callback<u8> onThrow);

private:
    ImageSlot m_iconElem;
};

/// In the hot spring the player writes a message and throws it with a soap.
class UI_ThrowSoapWnd : public UI_PopupWnd {
    WIDGET(UILabel, leftCountLbl);
    WIDGET(UIInput, contentInput);
    WIDGETS(Cell_ThrowSoapItem, itemArray, 3);

public:
    static void CreateUI();
    void OnShowWnd(const UIWndData& wndData) override;

private:
    void SendThrowSoap(u8 level);
};

/// Shows a soap that the player has picked up. Its OK button asks the thrower for friendship.
class UI_PickUpSoapWnd : public UI_PopupWnd {
    WIDGET(UISprite, soapIconSp);
    WIDGET(UILabel, tipsLbl);
    WIDGET(UILabel, contentLbl);

public:
    static void CreateUI(const GameMsg_S2C_DanceGroup_PickUpSoapRes& reply);
    void OnShowWnd(const UIWndData& wndData) override;
    void OnClickBtnOk() override;

private:
    u32 m_senderRoleID = 0;
    std::string m_senderName;
};

} // namespace Modules::UI
