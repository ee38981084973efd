#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/pets/spirits/SpiritOffers.h"
#include "client/role/spirits/CarriedSpirit.h"

struct DayTimes;
struct Item_t_spirit_level;
enum class MallCurrencyType : int;
namespace GMClient {
struct GameMsg_S2C_Sprite_ChallengeWitchRes;
struct GameMsg_S2C_Sprite_DestinyOpenBoxRes;
struct GameMsg_S2C_Sprite_DestinyRandomRes;
struct GameMsg_S2C_Sprite_DoSlotMachineRes;
struct GameMsg_S2C_Sprite_DoSportsMeetingRes;
struct GameMsg_S2C_Sprite_DoTestRes;
struct GameMsg_S2C_Sprite_GetExchangeListRes;
struct GameMsg_S2C_Sprite_GetMagicArrayListRes;
struct GameMsg_S2C_Sprite_SportsBettingRes;
struct GameMsg_S2C_SyncSpriteRefreshPoint;
struct GameMsg_S2C_SyncSpriteRefreshPointState;
enum class ESpriteCatchRes : u8;
enum class ESpriteExchangeRefreshRes : u8;
enum class ESpriteExchangeRes : u8;
enum class ESpriteExchangeUnlockRes : u8;
enum class ESpriteHatchRes : u8;
enum class ESpriteHatchType : u8;
enum class ESpriteMagicArrayReceiveRes : u8;
enum class ESpriteMagicArrayReplaceRes : u8;
enum class ESpriteMagicArraySpeedUpRes : u8;
enum class ESpriteMagicArrayUnlockRes : u8;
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

/// The local player's spirits, their magic array, the eggs, the exchange, and the wild spirits of the spirit city. A
/// request whose reply a window awaits raises the wait mask, except for those of the skills. Changed spirits arrive in a sync,
/// mostly just before the reply, so a window that hears of the reply reads the records anew.
class ClientSpirit : public CSingleton<ClientSpirit>, public IClentDataProcesser {
public:
    static constexpr Event<> Str_OnNewSpirit{"OnNewSpirit"}; // The player owns one more, or several.
    static constexpr Event<> Str_OnLeadingSpiritKnown{"OnLeadingSpiritKnown"}; // The server has told which one is carried.
    static constexpr Event<ESpriteSummonRes> Str_OnSpiritSummonRes{"OnSpiritSummonRes"};
    static constexpr Event<> Str_OnSpiritChangeCarriedSucceed{"OnSpiritChangeCarriedSucceed"};
    static constexpr Event<ESpriteChangeCarriedRes> Str_OnSpiritChangeCarriedFail{"OnSpiritChangeCarriedFail"};
    static constexpr Event<> Str_OnReflashCharacter{"OnReflashCharacter"}; // Only scripts raise it.
    static constexpr Event<ESpriteChangeNameRes> Str_OnSpiritChangeNameRes{"OnSpiritChangeNameRes"};
    static constexpr Event<> Str_OnChangeLeadingSpiritName{"Str_OnChangeLeadingSpiritName"};
    static constexpr Event<> Str_OnSpiritFeedingSucceed{"OnSpiritFeedingSucceed"};
    static constexpr Event<> Str_OnSpiritsChanged{"OnSpiritsChanged"}; // The server has told what has become of some.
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

    static constexpr Event<> Str_OnGetMagicArrayRes{"OnGetMagicArrayRes"};
    static constexpr Event<ESpriteMagicArrayUnlockRes> Str_OnMagicArrayUnlockRes{"OnMagicArrayUnlockRes"};
    static constexpr Event<ESpriteMagicArrayReplaceRes> Str_OnMagicArrayReplacePosRes{"OnMagicArrayReplacePosRes"};
    static constexpr Event<ESpriteMagicArraySpeedUpRes> Str_OnMagicArraySpeedUpRes{"OnMagicArraySpeedUpRes"};
    // These two carry the rows of t_spirit_magic and t_spirit_hatch that the player has got.
    static constexpr Event<ESpriteMagicArrayReceiveRes, const std::vector<u16>&> Str_OnMagicArrayLaunchRes{
        "OnMagicArrayLaunchRes"};
    static constexpr Event<ESpriteHatchRes, const std::vector<u16>&> Str_OnSpiritHatchRes{"OnSpiritHatchRes"};
    static constexpr Event<> Str_OnSpiritGetExchangeRes{"OnSpiritGetExchangeRes"};
    static constexpr Event<ESpriteExchangeRefreshRes> Str_OnSpiritExchangeRefreshRes{"OnSpiritExchangeRefreshRes"};
    static constexpr Event<ESpriteExchangeUnlockRes, u16> Str_OnSpiritExchangeUnlockRes{"OnSpiritExchangeUnlockRes"};
    static constexpr Event<ESpriteExchangeRes, u16> Str_OnSpiritExchangeRes{"OnSpiritExchangeRes"};

