/*
 * Answers questions about the local player's VIP level from the server's record and the config
 * table, and offers the recharge window when a limit is reached.
 */
#include "client/role/record/VipStanding.h"

#include "client/config/items/ShopTables.h"
#include "client/jumps/QVFuncJumpHelper.h"
#include "client/ui/message/UIMessageMgr.h"
#include "engine/ui/Localization.h"

namespace ClientData {

Shared<CVIPUpdateInfo> VipStanding::Info()
{
    Shared<CVIPUpdateInfo>& info = Singleton().m_info;
    // The empty record is stored, not just returned, so the warning comes once and later callers
    // share the same object.
    if (!info) {
        Log::Warning("Vip info not init, msg is: GameMSG_S2C_UpdateVIPInfo");
        info = MakeShared<CVIPUpdateInfo>();
    }
    return info;
}

/* static */ Row<Item_t_vip> VipStanding::Config() { return Config_t_vip::Singleton().GetConfig(Level()); }

/* static */ u32 VipStanding::MaxPhotoCount()
{
    // The last row is taken for the highest level, so the table must be sorted by ascending level.
    return Config_t_vip::Singleton().Array.empty() ? 0 : Config_t_vip::Singleton().Array.back().f_PhotoNum;
}

/* static */ void VipStanding::ShowTimesNotEnough()
{
    Modules::UI::UIMessageMgr::ShowMessageBoxOKCancel(
        Localization::Get("次数已用完，提升VIP等级可增加次数。\n是否前去提升VIP等级？"),
        [] { QVFuncJumpHelper::Jump(QVFuncJumpType::WndRecharge); });
}

} // namespace ClientData
