/*
 * Runs the client from its launch to the login, and in some cases on to role creation or the city,
 * against a test web site and game server. The usual path is update information, catalog, first
 * patch, login; the cases spoil one answer on that path with Trouble, restore it with Mend, and
 * look at the box, the log or a Lua global to see how the client coped. The answers are held by
 * page, so a spoiled page stays spoiled until it is mended or given another answer. ShowLogin
 * marks the point where the start has succeeded.
 */
#include "tests/client/app/login/LoginScreen.h"

#include <doctest/doctest.h>

#include "client/app/login/ClientLogin.h"
#include "client/app/login/ClientServer.h"
#include "client/app/script/ScriptManager.h"
#include "client/app/start/RemoteABLoader.h"
#include "client/app/start/UI_SystemMessageBoxWnd.h"
#include "client/core/app/GameApp.h"
#include "client/reddots/LittleRedPointWidget.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/BtnCacheInfo.h"
#include "client/views/goods/GoodsItemCtrl.h"
#include "client/views/person/UI_VIPIcon.h"
#include "engine/base/Text.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/UITouch.h"
#include "tests/client/config/DemoContent.h"
#include "world/data/ContentCatalog.h"

using namespace engine;
using namespace Modules::UI;
using Quovella::RemoteABLoader;

namespace {

const std::string kUpdateInfo = "/update.json";
const std::string kPatch = "/v1/data/idol.txt";
const std::string kCatalog = "/v1/Android/Main/catalog.json";

// The given text lands before the closing brace, so it must be one or more complete "key": value
// pairs without a trailing comma. Format replaces just the numbered place and leaves the other
// braces of the JSON alone.
std::string UpdateInfo(std::string_view rest) { return Format(R"({"folder": "v1", "catalogmain": "catalog.json", {0}})", rest); }

// Lists the directors entered since the log was last taken, in order. A line ending in
// "Director_Login" gives "Login ", as the name starts after the last underscore. Taking the log
// empties it, so checks with Logged have to come before this call.
std::string Directors(Game& game)
{
    std::string names;
    for (const std::string& line : game.TakeLog())
        if (line.starts_with("#QV Enter director: "))
            names += line.substr(line.rfind('_') + 1) + " ";
    return names;
}

} // namespace

TEST_CASE("a first start leads from the bar over the login and a new role into the city, and each step is reported once")
{
    InstalledClient client;
    client.Launch();
    client.Frames(1);
    CHECK(client.IsSeen("Camera/ui_before_login"));
    CHECK(Single<Scene>().Find("LoginBGM"));
    client.ShowLogin();
    CHECK_FALSE(client.Find("Camera").FindBelow("ui_before_login"));
    CHECK(client.TextOf("ui_login/m_LabelVersion") == "Version: 1.0.0");
    CHECK(client.TextOf("ui_login/m_labelName") == "Neon Plaza");
    CHECK(client.Until([] { return ClientServer::Singleton().GetInsideIP() == "127.0.0.1"; }));
    CHECK(client.Until([] {
        return BtnCacheInfo::lockPrefab() && LittleRedPointWidget::Template() && UI_VIPIcon::Template() &&
               GoodsItemCtrl::Template();
    }));

    client.Register("midnight", "secret1");
    REQUIRE(client.Until([] { return UIManager::IsUIShowing(UIFlag::ui_qv_create_role); }, 60));
    CHECK_FALSE(UIManager::IsUIShowing(UIFlag::ui_login));
    CHECK_FALSE(Single<Scene>().Find("LoginBGM"));
    // The window can be open while the loading screen still covers it, and a touch would then miss
    // the button.
    REQUIRE(client.Until([&] { return client.IsSeen("ui_qv_create_role/m_btnOK") && !client.IsSeen("UI_Loading/m_Root"); }, 60));
    client.Frames(3);
    client.Find("ui_qv_create_role/m_inputName").Get<UIInput>()->SetValue("Mira");
    client.Touch("ui_qv_create_role/m_btnOK");
    REQUIRE(client.ComesTo("MainCityOffline"));
    CHECK(ClientPlayer::Singleton().m_RoleInfo->m_strRoleName == "Mira");
    CHECK(client.Until([&] { return client.IsDressed("midnight"); })); // the card's outfit
    CHECK_FALSE(ClientLogin::Singleton().IsDirectEnterGame());
    CHECK_FALSE(client.Logged("Lua hotfix failed."));
    CHECK(Directors(client) == "InitGame Login CreateRole MainCityOffline ");

    // Counts the requests to one page whose action field has exactly this text. Action 11 occurs
    // on both pages below, so the page has to be part of the question.
    const auto reported = [&](const char* page, const char* action) {
        return std::ranges::count(
            client.m_world.Data().Requests(page), action, [](const auto& one) { return one.Field("action"); });
    };
    for (const char* step : {"1", "2", "5", "6", "7", "8", "9", "11"}) {
        CAPTURE(step);
        CHECK(client.Until([&] { return reported("/stat", step) == 1; }));
    }
    for (const char* first : {"11", "15"}) // login of the account, and of the role
        CHECK(client.Until([&] { return reported("/stat/api/statistics/client", first) == 1; }));
    CHECK(client.m_world.Data().Requests("/notice/getnoticecontent").empty()); // not in the very first run
}

