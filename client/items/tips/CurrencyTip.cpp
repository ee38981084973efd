/*
 * Finds the texts and the player's amount for a currency by the name of its icon. A constant table
 * pairs sprite names with localisation keys and a source for the amount: a function where the
 * player's or the idol's data hold the value, otherwise a kind of item to be counted.
 */
#include "client/items/tips/CurrencyTip.h"

#include <algorithm>

#include "client/config/items/ItemTables.h"
#include "client/idol/groups/ClientIdol.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"

namespace {

// Turns a member of RoleInfoData into a plain function without arguments, as the amount pointer
// needs. It gives 0 while there is no role.
template <auto Value>
u32 OfPlayer()
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo;
    return role ? static_cast<u32>(role.get()->*Value) : 0;
}

u32 IdolRoadPoints() { return ClientIdol::Singleton().IdolRoadInfo.m_daily.m_nLeftPoint; }

using enum eConsumeItemType;
// The sprite name is the key and must match exactly, upper and lower case included.
constexpr CurrencyTip kTips[] = {
    {"new/heart", "Strength_Name", "Strength_Des", None, OfPlayer<&RoleInfoData::m_nAPoint>},
    {"new/gold", "Gold_Name", "Gold_Des", None, OfPlayer<&RoleInfoData::m_nGold>},
    {"new/gem", "Diamond_Name", "Diamond_Des", None, OfPlayer<&RoleInfoData::m_nGem>},
    {"new/pt", "Coupon_Name", "Coupon_Des", None, OfPlayer<&RoleInfoData::m_nPt>},
    {"energy", "IdolEnergy_Name", "IdolEnergy_Des", None, IdolRoadPoints},
    {"starStone", "Rubasse_Name", "Rubasse_Des", RedCrystal},
    {"goldStar", "GoldStar_Name", "GoldStar_Des", GoldStar},
    {"gemStar", "DiamondStar_Name", "DiamondStar_Des", GemStar},
    {"new/coin2_small", "AngelWishCoin", "AngelWishCoin_Des", AngelCoin},
    {"new/coin1_small", "SpriteWishCoin", "SpriteWishCoin_Des", SpriteCoin},
    {"spiritStone", "GoldBell_Name", "GoldBell_Des", GoldBell},
    {"new/s_group_c_little", "DanceGroupCoin_Name", "DanceGroupCoin_Des", GroupCoin},
    {"sprite_hatch_coin", "SpriteHatchCoin", "SpriteHatchCoin_Des", SpriteHatchCoin},
    {"Idol_icon", "IdolCoin", "IdolCoin_Des", IdolCoin},
    {"lovetree_water_small", "LoveTreeCoin", "LoveTree_Des", LoveTreeCoin},
    {"sakuraCoin", "SakuraCoin", "Sakura_Des", SakuraCoin},
    {"rainbowCoin", "RainbowCoin", "RainbowCoin_Des", RainbowCoin},
    {"keycoin", "KeyCoin_Name", "KeyCoin_Des", IllustrationCion},
    {"fishcoin", "FishCoin", "FishCoin_Des", FishMeat},
    {"spirit_ball", "SpiritBall_Name", "SpiritBall_Des", SpriteBall},
    {"points", "Integral_Name", "Integral_Des"},
    {"new/contribution", "Contribution_Name", "Contribution_Des"},
    {"new/family", "FamilyItem_Name", "FamilyItem_Des", Family},
};

} // namespace

// The result points into the constant table, so it stays valid and must not be freed. Null means
// an unknown icon.
const CurrencyTip* CurrencyTip::Find(std::string_view spriteName)
{
    const auto found = std::ranges::find(kTips, spriteName, &CurrencyTip::spriteName);
    return found == std::end(kTips) ? nullptr : found;
}

u32 CurrencyTip::AmountOf(std::string_view spriteName)
{
    const CurrencyTip* tip = Find(spriteName);
    // For new/gold this calls the function; goldStar has none, so items of the kind GoldStar are
    // counted.
    if (tip && tip->amount)
        return tip->amount();
    return tip ? ClientItem::Singleton().GetItemNum(tip->kind) : 0;
}
