/*
 * Delivers group badges to callbacks, from memory where possible and otherwise from the photo
 * server, with the default image as fallback. Uploads and deletions keep the memory in step with
 * the server, and BadgeSlot chooses between custom and default badge for a widget.
 */
#include "client/social/groups/badges/BadgeLoadHelp.h"

#include "client/assets/AssetItems.h"
#include "client/role/record/CommonPlayerInfo.h"
#include "client/ui/windows/TextureFolders.h"
#include "engine/draw/Texture.h"

namespace Common {

BadgeLoadHelp::BadgeLoadHelp()
    : m_pictures({"downloaddancegrouptexture", "uploaddancegrouptexture", "deleteloaddancegrouptexture"})
{}
// Defined here because the header only declares ImageAssetItem, which m_default owns.
BadgeLoadHelp::~BadgeLoadHelp() = default;

void BadgeLoadHelp::LoadBadgeFromWeb(u32 serverID, u32 groupID, OnBadge callback)
{
    const std::pair key(serverID, groupID);
    if (const auto known = m_badges.find(key); known != m_badges.end())
        return callback(known->second);
    const auto answered = [this, key, callback](const Shared<const Texture>& badge) {
        // A failure isn't remembered under the key; otherwise the default would hide the real
        // badge from later requests.
        if (!badge)
            return GetDefaultBadge(callback);
        m_badges[key] = badge;
        callback(badge);
    };
    m_pictures.Load(serverID, groupID, m_life(answered));
}

void BadgeLoadHelp::UploadBadegeItemToWeb(u32 serverID, u32 groupID, const Shared<const Texture>& badge, Callback<> onStored)
{
    const auto stored = [this, serverID, groupID, badge, onStored] {
        // Remembered only once stored, and before onStored, so a reload from there finds the new
        // badge.
        m_badges[{serverID, groupID}] = badge;
        onStored();
    };
    m_pictures.Store(serverID, groupID, *badge, m_life(stored));
}

void BadgeLoadHelp::DeleteBadgeItemFromWeb(u32 serverID, u32 groupID)
{
    m_badges.erase({serverID, groupID});
    m_pictures.Erase(serverID, groupID);
}

void BadgeLoadHelp::GetDefaultBadge(OnBadge callback)
{
    // Created on first use and then shared by later requests.
    if (!m_default)
        m_default = New<ImageAssetItem>(Modules::UI::TextureFolders::Str_DanceGroupIconFolderName, "default");
    m_default->Load(m_life([this, callback] { callback(m_default->TexObject()); }));
}

void BadgeSlot::Show(UITexture& widget, u32 groupID, bool isCustom)
{
    const BadgeLoadHelp::OnBadge show = Begin(widget);
    if (isCustom)
        BadgeLoadHelp::Singleton().LoadBadgeFromWeb(ClientData::CommonPlayerInfo::SereverID(), groupID, show);
    else
        BadgeLoadHelp::Singleton().GetDefaultBadge(show);
}

} // namespace Common
