#include "bench/Bench.h"

#include "tests/Game.h"
#include "tests/engine/script/Steps.h"

#include "client/core/events/Messenger.h"

namespace {

// A loop of millions of calls is measured in pieces, each of which has a fair chance of running undisturbed.
constexpr int kPieces = 100;
constexpr int kTurns = 4000;

Times Whole(const Times& piece) { return {piece.m_plain * kPieces, piece.m_measured * kPieces}; }

/// Both loops lie alike in the processor's cache lines: that alone makes more than the 5 % that are measured.
template <class Steps>
[[gnu::noinline, gnu::aligned(64)]] void Walk(Steps& steps, int count)
{
    for (int i = 0; i < count; ++i)
        steps.Step(i);
}

} // namespace

TEST_CASE("an empty slot costs next to nothing")
{
    Game game;
    constexpr int kCalls = 10'000'000 / kPieces;
    Unscripted::Steps plain;
    Modules::UI::Steps slotted;
    Report("10 million calls past an empty slot", 1.05,
        Whole(InTurns(
            kTurns, [&] { Walk(plain, kCalls); }, [&] { Walk(slotted, kCalls); })));
    CHECK(plain.m_sum == slotted.m_sum);
}

TEST_CASE("a broadcast costs little more than the calls themselves")
{
    struct Hearer : Owner {
        void Hear(int value) { m_sum += value; }
        int m_sum = 0;
    };
    Game game;
    constexpr int kRounds = 100'000 / kPieces;
    constexpr Event<int> kEvent{"BenchNumber"};
    for (int i = 0; i < 200; ++i) // in the game it is one among many
        Messenger::AddListener(Event<>{Format("OtherEvent{0}", i)}, [] {});
    std::vector<Own<Hearer>> hearers;
    std::vector<std::function<void(int)>> functions;
    for (int i = 0; i < 10; ++i) {
        Hearer* const hearer = hearers.emplace_back(New<Hearer>()).get();
        Messenger::AddListener(kEvent, {hearer, &Hearer::Hear});
        functions.emplace_back([hearer](int value) { hearer->Hear(value); });
    }
    const auto call = [&] {
        for (int i = 0; i < kRounds; ++i)
            for (const std::function<void(int)>& function : functions)
                function(i);
    };
    const auto broadcast = [&] {
        for (int i = 0; i < kRounds; ++i)
            Messenger::Broadcast(kEvent, i);
    };
    Report("100,000 broadcasts to ten listeners", 3, Whole(InTurns(kTurns, call, broadcast)));
}
