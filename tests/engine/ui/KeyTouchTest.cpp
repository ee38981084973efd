/*
 * Checks how keys stand in for fingers on widgets and how touches are reported frame by frame. A
 * key change, given to UIKeyTouch by name or to Devices as an SDL event, shows in UITouches and in
 * the stage's record of clicks once the stage has run a frame. The tests therefore let a frame
 * pass between key changes whose effects they want to tell apart. Reading the record empties it,
 * so a check covers the clicks since the one before.
 */
#include <SDL.h>

#include "tests/engine/ui/Stage.h"

#include "engine/ui/Touches.h"
#include "engine/ui/UIInput.h"
#include "engine/ui/UIKeyTouch.h"
#include "engine/window/Devices.h"

namespace {

UIKeyTouch& GiveKey(SceneObject& object, const char* key, const Vec2& drag = {0, 0})
{
    UIKeyTouch& touch = object.Add<UIKeyTouch>();
    touch.m_key = key;
    touch.m_drag = drag;
    return touch;
}

void HitKey(Stage& stage, const char* key)
{
    // Press and release fall into the same frame, so even so short a stroke has to give a whole
    // click.
    UIKeyTouch::Press(key);
    UIKeyTouch::Release(key);
    stage.Frames(1);
}

std::string Phases()
{
    std::string text;
    for (const FrameTouch& touch : Touches::All())
        text += Format("{0}:{1} ", touch.m_fingerId, NameOf(touch.m_phase));
    return text;
}

} // namespace

TEST_CASE("a key clicks the topmost widget that a finger could reach, unless a text field has the focus")
{
    Stage stage;
    SceneObject &upper = stage.Panel(2).Object(), &lower = stage.Panel(1).Object();
    SceneObject& top = stage.Button("top", upper, {200, 0}, 80, 80);
    // The comma separates two keys for one widget. A small q reaches it too, while E is not taken
    // for the beginning of Escape.
    GiveKey(top, "Escape,Q");
    GiveKey(stage.Button("below", lower, {-200, 0}, 80, 80), "Escape");
    stage.Frames(1);
    HitKey(stage, "Escape");
    HitKey(stage, "q");
    HitKey(stage, "E");
    CHECK(stage.Record() == "top top ");

    top.SetActive(false);
    HitKey(stage, "Escape");
    CHECK(stage.Record() == "below ");

    // The mask has no key of its own, but it lies above "below" and would catch a finger there, so
    // the key clicks neither of them.
    SceneObject& mask = stage.Button("mask", upper, {0, 0}, 1280, 720);
    HitKey(stage, "Escape");
    CHECK(stage.Record() == "");

    mask.SetActive(false);
    stage.Widget<UILabel>(upper, {0, 200}, 200, 40).Object().Add<UIInput>().Select();
    HitKey(stage, "Escape");
    CHECK(stage.Record() == "");
}

TEST_CASE("dragging keys share one finger, and a play widget shows its key once a keyboard is in use")
{
    Stage stage;
    SceneObject& stick = stage.Button("stick", stage.Panel(1).Object(), {0, 0}, 200, 200);
    GiveKey(stick, "Right", {50, 0}).m_showsKey = true;
    GiveKey(stick, "Up", {0, 50});
    stage.Frames(2);
    CHECK(!stick.GetBelow<UILabel>());
    const auto offset = [] { return UITouches::Active().at(0).m_position - Stage::Pixels({0, 0}); };

    UIKeyTouch::Press("Right");
    UIKeyTouch::Press("Up");
    stage.Frames(1);
    REQUIRE(UITouches::Active().size() == 1);
    // The two drags add up to (50, 50), which is shortened to the length of a single drag: 50 /
    // sqrt(2) = 35.36 on each axis.
    CHECK(glm::distance(offset(), Vec2(35.36f)) < 0.1f);
    CHECK(stick.GetBelow<UILabel>()->Text() == "→");

    UIKeyTouch::Release("Right");
    stage.Frames(1);
    CHECK(glm::distance(offset(), Vec2(0, 50)) < 0.1f);
    UIKeyTouch::Release("Up");
    stage.Frames(1);
    CHECK(UITouches::Active().empty());
}

