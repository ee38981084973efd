/*
 * Keeps the amounts of gems and gold, limits them and makes a payment wait for a second press.
 * Derived windows set the limits with SetLimits, read the pot with Offered and put the checks
 * before IsSecondPress. A change of an amount or a box goes through AskAnew and takes back the
 * first press.
 */
#include "client/social/party/rewards/PartyPotWnd.h"

#include "client/role/record/Purse.h"
#include "client/role/room/ClientRoom.h"
#include "client/social/party/ClientParty.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/Refusals.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

void PartyPotWnd::InitWndOnAwake()
{
    constexpr int kStep = 10;
    QVNormalWnd::InitWndOnAwake();
    m_CloseBtn->OnClick({this, &PartyPotWnd::Close});
    m_gems.Bind({.m_plus = &m_Add_AddGemBtn->Object(), .m_input = m_Add_GemInput.Get(), .m_step = kStep});
    m_gold.Bind({.m_plus = &m_Add_AddGoldBtn->Object(), .m_input = m_Add_GoldInput.Get(), .m_step = kStep});
    // The player confirms exactly what is on display, so a change to either amount or either box
    // has to cancel the confirmation.
    for (CountPicker* amount : {&m_gems, &m_gold})
        amount->m_onChange.Add({this, &PartyPotWnd::AskAnew});
    for (UIToggle* box : {m_CheckBoxAddGem.Get(), m_CheckBoxAddGold.Get()})
        box->m_onChange.Add({this, &PartyPotWnd::AskAnew});
}

void PartyPotWnd::SetLimits(const PartyPot& least, const PartyPot& most, const PartyPot& chosen)
{
    m_gems.Set(static_cast<int>(least.m_gem), static_cast<int>(most.m_gem), static_cast<int>(chosen.m_gem));
    m_gold.Set(static_cast<int>(least.m_gold), static_cast<int>(most.m_gold), static_cast<int>(chosen.m_gold));
    AskAnew();
}

PartyPot PartyPotWnd::Offered() const
{
    const PartyPot typed = Typed();
    // An unticked currency counts as 0 although its amount stays typed: 50 gems and 20 gold with
    // only the gold ticked give 0 and 20.
    return {m_CheckBoxAddGem->Value() ? typed.m_gem : 0, m_CheckBoxAddGold->Value() ? typed.m_gold : 0};
}

/* static */ bool PartyPotWnd::CanPay(const PartyPot& offer)
{
    // Both currencies have to suffice; an offer rich in one does not make up for the other.
    const bool canPay = Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gem, offer.m_gem) &&
                        Purse::CheckCurrencyEnough(MallCurrencyType::MallCurrencyType_Gold, offer.m_gold);
    return !Refused({{!canPay, "货币不足!", Tell::Box}});
}

/* static */ bool PartyPotWnd::HasEnoughGuests()
{
    constexpr i32 kFewest = ClientParty::BeginPartyPlayerCount;
    if (std::ssize(ClientRoom::Singleton().CurrRoomInfo().AllPlayer()) >= kFewest)
        return true;
    TellText(Format(Localization::Get("房间人数少于{0}人，不能开启游戏哟!"), kFewest), Tell::Box);
    return false;
}

bool PartyPotWnd::IsSecondPress()
{
    m_SecondaryOKBtn->SetActive(true);
    // The exchange returns the old value: the first press gives false and the next one true. The
    // flag then stays set until AskAnew clears it.
    return std::exchange(m_isClickOK, true);
}

void PartyPotWnd::AskAnew()
{
    m_isClickOK = false;
    m_SecondaryOKBtn->SetActive(false);
}

} // namespace Modules::UI
