/*
 * Numbers the tabs of the bag and of the magic bag. Their order carries meaning: BagTabs.cpp takes
 * tab n from element n - 1 of its tables.
 */
#pragma once
#include "client/core/Core.h"

namespace ClientData {

// This tells how the bare number of a sub tab is read: 3 is Coat under Clothing but Body under
// Jewelry.
ENUM(ItemBagFilter_Main, u8, Min, Clothing, Cosmetics, Jewelry, Tattoo, Equip, Item, Discolor, Special, Recent, Max)
ENUM(ItemBagFilter_Clothing, u8, Min, All, Hair, Coat, Pants, AllBody, Shoes, Max)
ENUM(ItemBagFilter_Cosmetics, u8, Min, All, Face, Eyebrow, CosmeticContactLenses, Lip, MakeUp, Max)
ENUM(ItemBagFilter_Jewelry, u8, Min, All, Face, Body, Hand, Ring, Top, Back, Vehicle, Max)
ENUM(ItemBagFilter_Tattoo, u8, Min, All, Body, Hand, Leg, Skin, Max)
ENUM(ItemBagFilter_Equip, u8, Min, All, Wing, Vehicle, Badge, Music, Max)
ENUM(ItemBagFilter_Props, u8, Min, All, GiftBag, Materials, Sprite, Social, Other, Food, Lucky, Tool, God, Native, Max)
ENUM(ItemBagFilter_Special, u8, Min, All, Ring, Badge, Max)
ENUM(ItemBagFilter_Recent, u8, Min, All, Max)
ENUM(ItemMagicBagFilter_Main, u8, Min, All, Hair, Coat, Pants, AllBody, Vehicle, Shoes, Jewelry, Max)
ENUM(eBagGoodsSortType, u8, DefaultSort, RecentTime)

} // namespace ClientData
