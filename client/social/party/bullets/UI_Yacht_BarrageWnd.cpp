/*
 * Lets a guest type a line for the party's bullet screen and attach one of the gifts on offer.
 * Showing the window loads the gifts and the daily limit into members, and Send relies on both, so
 * OnShowWnd must have run first. Send then picks the gift, checks the limit and the purse, and
 * hands the cleaned text to ClientParty. The window closes when the event for a sent line comes
 * back.
 */
#include "client/core/events/Messenger.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/role/record/Purse.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/PartyTerms.h"
#include "client/ui/bricks/EffectSlot.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// Sends a line to the bullet screen of the party, with or without a gift for the hosts.
class UI_Yacht_BarrageWnd : public QVNormalWnd {
    WIDGET(UIButton, m_CloseBtn);
    WIDGET(UIButton, m_SendBtn);
    WIDGET(UIToggle, m_OpenBarrage);
    WIDGET(SceneObject, m_gifts); // Hosts give nothing to themselves, and see a remark in its place.
    WIDGET(SceneObject, m_hostsRemark);
    WIDGETS(UIToggle, m_BarrageCost, 3);
    WIDGETS(UISprite, spConsume, 3);
    WIDGETS(UILabel, lblCount, 3);
    WIDGET(SceneObject, m_rainbow);
    WIDGET(UIInput, m_TextInput);
    WIDGET(UILabel, m_LeftTimesTips);

public:
    void InitWndOnAwake() override
    {
        m_CloseBtn->OnClick({this, &UI_Yacht_BarrageWnd::Close});
        m_SendBtn->OnClick({this, &UI_Yacht_BarrageWnd::Send});
        // Submitting the input does not send anything. It replaces the typed text with what Send
        // would take from it, so the player sees the masked and shortened line beforehand.
        m_TextInput->m_onSubmit.Add(m_life([this] { m_TextInput->SetValue(Content()); }));
        m_OpenBarrage->m_onChange.Add(m_life([this] { ClientParty::Singleton().IsOpenBulletScreen = m_OpenBarrage->Value(); }));
    }

    void RegisterMessage() override
    {
        // Send leaves the window open, so the typed text stays in place until this event confirms
        // the line.
        Messenger::AddListener(ClientParty::str_SendBulletScreenSuc, m_shown([this] {
            TellKey("发送弹幕成功！", Tell::Tip);
            Close();
        }));
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        const ClientParty& party = ClientParty::Singleton();
        m_OpenBarrage->Set(party.IsOpenBulletScreen, false);
        m_currencylist = PartyGifts();
        for (int index = 0; index < m_BarrageCost.size(); ++index) {
            // Toggles without a gift in the table are hidden. With two gifts in the list, the
            // third toggle goes.
            const bool isOffered = index < std::ssize(m_currencylist);
            m_BarrageCost[index].Object().SetActive(isOffered);
            if (!isOffered)
                continue;
            const CurrencyItem& gift = m_currencylist[static_cast<std::size_t>(index)];
            lblCount[index].SetText(Format("{0}", gift.count));
            spConsume[index].SetSprite(CommonClass::GetCurrencySpriteName(gift.currencyType));
        }
        m_gifts->SetActive(!party.IsPartyOwner());
        m_hostsRemark->SetActive(party.IsPartyOwner());
        m_rainbowAsset.Show(EffectAssetHelp::Subfolder_UI, "UIFX_BulletScreen_001", *m_rainbow);
        const Row<Item_t_partyroom> terms = Config_t_partyroom::Singleton().FirstRow();
        // Without a table row the limit is 0, and Send then refuses any gift, while plain lines
        // still go out.
        m_maxSendGiftTimes = terms ? terms->f_CashGiftTimes : 0;
        m_LeftTimesTips->SetText(Format(Localization::Get("剩余礼金赠送次数：{0}/{1}"), party.CashGiftTimes, m_maxSendGiftTimes));
    }

private:
    /// What the player has typed, cut to the width of a line, with forbidden words masked.
    std::string Content() const
    {
        constexpr i32 MaxCharLength = 60;
        std::string text = m_TextInput->Value(), word;
        // The call is made for its effect on the text, and its result is not needed. It comes
        // before the cut, so the length is measured on the masked text.
        FilterSensitiveWords::IsContainSensitiveWords(text, word);
        return CommonFunc::GetStringByLength(text, MaxCharLength);
    }

    void Send()
    {
        CurrencyItem gift;
        // The loop runs downwards and later hits overwrite earlier ones, so the lowest ticked gift
        // wins: with toggles 0 and 2 on, gift 0 is sent. Hosts have m_gifts hidden and so never
        // attach one, even if a toggle is still on.
        for (int index = m_BarrageCost.size() - 1; index >= 0; --index)
            if (m_gifts->ActiveSelf() && index < std::ssize(m_currencylist) && m_BarrageCost[index].Value())
                gift = m_currencylist[static_cast<std::size_t>(index)];
        // A count of 0 means a plain line, which skips both the limit and the purse.
        const bool isGift = gift.count != 0;
        const bool isPoor = isGift && !Purse::CheckCurrencyEnough(gift.currencyType, gift.count);
        if (Refused({{isGift && ClientParty::Singleton().CashGiftTimes >= m_maxSendGiftTimes, "您今日礼金次数已用完"},
                {isPoor, "货币不足!"}}))
            return;
        // An empty line is dropped without a message, and the window stays open.
        if (const std::string content = Content(); !content.empty())
            ClientParty::Singleton().SendMsgPartyBulletScreen(static_cast<u8>(gift.currencyType), gift.count, content);
    }

    std::vector<CurrencyItem> m_currencylist;
    u32 m_maxSendGiftTimes = 0;
    EffectSlot m_rainbowAsset;
};
WINDOW(UI_Yacht_BarrageWnd, ui_yacht_barrage, ui_select_room)

} // namespace Modules::UI
