#include "client/net/requests/pets/BabyRequests.h"

#include "client/net/CGameClient.h"
#include "client/protocol/pets/BabyBagMessages.h"
#include "client/protocol/pets/BabyCareMessages.h"

namespace GMClient {

BabyMsgProgresser::BabyMsgProgresser()
    : FamilyProcesser("BabyMsgProgresser", 49,
          {&GetBabyRes, &BabyBreedRes, &BabyBreedSpeedRes, &BabyBreedSexRes, &BabyBornRes, &BabyDeleteRes, &UpdateBabyRes,
              &BabyChangeNameRes, &BabyForgetRes, &BabyCarryRes, &BabyIntimacyRes, &BabyFeedRes, &BabyGameRes, &GetBabyBagRes,
              &UpdateBabyBag, &UpdateBabyClothRes, &BabySynthesizeRes, &BabyDecomposeRes, &BabyStudyRes, &BabyStudySpeedRes,
              &GetBabyRankRes, &BabyTravelRes, &BabyTravelPhotoRes, &UpdateBabyTravelPhoto, &DeleteBabyTravelPhotoRes,
              &ShareBabyTravelPhotoRes, &GetBabyHandbookRes, &UpdateBabyHandbook, &BabyHandbookRewardRes, &SendBabyTravelItemRes})
{}

void BabyRequests::RegMsg_GetBabiesInfo(Callback<const GameMsg_S2C_GetBabyRes&> handler)
{
    CGameClient::Listen(&BabyMsgProgresser::GetBabyRes, std::move(handler));
}

void BabyRequests::SendMsg_GetBaby(Callback<const GameMsg_S2C_GetBabyRes&> handler)
{
    CGameClient::Singleton().Processer<BabyMsgProgresser>().GetBabyRes.Lend(std::move(handler));
    CGameClient::Request(GameMsg_C2S_GetBaby());
}

void BabyRequests::SendMsg_BabyBreed(Callback<const GameMsg_S2C_BabyBreedRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyBreed(), &BabyMsgProgresser::BabyBreedRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyBreedSpeed(u32 babyId, Callback<const GameMsg_S2C_BabyBreedSpeedRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyBreedSpeed(babyId), &BabyMsgProgresser::BabyBreedSpeedRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyBreedSex(u32 babyId, u32 itemId, u32 num, Callback<const GameMsg_S2C_BabyBreedSexRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyBreedSex(babyId, itemId, num), &BabyMsgProgresser::BabyBreedSexRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyBorn(u32 babyId, Callback<const GameMsg_S2C_BabyBornRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyBorn(babyId), &BabyMsgProgresser::BabyBornRes, std::move(handler));
}

void BabyRequests::RegMsg_BabyDeleteRes(Callback<const GameMsg_S2C_BabyDeleteRes&> handler)
{
    CGameClient::Listen(&BabyMsgProgresser::BabyDeleteRes, std::move(handler));
}

void BabyRequests::RegMsg_UpdateBabyRes(Callback<const GameMsg_S2C_UpdateBabyRes&> handler)
{
    CGameClient::Listen(&BabyMsgProgresser::UpdateBabyRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyChangeName(
    u32 babyId, const std::string& name, Callback<const GameMsg_S2C_BabyChangeNameRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyChangeName(babyId, name), &BabyMsgProgresser::BabyChangeNameRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyForget(u32 babyId, bool forget, Callback<const GameMsg_S2C_BabyForgetRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyForget(babyId, forget), &BabyMsgProgresser::BabyForgetRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyCarry(u32 babyId, bool carry, Callback<const GameMsg_S2C_BabyCarryRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyCarry(babyId, carry), &BabyMsgProgresser::BabyCarryRes, std::move(handler));
}

void BabyRequests::RegMsg_BabyIntimacyRes(Callback<const GameMsg_S2C_BabyIntimacyRes&> handler)
{
    CGameClient::Listen(&BabyMsgProgresser::BabyIntimacyRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyFeed(u32 babyId, u32 itemId, u32 num, Callback<const GameMsg_S2C_BabyFeedRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyFeed(babyId, itemId, num), &BabyMsgProgresser::BabyFeedRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyGame(u32 gameId, Callback<const GameMsg_S2C_BabyGameRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyGame(gameId), &BabyMsgProgresser::BabyGameRes, std::move(handler));
}

void BabyRequests::SendMsg_GetBabyBag(Callback<const GameMsg_S2C_GetBabyBagRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetBabyBag(), &BabyMsgProgresser::GetBabyBagRes, std::move(handler));
}

void BabyRequests::RegMsg_UpdateBabyBag(Callback<const GameMsg_S2C_UpdateBabyBag&> handler)
{
    CGameClient::Listen(&BabyMsgProgresser::UpdateBabyBag, std::move(handler));
}

void BabyRequests::SendMsg_UpdateBabyCloth(u32 babyId, const std::vector<i64>& clothes)
{
    CGameClient::Request(GameMsg_C2S_UpdateBabyCloth(babyId, clothes));
}

void BabyRequests::RegMsg_UpdateBabyClothRes(Callback<const GameMsg_S2C_UpdateBabyClothRes&> handler)
{
    CGameClient::Listen(&BabyMsgProgresser::UpdateBabyClothRes, std::move(handler));
}

void BabyRequests::SendMsg_BabySynthesize(u32 formulaId, u32 count, Callback<const GameMsg_S2C_BabySynthesizeRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabySynthesize(formulaId, count), &BabyMsgProgresser::BabySynthesizeRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyDecompose(
    const OrderedMap<i64, u8>& items, const Secret<std::string>& code, Callback<const GameMsg_S2C_BabyDecomposeRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyDecompose(items, code), &BabyMsgProgresser::BabyDecomposeRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyGoStudy(u32 babyId, EBabyAbilityType studyType, Callback<const GameMsg_S2C_BabyStudyRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyStudy(babyId, studyType), &BabyMsgProgresser::BabyStudyRes, std::move(handler));
}

void BabyRequests::SendMsg_BabyStudySpeed(
    u32 babyId, u32 itemId, EBabyAbilityType studyType, Callback<const GameMsg_S2C_BabyStudySpeedRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_BabyStudySpeed(babyId, itemId, studyType), &BabyMsgProgresser::BabyStudySpeedRes, std::move(handler));
}

void BabyRequests::SendMsg_GetBabyRank(
    EBabyAbilityType type, u32 page, u32 count, Callback<const GameMsg_S2C_GetBabyRankRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetBabyRank(type, page, count), &BabyMsgProgresser::GetBabyRankRes, std::move(handler));
}

void BabyRequests::SendMsg_StartTravel(u32 babyId, const std::vector<u32>& itemIds)
{
    CGameClient::Request(GameMsg_C2S_BabyTravel(babyId, itemIds));
}

void BabyRequests::RegMsg_BabyTravelRes(Callback<const GameMsg_S2C_BabyTravelRes&> handler)
{
    CGameClient::Listen(&BabyMsgProgresser::BabyTravelRes, std::move(handler));
}

void BabyRequests::SendMsg_GetAlbum(u32 page, u32 count, Callback<const GameMsg_S2C_BabyTravelPhotoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_BabyTravelPhoto(page, count), &BabyMsgProgresser::BabyTravelPhotoRes, std::move(handler));
}

void BabyRequests::RegMsg_UpdateAlbum(Callback<const GameMsg_S2C_UpdateBabyTravelPhoto&> handler)
{
    CGameClient::Listen(&BabyMsgProgresser::UpdateBabyTravelPhoto, std::move(handler));
}

void BabyRequests::SendMsg_DeletePhoto(u32 photoId, Callback<const GameMsg_S2C_DeleteBabyTravelPhotoRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_DeleteBabyTravelPhoto(photoId), &BabyMsgProgresser::DeleteBabyTravelPhotoRes, std::move(handler));
}

void BabyRequests::SendMsg_SharePhoto(Callback<const GameMsg_S2C_ShareBabyTravelPhotoRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_ShareBabyTravelPhoto(), &BabyMsgProgresser::ShareBabyTravelPhotoRes, std::move(handler));
}

void BabyRequests::SendMsg_GetBabyHandbook(Callback<const GameMsg_S2C_GetBabyHandbookRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_GetBabyHandbook(), &BabyMsgProgresser::GetBabyHandbookRes, std::move(handler));
}

void BabyRequests::RegMsg_UpdateBabyHandbook(Callback<const GameMsg_S2C_UpdateBabyHandbook&> handler)
{
    CGameClient::Listen(&BabyMsgProgresser::UpdateBabyHandbook, std::move(handler));
}

void BabyRequests::SendMsg_GetBabyHandbookReward(u32 handbookId, Callback<const GameMsg_S2C_BabyHandbookRewardRes&> handler)
{
    CGameClient::Request(
        GameMsg_C2S_BabyHandbookReward(handbookId), &BabyMsgProgresser::BabyHandbookRewardRes, std::move(handler));
}

void BabyRequests::SendMsg_PresentNative(u32 itemId, Callback<const GameMsg_S2C_SendBabyTravelItemRes&> handler)
{
    CGameClient::Request(GameMsg_C2S_SendBabyTravelItem(itemId), &BabyMsgProgresser::SendBabyTravelItemRes, std::move(handler));
}

} // namespace GMClient
