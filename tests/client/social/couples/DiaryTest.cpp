/*
 * Drives the diary window by touch against a simulated game server and a separate data server.
 * Writing an entry involves both: a publish message that is counted, and a request that stores the
 * text. These can fail independently, so most cases break, delay or repair the data server between
 * touches and then look at the draft, the count and the messages on screen. Trouble set for a path
 * stays relevant until Mend, so where it is set relative to opening the window decides which
 * request it hits.
 */
#include <doctest/doctest.h>

#include "client/core/UIFlag.h"
#include "client/protocol/social/CoupleLifeMessages.h"
#include "client/social/couples/ClientCouple.h"
#include "client/social/couples/diary/LoverDiaryWindows.h"
#include "tests/InGame.h"
#include "world/areas/social/couples/Couples.h"
#include "world/data/DataServer.h"

TEST_CASE("the diary checks in once a day, and takes an entry in two steps")
{
    InGame game("rich");
    Modules::UI::UI_LoverDiaryWnd::CreateOwn();
    game.Read("Day 121"); // Days together.
    game.Touch("ui_lover_diary/m_btnCheckIn");
    game.Until("the partner's check-in", [] { return InGame::Reads("You've both"); });
    CHECK(game.TextOf("ui_lover_diary/m_labelCheckInDays") == "50");

    game.Touch("ui_lover_diary/m_btnWrite");
    // 80 characters go in and the label shows 30/30, so the input cuts the text at its limit
    // instead of refusing it.
    game.Type("ui_lover_diary_writing/m_input", std::string(80, 'a'));
    CHECK(game.TextOf("ui_lover_diary_writing/m_labelCharacters") == "30/30");
    game.Type("ui_lover_diary_writing/m_input", "Our best round yet");
    game.Touch("ui_lover_diary_writing/btnOK");
    // Cancelling the confirmation returns to the written text. Nothing may have been published by
    // then, and the next OK works without typing again.
    game.Touch("ui_lover_diary_tips/btnCannel");
    game.UntilGone("ui_lover_diary_tips");
    CHECK(game.Sent<GameMsg_C2S_CoupleDiary_Publish>().empty());
    game.Touch("ui_lover_diary_writing/btnOK");
    game.Touch("ui_lover_diary_tips/btnOK");
    game.UntilGone("ui_lover_diary_writing");
    game.Read("Our best round yet");
    CHECK(ClientCouple::Singleton().PublishCount() == 1);
    game.Read("I read what you wrote"); // The partner's answer comes into the open diary.
}

TEST_CASE("an unreadable answer of the diary's server ends in a message and leaves no mask")
{
    InGame game("rich");
    const std::string page = Format("/api/v1/diary/1/{0}", ClientCouple::Singleton().CoupleInfo()->m_nDBIndexID);
    // This has to come before the window is created, because opening it requests the page.
    game.GetWorld().Data().Trouble(page, {"<html>"});
    Modules::UI::UI_LoverDiaryWnd::CreateOwn();
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    // After the message is dismissed the diary itself must still take touches. A mask left over
    // from loading would keep the player from closing it.
    game.Touch("ui_lover_diary/m_btnClose");
    game.UntilGone("ui_lover_diary");
}

TEST_CASE("an entry whose text the photo server refuses stays, and is stored later without a second count")
{
    InGame game("rich");
    Modules::UI::UI_LoverDiaryWnd::CreateOwn();
    game.Touch("ui_lover_diary/m_btnWrite");
    // With an identical older entry in the diary, a matching text alone does not prove that this
    // one was stored.
    game.Type("ui_lover_diary_writing/m_input", "Practised the lift. Nearly!"); // She has written the same on another day.
    // The first failure is an HTTP error with an empty body. The later one is a well-formed answer
    // with an error code and an empty msg. Both must lead to the same message.
    game.GetWorld().Data().Trouble("/api/v1/diary", {"", 500});
    game.Touch("ui_lover_diary_writing/btnOK");
    game.Touch("ui_lover_diary_tips/btnOK");
    game.ReadKey("日记提交失败");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Touch("ui_lover_diary_writing/btnCannel");
    game.UntilGone("ui_lover_diary_writing");
    game.GetWorld().Data().Trouble("/api/v1/diary", {R"({"code": 5, "msg": ""})"}); // Not every server says why.
    game.Touch("ui_lover_diary/m_btnWrite");
    // No confirmation is touched this time, nor at the last attempt. The entry was already
    // confirmed and counted, so OK goes straight to storing it, with the draft still in the input.
    game.Touch("ui_lover_diary_writing/btnOK");
    game.ReadKey("日记提交失败");
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Type("ui_lover_diary_writing/m_input", "Our best round yet");
    // The unsent draft must outlive the connection: after this, OK is pressed without typing, and
    // the text read at the end is the one typed just before.
    game.Reconnect();
    game.GetWorld().Data().Mend("/api/v1/diary");
    Modules::UI::UI_LoverDiaryWnd::CreateOwn();
    game.Touch("ui_lover_diary/m_btnWrite");
    game.Touch("ui_lover_diary_writing/btnOK");
    game.UntilGone("ui_lover_diary_writing");
    game.Read("Our best round yet");
    // Storing was tried three times, yet the entry is published once.
    CHECK(game.Sent<GameMsg_C2S_CoupleDiary_Publish>().size() == 1);
}

