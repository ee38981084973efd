/*
 * Answers a player's requests about the magic array, egg hatching and the exchange, working on two
 * per-player records, one for the array and one for the exchange stall. The array's slots are
 * created on first access, and the stall is drawn when its list of goods is empty. Receiving from
 * the array and hatching share one weighted draw that also hands over the gift. Prices kept in the
 * sundry table go through one charging helper. State changes come after the checks and the
 * payment, so a refused request leaves slots, goods and counters as they were.
 */
#include "client/config/SystemConfigTable.h"
#include "client/config/TableText.h"
#include "client/config/items/ItemTables.h"
#include "client/config/items/ShopTables.h"
#include "client/config/pets/SpiritTables.h"
#include "client/protocol/pets/SpriteMessages.h"
#include "world/areas/pets/spirits/Spirits.h"

namespace World {

/// What the players' spirits bring in: the magic array, the eggs, and the exchange for gold bells.
class SpiritWorkshopArea : public Area {
public:
    void Start() override
    {
        Handle<GameMsg_C2S_Sprite_GetMagicArrayList, GameMsg_C2S_Sprite_MagicArrayUnlock, GameMsg_C2S_Sprite_MagicArrayReplace,
            GameMsg_C2S_Sprite_MagicArraySpeedUp, GameMsg_C2S_Sprite_MagicArrayReceive, GameMsg_C2S_Sprite_Hatch,
            GameMsg_C2S_Sprite_GetExchangeList, GameMsg_C2S_Sprite_ExchangeRefresh, GameMsg_C2S_Sprite_ExchangeUnlock,
            GameMsg_C2S_Sprite_Exchange>(this);
    }

    // A Resident gets nothing extra here. Rich gets 30 coins and 600 bells, the remaining presets
    // 1 coin and 20 bells.
    void Prepare(Player& player, Preset preset) override
    {
        if (preset == Preset::Resident)
            return;
        player.Give(eConsumeItemType::SpriteHatchCoin, preset == Preset::Rich ? 30 : 1);
        player.Give(eConsumeItemType::GoldBell, preset == Preset::Rich ? 600 : 20);
    }

    // Clearing the whole record drops the goods as well as both refresh counters. The new goods
    // are drawn at the next call of Offer, and until then Find finds nothing.
    void OnNewDay(Player& player) override { player.State<Stall>() = {}; }

    // ---- The magic array

    GameMsg_S2C_Sprite_GetMagicArrayListRes On(Player& player, const GameMsg_C2S_Sprite_GetMagicArrayList&)
    {
        GameMsg_S2C_Sprite_GetMagicArrayListRes reply;
        reply.m_nCountDown = SecondsLeft(player);
        // The slots are taken by reference, so clearing a stale ID changes the stored slot and not
        // just the reply.
        for (SpriteMagicArrayInfo& slot : Slots(player)) {
            if (!Spirits::Find(player, slot.m_strSpriteID)) // It has helped another one to evolve.
                slot.m_strSpriteID.clear();
            reply.m_listSprites.push_back(slot);
        }
        return reply;
    }

    GameMsg_S2C_Sprite_MagicArrayUnlockRes On(Player& player, const GameMsg_C2S_Sprite_MagicArrayUnlock& request)
    {
        using enum ESpriteMagicArrayUnlockRes;
        // SlotAt has already brought the slots to full length, so the later call of Slots adds
        // none and this pointer stays good.
        SpriteMagicArrayInfo* slot = SlotAt(player, request.m_nPos);
        Require(slot != nullptr, ESpriteMagicArrayUnlockRes_NotFoundPos);
        Require(slot->m_bLocked, ESpriteMagicArrayUnlockRes_Unlocked);
        // The price depends on how many slots were bought before, not on the position asked for.
        // With 2 free slots and 3 unlocked ones, 3 - 2 = 1, so place 1, the second price, is
        // charged.
        const auto bought = std::ranges::count(Slots(player), false, &SpriteMagicArrayInfo::m_bLocked) - FreeSlots();
        Charge(player, SundryType::MagicArraySlotPrice, static_cast<std::size_t>(bought), 1,
            ESpriteMagicArrayUnlockRes_NotEnoughMoney);
        // This must stay behind Charge, which leaves the method when the player can't pay.
        slot->m_bLocked = false;
        return {};
    }

