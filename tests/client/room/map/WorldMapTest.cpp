/*
 * Plays the world map in a running game: scrolling and gliding, taps on buildings, locks, and the
 * way back. Most cases open the map from the city, act by touch or drag, and compare the city
 * object's position or the windows that show. The map's controller is asked directly where a case
 * needs the view to be gone. Only the first case does without a game, since it tests the bounds
 * alone.
 */
#include "client/core/UIFlag.h"
#include "client/core/app/AppInterface.h"
#include "client/dance/round/QVDanceRoot.h"
#include "client/room/map/WorldMapController.h"
#include "client/ui/windows/GUIModule.h"
#include "client/ui/windows/UIManager.h"
#include "tests/InGame.h"
#include "tests/client/unlock/UnlockLevels.h"
#include "world/tour/places/Town.h"

using Building = WorldMapView::BuildingType;

TEST_CASE("wider screens scroll the map less, and the widest not at all")
{
    WorldMapView map;
    // From 16:9 to 2:1 each bound moves 8.125 towards the middle at -7.5. At an aspect of 4 they
    // would have crossed, so both stay at -7.5 and nothing is left to scroll.
    for (const auto& [aspect, left, right] :
        {std::tuple(16 / 9.0f, -60.0f, 45.0f), {2, -51.875f, 36.875f}, {4 / 3.0f, -76.25f, 61.25f}, {4, -7.5f, -7.5f}}) {
        CHECK(map.Bound(aspect).x == doctest::Approx(left));
        CHECK(map.Bound(aspect).y == doctest::Approx(right));
    }
}

TEST_CASE("the map glides after a drag, stops at its bounds and leads back to the town")
{
    InGame game("rich");
    WorldMapView& map = World::OpenMap(game);
    const SceneObject& city = *map.Object().Child("City");
    // The map opens at its right bound, which is 45 on a 16:9 screen.
    CHECK(city.LocalPosition().x == doctest::Approx(45));
    CHECK_FALSE(Quovella::QVDanceRoot::Singleton().Object().IsActive());
    CHECK_FALSE(map.GetBuilding(Building::ImagingCenter));
    CHECK_FALSE(InGame::Sees("ui_world_map/m_names11"));
    game.Picture("map-day");

    map.DragMap(-20);
    game.Frames(1);
    // The first frame covers only about 6.07 of the drag, from 45 to 38.93; the rest would follow
    // as a glide.
    CHECK(city.LocalPosition().x == doctest::Approx(45 - 18.2 * 10 / 30));
    game.Drag("ui_world_map/Input", {-600, 0});
    game.Wait(3);
    // The drag is far longer than the 105 units between the bounds, so the glide ends exactly on
    // the left one.
    CHECK(city.LocalPosition().x == doctest::Approx(-60));

    game.Touch("ui_world_map/m_names14"); // The plate hangs above its building.
    game.UntilShown(UIFlag::ui_travel_world);
    Modules::UI::UIManager::HideUIWnd(UIFlag::ui_travel_world);
    game.Touch("ui_world_map/m_btnBack");
    game.Find("ui_world/m_btnBag");
    CHECK_FALSE(AppInterface::GetGUIModule().WorldMapCtrl().View());
    CHECK(Quovella::QVDanceRoot::Singleton().Object().IsActive());
}

TEST_CASE("a finger stops the gliding map, so that a tap meets the building it was meant for")
{
    InGame game("rich");
    const SceneObject& city = *World::OpenMap(game).Object().Child("City");
    game.Drag("ui_world_map/Input", {-150, 0});
    // The finger has already been lifted here, so what the next frame adds comes from the glide
    // alone.
    const float gliding = city.LocalPosition().x;
    game.Frames(1);
    CHECK(city.LocalPosition().x < gliding - 1);

    InGame::Press({640, 360});
    game.Frames(1);
    const float touched = city.LocalPosition().x;
    game.Frames(5);
    // Exact equality is meant: not even a small rest of the glide may creep on under the finger.
    CHECK(city.LocalPosition().x == touched);
}

TEST_CASE("a locked building tells its level, and no tap leaves the input blocked")
{
    InGame game("new");
    SetUnlockLevel(eFuncOpenKey::Marray, 5);
    WorldMapView& map = World::OpenMap(game);
    CHECK(InGame::TextOf("ui_world_map/m_names0/Lock") == "Opens at Lv.5");
    World::TouchBuilding(game, Building::Church);
    // The building's animation blocks input, the Back button included, until it is over.
    CHECK_FALSE(InGame::Reaches("ui_world_map/m_btnBack"));
    game.Until(
        "the lock's tip", [] { return InGame::TextOf(InGame::kTip).find('5') != std::string::npos; }, 3);

    SUBCASE("a building without an animation opens at once")
    {
        const WorldMapView::Building& church = *map.GetBuilding(Building::Church);
        // Without the runner no animation can report its end, so the click itself has to release
        // the input, within one frame.
        Destroy(church.Obj->Get<UIAnimation::Actions::ActionRunner>());
        map.ClickMap(church.Collider.Get());
        game.Frames(1);
        CHECK(InGame::Reaches("ui_world_map/m_btnBack"));
    }
    SUBCASE("the map is destroyed during the animation")
    {
        World::TouchBuilding(game, Building::Church);
        // Whoever waits for the animation loses the map here, and the city must still come up.
        AppInterface::GetGUIModule().DestroyWorldMap();
        game.Find("ui_world/m_btnBag");
    }
}

TEST_CASE("Back leads to where the player came from")
{
    InGame game("rich");
    // The church was entered through the lobby in the city, so closing it must not lead to the
    // map.
    game.Touch("ui_world/m_btnLove");
    game.Touch("ui_marry_lobby/m_btnChurch");
    game.Touch("ui_church_map/m_BtnClose");
    game.Find("ui_world/m_btnLove");
    CHECK_FALSE(InGame::Sees("ui_world_map"));

    World::OpenMap(game);
    World::TouchBuilding(game, Building::Idol);
    game.Touch("ui_synthesis/m_BtnClose");
    game.Find("ui_world_map/m_btnBack");
    CHECK_FALSE(InGame::Sees("ui_bag"));
}

TEST_CASE("a tap opens the building that is drawn there, and not a neighbour who stands nearer")
{
    InGame game("rich");
    for (const auto& [place, window] :
        {std::pair(Vec2(745, 370), UIFlag::ui_starlight_theatre), {Vec2(396, 350), UIFlag::ui_rank}}) {
        World::OpenMap(game);
        game.Touch(place);
        game.UntilShown(window);
        Modules::UI::UIManager::HideUIWnd(window);
        // Each pass opens the map anew, so it has to end in the city.
        game.Touch("ui_world_map/m_btnBack");
    }
}
