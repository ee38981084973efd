#pragma once
#include "client/core/IClentDataProcesser.h"
#include "client/core/events/Messenger.h"

namespace GMClient {
struct GameMsg_S2C_GetPlayerInfoRes;
}

namespace ClientData {

class OtherPlayerInfo;

/// Other players' profiles, which stay fresh for a minute. Windows that wait for one use ProfileRequest.
class ClientProfiles : public CSingleton<ClientProfiles>, public IClentDataProcesser {
public:
    static constexpr Event<const Shared<OtherPlayerInfo>&> Str_OnGetOtherPlayerInfoHandle{"GetOtherRoleInfo"};

    void ClearData() override;

    Shared<OtherPlayerInfo> GetOtherPlayerInfo(u32 roleID) const; // Null unless it is at most a minute old.
    void GetOtherPlayerInfoAsync(u32 roleId); // A fresh profile is broadcast inside the call.
    void SendMsgGetOtherPlayerInfo(u32 roleID);
    void GetOtherPlayerInfoInBackground(u32 roleID); // Asks the server without a wait mask.
    void ClearOtherPlayerInfoCache(u32 roleID) { m_DicOtherPlayer.Remove(roleID); }

private:
    void OnOtherPlayerInfo(const GameMsg_S2C_GetPlayerInfoRes& msg);

    OrderedMap<u32, Shared<OtherPlayerInfo>> m_DicOtherPlayer;
};

} // namespace ClientData
