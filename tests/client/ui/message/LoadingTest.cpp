/*
 * Follows the loading screen through its runs: the bar, the events at the end, the pictures and
 * the tips. The fixture writes down the names of three events in the order they come, and tests
 * take that record and empty it in one step. UIMessageMgr starts and ends the runs, while a
 * percentage and a flag decide whether the screen closes by itself.
 */
#include <doctest/doctest.h>

#include "client/app/messages/UI_LoadingWnd.h"
#include "client/config/ConfigAssetItem.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/social/friends/ClientFriend.h"
#include "client/social/friends/FriendEvents.h"
#include "client/ui/message/ClientTips.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/UIControls.h"
#include "engine/ui/UITexture.h"
#include "tests/client/ui/DemoInterface.h"

using namespace Modules::UI;

namespace {

struct LoadingGame : DemoInterface {
    Owner m_owner;
    std::string m_heard;

    LoadingGame()
    {
        for (const Event<>& event :
            {MessengerEventDef::FinishLoading, MessengerEventDef::FullLoading, MessengerEventDef::ShowFriendAppltTipWnd})
            Messenger::AddListener(event, m_owner.GetLife()([this, name = std::string(event.m_name)] { m_heard += name + " "; }));
    }
    // Thirty frames count as a second; what is left of a frame is cut off.
    void Seconds(double seconds) { Frames(static_cast<int>(seconds * 30)); }
    static float Bar() { return Find("UI_Loading/m_Bar").Get<UISlider>()->Value(); }
    std::string Heard() { return std::exchange(m_heard, {}); }
};

} // namespace

TEST_CASE("the loading bar never goes back, fills up at the end, and the screen closes")
{
    LoadingGame game;
    ClientFriend::Singleton().IsShowApplyWndFinishLoadingStage = true;
    UIMessageMgr::ShowLoadingWnd(30, true);
    game.Seconds(1);
    // The bar moves at 0.15 a second towards what was asked for. After 2.2 s it would be at 0.33,
    // but it stops at 0.3, and the later request for 20 does not pull it back.
    CHECK(game.Bar() == doctest::Approx(0.15f));
    game.Seconds(1.2);
    UIMessageMgr::ShowLoadingWnd(20, true);
    game.Seconds(0.5);
    CHECK(game.Bar() == doctest::Approx(0.3f));
    CHECK(game.TextOf("UI_Loading/m_lblTips").starts_with("Tip: "));
    // A value of 100 or more fills the bar. The screen is still there after 0.9 s and gone after
    // 1.1 s, and no event may come before that.
    UIMessageMgr::ShowLoadingWnd(120, true);
    game.Seconds(0.9);
    CHECK(UI_LoadingWnd::IsShowing());
    CHECK(game.Heard().empty());
    game.Seconds(0.2);
    CHECK_FALSE(UI_LoadingWnd::IsShowing());
    CHECK_FALSE(game.IsSeen("UI_Loading/m_Root"));
    // The order counts: the finish is told first, then the full bar, then the friend window, which
    // comes because of the flag set at the start.
    CHECK(game.Heard() == "FinishLoading FullLoading ShowFriendAppltTipWnd ");
}

TEST_CASE("a wait that takes too long ends what is loading, and otherwise tells of no end")
{
    LoadingGame game;
    for (const bool isLoading : {false, true}) {
        if (isLoading)
            UIMessageMgr::ShowLoadingWnd(30, true);
        UIMessageMgr::ShowMsgWait(true);
        // 460 frames of 0.1 s are 46 s, long enough for the wait to give up. Only the second pass
        // has a loading screen to end, so only that one hears events, though its bar was asked for
        // just 30.
        for (int frame = 0; frame < 460; ++frame)
            game.Frame(0.1);
        CHECK(game.Heard() == (isLoading ? "FinishLoading FullLoading " : ""));
    }
}

TEST_CASE("a loading screen that shall stay does so until it is told to go")
{
    LoadingGame game;
    UIMessageMgr::ShowLoadingWnd(100, false);
    game.Seconds(1.2);
    // Full but told to stay, the screen no longer counts as showing while its root is still seen.
    // Hiding it then brings the finish, and tells of the full bar once more.
    CHECK(game.Heard() == "FullLoading ");
    CHECK_FALSE(UI_LoadingWnd::IsShowing());
    CHECK(game.IsSeen("UI_Loading/m_Root"));
    UIMessageMgr::HideLoadingWnd();
    CHECK_FALSE(game.IsSeen("UI_Loading/m_Root"));
    CHECK(game.Heard() == "FinishLoading FullLoading ");
}

TEST_CASE("the pictures of the loading screen take turns, also when the next run begins inside the end of the last")
{
    LoadingGame game;
    const UITexture& picture = *game.Find("UI_Loading/m_TxBG").Get<UITexture>();
    int runs = 0;
    Messenger::AddListener(MessengerEventDef::FinishLoading, game.m_owner.GetLife()([&] {
        // The next run starts while HideLoadingWnd is still ending the last. The ending must not
        // clear what the new run has just set up. The fourth end starts nothing, and so the loop
        // stops.
        if (++runs < 4)
            UIMessageMgr::ShowLoadingWnd(10, true);
    }));
    std::vector<const Texture*> shown;
    UIMessageMgr::ShowLoadingWnd(10, true);
    while (runs < 4) {
        // The picture arrives some frames later. The old one has to be gone by then, or this wait
        // would be over at once with the picture of the last run.
        REQUIRE(game.Until([&] { return picture.MainTexture(); }));
        shown.push_back(picture.MainTexture().get());
        UIMessageMgr::HideLoadingWnd();
    }
    CHECK(shown.size() == 4);
    CHECK(shown[0] != shown[1]);
    CHECK(shown[1] != shown[2]);
    CHECK(shown[0] != shown[2]);
}

TEST_CASE("tips come as often as their weight says")
{
    Game game;
    ConfigAssetItem::Singleton().SetConfig(
        "t_tips", "f_TipsID\tf_TipsContent_old\tf_TipsWeight\n1\tone\t1\n2\tnever\t0\n3\tthree\t3\n");
    std::map<std::string, int> drawn;
    for (int i = 0; i < 2000; ++i)
        ++drawn[ClientTips::Singleton().GetTips()];
    CHECK(drawn.size() == 2);
    // The weights are 1, 0 and 3, so one text should come in a quarter of 2000 draws, about 500.
    // The spread is about 19, so limits 150 away leave chance practically no part. Weight 0 must
    // never be drawn, hence two entries.
    CHECK(drawn["one"] > 350);
    CHECK(drawn["one"] < 650);
}
