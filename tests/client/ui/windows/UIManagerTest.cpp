/*
 * Checks how UIManager loads, shows, covers and closes windows, with small test windows in place
 * of the game's. WindowGame writes templates for them into a content folder and loads it; the
 * windows, the listeners and the answers then write short words into one shared Story. A case
 * opens windows, lets frames pass, and compares the words from Told with the expected order, or
 * Seen with the windows that should be visible. As Told empties the story, a check covers just
 * what happened since the one before, and WindowGame::Open throws away the words of its own
 * openings.
 */
#include <doctest/doctest.h>

#include "client/core/events/MessengerEventDef.h"
#include "tests/Game.h"
#include "tests/engine/assets/Content.h"

#include "client/core/events/QVGameEvent.h"
#include "client/protocol/SharedRecords.h"
#include "client/reddots/LittleRedPointManager.h"
#include "client/ui/windows/QVUIRoot.h"
#include "client/ui/windows/ScriptWindow.h"
#include "client/ui/windows/UIManager.h"
#include "client/ui/windows/UI_PopupWnd.h"
#include "engine/base/Text.h"
#include "engine/io/Files.h"
#include "engine/script/Script.h"
#include "engine/ui/UIPanel.h"
#include "engine/ui/UITouch.h"
#include "world/data/DataServer.h"

namespace Modules::UI {

namespace {

// Identifiers that no window of the game answers yet.
constexpr UIFlag kMap = UIFlag::ui_world_map, kName = UIFlag::ui_fix_name, kFull = UIFlag::ui_world_chat_ctrl,
                 kBag = UIFlag::ui_bag, kFixed = UIFlag::ui_world_up_button, kDialog = UIFlag::ui_confirm_break_up,
                 kGrowth = UIFlag::ui_guide_growth, kReward = UIFlag::ui_item_reward;

// The one log that windows, listeners and callbacks share. It is reached through Single, so a
// window made from a template can write to it without knowing the case.
struct Story {
    std::string m_told;
};
// The space after the word belongs to the log, which is why the expected texts end with one.
void Tell(const std::string& what) { Single<Story>().m_told += what + " "; }
// Takes the text out and leaves an empty one, so that a second call without new events gives "".
std::string Told() { return std::exchange(Single<Story>().m_told, {}); }

struct RedPoint : ILittleRedPoint {
    void Refresh() override { Tell("dot"); }
};

/// Its data says what it does: "wait" until it is made ready, or "fail".
template <class Base, UIFlag Id>
struct TestWnd : Base {
    // Records the window's history: the text it was shown with, "!" when it got ready, and a space
    // and the text for a later wish. "first! next" thus means shown with "first", made ready, then
    // asked again with "next".
    std::string m_data;
    // Lets a case run code in the middle of the closing, after the base class has done its part.
    std::function<void()> m_onHide;

    UIFlag GetUIFlag() const override { return Id; }
    // kFixed stays out of the sorting and keeps the depth from its template.
    bool IsNeedSortDepth() const override { return Id != kFixed; }
    void OnShowWnd(const UIWndData& wndData) override
    {
        Base::OnShowWnd(wndData);
        const std::string* text = wndData.template Get<std::string>();
        // Data that is not a string gives a null pointer here, and the text becomes empty rather
        // than keeping that of an earlier showing.
        m_data = text ? *text : "";
        // Holds the window back unseen until a case calls SetReadyShow(true).
        if (m_data == "wait")
            this->SetReadyShow(false);
        // Thrown after the base class has done its showing, so the error strikes a window that is
        // half shown.
        if (m_data == "fail")
            throw std::runtime_error("a bad cell");
    }
    void OnReadShow() override { m_data += "!"; }
    void OnAskedAgain(const UIWndData& wndData) override
    {
        Base::OnAskedAgain(wndData);
        // A later wish that gets here must carry a string, as the pointer is used without a test.
        m_data += " " + *wndData.template Get<std::string>();
    }
    void OnHideWnd() override
    {
        Base::OnHideWnd();
        if (m_onHide)
            m_onHide();
    }
};

using TestMapWnd = TestWnd<QVNormalWnd, kMap>;
using TestFullWnd = TestWnd<QVFullScreenWnd, kFull>;
using TestBagWnd = TestWnd<QVFullScreenWnd, kBag>;
using TestFixedWnd = TestWnd<QVNormalWnd, kFixed>;
using TestGrowthWnd = TestWnd<QVNormalWnd, kGrowth>;
using TestRewardWnd = TestWnd<QVNormalWnd, kReward>;

// Writes down the calls it gets during its life. Some words also tell whether the object was
// active, so a step that comes at the wrong side of the showing changes the text.
struct TestNameWnd : TestWnd<QVNormalWnd, kName>, ILittleRedPointable {
    RedPoint m_dot;
    void InitWndOnAwake() override { Tell("awake"); }
    void InitWndOnStart() override { Tell("start"); }
    void RegisterMessage() override { Tell(Object().IsActive() ? "listen(seen)" : "listen"); }
    void OnReadShow() override { Tell(Object().IsActive() ? "ready" : "ready(unseen)"); }
    void RemoveMessage() override { Tell("deaf"); }
    void ResetUIData() override { Tell("reset"); }
    // The pointer leads to a member, so it is good as long as this window lives.
    std::vector<ILittleRedPoint*> GetLittleRedPoint() override { return {&m_dot}; }
};

struct TestDialog : TestWnd<UI_PopupWnd, kDialog> {};

// This identifier is made here and not in the game's own list. WINDOW below ties it to the class
// and to the package ui_bag, which is also the first half of its template's address.
WINDOW_ID(ui_test_notes)
struct TestNotesWnd : QVNormalWnd {
    int m_page = 0;
    void OnShowWnd(const UIWndData& wndData) override
    {
        QVNormalWnd::OnShowWnd(wndData);
        // Data without a fitting number means page 0.
        m_page = wndData.Number<int>().value_or(0);
    }
};
WINDOW(TestNotesWnd, ui_test_notes, ui_bag)

struct TestScriptWnd : Component, ScriptWindow {
    bool IsLuaWnd() const override { return true; }
};

// They are made from the templates below, by their names.
COMPONENT(TestMapWnd)
COMPONENT(TestNameWnd)
COMPONENT(TestFullWnd)
COMPONENT(TestBagWnd)
COMPONENT(TestFixedWnd)
COMPONENT(TestGrowthWnd)
COMPONENT(TestRewardWnd)
COMPONENT(TestDialog)

struct WindowGame : Game {
    // The listeners and answers are bound to this owner's life. As a member of the derived class
    // it is destroyed before the Game base is taken down.
    Owner m_owner;

