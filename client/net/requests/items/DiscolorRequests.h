#pragma once
#include "client/net/dispatch/MsgProcesser.h"

namespace GMClient {

struct GameMsg_S2C_Item_GetDiscolorInfoRes;
struct GameMsg_S2C_Item_UpdateDiscolorRes;
struct ItemDiscolor;

struct DiscolorProgresser final : FamilyProcesser {
    MsgSlot<GameMsg_S2C_Item_UpdateDiscolorRes> SyncDiscolorListHandler;
    MsgSlot<GameMsg_S2C_Item_GetDiscolorInfoRes> SynchDiscolorInfoHandler;

    DiscolorProgresser();

private:
    void Ignore(const GameMsgBase&) override {} // without a word
};

class DiscolorRequests {
public:
    void SendUpdateDiscolor(const std::map<i64, ItemDiscolor>& dyes, Callback<const GameMsg_S2C_Item_UpdateDiscolorRes&> handler);
    void GetDiscolor(Callback<const GameMsg_S2C_Item_GetDiscolorInfoRes&> handler);
};

} // namespace GMClient
