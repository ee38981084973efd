#pragma once
#include "client/core/Singleton.h"
#include "client/core/events/Messenger.h"
#include "client/views/photos/PhotoItem.h"

namespace engine {
struct HttpResult;
}
enum class Sex_Type : int;
namespace Common {
class ImageAssetItem;
}

namespace ClientData {

class CommonPlayerInfo;

/// Fetches players' pictures: from the cache, from the device, or from the photo server. A cached picture arrives inside the
/// call. Widgets use PhotoSlot.
class PhotoLoadHelp : public CSingleton<PhotoLoadHelp>, public Owner {
public:
    using OnPhoto = Callback<const Shared<PhotoItem>&>;
    using OnTexture = Callback<Shared<const Texture>>;
    static constexpr u32 kCardBackground = 100; // The slot of the profile card's background.

    PhotoLoadHelp();
    ~PhotoLoadHelp() override;
    static PhotoLoadHelp& instance() { return Singleton(); }

    /// Goes on if the photo server has stored the picture that was sent, and else tells the player.
    static void GoOnIfStored(const HttpResult& answer, const Callback<>& onStored);

    /// The callback gets null if the request fails, or if the album has no such photo.
    void LoadPhotoItem(u32 serverID, u32 playerID, u32 index, bool isHeadicon, bool isLocalSave, OnPhoto callback);
    /// Uses the device's file if it has this digest. The digest "0" gives the default icon.
    void LoadPhotoItemWithMd5(
        u32 serverID, u32 playerID, u32 index, bool isHeadicon, bool isLocalSave, std::string md5, OnPhoto callback = {});
    // These two always give an entry. It holds the default picture if there is no other.
    void LoadPhotoHeadItem(u32 serverID, u32 playerID, Sex_Type sex, OnPhoto callback);
    void LoadPhotoBigHeadItem(u32 serverID, u32 playerID, OnPhoto callback);
    void LoadDefaultPhoto(u32 playerID, Sex_Type sex, OnTexture callback);
    void LoadDefaultBigPhoto(OnTexture callback);

    /// Asks for the digests of a player's album and stores them in the record. The callback gets the head icon's digest, or
    /// nothing after a failure, which leaves the record unchanged.
    void LoadAlbum(const Shared<CommonPlayerInfo>& player, Callback<std::optional<std::string>> onDone);
    /// Fetches the local player's album and head icon after the login.
    void LoadOwnAlbum(Lifetime& life, const Shared<CommonPlayerInfo>& role);

    /// Records a picture that the local player has just chosen.
    void UpdatePhotoItem(u32 serverID, u32 playerID, u32 index, bool isHeadicon, Shared<const Texture> texture);
    // These change the local player's album and no other. The callback learns whether the server was reached; the cache and
    // the role's record change only then.
    void UploadPhoto(u32 index, Bytes jpeg, Callback<bool> onDone = {});
    void SetHeadIcon(u32 index, Callback<bool> onDone = {});
    void DeletePhotoItem(u32 serverID, u32 playerID, u32 index, Callback<bool> onDone = {});

    std::size_t CachedCount() const { return m_list.size(); }
    std::size_t CachedPixels() const;

private:
    enum class Outcome { Picture, NoPicture, Failed };

    void ForgetHeads(u32 playerID);
    void ShowOwnHead();
    void ReloadOwnHead();
    Shared<PhotoItem> Find(const PhotoItem& wanted) const;
    void Keep(const Shared<PhotoItem>& item);
    void CleanPhotoItemList();
    void RemoveOldest();
    void Fetch(const Shared<PhotoItem>& item, const std::optional<std::string>& md5, Callback<Outcome> onDone);
    void Download(const Shared<PhotoItem>& item, const std::optional<std::string>& md5, Callback<Outcome> onDone);
    void LoadForAlbum(const PhotoItem& wanted, const std::optional<std::string>& md5, OnPhoto callback);
    void LoadHead(const PhotoItem& wanted, std::string_view defaultName, OnPhoto callback);
    void LoadIcon(std::string_view name, OnTexture callback);

    std::vector<Shared<PhotoItem>> m_list;
    OrderedMap<std::string, Own<ImageAssetItem>> m_defaultIcons;
};

} // namespace ClientData

namespace ClientData {
class PhotoItem;
}

namespace MessengerEventDef {

inline constexpr Event<const Shared<PhotoItem>&> Str_OnHeadIconChange{"OnHeadIconChange"};

} // namespace MessengerEventDef
