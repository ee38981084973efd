/*
 * Defines the messages about the player's belongings: the bag, gifts, outfits, making and
 * decomposing items, the handbook and the first login gift. The server sends state with Sync
 * messages and changes with Update, while the client sends requests. Where an outcome is all there
 * is to say, the answer is an empty struct on ResultMsg; answers with more to tell list their own
 * fields, including the code. Structs that hold an OrderedMap declare Fields here and have its
 * body in ItemMessages.cpp.
 */
#pragma once
#include "client/protocol/items/ItemRecords.h"

namespace GMClient {

// Counts up from 1792: Item_Sync is 1793 and the last, GiveFirstLoginGiftRet, is 1828. Both sides
// must use the same numbers, so a value put in the middle would renumber all behind it.
ENUM(ItemMsgType, u16, MSG_ITEM_BEGIN = 1792, MSG_S2C_Item_Sync, MSG_C2S_Item_Use, MSG_S2C_Item_UseRes, MSG_S2C_Item_OpenGiftRes,
    MSG_S2C_Item_Update, MSG_S2C_Item_SyncClothGroup, MSG_C2S_Item_SelectClothGroup, MSG_S2C_Item_SelectClothGroupRes,
    MSG_C2S_Item_UpdateClothGroup, MSG_S2C_Item_UpdateClothGroupRes, MSG_C2S_Item_RenameClothGroup,
    MSG_S2C_Item_RenameClothGroupRes, MSG_C2S_Item_Synthesize, MSG_S2C_Item_SynthesizeRes, MSG_C2S_Item_Decompose,
    MSG_S2C_Item_DecomposeRes, MSG_S2C_Item_SyncFinishHandbook, MSG_C2S_Item_GetFinishHandbookReward,
    MSG_S2C_Item_GetFinishHandbookRewardRes, MSG_C2S_Item_GetHandBookActivityReward, MSG_S2C_Item_GetHandBookActivityRewardRes,
    MSG_C2S_Item_HandBookMallExchange, MSG_S2C_Item_HandBookMallExchangeRes, MSG_S2C_Item_SyncGene, MSG_S2C_Item_RemoveGene,
    MSG_S2C_Item_SyncDecomposeCode, MSG_C2S_Item_DecomposeCode, MSG_S2C_Item_DecomposeCodeRes, MSG_C2S_Item_GetHandBookAdditional,
    MSG_S2C_Item_GetHandBookAdditionalRes, MSG_S2C_Item_SyncGiftOpenLimit, MSG_C2S_Item_UnlockClothGroup,
    MSG_S2C_Item_UnlockClothGroupRes, MSG_S2C_Notify_FirstLogin, MSG_C2S_RequestGiveFirstLoginGift, MSG_S2C_GiveFirstLoginGiftRet)

struct GiftOpenLimit {
    // Unsigned, whereas Item::m_nID is i64; comparing the two needs a cast.
    u64 m_nItemSingleID{};
    u32 m_nCreateTime{};
    u32 m_nOnlineTime{}; // online time that counts towards opening
    FIELDS(m_nItemSingleID, m_nCreateTime, m_nOnlineTime)
};

struct GameMsg_S2C_Item_Sync : ServerMsg<ItemMsgType::MSG_S2C_Item_Sync> {
    // The bag may come in several messages. The receiver has to gather m_listItems until this is
    // true, and before that must not take an item's absence to mean that the player lacks it.
    bool m_bEnd{}; // the last part of the bag
    std::vector<Item> m_listItems;
    FIELDS(m_bEnd, m_listItems)
};

struct GameMsg_C2S_Item_Use : ClientMsg<ItemMsgType::MSG_C2S_Item_Use> {
    i64 m_nSingleID{};
    // One message can use at most 255, though a stack's own count is u32. Using 300 takes two
    // messages, such as 255 and 45.
    u8 m_nCount{};
    u8 m_nOptional{}; // what was chosen from a selectable gift, by index
    FIELDS(m_nSingleID, m_nCount, m_nOptional)
};
struct GameMsg_S2C_Item_UseRes : ResultMsg<ItemMsgType::MSG_S2C_Item_UseRes> {};

// Tells what a gift contained. It has an id of its own, apart from UseRes, which brings the
// outcome of the use.
struct GameMsg_S2C_Item_OpenGiftRes : ServerMsg<ItemMsgType::MSG_S2C_Item_OpenGiftRes> {
    std::vector<RewardItemElem> m_listItems;
    FIELDS(m_listItems)
};

struct GameMsg_S2C_Item_Update : ServerMsg<ItemMsgType::MSG_S2C_Item_Update> {
    // A vector in spite of its name, as is m_setUpdate: nothing here sorts the ids or removes
    // repeated ones.
    std::vector<i64> m_setDelete;
    // Whole items, so an entry can replace the one with the same m_nID.
    std::vector<Item> m_setUpdate;
    FIELDS(m_setDelete, m_setUpdate)
};

struct GameMsg_S2C_Item_SyncClothGroup : ServerMsg<ItemMsgType::MSG_S2C_Item_SyncClothGroup> {
    u8 m_nCurGroupID{};
    u8 m_nMaxGroupID{}; // the last outfit that is unlocked
    // Also a vector and not a map. Find an outfit by the m_nGroupID inside it, not by its
    // position.
    std::vector<ClothGroupInfo> m_mapClothGroup;
    FIELDS(m_nCurGroupID, m_nMaxGroupID, m_mapClothGroup)
};

struct GameMsg_C2S_Item_SelectClothGroup : ClientMsg<ItemMsgType::MSG_C2S_Item_SelectClothGroup> {
    u8 m_nGroupID{};
    FIELDS(m_nGroupID)
};
struct GameMsg_S2C_Item_SelectClothGroupRes : ResultMsg<ItemMsgType::MSG_S2C_Item_SelectClothGroupRes> {};

struct GameMsg_C2S_Item_UpdateClothGroup : ClientMsg<ItemMsgType::MSG_C2S_Item_UpdateClothGroup> {
    u8 m_nGroupID{};
    // A std::map, so the slots are walked in rising order and each slot holds one item.
    // ClothGroupInfo uses an OrderedMap for the same pairs.
    std::map<u8, i64> m_mapClothes; // as in ClothGroupInfo
    OrderedMap<u32, u32> m_dicPinchFace;
    void Fields(Archive& archive) override;
};
struct GameMsg_S2C_Item_UpdateClothGroupRes : ServerMsg<ItemMsgType::MSG_S2C_Item_UpdateClothGroupRes> {
    u32 m_nMsgCode{};
    u8 m_nGroupID{};
    // Signed and as wide as Item::m_nID, since it names one piece and not a row of the item table.
    i64 m_nErrorItem{}; // what the result speaks of, if of an item
    // The answer repeats the outfit's content and not just the code, so the client can compare it
    // with what it shows.
    OrderedMap<u8, i64> m_mapClothes;
    OrderedMap<u32, u32> m_dicPinchFace;
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_Item_RenameClothGroup : ClientMsg<ItemMsgType::MSG_C2S_Item_RenameClothGroup> {
    u8 m_nGroupID{};
    std::string m_strName;
    FIELDS(m_nGroupID, m_strName)
};
struct GameMsg_S2C_Item_RenameClothGroupRes : ResultMsg<ItemMsgType::MSG_S2C_Item_RenameClothGroupRes> {};

struct GameMsg_C2S_Item_Synthesize : ClientMsg<ItemMsgType::MSG_C2S_Item_Synthesize> {
    u32 m_nFormulaID{};
    // Wider than the u8 counts of use and decomposition: up to 65535 in one request.
    u16 m_nCount{};
    FIELDS(m_nFormulaID, m_nCount)
};
struct GameMsg_S2C_Item_SynthesizeRes : ServerMsg<ItemMsgType::MSG_S2C_Item_SynthesizeRes> {
    // Comes before the code, so this answer does not start with its result as most others with a
    // code do.
    u32 m_synthesizeID{};
    u32 m_nMsgCode{};
    RewardItemElem m_reward;
    FIELDS(m_synthesizeID, m_nMsgCode, m_reward)
};

struct GameMsg_C2S_Item_Decompose : ClientMsg<ItemMsgType::MSG_C2S_Item_Decompose> {
    // Keyed by the single id, so two stacks of the same type are two entries. The count is u8:
    // from a stack of 300 at most 255 go in one message, and the other 45 need a second.
    OrderedMap<i64, u8> m_mapItems; // how many of each stack
    // The same code that SyncDecomposeCode brings and DecomposeCode changes.
    Secret<std::string> m_strCode; // empty when the player has set none
    void Fields(Archive& archive) override;
};
struct GameMsg_S2C_Item_DecomposeRes : ResultMsg<ItemMsgType::MSG_S2C_Item_DecomposeRes> {};

struct GameMsg_S2C_Item_SyncFinishHandbook : ServerMsg<ItemMsgType::MSG_S2C_Item_SyncFinishHandbook> {
    std::vector<u32> m_HandbookIdList;
    std::vector<u32> m_GotAdditionalList; // whose additional reward was taken
    // The key is u8, while the request for an activity reward sends its id as u32; widen the key
    // when comparing them.
    OrderedMap<u8, u32> m_ActivityIdRewardTimeDict; // how many times each reward was taken
    u32 m_nEndTime{};
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_Item_GetFinishHandbookReward : ClientMsg<ItemMsgType::MSG_C2S_Item_GetFinishHandbookReward> {
    u32 m_nHandbookID{};
    FIELDS(m_nHandbookID)
};
struct GameMsg_S2C_Item_GetFinishHandbookRewardRes : ResultMsg<ItemMsgType::MSG_S2C_Item_GetFinishHandbookRewardRes> {};

struct GameMsg_C2S_Item_GetHandBookActivityReward : ClientMsg<ItemMsgType::MSG_C2S_Item_GetHandBookActivityReward> {
    u32 m_nHandBookActivityId{};
    FIELDS(m_nHandBookActivityId)
};
struct GameMsg_S2C_Item_GetHandBookActivityRewardRes : ResultMsg<ItemMsgType::MSG_S2C_Item_GetHandBookActivityRewardRes> {};

struct GameMsg_C2S_Item_HandBookMallExchange : ClientMsg<ItemMsgType::MSG_C2S_Item_HandBookMallExchange> {
    u32 m_nExchangeId{};
    u16 m_nCount{};
    FIELDS(m_nExchangeId, m_nCount)
};
struct GameMsg_S2C_Item_HandBookMallExchangeRes : ResultMsg<ItemMsgType::MSG_S2C_Item_HandBookMallExchangeRes> {};

// This struct and the two after it have the same names as their ids, without the GameMsg_ prefix
// of the others. Write ItemMsgType:: in front when the id is meant.
struct MSG_S2C_Item_SyncDecomposeCode : ServerMsg<ItemMsgType::MSG_S2C_Item_SyncDecomposeCode> {
    Secret<std::string> m_strCurCode;
    FIELDS(m_strCurCode)
};

struct MSG_C2S_Item_DecomposeCode : ClientMsg<ItemMsgType::MSG_C2S_Item_DecomposeCode> {
    // Recorded before the old code. Both have the same type, so the compiler would not notice if
    // they were swapped.
    Secret<std::string> m_strNewCode;
    Secret<std::string> m_strOldCode;
    FIELDS(m_strNewCode, m_strOldCode)
};
struct MSG_S2C_Item_DecomposeCodeRes : ServerMsg<ItemMsgType::MSG_S2C_Item_DecomposeCodeRes> {
    u32 m_nMsgCode{};
    // Sent back with the result, so the client can take over the new code from the answer without
    // keeping its request.
    Secret<std::string> m_strNewCode;
    FIELDS(m_nMsgCode, m_strNewCode)
};

struct GameMsg_C2S_Item_GetHandBookAdditional : ClientMsg<ItemMsgType::MSG_C2S_Item_GetHandBookAdditional> {
    u32 m_nHandBookID{};
    FIELDS(m_nHandBookID)
};
struct GameMsg_S2C_Item_GetHandBookAdditionalRes : ResultMsg<ItemMsgType::MSG_S2C_Item_GetHandBookAdditionalRes> {};

struct GameMsg_S2C_Item_SyncGiftOpenLimit : ServerMsg<ItemMsgType::MSG_S2C_Item_SyncGiftOpenLimit> {
    // Each value holds its item's id as well, in m_nItemSingleID, which has the same type as the
    // key.
    OrderedMap<u64, GiftOpenLimit> m_mapGiftOpenLimit;
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_Item_UnlockClothGroup : ClientMsg<ItemMsgType::MSG_C2S_Item_UnlockClothGroup> {
    // The outfit to unlock; the Sync message gives the last one already unlocked as m_nMaxGroupID.
    u8 m_nGroupID{};
    FIELDS(m_nGroupID)
};
struct GameMsg_S2C_Item_UnlockClothGroupRes : ResultMsg<ItemMsgType::MSG_S2C_Item_UnlockClothGroupRes> {};

/// The role is here for the first time.
struct GameMsg_S2C_NotifyFirstLogin : ServerMsg<ItemMsgType::MSG_S2C_Notify_FirstLogin> {
    NO_FIELDS
};

struct GameMsg_C2S_RequestGiveFirstLoginGift : ClientMsg<ItemMsgType::MSG_C2S_RequestGiveFirstLoginGift> {
    std::vector<u32> m_itemIDs;
    OrderedMap<u32, u32> m_dicSomato;
    // Both arguments have defaults, so this serves as the default constructor too. They are taken
    // by value and moved, which spares a copy when the caller moves its own.
    explicit GameMsg_C2S_RequestGiveFirstLoginGift(std::vector<u32> itemIDs = {}, OrderedMap<u32, u32> somato = {})
        : m_itemIDs(std::move(itemIDs)), m_dicSomato(std::move(somato))
    {}
    void Fields(Archive& archive) override;
};
struct GameMsg_S2C_GiveFirstLoginGiftRet : ServerMsg<ItemMsgType::MSG_S2C_GiveFirstLoginGiftRet> {
    NO_FIELDS
};

} // namespace GMClient
