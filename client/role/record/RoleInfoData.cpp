/*
 * Fills in what the role's record cannot answer from a single field: the slots of the album, the
 * VIP level, and the default texts for an empty signature or city.
 */
#include "client/role/record/RoleInfoData.h"

#include "client/config/items/ShopTables.h"
#include "client/core/app/AppHooks.h"
#include "client/role/record/VipStanding.h"
#include "engine/ui/Localization.h"

namespace ClientData {

u32 CommonPlayerInfo::SereverID() { return AppHooks::SelectedServer(); }

bool CommonPlayerInfo::HasPhoto(u32 slot) const
{
    // Slot 0 fails the first test, before slot - 1 could wrap round.
    return slot >= 1 && slot <= m_photoData.size() && m_photoData[slot - 1] != kNoPhoto;
}

void CommonPlayerInfo::SetPhotoValue(u32 slot, std::string_view md5)
{
    // An album that has not come yet will bring the photo along.
    if (slot < 1 || m_photoData.empty() || slot > std::max<std::size_t>(m_photoData.size(), PhotoItemCount()))
        return;
    // It only ever grows. If 4 slots are filled and slot 6 is set, slot 5 gets kNoPhoto and so
    // counts as empty.
    m_photoData.resize(std::max<std::size_t>(m_photoData.size(), slot), std::string(kNoPhoto)); // A new VIP level adds slots.
    m_photoData[slot - 1] = md5;
}

u32 CommonPlayerInfo::PhotoItemCount() const
{
    const Row<Item_t_vip> vip = Config_t_vip::Singleton().GetConfig(VipLevel());
    // A VIP level without a row in the table allows 4 slots.
    return vip ? vip->f_PhotoNum : 4;
}

u16 RoleInfoData::VipLevel() const { return VipStanding::Level(); }
Shared<CVIPUpdateInfo> RoleInfoData::VIPInfo() const { return VipStanding::Info(); }
std::string RoleInfoData::Signature() const
{
    return m_strSignature.empty() ? Localization::Get("PersonInfoDefSignature") : m_strSignature;
}
std::string RoleInfoData::City() const { return m_strCity.empty() ? Localization::Get("PersonInfoDefaultCity") : m_strCity; }

} // namespace ClientData
