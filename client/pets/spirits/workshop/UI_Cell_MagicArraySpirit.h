#pragma once
#include "client/pets/spirits/windows/SpiritCard.h"
#include "engine/ui/UIControls.h"

namespace Modules::UI {

/// A spirit that may go into the array, and what it adds there.
class UI_Cell_MagicArraySpirit : public SpiritCard {
    WIDGET(UILabel, lblCrit); // The chance of a second gift.
    WIDGET(UILabel, lblStarTime); // By so much the rest gets shorter.
    WIDGET(UIButton, btnPut);
    WIDGET(SceneObject, alreadyPutObj);

public:
    void Show(const Shared<ClientSpiritData>& spirit, const Callback<>& onPut);
    void UpdateState();
};

} // namespace Modules::UI
