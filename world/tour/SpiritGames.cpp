/*
 * Brings up the games for catching a spirit without the walk that leads to them. The player's
 * Catching state is set in the world first and the client's window is opened after it, so that
 * both agree on the spirit and the mode. CatchSpirit and BeginOrdeal clear the screen through
 * EndGames before they start.
 */
#include "world/tour/SpiritGames.h"

#include "client/pets/catching/SpiritGames.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIMessageMgr.h"
#include "world/tour/DanceFloor.h"

namespace World {

using Modules::UI::UIManager;

void EndGames(Tour& tour)
{
    UIManager::GoToWorldWnd();
    Modules::UI::UIMessageMgr::HideMessageBoxImmediate();
    tour.Frames(5);
}

void CatchSpirit(Tour& tour, ESpriteCatchMode game)
{
    // The mode's number is the index, so the order must follow ESpriteCatchMode.
    static constexpr UIFlag kWindows[] = {UIFlag::ui_spirit_lottery, UIFlag::ui_spirit_sports, UIFlag::none,
                                          UIFlag::ui_spirit_whell_fortune, UIFlag::ui_qv_qte_shoot_spirit};
    EndGames(tour);
    const UIFlag window = kWindows[static_cast<std::size_t>(game)];
    tour.Me().State<Catching>() = {.m_isOn = true, .m_spirit = kWildSpirit, .m_mode = game};
    std::any data = kWildSpirit;
    // This window takes a parameter of its own type instead of the spirit.
    if (game == ESpriteCatchMode::ESpriteCatchMode_Destiny)
        data = Modules::UI::WhellFortuneParame{};
    UIManager::ShowUISync(UIFlag::ui_spirit, window, UIFlag::none, false, data);
    tour.UntilShown(window);
}

void BeginOrdeal(Tour& tour)
{
    EndGames(tour);
    tour.Me().State<Catching>() = {.m_isOn = true, .m_spirit = kWildSpirit, .m_mode = ESpriteCatchMode::ESpriteCatchMode_Test};
    UIManager::ShowUISync(UIFlag::ui_spirit, UIFlag::ui_spirit_game_help, UIFlag::none, false, {});
    tour.UntilShown(UIFlag::ui_spirit_game_help);
    ClientSpirit::Singleton().SendMsgDoTest();
    UntilSongTime(tour, 1);
}

void TakePrize(Tour& tour)
{
    tour.UntilShown(UIFlag::ui_item_reward);
    // Find waits until the prize has stopped moving, so the touch that closes the window does not
    // come during its entrance.
    tour.Find("ui_item_reward/Row0/0");
    tour.Touch("ui_item_reward/m_Container");
    tour.UntilGone("ui_item_reward");
}

} // namespace World
