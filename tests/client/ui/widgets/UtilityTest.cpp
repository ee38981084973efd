/*
 * Checks small containers and singletons one at a time: the stored form of a dictionary, reuse in
 * a pool, the order of sorted siblings, and how long the three singleton kinds live. The singleton
 * tests clear the scene midway and look at what is left, so they need a Game of their own.
 */
#include <doctest/doctest.h>

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"

#include "tests/Game.h"

#include "client/app/unused/ObjectPool.h"
#include "client/app/unused/SerializableDictionary.h"
#include "client/app/unused/UISingleton.h"
#include "client/app/unused/UISortContainer.h"

using namespace DravikUISystem;

namespace {

struct TestLocal : UISingleton<TestLocal> {};
struct TestPermanent : UIPermanentSingleton<TestPermanent> {};
COMPONENT(TestPermanent)
struct TestOfScene : UISceneSingleton<TestOfScene> {
    void OnInstantiated() override { ++m_made; }
    int m_made = 0;
};
COMPONENT(TestOfScene)

} // namespace

TEST_CASE("a stored dictionary keeps its order and refuses lists that do not match")
{
    SerializableDictionary<int, std::string> map;
    map.Add(7, "seven");
    map.Add(3, "three");
    Json json = Json::object();
    JsonWriter writer(json);
    map.Fields(writer);
    // Keys stay in the order they were added, 7 before 3, and each value has the same index as its
    // key.
    CHECK(json.dump() == R"({"keys":[7,3],"values":["seven","three"]})");
    SerializableDictionary<int, std::string> copy;
    FromJson(json, copy);
    CHECK(copy == map);
    // The first has two keys for one value, the second has the same key twice; both must throw.
    for (const char* broken : {R"({"keys": [1, 2], "values": ["a"]})", R"({"keys": [1, 1], "values": ["a", "b"]})"})
        CHECK_THROWS(FromJson(ParseJson(broken), copy));
}

TEST_CASE("a pool hands out the last thing released, and takes nothing twice")
{
    Game game;
    // The second callback runs on release, which makes the text a count of the releases that were
    // accepted.
    ObjectPool<std::string> pool({}, [](std::string& text) { text += "."; });
    std::string& one = pool.Get();
    CHECK((pool.countAll() == 1 && pool.countActive() == 1));
    pool.Release(one);
    // The second release is logged and otherwise ignored, so the thing is not kept twice and could
    // not be handed to two users.
    pool.Release(one);
    CHECK(game.LogCount("already released to pool") == 1);
    CHECK((pool.countAll() == 1 && pool.countInactive() == 1));
    CHECK(&pool.Get() == &one);
    // One dot: neither the refused release nor the second Get has run the callback.
    CHECK(one == ".");
    std::vector<int>& list = UIListPool<int>::Get();
    list = {1, 2};
    UIListPool<int>::Release(list);
    // The list comes back without the 1 and 2 that it was released with.
    CHECK(UIListPool<int>::Get().empty());
}

TEST_CASE("one component of a kind is known to everybody, for as long as it lives")
{
    Game game;
    SceneObject& object = SceneObject::Create("local");
    TestLocal& local = object.Add<TestLocal>();
    // Adding the component does not make it known yet. CreateInstance does, and it takes the one
    // that exists instead of making a second.
    CHECK_FALSE(TestLocal::Instance());
    CHECK(TestLocal::CreateInstance() == &local);
    CHECK(TestLocal::Instance() == &local);
    // HasInstance only asks, whereas Instance on the next line makes the object and names it after
    // the type.
    CHECK_FALSE(TestPermanent::HasInstance());
    const TestPermanent& permanent = TestPermanent::Instance();
    CHECK(permanent.Object().Name() == "TestPermanent");
    // Clearing the scene destroys the local one, and its pointer reads as null again; the
    // permanent one lives on.
    Single<Scene>().Clear();
    CHECK_FALSE(TestLocal::Instance());
    CHECK(&TestPermanent::Instance() == &permanent);
    Destroy(&SceneObject::Create("second").Add<TestPermanent>()); // it takes the known one with it
    game.Frames(1);
    CHECK_FALSE(TestPermanent::HasInstance());
}

TEST_CASE("a scene's singleton is made when first asked for, and anew in the next scene")
{
    Game game;
    // The Ref turns false when its object is destroyed, which a plain reference could not show
    // after the scene is cleared.
    const Ref<TestOfScene> first = &TestOfScene::Instance();
    CHECK(&TestOfScene::Instance() == first.Get());
    CHECK(first->m_made == 1);
    Single<Scene>().Clear();
    CHECK_FALSE(first);
    // A count of 1 means a new object that was set up once; an old one asked again would also show
    // 1, but the Ref above has ruled that out.
    CHECK(TestOfScene::Instance().m_made == 1);
}

TEST_CASE("siblings take the order of their places; equal ones keep theirs")
{
    Game game;
    SceneObject& parent = SceneObject::Create("parent");
    UISortContainer& container = parent.Add<UISortContainer>();
    for (const auto& [name, z] : {std::pair("a", 5), std::pair("b", 1), std::pair("c", 3), std::pair("d", 1)}) {
        SceneObject& child = SceneObject::Create(name, &parent);
        child.SetLocalPosition({0, 0, z});
        // The container sorts what is in this list, so each child has to be entered as well as
        // created.
        container.RectTransformList().emplace_back(&child);
    }
    const auto names = [&] {
        std::string text;
        for (const SceneObject* child : parent.Children())
            text += child->Name();
        return text;
    };
    container.Sort();
    CHECK(names() == "bdca");
    container.order = UISortContainer::OrderType::Descending;
    container.Sort();
    // b and d share the place 1 and keep their order in both directions; merely reversing the
    // ascending order would give "acdb".
    CHECK(names() == "acbd");
}
