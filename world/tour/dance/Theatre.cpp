/*
 * Steps through the starlight theatre, from the city's menu to an album, its songs and a danced
 * round.
 */
#include "world/tour/dance/Theatre.h"

#include "world/tour/dance/AutoPlayer.h"
#include "world/tour/dance/DanceFloor.h"

namespace World {

void OpenTheatre(Tour& tour)
{
    tour.Touch("m_btnPerformance");
    tour.Find("ui_starlight_theatre/m_buttonReward");
}

void OpenAlbum(Tour& tour, int index)
{
    const std::string cover = Format("ui_starlight_theatre/m_grid/{0}", index);
    // The first touch on an album that is not chosen only brings it to the middle; the second
    // opens it. A chosen one needs one touch.
    if (!Tour::Sees(cover + "/m_objChosen"))
        tour.Touch(cover);
    tour.Touch(cover);
    UntilSongList(tour);
}

std::string SongRow(int index) { return Format("ui_starlight_theatre_song/m_grid/{0}/m_spriteBG", index); }

void DanceTheatreSong(Tour& tour)
{
    const AutoPlayer player(tour);
    UntilSettlement(tour);
}

void UntilSongList(Tour& tour)
{
    // The row may already stand behind the loading screen, where it cannot be touched yet.
    tour.Until("the song list", [] { return Tour::Sees(SongRow(0)) && !Tour::Sees(Tour::kLoadingScreen); });
}

} // namespace World
