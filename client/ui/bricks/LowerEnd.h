#pragma once

namespace engine {
class UIScrollView;
class UIWidget;
} // namespace engine

namespace Modules::UI {

/// Moves a list up as far as it takes to see the lower end of what has unfolded in it.
void ScrollToLowerEnd(engine::UIScrollView& list, const engine::UIWidget& unfolded);

} // namespace Modules::UI
