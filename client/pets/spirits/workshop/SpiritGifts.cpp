/*
 * Puts a gift of the magic array on an icon, and passes a spirit through an egg record so that it
 * does not turn into chips.
 */
#include "client/pets/spirits/workshop/SpiritGifts.h"

void ShowGift(GoodsItemCtrl& icon, const Item_t_spirit_magic& row)
{
    if (row.f_ProduceType == 0)
        return icon.Show(GiftOf(row), false, true);
    Item_t_spirit_hatch egg; // The icon knows the spirits of eggs.
    egg.f_ProduceType = row.f_ProduceType;
    egg.f_ProduceIDM = row.f_ProduceIDM;
    egg.f_ProduceIDF = row.f_ProduceIDF;
    icon.Show(egg, false, true);
}