    WindowGame()
    {
        Content content(Folder());
        // Writes a template whose root has a panel of the given depth and, after it, the component
        // named by kind. The part of the address before "@" is the package, the part after it the
        // window.
        const auto add = [&](const std::string& address, const char* kind, int depth, const char* children = "") {
            content.Add(address, AssetKind::Template, address + ".json",
                Format(R"({ "name": "{0}", "components": [ { "kind": "UIPanel", "m_depth": {1} }, { "kind": "{0}" } ],
                                    "children": [{2}] })",
                    kind, depth, children));
        };
        // Three panels with the depths 2, 5 and 9, the last one inactive: the case about depths
        // needs gaps between them and one that is hidden.
        add("ui_world_map@ui_world_map", "TestMapWnd", 5,
            R"({ "name": "low", "components": [{ "kind": "UIPanel", "m_depth": 2 }] },
               { "name": "high", "active": false, "components": [{ "kind": "UIPanel", "m_depth": 9 }] })");
        add("ui_fix_name@ui_fix_name", "TestNameWnd", 0);
        add("ui_world_chat_ctrl@ui_world_chat_ctrl", "TestFullWnd", 0);
        add("ui_bag@ui_bag", "TestBagWnd", 0);
        add("ui_world_up_button@ui_world_up_button", "TestFixedWnd", 500);
        add("ui_guide_growth@ui_guide_growth", "TestGrowthWnd", 0);
        add("ui_item_reward@ui_item_reward", "TestRewardWnd", 0);
        add("ui_confirm_break_up@ui_confirm_break_up", "TestDialog", 0,
            R"({ "name": "tsRoot", "components": [{ "kind": "TweenScale", "m_duration": 0.2 }] }, { "name": "btnOK" })");
        add("ui_bag@ui_test_notes", "TestNotesWnd", 0,
            R"({ "name": "leaf", "components": [{ "kind": "UITexture", "m_textureName": "leaf" }] })");
        content.Add("leaf", AssetKind::Texture, "leaf.png", "no picture");
        add("ui_mall@ui_mall", "TestBagWnd", 0); // holds another window than it should
        // A lone brace is no complete JSON, so this template is found but cannot be read.
        // ui_marry_letter, by contrast, is not added at all.
        content.Add("ui_task@ui_task", AssetKind::Template, "broken.json", "{");
        content.Load();

        Lifetime& life = m_owner.GetLife();
        // Tells "+" with the identifier when a window is recorded as showing and "-" when it is
        // taken off the record. Being hidden or shown is told apart from that by the two listeners
        // below.
        Messenger::AddListener(MessengerEventDef::RecordShowingUIInRoom,
            life([](UIFlag id, bool shows) { Tell(Format("{0}{1}", shows ? "+" : "-", id)); }));
        Messenger::AddListener(QVGameEvent::Event_OnWndShow, life([](UIWndBase* wnd) { Tell(Format("show:{0}", wnd->UIID())); }));
        Messenger::AddListener(QVGameEvent::Event_OnWndHide, life([](UIWndBase* wnd) { Tell(Format("hide:{0}", wnd->UIID())); }));
    }

