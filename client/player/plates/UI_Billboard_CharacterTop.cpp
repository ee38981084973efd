/*
 * Holds the COMPONENT entry of the character plate, which adds nothing to UI_Billboard.
 */
#include "client/player/plates/UI_Billboard_CharacterTop.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_CharacterTop)

} // namespace Modules::UI
