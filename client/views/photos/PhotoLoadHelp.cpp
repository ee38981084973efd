/*
 * Keeps a cache of players' pictures and fills it from the device's files or the photo server.
 * Fetch tries the file and falls back on Download; both decode through DecodePhoto and report an
 * Outcome, by which the caller decides what to keep and what to pass on. Head loads put a default
 * icon in place of a missing picture, while album photos that cannot be had give null. Changes to
 * the local player's album go to the server first and reach the cache and the record after an
 * accepted answer.
 */
#include "client/views/photos/PhotoLoadHelp.h"

#include <set>

#include <nlohmann/json.hpp>

#include "client/assets/AssetItems.h"
#include "client/config/app/PackageConfig.h"
#include "client/core/helpers/CommonFunc.h"
#include "client/platform/web/WebServer.h"
#include "client/role/look/ClientClothGroups.h"
#include "client/role/record/ClientPlayer.h"
#include "client/ui/message/UIMessageMgr.h"
#include "client/ui/windows/TextureFolders.h"
#include "client/views/photos/PhotoDecoder.h"
#include "engine/base/Json.h"
#include "engine/draw/Texture.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/scene/Clock.h"

namespace ClientData {

namespace {

constexpr std::size_t kMaxPhotoItemCount = 50; // From this size on, an album load trims the cache.
constexpr std::ptrdiff_t kRemovePhotoItemCount = 10;
// 16 << 20 is 16,777,216 pixels, which is 64 different pictures of 512 by 512.
constexpr std::size_t kMostHeads = 1000, kMostPixels = 16 << 20; // Beyond these, every load does.
constexpr int kLargestSide = 2048; // Players upload pictures of 512.
constexpr std::string_view kPage = "photo";
constexpr std::string_view kDefaultBigIcon = "defaultbigicon";

bool IsOwnPhoto(const PhotoItem& item)
{
    // Without the test for 0, an entry without a player would count as own whenever RoleID is 0
    // too.
    return item.playerID != 0 && item.playerID == ClientPlayer::Singleton().RoleID() &&
           item.serverID == CommonPlayerInfo::SereverID();
}

PhotoItem OwnAlbumPhoto(u32 index)
{
    // The last two values are isHeadIcon and isLocalSave: an album photo that the device keeps as
    // a file.
    return {CommonPlayerInfo::SereverID(), ClientPlayer::Singleton().RoleID(), index, false, true};
}

WebServer::Form FormOf(const PhotoItem& item)
{
    WebServer::Form form = {{"serverid", item.serverID}, {"playerid", item.playerID}};
    // A player has one head icon and one big head picture, so server and player identify them; an
    // album photo needs its slot as well.
    if (!item.isHeadIcon && !item.isBigHeadIcon)
        form.emplace_back("index", item.index);
    return form;
}

/// A web page in place of the answer comes from something in between, such as the login page of a public network.
bool IsAccepted(const HttpResult& answer) { return answer.Ok() && answer.m_body != "false" && !answer.m_body.starts_with('<'); }

struct Album {
    std::vector<std::string> m_digests;
    std::string m_headIcon;
};

std::optional<Album> ReadAlbum(const HttpResult& answer)
{
    if (!answer.Ok())
        return {};
    try {
        const Json json = ParseJson(answer.m_body);
        // A missing or mistyped list throws and voids the whole answer, while a missing head icon
        // just counts as no photo.
        return Album{json.at("data").get<std::vector<std::string>>(), JsonText(json, "headicon", CommonPlayerInfo::kNoPhoto)};
    } catch (const std::exception& error) {
        Log::Warning("the photo server's answer is no album: {0}", error.what());
        return {};
    }
}

} // namespace

bool PhotoItem::IsSamePhoto(const PhotoItem& other) const
{
    // The index does not matter for a head icon, so entries with index 0 and 3 are the same one.
    // isLocalSave is not compared at all.
    return serverID == other.serverID && playerID == other.playerID && isHeadIcon == other.isHeadIcon &&
           isBigHeadIcon == other.isBigHeadIcon && (isHeadIcon || index == other.index);
}

std::string PhotoItem::GetTextureName(u32 serverID, u32 playerID, u32 index, bool isHeadicon)
{
    // Server 7, player 1234 and slot 3 give 7_1234_3.jpg; the head icon gives 7_1234_headicon.jpg.
    return Format("{0}_{1}_{2}.jpg", serverID, playerID, isHeadicon ? "headicon" : ToText(index));
}

std::string PhotoItem::LocalPath() const
{
    return Files::InData(
        PackageConfig::OfServer(Format("{0}/{1}", serverID, GetTextureName(serverID, playerID, index, isHeadIcon))));
}

void PhotoLoadHelp::GoOnIfStored(const HttpResult& answer, const Callback<>& onStored)
{
    if (!IsAccepted(answer))
        return Modules::UI::TellKey("Photo_ServerFailed", Modules::UI::Tell::Tip);
    onStored();
}

/// Who has chosen no photo is shown with the hair that they wear, so a change of clothes may change the picture.
PhotoLoadHelp::PhotoLoadHelp()
{
    Messenger::AddListener(ClientClothGroups::Str_OnLookChanged, {m_life, this, &PhotoLoadHelp::ReloadOwnHead});
}

PhotoLoadHelp::~PhotoLoadHelp() = default;

Shared<PhotoItem> PhotoLoadHelp::Find(const PhotoItem& wanted) const
{
    const auto found = std::ranges::find_if(m_list, [&](const Shared<PhotoItem>& item) { return item->IsSamePhoto(wanted); });
    return found == m_list.end() ? nullptr : *found;
}

void PhotoLoadHelp::Keep(const Shared<PhotoItem>& item)
{
    // An older entry of the same photo goes first, so the list holds one entry per photo. If there
    // is none, Find gives null, which matches nothing in the list.
    std::erase(m_list, Find(*item));
    m_list.push_back(item);
    // The pixel limit applies from 11 entries on, because RemoveOldest takes 10 at once; at least
    // one entry remains. With 1001 entries, one round leaves 991.
    while (m_list.size() > kMostHeads || (m_list.size() > kRemovePhotoItemCount && CachedPixels() > kMostPixels))
        RemoveOldest();
}

std::size_t PhotoLoadHelp::CachedPixels() const
{
    std::set<const Texture*> pictures; // Players without a photo share the default one.
    // Two entries that share a picture of 512 by 512 count as 262,144 pixels, not twice that.
    for (const Shared<PhotoItem>& item : m_list)
        if (item->texture)
            pictures.insert(&*item->texture);
    std::size_t pixels = 0;
    for (const Texture* picture : pictures)
        pixels += static_cast<std::size_t>(picture->Width()) * static_cast<std::size_t>(picture->Height());
    return pixels;
}

void PhotoLoadHelp::CleanPhotoItemList()
{
    // Album loads call this before Keep, so 50 entries shrink to 40 and the new one makes 41. Head
    // loads do not call it and may fill the list up to the limits in Keep.
    if (m_list.size() >= kMaxPhotoItemCount)
        RemoveOldest();
}

// The list must hold at least kRemovePhotoItemCount entries, which both callers check, or the
// erase would run past its end.
void PhotoLoadHelp::RemoveOldest()
{
    // False sorts before true, so other players' pictures go first and the local player's go when
    // fewer than ten others are left. The time is that of the last fetch; a cache hit does not
    // renew it, and an entry that was never fetched has 0.
    std::ranges::stable_sort(
        m_list, {}, [](const Shared<PhotoItem>& item) { return std::pair(IsOwnPhoto(*item), item->lastLoadTime); });
    m_list.erase(m_list.begin(), m_list.begin() + kRemovePhotoItemCount);
}

/// The device's own file serves if it is the wanted one and can be read.
void PhotoLoadHelp::Fetch(const Shared<PhotoItem>& item, const std::optional<std::string>& md5, Callback<Outcome> onDone)
{
    item->lastLoadTime = Clock::SinceStart();
    // With a digest the file is tried even if isLocalSave is false. Without one, a readable file
    // is taken as it is.
    std::optional<std::string> file = item->isLocalSave || md5 ? Files::Read(item->LocalPath()) : std::nullopt;
    if (!file || (md5 && Md5Hex(*file) != *md5))
        return Download(item, md5, onDone);
    const auto decoded = [this, item, md5, onDone](const Shared<const Texture>& picture) {
        // A file may have the right digest, or none to compare, and still not decode; the server
        // is then asked as if there were no file.
        if (!picture)
            return Download(item, md5, onDone);
        item->texture = picture;
        onDone(Outcome::Picture);
    };
    DecodePhoto(MakeShared<const std::string>(std::move(*file)), kLargestSide, m_life(decoded));
}

void PhotoLoadHelp::Download(const Shared<PhotoItem>& item, const std::optional<std::string>& md5, Callback<Outcome> onDone)
{
    const auto answered = [this, item, md5, onDone](const HttpResult& answer) {
        if (!answer.Ok())
            return onDone(Outcome::Failed);
        // The server was reached but sends no picture. This differs from Failed, because LoadHead
        // caches the default icon here and does not after a failure.
        if (answer.m_body == "false" || answer.m_body == "same")
            return onDone(Outcome::NoPicture);
        const auto file = MakeShared<const std::string>(answer.m_body);
        // The file is captured as well, since its bytes are needed after decoding for the digest
        // and for the device's copy.
        const auto decoded = [item, md5, onDone, file](const Shared<const Texture>& picture) {
            if (!picture) {
                Log::Warning("photo {0} of player {1} is too large or no picture; it is left out", item->index, item->playerID);
                return onDone(Outcome::Failed);
            }
            // A different digest is just logged, and the picture is used all the same.
            if (md5 && Md5Hex(*file) != *md5) // The server may have encoded it anew.
                Log::Info("photo {0} of player {1} has another digest than the album lists", item->index, item->playerID);
            // Written after the decoding, so a body that is no picture never replaces the device's
            // file.
            if (item->isLocalSave)
                Files::Write(item->LocalPath(), *file);
            item->texture = picture;
            onDone(Outcome::Picture);
        };
        DecodePhoto(file, kLargestSide, m_life(decoded));
    };
    WebServer::Form form = FormOf(*item);
    const bool isAlbumPhoto = !item->isHeadIcon && !item->isBigHeadIcon;
    if (isAlbumPhoto)
        form.emplace_back("textureMD5", "DS");
    const char* action = isAlbumPhoto ? "downloadphoto" : item->isHeadIcon ? "downloadheadphoto" : "downloadbigheadphoto";
    WebServer::instance().Post(kPage, action, form, m_life(answered), kPictureLimit);
}

void PhotoLoadHelp::LoadForAlbum(const PhotoItem& wanted, const std::optional<std::string>& md5, OnPhoto callback)
{
    const auto item = MakeShared<PhotoItem>(wanted);
    const auto fetched = [this, item, callback](Outcome outcome) {
        // A head icon that the server does not have still gives an entry, whose texture may be
        // null, so the receiver has to test the texture too.
        if (outcome == Outcome::Failed || (outcome == Outcome::NoPicture && !item->isHeadIcon))
            return callback(nullptr);
        CleanPhotoItemList();
        Keep(item);
        callback(item);
    };
    Fetch(item, md5, m_life(fetched));
}

void PhotoLoadHelp::LoadPhotoItem(u32 serverID, u32 playerID, u32 index, bool isHeadicon, bool isLocalSave, OnPhoto callback)
{
    const PhotoItem wanted{serverID, playerID, index, isHeadicon, isLocalSave};
    // A cached entry serves whatever isLocalSave says, and no file is written for it then.
    if (const Shared<PhotoItem> cached = Find(wanted))
        callback(cached);
    else
        LoadForAlbum(wanted, {}, callback);
}

void PhotoLoadHelp::LoadPhotoItemWithMd5(
    u32 serverID, u32 playerID, u32 index, bool isHeadicon, bool isLocalSave, std::string md5, OnPhoto callback)
{
    // The cache is not asked here: the digest decides whether the device's file is current, and
    // Keep then replaces the entry that was there.
    const auto item = MakeShared<PhotoItem>(serverID, playerID, index, isHeadicon, isLocalSave);
    if (md5 != CommonPlayerInfo::kNoPhoto)
        return LoadForAlbum(*item, md5, callback);
    const auto loaded = [this, item, callback](const Shared<const Texture>& icon) {
        item->texture = icon;
        // No photo is a known state here, not a failure, so the default icon is cached as this
        // photo's picture.
        Keep(item);
        callback(item);
    };
    LoadDefaultPhoto(playerID, ClientPlayer::Singleton().RoleInfo()->RoleSex(), m_life(loaded));
}

void PhotoLoadHelp::LoadHead(const PhotoItem& wanted, std::string_view defaultName, OnPhoto callback)
{
    if (const Shared<PhotoItem> cached = Find(wanted))
        return callback(cached);
    const auto item = MakeShared<PhotoItem>(wanted);
    // The name is copied into a string, because the view may no longer be valid when the answer
    // comes.
    const auto fetched = [this, item, callback, name = std::string(defaultName)](Outcome outcome) {
        // Runs for each outcome, so the caller gets an entry in the end, with either the fetched
        // picture or the default icon.
        const auto finish = [this, item, callback, outcome](const Shared<const Texture>& picture) {
            item->texture = picture;
            if (outcome != Outcome::Failed) // After a failure the next request asks again.
                Keep(item);
            callback(item);
        };
        if (outcome == Outcome::Picture)
            finish(item->texture);
        else
            LoadIcon(name, m_life(finish));
    };
    Fetch(item, {}, m_life(fetched));
}

void PhotoLoadHelp::LoadPhotoHeadItem(u32 serverID, u32 playerID, Sex_Type sex, OnPhoto callback)
{
    LoadHead({.serverID = serverID, .playerID = playerID, .isHeadIcon = true},
        CommonFunc::GetDefaultRoleIconName(playerID, static_cast<u8>(sex)), callback);
}

void PhotoLoadHelp::LoadPhotoBigHeadItem(u32 serverID, u32 playerID, OnPhoto callback)
{
    LoadHead({.serverID = serverID, .playerID = playerID, .isBigHeadIcon = true}, kDefaultBigIcon, callback);
}

void PhotoLoadHelp::LoadDefaultPhoto(u32 playerID, Sex_Type sex, OnTexture callback)
{
    LoadIcon(CommonFunc::GetDefaultRoleIconName(playerID, static_cast<u8>(sex)), callback);
}
void PhotoLoadHelp::LoadDefaultBigPhoto(OnTexture callback) { LoadIcon(kDefaultBigIcon, callback); }

void PhotoLoadHelp::LoadIcon(std::string_view name, OnTexture callback)
{
    Own<ImageAssetItem>& icon = m_defaultIcons[std::string(name)];
    if (!icon)
        icon = New<ImageAssetItem>(Modules::UI::TextureFolders::Str_RoleIconFolderName, name);
    // The plain pointer stays valid because no entry is removed from m_defaultIcons, which holds
    // one icon per name for as long as this object lives.
    icon->Load(m_life([item = icon.get(), callback] { callback(item->TexObject()); }));
}

void PhotoLoadHelp::LoadAlbum(const Shared<CommonPlayerInfo>& player, Callback<std::optional<std::string>> onDone)
{
    const auto answered = [player, onDone](const HttpResult& answer) {
        std::optional<Album> album = ReadAlbum(answer);
        if (!album)
            return onDone(std::nullopt);
        // The digests are stored before onDone runs, because LoadOwnAlbum reads them from the
        // record in the steps that follow.
        player->SetPhotoData(std::move(album->m_digests));
        onDone(album->m_headIcon);
    };
    WebServer::instance().Post(
        kPage, "downloadjson", {{"serverid", player->SereverID()}, {"playerid", player->RoleID()}}, m_life(answered));
}

// Runs in three steps: the album's digests, then the head icon, then the photos slot by slot. The
// first two answers are bound to the caller's life, so ending it stops the sequence.
void PhotoLoadHelp::LoadOwnAlbum(Lifetime& life, const Shared<CommonPlayerInfo>& role)
{
    const auto withHead = [this, role](const Shared<PhotoItem>& head) {
        // Without a head icon there is nothing to announce, but the album photos are still loaded.
        if (head)
            Messenger::Broadcast(MessengerEventDef::Str_OnHeadIconChange, head);
        // Slots count from 1 and digests from 0, so slot 1 uses photoData()[0].
        for (u32 slot = 1; slot <= role->PhotoItemCount(); ++slot)
            if (role->HasPhoto(slot))
                LoadPhotoItemWithMd5(role->SereverID(), role->RoleID(), slot, false, true, role->photoData()[slot - 1]);
    };
    const auto withAlbum = [this, role, onHead = OnPhoto(life(withHead))](const std::optional<std::string>& headDigest) {
        if (headDigest)
            return LoadPhotoItemWithMd5(role->SereverID(), role->RoleID(), 0, true, true, *headDigest, onHead);
        // The default icon stays out of the cache, so the real one can still come.
        const auto head = MakeShared<PhotoItem>(role->SereverID(), role->RoleID(), 0u, true);
        LoadDefaultPhoto(role->RoleID(), role->RoleSex(), m_life([head, onHead](const Shared<const Texture>& icon) {
            head->texture = icon;
            onHead(head);
        }));
    };
    LoadAlbum(role, life(withAlbum));
}

void PhotoLoadHelp::UpdatePhotoItem(u32 serverID, u32 playerID, u32 index, bool isHeadicon, Shared<const Texture> texture)
{
    const PhotoItem wanted{serverID, playerID, index, isHeadicon, true};
    if (!Find(wanted))
        m_list.push_back(MakeShared<PhotoItem>(wanted));
    // An existing entry is changed in place, so whoever shares it sees the new texture as well. A
    // new entry was added just above, so Find succeeds in both cases.
    Find(wanted)->texture = std::move(texture);
}

void PhotoLoadHelp::UploadPhoto(u32 index, Bytes jpeg, Callback<bool> onDone)
{
    const PhotoItem photo = OwnAlbumPhoto(index);
    // The answer needs these bytes for the file and the digest, while jpeg itself is moved into
    // the request.
    const std::string bytes(jpeg.begin(), jpeg.end());
    const Shared<const Texture> picture = DecodePicture(bytes);
    // Decoded before sending, so data that is no picture fails here without a request, as does a
    // call while there is no local player.
    if (!picture || !IsOwnPhoto(photo))
        return onDone(false);
    // The role's record is captured now, so the answer updates the role that sent the photo.
    const auto answered = [this, photo, bytes, picture, onDone, role = ClientPlayer::Singleton().RoleInfo()](
                              const HttpResult& answer) {
        if (IsAccepted(answer)) {
            Files::Write(photo.LocalPath(), bytes);
            UpdatePhotoItem(photo.serverID, photo.playerID, photo.index, false, picture);
            // This is the digest of the bytes just written to the device, so a later load with it
            // finds a matching file.
            role->SetPhotoValue(photo.index, Md5Hex(bytes));
        }
        onDone(IsAccepted(answer));
    };
    WebServer::Form form = FormOf(photo);
    form.emplace_back("textureMD5", Md5Hex(bytes));
    WebServer::instance().PostFile(kPage, "upload", form, std::move(jpeg), m_life(answered));
}

void PhotoLoadHelp::ForgetHeads(u32 playerID)
{
    // Both kinds of head picture go, so the next LoadHead for this player finds no entry and
    // fetches again.
    std::erase_if(m_list, [playerID](const Shared<PhotoItem>& item) {
        return item->playerID == playerID && (item->isHeadIcon || item->isBigHeadIcon);
    });
}

void PhotoLoadHelp::ShowOwnHead()
{
    // LoadHead calls back with the default icon after a failure too, but does not keep that entry,
    // so finding it in the cache tells success from failure.
    const auto show = [this](const Shared<PhotoItem>& head) {
        if (Find(*head)) // After a failure the picture that is shown stays.
            Messenger::Broadcast(MessengerEventDef::Str_OnHeadIconChange, head);
    };
    const RoleInfoData& role = *ClientPlayer::Singleton().RoleInfo();
    LoadPhotoHeadItem(role.SereverID(), role.RoleID(), role.RoleSex(), m_life(show));
}

/// While the first picture is still to come, there is none that could be outdated.
void PhotoLoadHelp::ReloadOwnHead()
{
    const u32 self = ClientPlayer::Singleton().RoleID();
    if (!Find({.serverID = CommonPlayerInfo::SereverID(), .playerID = self, .isHeadIcon = true}))
        return;
    // The old entries must go first, or LoadHead would answer from the cache and the picture would
    // not change.
    ForgetHeads(self);
    ShowOwnHead();
}

void PhotoLoadHelp::SetHeadIcon(u32 index, Callback<bool> onDone)
{
    const PhotoItem photo = OwnAlbumPhoto(index);
    if (!IsOwnPhoto(photo))
        return onDone(false);
    const auto answered = [this, photo, onDone](const HttpResult& answer) {
        if (IsAccepted(answer)) {
            ForgetHeads(photo.playerID);
            // If the chosen photo is cached, its texture becomes the head icon at once, and
            // ShowOwnHead finds it without a request. Otherwise ShowOwnHead has to fetch the new
            // icon.
            if (const Shared<PhotoItem> chosen = Find(photo))
                UpdatePhotoItem(photo.serverID, photo.playerID, 0, true, chosen->texture);
            // Tested again, because another role may have become the local player while the
            // request was under way.
            if (IsOwnPhoto(photo))
                ShowOwnHead();
        }
        onDone(IsAccepted(answer));
    };
    WebServer::instance().Post(kPage, "setheadicon", FormOf(photo), m_life(answered));
}

void PhotoLoadHelp::DeletePhotoItem(u32 serverID, u32 playerID, u32 index, Callback<bool> onDone)
{
    const PhotoItem photo{serverID, playerID, index};
    // A request for another player's photo, or for one on another server, ends here and is not
    // sent.
    if (!IsOwnPhoto(photo))
        return onDone(false);
    const auto answered = [this, photo, onDone, role = ClientPlayer::Singleton().RoleInfo()](const HttpResult& answer) {
        if (IsAccepted(answer)) {
            // If the photo was not cached, Find gives null and nothing is erased; the record is
            // changed either way.
            std::erase(m_list, Find(photo));
            role->DeletePhoto(photo.index);
        }
        onDone(IsAccepted(answer));
    };
    WebServer::instance().Post(kPage, "deletephoto", FormOf(photo), m_life(answered));
}

} // namespace ClientData
