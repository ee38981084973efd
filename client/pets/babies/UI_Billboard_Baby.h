#pragma once
#include "client/ui/UI_Billboard.h"

namespace Modules::UI {

/// The name of a baby, and whose it is. TODO(pets): fill it in.
class UI_Billboard_Baby : public UI_Billboard {};

} // namespace Modules::UI
