/*
 * Covers the baby traffic between client and server, from breeding and study to travel, photos and
 * the handbook. ASK ties a request to the answer type its handler takes, SEND names a request
 * alone, and PUSH registers a handler for a message that can arrive without one. Some flows join
 * the last two: SendMsg_UpdateBabyCloth and SendMsg_StartTravel take no handler, so their results
 * go to the handlers set through RegMsg_UpdateBabyClothRes and RegMsg_BabyTravelRes. Register
 * those before sending, or the result finds no receiver.
 */
#pragma once
#include "client/net/Catalogue.h"

namespace GMClient {

// Declared with its underlying type so the study and rank requests can take it by value without
// seeing the enumerators. The definition must also say u8, or the two declarations conflict.
enum class EBabyAbilityType : u8;
struct GameMsg_S2C_GetBabyRes;

struct BabyRequests {
    // The handler of SendMsg_GetBaby takes this same message type, so a change to its fields
    // reaches both paths.
    PUSH(RegMsg_GetBabiesInfo, GameMsg_S2C_GetBabyRes)
    void SendMsg_GetBaby(Callback<const GameMsg_S2C_GetBabyRes&> handler);
    // Item ids are u32 in these requests, but clothes and the keys of a decomposition are i64, so
    // don't pass one kind for the other. A decomposition's values are u8: 255 fits, while 256
    // would wrap to 0.
    ASK(SendMsg_BabyBreed, GameMsg_C2S_BabyBreed(), GameMsg_S2C_BabyBreedRes)
    ASK(SendMsg_BabyBreedSpeed, GameMsg_C2S_BabyBreedSpeed(u32 babyId), GameMsg_S2C_BabyBreedSpeedRes)
    ASK(SendMsg_BabyBreedSex, GameMsg_C2S_BabyBreedSex(u32 babyId, u32 itemId, u32 num), GameMsg_S2C_BabyBreedSexRes)
    ASK(SendMsg_BabyBorn, GameMsg_C2S_BabyBorn(u32 babyId), GameMsg_S2C_BabyBornRes)
    PUSH(RegMsg_BabyDeleteRes, GameMsg_S2C_BabyDeleteRes)
    PUSH(RegMsg_UpdateBabyRes, GameMsg_S2C_UpdateBabyRes)
    ASK(SendMsg_BabyChangeName, GameMsg_C2S_BabyChangeName(u32 babyId, const std::string& name), GameMsg_S2C_BabyChangeNameRes)
    ASK(SendMsg_BabyForget, GameMsg_C2S_BabyForget(u32 babyId, bool forget), GameMsg_S2C_BabyForgetRes)
    ASK(SendMsg_BabyCarry, GameMsg_C2S_BabyCarry(u32 babyId, bool carry), GameMsg_S2C_BabyCarryRes)
    PUSH(RegMsg_BabyIntimacyRes, GameMsg_S2C_BabyIntimacyRes)
    ASK(SendMsg_BabyFeed, GameMsg_C2S_BabyFeed(u32 babyId, u32 itemId, u32 num), GameMsg_S2C_BabyFeedRes)
    ASK(SendMsg_BabyGame, GameMsg_C2S_BabyGame(u32 gameId), GameMsg_S2C_BabyGameRes)
    ASK(SendMsg_GetBabyBag, GameMsg_C2S_GetBabyBag(), GameMsg_S2C_GetBabyBagRes)
    PUSH(RegMsg_UpdateBabyBag, GameMsg_S2C_UpdateBabyBag)
    SEND(SendMsg_UpdateBabyCloth, GameMsg_C2S_UpdateBabyCloth(u32 babyId, const std::vector<i64>& clothes))
    PUSH(RegMsg_UpdateBabyClothRes, GameMsg_S2C_UpdateBabyClothRes)
    ASK(SendMsg_BabySynthesize, GameMsg_C2S_BabySynthesize(u32 formulaId, u32 count), GameMsg_S2C_BabySynthesizeRes)
    ASK(SendMsg_BabyDecompose, GameMsg_C2S_BabyDecompose(const OrderedMap<i64, u8>& items, const Secret<std::string>& code),
        GameMsg_S2C_BabyDecomposeRes)
    ASK(SendMsg_BabyGoStudy, GameMsg_C2S_BabyStudy(u32 babyId, EBabyAbilityType studyType), GameMsg_S2C_BabyStudyRes)
    ASK(SendMsg_BabyStudySpeed, GameMsg_C2S_BabyStudySpeed(u32 babyId, u32 itemId, EBabyAbilityType studyType),
        GameMsg_S2C_BabyStudySpeedRes)
    ASK(SendMsg_GetBabyRank, GameMsg_C2S_GetBabyRank(EBabyAbilityType type, u32 page, u32 count), GameMsg_S2C_GetBabyRankRes)
    SEND(SendMsg_StartTravel, GameMsg_C2S_BabyTravel(u32 babyId, const std::vector<u32>& itemIds))
    PUSH(RegMsg_BabyTravelRes, GameMsg_S2C_BabyTravelRes)
    ASK(SendMsg_GetAlbum, GameMsg_C2S_BabyTravelPhoto(u32 page, u32 count), GameMsg_S2C_BabyTravelPhotoRes)
    PUSH(RegMsg_UpdateAlbum, GameMsg_S2C_UpdateBabyTravelPhoto)
    ASK(SendMsg_DeletePhoto, GameMsg_C2S_DeleteBabyTravelPhoto(u32 photoId), GameMsg_S2C_DeleteBabyTravelPhotoRes)
    ASK(SendMsg_SharePhoto, GameMsg_C2S_ShareBabyTravelPhoto(), GameMsg_S2C_ShareBabyTravelPhotoRes)
    ASK(SendMsg_GetBabyHandbook, GameMsg_C2S_GetBabyHandbook(), GameMsg_S2C_GetBabyHandbookRes)
    PUSH(RegMsg_UpdateBabyHandbook, GameMsg_S2C_UpdateBabyHandbook)
    ASK(SendMsg_GetBabyHandbookReward, GameMsg_C2S_BabyHandbookReward(u32 handbookId), GameMsg_S2C_BabyHandbookRewardRes)
    ASK(SendMsg_PresentNative, GameMsg_C2S_SendBabyTravelItem(u32 itemId), GameMsg_S2C_SendBabyTravelItemRes)
};

} // namespace GMClient
