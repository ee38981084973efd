#pragma once
#include "client/ui/UI_Billboard.h"

namespace Modules::UI {

/// The name of a spirit, in the colour of its quality; they come here.
class UI_Billboard_SpiritTopUI : public UI_Billboard {};

} // namespace Modules::UI
