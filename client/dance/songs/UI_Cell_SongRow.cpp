/*
 * Spreads a song list over the cells of one row, giving each cell the entry after its left
 * neighbour's in the cells' order, and registers those cells with whichever module unselects them.
 */
#include "client/dance/songs/UI_Cell_SongRow.h"

#include "client/dance/songs/RoomSongs.h"

namespace Modules::UI {

COMPONENT(UI_Cell_SongRow)

std::vector<UI_Cell_SongItem*> UI_Cell_SongRow::Cells() const { return Object().AllBelow<UI_Cell_SongItem>(Inactive::Include); }

void UI_Cell_SongRow::InitData(
    int first, const SongList& songs, Callback<> onChosen, eSongPanel panelType, MusicLanguage language)
{
    // In the room's settings a lone entry is the random one, which offers no real choice, so the
    // row stays empty. Collect has no random entry in front, so its single entry is a song and is
    // shown.
    const bool hasOnlyRandomEntry =
        panelType == eSongPanel::RoomSettingPanel && songs.size() == 1 && language != MusicLanguage::Collect;
    std::size_t index = static_cast<std::size_t>(first);
    // Hidden cells are included, so they can be filled again. With 10 songs, first = 8 and four
    // cells, two cells show songs 8 and 9 and two are hidden.
    for (UI_Cell_SongItem* cell : Cells()) {
        if (index < songs.size() && !hasOnlyRandomEntry)
            cell->InitUI(songs[index], onChosen, panelType);
        else
            cell->HideUI();
        ++index;
    }
}

void UI_Cell_SongRow::HideAllItem()
{
    for (UI_Cell_SongItem* cell : Cells())
        cell->HideUI();
}

void UI_Cell_SongRow::SavaSongItem(eSongPanel panelType)
{
    // All cells register, even hidden ones, since a recycled row may fill them later.
    for (UI_Cell_SongItem* cell : Cells()) {
        if (panelType == eSongPanel::RoomSettingPanel)
            RoomSongs::Singleton().AddAllSong({cell, &UI_Cell_SongItem::MakeUnselectItem});
        else if (panelType == eSongPanel::MusicPlayerPanel)
            cell->RegisterWithPlayer();
    }
}

} // namespace Modules::UI
