/*
 * Runs a solo dance round and what follows it: a prize, or the offer of another paid try. Two
 * tasks meet at the end. The pushed prize sets m_hasWon and starts ShowPrize, which waits, while
 * the settlement starts ShowFinishUI, which sets m_isFinished and then either leaves the rest to
 * ShowPrize or handles the failure itself. A paid try goes through SendMsgDoTest, and the server's
 * start result then launches the next round.
 */
#include "client/pets/catching/ordeal/SpiritOrdealDance.h"

#include "client/config/room/SceneTables.h"
#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/dance/bubble/BubbleDance.h"
#include "client/dance/round/DanceModule.h"
#include "client/dance/round/RoundEnd.h"
#include "client/pets/catching/DanceAgain.h"
#include "client/pets/catching/PaidTry.h"
#include "client/pets/catching/SpiritCatch.h"
#include "client/pets/catching/ordeal/UI_SpiritOrdealRewardWnd.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/protocol/pets/SpriteCatchMessages.h"
#include "client/protocol/room/RoomRoundMessages.h"
#include "client/role/room/ClientRoom.h"
#include "client/room/directors/GameLogic.h"
#include "client/ui/helpers/GameHelper.h"
#include "client/ui/requests/RefusalText.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "engine/ui/Localization.h"

namespace Dance {

using Modules::UI::PayForTry, Modules::UI::TryPrice, Modules::UI::UIManager, Modules::UI::UIMessageMgr;

DANCE_ROUND(SpiritOrdealDance, SpiritOrdeal)

SpiritOrdealDance::SpiritOrdealDance() : ModeDance(eDanceGameMode::SpiritOrdeal, New<BubblePlay>()) {}

/* static */ std::optional<DanceParameter> SpiritOrdealDance::Parameter()
{
    // The room is read afresh on each call, so a further try gets the song and stage that are
    // chosen by then.
    const ClientRoomInfo& room = ClientRoom::Singleton().CurrRoomInfo();
    const Row<Item_t_scene> scene = Config_t_scene::Singleton().GetConfig(static_cast<u32>(room.chooseSceneId));
    const Shared<RoomPlayerData> self = ClientRoom::Singleton().GetSelfRoomData();
    if (!scene || !self)
        return std::nullopt;
    DanceParameter param = DanceParameter::ChosenIn(room, scene, eDanceGameType::SpiritOrdeal);
    // Replaces the list of players with the player's own clone, so nobody else from the room
    // dances along.
    param.DancePlayerDataList = {self->Clone()};
    return param;
}

void SpiritOrdealDance::RegisterMessenger()
{
    ModeDance::RegisterMessenger();
    SpiritCatch::KeepDuring(m_life);
    // An empty prize does not count as a win and leaves the flag alone. The exchange lets just the
    // first real prize through, so a repeated push cannot start a second ShowPrize.
    Messenger::AddListener(MessengerEventDef::PushSpiritOrdealReward, m_life([this](const std::vector<RewardItemElem>& prize) {
        if (!prize.empty() && !std::exchange(m_hasWon, true))
            m_life.Run(ShowPrize(Modules::UI::UnseenRewards(prize)));
    }));
    Messenger::AddListener(ClientSpirit::Str_DoTestRes, {this, &SpiritOrdealDance::OnDoTestRes});
    Messenger::AddListener(ClientRoom::str_CallbackRequestToStartRes, {this, &SpiritOrdealDance::OnStartDanceRes});
}

// ---- The end

void SpiritOrdealDance::OpenSettlementWnd(const Shared<SettlementInfo>&) { m_life.Run(ShowFinishUI()); }

Task<> SpiritOrdealDance::ShowFinishUI()
{
    // The flag is set after this wait, so that the prize window does not open over the closing
    // poses and popups.
    co_await UntilPosesAndPopupsSeen();
    m_isFinished = true;
    // ShowPrize is already waiting for m_isFinished and will end the round.
    if (m_hasWon)
        co_return;
    if (ClientSpirit::Singleton().LeftOrdealCount < 1)
        End();
    else
        OfferAgain();
}

/// However the boxes go, the prize is seen, and ends the round.
Task<> SpiritOrdealDance::ShowPrize(Modules::UI::UnseenRewards prize)
{
    // The prize can arrive while the dance is still going on.
    co_await Until([this] { return m_isFinished; });
    const std::vector<RewardItemElem> items = prize.Take();
    const Modules::UI::OpenOptions options{.data = items};
    co_await UIManager::OpenAsync(UIFlag::ui_spirit_ordeal_reward, options);
    const Ref<Modules::UI::UI_SpiritOrdealRewardWnd> boxes(
        UIManager::GetUIWnd<Modules::UI::UI_SpiritOrdealRewardWnd>(UIFlag::ui_spirit_ordeal_reward));
    // If the window with the boxes could not be opened, the items go straight to the reward
    // window, so the player still sees them.
    if (!boxes)
        Modules::UI::UI_ItemRewardWnd::Create(items);
    // An empty reference also ends the wait, otherwise a missing window would keep the round from
    // ending.
    co_await Until([&] { return !boxes || boxes->IsPrizeShown(); });
    Modules::UI::ItemRewardQueue::AfterSeen({this, &SpiritOrdealDance::End});
}

void SpiritOrdealDance::OfferAgain()
{
    const ClientSpirit& spirits = ClientSpirit::Singleton();
    // Paid tries are counted from zero here too: a DoTestCount of 1 looks the price up at 0.
    const TryPrice price(SundryType::OrdealPrice, spirits.DoTestCount - 1);
    // The end is handed to both the message box and the payment, so that giving up at either step
    // does not leave the player in a finished round.
    const Callback<> end{this, &SpiritOrdealDance::End}, again = m_life([] { ClientSpirit::Singleton().SendMsgDoTest(); });
    GameHelper::ShowMsgBoxWithCurrency(
        Format(
            Localization::Get("很遗憾，本次挑战失败，您还有[ff517a]{0}[-]次付费挑战的机会，是否支付[ff517a]{1}[-]####再次挑战！"),
            spirits.LeftOrdealCount, price.m_amount),
        price.m_currency, m_life([price, again, end] { PayForTry(price, again, end); }), end);
}

void SpiritOrdealDance::End() { AppInterface::GetDanceModule().FinishDance(); }

void SpiritOrdealDance::GoBack() { GameLogic::OrdealDanceBackLoadSpiritCity(); }

// ---- Another try. After the server has agreed, it prepares the next round.

void SpiritOrdealDance::EndAfter(const std::string& reason)
{
    UIMessageMgr::ShowMessageBoxOnlyOK(Modules::UI::RefusalText(reason), {this, &SpiritOrdealDance::End});
}

void SpiritOrdealDance::OnDoTestRes(const GameMsg_S2C_Sprite_DoTestRes& res)
{
    // Success needs no action here, since the start result drives the next step.
    if (res.m_nRes != ESpriteDoTestRes::ESpriteDoTestRes_Success)
        EndAfter(TextOf(res.m_nRes));
}

void SpiritOrdealDance::OnStartDanceRes(ERequestToStartRes res)
{
    if (res != ERequestToStartRes::ERequestToStartRes_Success)
        return EndAfter(TextOf(res));
    const std::optional<DanceParameter> next = Parameter();
    // Without a stage or player the round ends with a message, just as after a refusal.
    if (!next)
        return EndAfter("EChangeDanceInfoRes_WrongScene");
    ClientRoom::Singleton().AllowQuitHalfway(false);
    // Runs on the life of ClientSpirit and not on m_life, because the change of rounds must
    // outlast this one.
    ClientSpirit::Singleton().GetLife().Run(Modules::UI::DanceAgain(eDanceGameMode::SpiritOrdeal, *next));
}

} // namespace Dance
