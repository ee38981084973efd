// The window that stands before a party that has not begun, and the purchase of a yacht.

#include "client/assets/AssetItems.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/room/PartyMessages.h"
#include "client/role/record/Purse.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/PartyTerms.h"
#include "client/ui/bricks/ImageSlot.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/ui/windows/UIManager.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Tells that a party has not begun. It is opened with the party's id, and leads the host to its settings.
class UI_Yacht_EnterWinWnd : public QVNormalWnd {
    WIDGET(UIButton, m_ChangeBtn);
    WIDGET(UIButton, m_CloseBtn);
    WIDGET(UILabel, TipsLabel);
    WIDGET(UILabel, Content);
    WIDGET(UILabel, BtnLabel);

public:
    void InitWndOnAwake() override
    {
        m_CloseBtn->OnClick({this, &UI_Yacht_EnterWinWnd::Close});
        m_ChangeBtn->OnClick({this, &UI_Yacht_EnterWinWnd::ChangeParty});
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        TipsLabel->SetKey("提示");
        Content->SetKey("该派对暂未开启\n请关注开启时间");
        BtnLabel->SetKey("修改房间");
        const std::optional<u32> partyID = wndData.Number<u32>();
        // The button appears only for the player's own party. The test for 0 keeps an absent id
        // from matching an own id that is also 0.
        m_ChangeBtn->Object().SetActive(partyID && *partyID != 0 && *partyID == ClientParty::Singleton().myPartyInfo.m_nPartyID);
    }

private:
    // Ownership is not tested again here, because OnShowWnd hides the button for other parties.
    void ChangeParty()
    {
        UIManager::Open(UIFlag::ui_yacht_createroom, {.data = false});
        Close();
    }
};
WINDOW(UI_Yacht_EnterWinWnd, ui_yacht_enterpartywarn, ui_select_room)

/// Sells the yacht. Its owner pays no more for the room of a party.
class UI_Yacht_BuyYachtWnd : public QVNormalWnd {
    WIDGET(SceneObject, m_Bg);
    WIDGET(UIButton, m_btnClose);
    WIDGET(UIButton, m_BuyBtn);
    WIDGET(UILabel, m_Cost);
    WIDGET(UITexture, m_Texture);

public:
    void InitWndOnAwake() override
    {
        OnClick(*m_Bg, {this, &UI_Yacht_BuyYachtWnd::Close});
        m_btnClose->OnClick({this, &UI_Yacht_BuyYachtWnd::Close});
        m_BuyBtn->OnClick({this, &UI_Yacht_BuyYachtWnd::Buy});
    }

    void RegisterMessage() override
    {
        // The outcome of SendBuyYacht comes back as this event, so Buy itself neither reports
        // success nor closes the window.
        Messenger::AddListener(ClientParty::str_CallBackBuyYacht, {m_shown, this, &UI_Yacht_BuyYachtWnd::OnBought});
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        m_imageBG.Show(*m_Texture, New<ImageAssetItem>(TextureFolders::Str_PartyRoom, "bg_yachtroom_buyroom", true, true));
        const Row<PartyRoomRate> price = PartyPrice(kYachtPrice);
        // Without a price the cost below falls to 0, which would pass for affordable, so the
        // button depends on the row itself and not on the amount.
        m_BuyBtn->SetOn(static_cast<bool>(price));
        // The price is kept so that Buy tests the same amount that the label shows.
        m_yachtCost = price ? price->count : 0;
        m_Cost->SetText(Format("{0}", m_yachtCost));
    }

private:
    void Buy()
    {
        // This test spares a request that the purse cannot cover. It uses the price read when the
        // window was shown, and the request itself carries no price.
        const bool isPoor = !Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, m_yachtCost);
        if (!Refused({{isPoor, "余额不足,无法购买"}}))
            ClientParty::Singleton().SendBuyYacht();
    }

    void OnBought(const GameMsg_S2C_Party_BuyRes& reply)
    {
        // Any code but 0 is a refusal. It is told as a tip and the window stays open, so the
        // player can press again.
        if (reply.m_nMsgCode != 0)
            return TellCode(reply.m_nMsgCode, Tell::Tip);
        // Closing is the handler of the box, so the purchase window stays behind it until the
        // player confirms.
        UIMessageMgr::ShowMessageBoxOnlyOK(
            Localization::Get("购买游艇成功，您可以永久使用游艇房间功能"), {this, &UI_Yacht_BuyYachtWnd::Close});
    }

    // Set on each showing from the price row, or to 0 if there is none.
    u32 m_yachtCost = 0;
    ImageSlot m_imageBG;
};
WINDOW(UI_Yacht_BuyYachtWnd, ui_yacht_buyyacht, ui_select_room)

} // namespace Modules::UI
