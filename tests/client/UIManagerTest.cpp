/*
 * Drives the window manager through opening, hiding, replacing and closing windows, with small
 * test windows standing in for identifiers of the game. Data passed to a show call ends up in the
 * window's text, which gets a mark when the window becomes ready, while a listener on the message
 * bus writes down what opens and closes. The tests ask for a window, run frames until the manager
 * counts it as showing, and then look at its object, which may still be inactive.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/core/QVGameEvent.h"
#include "client/items/ItemRewardQueue.h"
#include "client/ui/QVUIRoot.h"
#include "client/ui/UIManager.h"
#include "engine/ui/UIPanel.h"

namespace Modules::UI {

namespace {

/// Windows of identifiers that no window of the game answers yet are made from their widgets.
template <class Base, UIFlag Id>
struct TestWnd : Base {
    bool m_waits = false;
    std::string m_data;
    UIFlag GetUIFlag() const override { return Id; }
    void OnShowWnd(const UIWndData& wndData) override
    {
        Base::OnShowWnd(wndData);
        // A window shown without a string keeps the text it had.
        if (const std::string* text = wndData.template Get<std::string>())
            m_data = *text;
        if (m_data == "wait")
            this->SetReadyShow(false);
    }
    // One mark is added per call, so "wait!" proves that the window became ready exactly once.
    void OnReadShow() override { m_data += "!"; }
};

using TestMapWnd = TestWnd<QVNormalWnd, UIFlag::ui_world_map>;
using TestFixWnd = TestWnd<QVNormalWnd, UIFlag::ui_fix_name>;
using TestFullWnd = TestWnd<QVFullScreenWnd, UIFlag::ui_world_chat_ctrl>;
WINDOW(TestMapWnd, ui_world_map)
WINDOW(TestFixWnd, ui_fix_name)
WINDOW(TestFullWnd, ui_world_chat_ctrl)

struct Heard : Owner {
    std::string m_events;
    Heard()
    {
        // Writes a sign and the identifier: "+ui_world_map -ui_world_map " is one opening followed
        // by one closing.
        Messenger::AddListener(MessengerEventDef::RecordShowingUIInRoom, {m_life, [this](UIFlag id, bool shows) {
                                   m_events += Format("{0}{1} ", shows ? "+" : "-", id);
                               }});
    }
};

TestMapWnd* Map() { return UIManager::GetUIWnd<TestMapWnd>(UIFlag::ui_world_map); }

} // namespace

TEST_CASE("a window opens with its data, waits until it is ready, and is gone when closed")
{
    Game game;
    Heard heard;
    UIManager::ShowUISync(UIFlag::ui_world_map, std::string("wait"));
    REQUIRE(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_world_map); }));
    game.Frames(2);
    CHECK(heard.m_events == "+ui_world_map ");
    // The manager already counts the window as showing, but its object stays inactive until
    // SetReadyShow(true).
    CHECK_FALSE(Map()->Object().ActiveSelf());
    Map()->SetReadyShow(true);
    game.Frames(1);
    CHECK(Map()->Object().IsActive());
    CHECK(Map()->m_data == "wait!");

    // The reference goes empty with its window, so it can be tested after Close, when a plain
    // pointer would dangle.
    const Ref<UIWndBase> wnd(Map());
    wnd->Close();
    CHECK_FALSE(wnd);
    CHECK(heard.m_events == "+ui_world_map -ui_world_map ");
    CHECK_FALSE(UIManager::GetUIWnd(UIFlag::ui_world_map));
    game.Frames(2);
}

TEST_CASE("the window named to be hidden closes only when the new one is there, and the new one lies above the rest")
{
    Game game;
    UIManager::ShowUISync(UIFlag::ui_world_map);
    UIManager::ShowUISync(UIFlag::ui_fix_name);
    REQUIRE(game.Until([] { return UIManager::GetAllShowingUI().size() == 2; }));
    game.Frames(1);
    const int under = QVWnd::GetUIMaxDepth(Map()->Object());
    CHECK(under > 0);
    CHECK(QVWnd::GetUIMaxDepth(UIManager::GetUIWnd(UIFlag::ui_fix_name)->Object()) > under);

    // ui_fix_name is named twice: the checks below find it closed and also remembered as PreUIID.
    UIManager::ShowUISync(UIFlag::ui_world_chat_ctrl, UIFlag::ui_fix_name, std::any(), UIFlag::ui_fix_name);
    REQUIRE(game.Until([] { return UIManager::IsUIShowing(UIFlag::ui_world_chat_ctrl); }));
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_fix_name));
    CHECK(UIManager::GetUIWnd(UIFlag::ui_world_chat_ctrl)->PreUIID() == UIFlag::ui_fix_name);
    CHECK_FALSE(Map()->Object().ActiveSelf());                 // hidden by the full-screen window, still shown for the manager
    CHECK(UIManager::IsUIShowing(UIFlag::ui_world_map));
    UIManager::HideUIWnd(UIFlag::ui_world_chat_ctrl);
    CHECK(Map()->Object().ActiveSelf());
}

TEST_CASE("back to the world hides every other window, those below a full-screen one too")
{
    Game game;
    UIManager::ShowUISync(UIFlag::ui_world_map);
    UIManager::ShowUISync(UIFlag::ui_world_chat_ctrl);
    REQUIRE(game.Until([] { return UIManager::GetAllShowingUI().size() == 2; }));
    game.Frames(1);
    UIManager::GoToWorldWnd();
    // The map was inactive below the full-screen window already; it must not come back when that
    // one goes.
    CHECK_FALSE(Map()->Object().ActiveSelf());
    CHECK(UIManager::GetAllShowingUI() == std::vector{UIFlag::ui_world});
    UIManager::ShowUISync(UIFlag::ui_world_map, std::string("again"));
    CHECK(Map()->m_data == "again!");                          // it is there already: shown inside the call
    UIManager::CleanAllWnd();
    CHECK_FALSE(Map());
}

TEST_CASE("a window that cannot be loaded can be asked for again")
{
    Game game;
    Heard heard;
    int answers = 0;
    Owner owner;
    // The second round would run into the time limit of Until if the first failure left the
    // identifier marked as being loaded.
    for (int i = 1; i <= 2; ++i) {
        UIManager::QVShowUI(UIFlag::common, UIFlag::ui_marry_letter, {}, {owner.GetLife(), [&](UIWndBase* wnd) {
                                CHECK_FALSE(wnd);
                                ++answers;
                            }});
        REQUIRE(game.Until([&] { return answers == i; }));
        CHECK_FALSE(UIManager::IsUICaching(UIFlag::ui_marry_letter));
    }
    CHECK(game.LogCount("prepare ui failed: ui_marry_letter") == 2);
    CHECK(heard.m_events.empty());
}

} // namespace Modules::UI
