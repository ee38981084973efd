/*
 * Drives the label components of the message UI through scripted frames and compares the text,
 * place or size they give a label. A bare label on one object serves where the component can
 * simply be added to it; the week timer and the scrolling line are built from JSON templates,
 * because they look for children. Callbacks and listeners are bound to the life of an owner or of
 * a component. Time passes only through the frames that a test asks for, so the results do not
 * hang on how fast the machine is.
 */
#include <doctest/doctest.h>

#include "client/app/unused/UILocalizeHelper.h"
#include "client/role/clock/UIWeekLeftTimer.h"
#include "client/settings/UILabelFontSizeSetter.h"
#include "client/ui/message/MessageEvents.h"
#include "client/ui/message/labels/LabelCtrl.h"
#include "client/ui/message/labels/TypewriterEffecAgain.h"
#include "client/ui/message/labels/UI_LabelCountDown.h"
#include "client/ui/message/labels/UI_ScrollLabelControl.h"
#include "engine/scene/Template.h"
#include "engine/ui/Localization.h"
#include "engine/ui/UIPanel.h"
#include "tests/Game.h"

namespace {

struct LabelGame : Game {
    Owner m_owner;
    SceneObject& m_object = SceneObject::Create("label");
    UILabel& m_label = m_object.Add<UILabel>();

    const std::string& Text() const { return m_label.Text(); }
    // Four frames of 0.25 s make a second. A quarter is exact in binary, so the steps add up to
    // whole seconds without rounding, and a check right at the end of a count is reliable.
    void Seconds(int seconds)
    {
        for (int i = 0; i < seconds * 4; ++i)
            Frame(0.25);
    }
};

} // namespace

TEST_CASE("a count-down shows its time in the caller's words")
{
    LabelGame game;
    UI_LabelCountDown& timer = game.m_object.Add<UI_LabelCountDown>();
    // 3725 s is 1 h 2 min 5 s: without the hours flag the hour is dropped and 02:05 is left. 90000
    // s is 25 h: with hours alone the full day falls away and 01 remains, with the days flag too
    // the day is counted into the hours as 25. Numbers come with two digits even for a plain {0}.
    // A placeholder without a value stays in the text as it was written.
    const struct {
        const char* m_format;
        float m_seconds;
        bool m_hours, m_days;
        const char* m_text;
    } cases[] = {
        {"{0:D2}:{1:D2}", 125, false, false, "02:05"},
        {"{0}:{1}", 3725, false, false, "02:05"},
        {"{0:D2}:{1:D2}:{2:D2}", 90000, true, false, "01:00:00"},
        {"{0:D2}:{1:D2}:{2:D2}", 90000, true, true, "25:00:00"},
        {"{7} left", 60, false, false, "{7} left"},
    };
    for (const auto& one : cases) {
        timer.Show(one.m_format, one.m_seconds, one.m_hours, one.m_days);
        CHECK(game.Text() == one.m_text);
    }
}

TEST_CASE("a count-down can be shown before it has woken")
{
    LabelGame game;
    SceneObject& hidden = SceneObject::Create("hidden");
    hidden.SetActive(false);
    // The label must hang below the inactive parent before the component is added, or the
    // component would wake at once. Show therefore has to find its label by itself, without
    // relying on anything prepared on waking.
    game.m_object.SetParent(&hidden, Keep::Local);
    game.m_object.Add<UI_LabelCountDown>().Show("{0}:{1}", 61, false);
    CHECK(game.Text() == "01:01");
}

TEST_CASE("a count-down ends once, at its time; without a second to count it hides")
{
    LabelGame game;
    UI_LabelCountDown& timer = game.m_object.Add<UI_LabelCountDown>();
    int ends = 0;
    timer.onFinished = game.m_owner.GetLife()([&] { ++ends; });
    timer.Show("{0}:{1}", 3, false);
    game.Seconds(2);
    CHECK(game.Text() == "00:01");
    CHECK(ends == 0);
    // Five seconds have now passed for a count of three. The text stops at 00:00 instead of going
    // below it, and the two frames' worth of seconds beyond the end bring no second call.
    game.Seconds(3);
    CHECK(game.Text() == "00:00");
    CHECK(ends == 1);
    // Nothing to count means that the object is switched off at once, and that onFinished stays
    // silent, also later.
    timer.Show("{0}:{1}", 0, false);
    CHECK_FALSE(game.m_object.ActiveSelf());
    game.Seconds(1);
    CHECK(ends == 1);
}

