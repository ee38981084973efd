/*
 * Registers the bubble and has its follower update its position on Show.
 */
#include "client/pets/spirits/UI_Billboard_SpiritBubble.h"

#include "client/ui/widgets/UIFollow3DPosition.h"

namespace Modules::UI {

COMPONENT(UI_Billboard_SpiritBubble)

void UI_Billboard_SpiritBubble::Show() { FollowPos().QuickUpdate(); }

} // namespace Modules::UI
