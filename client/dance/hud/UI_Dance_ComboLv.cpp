/*
 * Fills one combo frame with its texts and replays its scale tween.
 */
#include "client/dance/hud/UI_Dance_ComboLv.h"

namespace Modules::UI {

COMPONENT(UI_Dance_ComboLv)

void UI_Dance_ComboLv::Show(u32 combo, float rate)
{
    lblCombo->SetText(ToText(combo));
    lblRate->SetText(ToText(rate));
}

void UI_Dance_ComboLv::Pulse()
{
    // A tween that has finished would stay at its end without the reset.
    tsCombo->ResetToBeginning();
    tsCombo->PlayForward();
}

} // namespace Modules::UI
