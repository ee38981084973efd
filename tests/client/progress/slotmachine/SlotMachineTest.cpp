/*
 * Tests the slot machine that is paid for by watching a film. A touch on m_btnGo starts the film,
 * its end sends the request for a spin, the answer turns the reels, and the prize comes up in the
 * reward window. Once that has been closed, the machine rests. DesktopAdvertisements provides the
 * films and has to be installed before the first one is asked for.
 */
#include "client/core/UIFlag.h"
#include "client/platform/ads/DesktopAdvertisements.h"
#include "client/progress/slotmachine/ClientQVNewFunc.h"
#include "client/progress/slotmachine/UI_QVAdsSlotMachine.h"
#include "client/protocol/player/QVNewFuncMessages.h"
#include "client/role/clock/ServerClock.h"
#include "client/ui/windows/PopWndQueue.h"
#include "client/ui/windows/UIManager.h"
#include "client/views/goods/UI_ItemRewardWnd.h"
#include "tests/InGame.h"
#include "world/tour/windows/BagSteps.h"

TEST_CASE("the pictures with which a slot can end come in threes, and each is on the reel")
{
    using Modules::UI::UI_QVAdsSlotMachine;
    using List = std::vector<std::array<int, 3>>;
    CHECK(UI_QVAdsSlotMachine::Combinations("[0,1,2]|[2,2,2]") == List{{0, 1, 2}, {2, 2, 2}});
    // A group that isn't closed is dropped, and so is one with fewer than three numbers.
    CHECK(UI_QVAdsSlotMachine::Combinations("[0,1,2][1") == List{{0, 1, 2}});
    CHECK(UI_QVAdsSlotMachine::Combinations("[1,2]").empty());
    // Numbers off the reel are moved to its nearest end: 7 becomes 2 and -1 becomes 0.
    CHECK(UI_QVAdsSlotMachine::Combinations("[7,-1,1]") == List{{2, 0, 1}});
}

TEST_CASE("a film seen to its end pays for a spin, and a skipped one does not")
{
    InGame game("new");
    DesktopAdvertisements::Install();
    game.Touch("ui_world_up_button/m_slotMachine");
    game.Touch("ui_qv_ads_slot_machine/m_btnGo");
    game.Touch("ui_film/m_btnSkip");
    game.UntilGone("ui_qv_ads_slot_machine");
    // The skipped film must not even have asked for a spin. A look at today's count would not show
    // that.
    CHECK(game.Sent<GameMsg_C2S_UseQVSlotMachine>().empty());

    game.Touch("ui_world_up_button/m_slotMachine");
    game.Touch("ui_qv_ads_slot_machine/m_btnGo");
    // Nobody touches the film this time, so it is gone only when it has run to its end.
    game.UntilGone("ui_film");
    game.UntilShown(UIFlag::ui_item_reward);
    CHECK(ClientQVNewFunc::Singleton().TodaySlotTimes == 1);
    World::TakeReceivedItems(game);
    game.Read("Today: 1/5");
    CHECK_FALSE(InGame::Sees("ui_qv_ads_slot_machine/m_btnGo")); // It rests now.
    CHECK(InGame::Sees("ui_qv_ads_slot_machine/m_FreeTips"));
}

TEST_CASE("the machine wakes by itself when its break is over")
{
    InGame game("new");
    GameMsg_S2C_GetQVSlotMachineInfoRes resting;
    // Lies 8 seconds ahead of the server's clock, so the break is still on when the window opens.
    // The text below stops before the last digit because the seconds are running down.
    resting.m_nLastSlotTime = static_cast<u32>(ServerClock::SavedServerTime() + 8);
    game.Answer<GameMsg_C2S_GetQVSlotMachineInfo>(resting);
    game.Touch("ui_world_up_button/m_slotMachine");
    game.Read("Free in 00:0");
    game.Find("ui_qv_ads_slot_machine/m_btnGo");
}