TEST_CASE("a timer counts its label down, hides it and tells everybody; stopped it tells nobody")
{
    LabelGame game;
    int ends = 0;
    const Callback<> onEnd(game.m_owner.GetLife()([&] { ++ends; }));
    LabelTimer& timer = LabelTimer::Begin(game.m_object, 62, ETimerType::TimeFormat);
    timer.EvFinish.Add(onEnd);
    CHECK(game.Text() == "01:02");
    game.Seconds(3);
    // Below a minute TimeFormat leaves out the minutes: 62 - 3 = 59 shows as 59, not as 00:59.
    CHECK(game.Text() == "59");
    // Begin on an object that already has a timer restarts that same timer, so the listener added
    // to EvFinish above still hears the new run. The first run of 62 s is cut off after 3 s and
    // tells of no end; the one end counted below belongs to the run of 2 s.
    CHECK(&LabelTimer::Begin(game.m_object, 2, ETimerType::CommonFormat) == &timer);
    CHECK(game.Text() == "2");
    CHECK(timer.TimeKeeping());
    game.Seconds(2);
    CHECK(ends == 1);
    CHECK_FALSE(game.m_object.ActiveSelf());
    // Started on a label that the last end has hidden. Stop comes before the second is over, so
    // the count of ends has to stay at one.
    LabelTimer::Begin(game.m_object, 1, ETimerType::CommonFormat);
    timer.Stop();
    game.Seconds(2);
    CHECK(ends == 1);
}

TEST_CASE("the game's week begins anew on Monday at five")
{
    // 2026-12-21 is a Monday. At five sharp nothing is left, and not a whole week; an hour later
    // it is 7 days less 3600 s. Tuesday at three has 6 days and 2 hours to go, 518400 + 7200 =
    // 525600, and Sunday at 23:00 has 6 hours, 21600.
    const struct {
        const char* m_now;
        i32 m_seconds;
    } cases[] = {
        {"2026-12-21 04:00:00", 3600},
        {"2026-12-21 05:00:00", 0},
        {"2026-12-21 06:00:00", 7 * 86400 - 3600},
        {"2026-12-22 03:00:00", 525600},
        {"2026-12-27 23:00:00", 21600},
    };
    for (const auto& one : cases)
        CHECK(UIWeekLeftTimer::SecondsLeft(DateTime::ParseStrict(one.m_now)) == one.m_seconds);
}

TEST_CASE("the week's count-down is put away at its end, and others may wait for that end too")
{
    Game game;
    SceneObject& week = Instantiate(*Template::Parse(R"({"name": "week", "components": [{"kind": "UIWeekLeftTimer"}],
        "children": [{"name": "timer", "components": [{"kind": "UILabel"}]}]})"));
    // The template gives the child only a label; the LabelTimer on it comes from the week
    // component above.
    LabelTimer& timer = *week.Child("timer")->Get<LabelTimer>();
    CHECK(timer.TimeKeeping());
    int ends = 0;
    timer.EvFinish.Add(timer.GetLife()([&] { ++ends; }));
    // Switching the window off and on must neither lose the foreign listener nor make it heard
    // twice. The short count is started after that, so that it is the one running when the frames
    // pass.
    week.SetActive(false);
    week.SetActive(true);
    timer.StartCountDown(1, ETimerType::TimeFormat);
    game.Frames(40);
    CHECK_FALSE(week.ActiveSelf());
    CHECK(ends == 1);
}

TEST_CASE("a change of a value rises with its sign, and is given back once")
{
    LabelGame game;
    Modules::UI::LabelCtrl& change = game.m_object.Add<Modules::UI::LabelCtrl>();
    TweenPosition& rise = game.m_object.Add<TweenPosition>();
    rise.m_duration = 0.5f;
    std::vector<Modules::UI::LabelCtrl*> given;
    const auto take = [&](Modules::UI::LabelCtrl* label) { given.push_back(label); };
    Messenger::AddListener(MessengerEventDef::DisposeLabelGameNode, game.m_owner.GetLife()(take));
    // Three changes follow each other without a frame between them. Each sets its text and place
    // at once, with a plus only above zero, yet after the rise of 0.5 s the label is handed over a
    // single time, not three times.
    for (const auto& [value, text] : {std::pair(0, "0"), std::pair(-3, "-3"), std::pair(12, "+12")}) {
        change.RefreshVal(value, {10, 20, 0});
        CHECK(game.Text() == text);
        CHECK(game.m_object.LocalPosition() == Vec3(10, 20, 0));
    }
    game.Seconds(2);
    CHECK(given == std::vector{&change});
}

