/*
 * Answers how far the player's handbook and pokedex collections have come, which rewards can be
 * claimed, and sends the claims. A sync from the server replaces the stored lists; a successful
 * claim adds its id locally and then broadcasts, so that views can redraw without a new sync.
 * Pokedex suits that have no stored entry get one built on demand from the bag and the finished
 * list, and the state queries all go through GetHandbookById. The red dot queries look at the
 * handbook table instead.
 */
#include "client/progress/handbook/ClientHandbook.h"

#include "client/core/app/AppInterface.h"
#include "client/core/events/MessengerEventDef.h"
#include "client/net/requests/items/ItemRequests.h"
#include "client/progress/handbook/HandbookEntries.h"
#include "client/progress/handbook/ePokedexType.h"
#include "client/protocol/items/ItemMessages.h"
#include "client/role/babies/OwnBabies.h"
#include "client/role/bag/ClientItem.h"
#include "client/role/record/OwnSex.h"
#include "client/ui/requests/Ask.h"

namespace ClientData {

using Modules::UI::Ask;
using Modules::UI::Tell;

CLIENT_DATA(ClientHandbook)

namespace {

const Config_t_Illustratedhandbook& HandbookTable() { return Config_t_Illustratedhandbook::Singleton(); }
const Rows<Item_t_pokedex>& SuitsOf(ePokedexType type)
{
    return Config_t_pokedex::Singleton().GetSuitGather(static_cast<u32>(type));
}

std::vector<u32> PiecesOf(const Item_t_pokedex& suit, Sex_Type sex)
{
    // The lists are ids joined by "|". Any sex other than Boy reads the female list.
    return ReadNumbers<u32>(sex == Sex_Type::Boy ? suit.f_MaleEquipList : suit.f_FemaleEquipList, "|");
}

bool HasPiece(u32 itemID) { return ClientItem::Singleton().GetItemAllCount(itemID) != 0; }

/// The server sends no entries for the pokedex. Each of its suits is an entry of the handbook too, which pays the reward.
Shared<Handbook> PokedexEntryOf(const Item_t_pokedex& suit)
{
    const Shared<Handbook> entry = MakeShared<Handbook>();
    entry->m_nId = static_cast<u16>(suit.f_PokedexID);
    const std::vector<u32> pieces = PiecesOf(suit, OwnSex());
    // The pieces held now are collected from the bag, so the entry is a snapshot and must be built
    // again after the bag changes.
    std::ranges::copy_if(pieces, std::back_inserter(entry->m_listFinished), &HasPiece);
    // Rewarded is tested before Finished, so a claimed suit stays rewarded even if some of its
    // pieces have left the bag.
    if (std::ranges::count(ClientHandbook::Singleton().FinishHandBookList, suit.f_PokedexID) != 0)
        entry->m_nState = EHandlbookState::EHandbookState_Rewarded;
    else if (!pieces.empty() && entry->m_listFinished.size() == pieces.size())
        entry->m_nState = EHandlbookState::EHandbookState_Finished;
    return entry;
}

// Keeps an id from being listed twice when it is already known, for instance from a sync.
void AddOnce(std::vector<u32>& ids, u32 id)
{
    if (std::ranges::count(ids, id) == 0)
        ids.push_back(id);
}

} // namespace

void ClientHandbook::RegisterMessage()
{
    AppInterface::Requests<ItemRequests>().RegPushMsg_Item_SyncFinishHandBook({this, &ClientHandbook::OnHandbookSync});
    // A change of line drops the data held here.
    Messenger::AddListener(MessengerEventDef::SwitchLineSuccess, {this, &ClientHandbook::ClearData});
}

void ClientHandbook::OnHandbookSync(const GameMsg_S2C_Item_SyncFinishHandbook& msg)
{
    // The lists are replaced and not merged, so the server's view overrides ids that were added
    // locally after a claim.
    FinishHandBookList = msg.m_HandbookIdList;
    HasGotAdditionalHandBookList = msg.m_GotAdditionalList;
    ActivityIdRewardTimeDict = msg.m_ActivityIdRewardTimeDict;
    EndTime = msg.m_nEndTime;
    // Sent last, so that listeners find all four fields up to date.
    Messenger::Broadcast(OnHandbookKnown);
}

Shared<Handbook> ClientHandbook::GetHandbookById(u32 id) const
{
    // Stored entries win. Just when none matches is the id tried as a pokedex suit, and an id
    // unknown to both gives null.
    for (const Shared<Handbook>& entry : handbookList)
        if (entry->m_nId == static_cast<u16>(id))
            return entry;
    const Row<Item_t_pokedex> suit = Config_t_pokedex::Singleton().GetConfig(id);
    // This entry is made anew for each call and isn't stored, so changes to it are lost.
    return suit ? PokedexEntryOf(*suit) : nullptr;
}

EHandlbookState ClientHandbook::GetEHandbookStateByID(u32 id) const
{
    const Shared<Handbook> entry = GetHandbookById(id);
    // An unknown id reads as Init, which makes both checks below answer false for it.
    return entry ? entry->m_nState : EHandlbookState::EHandbookState_Init;
}

bool ClientHandbook::CheckIsCanPokedexRewardById(u32 id) const
{
    return GetEHandbookStateByID(id) == EHandlbookState::EHandbookState_Finished;
}

bool ClientHandbook::CheckIsGotPokedexRewardById(u32 id) const
{
    return GetEHandbookStateByID(id) == EHandlbookState::EHandbookState_Rewarded;
}

i32 ClientHandbook::GetPokedexClothCountById(u32 pieceID, u32 pokedexID) const
{
    // A completed suit counts each piece as held once, without looking at the bag, so pieces that
    // are gone since the reward still show as collected.
    if (CheckIsCanPokedexRewardById(pokedexID) || CheckIsGotPokedexRewardById(pokedexID))
        return 1;
    const Shared<Handbook> entry = GetHandbookById(pokedexID);
    return entry ? static_cast<i32>(std::ranges::count(entry->m_listFinished, pieceID)) : 0;
}

i32 ClientHandbook::GetSuitCountByID(u32 pokedexID) const
{
    // A completed suit reports its full size for the player's own sex: a rewarded suit of six
    // gives 6 even if four pieces are left in the bag. Otherwise the pieces held now are counted.
    if (CheckIsCanPokedexRewardById(pokedexID) || CheckIsGotPokedexRewardById(pokedexID)) {
        const Row<Item_t_pokedex> suit = Config_t_pokedex::Singleton().GetConfig(pokedexID);
        return suit ? static_cast<i32>(PiecesOf(*suit, OwnSex()).size()) : 0;
    }
    const Shared<Handbook> entry = GetHandbookById(pokedexID);
    return entry ? static_cast<i32>(entry->m_listFinished.size()) : 0;
}

// Unlike the overload above, this one takes an id of the handbook table and a chosen sex, and
// leaves the counting to Collection::ProgressOf.
i32 ClientHandbook::GetSuitCountByID(u32 handbookID, Sex_Type sex) const
{
    const Row<Item_t_Illustratedhandbook> entry = HandbookTable().GetConfig(handbookID);
    return entry ? Collection::ProgressOf(*entry, sex).m_held : 0;
}

i32 ClientHandbook::GetOveredHandbookCountByType(ePokedexType type) const
{
    // Both states count as completed, so claiming a reward doesn't change the number.
    return static_cast<i32>(std::ranges::count_if(SuitsOf(type), [this](Row<Item_t_pokedex> suit) {
        return CheckIsCanPokedexRewardById(suit->f_PokedexID) || CheckIsGotPokedexRewardById(suit->f_PokedexID);
    }));
}

i32 ClientHandbook::GetHadAchievePokedex() const
{
    i32 count = 0;
    // Max marks the end and is not a type itself. The loop relies on the types being numbered from
    // 0 without gaps.
    for (int type = 0; type < static_cast<int>(ePokedexType::Max); ++type)
        count += GetOveredHandbookCountByType(static_cast<ePokedexType>(type));
    return count;
}

i32 ClientHandbook::GetCurrTypePokdexCountByType(ePokedexType type, Sex_Type sex) const
{
    if (sex != Sex_Type::Boy && sex != Sex_Type::Girl)
        return 0;
    // This goes by the bag alone, for the sex asked for, and takes no account of rewards. It can
    // therefore differ from GetOveredHandbookCountByType, which uses the player's own sex and
    // keeps rewarded suits.
    return static_cast<i32>(std::ranges::count_if(
        SuitsOf(type), [sex](Row<Item_t_pokedex> suit) { return std::ranges::all_of(PiecesOf(*suit, sex), &HasPiece); }));
}

bool ClientHandbook::CollectFinished(const Rows<Item_t_Illustratedhandbook>& entries) const
{
    // The search stops at the first entry that can be claimed, which is enough for a red dot.
    return std::ranges::any_of(
        entries, [](const Row<Item_t_Illustratedhandbook>& entry) { return Collection::CanClaim(*entry); });
}

bool ClientHandbook::ShowClothRP() const { return CollectFinished(HandbookTable().GetPlayerClothList()); }
bool ClientHandbook::ShowAccessoryRP() const { return CollectFinished(HandbookTable().AccessoryClothList()); }
bool ClientHandbook::ShowRideRP() const { return CollectFinished(HandbookTable().GetClothConfigsByType(HandBookType::Ride)); }
bool ClientHandbook::ShowWingRP() const { return CollectFinished(HandbookTable().GetClothConfigsByType(HandBookType::Wing)); }
bool ClientHandbook::ShowSpilitRP() const { return CollectFinished(HandbookTable().GetClothConfigsByType(HandBookType::Spirit)); }

bool ClientHandbook::ShowBabyRP() const
{
    // A player without babies gets no dot here, whatever the table holds.
    return !OwnBabies::All().empty() && CollectFinished(HandbookTable().GetChildClothList());
}

bool ClientHandbook::ShowHandBookRP() const
{
    // The dot of the whole handbook is the sum of its sections, so a new section must be added
    // here as well to be noticed.
    return ShowClothRP() || ShowAccessoryRP() || ShowRideRP() || ShowWingRP() || ShowSpilitRP() || ShowBabyRP();
}

void ClientHandbook::GetFinishHandbookReward(u32 handbookID)
{
    GameMsg_C2S_Item_GetFinishHandbookReward msg;
    msg.m_nHandbookID = handbookID;
    const auto claimed = [this, handbookID] {
        // The id is stored before the broadcast, so a listener that asks about a pokedex suit
        // built on demand already finds it rewarded.
        AddOnce(FinishHandBookList, handbookID);
        Messenger::Broadcast(Str_OnGetFinishHandbookReward, handbookID);
    };
    // No callback for a refusal is given, so the lists stay untouched and no event goes out then.
    AppInterface::Requests<ItemRequests>().SendMsg_Item_GetFinishHandbookReward(msg, Ask(m_life, claimed, Tell::Box));
}

void ClientHandbook::GetHandbookAdditional(u32 handbookID)
{
    GameMsg_C2S_Item_GetHandBookAdditional msg;
    msg.m_nHandBookID = handbookID;
    const auto claimed = [this, handbookID] {
        AddOnce(HasGotAdditionalHandBookList, handbookID);
        Messenger::Broadcast(Str_HandBookAdditionalReward);
    };
    AppInterface::Requests<ItemRequests>().SendMsg_Item_GetHandBookAdditional(msg, Ask(m_life, claimed, Tell::Box));
}

void ClientHandbook::GetHandBookActivityReward(u32 activityID)
{
    GameMsg_C2S_Item_GetHandBookActivityReward msg;
    msg.m_nHandBookActivityId = activityID;
    const auto claimed = [this, activityID] {
        // The dictionary's keys are 8 bits wide. Without the range test, activity 300 would be cut
        // to 44 and mark another activity as rewarded. A value that is already there is kept, and
        // the event below is sent in either case.
        if (std::in_range<u8>(activityID) && !ActivityIdRewardTimeDict.Contains(static_cast<u8>(activityID)))
            ActivityIdRewardTimeDict.Set(static_cast<u8>(activityID), 1);
        Messenger::Broadcast(Str_HandBookActivityReward, activityID);
    };
    AppInterface::Requests<ItemRequests>().SendMsg_Item_GetHandBookActivityReward(msg, Ask(m_life, claimed, Tell::Box));
}

void ClientHandbook::HandBookMallExchange(u32 exchangeID, u16 count)
{
    GameMsg_C2S_Item_HandBookMallExchange msg;
    msg.m_nExchangeId = exchangeID;
    msg.m_nCount = count;
    // An exchange changes nothing in this class. The id and the count are passed on so that
    // listeners can show what was bought.
    const auto exchanged = [exchangeID, count] { Messenger::Broadcast(Str_HandBookMallExchangeReward, exchangeID, count); };
    AppInterface::Requests<ItemRequests>().SendMsg_Item_HandBookMallExchange(msg, Ask(m_life, exchanged, Tell::Box));
}

} // namespace ClientData
