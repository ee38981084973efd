/*
 * Works out how complete each group of suits is and which rewards can be claimed. The suits come
 * from the table through SuitsIn. Their state comes from ClientHandbook for the player, or from a
 * list of ids for a profile. The red dot asks CheckPokedexOver group by group, which in turn asks
 * GetCanGetPokedexPages whether it finds a page.
 */
#include "client/progress/honours/HonorPokedex.h"

#include "client/progress/handbook/ClientHandbook.h"
#include "client/progress/handbook/HandbookTables.h"
#include "client/reddots/LittleRedPointHelper.h"
#include "client/role/bag/ClientItem.h"

namespace ClientData {

CLIENT_DATA(HonorPokedex)
RED_DOT_CONDITION(Honor, HonorPokedex, CanReceivePakedexRewards)

namespace {

constexpr int kGroups = static_cast<int>(ePokedexType::Max), kSuitsOnPage = 3;

const Rows<Item_t_pokedex>& SuitsIn(ePokedexType type)
{
    return Config_t_pokedex::Singleton().GetSuitGather(static_cast<u32>(type));
}

} // namespace

void HonorPokedex::RegisterMessage()
{
    // A list that is already filled stays. Otherwise no ids are passed, so each group with suits
    // starts at 0%.
    if (per_PokedexItemList.empty())
        SetOtherRoleHandBookDataList({}, per_PokedexItemList);
}

void HonorPokedex::RefreshCurrPokdexListByType(ePokedexType pokedexType) { currPokedexList = SuitsIn(pokedexType); }

/* static */ bool HonorPokedex::CheckSuitOver(const std::vector<u32>& idList)
{
    // An empty list counts as complete.
    return std::ranges::all_of(idList, [](u32 id) { return ClientItem::Singleton().GetItemAllCount(id) > 0; });
}

/* static */ std::optional<i32> HonorPokedex::OwnShare(ePokedexType pokedexType)
{
    const auto suits = static_cast<i32>(SuitsIn(pokedexType).size());
    // The test guards the division. The share is rounded down: 1 of 3 suits gives 33.
    if (suits != 0)
        return ClientHandbook::Singleton().GetOveredHandbookCountByType(pokedexType) * 100 / suits;
    Log::Error("t_pokedex has no suit of the group {0}", pokedexType);
    return std::nullopt;
}

/* static */ bool HonorPokedex::CheckPokedexOver(ePokedexType pokedexType) { return !GetCanGetPokedexPages(pokedexType).empty(); }

/* static */ std::vector<int> HonorPokedex::GetCanGetPokedexPages(ePokedexType pokedexType)
{
    std::vector<int> pages;
    int place = 0;
    for (const Row<Item_t_pokedex>& suit : SuitsIn(pokedexType)) {
        // The place advances for every suit, finished or not, because three of them share a page.
        // Finished suits at the places 0, 2 and 4 give the pages 1, 1 and 2.
        if (ClientHandbook::Singleton().GetEHandbookStateByID(suit->f_PokedexID) == EHandlbookState::EHandbookState_Finished)
            pages.push_back(place / kSuitsOnPage + 1);
        ++place;
    }
    return pages;
}

/* static */ void HonorPokedex::SetOtherRoleHandBookDataList(
    const std::vector<u16>& overHandBookIdList, std::vector<PersonalShowPokedexItem>& list)
{
    list.clear();
    for (int type = 0; type < kGroups; ++type) {
        PersonalShowPokedexItem& item = list.emplace_back();
        item.pokedexType = static_cast<ePokedexType>(type);
        const Rows<Item_t_pokedex>& suits = SuitsIn(item.pokedexType);
        const auto isOver = [&](const Row<Item_t_pokedex>& suit) {
            return std::ranges::count(overHandBookIdList, suit->f_PokedexID) != 0;
        };
        // A group without suits keeps its entry, with an empty schedule instead of a division by
        // zero.
        if (!suits.empty())
            item.schedule = Format("{0}%", std::ranges::count_if(suits, isOver) * 100 / std::ssize(suits));
    }
}

bool HonorPokedex::CanReceivePakedexRewards() const
{
    for (int type = 0; type < kGroups; ++type)
        if (CheckPokedexOver(static_cast<ePokedexType>(type)))
            return true;
    return false;
}

} // namespace ClientData
