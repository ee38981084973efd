#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

enum class EBabyAbilityType : u8;
struct GameMsg_S2C_BabyBornRes;
struct GameMsg_S2C_BabyBreedRes;
struct GameMsg_S2C_BabyBreedSexRes;
struct GameMsg_S2C_BabyBreedSpeedRes;
struct GameMsg_S2C_BabyCarryRes;
struct GameMsg_S2C_BabyChangeNameRes;
struct GameMsg_S2C_BabyDecomposeRes;
struct GameMsg_S2C_BabyDeleteRes;
struct GameMsg_S2C_BabyFeedRes;
struct GameMsg_S2C_BabyForgetRes;
struct GameMsg_S2C_BabyGameRes;
struct GameMsg_S2C_BabyHandbookRewardRes;
struct GameMsg_S2C_BabyIntimacyRes;
struct GameMsg_S2C_BabyStudyRes;
struct GameMsg_S2C_BabyStudySpeedRes;
struct GameMsg_S2C_BabySynthesizeRes;
struct GameMsg_S2C_BabyTravelPhotoRes;
struct GameMsg_S2C_BabyTravelRes;
struct GameMsg_S2C_DeleteBabyTravelPhotoRes;
struct GameMsg_S2C_GetBabyBagRes;
struct GameMsg_S2C_GetBabyHandbookRes;
struct GameMsg_S2C_GetBabyRankRes;
struct GameMsg_S2C_GetBabyRes;
struct GameMsg_S2C_SendBabyTravelItemRes;
struct GameMsg_S2C_ShareBabyTravelPhotoRes;
struct GameMsg_S2C_UpdateBabyBag;
struct GameMsg_S2C_UpdateBabyClothRes;
struct GameMsg_S2C_UpdateBabyHandbook;
struct GameMsg_S2C_UpdateBabyRes;
struct GameMsg_S2C_UpdateBabyTravelPhoto;

struct BabyMsgProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetBabyRes> GetBabyRes;
    MsgSlot<GameMsg_S2C_BabyBreedRes> BabyBreedRes;
    MsgSlot<GameMsg_S2C_BabyBreedSpeedRes> BabyBreedSpeedRes;
    MsgSlot<GameMsg_S2C_BabyBreedSexRes> BabyBreedSexRes;
    MsgSlot<GameMsg_S2C_BabyBornRes> BabyBornRes;
    MsgSlot<GameMsg_S2C_BabyDeleteRes> BabyDeleteRes;
    MsgSlot<GameMsg_S2C_UpdateBabyRes> UpdateBabyRes;
    MsgSlot<GameMsg_S2C_BabyChangeNameRes> BabyChangeNameRes;
    MsgSlot<GameMsg_S2C_BabyForgetRes> BabyForgetRes;
    MsgSlot<GameMsg_S2C_BabyCarryRes> BabyCarryRes;
    MsgSlot<GameMsg_S2C_BabyIntimacyRes> BabyIntimacyRes;
    MsgSlot<GameMsg_S2C_BabyFeedRes> BabyFeedRes;
    MsgSlot<GameMsg_S2C_BabyGameRes> BabyGameRes;
    MsgSlot<GameMsg_S2C_GetBabyBagRes> GetBabyBagRes;
    MsgSlot<GameMsg_S2C_UpdateBabyBag> UpdateBabyBag;
    MsgSlot<GameMsg_S2C_UpdateBabyClothRes> UpdateBabyClothRes;
    MsgSlot<GameMsg_S2C_BabySynthesizeRes> BabySynthesizeRes;
    MsgSlot<GameMsg_S2C_BabyDecomposeRes> BabyDecomposeRes;
    MsgSlot<GameMsg_S2C_BabyStudyRes> BabyStudyRes;
    MsgSlot<GameMsg_S2C_BabyStudySpeedRes> BabyStudySpeedRes;
    MsgSlot<GameMsg_S2C_GetBabyRankRes> GetBabyRankRes;
    MsgSlot<GameMsg_S2C_BabyTravelRes> BabyTravelRes;
    MsgSlot<GameMsg_S2C_BabyTravelPhotoRes> BabyTravelPhotoRes;
    MsgSlot<GameMsg_S2C_UpdateBabyTravelPhoto> UpdateBabyTravelPhoto;
    MsgSlot<GameMsg_S2C_DeleteBabyTravelPhotoRes> DeleteBabyTravelPhotoRes;
    MsgSlot<GameMsg_S2C_ShareBabyTravelPhotoRes> ShareBabyTravelPhotoRes;
    MsgSlot<GameMsg_S2C_GetBabyHandbookRes> GetBabyHandbookRes;
    MsgSlot<GameMsg_S2C_UpdateBabyHandbook> UpdateBabyHandbook;
    MsgSlot<GameMsg_S2C_BabyHandbookRewardRes> BabyHandbookRewardRes;
    MsgSlot<GameMsg_S2C_SendBabyTravelItemRes> SendBabyTravelItemRes;

    BabyMsgProgresser();
};

