/*
 * Sells products for real money and pays out the VIP and month card rewards that follow from them.
 * A purchase runs in a fixed order: CheckCharge stores the product in Checkout, the order posted
 * to /bills must match it, and Deliver then gives the gems, raises the VIP growth and extends a
 * card. Purchases and CVIPUpdateInfo are the shared state: Deliver and AddGrowth write what the
 * reward handlers check. Those handlers refuse or skip a reward that was already taken, and the
 * daily ones count their days from 05:00 through SinceMorningOf.
 */
#include "world/areas/progress/vip/VipArea.h"

#include <nlohmann/json.hpp>

#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/progress/ActivityTables.h"
#include "client/core/time/GameDay.h"
#include "client/core/time/Spans.h"
#include "client/protocol/player/PlayerRoleMessages.h"
#include "client/protocol/room/RoomSyncMessages.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "world/DemoWorld.h"
#include "world/areas/progress/activities/Charges.h"
#include "world/areas/room/model/Rooms.h"
#include "world/data/DataServer.h"

namespace World {

namespace {

// kRichLevel is also the highest level a resident can get in Prepare. kPointCard is compared with
// f_GsType in Deliver.
constexpr u32 kRichLevel = 3, kPointCard = 2;
// The reward row with this id belongs to no single card: cards 1 and 2 must both be active for it.
constexpr u8 kBothCards = 3;

} // namespace

void VipArea::Start()
{
    Handle<GameMsg_C2S_CheckCharge, GameMsg_C2S_GetChargeInfo, GameMsg_C2S_GetFirstChargeReward, GameMsg_C2S_SetHideVIP,
        GameMSG_C2S_VIPLevelUpReward, GameMsg_C2S_GetVIPDailyReward, GameMSG_C2S_GetActivityCardReward>(this);
    // The answer tells whether the order was accepted, not that the goods have arrived, since
    // TakeOrder passes the delivery to Later.
    Route("/bills", [this](const WebRequest& request) -> WebAnswer {
        return TakeOrder(request.Field("order")) ? WebAnswer{"true"} : WebAnswer{"false", 400};
    });
}

/// A rich player has had today's reward, so that no window greets them, and owns one of the two month cards.
void VipArea::Prepare(Player& player, Preset preset)
{
    CVIPUpdateInfo& vip = player.State<CVIPUpdateInfo>();
    // Residents are spread over the levels 0 to 3 by their id: id 10 gives 10 % 4 = 2.
    vip.m_nLevel = static_cast<u8>(preset == Preset::Rich       ? kRichLevel
                                   : preset == Preset::Resident ? player.Id() % (kRichLevel + 1)
                                                                : 0);
    // The growth has to fit the level. AddGrowth works out the level from the growth, so a level 3
    // with no growth would stand still until purchases had made up the whole difference.
    if (const Row<Item_t_vip> level = Table<Config_t_vip>().GetConfig(vip.m_nLevel))
        vip.m_nGrowth = level->f_GrowthValue;
    if (preset != Preset::Rich)
        return;
    constexpr i64 kDaysLeft = 18;
    // Level 3 is left out of the record below, so its level reward can still be fetched, while the
    // daily one counts as taken now.
    vip.m_nRewardTime = static_cast<u32>(Now());
    vip.m_listRecord = {1, 2};
    Purchases& bought = player.State<Purchases>();
    bought.m_products = {Table<Config_t_Recharge>().Array.at(0).f_ID};
    bought.m_hasFirstGift = true;
    bought.m_cards.Set(1, static_cast<u32>(Now() + kDaysLeft * kDay));
}

// Sends both records in full, so that later pushes have something to replace.
void VipArea::OnEnter(Player& player)
{
    GameMSG_S2C_UpdateVIPInfo push;
    push.m_VIPInfo = player.State<CVIPUpdateInfo>();
    player.Send(push);
    GameMsg_S2C_UpdateActivityCardInfo cards;
    cards.m_mapCard = player.State<Purchases>().m_cards;
    cards.m_mapRecord = player.State<Purchases>().m_claims;
    player.Send(cards);
}

void VipArea::Describe(Player& player, BasePlayerInfo& info)
{
    info.m_nVipLev = player.State<CVIPUpdateInfo>().m_nLevel;
    info.m_bHideVIP = player.State<CVIPUpdateInfo>().m_bHideVIP;
}

// Both daily rewards and the end of a card are measured with this. For a reward taken at 23:00 the
// count starts at 05:00 of that same date, so it reaches kDay at 05:00 the next morning, six hours
// after the reward.
double VipArea::SinceMorningOf(i64 time) const { return GetWorld().DateNow() - MorningOf(GetWorld().DateOf(time)); }

// ---- Purchases

GameMsg_S2C_CheckChargeRes VipArea::On(Player& player, const GameMsg_C2S_CheckCharge& request)
{
    // An unknown product stops here, which is why TakeOrder can look the row up again later
    // without testing it.
    Require(bool(Table<Config_t_Recharge>().FirstRow(&Item_t_Recharge::f_ID, request.m_nChargeID)));
    // There is one place for a pending purchase, so a second check replaces the first.
    player.State<Checkout>().m_product = request.m_nChargeID;
    GameMsg_S2C_CheckChargeRes reply;
    reply.m_nChargeID = request.m_nChargeID;
    reply.m_nAccountID = player.Role().m_nAccount;
    return reply;
}

/// Accepts only the order of a player whom the server has just allowed to buy that product.
bool VipArea::TakeOrder(const std::string& order)
{
    // Fields that are missing or of the wrong type make the JSON library throw, and the catch
    // below turns that into a refusal.
    try {
        const Json payment = ParseJson(order);
        const u32 product = ParseOrZero<u32>(payment.at("productId").get<std::string>());
        Player& player = RequirePlayer(ParseOrZero<u32>(payment.at("roleId").get<std::string>()));
        // The exchange empties Checkout whatever the outcome, so one check allows one order at
        // most, and an order for another product uses it up too. Product 0 is ruled out first
        // because 0 also means that nothing is pending.
        Require(product != 0 && std::exchange(player.State<Checkout>().m_product, 0) == product);
        Require(payment.at("accountId").get<u32>() == player.Role().m_nAccount);
        const Row<Item_t_Recharge> row = Table<Config_t_Recharge>().FirstRow(&Item_t_Recharge::f_ID, product);
        // The order id is read while the lambda is built, still inside the try, so a payment
        // without one is refused here and does not fail during the delivery.
        Later(0, [this, &player, row, id = payment.at("orderId").get<std::string>()] { Deliver(player, *row, id); });
        return true;
    } catch (const std::exception& error) {
        Log::Info("the shop refuses an order: {0}", error.what());
        return false;
    }
}

void VipArea::Deliver(Player& player, const Item_t_Recharge& product, const std::string& order)
{
    Purchases& bought = player.State<Purchases>();
    // This must be found out before the product is added to the list below, or no purchase would
    // count as the first.
    const bool isFirst = std::ranges::count(bought.m_products, product.f_ID) == 0;
    u32 gems = product.f_RechargeDiamonds;
    // The bonus of a point card is paid once per player, whichever product of that kind comes
    // first. Other products pay one bonus on their first purchase and another on later ones.
    if (product.f_GsType == kPointCard)
        gems += std::exchange(bought.m_hasPointCard, true) ? 0 : product.f_dianka;
    else
        gems += isFirst ? product.f_FirstRechargeExtraDiamonds : product.f_DailyRechargeExtraDiamonds;
    if (isFirst)
        bought.m_products.push_back(product.f_ID);
    // The total counts the plain gems without the bonus. With 60 gems and a bonus of 30, the
    // player gets 90 and the total grows by 60.
    player.Role().m_nTotalGem += product.f_RechargeDiamonds;
    player.Give(eConsumeItemType::Gem, gems);
    // The multiplication comes first, as 3 / 5 alone would be 0 in whole numbers. A product with
    // no gems and a realamount of 3000 brings 1800 growth.
    AddGrowth(player, std::max(product.f_RechargeDiamonds, product.realamount * 3 / 5)); // A pack counts by its price.
    if (const Row<Item_t_activity_card> card =
            Table<Config_t_activity_card>().FirstRow(&Item_t_activity_card::f_RechargeID, product.f_ID)) {
        // A card that the player has not owned yet starts as 0 here, which the maximum below
        // replaces with the present time.
        u32& end = bought.m_cards[static_cast<u8>(card->f_CardID)];
        // A running card is extended from its end and an expired one from now: with 5 days left,
        // 30 more make 35.
        end = static_cast<u32>(std::max<i64>(end, Now()) + card->f_Time);
        GameMsg_S2C_UpdateActivityCardInfo cards;
        cards.m_mapCard = bought.m_cards;
        cards.m_mapRecord = bought.m_claims;
        player.Send(cards);
    }
    State<Charges>().Tell(player, product.f_ID);
    GameMsg_S2C_UpdateCharge push;
    push.m_nChargeID = product.f_ID;
    // The product list cannot be empty at this point, so the flag alone decides, unlike in the
    // answer to GetChargeInfo.
    push.m_bCanGetFirstChargeReward = !bought.m_hasFirstGift;
    push.m_strOrderId = order;
    push.m_nGetGem = gems;
    push.m_nPaymentType = "demo";
    player.Send(push);
}

GameMsg_S2C_GetChargeInfoRes VipArea::On(Player& player, const GameMsg_C2S_GetChargeInfo&)
{
    const Purchases& bought = player.State<Purchases>();
    GameMsg_S2C_GetChargeInfoRes reply;
    reply.m_listChargeID = bought.m_products;
    reply.m_bHasCardCharged = bought.m_hasPointCard;
    reply.m_bHasCharged = !bought.m_products.empty();
    reply.m_bCanGetFirstChargeReward = reply.m_bHasCharged && !bought.m_hasFirstGift;
    return reply;
}

GameMsg_S2C_GetFirstChargeRewardRes VipArea::On(Player& player, const GameMsg_C2S_GetFirstChargeReward&)
{
    Purchases& bought = player.State<Purchases>();
    // Any purchase opens the gift, and it can be fetched once.
    Require(!bought.m_products.empty() && !bought.m_hasFirstGift, kAlreadyDone);
    bought.m_hasFirstGift = true;
    const Item_t_RechargeFirst& gift = Table<Config_t_RechargeFirst>().Array.at(0);
    player.Give(player.Sex() == Sex_Type::Boy ? gift.f_MaleRewardItem : gift.f_FeMaleRewardItem);
    return {};
}

// ---- The standing

GameMsg_S2C_SetHideVIPRes VipArea::On(Player& player, const GameMsg_C2S_SetHideVIP& request)
{
    GameMsg_S2C_SetHideVIPRes reply;
    reply.m_bHideVIP = player.State<CVIPUpdateInfo>().m_bHideVIP = request.m_bHideVIP;
    // TellRoom reads the stored record, so the new value has to be written before this call.
    TellRoom(player);
    return reply;
}

// Adds growth and raises the level to match. The player hears of every change in growth, the room
// just of a higher level.
void VipArea::AddGrowth(Player& player, u32 growth)
{
    CVIPUpdateInfo& vip = player.State<CVIPUpdateInfo>();
    vip.m_nGrowth += growth;
    const u8 level = static_cast<u8>(Table<Config_t_vip>().GetVipLevelByExp(vip.m_nGrowth));
    const bool isHigher = level > vip.m_nLevel;
    // The level does not fall, even if the table gives a lower one for this growth.
    vip.m_nLevel = std::max(vip.m_nLevel, level);
    GameMSG_S2C_UpdateVIPInfo push;
    push.m_VIPInfo = vip;
    player.Send(push);
    if (isHigher)
        TellRoom(player);
}

void VipArea::TellRoom(Player& player)
{
    GameMsg_S2C_NotifyRoleVIPInfoChanged notice;
    notice.m_nRoleID = player.Id();
    notice.m_nVIPLevel = player.State<CVIPUpdateInfo>().m_nLevel;
    notice.m_bHideVIP = player.State<CVIPUpdateInfo>().m_bHideVIP;
    // A player outside any room has nobody to tell.
    if (GameRoom* room = Get<Rooms>().Of(player))
        room->Send(notice);
}

GameMsg_S2C_VIPLevelUpRewardResult VipArea::On(Player& player, const GameMSG_C2S_VIPLevelUpReward& request)
{
    CVIPUpdateInfo& vip = player.State<CVIPUpdateInfo>();
    // Every level up to the present one can be claimed separately, so levels skipped by one large
    // purchase are not lost.
    Require(request.m_level != 0 && request.m_level <= vip.m_nLevel);
    Require(std::ranges::count(vip.m_listRecord, request.m_level) == 0, kAlreadyDone);
    vip.m_listRecord.push_back(request.m_level);
    const Row<Item_t_vip> level = Table<Config_t_vip>().GetConfig(request.m_level);
    player.Give(player.Sex() == Sex_Type::Boy ? level->f_VIPRewardM : level->f_VIPRewardF);
    GameMsg_S2C_VIPLevelUpRewardResult reply;
    reply.m_nVipLevel = request.m_level;
    return reply;
}

GameMsg_S2C_GetVIPDailyRewardResult VipArea::On(Player& player, const GameMsg_C2S_GetVIPDailyReward&)
{
    CVIPUpdateInfo& vip = player.State<CVIPUpdateInfo>();
    // Level 0 has no daily reward.
    Require(vip.m_nLevel != 0);
    Require(SinceMorningOf(vip.m_nRewardTime) >= kDay, kAlreadyDone);
    const Row<Item_t_vip> level = Table<Config_t_vip>().GetConfig(vip.m_nLevel);
    player.Give(player.Sex() == Sex_Type::Boy ? level->f_DailyRewardM : level->f_DailyRewardF);
    GameMsg_S2C_GetVIPDailyRewardResult reply;
    reply.m_nLastRewardTime = vip.m_nRewardTime = static_cast<u32>(Now());
    return reply;
}

// ---- Month cards

bool VipArea::IsActive(Player& player, u8 card) const
{
    const u32* end = player.State<Purchases>().m_cards.Find(card);
    // A card ends at 05:00 on the date of its end, not at the exact time: one stored as ending at
    // 15:00 on the 10th is active until 05:00 that day. A card that was never bought is not
    // active.
    return end && SinceMorningOf(*end) < 0;
}

GameMsg_S2C_GetActivityCardRewardRes VipArea::On(Player& player, const GameMSG_C2S_GetActivityCardReward& request)
{
    Purchases& bought = player.State<Purchases>();
    GameMsg_S2C_GetActivityCardRewardRes reply;
    // The loop runs over the table and not over the request, so an id sent twice pays once and an
    // unknown id does nothing.
    for (const Item_t_activity_card_reward& reward : Table<Config_t_activity_card_reward>().Array) {
        const u8 id = static_cast<u8>(reward.f_ID);
        const u32* claimed = bought.m_claims.Find(id);
        const bool isOwned = id == kBothCards ? IsActive(player, 1) && IsActive(player, 2) : IsActive(player, id);
        // A reward that is not due is passed over without an error. If just card 1 is active and
        // the request names 1, 2 and 3, at most reward 1 is paid and the reply lists what was
        // given.
        if (std::ranges::count(request.m_nRewardsID, id) == 0 || !isOwned || (claimed && SinceMorningOf(*claimed) < kDay))
            continue;
        player.Give(player.Sex() == Sex_Type::Boy ? reward.f_DailyRewardM : reward.f_DailyRewardF);
        bought.m_claims.Set(id, static_cast<u32>(Now()));
        reply.m_listReward.push_back(id);
    }
    reply.m_mapCard = bought.m_cards;
    reply.m_mapRecord = bought.m_claims;
    return reply;
}

AREA(VipArea)

} // namespace World