    // Makes a callback that tells how it was answered: "nothing" for a null window, "unseen" if it
    // comes before the window is active, and otherwise the given name.
    Callback<UIWndBase*> Answer(const std::string& name = "answer")
    {
        return m_owner.GetLife()([name](UIWndBase* wnd) { Tell(!wnd ? "nothing" : wnd->Object().IsActive() ? name : "unseen"); });
    }
    void Loaded(UIFlag id)
    {
        // This ends when the loading does, also if it failed, and does not mean that the window is
        // ready or visible.
        REQUIRE(Until([&] { return !UIManager::IsUICaching(id); }));
    }
    // Opens the windows one by one and waits for each, so that the order of the list is the order
    // in which they lie. The last frame lets late steps happen before the story is cleared.
    void Open(std::initializer_list<UIFlag> ids)
    {
        for (const UIFlag id : ids) {
            UIManager::ShowUISync(id);
            Loaded(id);
        }
        Frames(1);
        Told();
    }
    /// Those of the registered windows that can be seen.
    static std::vector<UIFlag> Seen()
    {
        // The order is that of the registry and not of the depth: a window that is raised above
        // others later keeps its place in the list.
        std::vector<UIFlag> seen;
        for (const auto& [id, wnd] : UIManager::SingleUIMgr().AllUIWnd())
            if (wnd && wnd->Object().IsActive())
                seen.push_back(id);
        return seen;
    }
    // Without a child's name it gives the depth of the window's own panel. The window, the child
    // and its panel must exist.
    static int Depth(UIFlag id, std::string_view child = {})
    {
        SceneObject& object = UIManager::GetUIWnd(id)->Object();
        return (child.empty() ? object : *object.Child(child)).Get<UIPanel>()->m_depth;
    }
};

using Ids = std::vector<UIFlag>;
// Null as long as no map window is registered, which the cases use to see that it has gone.
TestMapWnd* Map() { return UIManager::GetUIWnd<TestMapWnd>(kMap); }

Task<> WaitForMap()
{
    // The options are a local of the coroutine, so they live on while it waits for the window.
    const OpenOptions options{.package = kMap};
    co_await UIManager::OpenAsync(kMap, options);
    Tell(Map() ? "awaited" : "nothing");
}

} // namespace

TEST_CASE("a window is loaded, given its data unseen, shown when it is ready, and destroyed when closed: in this order")
{
    WindowGame game;
    UIManager::QVShowUI(kName, kName, std::string("wait"), game.Answer());
    CHECK(UIManager::IsUICaching(kName));
    game.Loaded(kName);
    game.Frames(2);
    // "listen" without "(seen)" shows that the messages are registered while the window is still
    // inactive. Neither "ready" nor the answer may come yet.
    CHECK(Told() == "awake +ui_fix_name show:ui_fix_name listen ");
    // Showing means here that the window is open on record; it is true although nothing can be
    // seen.
    CHECK(UIManager::IsUIShowing(kName));
    CHECK(game.Seen().empty());

    // This reference does not keep the window: it turns false when the window is destroyed, which
    // is checked after Close.
    const Ref<UIWndBase> wnd(UIManager::GetUIWnd(kName));
    wnd->SetReadyShow(true);
    game.Frames(2);
    // The caller is answered when the window is active and ready, but before its start step.
    CHECK(Told() == "ready dot answer start ");
    UIManager::ResetDataByShowUI();
    CHECK(Told() == "reset ");

    wnd->Close();
    // The window stops listening before others hear that it hides, and leaves the record last.
    CHECK(Told() == "deaf hide:ui_fix_name -ui_fix_name ");
    CHECK_FALSE(wnd);
    CHECK_FALSE(UIManager::GetUIWnd(kName));
}

TEST_CASE("a window asked for twice is shown once, for the newest wish if it was loading, and hears of later ones when it stands")
{
    WindowGame game;
    UIManager::ShowUISync(kMap, std::string("first"));
    // This newer wish takes the place of "first" in the load under way. The answer still comes, as
    // does that of the wish made once the window stands.
    UIManager::QVShowUI(kMap, kMap, std::string("while it loads"), game.Answer());
    UIManager::HideUIWnd(kMap); // not shown yet: it comes all the same
    game.Loaded(kMap);
    UIManager::QVShowUI(kMap, kMap, std::string("while it is shown"), game.Answer());
    CHECK(Told() == "+ui_world_map show:ui_world_map answer answer ");
    CHECK(Map()->m_data == "while it loads! while it is shown");

    UIManager::ShowUISync(kReward, std::string("first"));
    // For kReward the wishes do not replace one another: the window is shown with "first", and
    // "next" is handed to it afterwards.
    UIManager::ShowUISync(kReward, std::string("next")); // Nothing that was received may be lost.
    game.Loaded(kReward);
    CHECK(UIManager::GetUIWnd<TestRewardWnd>(kReward)->m_data == "first! next");
    Told();

    Map()->Close();
    UIManager::ShowUISync(kMap, std::string("wait"));
    game.Loaded(kMap);
    UIManager::ShowUISync(kMap, kGrowth, std::string("while it waits"));
    // The window stands but is not ready, so the new wish is held back. After SetReadyShow(true)
    // the text grows from "wait" to "wait!" and then gets " while it waits", and the way back
    // changes to kGrowth.
    game.Frames(3);
    CHECK(Map()->m_data == "wait");
    Map()->SetReadyShow(true);
    game.Frames(2);
    CHECK(Map()->m_data == "wait! while it waits");
    CHECK(Map()->PreUIID() == kGrowth);
}

