#pragma once
#include <string>

#include "client/core/Core.h"

namespace World {

class Tour;

/// Opens the bag unless it is open, and waits for its avatar.
void OpenBag(Tour& tour);
/// Touches a main tab of the bag by its name, such as "m_Item", and one of its sub-tabs, counted from 0.
void ChooseBagTab(Tour& tour, const std::string& mainTab, int subTab = 0);
/// Scrolls the bag's list to the first stack of an item, touches its cell, and then one of the cell's buttons if one is named.
void TouchBagItem(Tour& tour, u32 itemID, const std::string& button = {});
/// Waits for the items-received window and closes it.
void TakeReceivedItems(Tour& tour);

} // namespace World
