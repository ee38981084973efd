#pragma once
#include <optional>

#include "engine/base/Enum.h"
#include "engine/base/Types.h"

/// The clothing slots. An item's slot is its column f_Type2.
ENUM(ItemCloth_3rdType, engine::u8, Hair, Coat, Pants, Shoes, All, UpBody, AllBody, Top, LeftShoulder, RightShoulder, Wing, Face,
    Necklace, Tail, LeftBangle, RightBangle, LeftHand, RightHand, Gloves, Ring, Leglet, Badge, Finish, Skin, Socks, Vehicle, Head,
    Earrings, MakeUp, Eyebrow, Lip, CosmeticContactLenses, TattooBody, TattooHand, TattooLeg, Eyelash, Max)

/// The slot in which players or babies wear the item, or null if nobody can wear it.
std::optional<ItemCloth_3rdType> SlotOfItem(engine::u32 itemId);
bool IsMount(engine::u32 itemId);
