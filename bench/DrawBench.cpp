/*
 * Measures what a simple screen costs the processor and how long the layout of a label's text
 * takes. FirstScreen builds its widgets once; Load then runs its frames with a change before each
 * and keeps the cheapest turn. The first test case compares the screen at rest with one whose sign
 * turns, and looks at the memory of the process. The second needs no screen and calls the layout
 * directly.
 */
#include "bench/Bench.h"
#include "tests/engine/ui/Stage.h"

#include <sys/resource.h>

#include "engine/assets/Assets.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UITexture.h"
#include "engine/window/Application.h"

namespace {

/// A screen as players meet it first: a backdrop, a plate with a dozen widgets, and something that turns.
struct FirstScreen : Stage {
    FirstScreen()
    {
        Application::Open({"bench"});
        SceneObject& panel = Panel(1).Object();
        Widget<UITexture>(panel, {0, 0}, 1280, 720).SetTexture(Assets::Builtin<Texture>("ui/backdrop"));
        Themed(panel, {300, 0}, 416, 480, "panel");
        // The rows stand at 160, 80, 0, -80 and -160: three inputs above two buttons.
        for (int i = 0; i < 5; ++i) {
            Themed(panel, {300, 160.0f - static_cast<float>(i) * 80}, 352, 56, i < 3 ? "input" : "button");
            Widget<UILabel>(panel, {300, 160.0f - static_cast<float>(i) * 80}, 330, 40, 3).SetText("Sign in 登录");
        }
        m_spinner = &Themed(panel, {-300, 0}, 64, 64, "icon_spinner").Object();
    }

    UISprite& Themed(SceneObject& panel, const Vec2& place, int width, int height, const char* name)
    {
        UISprite& sprite = Widget(panel, place, width, height, 1);
        sprite.SetAtlas(Assets::Builtin<SpriteAtlas>("ui/theme"));
        sprite.SetSprite(name);
        sprite.m_type = SpriteType::Sliced;
        return sprite;
    }

    /// How long the processor works for a second of thirty frames, all threads counted. The best of many seconds.
    double Load(const auto& change)
    {
        constexpr int kFrames = 30; // one whole turn of the sign
        double best = INFINITY;
        for (int turn = 0; turn < 20; ++turn) {
            // The clock of the whole process, because SecondsOf would miss what other threads
            // draw.
            const double begin = TimeOf(CLOCK_PROCESS_CPUTIME_ID);
            for (int frame = 1; frame <= kFrames; ++frame) {
                change(frame);
                Frames(1);
            }
            best = std::min(best, TimeOf(CLOCK_PROCESS_CPUTIME_ID) - begin);
        }
        // The factor is 1 with 30 frames; it keeps the result at one second's worth if kFrames
        // changes.
        return best * 30 / kFrames;
    }

    SceneObject* m_spinner = nullptr;
};

} // namespace

TEST_CASE("the first screen leaves the machine alone, also when the processor has to draw it")
{
    FirstScreen screen;
    // The building of the screen is over before the resting load is measured.
    screen.Frames(3);
    const double resting = screen.Load([](int) {});
    // Frame 1 turns the sign to -12 degrees and frame 30 to -360, so each turn ends where the next
    // begins.
    const double turning = screen.Load([&](int frame) { screen.m_spinner->SetLocalAngles({0, 0, frame * -12.0f}); });
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    MESSAGE("memory at most ", usage.ru_maxrss / 1024, " MB; batches: ", Renderer::Current()->BatchCount());
    Report("a second at rest", 1, BesidePlainWork(resting));
    Report("a second with a turning sign", 200, BesidePlainWork(turning));
    // Linux gives ru_maxrss in kilobytes, so this is 250 MB. It is the peak of the whole process,
    // including test cases that ran earlier in it.
    CHECK(usage.ru_maxrss < 250 * 1024);
}

TEST_CASE("a label's text is set")
{
    Game game;
    TextStyle style;
    style.m_maxWidth = 300;
    style.m_maxHeight = 60;
    const auto measure = [&](std::string_view text) {
        double best = INFINITY;
        for (int turn = 0; turn < 200; ++turn)
            best = std::min(best, SecondsOf([&] {
                // One layout is very short beside the reading of the clock, so ten are timed
                // together and the sum is divided below.
                for (int i = 0; i < 10; ++i)
                    LayoutText(text, style);
            }));
        return BesidePlainWork(best / 10);
    };
    Report("a name", 0.006, measure("Player 1234"));
    Report("a sentence", 0.025, measure("Dance with your friends, chat with them, and show what you can do 一起跳舞"));
}
