/*
 * Picks the rows that decorate a player: profile parts by type, action cards by sex and item, and
 * names put together from random parts. Lists by a fixed type are cached in the table and returned
 * by reference; the others are built for each call.
 */
#include "client/config/player/ProfileTables.h"

#include "client/config/SexType.h"
#include "client/config/TableRows.h"
#include "client/config/items/ItemTables.h"
#include "client/protocol/pets/BabyRecords.h"
#include "client/protocol/player/PlayerFeatureMessages.h"
#include "engine/ui/Localization.h"

TABLE(Config_t_Dressup)
TABLE(Config_t_Headframe)
TABLE(Config_t_beautify_bubble)
TABLE(Config_t_beautify_card)
TABLE(Config_t_mood)
TABLE(Config_t_animation_card)
TABLE(Config_t_name)
TABLE(Config_t_change_line)

const Rows<Item_t_Dressup>& Config_t_Dressup::OfType(u32 type) const
{
    return m_byType.Get(type, [&] { return KeyedRowsWhere([&](const Item_t_Dressup& row) { return row.f_Type == type; }); });
}

u8 Config_t_beautify_card::GetType(Row<Item_t_beautify_card> card)
{
    using enum EBeautifySetting;
    // f_Type is the index here, so the order must match its values: 2 gives CardSide, and 6 or
    // more gives Max.
    constexpr EBeautifySetting kSettings[] = {CardUp, CardDown, CardSide, CardFrame, CardBackground, CardMerge};
    return static_cast<u8>(card->f_Type < std::size(kSettings) ? kSettings[card->f_Type] : Max);
}

const Rows<Item_t_beautify_card>& Config_t_beautify_card::GetMergeCard() const
{
    return m_merged.Get([this] { return KeyedRowsWhere([](const Item_t_beautify_card& row) { return row.f_Type == 5; }); });
}

// Matches the offer alone, so parts of other types than sets can be among them.
Rows<Item_t_beautify_card> Config_t_beautify_card::GetMergeCardByExchangeId(u32 exchangeId) const
{
    return KeyedRowsWhere([&](const Item_t_beautify_card& row) { return row.f_Exchange == exchangeId; });
}

std::string Config_t_animation_card::GetAnimOfCard(int cardType, int index, Sex_Type sex) const
{
    for (const Item_t_animation_card& card : Array) {
        const Row<Item_t_item> item = card.f_type == cardType ? Config_t_item::Singleton().GetConfig(card.f_item) : nullptr;
        // The countdown must stay last in the condition, so that only cards that fit are counted;
        // an index of 0 finds none.
        if (item && (item->f_SexNeed == sex || item->f_SexNeed == Sex_Type::Both) && --index == 0)
            return std::string(card.f_animation);
    }
    return {};
}

Rows<Item_t_animation_card> Config_t_animation_card::GetAllMountCard() const
{
    return KeyedRowsWhere([](const Item_t_animation_card& row) { return row.f_type == 2 && row.f_player_count == 2; });
}

std::string Config_t_name::GetRandomName() const
{
    std::string name;
    // Each part calls RandomRow() anew, so one name can mix three rows.
    for (const Cell part : {RandomRow().f_name1, RandomRow().f_name2, RandomRow().f_name3})
        name += Localization::Get(part);
    return name;
}
