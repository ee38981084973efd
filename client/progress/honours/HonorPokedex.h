#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/progress/handbook/ePokedexType.h"
#include "client/progress/honours/HonorRecords.h"

struct Item_t_pokedex;

namespace ClientData {

/// The suits of the pokedex. What the player has of them lies in ClientItem.
class HonorPokedex : public CSingleton<HonorPokedex>, public IClentDataProcesser {
public:
    void RegisterMessage() override;
    void ClearData() override { per_PokedexItemList.clear(); }

    Rows<Item_t_pokedex> currPokedexList; // The suits of the group that was chosen last.
    const Rows<Item_t_pokedex>& CurrPokdexList() const { return currPokedexList; }
    void RefreshCurrPokdexListByType(ePokedexType pokedexType);
    static bool CheckSuitOver(const std::vector<u32>& idList); // The bag holds every item.
    static std::optional<i32> OwnShare(ePokedexType pokedexType); // What the player has of it, in per cent; none without suits.
    static bool CheckPokedexOver(ePokedexType pokedexType); // A suit's reward can be claimed.
    static std::vector<int> GetCanGetPokedexPages(ePokedexType pokedexType); // From 1, once for each claimable suit.
    bool CanReceivePakedexRewards() const;

    std::vector<PersonalShowPokedexItem> per_PokedexItemList; // For profiles.
    static void SetOtherRoleHandBookDataList(
        const std::vector<u16>& overHandBookIdList, std::vector<PersonalShowPokedexItem>& list);
};

} // namespace ClientData
