#pragma once
#include "client/ui/animation/BackAndForthWindow.h"

/// Plays a panel in or out. A panel that is out is inactive, so it costs nothing and takes no touches.
void SlidePanel(BackAndForthWindow& panel, bool isIn);
