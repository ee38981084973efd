/*
 * Checks the short messages that come and go by themselves: text tips, the stamp of a purchase,
 * the level-up window and the empty mask. Requests come through UIMessageMgr or a broadcast, and
 * the tests count frames, 30 to the second, to see when something has to be there still and when
 * it has to be gone.
 */
#include <doctest/doctest.h>

#include "client/core/events/MessengerEventDef.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/UIManager.h"
#include "engine/scene/Template.h"
#include "engine/ui/UITexture.h"
#include "tests/client/ui/DemoInterface.h"

using namespace Modules::UI;

TEST_CASE("each tip stays its full time, also one that takes the place of another")
{
    DemoInterface game;
    const auto wait = [&](double seconds) { game.Frames(static_cast<int>(seconds * 30)); };
    UIMessageMgr::ShowMessageTips("one");
    wait(2.1); // 0.2 s to open, 2 s to be read
    CHECK(game.TextOf("UI_MessageTips/m_Conent") == "one");
    UIMessageMgr::ShowMessageTipsById("功能未开放，敬请期待！");
    // The second tip came after 2.1 s, just before the first would have closed. It is still there
    // 2 s later, so its time was counted from its own start; 0.4 s more is past the 2.2 s it has.
    wait(2);
    CHECK(game.TextOf("UI_MessageTips/m_Conent") == "This is coming soon!");
    wait(0.4);
    CHECK_FALSE(game.IsSeen("UI_MessageTips/m_BG"));
    UIMessageMgr::ShowMessageTips("three");
    UIMessageMgr::HideMessageTips();
    CHECK_FALSE(game.IsSeen("UI_MessageTips/m_BG"));
    // Hidden before it had finished opening. The opening must not go on afterwards and bring it
    // back.
    wait(0.4);
    CHECK_FALSE(game.IsSeen("UI_MessageTips/m_BG"));
}

TEST_CASE("the stamp of a purchase counts its time anew when another purchase follows, and hands its picture back")
{
    DemoInterface game;
    const UITexture& picture = *game.Find("UI_MessageTips/txCompleteBuy").Get<UITexture>();
    Messenger::Broadcast(MessengerEventDef::ShowMsgBuyComplete);
    // The picture is loaded over some frames, and the next line needs it, so the test stops here
    // if it does not come.
    REQUIRE(game.Until([&] { return picture.MainTexture(); }));
    CHECK(picture.m_width == picture.MainTexture()->Width());
    // The second purchase comes after 45 frames. After 45 more the stamp still stands, and 10
    // later it is gone, so its time runs from the second call, and the first call's end must not
    // cut it short.
    game.Frames(45);
    Messenger::Broadcast(MessengerEventDef::ShowMsgBuyComplete);
    game.Frames(45);
    CHECK(game.IsSeen("UI_MessageTips/m_BuyRoot"));
    CHECK(picture.MainTexture());
    game.Frames(10);
    CHECK_FALSE(game.IsSeen("UI_MessageTips/m_BuyRoot"));
    CHECK_FALSE(picture.MainTexture());
}

TEST_CASE("a higher level brings its window, an equal or lower one none")
{
    DemoInterface game;
    const auto isAskedFor = [&](UIFlag id) {
        // The window may be open, have failed to load or be waiting for its turn. Any of these
        // shows that it was asked for.
        return UIManager::IsUIShowing(id) || game.Logged(Format("prepare ui failed: {0}", id)) ||
               game.Logged(Format("to pop up: {0}", id));
    };
    for (const u16 level : {7, 6})
        Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, u16{7}, level);
    game.Frames(10);
    CHECK_FALSE(isAskedFor(UIFlag::ui_level_up));
    CHECK_FALSE(ClientPlayer::Singleton().IsShowingLevelUpTips);
    Messenger::Broadcast(ClientPlayer::Str_OnRefreshLevelHandle, u16{7}, u16{8});
    CHECK(ClientPlayer::Singleton().IsShowingLevelUpTips);
    CHECK(game.Until([&] { return isAskedFor(UIFlag::ui_level_up); }, 2));
}

TEST_CASE("the end of a level's effect takes the empty mask along, and only that of an effect")
{
    DemoInterface game;
    SceneObject& tips =
        Instantiate(*Template::Parse(R"({"name": "tips", "components": [{"kind": "UI_Message_TipsWnd"}], "children": [
        {"name": "m_BG"}, {"name": "m_BuyRoot"}, {"name": "levelUpObj"}, {"name": "levelupObj"}]})"));
    // The two children differ by one capital letter: levelUpObj is switched off on waking,
    // levelupObj is the effect that the message destroys.
    CHECK_FALSE(tips.Child("levelUpObj")->IsActive());
    // The first pass has an effect to remove, and the mask goes with it. In the second there is
    // none left, so the mask belongs to somebody else and must stay.
    for (const bool staysUp : {false, true}) {
        UIMessageMgr::ShowMsgEmptyMask(true);
        tips.Send("CloseLevelUpEffect");
        CHECK_FALSE(tips.Child("levelupObj"));
        CHECK(game.IsSeen("UI_MsgWait/m_EmptyMask") == staysUp);
    }
}

TEST_CASE("the message windows are there once, however often they are asked for; what was asked of them before is lost")
{
    DemoInterface game;
    const SceneObject& root = *game.Find("UI_MessageTips").Parent();
    // Counted before one window is destroyed, so that the same number at the end means that
    // exactly one came back.
    const int windows = root.ChildCount();
    Destroy(&game.Find("UI_MessageTips"));
    game.Frames(1);
    UIManager::LoadMsgUI();
    UIMessageMgr::ShowMessageTips("too early");
    // Asked a second time while the first load may still be running; that must not make a second
    // window. The tip asked for in between is not kept for later.
    UIManager::LoadMsgUI();
    REQUIRE(game.Until([] { return UIManager::SingleUIMgr().MessageTipsObj; }));
    game.Frames(5);
    CHECK(root.ChildCount() == windows);
    CHECK_FALSE(game.IsSeen("UI_MessageTips/m_BG"));
}
