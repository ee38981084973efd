#pragma once
#include "client/dance/songs/UI_Cell_SongItem.h"

namespace Modules::UI {

/// A row of song cells in a recycled list.
class UI_Cell_SongRow : public Component {
public:
    /// Fills the cells with the songs from the first index on.
    void InitData(int first, const SongList& songs, Callback<> onChosen, eSongPanel panelType, MusicLanguage language);
    void HideAllItem();
    /// Registers the cells with the module that unselects them.
    void SavaSongItem(eSongPanel panelType);

private:
    std::vector<UI_Cell_SongItem*> Cells() const;
};

} // namespace Modules::UI
