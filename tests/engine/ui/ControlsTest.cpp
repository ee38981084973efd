/*
 * Drives buttons, toggles, sliders, text fields, label metrics and name order with simulated input
 * and compares the state they end in. A test builds its own Stage, and input comes in by pointer
 * calls on that stage, by text and keys through UIKeyboard, or by raw SDL events through Devices.
 * Text and keys reach a field when the stage runs a frame, so checks of its value follow
 * stage.Frames; with Devices, EndFrame has to come before that. Insert and SetValue act at once.
 */
#include "tests/engine/ui/Stage.h"

#include <SDL.h>

#include "engine/ui/TextMetrics.h"

#include "engine/scene/Template.h"
#include "engine/ui/UIInput.h"
#include "engine/window/Devices.h"

TEST_CASE("a button shows its state and gives its widget's own look back")
{
    Stage stage;
    SceneObject& object = stage.Button("b", stage.Panel(1).Object(), {0, 0}, 100, 100);
    UISprite& sprite = *object.Get<UISprite>();
    // The button multiplies its tint with this colour: 0.5 * 0.5 gives red 0.25, and 1 * 0.5 gives
    // green and blue 0.5. It is set before UIButton is added, so it counts as the widget's own
    // look that a release must bring back.
    sprite.SetColor({0.5f, 1, 1, 1});
    UIButton& button = object.Add<UIButton>();
    button.m_pressedSprite = "disc";
    button.m_pressed = {0.5f, 0.5f, 0.5f, 1};
    stage.Press({0, 0});
    CHECK(sprite.m_color == Color{0.25f, 0.5f, 0.5f, 1});
    CHECK(sprite.m_spriteName == "disc");
    CHECK(object.LocalScale().x == doctest::Approx(0.95));
    stage.Release({0, 0});
    CHECK(sprite.m_color == Color{0.5f, 1, 1, 1});
    CHECK(sprite.m_spriteName == "box");
    CHECK(object.LocalScale().x == doctest::Approx(1));
    // Reading the record also empties it, so a later check sees just the clicks made since this
    // one.
    CHECK(stage.Record() == "b ");

    button.SetOn(false);
    stage.Click({0, 0});
    CHECK(stage.Record().empty());
    CHECK(sprite.m_color == Color{0.25f, 0.5f, 0.5f, 1});
    sprite.SetSprite("check"); // what others change meanwhile stays
    button.SetOn(true);
    // Only the colour goes back here. Restoring "box" as after the release would overwrite a
    // sprite that other code chose while the button was off.
    CHECK(sprite.m_spriteName == "check");
    CHECK(sprite.m_color == Color{0.5f, 1, 1, 1});

    int clicks = 0;
    button.OnClick(stage.m_owner.GetLife()([&] { ++clicks; })); // the only handler from now on
    stage.Click({0, 0});
    CHECK(clicks == 1);
    CHECK(stage.Record().empty());
}

TEST_CASE("of a group of check boxes one is on")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    std::vector<UIToggle*> toggles;
    std::string changes;
    for (int i = 0; i < 3; ++i) {
        SceneObject& object = stage.Widget(panel, {i * 100, 0}, 80, 80).Object();
        object.SetName(std::to_string(i));
        UIToggle& toggle = object.Add<UIToggle>();
        toggle.m_activeMark = &stage.Widget(object, {0, 0}, 20, 20, 1);
        toggle.m_group = 7;
        toggle.m_startsActive = i == 0;
        toggle.m_onChange.Add(
            stage.m_owner.GetLife()([&](UIToggle* one) { changes += one->Object().Name() + (one->Value() ? "+" : "-"); }));
        toggles.push_back(&toggle);
    }
    stage.Frames(1);
    CHECK(UIToggle::ActiveOf(7) == toggles[0]);
    CHECK(changes.empty());
    stage.Click({200, 0});
    CHECK(changes == "0-2+");
    CHECK(toggles[2]->m_activeMark->m_color.a == 1);
    CHECK(toggles[0]->m_activeMark->m_color.a == 0);
    stage.Click({200, 0}); // one stays on
    // The second argument keeps the listeners quiet, yet the group still changes: toggle 1 takes
    // over from toggle 2 and neither writes into the string.
    toggles[1]->Set(true, false);
    CHECK(changes == "0-2+");
    CHECK(UIToggle::ActiveOf(7) == toggles[1]);
    toggles[1]->m_mayBeNone = true;
    stage.Click({100, 0});
    CHECK(UIToggle::ActiveOf(7) == nullptr);
}

