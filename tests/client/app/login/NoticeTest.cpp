/*
 * These tests drive the operators' notice from a faked data server, through the download in
 * ClientNotice, to the windows that show it. A request tells the server which copy the client
 * holds, and the client falls back on its files when nothing has changed. The server's answers
 * have to be set before a download starts. ClientNotice is a singleton, so it has to be cleared
 * before a second round can show what the files alone give.
 */
#include "tests/client/app/login/LoginScreen.h"

#include <doctest/doctest.h>

#include "client/app/login/Director_Login.h"
#include "client/app/notice/ClientNotice.h"
#include "client/app/notice/UI_NoticeWnd_New.h"
#include "client/ui/windows/UIManager.h"
#include "engine/draw/Texture.h"
#include "engine/io/Files.h"
#include "engine/ui/UILists.h"
#include "engine/ui/UITexture.h"

using namespace engine;
using namespace Modules::UI;
using Quovella::Director_Login;

namespace {

/// What the operators have published: words and the first picture.
struct Notice {
    explicit Notice(World::DataServer& server)
    {
        // With md5 "0" the client has no copy and gets the whole body. With anything else it hears
        // "same" and has to use its own copy.
        const auto answer = [](std::string body) {
            return [body = std::move(body)](const World::WebRequest& request) {
                return World::WebAnswer{.m_body = request.Field("md5") == "0" ? body : "same"};
            };
        };
        const Bytes picture = EncodePng(Texture(8, 4));
        server.On("/notice/getnoticecontent", answer(R"({"titleup": "Festival", "titledown": "Friday", "content": "Come!"})"));
        // Pictures are asked for by their order, and just "first" has one. The other places hear
        // "none", which counts as a failure and makes the two minus signs in "--+" below.
        server.On("/notice/getnoticeimage", [first = answer({picture.begin(), picture.end()})](const World::WebRequest& request) {
            return request.Field("order") == "first" ? first(request) : World::WebAnswer{.m_body = "none"};
        });
    }
};

bool IsShown() { return UIManager::IsUIShowing(UIFlag::ui_notice); }

} // namespace

TEST_CASE("the operators' notice opens over the login screen; what has not changed comes from this device")
{
    LoginScreen screen;
    const Notice notice(screen.m_world.Data());
    for (int time = 0; time < 2; ++time) {
        Director_Login::OpenNoticeWnd();
        REQUIRE(screen.Until([] { return IsShown(); }));
        screen.Frames(3);
        CHECK(screen.TextOf("ui_notice/m_LabelTitleUp") == "Festival");
        CHECK(screen.TextOf("ui_notice/m_LabelConten") == "Come!");
        const Shared<const Texture> picture = screen.Find("ui_notice/m_TextureNotice").Get<UITexture>()->MainTexture();
        REQUIRE(picture);
        CHECK(picture->Width() == 8);
        screen.Touch("ui_notice/m_ButtonClose");
        CHECK_FALSE(IsShown());
        // Without this the second round could show what memory still holds, and would say nothing
        // about the copy on the device.
        ClientNotice::Singleton().Clear();
    }
    // An MD5 digest in hex has 32 characters, so the last request was not the "0" of a client
    // without a copy, and the server answered it with "same".
    CHECK(screen.m_world.Data().Requests("/notice/getnoticecontent").back().Field("md5").size() == 32);
}

TEST_CASE("the notice waits for its words when its pictures come first")
{
    LoginScreen screen;
    World::DataServer& server = screen.m_world.Data();
    server.Trouble("/notice/getnoticecontent", {.m_body = R"({"content": "Come!"})", .m_delay = 0.2});
    Director_Login::OpenNoticeWnd();
    REQUIRE(screen.Until([] { return IsShown(); }));
    CHECK(screen.TextOf("ui_notice/m_LabelConten") == "Come!");
    CHECK(screen.Until([&] { return screen.Find("ui_notice/noticeBgTex").Get<UITexture>()->MainTexture(); }));
}