    // The replies of the catch games go on as they are, refusals included.
    static constexpr Event<ESpriteCatchRes> Str_OnSpriteCatchRes{"OnSpriteCatchRes"};
    static constexpr Event<const GameMsg_S2C_Sprite_DoSlotMachineRes&> Str_DoSlotMachineRes{"DoSlotMachineRes"};
    static constexpr Event<const GameMsg_S2C_Sprite_DoSportsMeetingRes&> Str_DoSportsMeetingRes{"DoSportsMeetingRes"};
    static constexpr Event<const GameMsg_S2C_Sprite_SportsBettingRes&> Str_SpiritSportsBettingRes{"SpiritSportsBettingRes"};
    static constexpr Event<const GameMsg_S2C_Sprite_DoTestRes&> Str_DoTestRes{"DoTestRes"};
    static constexpr Event<const GameMsg_S2C_Sprite_DestinyRandomRes&> Str_DoDestinyRandomRes{"DoDestinyRandomRes"};
    static constexpr Event<const GameMsg_S2C_Sprite_DestinyOpenBoxRes&> Str_OpenDestinyBoxRes{"OpenDestinyBoxRes"};
    static constexpr Event<const GameMsg_S2C_Sprite_ChallengeWitchRes&> Str_OnChallengeWitchRes{"ChallengeWitchRes"};
    // The points of the spirit city that have a new spirit, one whose spirit is gone, and one whose spirit is being caught.
    static constexpr Event<const std::vector<u16>&> Str_OnRefreshSpriteNewPoint{"OnRefreshSpriteNewPoint"};
    static constexpr Event<u16> Str_OnRemoveSpriteCityPoint{"OnRemoveSpriteCityPoint"};
    static constexpr Event<u16> Str_OnChangeSpritePointState{"OnChangeSpritePointState"};

    /// Asks a window that shows a spirit to explain one of its skills.
    static constexpr Event<u8> Str_ShowSpiritSkillPanel{"ShowSpiritSkillPanel"}; // Only scripts raise it.

    void RegisterMessage() override;
    void ClearData() override;
    void ForgetRole() override;

    Shared<ClientSpiritData> LeadingSpirit() const { return CarriedSpirit::Data(); } // The carried one, or null.
    Shared<ClientSpiritData> GetOwnedSpiritData(std::string_view singleID) const;
    const std::vector<Shared<ClientSpiritData>>& GetAllOwnedSpiritList() const { return m_allSpiritList; }
    bool SpriteIsUseSkillByType(eSpiritSkillType skillType) const { return CarriedSpirit::SpriteIsUseSkillByType(skillType); }
    eSpiritSkillType SpriteUseSkillType() const { return CarriedSpirit::SpriteUseSkillType(); }
    bool IsSkillTrigger() const { return CarriedSpirit::Singleton().m_hasReward; } // A reward of the carry skill is waiting.
    std::vector<RewardItemElem> GetCarrySkillRewardItem(u32 spiritID, u16 count) const;
    int ChangeNameLeftSeconds() const; // How long the server still refuses another new name.

    void SendMsgSummon(u32 spiritID);
    void SendMsgChangeCarried(std::string spiritStrID); // An empty id sends the carried spirit to rest.
    void SendMsgChangeName(std::string spiritID, std::string strName);
    void SendMsgFeeding(std::string spiritID, u32 itemID);
    void SendMsgLevelUp(std::string spiritID, const std::vector<Shared<SpiritExpItem>>& listItem);
    void SendMsgEvolve(std::string spiritID, std::vector<std::string> listChooseSpiritID);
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

    // ---- The magic array, which makes something whenever its countdown is over (SpiritWorkshop.cpp)

