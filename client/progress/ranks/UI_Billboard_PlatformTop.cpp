#include "client/progress/ranks/UI_Billboard_PlatformTop.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_PlatformTop)

void UI_Billboard_PlatformTop::Hide() { Destroy(&Object()); }

} // namespace Modules::UI
