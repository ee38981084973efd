#pragma once
#include "world/tour/Tour.h"

namespace World {

/// Opens the player's profile from the city, and waits for its avatar.
void OpenOwnProfile(Tour& tour);
/// Finds a player by number in the society's search, and opens the profile from there.
void VisitProfile(Tour& tour, u32 roleID);
/// Makes the desktop's file chooser answer with this file from now on.
void ChooseFileNext(const std::string& path);
/// Returns the file of one of the content's sample photos, such as "beach".
std::string SamplePhoto(Tour& tour, std::string_view name);
/// Waits while the file chooser runs, in real time, until the condition holds.
void UntilChosen(Tour& tour, const std::string& what, const std::function<bool()>& holds);
/// Returns the width of the picture that a texture widget shows, or 0.
int PictureWidthOf(const std::string& path);

} // namespace World