    GameMsg_S2C_Sprite_MagicArrayReplaceRes On(Player& player, const GameMsg_C2S_Sprite_MagicArrayReplace& request)
    {
        using enum ESpriteMagicArrayReplaceRes;
        SpriteMagicArrayInfo* slot = SlotAt(player, request.m_nPos);
        const SpriteBase* spirit = Spirits::Find(player, request.m_strReplaceID);
        Require(slot != nullptr, ESpriteMagicArrayReplaceRes_NotFoundPos);
        Require(!slot->m_bLocked, ESpriteMagicArrayReplaceRes_Locked);
        // An empty ID has to be handled before the checks on the spirit, as no spirit is needed to
        // empty a slot.
        if (request.m_strReplaceID.empty()) { // The spirit leaves the array.
            slot->m_strSpriteID.clear();
            return {};
        }
        // A spirit may stand in one slot at a time, otherwise it would produce twice in one round.
        // Naming a spirit that is already in the array, even in this same slot, gets the same
        // refusal as an unknown one. To move it, its old slot must be emptied first.
        Require(spirit && std::ranges::count(Slots(player), spirit->m_strID, &SpriteMagicArrayInfo::m_strSpriteID) == 0,
            ESpriteMagicArrayReplaceRes_NotFoundSprite);
        // Only a spirit with no further star to reach may enter.
        Require(Table<Config_t_spirit>().GetConfig(spirit->m_nTypeID)->f_NextStarID == 0,
            ESpriteMagicArrayReplaceRes_NotEnoughStarLevel);
        // The slot keeps just the ID. Type and chances are looked up again when the array is
        // received.
        slot->m_strSpriteID = spirit->m_strID;
        return {};
    }

    GameMsg_S2C_Sprite_MagicArraySpeedUpRes On(Player& player, const GameMsg_C2S_Sprite_MagicArraySpeedUp& request)
    {
        const i32 unit =
            ParseOrZero<i32>(Table<Config_t_system_config>().GetConfig(SystemSetting::kMagicSpeedUpMinutes)->f_value);
        // An array that is ready can't be sped up, so nobody pays for nothing. The check on the
        // unit also guards the division below.
        Require(request.m_nReduceTime > 0 && unit > 0 && SecondsLeft(player) > 0);
        // Time is sold in whole units, rounded up. With a unit of 10 minutes, a request for 25
        // costs (25 + 9) / 10 = 3 units. Place 0 means that the price per unit stays the same.
        Charge(player, SundryType::MagicArraySpeedUpPrice, 0, static_cast<u64>((request.m_nReduceTime + unit - 1) / unit),
            ESpriteMagicArraySpeedUpRes::ESpriteMagicArraySpeedUpRes_NotEnoughMoney);
        // The request counts in minutes, the stored time in seconds. The result may lie in the
        // past, which SecondsLeft reports as 0.
        player.State<Circle>().m_readyAt -= request.m_nReduceTime * 60;
        GameMsg_S2C_Sprite_MagicArraySpeedUpRes reply;
        reply.m_nReduceTime = request.m_nReduceTime;
        reply.m_nCountDown = SecondsLeft(player);
        return reply;
    }