// The track is 200 units wide and centred on 0, so it runs from -100 to 100 and a finger at x
// gives (x + 100) / 200, held within 0 and 1.
TEST_CASE("a slider follows the finger along its track")
{
    Stage stage;
    SceneObject& object = stage.Widget(stage.Panel(1).Object(), {0, 0}, 200, 20).Object();
    object.SetActive(false);
    UISlider& slider = object.Add<UISlider>();
    slider.m_foreground = &stage.Widget(object, {0, 0}, 200, 20, 1);
    slider.m_thumb = &stage.Widget(object, {0, 0}, 10, 30, 2);
    UIEventListener::Get(object);
    object.SetActive(true);
    int changes = 0, ends = 0;
    slider.m_onChange.Add(stage.m_owner.GetLife()([&] { ++changes; }));
    slider.m_onDragFinished.Add(stage.m_owner.GetLife()([&] { ++ends; }));
    stage.Press({-50, 0});
    // (-50 + 100) / 200 = 0.25, so the foreground is 50 wide and its middle lies at -100 + 50 / 2
    // = -75.
    CHECK(slider.Value() == doctest::Approx(0.25));
    CHECK(slider.m_foreground->m_width == 50);
    CHECK(slider.m_foreground->Object().LocalPosition().x == doctest::Approx(-75)); // it starts at the left end
    stage.Move({500, 0});
    CHECK(slider.Value() == 1);
    CHECK(slider.m_thumb->Object().LocalPosition().x == doctest::Approx(100));
    stage.Release({500, 0});
    CHECK(changes == 2);
    CHECK(ends == 1);
    // Five steps leave the values 0, 0.25, 0.5, 0.75 and 1, so 0.3 goes to 0.25. Inverted, the
    // foreground fills from the right end: 100 - 50 / 2 = 75.
    slider.m_steps = 5;
    slider.m_isInverted = true;
    slider.Set(0.3f);
    CHECK(slider.Value() == doctest::Approx(0.25));
    CHECK(slider.m_foreground->Object().LocalPosition().x == doctest::Approx(75));
    // NaN compares false with every number, so a plain clamp could let it through; the slider has
    // to turn it into 0.
    slider.Set(std::numeric_limits<float>::quiet_NaN());
    CHECK(slider.Value() == 0);
}

// Handling the click must already select the field and start SDL's text input, without waiting for
// a frame. SDL sends no text events while text input is stopped, so a letter typed right behind
// the click would be gone.
TEST_CASE("letters that arrive together with the click on a field are not lost")
{
    Stage stage;
    SceneObject& object = stage.Widget(stage.Panel(1).Object(), {0, 0}, 200, 40).Object();
    stage.Widget<UILabel>(object, {0, 0}, 180, 30, 1);
    const UIInput& input = object.Add<UIInput>();
    Devices devices;
    devices.SetWindowSize(Screen::Size());
    SDL_StopTextInput(); // SDL drops what is typed from now on.
    stage.Frames(1);
    devices.EndFrame();
    CHECK(!SDL_IsTextInputActive()); // An input method would take the game's keys.
    SDL_Event event{};
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = static_cast<int>(Screen::Size().x / 2);
    event.button.y = static_cast<int>(Screen::Size().y / 2);
    for (const u32 type : {SDL_MOUSEBUTTONDOWN, SDL_MOUSEBUTTONUP}) {
        event.type = type;
        SDL_PushEvent(&event);
        devices.Handle(event);
    }
    CHECK(SDL_IsTextInputActive());
    event = {};
    event.type = SDL_TEXTINPUT;
    event.text.text[0] = 'a';
    devices.Handle(event);
    devices.EndFrame();
    stage.Frames(1);
    devices.EndFrame();
    CHECK(input.Value() == "a");
    CHECK(SDL_IsTextInputActive());
}

