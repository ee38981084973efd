#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/Messenger.h"
#include "client/pets/spirits/ClientSpiritData.h"

struct Item_t_spirit_level;
namespace GMClient {
struct GameMsg_S2C_Sprite_GetCarrySkillRewardRes;
struct GameMsg_S2C_Sprite_SyncSelfSprites;
struct RewardItemElem;
} // namespace GMClient

namespace ClientData {

class ClientItemData;

/// The local player's spirits.
/// TODO(pets): The requests and their events, the rename cool-down, the magic array, hatching, the exchange and the catch games.
class ClientSpirit : public CSingleton<ClientSpirit>, public IClentDataProcesser {
public:
    static constexpr Event<> Str_OnSpiritCarrySkillReward{"OnSpiritCarrySkillReward"};
    /// Carries the spirit's type and how often its skill has found something.
    static constexpr Event<u32, u16> Str_OnSpiritGetCarrySkillRewardRes{"OnSpiritGetCarrySkillRewardRes"};
    /// Carries the skill that was in use and the one that is now.
    static constexpr Event<eSpiritSkillType, eSpiritSkillType> Str_OnSelfUseSpiritSkill{"OnSelfUseSpiritSkill"};

    void RegisterMessage() override;
    void ClearData() override;

    Shared<ClientSpiritData> LeadingSpirit() const { return curLeadingSpirit; } // The carried one, or null.
    Shared<ClientSpiritData> GetOwnedSpiritData(std::string_view singleID) const;
    const std::vector<Shared<ClientSpiritData>>& GetAllOwnedSpiritList() const { return allSpiritList; }
    bool SpriteIsUseSkillByType(eSpiritSkillType skillType) const;
    eSpiritSkillType SpriteUseSkillType() const;
    void SendMsgUseSpiritSkill(bool isUse, eSpiritSkillType skillType);
    bool IsSkillTrigger() const { return bCarrySkillTrigger; } // A reward of the carry skill is waiting.
    std::vector<RewardItemElem> GetCarrySkillRewardItem(u32 spiritID, u16 count) const;

    static std::vector<u32> AllSpiritChipsID(); // The spirit types that chips can summon.
    static bool IsChip(u32 itemID);
    static std::vector<Shared<ClientItemData>> AllSpiritExpItems();
    static u32 SatietyUpperLimit();
    static u32 GoldOfExpConsume(); // The price of 100 experience points.
    static Row<Item_t_spirit_level> MaxLevelConfig();

    bool CanEvolve(const Shared<ClientSpiritData>& spirit) const;
    bool CanSummonAnySpirit() const;
    bool CanEvolutionAnySpirit() const;
    bool ShowRedPoint_Spirit() const;

private:
    void OnSpriteSelfSprites(const GameMsg_S2C_Sprite_SyncSelfSprites& msg);
    void OnCarrySkillTriggerHandle();
    void OnGetCarrySkillRewardResHandle(const GameMsg_S2C_Sprite_GetCarrySkillRewardRes& msg);
    void OnSwitchLineSuc();

    std::vector<Shared<ClientSpiritData>> allSpiritList;
    Shared<ClientSpiritData> curLeadingSpirit;
    bool bCarrySkillTrigger = false;
};

} // namespace ClientData
