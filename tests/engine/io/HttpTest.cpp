#include <doctest/doctest.h>

#include <set>

#include "tests/Game.h"

#include "engine/io/Digest.h"
#include "engine/io/Http.h"
#include "world/data/DataServer.h"

using namespace engine;
using World::DataServer;
using World::WebAnswer;
using World::WebRequest;

namespace {

/// Asks and keeps every answer.
struct Client : Owner {
    std::vector<HttpResult> m_answers;
    void Take(const HttpResult& result) { m_answers.push_back(result); }
    Http::Done Done() { return {this, &Client::Take}; }
};

} // namespace

TEST_CASE("answers come once each, on the main thread, never inside the call")
{
    Game game;
    DataServer server;
    server.On("/echo", [](const WebRequest& request) { return WebAnswer{request.Field("n")}; });
    server.Trouble("/slow", {.m_body = "late", .m_delay = 0.05});
    Client client;
    Http::Get(server.Url() + "/slow", client.Done());
    for (int i = 0; i < 20; ++i)
        Http::Get(server.Url() + "/echo?n=" + std::to_string(i), client.Done());
    CHECK(client.m_answers.empty());
    REQUIRE(game.Until([&] { return client.m_answers.size() == 21; }));
    std::set<std::string> bodies;
    for (const HttpResult& answer : client.m_answers)
        bodies.insert(answer.m_body);
    CHECK(bodies.size() == 21);
    CHECK(bodies.contains("late"));
    game.Frames(5);
    CHECK(client.m_answers.size() == 21);
}

TEST_CASE("an owner's end silences the answer; the end of the client stops what still runs")
{
    Game game;
    DataServer server;
    server.Trouble("/never", {.m_delay = 1000});
    {
        Client gone, other;
        Http::Get(server.Url() + "/a", gone.Done());
        Http::Get(server.Url() + "/b", other.Done());
        gone.GetLife().End();
        REQUIRE(game.Until([&] { return other.m_answers.size() == 1 && server.Requests("/a").size() == 1; }));
        game.Frames(3);
        CHECK(gone.m_answers.empty());
        Http::Get(server.Url() + "/never", other.Done());
        REQUIRE(game.Until([&] { return server.Requests("/never").size() == 1; }));
    }
}

TEST_CASE("every failure is an error of that request alone")
{
    Game game;
    DataServer server;
    server.Trouble("/refused", {.m_body = "go away", .m_status = 403});
    server.Trouble("/cut", {.m_body = std::string(10000, 'x'), .m_isCut = true});
    server.Trouble("/garbage", {.m_body = "\x01\x02 no http\r\n\r\n", .m_isGarbage = true});
    server.Trouble("/file", {.m_status = 302, .m_location = "file:///etc/hostname"});
    server.Trouble("/circle", {.m_status = 302, .m_location = "/circle"});
    const std::string closed = [] { return DataServer().Url(); }();

    struct Case {
        std::string m_url;
        long m_status;
    };
    const Case cases[] = {{server.Url() + "/refused", 403}, {server.Url() + "/cut", 200}, {server.Url() + "/garbage", 0},
        {server.Url() + "/file", 302}, {server.Url() + "/circle", 302}, {closed + "/", 0}, {"file:///etc/hostname", 0},
        {"no address at all", 0}, {"", 0}};
    for (const Case& one : cases) {
        CAPTURE(one.m_url);
        Client client;
        Http::Get(one.m_url, client.Done());
        REQUIRE(game.Until([&] { return client.m_answers.size() == 1; }));
        CHECK_FALSE(client.m_answers[0].Ok());
        CHECK(client.m_answers[0].m_status == one.m_status);
    }
    CHECK(Http::GetNow(server.Url() + "/refused").m_body == "go away");

    server.Trouble("/moved", {.m_status = 302, .m_location = "/here"});
    server.On("/here", [](const WebRequest&) { return WebAnswer{"found"}; });
    CHECK(Http::GetNow(server.Url() + "/moved").m_body == "found");
}

TEST_CASE("an answer costs no more bytes and seconds than its kind may")
{
    Game game;
    DataServer server;
    const std::string body(20'000, 'b');
    const std::string packed = FromBase64("eNrtwTEBAAAAwqCu6x/CGh5AAQAAAAAAAAAAAAAAAAAAAAAAAPBg/t3p9A==").value();
    server.Trouble("/large", {.m_body = body});
    server.Trouble("/packed", {.m_body = packed, .m_encoding = "deflate"});
    server.Trouble("/trickle", {.m_body = body, .m_speed = 50});

    struct Case {
        const char* m_page;
        HttpLimit m_limit;
        const char* m_error; // Null when all is well.
    };
    const Case cases[] = {{"/large", {.m_bytes = body.size()}, nullptr}, {"/packed", {.m_bytes = body.size()}, nullptr},
        {"/large", {.m_bytes = body.size() - 1}, "more than 19999 bytes"},
        {"/packed", {.m_bytes = body.size() - 1}, "more than 19999 bytes"},
        {"/trickle", {.m_seconds = 1}, "longer than 1 seconds"}, {"/trickle", {.m_seconds = 0, .m_slowSeconds = 1}, "too slow"}};
    for (const Case& one : cases) {
        CAPTURE(one.m_page);
        Client client;
        Http::Get(server.Url() + one.m_page, client.Done(), one.m_limit);
        REQUIRE(game.Until([&] { return client.m_answers.size() == 1; }));
        if (one.m_error)
            CHECK(client.m_answers[0].m_error.find(one.m_error) != std::string::npos);
        else
            CHECK(client.m_answers[0].m_body == body);
    }
}

TEST_CASE("forms arrive as they were filled, whatever the values hold")
{
    Game game;
    DataServer server;
    server.On("/photo/*", [](const WebRequest&) { return WebAnswer{"ok"}; });
    const std::vector<HttpField> fields{{"serverid", 7u}, {"text", "a&b=c %41+\r\n星光"}, {"empty", ""}};
    std::string picture(1'200'000, 'p');
    picture.replace(0, 20, "\r\n--\0\r\n\r\nx", 10);
    Client client;
    Http::PostForm(server.Url() + "/photo/list", fields, client.Done());
    REQUIRE(game.Until([&] { return client.m_answers.size() == 1; }));
    Http::PostMultipart(server.Url() + "/photo/upload", fields,
        {{"file", "file.dat", "image/jpeg", Bytes(picture.begin(), picture.end())}}, client.Done());
    REQUIRE(game.Until([&] { return client.m_answers.size() == 2; }));
    CHECK(client.m_answers[1].m_body == "ok");

    for (const WebRequest& request : server.Requests()) {
        CAPTURE(request.m_path);
        CHECK(request.m_method == "POST");
        CHECK(request.Field("serverid") == "7");
        CHECK(request.Field("text") == "a&b=c %41+\r\n星光");
        CHECK(request.m_fields.Contains(std::string("empty")));
    }
    const World::WebFile file = server.Requests("/photo/upload").at(0).m_files.At(std::string("file"));
    CHECK(file.m_name == "file.dat");
    CHECK(file.m_type == "image/jpeg");
    CHECK(file.m_bytes == picture);
}

TEST_CASE("the log gets no keys of an address")
{
    Game game;
    CHECK(Http::ForLog("https://me:word@host.cn/a@b/c?key=1") == "https://host.cn/a@b/c");
    CHECK(Http::ForLog("http://host:80") == "http://host:80");
    CHECK(Http::ForLog("host?key=1") == "host");
}
