/*
 * Registers the billboard as a component; its behaviour comes from UI_Billboard.
 */
#include "client/pets/spirits/UI_Billboard_SpiritTopUI.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_SpiritTopUI)

} // namespace Modules::UI
