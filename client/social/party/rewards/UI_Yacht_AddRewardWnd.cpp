/*
 * Serves two stages with one window: paying into the pot, or starting the first game once the
 * party has begun. OnShowWnd picks the stage and shows the matching button. A payment waits for
 * the server's success event before the window closes, while a start closes it at once. Each
 * refresh of the pot writes the totals again and narrows what may still be added.
 */
#include "client/social/party/ClientParty.h"
#include "client/social/party/rewards/PartyPotWnd.h"
#include "client/ui/requests/Refusals.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// A host adds to the pot of the blessing game before the party begins, and starts the first game afterwards.
class UI_Yacht_AddRewardWnd : public PartyPotWnd {
    WIDGET(UIButton, m_SureBtn);
    WIDGET(UIButton, m_StartBtn);
    WIDGET(SceneObject, m_AddRoot);
    WIDGET(UILabel, m_CurrentGemReward);
    WIDGET(UILabel, m_CurrentGoldReward);

public:
    void InitWndOnAwake() override
    {
        PartyPotWnd::InitWndOnAwake();
        m_SureBtn->OnClick({this, &UI_Yacht_AddRewardWnd::ClickSure});
        m_StartBtn->OnClick({this, &UI_Yacht_AddRewardWnd::ClickStart});
    }

    void RegisterMessage() override
    {
        // ClickSure leaves the window open, so a payment that brings no success event keeps the
        // typed amounts.
        Messenger::AddListener(ClientParty::str_OnPartyAddRewardSuc, m_shown([this] {
            TellKey("设置奖励成功！", Tell::Tip);
            Close();
        }));
        // The typed amounts are handed back, not the offered ones, so a refresh does not wipe an
        // amount whose box is unticked.
        Messenger::AddListener(ClientParty::str_OnRefreshPartyGameReward, m_shown([this] { ShowPot(Typed()); }));
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        PartyPotWnd::OnShowWnd(wndData);
        const ClientParty& party = ClientParty::Singleton();
        // The stage is read only on showing; a party that begins while the window is open does not
        // swap the buttons.
        const bool startsGame = party.IsStartParty && party.IsFirstGame();
        m_SureBtn->Object().SetActive(!startsGame);
        m_AddRoot->SetActive(!startsGame);
        m_StartBtn->Object().SetActive(startsGame);
        ShowPot({});
    }

private:
    /// The amounts cannot lift the pot above its limit.
    void ShowPot(const PartyPot& added)
    {
        const ClientPartyGame& game = ClientParty::Singleton().CurrentPartyGame;
        const PartyPot most = PartyPot::Most();
        m_CurrentGemReward->SetText(std::to_string(game.rewardGem));
        m_CurrentGoldReward->SetText(std::to_string(game.rewardGold));
        // Taking the smaller value keeps the difference from falling below zero: with a limit of
        // 1000, a pot of 300 leaves 700 and a pot of 1200 leaves 0.
        SetLimits(
            {}, {most.m_gem - std::min(most.m_gem, game.rewardGem), most.m_gold - std::min(most.m_gold, game.rewardGold)}, added);
    }

    void ClickSure()
    {
        const PartyPot offer = Offered();
        // A ticked box with amount 0 is not enough, and such a press is dropped without a message.
        // IsSecondPress stands last so that only a payable offer counts as the first press.
        if ((offer.m_gem != 0 || offer.m_gold != 0) && CanPay(offer) && IsSecondPress())
            ClientParty::Singleton().SendMsgAddPartyReward(offer.m_gem, offer.m_gold);
    }

    void ClickStart()
    {
        if (!HasEnoughGuests())
            return;
        // Nothing is added at the start, hence the zeros, and no second press is asked for.
        ClientParty::Singleton().SendMsgPartyGameStart(0, 0);
        Close();
    }
};
WINDOW(UI_Yacht_AddRewardWnd, ui_yacht_party_addreward, ui_select_room)

} // namespace Modules::UI