TEST_CASE("whoever waits for a window gets it when it stands, also if somebody else is opening it, and the latest comes last")
{
    WindowGame game;
    const auto open = [&](UIFlag window, const std::string& name) {
        UIManager::Open(window, {.data = std::string("wait"), .package = window, .onOpened = game.Answer(name)});
    };
    open(kMap, "first");
    open(kMap, "second");
    game.m_owner.GetLife().Run(WaitForMap());
    game.Loaded(kMap);
    open(kMap, "last"); // It is there, but not ready.
    game.Frames(2);
    CHECK(Told() == "+ui_world_map show:ui_world_map ");
    Map()->SetReadyShow(true);
    game.Frames(2);
    // The answers come in the order of asking, with the coroutine in its place between the
    // callbacks.
    CHECK(Told() == "first second awaited last ");

    open(UIFlag::ui_marry_letter, "first"); // It is missing.
    open(UIFlag::ui_marry_letter, "second");
    game.Loaded(UIFlag::ui_marry_letter);
    game.Frames(1);
    // Each of the two who wait gets a null window once; a failed load does not leave them waiting.
    CHECK(Told() == "nothing nothing ");

    open(kGrowth, "first");
    open(kGrowth, "second");
    UIManager::CleanAllWnd(); // The next scene is not theirs.
    game.Frames(3);
    // Neither a name nor "nothing" is told for kGrowth: those who waited are dropped together with
    // their scene.
    CHECK(Told() == "hide:ui_world_map ");
}

TEST_CASE(
    "whoever waits for a window gets it also if the one who began to open it has gone, while it loads or before it is ready")
{
    WindowGame game;
    for (const bool isLoading : {true, false}) {
        CAPTURE(isLoading);
        Lifetime first;
        // The opening belongs to this life and is cut off by End below, while the other two wait
        // on.
        first.Run(UIManager::OpenAsync(kMap, {.data = std::string("wait"), .package = kMap}), TaskHost::UI);
        UIManager::QVShowUI(kMap, kMap, std::any(), game.Answer("second"));
        UIManager::QVShowUI(kMap, kMap, std::any(), game.Answer("third"));
        if (!isLoading)
            game.Loaded(kMap);
        first.End();
        REQUIRE(game.Until([] { return Map() != nullptr; }));
        Map()->SetReadyShow(true);
        game.Frames(3);
        CHECK(Told() == "+ui_world_map show:ui_world_map second third ");
        // Cut off while loading, his data goes with him and the window gets none: "" and "!". Once
        // it is loaded it already has "wait", so it ends as "wait!".
        CHECK(Map()->m_data == (isLoading ? "!" : "wait!")); // What he wanted to see counts only while he is there.
        UIManager::HideUIWnd(kMap);
        Told();
    }
}

TEST_CASE("what each of those who wait for a window wants hidden closes when it is there")
{
    WindowGame game;
    game.Open({kGrowth, kName, kFixed});
    // Two wishes for one window name different ones to close. Both names must be kept until the
    // map arrives, and kFixed, which nobody named, stays.
    for (const UIFlag hidden : {kGrowth, kName})
        UIManager::Open(kMap, {.hides = hidden, .package = kMap});
    CHECK(game.Seen() == Ids{kGrowth, kName, kFixed});
    game.Loaded(kMap);
    CHECK(game.Seen() == Ids{kFixed, kMap});
}

TEST_CASE("the window named to be hidden closes only when the new one is there; a return keeps the way back")
{
    WindowGame game;
    game.Open({kGrowth});
    UIManager::ShowUISync(kMap, kGrowth, std::any(), kGrowth);
    CHECK(game.Seen() == Ids{kGrowth});
    game.Loaded(kMap);
    // The new window is on record first, then the old one goes, and then the new one is shown:
    // there is no time in which neither is on record.
    CHECK(Told() == "+ui_world_map hide:ui_guide_growth -ui_guide_growth show:ui_world_map ");
    CHECK(Map()->PreUIID() == kGrowth);

    // With isReturn the map keeps kGrowth as its way back, although none is passed; without it,
    // none takes its place.
    for (const auto& [isReturn, previous] : {std::pair(true, kGrowth), std::pair(false, UIFlag::none)}) {
        UIManager::GoToWorldWnd();
        UIManager::ShowUISync(kMap, UIFlag::none, isReturn, std::any());
        CHECK(Map()->PreUIID() == previous);
    }

    // Here the window to show is also the one to hide. That is reported, and afterwards nothing is
    // visible.
    UIManager::ShowUISync(kMap, UIFlag::none, std::any(), kMap);
    CHECK(game.Logged("ui should be prepared before switched: ui_world_map"));
    CHECK(game.Seen().empty());
}