    /// Every spirit in the array makes one thing, and a second one if it is lucky. Each also shortens the next countdown.
    GameMsg_S2C_Sprite_MagicArrayReceiveRes On(Player& player, const GameMsg_C2S_Sprite_MagicArrayReceive&)
    {
        using enum ESpriteMagicArrayReceiveRes;
        constexpr i32 kCountDown = 6 * 3600, kShortest = 3600;
        constexpr u32 kCertain = 10'000;
        // A player who has never received has a ready time of 0 and so passes at once.
        Require(SecondsLeft(player) == 0, ESpriteMagicArrayReceiveRes_InCD);
        GameMsg_S2C_Sprite_MagicArrayReceiveRes reply;
        reply.m_nCountDown = kCountDown;
        for (const SpriteMagicArrayInfo& slot : Slots(player)) {
            const SpriteBase* spirit = Spirits::Find(player, slot.m_strSpriteID);
            // Empty slots end here too, and locked ones, since Replace puts no spirit behind a
            // lock.
            if (!spirit)
                continue;
            const Item_t_spirit& kind = *Table<Config_t_spirit>().GetConfig(spirit->m_nTypeID);
            // The chance is in ten-thousandths: 2500 gives a second gift in a quarter of the
            // cases.
            const int gifts = Roll(kCertain) < kind.f_MagicCritChance ? 2 : 1;
            for (int i = 0; i < gifts; ++i)
                reply.m_listMagicID.push_back(Produce(player, Table<Config_t_spirit_magic>().AllRows()));
            reply.m_nCountDown -= static_cast<i32>(kind.f_MagicReduceTimes);
        }
        // This stands before the ready time is written, so an array without spirits doesn't start
        // a countdown.
        Require(!reply.m_listMagicID.empty(), ESpriteMagicArrayReceiveRes_Invalid);
        // The countdown has a floor of one hour. Reductions of 20000 seconds in total would leave
        // 21600 - 20000 = 1600, which becomes 3600.
        reply.m_nCountDown = std::max(reply.m_nCountDown, kShortest);
        player.State<Circle>().m_readyAt = Now() + reply.m_nCountDown;
        return reply;
    }

    // ---- Eggs

    GameMsg_S2C_Sprite_HatchRes On(Player& player, const GameMsg_C2S_Sprite_Hatch& request)
    {
        // Whatever is not the type for ten counts as a single egg.
        const u32 count = request.m_nHatchType == ESpriteHatchType::ESpriteHatchType_Ten ? 10 : 1;
        const Rows<Item_t_spirit_hatch> inside = Table<Config_t_spirit_hatch>().RowsWhere(
            [&](const Item_t_spirit_hatch& row) { return row.f_SpiritEgg == request.m_nHatchEgg; });
        // An egg without rows is refused before the coins are taken, and the draw below needs at
        // least one row.
        Require(!inside.empty());
        Require(player.Count(eConsumeItemType::SpriteHatchCoin) >= count, ESpriteHatchRes::ESpriteHatchRes_NotEnoughMoney);
        player.Pay(eConsumeItemType::SpriteHatchCoin, count);
        GameMsg_S2C_Sprite_HatchRes reply;
        // The draws are independent, so one request can bring the same row several times.
        for (u32 i = 0; i < count; ++i)
            reply.m_listHatchID.push_back(Produce(player, inside));
        return reply;
    }

    // ---- The exchange

    GameMsg_S2C_Sprite_GetExchangeListRes On(Player& player, const GameMsg_C2S_Sprite_GetExchangeList&) { return Offer(player); }

    GameMsg_S2C_Sprite_ExchangeRefreshRes On(Player& player, const GameMsg_C2S_Sprite_ExchangeRefresh&)
    {
        using enum ESpriteExchangeRefreshRes;
        Stall& stall = player.State<Stall>();
        // A level without a row in the table has no free refreshes and fails the check for paid
        // ones as well.
        const Row<Item_t_vip> vip = Table<Config_t_vip>().GetConfig(player.Info().m_nVipLev);
        const u16 free = vip ? vip->f_RefreshNumOfSpiritExchange_Free : u16{0};
        // Free refreshes go first. The number of paid ones so far picks the price, so the first
        // paid refresh of the day costs the first entry of the list.
        if (stall.m_free < free) {
            ++stall.m_free;
        } else {
            Require(vip && stall.m_paid < vip->f_RefreshNumOfSpiritExchange, ESpriteExchangeRefreshRes_NoCount);
            Charge(player, SundryType::SpiritExchangeRefreshPrice, stall.m_paid, 1, ESpriteExchangeRefreshRes_NotEnoughMoney);
            ++stall.m_paid;
        }
        // An empty list is the signal for Offer to draw again. It is cleared after the payment, so
        // a refused refresh keeps the old goods.
        stall.m_goods.clear();
        player.Send(Offer(player));
        return {};
    }

