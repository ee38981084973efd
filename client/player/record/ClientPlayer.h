#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"
#include "client/core/time/DateTime.h"
#include "client/player/record/RoleInfoData.h"

enum class MallCurrencyType : int;
enum class eConsumeItemType : int;
struct Item_t_Headframe;
struct Item_t_beautify_card;
struct Item_t_item;
namespace GMClient {
enum class EBeautifySetting : u8;
struct GameMSG_S2C_SyncBeautifyInfo;
struct GameMsg_S2C_PurchaseShopInfo;
} // namespace GMClient

/// Functions that the server switches on for a player.
ENUM(EFunctionSwitch, int, EFunctionSwitch_CoupleDiary = 1, EFunctionSwitch_Idol, EFunctionSwitch_Photo, EFunctionSwitch_QQGroup,
    EFunctionSwitch_Achievement, EFunctionSwitch_Track, EFunctionSwitch_Recharge, EFunctionSwitch_Facebook,
    EFunctionSwitch_StarRank, EFunctionSwitch_God, EFunctionSwitch_Meet, EFunctionSwitch_Trace, EFunctionSwitch_Ring,
    EFunctionSwitch_LoveTree, EFunctionSWitch_CoupleQuest, EFunctionSWitch_Baby, EFunctionSWitch_Mystic,
    EFunctionSWitch_BabyTravel, EFunctionSWitch_BabyView, EFunctionSWitch_TravelWorld, EFunctionSWitch_Flight,
    EFunctionSWitch_GroupElection, EFunctionSWitch_BlindBox, EFunctionSWitch_HandBook, EFunctionSWitch_Yacht = 26,
    EFunctionSWitch_Family, EFunctionSWitch_Guide, EFunctionSwitch_Max)

namespace ClientData {

class OtherPlayerInfo;

/// The items that decorate the profile; 0 is the default.
struct CurrDressedUp {
    u32 m_nTheme = 0;
    u32 m_nBackground = 0;
};

struct PopularityRankData {
    Shared<OtherPlayerInfo> _OtherPlayer; // Null unless a fresh profile was cached.
    u32 _Ranking = 0; // From 1.
    u32 _PopularityValue = 0;
    u32 _RoleID = 0;
};

/// One head frame to choose. The default frame has no rows.
struct HeadFramData {
    Row<Item_t_Headframe> m_HeadframeConfig;
    Row<Item_t_item> m_ItemConfig;
    u32 m_Have = 0;
    bool isDefault = false;
};

/// The cards that can be exchanged for one merged card.
struct ExchangeData {
    std::vector<Row<Item_t_beautify_card>> m_ExchangeConfig;
    bool m_isExchange = false;
    u32 m_MergeId = 0;
};

/// The local player: the role, the server's clock, the currencies, the profile's requests and the cache of other profiles.
class ClientPlayer : public CSingleton<ClientPlayer>, public IClentDataProcesser {
public:
    static constexpr int NickNameLengthLimit = 12;
    static constexpr u32 GemToPtScale = 100;

