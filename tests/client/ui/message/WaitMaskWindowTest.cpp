/*
 * Checks how the wait windows count the calls that raised them and what they do as time passes.
 * Raising and lowering must balance before the mask goes, a long wait brings up further parts or a
 * question, and a forced end clears what was still open. WaitGame runs the clock in tenths of a
 * second, so that long waits take few frames.
 */
#include <doctest/doctest.h>

#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/message/UI_MessageBoxWnd.h"
#include "client/ui/message/UI_MsgWaitWnd.h"
#include "client/ui/message/UI_QVUnforceMsgwaitWnd.h"
#include "engine/scene/Template.h"
#include "tests/client/ui/DemoInterface.h"

using namespace Modules::UI;

namespace {

struct WaitGame : DemoInterface {
    // Whole tenths, with the rest cut off: 2.9 gives 29 frames of 0.1 seconds, while 0.05 would
    // give none.
    void Seconds(double seconds) { Frames(static_cast<int>(seconds * 10), 0.1); }
    // Hides the Frames of the base, since Seconds has to choose how long a frame lasts. A count of
    // zero or less runs nothing.
    void Frames(int count, double each = 1.0 / 30)
    {
        while (count-- > 0)
            Frame(each);
    }
};

} // namespace

TEST_CASE("the wait mask stays up until everybody has been answered, and shows after a while that it waits")
{
    WaitGame game;
    // Three up and two down leave one wait open, so a single further call lowers the mask.
    for (const bool isShow : {true, true, true, false, false})
        UIMessageMgr::ShowMsgWait(isShow);
    CHECK(UI_MsgWaitWnd::IsShowing());
    game.Seconds(2.9);
    CHECK_FALSE(game.IsSeen("UI_MsgWait/m_goPoint"));
    game.Seconds(0.4);
    CHECK(game.IsSeen("UI_MsgWait/m_goPoint"));
    UIMessageMgr::ShowMsgWait(false);
    CHECK_FALSE(UI_MsgWaitWnd::IsShowing());
    UIMessageMgr::ShowMsgWait(false); // one too many is not owed by the next
    UIMessageMgr::ShowMsgWait(true);
    CHECK(UI_MsgWaitWnd::IsShowing());
    CHECK_FALSE(game.IsSeen("UI_MsgWait/m_goPoint"));
    UIMessageMgr::HideMsgWaitImmediate();
    CHECK_FALSE(UI_MsgWaitWnd::IsShowing());
}

TEST_CASE("a wait of 45 seconds asks whether to connect again; what was answered before does not count")
{
    WaitGame game;
    UIMessageMgr::ShowMsgWait(true);
    game.Seconds(44);
    // The count falls to zero here, which ends the first wait after 44 seconds. The next call
    // starts a time of its own.
    UIMessageMgr::ShowMsgWait(false);
    UIMessageMgr::ShowMsgWait(true);
    game.Seconds(30);
    // Raised 30 seconds into the second wait without restarting its time: 30 + 14 = 44 is still
    // silent, and 2 more bring the question.
    WaitMask unanswered;
    game.Seconds(14);
    CHECK_FALSE(UI_MessageBoxWnd::IsShowing());
    game.Seconds(2);
    CHECK_FALSE(UI_MsgWaitWnd::IsShowing());
    CHECK(game.TextOf("UI_MessageBox/m_Content") == "[505050]The connection to the server was lost. Reconnect?\nError:Unknow[-]");

    const WaitMask next;
    unanswered.End(); // it was swept away: the next one is not its to lower
    CHECK(UI_MsgWaitWnd::IsShowing());
}

TEST_CASE("the empty mask keeps touches away and tells of them")
{
    WaitGame game;
    Owner owner;
    int clicks = 0;
    UIMessageMgr::ShowMsgEmptyMask(true, owner.GetLife()([&] { ++clicks; }));
    game.Frames(2);
    game.Touch("UI_MsgWait/m_BoxEmpty");
    CHECK(clicks == 1);
    // Without a callback the earlier one is dropped, although the mask still stands: the next
    // touch leaves clicks at 1.
    UIMessageMgr::ShowMsgEmptyMask(true);
    game.Touch("UI_MsgWait/m_BoxEmpty");
    CHECK(clicks == 1);
    // One call is enough although two raised it: unlike the waits, the empty mask is not counted.
    UIMessageMgr::ShowMsgEmptyMask(false);
    CHECK_FALSE(UI_MsgWaitWnd::IsShowing());
}

TEST_CASE("a wait that scripts ask for ends by itself")
{
    WaitGame game;
    UI_QVUnforceMsgwaitWnd::Show(); // nobody has made the window yet
    CHECK_FALSE(UI_QVUnforceMsgwaitWnd::IsShowing());
    const SceneObject& window =
        Instantiate(*Template::Parse(R"({"name": "wait", "components": [{"kind": "UI_QVUnforceMsgwaitWnd"}],
        "children": [{"name": "m_root", "children": [{"name": "m_points"}]}]})"));
    UI_QVUnforceMsgwaitWnd::Show();
    UI_QVUnforceMsgwaitWnd::Show();
    // Two Shows and one Hide leave one wait open. It is still up after 19.9 seconds and gone by
    // 20.4 without another Hide.
    UI_QVUnforceMsgwaitWnd::Hide();
    game.Seconds(4.9);
    CHECK(window.Child("m_root")->IsActive());
    CHECK_FALSE(window.FindBelow("m_points")->IsActive());
    game.Seconds(15);
    CHECK(window.FindBelow("m_points")->IsActive());
    game.Seconds(0.5);
    CHECK_FALSE(UI_QVUnforceMsgwaitWnd::IsShowing());
    CHECK_FALSE(window.Child("m_root")->IsActive());
}
