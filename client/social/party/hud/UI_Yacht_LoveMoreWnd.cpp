/*
 * Opens with the least pot already chosen and sends a start request once a press of the button has
 * passed its checks. The configured least and greatest pots become the limits of the base class,
 * which keeps the amounts, the ticked boxes and the state of the second press.
 */
#include "client/config/room/SceneTables.h"
#include "client/social/party/ClientParty.h"
#include "client/social/party/rewards/PartyPotWnd.h"
#include "client/ui/requests/Refusals.h"
#include "engine/physics/Colliders.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UILabel.h"

namespace Modules::UI {

/// Starts another blessing game, whose pot the player pays.
class UI_Yacht_LoveMoreWnd : public PartyPotWnd {
    WIDGET(UIButton, m_StartBtn);
    WIDGET(UILabel, m_LeftTimesTips);

public:
    void InitWndOnAwake() override
    {
        PartyPotWnd::InitWndOnAwake();
        m_StartBtn->OnClick({this, &UI_Yacht_LoveMoreWnd::OnClickStart});
    }

    void OnShowWnd(const UIWndData& wndData) override
    {
        PartyPotWnd::OnShowWnd(wndData);
        const PartyPot least = PartyPot::Least();
        if (least.m_gem != 0)
            DemandBox(*m_CheckBoxAddGem);
        if (least.m_gold != 0)
            DemandBox(*m_CheckBoxAddGold);
        // The least pot is passed twice, as the lower limit and as the amount chosen at first.
        SetLimits(least, PartyPot::Most(), least);
        m_LeftTimesTips->SetText(
            Format(Localization::Get("剩余游戏次数：{0}/{1}"), ClientParty::Singleton().GameTimes, MaxGameTimes()));
    }

private:
    static u32 MaxGameTimes()
    {
        const Row<Item_t_partyroom> terms = Config_t_partyroom::Singleton().FirstRow();
        // Without a row the maximum is 0, so even a count of 0 reaches it and OnClickStart
        // refuses.
        return terms ? terms->f_GameTimes : 0;
    }

    /// A currency with a least amount has to be paid.
    static void DemandBox(UIToggle& box)
    {
        box.Set(true);
        // With its collider off the box takes no more taps, so the tick set above stays.
        if (BoxCollider* collider = box.Object().Get<BoxCollider>())
            collider->SetEnabled(false);
    }

    void OnClickStart()
    {
        if (Refused({{ClientParty::Singleton().GameTimes >= MaxGameTimes(), "您今日游戏次数已用完", Tell::Box}}))
            return Close();
        const PartyPot pot = Offered();
        // IsSecondPress comes last because it records the press: one that fails an earlier check
        // does not count as the first.
        if (!HasChosen() || !CanPay(pot) || !HasEnoughGuests() || !IsSecondPress())
            return;
        ClientParty::Singleton().SendMsgPartyGameStart(pot.m_gem, pot.m_gold);
        Close();
    }
};
WINDOW(UI_Yacht_LoveMoreWnd, ui_yacht_party_lovemore, ui_select_room)

} // namespace Modules::UI
