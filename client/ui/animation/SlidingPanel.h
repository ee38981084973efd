#pragma once
#include "client/ui/animation/BackAndForthWindow.h"

/// Plays a panel in or out. A panel that is out is inactive, so it costs nothing and takes no touches.
void SlidePanel(BackAndForthWindow& panel, bool isIn);

/// Plays a panel in from the beginning, also one that is on its way out. It is inactive again once Hide has taken it out.
void SlidePanelInAnew(BackAndForthWindow& panel);
