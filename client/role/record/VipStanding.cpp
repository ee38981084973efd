#include "client/role/record/VipStanding.h"

namespace ClientData {

Shared<CVIPUpdateInfo> VipStanding::Info()
{
    Shared<CVIPUpdateInfo>& info = Singleton().m_info;
    if (!info) {
        Log::Warning("Vip info not init, msg is: GameMSG_S2C_UpdateVIPInfo");
        info = MakeShared<CVIPUpdateInfo>();
    }
    return info;
}

} // namespace ClientData
