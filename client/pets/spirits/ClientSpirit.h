#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/Messenger.h"
#include "client/pets/spirits/ClientSpiritData.h"

struct Item_t_spirit_level;
namespace GMClient {
struct GameMsg_S2C_Sprite_GetCarrySkillRewardRes;
struct GameMsg_S2C_Sprite_SyncSelfSprites;
struct GameMsg_S2C_Sprite_UseStarSkillRes;
struct RewardItemElem;
enum class ESpriteChangeCarriedRes : u8;
enum class ESpriteChangeNameRes : u8;
enum class ESpriteEvolveRes : u8;
enum class ESpriteFeedingRes : u8;
enum class ESpriteLevelUpRes : u8;
enum class ESpriteSummonRes : u8;
} // namespace GMClient

namespace ClientData {

class ClientItemData;

/// The local player's spirits. Every request but those of the skills raises the wait mask until its reply comes. What it
/// changed arrives in a sync, just before the reply, so a window that hears of the reply reads the records anew.
/// TODO(pets): The magic array, hatching, the exchange and the catch games.
class ClientSpirit : public CSingleton<ClientSpirit>, public IClentDataProcesser {
public:
    static constexpr Event<ESpriteSummonRes> Str_OnSpiritSummonRes{"OnSpiritSummonRes"};
    static constexpr Event<> Str_OnSpiritChangeCarriedSucceed{"OnSpiritChangeCarriedSucceed"};
    static constexpr Event<ESpriteChangeCarriedRes> Str_OnSpiritChangeCarriedFail{"OnSpiritChangeCarriedFail"};
    static constexpr Event<> Str_OnReflashCharacter{"OnReflashCharacter"};
    static constexpr Event<ESpriteChangeNameRes> Str_OnSpiritChangeNameRes{"OnSpiritChangeNameRes"};
    static constexpr Event<> Str_OnChangeLeadingSpiritName{"Str_OnChangeLeadingSpiritName"};
    static constexpr Event<> Str_OnSpiritFeedingSucceed{"OnSpiritFeedingSucceed"};
    static constexpr Event<ESpriteFeedingRes> Str_OnSpiritFeedingFail{"OnSpiritFeedingFail"};
    static constexpr Event<> Str_OnSpiritLevelUpSucceed{"OnSpiritLevelUpSucceed"};
    static constexpr Event<ESpriteLevelUpRes> Str_OnSpiritLevelUpFail{"OnSpiritLevelUpFail"};
    /// Carries the server id of the spirit that has evolved.
    static constexpr Event<std::string> Str_OnSpiritEvolutionSucceed{"OnSpiritEvolutionSucceed"};
    static constexpr Event<ESpriteEvolveRes> Str_OnSpiritEvolutionFail{"OnSpiritEvolutionFail"};
    static constexpr Event<> Str_OnSpiritCarrySkillReward{"OnSpiritCarrySkillReward"};
    /// Carries the spirit's type and how often its skill has found something.
    static constexpr Event<u32, u16> Str_OnSpiritGetCarrySkillRewardRes{"OnSpiritGetCarrySkillRewardRes"};
    /// Carries the skill that was in use and the one that is now.
    static constexpr Event<eSpiritSkillType, eSpiritSkillType> Str_OnSelfUseSpiritSkill{"OnSelfUseSpiritSkill"};

    /// Asks a window that shows a spirit to explain one of its skills.
    static constexpr Event<u8> Str_ShowSpiritSkillPanel{"ShowSpiritSkillPanel"};

    void RegisterMessage() override;
    void ClearData() override;

    Shared<ClientSpiritData> LeadingSpirit() const { return curLeadingSpirit; } // The carried one, or null.
    Shared<ClientSpiritData> GetOwnedSpiritData(std::string_view singleID) const;
    const std::vector<Shared<ClientSpiritData>>& GetAllOwnedSpiritList() const { return allSpiritList; }
    bool SpriteIsUseSkillByType(eSpiritSkillType skillType) const;
    eSpiritSkillType SpriteUseSkillType() const;
    bool IsSkillTrigger() const { return bCarrySkillTrigger; } // A reward of the carry skill is waiting.
    std::vector<RewardItemElem> GetCarrySkillRewardItem(u32 spiritID, u16 count) const;
    int ChangeNameLeftSeconds() const; // How long the server still refuses another new name.

    void SendMsgSummon(u32 spiritID);
    void SendMsgChangeCarried(std::string spiritStrID); // An empty id sends the carried spirit to rest.
    void SendMsgChangeName(std::string spiritID, std::string strName);
    void SendMsgFeeding(std::string spiritID, u32 itemID);
    void SendMsgLevelUp(std::string spiritID, const std::vector<Shared<SpiritExpItem>>& listItem);
    void SendMsgEvolve(std::string spiritID, std::vector<std::string> listChooseSpiritID);
    void SendMsgGetCarrySkillReward();
    void SendMsgUseSpiritSkill(bool isUse, eSpiritSkillType skillType);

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
    void OnCarriedChanged();
    void OnUseStarSkillRes(const GameMsg_S2C_Sprite_UseStarSkillRes& reply);
    void OnEvolved(const std::vector<std::string>& materials);
    void Forget(std::string_view singleID);

    std::vector<Shared<ClientSpiritData>> allSpiritList;
    Shared<ClientSpiritData> curLeadingSpirit;
    bool bCarrySkillTrigger = false;
    i64 m_canRenameAt = 0; // A second of the server's clock.
};

} // namespace ClientData
