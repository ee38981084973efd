/*
 * Tests what the player sees while something loads: the small tips over widgets, and the download
 * window with its notice. A bar whose progress the test sets plays the load, and time passes only
 * by running frames, so delays and percentages can be foretold. For the notice a data server gives
 * prepared answers, and the order of these matters, because the first readable one leaves a copy
 * on disk that later checks rely on.
 */
#include <doctest/doctest.h>

#include "tests/client/app/Package.h"

#include "client/app/start/UI_DownloadBundleWnd.h"
#include "client/ui/message/UI_AssetLoadingTipsWnd.h"
#include "client/ui/windows/QVUIRoot.h"
#include "engine/base/BackgroundWork.h"
#include "engine/io/Files.h"
#include "engine/scene/Scene.h"
#include "tests/client/ui/DemoInterface.h"
#include "world/data/DataServer.h"

using World::DataServer;
using World::WebAnswer;

namespace {

struct Bar : Owner, Quovella::IProgressBar {
    float m_progress = 0;
    bool m_isDone = false;
    float Progress() const override { return m_progress; }
    bool IsDone() const override { return m_isDone; }
};

/// What the tips below an object show: the labels' texts.
std::string Shown(const SceneObject& parent)
{
    // One tip at nine percent gives "9 ", and no tip gives an empty string, so one comparison
    // covers both number and text.
    std::string texts;
    for (const CtrlAssetLoadingTips* tip : parent.AllBelow<CtrlAssetLoadingTips>())
        texts += tip->Object().FindBelow("m_labelPercent")->Get<UILabel>()->Text() + " ";
    return texts;
}

struct Tips : DemoInterface {
    // Initialized before the constructor's body, so both places exist before the tips' window is
    // created.
    UIWidget& m_widget = Place();
    UIWidget& m_other = Place();

    Tips()
    {
        UI_AssetLoadingTipsWnd::Create();
        REQUIRE(Until([] { return UI_AssetLoadingTipsWnd::Singleton() != nullptr; }));
    }

    static UIWidget& Place() { return SceneObject::Create("place", &Quovella::QVUIRoot::Singleton().Object()).Add<UISprite>(); }
    // Adding a half rounds to the nearest frame: 0.9 seconds are 27 frames, even if the product
    // came out slightly below.
    void Seconds(double seconds) { Frames(static_cast<int>(seconds * 30 + 0.5)); }
};

} // namespace

TEST_CASE("a tip appears over a load of more than a second, runs a little ahead of it and goes with its end")
{
    Tips game;
    Bar slow, quick;
    UI_AssetLoadingTipsWnd::Show(&slow, game.m_widget);
    UI_AssetLoadingTipsWnd::Show(&quick, game.m_other);
    game.Seconds(0.9);
    CHECK(Shown(game.m_widget.Object()).empty());
    quick.m_isDone = true;
    game.Seconds(2);
    CHECK(Shown(game.m_widget.Object()) == "9 "); // towards 10, never beyond
    CHECK(Shown(game.m_other.Object()).empty());
    slow.m_progress = 0.5f;
    game.Seconds(3);
    const std::string half = Shown(game.m_widget.Object());
    // Half the load plus the lead of ten makes 60. The shown number approaches that from below, so
    // 59 is right as well.
    CHECK((half == "59 " || half == "60 "));
    slow.m_isDone = true;
    game.Frames(1);
    CHECK(Shown(game.m_widget.Object()).empty());
}

TEST_CASE("tips are used again, and go with their widget or their load")
{
    Tips game;
    Bar first, second;
    const auto count = [] { return Single<Scene>().FindComponents<CtrlAssetLoadingTips>(Inactive::Include).size(); };
    // Inactive tips are counted too, so the numbers below tell a tip that is used again from a new
    // one.
    const std::size_t before = count();
    UI_AssetLoadingTipsWnd::Show(&first, game.m_widget);
    game.Seconds(2);
    UI_AssetLoadingTipsWnd::Show(&first, game.m_widget); // the same load: its second begins anew
    // Showing the same load on the same widget adds no second tip.
    CHECK(count() == before + 1);
    game.Frames(1);
    CHECK(Shown(game.m_widget.Object()).empty());
    {
        // This bar is destroyed without ever being done, and its tip has to go all the same.
        Bar gone;
        UI_AssetLoadingTipsWnd::Show(&gone, game.m_other);
        game.Seconds(2);
        CHECK_FALSE(Shown(game.m_other.Object()).empty());
    }
    game.Frames(1);
    CHECK(Shown(game.m_other.Object()).empty());
    UI_AssetLoadingTipsWnd::Show(&second, game.m_other); // takes the idle one
    // One tip belongs to the first widget. The other was left idle by the destroyed bar and now
    // serves the second load, so two are enough.
    CHECK(count() == before + 2);
    Destroy(&game.m_widget.Object());
    Destroy(&game.m_other.Object());
    game.Seconds(2);
    CHECK(count() == before);
}

