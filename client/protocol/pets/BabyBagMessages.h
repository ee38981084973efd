/*
 * Defines the messages about a baby's belongings and doings: its bag and clothes, making and
 * decomposing items, the ranking, travel with its photos and presents, and the handbook. Requests
 * with content have a constructor whose defaults also allow an empty message; several take wide
 * numbers and narrow them to the size that is sent. The answers start from zeroed values and are
 * filled by the archive. Some of them do not repeat what was asked for, so the sender has to
 * remember it.
 */
#pragma once
#include "client/protocol/pets/BabyMsgType.h"
#include "client/protocol/pets/BabyRecords.h"

namespace GMClient {

struct GameMsg_C2S_GetBabyBag : ClientMsg<BabyMsgType::MSG_C2S_GetBabyBag> {
    NO_FIELDS
};
struct GameMsg_S2C_GetBabyBagRes : ServerMsg<BabyMsgType::MSG_S2C_GetBabyBagRes> {
    u32 m_nMsgCode{};
    std::vector<DBBabyItem> m_listItem;
    FIELDS(m_nMsgCode, m_listItem)
};

struct GameMsg_S2C_UpdateBabyBag : ServerMsg<BabyMsgType::MSG_S2C_UpdateBabyBag> {
    // A vector, so repeated ids are not filtered out here.
    std::vector<i64> m_setDelete;
    std::vector<DBBabyItem> m_setUpdate;
    FIELDS(m_setDelete, m_setUpdate)
};

struct GameMsg_C2S_UpdateBabyCloth : ClientMsg<BabyMsgType::MSG_C2S_UpdateBabyCloth> {
    u32 m_nBabyID;
    // Because the list is complete, pieces that stay on must be listed again, and an empty list
    // undresses the baby.
    std::vector<i64> m_listClothes; // all that it wears from now on
    explicit GameMsg_C2S_UpdateBabyCloth(u32 babyId = 0, std::vector<i64> clothes = {})
        : m_nBabyID(babyId), m_listClothes(std::move(clothes))
    {}
    FIELDS(m_nBabyID, m_listClothes)
};
struct GameMsg_S2C_UpdateBabyClothRes : ServerMsg<BabyMsgType::MSG_S2C_UpdateBabyClothRes> {
    u32 m_nMsgCode{};
    u32 m_nBabyID{};
    std::vector<i64> m_listClothes;
    std::vector<u32> m_listClothTypes;
    FIELDS(m_nMsgCode, m_nBabyID, m_listClothes, m_listClothTypes)
};

struct GameMsg_C2S_BabySynthesize : ClientMsg<BabyMsgType::MSG_C2S_BabySynthesize> {
    u32 formulaId;
    u16 count;
    // num must fit into 16 bits. The cast keeps only the lower ones, so 65535 arrives intact but
    // 65537 would become 1.
    explicit GameMsg_C2S_BabySynthesize(u32 formula = 0, u32 num = 0) : formulaId(formula), count(static_cast<u16>(num)) {}
    FIELDS(formulaId, count)
};
struct GameMsg_S2C_BabySynthesizeRes : ServerMsg<BabyMsgType::MSG_S2C_BabySynthesizeRes> {
    u32 code{};
    FIELDS(code)
};

struct GameMsg_C2S_BabyDecompose : ClientMsg<BabyMsgType::MSG_C2S_BabyDecompose> {
    // The count is u8, so at most 255 of one piece go in a message.
    OrderedMap<i64, u8> m_mapItems; // how many of each piece
    Secret<std::string> m_strCode; // of the item protection
    explicit GameMsg_C2S_BabyDecompose(OrderedMap<i64, u8> items = {}, Secret<std::string> code = {})
        : m_mapItems(std::move(items)), m_strCode(std::move(code))
    {}
    void Fields(Archive& archive) override;
};
struct GameMsg_S2C_BabyDecomposeRes : ServerMsg<BabyMsgType::MSG_S2C_BabyDecomposeRes> {
    u32 code{};
    FIELDS(code)
};

struct GameMsg_C2S_GetBabyRank : ClientMsg<BabyMsgType::MSG_C2S_GetBabyRank> {
    EBabyAbilityType type;
    u8 count;
    u8 page;
    // The arguments are type, page, rows, but the members and the archive have the count before
    // the page. With (type, 2, 10) the message holds count 10 and page 2. Both numbers must be
    // below 256, as the casts drop the higher bits.
    explicit GameMsg_C2S_GetBabyRank(EBabyAbilityType rankType = {}, u32 rankPage = 0, u32 rows = 0)
        : type(rankType), count(static_cast<u8>(rows)), page(static_cast<u8>(rankPage))
    {}
    FIELDS(type, count, page)
};
struct GameMsg_S2C_GetBabyRankRes : ServerMsg<BabyMsgType::MSG_S2C_GetBabyRankRes> {
    u32 code{};
    // A u8 like the keys of rankDic, so places end at 255.
    u8 myRank{};
    u8 page{};
    // Counts more than rankDic holds, which is one page: with allCount 25 and ten rows to a page
    // there are three pages.
    u8 allCount{}; // rows of all pages
    OrderedMap<u8, CBabyRankClientInfo> rankDic; // by place
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_BabyTravel : ClientMsg<BabyMsgType::MSG_C2S_BabyTravel> {
    u32 babyId;
    std::vector<u32> travelItem;
    explicit GameMsg_C2S_BabyTravel(u32 baby = 0, std::vector<u32> items = {}) : babyId(baby), travelItem(std::move(items)) {}
    FIELDS(babyId, travelItem)
};
struct GameMsg_S2C_BabyTravelRes : ServerMsg<BabyMsgType::MSG_S2C_BabyTravelRes> {
    u32 code{};
    u32 babyId{};
    // To be stored as it is, not subtracted from the old value.
    u16 energy{}; // the baby's value after leaving
    FIELDS(code, babyId, energy)
};

struct GameMsg_C2S_BabyTravelPhoto : ClientMsg<BabyMsgType::MSG_C2S_BabyTravelPhoto> {
    u8 page; // from 0
    u8 count; // of a page
    // Both values are cut to eight bits, so page 256 would turn into page 0.
    explicit GameMsg_C2S_BabyTravelPhoto(u32 albumPage = 0, u32 photos = 0)
        : page(static_cast<u8>(albumPage)), count(static_cast<u8>(photos))
    {}
    FIELDS(page, count)
};
struct GameMsg_S2C_BabyTravelPhotoRes : ServerMsg<BabyMsgType::MSG_S2C_BabyTravelPhotoRes> {
    u8 page{};
    // Not the count of the request, which is the size of a page. If pages of 6 were asked for and
    // 14 comes back, the album has three pages, the last with 2 photos.
    u8 count{}; // in the whole album
    std::vector<BabyTravelPhoto> photoList;
    FIELDS(page, count, photoList)
};

// Brings a single photo and no page number, so it has to be placed by what the photo itself holds.
struct GameMsg_S2C_UpdateBabyTravelPhoto : ServerMsg<BabyMsgType::MSG_S2C_UpdateBabyTravelPhoto> {
    BabyTravelPhoto photo;
    FIELDS(photo)
};

struct GameMsg_C2S_DeleteBabyTravelPhoto : ClientMsg<BabyMsgType::MSG_C2S_DeleteBabyTravelPhoto> {
    u32 photoId;
    explicit GameMsg_C2S_DeleteBabyTravelPhoto(u32 photo = 0) : photoId(photo) {}
    FIELDS(photoId)
};
// Does not say which photo was deleted; the sender must keep the id from its request.
struct GameMsg_S2C_DeleteBabyTravelPhotoRes : ServerMsg<BabyMsgType::MSG_S2C_DeleteBabyTravelPhotoRes> {
    u32 code{};
    FIELDS(code)
};

// Does not name a photo, so the server is told only that one was shared.
struct GameMsg_C2S_ShareBabyTravelPhoto : ClientMsg<BabyMsgType::MSG_C2S_ShareBabyTravelPhoto> {
    NO_FIELDS
};
struct GameMsg_S2C_ShareBabyTravelPhotoRes : ServerMsg<BabyMsgType::MSG_S2C_ShareBabyTravelPhotoRes> {
    u32 code{};
    u32 shareTime{}; // of this share
    std::vector<RewardItemElem> rewardList;
    // Its body also logs the rewards when reading.
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_GetBabyHandbook : ClientMsg<BabyMsgType::MSG_C2S_GetBabyHandbook> {
    NO_FIELDS
};
struct GameMsg_S2C_GetBabyHandbookRes : ServerMsg<BabyMsgType::MSG_S2C_GetBabyHandbookRes> {
    // OnRepeat::Reject makes a repeated entry id an error in the data instead of letting one state
    // replace another.
    OrderedMap<u32, EBabyHandbookState, OnRepeat::Reject> handBookDic;
    void Fields(Archive& archive) override;
};

struct GameMsg_S2C_UpdateBabyHandbook : ServerMsg<BabyMsgType::MSG_S2C_UpdateBabyHandbook> {
    // The same shape as the full answer, so only the message id tells an update from a complete
    // handbook.
    OrderedMap<u32, EBabyHandbookState, OnRepeat::Reject> newHandBookDic;
    void Fields(Archive& archive) override;
};

struct GameMsg_C2S_BabyHandbookReward : ClientMsg<BabyMsgType::MSG_C2S_BabyHandbookReward> {
    u32 handBookId;
    explicit GameMsg_C2S_BabyHandbookReward(u32 entry = 0) : handBookId(entry) {}
    FIELDS(handBookId)
};
// Has neither the entry nor its reward, only the code; the entry is known from the request.
struct GameMsg_S2C_BabyHandbookRewardRes : ServerMsg<BabyMsgType::MSG_S2C_BabyHandbookRewardRes> {
    u32 code{};
    FIELDS(code)
};

/// A present that a travelling baby brought home.
struct GameMsg_C2S_SendBabyTravelItem : ClientMsg<BabyMsgType::MSG_C2S_SendBabyTravelItem> {
    u32 itemId;
    explicit GameMsg_C2S_SendBabyTravelItem(u32 item = 0) : itemId(item) {}
    FIELDS(itemId)
};
struct GameMsg_S2C_SendBabyTravelItemRes : ServerMsg<BabyMsgType::MSG_S2C_SendBabyTravelItemRes> {
    u32 code{};
    // Comes with the answer itself, so the rewards can be shown without waiting for an update of
    // the bag.
    std::vector<RewardItemElem> rewardList;
    FIELDS(code, rewardList)
};

} // namespace GMClient
