#pragma once
#include "client/core/Core.h"
#include "client/core/Singleton.h"
#include "client/views/photos/GroupPictures.h"

namespace Common {

class ImageAssetItem;

/// Keeps the idol groups' own logos on the photo server, and loads the two that come with the game.
class IdolIconLoadHelp : public CSingleton<IdolIconLoadHelp>, public Owner {
public:
    using OnLogo = Callback<Shared<const Texture>>;

    IdolIconLoadHelp();
    ~IdolIconLoadHelp() override;
    static IdolIconLoadHelp& Instance() { return Singleton(); }

    /// The callback gets null if the server has no such logo or cannot be reached.
    void LoadIdolIconFromWeb(u32 _serverID, u32 _groupID, OnLogo _callback);
    void UploadIdolIconItemToWeb(u32 _serverID, u32 _groupID, const Texture& _texture, Callback<> onStored);
    void DeleteIdolIconItemFromWeb(u32 _serverID, u32 _groupID);
    void GetDefaultIdolIcon(OnLogo _callback, bool isBig);

private:
    GroupPictures m_logos;
    Own<ImageAssetItem> m_defaults[2]; // The small one and the big one.
};

} // namespace Common

/// Shows an idol group's logo.
class IdolLogo : public Common::GroupPictureSlot {
public:
    void SetGroupLogo(UITexture& widget, bool isCustomLogo, u32 groupId, bool isBig);
};