TEST_CASE("a window with an identifier of its own opens from another's package, and scripts know its name")
{
    WindowGame game;
    game.Open({kGrowth});
    // No package is passed, so it has to come from the WINDOW entry of the class.
    UIManager::Open(ui_test_notes, {.data = 3, .hides = kGrowth, .previous = kMap, .onOpened = game.Answer()});
    game.Loaded(ui_test_notes);
    CHECK(Told() == "+ui_test_notes hide:ui_guide_growth -ui_guide_growth show:ui_test_notes answer ");
    const TestNotesWnd& notes = *UIManager::GetUIWnd<TestNotesWnd>(ui_test_notes);
    CHECK(notes.m_page == 3);
    CHECK(notes.PreUIID() == kMap);

    Script script;
    // The enumeration is read both ways: the name gives the value, and the value gives the name
    // back.
    script.Run("Modules.UI.UIManager.HideUIWnd('ui_test_notes') name = Enum.UIFlag[Enum.UIFlag.ui_test_notes]", "test");
    CHECK(script.Global("name").As<std::string>() == "ui_test_notes");
    CHECK(game.Seen().empty());
}

TEST_CASE("a window does not wait for ever for a picture of its layout")
{
    World::DataServer silent;
    // The answer comes far later than the case runs. The server is declared before the game, so it
    // still exists while the game is destroyed.
    silent.Trouble("/leaf.png", {.m_delay = 1000});
    WindowGame game;
    Assets::SetLocationHook([&](const std::string& url, const AssetInfo& info) {
        return info.m_address == "leaf" ? silent.Url() + "/leaf.png" : url;
    });
    UIManager::Open(ui_test_notes);
    // Makes sure that the picture has really been asked for, so that the window is seen while it
    // is still missing.
    REQUIRE(game.Until([&] { return !silent.Requests().empty(); }));
    game.Frames(20);
    CHECK(game.Seen() == Ids{ui_test_notes});
}

TEST_CASE("each window lies above what can be seen of the others, with its panels in their order")
{
    WindowGame game;
    game.Open({kFixed, kName});
    CHECK(game.Depth(kFixed) == 500); // it stays out of the order
    // Had the 500 of kFixed counted, this would be 501.
    CHECK(game.Depth(kName) == 1);
    UIManager::GetUIWnd(kName)->Object().Get<UIPanel>()->m_depth = 40;
    game.Open({kMap});
    // The highest panel in sight is at 40, so the map's follow from 41. From 2, 5 and 9 their
    // order is kept, but not the gaps.
    CHECK(std::vector{game.Depth(kMap, "low"), game.Depth(kMap), game.Depth(kMap, "high")} == std::vector{41, 42, 43});
    CHECK(QVWnd::GetUIMaxDepth(Map()->Object()) == 42);
    CHECK(UIManager::GetUIMaxDepth(Map()->Object()) == 43); // this one counts hidden panels too

    const Ref<SceneObject> script(&SceneObject::Create("script", &Quovella::QVUIRoot::Singleton().Object()));
    const UIPanel& panel = script->Add<UIPanel>();
    QVWnd::TryFixLuaWndDepth(&script->Add<TestScriptWnd>());
    // The highest visible panel is at 42, so the script's window gets 43. The inactive "high" has
    // that depth as well, but does not count.
    CHECK(panel.m_depth == 43);
    game.Open({kGrowth});
    CHECK(game.Depth(kGrowth) == 44);
    UIManager::CleanLuaWnd();
    CHECK_FALSE(script);
    // The four windows opened through UIManager are still there; just the script's window went.
    CHECK(game.Seen().size() == 4);
}

TEST_CASE("a full-screen window hides those before it, without a word to them, and brings back what is left of them")
{
    WindowGame game;
    game.Open({kMap, kGrowth, kFull, kFixed});
    // The page hides the two windows opened before it, while kFixed, opened after it, stays in
    // sight.
    CHECK(game.Seen() == Ids{kFull, kFixed});
    game.Open({kBag});
    CHECK(game.Seen() == Ids{kBag});
    // kGrowth is closed while it lies hidden, so it must not come back when the pages above it go.
    UIManager::HideUIWnd(Ids{kGrowth, kBag});
    CHECK(game.Seen() == Ids{kFull, kFixed});
    UIManager::DestroyWnd(kFull);
    CHECK(game.Seen() == Ids{kMap, kFixed});
    CHECK(UIManager::GetAllShowingUI() == Ids{kMap, kFixed});
}

