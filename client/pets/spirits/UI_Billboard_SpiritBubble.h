#pragma once
#include "client/ui/UI_Billboard.h"

namespace Modules::UI {

/// What the player's spirit has found, to be tapped. TODO(pets): its icon and its request.
class UI_Billboard_SpiritBubble : public UI_Billboard {
public:
    virtual void Show(); // it is over its spirit now
};

} // namespace Modules::UI
