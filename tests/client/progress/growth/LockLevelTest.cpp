/*
 * Covers the level rewards, in the window and in the tables: the list scrolls to the function it
 * is opened with, its button leads on to that function, and the two tables agree on the unlock
 * levels.
 */
#include "client/config/player/LevelTables.h"
#include "client/core/UIFlag.h"
#include "client/progress/growth/ClientGrowthLine.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/eFuncOpenKey.h"
#include "tests/InGame.h"
#include "tests/client/config/DemoContent.h"

TEST_CASE("the level rewards open on the function that was asked for, however far down it lies")
{
    InGame game("rich");
    ClientGrowthLine::Singleton().SendMsgGetGrowthLineInfo();
    // The list is built from the growth line, so its data must be there before the window opens.
    game.Until("the growth line", [] { return ClientGrowthLine::Singleton().HasAllRedPointGrowthLine(); });
    game.Open(UIFlag::ui_lock_level, {.data = u32(6)});
    CHECK(InGame::Reaches("ui_lock_level/m_Grid/6"));
    game.Touch("ui_lock_level/m_Grid/5"); // A tap leaves the list where it is.
    CHECK(InGame::Reaches("ui_lock_level/m_Grid/6"));
}

TEST_CASE("the way from the level rewards to the dance groups does not lead back there")
{
    InGame game("new");
    // Function 3 is the dance group, whose list the button opens; the rewards window must be
    // closed by then.
    game.Open(UIFlag::ui_lock_level, {.data = u32(3)});
    game.Touch("ui_lock_level/m_BtnGoto");
    game.UntilShown(UIFlag::ui_dance_regiment_list);
    CHECK_FALSE(Modules::UI::UIManager::IsUIShowing(UIFlag::ui_lock_level));
}

TEST_CASE("a level reward waits from the level that opens its function")
{
    Game game;
    DemoContent::LoadTables();
    using enum eFuncOpenKey;
    // The growth line numbers its functions by itself, so each number is paired with the key of
    // the same function in the level lock table.
    constexpr std::pair<u32, eFuncOpenKey> kFunctions[] = {
        {1, WishingWell}, {2, Spirit}, {3, DanceGroup}, {4, Constellation}, {5, StarlightThreatre}, {6, Arena}, {7, Marray}};
    for (const auto& [function, key] : kFunctions)
        CHECK(Config_t_growth_line::Singleton().GetGrowthLineByFuncId(function)->f_UnlockLevel ==
              Config_t_levellock::Singleton().GetConfig(static_cast<u32>(key))->f_UnlockLevel);
}
