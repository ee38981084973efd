/*
 * Checks that the waiting mask goes up once per request and comes down once, however the request
 * ends. A listener in place of the mask's window keeps a count, raised and lowered by ShowMsgWait.
 * Callbacks made by Masked or EitherAnswer hold the mask until they are called, replaced or lose
 * their owner.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/requests/EitherAnswer.h"

using namespace Modules::UI;

namespace {

struct Answer {};
struct No {};

struct Asker : Owner {
    int m_answers = 0;
    void OnAnswer(const Answer&) { ++m_answers; }
};

} // namespace

TEST_CASE("a mask that was swept away does not lower those raised later")
{
    Game game;
    int count = 0;
    // An owner apart from the asker, so that the count goes on after the asker is gone.
    auto window = New<Asker>();
    Messenger::AddListener(MessengerEventDef::ShowMsgWait, window->GetLife()([&](bool isUp) { count += isUp ? 1 : -1; }));
    Messenger::AddListener(MessengerEventDef::HideMsgWaitImmediate, window->GetLife()([&] { count = 0; }));

    auto asker = New<Asker>();
    Callback<const Answer&> slot = Masked(asker.get(), &Asker::OnAnswer);
    CHECK(count == 1);
    UIMessageMgr::HideMsgWaitImmediate(); // the link was lost: no answer will come
    // The new mask is raised before the assignment drops the old callback. If that one still
    // lowered its mask, the count would be 0 with a request under way.
    slot = Masked(asker.get(), &Asker::OnAnswer); // the next request takes the place
    CHECK(count == 1);
    slot({});
    CHECK(count == 0);
    CHECK(asker->m_answers == 1);

    slot = Masked(asker.get(), &Asker::OnAnswer);
    // The slot still holds the callback; the end of its owner is what lowers the mask.
    asker.reset();
    CHECK(count == 0);
}

TEST_CASE("one mask serves a request with two possible answers")
{
    Game game;
    int count = 0;
    Owner window;
    Messenger::AddListener(MessengerEventDef::ShowMsgWait, window.GetLife()([&](bool isUp) { count += isUp ? 1 : -1; }));

    auto asker = New<Asker>();
    int refusals = 0;
    Callback<const Answer&> yes;
    Callback<const No&> no;
    const auto ask = [&] {
        // Lives no longer than this call; the two handlers keep the shared mask up.
        const EitherAnswer either(asker->GetLife());
        yes = either(asker.get(), &Asker::OnAnswer);
        no = either([&refusals] { ++refusals; });
        // On a second call the first assignment ends the old mask, and the next must not lower it
        // again.
        CHECK(count == 1);
    };
    ask();
    // doctest runs the whole test anew for each subcase, so each starts with one fresh request and
    // ends at the last check.
    SUBCASE("yes")
    {
        yes({});
        CHECK(asker->m_answers == 1);
    }
    SUBCASE("no")
    {
        no({});
        CHECK(refusals == 1);
    }
    SUBCASE("another request takes the place of one handler") { yes = {}; }
    SUBCASE("the same request again")
    {
        ask();
        no({});
    }
    SUBCASE("nobody waits any more") { asker.reset(); }
    CHECK(count == 0);
}