    static constexpr Event<> Str_OnCreateRoleSucHandle{"OnCreateRoleSuc"}; // The role's data has arrived.
    static constexpr Event<std::string> Str_OnCreateRoleFailedHandle{"OnCreateRoleFailed"};
    static constexpr Event<> Str_OnRequireCreateRoleHandle{"OnRequireCreateRole"}; // The account has no role yet.
    static constexpr Event<> Str_OnRefreshGoldHandle{"OnRefreshGold"};
    static constexpr Event<> Str_OnRefreshGemHandle{"OnRefreshGem"};
    static constexpr Event<> Str_OnRefreshPtHandle{"OnRefreshPt"};
    static constexpr Event<> Str_OnRefreshExpHandle{"OnRefreshExp"};
    static constexpr Event<> Str_OnRefreshAptHandle{"OnRefreshApt"};
    static constexpr Event<> Str_OnRefreshCourtyardHandle{"OnRefreshCourtyard"};
    static constexpr Event<> Str_OnRefreshGorgeousHandle{"OnRefreshGorgeous"}; // Only scripts raise it.
    static constexpr Event<> Str_OnRefreshIntegral{"OnRefreshIntegral"};
    static constexpr Event<u16, u16> Str_OnRefreshNewFuncHandle{"OnRefreshNewFuncHandle"}; // The old level and the new one.
    static constexpr Event<> Str_OnRefreshIllustrationHandle{"Str_OnRefreshIllustrationHandle"};
    static constexpr Event<> Str_OnRefreshIdolEnergyHandle{"Str_OnRefreshIdolEnergyHandle"};
    static constexpr Event<u16, u16> Str_OnRefreshLevelHandle{"OnRefreshLevel"}; // The old level and the new one.
    static constexpr Event<u32, u32> Str_OnRefreshVipLevelHandle{"OnRefreshVipLevel"}; // Another player's role id and VIP level.
    static constexpr Event<u32, std::string> Str_OnRefreshOtherNameHandle{"OnRefreshOtherName"};
    static constexpr Event<u32, u32> Str_OnRefreshOtherLevelHandle{"OnRefreshOtherLevel"};
    static constexpr Event<u32, u32> Str_OnRefreshOtherVipLevelHandle{"OnRefreshOtherVipLevel"}; // Only scripts raise it.
    static constexpr Event<const Shared<OtherPlayerInfo>&> Str_OnGetOtherPlayerInfoHandle{"GetOtherRoleInfo"};
    static constexpr Event<u8> Str_OnPurshaseShopItemResHandle{"PurshaseShopItemRes"};
    static constexpr Event<> Str_OnPurchaseCountsChanged{"PurchaseCountsChanged"};
    static constexpr Event<u32> Str_OnBuyDecorateResHandle{"OnBuyDecorateResHandle"};
    static constexpr Event<u32> Str_OnUseDecorateResHandle{"OnUseDecorateResHandle"}; // Only scripts raise it.
    static constexpr Event<u32> Str_OnActivatedFlightItemSuc{"OnActivatedFlightItemSuc"};
    static constexpr Event<u32> Str_OnActivatedVOSNoteSkinRes{"Str_OnActivatedVOSNoteSkinRes"};
    static constexpr Event<> Str_OnChangeMoodSuc{"OnChangeMoodSuc"};
    static constexpr Event<> Str_OnChangeHeadFrameSuc{"OnChangeHeadFrameSuc"};
    static constexpr Event<u16> Str_OnBeautifyExchangeSuc{"OnBeautifyExchangeSuc"};
    static constexpr Event<const CurrDressedUp&> Str_OnChangeThemeSuc{"OnChangeThemeSuc"};
    static constexpr Event<const CurrDressedUp&> Str_OnChangeBgSuc{"OnChangeBgSuc"};
    static constexpr Event<u32> Str_OnSetHorseCardIDSuc{"OnSetHorseCardIDSuc"};
    static constexpr Event<> str_ChangeSignatureResHandle{"ChangeSignatureResHandle"}; // Only scripts raise it.
    static constexpr Event<> str_ChangeBirthdayResHandle{"ChangeBirthdayResHandle"}; // Only scripts raise it.
    static constexpr Event<> str_ChangeNickNameResHandle{"ChangeNickNameResHandle"};
    static constexpr Event<> str_ChangeInfoRes{"ChangeInfoRes"};
    static constexpr Event<> str_RefreshSelfPlayerInfoInRoom{"RefreshSelfPlayerInfoInRoom"};

    void RegisterMessage() override;
    void ClearData() override;
    /// Clears what a reconnect keeps. It runs on the way back to the login, and when another role arrives.
    void ForgetRole();

    // The role and the clock
    Shared<RoleInfoData> m_RoleInfo; // Null before the role's data has arrived.
    const Shared<RoleInfoData>& RoleInfo() const { return m_RoleInfo; }
    u32 RoleID() const { return m_RoleInfo ? m_RoleInfo->m_RoleID : 0; }
    /// Returns the time that the server told last, plus the real time since. Returns 0 without a role.
    i64 SavedServerTime() const;
    void SetSavedServerTime(i64 seconds); // Does nothing without a role.
    DateTime CurDtServerTime() const; // On the server's wall clock.
    bool IsItDaytime() const;
    bool isSystemOpen(EFunctionSwitch function) const;
    void VoskSDKSendUserInfo(i32 sendEvent) const;

    std::string newFlashStatusKey;
    bool IsFirstEnterWorldMap = true;
    static bool IsInWordMap(); // No window covers the main city.
    static std::vector<u8>& ActivedNoteList() { return Singleton().m_noteSkins; }
    bool HasNoteList() const { return m_hasNoteSkins; } // The server has told the note skins.