TEST_CASE("a full-screen window that is ready later than one opened after it waits below that one")
{
    WindowGame game;
    game.Open({kMap});
    UIManager::ShowUISync(kFull, std::string("wait"));
    game.Loaded(kFull);
    game.Open({kBag});
    // kFull was asked for before kBag. Getting ready must not lift it over the later page, so it
    // stays covered until kBag closes.
    UIManager::GetUIWnd(kFull)->SetReadyShow(true);
    game.Frames(3);
    CHECK(game.Seen() == Ids{kBag});
    for (const auto& [closed, seen] : {std::pair(kBag, kFull), {kFull, kMap}}) {
        UIManager::HideUIWnd(closed);
        game.Frames(2);
        CHECK(game.Seen() == Ids{seen});
    }
}

TEST_CASE("a window that is asked for below pages is seen again, and the pages close")
{
    WindowGame game;
    game.Open({kFull, kGrowth, kBag, kMap});
    for (const UIFlag wanted : {kFull, kGrowth}) {
        CAPTURE(NameOf(wanted));
        game.Open({kBag});
        UIManager::ShowUISync(wanted);
        // A wish without data closes just the page that covers the window. The map, which lay
        // above that page, stays.
        CHECK(game.Seen() == Ids{kFull, kGrowth, kMap});
    }
}

TEST_CASE("a window that is asked for something else comes up above pages and dialogs, which stay")
{
    WindowGame game;
    game.Open({kMap, kBag, kFull, kGrowth});
    // This wish carries data, and so the map is lifted to the top and kBag stays open beneath.
    // Compare the case before, where a wish without data closes the page.
    UIManager::ShowUISync(kMap, std::string("more"));
    CHECK(game.Seen() == Ids{kMap, kFull, kGrowth});
    CHECK(game.Depth(kMap) > game.Depth(kGrowth));
    UIManager::ShowUISync(kBag, std::string("more"));
    CHECK(game.Seen() == Ids{kBag});
    UIManager::HideUIWnd(kBag);
    // kBag was raised over the others and covered them; its closing gives back the same picture as
    // before.
    CHECK(game.Seen() == Ids{kMap, kFull, kGrowth});
}

TEST_CASE(
    "what lies below a page comes back also if a script has taken the place of the page's closing, and everybody hears of it")
{
    WindowGame game;
    Script script;
    game.Open({kMap, kBag});
    // The method is replaced by an empty one, so the return of the map and the words about the
    // closing must not depend on what stands in it.
    script.Run("hotfix('Modules.UI.QVFullScreenWnd.OnHideWnd', function() end)", "test");
    UIManager::HideUIWnd(kBag);
    CHECK(game.Seen() == Ids{kMap});
    CHECK(Told() == "hide:ui_bag -ui_bag ");
}

TEST_CASE("what lies below several pages is seen when the last of them has gone, as it was told to be meanwhile")
{
    WindowGame game;
    game.Open({kMap, kGrowth, kFull, kBag});
    UIManager::HideUIWnd(kFull);
    // kFull lay below kBag. Its closing uncovers nothing, because the upper page still covers the
    // map and kGrowth.
    CHECK(game.Seen() == Ids{kBag});
    // Told while they are covered, so nothing may change on the screen yet. The last word to each
    // counts later: the map stays away, kGrowth comes back.
    UIManager::GetUIWnd(kMap)->SetActiveByRoot(false);
    UIManager::GetUIWnd(kGrowth)->SetActiveByRoot(false);
    UIManager::GetUIWnd(kGrowth)->SetActiveByRoot(true);
    CHECK(game.Seen() == Ids{kBag});
    UIManager::HideUIWnd(kBag);
    CHECK(game.Seen() == Ids{kGrowth});
}

TEST_CASE("a window whose file comes late lies below those that were asked for after it")
{
    for (const auto& [late, next, seen] :
        {std::tuple(kBag, kFull, Ids{kFull}), {kBag, kGrowth, Ids{kGrowth, kBag}}, {kMap, kFull, Ids{kFull}}}) {
        CAPTURE(NameOf(late));
        CAPTURE(NameOf(next));
        WindowGame game;
        World::DataServer slow;
        const std::string address = Format("{0}@{0}", late);
        // Serves the template's true content, but after a delay, so that the window is complete
        // when it comes at last.
        slow.Trouble("/late", {.m_body = Files::Read(game.Folder() + "/" + address + ".json").value(), .m_delay = 0.2});
        Assets::SetLocationHook([&](const std::string& url, const AssetInfo& info) {
            return info.m_address == address ? slow.Url() + "/late" : url;
        });
        game.Open({kFixed});
        UIManager::ShowUISync(late);
        game.Open({next});
        // Without this the late window might have arrived first, and the case would prove nothing.
        REQUIRE(UIManager::IsUICaching(late));
        game.Loaded(late);
        game.Frames(2);
        std::vector<UIFlag> shown = game.Seen();
        std::erase(shown, kFixed);
        CHECK(shown == seen);
        CHECK(game.Depth(next) > game.Depth(late));
        UIManager::HideUIWnd(next);
        CHECK(UIManager::GetUIWnd(late)->Object().IsActive());
    }
}

