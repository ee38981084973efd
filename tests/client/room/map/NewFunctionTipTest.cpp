/*
 * Raises a player to a level that opens functions while another window covers the map, and follows
 * the announcements once that window closes. A second case opens the announcement window by
 * itself, to show that it clears its queue and closes.
 */
#include "client/config/items/ItemTables.h"
#include "client/config/player/LevelTables.h"
#include "client/ui/windows/UIManager.h"
#include "client/unlock/NewFunManager.h"
#include "tests/InGame.h"
#include "tests/client/unlock/UnlockLevels.h"
#include "world/tour/places/Town.h"

TEST_CASE("Functions that a new level opens are announced on the map, one after the other")
{
    InGame game("new");
    SetUnlockLevel(eFuncOpenKey::WishingWell, 2);
    World::OpenMap(game);
    game.Open(UIFlag::ui_song_rank);
    game.Me().Give(eConsumeItemType::Exp, Config_t_level::Singleton().GetConfig(2)->f_RoleExp);
    game.Wait(1);
    // The song ranking still covers the map, so the announcement has to wait until that window is
    // closed.
    CHECK(!game.Sees("ui_new_fun_tip"));

    game.Touch("ui_song_rank/closeBtn");
    game.UntilShown(UIFlag::ui_new_fun_tip);
    CHECK(game.TextOf("ui_new_fun_tip/titleLabel") == "Wishing Well");
    game.Picture("new_function");
    // Sees is asked first, so the text is read only while the label shows.
    game.Until("the second", [&] {
        return game.Sees("ui_new_fun_tip/titleLabel") && game.TextOf("ui_new_fun_tip/titleLabel") == "Starlight Theatre";
    });
    game.UntilGone("ui_new_fun_tip");
    game.Wait(1);
    CHECK(!game.Sees("ui_new_fun_tip"));
}

TEST_CASE("The announcement closes even without a map or a function")
{
    InGame game("rich");
    NewFunManager::Singleton().configList = {Config_t_levellock::Singleton().GetConfig(106)};
    // The second pass starts with the list that the first has emptied.
    for (int opening = 0; opening < 2; ++opening) {
        Modules::UI::UIManager::Open(UIFlag::ui_new_fun_tip);
        game.Wait(8);
        CHECK(!game.Sees("ui_new_fun_tip"));
        CHECK(NewFunManager::Singleton().configList.empty());
    }
}
