#include "client/social/friends/ClientFriend.h"

namespace ClientData {

CLIENT_DATA(ClientFriend)

void ClientFriend::ClearData() { IsShowApplyWndFinishLoadingStage = false; }

} // namespace ClientData
