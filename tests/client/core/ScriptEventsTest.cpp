/*
 * Checks the bridge between Lua scripts and the C++ event bus in both directions. Scripts
 * subscribe and broadcast by name, while C++ uses typed events, so the bridge has to check the
 * number and types of values a script passes for a declared event. Errors in script listeners end
 * up in the log, whereas misuse by the calling script comes back to it as a ScriptError. The last
 * case checks the list of declared events itself.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/app/login/ClientLogin.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/events/ScriptEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/script/Script.h"

TEST_CASE("scripts hear and tell events by name, checked against their types")
{
    Game game;
    Script script;
    const auto run = [&](std::string_view text) { script.Run(text, "test"); };
    const auto heard = [&] { return script.Global("heard").As<std::string>(); };

    // The script listens first: there is no C++ listener yet whose types it could go by.
    run("heard = '' hear = function(text) heard = heard .. text end Messenger.AddListener('ShowMsgTips', hear)");
    std::string shown;
    Messenger::AddListener(MessengerEventDef::ShowMsgTips, [](const std::string&) {});
    Lifetime life;
    Messenger::AddListener(MessengerEventDef::ShowMsgTips, life([&](const std::string& text) { shown = text; }));
    Modules::UI::UIMessageMgr::ShowMessageTips("a");
    // A broadcast from a script reaches the script's own listener and those in C++ alike.
    run("Messenger.Broadcast('ShowMsgTips', 'b')");
    CHECK(heard() == "ab");
    CHECK(shown == "b");

    // Now listed twice and removed once, so "c" is heard exactly once.
    run("Messenger.AddListener('ShowMsgTips', hear) Messenger.RemoveListener('ShowMsgTips', hear)");
    Modules::UI::UIMessageMgr::ShowMessageTips("c");
    run("Messenger.RemoveListener('ShowMsgTips', hear)");
    Modules::UI::UIMessageMgr::ShowMessageTips("d");
    CHECK(heard() == "abc");

    // No registration of this function is left, and removing it once more is an error for the
    // script.
    CHECK_THROWS_AS(run("Messenger.RemoveListener('ShowMsgTips', hear)"), ScriptError);
    CHECK_THROWS_WITH_AS(
        run("Messenger.Broadcast('ShowMsgTips')"), doctest::Contains("ShowMsgTips carries 1 values, got 0"), ScriptError);
    // The count fits this time, so the type of the value is what gets refused.
    CHECK_THROWS_WITH_AS(
        run("Messenger.Broadcast('ShowMsgTips', {})"), doctest::Contains("wanted a text, got table"), ScriptError);

    // An error in a script's listener costs nobody else the event.
    run("Messenger.AddListener('ShowMsgTips', function() error('boom') end)");
    std::string last;
    // Added after the failing script listener, so it is called only if the broadcast goes on past
    // the error.
    Messenger::AddListener(MessengerEventDef::ShowMsgTips, life([&](const std::string& text) { last = text; }));
    Modules::UI::UIMessageMgr::ShowMessageTips("e");
    CHECK(last == "e");
    CHECK(game.Logged("a listener of ShowMsgTips: test:1: boom"));

    // Between scripts, under a name that C++ does not know.
    run("Messenger.AddListener('Own', function(a, b) heard = a .. b.x end) Messenger.Broadcast('Own', 1, {x = 2})");
    // This listener overwrites the text: 1 joined with the x of the table is "12". Between scripts
    // a table may be passed, which the text event above refused.
    CHECK(heard() == "12");
}

TEST_CASE("scripts know the events of every header, and their listeners never break C++")
{
    Game game;
    Script script;
    script.Run(
        "Messenger.AddListener('OnLoginRes', function(code) heard = code end) Messenger.AddListener('Local', print)", "test");
    // The script took the name first; a C++ listener must still be able to join it.
    CHECK_NOTHROW(Messenger::AddListener(ClientLogin::Str_OnLoginResHandle, [] {}));
    Messenger::Broadcast(ClientLogin::Str_OnLoginResHandle, 7);
    CHECK(script.Global("heard").As<int>() == 7);
    // The script listens to this name too, but no declared event was there to give its types when
    // it subscribed.
    CHECK_NOTHROW(Messenger::Broadcast(Event<int>{"Local"}, 1));
}

TEST_CASE("no two declared events share a name unless they carry the same types")
{
    std::map<std::string_view, const void*> types;
    for (const KnownEvent* event = KnownEvent::First(); event; event = event->m_next) {
        CAPTURE(event->m_view.m_name);
        // emplace keeps the first entry of a name and returns it, so a later event of that name is
        // compared with the first one's types.
        CHECK(types.emplace(event->m_view.m_name, event->m_view.m_handlers).first->second == event->m_view.m_handlers);
    }
}
