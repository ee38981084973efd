#include "bench/Bench.h"

#include "tests/Game.h"
#include "tests/engine/script/Steps.h"

#include "client/core/MessengerEventDef.h"

TEST_SUITE_BEGIN("bench");

TEST_CASE("an empty slot costs next to nothing" * doctest::skip())
{
    Game game;
    constexpr int kCalls = 10'000'000;
    Unscripted::Steps plain;
    Modules::UI::Steps slotted;
    Compare("10 million calls past an empty slot", 1.05,
            [&] {
                for (int i = 0; i < kCalls; ++i)
                    plain.Step(i);
            },
            [&] {
                for (int i = 0; i < kCalls; ++i)
                    slotted.Step(i);
            });
    CHECK(plain.m_sum == slotted.m_sum);
}

TEST_CASE("a broadcast costs little more than the calls themselves" * doctest::skip())
{
    struct Hearer : Owner {
        void Hear(int value) { m_sum += value; }
        int m_sum = 0;
    };
    Game game;
    constexpr int kRounds = 100'000;
    constexpr Event<int> kEvent{"BenchNumber"};
    std::vector<Own<Hearer>> hearers;
    std::vector<std::function<void(int)>> functions;
    for (int i = 0; i < 10; ++i) {
        Hearer* const hearer = hearers.emplace_back(New<Hearer>()).get();
        Messenger::AddListener(kEvent, {hearer, &Hearer::Hear});
        functions.emplace_back([hearer](int value) { hearer->Hear(value); });
    }
    Compare("100,000 broadcasts to ten listeners", 3,
            [&] {
                for (int i = 0; i < kRounds; ++i)
                    for (const std::function<void(int)>& function : functions)
                        function(i);
            },
            [&] {
                for (int i = 0; i < kRounds; ++i)
                    Messenger::Broadcast(kEvent, i);
            });
}

TEST_SUITE_END();