// SDL reports half typed text as SDL_TEXTEDITING and the final text as SDL_TEXTINPUT, which may
// come after the key that ended the composing. The final text still has to go in before that key
// acts. The caret carries over from case to case, so their order matters.
TEST_CASE("what was half typed comes before the key that an input method leaves to the field, and any other text in its turn")
{
    Stage stage;
    SceneObject& object = stage.Widget(stage.Panel(1).Object(), {0, 0}, 200, 40).Object();
    stage.Widget<UILabel>(object, {0, 0}, 180, 30, 1);
    UIInput& input = object.Add<UIInput>();
    std::string submitted;
    input.m_onSubmit.Add(stage.m_owner.GetLife()([&](UIInput* field) { submitted = field->Value(); }));
    input.Select();
    Devices devices;
    const auto key = [&](SDL_Keycode code, int mod = 0) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.keysym = {SDL_GetScancodeFromKey(code), code, static_cast<u16>(mod), 0};
        devices.Handle(event);
    };
    const auto text = [&](u32 type, std::string_view words) {
        SDL_Event event{};
        event.type = type;
        words.copy(type == SDL_TEXTINPUT ? event.text.text : event.edit.text, words.size());
        devices.Handle(event);
    };
    const auto settle = [&](std::string_view words) { // as SDL tells of IBus: the key is already there
        text(SDL_TEXTEDITING, "");
        text(SDL_TEXTINPUT, words);
        devices.EndFrame();
        stage.Frames(1);
    };

    text(SDL_TEXTEDITING, "글");
    key(SDLK_SPACE);
    text(SDL_TEXTINPUT, " ");
    settle("글");
    CHECK(input.Value() == "글 ");
    text(SDL_TEXTEDITING, "한");
    key(SDLK_KP_4); // an arrow, as long as it writes no digit
    settle("한");
    // The syllable went in first and the arrow then stepped back over it, so the caret is now
    // between the space and 한. That is why the next syllable lands before 한.
    CHECK(input.Value() == "글 한");
    text(SDL_TEXTEDITING, "국");
    key(SDLK_a, KMOD_LCTRL);
    settle("국");
    CHECK(input.Value() == "글 국한");
    text(SDL_TEXTEDITING, "말");
    key(SDLK_LCTRL, KMOD_LCTRL);
    key(SDLK_a, KMOD_LCTRL);
    text(SDL_TEXTINPUT, "말"); // Some input methods hand it over before they take it from the line.
    // The syllable has been handed over already, so emptying the line must not add it a second
    // time.
    settle("");
    CHECK(input.Value() == "글 국말한");
    key(SDLK_4);
    text(SDL_TEXTINPUT, "4");
    key(SDLK_RETURN);
    settle("");
    CHECK(submitted == "글 국말4한");
    text(SDL_TEXTEDITING, "글");
    for (const bool isSelected : {false, true}) { // What was half typed is given up with the field.
        input.Select(isSelected);
        devices.EndFrame();
    }
    key(SDLK_BACKSPACE); // as a keyboard on the screen replaces a word
    key(SDLK_BACKSPACE);
    // The Backspaces take away 4 and 말, and the word goes in where they stood. In any other order
    // they would delete letters of "five" instead.
    text(SDL_TEXTINPUT, "five");
    devices.EndFrame();
    stage.Frames(1);
    CHECK(input.Value() == "글 국five한");
}

