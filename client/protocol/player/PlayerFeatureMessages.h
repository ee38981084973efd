/*
 * Defines the messages for charging, beautify settings, the wishing well, the purchase shop,
 * presents, the novice guide and growth rewards. A struct is tied to its id through its base,
 * ClientMsg for what goes to the server and ServerMsg or ResultMsg for what comes back, and hands
 * its members to an Archive in Fields. Reading and writing share that one function, so the list of
 * fields is also the layout. Messages and records with maps of their own only declare Fields here
 * and get the body in the .cpp.
 */
#pragma once
#include "client/protocol/player/PlayerFeatureRecords.h"
#include "client/protocol/player/PlayerMsgType.h"

namespace GMClient {

// Travels inside GameMsg_S2C_WishingWellInfo, ahead of the wish records.
struct CWishingWellExchangeRecord {
    u32 m_RefreshTimes{};
    OrderedMap<u32, u32> m_DicExchangeData; // offers in their order; 0: not taken yet
    void Fields(Archive&);
};

// One guide step, named by the same three ids that GameMsg_C2S_NewPlayerGuide and
// GameMsg_C2S_SkipGuide send. GameMsg_S2C_SkipSystemGuideRes carries a list of them.
struct GuideData {
    u8 m_nSystemId{};
    u8 m_nModuleId{};
    u8 m_nStepId{};
    FIELDS(m_nSystemId, m_nModuleId, m_nStepId)
};

struct GameMsg_C2S_GetChargeInfo : ClientMsg<PlayerMsgType::MSG_C2S_GetChargeInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetChargeInfoRes : ServerMsg<PlayerMsgType::MSG_S2C_GetChargeInfoRes> {
    std::vector<u32> m_listChargeID; // what the player has charged already
    bool m_bCanGetFirstChargeReward{};
    bool m_bHasCardCharged{};
    bool m_bHasCharged{};
    FIELDS(m_listChargeID, m_bCanGetFirstChargeReward, m_bHasCardCharged, m_bHasCharged)
};

struct GameMsg_C2S_GetFirstChargeReward : ClientMsg<PlayerMsgType::MSG_C2S_GetFirstChargeReward> {
    NO_FIELDS
};
// Adds nothing of its own; the content and its Fields come from ResultMsg.
struct GameMsg_S2C_GetFirstChargeRewardRes : ResultMsg<PlayerMsgType::MSG_S2C_GetFirstChargeRewardRes> {};

struct GameMsg_S2C_UpdateCharge : ServerMsg<PlayerMsgType::MSG_S2C_UpdateCharge> {
    // Travels with all the other fields whatever its value, unlike in
    // GameMsg_S2C_WishingWellExchangeItem.
    u32 m_nMsgCode{};
    u32 m_nChargeID{};
    bool m_bCanGetFirstChargeReward{};
    std::string m_strOrderId;
    u32 m_nGetGem{};
    // Text, despite the prefix that elsewhere marks numbers.
    std::string m_nPaymentType;
    FIELDS(m_nMsgCode, m_nChargeID, m_bCanGetFirstChargeReward, m_strOrderId, m_nGetGem, m_nPaymentType)
};

struct GameMSG_S2C_SyncBeautifyInfo : ServerMsg<PlayerMsgType::MSG_S2C_SyncBeautifyInfo> {
    // A nested record: its two maps, the settings in use and the unlocked ids, come before the
    // three plain ids below.
    BeautifyInfo info;
    u32 m_nTheme{};
    u32 m_nBackground{};
    u32 m_nHorseCardID{};
    FIELDS(info, m_nTheme, m_nBackground, m_nHorseCardID)
};

struct GameMsg_C2S_BeautifySetting : ClientMsg<PlayerMsgType::MSG_C2S_BeautifySetting> {
    OrderedMap<EBeautifySetting, u16> m_dic;
    // Takes the map by value and moves it in, so a caller can hand over a temporary. The default
    // leaves the map empty and lets the message be created without arguments, and explicit keeps a
    // bare map from turning into a message unnoticed.
    explicit GameMsg_C2S_BeautifySetting(OrderedMap<EBeautifySetting, u16> settings = {}) : m_dic(std::move(settings)) {}
    void Fields(Archive& archive) override;
};
struct GameMsg_S2C_BeautifySettingRes : ServerMsg<PlayerMsgType::MSG_S2C_BeautifySettingRes> {
    u32 code{};
    FIELDS(code)
};

// Names one item by setting and id, where GameMsg_C2S_BeautifySetting sends a whole map of them.
struct GameMsg_C2S_BeautifyBuy : ClientMsg<PlayerMsgType::MSG_C2S_BeautifyBuy> {
    EBeautifySetting type{};
    u16 id{};
    FIELDS(type, id)
};
struct GameMsg_S2C_BeautifyBuyRes : ServerMsg<PlayerMsgType::MSG_S2C_BeautifyBuyRes> {
    u32 code{};
    FIELDS(code)
};

// The struct has the same name as its id; the PlayerMsgType:: in front of the id keeps the two
// apart.
struct MSG_S2C_NotifyUnlockBeautify : ServerMsg<PlayerMsgType::MSG_S2C_NotifyUnlockBeautify> {
    // Together with id, the same pair that BeautifyInfo::AddUnlockItem takes.
    EBeautifySetting type{};
    u16 id{};
    FIELDS(type, id)
};

struct GameMsg_C2S_WishingWellInfo : ClientMsg<PlayerMsgType::MSG_C2S_WishingWellInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_WishingWellInfo : ServerMsg<PlayerMsgType::MSG_S2C_WishingWellInfo> {
    // Has to stay ahead of m_WishRecord in Fields, as the two are read back in the order they were
    // written.
    CWishingWellExchangeRecord m_ExchangeData;
    // The keys do not travel. They are taken from the records again after reading, so a record
    // must have its m_WishingWellType set.
    OrderedMap<u8, CWishingWellRecord> m_WishRecord; // by m_WishingWellType
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_WishingWellRefreshExchangeItem : ClientMsg<PlayerMsgType::MSG_C2S_WishingWellRefreshExchangeItem> {
    NO_FIELDS
};
struct GameMsg_S2C_WishingWellRefreshExchangeItem : ResultMsg<PlayerMsgType::MSG_S2C_WishingWellRefreshExchangeItem> {};

struct GameMsg_C2S_WishingWellExchangeItem : ClientMsg<PlayerMsgType::MSG_C2S_WishingWellExchangeItem> {
    u32 m_ExchangeID{};
    FIELDS(m_ExchangeID)
};
struct GameMsg_S2C_WishingWellExchangeItem : ServerMsg<PlayerMsgType::MSG_S2C_WishingWellExchangeItem> {
    u32 m_nMsgCode{};
    // Left untouched when the code is not 0, so a fresh message has an empty list after a failure.
    std::vector<RewardItemElem> m_ListItem; // travels only with success
    void Fields(Archive& archive) override
    {
        // Must come first: on reading, the test below uses the value that has just arrived. With
        // code 0 the list follows; with code 5 the message ends here.
        archive.Record("m_nMsgCode", m_nMsgCode);
        if (m_nMsgCode == 0)
            archive.Record("m_ListItem", m_ListItem);
    }
};

struct GameMsg_C2S_WishingWellCall : ClientMsg<PlayerMsgType::MSG_C2S_WishingWellCall> {
    u32 m_WishingWellID{}; // the wish, a row of the table
    u8 m_WishingWellType{};
    FIELDS(m_WishingWellID, m_WishingWellType)
};
struct GameMsg_S2C_WishingWellCall : ServerMsg<PlayerMsgType::MSG_S2C_WishingWellCall> {
    u32 m_nMsgCode{};
    // Always part of the message here, even if the code reports a failure, so an empty list still
    // has to be written.
    std::vector<RewardItemElem> m_ListItem;
    FIELDS(m_nMsgCode, m_ListItem)
};

struct GameMsg_S2C_PurchaseShopInfo : ServerMsg<PlayerMsgType::MSG_S2C_PurchaseShopInfo> {
    OrderedMap<u32, u16> mapItem; // how often each was bought
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_PurchaseShopItem : ClientMsg<PlayerMsgType::MSG_C2S_PurchaseShopItem> {
    u32 nPurchaseID{};
    FIELDS(nPurchaseID)
};
struct GameMsg_S2C_PurchaseShopItem : ServerMsg<PlayerMsgType::MSG_S2C_PurchaseShopItem> {
    // One byte, while other replies here use a u32 code; the width is part of the layout.
    u8 errorCode{};
    FIELDS(errorCode)
};

struct GameMSG_C2S_RequirePresentInfo : ClientMsg<PlayerMsgType::MSG_C2S_RequirePresentInfo> {
    NO_FIELDS
};
struct GameMSG_S2C_PushPresentInfo : ServerMsg<PlayerMsgType::MSG_S2C_PushPresentInfo> {
    // Goes through CRolePresentInfo::Fields, which sends the presents as a list and files them by
    // PresentID again.
    CRolePresentInfo InfoRolePresent;
    FIELDS(InfoRolePresent)
};

struct GameMSG_C2S_SendPresent : ClientMsg<PlayerMsgType::MSG_C2S_SendPresent> {
    u32 ReceiverID{};
    u32 PresentID{};
    u32 Count{};
    FIELDS(ReceiverID, PresentID, Count)
};
struct GameMSG_S2C_SendPresentResult : ServerMsg<PlayerMsgType::MSG_S2C_SendPresentResult> {
    // Signed, unlike the codes of the other replies in this header.
    i32 ErrorCode{};
    FIELDS(ErrorCode)
};

// Unlike GameMSG_C2S_SendPresent it names the sender as well, and it has the count under
// PresentCount.
struct GameMSG_S2C_MSG_S2C_PlayPresentShow : ServerMsg<PlayerMsgType::MSG_S2C_PlayPresentShow> {
    u32 SenderID{};
    u32 ReceiverID{};
    u32 PresentID{};
    u32 PresentCount{};
    FIELDS(SenderID, ReceiverID, PresentID, PresentCount)
};

/// Keeps how far the novice guide has come.
struct GameMsg_C2S_NewPlayerGuide : ClientMsg<PlayerMsgType::GameMsg_C2S_NewPlayerGuide> {
    // These three have no initializers because the constructor sets them all.
    u8 m_systemId;
    u8 m_moduleId;
    u8 m_stepId;
    // Ids left out become 0: GameMsg_C2S_NewPlayerGuide(2, 1) means system 2, module 1, step 0.
    // The order is from the widest to the narrowest, and as all three are u8, a swap would compile
    // without complaint.
    explicit GameMsg_C2S_NewPlayerGuide(u8 systemId = 0, u8 moduleId = 0, u8 stepId = 0)
        : m_systemId(systemId), m_moduleId(moduleId), m_stepId(stepId)
    {}
    FIELDS(m_systemId, m_moduleId, m_stepId)
};

struct GameMsg_C2S_ActivateSceneFly : ClientMsg<PlayerMsgType::MSG_C2S_ActivateSceneFly> {
    u32 m_nItemType{};
    FIELDS(m_nItemType)
};
struct GameMsg_S2C_ActivateSceneFlyRes : ServerMsg<PlayerMsgType::MSG_S2C_ActivateSceneFlyRes> {
    u32 m_nMsgCode{};
    u32 m_nItemType{};
    FIELDS(m_nMsgCode, m_nItemType)
};

struct GameMsg_C2S_SkipGuide : ClientMsg<PlayerMsgType::MSG_C2S_SkipGuide> {
    // The same layout as GameMsg_C2S_NewPlayerGuide; only the message id tells the two apart.
    u8 m_systemId;
    u8 m_moduleId;
    u8 m_stepId;
    explicit GameMsg_C2S_SkipGuide(u8 systemId = 0, u8 moduleId = 0, u8 stepId = 0)
        : m_systemId(systemId), m_moduleId(moduleId), m_stepId(stepId)
    {}
    FIELDS(m_systemId, m_moduleId, m_stepId)
};
struct GameMsg_S2C_Item_SkipGuideRes : ServerMsg<PlayerMsgType::MSG_S2C_SkipGuideRes> {
    u32 m_nMsgCode{};
    // Names the step by the same three ids as the request, so the reply can be understood without
    // remembering what was asked.
    u8 m_systemId{};
    u8 m_moduleId{};
    u8 m_stepId{};
    std::vector<RewardItemElem> m_listSkipRewards;
    FIELDS(m_nMsgCode, m_systemId, m_moduleId, m_stepId, m_listSkipRewards)
};

struct GameMsg_C2S_ActivateNote : ClientMsg<PlayerMsgType::MSG_C2S_ActivateNote> {
    u8 m_nID{};
    FIELDS(m_nID)
};
struct GameMsg_S2C_ActivateNoteRes : ResultMsg<PlayerMsgType::MSG_S2C_ActivateNoteRes> {};

struct GameMSG_C2S_BeautifyExchange : ClientMsg<PlayerMsgType::MSG_C2S_BeautifyExchange> {
    u16 m_nExchangeID;
    explicit GameMSG_C2S_BeautifyExchange(u16 exchangeID = 0) : m_nExchangeID(exchangeID) {}
    FIELDS(m_nExchangeID)
};
struct GameMSG_S2C_BeautifyExchangeRes : ServerMsg<PlayerMsgType::MSG_S2C_BeautifyExchangeRes> {
    u32 m_nMsgCode{};
    u16 m_nExchangeID{};
    FIELDS(m_nMsgCode, m_nExchangeID)
};

struct GameMsg_C2S_SkipSystemGuide : ClientMsg<PlayerMsgType::MSG_C2S_SkipSystemGuide> {
    NO_FIELDS
};
struct GameMsg_S2C_SkipSystemGuideRes : ServerMsg<PlayerMsgType::MSG_S2C_SkipSystemGuideRes> {
    u32 m_nMsgCode{};
    // A list, since skipping a whole system can concern several steps, where
    // GameMsg_S2C_Item_SkipGuideRes names just one.
    std::vector<GuideData> m_data;
    std::vector<RewardItemElem> m_RewardLsit;
    FIELDS(m_nMsgCode, m_data, m_RewardLsit)
};

struct GameMsg_C2S_GetGrowthLineInfo : ClientMsg<PlayerMsgType::MSG_C2S_GetGrowthLineInfo> {
    NO_FIELDS
};
struct GameMsg_S2C_GetGrowthLineInfoRes : ServerMsg<PlayerMsgType::MSG_S2C_GetGrowthLineInfoRes> {
    u32 m_nMsgCode{};
    bool m_AllGetReward{};
    // One byte per id, while GameMsg_C2S_GetGrowthLineReward sends its id as u32.
    std::vector<u8> m_GetFuncId;
    FIELDS(m_nMsgCode, m_AllGetReward, m_GetFuncId)
};

struct GameMsg_C2S_GetGrowthLineReward : ClientMsg<PlayerMsgType::MSG_C2S_GetGrowthLineReward> {
    // Four bytes in the request but one in the reply; the two widths are separate parts of the
    // layout, and changing either breaks that message.
    u32 m_FuncId{};
    FIELDS(m_FuncId)
};
struct GameMsg_S2C_GetGrowthLineRewardRes : ServerMsg<PlayerMsgType::MSG_S2C_GetGrowthLineRewardRes> {
    u32 m_nMsgCode{};
    // Also found in GameMsg_S2C_GetGrowthLineInfoRes, so the flag can be renewed without asking
    // for the info again.
    bool m_AllGetReward{};
    u8 m_FuncId{};
    std::vector<RewardItemElem> m_RewardLsit;
    FIELDS(m_nMsgCode, m_AllGetReward, m_FuncId, m_RewardLsit)
};

} // namespace GMClient