TEST_CASE("a page that comes up while the reels turn leaves the screen usable, and no other spin begins after it")
{
    InGame game("new");
    DesktopAdvertisements::Install();
    game.Touch("ui_world_up_button/m_slotMachine");
    game.Touch("ui_qv_ads_slot_machine/m_btnGo");
    game.UntilGone("ui_film");
    game.Wait(0.5);
    game.Open(UIFlag::ui_task);
    game.Touch("ui_task/gobackBtn");
    // The place is noted once, because the later taps must land there whatever covers or replaces
    // the button.
    const Vec2 go = game.PlaceOf(game.Find("ui_qv_ads_slot_machine/m_btnGo"));
    // Taps the same place each time the condition is looked at, like an impatient finger. None of
    // these taps may start another film.
    const auto tapUntil = [&](const char* what, const std::function<bool()>& holds) {
        game.Until(what, [&] {
            InGame::Press(go);
            InGame::Release(go);
            return holds();
        });
        CHECK_FALSE(InGame::Sees("ui_film"));
    };
    tapUntil("the prize", [] { return InGame::Sees("ui_item_reward"); });
    // The taps went on until the prize was up. The wait gives a wrongly started film time to
    // appear before the check in tapUntil.
    game.Wait(2);
    tapUntil("the machine's rest", [] { return InGame::Sees("ui_qv_ads_slot_machine/m_btnCannotGo"); });
    game.Wait(1);
    CHECK_FALSE(InGame::Sees("ui_film"));
    CHECK(game.Sent<GameMsg_C2S_UseQVSlotMachine>().size() == 1);
}

TEST_CASE("the machine takes another film after a spin that was refused, and after one that won nothing")
{
    InGame game("new");
    DesktopAdvertisements::Install();
    game.Touch("ui_world_up_button/m_slotMachine");
    const auto watchFilm = [&game] {
        game.Touch("ui_qv_ads_slot_machine/m_btnGo");
        game.UntilGone("ui_film");
    };
    // The first spin is refused and the next two win nothing. None of them opens a reward window,
    // so the machine must become ready without one being closed.
    game.RefuseNext<GameMsg_C2S_UseQVSlotMachine>(5);
    watchFilm();
    game.TouchText("OK");
    GameMsg_S2C_UseQVSlotMachineRes nothing;
    nothing.m_nSlotID = 1;
    // This answer stays in place, so it serves both of the films that follow.
    game.Answer<GameMsg_C2S_UseQVSlotMachine>(nothing);
    watchFilm();
    watchFilm();
    CHECK(game.Sent<GameMsg_C2S_UseQVSlotMachine>().size() == 3);
}

TEST_CASE("the machine rests when its own prize has been seen, not when another reward before it has")
{
    InGame game("new");
    DesktopAdvertisements::Install();
    game.Touch("ui_world_up_button/m_slotMachine");
    game.Touch("ui_qv_ads_slot_machine/m_btnGo");
    game.UntilGone("ui_film");
    // Another reward comes up while the reels still turn, so the machine's own prize has to wait
    // in the queue behind it.
    Modules::UI::UI_ItemRewardWnd::Create({{1, 100, 0}});
    game.UntilShown(UIFlag::ui_item_reward);
    game.Until("the prize behind it", [] { return PopWndQueue::Singleton().IsWaiting(UIFlag::ui_item_reward); });
    const auto closeReward = [&game] {
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_item_reward);
        game.Wait(0.1);
    };
    // Closes the other reward, which must leave the machine as it was. Only the second closing,
    // that of its own prize, may put it to rest.
    closeReward();
    CHECK_FALSE(InGame::Sees("ui_qv_ads_slot_machine/m_btnCannotGo"));
    game.UntilShown(UIFlag::ui_item_reward);
    closeReward();
    CHECK(InGame::Sees("ui_qv_ads_slot_machine/m_btnCannotGo"));
}
