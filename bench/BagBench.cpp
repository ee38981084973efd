/*
 * Measures a bag with thousands of stacks: taking them in, listing them, scrolling and opening the
 * window. The first test case compares 10,000 stacks with 5,000 to see how the cost grows, then
 * times both steps alone and checks that scrolling does not fill the heap. The second keeps the
 * bag filled and opens its window five times, looking for the longest frame. Both build their
 * stacks from the clothes in the item table, with a new ID for each stack.
 */
#include <malloc.h>

#include "bench/Bench.h"
#include "client/config/items/ItemTables.h"
#include "client/items/bag/window/UI_BagWnd.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "tests/client/role/bag/PutInBag.h"
#include "world/tour/windows/BagSteps.h"

TEST_CASE("a bag of 5,000 and of 10,000 stacks")
{
    InGame game("new");
    World::OpenBag(game);
    auto& window = *Modules::UI::UIManager::GetUIWnd<Modules::UI::UI_BagWnd>(UIFlag::ui_bag);
    const auto clothes = Config_t_item::Singleton().RowsWhere([](const Item_t_item& item) { return item.f_Type1 == 0; });
    const auto stacksOf = [&](std::size_t count) {
        std::vector<Item> stacks;
        for (std::size_t i = 0; i < count; ++i)
            stacks.push_back(
                {.m_nID = static_cast<i64>(1000 + i), .m_nType = clothes[i % clothes.size()]->f_ItemID, .m_nCount = 1});
        return stacks;
    };
    // The returned closure refers to the vector it was given, so that vector has to outlive it. It
    // clears the bag at its end, so each run starts empty and the two sizes do not mix.
    const auto takeInAndList = [&](const std::vector<Item>& stacks) {
        return [&] {
            PutInBag(stacks);
            window.ShowCurrentTypeItem();
            ClientItem::Singleton().ClearData();
        };
    };
    const std::vector<Item> stacks = stacksOf(5000), twice = stacksOf(10'000);
    // What grows with the square of their number would take four times as long.
    Report("both for 10,000 stacks, against 5,000", 2.3, InTurns(41, takeInAndList(stacks), takeInAndList(twice)));

    double takeIn = 1, list = 1;
    for (int turn = 0; turn < 7; ++turn) {
        // Cleared before and not after, so the last turn leaves 5,000 stacks for the scrolling
        // below.
        ClientItem::Singleton().ClearData();
        takeIn = std::min(takeIn, SecondsOf([&] { PutInBag(stacks); }));
        list = std::min(list, SecondsOf([&] { window.ShowCurrentTypeItem(); }));
    }
    Report("taking in 5,000 stacks", 1, BesidePlainWork(takeIn));
    Report("listing a tab of them", 0.7, BesidePlainWork(list));

    const auto heapAfterScrolling = [&] {
        for (int drag = 0; drag < 20; ++drag)
            game.Drag("ui_bag/ScrollBar", {0, -10});
        window.ShowCurrentTypeItem();
        game.Wait(1);
        return static_cast<double>(mallinfo2().uordblks);
    };
    // The first pass makes what is made once and kept; only growth from the second pass on counts,
    // with one percent of leeway.
    const double before = heapAfterScrolling();
    CHECK(heapAfterScrolling() <= before * 1.01);
}

TEST_CASE("opening a bag of 5,000 stacks")
{
    InGame game("new");
    const auto clothes = Config_t_item::Singleton().RowsWhere([](const Item_t_item& item) { return item.f_Type1 == 0; });
    std::vector<Item> stacks;
    for (std::size_t i = 0; i < 5000; ++i)
        stacks.push_back({.m_nID = static_cast<i64>(1000 + i), .m_nType = clothes[i % clothes.size()]->f_ItemID, .m_nCount = 1});
    PutInBag(stacks);
    double best = 1; // The longest frame from the request until the list stands.
    for (int turn = 0; turn < 5; ++turn) {
        double longest = SecondsOf([] { Modules::UI::UIManager::Open(UIFlag::ui_bag); });
        for (int frame = 0; frame < 10; ++frame)
            longest = std::max(longest, SecondsOf([&] { game.Frames(1); }));
        // If the list did not stand after these ten frames, its cost would fall outside the
        // measured time and the result would look too good.
        REQUIRE(Modules::UI::UIManager::GetUIWnd<Modules::UI::UI_BagWnd>(UIFlag::ui_bag)->CurrentItems().size() >= 1000);
        best = std::min(best, longest);
        Modules::UI::UIManager::HideUIWnd(UIFlag::ui_bag);
        game.Wait(0.5);
    }
    Report("the longest frame of the opening", 8, BesidePlainWork(best));
}
