/*
 * Tests the map of nearby players, from finding the device to the requests that reach the map
 * provider. The position comes from the LocationService singleton, which the first case replaces
 * with a SlowDevice; requests land at the world's data server, which keeps them for the checks.
 * The player's own marker shows that the position has been found, so several cases wait for it
 * before they go on. The shift of coordinates is tested on its own, without a game.
 */
#include <doctest/doctest.h>

#include "client/app/login/ClientServer.h"
#include "client/app/login/ServerData.h"
#include "client/app/unused/LBSMapHelper.h"
#include "client/core/UIFlag.h"
#include "client/platform/LocationService.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/social/nearby/UI_LBSMapWnd.h"
#include "client/ui/windows/UIManager.h"
#include "engine/io/Files.h"
#include "tests/InGame.h"
#include "world/data/DataServer.h"

namespace {

/// A device that finds its position after some seconds, or never.
struct SlowDevice : LocationService {
    bool m_isAllowed = true;
    int m_looks = 0; // How often it is still searching when it is asked.
    // What is reported once the searching is over: Running stands for a found position, Failed and
    // Stopped for a search that came to nothing.
    Status m_end = Status::Running;
    int m_starts = 0;
    // Follows Start and Stop, so a search that is left running can be seen after the window has
    // finished with it.
    bool m_isOn = false;

    bool IsEnabledByUser() const override { return m_isAllowed; }
    void Start(float, float) override
    {
        ++m_starts;
        m_isOn = true;
    }
    void Stop() override { m_isOn = false; }
    // Each question uses up one look, although the method is const. With m_looks at 2 the answers
    // are Initializing, Initializing and then m_end from there on.
    Status GetStatus() const override { return const_cast<SlowDevice*>(this)->m_looks-- > 0 ? Status::Initializing : m_end; }
    // Longitude comes first, in the same order as in the _location field sent to the provider.
    Vec2 LastFix() const override { return {121.474f, 31.230f}; }
};

std::string MarkerOf(u32 role) { return Format("ui_lbsmap/{0}_marker", role); }

} // namespace

TEST_CASE("the map tells why it does not find the device, and always switches the search off")
{
    using Status = LocationService::Status;
    struct Case {
        bool m_isAllowed;
        int m_looks;
        Status m_end;
        const char* m_message; // Null if the device is found.
    };
    // 9 busy answers are still waited out, while 99 run into the time limit. Failed and Stopped
    // share one message.
    const Case cases[] = {{false, 0, Status::Running, "未打开定位功能，无法定位"}, {true, 9, Status::Running, nullptr},
        {true, 99, Status::Running, "定位超时"}, {true, 2, Status::Failed, "定位失败"}, {true, 2, Status::Stopped, "定位失败"}};
    for (const Case& each : cases) {
        InGame game;
        SlowDevice device;
        device.m_isAllowed = each.m_isAllowed;
        device.m_looks = each.m_looks;
        device.m_end = each.m_end;
        // Has to happen before the window opens, because opening it begins the search.
        LocationService::SetSingleton(&device);
        game.Open(UIFlag::ui_lbsmap);
        if (each.m_message) {
            game.ReadKey(each.m_message);
            game.TouchText("OK");
        } else {
            game.Find(MarkerOf(game.Me().Id()));
        }
        CHECK_FALSE(device.m_isOn);
        // A row is created only for a position that was found; every failure must leave the
        // provider without a request.
        CHECK(game.GetWorld().Data().Requests("/lbs/datamanage/data/create").size() == (each.m_message ? 0 : 1));
        // The device lives only for this round of the loop and is destroyed before the game, so
        // the singleton must let go of it here.
        LocationService::SetSingleton(nullptr);
    }
}

TEST_CASE("a player has one row in the provider's table, which is made anew when it is lost")
{
    InGame game("rich");
    const std::string key = Format("Velto_Dance_{0}_CloudDataKey", game.Me().Id());
    // One full visit to the map. The frames after the marker give the request time to be answered,
    // and waiting until the window is gone makes the next visit start afresh.
    const auto open = [&] {
        Modules::UI::UIManager::Open(UIFlag::ui_lbsmap);
        game.Find(MarkerOf(game.Me().Id()));
        game.Frames(10);
        game.Touch("ui_lbsmap/m_btnClose");
        game.UntilGone("ui_lbsmap");
    };
    open();
    const int row = Preferences::GetInt(key);
    CHECK(row > 0);
    open();
    CHECK(Preferences::GetInt(key) == row);
    Preferences::SetInt(key, 4711); // The provider has no such row.
    open();
    // The provider numbers its rows upwards, so the row made in place of the lost one is the next
    // after the first.
    CHECK(Preferences::GetInt(key) == row + 1);
    const auto rows = game.GetWorld().Data().Requests("/lbs/datamanage/data/create");
    // Of the three visits only the first and the last created a row; the second reused the stored
    // number.
    REQUIRE(rows.size() == 2);
    CHECK(rows[0].Field("data") == Format(R"({"_name":"{0}","_location":"121.474,31.230"})", game.Me().Id()));
}