    void SendMsgGetMagicArrayList();
    void SendMsgMagicArrayUnlock(u8 pos);
    void SendMsgMagicArrayReplace(u8 pos, std::string spiritID);
    void SendMsgMagicArraySpeedUp(i16 reduceTime); // In minutes.
    void SendMsgMagicArrayReceive();
    const std::vector<ClientSpiritMagicArrayData>& MagicArrayData() const { return m_listMagicArray; } // In any order.
    ClientSpiritMagicArrayData* SlotAt(u8 pos); // It is null for a place that the server has not named.
    bool MagicArrayIsValid() const; // A spirit lies in it.
    int MagicArrayCD() const; // The seconds that are left; 0 or less once it is over.
    bool AnyArrayDeploymentCanStart() const;
    bool CheckSpiritPutMagicArray(std::string_view singleID) const;
    u32 GetMagicArrayUnlockPrices() const; // The price of the next slot, in gems.

    // ---- Eggs and the exchange

    void SendMsgHatch(ESpriteHatchType hatchType, u8 hatchEgg);
    void SendMsgGetExchangeList();
    void SendMsgExchangeRefresh();
    void SendMsgExchangeUnlock(u16 exchangeID);
    void SendMsgExchange(u16 exchangeID);
    const Shared<ClientSpiritExchangeInfo>& ExchangeInfo() const { return m_exchangeInfo; } // It is null until the list has come.
    bool IsNeedGetInfo() const { return !m_exchangeInfo; }
    static std::vector<u32> RefreshExchangePrices(); // Of the first paid refresh, the second and so on.
    static MallCurrencyType RefreshCurrency();

    // ---- Wild spirits (SpiritHunt.cpp)

    /// Whether the spirits' hour is on, and the seconds until that changes. Without any hours it leaves subTime alone.
    static bool CheckRefreshTimePoint(i32& subTime);
    static bool CheckRefreshTimePoint(const std::vector<DayTimes>& hours, i32 now, i32& subTime);

    /// The record is replaced with each change of the point, so whoever keeps it can tell.
    Shared<ClientSpiritRefreshPoint> GetSpiritPoint(u16 point) const;
    std::vector<Shared<ClientSpiritRefreshPoint>> ListSpiritPoint() const;
    void ClearSpiritPointData() { m_dicRefreshPoint.Clear(); }

    void SendMsgSpiritCatch(u16 point);
    void SendMsgDoSlotMachine();
    void SendMsgDoSportsMeeting();
    void SendMsgSportsBetting(u8 times);
    void SendMsgDoTest();
    void SendMsgDestinyRandom();
    void SendMsgOpenDestinyBox();
    void SendMsgChallengeWitch();
    void SendMsgChallengeWitchResult(bool isWin);
    /// Gives the spirit free again. A catch lasts until this is sent or the player leaves the room.
    void SendMsgEndCatching();

    // What the last ordeal asks for, and how often it has been begun. They are the server's.
    i32 TargetOrdealScore = 0, TargetOrdealCombo = 0, TargetOrdealPerfect = 0;
    i32 LeftOrdealCount = 0, DoTestCount = 0, LeftChallengeWitchCount = 0;

private:
    void RegisterWorkshop();
    void OnGetMagicArrayListResHandle(const GameMsg_S2C_Sprite_GetMagicArrayListRes& msg);
    void OnGetExchangeListResHandle(const GameMsg_S2C_Sprite_GetExchangeListRes& msg);
    void CountMagicArrayDown(i32 seconds);
    void RegisterHunt();
    void NotifySpriteRefreshPoint(const GameMsg_S2C_SyncSpriteRefreshPoint& msg);
    void NotifySpriteRefreshPointState(const GameMsg_S2C_SyncSpriteRefreshPointState& msg);
    void OnSpriteSelfSprites(const GameMsg_S2C_Sprite_SyncSelfSprites& msg);
    void OnCarrySkillTriggerHandle();
    void OnGetCarrySkillRewardResHandle(const GameMsg_S2C_Sprite_GetCarrySkillRewardRes& msg);
    void OnSwitchLineSuc();
    void OnCarriedChanged();
    void OnUseStarSkillRes(const GameMsg_S2C_Sprite_UseStarSkillRes& reply);
    void Forget(std::string_view singleID);

    std::vector<Shared<ClientSpiritData>> m_allSpiritList;
    i64 m_canRenameAt = 0; // Seconds of the server's clock, like the next.
    i64 m_magicArrayLaunchTime = 0;
    std::vector<ClientSpiritMagicArrayData> m_listMagicArray;
    Shared<ClientSpiritExchangeInfo> m_exchangeInfo;
    OrderedMap<u16, Shared<ClientSpiritRefreshPoint>> m_dicRefreshPoint;
};

} // namespace ClientData