    // Levels and limits
    u16 OriginLevel = 0, NowLevel = 0; // Before and after the latest change.
    bool IsShowingLevelUpTips = false;
    // These return the span of all level changes since they were last called, or 0.
    u32 OldLevel() { return std::exchange(m_oldLevel, {}).value_or(0); }
    u32 NewLevel() { return std::exchange(m_newLevel, 0); }
    static u32 AptUpperLimit();
    static u32 TotalAptUpperLimit();
    float DefaultWalkSpeed() const;
    float DefaultRunSpeed() const;
    void SetDefaultWalkSpeed(float speed) { m_walkSpeed = speed; }
    void SetDefaultRunSpeed(float speed) { m_runSpeed = speed; }

    // Currencies (PlayerCurrencies.cpp). Nothing is enough of an unknown currency, or without a role.
    u32 GetCurrencyCount(MallCurrencyType type) const;
    bool CheckCurrencyEnough(MallCurrencyType type, u64 count) const;
    bool CheckCurrencyEnough(eConsumeItemType type, u64 count) const;
    bool CheckIsEnoughCurrency(MallCurrencyType type, u64 count) const; // Star stones are never enough here.
    /// Also tells the player what is lacking, and offers to buy it.
    bool CheckCurrencyEnoughAndTurnBuy(MallCurrencyType type, u64 price) const;
    // These let gems pay for what is lacking.
    bool CheckPtAndGemIsEnough(u32 needpt, u32& costpt, u32& costgem) const;
    bool CheckGoldAndGemIsEnough(u32 needgold, u32& costGold, u32& costgem) const;

    // Requests (PlayerRequests.cpp)
    void SendMsgEnterZone() {} // The server does not need it.
    void SendMsgCreateRole(std::string_view name, u32 modelIndex);
    // These three broadcast str_ChangeInfoRes. The callback learns whether the value in force is the one that was asked for.
    void SendMsgChangeSignature(const GameMsg_C2S_ChangeSignature& msg, Callback<bool> onAnswer = {});
    void SendMsgChangeBirthday(const GameMsg_C2S_ChangeBirthday& msg, Callback<bool> onAnswer = {});
    void SendMsgChangeCity(const GameMsg_C2S_ChangeRoleCity& msg, Callback<bool> onAnswer = {});
    void SendMsgChangeNickName(std::string_view nickName, bool isCard);
    void SendMsgPurchaseShopInfo(u32 purchaseID);
    void SendMsgActivateFlightItem(u32 itemID);
    void SendActivateVOSNote(u32 id);
    void SendMsgChangeHeadFrame(u32 itemID);
    void SendMsgChangeMood(u8 moodID);
    void SendMsgChangeTheme(u32 themeID);
    void SendMsgChangeBackground(u32 backgroundID);
    void SendMsgSetHorseCardID(u32 horseCardID);
    void SendMsgGetPopularityRank(Callback<> onArrived = {});

    u16 GetPurchaseShopBuyCount(u32 id) const;
    bool isActivatedFlyItem(u32 itemID) const;
    u32 CurSetHorseCardID() const { return m_kept.m_CurSetHorseCardID; }
    bool IsShowMountAnim() const { return CurSetHorseCardID() != 0; }
    const CurrDressedUp& GetCurrDressedUp() const { return m_kept.m_DressedUp; }
    bool CurIsSelectDefaultBg() const { return GetCurrDressedUp().m_nBackground == 0; }
    bool CurIsSelectDefaultTheme() const { return GetCurrDressedUp().m_nTheme == 0; }
    static bool IsHaveDressedUp(u32 itemID);
    static std::vector<HeadFramData> AllHeadFrame(); // The default comes first, then the owned ones.
    const std::vector<PopularityRankData>& RankData() const { return m_kept.m_PopularityRankData; }

    // The growth line (PlayerRequests.cpp)
    void SendMsgGetGrowthLineInfo(Callback<> act = {}); // The callback runs after a refusal too.
    void SendMsgGetGrowthLineReward(u32 funcId, Callback<u32> act = {}); // The callback gets the function to show next.
    const std::vector<u32>& GrowthLineGetRewardFuncIds() const { return m_growth.m_claimed; }
    const std::vector<u32>& GrowthLineUnGetRewardFuncIds() const { return m_growth.m_unclaimed; }
    const std::vector<u32>& GrowthLineRedPoints() const { return m_growth.m_claimable; }
    bool GrowthLineGetAll() const { return m_kept.m_GrowthLineGetAll; }
    u32 GrowthLineFuncId() const { return m_growth.m_next; }
    bool HasAllRedPointGrowthLine() const { return !m_growth.m_claimable.empty(); }
    bool HasGrowthLine(u32 funcId) const;