    GameMsg_S2C_Sprite_ExchangeUnlockRes On(Player& player, const GameMsg_C2S_Sprite_ExchangeUnlock& request)
    {
        using enum ESpriteExchangeUnlockRes;
        SpriteExchangeInfo* goods = Find(player, request.m_nExchangeID);
        // Goods that are already open get the same answer as unknown ones. Locked goods can't have
        // been sold, because the exchange refuses them, so m_bValid needs no check.
        Require(goods && goods->m_bLocked, ESpriteExchangeUnlockRes_NotFound);
        const u32 price = Table<Config_t_spirit_exchange>().GetConfig(goods->m_nExchangeID)->f_DiamondPrice;
        Require(player.Count(eConsumeItemType::Gem) >= price, ESpriteExchangeUnlockRes_NotEnoughMoney);
        player.Pay(eConsumeItemType::Gem, price);
        goods->m_bLocked = false;
        GameMsg_S2C_Sprite_ExchangeUnlockRes reply;
        reply.m_nExchangeID = request.m_nExchangeID;
        return reply;
    }

    GameMsg_S2C_Sprite_ExchangeRes On(Player& player, const GameMsg_C2S_Sprite_Exchange& request)
    {
        using enum ESpriteExchangeRes;
        SpriteExchangeInfo* goods = Find(player, request.m_nExchangeID);
        Require(goods && goods->m_bValid, ESpriteExchangeRes_NotFound);
        Require(!goods->m_bLocked, ESpriteExchangeRes_Locked);
        const Item_t_spirit_exchange& row = *Table<Config_t_spirit_exchange>().GetConfig(goods->m_nExchangeID);
        Require(player.Count(eConsumeItemType::GoldBell) >= row.f_GoldBellPrice, ESpriteExchangeRes_NotEnoughItem);
        player.Pay(eConsumeItemType::GoldBell, row.f_GoldBellPrice);
        player.Give(row.f_ExchangeItem);
        // Sold goods stay in the list, marked as used. Removing them could leave the list empty,
        // and Offer would then draw new goods without a refresh.
        goods->m_bValid = false;
        GameMsg_S2C_Sprite_ExchangeRes reply;
        reply.m_nExchangeID = request.m_nExchangeID;
        return reply;
    }

private:
    // m_readyAt is the second from which the array can be received, and 0 means that it is ready.
    struct Circle {
        std::vector<SpriteMagicArrayInfo> m_slots;
        i64 m_readyAt = 0;
        FIELDS(m_slots, m_readyAt)
    };
    // Empty goods mean that nothing has been drawn yet. The two counters hold the refreshes
    // already used since the last new day.
    struct Stall {
        std::vector<SpriteExchangeInfo> m_goods;
        u8 m_free = 0;
        u16 m_paid = 0;
        FIELDS(m_goods, m_free, m_paid)
    };

    i32 FreeSlots() const
    {
        return ParseOrZero<i32>(Table<Config_t_system_config>().GetConfig(SystemSetting::kFreeMagicSlots)->f_value);
    }

    /// Some slots are free from the start. Each further one has its price.
    std::vector<SpriteMagicArrayInfo>& Slots(Player& player)
    {
        std::vector<SpriteMagicArrayInfo>& slots = player.State<Circle>().m_slots;
        const std::size_t count =
            FreeSlots() +
            TableText::ParseUIntArray(Table<Config_t_sundry>().GetConfig(SundryType::MagicArraySlotPrice)->f_Value).size();
        // Slots are added at the end and never removed. With 2 free slots and 3 prices there are
        // 5: positions 0 and 1 start open, 2 to 4 locked. A longer price list gives existing
        // players further locked slots at their next access.
        while (slots.size() < count)
            slots.push_back({static_cast<u8>(slots.size()), std::ssize(slots) >= FreeSlots(), ""});
        return slots;
    }
    // Returns null for a position past the end, which callers must check before use.
    SpriteMagicArrayInfo* SlotAt(Player& player, u8 pos) { return pos < Slots(player).size() ? &Slots(player)[pos] : nullptr; }
    i32 SecondsLeft(Player& player) { return static_cast<i32>(std::max<i64>(player.State<Circle>().m_readyAt - Now(), 0)); }