TEST_CASE("the download window hides what is empty and tells its end once")
{
    Game game;
    std::string told;
    Owner owner;
    const UI_DownloadBundleWnd::Handler handler{
        owner.GetLife()([&] { told += "finished "; }), owner.GetLife()([&] { told += "cancelled "; })};
    UI_DownloadBundleWnd& window = UI_DownloadBundleWnd::Show(handler);
    const auto part = [&](const char* name) { return window.Object().FindBelow(name); };
    CHECK_FALSE(part("m_slider")->ActiveSelf());
    window.Reset("", "", 0.125f);
    CHECK_FALSE(part("m_msgObj")->ActiveSelf());
    CHECK_FALSE(part("m_tip")->ActiveSelf());
    CHECK(part("m_slider")->ActiveSelf());
    // 0.125 is shown as a percentage with two decimals. The empty message and tip hide their
    // parts, as a progress of 0 does with the slider below.
    CHECK(part("m_labelProgress")->Get<UILabel>()->Text() == "12.50%");
    window.Reset("loading", "a tip", 0);
    CHECK_FALSE(part("m_slider")->ActiveSelf());
    CHECK(part("m_content")->Get<UILabel>()->Text() == "loading");
    window.OnDownloadSucceed();
    // The window goes with its success, and its going must not add "cancelled " to the text.
    CHECK(told == "finished ");
    CHECK_FALSE(Single<Scene>().FindComponent<UI_DownloadBundleWnd>(Inactive::Include));
}

TEST_CASE("a notice is kept on disk; nothing unreadable takes its place")
{
    Game game;
    DataServer server;
    const Package package(game, server.Url());
    const std::string page = "/notice/getnoticecontent";
    const std::string notice = R"({ "titleup": "News", "content": "Hello" })";
    const auto opens = [&](const char* answer) {
        server.Trouble(page, {.m_body = answer});
        UI_DownloadBundleWnd& window = UI_DownloadBundleWnd::Show({});
        window.OpenNoticeWnd();
        const SceneObject& panel = *window.Object().FindBelow("m_NoticeWnd");
        // The order counts: the label is read after the panel has opened. If it never opens, the
        // result is false after the time limit.
        return game.Until([&] { return panel.ActiveSelf(); }) &&
               window.Object().FindBelow("m_Label_Content")->Get<UILabel>()->Text() == "Hello";
    };
    const auto staysClosed = [&](const char* answer) {
        server.Trouble(page, {.m_body = answer});
        UI_DownloadBundleWnd& window = UI_DownloadBundleWnd::Show({});
        window.OpenNoticeWnd();
        // That nothing opens cannot be waited for directly. The background work has to be finished
        // first, then two frames let the result be handled.
        REQUIRE(game.Until([] { return !BackgroundWork::IsPending(); }));
        game.Frames(2);
        return !window.Object().FindBelow("m_NoticeWnd")->ActiveSelf();
    };
    CHECK(staysClosed("none"));
    CHECK(staysClosed("same")); // though there is no copy
    CHECK(staysClosed("<html>"));
    CHECK(opens(notice.c_str()));
    // Without a copy on disk the request carries "0". Once the notice is saved, a digest of 32
    // characters is sent.
    CHECK(server.Requests(page).back().Field("md5") == "0");
    CHECK(staysClosed("<html>"));
    // The answer "same" brings no text, so "Hello" must come from the disk. The unreadable page
    // before it has not replaced the copy.
    CHECK(opens("same"));
    CHECK(server.Requests(page).back().Field("md5").size() == 32);
    CHECK(Files::Read(Files::InData("notice/1/notice.txt")) == notice);
}