TEST_CASE("words and pictures that cannot be read leave the notice and its copies as they were")
{
    LoginScreen screen;
    World::DataServer& server = screen.m_world.Data();
    const Notice published(server);
    ClientNotice& notice = ClientNotice::Singleton();
    // Gathers a minus for a failure until the first plus comes. The callback is bound to hearer,
    // which is declared after heard and so is destroyed before it: a late result can't write to a
    // string that is gone.
    const auto download = [&] {
        std::string heard;
        const Own<Owner> hearer = New<Owner>();
        notice.DownloadNotice(hearer->GetLife()([&](bool isOK) { heard += isOK ? '+' : '-'; }));
        screen.Until([&] { return heard.ends_with('+'); });
        return heard;
    };
    const auto copies = [] {
        return std::pair(Files::Read(Files::InData("notice/1/notice.txt")), Files::Read(Files::InData("notice/1/notice.png")));
    };
    REQUIRE(download() == "--+"); // two places have no picture
    const Shared<const Texture> picture = notice.textureNotice[0];
    const auto before = copies();
    const Bytes huge = EncodePng(Texture(5000, 1));
    // The bodies are no picture at all, a picture cut off after 40 bytes, and a well-formed one
    // 5000 pixels wide, which has to be turned down too.
    for (const std::string& body :
        {std::string("<html>"), before.second.value().substr(0, 40), std::string(huge.begin(), huge.end())}) {
        server.Trouble("/notice/getnoticecontent", {body});
        server.Trouble("/notice/getnoticeimage", {body});
        // This is one minus more than in the good run. The plus comes all the same, so it marks
        // the end of the download and not its success.
        CHECK(download() == "---+");
        CHECK(notice.textureNotice[0] == picture);
        CHECK(notice.content == "Come!");
        CHECK(copies() == before);
        CHECK_FALSE(Files::Exists(Files::InData("notice/2/notice.png")));
    }
}

TEST_CASE("without a notice no window opens")
{
    LoginScreen screen;
    for (const char* page : {"/notice/getnoticecontent", "/notice/getnoticeimage"})
        screen.m_world.Data().On(page, [](const World::WebRequest&) { return World::WebAnswer{.m_body = "none"}; });
    Director_Login::OpenNoticeWnd();
    // Before the download has ended the window would be missing anyway. The five frames after it
    // give a late window time to show up.
    REQUIRE(screen.Until([] { return ClientNotice::Singleton().downloadHaveDone; }));
    screen.Frames(5);
    CHECK_FALSE(IsShown());
}

TEST_CASE("the notice's pages turn by themselves, and start again from the first")
{
    LoginScreen screen;
    const Notice notice(screen.m_world.Data());
    ClientNotice::Singleton().DownloadNotice({});
    UI_NoticeWnd_New::Create();
    const auto page = [&] {
        const SceneObject* shown = screen.Find("ui_notice_new/m_UICenterOnChild").Get<UICenterOnChild>()->Centered();
        return shown ? shown->Name() : std::string();
    };
    REQUIRE(screen.Until([&] { return UIManager::IsUIShowing(UIFlag::ui_notice_new) && page() == "00"; }));
    std::string pages;
    for (int i = 0; i < 4; ++i) {
        const std::string last = page();
        // Four changes from "00" give 11, 22, 00 and 11, so the third shows the return to the
        // start. A moment without a centred page would count as a change too and spoil the text.
        REQUIRE(screen.Until([&] { return page() != last; }));
        pages += page() + " ";
    }
    CHECK(pages == "11 22 00 11 ");
}

TEST_CASE("from the second run on the notice opens by itself")
{
    InstalledClient client;
    const Notice notice(client.m_world.Data());
    // This has to be stored before Launch for the client to take the start for a later run.
    Preferences::SetInt("UserDataAnalyze.PlayerPrefKey", 1);
    client.Launch();
    REQUIRE(client.Until([] { return IsShown(); }));
    CHECK(client.TextOf("ui_notice/m_LabelTitleUp") == "Festival");
}
