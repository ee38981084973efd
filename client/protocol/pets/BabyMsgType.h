/*
 * Numbers the messages about babies, from care and clothes to travel and handbook; the message
 * structs take these values as template arguments.
 */
#pragma once
#include "client/core/Core.h"

namespace GMClient {

// Counts up from 12544, so GetBaby is 12545 and its answer 12546. A request is followed directly
// by its answer; messages that the server sends unasked, such as UpdateBabyRes, stand alone. A
// name inserted in the middle would shift all later numbers and break the agreement with the
// server, so position matters here.
ENUM(BabyMsgType, u16, MSG_TYPE_BABY_BEGIN = 12544, MSG_C2S_GetBaby, MSG_S2C_GetBabyRes, MSG_C2S_BabyBreed, MSG_S2C_BabyBreedRes,
    MSG_C2S_BabyBreedSpeed, MSG_S2C_BabyBreedSpeedRes, MSG_C2S_BabyBreedSex, MSG_S2C_BabyBreedSexRes, MSG_C2S_BabyBorn,
    MSG_S2C_BabyBornRes, MSG_S2C_BabyDeleteRes, MSG_S2C_UpdateBabyRes, MSG_C2S_BabyChangeName, MSG_S2C_BabyChangeNameRes,
    MSG_C2S_BabyForget, MSG_S2C_BabyForgetRes, MSG_C2S_BabyCarry, MSG_S2C_BabyCarryRes, MSG_S2C_BabyIntimacyRes, MSG_C2S_BabyFeed,
    MSG_S2C_BabyFeedRes, MSG_C2S_BabyGame, MSG_S2C_BabyGameRes, MSG_C2S_GetBabyBag, MSG_S2C_GetBabyBagRes, MSG_S2C_UpdateBabyBag,
    MSG_C2S_UpdateBabyCloth, MSG_S2C_UpdateBabyClothRes, MSG_C2S_BabySynthesize, MSG_S2C_BabySynthesizeRes, MSG_C2S_BabyDecompose,
    MSG_S2C_BabyDecomposeRes, MSG_C2S_BabyStudy, MSG_S2C_BabyStudyRes, MSG_C2S_BabyStudySpeed, MSG_S2C_BabyStudySpeedRes,
    MSG_C2S_GetBabyRank, MSG_S2C_GetBabyRankRes, MSG_C2S_BabyTravel, MSG_S2C_BabyTravelRes, MSG_C2S_BabyTravelPhoto,
    MSG_S2C_BabyTravelPhotoRes, MSG_S2C_UpdateBabyTravelPhoto, MSG_C2S_DeleteBabyTravelPhoto, MSG_S2C_DeleteBabyTravelPhotoRes,
    MSG_C2S_ShareBabyTravelPhoto, MSG_S2C_ShareBabyTravelPhotoRes, MSG_C2S_GetBabyHandbook, MSG_S2C_GetBabyHandbookRes,
    MSG_S2C_UpdateBabyHandbook, MSG_C2S_BabyHandbookReward, MSG_S2C_BabyHandbookRewardRes, MSG_C2S_SendBabyTravelItem,
    MSG_S2C_SendBabyTravelItemRes)

} // namespace GMClient
