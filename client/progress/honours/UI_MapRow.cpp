/*
 * Spreads a run of pokedex pages over the cells of a row, one entry for each cell from min
 * onwards. Cells without an entry are hidden.
 */
#include "client/progress/honours/UI_MapRow.h"

#include "client/assets/AssetItems.h"
#include "client/progress/honours/HonorPokedex.h"
#include "client/ui/windows/UIManager.h"

namespace Modules::UI {

COMPONENT(UI_CellMapItemCtrl)
COMPONENT(UI_MapRow)

void UI_CellMapItemCtrl::ShowUI(const PersonalShowPokedexItem& data)
{
    // Without an own share, the label falls back to the schedule text of the entry.
    const std::optional<i32> share = HonorPokedex::OwnShare(data.pokedexType);
    m_picture.Show(*iconTex, New<ImageAssetItem>(UIManager::Str_PokedexIcon, TextOf(data.pokedexType)));
    pokedexNameLbl->SetKey(Format("pokedex_{0}", data.pokedexType));
    valLbl->SetText(share ? Format("{0}%", *share) : data.schedule);
    Object().SetActive(true);
}

void UI_CellMapItemCtrl::HideUI() { Object().SetActive(false); }
void UI_CellMapItemCtrl::ClearTex() { m_picture.Clear(); }

void UI_MapRow::InitData(i32 min, [[maybe_unused]] i32 max, const std::vector<PersonalShowPokedexItem>& list)
{
    // Hidden cells must be included, or a cell once hidden would not be found again and the later
    // ones would move up.
    for (UI_CellMapItemCtrl* cell : Object().AllBelow<UI_CellMapItemCtrl>(Inactive::Include)) {
        const i32 place = min++;
        // With min 3, five entries and three cells, places 3 and 4 are shown and place 5 is
        // hidden.
        if (place >= 0 && place < std::ssize(list))
            cell->ShowUI(list[static_cast<std::size_t>(place)]);
        else
            cell->HideUI();
    }
}

// In an empty list no place is valid, so each cell hides.
void UI_MapRow::HideAllItem() { InitData(0, 0, {}); }

} // namespace Modules::UI