TEST_CASE("a field takes what its kind and limit allow, at the caret")
{
    Stage stage;
    SceneObject& object = stage.Widget(stage.Panel(1).Object(), {0, 0}, 200, 40).Object();
    UILabel& label = stage.Widget<UILabel>(object, {0, 0}, 180, 30, 1);
    UIInput& input = object.Add<UIInput>();
    input.m_hint = "your name";
    input.OnSettings();
    CHECK(label.Text() == "your name");
    int changes = 0;
    std::string submitted;
    input.m_onChange.Add(stage.m_owner.GetLife()([&] { ++changes; }));
    input.m_onSubmit.Add(stage.m_owner.GetLife()([&](UIInput* field) { submitted = field->Value(); }));

    UIKeyboard::Type("lost"); // nobody listens yet
    stage.Frames(1);
    CHECK(input.Value().empty());
    stage.Click({0, 0});
    CHECK(UIKeyboard::Target() == &input);
    input.m_limit = 6; // UTF-16 units: the smiling face takes two
    // The letters a, b and é take one unit each and the face two, five in all; the line break
    // takes none. One unit is left, so of XYZ just the X goes in, behind the a, where Home and
    // Right put the caret.
    UIKeyboard::Type("ab😀é\n");
    UIKeyboard::Press(UIKey::Home);
    UIKeyboard::Press(UIKey::Right);
    UIKeyboard::Type("XYZ");
    stage.Frames(1);
    CHECK(input.Value() == "aXb😀é");
    UIKeyboard::Press(UIKey::Backspace);
    UIKeyboard::Press(UIKey::Delete);
    UIKeyboard::Compose("你"); // seen, but not settled
    stage.Frames(1);
    CHECK(input.Value() == "a😀é");
    CHECK(label.Text() == "a你😀é");
    UIKeyboard::Compose("");
    UIKeyboard::Press(UIKey::Enter);
    stage.Frames(1);
    CHECK(label.Text() == "a😀é");
    CHECK(submitted == "a😀é");
    // Two typed pieces, one Backspace and one Delete make four; caret moves and composing do not
    // count as changes.
    CHECK(changes == 4);

    input.m_kind = InputKind::Password;
    input.SetValue("secret of many letters");
    CHECK(input.Value() == "secret");
    CHECK(label.Text() == "••••••");
    input.SetComposition("mi");
    CHECK(label.Text() == "••••••••");
    input.SetComposition("");
    input.m_kind = InputKind::Number;
    input.SetValue("a1b2");
    CHECK(input.Value() == "12");
    input.m_kind = InputKind::Standard;
    input.SetValue("[ff0000]"); // no code: it is shown as it was typed
    CHECK(label.Layout().m_glyphs.size() >= 6);
    input.SetValue("");
    input.Insert("a\nb\tc\n");
    CHECK(input.Value() == "a b c");

    // The field passes on Up but keeps Escape, which gives up the focus. Had Escape been passed on
    // as well, it would have overwritten the Up that is checked below.
    UIKey other{};
    UIKeyboard::OnKey().Add(stage.m_owner.GetLife()([&](UIKey key) { other = key; }));
    UIKeyboard::Press(UIKey::Up);
    UIKeyboard::Press(UIKey::Escape);
    stage.Frames(1);
    CHECK(other == UIKey::Up);
    CHECK(UIKeyboard::Target() == nullptr);
}

TEST_CASE("the caret passes, deletes and counts a family of emoji as one character, and goes where the player clicks")
{
    Stage stage;
    SceneObject& object = stage.Widget(stage.Panel(1).Object(), {0, 0}, 200, 40).Object();
    stage.Widget<UILabel>(object, {0, 0}, 180, 30, 1).m_pivot = Pivot::Left;
    UIInput& input = object.Add<UIInput>();
    const std::string family = "👨‍👩‍👧‍👦";
    // The family is four emoji of two UTF-16 units with three joiners between them, 4 * 2 + 3 = 11
    // units, so "ab" and one family make 13. A second family is left out whole, not cut, and so is
    // the flag with its 4 units, while x takes the last place.
    input.m_limit = 14;
    input.SetValue("ab" + family + family);
    CHECK(input.Value() == "ab" + family);
    input.Insert("🇩🇪");
    CHECK(input.Value() == "ab" + family);
    input.MoveCaret(-1);
    input.Insert("x");
    CHECK(input.Value() == "abx" + family);
    input.DeleteForward();
    input.DeleteBack();
    CHECK(input.Value() == "ab");

    for (const InputKind kind : {InputKind::Standard, InputKind::Password}) {
        input.m_kind = kind;
        input.SetValue("");
        input.SetValue("wiwi");
        stage.Click({95, 0}); // behind the text
        input.Insert("3");
        stage.Click({-99, 0});
        input.Insert("1");
        CHECK(input.Value() == "1wiwi3");
    }
}

TEST_CASE("what is half typed stays in its field when the player goes to the next one")
{
    Stage stage;
    SceneObject& panel = stage.Panel(1).Object();
    UIInput* fields[2];
    for (int i = 0; i < 2; ++i) {
        SceneObject& object = stage.Widget(panel, {0, i * 100}, 200, 40).Object();
        stage.Widget<UILabel>(object, {0, 0}, 180, 30, 1);
        fields[i] = &object.Add<UIInput>();
    }
    stage.Click({0, 0});
    UIKeyboard::Type("안녕");
    UIKeyboard::Compose("하세");
    stage.Frames(1);
    stage.Click({0, 100});
    CHECK(fields[0]->Value() == "안녕하세");
    // The first two pieces repeat what the first field has already kept, so they are swallowed.
    // The third matches nothing that is still expected and goes to the field with the focus.
    for (const char* text : {"하", "세", "하"}) // Some input methods hand it over only now.
        UIKeyboard::Type(text);
    stage.Frames(1);
    CHECK(fields[1]->Value() == "하");

    // Others do not, and then the next field may begin with the same letters.
    UIKeyboard::Compose("zhang");
    stage.Frames(1);
    stage.Click({85, 0});
    // The wait ends the watch for text that is handed over late. Without such an end, the z would
    // be taken for the first letter of "zhang" and be lost.
    stage.Frames(30);
    UIKeyboard::Type("z");
    stage.Frames(1);
    CHECK(fields[0]->Value() == "안녕하세z");
}

