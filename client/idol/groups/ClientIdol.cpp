#include "client/idol/groups/ClientIdol.h"

namespace ClientData {

CLIENT_DATA(ClientIdol)

void ClientIdol::ClearData()
{
    isHaveGroup = false;
    IdolRoadInfo = {};
    mineGroupId = 0;
    IdolExchangeInfo = nullptr;
}

} // namespace ClientData
