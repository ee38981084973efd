/*
 * Picks the action cards for a list by scanning the whole card table. The list by type filters
 * through CardFits and sorts by what the player holds; the list for birthday and wedding rooms
 * filters by room type and keeps the table's order.
 */
#include "client/room/hud/cards/ActionCardData.h"

#include "client/config/items/CostumeTables.h"
#include "client/config/player/ProfileTables.h"
#include "client/protocol/room/RoomRecords.h"
#include "client/role/bag/ClientItem.h"

namespace ClientData {

namespace {

bool CardFits(const Item_t_animation_card& card, eActionCardType type, eSingleDouble players)
{
    using enum eActionCardType;
    const u8 count = static_cast<u8>(players);
    // Cards tied to a room type are left out, except single dances.
    if (card.f_type != static_cast<int>(type) || (card.f_room_type != 0 && type != SingleDance))
        return false;
    // A player count of 0 fits one player as well as two.
    if (type == Action || type == SpriteMount || type == HotSpring)
        return card.f_player_count == count || card.f_player_count == 0;
    if (type == Fly && players == eSingleDouble::Double)
        return static_cast<bool>(Config_t_activateflying::Singleton().GetConfig(card.f_item));
    // A mount needs enough seats: one for two players also fits a single rider, but not the
    // reverse.
    return type != Mount || card.f_player_count >= count;
}

} // namespace

Rows<Item_t_animation_card> ActionCardData::GetActionCardListByType(eActionCardType cardType, eSingleDouble players)
{
    Rows<Item_t_animation_card> cards;
    for (const Item_t_animation_card& card : Config_t_animation_card::Singleton().Array)
        if (CardFits(card, cardType, players))
            cards.emplace_back(&card);
    std::ranges::stable_sort(cards, {}, [](Row<Item_t_animation_card> card) {
        // The count is widened before negating, as an unsigned one would wrap. Holding 3 gives -3,
        // which sorts before 0; equal counts go by item id.
        return std::pair(-static_cast<i64>(ClientItem::Singleton().GetItemAllCount(card->f_item)), card->f_item);
    });
    return cards;
}

Rows<Item_t_animation_card> ActionCardData::GetActionCardListByExclusiveMount(bool isBrithday, eSingleDouble players)
{
    const auto roomType = static_cast<u8>(isBrithday ? CreateRoomType::Birthday : CreateRoomType::WeddingDay);
    Rows<Item_t_animation_card> cards;
    for (const Item_t_animation_card& card : Config_t_animation_card::Singleton().Array)
        if (card.f_room_type == roomType && card.f_player_count >= static_cast<u8>(players))
            cards.emplace_back(&card);
    return cards;
}

} // namespace ClientData
