/*
 * Checks what a player is told and kept from doing while requests run, and which conditions or
 * names are refused. MessageSpy listens to the broadcasts that the message windows would hear, so
 * no window is needed. Masks and subscriptions hang on a lifetime or a token, and the tests end
 * these by hand to see that nothing stays up.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/core/IClentDataProcesser.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/core/helpers/FilterSensitiveWords.h"
#include "client/protocol/social/MailMessages.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/requests/Ask.h"
#include "client/ui/requests/NameCheck.h"

namespace Modules::UI {

namespace {

/// Notes what the message windows would show.
struct MessageSpy : Game, Owner {
    // Masks raised minus masks taken down, so a mask that is taken down twice would show as a
    // negative number.
    int m_masks = 0;
    bool m_isCovered = false;
    std::string m_tips;

    MessageSpy()
    {
        Messenger::AddListener(MessengerEventDef::ShowMsgWait, m_life([this](bool isUp) { m_masks += isUp ? 1 : -1; }));
        Messenger::AddListener(MessengerEventDef::ShowMsgTips, m_life([this](const std::string& tip) { m_tips += tip; }));
        Messenger::AddListener(
            MessengerEventDef::ShowMsgEmptyMask, m_life([this](bool isUp, const Callback<>&) { m_isCovered = isUp; }));
    }
};

} // namespace

TEST_CASE("a request's mask comes down with the reply, the owner's end or a later request, and a refusal is told")
{
    MessageSpy game;
    Lifetime life;
    int done = 0;
    u32 refused = 0;
    const auto ask = [&]() -> Callback<const GameMsg_S2C_Mail_ReadRes&> {
        return Ask(
            life, [&] { ++done; }, Tell::Tip, life([&](u32 code) { refused = code; }));
    };
    GameMsg_S2C_Mail_ReadRes reply;
    auto slot = ask();
    // The new request goes up before the old one is overwritten and released, so the count ends at
    // 1 and not at 2.
    slot = ask();
    CHECK(game.m_masks == 1);
    slot(reply);
    CHECK((game.m_masks == 0 && done == 1 && game.m_tips.empty()));

    // A code other than 0 is a refusal: the success callback is skipped, so done stays at 1, and
    // the code goes both to the tip and to the refusal callback.
    reply.m_nMsgCode = 4711;
    ask()(reply);
    CHECK((game.m_masks == 0 && done == 1 && refused == 4711 && game.m_tips.find("4711") != std::string::npos));

    slot = ask();
    // The slot still holds the request here, so it is the end of the lifetime that takes the mask
    // down.
    life.End();
    CHECK(game.m_masks == 0);
}

TEST_CASE("the empty mask is up while anybody holds a token")
{
    MessageSpy game;
    EmptyMask first, second;
    first.End();
    // A token counts once however often it is ended, or this call would release the mask that
    // second still holds.
    first.End();
    CHECK(game.m_isCovered);
    second.End();
    CHECK_FALSE(game.m_isCovered);
}

TEST_CASE("the first refusal that holds is told, and later conditions are not asked")
{
    MessageSpy game;
    const Shared<int> missing;
    // The third condition would read through a null pointer. It is passed as a function so that it
    // runs only if the ones before it do not hold.
    CHECK(Refused({{false, "a"}, {!missing, "b"}, {[&] { return *missing > 0; }, "c"}}));
    CHECK(game.m_tips == "b");
    CHECK_FALSE(Refused({{[] { return false; }, "d"}}));
}

TEST_CASE("a name is checked against the rules in the caller's order")
{
    Game game;
    FilterSensitiveWords::TakeWords("rude");
    // Blanks and invisible characters alone count as empty. The limit of 6 is in characters, not
    // bytes: six Chinese characters pass and seven digits do not. "RUDE😀" breaks two rules, and
    // the emoji rule is named because it stands first.
    const std::pair<std::string_view, std::string_view> cases[] = {{" \u3000", "empty"}, {"\u200f\u2060\ufe0f\u3164", "empty"},
        {"\u200fדנה", ""}, {"小月亮小月亮", ""}, {"1234567", "long"}, {"a😀", "emoji"}, {"RUDE😀", "emoji"}, {"aRude", "word"}};
    for (const auto& [name, key] : cases) {
        const std::optional<NameRule> broken = CheckName(name, {{NameFault::Empty, "empty"}, {NameFault::TooLong, "long", 6},
                                                                   {NameFault::Emoji, "emoji"}, {NameFault::Sensitive, "word"}});
        CHECK((broken ? broken->m_key : "") == key);
    }
}

TEST_CASE("a data module listens once for each login, and not after the logout")
{
    struct Module : IClentDataProcesser {
        int m_heard = 0;
        void RegisterMessage() override { Messenger::AddListener(MessengerEventDef::HideMsgTips, {this, &Module::Hear}); }
        void Hear() { ++m_heard; }
    };
    Game game;
    Module module;
    module.Register();
    // A second Register without an Unregister must not add a second listener, or one broadcast
    // would be heard twice.
    module.Register();
    Messenger::Broadcast(MessengerEventDef::HideMsgTips);
    module.Unregister();
    Messenger::Broadcast(MessengerEventDef::HideMsgTips);
    CHECK(module.m_heard == 1);
}

} // namespace Modules::UI