TEST_CASE("a tapped player offers what is possible, and oneself only the profile")
{
    InGame game("rich");
    Modules::UI::UIManager::Open(UIFlag::ui_lbsmap);
    const auto state = [&](const char* action) {
        return game.Find(Format("ui_lbsmap_quick_action/{0}/m_Btn", action)).Get<UIButton>()->IsOn();
    };
    game.Touch(MarkerOf(game.Me().Id()));
    CHECK(state("personal"));
    CHECK_FALSE(state("chat"));
    game.HoldKey("Escape");
    // Without this wait the next lookups could still find the buttons that were set up for the
    // player herself.
    game.UntilGone("ui_lbsmap_quick_action");
    game.Touch(MarkerOf(game.Resident(0).Id()));
    CHECK(state("chat"));
    CHECK_FALSE(state("saylove")); // She is married.
    game.Touch("ui_lbsmap_quick_action/chat/m_Btn");
    game.UntilGone("ui_lbsmap_quick_action");
    game.UntilShown(UIFlag::ui_chat);
}

TEST_CASE("the map can be used while the server keeps the players' profiles back")
{
    InGame game("rich");
    game.GetWorld().Ignore<GameMsg_C2S_GetPlayerInfo>();
    game.Open(UIFlag::ui_lbsmap);
    game.Until("the players", [&] { return !game.GetWorld().Data().Requests("/lbs/datasearch/around").empty(); });
    // Gives a waiting mask the time to appear, so that its absence means something.
    game.Wait(2);
    CHECK_FALSE(game.Sees(game.kWaitMask));
    game.Touch("ui_lbsmap/m_btnClose");
    game.UntilGone("ui_lbsmap");
}

TEST_CASE("the lists of areas follow each other, and the map goes to the smallest one")
{
    InGame game;
    Modules::UI::UIManager::Open(UIFlag::ui_lbsmap);
    game.Find(MarkerOf(game.Me().Id()));
    SceneObject& map = Modules::UI::UIManager::GetUIWnd(UIFlag::ui_lbsmap)->Object();
    // The picker is still hidden at this point, so inactive objects have to be searched too.
    auto& picker = *map.GetBelow<Modules::UI::UI_LBSDistrictPicker>(Inactive::Include);
    picker.SetIsShow(true);
    // Joins the choice of each list, with a space after each name and "- " for a list without one.
    // The expected texts therefore end in a space.
    const auto chosen = [&] {
        std::string names;
        for (const auto* list : picker.Object().AllBelow<Modules::UI::UI_LBSDistrictWidget>())
            names += list->CurrentDistrict() ? list->CurrentDistrict()->Name + " " : "- ";
        return names;
    };
    picker.ShowPlace(*map.Get<LBSMap>(), Vec2(121.474f, 31.230f));
    game.Frames(10);
    CHECK(chosen() == "上海市 上海城区 黄浦区 ");
    game.Wait(1); // The map searches once a second at most.
    game.Touch("ui_lbsmap/m_lists0");
    // Only the first list is touched. The two below it must move to areas of the new city by
    // themselves, and the search then takes the centre of the last one.
    game.TouchText("北京市");
    game.Frames(40);
    CHECK(chosen() == "北京市 北京城区 东城区 ");
    CHECK(game.GetWorld().Data().Requests("/lbs/datasearch/around").back().Field("center") == "116.416,39.929");
}

TEST_CASE("the provider's maps are shifted inside their country alone")
{
    double lat = 0, lon = 0;
    // Latitude goes first here, unlike in the Vec2 positions. The point moves by about -0.0021
    // degrees of latitude and +0.0043 of longitude.
    LBSMapHelper::Transform2Mars(31.1774276, 121.5272106, lat, lon);
    CHECK(lat == doctest::Approx(31.1753040).epsilon(1e-8));
    CHECK(lon == doctest::Approx(121.5315419).epsilon(1e-8));
    LBSMapHelper::Transform2Mars(48.85, 2.35, lat, lon);
    // Compared exactly: outside the country the numbers must come back untouched, not merely
    // close.
    CHECK(lat == 48.85);
    CHECK(lon == 2.35);
}

TEST_CASE("the map's key and the player's place go to another machine only with encryption")
{
    // None of these is an encrypted address or the machine itself. Two only look local: one has
    // the loopback number at the start of a longer host name, the other has it in front of the @,
    // where it is a user name and not the host.
    for (const char* address : {"http://maps.example/lbs", "http://127.0.0.1.maps.example/lbs",
             "http://127.0.0.1:80@maps.example/lbs", "ftp://maps.example/lbs"}) {
        CAPTURE(address);
        InGame game;
        ClientServer::Singleton().GetSelectServer()->lbsTableUrl = address;
        game.Open(UIFlag::ui_lbsmap);
        // The player still sees herself on the map, since showing her own marker needs nothing to
        // be sent.
        game.Find(MarkerOf(game.Me().Id()));
        game.Wait(1);
        CHECK(game.Logged("is not https"));
        CHECK(game.GetWorld().Data().Requests("/lbs/datamanage/data/create").empty());
    }
}
