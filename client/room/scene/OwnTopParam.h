#pragma once
#include "client/figures/plates/UI_Billboard_CharacterTop.h"

namespace Modules::UI {

/// What the local player's own plate tells.
struct OwnTopParam {
    static CharacterTopParam OfLocalPlayer();
};

} // namespace Modules::UI