TEST_CASE("an entry that is stored while the link is lost is not offered again")
{
    InGame game("rich");
    World::DataServer& server = game.GetWorld().Data();
    Modules::UI::UI_LoverDiaryWnd::CreateOwn();
    game.Touch("ui_lover_diary/m_btnWrite");
    game.Type("ui_lover_diary_writing/m_input", "Our best round yet");
    game.Touch("ui_lover_diary_writing/btnOK");
    server.Delay({20, 20}); // The answer comes when nobody waits for it any more.
    game.Touch("ui_lover_diary_tips/btnOK");
    // The link may be cut only after the request has reached the server. Cut earlier, nothing
    // would be stored and the draft would rightly still be there.
    game.Until("the entry on its way", [&] { return !server.Requests("/api/v1/diary").empty(); });
    game.Reconnect();
    server.Delay({});
    Modules::UI::UI_LoverDiaryWnd::CreateOwn();
    game.Read("Our best round yet");
    game.Touch("ui_lover_diary/m_btnWrite");
    game.Find("ui_lover_diary_writing/btnOK");
    // The entry was read in the reopened diary first, so the client has seen that it is stored.
    // The writing window must then start empty instead of offering the draft again.
    CHECK(game.TextOf("ui_lover_diary_writing/m_labelCharacters") == "0/30");
}

TEST_CASE("a diary whose next page does not come can be left, and asks again when it is scrolled anew")
{
    InGame game("rich");
    World::DataServer& server = game.GetWorld().Data();
    const std::string page = Format("/api/v1/diary/1/{0}", ClientCouple::Singleton().CoupleInfo()->m_nDBIndexID);
    Modules::UI::UI_LoverDiaryWnd::CreateOwn();
    // The first page must have arrived before the trouble begins, so that the failure hits the
    // next page. Both are requested under the same path.
    game.Find("ui_lover_diary/m_btnWrite");
    server.Trouble(page, {"", 500});
    const auto scroll = [&](float way) {
        game.Drag("ui_lover_diary/m_listRoot", {0, way}, 0.5);
        game.Wait(1);
    };
    // How many drags reach the end of the list is left open, up to four. The loop stops at the
    // message so that no further drag asks for the page again.
    for (int i = 0; i < 4 && !game.Sees("UI_MessageBox/m_BtnOnlyOK"); ++i)
        scroll(300);
    game.Touch("UI_MessageBox/m_BtnOnlyOK");
    game.Wait(1);
    CHECK_FALSE(game.Sees("UI_MessageBox/m_BtnOnlyOK"));
    // One request for the first page at opening and one for the page that failed. A third would
    // mean that the client retries by itself without a new scroll.
    CHECK(server.Requests(page).size() == 2);

    server.Mend(page);
    for (int i = 0; i < 3; ++i)
        scroll(300);
    game.Read("Our first dance. I forgot every step and you only laughed."); // The oldest entry.
    game.Touch("ui_lover_diary/m_btnClose");
    game.UntilGone("ui_lover_diary");
}

TEST_CASE("what the partner writes counts for both, and whoever is writing sees so at once")
{
    InGame game("rich");
    Modules::UI::UI_LoverDiaryWnd::CreateOwn();
    game.Touch("ui_lover_diary/m_btnWrite");
    game.Find("ui_lover_diary_writing/btnOK");
    CHECK(game.TextOf("ui_lover_diary_writing/m_labelLeftCount") == "3");
    // The partner publishes directly at the server, without any text being stored. The player's
    // client can therefore learn of it only from the server, while her writing window stays open,
    // and the shared allowance drops from 3 to 2.
    REQUIRE(game.GetWorld().Get<World::Couples>().PartnerOf(game.Me())->Ask(GameMsg_C2S_CoupleDiary_Publish()));
    game.Frames(3);
    CHECK(game.TextOf("ui_lover_diary_writing/m_labelLeftCount") == "2");
}
