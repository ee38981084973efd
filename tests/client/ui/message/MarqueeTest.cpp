/*
 * Sends notices to the banner and measures how long each runs. A notice is put in the chat's admin
 * queue and then announced by a broadcast; the banner takes them from there one by one, and closes
 * when none is left.
 */
#include <doctest/doctest.h>

#include "client/core/events/MessengerEventDef.h"
#include "client/social/chat/ClientChat.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIPanel.h"
#include "tests/client/ui/DemoInterface.h"

namespace {

struct NoticeGame : DemoInterface {
    static void Arrive(const std::string& text)
    {
        // The notice must be in the queue before the broadcast that makes the banner look there.
        ClientChat::Singleton().m_AdminQueue.push_back(MakeShared<ChatInfo>(ChatInfo{text}));
        Messenger::Broadcast(ClientChat::Str_OnMargueeInfo);
    }
    /// Seconds until the banner shows something else; 0.1 s exactly.
    double TimeOf(const std::string& text)
    {
        // Gives up after 60 s, so that a banner that hangs fails the check instead of stopping the
        // run.
        double seconds = 0;
        for (; TextOf("UI_Marquee/lblContent") == text && seconds < 60; seconds += 0.1)
            Frame(0.1);
        return seconds;
    }
};

} // namespace

TEST_CASE("notices pass one after the other at their speed, each in one line; then the banner closes")
{
    NoticeGame game;
    game.Arrive("first");
    game.Arrive("a second notice,\nwhich is longer");
    game.Frames(12); // it opens
    CHECK(game.TextOf("UI_Marquee/lblContent") == "first");
    const UILabel& label = *game.Find("UI_Marquee/lblContent").Get<UILabel>();
    const float room = game.Find("UI_Marquee/panel").Get<UIPanel>()->ViewSize().x;
    // The text crosses the whole room and its own width at 100 units a second: a room of 500 and a
    // text of 100 would take 6 s. The tolerance covers the opening frames and the steps of 0.1 s.
    const double expected = (room + static_cast<float>(label.m_width)) / 100;
    CHECK(game.TimeOf("first") == doctest::Approx(expected).epsilon(0.05));
    CHECK(game.TextOf("UI_Marquee/lblContent") == "a second notice, which is longer");
    game.TimeOf("a second notice, which is longer");
    CHECK_FALSE(game.IsSeen("UI_Marquee/root"));
    game.Arrive("third");
    game.Frames(12);
    CHECK(game.TextOf("UI_Marquee/lblContent") == "third");
}

TEST_CASE("unseen during a dance the banner runs on; cleaned away it keeps the notices that wait")
{
    NoticeGame game;
    game.Arrive("first");
    game.Arrive("second");
    game.Frames(12);
    Messenger::Broadcast(MessengerEventDef::IsOpenMarqueeUI, false);
    // Hidden by opacity rather than switched off, so the text goes on moving to the left below.
    CHECK(game.Find("UI_Marquee/root").Get<UIPanel>()->m_alpha == 0);
    const float place = game.Find("UI_Marquee/lblContent").LocalPosition().x;
    game.Frames(3);
    CHECK(game.Find("UI_Marquee/lblContent").LocalPosition().x < place);
    Messenger::Broadcast(MessengerEventDef::CleanMarqueeUI);
    game.Frames(12);
    CHECK_FALSE(game.IsSeen("UI_Marquee/root"));
    // The first notice had left the queue when it was shown and is gone with the cleaning; the
    // second still waits.
    CHECK(ClientChat::Singleton().m_AdminQueue.size() == 1);
}
