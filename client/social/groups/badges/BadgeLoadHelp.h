#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"
#include "client/views/photos/GroupPictures.h"

namespace Common {

class ImageAssetItem;

/// Fetches and changes the uploaded badges of dance groups on the photo server. Widgets use BadgeSlot.
class BadgeLoadHelp : public CSingleton<BadgeLoadHelp>, public Owner {
public:
    using OnBadge = Callback<Shared<const Texture>>;

    BadgeLoadHelp();
    ~BadgeLoadHelp() override;

    /// A badge that was fetched before arrives inside the call. After a failure the callback gets the default badge, and the
    /// next request asks again.
    void LoadBadgeFromWeb(u32 serverID, u32 groupID, OnBadge callback);
    void UploadBadegeItemToWeb(u32 serverID, u32 groupID, const Shared<const Texture>& badge, Callback<> onStored);
    void DeleteBadgeItemFromWeb(u32 serverID, u32 groupID);
    void GetDefaultBadge(OnBadge callback);

private:
    GroupPictures m_pictures;
    std::map<std::pair<u32, u32>, Shared<const Texture>> m_badges; // By server and group.
    Own<ImageAssetItem> m_default;
};

/// Shows a dance group's badge.
class BadgeSlot : public GroupPictureSlot {
public:
    void Show(UITexture& widget, u32 groupID, bool isCustom);
};

} // namespace Common
