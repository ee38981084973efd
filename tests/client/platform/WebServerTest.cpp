/*
 * Runs the client's web requests against a data server started by the test. WebServer makes
 * addresses from the package's settings or takes a full one, and calls back in a later frame, so
 * the tests keep the game running until the answer or its log line appears. HttpRequest instead
 * makes its caller wait and returns the text or throws. The server keeps the requests it got,
 * which lets a test check what was really sent.
 */
#include <doctest/doctest.h>

#include "tests/client/app/Package.h"

#include "client/config/app/PackageConfig.h"
#include "client/platform/web/WebServer.h"
#include "engine/scene/Scene.h"
#include "world/data/DataServer.h"

using World::DataServer;
using World::WebAnswer;
using World::WebRequest;

TEST_CASE("pages of the photo server get their forms, and the data server's folder is this run's")
{
    Game game;
    DataServer server;
    const Package package(game, server.Url());
    server.On("/*", [](const WebRequest& request) { return WebAnswer{request.m_path}; });
    PackageConfig::SetVersionDay("v1");
    std::string answers;
    Owner owner;
    // A blank ends each answer. The paths contain none, so counting blanks in next() counts
    // answers.
    const Http::Done note = owner.GetLife()([&](const HttpResult& answer) { answers += answer.m_body + " "; });
    int wanted = 0;
    // Waits for one more answer than before. Sending the next request only after that keeps the
    // answers in a fixed order.
    const auto next = [&] {
        ++wanted;
        return game.Until([&] { return std::ranges::count(answers, ' ') == wanted; });
    };

    WebServer& web = WebServer::instance();
    web.Post("photo", "list", {{"serverid", 3}, {"playerid", 4000000000u}}, note);
    REQUIRE(next());
    web.Post("", "ip", {}, note);
    REQUIRE(next());
    web.Post("", "", {}, note);
    REQUIRE(next());
    web.PostFile("photo", "upload", {{"index", 1}}, {1, 2, 3}, note);
    REQUIRE(next());
    // The version day set above becomes the first folder: "/data/idol.txt" is asked for as
    // "/v1/data/idol.txt".
    web.GetData("/data/idol.txt", note);
    REQUIRE(next());
    CHECK(answers == "/photo/list /ip / /photo/upload /v1/data/idol.txt ");
    CHECK(server.Requests("/photo/list").at(0).Field("playerid") == "4000000000");
    CHECK(server.Requests("/photo/upload").at(0).m_files.At("file").m_bytes == "\1\2\3");
}

TEST_CASE("a failed request calls back once, then leaves its line; the log keeps no query")
{
    Game game;
    DataServer server;
    const Package package(game, server.Url());
    int failures = 0;
    Owner owner;
    const Http::Done note = owner.GetLife()([&](const HttpResult& answer) {
        failures += !answer.Ok();
        // Fixes the order: the caller hears of the failure before the log line is written.
        CHECK_FALSE(game.Logged("HTTP status 404"));
    });
    WebServer::instance().GetDataByUrl(server.Url() + "/none?key=secret", note);
    REQUIRE(game.Until([&] { return game.Logged("Get error: HTTP status 404, url: " + server.Url() + "/none"); }));
    // The line of the first request has to go, or the check inside the second callback would find
    // it and fail.
    game.TakeLog();
    WebServer::instance().Post("none", "", {}, note);
    REQUIRE(game.Until([&] { return game.Logged("post error+HTTP status 404==url==" + server.Url() + "/none"); }));
    CHECK(failures == 2);
    CHECK_FALSE(game.Logged("secret"));
}

TEST_CASE("the web component is made anew after it was destroyed, and its requests end with it")
{
    Game game;
    DataServer server;
    int oldAnswers = 0, newAnswers = 0;
    Owner owner;
    WebServer::instance().GetDataByUrl(server.Url() + "/a", owner.GetLife()([&] { ++oldAnswers; }));
    WebServer::instance().Destroy();
    // The name is free at once, although the component itself ends only with the frame. That lets
    // the next instance() make a new one.
    CHECK_FALSE(Single<Scene>().Find("WebServer"));
    WebServer::instance().GetDataByUrl(server.Url() + "/b", owner.GetLife()([&] { ++newAnswers; }));
    game.Frames(1); // The old component ends with this frame, in which a quick answer may still reach it.
    const int inTime = oldAnswers;
    // Also waits until the server has seen the old request, so that its answer would have had time
    // to arrive in the frames that follow.
    REQUIRE(game.Until([&] { return newAnswers > 0 && server.Requests("/a").size() == 1; }));
    game.Frames(3);
    CHECK(newAnswers == 1);
    CHECK(oldAnswers == inTime);
}

TEST_CASE("who waits for an answer gets its text or an error")
{
    Game game;
    DataServer server;
    // Answers with the method, the decoded field and the raw body. A GET has no body, while the
    // posted form shows its city twice, as a field and as "city=海".
    server.On("/map",
        [](const WebRequest& request) { return WebAnswer{request.m_method + " " + request.Field("city") + request.m_body}; });
    CHECK(HttpRequest::SendGet(server.Url() + "/map") == "GET ");
    CHECK(HttpRequest::SendGet(server.Url() + "/map", "city=%E6%B5%B7") == "GET 海");
    CHECK(HttpRequest::SendPost(server.Url() + "/map", "city=海") == "POST 海city=海");
    CHECK_THROWS_WITH(HttpRequest::SendGet(server.Url() + "/none", "key=secret"), doctest::Contains("/none: HTTP status 404"));
}
