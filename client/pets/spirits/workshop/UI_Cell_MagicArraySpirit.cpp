/*
 * Fills the card of a spirit with its bonuses for the magic array, and swaps the put button for a
 * mark once the spirit is placed.
 */
#include "client/pets/spirits/workshop/UI_Cell_MagicArraySpirit.h"

#include "client/config/pets/SpiritTables.h"
#include "client/pets/spirits/ClientSpirit.h"
#include "engine/ui/Localization.h"

namespace Modules::UI {

COMPONENT(UI_Cell_MagicArraySpirit)

void UI_Cell_MagicArraySpirit::Show(const Shared<ClientSpiritData>& spirit, const Callback<>& onPut)
{
    ShowSpirit(spirit);
    // The table counts in hundredths of a percent: 500 shows as 5%.
    lblCrit->SetText(Format("{0}%", spirit->Config()->f_MagicCritChance / 100));
    // Seconds in the table, minutes on the label: 600 shows as 10.
    lblStarTime->SetText(Format(Localization::Get("-{0}分"), spirit->Config()->f_MagicReduceTimes / 60));
    btnPut->OnClick(m_life([onPut] { onPut(); }));
    UpdateState();
}

void UI_Cell_MagicArraySpirit::UpdateState()
{
    // Asks ClientSpirit again each time, so it can be called alone after a change, but Show must
    // have set the spirit first.
    const bool isPlaced = ClientSpirit::Singleton().CheckSpiritPutMagicArray(Spirit()->SingleID());
    alreadyPutObj->SetActive(isPlaced);
    btnPut->Object().SetActive(!isPlaced);
}

} // namespace Modules::UI
