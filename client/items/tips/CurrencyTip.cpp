#include "client/items/tips/CurrencyTip.h"

#include <algorithm>

#include "client/idol/groups/ClientIdol.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/ClientPlayer.h"

namespace {

template <auto Value>
u32 OfPlayer()
{
    const Shared<RoleInfoData>& role = ClientPlayer::Singleton().m_RoleInfo;
    return role ? static_cast<u32>(role.get()->*Value) : 0;
}

u32 IdolRoadPoints() { return ClientIdol::Singleton().IdolRoadInfo.m_daily.m_nLeftPoint; }

constexpr CurrencyTip kTips[] = {
    {"new/heart", "Strength_Name", "Strength_Des", 0, OfPlayer<&RoleInfoData::m_nAPoint>},
    {"new/gold", "Gold_Name", "Gold_Des", 0, OfPlayer<&RoleInfoData::m_nGold>},
    {"new/gem", "Diamond_Name", "Diamond_Des", 0, OfPlayer<&RoleInfoData::m_nGem>},
    {"new/pt", "Coupon_Name", "Coupon_Des", 0, OfPlayer<&RoleInfoData::m_nPt>},
    {"energy", "IdolEnergy_Name", "IdolEnergy_Des", 0, IdolRoadPoints},
    {"starStone", "Rubasse_Name", "Rubasse_Des", 6},
    {"goldStar", "GoldStar_Name", "GoldStar_Des", 8},
    {"gemStar", "DiamondStar_Name", "DiamondStar_Des", 9},
    {"new/coin2_small", "AngelWishCoin", "AngelWishCoin_Des", 10},
    {"new/coin1_small", "SpriteWishCoin", "SpriteWishCoin_Des", 11},
    {"spiritStone", "GoldBell_Name", "GoldBell_Des", 12},
    {"new/s_group_c_little", "DanceGroupCoin_Name", "DanceGroupCoin_Des", 13},
    {"sprite_hatch_coin", "SpriteHatchCoin", "SpriteHatchCoin_Des", 15},
    {"Idol_icon", "IdolCoin", "IdolCoin_Des", 16},
    {"lovetree_water_small", "LoveTreeCoin", "LoveTree_Des", 18},
    {"sakuraCoin", "SakuraCoin", "Sakura_Des", 19},
    {"keycoin", "KeyCoin_Name", "KeyCoin_Des", 25},
    {"fishcoin", "FishCoin", "FishCoin_Des", 93},
    {"spirit_ball", "SpiritBall_Name", "SpiritBall_Des", 104},
    {"points", "Integral_Name", "Integral_Des"},
    {"new/contribution", "Contribution_Name", "Contribution_Des"},
    {"new/family", "FamilyItem_Name", "FamilyItem_Des"},
};

} // namespace

const CurrencyTip* CurrencyTip::Find(std::string_view spriteName)
{
    const auto found = std::ranges::find(kTips, spriteName, &CurrencyTip::spriteName);
    return found == std::end(kTips) ? nullptr : found;
}

u32 CurrencyTip::AmountOf(std::string_view spriteName)
{
    const CurrencyTip* tip = Find(spriteName);
    if (tip && tip->amount)
        return tip->amount();
    return tip && tip->itemId ? ClientItem::Singleton().GetItemAllCount(tip->itemId) : 0;
}
