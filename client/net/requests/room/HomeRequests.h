#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_S2C_ChangeHomeBuildingNameRes;
struct GameMsg_S2C_ChangeHomeSpriteShowRes;
struct GameMsg_S2C_GetPlayerHomeInfoRes;

struct HomeMsgProcesser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_GetPlayerHomeInfoRes> GetPlayerHomeInfoRes;
    MsgSlot<GameMsg_S2C_ChangeHomeBuildingNameRes> ChangeHomeBuildingNameRes;
    MsgSlot<GameMsg_S2C_ChangeHomeSpriteShowRes> ChangeHomeSpriteShow;

    HomeMsgProcesser();

private:
    void Ignore(const GameMsgBase&) override {} // without a word
};

class HomeRequests {
public:
    void GetPlayerHomeInfo(u32 roleId, Callback<const GameMsg_S2C_GetPlayerHomeInfoRes&> handler);
    void GetChangeHomeBuildingName(
        u32 buildingId, const std::string& name, Callback<const GameMsg_S2C_ChangeHomeBuildingNameRes&> handler);
    void GetChangeHomeSpriteShow(u32 pos, u32 spriteType, Callback<const GameMsg_S2C_ChangeHomeSpriteShowRes&> handler);
};

} // namespace GMClient
