#pragma once
#include "client/figures/preview/UIPlayerLook.h"
#include "client/role/bag/ClientItemData.h"

class RewardList;

/// What the gift tab and the gift-bag window show of a pack. A pack without a row in t_gift has no contents.
struct GiftPacks {
    static std::vector<u32> DropsOf(u32 packID, Sex_Type sex);
    /// Lists each item that the drops can give once, without counts or durations.
    static void ShowContents(RewardList& list, const std::vector<u32>& dropIDs);
    /// Returns the clothes that show the pack on a model. The player's own model keeps its tattoos and cosmetics, its hair unless
    /// the pack brings some, and its whole look if there is nothing to wear in the pack.
    static ItemList PreviewClothes(u32 packID, Sex_Type sex);
    static std::vector<u32> PreviewIDs(u32 packID, Sex_Type sex); // The pack's own part of these.
    static u32 LoversClothsIndex(const ItemList& clothes); // It returns 0 unless one belongs to a couple's outfit.
    static void ShowLoversCloths(u32 index);

    static bool IsOwnSex(Sex_Type sex);
    /// Returns the player's own look, or the default model of the other sex.
    static NewPlayer::UIPlayerLook ModelOf(Sex_Type sex);
};
