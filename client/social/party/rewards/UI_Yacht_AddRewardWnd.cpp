#include "client/player/record/ClientPlayer.h"
#include "client/room/model/ClientRoom.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/PartyTerms.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"

namespace Modules::UI {

/// A host adds to the pot of the blessing game before the party begins, and starts the first game afterwards.
class UI_Yacht_AddRewardWnd : public QVNormalWnd {
    WIDGET(UIButton, m_CloseBtn);
    WIDGET(UIButton, m_SureBtn);
    WIDGET(UIButton, m_StartBtn);
    WIDGET(SceneObject, m_SecondaryOKBtn); // The first press of the button asks for a second one.
    WIDGET(SceneObject, m_AddRoot);
    WIDGET(UILabel, m_CurrentGemReward);
    WIDGET(UILabel, m_CurrentGoldReward);
    WIDGET(UIToggle, m_CheckBoxAddGem);
    WIDGET(UIToggle, m_CheckBoxAddGold);
    WIDGET(UIInput, m_Add_GemInput);
    WIDGET(UIInput, m_Add_GoldInput);
    WIDGET(UIButton, m_Add_AddGemBtn);
    WIDGET(UIButton, m_Add_AddGoldBtn);

public:
    void InitWndOnAwake() override
    {
        m_CloseBtn->OnClick({this, &UI_Yacht_AddRewardWnd::Close});
        m_SureBtn->OnClick({this, &UI_Yacht_AddRewardWnd::ClickSure});
        m_StartBtn->OnClick({this, &UI_Yacht_AddRewardWnd::ClickStart});
        Bind(m_setGemCount, *m_Add_GemInput, *m_Add_AddGemBtn);
        Bind(m_setGoldCount, *m_Add_GoldInput, *m_Add_AddGoldBtn);
        for (UIToggle* box : {m_CheckBoxAddGem.Get(), m_CheckBoxAddGold.Get()})
            box->m_onChange.Add({this, &UI_Yacht_AddRewardWnd::AskAnew});
    }

    void RegisterMessage() override
    {
        Messenger::AddListener(ClientParty::str_OnPartyAddRewardSuc, m_shown([this] {
            TellKey("设置奖励成功！", Tell::Tip);
            Close();
        }));
        Messenger::AddListener(ClientParty::str_OnRefreshPartyGameReward, {m_shown, this, &UI_Yacht_AddRewardWnd::ShowPot});
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        const ClientParty& party = ClientParty::Singleton();
        const bool startsGame = party.IsStartParty && party.IsFirstGame();
        m_SureBtn->Object().SetActive(!startsGame);
        m_AddRoot->SetActive(!startsGame);
        m_StartBtn->Object().SetActive(startsGame);
        for (CountPicker* amount : {&m_setGemCount, &m_setGoldCount})
            amount->Set(0, 0, 0);
        ShowPot();
    }

private:
    void Bind(CountPicker& amount, UIInput& input, UIButton& more)
    {
        constexpr int kStep = 10;
        amount.Bind({.m_input = &input});
        amount.m_onChange.Add({this, &UI_Yacht_AddRewardWnd::AskAnew});
        more.OnClick(m_life([&amount, &input] { input.SetValue(std::to_string(amount.Value() + kStep)); }));
    }

    /// The amounts cannot lift the pot above its limit.
    void ShowPot()
    {
        const ClientPartyGame& game = ClientParty::Singleton().CurrentPartyGame;
        const auto room = [](u32 most, u32 pot) { return static_cast<int>(most - std::min(most, pot)); };
        m_CurrentGemReward->SetText(Format("{0}", game.rewardGem));
        m_CurrentGoldReward->SetText(Format("{0}", game.rewardGold));
        m_setGemCount.Set(0, room(PartyPot::Most().m_gem, game.rewardGem), m_setGemCount.Value());
        m_setGoldCount.Set(0, room(PartyPot::Most().m_gold, game.rewardGold), m_setGoldCount.Value());
        AskAnew();
    }

    void AskAnew()
    {
        m_isClickOK = false;
        m_SecondaryOKBtn->SetActive(false);
    }

    void ClickSure()
    {
        const u32 gem = m_CheckBoxAddGem->Value() ? static_cast<u32>(m_setGemCount.Value()) : 0;
        const u32 gold = m_CheckBoxAddGold->Value() ? static_cast<u32>(m_setGoldCount.Value()) : 0;
        const ClientPlayer& player = ClientPlayer::Singleton();
        if (gem == 0 && gold == 0)
            return;
        if (Refused({{!player.CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, gem), "货币不足!", Tell::Box},
                {!player.CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gold, gold), "货币不足!", Tell::Box}}))
            return;
        m_SecondaryOKBtn->SetActive(true);
        if (std::exchange(m_isClickOK, true))
            ClientParty::Singleton().SendMsgAddPartyReward(gem, gold);
    }

    void ClickStart()
    {
        constexpr i32 kLeast = ClientParty::BeginPartyPlayerCount;
        if (std::ssize(ClientRoom::Singleton().CurrRoomInfo().AllPlayer()) < kLeast)
            return TellText(Format(Localization::Get("房间人数少于{0}人，不能开启游戏哟!"), kLeast), Tell::Box);
        ClientParty::Singleton().SendMsgPartyGameStart(0, 0);
        Close();
    }

    CountPicker m_setGemCount, m_setGoldCount;
    bool m_isClickOK = false;
};
WINDOW(UI_Yacht_AddRewardWnd, ui_yacht_party_addreward, ui_select_room)

} // namespace Modules::UI
