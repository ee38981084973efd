/*
 * Exercises the event bus through its listener lists: changes made during a broadcast, refusals
 * for wrong signatures or absent listeners, and errors thrown by listeners. Hearers append their
 * letter to one shared string, so its text shows who was called and in which order. Listeners are
 * called in the order they were added, and those tied to an owner go away with it.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/core/events/Messenger.h"

namespace {

inline constexpr Event<int> Number{"TestNumber"};
// Bears the same name with other argument types, to provoke the signature checks.
inline constexpr Event<> SameNameWithout{"TestNumber"};

struct Hearer : Owner {
    std::string* m_heard;
    char m_name;
    Hearer(std::string* heard, char name) : m_heard(heard), m_name(name) {}
    void Hear(int) { *m_heard += m_name; }
};

} // namespace

TEST_CASE("a broadcast walks the list as it was when it began")
{
    Game game;
    std::string heard;
    auto a = New<Hearer>(&heard, 'a'), b = New<Hearer>(&heard, 'b'), c = New<Hearer>(&heard, 'c');
    Messenger::AddListener(Number, {a.get(), &Hearer::Hear});
    // Stands between a and b in the list, so it changes the list while the broadcast is still on
    // its way to b.
    Messenger::AddListener(Number, a->GetLife()([&](int value) {
        Messenger::RemoveListener(Number, {b.get(), &Hearer::Hear});
        if (value == 1)
            Messenger::AddListener(Number, {c.get(), &Hearer::Hear});
    }));
    Messenger::AddListener(Number, {b.get(), &Hearer::Hear});
    Messenger::Broadcast(Number, 1);
    // b is still called although it was just removed, and c, just added, is not.
    CHECK(heard == "ab");
    // The list is now a, the lambda, c. Removing the absent b again is accepted quietly, because
    // the event still has other listeners.
    Messenger::Broadcast(Number, 2);
    CHECK(heard == "abac");
    // Takes a's own listener and the lambda bound to its life off the bus, which leaves c alone.
    a.reset();
    Messenger::Broadcast(Number, 3);
    CHECK(heard == "abacc");
}

TEST_CASE("the bus refuses what does not fit the event, with its own words")
{
    Game game;
    std::string heard;
    auto a = New<Hearer>(&heard, 'a');
    const Callback<int> hear{a.get(), &Hearer::Hear};
    CHECK_THROWS_WITH_AS(Messenger::RemoveListener(Number, hear),
        "Attempting to remove listener for type TestNumber but Messenger doesn't know about this event type.", ListenerException);
    // In this mode a broadcast that nobody hears is an error.
    CHECK_THROWS_AS(Messenger::Broadcast(Number, MessengerMode::REQUIRE_LISTENER, 1), BroadcastException);
    Messenger::AddListener(Number, hear);
    CHECK_THROWS_WITH_AS(Messenger::AddListener(SameNameWithout, [] {}),
        "Attempting to add listener with inconsistent signature for event type TestNumber. Current "
        "listeners have type Callback(int) and listener being added has type Callback()",
        ListenerException);
    // The types are checked on telling as well as on adding.
    CHECK_THROWS_AS(Messenger::Broadcast(SameNameWithout), BroadcastException);

    Messenger::AddListener(Number, hear); // twice: called twice, removed one at a time
    Messenger::Broadcast(Number, 1);
    Messenger::RemoveListener(Number, hear);
    Messenger::Broadcast(Number, 1);
    // Two calls while it was listed twice, then one after a single removal.
    CHECK(heard == "aaa");
    Messenger::RemoveListener(Number, hear);
    // With its last listener gone the event is unknown again, so removal fails as it did at the
    // start.
    CHECK_THROWS_AS(Messenger::RemoveListener(Number, hear), ListenerException);
}

TEST_CASE("a listener's error ends that broadcast and reaches the broadcaster; one within another runs to its end first")
{
    Game game;
    std::string heard;
    auto a = New<Hearer>(&heard, 'a'), c = New<Hearer>(&heard, 'c');
    Messenger::AddListener(Number, {a.get(), &Hearer::Hear});
    Messenger::AddListener(Number, a->GetLife()([&](int value) {
        if (value == 0)
            throw std::range_error("nothing");
        if (value == 2)
            Messenger::Broadcast(Number, 1);
    }));
    Messenger::AddListener(Number, {c.get(), &Hearer::Hear});
    CHECK_THROWS_AS(Messenger::Broadcast(Number, 0), std::range_error);
    // The error came from the second listener, so c was never reached.
    CHECK(heard == "a");
    Messenger::Broadcast(Number, 2);
    // After the earlier "a" the outer broadcast adds a, the inner one a and c, and then the outer
    // one goes on to c. The bus also still works after the error before it.
    CHECK(heard == "aaacc");
}
