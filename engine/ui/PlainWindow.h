#pragma once
#include "engine/scene/Template.h"

namespace engine {

/// A template for a window or cell class that has none: a panel with a readable backdrop and, for each widget that the
/// class declares, one with that name which can be seen and used. Members that are components of the game get their
/// own widgets below them. So everything can be opened from its first day. Its cross calls the operation "Close".
Shared<const Template> PlainWindow(const Kind& kind);

} // namespace engine