    /// Takes the price at that place of the list, so many times. The last one also counts for all further places.
    template <class Code>
    void Charge(Player& player, SundryType type, std::size_t place, u64 times, Code tooPoor)
    {
        const Row<Item_t_sundry> prices = Table<Config_t_sundry>().GetConfig(type);
        const std::vector<u32> list = TableText::ParseUIntArray(prices->f_Value);
        try {
            // With the prices 100, 200, 300, place 5 is brought down to 2, and 3 times that costs
            // 900. The list needs at least one entry.
            player.Pay(prices->f_CurrencyType, times * list.at(std::min(place, list.size() - 1)));
        } catch (const Refusal&) {
            // Turns the general refusal of the payment into the code that belongs to the caller's
            // own reply.
            Require(false, tooPoor);
        }
    }

    /// Draws a row by its weight and gives what it names: an item, or chips of a spirit.
    template <class Item>
    u16 Produce(Player& player, const Rows<Item>& rows)
    {
        // The weights keep the order of the rows, so the index drawn from them also fits the rows.
        std::vector<u32> weights;
        for (const Row<Item>& row : rows)
            weights.push_back(row->f_WeightValue);
        const Item& row = *rows.at(RollByWeight(weights));
        const TableText::RewardItem& gift = player.Sex() == Sex_Type::Boy ? row.ProduceItem_M() : row.ProduceItem_F();
        // For a produce type other than 0 the gift's ID names a spirit, and its chip item is given
        // instead.
        const u32 item = row.f_ProduceType == 0 ? gift.ItemID : Table<Config_t_spirit>().GetConfig(gift.ItemID)->f_SpiritChipID;
        player.Give(item, static_cast<u64>(gift.ItemCount), static_cast<i32>(gift.HoldTime));
        // The two tables name their ID column differently, so the choice must be made while
        // compiling.
        if constexpr (std::is_same_v<Item, Item_t_spirit_magic>)
            return static_cast<u16>(row.f_MagicID);
        else
            return static_cast<u16>(row.f_HatchID);
    }

    /// The rare goods are locked.
    GameMsg_S2C_Sprite_GetExchangeListRes Offer(Player& player)
    {
        constexpr std::size_t kOffers = 8;
        Stall& stall = player.State<Stall>();
        if (stall.m_goods.empty()) {
            // Goods for the other sex are left out before the draw, so they don't use up places.
            Rows<Item_t_spirit_exchange> choice = Table<Config_t_spirit_exchange>().RowsWhere(
                [&](const auto& row) { return row.f_Gender == Sex_Type::Both || row.f_Gender == player.Sex(); });
            while (!choice.empty() && stall.m_goods.size() < kOffers) {
                const auto drawn = choice.begin() + Roll(static_cast<u32>(choice.size()));
                stall.m_goods.push_back({static_cast<u16>((*drawn)->f_ExchangeId), true, (*drawn)->f_RefreshWeight < 10});
                // A drawn row leaves the choice, so no row is drawn twice. Find relies on this, as
                // it stops at the first match. With fewer than 8 suitable rows the offer is simply
                // shorter.
                choice.erase(drawn);
            }
        }
        GameMsg_S2C_Sprite_GetExchangeListRes offer;
        // Both numbers tell how many refreshes were used, not how many are left.
        offer.m_nFreeRefreshCount = stall.m_free;
        offer.m_nRefreshCount = stall.m_paid;
        offer.m_listExchange = stall.m_goods;
        return offer;
    }
    // The pointer leads into the stored goods, so changes through it last. Clearing the goods
    // makes it invalid.
    static SpriteExchangeInfo* Find(Player& player, u16 id)
    {
        std::vector<SpriteExchangeInfo>& goods = player.State<Stall>().m_goods;
        const auto found = std::ranges::find(goods, id, &SpriteExchangeInfo::m_nExchangeID);
        return found == goods.end() ? nullptr : &*found;
    }
};
AREA(SpiritWorkshopArea)

} // namespace World
