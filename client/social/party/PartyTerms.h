#pragma once
#include "client/config/TableText.h"
#include "client/config/room/SceneTables.h"

/// What the winner of a blessing game gets.
struct PartyPot {
    u32 m_gem = 0, m_gold = 0;

    static PartyPot Least();
    static PartyPot Most();
};

/// Returns the price for so many days, or the yacht's own price. It is null if the table has no such price.
Row<PartyRoomRate> PartyPrice(std::size_t index);
constexpr std::size_t kYachtPrice = 3;

/// The gifts of money that a line on the bullet screen can carry. The n-th one makes a line of level n.
std::vector<CurrencyItem> PartyGifts();

/// Returns "2026.12.27.18.00" for a time on the server's clock.
std::string PartyTime(u32 seconds);
