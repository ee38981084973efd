/*
 * Checks the cats of the café on their own, built under a bare room object, and then in a hosted
 * room that the player leaves for another.
 */
#include "client/pets/cats/Cat.h"

#include "engine/scene/Scene.h"
#include "tests/InGame.h"
#include "world/tour/places/WaitingRoom.h"

TEST_CASE("each cat of the café wears one coat, and they differ")
{
    InGame game("rich");
    SceneObject& room = SceneObject::Create("room");
    SceneObject& range = SceneObject::Create("Range", &room);
    std::vector<std::string> coats;
    // Declared after coats, so it ends before the list that note refers to.
    Lifetime life;
    const auto note = [&coats](Cat* cat) {
        for (const char* coat : {"KFB_1", "KFB_2"})
            if (const SceneObject* shown = cat->Object().FindBelow(coat); shown && shown->ActiveSelf())
                coats.emplace_back(coat);
    };
    for (const int hidden : {1, 2})
        Cat::Create(hidden, room, range, nullptr, life(note));
    game.Wait(2);
    // The cats may finish loading in either order. A cat with both coats would add a third entry
    // and fail the comparison.
    std::ranges::sort(coats);
    CHECK(coats == std::vector<std::string>{"KFB_1", "KFB_2"});
    Destroy(&room);
}

TEST_CASE("the café's cats stay behind when the player leaves")
{
    const auto cats = [] { return Single<Scene>().FindComponents<Cat>().size(); };
    InGame game("rich");
    game.Touch("ui_world/m_btnDancingHall");
    game.Touch("ui_select_room/m_CreateRoomBtn");
    game.Touch("ui_create_room/m_btnNext"); // The second place is the café.
    game.Touch("ui_create_room/m_MakeSureBtn");
    World::UntilInRoom(game);
    game.Until("the cats", [&] { return cats() == 2; });
    game.Touch("ui_waite_room/m_CloseBtn");
    game.TouchText("OK");
    game.Find("ui_select_room/m_CreateRoomBtn");
    // Cats left over from the café would still be counted in this next room.
    World::HostRoom(game);
    CHECK(cats() == 0);
}