TEST_CASE("a key that only joins touches nothing, and drags the finger of the key that comes before or after it")
{
    Stage stage;
    for (const auto& [name, key, x] : {std::tuple("one", "D", -100), std::tuple("two", "F", 100)}) {
        SceneObject& lane = stage.Button(name, stage.Panel(1).Object(), {x, 0}, 100, 100);
        GiveKey(lane, key);
        GiveKey(lane, "S", {-50, 0}).m_onlyJoins = true;
    }
    stage.Frames(2);
    UIKeyTouch::Press("S");
    stage.Frames(1);
    CHECK(UITouches::Active().empty());
    const auto isAt = [](float x, std::size_t finger = 0) {
        return glm::distance(UITouches::Active().at(finger).m_position, Stage::Pixels({x, 0})) < 0.1f;
    };
    UIKeyTouch::Press("F");
    stage.Frames(1);
    CHECK(isAt(50));
    UIKeyTouch::Release("S");
    stage.Frames(1);
    CHECK(isAt(100));
    UIKeyTouch::Press("S");
    stage.Frames(1);
    CHECK(isAt(50));
    for (const auto& keys :
        {std::array{"D", "F", "S"}, {"D", "S", "F"}}) { // The first finger holds a note while the second one slides.
        for (const char* key : {"D", "F", "S"})
            UIKeyTouch::Release(key);
        for (const char* key : keys) {
            UIKeyTouch::Press(key);
            stage.Frames(1);
        }
        // In both orders S ends up sliding the finger of F, from 100 to 50. When S comes between D
        // and F, it has to let go of the finger of D, which must be at -100 in the end and not at
        // -150.
        CHECK(isAt(-100));
        CHECK(isAt(50, 1));
    }
}

TEST_CASE("keys that write count by their places, whatever the player's keyboard writes there")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    for (const auto& [key, x] : {std::pair("W", -200.0f), std::pair("S", 0.0f), std::pair("Escape", 200.0f)})
        GiveKey(stage.Button(key, panel, {x, 0}, 80, 80), key);
    stage.Frames(1);
    constexpr SDL_Keycode kCyrillic = 0x446, kDeadKey = SDLK_SCANCODE_MASK;
    // W and S are matched by scancode, so another letter or a dead key at their place works, and
    // an s written at the semicolon's place does nothing. Escape writes nothing, so its keycode
    // counts, wherever the player has put it.
    const struct {
        SDL_Scancode m_place;
        SDL_Keycode m_pressed, m_released;
        std::string_view m_reached;
    } cases[] = {
        {SDL_SCANCODE_W, kCyrillic, SDLK_w, "W "}, // The layout changes while it is held.
        {SDL_SCANCODE_S, kDeadKey, kDeadKey, "S "},
        {SDL_SCANCODE_SEMICOLON, SDLK_s, SDLK_s, ""},
        {SDL_SCANCODE_CAPSLOCK, SDLK_ESCAPE, SDLK_ESCAPE, "Escape "},
    };
    Devices devices;
    for (const auto& one : cases) {
        CAPTURE(one.m_place);
        for (const auto& [type, code] : {std::pair(SDL_KEYDOWN, one.m_pressed), std::pair(SDL_KEYUP, one.m_released)}) {
            SDL_Event event{};
            event.type = type;
            event.key.keysym.scancode = one.m_place;
            event.key.keysym.sym = code;
            devices.Handle(event);
        }
        stage.Frames(1);
        CHECK(stage.Record() == one.m_reached);
    }
}

TEST_CASE("a key's cap shows the letter of the player's keyboard, also after that has changed")
{
    Stage stage;
    SceneObject& button = stage.Button("corner", stage.Panel(1).Object(), {0, 0}, 80, 80);
    GiveKey(button, "Q,Left").m_showsKey = true;
    UIKeyTouch::SetKeyboardInUse(true);
    // One label goes through the three letters in turn, so it has to follow later changes. The
    // last letter falls back to the key's own name, Q.
    for (const auto& [letter, shown] : {std::pair("Й", "Й"), std::pair("A", "A"), std::pair("\U0010FFFD", "Q")}) {
        UIKeyTouch::SetLetter("Q", letter);
        stage.Frames(1);
        CHECK(button.GetBelow<UILabel>()->Text() == shown); // A letter that no font has would be an empty box.
    }
}

TEST_CASE("touches by frame show every finger beginning and ending")
{
    Stage stage;
    stage.Click({0, 0}, 3);
    CHECK(Phases() == "3:Began ");
    stage.Press({10, 0}, 1);
    CHECK(Phases() == "3:Ended 1:Began ");
    // This move runs no frame of its own, so the next one reports both together: from 10 to 30
    // makes a delta of 20.
    UITouches::Move(1, Stage::Pixels({15, 0}));
    stage.Move({30, 0}, 1);
    CHECK(Phases() == "1:Moved ");
    CHECK(Touches::Find(1)->m_delta == Vec2(20, 0));
    stage.Frames(1);
    CHECK(Phases() == "1:Stationary ");
    CHECK(Touches::Find(1)->m_delta == Vec2(0));

    // The finger is still down, so its old touch is first reported as cancelled and the new one
    // begins a frame later. That way neither phase hides the other.
    stage.Press({0, 0}, 1); // its release was lost
    CHECK(Phases() == "1:Cancelled ");
    stage.Frames(1);
    CHECK(Phases() == "1:Began ");
}
