/*
 * Pins down when component hooks run and what destroying, moving, copying and loading objects
 * does. Recorder writes each hook with its object's name into one shared text, and Taken reads
 * that text and empties it, so each check sees just the calls since the last one. Awake and enable
 * come as soon as an object is active, start waits for a frame, and the hooks of a destroyed
 * object run in the frame after Destroy.
 */
#include <doctest/doctest.h>

#include "tests/Game.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"

using namespace engine;

namespace {

std::string s_calls; // cleared by each test

struct Recorder : Component {
    int m_number = 0;
    // Filled from a template's bind entry, or in a layout from the child of the same name.
    WIDGET(SceneObject, m_lamp);

    SETTINGS(m_number)
    void Say(const char* what) { s_calls += Object().Name() + "." + what + " "; }
    void Awake() override { Say("awake"); }
    void OnEnable() override { Say("enable"); }
    void Start() override { Say("start"); }
    void Update() override { Say("update"); }
    void LateUpdate() override { Say("late"); }
    void OnDisable() override { Say("disable"); }
    void OnDestroy() override { Say("destroy"); }
};
// Lets the templates below ask for this component by its kind.
COMPONENT(Recorder)

std::string Taken() { return std::exchange(s_calls, {}); }

} // namespace

TEST_CASE("hooks run in their order, and only while the object is active in the whole tree")
{
    Game game;
    // Drops what an earlier test may have left in the shared text.
    Taken();
    SceneObject& parent = SceneObject::Create("p");
    parent.SetActive(false);
    SceneObject& object = SceneObject::Create("a", &parent);
    object.Add<Recorder>();
    CHECK(Taken().empty());
    parent.SetActive(true);
    // SetActive itself runs these two, before any frame.
    CHECK(Taken() == "a.awake a.enable ");
    game.Frames(1);
    CHECK(Taken() == "a.start a.update a.late ");
    parent.SetActive(false);
    game.Frames(1);
    CHECK(Taken() == "a.disable ");
    parent.SetActive(true);
    game.Frames(1);
    // Neither awake nor start comes a second time.
    CHECK(Taken() == "a.enable a.update a.late ");
    Destroy(&parent);
    CHECK(Taken().empty());
    game.Frames(1);
    // The last frame runs the closing hooks without another update before them.
    CHECK(Taken() == "a.disable a.destroy ");
}

TEST_CASE("a destroyed object has left its parent at once, and its own calls may finish")
{
    Game game;
    SceneObject& parent = SceneObject::Create("p");
    const Ref<SceneObject> child(&SceneObject::Create("c", &parent));
    Destroy(child.Get());
    // The reference already tests as empty, though the object can still be reached through it
    // until the frame is over.
    CHECK_FALSE(child);
    CHECK(parent.ChildCount() == 0);
    CHECK(child->Name() == "c");
    Destroy(&*child); // twice is once
    game.Frames(1);
    CHECK_THROWS_AS(child->Name(), Gone);
}

TEST_CASE("a component destroyed alone runs its last hooks and steps no more")
{
    Game game;
    SceneObject& object = SceneObject::Create("a");
    Component& component = object.Add<Recorder>();
    game.Frames(1);
    // Clears awake, enable and the first frame's calls, so that only the end is compared.
    Taken();
    Destroy(&component);
    CHECK_FALSE(object.Get<Recorder>());
    game.Frames(1);
    CHECK(Taken() == "a.disable a.destroy ");
    game.Frames(1);
    CHECK(Taken().empty());
}

