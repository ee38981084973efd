#include "client/config/room/SceneTables.h"
#include "client/player/record/ClientPlayer.h"
#include "client/room/model/ClientRoom.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/PartyTerms.h"
#include "client/ui/bricks/CountPicker.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIWndBase.h"
#include "engine/physics/Colliders.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Starts another blessing game, whose pot the player pays. The first press of the button asks for a second one.
class UI_Yacht_LoveMoreWnd : public QVNormalWnd {
    WIDGET(UIButton, m_CloseBtn);
    WIDGET(UIButton, m_StartBtn);
    WIDGET(SceneObject, m_SecondaryOKBtn);
    WIDGET(UIToggle, m_CheckBoxAddGem);
    WIDGET(UIToggle, m_CheckBoxAddGold);
    WIDGET(UIInput, m_Add_GemInput);
    WIDGET(UIInput, m_Add_GoldInput);
    WIDGET(UIButton, m_Add_AddGemBtn);
    WIDGET(UIButton, m_Add_AddGoldBtn);
    WIDGET(UILabel, m_LeftTimesTips);

public:
    void InitWndOnAwake() override
    {
        m_CloseBtn->OnClick({this, &UI_Yacht_LoveMoreWnd::Close});
        m_StartBtn->OnClick({this, &UI_Yacht_LoveMoreWnd::OnClickStart});
        Bind(m_gems, *m_CheckBoxAddGem, *m_Add_GemInput, *m_Add_AddGemBtn);
        Bind(m_gold, *m_CheckBoxAddGold, *m_Add_GoldInput, *m_Add_AddGoldBtn);
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        const PartyPot least = PartyPot::Least(), most = PartyPot::Most();
        Show(m_gems, *m_CheckBoxAddGem, least.m_gem, most.m_gem);
        Show(m_gold, *m_CheckBoxAddGold, least.m_gold, most.m_gold);
        m_LeftTimesTips->SetText(
            Format(Localization::Get("剩余游戏次数：{0}/{1}"), ClientParty::Singleton().GameTimes, MaxGameTimes()));
        HideSeconderTips();
    }

private:
    static u32 MaxGameTimes()
    {
        const Row<Item_t_partyroom> terms = Config_t_partyroom::Singleton().FirstRow();
        return terms ? terms->f_GameTimes : 0;
    }

    void Bind(CountPicker& amount, UIToggle& box, UIInput& input, UIButton& more)
    {
        constexpr int kStep = 10;
        amount.Bind({.m_input = &input});
        amount.m_onChange.Add({this, &UI_Yacht_LoveMoreWnd::HideSeconderTips});
        box.m_onChange.Add({this, &UI_Yacht_LoveMoreWnd::HideSeconderTips});
        more.OnClick(m_life([&amount, &input] { input.SetValue(std::to_string(amount.Value() + kStep)); }));
    }

    /// A currency with a least amount has to be paid.
    static void Show(CountPicker& amount, UIToggle& box, u32 least, u32 most)
    {
        amount.Set(static_cast<int>(least), static_cast<int>(most), static_cast<int>(least));
        if (least == 0)
            return;
        box.Set(true);
        if (BoxCollider* collider = box.Object().Get<BoxCollider>())
            collider->SetEnabled(false);
    }

    void HideSeconderTips()
    {
        m_isClickOK = false;
        m_SecondaryOKBtn->SetActive(false);
    }

    void OnClickStart()
    {
        using enum MallCurrencyType;
        constexpr i32 kFewest = ClientParty::BeginPartyPlayerCount;
        const u32 gems = m_CheckBoxAddGem->Value() ? static_cast<u32>(m_gems.Value()) : 0;
        const u32 gold = m_CheckBoxAddGold->Value() ? static_cast<u32>(m_gold.Value()) : 0;
        const ClientPlayer& player = ClientPlayer::Singleton();
        if (Refused({{ClientParty::Singleton().GameTimes >= MaxGameTimes(), "您今日游戏次数已用完", Tell::Box}}))
            return Close();
        if ((gems == 0 && gold == 0) ||
            Refused({{!player.CheckCurrencyEnough(MallCurrencyType_Gem, gems), "货币不足!", Tell::Box},
                {!player.CheckCurrencyEnough(MallCurrencyType_Gold, gold), "货币不足!", Tell::Box}}))
            return;
        if (std::ssize(ClientRoom::Singleton().CurrRoomInfo().AllPlayer()) < kFewest)
            return TellText(Format(Localization::Get("房间人数少于{0}人，不能开启游戏哟!"), kFewest), Tell::Box);
        m_SecondaryOKBtn->SetActive(true);
        if (!std::exchange(m_isClickOK, true))
            return;
        ClientParty::Singleton().SendMsgPartyGameStart(gems, gold);
        Close();
    }

    CountPicker m_gems, m_gold;
    bool m_isClickOK = false;
};
WINDOW(UI_Yacht_LoveMoreWnd, ui_yacht_party_lovemore, ui_select_room)

} // namespace Modules::UI