TEST_CASE("back to the world hides and keeps every other window: those below a full-screen one, and those not ready yet")
{
    WindowGame game;
    game.Open({kMap, kFull});
    UIManager::ShowUISync(kGrowth, std::string("wait"));
    game.Loaded(kGrowth);
    Told();
    UIManager::GoToWorldWnd();
    // There is no "-" here: the windows are hidden but kept, which also lets the map be shown
    // inside the call below.
    CHECK(Told() == "hide:ui_world_map hide:ui_world_chat_ctrl hide:ui_guide_growth ");
    UIManager::GetUIWnd(kGrowth)->SetReadyShow(true); // its answer comes late
    // The late readiness must not bring the window back over the world.
    game.Frames(2);
    CHECK(game.Seen().empty());
    // The world counts as showing although no window object was made for it here.
    CHECK(UIManager::GetAllShowingUI() == Ids{UIFlag::ui_world});

    UIManager::ShowUISync(kMap, std::string("again"));
    CHECK(Map()->m_data == "again!"); // it is there already: shown inside the call
}

TEST_CASE("windows that close and open others as all of them go are each told once")
{
    for (void (*const sweep)() : {&UIManager::GoToWorldWnd, &UIManager::CleanAllWnd}) {
        WindowGame game;
        game.Open({kFixed});
        UIManager::GoToWorldWnd(); // it is kept, and can be opened inside a call
        game.Open({kGrowth, kMap, kReward});
        // Runs while the sweep is closing the map. It closes one window that has gone already, the
        // map itself and one that is still to come, and opens another.
        Map()->m_onHide = [] {
            UIManager::HideUIWnd(Ids{kGrowth, kMap, kReward});
            UIManager::ShowUISync(kFixed);
        };
        sweep();
        // Only kReward gets a "-", as it is closed by the map's own call and not by the sweep. The
        // sweep must then pass over it, but still catch kFixed, which was opened on the way.
        CHECK(Told() == "hide:ui_guide_growth hide:ui_world_map hide:ui_item_reward -ui_item_reward "
                        "show:ui_world_up_button hide:ui_world_up_button ");
        CHECK(game.Seen().empty());
    }
}

TEST_CASE("a window that asks for itself as it closes is closed all the same")
{
    WindowGame game;
    game.Open({kMap});
    // The wish comes from inside the closing, when the window is still there. It must neither stop
    // the closing nor start a new load.
    Map()->m_onHide = [] { UIManager::ShowUISync(kMap); };
    Map()->Close();
    CHECK_FALSE(Map());
    CHECK_FALSE(UIManager::IsUIShowing(kMap));
}

TEST_CASE("a change of scene ends the openings under way without a word, and the next scene may ask for the same window at once")
{
    WindowGame game;
    game.Open({kGrowth});
    UIManager::QVShowUI(kMap, kMap, std::string("old"), game.Answer());
    UIManager::CleanAllWnd();
    CHECK_FALSE(UIManager::IsUICaching(kMap));
    CHECK_FALSE(UIManager::GetUIWnd(kGrowth));
    UIManager::ShowUISync(kMap, std::string("new"));
    game.Loaded(kMap);
    // No "answer" appears, as the old wish ended with its scene, and the map is recorded once, for
    // the new one.
    CHECK(Told() == "hide:ui_guide_growth +ui_world_map show:ui_world_map ");
    REQUIRE(Map());
    CHECK(Map()->m_data == "new!");
}

TEST_CASE("a window that cannot be had leaves nothing behind, takes no other away, and can be asked for again")
{
    for (const UIFlag id : {UIFlag::ui_marry_letter, UIFlag::ui_task, UIFlag::ui_mall}) { // missing, broken, another
        CAPTURE(id);
        WindowGame game;
        game.Open({kMap});
        // Counted before the failures, to find objects that a failed load would leave below the
        // root.
        const int objects = Quovella::QVUIRoot::Singleton().Object().ChildCount();
        UIManager::QVShowUI(id, id, {}, game.Answer());
        game.Loaded(id);
        // The second try names the open map as the one to hide. As the new window does not come,
        // the map must stay.
        UIManager::ShowUISync(id, kMap, std::any(), kMap);
        game.Loaded(id);
        CHECK(game.LogCount(Format("prepare ui failed: {0}", id)) == 2);
        // Both tries are logged, but just the first one had a callback.
        CHECK(Told() == "nothing ");
        CHECK(game.Seen() == Ids{kMap});
        CHECK(Quovella::QVUIRoot::Singleton().Object().ChildCount() == objects);
    }
}