TEST_CASE("a long text shows the part before the caret, and stays in its place while the caret moves through what is seen")
{
    Stage stage;
    SceneObject& object = stage.Widget(stage.Panel(1).Object(), {0, 0}, 200, 40).Object();
    UILabel& label = stage.Widget<UILabel>(object, {-50, 0}, 100, 30, 1);
    label.m_pivot = Pivot::Left;
    UIInput& input = object.Add<UIInput>();
    input.Select();
    input.Insert("the quick brown fox jumps over the lazy dog");
    const std::string end = label.Text();
    CHECK(end.ends_with("lazy dog"));
    CHECK(label.PrintedSize().x <= 101);
    CHECK(end.size() >= 8);
    stage.Click({0, 0});
    CHECK(label.Text() == end);
    const float caret = input.CaretEnds().first.x;
    // The shown part moves along with the caret but still has to fill the label, more than 80 of
    // its 100 units.
    input.MoveCaret(-20); // into the middle of a word
    CHECK(label.PrintedSize().x > 80);
    CHECK(label.PrintedSize().x <= 101);
    input.MoveCaret(-100);
    CHECK(label.Text().starts_with("the q"));
    input.Select(false);
    CHECK(label.Text().starts_with("the quick"));
    stage.Click({0, 0});
    CHECK(std::abs(input.CaretEnds().first.x - caret) < 0.05f);
}

TEST_CASE("a toggle that is set before its start tells its listeners and its group, also in a hidden window")
{
    for (const bool isShown : {true, false}) {
        Stage stage;
        SceneObject& window = stage.Panel(1).Object();
        window.SetActive(isShown);
        UIToggle &first = stage.Widget(window, {0, 0}, 40, 40).Object().Add<UIToggle>(),
                 &second = stage.Widget(window, {50, 0}, 40, 40).Object().Add<UIToggle>();
        first.m_group = second.m_group = 1;
        // The first toggle is marked to start active, but the second is set by hand before that
        // start. Starting must neither give the group back to the first nor tell the second's
        // listener again.
        first.m_startsActive = true;
        int told = 0;
        second.m_onChange.Add(stage.m_owner.GetLife()([&](UIToggle* toggle) { told += toggle->Value(); }));
        second.Set(true);
        window.SetActive(true);
        stage.Frames(1);
        CHECK(told == 1);
        CHECK(second.Value());
        CHECK(!first.Value());
    }
}

TEST_CASE("a label's advances add up to its printed width")
{
    Stage stage;
    UILabel& label = stage.Widget<UILabel>(stage.Panel(1).Object(), {0, 0}, 600, 40);
    label.SetText("AVAST 你好");
    const TextMetrics metrics = TextMetrics::Of(label);
    float width = 0;
    char32_t previous = 0;
    // The advance depends on the character before, since pairs such as AV may be kerned. The
    // exchange hands over the previous character while it stores the present one; the first has 0
    // before it.
    for (const char32_t character : std::u32string_view(U"AVAST 你好"))
        width += metrics.m_advance(character, std::exchange(previous, character));
    CHECK(width == doctest::Approx(label.PrintedSize().x).epsilon(0.01));
    CHECK(metrics.m_lineHeight == label.PrintedSize().y);
    CHECK(metrics.m_advance(0x10FFFD, U'A') == 0);
}

// Digits compare as whole numbers, 9 before 11, but letters that differ earlier decide first, a10
// before b2, and a name comes before a longer one that begins with it. Checking the reverse too
// shows that the order is strict.
TEST_CASE("a grid orders the numbers in names by value")
{
    const std::pair<const char*, const char*> cases[] = {{"2", "10"}, {"cell9", "cell11"}, {"a10", "b2"}, {"cell", "cell0"}};
    Stage stage;
    for (const auto& [earlier, later] : cases) {
        const SceneObject &one = SceneObject::Create(earlier), &other = SceneObject::Create(later);
        CHECK(UIGrid::IsNameBefore(&one, &other));
        CHECK(!UIGrid::IsNameBefore(&other, &one));
    }
}