TEST_CASE("an object that changes its parent is found at its new place")
{
    Game game;
    SceneObject& still = SceneObject::Create("still");
    SceneObject& moved = SceneObject::Create("moved");
    // The one move that this parent makes, while the other moves in each round. The two counts of
    // changes therefore meet at some point, and a position remembered by count alone would then be
    // wrong.
    still.SetLocalPosition({100, 0, 0});
    SceneObject& child = SceneObject::Create("child", &moved);
    for (int i = 0; i < 12; ++i) { // whatever number of changes either parent has seen
        moved.SetLocalPosition({static_cast<float>(i), 0, 0});
        CHECK(child.Position().x == doctest::Approx(i));
        // Keep::Local keeps the child's own offset of 0, so its world position becomes that of the
        // new parent.
        child.SetParent(&still, Keep::Local);
        CHECK(child.Position().x == doctest::Approx(100));
        child.SetParent(&moved, Keep::Local);
        CHECK(child.Position().x == doctest::Approx(i));
    }
}

TEST_CASE("a template gives names, settings and bound members, and a copy takes them over")
{
    Game game;
    const auto original = Template::Parse(R"({
        "name": "room", "position": [1, 2, 3],
        "components": [{"kind": "Recorder", "m_number": 5, "bind": {"m_lamp": "wall/Lamp 3"}}],
        "children": [{"name": "wall", "children": [{"name": "Lamp 3"}]}, {"name": "off", "active": false}]})");
    SceneObject& object = Instantiate(*original);
    CHECK(object.Name() == "room");
    CHECK(object.Get<Recorder>()->m_number == 5);
    CHECK(object.Get<Recorder>()->m_lamp->Name() == "Lamp 3");
    CHECK_FALSE(object.Child("off")->ActiveSelf());

    // Changed after loading, so that a copy made from the template's value of 5 would show.
    object.Get<Recorder>()->m_number = 6;
    SceneObject& copy = Instantiate(object);
    CHECK(copy.Name() == "room(Clone)");
    CHECK(copy.LocalPosition() == Vec3(1, 2, 3));
    CHECK(copy.Get<Recorder>()->m_number == 6);
    // The copy's member points at the lamp in the copy, not at the one in the original.
    CHECK(copy.Get<Recorder>()->m_lamp == copy.Child("wall/Lamp 3"));
}

TEST_CASE("frame time is scaled and capped after a stall; delays fire by it")
{
    Game game;
    struct Counter : Owner {
        int m_calls = 0;
        void Call() { ++m_calls; }
    };
    auto counter = New<Counter>();
    // Due first after 0.5 and then each 0.25.
    Every(0.5f, 0.25f, {counter.get(), &Counter::Call});
    game.Frame(30);
    // A stall of 30 counts as a third of a second, which is short of 0.5, so nothing fires yet.
    CHECK(Clock::Delta() == doctest::Approx(1.0 / 3));
    CHECK(counter->m_calls == 0);
    game.Frame(0.2);
    game.Frame(0.25);
    // The time is 0.53 after the first of these frames and 0.78 after the second, and each brings
    // one call.
    CHECK(counter->m_calls == 2);
    CHECK(IsWaiting({counter.get(), &Counter::Call}));
    Cancel({counter.get(), &Counter::Call});
    // Would pass the next due time if the delay were still waiting.
    game.Frame(0.3);
    CHECK(counter->m_calls == 2);
}

TEST_CASE("a layout that lacks a member of its class is not made, and nothing of it wakes")
{
    Game game;
    SceneObject& parent = SceneObject::Create("p");
    // Empties the recorded calls before it loads, so that only those of the new window are seen.
    const auto make = [&](const char* child) {
        constexpr std::string_view kWindow = R"({ "name": "window", "layout": true,
            "components": [{ "kind": "Recorder" }], "children": [{ "name": "{0}" }] })";
        Taken();
        return Ref(&Instantiate(*Template::Parse(Format(kWindow, child)), &parent));
    };
    // The child's name does not match the member, and the error names both the member and the
    // window's path.
    CHECK_THROWS_WITH(make("m_lump"), doctest::Contains("'m_lamp' of 'p/window'"));
    game.Frames(1);
    CHECK(Taken().find("awake") == std::string::npos);
    // The window that failed does not stay behind under its parent.
    CHECK(parent.ChildCount() == 0);
    CHECK(make("m_lamp"));
    CHECK(Taken() == "window.awake window.enable ");
}