TEST_CASE("a version that the server does not list is told to update, and both buttons leave for the store")
{
    // Each case is a piece of update information that does not allow version 1.0.0. In the first,
    // "1.0.0 " with its blank and the shorter "1.0" show that entries must match exactly; the
    // others have an empty list, a text in place of a list, and no list.
    struct Case {
        const char *m_versions, *m_button;
    };
    for (const Case& c :
        {Case{R"("parallelversion": ["0.9.0", "1.0.0 ", "1.0"])", "m_btnConfirm"}, Case{R"("parallelversion": [])", "m_btnClose"},
            Case{R"("parallelversion": "1.0.0")", "m_btnConfirm"}, Case{R"("other": 1)", "m_btnConfirm"}}) {
        CAPTURE(c.m_versions);
        InstalledClient client;
        client.m_world.Data().Trouble(kUpdateInfo, {UpdateInfo(Format(R"({0}, "androidurl": "file:///store")", c.m_versions))});
        client.Launch();
        CHECK(client.StartBox() == "This version is too old. Press OK to get the new one, then install it.");
        CHECK(client.TextOf("Camera/m_labelTitle") == "Notice");
        // The catalog still loads behind the box. Waiting for it shows that the start is held by
        // the version and not by a slow download: the director stays the same and the patch is not
        // even requested.
        REQUIRE(client.Until([] { return RemoteABLoader::Singleton().IsCatalogLoaded(); }));
        client.Frames(3);
        CHECK(client.Director() == "InitGame");
        CHECK(client.m_world.Data().Requests(kPatch).empty());
        client.Touch(Format("Camera/{0}", c.m_button));
        CHECK(Single<Loop>().IsQuitting());
        CHECK(client.Logged("is not opened: file:///store")); // it was asked for, and is no web page
    }
}

TEST_CASE("the first patch runs before the login and can replace its operations")
{
    InstalledClient client;
    // The client's own version stands in the middle, so being listed is enough; it need be neither
    // the first nor the last.
    client.m_world.Site().SetVersions({"0.9.0", "1.0.0", "1.1.0"});
    client.m_world.Site().SetPatch("hotfix('Quovella.Director_Login.RepairClient', function() repaired = 'by the patch' end)");
    client.Launch();
    client.ShowLogin();
    CHECK(client.Logged("#QV First lua patch:\nhotfix("));
    // The original operation would leave the global unset, so its value proves that the button now
    // runs the patch's function.
    client.Press("m_btnRepairClient");
    CHECK(client.Global("repaired") == "by the patch");
}

TEST_CASE("a fault in the first module leaves the messages of scripts and the test of their replacements working")
{
    InstalledClient client;
    // The replacement is made first and hotfix is removed after it, so scripts that run later find
    // no such function while the one already replaced keeps its new body.
    client.m_world.Site().SetPatch("hotfix('ScriptManager.TestLuaHotfix', function() tested = 'yes' end) hotfix = nil");
    client.Launch();
    client.ShowLogin();
    CHECK(client.Until([&] { return client.Global("tested") == "yes"; }));
    CHECK(client.Logged("Main:")); // with the line
    CHECK(ScriptManager::Singleton().LuaEnv()->Global("ScriptMsgProgresser"));
}

TEST_CASE("the login comes whatever becomes of the patch, and none runs without its signature")
{
    struct Case {
        const char* m_patch;
        std::string m_troubled;
        World::WebAnswer m_trouble;
        const char* m_line;
    };
    // The script leaves "yes" in a global if it runs to its end. The first two cases lose the
    // script or its signature. In the third the site signs "ran = nil" but the web answers with
    // another text. The last is properly signed and stops at its require, before the assignment;
    // its troubled page plays no part.
    const Case cases[] = {
        {"ran = 'yes'", kPatch, {.m_status = 404}, "Get first lua patch failed, error: HTTP status 404"},
        {"ran = 'yes'", kPatch + ".sig", {.m_status = 404},
            "Get first lua patch failed, error: it came without https, and no signature"},
        {"ran = nil", kPatch, {"ran = 'yes'"}, "Get first lua patch failed, error: it was changed"},
        {"require 'Main' ran = 'yes'", "/none", {}, "First patch has error: "},
    };
    for (const Case& c : cases) {
        CAPTURE(c.m_line);
        InstalledClient client;
        client.m_world.Site().SetPatch(c.m_patch);
        client.m_world.Data().Trouble(c.m_troubled, c.m_trouble);
        client.Launch();
        client.ShowLogin();
        CHECK(client.Logged(c.m_line));
        // An unset global reads as an empty text, so this holds for a script that was refused as
        // well as for one that broke off early.
        CHECK(client.Global("ran") == "");
    }
}

TEST_CASE("update information that cannot be had or read is told in a box, and either button asks again")
{
    // The lone quote inside the comment matters: a scan for depth that did not skip comments would
    // take the brackets after it for the inside of a string and count none of them.
    const std::string deep = UpdateInfo(R"("server": /* " */ )" + std::string(300'000, '[') + std::string(300'000, ']'));
    const std::pair<World::WebAnswer, const char*> cases[] = {
        {{.m_status = 503}, "HTTP status 503"},
        {{"<html>Welcome to our hotel</html>"}, "parse error"},
        {{R"({"folder": 7})"}, "no update information"},
        {{R"({"folder": "v1/../..", "catalogmain": "catalog.json"})"}, "no update information"},
        {{deep}, "nested too deeply"},
    };
    InstalledClient client;
    client.Launch();
    std::size_t tries = 0;
    for (const auto& [answer, words] : cases) {
        CAPTURE(words);
        client.m_world.Data().Trouble(kUpdateInfo, answer);
        // The launch asks the first time by itself. After that the buttons take turns: confirm
        // after one try, close after two, confirm after three, close after four.
        if (tries > 0)
            client.Touch(tries % 2 ? "Camera/m_btnConfirm" : "Camera/m_btnClose");
        CHECK(client.StartBox().find(words) != std::string::npos);
        // Exactly one more request per round, so the client neither repeats a failed request on
        // its own nor sends two for one press.
        CHECK(client.m_world.Data().Requests(kUpdateInfo).size() == ++tries);
    }
    client.m_world.Data().Mend(kUpdateInfo);
    client.Touch("Camera/m_btnConfirm");
    client.ShowLogin();
}

TEST_CASE("a catalog that is missing, or not the one that was signed, keeps the start waiting until a try succeeds")
{
    InstalledClient client;
    // The patch adds a 1 to the global at every run, so two runs would leave "11". The check at
    // the end thus shows that the failed tries did not make it run repeatedly.
    client.m_world.Site().SetPatch("runs = (runs or '') .. 1");
    client.m_world.Data().Trouble(
        kUpdateInfo, {R"({"folder": "v0", "catalogmain": "catalog.json", "parallelversion": ["1.0.0"]})"});
    client.Launch();
    CHECK(client.StartBox().find("404") != std::string::npos);

    client.m_world.Data().Mend(kUpdateInfo); // it names another folder now
    client.m_world.Data().Trouble(kCatalog, {.m_status = 404});
    client.Touch("Camera/m_btnConfirm");
    CHECK(client.StartBox().find("404") != std::string::npos);

    // One added blank leaves the catalog readable as JSON but changes its bytes, which is enough
    // to break the match with the signature.
    client.m_world.Data().Trouble(kCatalog, {World::ContentCatalog(DemoContent::Folder()) + " "});
    client.Touch("Camera/m_btnConfirm");
    CHECK(client.StartBox().find("changed after it was signed") != std::string::npos);
    // Nothing of the refused catalog may be registered, or assets could be found through entries
    // that were not signed.
    CHECK(Assets::Locations("lua@main.lua").empty());
    CHECK(client.Director() == "InitGame");

    client.m_world.Data().Mend(kCatalog);
    client.Touch("Camera/m_btnConfirm");
    client.ShowLogin();
    CHECK_FALSE(Assets::Locations("lua@main.lua").empty());
    CHECK(client.Global("runs") == "1");
}

TEST_CASE("a broken entry of the server list is left out, and the player gets in by the others")
{
    InstalledClient client;
    // The broken entry comes first and has a word for its port. If it were kept, the login would
    // show "Broken"; the entry after it has the real port of the test's game server, so that
    // registering can succeed.
    const std::string servers = Format(R"([{"id": 1, "name": "Broken", "ip": "127.0.0.1", "port": "eighty", "status": 0},
                                           {"id": 2, "name": "Whole", "ip": "127.0.0.1", "port": {0}, "status": 0}])",
        client.m_world.Game().Port());
    client.m_world.Data().Trouble(kUpdateInfo, {UpdateInfo(R"("parallelversion": ["1.0.0"], "server": )" + servers)});
    client.Launch();
    client.ShowLogin();
    CHECK(client.LogCount("an entry of the server list cannot be read and is left out") == 1);
    CHECK(client.TextOf("ui_login/m_labelName") == "Whole");
    client.Register("midnight", "secret1");
    CHECK(client.ComesTo("CreateRole"));
}

TEST_CASE("a patch may put its download before the login, and shows how far it is")
{
    InstalledClient client;
    // The replaced Update waits for the catalog before it begins the download director, because
    // the download window comes from the content that the catalog describes.
    client.m_world.Site().SetPatch(R"(hotfix('Quovella.Director_InitGame.Update', function()
        if Quovella.RemoteABLoader.Singleton():IsCatalogLoaded() then Quovella.Director_HotPatching.Begin() end
    end))");
    client.Launch();
    client.Frames(1);
    REQUIRE(client.ComesTo("HotPatching"));
    client.Frames(2);
    CHECK(QVWnd::GetUIMaxDepth(client.Find("ui_download_bundle")) > QVWnd::GetUIMaxDepth(client.Find("Camera/ui_before_login")));
    // The script plays the downloader: it sets the window to half, which is shown as "50.00%", and
    // then reports success, upon which the start goes on to the login.
    client.Run("window = SceneObject.Find('ui_download_bundle'):Get('UI_DownloadBundleWnd') window:Reset('Songs', '', 0.5)");
    CHECK(client.TextOf("ui_download_bundle/m_labelProgress") == "50.00%");
    client.Run("window:OnDownloadSucceed()");
    client.ShowLogin();

    // Begun a second time, now from the login, to show that cancelling the download quits the
    // client.
    client.Run("Quovella.Director_HotPatching.Begin()");
    client.Frames(2);
    client.Touch("ui_download_bundle/m_btnCancel");
    CHECK(Single<Loop>().IsQuitting());
}

TEST_CASE("the start's boxes stack above all else, and a click answers the upper one only")
{
    LoginScreen screen;
    std::string answers;
    // Both boxes have the same object names, so what tells them apart is the name each answer
    // adds. The name is captured by value because the loop variable changes.
    for (const char* name : {"lower ", "upper "})
        UI_SystemMessageBoxWnd::Show("", name, screen.GetLife()([&answers, name] { answers += name; }));
    screen.Frames(2);
    // Both confirm buttons lie at the same place, and the ray returns the one a finger would hit.
    // Touching by path would not prove which box is on top.
    screen.Touch(*UITouches::Raycast(World::Finger::PlaceOf(screen.Find("Camera/m_btnConfirm"))));
    CHECK(answers == "upper ");
    // The upper box is gone after its answer, so the path now leads to the lower one.
    screen.Touch("Camera/m_btnConfirm");
    CHECK(answers == "upper lower ");
}
