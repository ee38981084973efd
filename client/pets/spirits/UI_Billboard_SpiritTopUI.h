#pragma once
#include "client/ui/UI_Billboard.h"

namespace Modules::UI {

/// The name of a spirit, in the colour of its quality. TODO(pets): fill it in.
class UI_Billboard_SpiritTopUI : public UI_Billboard {};

} // namespace Modules::UI
