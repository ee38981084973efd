/*
 * Reads what a yacht party costs and pays out from the partyroom table, for the windows that
 * create parties and send gifts. Nothing is kept between calls: the functions look up the table
 * row anew, and a missing row gives an empty pot, a null price or an empty list, so callers need
 * no check of the table itself.
 */
#include "client/social/party/PartyTerms.h"

#include "client/config/ConstantsOf.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/ui/message/UIMessageMgr.h"

namespace {

PartyPot PotOf(std::string_view amounts)
{
    PartyPot pot;
    for (const CurrencyItem& item : TableText::ParseCurrencyItem(amounts)) {
        // Only gems and gold make up a pot. Another currency is skipped, and if a currency is
        // listed twice, the later amount replaces the earlier one.
        if (item.currencyType == MallCurrencyType::MallCurrencyType_Gem)
            pot.m_gem = item.count;
        else if (item.currencyType == MallCurrencyType::MallCurrencyType_Gold)
            pot.m_gold = item.count;
    }
    return pot;
}

} // namespace

PartyPot PartyPot::Least()
{
    const Row<Item_t_partyroom> terms = Config_t_partyroom::Singleton().FirstRow();
    return terms ? PotOf(terms->f_GameRewards) : PartyPot();
}

PartyPot PartyPot::Most()
{
    const Row<Item_t_partyroom> terms = Config_t_partyroom::Singleton().FirstRow();
    return terms ? PotOf(terms->f_GameRewardsLimit) : PartyPot();
}

Row<PartyRoomRate> PartyPrice(std::size_t index)
{
    const Row<Item_t_partyroom> terms = ConstantsOf(Config_t_partyroom::Singleton());
    // The returned row points into the table's own list and is no copy of the price.
    return terms && index < terms->ListRoomRate().size() ? Row<PartyRoomRate>(&terms->ListRoomRate()[index])
                                                         : Row<PartyRoomRate>();
}

std::vector<CurrencyItem> PartyGifts()
{
    const Row<Item_t_partyroom> terms = Config_t_partyroom::Singleton().FirstRow();
    return terms ? TableText::ParseCurrencyItem(terms->f_CashGift) : std::vector<CurrencyItem>();
}

std::string PartyTime(u32 seconds)
{
    const DateTime time = CommonFunc::ConvertIntDateTime(seconds);
    return Format("{0:D4}.{1:D2}.{2:D2}.{3:D2}.{4:D2}", time.Year(), time.Month(), time.Day(), time.Hour(), time.Minute());
}
