/*
 * Checks a scroll bar against a view whose sizes make the expected numbers easy to work out.
 * BarStage builds a clipped panel with rows and puts the bar on a second panel, so that scrolling
 * does not carry it away. The tests move the view or the bar and read the effect on the other.
 */
#include "tests/engine/ui/Stage.h"

#include "engine/ui/UIScrollBar.h"

namespace {

/// A view 200 high with rows of 100, and a bar 200 high to its right.
struct BarStage : Stage {
    // Initialised in the order of declaration; later members use earlier ones.
    UIPanel& m_panel = Panel(1);
    UIScrollView& m_view = m_panel.Object().Add<UIScrollView>();
    SceneObject& m_rows = SceneObject::Create("rows", &m_panel.Object());
    UISprite& m_track = Widget(Panel(2).Object(), {300, 0}, 20, 200);
    UIScrollBar& m_bar = m_track.Object().Add<UIScrollBar>();

    explicit BarStage(int rows)
    {
        m_panel.m_clipping = Clipping::Soft;
        m_panel.m_clipSoftness = Vec2(0);
        m_panel.m_clipSize = {200, 200};
        // The first row then covers y 0 to 100, its top level with the top of the region.
        m_rows.SetLocalPosition({0, 50, 0});
        for (int i = 0; i < rows; ++i)
            Widget(m_rows, {0, -100 * i}, 200, 100);
        m_bar.m_thumb = &Widget(m_track.Object(), {0, 0}, 20, 20, 1);
        m_bar.SetScrollView(&m_view);
    }
    float Scrolled() const { return m_panel.Object().LocalPosition().y; }
};

} // namespace

TEST_CASE("a scroll bar follows its view, drives it, and hides when all fits")
{
    BarStage stage(8);
    stage.m_view.MoveBy({0, 150, 0});
    stage.Frames(2);
    // Eight rows are 800 high, so 600 can be scrolled: 150 / 600 = 0.25. The thumb takes 200 / 800
    // of the track, 50.
    CHECK(stage.m_bar.Value() == doctest::Approx(0.25));
    CHECK(stage.m_bar.m_thumb->m_height == 50);

    stage.m_bar.Set(0);
    CHECK(stage.Scrolled() == doctest::Approx(0).epsilon(0.01));
    // The thumb covers y 50 to 100 and can travel 150. Dragging it 75 down is half of that, so the
    // view scrolls 300.
    stage.Press({300, 90});
    stage.Move({300, 15});
    stage.Release({300, 15});
    CHECK(stage.Scrolled() == doctest::Approx(300));
    CHECK(stage.m_bar.m_thumb->Object().LocalPosition().y == doctest::Approx(0).epsilon(0.01));

    // The two rows left are exactly as high as the view.
    while (stage.m_rows.ChildCount() > 2)
        Destroy(&stage.m_rows.ChildAt(2));
    stage.Frames(2);
    CHECK(stage.m_track.FinalAlpha() == 0);
}

TEST_CASE("a scroll bar spans the whole of a recycled list")
{
    BarStage stage(4);
    // Indices 0 to -49 make 50 rows, 5000 high, from four objects. The end is at 5000 - 200 = 4800
    // and the bar's size is 200 / 5000.
    stage.m_rows.Add<UIWrapContent>().m_minIndex = -49;
    stage.m_bar.Set(1); // before the list has started
    stage.Frames(3);
    CHECK(stage.Scrolled() == doctest::Approx(4800));
    CHECK(stage.m_bar.Value() == doctest::Approx(1));
    CHECK(stage.m_bar.BarSize() == doctest::Approx(0.04));
}
