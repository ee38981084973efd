#pragma once
#include "world/tour/Tour.h"

// Steps in the starlight theatre, for tests and stations.

namespace World {

/// Enters the theatre from the city's menu, and waits for the albums.
void OpenTheatre(Tour& tour);
/// Brings an album of the shown theme to the middle and opens its songs. It must stand in the middle or beside it.
void OpenAlbum(Tour& tour, int index);
std::string SongRow(int index);
/// Dances the running theatre round to its settlement.
void DanceTheatreSong(Tour& tour);
/// Waits until the song list stands again after a round.
void UntilSongList(Tour& tour);

} // namespace World
