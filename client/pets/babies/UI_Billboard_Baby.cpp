/*
 * Registers the baby's billboard component, whose behaviour comes entirely from UI_Billboard.
 */
#include "client/pets/babies/UI_Billboard_Baby.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_Baby)

} // namespace Modules::UI