class BabyRequests {
public:
    void RegMsg_GetBabiesInfo(Callback<const GameMsg_S2C_GetBabyRes&> handler);
    void SendMsg_GetBaby(Callback<const GameMsg_S2C_GetBabyRes&> handler);
    void SendMsg_BabyBreed(Callback<const GameMsg_S2C_BabyBreedRes&> handler);
    void SendMsg_BabyBreedSpeed(u32 babyId, Callback<const GameMsg_S2C_BabyBreedSpeedRes&> handler);
    void SendMsg_BabyBreedSex(u32 babyId, u32 itemId, u32 num, Callback<const GameMsg_S2C_BabyBreedSexRes&> handler);
    void SendMsg_BabyBorn(u32 babyId, Callback<const GameMsg_S2C_BabyBornRes&> handler);
    void RegMsg_BabyDeleteRes(Callback<const GameMsg_S2C_BabyDeleteRes&> handler);
    void RegMsg_UpdateBabyRes(Callback<const GameMsg_S2C_UpdateBabyRes&> handler);
    void SendMsg_BabyChangeName(u32 babyId, const std::string& name, Callback<const GameMsg_S2C_BabyChangeNameRes&> handler);
    void SendMsg_BabyForget(u32 babyId, bool forget, Callback<const GameMsg_S2C_BabyForgetRes&> handler);
    void SendMsg_BabyCarry(u32 babyId, bool carry, Callback<const GameMsg_S2C_BabyCarryRes&> handler);
    void RegMsg_BabyIntimacyRes(Callback<const GameMsg_S2C_BabyIntimacyRes&> handler);
    void SendMsg_BabyFeed(u32 babyId, u32 itemId, u32 num, Callback<const GameMsg_S2C_BabyFeedRes&> handler);
    void SendMsg_BabyGame(u32 gameId, Callback<const GameMsg_S2C_BabyGameRes&> handler);
    void SendMsg_GetBabyBag(Callback<const GameMsg_S2C_GetBabyBagRes&> handler);
    void RegMsg_UpdateBabyBag(Callback<const GameMsg_S2C_UpdateBabyBag&> handler);
    void SendMsg_UpdateBabyCloth(u32 babyId, const std::vector<i64>& clothes);
    void RegMsg_UpdateBabyClothRes(Callback<const GameMsg_S2C_UpdateBabyClothRes&> handler);
    void SendMsg_BabySynthesize(u32 formulaId, u32 count, Callback<const GameMsg_S2C_BabySynthesizeRes&> handler);
    void SendMsg_BabyDecompose(
        const OrderedMap<i64, u8>& items, const Secret<std::string>& code, Callback<const GameMsg_S2C_BabyDecomposeRes&> handler);
    void SendMsg_BabyGoStudy(u32 babyId, EBabyAbilityType studyType, Callback<const GameMsg_S2C_BabyStudyRes&> handler);
    void SendMsg_BabyStudySpeed(
        u32 babyId, u32 itemId, EBabyAbilityType studyType, Callback<const GameMsg_S2C_BabyStudySpeedRes&> handler);
    void SendMsg_GetBabyRank(EBabyAbilityType type, u32 page, u32 count, Callback<const GameMsg_S2C_GetBabyRankRes&> handler);
    void SendMsg_StartTravel(u32 babyId, const std::vector<u32>& itemIds);
    void RegMsg_BabyTravelRes(Callback<const GameMsg_S2C_BabyTravelRes&> handler);
    void SendMsg_GetAlbum(u32 page, u32 count, Callback<const GameMsg_S2C_BabyTravelPhotoRes&> handler);
    void RegMsg_UpdateAlbum(Callback<const GameMsg_S2C_UpdateBabyTravelPhoto&> handler);
    void SendMsg_DeletePhoto(u32 photoId, Callback<const GameMsg_S2C_DeleteBabyTravelPhotoRes&> handler);
    void SendMsg_SharePhoto(Callback<const GameMsg_S2C_ShareBabyTravelPhotoRes&> handler);
    void SendMsg_GetBabyHandbook(Callback<const GameMsg_S2C_GetBabyHandbookRes&> handler);
    void RegMsg_UpdateBabyHandbook(Callback<const GameMsg_S2C_UpdateBabyHandbook&> handler);
    void SendMsg_GetBabyHandbookReward(u32 handbookId, Callback<const GameMsg_S2C_BabyHandbookRewardRes&> handler);
    void SendMsg_PresentNative(u32 itemId, Callback<const GameMsg_S2C_SendBabyTravelItemRes&> handler);
};

} // namespace GMClient
