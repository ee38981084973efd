/*
 * Takes two dialogs through Veil on one stage. The first fades in, the second is made before the
 * first is destroyed and starts at full alpha, then fades out and is opened again. The panel's
 * alpha is what each step is measured by.
 */
#include "tests/engine/ui/Stage.h"

#include "client/ui/animation/Veil.h"
#include "engine/ui/ClosingClicks.h"

namespace {

struct Dialog {
    UIPanel& m_panel;
    SceneObject& m_sheet;

    // Members are set in the order of their declaration, so m_panel must stay above m_sheet: Make
    // already reads it.
    explicit Dialog(Stage& stage) : m_panel(stage.Panel(1)), m_sheet(Make(stage, m_panel)) {}

    static SceneObject& Make(Stage& stage, UIPanel& panel)
    {
        stage.Widget(panel.Object(), {0, 0}, 1280, 720).Object().Add<Veil>();
        return stage.Widget(panel.Object(), {0, 0}, 400, 300).Object();
    }
};

} // namespace

TEST_CASE("a dialog fades in, and out again while its sheet shrinks, and the next one takes its shade over")
{
    Stage stage;
    const Dialog first(stage);
    CHECK(first.m_panel.m_alpha < 0.3);
    CHECK(first.m_panel.m_alpha > 0);
    stage.Frame(0.05);
    CHECK(first.m_panel.m_alpha > 0.4);
    CHECK(first.m_panel.m_alpha < 0.7);
    stage.Frame(0.15);
    CHECK(first.m_panel.m_alpha == 1);

    const Dialog second(stage); // A window is made before the other one closes, and shown after that.
    Destroy(&first.m_panel.Object());
    second.m_panel.Object().SetActive(false);
    second.m_panel.Object().SetActive(true);
    CHECK(second.m_panel.m_alpha == 1);

    SetTakesClicks(second.m_sheet, false);
    stage.Frame(0.05);
    // 0.05 seconds take a third off the alpha, which fits a steady fade-out over 0.15 seconds.
    CHECK(second.m_panel.m_alpha == doctest::Approx(2 / 3.0));
    second.m_panel.Object().SetActive(false);
    stage.Frame(1);
    second.m_panel.Object().SetActive(true); // opened again, with the sheet still marked
    SetTakesClicks(second.m_sheet, true);
    stage.Frame(0.2);
    CHECK(second.m_panel.m_alpha == 1);
}