TEST_CASE("an error in a window's showing leaves no empty screen, and a second window of one name is refused")
{
    WindowGame game;
    game.Open({kMap});
    UIManager::ShowUISync(kFull, std::string("fail"));
    game.Loaded(kFull);
    CHECK(game.Logged("a bad cell"));
    game.Frames(1);
    // The page has hidden the map, so it must become visible itself in spite of the error, or
    // nothing would be seen.
    CHECK(game.Seen() == Ids{kFull});

    const TestMapWnd* first = Map();
    // A window registers itself also when it is added by hand. The second one is reported, and the
    // first keeps the identifier.
    SceneObject::Create("twin").Add<TestMapWnd>();
    CHECK(game.Logged("ui already register, please check : ui_world_map"));
    CHECK(Map() == first);
}

TEST_CASE("a dialog shrinks before it closes, and the growth guide that it came from is back meanwhile")
{
    WindowGame game;
    UIManager::ShowUISync(kDialog, kGrowth, std::any());
    game.Loaded(kDialog);
    game.Frames(10);
    const Ref<TestDialog> dialog(UIManager::GetUIWnd<TestDialog>(kDialog));
    UIEventListener::Get(*dialog->Object().Child("btnOK")).OnClick();
    // The previous window is already being loaded while the dialog still shrinks.
    CHECK(UIManager::IsUICaching(kGrowth));
    // The shrinking takes 0.2, as set in the template: after four frames the dialog must still be
    // there, after eight it must be gone.
    game.Frames(4);
    CHECK(dialog);
    game.Frames(4);
    CHECK_FALSE(dialog);
}

TEST_CASE("a window that a script keeps from getting ready is closed, and can be opened again without it")
{
    WindowGame game;
    Script script;
    // One replacement leaves out the original altogether; the other calls it, but then holds the
    // window back and fails. Each comes with the reason that the log must name.
    static const std::pair<std::string, std::string> kReplacements[] = {
        {"function() end", "the script for Modules.UI.QVWnd.OnShowWnd(const UIWndData&) did not call the original"},
        {"function(self, data) call('Modules.UI.QVWnd.OnShowWnd', self, data) self:SetReadyShow(false) error('boom') end",
            "its OnShowWnd failed"}};
    for (const auto& [replacement, reason] : kReplacements) {
        CAPTURE(replacement);
        UIManager::ShowUISync(kBag, std::string("page 3"));
        // The page is loaded before the script steps in, so it opens normally and can serve as the
        // way back.
        game.Loaded(kBag);
        script.Run(Format("hotfix('Modules.UI.QVWnd.OnShowWnd', {0})", replacement), "test");
        UIManager::ShowUISync(kMap, kBag, std::any(), kBag);
        game.Loaded(kMap);
        CHECK_FALSE(UIManager::IsUIShowing(kMap));
        CHECK(game.Logged("ui_world_map does not get ready, so it is closed: " + reason));

        // The replacement is taken away before the page is awaited, as the page is loaded anew and
        // would otherwise be stopped by the same script.
        script.Run("hotfix('Modules.UI.QVWnd.OnShowWnd', nil)", "test");
        game.Loaded(kBag);
        game.Frames(1);
        CHECK(game.Seen() == Ids{kBag}); // The player is back where he came from.
        // The page has been given its old data again, not an empty one.
        CHECK(UIManager::GetUIWnd<TestBagWnd>(kBag)->m_data == "page 3!");
        game.Open({kMap});
        CHECK(game.Seen() == Ids{kBag, kMap});
        UIManager::CleanAllWnd();
    }
}

TEST_CASE("scripts read a window's data and hold it back; numbers of theirs count where they fit")
{
    WindowGame game;
    Script script;
    // The script calls the original first, then joins the data, the previous window's name and the
    // return flag into one text, and at last holds the window back.
    script.Run(R"(
        hotfix('Modules.UI.QVWnd.OnShowWnd', function(self, data)
            call('Modules.UI.QVWnd.OnShowWnd', self, data)
            seen = data:ExData() .. ' ' .. Enum.UIFlag[data:PreUIID()] .. ' ' .. tostring(data:IsReturn())
            self:SetReadyShow(false)
        end))",
        "test");
    UIManager::ShowUISync(kMap, kBag, std::string("hello"));
    game.Loaded(kMap);
    CHECK(script.Global("seen").As<std::string>() == "hello ui_bag false");
    CHECK(game.Seen().empty());

    const auto data = [](std::any value) { return UIWndData(UIFlag::none, false, std::move(value)); };
    // A plain number can stand for an identifier: 11 is the value of ui_bag.
    CHECK(data(11).Number<UIFlag>() == kBag);
    CHECK(data(7).Number<u16>() == 7);
    // 70000 lies above 65535, the greatest u16, so there is no result rather than a number cut
    // short. A text is not turned into a number either.
    CHECK_FALSE(data(70000).Number<u16>());
    CHECK_FALSE(data(std::string("7")).Number<u16>());
}

} // namespace Modules::UI