    // Other players. Windows that wait for one profile use ProfileRequest.
    Shared<OtherPlayerInfo> GetOtherPlayerInfo(u32 roleID) const; // Null unless it is at most a minute old.
    void GetOtherPlayerInfoAsync(u32 roleId); // A fresh profile is broadcast inside the call.
    void SendMsgGetOtherPlayerInfo(u32 roleID);
    void GetOtherPlayerInfoInBackground(u32 roleID); // Asks the server without a wait mask.
    void ClearOtherPlayerInfoCache(u32 roleID) { m_DicOtherPlayer.Remove(roleID); }

    // Beautify cards (PlayerBeautify.cpp)
    using Decorations = OrderedMap<EBeautifySetting, u16>;
    Decorations mineNewDecorateDic; // The pending choices, which windows write and UseDecorate sends.
    const Decorations& mineDecorateDic() const { return m_kept.m_mineDecorateDic; }
    u16 GetUsedDecorateId(EBeautifySetting type) const;
    bool isUsed(EBeautifySetting type, u32 id) const;
    bool isUnlock(EBeautifySetting type, u32 id) const;
    std::vector<u16> unlockedList() const;
    void AddUnlockBeautify(EBeautifySetting type, u16 id);
    void BuyDecorate(EBeautifySetting type, u32 id);
    void UseDecorate();
    void SendMsgBeautifyExchange(u16 exchangeID);
    OrderedMap<u32, ExchangeData>& AllMerge(); // Builds the groups anew.
    OrderedMap<u32, ExchangeData>& GetAllMerge() { return m_AllMerge.empty() ? AllMerge() : m_AllMerge; }

private:
    void PushMsgRequireCreateRoleHandle();
    void CreateRoleSucceedHandle(const GameMsg_S2C_CreateRoleSuc& msg);
    void CreateRoleFailHandle(const GameMsg_S2C_CreateRoleFail& msg);
    void OnAttrChange(const GameMsg_S2C_RefreshAttrChange& msg);
    void ChangeLevel(u16 level);
    void OnPurchaseCounts(const GameMsg_S2C_PurchaseShopInfo& msg);
    void OnPinchChanged(const GameMsg_S2C_ChangePinchFaceRet& msg);
    void OnOtherPlayerInfo(const GameMsg_S2C_GetPlayerInfoRes& msg);
    void OnBeautifySync(const GameMSG_S2C_SyncBeautifyInfo& msg);
    void RefreshGrowthLine();

    /// What a reconnect of the same role keeps.
    struct Kept {
        u32 m_roleID = 0;
        std::vector<u8> m_functionSwitches; // Those that are on.
        std::vector<u32> activatedFlyItems;
        CurrDressedUp m_DressedUp;
        u32 m_CurSetHorseCardID = 0;
        std::vector<PopularityRankData> m_PopularityRankData;
        bool m_GrowthLineGetAll = false;
        bool m_hasBeautifyInfo = false;
        Decorations m_mineDecorateDic;
        OrderedMap<EBeautifySetting, std::vector<u16>> m_unlockedDic;
    };
    struct GrowthLine {
        std::vector<u32> m_claimed, m_unclaimed, m_claimable;
        u32 m_next = 0;
    };

    Kept m_kept;
    GrowthLine m_growth;
    double m_TimeSinceStartup = 0; // The real time at which the server told its time.
    bool m_isFirstLogin = false; // The gift for the first login is still to be asked for.
    std::vector<u8> m_noteSkins;
    bool m_hasNoteSkins = false;
    std::optional<u32> m_oldLevel;
    u32 m_newLevel = 0;
    std::optional<float> m_walkSpeed, m_runSpeed;
    OrderedMap<u32, u16> m_dicShopInfo;
    OrderedMap<u32, Shared<OtherPlayerInfo>> m_DicOtherPlayer;
    OrderedMap<u32, ExchangeData> m_AllMerge;
    std::shared_ptr<Endable> m_creatingRole; // The wait mask is up until the server has answered.
};

} // namespace ClientData
