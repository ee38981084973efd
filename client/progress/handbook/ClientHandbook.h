/*
 * Keeps what the player has claimed in the handbook, sends the claims to the server and announces
 * the outcome. A request such as GetFinishHandbookReward returns nothing: whoever sends it listens
 * for the matching event through Messenger and redraws then. The public lists are read directly by
 * the Collection functions, which work out progress and claimable entries from them, so a change
 * to a list shows in their next answer.
 */
#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/protocol/SharedRecords.h"

// Declared with their underlying type, the enums can be used in the signatures below without the
// headers that define them.
enum class Sex_Type : int;
enum class ePokedexType : int;
struct Item_t_Illustratedhandbook;
namespace GMClient {
struct GameMsg_S2C_Item_SyncFinishHandbook;
}

namespace ClientData {

/// The player's progress in the collection handbook, and the requests for its rewards. What she has collected is in her bag.
class ClientHandbook : public CSingleton<ClientHandbook>, public IClentDataProcesser {
public:
    // Carries the ID of the entry that was paid; HandbookClaim compares it with the entry it shows
    // and ignores the others.
    static constexpr Event<u32> Str_OnGetFinishHandbookReward{"Str_OnGetFinishHandbookReward"};
    static constexpr Event<u32> Str_HandBookActivityReward{"Str_HandBookActivityReward"};
    static constexpr Event<u32, u16> Str_HandBookMallExchangeReward{"Str_HandBookMallExchangeReward"};
    static constexpr Event<> Str_HandBookAdditionalReward{"Str_HandBookAdditionalReward"};
    static constexpr Event<> OnHandbookKnown{"OnHandbookKnown"}; // At the login, and on each new day.

    // The order matters: Collection::Claimed lists entries as they stand here. A Collector refers
    // to this list and doesn't copy it.
    std::vector<u32> FinishHandBookList; // The entries whose reward is claimed.
    std::vector<u32> HasGotAdditionalHandBookList;
    OrderedMap<u8, u32> ActivityIdRewardTimeDict;
    u32 EndTime = 0; // The end of the current handbook activity.
    std::vector<Shared<Handbook>> handbookList;

    void RegisterMessage() override;
    void ClearData() override { handbookList.clear(); }

    void GetFinishHandbookReward(u32 handbookID);
    void GetHandbookAdditional(u32 handbookID);
    void GetHandBookActivityReward(u32 activityID);
    void HandBookMallExchange(u32 exchangeID, u16 count);

    Shared<Handbook> GetHandbookById(u32 id) const;
    EHandlbookState GetEHandbookStateByID(u32 id) const;
    bool CheckIsCanPokedexRewardById(u32 id) const;
    bool CheckIsGotPokedexRewardById(u32 id) const;
    i32 GetPokedexClothCountById(u32 pieceID, u32 pokedexID) const;
    i32 GetSuitCountByID(u32 pokedexID) const;
    i32 GetSuitCountByID(u32 handbookID, Sex_Type sex) const;
    i32 GetOveredHandbookCountByType(ePokedexType type) const;
    i32 GetHadAchievePokedex() const;
    i32 GetCurrTypePokdexCountByType(ePokedexType type, Sex_Type sex) const;
    bool CollectFinished(const std::vector<Row<Item_t_Illustratedhandbook>>& entries) const;
    bool ShowClothRP() const;
    bool ShowAccessoryRP() const;
    bool ShowRideRP() const;
    bool ShowWingRP() const;
    bool ShowSpilitRP() const;
    bool ShowBabyRP() const;
    bool ShowHandBookRP() const;

private:
    void OnHandbookSync(const GameMsg_S2C_Item_SyncFinishHandbook& msg);
};

} // namespace ClientData
