#pragma once
#include <string>

#include "client/core/Core.h"

enum class UIFlag : int;

namespace World {

class Finger;
class Tour;

/// Opens the babies' house from the map, and waits until so many babies stand in it in their clothes.
void OpenBabyHouse(Tour& tour, std::size_t babies = 2);
/// Touches a baby in the house, and so opens the menu of what to do with it.
void TouchBaby(Tour& tour, std::size_t index);
/// Chooses an entry of that menu, by its number, and waits for its window.
void ChooseForBaby(Tour& tour, const std::string& action, UIFlag window);
/// Lays the pieces of the open tangram onto its figure, all but the last few.
void LayTangram(Finger& finger, int leftOut = 0);

} // namespace World
