#pragma once
#include "client/ui/UI_Billboard.h"

namespace Modules::UI {

/// The plate of a character: name, title, group, ring and state come here.
class UI_Billboard_CharacterTop : public UI_Billboard {};

} // namespace Modules::UI
