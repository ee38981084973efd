#pragma once
#include <map>

#include "client/core/Core.h"
#include "engine/base/Signal.h"

struct Item_t_spirit;
namespace engine {
class UILabel;
}
namespace GMClient {
struct SpriteBase;
}

namespace ClientData {

class ClientItemData;

ENUM(eSpiritState, int, Rest = 1, Leading, Unowned)
ENUM(eSpiritQuality, int, Quality_White, Quality_Green, Quality_Blue, Quality_Purple, Quality_Orange, Quality_Red)
ENUM(eSpiritStarLevel, int, Level1 = 1, Level2, Level3)
ENUM(eSpiritSkillType, int, None, Zoarium, SpiritMount, Illusion, Avatar)
ENUM(eSpiritTakeSkillType, u8, Gold, Exp, PowerPoint, Gift)
ENUM(eSpiritGainSkillType, u8, Gold, Exp)
ENUM(eSpiritCatchType, int, SlotMachine, SportsMeeting, Test, Destiny, ShootArrow)

/// A spirit of the local player or of another, or one that is only shown. Its row is null if the table lacks its type.
class ClientSpiritData {
public:
    std::string m_srcSpriteName; // The name that its owner gave it, or the text key of its type's name.
    u32 configID = 0;
    std::string singleID;
    u32 curLevel = 1;
    u32 curExp = 0;
    u16 curSatiety = 0;
    Row<Item_t_spirit> configData;
    bool isOwned = false;
    bool canEvolution = false;
    eSpiritState CurrentState = eSpiritState::Rest;
    u32 ChipCount = 0;
    std::map<eSpiritSkillType, bool> fullSkills; // The skills of its highest star, each with its switch.
    eSpiritQuality quality{};

    static Shared<ClientSpiritData> CreateSpiritData(u32 configID);
    static Shared<ClientSpiritData> CreateSpiritChipData(u32 configID, u32 chipCount);
    static Shared<ClientSpiritData> CreateSpiritData(const SpriteBase& spirit);
    void UpdateSpiritData(const SpriteBase& spirit);

    std::string SpiritName() const;
    void SetSpiritName(std::string name) { m_srcSpriteName = std::move(name); }
    u32 ConfigID() const { return configID; }
    const std::string& SingleID() const { return singleID; }
    bool IsOwned() const { return isOwned; }
    Row<Item_t_spirit> Config() const { return configData; }
    eSpiritQuality Quality() const { return quality; }
    eSpiritStarLevel StarLevel() const;
    eSpiritTakeSkillType TakeSkillType() const;
    eSpiritGainSkillType GainSkillType() const;
    u32 CurrentLevel() const { return curLevel; }
    u32 CurrentExp() const { return curExp; }
    u16 CurrentSatiety() const { return curSatiety; }
    bool CanEvolution() const { return canEvolution; }
    bool CanConsume() const; // There are enough chips to summon it.

    bool isUseSkill() const { return GetUsedSkillType() != eSpiritSkillType::None; }
    eSpiritSkillType GetUsedSkillType() const;
    bool IsUseSkillByType(eSpiritSkillType type) const { return fullSkills.contains(type) && fullSkills.at(type); }
    bool WhetherHasFullSkill(eSpiritSkillType type) const { return fullSkills.contains(type); }
    void SetUseSkill(eSpiritSkillType type); // All others go off.
    void ClearUseSkill() { SetUseSkill(eSpiritSkillType::None); }

private:
    void SetType(u32 typeID);
};

// The orderings for std::sort.
/// Spirits that can be summoned come first, then the carried one, the resting ones and the rest.
bool ClientSpiritDataComparer(const Shared<ClientSpiritData>& a, const Shared<ClientSpiritData>& b);
bool ClientSpiritDataComparerByQuality(const Shared<ClientSpiritData>& a, const Shared<ClientSpiritData>& b);
bool ClientSpiritComparerByLevel(const Shared<ClientSpiritData>& a, const Shared<ClientSpiritData>& b); // The weakest come first.

/// A kind of item that gives spirits experience, and how many of it are chosen. The cells that show it hear of each change.
class SpiritExpItem {
public:
    const Shared<ClientItemData> itemData;
    u16 ownCount = 0;
    u16 useCount = 0;
    u32 addExp = 0; // What the chosen ones give.
    bool isSelected = false;
    Signal<> m_onChanged;

    SpiritExpItem(Shared<ClientItemData> item, u32 owned);
    void SetOwned(u32 owned);
    void Selected(); // With one of it.
    bool AddUseCount(); // Returns false if all are chosen already.
    void UnSelected();

private:
    void Use(u16 count);
};
/// Kinds that the player has come first, and among them those that give more.
bool SpiritExpItemComparer(const Shared<SpiritExpItem>& a, const Shared<SpiritExpItem>& b);

/// How windows present spirits.
class SpiritCommonDef {
public:
    static Color GetSpiritNameQualityColor(eSpiritQuality quality);
    static Color GetSpiritNameQualityColorEffect(eSpiritQuality quality);
    static void SetSpiritNameColor(UILabel* label, eSpiritQuality quality);
    static std::string GetSpiritFullStarSkillName(eSpiritSkillType skillType);
    static std::string GetSpiritTakeSkillName(eSpiritTakeSkillType type);
    static std::string_view GetSpiritTakeSkillIconName(eSpiritTakeSkillType type);
    static std::string_view GetSpiritFullSkill(u32 spiritID);
};

} // namespace ClientData
