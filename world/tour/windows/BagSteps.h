#pragma once
#include <string>

#include "client/core/Core.h"

namespace World {

class Finger;

/// Opens the bag unless it is open, and waits for its avatar.
void OpenBag(Finger& finger);
/// Touches a main tab of the bag by its name, such as "m_Item", and one of its sub-tabs, counted from 0.
void ChooseBagTab(Finger& finger, const std::string& mainTab, int subTab = 0);
/// Scrolls the bag's list to the first stack of an item, touches its cell, and then one of the cell's buttons if one is named.
void TouchBagItem(Finger& finger, u32 itemID, const std::string& button = {});
/// Waits for the items-received window and closes it.
void TakeReceivedItems(Finger& finger);
/// The same for gifts that are drawn from an outfit. Its new pieces may be presented afterwards.
void TakeGifts(Finger& finger);

} // namespace World
