/*
 * Checks the interface's size in a window of the base shape, a narrower one and a wider one.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "client/ui/QVUIRoot.h"
#include "engine/draw/Screen.h"

TEST_CASE("the interface is never cut, whatever shape the window is given while it is open")
{
    Game game;
    Screen::SetSize(1280, 720);
    UIRoot& root = Quovella::QVUIRoot::Singleton().WidgetRoot();
    CHECK(root.Size() == Vec2(1280, 720));
    Screen::SetSize(1024, 768);
    game.Frames(1);
    // The width stays 1280 and the height grows: 768 * 1280 / 1024 = 960.
    CHECK(root.Size() == Vec2(1280, 960));
    Screen::SetSize(2560, 1080);
    game.Frames(1);
    CHECK(root.Size().y == 720);
}
