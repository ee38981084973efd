#include "client/pets/cats/Cat.h"

#include "tests/InGame.h"

TEST_CASE("each cat of the café wears one coat, and they differ")
{
    InGame game("rich");
    SceneObject& room = SceneObject::Create("room");
    SceneObject& range = SceneObject::Create("Range", &room);
    std::vector<std::string> coats;
    Lifetime life;
    const auto note = [&coats](Cat* cat) {
        for (const char* coat : {"KFB_1", "KFB_2"})
            if (const SceneObject* shown = cat->Object().FindBelow(coat); shown && shown->ActiveSelf())
                coats.emplace_back(coat);
    };
    for (const int hidden : {1, 2})
        Cat::Create(hidden, room, range, nullptr, life(note));
    game.Wait(2);
    std::ranges::sort(coats);
    CHECK(coats == std::vector<std::string>{"KFB_1", "KFB_2"});
    Destroy(&room);
}
