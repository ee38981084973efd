/*
 * Measures a mall that is filled up to 10,000 more goods: the longest frame while its window
 * opens, a search by name, and the filtering and sorting of a tab. The window is opened and closed
 * in turns first, then opened once more and kept for the search.
 */
#include <thread>

#include "bench/Bench.h"
#include "client/items/mall/ClientMall.h"
#include "client/items/mall/windows/UI_MallWnd.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"

TEST_CASE("a mall of 10,000 goods")
{
    using Modules::UI::UI_MallWnd;
    InGame game("rich");
    ClientMall& mall = ClientMall::Singleton();
    const GoodsList clothes = mall.GetClothingGoodsByType(MallFilter_Clothing::All, Sex_Type::Girl);
    for (u32 i = 0; i < 10'000; ++i) {
        auto goods = std::make_shared<ClientGoodsData>(*clothes[i % clothes.size()]);
        // Each copy gets its own key, or it would replace another entry of the map.
        goods->m_nItemType = 1'000'000 + i;
        // The cast keeps the low 16 bits, which mixes the order: 8 gives 63352, and 9 gives 71271
        // - 65536 = 5735. Up to 65,536 goods no value comes twice among the copies.
        goods->SortIndex = static_cast<u16>(i * 7919);
        mall.m_DicAllGoods[goods->m_nItemType] = goods;
    }
    double opening = 1;
    for (int turn = 0; turn < 15; ++turn) {
        UI_MallWnd::Create();
        double longestFrame = 0;
        for (int frame = 0; frame < 10; ++frame)
            longestFrame = std::max(longestFrame, SecondsOf([&] { game.Frames(1); }));
        opening = std::min(opening, longestFrame);
        game.UntilShown(UIFlag::ui_mall);
        game.UntilPreviews();
        game.Touch("ui_mall/m_BtnGoBack");
        game.UntilGone("ui_mall");
    }
    Report("the longest frame of the opening", 8, BesidePlainWork(opening));

    UI_MallWnd::Create();
    game.UntilShown(UIFlag::ui_mall);
    game.UntilPreviews();
    auto& window = *Modules::UI::UIManager::GetUIWnd<UI_MallWnd>(UIFlag::ui_mall);
    const auto best = [](const auto& work) {
        double seconds = 1;
        for (int turn = 0; turn < 7; ++turn)
            seconds = std::min(seconds, SecondsOf(work));
        return seconds;
    };

    Report("searching by name", 3, BesidePlainWork(best([&] { window.ShowGoodsByName("e"); })));
    for (const eMallGoodsSortType order : {eMallGoodsSortType::DefaultSort, eMallGoodsSortType::PriceHighToLow}) {
        const auto listTab = [&] {
            // Fetched anew in each run, so the sorting never gets a list that an earlier run has
            // already sorted.
            GoodsList list = mall.GetClothingGoodsByType(MallFilter_Clothing::All, Sex_Type::Girl);
            ClientMall::SortGoodsByType(list, order);
        };
        Report("filtering and sorting a tab", 4, BesidePlainWork(best(listTab)));
    }
}
