/*
 * Works out how far the player is with each collection and whether something can be claimed.
 * States come from two sources: entries kept in handbookList, and suits of the pokedex table,
 * whose entry is built from the bag anew at each question. The state checks go through
 * GetHandbookById, and the counts of finished suits rest on those checks. The Show methods take
 * another path: they pass lists of the handbook table to Collection::CanClaim.
 */
#include "client/pets/babies/ClientBaby.h"
#include "client/progress/handbook/HandbookEntries.h"
#include "client/progress/handbook/ePokedexType.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/OwnSex.h"

namespace ClientData {

namespace {

const Config_t_Illustratedhandbook& HandbookTable() { return Config_t_Illustratedhandbook::Singleton(); }
const Rows<Item_t_pokedex>& SuitsOf(ePokedexType type)
{
    return Config_t_pokedex::Singleton().GetSuitGather(static_cast<u32>(type));
}

std::vector<u32> PiecesOf(const Item_t_pokedex& suit, Sex_Type sex)
{
    // Any value other than Boy reads the female list, so callers with an unset sex must test it
    // themselves.
    return ReadNumbers<u32>(sex == Sex_Type::Boy ? suit.f_MaleEquipList : suit.f_FemaleEquipList, "|");
}

bool HoldsAll(const ClientItem& bag, const std::vector<u32>& itemIDs)
{
    // One copy of each piece is enough. An empty list passes, as all_of finds nothing that is
    // lacking.
    return std::ranges::all_of(itemIDs, [&](u32 id) { return bag.GetItemAllCount(id) != 0; });
}

/// The server sends no entries for the pokedex. Each of its suits is an entry of the handbook too, which pays the reward.
Shared<Handbook> PokedexEntryOf(const ClientItem& bag, const Item_t_pokedex& suit)
{
    const Shared<Handbook> entry = MakeShared<Handbook>();
    entry->m_nId = static_cast<u16>(suit.f_PokedexID);
    const std::vector<u32> pieces = PiecesOf(suit, OwnSex());
    // The pieces are those for the player's own sex. Held ones keep the order of the table, and
    // one listed twice is kept twice, so the two sizes can be compared below.
    std::ranges::copy_if(pieces, std::back_inserter(entry->m_listFinished), [&](u32 id) { return bag.GetItemAllCount(id) != 0; });
    // The paid reward is tested first, so a suit stays Rewarded even after its pieces have left
    // the bag. Otherwise 4 held of 4 gives Finished, while 3 of 4, or a suit without pieces, keeps
    // the state that a new Handbook starts with.
    if (std::ranges::count(bag.FinishHandBookList, suit.f_PokedexID) != 0)
        entry->m_nState = EHandlbookState::EHandbookState_Rewarded;
    else if (!pieces.empty() && entry->m_listFinished.size() == pieces.size())
        entry->m_nState = EHandlbookState::EHandbookState_Finished;
    return entry;
}

} // namespace

void ClientItem::OnHandbookSync(const GameMsg_S2C_Item_SyncFinishHandbook& msg)
{
    // The lists replace the old ones and are not merged, so the message must carry the full state.
    // PokedexEntryOf reads this one to tell which suits were paid.
    FinishHandBookList = msg.m_HandbookIdList;
    HasGotAdditionalHandBookList = msg.m_GotAdditionalList;
    ActivityIdRewardTimeDict = msg.m_ActivityIdRewardTimeDict;
    EndTime = msg.m_nEndTime;
}

Shared<Handbook> ClientItem::GetHandbookById(u32 id) const
{
    // An entry in handbookList wins over a suit with the same id. A suit's entry is a new object
    // at each call, so changes made to it are lost. An id that neither source knows gives null.
    for (const Shared<Handbook>& entry : handbookList)
        if (entry->m_nId == static_cast<u16>(id))
            return entry;
    const Row<Item_t_pokedex> suit = Config_t_pokedex::Singleton().GetConfig(id);
    return suit ? PokedexEntryOf(*this, *suit) : nullptr;
}

EHandlbookState ClientItem::GetEHandbookStateByID(u32 id) const
{
    const Shared<Handbook> entry = GetHandbookById(id);
    // An unknown id reads as Init, so neither of the two checks below holds for it.
    return entry ? entry->m_nState : EHandlbookState::EHandbookState_Init;
}

bool ClientItem::CheckIsCanPokedexRewardById(u32 id) const
{
    return GetEHandbookStateByID(id) == EHandlbookState::EHandbookState_Finished;
}

bool ClientItem::CheckIsGotPokedexRewardById(u32 id) const
{
    return GetEHandbookStateByID(id) == EHandlbookState::EHandbookState_Rewarded;
}

i32 ClientItem::GetPokedexClothCountById(u32 pieceID, u32 pokedexID) const
{
    // For a finished or rewarded suit the piece is not looked up at all: the answer is 1 even if
    // it has since left the bag.
    if (CheckIsCanPokedexRewardById(pokedexID) || CheckIsGotPokedexRewardById(pokedexID))
        return 1;
    const Shared<Handbook> entry = GetHandbookById(pokedexID);
    return entry ? static_cast<i32>(std::ranges::count(entry->m_listFinished, pieceID)) : 0;
}

i32 ClientItem::GetSuitCountByID(u32 pokedexID) const
{
    // A finished or rewarded suit counts in full from the table. If 5 pieces were rewarded and 2
    // are gone, this still gives 5, where the entry's own list would give 3.
    if (CheckIsCanPokedexRewardById(pokedexID) || CheckIsGotPokedexRewardById(pokedexID)) {
        const Row<Item_t_pokedex> suit = Config_t_pokedex::Singleton().GetConfig(pokedexID);
        return suit ? static_cast<i32>(PiecesOf(*suit, OwnSex()).size()) : 0;
    }
    const Shared<Handbook> entry = GetHandbookById(pokedexID);
    return entry ? static_cast<i32>(entry->m_listFinished.size()) : 0;
}

i32 ClientItem::GetSuitCountByID(u32 handbookID, Sex_Type sex) const
{
    // Unlike the overload above, this one takes an id of the illustrated handbook and the sex to
    // count for.
    const Row<Item_t_Illustratedhandbook> entry = HandbookTable().GetConfig(handbookID);
    return entry ? Collection::ProgressOf(*entry, sex).m_held : 0;
}

i32 ClientItem::GetOveredHandbookCountByType(ePokedexType type) const
{
    return static_cast<i32>(std::ranges::count_if(SuitsOf(type), [this](Row<Item_t_pokedex> suit) {
        return CheckIsCanPokedexRewardById(suit->f_PokedexID) || CheckIsGotPokedexRewardById(suit->f_PokedexID);
    }));
}

i32 ClientItem::GetHadAchievePokedex() const
{
    i32 count = 0;
    // The types are walked by number from 0 up to but without Max, so they must stay without gaps
    // and Max must stay last.
    for (int type = 0; type < static_cast<int>(ePokedexType::Max); ++type)
        count += GetOveredHandbookCountByType(static_cast<ePokedexType>(type));
    return count;
}

i32 ClientItem::GetCurrTypePokdexCountByType(ePokedexType type, Sex_Type sex) const
{
    // Without this test PiecesOf would answer for another value with the female list.
    if (sex != Sex_Type::Boy && sex != Sex_Type::Girl)
        return 0;
    // Only what the bag holds now matters here. A rewarded suit that lacks a piece is left out,
    // though GetOveredHandbookCountByType counts it.
    return static_cast<i32>(
        std::ranges::count_if(SuitsOf(type), [&](Row<Item_t_pokedex> suit) { return HoldsAll(*this, PiecesOf(*suit, sex)); }));
}

bool ClientItem::CollectFinished(const Rows<Item_t_Illustratedhandbook>& entries) const
{
    // The search ends at the first entry that can be claimed, and an empty list gives false.
    return std::ranges::any_of(
        entries, [](const Row<Item_t_Illustratedhandbook>& entry) { return Collection::CanClaim(*entry); });
}

bool ClientItem::ShowClothRP() const { return CollectFinished(HandbookTable().GetPlayerClothList()); }
bool ClientItem::ShowAccessoryRP() const { return CollectFinished(HandbookTable().AccessoryClothList()); }
bool ClientItem::ShowRideRP() const { return CollectFinished(HandbookTable().GetClothConfigsByType(HandBookType::Ride)); }
bool ClientItem::ShowWingRP() const { return CollectFinished(HandbookTable().GetClothConfigsByType(HandBookType::Wing)); }

bool ClientItem::ShowSpilitRP() const { return CollectFinished(HandbookTable().GetClothConfigsByType(HandBookType::Spirit)); }

bool ClientItem::ShowBabyRP() const
{
    // Clothes for children count only once the player has a child.
    return !ClientBaby::Singleton().Babies.empty() && CollectFinished(HandbookTable().GetChildClothList());
}

bool ClientItem::ShowHandBookRP() const
{
    return ShowClothRP() || ShowAccessoryRP() || ShowRideRP() || ShowWingRP() || ShowSpilitRP() || ShowBabyRP();
}

} // namespace ClientData