TEST_CASE("a text wider than its room runs through it; one that fits stands still")
{
    Game game;
    SceneObject& object = Instantiate(*Template::Parse(R"({"name": "line",
        "components": [{"kind": "UI_ScrollLabelControl"}], "children": [
        {"name": "m_panel", "components": [{"kind": "UIPanel", "m_clipping": "Hard", "m_clipSize": [200, 30]}], "children": [
            {"name": "m_label", "components": [{"kind": "UILabel", "m_width": 300}]}]}]})"));
    // The label is 300 wide in a panel of 200, so it has to run. After 3.5 s in all it is at x =
    // 200, the panel's width, from where it comes in again. Made 100 wide it fits and is back at
    // its origin a frame later, so the width has to be looked at while the text runs, not just at
    // the start.
    SceneObject& text = *object.FindBelow("m_label");
    for (int i = 0; i < 10; ++i)
        game.Frame(0.1);
    CHECK(text.LocalPosition().x == doctest::Approx(-86.8));
    for (int i = 0; i < 25; ++i)
        game.Frame(0.1);
    CHECK(text.LocalPosition().x == doctest::Approx(200));
    text.Get<UILabel>()->SetWidth(100);
    game.Frame(0.1);
    CHECK(text.LocalPosition() == Vec3(0));
}

TEST_CASE("waiting dots come one by one and begin anew")
{
    LabelGame game;
    game.m_object.Add<TypewriterEffecAgain>();
    std::string seen;
    // Reads the text at 0.25 s, 0.75 s, 1.25 s and so on, half a second apart. After three dots
    // the fourth reading is back at one.
    for (int i = 0; i < 5; ++i) {
        game.Frame(0.25);
        seen += game.Text() + "|";
        game.Frame(0.25);
    }
    CHECK(seen == ".|..|...|.|..|");
}

TEST_CASE("texts and sizes follow the language")
{
    LabelGame game;
    // The key is the Chinese text itself, so a label that holds Chinese can be looked up by what
    // it shows.
    Localization::Add("KEY\tEnglish\tChinese\n你好\tHello\t你好\n");
    Localization::SetLanguage("English");
    CHECK(LocalizationHelper::GetLblLength("你好", 20) == 45);
    CHECK(UILocalizeHelper::ContainChinese("Hi 你"));
    // Letters outside ASCII are not enough: the Vietnamese ones must not count as Chinese.
    CHECK_FALSE(UILocalizeHelper::ContainChinese("Đà Nẵng"));
    game.m_label.SetText("你好");
    UILocalizeHelper::TryLoc(game.m_label);
    CHECK(game.Text() == "Hello");
    // The language is still English and the text has a translation; the object's name alone keeps
    // TryLoc from replacing it.
    game.m_object.SetName("_@name");
    game.m_label.SetText("你好");
    UILocalizeHelper::TryLoc(game.m_label);
    CHECK(game.Text() == "你好");
    Localization::SetLanguage("Chinese");
    CHECK(LocalizationHelper::GetLblLength("你好", 20) == 40);

    const auto label = Template::Parse(R"({"name": "a", "components": [{"kind": "UILabel", "m_fontSize": 30},
        {"kind": "UILabelFontSizeSetter", "m_fontSizes": [{"Language": "VN", "Size": 20}, {"Language": "Spain", "Size": 24}]}]})");
    for (const auto& [language, size] : {std::pair("Chinese", 30), std::pair("Spain", 24)}) {
        Localization::SetLanguage(language);
        CHECK(Instantiate(*label).Get<UILabel>()->m_fontSize == size);
    }
    // Created while the language is Spain, so it starts at size 24. English has no entry and must
    // lead back to the 30 of the template, neither to 24 nor to the 20 of the language before; the
    // setter has to keep the first size.
    const UILabel& shown = *Instantiate(*label).Get<UILabel>();
    for (const auto& [language, size] : {std::pair("VN", 20), std::pair("English", 30)}) {
        Localization::SetLanguage(language);
        CHECK(shown.m_fontSize == size);
    }
}
