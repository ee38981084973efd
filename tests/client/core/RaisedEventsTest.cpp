/*
 * Opens real windows in a running game and checks that the events they raise reach listeners
 * written in Lua. The script subscribes once to four events and collects what it hears in one
 * global text. The test then opens and touches one window after another, waits for the matching
 * event name, and closes all windows before the next.
 */
#include "client/app/script/ScriptManager.h"
#include "client/core/UIFlag.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"

TEST_CASE("scripts hear what the windows of collections and rankings tell")
{
    InGame game("rich");
    Script& scripts = *ScriptManager::Singleton().LuaEnv();
    // Each call appends the event's name, and its arguments only if there is a second one, as in
    // "RefreshPokedexDetailedInfoState true2 ".
    scripts.Run(R"lua(
        for _, name in ipairs {'RefreshPokedexDetailedInfoState', 'GetBabyRankDataRes', 'Str_DestoryUIPlayerMangerObj',
                'HideRandomQMark'} do
            Messenger.AddListener(name, function(isOpen, group)
                heard = (heard or '') .. name .. ' ' .. (group and tostring(isOpen) .. group .. ' ' or '')
            end)
        end
    )lua",
        "test");
    const auto hears = [&](const std::string& wanted) {
        game.Until(
            wanted,
            [&] {
                // The global is nil until the first event arrives, so it must be tested before it
                // is read as text.
                const ScriptValue heard = scripts.Global("heard");
                return heard && heard.As<std::string>().find(wanted) != std::string::npos;
            },
            5);
    };
    game.Open(UIFlag::ui_honor);
    game.Touch("m_suitEntry");
    game.Touch("pokedexItemArray2");
    hears("RefreshPokedexDetailedInfoState true2 ");
    Modules::UI::UIManager::CleanAllWnd();
    game.Open(UIFlag::ui_baby_rank);
    hears("GetBabyRankDataRes ");
    Modules::UI::UIManager::CleanAllWnd();
    game.Open(UIFlag::ui_illcloth);
    hears("Str_DestoryUIPlayerMangerObj ");
    Modules::UI::UIManager::CleanAllWnd();
    game.Open(UIFlag::ui_bulim_gather, {.data = 2});
    game.Touch("matchBtn");
    game.Touch("cancelMatchBtn");
    hears("HideRandomQMark ");
}
