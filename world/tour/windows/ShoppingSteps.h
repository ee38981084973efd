#pragma once
#include <string>

namespace World {

class Tour;

/// Opens the mall from the top bar, and waits for its model.
void EnterMall(Tour& tour);
/// Searches the open mall for a name, and selects the first of the goods that it finds.
void PickGoods(Tour& tour, const std::string& name);

} // namespace World
