#pragma once
#include "client/ui/UI_Billboard.h"

namespace Modules::UI {

/// The label of a rank podium. TODO(progress): the signs of the ranks.
class UI_Billboard_PlatformTop : public UI_Billboard {
public:
    void Hide() override; // for good
};

} // namespace Modules::UI
